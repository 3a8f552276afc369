using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Tests;

/// <summary>A way to the server that lies in memory: the test is the server.</summary>
public sealed class TestLine : Connection
{
    bool _connected;

    /// <summary>Every attempt of the running test, in order.</summary>
    public static readonly List<TestLine> All = [];

    /// <summary>Whether the next attempts get through.</summary>
    public static bool Answers { get; set; }

    public static TestLine Last => All[^1];

    public List<(int Id, byte[] Body)> Sent { get; } = [];

    public TestLine() => All.Add(this);

    public override bool Connected => _connected;

    public override IEnumerable<Wait> Connect(string host, int port)
    {
        yield return Wait.Frame;
        _connected = Answers;
        if (Answers)
            QueueMade();
        ProcessEvents();
    }

    public override void Disconnect() => HangUp();

    protected override void Send(ReadOnlySpan<byte> head, ReadOnlySpan<byte> body)
    {
        if (_connected)
            Sent.Add((head[2] | head[3] << 8, body.ToArray()));
    }

    public void HangUp()
    {
        if (_connected)
            QueueLost();
        _connected = false;
    }

    /// <summary>A message from the server; it arrives with the next frame.</summary>
    public void Say(Packet.PacketId id, Action<PacketWriter>? fields = null)
    {
        var writer = new PacketWriter();
        fields?.Invoke(writer);
        QueuePacket((int)id, writer.Written.ToArray());
    }
}
