using Velmora.Engine;

namespace Velmora.Client.Qel;

/// <summary>The ad between two screens. One is always kept loaded.</summary>
public static class AdMobInterstitial
{
    /// <param name="use_firebase">The ad's unit comes from the remote configuration.</param>
    public sealed record AdMobInterstitialArgs(string admob_interstitial_adid_android, string admob_interstitial_adid_ios, bool use_firebase = true);

    static AdMobInterstitialArgs _AdArgs = new("", "");
    static IAd? _InterstitialAd;
    static Action<string>? _Action;
    static double _LastShowTime;
    static float _AdWaitingTime;

    /// <summary>Beginners and loyal players are spared.</summary>
    public static bool Enable { get; set; } = true;

    public static bool IsAdsReady => _InterstitialAd is { IsLoaded: true };

    /// <param name="awaiting_time">Seconds that lie between two ads at least.</param>
    public static void Setup(AdMobInterstitialArgs args, float awaiting_time)
    {
        (_AdArgs, _AdWaitingTime) = (args, awaiting_time);
        if (_InterstitialAd is not null)
            return;
        _LastShowTime = 0;
        RequestAndLoadInterstitialAd();
    }

    static string GetAdsId() => _AdArgs.use_firebase ? FirebaseRC.GetStringValue("inter_admob_unitid") : _AdArgs.admob_interstitial_adid_android;

    /// <summary>
    /// Shows one and reports "started" and "closed", or "failed" at once when there is none. A report of "failed" may come
    /// again when the next ad can't be loaded.
    /// </summary>
    public static void Show(Action<string>? action = null)
    {
        _Action = action;
        if (Enable && IsAdsReady && Clock.Now - _LastShowTime > _AdWaitingTime)
        {
            _LastShowTime = Clock.Now;
            _InterstitialAd!.Show();
        }
        else
        {
            action?.Invoke("failed");
        }
    }

    static void RequestAndLoadInterstitialAd()
    {
        _InterstitialAd?.Destroy();
        _InterstitialAd = Phone.Ads?.Load(GetAdsId(), AdKind.Interstitial, OnAd);
    }

    static void OnAd(AdEvent what, string detail)
    {
        switch (what)
        {
            case AdEvent.Loaded:
                Log.Info("Admob interstitial: HandleAdLoaded event received");
                break;
            case AdEvent.FailedToLoad:
                Log.Info("Admob interstitial: Load error string: " + detail);
                _Action?.Invoke("failed");
                break;
            case AdEvent.Opening:
                Log.Info("Admob interstitial: HandleAdOpened event received");
                _Action?.Invoke("started");
                break;
            case AdEvent.Closed:
                var action = _Action;
                _Action = null;
                action?.Invoke("closed");
                RequestAndLoadInterstitialAd();
                break;
        }
    }

    internal static void Reset() => (_InterstitialAd, _Action, Enable) = (null, null, true);
}
