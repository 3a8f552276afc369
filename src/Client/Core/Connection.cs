using System.Buffers.Binary;
using System.Collections.Concurrent;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// A way to the game server, for one attempt only. What happens on it waits in a queue, from whatever thread, until the
/// main thread takes it in <see cref="ProcessEvents"/>.
/// </summary>
public abstract class Connection
{
    enum What { Made, Lost, Packet }
    readonly record struct Event(What What, int Id, byte[]? Body);

    const int MostInRound = 1000;

    readonly ConcurrentQueue<Event> _EvenQueue = [];
    readonly PacketWriter _PacketWriter = new();
    int _Id;

    public event Action? ConnectionMade, ConnectionLost;
    public event Action<int, byte[]>? PacketReceived;

    public abstract bool Connected { get; }

    /// <summary>A stepwise task that ends when the attempt has succeeded or failed; <see cref="Connected"/> tells which.</summary>
    public abstract IEnumerable<Wait> Connect(string host, int port);

    public abstract void Disconnect();

    /// <summary>Takes a copy of the frame and sends it as soon as it can. A lost connection swallows it.</summary>
    protected abstract void Send(ReadOnlySpan<byte> head, ReadOnlySpan<byte> body);

    /// <summary>Begins a message. Its fields go into the writer; nothing else may be sent before <see cref="EndSend"/>.</summary>
    public PacketWriter BeginSend(int packet_id)
    {
        _Id = packet_id;
        _PacketWriter.Clear();
        return _PacketWriter;
    }

    public void EndSend()
    {
        var body = _PacketWriter.Written;
        if (body.Length > FrameCutter.LongestBody)
        {
            // The frame has 16 bits for the length: the server would read the rest as messages of its own.
            Log.Error($"Message {_Id} has {body.Length} bytes and can't be sent");
        }
        else
        {
            Span<byte> head = stackalloc byte[FrameCutter.HeaderSize];
            BinaryPrimitives.WriteUInt16LittleEndian(head, (ushort)body.Length);
            BinaryPrimitives.WriteUInt16LittleEndian(head[2..], (ushort)_Id);
            Send(head, body);
        }
        _PacketWriter.Clear();
    }

    /// <summary>
    /// Delivers what has happened, in order, also what is added meanwhile. A handler's fault ends the round, and so does a server that
    /// never ends: the rest waits for the next one.
    /// </summary>
    public void ProcessEvents()
    {
        for (var left = MostInRound; left > 0 && _EvenQueue.TryDequeue(out var next); left--)
            switch (next.What)
            {
                case What.Made:
                    ConnectionMade?.Invoke();
                    break;
                case What.Lost:
                    ConnectionLost?.Invoke();
                    break;
                default:
                    PacketReceived?.Invoke(next.Id, next.Body!);
                    break;
            }
        if (!_EvenQueue.IsEmpty)
            WindowLoop.Wake();
    }

    // ---- any thread

    /// <summary>As much waits as one round takes. Whoever reads makes a pause, and the sender waits.</summary>
    protected bool IsBehind => _EvenQueue.Count >= MostInRound;

    protected void QueueMade() => Queue(new(What.Made, 0, null));
    protected void QueueLost() => Queue(new(What.Lost, 0, null));
    protected void QueuePacket(int packet_id, byte[] body) => Queue(new(What.Packet, packet_id, body));

    void Queue(Event next)
    {
        _EvenQueue.Enqueue(next);
        WindowLoop.Wake();
    }
}
