/*
 * Plays Kang against the local server and compares the server's room with the client's model and
 * screen. The base class drives it: Pass moves both ends on by tenths of a second, calls Compare
 * once a turn has been still for long enough, and then Play if the turn is the player's own. Each
 * test first joins a game that is under way.
 */
using Velmora.Client;
using Velmora.Engine;
using Server = Velmora.LocalServer;

namespace Velmora.Tests;

/// <summary>Kang at a table of the local server.</summary>
public sealed class KangRoundsLive() : LiveTableTest<SceneGameKang, Server.Kang>(Game.PlayGame.KANG, "GameKang", SceneGameKang.Template)
{
    /// <summary>
    /// Lets a test show that the player really had turns, and did not just watch.
    /// </summary>
    int _played;

    protected override Server.Seat? TurnOf(Server.Kang room) => room.Turn;
    /// <summary>
    /// Pass starts its count of still time again whenever this text changes.
    /// </summary>
    protected override string StateOf(Server.Kang room) => string.Join(' ', room.Seated.Select(static s => (s.Number, s.Chip, s.Status, s.Cards.Length)));

    void Join() => Join(Server.PlayGame.KANG, 0, static room => room.Turn is not null && room.Seated.Any(static seat => seat.Cards.Length < 5));

    /// <summary>By the buttons that are there, the claim first.</summary>
    protected override void Play()
    {
        _played++;
        // The first button shown is clicked and ends the move, so with both Lai and Draw there,
        // Lai is taken.
        foreach (var name in new[] { "Lai", "Discard", "Draw" })
            if (Scene.Find("CanvasPlayCmd")!.Find(name) is { Shown: true } button)
            {
                button.GetBelow<Button>()!.Click();
                return;
            }
    }

    protected override void Compare(Server.Seat turn)
    {
        CompareSeats(turn);
        Assert.Equal((Room.Dealer, true), (TableScene.Model!.Data.Dealer, Scene.Find("DealerSign") is { Shown: true }));
        var thrown = Scene.Find("Thrown")!.Children;
        // Groups and the cards within them must match in order too.
        Assert.Equal(Room.Heap.Select(static laid => laid.Cards.Select(static card => Helper.LoadCard(card))), thrown.Select(static group => group.Children.Select(static card => card.Get<Picture>()!.Sprite)));
        Assert.Equal(TableScene.Model!.Lai.card > 0 ? 1 : 0, thrown.Count(static group => group.FindBelow("Halo") is not null));
        foreach (var seat in Room.Seated)
        {
            // Who is not playing must show no cards, even if the server's seat still holds some.
            var cards = seat.Status == Server.SeatStatus.PLAY ? seat.Cards : [];
            Assert.Equal(cards.Select(card => Helper.LoadCard(seat.Player == Account ? card : Helper.CardBack)), CardsAt(seat.Number));
            // With a cost of 500 and 300 chips left, 300 are at stake.
            if (seat.Player == Account)
                Assert.Equal(seat.Status == Server.SeatStatus.PLAY ? Math.Min(Room.Table.Cost, seat.Chip) : 0, TableScene.Model!.AtStake);
        }
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(5, 0)]
    [InlineData(5, 0.3)]
    public void Who_comes_in_the_middle_sees_what_the_server_sees(double loading, double delay)
    {
        Join();
        ComesInTheMiddle(loading, 20, 240, delay);
        Assert.True(_played > 5);
    }

    [Theory]
    [InlineData(0, 5)]
    [InlineData(5, 0)]
    public void Who_is_cut_off_returns_to_his_hand(double away, double loading)
    {
        Join();
        IsCutOff(away, loading, 60);
    }

    [Fact]
    public void Who_leaves_his_hand_loses_what_the_question_says()
    {
        Join();
        // The loss is measured from the server's account, then looked for in the question's text.
        var (said, _, lost) = LeavesHisHand();
        Assert.StartsWith($"เกมยังไม่จบ ออกตอนนี้จะเสีย {lost:n0} ชิปค่ะ\n", said);
    }
}
