namespace Velmora.Client.Qel;

/// <summary>Purchases belong to a user on a server. Until a store is plugged in there is nothing to buy.</summary>
public static class RemoteIAP
{
    public static Action<string, int>? UserSet { get; set; }
    public static Action? Starting { get; set; }

    public static void Setup() => Starting?.Invoke();
    public static void SetGameUserAndServerId(string user, int server) => UserSet?.Invoke(user, server);
}
