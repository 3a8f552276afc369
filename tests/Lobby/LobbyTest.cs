using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Tests;

/// <summary>A signed-in player in the real lobby, and the test as the server.</summary>
public abstract class LobbyTest : ClientTest
{
    protected static readonly Trials.LocalBundles Bundles = new();

    protected TestLine Line { get; }

    protected LobbyTest()
    {
        Scene.Define("Lobby", SceneLobby.Template);
        Scene.Define("ChangeGame", SceneChangeGame.Template);
        Scene.Define("LoadGameScene", LoadGameScene.Template);
        Game._BundleLoader = Bundles;
        UISocialLoginController.alreadyopen = true;
        Game.enterGame_Joining = false;
        (Game.EventCode, Game.RewardCode) = ("", "");
        Line = SignIn();
        Be(level: 10);
    }

    protected static void Be(int level) => Game.NewUser(new() { UserID = 7, Level = level, Chip = 5_000_000 });

    /// <summary>The server's lobby entry, for a player who comes from NineK or from where it says.</summary>
    protected void EnterLobby(Game.PlayGame game = Game.PlayGame.NINEK, params (int Cost, int Players)[] rooms)
    {
        if (rooms.Length == 0)
            rooms = [(100, 3), (500, 5), (1000, 7)];
        TestLine.Last.Say(Packet.PacketId.SC_USER_ENTER_LOBBY, w =>
        {
            Rooms(w);            // three cards
            Rooms(w);            // two
            w.WriteInt32(42);
            w.WriteUInt8(0);     // the same with five seats
            w.WriteUInt8(0);
            w.WriteUInt8((int)game + 1);
            w.WriteUInt8(0);     // tournaments
            Rooms(w);            // Hilo, Pokdeng, TaoPuPla
            Rooms(w);
            Rooms(w);
            w.WriteBool(true);
            Rooms(w);            // Kang
            w.WriteUInt32(8);
            w.WriteUInt32(9);
        });
        Loop.Pass(0.3);

        void Rooms(PacketWriter w)
        {
            w.WriteUInt8(rooms.Length);
            foreach (var (cost, players) in rooms)
            {
                w.WriteInt32(cost);
                w.WriteInt32(players);
            }
        }
    }

    protected static SceneLobby Lobby => Scene.Find<SceneLobby>() ?? throw new InvalidOperationException("The lobby is not open");

    /// <summary>What stands at a path below the first node of that name.</summary>
    protected static string Text(string path)
    {
        var parts = path.Split('/', 2);
        var node = Scene.Find(parts[0]);
        if (parts.Length > 1)
            node = node?.Find(parts[1]);
        return (node ?? throw new InvalidOperationException($"{path} is not on the screen")).GetBelow<Label>()!.Text;
    }

    protected static void Press(string node)
    {
        Click(node);
        Loop.Pass(0.1);
    }
}
