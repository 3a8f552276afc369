/*
 * Plays rounds of Pokdeng by calling the table's methods as the server's messages would, letting
 * time pass, and reading cards, scores, clocks and buttons back from the scene by node name. Bet
 * tests start from Asked, which leaves the bet question open; card tests mostly start from
 * PokdengTrials.Enter or Deal. The lengths of time matter: cards, chips and results arrive one
 * after another, and many checks fall between two such steps. Changing the pace of an animation
 * therefore means going through the waits here.
 */
using System.Numerics;
using Velmora.Client;
using Velmora.Engine;
using Velmora.Trials;

namespace Velmora.Tests;

/// <summary>The Pokdeng table as the player sees it. The own seat is 2, the stake 100, the largest bet 1,000.</summary>
public class PokdengTests : OpenTableTest
{
    const int King = TablePokdeng.KingsSeat;

    /// <summary>
    /// Null when the panel is not in the scene, which the tests read as closed.
    /// </summary>
    static UIBetCmd? BetPanel => Scene.Find<UIBetCmd>();
    /// <summary>
    /// Names the buttons that can be pressed, in the order of the panel's children and with a space
    /// between them. A disabled button is left out like a hidden one, and a missing panel gives an
    /// empty string.
    /// </summary>
    static string Buttons(string panel) => string.Join(' ', Scene.Find(panel)?.Children.Where(static button => button.Shown && button.GetBelow<Button>() is { Enabled: true }).Select(static button => button.Name) ?? []);
    /// <summary>
    /// Seats count from 0 and their nodes from Slot1, so seat 2 is Slot3.
    /// </summary>
    static int CardsAt(int seat) => Cards($"Slot{seat + 1}");
    /// <summary>
    /// Counts the cards shown, whether face up or face down; a card still in flight does not count.
    /// The place itself must be in the scene.
    /// </summary>
    static int Cards(string place) => Enumerable.Range(1, 3).Count(i => Scene.Find(place)!.FindBelow("card" + i) is { Shown: true });
    /// <summary>
    /// Null as long as no result is on show, which keeps "nothing yet" apart from a result of +0.
    /// </summary>
    static string? Result(int seat) => Scene.Find($"Slot{seat + 1}")!.FindBelow("result")?.Get<Label>()!.Text;
    static string ScoreAt(int seat) => Scene.Find($"Slot{seat + 1}")!.FindBelow("Score") is { Shown: true } score ? score.GetBelow<Label>()!.Text : "";
    static bool HasClock(int seat) => Scene.Find($"Slot{seat + 1}")!.FindBelow("Seconds")!.Shown;

    /// <summary>
    /// Begins a round in which the own player has been asked for his bet. The chips are set before
    /// the question, so the panel opens with them, and the record of packets is emptied at the end.
    /// </summary>
    SceneGamePokdeng Asked(long chip = 12_400)
    {
        var table = PokdengTrials.Begin(PokdengTrials.Enter([0, 1, Own, 5]));
        table.UpdateTablePlayerChip(Own, chip);
        AskForBet(table);
        Sent();
        return table;
    }

    /// <summary>
    /// Half a second passes after the question, so that callers find the panel ready for a click.
    /// Turn lets no time pass; its callers do that themselves where they need it.
    /// </summary>
    static void AskForBet(SceneGamePokdeng table)
    {
        table.TableBetTurn(new() { Seat = Own, Wait_t = 12 });
        Loop.Pass(0.5);
    }

    static void Turn(SceneGamePokdeng table, int seat) => table.TableChangeTurn(new() { Seat = seat, Wait_t = 12 });

