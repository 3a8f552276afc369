using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Client;

// The clips: what they are called in the code, and in the bundles.
public sealed partial class SoundManager
{
    public enum SoundType
    {
        BACKGROUND_LOBBY, CLICK, CLICK_BACK, CLICK_MINOR, BACKGROUND_ROOM, BACKGROUND_TITLE, BACKGROUND_BONUS,
        BONUS_REWARD, UI_MOVE, BOARD_PLACE, BOARD_OPEN, CARD_SHUFFLE, CARD_GABLE, CARD_OPEN, CARD_SWIPE, SEAT_FOLD,
        SEAT_TURN, SEAT_TIMEUP, SEAT_POINT_MATCH, SEAT_POINT_BLIND, SEAT_POINT_OTHER, SEAT_WON, SEAT_REWARD, SEAT_SIT,
        SEAT_STAND, CHIP_STACK, CHIP_STACK_END, CHIP_TOPOT, CHIP_TAKE, CHIP_RAISE, CHIP_STEP_UP, CHIP_STEP_DOWN,
        EMOTE_SLAP, EMOTE_EGG, EMOTE_ELECTRIC, EMOTE_SMASH, TITLE_JINGLE, CHIP_STEP_MAX, SEAT_LVUP, EMOTE_CONGRAT,
        EMOTE_NAIL, EMOTE_CANDY, EMOTE_SODA, EMOTE_CHEER, EMOTE_STICKER, EMOTE_POPPER, EMOTE_SPERM, CHIP_HIT,
        DEALER_KNOCK, HILO_DICE_SHAKE, CROWD_AMBIENT, BACKGROUND_ROOM_TOURNAMENT, CHIP_MOVE, BACKGROUND_BOXING,
        BOXING_BELL, BOXING_RESULT, BOXING_AMBIENCE_CHEER, BOXING_AMBIENCE_TALK, BOXING_OPENING, MAX,
    }

    /// <summary>Two packs of five actions with three variants each.</summary>
    public enum PlayerTalkType
    {
        TALK_P_MALE_FOLD_1, TALK_P_MALE_FOLD_2, TALK_P_MALE_FOLD_3, TALK_P_MALE_CHECK_1, TALK_P_MALE_CHECK_2,
        TALK_P_MALE_CHECK_3, TALK_P_MALE_CALL_1, TALK_P_MALE_CALL_2, TALK_P_MALE_CALL_3, TALK_P_MALE_RAISE_1,
        TALK_P_MALE_RAISE_2, TALK_P_MALE_RAISE_3, TALK_P_MALE_ALLIN_1, TALK_P_MALE_ALLIN_2, TALK_P_MALE_ALLIN_3,
        TALK_P_FEMALE_FOLD_1, TALK_P_FEMALE_FOLD_2, TALK_P_FEMALE_FOLD_3, TALK_P_FEMALE_CHECK_1, TALK_P_FEMALE_CHECK_2,
        TALK_P_FEMALE_CHECK_3, TALK_P_FEMALE_CALL_1, TALK_P_FEMALE_CALL_2, TALK_P_FEMALE_CALL_3, TALK_P_FEMALE_RAISE_1,
        TALK_P_FEMALE_RAISE_2, TALK_P_FEMALE_RAISE_3, TALK_P_FEMALE_ALLIN_1, TALK_P_FEMALE_ALLIN_2,
        TALK_P_FEMALE_ALLIN_3, MAX,
    }

    /// <summary>Eight phrases with three variants each.</summary>
    public enum DealerTalkType
    {
        TALK_D_TIP_1, TALK_D_TIP_2, TALK_D_TIP_3, TALK_D_HELLO_1, TALK_D_HELLO_2, TALK_D_HELLO_3, TALK_D_BYE_1,
        TALK_D_BYE_2, TALK_D_BYE_3, TALK_D_HURRY_1, TALK_D_HURRY_2, TALK_D_HURRY_3, TALK_D_COMFORT_1, TALK_D_COMFORT_2,
        TALK_D_COMFORT_3, TALK_D_PRAISE_1, TALK_D_PRAISE_2, TALK_D_PRAISE_3, TALK_D_INVITE_1, TALK_D_INVITE_2,
        TALK_D_INVITE_3, TALK_D_WAIT_1, TALK_D_WAIT_2, TALK_D_WAIT_3, MAX,
    }

