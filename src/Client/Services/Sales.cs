namespace Velmora.Client.Qel;

// Ads and purchases. Until a service is plugged in each answers at once that it has nothing.

/// <summary>The ads of the phone's network.</summary>
public static class GoogleAdMobController
{
    /// <summary>Calls back once ads can be shown, on the main thread. It may never do so.</summary>
    public static Action<Action> Starting { get; set; } = static ready => ready();

    public static void Setup(Action ready) => Starting(ready);
}

/// <summary>Ads between screens.</summary>
public static class AdMobInterstitial
{
    public static bool Enable { get; set; } = true;
    public static Action? Starting { get; set; }

    public static void Setup() => Starting?.Invoke();
}

/// <summary>Videos that earn chips. They belong to a user on a server.</summary>
public static class VideoAds
{
    public static Action<string, int>? UserSet { get; set; }
    public static Action? Starting { get; set; }

    public static void Setup() => Starting?.Invoke();
    public static void SetGameUserAndServerId(string user, int server) => UserSet?.Invoke(user, server);
}

/// <summary>Purchases belong to a user on a server, too.</summary>
public static class RemoteIAP
{
    public static Action<string, int>? UserSet { get; set; }
    public static Action? Starting { get; set; }

    public static void Setup() => Starting?.Invoke();
    public static void SetGameUserAndServerId(string user, int server) => UserSet?.Invoke(user, server);
}