    [Fact]
    public void Bets_by_every_control()
    {
        var table = Asked();
        // In the first round there is no earlier bet to repeat or double, so Raise stands alone.
        Assert.Equal((true, "Raise"), (HasClock(Own), Buttons("CanvasBetCmd")));
        Click("Raise");
        // The first click on Raise opens the slider at the stake of 100 and sends nothing; the
        // second one sends.
        Assert.Equal(("", true, 100L), (Sent(), BetPanel!.UIRaise.Active, BetPanel.Raise));
        // The quick amounts divide the way from 100 to 1,000, which is 900 long: 100 plus 10, 25,
        // 33, 50 and 75 percent of it gives 190, 325, 397, 550 and 775.
        Assert.Equal(["190", "325", "397", "550", "775"], Enumerable.Range(1, 5).Select(static i => BetPanel!.UIRaise.Find("Quick" + i)!.GetBelow<Label>()!.Text));
        Click("Plus");
        Click("Plus");
        Click("Minus");
        // Two steps up and one down leave one step of 100 above the stake.
        Assert.Equal(200, BetPanel.Raise);
        // A second question changes nothing.
        table.TableBetTurn(new() { Seat = Own, Wait_t = 12 });
        Click("Raise");
        // The bet closes the panel and stops the clock without waiting for the server.
        Assert.Equal((PlayOf(1, 200), null, false), (Sent(), BetPanel, HasClock(Own)));

        AskForBet(table);
        Assert.Equal("Raise Same Double", Buttons("CanvasBetCmd"));
        Click("Double");
        AskForBet(table);
        Click("Same");
        AskForBet(table);
        Click("Raise");
        Click(BetPanel.UIRaise.Find("Quick5")!);
        AskForBet(table);
        Click("Double");
        // Each bet builds on the one before: 200 doubled is 400, the same again is 400, the fifth
        // quick amount sends 775 with a single click, and its double, 1,550, is cut to the largest
        // bet of 1,000.
        Assert.Equal($"{PlayOf(1, 400)} {PlayOf(1, 400)} {PlayOf(1, 775)} {PlayOf(1, 1_000)}", Sent());
    }

    [Theory]
    [InlineData(600, 1, 600, true)]
    [InlineData(12_400, 1, 1_000, false)]
    [InlineData(100, 1, 100, false)]
    [InlineData(60, 0, 100, false)]
    public void Nobody_bets_more_than_he_may(long chip, float slider, long bet, bool all)
    {
        Asked(chip);
        Click("Raise");
        // With 100 chips the lowest and the highest bet are the same, so there is no way for the
        // slider to go and it is left alone.
        if (slider > 0 && chip != 100)
            BetPanel!.Slider.Value = slider;
        // The upper end is the smaller of his chips and 1,000. With 600 the top is all he has and
        // the sign for it shows; with 12,400 the table's limit holds and the sign stays away.
        Assert.Equal((bet, all), (BetPanel!.Raise, Scene.Find("AllIn") is { Shown: true }));
        Click("Raise");
        Assert.Equal(PlayOf(1, bet), Sent());
    }

    [Fact]
    public void An_amount_that_is_being_chosen_stays_when_others_leave()
    {
        var table = Asked();
        Click("Raise");
        BetPanel!.Slider.Value = 0.38f;
        Assert.Equal(441, BetPanel.Raise);
        // Each departure changes the table while the slider is open. A panel that set itself up
        // anew would fall back from 441 to the stake.
        foreach (var seat in new[] { 0, 1, 5 })
            table.RecvStand(seat);
        Assert.Equal(441, BetPanel.Raise);
    }

    [Fact]
    public void The_panel_goes_with_the_seat_the_deal_and_the_game()
    {
        var table = Asked();
        // The deal, a new game and the loss of the seat must each close the panel by themselves,
        // so the question is put again before each of them.
        table.TableDealCard();
        Assert.Equal((null, false), (BetPanel, HasClock(Own)));
        AskForBet(table);
        table.TableNewGame(King, 0, []);
        Assert.Null(BetPanel);
        AskForBet(table);
        table.RecvStand(Own);
        Assert.Null(BetPanel);
        // He no longer has the seat, so a question to it must not bring the panel back.
        AskForBet(table);
        Assert.Null(BetPanel);
    }

