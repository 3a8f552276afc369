/*
 * Passes push messages on to a listener and keeps a relay informed which user this device's token
 * belongs to. FirebaseNotification is the entrance; its Setup must come first, since signing in or
 * out does nothing before it. A registration goes out once both a user name and a device token are
 * known, whichever comes last, and is remembered in Preferences with its time. A sign-out, or an
 * answer that comes too late, puts the pair on the Waiting list, also kept in Preferences. A pair
 * leaves that list when the relay confirms it or when it is registered anew.
 */
using Velmora.Engine;
using YamlDotNet.Core;
using YamlDotNet.Serialization;

namespace Velmora.Client.Qel;

/// <summary>The app's id at the push relay, and the key that it may be used with.</summary>
public readonly record struct FirebaseNotificationArgs(string appid, string client_token);

/// <summary>Messages pushed to the device.</summary>
public static class FirebaseNotification
{
    static Action<RemoteNotification.Payload>? _RemoteAction;

    public static void Setup(FirebaseNotificationArgs args, Action<RemoteNotification.Payload>? remote)
    {
        RemoteNotification.Setup(args.appid, args.client_token);
        // Taking the handler off first keeps it subscribed once when Setup runs again; removing
        // one that isn't there does nothing.
        RemoteNotification.OnRemoteNotificationEventReceived -= OnRemoteNotificationMessageReceived;
        RemoteNotification.OnRemoteNotificationEventReceived += OnRemoteNotificationMessageReceived;
        SetListener(remote);
    }

    public static void SetListener(Action<RemoteNotification.Payload>? remote) => _RemoteAction = remote;

    /// <param name="user">The way in, "@" and the account's id.</param>
    public static void RemoteNotifyLogin(string user) => RemoteNotification.Login(user);
    public static void RemoteNotifyLogout() => RemoteNotification.Logout();

    static void OnRemoteNotificationMessageReceived(RemoteNotification.Payload payload) => _RemoteAction?.Invoke(payload);
}

/// <summary>
/// Tells the maker's relay which player this device's push token belongs to, and takes that back after a sign-out. What
/// could not be taken back waits for the next start. The tokens are never logged.
/// </summary>
public static class RemoteNotification
{
    public interface Payload;
    public sealed record FirebasePayload(IMessaging.Message e) : Payload;
    public sealed record AndroidForwardPayload(IReadOnlyDictionary<string, string> data) : Payload;

    const string PROPERTY_NOTIFY_USER = "_rnur", PROPERTY_NOTIFY_TOKEN = "_rntk", PROPERTY_NOTIFY_TIME = "_rnti";
    /// <summary>
    /// The need key alone decides whether pairs are waiting; the user and token keys may be filled
    /// without it.
    /// </summary>
    const string PROPERTY_UNREGISTER_NEED = "_rnurn", PROPERTY_UNREGISTER_USER = "_rnuru", PROPERTY_UNREGISTER_TOKEN = "_rnurt";

    /// <summary>Further pairs that wait for the one above: names and tokens in turns, a line each.</summary>
    const string PROPERTY_UNREGISTER_MORE = "_rnurm";

    const string platform = "android";
    /// <summary>
    /// In seconds: 10800 is three hours, in which a registration isn't repeated.
    /// </summary>
    const double Fresh = 10800;
    static readonly DateTime ORIGIN = new(2000, 1, 1);

    public static event Action<Payload>? OnRemoteNotificationEventReceived;

    static string? appId, appToken;
    /// <summary>
    /// Empty means not known yet, or signed out; Register does nothing until both are filled.
    /// </summary>
    static string currentUsername = "", currentDeviceToken = "";

    /// <summary>The first set-up counts.</summary>
    public static void Setup(string app_id, string app_token)
    {
        if (appId is not null)
            return;
        (appId, appToken) = (app_id, app_token);
        // Pairs left over from an earlier run are sent even on a device without messaging, so this
        // stands before the check for it.
        Unregister();
        if (Phone.Messaging is not { } messaging)
            return;
        // Subscribed before the token is asked for, because Register gets the token through this
        // event and not from the task.
        messaging.TokenReceived += FirebaseOnTokenReceived;
        messaging.MessageReceived += FirebaseOnMessageReceived;
        Routine.Start(AskForToken(messaging));

        // The answer itself comes as an event.
        static IEnumerable<Wait> AskForToken(IMessaging messaging)
        {
            var token = messaging.GetToken();
            yield return Wait.Until(() => token.IsCompleted);
            if (token.IsCompletedSuccessfully)
                Log.Info("FCM token received");
        }
    }

