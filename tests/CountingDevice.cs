using Velmora.Client;
using Velmora.Engine;
using Velmora.Trials;

namespace Velmora.Tests;

/// <summary>A loudspeaker that nobody hears: it remembers what began to sound, and when.</summary>
sealed class CountingDevice : AudioDevice
{
    readonly List<(string Clip, double At, Voice Voice)> _started = [];

    public CountingDevice() : base(silent: true)
    {
        SoundManager.LoadClips(new LocalBundles());
        AudioSource.Device = this;
        Game.GetSoundManager().SoundSettings();   // an earlier test may have left it silent
    }

    public override Voice Play(AudioClip clip, float volume = 1, bool loop = false)
    {
        var voice = base.Play(clip, volume, loop);
        _started.Add((clip.Name, Clock.Time, voice));
        return voice;
    }

    public int Count(string clip) => _started.Count(one => one.Clip == clip);

    /// <summary>Clips that began more than twice within 50 ms.</summary>
    public IEnumerable<string> Crowded => _started.GroupBy(static one => one.Clip)
        .Where(static clip => clip.Zip(clip.Skip(2)).Any(static pair => pair.Second.At - pair.First.At < 0.05)).Select(static clip => clip.Key);

    public IEnumerable<string> Heard => _started.Where(static one => one.Voice is { Ended: false, Volume: > 0 }).Select(static one => one.Clip);

    public override void Dispose()
    {
        AudioSource.Device = null;
        base.Dispose();
    }
}