    [Fact]
    public void Two_cards_are_squeezed_and_a_third_one_comes_when_it_has_landed()
    {
        Storage.GetInstance().LoonCard = true;
        var table = Asked();
        Storage.GetInstance().LoonCard = true;
        table.TableDealCard();
        Hand(5, 10, 5);
        Loop.Pass(1.4 + 0.5);
        // Looks between two landings: the dealer has one card so far. Half a second later everyone
        // has two and the window for squeezing opens.
        Assert.Equal(1, Cards("DealerCard"));
        Loop.Pass(0.5);
        Assert.Equal((2, 2, 2, true), (CardsAt(Own), CardsAt(0), Cards("DealerCard"), Popups.Here!.IsOpen("CanvasLoonCard")));
        // No score may show while his cards are hidden, as it would give them away.
        Assert.Equal("", ScoreAt(Own));
        var slider = Scene.Find<UICardSlider>()!;
        // Pressing and releasing a card opens it. Both have to be opened before the window closes
        // and the score appears.
        foreach (var slot in new[] { 0, 1 })
        {
            slider.OnMousePress(slot);
            slider.OnMouseRelease();
        }
        Loop.Pass(1.5);
        Assert.Equal(("5 แต้ม", false), (ScoreAt(Own), Popups.Here.IsOpen("CanvasLoonCard")));

        Turn(table, Own);
        Assert.Equal("Stay Hit", Buttons("CanvasPlayCmd"));
        Loop.Pass(0.5);
        Click("Hit");
        Assert.Equal(PlayOf(2), Sent());
        table.TablePlayerHit(Own);
        Hand(13, 10, 5, 9);
        // The server has already given the third card, but it is still flying and must not be
        // counted before it lands.
        Assert.Equal(2, CardsAt(Own));
        Loop.Pass(0.8);
        // The window comes back for the new card alone: the first two stay open, so one is hidden.
        Assert.Equal((3, true, 1), (CardsAt(Own), Popups.Here.IsOpen("CanvasLoonCard"), slider.HideCount));

        // The end opens what is left.
        table.TableGameEnd([], []);
        Loop.Pass(1);
        Assert.Equal("ตอง 5 เด้ง", ScoreAt(Own));

        // Stands in for the server's message about the own cards. The first hand of a round starts
        // with three closed marks; a later one keeps the marks, so opened cards stay open.
        // TableCardCount still holds the old number when this is decided, so it has to be set
        // afterwards.
        void Hand(int type, params int[] cards)
        {
            table.GamePlayerData!.CardShowBackup = table.TableCardCount == 0 ? new bool[3] : table.GamePlayerData.CardShowBackup;
            table.SetPlayerDataCard(new() { Cards = [.. cards], CardType = type });
            table.TableCardCount = cards.Length;
            table.ConsoleShowCard(table.GamePlayerData.Cards!);
        }
    }

    /// <summary>In long frames the cards fly for longer than the server thinks.</summary>
    [Fact]
    public void What_has_been_opened_stays_open_though_its_cards_have_not_all_landed()
    {
        var table = PokdengTrials.Deal(PokdengTrials.Enter([0, 1, Own, 5]));
        Loop.Pass(4 + 1.8);
        // Just one of two cards has landed at each seat, so the hands are shown in the middle of
        // the deal.
        Assert.Equal((1, 1), (CardsAt(0), CardsAt(Own)));
        var eight = new Game.CardInfo { Cards = [28, 48], CardType = 14 };
        table.TablePlayerShowCard(0, eight);
        table.TablePlayerShowCard(Own, eight);
        Loop.Pass(2);
        // Seat 1 showed nothing and must stay closed, although its cards land in the same time.
        Assert.Equal((true, false, true), (IsOpen("Slot1"), IsOpen("Slot2"), IsOpen("Slot3")));

        PokdengTrials.Deal(table);
        Loop.Pass(4 + 1.2);
        // The same again with the end of the game as the event that opens the cards, now for the
        // house as well.
        table.TableGameEnd(new() { [0] = eight, [King] = eight }, []);
        Loop.Pass(2);
        Assert.Equal((true, true), (IsOpen("Slot1"), IsOpen("DealerCard")));

        // Compares the first two pictures, in order, with the faces of the hand; a card still
        // showing its back makes it false.
        bool IsOpen(string place) => eight.Cards.Select(Helper.LoadCard).SequenceEqual(new[] { "card1", "card2" }.Select(card => Scene.Find(place)!.FindBelow(card)!.Get<Picture>()!.Sprite));
    }

