using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Velmora.Engine;

/// <summary>
/// The loudspeaker: plays any number of clips at once. On a machine without one all goes on in silence, at the same speed,
/// so that whatever waits for a clip's end still happens. Used from one thread.
/// </summary>
public sealed unsafe class AudioDevice : IDisposable
{
    SDL_AudioDeviceID _Device;
    readonly List<Voice> _Voices = [];

    /// <summary>No sound device was found.</summary>
    public bool Silent { get; private set; }

    public static AudioDevice Open(bool silent = false) => new(silent);

    AudioDevice(bool silent)
    {
        // Without a sound card ALSA can only fail, in eight lines of its own; the sound servers may still play elsewhere.
        var servers = OperatingSystem.IsLinux() && !Directory.Exists("/dev/snd") ? "pipewire,pulseaudio" : null;
        if (!silent && TryOpen(servers))
            return;
        if (!silent)
            Log.Warning($"No sound device was found, so the game is silent ({SDL_GetError()}).");
        Silent = true;
        if (!TryOpen("dummy"))
            throw new InvalidOperationException($"Not even silence can be played: {SDL_GetError()}");
    }

    bool TryOpen(string? drivers)
    {
        if (drivers != null)
            SDL_SetHintWithPriority("SDL_AUDIO_DRIVER", drivers, Silent ? SDL_HintPriority.SDL_HINT_OVERRIDE : SDL_HintPriority.SDL_HINT_NORMAL);
        var ready = SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        SDL_ResetHint("SDL_AUDIO_DRIVER");
        if (!ready)
            return false;
        _Device = SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null);
        if (_Device == 0)
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        return _Device != 0;
    }

    public void Dispose()
    {
        if (_Device == 0)
            return;
        foreach (var voice in _Voices)
            voice.Close();
        _Voices.Clear();
        SDL_CloseAudioDevice(_Device);
        _Device = 0;
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    /// <summary>Starts a clip. Volumes run from 0 to 1.</summary>
    public Voice Play(Pcm clip, float volume = 1, bool loop = false)
    {
        _Voices.RemoveAll(static voice => voice.Ended);
        var spec = new SDL_AudioSpec { format = SDL_AUDIO_S16, channels = clip.Channels, freq = Pcm.Rate };
        var voice = new Voice(clip, loop, SDL_CreateAudioStream(&spec, null)) { Volume = volume };
        voice.Start(_Device);
        _Voices.Add(voice);
        return voice;
    }
}

/// <summary>A clip that is being played.</summary>
public sealed unsafe class Voice
{
    readonly Pcm _Clip;
    readonly bool _Loop;
    readonly int _Bytes;
    SDL_AudioStream* _Stream;
    GCHandle _Samples, _This;

    internal Voice(Pcm clip, bool loop, SDL_AudioStream* stream)
    {
        _Clip = clip;
        _Loop = loop && clip.Samples.Length > 0;
        _Stream = stream;
        _Bytes = clip.Samples.Length * sizeof(short);
        // The device reads the samples where they lie: a copy of each song would cost more than all pictures.
        _Samples = GCHandle.Alloc(clip.Samples, GCHandleType.Pinned);
    }

    internal void Start(SDL_AudioDeviceID device)
    {
        if (_Loop)
        {
            _This = GCHandle.Alloc(this);
            SDL_SetAudioStreamGetCallback(_Stream, &Refill, GCHandle.ToIntPtr(_This));
        }
        // Only a bound stream takes samples.
        SDL_BindAudioStream(device, _Stream);
        Put();
        if (!_Loop)
            SDL_FlushAudioStream(_Stream);
    }

    void Put() => SDL_PutAudioStreamDataNoCopy(_Stream, _Samples.AddrOfPinnedObject(), _Bytes, null, 0);

    /// <summary>On the device's thread: a loop has come to its end.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Refill(nint voice, SDL_AudioStream* stream, int missing, int total)
    {
        var looping = (Voice)GCHandle.FromIntPtr(voice).Target!;
        for (; missing > 0; missing -= looping._Bytes)
            looping.Put();
    }

    internal void Close()
    {
        if (_Stream == null)
            return;
        SDL_DestroyAudioStream(_Stream);
        _Stream = null;
        _Samples.Free();
        if (_This.IsAllocated)
            _This.Free();
    }

    public void Stop() => Close();

    /// <summary>Played to its end, or stopped.</summary>
    public bool Ended
    {
        get
        {
            if (_Stream != null && !_Loop && Left == 0)
                Close();
            return _Stream == null;
        }
    }

    /// <summary>Seconds into the clip; its length once it has ended.</summary>
    public double Position => Ended ? _Clip.Length : (_Bytes - Left % _Bytes) % _Bytes / (double)_Bytes * _Clip.Length;

    int Left => SDL_GetAudioStreamQueued(_Stream);

    public float Volume
    {
        get => _Stream == null ? 0 : SDL_GetAudioStreamGain(_Stream);
        set
        {
            if (_Stream != null)
                SDL_SetAudioStreamGain(_Stream, Math.Max(0, value));
        }
    }
}
