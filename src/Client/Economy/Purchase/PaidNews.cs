namespace Velmora.Client;

/// <summary>
/// What the game server must hear about something that was paid for. Before the sign-in, and while the line is down, it waits;
/// each message goes out once.
/// </summary>
public static class PaidNews
{
    static readonly List<Action<Packet>> _waiting = [];

    public static void Send(Action<Packet> message)
    {
        if (GameNetwork.GetRemote() is { Connected: true, SignedIn: true } remote)
            message(remote.Packet);
        else
            _waiting.Add(message);
    }

    /// <summary>The player is here again.</summary>
    internal static void SendWaiting(Packet packet)
    {
        foreach (var message in _waiting)
            message(packet);
        _waiting.Clear();
    }

    internal static void Forget() => _waiting.Clear();
}
