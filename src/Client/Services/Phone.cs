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
