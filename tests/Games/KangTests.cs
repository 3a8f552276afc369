/*
 * Checks a Kang table by what its scene shows, what its model holds and which messages leave it. A
 * test seats players with KangTrials.Enter, may start a game with KangTrials.Begin, then calls the
 * table's methods as the server would and lets time run with Loop.Pass. The static readers such as
 * Buttons, CardsAt and Signs search the scene afresh at each use, so their answer depends on how
 * much time has passed. Dealt gives the state after a finished deal. Seats count from 0, the Slot
 * nodes from 1.
 */
using System.Numerics;
using Velmora.Client;
using Velmora.Engine;
using Velmora.Trials;

namespace Velmora.Tests;

/// <summary>The Kang table as the player sees it. The own hand is A 3 4 7 7, in seat 2.</summary>
public class KangTests : OpenTableTest
{
    static UIGamePlayerParentKang View => Scene.Find<UIGamePlayerParentKang>()!;
    /// <summary>
    /// The empty string stands for two cases: there is no CanvasPlayCmd, or none of its buttons is
    /// shown. The order of the names is that of the children.
    /// </summary>
    static string Buttons => string.Join(' ', Scene.Find("CanvasPlayCmd")?.Children.Where(static button => button.Shown).Select(static button => button.Name) ?? []);
    /// <summary>
    /// A card node that is missing or hidden counts nothing, so a drawn card is left out until it
    /// lands. Six is the highest answer: a hand of five and one more.
    /// </summary>
    static int CardsAt(int seat) => Enumerable.Range(1, 6).Count(i => Scene.Find($"Slot{seat + 1}")!.FindBelow("card" + i) is { Shown: true });
    static string Pile => Scene.Find("Deck")!.Find("Count")!.Find("Text")!.Get<Label>()!.Text;
    /// <summary>
    /// Results and Signs take the place in this array as the seat number, so the Marks nodes have
    /// to lie under the view in seat order.
    /// </summary>
    static Node[] Marks => [.. View.Node.Children.Where(static n => n.Name == "Marks")];
    static string[] Results => [.. Marks.Select(static (marks, seat) => marks.Find("Result") is { } result ? $"{seat} {result.Get<Label>()!.Text}" : "").Where(static text => text != "")];
    static string Signs => string.Join(", ", Marks.SelectMany(static (marks, seat) => marks.Children.Where(static n => n.Name == "EndEffect").Select(sign => $"{seat} {sign.GetBelow<Label>()!.Text}")));

    SceneGameKang Dealt()
    {
        // Six seconds cover the whole deal. Sent() is called for its side effect: it empties the
        // record, so a later Sent() holds what the test itself caused.
        var table = KangTrials.Begin(KangTrials.Enter([0, 1, 2, 3, 4]));
        Loop.Pass(6);
        Sent();
        return table;
    }

    static void Turn(SceneGameKang table, int seat) => table.TableChangeTurn(new() { Seat = seat, Wait_t = 15 });

    /// <summary>Also if a frame comes right before the ring stands still.</summary>
    [Fact]
    public void The_dealers_sign_goes_with_him_when_the_ring_turns()
    {
        var table = KangTrials.Enter([1, 2, 3]);
        table.Dealer = 1;
        table.RecvSit(0, new() { UserID = TableTrials.Me, FirstName = "คุณ", Chip = 9_000 });
        // The frames add up to 0.8995, so the last one falls just short of the end and the two
        // seconds after it must still finish the move.
        foreach (var frame in new[] { 0.3, 0.3, 0.2995 })
            Loop.Frame(frame);
        Loop.Pass(2);
        var dealer = Scene.Find("Slot2")!;
        Assert.Equal(0, Vector2.Distance(dealer.Position + dealer.Find("DealerPos")!.Position, View.Node.Find("DealerSign")!.Position), 0.01f);
    }

    [Fact]
    public void The_deal_takes_as_long_as_the_server_waits()
    {
        var table = KangTrials.Begin(KangTrials.Enter([0, 1, 2, 3, 4]));
        Loop.Pass(2.4);
        Assert.Equal(0, CardsAt(0));
        // This makes 5.0 seconds since the start. Five hands of five are then out, and the pile
        // shows 52 - 25 = 27.
        Loop.Pass(2.6);
        Assert.Equal([5, 5, 5, 5, 5], Enumerable.Range(0, 5).Select(CardsAt));
        Assert.Equal(("27", true), (Pile, table.Model!._GameStart));
        table.RecvStand(1);
        Assert.Equal(5, CardsAt(2));
    }

