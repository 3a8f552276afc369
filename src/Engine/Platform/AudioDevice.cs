using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Velmora.Engine;

/// <summary>
/// The loudspeaker: plays any number of clips at once. On a machine without one all goes on in silence, at the same speed,
/// so that whatever waits for a clip's end still happens. Used from one thread.
/// </summary>
public unsafe class AudioDevice : IDisposable
{
    SDL_AudioDeviceID _Device;
    readonly List<Voice> _Voices = [];

    /// <summary>No sound device was found.</summary>
    public bool Silent { get; private set; }

    public static AudioDevice Open(bool silent = false) => new(silent);

    protected AudioDevice(bool silent)
    {
        // Without a sound card ALSA can only fail, in eight lines of its own; the sound servers may still play elsewhere.
        var servers = OperatingSystem.IsLinux() && !Directory.Exists("/dev/snd") ? "pipewire,pulseaudio" : null;
        if (!silent && TryOpen(servers))
            return;
        if (!silent)
            Log.Warning("No sound device was found, so the game is silent" + (servers == null ? $": {SDL_GetError()}" : ""));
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
        else
            SDL_SetAudioPostmixCallback(_Device, &Soften, 0);
        return _Device != 0;
    }

    /// <summary>
    /// On the device's thread, for all voices together. Many loud ones at once would be cut off at full scale, which rattles: above
    /// this height the wave is pressed together instead, and never gets there.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Soften(nint nothing, SDL_AudioSpec* spec, float* samples, int bytes)
    {
        const float from = 0.75f, room = 0.99f - from;
        foreach (ref var sample in new Span<float>(samples, bytes / sizeof(float)))
            if (Math.Abs(sample) is var height and > from)
                sample = MathF.CopySign(from + room * MathF.Tanh((height - from) / room), sample);
    }

    public virtual void Dispose()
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

    /// <summary>Starts a clip of a bundle, from its file unless it is unpacked. Volumes run from 0 to 1.</summary>
    public virtual Voice Play(AudioClip clip, float volume = 1, bool loop = false) =>
        clip.Unpacked is { } samples ? Play(samples, volume, loop) : Play(clip.Open(), volume, loop);

    public Voice Play(Pcm clip, float volume = 1, bool loop = false) => Start(new Voice(clip, loop), volume);

    /// <summary>Starts a long clip, which is unpacked while it plays. The file must be this voice's own.</summary>
    public Voice Play(ClipFile clip, float volume = 1, bool loop = false) => Start(new Voice(clip, loop), volume);

    Voice Start(Voice voice, float volume)
    {
        _Voices.RemoveAll(static voice => voice.Over);
        _Voices.Add(voice);
        voice.Start(_Device, volume);
        return voice;
    }
}

/// <summary>A clip that is being played. The device's thread fetches it in pieces of 20 ms.</summary>
public sealed unsafe class Voice
{
    readonly Pcm? _Clip;
    readonly ClipFile? _File;
    readonly short[] _Piece;
    readonly bool _Loop;
    readonly int _Length, _Channels;
    SDL_AudioStream* _Stream;
    GCHandle _This;

    /// <summary>Samples handed to the device so far, and whether they were the last.</summary>
    long _Given;
    volatile bool _AllGiven, _Stopped;

    /// <summary>As it is wanted, and as the last piece ended.</summary>
    volatile float _Volume;
    float _Heard;

    internal Voice(Pcm clip, bool loop) : this(clip.Samples.Length, clip.Channels, loop) => _Clip = clip;

    internal Voice(ClipFile file, bool loop) : this(file.Length * file.Channels, file.Channels, loop) => _File = file;

    Voice(int length, int channels, bool loop)
    {
        _Length = length;
        _Channels = channels;
        _Loop = loop && length > 0;
        _Piece = new short[Pcm.Rate / 50 * channels];
        var spec = new SDL_AudioSpec { format = SDL_AUDIO_S16, channels = channels, freq = Pcm.Rate };
        _Stream = SDL_CreateAudioStream(&spec, null);
        _This = GCHandle.Alloc(this);
    }

    internal void Start(SDL_AudioDeviceID device, float volume)
    {
        Volume = volume;
        _Heard = _Volume;
        SDL_SetAudioStreamGetCallback(_Stream, &Refill, GCHandle.ToIntPtr(_This));
        SDL_BindAudioStream(device, _Stream);
    }

    /// <summary>On the device's thread, whenever it runs short.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Refill(nint handle, SDL_AudioStream* stream, int missingBytes, int total)
    {
        var voice = (Voice)GCHandle.FromIntPtr(handle).Target!;
        for (var missing = missingBytes / sizeof(short); missing > 0 && !voice._AllGiven;)
            missing -= voice.GivePiece();
    }

    int GivePiece()
    {
        var (count, stopped, volume) = (0, _Stopped, _Volume);
        try
        {
            // what is stopped before it was heard stays silent
            if (!stopped || _Given > 0)
                count = Read();
        }
        catch (Exception e)
        {
            Log.Error("A sound broke off", e);
        }
        // a wave that jumps clicks: each piece goes over to its new volume, the last one of a stopped clip to nothing
        var by = ((stopped ? 0 : volume) - _Heard) / Math.Max(1, count);
        for (var i = 0; i < count; i++)
            _Piece[i] = (short)Math.Clamp(_Piece[i] * (_Heard + by * i), short.MinValue, short.MaxValue);
        _Heard = volume;
        fixed (short* piece = _Piece)
            SDL_PutAudioStreamData(_Stream, (nint)piece, count * sizeof(short));
        _Given += count;
        if (stopped || count < _Piece.Length)
        {
            SDL_FlushAudioStream(_Stream);
            _AllGiven = true;
        }
        return count;
    }

    /// <summary>Fills the piece with what comes next. Only the end of a clip that does not go round leaves room in it.</summary>
    int Read()
    {
        var done = 0;
        while (done < _Piece.Length && (_Loop || _Given + done < _Length))
        {
            // a file may be made to go round for ever, and yet be played once
            var at = (int)((_Given + done) % _Length);
            var part = _Piece.AsSpan(done, Math.Min(_Piece.Length - done, _Length - at));
            if (_File is null)
                _Clip!.Samples.AsSpan(at, part.Length).CopyTo(part);
            else
                _File.Read(part);
            done += part.Length;
            if (at + part.Length == _Length)
                _File?.Rewind();
        }
        return done;
    }

    internal void Close()
    {
        if (_Stream == null)
            return;
        SDL_DestroyAudioStream(_Stream);
        _Stream = null;
        _This.Free();
    }

    /// <summary>Falls silent within 20 ms.</summary>
    public void Stop() => _Stopped = true;

    /// <summary>Played to its end, or stopped.</summary>
    public bool Ended => _Stopped || Over;

    /// <summary>Nothing of it will be heard any more.</summary>
    internal bool Over
    {
        get
        {
            if (_Stream != null && _AllGiven && SDL_GetAudioStreamQueued(_Stream) == 0)
                Close();
            return _Stream == null;
        }
    }

    /// <summary>Seconds into the clip; its length once it has ended.</summary>
    public double Position
    {
        get
        {
            var played = (long)_Length;
            if (!Ended)
            {
                SDL_LockAudioStream(_Stream);
                played = (_Given - SDL_GetAudioStreamQueued(_Stream) / sizeof(short)) % _Length;
                SDL_UnlockAudioStream(_Stream);
            }
            return (double)played / _Channels / Pcm.Rate;
        }
    }

    public float Volume
    {
        get => _Volume;
        set => _Volume = Math.Max(0, value);
    }
}