    [Fact]
    public void A_choice_made_ahead_is_played_after_a_second()
    {
        var table = PokdengTrials.Deal(PokdengTrials.Enter([0, 1, Own, 5]));
        Loop.Pass(9);
        Sent();
        Turn(table, 0);
        Loop.Pass(0.5);
        Click("AutoHit");
        // The later choice replaces the earlier one, so what is played below is 3 for staying and
        // not 2 for a hit.
        Click("AutoStay");
        // The choice was made during the turn of seat 0 and has to outlast that of seat 1.
        Turn(table, 1);
        Turn(table, Own);
        // When his turn comes the choice stands, so he gets no buttons, and nothing is sent until
        // the second is over.
        Assert.Equal(("", "", ""), (Buttons("CanvasPlayAuto"), Buttons("CanvasPlayCmd"), Sent()));
        Loop.Pass(1.1);
        Assert.Equal(PlayOf(3), Sent());
        Turn(table, 5);
        Assert.Equal(("", ""), (Buttons("CanvasPlayAuto"), Buttons("CanvasPlayCmd")));

        // Who stays hears nothing of it; the house has no turn of its own.
        Turn(table, Own);
        Loop.Pass(0.5);
        Click("Stay");
        // His clock runs on after he stays, until the house takes a card.
        Assert.Equal((PlayOf(3), "", true), (Sent(), Buttons("CanvasPlayCmd"), HasClock(Own)));
        table.TablePlayerHit(King);
        Assert.False(HasClock(Own));

        // Eight and nine are shown at once, and have no turn.
        table.GamePlayerData!.Cards = new() { Cards = [13, 17], CardType = 15 };
        table.TablePlayerShowCard(Own, table.GamePlayerData.Cards);
        Turn(table, 0);
        Assert.Equal("", Buttons("CanvasPlayAuto"));
    }

    [Fact]
    public void The_bank_collects_and_pays_and_the_visit_counts_it()
    {
        using var device = new CountingDevice();
        var table = PokdengTrials.Deal(PokdengTrials.Enter([0, 1, Own, 5]));
        Loop.Pass(9);
        Game.ClearResult();
        // Seat 77 does not exist at this table. It appears in both lists to show that an unknown
        // seat is passed over and does not upset the rest.
        table.TableGameEnd(
            new() { [0] = new() { Cards = [28, 48], CardType = 14 }, [Own] = new() { Cards = [10, 5], CardType = 5 }, [King] = new() { Cards = [51, 21], CardType = 6 }, [77] = new() { Cards = [99], CardType = 99 } },
            [new() { Seat = 0, Chip = 950 }, new() { Seat = 1, Chip = 0 }, new() { Seat = Own, Chip = -1_000 }, new() { Seat = 77, Chip = 5 }]);
        // The visit counts the loss and the game at once, before any chip has moved on the screen.
        Assert.Equal((-1_000L, 1L), (Game.GetTempChip(), Game.GetResultGames()));
        Loop.Pass(1.9);
        // The bets go in two steps. At 1.9 seconds all three still lie there, at 2.9 the loser's
        // has been collected, and at 3.8 those of the winner and of seat 1, which came out even,
        // are gone too. The results follow about a second later.
        Assert.Equal([true, true, true], Lie());
        Assert.Equal("6 แต้ม", Scene.Find("DealerCard")!.FindBelow("Score")!.GetBelow<Label>()!.Text);
        Loop.Pass(1);
        Assert.Equal([true, true, false], Lie());
        Loop.Pass(0.9);
        Assert.Equal([false, false, false], Lie());
        Assert.Null(Result(Own));
        Loop.Pass(1.1);
        Assert.Equal(["+950", "+0", "-1,000"], new[] { 0, 1, Own }.Select(Result));
        // Seat 0 won, but the own seat lost, so the device must not have counted a win.
        Assert.Equal(0, device.Count("seat_won"));
        Assert.Equal(-1_000, table.Model!.LastGameList[0][Own].MoneyK);
        table.TableNewGame(King, 0, []);
        Assert.Equal((null, 0, 0), (Result(Own), CardsAt(Own), Cards("DealerCard")));

        // Relies on the bets lying below the table in the order of the seats, so that the seat
        // serves as the index.
        static bool[] Lie() => [.. new[] { 0, 1, Own }.Select(static seat => Scene.Find("Below")!.Children.Where(static n => n.Name == "Bet").ElementAt(seat).Active)];
    }

