/*
 * Readies the analytics service at start-up and passes events, the user id and user properties on
 * to it. FirebaseCore runs the dependency check, which FirebaseRC uses too, and leaves the outcome
 * in IsReady. FirebaseAT.Setup waits for that, turns collection on and sets Inited, which the
 * logging methods look at on each call, so Setup has to finish before the first event that
 * matters.
 */
using Velmora.Engine;

namespace Velmora.Client.Qel;

/// <summary>Whether the service behind analytics, remote configuration and messages can be used. It is asked once.</summary>
public static class FirebaseCore
{
    static bool running;

    public static bool IsReady { get; private set; }

    /// <summary>Ends at once when another set-up runs or has run.</summary>
    public static IEnumerable<Wait> Setup()
    {
        if (running || IsReady)
            yield break;
        running = true;
        // Without an analytics service the check is a finished task with false, so the wait below
        // ends and IsReady stays false.
        var check = Phone.Analytics?.CheckDependencies() ?? Task.FromResult(false);
        yield return Wait.Until(() => check.IsCompleted);
        // Result would throw for a failed or cancelled task, so the task's state is tested first.
        if (!check.IsCompletedSuccessfully || !check.Result)
            yield break;
        Log.Info("Firebase init success");
        IsReady = true;
    }

    internal static void Reset() => running = IsReady = FirebaseAT.Inited = FirebaseRC.Inited = false;
}

/// <summary>Analytics: every screen logs named events here. Before it is set up they are dropped.</summary>
public static class FirebaseAT
{
    public enum ValueType { STRING, LONG, DOUBLE }

    public readonly record struct ParamData(string name, object value)
    {
        /// <summary>
        /// Whatever is neither text nor floating point counts as LONG: 5 and true do, and so does
        /// null.
        /// </summary>
        public ValueType type => value switch { string => ValueType.STRING, float or double => ValueType.DOUBLE, _ => ValueType.LONG };

        public static implicit operator ParamData((string Name, object Value) pair) => new(pair.Name, pair.Value);
    }

    public static bool Inited { get; internal set; }

    public static IEnumerable<Wait> Setup()
    {
        yield return Routine.Start(FirebaseCore.Setup());
        if (!FirebaseCore.IsReady)
        {
            Log.Error("FirebaseAT: Initialization failed");
            yield break;
        }
        Phone.Analytics!.EnableCollection();
        // Inited is still false only on the first pass, so a repeated set-up doesn't log each
        // scene twice.
        if (!Inited)
            Scene.Loaded += static name => SetCurrentScreen(name, "");
        Inited = true;
    }

    public static void SetCurrentScreen(string screen_name, string screen_class) =>
        LogEvent("screen_view", ("screen_name", screen_name), ("screen_class", screen_class));

    public static void SetUserId(string user_id)
    {
        if (Inited)
            Phone.Analytics?.SetUserId(user_id);
    }

    public static void SetUserProperty(string name, string property)
    {
        if (Inited)
            Phone.Analytics?.SetUserProperty(name, property);
    }

    public static void LogEvent(string name, params ParamData[]? parameters)
    {
        if (Inited)
            Phone.Analytics?.LogEvent(name, parameters ?? []);
    }
}
