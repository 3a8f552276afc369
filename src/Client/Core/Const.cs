/*
 * Gathers the numbers, keys, player texts, links and chip limits that screens share. The consts
 * are compiled into the code that uses them. The static readonly links and arrays are filled
 * together, in the order they are written, before the first of them is read, and the links ask
 * Settings at that moment, so Settings has to be able to answer by then. An exception there makes
 * the arrays unreachable too, because a type initializer is not run a second time.
 */
namespace Velmora.Client;

/// <summary>Values that many screens share.</summary>
public static class Const
{
    public const int PROTOCOL_VERSION = 1;

    // Ways to sign in, and where the last one is remembered
    public const int LOGINFACEBOOK = 1, LOGINLINE = 2, LOGINAPPLE = 3, LOGINZADEDAZIZA = 4;
    /// <summary>
    /// Game.Logout deletes both preferences, but reads the user name first, since the cached
    /// picture is deleted by it. ForeignKey.Own repeats these names, and others from the
    /// preferences below, as plain strings; a key renamed only here would lose its protection
    /// against names from outside.
    /// </summary>
    public const string LOGINTYPE = "LoginType", LOGGEDIN_USERNAME = "LoggedInUserName";

    // Chips
    public const int CHIP_STACK = 6, MONEY_RATIO = 100;
    public const string CHIP_STACK_PATH = "UI/chips/";

    // Support mail
    public const string EMAIL_ADDRESS = "support_email", TXT_EMAIL_TITLE = "email_title";
    public const string TXT_EMAIL_CONTENT = "ปัญหาที่พบ (กรุณาแนบรูปด้วย) ดังนี้";

    // Keys of the product's texts
    public const string MAIN_NINEK_LINK = "main_link", GOOGLEPLAY_LINK = "googleplay_link", APPLESTORE_LINK = "appstore_link";
    public const string FACEBOOK_ACTION_LINK = "fb_action_link", SHARE_URL_PICTURE = "share_pic", SHARE_MESSAGE = "share_message";
    public const string GAME_NAME = "game_name", GAME_TAGS = "game_tags";
    public const string WIN_URL_PICTURE = "win_pic", FIRST_URL_PICTURE = "first_pic", LVUP_URL_PICTURE = "lvup_pic";

    // Preferences
    public const string HOTDEAL_BUY_DATE = "hotdeal_buy_date", TUTORIAL_STATE = "tutorial", CONFIRM_TERM_OF_SERVICE_KEY = "TOSConfirmed";
    public const string SOUND_BGM = "sound_bgm", SOUND_EFFECT = "sound_effect", SOUND_TALK = "sound_talk";
    public const float VOLUME_BGM = 0.6f, VOLUME_EFFECT = 0.6f, VOLUME_TALK = 0.8f;

    // Texts of the tables
    public const string TXT_PLAYING = "กำลังเล่นอยู่ {0} คน";
    public const string TXT_PLAYING_3CARD = "<size=18><color=#FDF012FF>ห้องทั่วไป 3 ใบเก </color></size>";
    public const string TXT_PLAYING_2CARD = "<size=18><color=#FDF012FF>ห้องมาสเตอร์ 2 ใบเก </color></size>";
    public const string TXT_STAND = "คุณต้องการที่จะลุกออกจากที่นั่ง\nใช่หรือไม่";
    public const string TXT_STAND_LOBBY = "คุณต้องลุกจากที่นั่งก่อน\nต้องการไปล็อบบี้ใช่หรือไม่";
    public const string TXT_STAND_LADDER = "หากออกระหว่างการแข่ง ทัวร์นาเมนต์นี้จะจบลง\nต้องการไปล็อบบี้ใช่หรือไม่";
    public const string TXT_STAND_CHANGE_ROOM = "ต้องการเปลี่ยนห้องใช่หรือไม่";
    public const string TXT_STAND_KING_DISABLE = "เป็นเจ้าลุกได้ตอนจบเกมนะคะ";
    public const string TXT_STAND_DISABLE = "ลุกได้ตอนจบเกมนะคะ";
    /// <summary>
    /// This text and the next have one {0} for string.Format; shown without it, the player would
    /// read the braces. The two after them have no slot, because there the hand or bet plays on and
    /// the result comes by message.
    /// </summary>
    public const string TXT_STAKE = "เกมยังไม่จบ ออกตอนนี้จะเสีย {0} ชิปค่ะ";
    public const string TXT_STAKE_POKDENG = "เกมยังไม่จบ ออกตอนนี้จะเสีย {0} ชิป\nหรือมากกว่านั้นตามไพ่เจ้ามือค่ะ";
    public const string TXT_STAKE_BANK = "มือของเจ้ามือยังเล่นต่อจนจบนะคะ\nผลจะส่งไปที่กล่องข้อความค่ะ";
    public const string TXT_STAKE_DICE = "เดิมพันที่ลงไว้ยังลุ้นต่อได้นะคะ\nผลจะส่งไปที่กล่องข้อความค่ะ";

