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

    /// <summary>Shows one and reports "started", "closed" or "failed".</summary>
    public static Action<Action<string>>? Showing { get; set; }

    public static void Setup() => Starting?.Invoke();

    /// <summary>Reports "failed" at once when there is none to show.</summary>
    public static void Show(Action<string>? report = null)
    {
        report ??= static _ => { };
        if (Enable && Showing is { } show)
            show(report);
        else
            report("failed");
    }
}

/// <summary>Videos that earn chips. They belong to a user on a server.</summary>
public static class VideoAds
{
    public static Action<string, int>? UserSet { get; set; }
    public static Action? Starting { get; set; }

    /// <summary>A video is loaded; whether the player may still watch one today is another question.</summary>
    public static Func<bool>? Loaded { get; set; }

    /// <summary>Plays one for a place in the game and reports "started", "finished", "skiped", "closed" or "failed".</summary>
    public static Action<Action<string>, string>? Showing { get; set; }

    /// <summary>Watched today, and how many are allowed.</summary>
    public static int DisplayCurrent { get; set; }
    public static int DisplayMax { get; set; }
    public static int DisplayCount => DisplayMax - DisplayCurrent;

    public static void Setup() => Starting?.Invoke();
    public static void SetGameUserAndServerId(string user, int server) => UserSet?.Invoke(user, server);
    public static bool IsReady() => Loaded?.Invoke() == true;
    public static void ShowVideoAds(Action<string> report, string placement) => Showing?.Invoke(report, placement);
}

/// <summary>Purchases belong to a user on a server, too.</summary>
public static class RemoteIAP
{
    public static Action<string, int>? UserSet { get; set; }
    public static Action? Starting { get; set; }

    public static void Setup() => Starting?.Invoke();
    public static void SetGameUserAndServerId(string user, int server) => UserSet?.Invoke(user, server);
}
