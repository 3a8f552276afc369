using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// Every message of the game server as bytes: a writer (Send...) for each that goes up, a reader (Recv...) for each that comes
/// down. A reader decodes all fields before the remote's handler applies any.
/// </summary>
public sealed partial class Packet
{
    /// <summary>So many seconds an answer is waited for, where anybody does: it may never come.</summary>
    public const float LongestAnswer = 3;

    readonly Remote _Remote;
    readonly Connection _Connection;
    readonly PacketReader _Reader = new();

    /// <summary>Makes the way to the server; tests put another one in its place.</summary>
    public static Func<Connection> NewConnection { get; set; } = static () => new PacketConnection();

    public Packet(Remote remote)
    {
        _Remote = remote;
        _Connection = NewConnection();
        _Connection.ConnectionMade += remote.OnConnected;
        _Connection.ConnectionLost += remote.OnDisconnected;
        _Connection.PacketReceived += PacketReceived;
    }

    public bool Connected => _Connection.Connected;
    public IEnumerable<Wait> Connect(string host, int port) => _Connection.Connect(host, port);
    public void Disconnect() => _Connection.Disconnect();
    public void ProcessEvents() => _Connection.ProcessEvents();

    /// <summary>Reads and applies one message.</summary>
    public void PacketReceived(int packet_id, byte[] body)
    {
        _Remote.Heard = true;
        if (_Mapper.TryGetValue(packet_id, out var read))
        {
            _Reader.Init(body, body.Length);
            try
            {
                read(this, _Reader);
            }
            catch (MalformedMessage e)
            {
                Log.Error($"packet {packet_id} is malformed and dropped: {e.Message}");
            }
        }
        else
        {
            Log.Info($"packet {packet_id} not found!!!");
        }
        GameNetwork.GetPing().StartNewState();
    }

    PacketWriter BeginSend(PacketId packet_id) => _Connection.BeginSend((int)packet_id);
    void EndSend() => _Connection.EndSend();

    /// <summary>A message without fields.</summary>
    void Send(PacketId packet_id)
    {
        BeginSend(packet_id);
        EndSend();
    }
}
