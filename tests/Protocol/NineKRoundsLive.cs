/*
 * Runs the client's NineK table against a room of the local server and checks that both hold the
 * same. The base class LiveTableTest drives the game and is given the parts that are special to
 * NineK: whose turn it is, how to play, and what to compare. Tests first Join a room in the middle
 * of a round, then open the table, cut the line or leave through the base's helpers. Compare sets
 * the server's seats beside both the client's model and what its scene shows.
 */
using Velmora.Client;
using Velmora.Engine;
using Server = Velmora.LocalServer;

namespace Velmora.Tests;

/// <summary>NineK at a table of the local server.</summary>
public sealed class NineKRoundsLive() : LiveTableTest<SceneGameNineK, Server.NineK>(Game.PlayGame.NINEK, "Game", SceneGameNineK.Template)
{
    /// <summary>In games of which this table knows nothing.</summary>
    long _wonBefore;

    static TableNineK Model => TableScene.Model!;

    protected override Server.Seat? TurnOf(Server.NineK room) => room.Turn;
    protected override string StateOf(Server.NineK room) => $"{room.Pot} {string.Join(' ', room.Seated.Select(static s => (s.Number, s.Chip, s.Bet, s.Status, s.Cards.Length)))}";

    /// <summary>
    /// Wants a round under way: someone on turn with this many cards, and a bet on the table.
    /// Without a turn the count is null and equals no number.
    /// </summary>
    void Join(int mode, int cards = 3) => Join(Server.PlayGame.NINEK, mode, room => room.Turn?.Cards.Length == cards && room.Seated.Any(static seat => seat.Bet > 0));

    /// <summary>
    /// The table's cost is paid by taking part, so a bet starts above it.
    /// </summary>
    protected override bool HasBet(Server.Seat own) => own.Paid > Room.Table.Cost;

    protected override void Came()
    {
        // Taken before the base goes on, so that games won or lost from here on are in the
        // difference.
        _wonBefore = Account.Won;
        base.Came();
    }

    protected override void Play()
    {
        // Checks first, so that a free turn costs nothing. If there is a bet to meet, the check
        // does not count and the call does.
        Model.SendCheck();
        Model.SendCall();
    }

    protected override void Compare(Server.Seat turn)
    {
        CompareSeats(turn);
        Assert.Equal(Room.Dealer, Model.Data.Dealer);
        foreach (var seat in Room.Seated)
            Assert.Equal(seat.Bet, Model.Data.PlayerK[seat.Number]);
        // The highest bet of the seats is what the others have to meet.
        Assert.Equal(Room.Seated.Max(static seat => seat.Bet), Model.CurRaise);
        Assert.Equal(Room.Pot, Model.Data.AllChipOnTable);
        Assert.Equal($"{Model.Data.AllChipOnTable:n0}", Scene.Find("Total")!.Find("Text")!.Get<Label>()!.Text);
        // Compares the texts in order, so the chips must stand in the order of the seats and a
        // seat without a bet must show none.
        Assert.Equal(Model.Data.PlayerK.Where(static bet => bet > 0).Select(Helper.ChipText),
            Scene.FindAll<UIChip>().Where(static chip => chip.Node.Parent!.Name == "Bet").Select(static chip => chip.Text));
        Assert.Equal(Model.Data.PlayerK.Count(static bet => bet > 0), Scene.Find("Below")!.Children.Count(static node => node is { Name: "Bet", Shown: true } && node.Find("img")!.Children.Count > 0));
        // While the account only watches, there is no own stake or hand to compare.
        if (Room.Seated.FirstOrDefault(seat => seat.Player == Account) is not { } own)
            return;
        Assert.Equal(own.Status == Server.SeatStatus.PLAY ? own.Paid : 0, Model.AtStake);
        // A waiting player has no cards in this round. One who has folded still shows his, though
        // his stake is 0 and the model's hand is not compared.
        var hand = own.Status == Server.SeatStatus.WAIT ? [] : own.Cards;
        if (own.Status == Server.SeatStatus.PLAY)
            Assert.Equal(hand, TableScene.GamePlayerData!.Cards!.Cards);
        Assert.Equal(hand.Select(static card => Helper.LoadCard(card)), CardsAt(own.Number));
    }

    /// <summary>
    /// In mode 1 a turn can come with two cards, before the third is dealt; the other modes here
    /// wait for three.
    /// </summary>
    [Theory]
    [InlineData(0, 3, 0)]
    [InlineData(2, 3, 5)]
    [InlineData(1, 2, 5)]
    [InlineData(3, 3, 0)]
    public void Who_comes_in_the_middle_sees_what_the_server_sees(int mode, int cards, double loading)
    {
        Join(mode, cards);
        ComesInTheMiddle(loading, 60, 120);
        Assert.NotEmpty(Model.LastGameList);
    }

    [Theory]
    [InlineData(0, 0, 5)]
    [InlineData(0, 5, 0)]
    [InlineData(1, 0, 0)]
    public void Who_is_cut_off_returns_to_his_hand(int mode, double away, double loading)
    {
        Join(mode, mode == 0 ? 3 : 2);
        IsCutOff(away, loading, 60);
        // The client's own lines over its listed games must add up to what the account won since
        // coming. A game missed or listed twice while away would break the sum.
        Assert.Equal(Account.Won - _wonBefore, Model.LastGameList.Sum(static game => game.Values.Where(static line => line.Self == 1).Sum(static line => line.MoneySave + line.MoneyK)));
    }

    [Fact]
    public void Who_leaves_his_hand_loses_what_the_question_says()
    {
        Join(0);
        var (said, _, lost) = LeavesHisHand();
        Assert.StartsWith($"เกมยังไม่จบ ออกตอนนี้จะเสีย {lost:n0} ชิปค่ะ\n", said);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void On_a_slow_line_the_table_is_only_late(int mode)
    {
        Join(mode, mode == 0 ? 3 : 2);
        Delay = 0.3;
        Pass(5, compare: false);
        OpenTable();
        Pass(10);
        // The player sits down without delay; the slow line returns for the rounds that follow.
        Delay = 0;
        SitDown();
        Delay = 0.3;
        Pass(80);
        Assert.NotEmpty(Model.LastGameList);
        // Makes sure that the table really was compared, and often.
        Assert.True(Compared > 100);
    }

    /// <summary>Every other frame takes 1.8 s there.</summary>
    [Fact]
    public void On_an_old_computer_the_turn_ends_when_its_clock_does()
    {
        Join(0);
        OpenTable();
        SitDown();
        while (Room.Turn?.Player != Account)
            Pass(0.1, compare: false);
        // Seats count from 0, the Slot nodes from 1.
        var seconds = Scene.Find($"Slot{Room.Turn.Number + 1}")!.FindBelow("Seconds")!.GetBelow<Label>()!;
        Assert.Equal("12", seconds.Text);
        var last = "";
        // Frames alternate between 1.8 and 2 - 1.8 = 0.2 s. The label is read before each frame,
        // so last ends as the text shown just before the turn was over.
        for (var frame = 1.8; Room.Turn?.Player == Account; frame = 2 - frame)
        {
            last = seconds.Text;
            Frame(frame);
        }
        Assert.Equal("0", last);
    }
}