    // Rooms
    public const int ROOM_COST_COUNT = 19, ROOM_HILO_COST_COUNT = 5, ROOM_POKDENG_COST_COUNT = 7, ROOM_TAOPUPLA_COST_COUNT = 5, ROOM_KANG_COST_COUNT = 5;
    public const int ROOM_WAIT_TIME = 12;
    public const int ROOM_3_9 = 0, ROOM_2_9 = 1, ROOM_3_5 = 2, ROOM_2_5 = 3;

    /// <summary>The server's numbered dialogs; there is no 5.</summary>
    public const int DIALOG_CODE_NO_EMOTION = 0, DIALOG_CODE_NOT_ENOUGH_GOLD = 1, DIALOG_CODE_NOT_ENOUGH_CHIP = 2,
        DIALOG_CODE_SERVER_NEAR_CLOSE = 3, DIALOG_CODE_LOW_CLIENT_VERSION = 4, DAILOG_CODE_GC_GP_FORCE_BIND = 6;

    public const int MODE_SHOP_CHIP = 0, MODE_SHOP_GOLD = 1, MODE_SHOP_GIFT = 2, MODE_SHOP_ETC = 3, MODE_SHOP_VDO = 4;
    public const int MAX_LEVEL_NEWBIE = 3;

    /// <summary>
    /// Yellow has eight hex digits, with the alpha last, and the others have six, so whatever
    /// parses them must accept both lengths.
    /// </summary>
    public const string COLOR_CHICKEN_BLUE = "#41e5fd", COLOR_CHICKEN_GREEN = "#41fd76", COLOR_CHICKEN_RED = "#ff3b44", COLOR_CHICKEN_YELLOW = "#F1FF00FF";

    /// <summary>Sender of the system's chip gifts.</summary>
    public const int SYSTEM_SEND_CHIP_ID = 0;

    /// <summary>The maker's other apps. Each one that is installed adds to the daily card game.</summary>
    public enum CrossedGameName { PERVALOTH, TASKORNTH }

    // Links
    public static readonly string FANPAGE_URL = Settings.Get("fan_page"), PARLUX_FB_APP_LINK = FANPAGE_URL;
    public static readonly string SUPPORT_URL = Settings.Get("support_page");
    /// <summary>
    /// The boxing link copies the chicken link, so it has to stay behind it: fields are filled from
    /// left to right, and an earlier copy would be null.
    /// </summary>
    public static readonly string SUPPORT_NINEK_URL = Article("ninek"), SUPPORT_HILO_URL = Article("hilo"), SUPPORT_POKDENG_URL = Article("pokdeng"),
        SUPPORT_TAOPUPLA_URL = Article("taopupla"), SUPPORT_KANG_URL = Article("kang"), SUPPORT_CHICKEN_URL = Article("arena"), SUPPORT_BOXING_URL = SUPPORT_CHICKEN_URL;
    /// <summary>
    /// Browser.Open replaces an address that begins with "market:" by Settings.StorePage, so the
    /// search in this one is lost if it is opened that way.
    /// </summary>
    public const string GOOGLEPLAY_PUBLISHER = "market://search?q=pub:LORVANTA";
    public static readonly string PARLUX_GOOGLEPLAY_LINK = Settings.Get("store_page"), PARLUX_GOOGLEPLAY_MM_LINK = PARLUX_GOOGLEPLAY_LINK;
    public static readonly string PARLUX_APPLESTORE_LINK = Settings.Get("apple_store_page"), APPLESTORE_PUBLISHER = PARLUX_APPLESTORE_LINK;
    public static readonly string TERM_OF_SERVICE_LINK = Settings.Get("terms_page"), POLICY_LINK = Settings.Get("policy_page");

