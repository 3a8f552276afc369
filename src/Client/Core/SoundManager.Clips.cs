/*
 * Names the clips of SoundManager and loads them into its static tables. The numbers of the three
 * enums are slots in _Sound, _PTalk and _DTalk, and Sounds, PlayerTalks and DealerTalks give
 * bundle and asset name for the same slots. LoadClips comes first: it fills everything but the
 * room music and keeps the loader, which getSound needs for clips asked for by name. LoadRoomMusic
 * fills the slots that were left out, once their bundle can be had.
 */
using Velmora.Client.Qel;
using Velmora.Engine;
using static Velmora.Client.SoundManager.SoundType;

namespace Velmora.Client;

// The clips: what they are called in the code, and in the bundles.
public sealed partial class SoundManager
{
    /// <summary>
    /// The values index _Sound and Sounds, so they must run from 0 without gaps. MAX has to stay
    /// last: it sizes the table, and Sounds drops it with SkipLast(1). Each other member needs an
    /// entry in SoundAssets, or the lookup throws while the class is initialised.
    /// </summary>
    public enum SoundType
    {
        /// <summary>
        /// BACKGROUND_LOBBY is slot 0, and its "bgm/bgm_lobby" is split into bundle "bgm" and name
        /// "bgm_lobby". CLICK is slot 1, has no slash, and so comes from "sound".
        /// </summary>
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
        /// <summary>
        /// The order is fixed by arithmetic: 15 per pack, then 3 per action in the order of
        /// Actions, then the variant. Variant() adds pack * TalkPack to the number, so a MALE value
        /// with pack 1 lands on the FEMALE line of the same action.
        /// </summary>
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
        /// <summary>
        /// Slot / 3 picks the entry of Phrases, whose words differ from the names here:
        /// TALK_D_BYE_2 is 7, which gives "farewell-2".
        /// </summary>
        TALK_D_TIP_1, TALK_D_TIP_2, TALK_D_TIP_3, TALK_D_HELLO_1, TALK_D_HELLO_2, TALK_D_HELLO_3, TALK_D_BYE_1,
        TALK_D_BYE_2, TALK_D_BYE_3, TALK_D_HURRY_1, TALK_D_HURRY_2, TALK_D_HURRY_3, TALK_D_COMFORT_1, TALK_D_COMFORT_2,
        TALK_D_COMFORT_3, TALK_D_PRAISE_1, TALK_D_PRAISE_2, TALK_D_PRAISE_3, TALK_D_INVITE_1, TALK_D_INVITE_2,
        TALK_D_INVITE_3, TALK_D_WAIT_1, TALK_D_WAIT_2, TALK_D_WAIT_3, MAX,
    }

    /// <summary>Asset names, from the bundle "sound" unless another one stands before it.</summary>
    static readonly Dictionary<SoundType, string> SoundAssets = new()
    {
        [BACKGROUND_LOBBY] = "bgm/bgm_lobby", [CLICK] = "btn_click", [CLICK_BACK] = "btn_click_back", [CLICK_MINOR] = "btn_click_minor",
        [BACKGROUND_ROOM] = "bgm_room/bgm_room", [BACKGROUND_TITLE] = "bgm/bgm_title", [BACKGROUND_BONUS] = "bgm/bgm_bonus",
        [BONUS_REWARD] = "bgm_bonus_reward", [UI_MOVE] = "ui_transition", [BOARD_PLACE] = "board_place", [BOARD_OPEN] = "board_open",
        [CARD_SHUFFLE] = "card_shuffle", [CARD_GABLE] = "card_gable", [CARD_OPEN] = "card_open", [CARD_SWIPE] = "card_swipe",
        [SEAT_FOLD] = "card_fold", [SEAT_TURN] = "seat_turn", [SEAT_TIMEUP] = "seat_timeup", [SEAT_POINT_MATCH] = "seat_point_match",
        [SEAT_POINT_BLIND] = "seat_point_blind", [SEAT_POINT_OTHER] = "seat_point_other", [SEAT_WON] = "seat_won", [SEAT_REWARD] = "seat_reward",
        [SEAT_SIT] = "seat_sit", [SEAT_STAND] = "seat_stand", [CHIP_STACK] = "chip_stack", [CHIP_STACK_END] = "chip_stack_end",
        [CHIP_TOPOT] = "chip_topot", [CHIP_TAKE] = "chip_take", [CHIP_RAISE] = "chip_raise", [CHIP_STEP_UP] = "chip_step_up",
        [CHIP_STEP_DOWN] = "chip_step_down", [EMOTE_SLAP] = "emote_slap", [EMOTE_EGG] = "emote_egg", [EMOTE_ELECTRIC] = "emote_electric",
        [EMOTE_SMASH] = "emote_smash", [TITLE_JINGLE] = "bgm_title_jingle", [CHIP_STEP_MAX] = "chip_step_max", [SEAT_LVUP] = "seat_lvup",
        [EMOTE_CONGRAT] = "emote_congrat", [EMOTE_NAIL] = "emote_nail", [EMOTE_CANDY] = "emote_candy", [EMOTE_SODA] = "emote_soda",
        [EMOTE_CHEER] = "emote_cheer", [EMOTE_STICKER] = "emote_sticker", [EMOTE_POPPER] = "emote_popper", [EMOTE_SPERM] = "emote_sperm",
        [CHIP_HIT] = "chip_heavy", [DEALER_KNOCK] = "room_knock_3", [HILO_DICE_SHAKE] = "dice_shaking_edited", [CROWD_AMBIENT] = "crowd_ambient",
        [BACKGROUND_ROOM_TOURNAMENT] = "bgm_room/bgm_room_league", [CHIP_MOVE] = "chip_move", [BACKGROUND_BOXING] = "bgm_battle_music_1",
        [BOXING_BELL] = "sfx_bellring", [BOXING_RESULT] = "sfx_battle_result", [BOXING_AMBIENCE_CHEER] = "sfx_cheer_0_crowd_ambience",
        [BOXING_AMBIENCE_TALK] = "sfx_cheer_9_crowd_ambience", [BOXING_OPENING] = "sfx_openning_boxing",
    };

