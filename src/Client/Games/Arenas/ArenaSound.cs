using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Sounds that are called by the names of their clips: those of the timelines, and the crowd's.</summary>
public static class ArenaSound
{
    /// <summary>By group: a roar for a hard hit, a murmur for a soft one.</summary>
    static readonly string[][] Cheers = [["cheer_hard_1", "cheer_hard_2", "cheer_hard_3"], ["cheer_soft_1", "cheer_soft_2", "cheer_soft_3"]];

    /// <summary>Nothing for a clip that doesn't exist.</summary>
    public static void Play(string name)
    {
        var sounds = Game.GetSoundManager();
        sounds.playAudioClip(Game._BundleLoader?.Load<AudioClip>("sound", name), sounds.EffectsVolumn);
    }

    public static void Cheer(int group, int clip)
    {
        if ((uint)group < (uint)Cheers.Length && (uint)clip < (uint)Cheers[group].Length)
            Play(Cheers[group][clip]);
    }
}
