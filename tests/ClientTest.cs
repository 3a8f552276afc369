using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Tests;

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
        Game.Forget();
        foreach (var rooms in new[] { Game.RoomCostCardsPlayer3, Game.RoomCostCardsPlayer2, Game.RoomCostCardsPlayer3_5, Game.RoomCostCardsPlayer2_5, Game.RoomCostHilo, Game.RoomCostPokdeng, Game.RoomCostTaoPuPla, Game.RoomCostKang })
            rooms.Clear();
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

    /// <summary>What went to the server since the last look, but for sign-ins and pings: number and body of each message.</summary>
    protected static string Sent()
    {
        var sent = TestLine.Last.Sent.Where(static m => (Packet.PacketId)m.Id is not (Packet.PacketId.CS_LOGIN or Packet.PacketId.CS_PING_TIME))
            .Select(static m => $"{m.Id}:{Convert.ToHexString(m.Body)}").ToArray();
        TestLine.Last.Sent.Clear();
        return string.Join(' ', sent);
    }

    protected static string? DialogText => Scene.Find("CanvasDialog")?.GetBelow<Label>()?.Text;

    protected static Component Open(Component screen)
    {
        Scene.Add(new Node("Recorder") { screen });
        return screen;
    }
}
