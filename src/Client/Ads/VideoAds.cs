using System.Globalization;
using System.Text;
using System.Text.Json;
using Velmora.Engine;

namespace Velmora.Client.Qel;

/// <summary>
/// Videos that earn chips. The maker's service says how many a player may watch in a day and credits the chips itself: the
/// ad network tells it who has watched what, in two payloads that are made here.
/// </summary>
public sealed class VideoAds : Component
{
    public sealed record VideoAdsArgs(string game_id, string bundle_version, string admob_adid_android, string admob_adid_ios = "");

    enum RetrieveAdsState { NONE, RETRIEVING, FAILED, FINISHED }
    sealed record UserPayload(string u);
    sealed record DataPayload(int s, string v, string r, string g);

    const string VIDEO_ADS_NAME = "QEL_VIDEOADS", DEFAULT_PLACEMENT = "none";
    const float Patience = 15, LateReward = 0.5f, Pause = 30;

    static VideoAds? _Instance;
    static VideoAdsArgs? _AdArgs;
    static IAd? _RewardedAd;
    static Action<string>? _Action;
    static RetrieveAdsState _RetrieveAdsDisplayConditionState;
    static string _GameUser = "";
    static int _GameServerId;
    static bool _EarnRewardLastTime;

    /// <summary>"ready" when a video was loaded, "failed" when it could not be.</summary>
    public static event Action<string>? OnVideoAdsReady;

    /// <summary>Watched today, and how many are allowed.</summary>
    public static int DisplayCurrent { get; private set; }
    public static int DisplayMax { get; private set; }
    public static int DisplayCount => DisplayMax - DisplayCurrent;

    /// <summary>There are no trial ads: setting it changes nothing.</summary>
    public static bool DevMode { get => false; set { } }

    // ---- whose videos they are

    public static string GetLorvantaGameId() => _AdArgs?.game_id ?? "";
    public static string GetGameUser() => _GameUser;
    public static int GetGameServerId() => _GameServerId;

    public static void Setup(VideoAdsArgs args)
    {
        if (_AdArgs is not null)
            return;
        _AdArgs = args;
        if (_GameUser != "")
            SetGameUserAndServerId(_GameUser, _GameServerId);
    }

    public static void SetGameUserAndServerId(string user, int serverId)
    {
        if (_RetrieveAdsDisplayConditionState == RetrieveAdsState.FINISHED && (serverId != _GameServerId || user != _GameUser))
            SetQuota(RetrieveAdsState.NONE, 0, 0);
        (_GameUser, _GameServerId) = (user, serverId);
        if (_AdArgs is not null)
            RetrieveVideoDisplayCondition();
    }

    /// <summary>A new day brings new ones. Who has none left asks in any case: it may be another day.</summary>
    public static void AskAgain(bool newDay)
    {
        if (_RetrieveAdsDisplayConditionState != RetrieveAdsState.FINISHED || DisplayCount > 0 && !newDay || _Action is not null)
            return;
        _RetrieveAdsDisplayConditionState = RetrieveAdsState.NONE;
        RetrieveVideoDisplayCondition();
    }

    static void RetrieveVideoDisplayCondition()
    {
        switch (_RetrieveAdsDisplayConditionState)
        {
            // A new sign-in after a lost line may come while the player watches one: that one stays.
            case RetrieveAdsState.FINISHED when _Action is null:
                RequestAndLoadRewardAd();
                break;
            case RetrieveAdsState.NONE or RetrieveAdsState.FAILED:
                _RetrieveAdsDisplayConditionState = RetrieveAdsState.RETRIEVING;
                Host.Run(AskForQuota(_GameUser, _GameServerId));
                break;
        }
    }

    static IEnumerable<Wait> AskForQuota(string user, int server)
    {
        var request = WebRequest.PostForm(Settings.Get("ads_quota"),
            ("User", user), ("ServerId", server.ToString(CultureInfo.InvariantCulture)), ("GameId", _AdArgs!.game_id));
        var late = Clock.Now + Patience;
        yield return Wait.Until(() => request.Done || Clock.Now > late);
        if (!request.Done)
            request.Cancel();
        _RetrieveAdsDisplayConditionState = RetrieveAdsState.FAILED;
        if ((user, server) != (_GameUser, _GameServerId))
        {
            // Somebody else has signed in meanwhile: this is not his quota.
            RetrieveVideoDisplayCondition();
            yield break;
        }
        if (!request.Ok)
        {
            yield return Wait.Seconds(Pause);
            if (_RetrieveAdsDisplayConditionState == RetrieveAdsState.FAILED)
                RetrieveVideoDisplayCondition();
            yield break;
        }
        var (most, current) = ReadQuota(request.Text);
        SetQuota(RetrieveAdsState.FINISHED, most, current);
        RequestAndLoadRewardAd();
    }

