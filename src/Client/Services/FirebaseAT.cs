namespace Velmora.Client.Qel;

/// <summary>Analytics: every screen logs named events here. They go nowhere until a service listens.</summary>
public static class FirebaseAT
{
    /// <summary>The service behind it.</summary>
    public static Action<string, IReadOnlyDictionary<string, object>?>? Backend { get; set; }

    public static Action<string>? UserSet { get; set; }

    public static void SetUserId(string user) => UserSet?.Invoke(user);

    public static void LogEvent(string name) => Backend?.Invoke(name, null);

    public static void LogEvent(string name, params (string Key, object Value)[] parameters) =>
        Backend?.Invoke(name, parameters.ToDictionary(p => p.Key, p => p.Value));
}
