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

/// <summary>The client on an empty screen, with the few scenes that messages lead to, and the test as its server.</summary>
public abstract class ClientTest : ScreenTest
{
    protected ClientTest()
    {
        Pending.Clear();
        GameNetwork.ClearRemote();
        GameNetwork.GetPing().SetGamePingConfig(5, 10, 15, null, null, null);
        Game.SetSceneGame(null);
        Game.SetChickenGame(null);
        Game.SetBoxingGame(null);
        Game.IsTournamentOpen = false;
        foreach (var scene in new[] { "Login", "Lobby", "ChangeGame", "LoadGameScene" })
            Scene.Define(scene, () => new Node(scene));
        TestLine.All.Clear();
        TestLine.Answers = true;
        Packet.NewConnection = static () => new TestLine();
        Main.Start();
    }

    public override void Dispose()
    {
        Main.Quit();
        base.Dispose();
    }

    /// <summary>Signed in, as far as the connection goes.</summary>
    protected static TestLine SignIn()
    {
        Game.DoLogin("g2");
        Loop.Pass(0.1);
        return TestLine.Last;
    }

    protected static string? DialogText => Scene.Find("CanvasDialog")?.GetBelow<Label>()?.Text;

    protected static Component Open(Component screen)
    {
        Scene.Add(new Node("Recorder") { screen });
        return screen;
    }
}
