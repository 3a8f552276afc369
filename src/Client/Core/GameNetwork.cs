namespace Velmora.Client;

/// <summary>
/// The one line to the game server. Screens send through <see cref="GetRemote"/>; once a frame everything that has arrived
/// is delivered, and a loss is dealt with. Main thread only.
/// </summary>
public static class GameNetwork
{
    /// <summary>What the login message tells about itself.</summary>
    public enum ConnectStatus { CONNECT, RECONNECT }

    static readonly Ping _Ping = new();
    static Remote? _Remote;
    static Action? _DoAfterServerDisconnected, _DoAfterClientDisconnected;

    /// <summary>The loss of the remote, should it come, is still to be dealt with.</summary>
    static bool _RemoteStatus;

    /// <summary>The server has said that it will hang up: the loss that follows leads back to the login.</summary>
    public static bool ServerDisconnect { get; set; }

    public static Remote? GetRemote() => _Remote;

    /// <summary>The way to the server; null while there is none.</summary>
    public static Packet? Line => _Remote is { Connected: true } remote ? remote.Packet : null;

    public static Ping GetPing() => _Ping;

    public static void SetRemote(Remote remote, Action? serverDisconnected, Action? clientDisconnected)
    {
        _Remote = remote;
        (_DoAfterServerDisconnected, _DoAfterClientDisconnected) = (serverDisconnected, clientDisconnected);
        // A server that hung up at once has left a dead remote: that counts as a loss, too.
        _RemoteStatus = true;
        _Ping.NewGamePing();
    }

    /// <summary>The server will hang up because it was asked to: that is no loss.</summary>
    public static void LetGo()
    {
        (_DoAfterServerDisconnected, _DoAfterClientDisconnected) = (null, null);
        _Ping.RemoveGamePing();
    }

    public static void ClearRemote()
    {
        ServerDisconnect = false;
        if (_Remote is not { } remote)
            return;
        _Remote = null;
        (_DoAfterServerDisconnected, _DoAfterClientDisconnected, _RemoteStatus) = (null, null, false);
        _Ping.RemoveGamePing();
        if (remote.Connected)
            remote.Disconnect();
    }

    public static void ProcessNetworkEvents()
    {
        _Remote?.ProcessEvents();
        if (_RemoteStatus && _Remote is { Disconnected: true })
        {
            _RemoteStatus = false;
            if (ServerDisconnect)
            {
                _DoAfterServerDisconnected?.Invoke();
                ClearRemote();
            }
            else
            {
                _DoAfterClientDisconnected?.Invoke();
            }
        }
        _Ping.DoUpdate();
    }
}
