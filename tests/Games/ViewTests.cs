/*
 * Plays a NineK game against the drawn table: a test seats players with Enter, opens the table,
 * feeds it server packets through Say and lets time run with Loop.Pass. It then reads the scene
 * through the small properties at the top, such as Bets, Pot and Shown. The waits add up within a
 * test, so a changed animation length can move later checks into another phase. Seats count from 0
 * in the tests, but from 1 in packets and slot names.
 */
using System.Numerics;
using Velmora.Client;
using Velmora.Engine;
using static Velmora.Client.GamePlayer.GamePlayerStatus;

namespace Velmora.Tests;

/// <summary>The drawn table, while the server tells a game.</summary>
public class ViewTests : NineKTest
{
    const string Start = "19 00 50 00 03 24 13 00 00 00 00 00 00 03 03 64 00 00 00 06 C8 00 00 00 08 64 00 00 00",
        Hand = "05 00 62 00 03 14 18 1C 0E";

    /// <summary>
    /// The seat numbers here count from one, so these are the seats 2, 5 and 7 that the
    /// parameterless Enter fills. Tests with fewer players pick the matching entries by index.
    /// </summary>
    static readonly string[] Plays = ["02 00 71 00 03 02", "02 00 71 00 06 02", "02 00 71 00 08 02"];

    /// <summary>
    /// The amount goes low byte first and only two of its bytes are filled, so 65,535 is the
    /// largest bet that fits. 300 becomes 2C 01.
    /// </summary>
    static string Bet(int seat, int chips) => $"09 00 72 00 {seat + 1:X2} {chips & 255:X2} {chips >> 8:X2} 00 00 00 00 00 00";
    static string Turn(int seat) => $"03 00 51 00 {seat + 1:X2} 00 0C";
    static string End(int winner) => $"18 00 52 00 02 03 03 14 18 1C 0E 06 03 01 32 1F 0A 01 {winner + 1:X2} 92 02 00 00 00 00 00 00 00";

    public ViewTests()
    {
        Scene.Define("Game", SceneGameNineK.Template);
        Storage.GetInstance().LoonCard = false;
    }

    /// <summary>
    /// Looked up anew at each use, so it follows the scene. It needs OpenTable first, because
    /// without a table it is null and the next access throws.
    /// </summary>
    static UIGamePlayerParent View => Scene.Find<UIGamePlayerParent>()!;
    static Node Slot(int seat) => View.Node.FindBelow($"Slot{seat + 1}")!;
    static int[] Shown(Func<Node, bool> which) => [.. Enumerable.Range(0, 9).Where(seat => which(Slot(seat)))];

    /// <summary>Texts of the bets that lie on the table.</summary>
    static string Bets => string.Join(' ', View.Below.Children.Where(n => n is { Name: "Bet", Shown: true }).Select(n => n.GetBelow<UIChip>()!.Text));
    static int Flying(string name) => View.Above.Children.Count(n => n.Name == name);
    /// <summary>
    /// Null means that the total is hidden, which the tests tell apart from a total that is shown
    /// with some text.
    /// </summary>
    static string? Pot => View.Node.FindBelow("Total") is { Shown: true } total ? total.FindBelow("Text")!.Get<Label>()!.Text : null;

    static void Enter() => Enter(9, 3, 100, new(2, Me, 5_000, WAIT), new(5, 903, 8_000, WAIT), new(7, 906, 3_000, WAIT));

    [Fact]
    public void The_ring_turns_until_the_own_seat_is_at_the_bottom()
    {
        // The own player is not among these three, so the six free seats offer their arrow and the
        // ring stands unturned, with seat 4 at the bottom.
        Enter(9, 3, 100, new(0, 1, 500), new(5, 2, 500), new(7, 3, 500));
        OpenTable();
        Assert.Equal([1, 2, 3, 4, 6, 8], Shown(slot => slot.FindBelow("arrow_sit") is { Shown: true }));
        Assert.Equal(9, Shown(slot => slot.Shown).Length);
        var bottom = Slot(4).Position;

        Sits(new(8, Me, 1_000, WAIT));
        // Once the own player sits, free seats vanish. The turn takes time: after 0.3 seconds seat
        // 8 is still on its way, and after 1.3 it has the place that seat 4 had.
        Assert.Equal([0, 5, 7, 8], Shown(slot => slot.Shown));
        Loop.Pass(0.3);
        Assert.NotEqual(bottom, Slot(8).Position);
        Loop.Pass(1);
        Assert.Equal(bottom, Slot(8).Position);

        // Seat number 9 is seat 8, the own one. When he stands up, the ring turns back and the
        // free seats return.
        Say("01 00 61 00 09");
        Loop.Pass(1.2);
        Assert.Equal(bottom, Slot(4).Position);
        Assert.Equal(9, Shown(slot => slot.Shown).Length);
    }

