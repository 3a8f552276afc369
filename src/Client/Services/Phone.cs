namespace Velmora.Client;

/// <summary>
/// The services that a phone has around the game. Whoever builds the program plugs in what there is; without one, whatever
/// is asked of it does nothing. All events come on the main thread.
/// </summary>
public static class Phone
{
    public static IAnalytics? Analytics { get; set; }
    public static IRemoteConfig? RemoteConfig { get; set; }
    public static IMessaging? Messaging { get; set; }
    public static IAttribution? Attribution { get; set; }
    public static INotices? Notices { get; set; }
    public static INative? Native { get; set; }
    public static IFacebook? Facebook { get; set; }
    public static ILine? Line { get; set; }
    public static IAds? Ads { get; set; }
    public static IBilling? Billing { get; set; }
}

public interface IAnalytics
{
    /// <summary>Whether analytics, remote configuration and messages can be used on this device.</summary>
    Task<bool> CheckDependencies();
    void EnableCollection();
    void SetUserId(string user);
    void SetUserProperty(string name, string value);
    void LogEvent(string name, IReadOnlyList<Qel.FirebaseAT.ParamData> parameters);
}

public interface IRemoteConfig
{
    public enum Status { Success, Throttled, Error, Other, Pending }

    /// <param name="Time">Of the fetch, or until when no other one is allowed.</param>
    public readonly record struct Fetched(Status Status, DateTime Time);

    Task SetDefaults(IReadOnlyDictionary<string, object> values);

    /// <summary>Asks the server, however young the last answer is. What it brings counts after <see cref="Activate"/>.</summary>
    Task<Fetched> Fetch();
    Task Activate();
    string GetString(string key);
}

/// <summary>Messages that somebody sends to this device.</summary>
public interface IMessaging
{
    /// <param name="Opened">The player got here by touching the message.</param>
    public sealed record Message(IReadOnlyDictionary<string, string> Data, bool Opened);

    event Action<string> TokenReceived;
    event Action<Message> MessageReceived;
    Task<string> GetToken();
}

/// <summary>Tells the maker which advertisement a player came from.</summary>
public interface IAttribution
{
    void Start(Qel.Adjust.AdjustArgs app, Qel.Adjust.LogLevel level, bool production);
    void SetDeviceToken(string token);
    void TrackRevenue(string eventToken, double price, string currency);
}

/// <summary>Notices that the system shows at a later time.</summary>
public interface INotices
{
    /// <summary>Takes the place of the one that has this id.</summary>
    void Schedule(int id, string title, string text, DateTime local);
    void Cancel(int id);
}

public interface INative
{
    /// <summary>Two letters, like "th".</summary>
    string SystemLanguage { get; }
    int ApiLevel { get; }

    /// <summary>"unknown" where a device has no id of its own.</summary>
    string DeviceId { get; }
    string Clipboard { get; set; }
    void ShareText(string text, string subject, string label);
    bool IsAppInstalled(string package);
    void Launch(string package);
}

/// <summary>The social network's kit.</summary>
public interface IFacebook
{
    bool IsInitialized { get; }
    bool IsLoggedIn { get; }

    /// <summary>Of who is signed in; empty while nobody is.</summary>
    string AccessToken { get; }
    string UserId { get; }

    void Init(string app_id);

    /// <summary>Hands over what went wrong. A player who gives up has made no mistake, and is not signed in.</summary>
    void LogIn(IReadOnlyList<string> permissions, Action<string?> done);
    void LogOut();

    void ShareLink(string link, Action<Shared> done);

    /// <summary>The link that the program was opened with; none when it was just started.</summary>
    void GetAppLink(Action<string?> done);
    void LogAppEvent(string name, float value);

    public readonly record struct Shared(bool Cancelled = false, string? Error = null);
}

/// <summary>The kit of LINE.</summary>
public interface ILine
{
    public sealed record Profile(string userId, string displayName, string pictureUrl);

    /// <summary>Of who is signed in.</summary>
    string? AccessToken { get; }
    void Setup(string channel);

    // Each hands over the profile, or none and the reason.
    void GetProfile(Action<Profile?, string> done);
    void Login(IReadOnlyList<string> scopes, Action<Profile?, string> done);

    /// <summary>Hands over why it failed; none when it did not.</summary>
    void Logout(Action<string?> done);
}

/// <summary>The ad network's kit.</summary>
public interface IAds
{
    /// <summary>Calls back with the networks behind it once ads can be had, and whether each is ready. That may never be.</summary>
    void Start(Action<IReadOnlyList<(string Name, bool Ready)>> done);

    /// <summary>Begins to load an ad. All that happens to it is reported.</summary>
    IAd Load(string unit, AdKind kind, Action<AdEvent, string> report);
}

public enum AdKind { Interstitial, Rewarded }

public enum AdEvent { Loaded, FailedToLoad, Opening, FailedToShow, EarnedReward, Closed }

/// <summary>One ad, which plays once.</summary>
public interface IAd
{
    bool IsLoaded { get; }

    /// <summary>What the network passes on to the maker's service when a video has earned its reward.</summary>
    void SetServerSide(string user_id, string custom_data);
    void Show();

    /// <summary>Nothing is reported any more.</summary>
    void Destroy();
}

/// <summary>The maker's plugin for the phone's store. Products go by the store's full ids.</summary>
public interface IBilling
{
    void BindAdd(string product);

    /// <summary>Connects to the store. From then on all that happens there is told as a message with a text.</summary>
    void Bind(string publicKey, Action<string, string> tell);

    /// <summary>None for what the store doesn't list.</summary>
    Qel.IAP.ProductDetails? GetProductDetails(string product);
    void Purchase(string product);

    /// <summary>Used up: the store sells it again.</summary>
    void Consume(string product);
    void Acknowledge(string product);
}
