using System.Diagnostics.CodeAnalysis;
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
    AudioSource? _OnShotAudioSource, _PlayerVoices, _DealerVoice;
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
            LevelMusic();
        }
        IsInit = true;
    }

    /// <summary>Reads them. What still sounds of effects or voices that are off now ends at once.</summary>
    public void SoundSettings()
    {
        var storage = Storage.GetInstance();
        MusicVolumn = storage.SoundMusic ? Preferences.GetFloat(Const.SOUND_BGM, Const.VOLUME_BGM) : 0;
        EffectsVolumn = storage.SoundEffect ? Preferences.GetFloat(Const.SOUND_EFFECT, Const.VOLUME_EFFECT) : 0;
        TalksVolumn = storage.SoundTalk ? Preferences.GetFloat(Const.SOUND_TALK, Const.VOLUME_TALK) : 0;
        if (EffectsVolumn <= 0)
            _OnShotAudioSource?.Silence();
        if (TalksVolumn <= 0)
        {
            _PlayerVoices?.Silence();
            _DealerVoice?.Silence();
        }
    }

    public static AudioClip? getSound(SoundType type) => _Sound[(int)type];

    // ---- what sounds together

    /// <summary>4 and 6 dB down.</summary>
    const float BehindVoices = 0.63f, OthersChips = 0.5f;

    readonly Dictionary<string, double> _Started = [];

    /// <summary>
    /// Whether a clip is to be played now. Several that begin together would only be louder, so the first one stands for all; with running
    /// chips, for all that come within 90 ms.
    /// </summary>
    bool Begins([NotNullWhen(true)] AudioClip? clip, float volume)
    {
        if (volume <= 0 || clip is null)
            return false;
        var pause = clip.Name is "chip_stack" or "chip_take" or "chip_lay" ? 0.09 : 0;
        if (_Started.TryGetValue(clip.Name, out var started) && Clock.Time <= started + pause)
            return false;
        _Started[clip.Name] = Clock.Time;
        return true;
    }

    /// <summary>What others do with their chips is heard behind what the player does.</summary>
    public float ChipsVolume(bool own) => own ? EffectsVolumn : EffectsVolumn * OthersChips;

    // ---- music

    public void MusicVolume(float volume)
    {
        MusicVolumn = volume;
        LevelMusic();
    }

    /// <summary>As loud as the player has chosen, after it was turned down for something.</summary>
    public void MusicVolume()
    {
        SoundSettings();
        MusicVolume(MusicVolumn);
    }

    /// <summary>What an arena's hall sounds like. It belongs to the music, and is as loud.</summary>
    public AudioSource? Ambience
    {
        get;
        set
        {
            field = value;
            LevelMusic();
        }
    }

    /// <summary>Something with a music of its own lies over the game.</summary>
    public bool MusicWaits
    {
        get;
        set
        {
            field = value;
            LevelMusic();
        }
    }

    void LevelMusic()
    {
        var volume = MusicWaits ? 0 : MusicVolumn * _Room;
        _SoundManager?.Volume = volume;
        Ambience?.Volume = volume;
    }

    /// <summary>The share of its volume that the music has while it makes room for a voice.</summary>
    float _Room = 1;
    double _SpokenUntil;
    Routine? _MakesRoom;

    /// <summary>The music steps back while somebody speaks, quickly but without a jump, and comes back slowly.</summary>
    AudioSource? MakeRoom(AudioClip? line, AudioSource? voice)
    {
        if (line is null || voice is null)
            return null;
        _SpokenUntil = Math.Max(_SpokenUntil, Clock.Time + line.Seconds);
        if (_MakesRoom is not { Done: false })
            _MakesRoom = Routine.Start(Steps());
        return voice;

        IEnumerable<Wait> Steps()
        {
            const float back = 0.1f, forth = 0.6f;
            do
            {
                var way = (1 - BehindVoices) * Clock.Delta;
                _Room = Clock.Time < _SpokenUntil ? MathF.Max(BehindVoices, _Room - way / back) : MathF.Min(1, _Room + way / forth);
                LevelMusic();
                yield return Wait.Frame;
            }
            while (_Room < 1);
        }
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
    public AudioSource? playAudioClip(AudioClip? clip, float volume) => PlayOver(ref _OnShotAudioSource, "AudioOneShot", clip, volume);

    AudioSource? PlayOver(ref AudioSource? source, string name, AudioClip? clip, float volume)
    {
        if (!Begins(clip, volume))
            return null;
        source ??= NewSource(name, stay: true);
        source.PlayOneShot(clip, volume);
        return source;
    }

    /// <summary>Cuts off the one that was started this way before.</summary>
    public AudioSource? playAudioClipOnly(AudioClip? clip, float volume)
    {
        if (!Begins(clip, volume))
            return null;
        Scene.Find(Exclusive)?.RemoveNow();
        var source = NewSource(Exclusive, stay: true, clip, volume);
        source.Node.Remove((float)clip.Seconds);
        return source;
    }

    public AudioSource? playAudioClipLoop(SoundType type) => playAudioClipLoop(getSound(type), EffectsVolumn);

    public AudioSource? playAudioClipLoop(AudioClip? clip, float volume) =>
        !Begins(clip, volume) ? null : NewSource(LoopPrefix + clip.Name, stay: false, clip, volume, loop: true);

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
        !Begins(clip, volume) ? null : PlayToEnd(clip, volume, stay: false, callback);

    /// <summary>Plays nothing while another one that was started this way still plays.</summary>
    public AudioSource? playAudioClipBlock(AudioClip? clip, float volume, Action? callback)
    {
        if (_DealerVoiceBlock || !Begins(clip, volume))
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

    public AudioSource? playTalkClip(int sound, int range, int pack)
    {
        var clip = Variant(_PTalk, sound, range, pack);
        return MakeRoom(clip, PlayOver(ref _PlayerVoices, "AudioVoices", clip, TalksVolumn));
    }

    public AudioSource? playDealerTalkClip(DealerTalkType sound, bool block, int range, int pack) =>
        playDealerTalkClip((int)sound, block, range, pack);

    /// <summary>A line cuts off the one before; a blocking one is dropped while another one of them plays.</summary>
    public AudioSource? playDealerTalkClip(int sound, bool block, int range, int pack)
    {
        var clip = Variant(_DTalk, sound, range, pack);
        var voice = block ? playAudioClipBlock(clip, TalksVolumn, UnBlockDealerVoice) : playAudioClipOnly(clip, TalksVolumn);
        _DealerVoice = voice ?? _DealerVoice;
        return MakeRoom(clip, voice);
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