    [Fact]
    public void The_dealers_sign_stays_with_him_when_the_ring_turns_before_it_sets_off()
    {
        Enter(9, 3, 100, new(5, 903, 8_000, WAIT), new(7, 906, 3_000, WAIT));
        OpenTable();
        Say(Plays[1], Plays[2], Start);
        Loop.Pass(0.4);
        // The own player sits down 0.4 seconds after the start, so the ring turns while the sign
        // has yet to leave. A target worked out before the turn would be the wrong place.
        Sits(new(2, Me, 5_000, WAIT));
        Loop.Pass(3);
        var dealer = Slot(View.Model.Data.Dealer);
        // DealerPos is placed relative to its slot, so both positions are added before they are
        // compared with the sign. The small tolerance takes up float error from the movement.
        Assert.Equal(0, Vector2.Distance(dealer.Position + dealer.Find("DealerPos")!.Position, View.Node.Find("DealerSign")!.Position), 0.01f);
    }

    [Fact]
    public void A_room_for_five_has_five_seats()
    {
        Enter(5, 3, 100, new(0, 1, 500), new Seated(2, 2, 500));
        OpenTable();
        // Five seats use every second slot of the ring for nine, so the seat numbers stay even and
        // do not run from 0 to 4.
        Assert.Equal([0, 2, 4, 6, 8], Shown(slot => slot.Shown));
    }

    [Fact]
    public void Antes_cards_and_bets_come_one_after_another()
    {
        Enter();
        OpenTable();
        Say([.. Plays, Start, Hand]);
        // The phases follow each other on one clock: antes lie there at 2.6 seconds, are gone at
        // 3.6 with no pot yet, make the pot of 400 at 4.6 while cards fly, and at 6.0 the hands
        // are complete.
        Loop.Pass(2.6);
        Assert.Equal("100 200 100", Bets);
        Loop.Pass(1);
        Assert.Equal(("", null), (Bets, Pot));
        Loop.Pass(1);
        Assert.Equal(("", "400"), (Bets, Pot));
        Assert.Equal(2, Flying("CardDeal"));
        Loop.Pass(1.4);
        Assert.Equal([2, 5, 7], Shown(slot => slot.FindBelow("card3") is { Shown: true }));
        Assert.True(Model._GameStart);
        Assert.Equal(0, Flying("CardDeal"));

        Say(Bet(5, 200), Turn(7));
        Assert.Equal([7], Shown(static slot => slot.FindBelow("Frame")?.Get<Picture>()!.Sprite == Resources.Sprite("UI/seat/turn")));
        // Texts change with the packet, before the chips land: the pot goes from 400 to 600 at
        // once, while ChipsFly is still true.
        Assert.Equal(("200", "600"), (Bets, Pot));
        Assert.True(View.ChipsFly);
        Loop.Pass(1);
        Assert.False(View.ChipsFly);
        Assert.Equal("เรียงสี", Slot(2).FindBelow("Score")!.FindBelow("Text")!.Get<Label>()!.Text);
    }

    /// <summary>So it is when the line stood still, and all comes at once.</summary>
    [Fact]
    public void A_bet_that_comes_before_its_ante_is_shown_stays()
    {
        Enter();
        OpenTable();
        // Everything arrives in one go, so the bet of seat 5 is known before its ante of 200 has
        // been drawn. The place shows 300 straight away, and clearing the antes must not take the
        // bet along.
        Say([.. Plays, Start, Hand, Bet(5, 300)]);
        Loop.Pass(2.6);
        Assert.Equal("100 300 100", Bets);
        Loop.Pass(2);
        Assert.Equal("300", Bets);
        // Checks the chips as well as the amount, since a text of 300 over an empty pile would
        // pass the line before.
        Assert.NotEmpty(View.Below.Children.Single(static n => n is { Name: "Bet", Shown: true }).Find("img")!.Children);
    }

