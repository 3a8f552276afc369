/*
 * Sets up login, messaging, analytics, remote settings, notifications, ads, tracking and purchases
 * in one routine. It waits for the frame's end, for analytics, for the remote settings and for the
 * ads callback; the other services are started without a wait. A wait that never ends therefore
 * holds back all that follows it.
 */
using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// Sets the phone's services up, each when the one before has answered. It belongs to no scene: the login screen opens
/// meanwhile, and what comes last, the purchases, must still be reached.
/// </summary>
public static class PostSetup
{
    /// <summary>
    /// As an iterator it does nothing until a routine steps through it. A second run would add a
    /// second token handler.
    /// </summary>
    public static IEnumerable<Wait> Steps()
    {
        // Players may press its button long before the rest has answered.
        LineLogin.Setup(PluginInfo.LineChannelID, PluginInfo.GameCodeName);
        yield return Wait.FrameEnd;
        // The handler is added before Firebase starts, so a token that arrives during the setup
        // still reaches Adjust. Without messaging the step is passed over.
        if (Phone.Messaging is { } messaging)
            messaging.TokenReceived += static token =>
            {
                Log.Info("firebase token : ");   // the token itself is a secret
                Adjust.SetDeviceToken(token);
            };
        Log.Info("Firebase start init");
        // Start sets the routine going, and yielding what it returns waits for its end.
        var analytics = Routine.Start(FirebaseAT.Setup());
        yield return analytics;

        var config = Routine.Start(FirebaseRC.Setup(new()
        {
            admob_banner_adid_android = PluginInfo.AdMobBannerAdIDAndroid, admob_banner_adid_ios = PluginInfo.AdMobBannerAdIDIOS,
            admob_interstitial_adid_android = PluginInfo.AdMobInterstitialAdIDAndroid, admob_interstitial_adid_ios = PluginInfo.AdMobInterstitialAdIDIOS,
            other_video_adid_android = PluginInfo.OtherVideoAdIDAndroid, other_video_adid_ios = PluginInfo.OtherVideoAdIDIOS,
            vungle_video_adid_android = PluginInfo.VungleVideoAdIDAndroid, vungle_video_adid_ios = PluginInfo.VungleVideoAdIDIOS,
            vungle_video_placement_android = PluginInfo.VungleVideoPlacementAndroid, vungle_video_placement_ios = PluginInfo.VungleVideoPlacementIOS,
            chartboost_video_adid_android = PluginInfo.ChartboostVideoAdIDAndroid, chartboost_video_adid_ios = PluginInfo.ChartboostVideoAdIDIOS,
            chartboost_video_adkey_android = PluginInfo.ChartboostVideoAdKeyAndroid, chartboost_video_adkey_ios = PluginInfo.ChartboostVideoAdKeyIOS,
            adcolony_video_adid_android = PluginInfo.AdColonyVideoAdIDAndroid, adcolony_video_adid_ios = PluginInfo.AdColonyVideoAdIDIOS,
            adcolony_video_adkey_android = PluginInfo.AdColonyVideoAdKeyAndroid, adcolony_video_adkey_ios = PluginInfo.AdColonyVideoAdKeyIOS,
        }));
        Log.Info("Firebase RC ready");
        yield return config;

        FirebaseNotification.Setup(new(PluginInfo.PushNotificationAppID, PluginInfo.PushNotificationClientToken), null);
        Log.Info("Firebase Notification ready");

        // The callback sets this captured flag, and the wait below looks at it. Interstitials and
        // video ads are set up inside the callback, so they come after AdMob has answered.
        var ads = false;
        GoogleAdMobController.Setup(() =>
        {
            ads = true;
            AdMobInterstitial.Setup(new(PluginInfo.AdMobInterstitialAdIDAndroid, PluginInfo.AdMobInterstitialAdIDIOS), 0);
            VideoAds.Setup(new(PluginInfo.LORVANTAGameID, Game.BundleVersion, PluginInfo.AdMobRewardedAdIDAndroid, PluginInfo.AdMobRewardedAdIDIOS));
        });
        yield return Wait.Until(() => ads);

        Log.Info("ads ready");
        Adjust.Setup(new(PluginInfo.AdjustAppToken, PluginInfo.AdjustSecretKey), Adjust.LogLevel.Verbose, isProduction: true);
        // Reached only once the ads have answered; if the callback stays out, neither Adjust nor
        // the purchases are set up.
        RemoteIAP.Setup();
        Log.Info("IAP Setup");
    }
}