    public static void Login(string username)
    {
        if (appId is null)
            return;
        // If no token has come yet, Register returns at once, and FirebaseOnTokenReceived calls it
        // again with this name.
        currentUsername = username;
        Register();
    }

    public static void Logout()
    {
        if (appId is null)
            return;
        // Cleared before anything else, so that a registration still under way sees on its answer
        // that its user has gone, even when nothing is stored yet and the method ends below.
        currentUsername = "";
        if (!Preferences.Has(PROPERTY_NOTIFY_USER) || !Preferences.Has(PROPERTY_NOTIFY_TOKEN))
            return;
        var (user, token) = (Preferences.GetString(PROPERTY_NOTIFY_USER), Preferences.GetString(PROPERTY_NOTIFY_TOKEN));
        // With the stored registration gone, the next sign-in of the same user isn't taken for a
        // fresh one and asks the relay again.
        foreach (var key in new[] { PROPERTY_NOTIFY_USER, PROPERTY_NOTIFY_TOKEN, PROPERTY_NOTIFY_TIME })
            Preferences.Delete(key);
        TakeBack(user, token);
    }

    static void TakeBack(string user, string token)
    {
        // Tuples compare by value, so a pair is never listed twice but moves to the end: with A
        // and B waiting, taking back A leaves B, A. It is stored before the request starts and so
        // outlasts a failure.
        Waiting = [.. Waiting.Where(pair => pair != (user, token)), (user, token)];
        Unregister();
    }

    static void FirebaseOnTokenReceived(string token)
    {
        currentDeviceToken = token;
        Register();
    }

    static void Register()
    {
        if (currentUsername == "" || currentDeviceToken == "")
            return;
        // Skips the request only for the same user, the same token and a recent time. Stored at
        // 1000, it still holds at 11800 and is renewed at 11801. Math.Abs also renews it when the
        // clock was set back by more than that, and a time that can't be parsed counts as old.
        if (Preferences.GetString(PROPERTY_NOTIFY_USER) == currentUsername && Preferences.GetString(PROPERTY_NOTIFY_TOKEN) == currentDeviceToken
            && double.TryParse(Preferences.GetString(PROPERTY_NOTIFY_TIME), out var time) && Math.Abs(Now() - time) <= Fresh)
            return;
        Routine.Start(WaitForRegisterCompleted(currentUsername, currentDeviceToken));
    }

    /// <summary>
    /// The pair comes as arguments because the fields may change while the request is under way.
    /// </summary>
    static IEnumerable<Wait> WaitForRegisterCompleted(string u, string d)
    {
        var request = Post("register", u, d);
        yield return request;
        if (!Succeeded(request, "registration"))
            yield break;
        // Another user's sign-in leads here just as a sign-out does: the relay has accepted a pair
        // that no longer holds.
        if (u != currentUsername)
        {
            // Signed out while the answer was on its way.
            TakeBack(u, d);
            yield break;
        }
        Preferences.Set(PROPERTY_NOTIFY_USER, u);
        Preferences.Set(PROPERTY_NOTIFY_TOKEN, d);
        Preferences.Set(PROPERTY_NOTIFY_TIME, Now().ToString("R"));
        // Registered anew, this pair must not be taken back any more.
        Waiting = [.. Waiting.Where(pair => pair != (u, d))];
        // Fills the first slot only while nothing waits, as it would otherwise overwrite a waiting
        // pair. Without the need key the getter still returns an empty list.
        if (!Preferences.Has(PROPERTY_UNREGISTER_NEED))
            (UnregisterUser, UnregisterToken) = (u, d);
        Log.Info($"FCM registration with ({u} completed)");
    }

    static void Unregister() => Routine.Start(WaitForUnregisterCompleted());

    /// <summary>One after the other: what the relay refuses holds up no other.</summary>
    static IEnumerable<Wait> WaitForUnregisterCompleted()
    {
        // The getter builds a new list, so the loop walks over a snapshot while the stored list
        // changes. Pairs added meanwhile are sent by the Unregister call that TakeBack makes.
        foreach (var pair in Waiting)
        {
            // He may have signed in again meanwhile.
            if (!Waiting.Contains(pair))
                continue;
            var request = Post("unregister", pair.User, pair.Token);
            yield return request;
            // Waiting is read afresh after the answer, which keeps pairs that were added during
            // the wait. After a failure the pair stays stored.
            if (Succeeded(request, "unregistration"))
                Waiting = [.. Waiting.Where(other => other != pair)];
        }
    }