    /// <summary>The hand of who had it before has left the pile all the same.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(2.7, true)]
    public void Who_takes_a_seat_during_the_deal_gets_none_of_its_cards(double at, bool flies)
    {
        var table = KangTrials.Begin(KangTrials.Enter([0, 1, 2, 3, 4]));
        Loop.Pass(at);
        Assert.Equal(flies, Scene.Find("CardDeal") is not null);
        table.RecvStand(1);
        // The guest waits for the next game. The cards for seat 1 must not appear before him, yet
        // the pile counts them as dealt: 27, not 32.
        var guest = TableTrials.Player(1);
        guest.Status = GamePlayer.GamePlayerStatus.WAIT;
        table.RecvSit(1, guest);
        Loop.Pass(5);
        Assert.Equal([5, 0, 5, 5, 5], Enumerable.Range(0, 5).Select(CardsAt));
        Assert.Equal("27", Pile);
    }

    /// <summary>The line stood still as the game began. By these backs players decide.</summary>
    [Fact]
    public void Where_deal_and_turns_come_at_once_others_end_with_as_many_cards_as_they_hold()
    {
        var table = KangTrials.Begin(KangTrials.Enter([0, 1, 2, 3, 4]));
        // No time passes between Begin and these calls, so they come before a card has been dealt.
        // Seat 4 ends with 5 + 1 - 2 = 4, seat 0 with 5 - 1 = 4 and seat 1 with 5 + 1 = 6.
        table.TablePlayerHit(4);
        table.TablePlayerDiscard(4, [50, 51], 0);
        table.TablePlayerDiscard(0, [49], 0);
        table.TablePlayerHit(1);
        Loop.Pass(6);
        Assert.Equal([4, 6, 5, 5, 4], Enumerable.Range(0, 5).Select(CardsAt));
    }

    [Fact]
    public void Who_comes_in_the_middle_sees_how_a_hand_grows()
    {
        var table = KangTrials.Enter([0, 1, 3]);
        table.UpdateTablePlayerStatus(0, GamePlayer.GamePlayerStatus.PLAY);
        table.MakeHandSeat(0, 3);
        table.TablePlayerHit(0);
        Loop.Pass(1);
        Assert.Equal(4, CardsAt(0));
    }

    /// <summary>The server tells him only that he takes part.</summary>
    [Fact]
    public void Who_comes_back_between_two_games_has_nothing_in_them()
    {
        var table = KangTrials.Enter([0, 1, 2, 3, 4]);
        table.UpdateTablePlayerStatus(Own, GamePlayer.GamePlayerStatus.PLAY);
        Assert.Equal(0, table.Model!.AtStake);
        KangTrials.Begin(table);
        Assert.Equal(500, table.Model.AtStake);
    }

    [Fact]
    public void A_beginner_who_stands_up_learns_of_the_one_button_for_all_seats()
    {
        var table = KangTrials.Enter([0, 1, 2, 3, 4]);
        Preferences.Set("tutorial", 1);
        table.RecvStand(Own);
        Assert.Contains("“นั่ง”", Scene.Find("CanvasTutorial/Step5")!.GetBelow<Label>()!.Text);
    }

    [Fact]
    public void The_buttons_are_those_that_can_be_used_and_choose_the_right_cards()
    {
        var table = Dealt();
        Turn(table, Own);
        // SelectedCard holds places counted from 0, not cards: in A 3 4 7 7 the pair of sevens
        // lies at 3 and 4.
        Assert.Equal(("Kang Draw", "3 4"), (Buttons, string.Join(' ', View.SelectedCard)));
        Turn(table, Own);
        Assert.Equal("Discard", Buttons);
        Loop.Pass(0.5);
        Click(Scene.Find("Slot3")!.FindBelow("card1")!);
        Click("Discard");
        Assert.Equal("89:030101", Sent());

        // Somebody throws a four: the own one can be laid on it, until the next one draws.
        Turn(table, 0);
        Assert.Equal("", Buttons);
        // A card number divided by four gives the rank, so 12 and the own 15 are both fours. The
        // own one lies at place 2, which is now chosen instead of the sevens.
        table.TablePlayerDiscard(0, [12], 0);
        Turn(table, Own);
        Assert.Equal(("Kang Draw Lai", "2"), (Buttons, string.Join(' ', View.SelectedCard)));
        Loop.Pass(0.5);
        Click(Scene.Find("Slot3")!.FindBelow("card1")!);
        Click("Lai");
        Assert.Equal("89:040103", Sent());
        Turn(table, 1);
        table.TablePlayerHit(1);
        Turn(table, Own);
        Assert.Equal("Kang Draw", Buttons);

        // Who had the last turn of a game may begin the next one.
        KangTrials.Begin(table);
        Loop.Pass(6);
        // The own seat had the last turn before Begin too. Were that remembered, this would pass
        // for a second turn in a row and show Discard.
        Turn(table, Own);
        Assert.Equal("Kang Draw", Buttons);
        table.RecvStand(Own);
        Assert.Equal("", Buttons);
    }

