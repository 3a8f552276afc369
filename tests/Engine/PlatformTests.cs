/*
 * Drives the engine's window and audio device through SDL and checks what comes out. For the
 * window, Push puts made-up events into SDL's queue, PumpEvents turns them into InputEvents, and a
 * drawn frame is read back from its surface. For sound, Record points SDL at a file, the test
 * waits until that file has grown enough, and Heard turns its bytes into samples. Record has to
 * come before AudioDevice.Open, and Heard after the device is disposed, as it reads the whole file
 * and deletes it.
 */
using System.Runtime.InteropServices;
using Concentus;
using Concentus.Enums;
using SDL;
using SkiaSharp;
using Velmora.Engine;
using static SDL.SDL3;

namespace Velmora.Tests;

public unsafe class PlatformTests
{
    [Fact]
    public void AWindowShowsWhatIsDrawnAndReportsWhatHappens()
    {
        ScreenTest.NeedNoDisplay();
        using var window = Window.Open(new("Velmora tests", 640, 360));
        var events = new List<InputEvent>();
        window.PumpEvents(events);
        events.Clear();
        // A pen is a mouse. As a finger, too, it would press everything twice.
        Assert.False(SDL_GetHintBoolean(SDL_HINT_PEN_TOUCH_EVENTS, true));

        Push(new() { key = new() { type = SDL_EventType.SDL_EVENT_KEY_DOWN, key = SDL_Keycode.SDLK_C, mod = SDL_Keymod.SDL_KMOD_LCTRL, down = true } });
        // A Thai layout's letter on the key that types C elsewhere.
        Push(new() { key = new() { type = SDL_EventType.SDL_EVENT_KEY_DOWN, key = (SDL_Keycode)'แ', scancode = SDL_Scancode.SDL_SCANCODE_C, down = true, repeat = true } });
        // Finger ids become small pointer numbers, and a number is free again once its finger is
        // up: 77 gets 1, 78 gets 2, 77 lifts as 1, and 79 takes over 1.
        foreach (var (type, id) in new[] { (SDL_EventType.SDL_EVENT_FINGER_DOWN, 77), (SDL_EventType.SDL_EVENT_FINGER_DOWN, 78), (SDL_EventType.SDL_EVENT_FINGER_UP, 77), (SDL_EventType.SDL_EVENT_FINGER_DOWN, 79) })
            Push(new() { tfinger = new() { type = type, fingerID = (SDL_FingerID)id, x = 0.5f, y = 0.25f } });
        window.PumpEvents(events);
        events.RemoveAll(e => e.Kind is not (InputKind.KeyDown or InputKind.PointerDown or InputKind.PointerUp));

        Assert.Equal(new InputEvent(InputKind.KeyDown) { Key = Key.C, Modifiers = KeyModifiers.Control | KeyModifiers.LeftControl }, events[0]);
        Assert.Equal(new InputEvent(InputKind.KeyDown) { Key = Key.C, Modifiers = KeyModifiers.Repeat }, events[1]);
        Assert.Equal([1, 2, 1, 1], events[2..].Select(e => e.Pointer));
        Assert.Equal((window.PixelWidth / 2f, window.PixelHeight / 4f), (events[2].X, events[2].Y));

        events.Clear();
        Push(new() { wheel = new() { type = SDL_EventType.SDL_EVENT_MOUSE_WHEEL, y = -1, direction = SDL_MouseWheelDirection.SDL_MOUSEWHEEL_FLIPPED } });
        window.PumpEvents(events);
        Assert.Equal(-1, events.Single(static e => e.Kind == InputKind.Wheel).Wheel);

        // A very short click comes twice, a double click of a hand does not, nor do clicks elsewhere that had to wait for a long frame's end.
        events.Clear();
        // Milliseconds, scaled to SDL's nanoseconds below. The press at 1030 comes 20 ms after the
        // release at 1010 and one pixel away, so it is dropped together with its release. The one
        // at 1080 is 70 ms after that release and stays; the one at 1090 stays because it is 63
        // pixels off.
        foreach (var (down, at, x) in new (bool, ulong, float)[] { (true, 1000, 7), (false, 1010, 7), (true, 1030, 8), (false, 1030, 8), (true, 1080, 7), (false, 1090, 7), (true, 1090, 70), (false, 1090, 70) })
            Push(new() { button = new() { type = down ? SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN : SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, button = 1, down = down, timestamp = at * 1_000_000, x = x } });
        window.PumpEvents(events);
        Assert.Equal([(InputKind.PointerDown, 7), (InputKind.PointerUp, 7), (InputKind.PointerDown, 7), (InputKind.PointerUp, 7), (InputKind.PointerDown, 70), (InputKind.PointerUp, 70)],
            events.Where(static e => e.Kind is InputKind.PointerDown or InputKind.PointerUp).Select(static e => (e.Kind, e.X)));

        window.BeginFrame().Clear(SKColors.DarkGreen);
        window.EndFrame([SKRectI.Create(window.PixelWidth, window.PixelHeight)]);
        // Nothing is drawn in this second frame, so the green is there only if the surface keeps
        // its picture from one frame to the next.
        using var picture = window.BeginFrame().Surface!.Snapshot();
        using var pixels = SKBitmap.FromImage(picture);
        Assert.Equal((window.PixelWidth, SKColors.DarkGreen), (pixels.Width, pixels.GetPixel(pixels.Width - 1, 0)));
    }