    [Fact]
    public void A_payout_waits_for_the_last_bet_and_leaves_an_empty_table()
    {
        Enter();
        OpenTable();
        Say([.. Plays, Start, Hand]);
        Loop.Pass(7);
        // The bets and the end come together. The payout may start only when the bets have gone to
        // the pot, so they still lie there at first and are gone 0.6 seconds later.
        Say(Bet(2, 200), Bet(5, 200), End(5));
        Assert.Equal("200 200", Bets);
        Loop.Pass(0.6);
        Assert.Equal("", Bets);
        Loop.Pass(1.5);
        Assert.Single(View.Above.Children, static n => n.Find("chip") is not null);
        Assert.Equal([5], Shown(static slot => slot.FindBelow("Winner") is not null));
        Loop.Pass(6);
        // At 8.1 seconds after the end nothing may be left over: no flying node, no pot, no bets,
        // and no cards before anybody.
        Assert.Equal((0, null, ""), (View.Above.Children.Count, Pot, Bets));
        Assert.Empty(Shown(slot => slot.FindBelow("card1") is { Shown: true }));
    }

    [Fact]
    public void The_pot_goes_to_its_winners_and_the_first_is_crowned()
    {
        Enter();
        OpenTable();
        Say([.. Plays, Start, Hand]);
        Loop.Pass(7);
        // Called directly, because End writes a single winner. The order of the list matters: seat
        // 5 comes first and gets the crown, though seat 7 wins as much.
        TableScene.TableGameEnd([], [new() { Seat = 5, Chip = 100 }, new() { Seat = 7, Chip = 100 }]);
        Loop.Pass(2);
        Assert.Equal([5], Shown(static slot => slot.FindBelow("Winner") is not null));
        Assert.Equal(0, Flying("EffectWinner"));   // that is for the own win
        Loop.Pass(2.9);
        var chip = View.Above.Children.First(static n => n.Find("chip") is not null).Find("img")!.Children[0];
        // Chip and slot hang below different parents, so only their screen positions can be
        // compared. Landed chips may lie up to 60 from the middle of the seat.
        Assert.InRange(Vector2.Distance(chip.ScreenPosition, Slot(5).ScreenPosition), 0, 60);
    }

    [Fact]
    public void A_new_game_deals_full_hands_whoever_sits_down_meanwhile()
    {
        Enter(9, 2, 100, new(5, 903, 8_000, WAIT), new(7, 906, 3_000, WAIT));
        OpenTable();
        Say("02 00 71 00 06 02", "02 00 71 00 08 02", Start);
        Loop.Pass(2.6);
        // He sits down while the cards are about to be dealt. He must get none himself, nor
        // shorten the hands of seats 5 and 7.
        Sits(new(2, Me, 5_000, WAIT));
        Loop.Pass(4);
        Assert.Equal([5, 7], Shown(slot => slot.FindBelow("card2") is { Shown: true }));
    }

    [Fact]
    public void The_third_card_shows_when_it_has_landed()
    {
        Enter(9, 2, 100, new(2, Me, 5_000, WAIT), new(5, 903, 8_000, WAIT));
        OpenTable();
        Say(Plays[0], Plays[1], Start, "04 00 62 00 02 14 18 06");
        Loop.Pass(7);
        // The turn comes first so that its light exists, which gives the later check for no light
        // a meaning.
        Say(Turn(2), Bet(2, 200));
        Assert.NotNull(Scene.Find<UILightTurn>());
        TableScene.TableEndFirstRound([300], 5_000);
        Say(Hand);
        Loop.Pass(1);
        // The three-card hand is already known, but the own seat goes on showing two cards until
        // the third has landed, between one and three seconds after the packet.
        Assert.Equal(2, OwnCards());
        Assert.All(View.Below.Children.Where(static n => n.Name == "Bet"), static bet => Assert.Empty(bet.Find("img")!.Children));
        // Nobody has a turn meanwhile, whoever sits down.
        Sits(new(7, 906, 3_000, WAIT));
        Assert.Null(Scene.Find<UILightTurn>());
        Loop.Pass(2);
        Assert.Equal((3, "300"), (OwnCards(), FirstRound()));
        // The last bets come down on these chips.
        Say(Bet(2, 200), End(5));
        Loop.Pass(0.6);
        // The amounts of the first round are hidden once the last bets come down on them.
        // FirstRound leaves out hidden amounts, so empty text means that none is shown.
        Assert.Equal("", FirstRound());

        static string FirstRound() => string.Join(' ', Scene.FindTag(Helper.FirstRoundChips).Select(static pile => pile.Find("chip")!).Where(static amount => amount.Shown).Select(static amount => amount.Get<UIChip>()!.Text));
        static int OwnCards() => Enumerable.Range(1, 3).Count(static i => Slot(2).FindBelow("card" + i) is { Shown: true });
    }

