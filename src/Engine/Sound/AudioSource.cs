namespace Velmora.Engine;

/// <summary>Plays one clip, and any number of others over it. It falls silent when its node is hidden or removed.</summary>
public sealed class AudioSource : Component
{
    /// <summary>What plays in the end. Without one, as in most tests, nothing sounds and all else goes on.</summary>
    public static AudioDevice? Device { get; set; }

    readonly List<Voice> _oneShots = [];
    Voice? _voice;
    float _volume = 1;

    public AudioClip? Clip { get; set; }
    public bool Loop { get; set; }

    public float Volume
    {
        get => _volume;
        set
        {
            _volume = value;
            if (_voice is not null)
                _voice.Volume = value;
        }
    }

    /// <summary>From the beginning.</summary>
    public void Play()
    {
        Stop();
        if (Clip is { } clip)
            _voice = Device?.Play(clip, _volume, Loop);
    }

    public void PlayOneShot(AudioClip clip, float volume)
    {
        _oneShots.RemoveAll(static v => v.Ended);
        if (Device?.Play(clip, volume) is { } voice)
            _oneShots.Add(voice);
    }

    public void Stop()
    {
        _voice?.Stop();
        _voice = null;
    }

    /// <summary>Ends its clip and all that was started over it.</summary>
    public void Silence()
    {
        Stop();
        foreach (var voice in _oneShots)
            voice.Stop();
        _oneShots.Clear();
    }

    protected internal override void Hidden() => Silence();
}
