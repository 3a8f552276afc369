/*
 * Tests what happens to messages that reach the Remote while their table is not ready. They are
 * kept in Pending under the key "Game" and run when OpenTable registers a recorder as the scene
 * and calls that key. ScreenRecorder.Calls shows what reached the table and in which order, and
 * ScreenRecorder.Answers sets what the table replies.
 */
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Tests;

/// <summary>What comes for a table that is still loading.</summary>
public class WaitingTableTests : ClientTest
{
    readonly Remote _remote;

    /// <summary>
    /// The remote exists only after the sign-in. User 7 becomes the player himself, which the test
    /// about his own hand relies on, and NINEK decides which messages belong to the current game.
    /// </summary>
    public WaitingTableTests()
    {
        SignIn();
        _remote = GameNetwork.GetRemote()!;
        Game.NewUser(new() { UserID = 7 });
        Game.CurrentGame = Game.PlayGame.NINEK;
        SceneGameData.TablePlayer = [];
    }

    static string[] OpenTable()
    {
        Game.SetSceneGame((ITableScene)Open(ScreenRecorder.New()));
        Pending.Call("Game", GameNetwork.GetRemote());
        return [.. ScreenRecorder.Calls.Select(c => c.Name)];
    }

    static GamePlayer.GamePlayerData Player(int id) => new() { UserID = id };

    [Fact]
    public void It_is_applied_in_order_once_the_table_stands()
    {
        _remote.DoTableSit(2, Player(1));
        _remote.DoUpdatePlayerKChip(2, 50);
        _remote.DoTableGameTurn(new() { Seat = 2, CurWait_t = 1 });
        Loop.Pass(3.1);
        Assert.Equal(["RecvSit", "TableUpdatePlayerKChip", "TableChangeTurn"], OpenTable());
        // The turn came with 1 second waited and then lay for 3.1, so the table is told 4: the
        // time in the queue counts.
        Assert.Equal(4, ((Table.DataGameTurn)ScreenRecorder.Calls[2].Arguments[0].Value!).CurWait_t);
        _remote.DoTableGameTurn(new());
        Assert.Equal(4, ScreenRecorder.Calls.Count);
    }

    [Fact]
    public void A_table_that_is_not_built_yet_gets_nothing()
    {
        Game.SetSceneGame((ITableScene)Open(ScreenRecorder.New()));
        ScreenRecorder.Answers["get_TableReady"] = false;
        _remote.DoTableGameTurn(new());
        Assert.Empty(ScreenRecorder.Calls);
        Assert.True(Pending.HasKey("Game"));
    }

    [Fact]
    public void The_table_that_was_left_does_not_take_what_is_meant_for_the_next()
    {
        OpenTable();
        // New table data marks the change. From here on the messages wait, although the old scene
        // is still registered.
        _remote.DoTableData([]);
        _remote.DoPlayerCards(new() { Cards = [1, 2, 3] });
        _remote.DoTableGameTurn(new());
        Assert.Empty(ScreenRecorder.Calls);
        Loop.Frame();
        Assert.Contains("TableChangeTurn", OpenTable());
    }

    [Fact]
    public void Who_has_left_again_is_not_seated()
    {
        SceneGameData.TablePlayer = new() { [3] = Player(1) };
        _remote.DoTableSit(4, Player(2));
        // Seat 3 was already in TablePlayer and is emptied at once; seat 4 was still waiting, so
        // its pending sit is withdrawn. The later sit of user 3 is the one call left.
        _remote.DoTableStand(3);
        _remote.DoTableStand(4);
        _remote.DoTableSit(4, Player(3));
        Assert.Empty(SceneGameData.TablePlayer);
        OpenTable();
        Assert.Equal(3, ((GamePlayer.GamePlayerData)Assert.Single(ScreenRecorder.Calls).Arguments[1].Value!).UserID);
    }

    [Fact]
    public void A_game_that_is_over_is_not_played_again()
    {
        _remote.DoTableNewGame(0, 100, []);
        _remote.DoPlayerCards(new());
        _remote.DoTableGameTurn(new());
        _remote.DoUpdatePlayerChip(1, 500);
        _remote.DoTableGameEndNineK([], [], false);
        // The end takes the new game, the cards and the turn out of the queue. The chip count
        // stays, as it holds beyond the game.
        Assert.Equal(["UpdateTablePlayerChip"], OpenTable());
    }

    [Fact]
    public void A_hand_that_came_before_the_player_sat_does_not_hold_back_later_ones()
    {
        OpenTable();
        _remote.DoPlayerCards(new() { Cards = [1, 2, 3] });
        Assert.True(Pending.HasKey("EventConsoleShowCard"));
        // User 7 is the player himself. His sitting down clears the hand kept from before, so the
        // next cards go straight to the table.
        _remote.DoTableSit(0, Player(7));
        Assert.False(Pending.HasKey("PlayerDataCard") || Pending.HasKey("EventConsoleShowCard"));

        var me = Player(7);
        ScreenRecorder.Answers["GetGamePlayerData"] = me;
        _remote.DoPlayerCards(new() { Cards = [4, 5, 6] });
        Assert.Equal([4, 5, 6], me.Cards!.Cards);
        Assert.Equal("ConsoleShowCard", ScreenRecorder.Calls[^1].Name);
    }

    [Fact]
    public void A_message_for_another_game_is_dropped()
    {
        _remote.DoPlayerShowLai(0, 1, 100);
        _remote.DoTableGameEndKang([], [], 0, false, 0);
        Assert.False(Pending.HasKey("Game"));
    }

    [Fact]
    public void Calls_added_while_others_run_wait_for_the_next_time()
    {
        var seen = new List<int>();
        Pending.Add<List<int>>("k", "a", list => { list.Add(1); Pending.Add<List<int>>("k", "c", l => l.Add(3)); });
        Pending.Add<List<int>>("k", "b", _ => throw new InvalidOperationException());
        // The same name as the call before, yet both run: the first throws and is reported, the
        // second adds its 2. A repeated name does not replace an earlier call.
        Pending.Add<List<int>>("k", "b", list => list.Add(2));
        Pending.Call("k", seen);
        Assert.Equal([1, 2], seen);
        Expect<InvalidOperationException>();   // told, but it stops nothing
        // Runs just the call that "a" added during the first pass. If the finished ones had
        // stayed, 1 and 2 would appear again.
        Pending.Call("k", seen);
        Assert.Equal([1, 2, 3], seen);
    }
}
