/*
 * Follows a player through taking a seat, standing up and leaving, and checks what the table sends
 * for him on the way. Enter describes the room, OpenTable loads the scene, and Sits and Stands
 * play the server's answers. Leaving takes two steps: message 81 asks to stand up, and 17 goes out
 * once the own seat is empty, with Game.IsStandLeaveRoom holding the wish in between.
 */
using Velmora.Client;
using Velmora.Engine;
using static Velmora.Client.GamePlayer.GamePlayerStatus;

namespace Velmora.Tests;

/// <summary>Sitting down, standing up, leaving, and what is asked for from a seat.</summary>
public class NineKSeatTests : NineKTest
{
    static void Stands(int seat) => Say($"01 00 61 00 {seat + 1:X2}");

    [Fact]
    public void Seats_are_taken_and_left()
    {
        Enter(9, 3, 100, new(0, 1, 500), new(1, 2, 500));
        OpenTable();
        Assert.Equal((-1, 2), (Model.GetPlayerSeat(), Model.GetEmptySeatFirst()));
        Model.SendSit(2, 1_000, true);
        // Seat 2 is sent as 03 and 1,000 as E8 03, low byte first; the last 01 is the true.
        Assert.Equal("80:03E80300000000000001", LastSent);

        Sits(new(2, Me, 1_000, WAIT));
        // Seats are still free here, but whoever sits himself gets -1 from GetEmptySeatFirst.
        Assert.Equal((2, -1, true), (Model.GetPlayerSeat(), Model.GetEmptySeatFirst(), TableScene.TipButton.Enabled));
        // Nobody stood up first: a newcomer in a taken seat replaces its holder, and here that
        // costs the player his own seat.
        Sits(new(2, 8, 1_000, WAIT));
        Assert.Equal((-1, false), (Model.GetPlayerSeat(), TableScene.TipButton.Enabled));
        Assert.Equal(["RemovePlayer", "MakePlayer", "ClearPlayerSit"], Drawn().TakeLast(5).Take(3));

        Stands(2);
        Sits(new(2, Me, 1_000, WAIT));
        Stands(2);
        Assert.Null(Model.PlayerAt(2));
        Assert.Null(TableScene.GamePlayerData);
        // There is no such seat; the test passes if the message is ignored without an exception.
        Stands(200);
    }

    [Fact]
    public void Five_people_use_every_other_seat()
    {
        Enter(5, 3, 100, new(0, 1, 500), new(2, 2, 500), new(4, 3, 500), new(6, 4, 500));
        OpenTable();
        Assert.Equal(8, Model.GetEmptySeatFirst());
        Sits(new(8, 5, 500, WAIT));
        Assert.Equal(-1, Model.GetEmptySeatFirst());
    }

    [Fact]
    public void Who_leaves_stands_up_first_and_nobody_else_takes_him_along()
    {
        Enter(9, 3, 100, new(0, 1, 500), new(2, Me, 500));
        OpenTable();
        TableScene.LeaveRoom();
        Click("Cancel");
        Stands(0);
        Assert.DoesNotContain(Line.Sent, m => m.Id is 17 or 81);

        TableScene.LeaveRoom();
        Click("OK");
        Assert.Equal("81:", LastSent);
        Sits(new(0, 1, 500));
        Stands(0);
        Assert.Equal("81:", LastSent);
        Stands(2);
        Assert.Equal("17:", LastSent);
        Assert.False(Game.IsStandLeaveRoom);

        Sits(new(2, Me, 500));
        TableScene.LeaveRoom();
        // He loses the seat while the question is still open. OK then has nobody to stand up, so
        // 17 goes out at once and no wish is left behind.
        Stands(2);
        Line.Sent.Clear();
        Click("OK");
        Assert.Equal(("17:", false), (LastSent, Game.IsStandLeaveRoom));
    }

    [Fact]
    public void A_tournament_asks_again_and_a_new_room_forgets_the_wish_to_leave()
    {
        Enter(9, 3, 100, new Seated(2, Me, 500));
        Game.IsTournamentOpen = true;
        OpenTable();
        TableScene.LeaveRoom();
        // With a tournament open the first OK leads to a second question, so nothing may be sent
        // yet.
        Click("OK");
        Assert.DoesNotContain(Line.Sent, m => m.Id == 81);
        Click("Cancel");
        Assert.False(Game.IsStandLeaveRoom);

        TableScene.LeaveRoom();
        Click("OK");
        Click("OK");
        Assert.True(Game.IsStandLeaveRoom);
        Enter(9, 3, 100, new Seated(2, Me, 500));
        Assert.False(Game.IsStandLeaveRoom);
    }