    [Fact]
    public void Only_somebody_elses_discard_can_be_claimed_and_only_while_he_is_there()
    {
        var table = Dealt();
        table.TablePlayerDiscard(Own, [25], 0);
        Turn(table, Own);
        Assert.Equal("Kang Draw", Buttons);
        Turn(table, 1);
        table.TablePlayerDiscard(1, [12], 0);
        Turn(table, Own);
        Assert.Equal("Kang Draw Lai", Buttons);
        table.RecvStand(0);
        Assert.Equal("Kang Draw Lai", Buttons);
        table.RecvStand(1);
        Assert.Equal("Kang Draw", Buttons);

        // He went while the table was loading, which hears of his card only now.
        Turn(table, 3);
        // 13 is a four as well and would fit the own hand. What rules out Lai and the Halo is that
        // seat 1 is empty.
        table.TablePlayerDiscard(1, [13], 0);
        Turn(table, Own);
        Assert.Equal(("Kang Draw", null), (Buttons, Scene.Find("Thrown")!.FindBelow("Halo")));
    }

    [Fact]
    public void A_drawn_card_is_in_the_hand_when_it_has_landed()
    {
        var table = Dealt();
        Turn(table, Own);
        table.TablePlayerHit(Own);
        // The data holds six cards at once, but the sixth shows when it lands: five are seen after
        // 0.4 seconds, six after 0.7.
        table.SetPlayerDataCard(new() { Cards = [2, 8, 15, 24, 25, 27], CardType = -1 });
        table.ConsoleShowCard(table.GamePlayerData!.Cards!);
        Loop.Pass(0.4);
        Assert.Equal(5, CardsAt(Own));
        Loop.Pass(0.3);
        Assert.Equal(6, CardsAt(Own));

        table.TablePlayerDiscard(Own, [24, 25, 27], 0);
        table.ConsoleShowCard(new() { Cards = [2, 8, 15], CardType = -1 });
        Assert.Equal(3, CardsAt(Own));
        table.TablePlayerHit(0);
        Loop.Pass(0.7);
        table.TablePlayerDiscard(0, [50, 51], 0);
        Assert.Equal(4, CardsAt(0));
    }

    [Theory]
    [InlineData(0, 900, "3 แคง!")]
    [InlineData(0, -900, "3 แคงแพ้")]
    [InlineData(1, 900, "2 โดนดูด, 3 ดูด")]
    [InlineData(2, 900, "3 น็อก")]
    [InlineData(3, 900, "")]
    [InlineData(4, 900, "3 ไพ่พิเศษ")]
    [InlineData(99, 900, "")]
    public void Each_end_has_its_signs_and_the_amounts_follow(int state, long won, string signs)
    {
        var table = Dealt();
        Game.ClearResult();
        table.TablePlayerDiscard(Own, [24, 25], 0);
        // Besides moving 1,000 at once, this claim is what lets state 1 name seat 2 as the one who
        // was robbed.
        table.TablePlayerShowLai(3, Own, 1_000);
        Assert.Equal(["2 -1,000", "3 +1,000"], Results);
        Loop.Pass(2.1);
        Assert.Empty(Results);

        // The rows of the three real seats add up to 0. With won = 900 seat 1 gets -400; with -900
        // it gets 1,400 and is the winner, though seat 3 is still passed to TableGameEnd. Seat 77
        // does not exist and has to be passed over.
        Game.RewardInfo[] rows = [new() { Seat = 3, Chip = won }, new() { Seat = 1, Chip = 500 - won }, new() { Seat = Own, Chip = -500 }, new() { Seat = 77, Chip = 5 }];
        table.TableGameEnd(new() { [3] = new() { Cards = [] }, [Own] = new() { Cards = [2, 8, 15] } }, [.. rows.OrderByDescending(static row => row.Chip)], 3, state);
        Assert.Equal([won > 0 ? 3 : 1], Enumerable.Range(0, 5).Where(static seat => Scene.Find($"Slot{seat + 1}")!.FindBelow("Winner") is not null));
        // -1,500 is the claim of 1,000 and the lost 500, counted as one game. The signs are there
        // at once, the amounts are not.
        Assert.Equal((signs, 0, -1_500L, 1L), (Signs, Results.Length, Game.GetTempChip(), Game.GetResultGames()));
        Loop.Pass(3.1);
        Assert.Equal([$"1 {500 - won:+#,0;-#,0}", "2 -500", $"3 {won:+0;-0}"], Results);

        table.TableNewGame(3, 0, []);
        Assert.Equal((0, 0, 0), (Marks.Sum(static marks => marks.Children.Count), Scene.Find("Thrown")!.Children.Count, CardsAt(Own)));
    }