    [Fact]
    public void Only_the_own_seat_has_an_empty_place_for_a_lucky_item()
    {
        const int item = 1501;
        Enter();
        OpenTable();
        // Seat 2 is the own one and shows its place without an item. Another seat shows it only
        // from EquipItem until UnEquipItem.
        Assert.Equal([2], Shown(Place));
        View.EquipItem(5, item);
        Assert.Equal([2, 5], Shown(Place));
        View.UnEquipItem(5, item);
        Assert.Equal([2], Shown(Place));

        static bool Place(Node slot) => slot.FindBelow("Item") is { Shown: true };
    }

    [Fact]
    public void Between_two_games_no_cards_lie_there()
    {
        Enter(9, 2, 100, new(5, 903, 8_000), new Seated(7, 906, 3_000, WAIT));
        OpenTable();
        Assert.Empty(Shown(slot => slot.FindBelow("card1") is { Shown: true }));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_comes_in_the_middle_finds_bets_and_pot(bool told_late)
    {
        Enter(9, 2, 100, new(2, Me, 4_700), new(5, 903, 7_700), new(7, 906, 2_900), new(0, 907, 1_000, WAIT));
        // The table opens before or after the packets, and both ways must lead to the same
        // picture: once they change a drawn table, once they are drawn from what the model has
        // kept.
        if (told_late)
            OpenTable();
        Say("17 00 53 00 02 06 C8 00 00 00 08 00 00 00 00 03 24 13 00 00 00 00 00 00 08 03 0C", "04 00 62 00 02 14 18 06");
        if (!told_late)
            OpenTable();
        Loop.Pass(0.5);
        // Card numbers in the packet are one higher than those of LoadCard: 14 and 18 in hex are
        // 20 and 24, which gives 19 and 23.
        Assert.Equal([Helper.LoadCard(19), Helper.LoadCard(23)], Enumerable.Range(1, 3).Select(static i => Slot(2).FindBelow("card" + i)!).Where(static c => c.Shown).Select(static c => c.Get<Picture>()!.Sprite));
        Assert.Equal(("200", "500"), (Bets, Pot));
        Assert.Equal(3, View.Node.FindBelow("AllTong")!.Find("img")!.Children.Count);
        // as many as the own hand has, before those who play
        Assert.Equal([2, 5, 7], Shown(slot => slot.FindBelow("card2") is { Shown: true }));
        // Seat 0 only waits and has no cards. The others show two, as many as the own hand, though
        // the room was entered with players already in the game.
        Assert.Empty(Shown(slot => slot.FindBelow("card3") is { Shown: true }));
    }

    [Fact]
    public void A_touch_on_a_free_seat_sits_down_and_stands_up_only_when_asked()
    {
        Enter(9, 3, 100, new(0, 1, 500), new Seated(1, 2, 500));
        OpenTable();
        Game.Me.Chip = 900;
        Click(Slot(3));
        // The message holds the seat counted from one, then the own 900 chips with the low byte
        // first, 84 03.
        Assert.Equal("80:04840300000000000001", LastSent);

        Sits(new(3, Me, 900));
        Loop.Pass(1);
        View.SendStand();
        Loop.Frame();
        // SendStand only opens the question, so the last message is still the one for sitting
        // down. It takes OK to send 81.
        Assert.StartsWith("80:", LastSent);
        Click("OK");
        Assert.Equal("81:", LastSent);
    }

    /// <summary>It moves up and down, and is to be hit at any moment.</summary>
    [Fact]
    public void The_arrow_over_a_free_seat_takes_presses_and_nothing_does_over_a_taken_one()
    {
        Enter(9, 3, 100, new(0, 1, 500), new Seated(1, 2, 500));
        OpenTable();
        var arrow = Slot(3).FindBelow("arrow_sit")!;
        // Measured once while the seat is free, to press later at the same height over a taken
        // seat, where no arrow may catch it.
        var height = arrow.ScreenMiddle.Y - Slot(3).ScreenMiddle.Y;
        for (var moment = 0; moment < 5; moment++)
        {
            // Presses 20 above and 20 below the middle of the arrow, at five moments a quarter of
            // a second apart, so that the test does not hang on one phase of its movement.
            foreach (var end in new[] { -20, 20 })
                Assert.Same(Slot(3).Get<Button>(), Input.Hit(arrow.ScreenMiddle + new Vector2(0, end)));
            Loop.Pass(0.25);
        }
        Assert.Null(Input.Hit(Slot(0).ScreenMiddle + new Vector2(0, height)));
    }

    /// <summary>The winner stands up at once, and the own player, who only watched, takes his seat.</summary>
    [Fact]
    public void Who_sits_down_in_the_winners_seat_has_not_won()
    {
        Enter(9, 3, 100, new(2, 901, 5_000, WAIT), new(5, 903, 8_000, WAIT), new(7, 906, 3_000, WAIT));
        OpenTable();
        // The end and the winner's leaving arrive together, before the win is drawn. The win
        // belongs to the player who left, so it must not be looked up later by seat number alone.
        Say([.. Plays, Start, End(2), "01 00 61 00 03"]);
        Sits(new(2, Me, 5_000, WAIT));
        Loop.Pass(2);
        Assert.Equal((0, null), (Flying("EffectWinner"), Slot(2).FindBelow("Winner")));
    }

    [Fact]
    public void A_win_is_counted_up_and_other_changes_stand_there_at_once()
    {
        Enter();
        OpenTable();
        var seat = (SeatWidget)View.Seat(5)!;
        string Chips() => seat.Node.FindBelow("Chips")!.Get<Label>()!.Text;
        seat.SetPlayerChip(7_000);
        Assert.Equal("7,000", Chips());
        // This flag makes the next change count up, and that change uses it up: 12,000 is reached
        // within 0.7 seconds, while the 250,000 after it stands there at once.
        seat._ChipShake = true;
        seat.SetPlayerChip(12_000);
        Loop.Pass(0.1);
        Assert.InRange(long.Parse(Chips().Replace(",", "")), 7_001, 11_999);
        Loop.Pass(0.6);
        Assert.Equal("12,000", Chips());
        seat.SetPlayerChip(250_000);
        Assert.Equal("250K", Chips());
        seat.SwitchChips();
        Assert.Equal("250,000", Chips());
    }

    [Fact]
    public void What_other_players_make_up_does_nothing()
    {
        Enter(9, 3, 100, new(0, 1, 500), new Seated(2, Me, 500));
        OpenTable();
        // Seats, emotes and chips outside their ranges must be dropped without a throw and without
        // leaving a node behind.
        View.PlayEmotion(200, 0, 2);
        View.PlayEmotion(3, 0, 99);
        View.PlayChip(77, 0, 2);
        View.PlayTip(-1, 5);
        View.DealerEmotion(99, 1);
        Assert.Empty(View.Above.Children);
        View.Seat(0)!.SetData(new() { Vip = 99, FirstName = "<size=900>x" });
        View.Seat(0)!.ShowCard(new() { CardType = 77, Cards = [200, -1, 3, 4, 5] }, true);
        Loop.Pass(1);

        // The same calls with valid numbers play, and clear up after themselves within three
        // seconds.
        View.PlayEmotion(19, 0, 2);
        View.PlayChip(1, 0, 2);
        Loop.Pass(3);
        Assert.Empty(View.Above.Children);
    }

    [Fact]
    public void Gifts_fly_on_when_the_table_is_cleared()
    {
        Enter();
        OpenTable();
        Say([.. Plays, Start, Hand]);
        Loop.Pass(7);
        Say(Bet(2, 200));
        View.PlayEmotion(19, 5, 2);
        View.PlayChip(1, 5, 2);
        View.PlayTip(5, 100);
        Model.ClearData();
        // Exactly these three are left, in the order they were sent off, so the chips of the bet
        // that was still flying are cleared away.
        Assert.Equal(["Emote19", "SendChip", "ChipStack"], View.Above.Children.Select(static n => n.Name));
    }

    [Theory]
    [InlineData(false, "900 500 100000")]
    [InlineData(true, "900 500 100")]
    public void The_audience_is_listed_with_the_own_player_among_it(bool shown, string chips)
    {
        var list = new UIUIPlayer();
        Scene.Add(new Node("List", Place.Centre(280, 600)) { list });
        list.UpdatePlayerList([new() { UserID = 1, Chip = 500 }, new() { UserID = 2, Chip = 900 }, new() { UserID = 3, Chip = 100 }], 41, shown);
        // The row that differs stays last even when it shows 100,000, so the order does not come
        // from the amounts shown.
        Assert.Equal(chips, string.Join(' ', Scene.FindAll<UIUIPlayerChild>().Select(p => p.PlayerData.Chip)));
        Assert.Contains("41", Scene.Find("Head")!.Get<Label>()!.Text);
        list.UpdatePlayerList([], 0, false);
        Assert.Empty(Scene.FindAll<UIUIPlayerChild>());
    }
}