    [Fact]
    public void A_tournament_that_opens_is_asked_about_once_and_what_it_brings_does_not_count()
    {
        Enter(9, 3, 100, new Seated(0, 1, 500));
        OpenTable();
        Game.CountGame(50);
        TableScene.SetTournamentIsOpen(true);
        TableScene.SetTournamentIsOpen(true);
        Assert.Single(Line.Sent, m => m.Id == 4080);
        // Played after the tournament opened, so the result stays at the 50 and one game from
        // before.
        Game.CountGame(700);
        Scene.Load("Lobby");
        Loop.Pass(0.05);
        Assert.Equal((50, 1), Result);
        Assert.Null(Game.GetSceneGame());
    }

    [Fact]
    public void Who_stands_up_while_the_table_loads_is_not_there()
    {
        Enter(9, 3, 100, new(0, 1, 500), new(2, 2, 500));
        Sits(new(3, 3, 500));
        // Seat 0 came with the room and seat 3 with a later message; both must be gone when the
        // table opens.
        Stands(0);
        Stands(3);
        OpenTable();
        Assert.Equal([2], Enumerable.Range(0, 9).Where(seat => Model.PlayerAt(seat) is not null));
    }

    [Fact]
    public void Commands_say_what_the_bets_allow()
    {
        Enter(9, 3, 100, new(2, Me, 5_000), new(5, 1, 5_000));
        OpenTable();
        Model.TableMaxK = 600;
        Model.SendCheck();
        Assert.Equal("82:020000000000000000", LastSent);
        Say(Packet.PacketId.SC_PLAYER_UPDATE_RAISE, w => { w.WriteUInt8(6); w.WriteUInt64(100); });
        var sent = Line.Sent.Count;
        Model.SendCheck();
        Assert.Equal(sent, Line.Sent.Count);
        // 0x0258 is 600, the maximum set above, not the 700 asked for. Once the raise itself
        // stands at 600 nothing is left to add, and the same wish goes out as a call.
        Model.SendRaise(700);
        Assert.Equal("82:045802000000000000", LastSent);
        Say(Packet.PacketId.SC_PLAYER_UPDATE_RAISE, w => { w.WriteUInt8(6); w.WriteUInt64(600); });
        Model.SendRaise(700);
        Assert.Equal("82:030000000000000000", LastSent);
    }

    [Fact]
    public void Talk_goes_to_the_chosen_seat_and_the_muted_are_not_seen()
    {
        Enter(9, 3, 100, new(2, Me, 5_000), new(5, 1, 5_000));
        OpenTable();
        var sent = Line.Sent.Count;
        Model.SendPlayerEmotion(4);
        Model.SendRequestPlayerInfo();
        Assert.Equal(sent, Line.Sent.Count);
        Model.PlayerInfoSeat = 5;
        Model.SendPlayerEmotion(4);
        Assert.Equal("83:0406", LastSent);

        Drawn();
        Say("03 00 63 00 04 06 03", "03 00 65 00 02 06 03");
        Assert.Equal(["PlayEmotion(4, 5, 2)", "PlayChip(1, 5, 2)"], ScreenRecorder.Calls.Select(static call => call.ToString()));
        Drawn();
        // The key is the user number of the player in seat 5, not a seat.
        Game.Me.MutedUser[1] = true;
        Say("03 00 63 00 04 06 03");
        Assert.DoesNotContain("PlayEmotion", Drawn());
    }

    /// <summary>
    /// Equal stakes count one by one, so 500, 800, 800 gives 800. With a single stake above 0
    /// nobody can match it, and the maximum is 0.
    /// </summary>
    [Theory]
    [InlineData(800, 500, 800, 800)]
    [InlineData(300, 900, 300, 0)]
    [InlineData(0, 700, 0, 0)]
    public void The_maximum_is_the_second_largest_stake(int expected, params int[] stakes) =>
        Assert.Equal(expected, CardTable.CalMaxK(Array.ConvertAll(stakes, static s => (long)s)));
}