    [Fact]
    public void Who_sits_down_in_the_winners_seat_has_not_won()
    {
        var table = PokdengTrials.Deal(PokdengTrials.Enter([0, 1, Own]));
        Loop.Pass(9);
        // The own player gives up his seat first, so that he can take the winner's later.
        table.RecvStand(Own);
        table.TableGameEnd([], [new() { Seat = 0, Chip = 950 }, new() { Seat = 1, Chip = -100 }]);
        Loop.Pass(1);
        table.RecvStand(0);
        var me = TableTrials.Player(Own);
        me.Status = GamePlayer.GamePlayerStatus.WAIT;
        // He sits down while the round is still being settled. The +950 belongs to the man who
        // left and must not appear over the newcomer, while seat 1 still gets its -100.
        table.RecvSit(0, me);
        Loop.Pass(5);
        Assert.Equal([null, "-100"], new[] { 0, 1 }.Select(Result));
    }

    [Fact]
    public void Who_waits_for_the_bank_is_not_offered_it_again()
    {
        var table = PokdengTrials.Enter([0, 1, Own, 5]);
        Popups.Here!.Open("CanvasKingList");
        table.AddKingList(false, [Own]);
        table.TableNewGame(King, 0, []);
        Assert.False(Offered());
        table.AddKingList(false, []);
        table.TableNewGame(King, 0, []);
        Assert.True(Offered());

        // A short wait lets the open window take in the new list before it is asked.
        static bool Offered()
        {
            Loop.Pass(0.1);
            return Scene.Find<UIKing>()!.Allowed;
        }
    }

    [Fact]
    public void The_open_list_of_kings_follows_everybodys_chips()
    {
        var table = PokdengTrials.Enter([0, Own, 5]);
        // The flag says whether the first entry is the king himself. With false, seat 5 is merely
        // the first to wait; with true, the king heads the list and seat 5 moves to the second
        // row, still as number 1.
        table.AddKingList(false, [5]);
        Popups.Here!.Open("CanvasKingList");
        Assert.Equal((null, "1"), (Row(0, "KingPosition"), Row(0, "Waits/Number")));
        Assert.Contains("10,000", Info());
        table.RecvSit(King, new());
        table.AddKingList(true, [King, 5]);
        Assert.Equal(("เจ้ามือ", "1"), (Row(0, "KingPosition"), Row(1, "Waits/Number")));
        table.UpdateTablePlayerChip(King, 77_000);
        table.UpdateTablePlayerChip(5, 66_000);
        table.UpdateTablePlayerChip(Own, 40_000);
        Assert.Equal(("77,000", "66,000"), (Money(0), Money(1)));
        // What he would bring to the table to have one chip more than the king.
        GameNetwork.GetRemote()!.DoUserUpdateChip(37_000);
        // To pass the king's 77,000 he needs 77,001, and 40,000 are at the table, so 37,001 are
        // missing. With 37,000 in the account the sum must not be offered; with one more it is.
        Assert.DoesNotContain("37,001", Info());
        GameNetwork.GetRemote()!.DoUserUpdateChip(37_001);
        Assert.Contains("77,000", Info());
        Assert.Contains("37,001", Info());

        static string? Row(int row, string part) => Scene.Find($"CanvasKingList/Window/Challenger{row}/{part}")?.GetBelow<Label>()?.Text;
        static string Money(int row) => Scene.Find($"CanvasKingList/Window/Challenger{row}/Money")!.Get<Label>()!.Text;
        static string Info() => Scene.Find("CanvasKingList/Window/Info")!.Get<Label>()!.Text;
    }