    static (int Most, int Current) ReadQuota(string answer)
    {
        var map = YamlDataLoader.TryGet(answer) as IDictionary<object, object>;
        return Number("max_view_daily", out var most) && Number("current", out var current) ? (most, current) : (0, 0);

        bool Number(string key, out int value)
        {
            value = 0;
            return map?.TryGetValue(key, out var text) != true || int.TryParse(text as string, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out value);
        }
    }

    static void SetQuota(RetrieveAdsState state, int most, int current) =>
        (_RetrieveAdsDisplayConditionState, DisplayMax, DisplayCurrent) = (state, most, current);

    // ---- watching

    /// <summary>A video is loaded; whether the player may still watch one today is another question.</summary>
    public static bool IsReady()
    {
        if (!CheckSetup() || _RewardedAd is null)
            return false;
        if (_RetrieveAdsDisplayConditionState is RetrieveAdsState.NONE or RetrieveAdsState.FAILED)
        {
            RetrieveVideoDisplayCondition();
            return false;
        }
        return _RewardedAd.IsLoaded;
    }

    public static bool IsReadyQuota() => DisplayCount > 0 && IsReady();

    /// <summary>
    /// Plays one for a place in the game: "started", then "finished" or "skiped", then "closed"; or "failed". Without a
    /// loaded video nothing happens.
    /// </summary>
    public static void ShowVideoAds(Action<string>? action, string placement)
    {
        if (!CheckSetup() || _RewardedAd is not { IsLoaded: true } ad)
            return;
        _Action = action;
        ad.SetServerSide(
            Payload(new UserPayload(_GameUser)),
            Payload(new DataPayload(_GameServerId, _AdArgs!.bundle_version, placement == "" ? DEFAULT_PLACEMENT : placement, _AdArgs.game_id)));
        ad.Show();
    }

    static string Payload<T>(T record) => EscapeURLAndBase64String(JsonSerializer.Serialize(record, Json.Plain));

    internal static string EscapeURLAndBase64String(string text) => Uri.EscapeDataString(Convert.ToBase64String(Encoding.UTF8.GetBytes(text)));

    static void RequestAndLoadRewardAd()
    {
        _RewardedAd?.Destroy();
        _RewardedAd = Phone.Ads?.Load(_AdArgs!.admob_adid_android, AdKind.Rewarded, OnAd);
    }

    static void OnAd(AdEvent what, string detail)
    {
        switch (what)
        {
            case AdEvent.Loaded:
                Log.Info("Rewarded Ads: HandleAdLoaded event received");
                OnVideoAdsReady?.Invoke("ready");
                break;
            case AdEvent.FailedToLoad:
                Log.Info("Rewarded Ads: Load error string: " + detail);
                OnVideoAdsReady?.Invoke("failed");
                break;
            case AdEvent.Opening:
                Log.Info("Admob interstitial: HandleAdOpened event received");
                _Action?.Invoke("started");
                break;
            case AdEvent.FailedToShow:
                Log.Info("Rewarded Ads: HandleRewardedAdFailedToShow event received with message: " + detail);
                End("failed");
                break;
            case AdEvent.EarnedReward:
                Log.Info("Rewarded Ads: HandleRewardedAdRewarded event received for " + detail);
                _EarnRewardLastTime = true;
                DisplayCurrent++;
                _Action?.Invoke("finished");
                break;
            case AdEvent.Closed:
                Log.Info("Rewarded Ads: HandleAdClosed event received");
                RequestAndLoadRewardAd();
                // The reward may come a little after the close.
                if (_EarnRewardLastTime)
                    CloseAds();
                else
                    Host.After(LateReward, CloseAds);
                break;
        }
    }

    static void CloseAds()
    {
        if (!_EarnRewardLastTime)
            _Action?.Invoke("skiped");
        _EarnRewardLastTime = false;
        End("closed");
    }

    static void End(string word)
    {
        var action = _Action;
        _Action = null;
        action?.Invoke(word);
    }

    static bool CheckSetup()
    {
        if (_AdArgs is null)
            Log.Warning("Video ads hasn't setup yet. Please setup it first before call other VideoAds method.");
        return _AdArgs is not null;
    }

    /// <summary>What runs here outlives the scenes.</summary>
    static VideoAds Host
    {
        get
        {
            if (_Instance is not { Gone: false })
                Scene.Add(new Node(VIDEO_ADS_NAME) { Stay = true }.Holding(_Instance = new()));
            return _Instance;
        }
    }

    internal static void Reset()
    {
        (_AdArgs, _RewardedAd, _Action, _GameUser, _GameServerId, _EarnRewardLastTime) = (null, null, null, "", 0, false);
        OnVideoAdsReady = null;
        SetQuota(RetrieveAdsState.NONE, 0, 0);
    }
}
