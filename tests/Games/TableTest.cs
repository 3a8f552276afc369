/*
 * Gives tests of a table scene a signed-in client, a view that records its calls, and the means to
 * speak as the server. A test lets the player in with Enter, loads the scene with OpenTable, goes
 * on with Say or Sits, and reads the outcome from Drawn, LastSent or Result. The helpers that
 * speak run a frame afterwards, so that the client has handled the packets.
 */
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Tests;

/// <summary>A table whose drawing only records, and the test as its server. The own user is 7.</summary>
public abstract class TableTest<T> : ClientTest where T : SceneGame, new()
{
    readonly string _scene;

    protected const int Me = 7;

    protected static TestLine Line => TestLine.Last;

    /// <param name="game">Whose table it is.</param>
    /// <param name="scene">The name that it is loaded by.</param>
    protected TableTest(Game.PlayGame game, string scene)
    {
        _scene = scene;
        SignIn();
        Game.CurrentGame = game;
        Game.NewUser(new() { UserID = Me, Chip = 100_000 });
        // This just stores how to build the scene; OpenTable runs it. Each load gets a new
        // recorder, which is also registered as the answer for "Seat".
        Scene.Define(scene, () =>
        {
            var view = ScreenRecorder.New();
            ScreenRecorder.Answers["Seat"] = view;
            return new Node("CanvasMain") { new T(), new Node("GamePlayers") { view } };
        });
    }

    public override void Dispose()
    {
        // Comes before the base class clears up, while the scene can still be found. A test that
        // never opened its table has nothing to clear.
        Game.GetSceneGame<T>()?.Model?.Clear();
        base.Dispose();
    }

    protected static T TableScene => Game.GetSceneGame<T>()!;
    protected static (long Chips, long Games) Result => (Game.GetResultChip() + Game.GetTempChip(), Game.GetResultGames());

    /// <summary>The server lets the player into a room. Its table is not there yet.</summary>
    protected static void Enter(int seats, int hand, int cost, params Seated[] players)
    {
        // The order and width of the fields must match what the client reads. The two sums follow
        // from the cost: 20 gives 200 and 2,000.
        Line.Say(Packet.PacketId.SC_USER_ENTER_ROOM, w =>
        {
            w.WriteUInt32(cost);
            w.WriteUInt64(cost * 10);
            w.WriteUInt64(cost * 100);
            w.WriteUInt8(seats);
            w.WriteUInt8(hand);
            w.WriteUInt8(players.Length);
            foreach (var player in players)
                Write(w, player);
            w.WriteUInt8(1);
            w.WriteUInt8(2);
            // The seats come a second time after the players, again counted from 1.
            foreach (var player in players)
            {
                w.WriteUInt8(player.Seat + 1);
                w.WriteInt8(0);
            }
        });
        Loop.Frame();
    }

    protected void OpenTable()
    {
        Scene.Load(_scene);
        Loop.Pass(0.05);
    }

    protected static void Sits(Seated player) => Say(Packet.PacketId.SC_PLAYER_SIT, w =>
    {
        Write(w, player);
        w.WriteString("");
        w.WriteInt8(0);
    });

    protected static void Say(Packet.PacketId id, Action<PacketWriter> fields)
    {
        Line.Say(id, fields);
        Loop.Frame();
    }

    /// <summary>Whole frames as they come from the server: length, id, body.</summary>
    protected static void Say(params string[] frames)
    {
        foreach (var frame in frames)
        {
            var bytes = Convert.FromHexString(frame.Replace(" ", ""));
            // Guards against slips in the hex: the length covers the body without the four bytes
            // of length and id. In 02 00 51 00 AA BB it is 2, and the id is hex 51, low byte
            // first.
            Assert.Equal(bytes.Length - 4, bytes[0] | bytes[1] << 8);
            Line.Say((Packet.PacketId)(bytes[2] | bytes[3] << 8), w => w.WriteData(bytes.AsSpan(4)));
        }
        Loop.Frame();
    }

    /// <summary>What the drawing was told since the last look, by name.</summary>
    protected static List<string> Drawn()
    {
        var calls = ScreenRecorder.Calls.ConvertAll(c => c.Name);
        // Emptied after copying, so that the next look starts from here.
        ScreenRecorder.Calls.Clear();
        return calls;
    }

    /// <summary>The last frame sent, as hex.</summary>
    protected static string LastSent => Line.Sent.FindLast(m => m.Id != (int)Packet.PacketId.CS_PING_TIME) is var (id, body) && body is not null
        ? $"{id}:{Convert.ToHexString(body)}" : "";

    /// <summary>
    /// The block for one player, shared by Enter and Sits. Seat and status go out one higher than
    /// they are held, and the name carries a size tag so that tests meet markup in names.
    /// </summary>
    static void Write(PacketWriter w, Seated player)
    {
        w.WriteUInt8(player.Seat + 1);
        w.WriteString("g2");
        w.WriteUInt32(player.User);
        w.WriteString("");
        w.WriteString($"<size=300>N{player.User}");
        w.WriteString("x");
        w.WriteUInt64(player.Chip);
        w.WriteUInt8((int)player.Status + 1);
        w.WriteUInt8(0);
        w.WriteUInt8(0);
        w.WriteUInt8(0);
    }
}

/// <summary>
/// A player as tests describe him, with the seat counted from 0.
/// </summary>
public readonly record struct Seated(int Seat, int User, long Chip, GamePlayer.GamePlayerStatus Status = GamePlayer.GamePlayerStatus.PLAY);
