/*
 * Plays whole card rounds by giving the client the server's messages as hex text through Say, then
 * compares the model, the recorded drawing calls and the messages sent back. Messages said between
 * Enter and OpenTable take effect when the table opens. A round runs from Plays and Start over
 * Hand, Turn and Bet to End, and Loop.Pass lets the delays after it run out. Drawn hands out the
 * recorded calls and empties the record, so its result covers the time since it was last asked.
 */
using Velmora.Client;
using Velmora.Engine;
using static Velmora.Client.GamePlayer.GamePlayerStatus;

namespace Velmora.Tests;

/// <summary>Whole games as the server tells them, without a picture.</summary>
public class NineKRoundTests : NineKTest
{
    const string Start = "19 00 50 00 03 24 13 00 00 00 00 00 00 03 03 64 00 00 00 06 64 00 00 00 08 64 00 00 00",
        Hand = "05 00 62 00 03 14 18 1C 0E", End = "18 00 52 00 02 03 03 14 18 1C 0E 06 03 01 32 1F 0A 01 03 92 02 00 00 00 00 00 00 00";

    static readonly string[] Plays = ["02 00 71 00 03 02", "02 00 71 00 06 02", "02 00 71 00 08 02"];

    /// <summary>
    /// Seats travel counted from 1 and chips with the low byte first: 4,900 is 0x1324 and becomes
    /// 24 13. Two bytes are filled in, so chips must stay below 65,536, or the text gets a digit
    /// too many.
    /// </summary>
    static string Stack(int seat, int chips) => $"09 00 70 00 {seat + 1:X2} {chips & 255:X2} {chips >> 8:X2} 00 00 00 00 00 00";
    static string Bet(int seat, int chips) => $"09 00 72 00 {seat + 1:X2} {chips & 255:X2} {chips >> 8:X2} 00 00 00 00 00 00";
    static string Turn(int seat, int gone = 0) => $"03 00 51 00 {seat + 1:X2} {gone:X2} 0C";

    static void Enter() => Enter(9, 3, 100, new(2, Me, 5_000, WAIT), new(5, 903, 8_000, WAIT), new(7, 906, 3_000, WAIT));

    [Fact]
    public void A_round_from_the_ante_to_the_payout()
    {
        Enter();
        OpenTable();
        Drawn();

        Say([.. Plays, Start, Stack(2, 4_900), Stack(5, 7_900), Stack(7, 2_900), Hand]);
        // The pot is three antes of 100. The maximum is the second largest of the stacks 4,900,
        // 7,900 and 2,900.
        Assert.Equal((300, 4_900, 2), (Model.Data.AllChipOnTable, Model.TableMaxK, Model.Data.Dealer));
        Assert.Equal((0, 0), Result);
        Assert.False(Model._GameStart);
        Assert.Equal([19, 23, 27], TableScene.GamePlayerData!.Cards!.Cards);
        Assert.Contains("CoTableNewGame", Drawn());

        Say(Turn(5));
        Assert.Equal(["LightTurn", "ShowAutoCmdUI", "HideCmdUI"], Drawn()[..3]);
        Say("0C 00 69 00 72 61 69 73 65 00 6D 61 6C 65 00 00", Bet(5, 200), Stack(5, 7_700), Turn(7));
        Assert.Equal((500, 200), (Model.Data.AllChipOnTable, Model.CurRaise));

        Say("02 00 71 00 08 03");
        Assert.Equal(4_900, Model.TableMaxK);
        Drawn();
        // On the own turn the command chosen in advance runs before its buttons are hidden; on the
        // turn of seat 5 above, those buttons were shown instead.
        Say(Turn(2));
        Assert.Equal(["LightTurn", "DoAutoCmd", "HideAutoCmdUI"], Drawn()[..3]);
        Model.SendCall();
        Assert.Equal("82:030000000000000000", LastSent);

        Say(Bet(2, 200), Stack(2, 4_700), End);
        // 300 from the antes and two bets of 200 make 700. The gain of 358 is net of the own 300,
        // and less than the 400 the others lose.
        Assert.Equal(700, Model.Data.AllChipOnTable);
        Assert.Equal((358, 1), Result);
        Assert.Contains("ShowEndGame", Drawn());
        Say(Turn(5));
        Assert.DoesNotContain("LightTurn", Drawn());

        var lines = Assert.Single(Model.LastGameList);
        Assert.Equal([(2, 358, PLAY, "เรียงสี:โพดำ\n7โพดำคุม"), (5, -300, PLAY, "9 แต้ม\nKข้าวหลามตัดคุม"), (7, -100, FOLD, "บอด")],
            lines.Select(l => (l.Key, l.Value.MoneySave + l.Value.MoneyK, l.Value.Status,
                Helper.CardScoreMapper(l.Value.Cards.CardType) + Helper.CardKickerMapper(l.Value.Cards.CardType, [.. l.Value.Cards.Cards]))));
        Assert.Equal("<size=300>N903 x", lines[5].Name);

        // The pot stays in sight for five seconds after the end and is cleared shortly after,
        // together with the raise and _GameEnded.
        Loop.Pass(5);
        Assert.Equal(700, Model.Data.AllChipOnTable);
        Loop.Pass(0.2);
        Assert.Equal((0, 0, false), (Model.Data.AllChipOnTable, Model.CurRaise, Model._GameEnded));
    }

