using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// Plays every sound: one piece of music, effects that overlap, loops, clips whose end is waited for, and voices. A group
/// that is switched off has the volume 0 and plays nothing.
/// </summary>
public sealed partial class SoundManager
{
    public static readonly AudioClip?[] _Sound = new AudioClip?[(int)SoundType.MAX];
    public static readonly AudioClip?[] _PTalk = new AudioClip?[(int)PlayerTalkType.MAX];
    public static readonly AudioClip?[] _DTalk = new AudioClip?[(int)DealerTalkType.MAX];

    const int TalkPack = 15;
    const string Exclusive = "only_one", OneShot = "One shot audio", LoopPrefix = "loop_";

    AudioSource? _SoundManager;
    AudioSource? _OnShotAudioSource;
    bool _DealerVoiceBlock;

    public float MusicVolumn { get; set; } = 0.6f;
    public float EffectsVolumn { get; set; } = 0.6f;
    public float TalksVolumn { get; set; } = 0.8f;
    public bool IsInit { get; private set; }

    /// <summary>Draws the variant of a voice line. Tests replace it.</summary>
    public Func<int, int> Random { get; set; } = System.Random.Shared.Next;

    /// <summary>Takes over the music player that the login scene brought along; it plays on through all later scenes.</summary>
    public void Init()
    {
        SoundSettings();
        if (Scene.Find("SoundManager") is { } player)
        {
            player.Stay = true;
            _SoundManager = player.Get<AudioSource>();
            if (_SoundManager is not null)
                _SoundManager.Volume = MusicVolumn;
        }
        IsInit = true;
    }

    public void SoundSettings()
    {
        var storage = Storage.GetInstance();
        MusicVolumn = storage.SoundMusic ? Preferences.GetFloat(Const.SOUND_BGM, Const.VOLUME_BGM) : 0;
        EffectsVolumn = storage.SoundEffect ? Preferences.GetFloat(Const.SOUND_EFFECT, Const.VOLUME_EFFECT) : 0;
        TalksVolumn = storage.SoundTalk ? Preferences.GetFloat(Const.SOUND_TALK, Const.VOLUME_TALK) : 0;
    }

    public static AudioClip? getSound(SoundType type) => _Sound[(int)type];

    // ---- music

    public void MusicVolume(float volume)
    {
        MusicVolumn = volume;
        if (_SoundManager is not null)
            _SoundManager.Volume = volume;
    }

    /// <summary>As loud as the player has chosen, after it was turned down for something.</summary>
    public void MusicVolume()
    {
        SoundSettings();
        MusicVolume(MusicVolumn);
    }

    public void ChangeBGMPlay(SoundType type)
    {
        if (_SoundManager is null)
            return;
        _SoundManager.Clip = getSound(type);
        _SoundManager.Loop = true;
        _SoundManager.Play();
    }

    // ---- effects

    /// <summary>Every button's answer.</summary>
    public static void Click() => Game.GetSoundManager().playAudioClip(SoundType.CLICK);

    public AudioSource? playAudioClip(SoundType type) => playAudioClip(getSound(type), EffectsVolumn);
    public AudioSource? playAudioClip(string name) => playAudioClip(getSound(name), EffectsVolumn);
    public AudioSource? playAudioClip(SoundType type, float volume) => playAudioClip(getSound(type), volume);

    /// <summary>Over whatever else is playing.</summary>
    public AudioSource? playAudioClip(AudioClip? clip, float volume)
    {
        if (volume <= 0 || clip is null)
            return null;
        _OnShotAudioSource ??= NewSource("AudioOneShot", stay: true);
        _OnShotAudioSource.PlayOneShot(clip, volume);
        return _OnShotAudioSource;
    }

