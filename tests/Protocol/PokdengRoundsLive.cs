/*
 * Runs the client's Pokdeng table against a room of the local server, with LiveTableTest driving
 * the game. Play and Meanwhile press the real buttons for cards and bets and count the presses,
 * which lets a test prove that the player took part. Compare checks stakes and shown cards seat by
 * seat, including which hands must stay face down.
 */
using Velmora.Client;
using Velmora.Engine;
using Server = Velmora.LocalServer;

namespace Velmora.Tests;

/// <summary>Pokdeng at a table of the local server.</summary>
public sealed class PokdengRoundsLive() : LiveTableTest<SceneGamePokdeng, Server.Pokdeng>(Game.PlayGame.POKDENG, "GamePokdeng", SceneGamePokdeng.Template)
{
    int _bets, _turns;

    protected override Server.Seat? TurnOf(Server.Pokdeng room) => room.Turn;
    protected override string StateOf(Server.Pokdeng room) => string.Join(' ', room.Seated.Select(static s => (s.Number, s.Chip, s.Paid, s.Status, s.Cards.Length)));

    /// <summary>
    /// A seat with three cards means that someone has already drawn, so the round is well under
    /// way.
    /// </summary>
    void Join() => Join(Server.PlayGame.POKDENG, 0, static room => room.Turn is not null && room.Seated.Any(static seat => seat.Cards.Length == 3));

    protected override double Settles => 0.4;

    protected override void Play()
    {
        _turns++;
        // Odd turns take a card and even ones stay, starting with Hit, so both buttons are used.
        Press("CanvasPlayCmd", _turns % 2 == 0 ? "Stay" : "Hit");
    }

    /// <summary>The slider first, then what it says; later the same again.</summary>
    protected override void Meanwhile()
    {
        if (Scene.Find("CanvasBetCmd") is null)
            return;
        // The count is read before it grows: bets 0 and 1 use Raise, later ones Same.
        if (_bets++ > 1)
            Press("CanvasBetCmd", "Same");
        else
            Press("CanvasBetCmd", "Raise");
    }

    static void Press(string panel, string button) => Scene.Find(panel)!.Find(button)!.GetBelow<Button>()!.Click();

    protected override void Compare(Server.Seat turn)
    {
        CompareSeats(turn);
        foreach (var seat in Room.Seated)
        {
            Assert.Equal(seat.Paid, TableScene.Model!.Data.PlayerK[seat.Number]);
            if (seat.Player == Account)
                Assert.Equal(seat.Paid, TableScene.Model.AtStake);
            var cards = seat.Status == Server.SeatStatus.PLAY ? seat.Cards : [];
            // The own cards and a pok lie open; other hands must show backs, as many as the seat
            // has cards.
            var open = seat.Player == Account || Server.PokdengHand.IsPok(cards);
            Assert.Equal(cards.Select(card => Helper.LoadCard(open ? card : Helper.CardBack)), CardsAt(seat.Number));
        }
        // When no player holds the king's seat, the dealer's own cards are on show, two or three
        // of them.
        if (!Room.Seats.ContainsKey(TablePokdeng.KingsSeat))
            Assert.InRange(Enumerable.Range(1, 3).Count(static i => Scene.Find("DealerCard")!.FindBelow("card" + i)!.Shown), 2, 3);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(5, 0)]
    [InlineData(5, 0.3)]
    public void Who_comes_in_the_middle_sees_what_the_server_sees(double loading, double delay)
    {
        Join();
        ComesInTheMiddle(loading, 20, 400, delay);
        Assert.InRange(_turns, 3, 20);
        // More than four bets means that Same was used as well as Raise.
        Assert.True(_bets > 4);
    }

    [Fact]
    public void Who_is_cut_off_before_his_bet_is_asked_again()
    {
        Join();
        OpenTable();
        SitDown();
        while (Scene.Find("CanvasBetCmd") is null)
            Pass(0.1, compare: false);
        CutOff(2);
        // No comparing here, because the table is not open again yet.
        Pass(3, compare: false);
        OpenTable();
        Assert.NotNull(Scene.Find("CanvasBetCmd"));
        // The countdown must not start afresh after the break; changing CutOff(2) or Pass(3)
        // changes the expected 7.
        Assert.Equal("7", Scene.Find($"Slot{TableScene.GetTablePlayerSeat() + 1}")!.FindBelow("Seconds")!.GetBelow<Label>()!.Text);
        Pass(60);
        Assert.True(_bets > 0);
    }

    [Theory]
    [InlineData(0, 5)]
    [InlineData(5, 0)]
    [InlineData(12, 3)]
    public void Who_is_cut_off_returns_to_his_hand(double away, double loading)
    {
        Join();
        IsCutOff(away, loading, 100);
    }

    [Fact]
    public void Who_leaves_his_hand_loses_his_bet_as_the_question_says_or_more()
    {
        Join();
        var (said, bet, lost) = LeavesHisHand();
        Assert.StartsWith($"เกมยังไม่จบ ออกตอนนี้จะเสีย {bet:n0} ชิป\nหรือมากกว่านั้นตามไพ่เจ้ามือค่ะ\n", said);
        // The dealer's hand can multiply the loss: a bet of 100 may cost from 100 to 500.
        Assert.InRange(lost, bet, 5 * bet);
    }
}