    /// <summary>
    /// Puts the game's name where the setting has {0}: "help/{0}" and "hilo" would give
    /// "help/hilo". It runs while the fields are still being filled, so it can't rely on a static
    /// readonly field that stands further down.
    /// </summary>
    static string Article(string game) => string.Format(Settings.Get("support_article"), game);

    // Limits of chips by room
    public static readonly long[] HILO_MIN_CHIP = [2_000, 1_000_000, 100_000_000, 1_000_000_000, 10_000_000_000, 50_000_000_000];
    /// <summary>
    /// Pairs with the minimum at the same index. Each maximum is the next room's minimum: index 0
    /// spans 2,000 to 1,000,000, and index 1 begins at 1,000,000.
    /// </summary>
    public static readonly long[] HILO_MAX_CHIP = [1_000_000, 100_000_000, 1_000_000_000, 10_000_000_000, 50_000_000_000, 100_000_000_000];
    /// <summary>
    /// Second names for the same arrays, not copies: an element changed through one name changes
    /// for both games, as readonly protects only the reference.
    /// </summary>
    public static readonly long[] TAOPUPLA_MIN_CHIP = HILO_MIN_CHIP, TAOPUPLA_MAX_CHIP = HILO_MAX_CHIP;
    public static readonly long[] POKDENG_MIN_CHIP = [10_000, 100_000, 1_000_000, 100_000_000, 1_000_000_000, 10_000_000_000];
    /// <summary>
    /// Unlike the limits above, these ranges can overlap: 500,000 chips fit both index 0 (10,000 to
    /// 1,000,000) and index 1 (100,000 to 10,000,000).
    /// </summary>
    public static readonly long[] POKDENG_MAX_CHIP = [1_000_000, 10_000_000, 100_000_000, 1_000_000_000, 100_000_000_000, 1_000_000_000_000];

    // VIP experience of the store's products, and where those of the offers stand in the list
    public const int VIP_EXP_PER_BATH = 50;
    /// <summary>
    /// Read by position, so a new product belongs at the end; one put in between would shift the
    /// offers' indexes below.
    /// </summary>
    public static readonly int[] VIP_EXP_PER_PRODUCT =
    [
        1750, 6950, 17450, 34950, 87500, 175000, 3450, 4950, 8950, 13950, 15950, 19450, 24450, 34950,
        41950, 52500, 80000, 95000, 140000, 4950, 4950, 4950, 13950, 6950, 8950, 18900, 189000, 1890,
    ];
    /// <summary>
    /// Indexes into the list above, not amounts: VIP_EXP_BUYONCE_T8 is 22, and entry 22, counted
    /// from zero, is 13950.
    /// </summary>
    public const int VIP_EXP_BANKRUPT_T3 = 19, VIP_EXP_LOGINDEAL_T3 = 20, VIP_EXP_PIGGYBANK_T3 = 21, VIP_EXP_BUYONCE_T8 = 22, VIP_EXP_NEWBIE_T4 = 23,
        VIP_EXP_TOURNAMENT1_T5 = 24, VIP_EXP_TOURNAMENT2_T3 = 25, VIP_EXP_TOURNAMENT2_T6 = 26, VIP_EXP_TOURNAMENT2_T8 = 27;
}
