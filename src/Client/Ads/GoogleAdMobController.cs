using Velmora.Engine;

namespace Velmora.Client.Qel;

/// <summary>Begins the ad network's service, once in a run.</summary>
public static class GoogleAdMobController
{
    static bool _IsSetup;
    static Action? _OnComplete;

    /// <summary>Calls back once ads can be shown. It may never do so.</summary>
    public static void Setup(Action onComplete)
    {
        _OnComplete = onComplete;
        if (_IsSetup || Phone.Ads is not { } ads)
        {
            InvokeSetupComplete();
            return;
        }
        _IsSetup = true;
        ads.Start(static adapters =>
        {
            foreach (var (name, ready) in adapters)
                Log.Info($"Adapter: {name} {(ready ? "is initialized" : "not ready")}.");
            InvokeSetupComplete();
        });
    }

    static void InvokeSetupComplete()
    {
        Log.Info("Admob Initialization complete");
        _OnComplete?.Invoke();
    }

    internal static void Reset() => (_IsSetup, _OnComplete) = (false, null);
}