    /// <summary>The pairs that the relay still has to forget.</summary>
    static List<(string User, string Token)> Waiting
    {
        get
        {
            var pairs = new List<(string, string)>();
            if (!Preferences.Has(PROPERTY_UNREGISTER_NEED))
                return pairs;
            pairs.Add((UnregisterUser, UnregisterToken));
            // Two lines make a pair, so neither a name nor a token may contain a line break. Four
            // lines give two pairs; a single line gives none, since i + 1 must still lie inside.
            var more = Preferences.GetString(PROPERTY_UNREGISTER_MORE).Split('\n');
            for (var i = 0; i + 1 < more.Length; i += 2)
                pairs.Add((more[i], more[i + 1]));
            return pairs;
        }
        set
        {
            if (value.Count == 0)
            {
                foreach (var key in new[] { PROPERTY_UNREGISTER_NEED, PROPERTY_UNREGISTER_USER, PROPERTY_UNREGISTER_TOKEN, PROPERTY_UNREGISTER_MORE })
                    Preferences.Delete(key);
                return;
            }
            Preferences.Set(PROPERTY_UNREGISTER_NEED, 1);
            (UnregisterUser, UnregisterToken) = value[0];
            // With a single pair left, the further ones must be deleted, or the getter would bring
            // them back.
            if (value.Count > 1)
                Preferences.Set(PROPERTY_UNREGISTER_MORE, string.Join('\n', value.Skip(1).SelectMany(pair => new[] { pair.User, pair.Token })));
            else
                Preferences.Delete(PROPERTY_UNREGISTER_MORE);
        }
    }

    static string UnregisterUser { get => Preferences.GetString(PROPERTY_UNREGISTER_USER); set => Preferences.Set(PROPERTY_UNREGISTER_USER, value); }
    static string UnregisterToken { get => Preferences.GetString(PROPERTY_UNREGISTER_TOKEN); set => Preferences.Set(PROPERTY_UNREGISTER_TOKEN, value); }

    /// <summary>
    /// Reached only after Setup has stored the app's id and token, hence the "!".
    /// </summary>
    static WebRequest Post(string what, string u, string d) =>
        WebRequest.PostJson($"{Settings.Get("push_relay")}/v1/{what}/{appId}/{platform}", Json.Texts(("token", appToken!), ("u", u), ("d", d)));

    static bool Succeeded(WebRequest request, string what)
    {
        // An HTTP success isn't enough: the body must also say "ok". It is read only when the
        // request went through, and status 0 is logged as a network error.
        var status = request.Ok ? Json.Text(request.Bytes, "status") : null;
        if (status == "ok")
            return true;
        Log.Error(request.Ok ? $"FCM {what} status failed ({status})"
            : request.Status == 0 ? $"FCM {what} network error"
            : $"FCM {what} http error ({request.Status}, {request.Error}, {request.Url})");
        return false;
    }

    /// <summary>Seconds of the local clock since the year 2000.</summary>
    static double Now() => (DateTime.SpecifyKind(Clock.Local, DateTimeKind.Unspecified) - ORIGIN).TotalSeconds;

    // ---- messages

    static void FirebaseOnMessageReceived(IMessaging.Message message)
    {
        // A message that merely arrives opens no page, but listeners are told of it either way.
        if (message.Opened && message.Data.TryGetValue("url", out var address))
            Browser.Open(address);
        OnRemoteNotificationEventReceived?.Invoke(new FirebasePayload(message));
    }

    /// <summary>A message that the system received and the player opened: a flat map, in YAML or JSON.</summary>
    public static void EventRemoteNotification(string payload)
    {
        Dictionary<string, string>? data;
        try
        {
            data = new DeserializerBuilder().Build().Deserialize<Dictionary<string, string>?>(payload);
        }
        catch (YamlException e)
        {
            Log.Error($"A push message can't be read: {e.Message}");
            return;
        }
        // A document without content gives null and is dropped without a log entry.
        if (data is null)
            return;
        if (data.TryGetValue("url", out var address))
            Browser.Open(address);
        OnRemoteNotificationEventReceived?.Invoke(new AndroidForwardPayload(data));
    }

    /// <summary>
    /// Lets Setup run again. The stored registration and the waiting pairs stay in Preferences.
    /// </summary>
    internal static void Reset()
    {
        (appId, appToken, currentUsername, currentDeviceToken) = (null, null, "", "");
        OnRemoteNotificationEventReceived = null;
    }
}
