/*
 * Holds the ids, keys and product names that the game gives to outside services, and the version
 * numbers of the build. Constants are compiled into the code that uses them, while the other
 * fields of PluginInfo are read once through Settings.Get when the class is initialised. So a
 * later Settings.Set or MovePorts no longer reaches them, and one missing line in the settings
 * makes the whole initialisation fail, whichever field was asked for. BuildInfo needs only the
 * constants and therefore works without the settings.
 */
namespace Velmora.Client;

/// <summary>What the outside services know this game by. Ids and keys come from the settings.</summary>
public static class PluginInfo
{
    public const string LORVANTAGameID = "20";
    public const string GameCodeName = "parlux";
    public const string BundleIdentifier = "com.lorvanta.dorel";
    public const string BundleVersion = "3.4";
    public const int BundleVersionCode = 175;
    public const string BuildVersionCode = "3.4", BuildReference = "3.4";

    public static readonly string AppIDIOS = Settings.Get("apple_app_id");

    /// <summary>
    /// The ids of both platforms are read wherever the game runs, so the settings need the lines of
    /// both.
    /// </summary>
    public static readonly string
        AdMobBannerAdIDAndroid = Settings.Get("admob_banner_android"), AdMobBannerAdIDIOS = Settings.Get("admob_banner_ios"),
        AdMobInterstitialAdIDAndroid = Settings.Get("admob_interstitial_android"), AdMobInterstitialAdIDIOS = Settings.Get("admob_interstitial_ios"),
        AdMobRewardedAdIDAndroid = Settings.Get("admob_rewarded_android"), AdMobRewardedAdIDIOS = Settings.Get("admob_rewarded_ios");

    /// <summary>
    /// The path begins with a slash, so "payment_service" must end without one. The 20 is written
    /// out here and below, and doesn't follow a change of LORVANTAGameID.
    /// </summary>
    public static readonly string IAPFBProductURL = Settings.Get("payment_service") + "/facebook.php/product-list/th_TH/20/THB";
    public static readonly string IAPOperatorProductURL = Settings.Get("payment_service") + "/operator.mm/20.json";

    /// <summary>Public key of the store's billing, in Base64.</summary>
    public static readonly string IAPGooglePlayKey = Settings.Get("store_billing_key");

    /// <summary>
    /// Each short key gets BundleIdentifier and a dot before it, so "gold_t1" becomes
    /// "{BundleIdentifier}.gold_t1". A new product is added here by its short key alone.
    /// </summary>
    public static readonly string[] IAPConsumableProductsID = Array.ConvertAll(
    [
        "gold_t1", "gold_t4", "gold_t10", "gold_t20", "gold_t50", "gold_t60",
        "hotdeal_t2", "hotdeal_t3", "hotdeal_t5", "hotdeal_t8", "hotdeal_t9", "hotdeal_t11", "hotdeal_t14", "hotdeal_t20",
        "hotdeal_t24", "hotdeal_t30", "hotdeal_t45", "hotdeal_t51", "hotdeal_t56",
        "gold_a1", "bankrupt_t3", "logindeal_t3", "piggybank_t3", "buyonce_t8", "newbie_t4",
        "tournament_t3", "tournament_t5", "tournament_t6", "tournament_t8",
    ], (string key) => $"{BundleIdentifier}.{key}");

    public static readonly string[] IAPNonConsumableProductsID = [];

    // Video-ad networks: standard values of the remote configuration
    public static readonly string
        OtherVideoAdIDAndroid = Settings.Get("other_video_android"), OtherVideoAdIDIOS = Settings.Get("other_video_ios"),
        VungleVideoAdIDAndroid = Settings.Get("vungle_video_android"), VungleVideoPlacementAndroid = Settings.Get("vungle_placement_android"),
        VungleVideoAdIDIOS = Settings.Get("vungle_video_ios"), VungleVideoPlacementIOS = Settings.Get("vungle_placement_ios"),
        ChartboostVideoAdIDAndroid = Settings.Get("chartboost_video_android"), ChartboostVideoAdIDIOS = Settings.Get("chartboost_video_ios"),
        ChartboostVideoAdKeyAndroid = Settings.Get("chartboost_key_android"), ChartboostVideoAdKeyIOS = Settings.Get("chartboost_key_ios"),
        AdColonyVideoAdIDAndroid = Settings.Get("adcolony_video_android"), AdColonyVideoAdIDIOS = Settings.Get("adcolony_video_ios"),
        AdColonyVideoAdKeyAndroid = Settings.Get("adcolony_key_android"), AdColonyVideoAdKeyIOS = Settings.Get("adcolony_key_ios");

    public static readonly string GATrackerIDAndroid = Settings.Get("web_analytics_android"), GATrackerIDIOS = Settings.Get("web_analytics_ios");
    public static readonly string LineChannelID = Settings.Get("line_channel_id");

    public const string PushNotificationAppID = "9";
    public static readonly string PushNotificationGCNNumber = Settings.Get("push_sender_number");
    public static readonly string PushNotificationClientToken = Settings.Get("push_client_token");

    public static readonly string FacebookAppId = Settings.Get("facebook_app_id");
    public const string FacebookClientToken = "";

    public static readonly string AdjustAppToken = Settings.Get("attribution_app_token");
    /// <summary>
    /// Whole numbers separated by commas: "12,34" gives [12, 34]. An entry that is empty or no
    /// number throws in long.Parse, and with it fails the initialisation of the class.
    /// </summary>
    public static readonly long[] AdjustSecretKey = Array.ConvertAll(Settings.Get("attribution_app_secret").Split(','), long.Parse);
    public static readonly string AdjustPurchaseToken = Settings.Get("attribution_purchase_token");
}

/// <summary>Which set of content bundles this build asks for.</summary>
public static class BundleInfo
{
    public const string EntryPoint = "entrypoint-16";
    /// <summary>
    /// A literal of its own, not tied to PluginInfo.BundleVersionCode: changing one leaves the
    /// other as it is, and BuildInfo shows the one from PluginInfo.
    /// </summary>
    public const int BundleVersionCode = 175;
}

/// <summary>
/// The time is the last write time of the assembly's file in local time, read anew at each call, so
/// whatever rewrites that file also moves it. The text has two lines, the first being "3.4 (175)".
/// </summary>
public static class BuildInfo
{
    /// <summary>Version and time of this build.</summary>
    public static string BuildReference =>
        $"{PluginInfo.BundleVersion} ({PluginInfo.BundleVersionCode})\n{File.GetLastWriteTime(typeof(BuildInfo).Assembly.Location):yyyy-MM-dd HH:mm:ss}";
}