    [Fact]
    public void WithoutALoudspeakerClipsStillEndAndLoopsGoOn()
    {
        // At 48,000 samples a second these last 0.1 s, 20 s and 0.01 s. Each duration is tried as
        // plain samples and as a compressed clip; 9600 samples in two channels are 0.1 s as well.
        ClipFile shortFile = Silence(4800), longFile = Silence(960_000), loopFile = Silence(480);
        using var device = AudioDevice.Open(silent: true);
        Voice[] loops = [device.Play(new Pcm(new short[480], 1), loop: true), device.Play(loopFile, loop: true)];
        Voice[] later = [device.Play(new Pcm(new short[960_000], 1)), device.Play(longFile)];
        Voice[] soon = [device.Play(new Pcm(new short[9600], 2)), device.Play(shortFile)];
        Assert.True(SpinWait.SpinUntil(() => soon.All(v => v.Ended), 60_000));
        Assert.All(soon, v => Assert.Equal(0.1, v.Position, 6));
        Assert.All(later, v => Assert.InRange(v.Position, 0.05, 19.9));
        Assert.All(loops, v => Assert.InRange(v.Position, 0, 0.01));
        loops[1].Stop();
        Assert.Equal([false, true], loops.Select(v => v.Ended));
    }

    /// <summary>Heard where the device hears it: in the samples that all voices were mixed into.</summary>
    [Fact]
    public void WhatIsStoppedInTheMiddleFallsSilentWithoutAClick()
    {
        var heard = Record();
        // 250 Hz at half of full scale, in a loop that ends in the middle of a piece
        var tone = new Pcm([.. Enumerable.Range(0, 192 * 7).Select(i => (short)(16384 * Math.Sin(2 * Math.PI * i / 192)))], 1);
        // In bytes. A frame takes four, two channels of 16 bits, so a quarter of this is an index
        // into what Heard returns.
        long stopped;
        using (var device = AudioDevice.Open())
        {
            Assert.False(device.Silent);
            var voice = device.Play(tone, loop: true);
            Assert.True(SpinWait.SpinUntil(() => new FileInfo(heard).Length > 100_000, 60_000));
            voice.Stop();
            stopped = new FileInfo(heard).Length;
            Assert.True(voice.Ended);
            Assert.True(SpinWait.SpinUntil(() => new FileInfo(heard).Length > stopped + 100_000, 60_000));
        }
        var samples = Heard(heard);
        var last = Array.FindLastIndex(samples, s => s != 0);
        // The sound may run on for 5000 samples, about 0.1 s, after the stop. The lower limit also
        // keeps last - 100 a valid index below.
        Assert.InRange(last, 1000, stopped / 4 + 5000);
        // 16384 of 32768 is 0.5. The tone's steepest step is 0.5 * 2 * pi / 192, about 0.016, so a
        // jump at the loop's seam or at the stop would break the limit of 0.02 below.
        Assert.InRange(samples.Max(Math.Abs), 0.45f, 0.55f);
        // no step is steeper than the tone's own, and the last ones are small
        Assert.All(Enumerable.Range(1, samples.Length - 1), i => Assert.InRange(Math.Abs(samples[i] - samples[i - 1]), 0, 0.02f));
        Assert.InRange(samples[(last - 100)..].Max(Math.Abs), 0, 0.1f);
    }

    [Fact]
    public void ManyLoudVoicesAtOnceAreNotCutOff()
    {
        var heard = Record();
        using (var device = AudioDevice.Open())
        {
            // Of different pitch: whenever each begins, they soon meet at their highest.
            foreach (var length in new[] { 192, 204, 216 })
                device.Play(new Pcm([.. Enumerable.Range(0, length).Select(i => (short)(16384 * Math.Sin(2 * Math.PI * i / length)))], 1), loop: true);
            // 200,000 bytes are about a second. The three lengths repeat together after 29,376
            // samples, about 0.6 s, so the file holds their loudest meeting.
            Assert.True(SpinWait.SpinUntil(() => new FileInfo(heard).Length > 200_000, 60_000));
        }
        // Three tones of 0.5 add up to nearly 1.5 where their peaks meet. The mix must stay below
        // full scale, where cut-off samples would lie, and still come out loud.
        Assert.InRange(Heard(heard).Max(Math.Abs), 0.9f, 0.995f);
    }

    /// <summary>What is played from now on goes into a file.</summary>
    static string Record()
    {
        var file = Path.GetTempFileName();
        // The override priority wins over a driver named in the environment. SDL reads this when
        // audio starts, so it must be set before a device is opened.
        SDL_SetHintWithPriority("SDL_AUDIO_DRIVER", "disk", SDL_HintPriority.SDL_HINT_OVERRIDE);
        SDL_SetHint("SDL_AUDIO_DISK_OUTPUT_FILE", file);
        return file;
    }

    /// <summary>The left side of it.</summary>
    static float[] Heard(string file)
    {
        var samples = MemoryMarshal.Cast<byte, short>(File.ReadAllBytes(file)).ToArray().Where((_, i) => i % 2 == 0).Select(s => s / 32768f).ToArray();
        File.Delete(file);
        return samples;
    }

    /// <summary>A compressed clip that is marked as a loop.</summary>
    static ClipFile Silence(int length)
    {
        var encoder = OpusCodecFactory.CreateEncoder(ClipFile.Rate, 1, OpusApplication.OPUS_APPLICATION_AUDIO);
        var packet = new byte[1000];
        var file = new List<byte>([.. "VCLP\x01\x01\x01\0"u8, .. BitConverter.GetBytes(length), 0, 0, 0, 0]);
        // Packets hold 960 samples each, so the last may reach past the end: 480 samples still
        // take a whole packet, and the length in the header tells where the clip stops.
        for (var at = 0; at < length; at += 960)
        {
            var size = encoder.Encode(new short[960], 960, packet, packet.Length);
            file.AddRange([.. BitConverter.GetBytes((ushort)size), .. packet[..size]]);
        }
        return new([.. file]);
    }

    static void Push(SDL_Event e) => SDL_PushEvent(&e);
}
