using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// The game server at the other end of one connection, and what its messages do: each handler (Do...) stores first and then
/// tells the screen that shows it, if one is open. Every attempt to connect makes a new one.
/// </summary>
public sealed partial class Remote
{
    public enum State { DISCONNECTED, DISCONNECTING, CONNECTED, CONNECTING }

    State _State;

    /// <summary>The own balances have changed; raised after everything else was told.</summary>
    public static event Action? OnUpdateUserChip, OnUpdateUserGold;

    public Remote() => Packet = new(this);

    /// <summary>The messages that can be sent.</summary>
    public Packet Packet { get; }

    public bool Connected => _State == State.CONNECTED && Packet.Connected;
    public bool Disconnected => _State == State.DISCONNECTED;

    /// <summary>A stepwise task; none when this remote was used before.</summary>
    public IEnumerable<Wait>? Connect(string host, int port)
    {
        if (_State != State.DISCONNECTED)
            return null;
        _State = State.CONNECTING;
        return Packet.Connect(host, port);
    }

    public void Disconnect()
    {
        if (_State != State.CONNECTED)
            return;
        _State = State.DISCONNECTING;
        if (Packet.Connected)
            Packet.Disconnect();
    }

    public void ProcessEvents() => Packet.ProcessEvents();

    internal void OnConnected() => _State = State.CONNECTED;
    internal void OnDisconnected() => _State = State.DISCONNECTED;

    /// <summary>Refreshes the cards with the own name and balances.</summary>
    static void UpdateUIUser() => Scene.Broadcast<IUserCard>(static card => card.UserProfile());

    /// <summary>The same, and the statistics in the profile.</summary>
    static void UpdateUIProfile()
    {
        UpdateUIUser();
        Scene.Broadcast<IUserStatistics>(static page => page.UpdateUserInfo());
    }
}