    /// <param name="landed">Of his cards, when he goes.</param>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_king_deals_and_his_cards_stay_when_he_goes(int landed)
    {
        var table = PokdengTrials.Enter([0, 1, 5]);
        table.RecvSit(King, TableTrials.Player(Own));
        table.AddKingList(true, [King]);
        Loop.Pass(1);
        // When a player holds the bank the dealer moves aside to -80; once he has gone the dealer
        // returns to 0.
        Assert.Equal((-80, true), (MathF.Round(Scene.Find("CanvasMain/TableControl/Dealer")!.X), Scene.Find("Slot10")!.FindBelow("King") is { Shown: true }));
        PokdengTrials.Deal(table);
        // Goes in small steps to catch the moment at which the wanted number has landed. It gives
        // up after 90 steps, and the next check then fails.
        for (var wait = 0; wait < 90 && CardsAt(King) < landed; wait++)
            Loop.Pass(0.1);
        Assert.Equal((landed, 0), (CardsAt(King), Cards("DealerCard")));
        table.RecvStand(King);
        Loop.Pass(2);
        // Whether one card or both had landed, two must end up in the house's place.
        Assert.Equal((2, 0), (Cards("DealerCard"), MathF.Round(Scene.Find("CanvasMain/TableControl/Dealer")!.X)));
        Assert.Null(Scene.Find("Slot10"));
    }

    [Fact]
    public void Who_comes_in_the_middle_sees_as_many_backs_as_there_are()
    {
        var table = PokdengTrials.Enter([0, 1, Own, 5]);
        // Until the server tells how many cards there are, the newcomer sees three backs.
        Assert.Equal(3, CardsAt(0));
        // Half of a card's diagonal, from which the check below makes all four corners. Any of
        // them may be the lowest when a card is tilted, and the lowest must stay above the upper
        // edge of the name.
        var (seat, half) = (Scene.Find("Slot1")!, new Vector2(UIHand.Width, UIHand.Height) / 2);
        var name = seat.FindBelow("Plate")!.Find("Name")!;
        Assert.All(["card1", "card2", "card3"], card => Assert.All([-half, half, half * new Vector2(-1, 1), half * new Vector2(1, -1)],
            corner => Assert.True(seat.FindBelow(card)!.ToScreen(corner).Y > name.ToScreen(new(0, name.Height / 2)).Y, $"{card} lies on the name")));
        // Gives the number of cards by seat. Seat 1 is not named and goes to none, and 77 is no
        // seat and is passed over. An empty list further down clears everything and also says that
        // no game is running.
        table.UpdateTableData(new() { [0] = 2, [Own] = 3, [King] = 2, [77] = 2 });
        Assert.Equal((2, 0, 3, 2, true), (CardsAt(0), CardsAt(1), CardsAt(Own), Cards("DealerCard"), table.Model!._GameStart));
        table.UpdateTableData([]);
        Assert.Equal((0, 0, 0, false), (CardsAt(0), CardsAt(Own), Cards("DealerCard"), table.Model!._GameStart));
    }

    [Fact]
    public void A_place_that_only_the_server_holds_is_free()
    {
        var table = PokdengTrials.Enter([0, 1]);
        // The seat is filled under a name that marks it as held by the server; the table must
        // still treat it as empty and deal it no cards.
        table.RecvSit(3, new() { UserID = 5, UserName = "bot_auto" });
        Assert.Equal((0, true), (CardsAt(3), table.Model!.IsSeatEmpty(3)));
    }
}