    [Fact]
    public void Two_rounds_of_betting_with_a_third_card_between()
    {
        Enter(9, 2, 100, new(2, Me, 5_000, WAIT), new(5, 903, 8_000, WAIT));
        OpenTable();
        Say([.. Plays[..2], Start, "04 00 62 00 02 14 18 03"]);
        Say(Bet(5, 200), Turn(2), Bet(2, 200));
        Drawn();
        Say(Packet.PacketId.SC_GAME_EXTRACT, w =>
        {
            w.WriteUInt8(1);
            w.WriteUInt64(600);
            w.WriteUInt32(4_700);
        });
        Assert.Contains("ResetTimer", Drawn());
        // A new round of betting sets the raise back to 0 but keeps the pot: 300 + 200 + 200 =
        // 700, not the 600 in the message.
        Assert.Equal((0, 4_700, 700), (Model.CurRaise, Model.TableMaxK, Model.Data.AllChipOnTable));
        Say(Hand, Turn(5), Bet(5, 50));
        Loop.Pass(2);
        Assert.Equal((50, 750), (Model.Data.PlayerK[5], Model.Data.AllChipOnTable));
        // MoneyK is the bet of the running round. When that round closes it moves to MoneySave,
        // which already holds the ante: -100 - 200 = -300.
        Assert.Equal((-300, 0), (Model.LastGameInfo[2].MoneySave, Model.LastGameInfo[2].MoneyK));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_joins_in_the_middle_sees_the_game_as_it_stands(bool returns)
    {
        Enter(9, 3, 100, new(2, returns ? Me : 8, 4_700), new(5, 903, 7_700), new(7, 906, 2_900), new(0, 907, 1_000, WAIT));
        Say("17 00 53 00 02 06 C8 00 00 00 08 00 00 00 00 03 24 13 00 00 00 00 00 00 08 03 0C");
        if (returns)
            Say(Hand);
        // The wait before the table opens counts as thinking time, so the timer of seat 7 has
        // these five seconds in its 8 of 12.
        Loop.Pass(5);
        OpenTable();

        Assert.Equal((200, 200, 500, 4_900), (Model.Data.PlayerK[5], Model.CurRaise, Model.Data.AllChipOnTable, Model.TableMaxK));
        Assert.Equal((2, 7), (Model.Data.Dealer, Model.PlayerTurn));
        Assert.Contains(ScreenRecorder.Calls, c => c.ToString() == "Timer(7, 8, 12)");
        var drawn = Drawn();
        Assert.Single(drawn, "EnterRoom");
        Assert.DoesNotContain("CoTableNewGame", drawn);
        if (!returns)
            return;
        Assert.Contains("ShowCard", drawn);
        Assert.Equal([true, true, true], TableScene.GamePlayerData!.CardShowBackup);
    }

    [Fact]
    public void Who_comes_late_to_a_game_misses_nothing()
    {
        Enter();
        Say([.. Plays, Start, Stack(2, 4_900), Hand, Turn(5), Bet(5, 200), Turn(7), "02 00 71 00 08 03", Turn(2)]);
        Loop.Pass(5);
        OpenTable();
        Assert.Equal((500, 200, 2), (Model.Data.AllChipOnTable, Model.CurRaise, Model.PlayerTurn));
        Assert.Equal(FOLD, Model.PlayerAt(7)!.Status);
        Assert.Equal([19, 23, 27], TableScene.GamePlayerData!.Cards!.Cards);
        var drawn = Drawn();
        Assert.Contains("EnterRoom", drawn);
        // A game that began before the table opened is shown as it stands, without the opening
        // scene; the next Start does bring it.
        Assert.DoesNotContain("CoTableNewGame", drawn);

        Say([.. Plays, Start]);
        Assert.Contains("CoTableNewGame", Drawn());
    }

    [Fact]
    public void Who_is_cut_off_and_returns_has_played_one_game()
    {
        Enter();
        OpenTable();
        Say([.. Plays, Start, Hand, Bet(2, 200)]);

        Line.HangUp();
        Loop.Pass(4);
        var again = GameNetwork.GetRemote()!;
        Assert.True(again.Connected);
        Enter(9, 3, 100, new(2, Me, 4_700), new(5, 903, 7_900), new(7, 906, 2_900));
        Say("17 00 53 00 02 03 C8 00 00 00 08 00 00 00 00 03 24 13 00 00 00 00 00 00 08 03 0C", Hand);
        OpenTable();
        Assert.Equal(500, Model.Data.AllChipOnTable);
        Say(End);
        // The same 358 and one game as in an unbroken round: what was staked before the line broke
        // must not be booked a second time.
        Assert.Equal((358, 1), Result);
    }

    [Fact]
    public void An_old_game_does_not_clear_the_next()
    {
        Enter();
        OpenTable();
        Say([.. Plays, Start, "18 00 52 00 02 03 03 14 18 1C 0E 06 03 01 32 1F 0A 01 03 92 02 00 00 00 00 00 00 00"]);
        var late = 0;
        // Due one second after the next game has begun. That Start must drop it, along with the
        // clearing of the old pot, so late stays 0 and the new 500 stay on the table.
        Model.Later(2, () => late++);
        Loop.Pass(1);
        Say([.. Plays, Start, Bet(5, 200)]);
        Loop.Pass(9);
        Assert.Equal((500, 200, 0), (Model.Data.AllChipOnTable, Model.CurRaise, late));
    }

    [Fact]
    public void What_a_seat_had_bet_when_I_came_is_forgotten_with_that_game()
    {
        Enter(9, 3, 100, new(2, 8, 4_700), new(5, 903, 7_700), new(7, 906, 2_900));
        Say("17 00 53 00 02 06 C8 00 00 00 08 00 00 00 00 03 24 13 00 00 00 00 00 00 08 03 0C");
        OpenTable();
        Assert.Equal(-200, Model.LastGameInfo[5].MoneyK);
        Say([.. Plays, Start]);
        Assert.Equal((-100, 0), (Model.LastGameInfo[5].MoneySave, Model.LastGameInfo[5].MoneyK));
    }

    [Fact]
    public void A_payout_waits_for_the_last_bet_and_comes_once()
    {
        Enter();
        OpenTable();
        Say([.. Plays, Start]);
        // The screen now says that chips are in flight, which holds the payout back until
        // ChipsLanded. The second landing must not pay again. In the game after it no landing is
        // reported, and the payout comes by itself within three seconds.
        ScreenRecorder.Answers["get_ChipsFly"] = true;
        Say("18 00 52 00 02 03 03 14 18 1C 0E 06 03 01 32 1F 0A 01 03 92 02 00 00 00 00 00 00 00");
        Assert.DoesNotContain("ShowEndGame", Drawn());
        Model.ChipsLanded();
        Model.ChipsLanded();
        Assert.Single(Drawn(), "ShowEndGame");
        Loop.Pass(5.2);
        Assert.False(Model._GameEnded);

        Say([.. Plays, Start, "18 00 52 00 02 03 03 14 18 1C 0E 06 03 01 32 1F 0A 01 03 92 02 00 00 00 00 00 00 00"]);
        Loop.Pass(3);
        Assert.Single(Drawn(), "ShowEndGame");
    }

    [Fact]
    public void The_last_of_the_own_cards_begins_the_game_and_a_lone_winner_may_show_them()
    {
        Enter();
        OpenTable();
        Assert.True(Model._GameStart);
        Say([.. Plays, Start, Hand]);
        // Places count from 0, so 2 is the last of three cards. It begins the game at the own seat
        // 2, but not at seat 5.
        foreach (var (place, seat, begun) in new[] { (0, 2, false), (2, 5, false), (1, 2, false), (2, 2, true) })
        {
            Model.CardLanded(place, seat);
            Assert.Equal(begun, Model._GameStart);
        }
        Drawn();
        Say("12 00 52 00 01 03 03 14 18 1C 0E 01 03 2C 01 00 00 00 00 00 00 00");
        var drawn = Drawn();
        Assert.Contains("ShowWinCmdUI", drawn);
        TableScene.ShowWinCard();
        Assert.StartsWith("87:", LastSent);
    }
}