    /// <summary>
    /// Must keep the order of PlayerTalkType, and its length times three must equal TalkPack.
    /// Static fields are initialised in the order in which they are written, so SoundAssets and
    /// these two arrays have to stand above the lists that are built from them.
    /// </summary>
    static readonly string[] Actions = ["fold", "check", "call", "raise", "allin"];
    /// <summary>
    /// In the order of DealerTalkType. A phrase added here needs three members there at the same
    /// place, before MAX.
    /// </summary>
    static readonly string[] Phrases = ["goodluck", "greeting", "farewell", "hurry", "comfort", "praise", "invite", "wait"];

    /// <summary>Bundle and name of every clip in the three tables.</summary>
    internal static readonly (string Bundle, string Name)[] Sounds = [.. Enum.GetValues<SoundType>().SkipLast(1)
        .Select(static type => SoundAssets[type].Split('/') is [var bundle, var name] ? (bundle, name) : ("sound", SoundAssets[type]))];
    /// <summary>
    /// The remainder is taken before the division. Slot 22, TALK_P_FEMALE_CALL_2, lies in the
    /// second pack; 22 % 15 / 3 is 2, "call", and 22 % 3 + 1 is 2, so it is "cmd-call-2" from
    /// "voice_female".
    /// </summary>
    internal static readonly (string Bundle, string Name)[] PlayerTalks = [.. Enumerable.Range(0, 2 * TalkPack)
        .Select(i => (i < TalkPack ? "voice_male" : "voice_female", $"cmd-{Actions[i % TalkPack / 3]}-{i % 3 + 1}"))];
    internal static readonly (string Bundle, string Name)[] DealerTalks = [.. Enumerable.Range(0, 3 * Phrases.Length)
        .Select(i => ("voice_dealer", $"{Phrases[i / 3]}-{i % 3 + 1}"))];

    /// <summary>
    /// Clips by name, including null for those that the loader didn't find, so that a miss isn't
    /// looked up again until LoadClips clears it.
    /// </summary>
    static readonly Dictionary<string, AudioClip?> _Named = [];
    static IBundleLoader? _Loader;

    /// <summary>The tables' music takes long to make, and comes with the first table.</summary>
    const string RoomMusic = "bgm_room";

    /// <summary>Fills the tables from bundles that were loaded before. What is missing stays silent.</summary>
    public static void LoadClips(IBundleLoader loader)
    {
        _Loader = loader;
        // Clips and misses that came from an earlier loader must not outlive it.
        _Named.Clear();
        Fill(_Sound, Sounds);
        Fill(_PTalk, PlayerTalks);
        Fill(_DTalk, DealerTalks);

        // Table and list run in parallel, so the list must be at least as long as the table. Slots
        // of the room music are passed over and keep what they hold.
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
        // A bundle that can't be had costs only the music: the slots stay null and the caller goes
        // on. Other kinds of exception pass through. The first failure ends the loop, so later
        // slots aren't tried in this call.
        try
        {
            // Only empty slots are loaded, so a repeated call costs little and tries again what
            // was missing before.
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
        // Before LoadClips there is no loader; then null is returned but not kept, so the same
        // name can still be found later. The name is looked up in "sound" as it stands, without
        // the split at a slash that SoundAssets allows.
        if (!_Named.TryGetValue(name, out var clip) && _Loader is not null)
            _Named[name] = clip = _Loader.Load<AudioClip>("sound", name);
        // May be null; playAudioClip passes it to Begins, which then plays nothing.
        return clip;
    }
}
