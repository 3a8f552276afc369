/*
 * Serves configuration values by key, from the remote service once it is set up and from a local
 * table before that. Setup fills the table from the build's ad settings and the caller's own
 * pairs, waits for FirebaseCore, hands the table to the service as its defaults and sets Inited.
 * Fetching newer values runs as a separate routine, so Inited doesn't mean that they have arrived.
 * GetStringValue looks at Inited on each call, and its answer for a key can therefore change
 * during a session.
 */
using System.Globalization;
using Velmora.Engine;

namespace Velmora.Client.Qel;

/// <summary>The ad settings of this build, as the remote configuration begins with them.</summary>
public readonly record struct FirebaseRCArgs(
    string admob_banner_adid_android, string admob_banner_adid_ios, string admob_interstitial_adid_android, string admob_interstitial_adid_ios,
    string other_video_adid_android, string other_video_adid_ios, string vungle_video_adid_android, string vungle_video_adid_ios,
    string vungle_video_placement_android, string vungle_video_placement_ios, string chartboost_video_adid_android, string chartboost_video_adid_ios,
    string chartboost_video_adkey_android, string chartboost_video_adkey_ios, string adcolony_video_adid_android, string adcolony_video_adid_ios,
    string adcolony_video_adkey_android, string adcolony_video_adkey_ios);

/// <summary>Values that the maker can change from afar. Until they have come, the standard ones hold.</summary>
public static class FirebaseRC
{
    const string Name = "Firebase RemoteConfig: ";

    /// <summary>
    /// The table also shows which keys are known: a key missing here is logged as an error when it
    /// is asked for.
    /// </summary>
    static readonly Dictionary<string, object> DefaultValue = [];

    public static bool Inited { get; internal set; }

    public static IEnumerable<Wait> Setup(FirebaseRCArgs args, IReadOnlyDictionary<string, object>? default_key_value = null)
    {
        // Done before the first wait, so that GetStringValue has its answers while the start-up is
        // pending, and also after it has failed.
        MakeDefaultValue(args, default_key_value);
        yield return Routine.Start(FirebaseCore.Setup());
        if (!FirebaseCore.IsReady || Phone.RemoteConfig is not { } service)
        {
            Log.Warning(Name + "Initialization failed");
            yield break;
        }
        var set = service.SetDefaults(DefaultValue);
        yield return Wait.Until(() => set.IsCompleted);
        // Rethrows if the defaults could not be set, in which case neither the fetch nor Inited
        // follows.
        set.GetAwaiter().GetResult();
        Routine.Start(Fetch(service));
        Inited = true;
    }

    public static string GetStringValue(string key)
    {
        // This only logs. An unknown key still goes on to the service, or to the default, which is
        // then an empty text.
        VerifyDefaultKey(key);
        return Inited ? Phone.RemoteConfig!.GetString(key) : GetStringValueDefault(key);
    }

    /// <summary>
    /// The invariant culture keeps numbers alike on devices of any language: 1.5 gives "1.5", never
    /// "1,5".
    /// </summary>
    public static string GetStringValueDefault(string key) => Convert.ToString(GetDefaultValue(key), CultureInfo.InvariantCulture) ?? "";

    public static object? GetDefaultValue(string key) => DefaultValue.GetValueOrDefault(key);

    public static void VerifyDefaultKey(string key)
    {
        if (!DefaultValue.ContainsKey(key))
            Log.Error($"{Name}DefaultValue not exits by key :{key}");
    }

    static void MakeDefaultValue(FirebaseRCArgs args, IReadOnlyDictionary<string, object>? more)
    {
        DefaultValue["banner_admob_unitid"] = args.admob_banner_adid_android;
        DefaultValue["inter_admob_unitid"] = args.admob_interstitial_adid_android;
        DefaultValue["video_other_appid"] = args.other_video_adid_android;
        DefaultValue["video_vungle_appid"] = args.vungle_video_adid_android;
        DefaultValue["video_vungle_unitid"] = args.vungle_video_placement_android;
        DefaultValue["video_chartboost_appid"] = args.chartboost_video_adid_android;
        DefaultValue["video_chartboost_unitid"] = args.chartboost_video_adkey_android;
        DefaultValue["video_adcolony_appid"] = args.adcolony_video_adid_android;
        DefaultValue["video_adcolony_unitid"] = args.adcolony_video_adkey_android;
        // Comes last, so the caller's pairs win: one under "banner_admob_unitid" replaces the
        // value from args.
        foreach (var (key, value) in more ?? new Dictionary<string, object>())
            DefaultValue[key] = value;
    }

    /// <summary>Goes on beside the start-up.</summary>
    static IEnumerable<Wait> Fetch(IRemoteConfig service)
    {
        var fetch = service.Fetch();
        yield return Wait.Until(() => fetch.IsCompleted);
        // Result may be read only after success; a cancelled or failed fetch is logged, and the
        // values in use stay.
        if (!fetch.IsCompletedSuccessfully)
        {
            Log.Warning(Name + (fetch.IsCanceled ? "Fetch canceled." : "Fetch encountered an error."));
            yield break;
        }
        var (status, time) = fetch.Result;
        // Only Success activates what was fetched. The other states are just logged and not tried
        // again here.
        switch (status)
        {
            case IRemoteConfig.Status.Success:
                _ = service.Activate();
                Log.Info($"Remote data loaded and ready (last fetch time {time}).");
                break;
            case IRemoteConfig.Status.Throttled:
                Log.Warning($"{Name}Fetch throttled until {time}");
                break;
            case IRemoteConfig.Status.Error:
                Log.Warning(Name + "Fetch failed for unknown reason");
                break;
            case IRemoteConfig.Status.Pending:
                Log.Warning(Name + "Latest Fetch call still pending.");
                break;
        }
    }
}
