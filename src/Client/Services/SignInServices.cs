namespace Velmora.Client.Qel;

// Services that are told who has signed in. Each does nothing until something listens.

/// <summary>Counts what players do.</summary>
public static class ActivityCollector
{
    public static Action<string>? UserSet { get; set; }
    public static Action<string>? Backend { get; set; }

    public static void SetUsername(string user) => UserSet?.Invoke(user);
    public static void SendUserActivity(string activity) => Backend?.Invoke(activity);
}

/// <summary>Collects faults.</summary>
public static class ExceptionCollector
{
    public static Action<string>? UserSet { get; set; }

    public static void SetUsername(string user) => UserSet?.Invoke(user);
}

/// <summary>Messages pushed to the device.</summary>
public static class FirebaseNotification
{
    /// <summary>The user's tag; none after signing out.</summary>
    public static Action<string?>? UserSet { get; set; }

    public static void RemoteNotifyLogin(string user) => UserSet?.Invoke(user);
    public static void RemoteNotifyLogout() => UserSet?.Invoke(null);
}

/// <summary>Purchases belong to a user on a server.</summary>
public static class RemoteIAP
{
    public static Action<string, int>? UserSet { get; set; }

    public static void SetGameUserAndServerId(string user, int server) => UserSet?.Invoke(user, server);
}

/// <summary>Rewarded videos belong to a user on a server, too.</summary>
public static class VideoAds
{
    public static Action<string, int>? UserSet { get; set; }

    public static void SetGameUserAndServerId(string user, int server) => UserSet?.Invoke(user, server);
}

/// <summary>Notices that the system shows at a later time.</summary>
public static class LocalNotification
{
    public static Action<string, int, string>? Backend { get; set; }

    public static void LocalNotifyScheduleAddOrReplace(string key, int seconds, string message)
    {
        if (seconds > 0)
            Backend?.Invoke(key, seconds, message);
    }
}