    /// <summary>Asset names by <see cref="SoundType"/>, from the bundle "sound" unless another one stands before it.</summary>
    static readonly string[] SoundAssets =
    [
        "bgm/bgm_lobby", "btn_click", "btn_click_back", "btn_click_minor", "bgm_room/bgm_room", "bgm/bgm_title",
        "bgm/bgm_bonus", "bgm_bonus_reward", "ui_transition", "board_place", "board_open", "card_shuffle",
        "card_gable", "card_open", "card_swipe", "card_fold", "seat_turn", "seat_timeup", "seat_point_match",
        "seat_point_blind", "seat_point_other", "seat_won", "seat_reward", "seat_sit", "seat_stand", "chip_stack",
        "chip_stack_end", "chip_topot", "chip_take", "chip_raise", "chip_step_up", "chip_step_down", "emote_slap",
        "emote_egg", "emote_electric", "emote_smash", "bgm_title_jingle", "chip_step_max", "seat_lvup",
        "emote_congrat", "emote_nail", "emote_candy", "emote_soda", "emote_cheer", "emote_sticker", "emote_popper",
        "emote_sperm", "chip_heavy", "room_knock_3", "dice_shaking_edited", "crowd_ambient", "bgm_room/bgm_room_league",
        "chip_move", "bgm_battle_music_1", "sfx_bellring", "sfx_battle_result", "sfx_cheer_0_crowd_ambience",
        "sfx_cheer_9_crowd_ambience", "sfx_openning_boxing",
    ];

    static readonly string[] Actions = ["fold", "check", "call", "raise", "allin"];
    static readonly string[] Phrases = ["goodluck", "greeting", "farewell", "hurry", "comfort", "praise", "invite", "wait"];

    /// <summary>Bundle and name of every clip in the three tables.</summary>
    internal static readonly (string Bundle, string Name)[] Sounds = [.. SoundAssets.Select(a => a.Split('/') is [var bundle, var name] ? (bundle, name) : ("sound", a))];
    internal static readonly (string Bundle, string Name)[] PlayerTalks = [.. Enumerable.Range(0, 2 * TalkPack)
        .Select(i => (i < TalkPack ? "voice_male" : "voice_female", $"cmd-{Actions[i % TalkPack / 3]}-{i % 3 + 1}"))];
    internal static readonly (string Bundle, string Name)[] DealerTalks = [.. Enumerable.Range(0, 3 * Phrases.Length)
        .Select(i => ("voice_dealer", $"{Phrases[i / 3]}-{i % 3 + 1}"))];

    static readonly Dictionary<string, AudioClip?> _Named = [];
    static IBundleLoader? _Loader;

    /// <summary>The tables' music takes long to make, and comes with the first table.</summary>
    const string RoomMusic = "bgm_room";

    /// <summary>Fills the tables from bundles that were loaded before. What is missing stays silent.</summary>
    public static void LoadClips(IBundleLoader loader)
    {
        _Loader = loader;
        _Named.Clear();
        Fill(_Sound, Sounds);
        Fill(_PTalk, PlayerTalks);
        Fill(_DTalk, DealerTalks);

        void Fill(AudioClip?[] table, (string Bundle, string Name)[] clips)
        {
            for (var i = 0; i < table.Length; i++)
                if (clips[i].Bundle != RoomMusic)
                    table[i] = loader.Load<AudioClip>(clips[i].Bundle, clips[i].Name);
        }
    }

    /// <summary>Games name its bundle as one that they need; without it their tables are silent.</summary>
    public static void LoadRoomMusic(IBundleLoader loader)
    {
        try
        {
            for (var i = 0; i < Sounds.Length; i++)
                if (Sounds[i].Bundle == RoomMusic)
                    _Sound[i] ??= loader.Load<AudioClip>(RoomMusic, Sounds[i].Name);
        }
        catch (QelException e)
        {
            Log.Warning(e.Message);
        }
    }

    /// <summary>A clip that has no number: the arenas' blows and cheers, the shows. content/sound/README.md lists them.</summary>
    public static AudioClip? getSound(string name)
    {
        if (!_Named.TryGetValue(name, out var clip) && _Loader is not null)
            _Named[name] = clip = _Loader.Load<AudioClip>("sound", name);
        return clip;
    }
}