    [Fact]
    public void Without_a_claim_nobody_was_robbed()
    {
        var table = Dealt();
        table.TableGameEnd(new() { [3] = new(), [1] = new() }, [new() { Seat = 3, Chip = 900 }], 3, 1);
        Assert.Equal("3 ดูด", Signs);
        table.TableGameEnd([], [new() { Seat = 3, Chip = 900 }], -1, 0);
        Assert.Equal("3 ดูด", Signs);
    }

    [Fact]
    public void Who_stands_up_in_the_middle_of_a_game_has_lost_his_stake()
    {
        var table = Dealt();
        Game.ClearResult();
        table.UpdateTablePlayerStatus(Own, GamePlayer.GamePlayerStatus.FOLD);
        table.RecvStand(Own);
        Assert.Equal((-500L, 1L), (Game.GetTempChip(), Game.GetResultGames()));
    }

    [Fact]
    public void The_account_of_a_game_holds_the_stake_of_who_has_left()
    {
        var table = Dealt();
        table.UpdateTablePlayerStatus(1, GamePlayer.GamePlayerStatus.FOLD);
        table.RecvStand(1);
        // Seat 1 is neither at the table nor in the rows, so his -500 must come from what was kept
        // of his stake.
        table.TableGameEnd([], [new() { Seat = 3, Chip = 900 }], 3, 0);
        var lines = table.Model!.LastGameList[0];
        Assert.Equal((-500, 900), (lines[1].MoneySave + lines[1].MoneyK, lines[3].MoneySave + lines[3].MoneyK));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2.8)]
    [InlineData(3.5)]
    public void Who_sits_down_in_the_winners_seat_has_not_won(double after)
    {
        var table = Dealt();
        table.RecvStand(Own);
        table.TableGameEnd([], [new() { Seat = 3, Chip = 900 }, new() { Seat = 1, Chip = -900 }], 3, 0);
        // After 3.5 seconds the amounts are already out. What is shown for seat 3 has to go with
        // the winner, and what is still due must not land on the newcomer.
        Loop.Pass(after);
        table.RecvStand(3);
        var me = TableTrials.Player(Own);
        me.Status = GamePlayer.GamePlayerStatus.WAIT;
        table.RecvSit(3, me);
        Loop.Pass(3);
        Assert.Equal(("", null), (Signs, Scene.Find("Slot4")!.FindBelow("Aside")));
        Assert.Equal(["1 -900"], Results);
    }

    [Fact]
    public void One_button_sits_down_on_any_seat()
    {
        KangTrials.Enter([0, 1, 4]);
        Sent();
        Click("Sit");
        Assert.Equal("80:00000000000000000001", Sent());
        Scene.Find<SceneGameKang>()!.RecvSit(Own, TableTrials.Player(Own));
        Assert.Null(Scene.Find("Sit"));
    }

    [Fact]
    public void Others_stay_in_sight_when_the_ring_turns_back()
    {
        var table = KangTrials.Enter([0, 1]);
        var me = TableTrials.Player(Own);
        table.RecvSit(4, me);
        Loop.Pass(1);
        table.RecvStand(4);
        Loop.Pass(1);
        Assert.Equal([0, 1], Enumerable.Range(0, 5).Where(static seat => Scene.Find($"Slot{seat + 1}") is { Shown: true }));
    }
}