    /// <summary>Cuts off the one that was started this way before.</summary>
    public AudioSource? playAudioClipOnly(AudioClip? clip, float volume)
    {
        if (volume <= 0 || clip is null)
            return null;
        Scene.Find(Exclusive)?.RemoveNow();
        var source = NewSource(Exclusive, stay: true, clip, volume);
        source.Node.Remove((float)clip.Seconds);
        return source;
    }

    public AudioSource? playAudioClipLoop(SoundType type) => playAudioClipLoop(getSound(type), EffectsVolumn);

    public AudioSource? playAudioClipLoop(AudioClip? clip, float volume) =>
        volume <= 0 || clip is null ? null : NewSource(LoopPrefix + clip.Name, stay: false, clip, volume, loop: true);

    /// <summary>Stops all loops of this sound.</summary>
    public void DestroyAudioClipLoop(SoundType type)
    {
        if (getSound(type) is not { } clip)
            return;
        while (Scene.Find(LoopPrefix + clip.Name) is { } loop)
            loop.RemoveNow();
    }

    /// <summary>Calls back when the clip has ended, unless a change of scene cut it off.</summary>
    public AudioSource? playAudioClipEnd(SoundType type, Action? callback, bool bgm = false) =>
        playAudioClipEnd(getSound(type), bgm ? MusicVolumn : EffectsVolumn, callback);

    public AudioSource? playAudioClipEnd(AudioClip? clip, float volume, Action? callback) =>
        volume <= 0 || clip is null ? null : PlayToEnd(clip, volume, stay: false, callback);

    /// <summary>Plays nothing while another one that was started this way still plays.</summary>
    public AudioSource? playAudioClipBlock(AudioClip? clip, float volume, Action? callback)
    {
        if (volume <= 0 || clip is null || _DealerVoiceBlock)
            return null;
        _DealerVoiceBlock = true;
        return PlayToEnd(clip, volume, stay: true, callback);
    }

    AudioSource PlayToEnd(AudioClip clip, float volume, bool stay, Action? callback)
    {
        var source = NewSource(OneShot, stay, clip, volume);
        // Nobody's task: it must outlive the scene that asked.
        Routine.Start(EndCallback(source.Node, (float)clip.Seconds, callback));
        return source;
    }

    static IEnumerable<Wait> EndCallback(Node node, float seconds, Action? callback)
    {
        yield return Wait.Seconds(seconds);
        if (node.Gone)
            yield break;
        node.Remove();
        callback?.Invoke();
    }

    // ---- voices: one of the variants from a first one on

    public AudioSource? playTalkClip(PlayerTalkType sound, int range, int pack) => playTalkClip((int)sound, range, pack);

    public AudioSource? playTalkClip(int sound, int range, int pack) =>
        playAudioClip(Variant(_PTalk, sound, range, pack), TalksVolumn);

    public AudioSource? playDealerTalkClip(DealerTalkType sound, bool block, int range, int pack) =>
        playDealerTalkClip((int)sound, block, range, pack);

    /// <summary>A line cuts off the one before; a blocking one is dropped while another one of them plays.</summary>
    public AudioSource? playDealerTalkClip(int sound, bool block, int range, int pack)
    {
        var clip = Variant(_DTalk, sound, range, pack);
        return block ? playAudioClipBlock(clip, TalksVolumn, UnBlockDealerVoice) : playAudioClipOnly(clip, TalksVolumn);
    }

    public void UnBlockDealerVoice() => _DealerVoiceBlock = false;

    AudioClip? Variant(AudioClip?[] table, int sound, int range, int pack)
    {
        var slot = sound + pack * TalkPack + Random(range);
        return slot >= 0 && slot < table.Length ? table[slot] : null;
    }

    static AudioSource NewSource(string name, bool stay, AudioClip? clip = null, float volume = 1, bool loop = false)
    {
        var source = new AudioSource { Clip = clip, Volume = volume, Loop = loop };
        Scene.Add(new Node(name) { source }).Stay = stay;
        if (clip is not null)
            source.Play();
        return source;
    }
}
