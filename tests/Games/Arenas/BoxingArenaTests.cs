/*
 * Plays the boxing room without a server: Enter delivers the messages of an entry and opens the
 * scene, then each test sends further messages, lets time pass and reads labels, opacities and
 * positions from the node tree. Most messages are static methods of the controller, some go
 * through the Remote. They change field data that lives outside the scene, which is why they may
 * come before the scene exists. For the same reason Dispose has to empty that data after each
 * test. Phase, Play and Three are the building blocks for a fight, with times in seconds.
 */
using Velmora.Client;
using Velmora.Engine;
using Velmora.Trials;
using static Velmora.Client.BoxingGameController;

namespace Velmora.Tests;

/// <summary>The boxing room as a player sees it, told by the messages that a server sends.</summary>
public class BoxingArenaTests : ScreenTest
{
    const int Me = BoxingScript.Me;

    readonly Remote _line = new();

    /// <summary>
    /// Game, field data and ranking are static and outlive the scene. Without this, the next test
    /// would begin with the boxers and bets of this one.
    /// </summary>
    public override void Dispose()
    {
        base.Dispose();
        Game.SetBoxingGame(null);
        Forget();
        BoxerRanking._BoxerStat = [];
    }

    /// <summary>The room is entered; its scene opens after so many seconds.</summary>
    BoxingGameController Enter(Action? told = null, float loads = 0, long chips = 2_000_000)
    {
        Game._BundleLoader = new LocalBundles();
        Game.NewUser(new() { UserID = Me, FirstName = "คุณ", Chip = chips });
        Scene.Define("GameBoxing", Template);
        Scene.Define("LoadGameScene", static () => new Node("LoadGameScene"));
        _line.DoUserEnterBoxingRoom(5_000, 500_000, 3);
        DoSit();
        DoUpdatePlayerChip(chips);
        UpdateHP(0, 100, 100);
        // These messages come while no scene is there yet, and the loading time passes after them.
        // That is how tests put somebody into the middle of a phase.
        told?.Invoke();
        Loop.Pass(loads);
        Scene.Load("GameBoxing");
        // The controller is looked up after two frames. A test that needs a message right between
        // them loads the scene again by itself.
        Loop.Frame();
        Loop.Frame();
        return Scene.Find<BoxingGameController>()!;
    }

    /// <summary>
    /// Times go out in milliseconds. Without a value for what is left, the phase has just begun:
    /// Phase(1, 0, 20) has 20,000 of 20,000 left.
    /// </summary>
    static void Phase(int state, int round, float length, float? left = null, int field = 0) =>
        UpdateFieldStateBoxing(field, state, round, (int)(length * 1000), (int)((left ?? length) * 1000));

    static void Play(List<MoveData> moves, float length, float? left = null, int field = 0)
    {
        // The moves have to be there before the phase starts, because the phase is what sets them
        // going.
        DoGameMoveListBoxing(field, moves);
        Phase(2, 1, length, left, field);
    }

    /// <summary>Low kick 2.0 s, cross 1.5 s, combo 3.0 s, all by red.</summary>
    static List<MoveData> Three => [new() { Index = 2, Attacker = 2, RedHp = 100, BlueHp = 97 }, new() { Index = 1, Attacker = 2, RedHp = 100, BlueHp = 94 }, new() { Index = 3, Attacker = 2, RedHp = 100, BlueHp = 87 }];

    /// <summary>
    /// Read from the field's data, not from the screen, so it shows what has been counted so far.
    /// </summary>
    static (int Red, int Blue) Hp => (Field.redBoxer.hp, Field.blueBoxer.hp);
    static string Text(string path) => Scene.Find("CanvasMain/" + path)!.GetBelow<Label>()!.Text;
    static string Clock => $"{Text("Progress/Clock/Round")} {Text("Progress/Clock/Seconds")}";
    static bool Banner => Scene.Find("CanvasMain/Effects/Banner/plaque")!.Opacity > 0;

    // ---- a round

    [Fact]
    public void A_round_is_fought_blow_by_blow_and_its_clock_counts_what_is_shown()
    {
        // The phase lasts 12 s, but the clock shows 9 after 0.2 s: it counts the shown fight, and
        // the remainder is told as a wait.
        Enter();
        Play(Three, 12);
        Loop.Pass(0.2);
        Assert.Equal("ยก:1 9", Clock);
        Assert.True(Banner);
        Loop.Pass(1.5);
        Assert.Equal(100, Hp.Blue);
        // Times add up from 1.7 s: the kick lands by 1.9, the cross by 3.6. The combo takes its 7
        // points in three blows, 94 to 92 to 90 to 87.
        foreach (var (seconds, blue) in new[] { (0.2, 97), (1.5, 97), (0.2, 94), (0.9, 94), (0.6, 92), (0.6, 90), (0.8, 87) })
        {
            Loop.Pass(seconds);
            Assert.Equal(blue, Hp.Blue);
        }
        // Now 9.9 s have passed, so 2.1 s of the 12 are left and the wait reads 2.
        Loop.Pass(3.4);
        Assert.Equal("รอ 2", Clock);
        Loop.Pass(3);
        // At 12.9 s the phase is over and the clock is taken away until the next phase brings one.
        Assert.Null(Scene.Find("CanvasMain/Progress/Clock"));
        Phase(1, 0, 20);
        Loop.Pass(0.2);
        Assert.Equal("รอ 19", Clock);
    }

    /// <summary>Something he has bought was paid just then.</summary>
    [Fact]
    public void Chips_that_come_as_the_scene_opens_stand_at_its_foot()
    {
        Enter();
        // The scene is loaded once more, so that the chips can be told between its two first
        // frames. The foot must show them and not the 2,000,000 of the entry.
        Scene.Load("GameBoxing");
        Loop.Frame();
        DoUpdatePlayerChip(3_000_000);
        Loop.Frame();
        Assert.Equal("3,000,000", Scene.Find<UIGamePlayerFighting>()!.Node.Find("Chips/Text")!.Get<Label>()!.Text);
    }

    /// <summary>The move that runs is left out, and the next one starts at once. Behind the last one the round's end is announced.</summary>
    [Theory]
    [InlineData(0.5f, 0, 100)]
    [InlineData(1.5f, 0, 97), InlineData(3.5f, 0, 94), InlineData(4.6f, 0, 87, true), InlineData(7.6f, 0, 87)]
    [InlineData(0.5f, 3, 94)]
    public void Who_comes_in_mid_round_sees_the_rest_of_it(float elapsed, float loads, int blue, bool ends = false)
    {
        // The expected numbers fit moves that begin 1 s into the round and end at 3.0, 4.5 and 7.5
        // s. At 1.5 s the kick runs, so its 97 stands at once. Loading for 3 s after 0.5 s gives
        // the same 94 as coming in at 3.5 s.
        Enter(() => Play(Three, 12, 12 - elapsed), loads);
        Assert.Equal((100, blue, ends), (Hp.Red, Hp.Blue, Banner));
        Assert.StartsWith("ยก:1", Clock);
        Loop.Pass(8);
        // However late he came, the round ends for him with the same numbers as for the others.
        Assert.Equal((100, 87), Hp);
    }

    [Fact]
    public void A_room_that_opens_before_the_fight_does_not_replay_the_last_one()
    {
        // The old fight and the new phase are both told before the scene opens. The later phase
        // counts, so no blow may be taken from the 100 points.
        Enter(() => { Play(Three, 12); UpdateHP(0, 100, 100); Phase(1, 0, 20, 15); });
        Loop.Pass(6);
        Assert.Equal((100, 100), Hp);
        // Of 15 s there are 9 left after 6, less the frames that Enter has run, which the clock
        // shows as 8.
        Assert.Equal("รอ 8", Clock);
    }

    /// <summary>It would stand before the first blows, or over what the player does.</summary>
    [Theory]
    [InlineData(20, "", true), InlineData(7, "", false), InlineData(20, "CanvasOptions", false), InlineData(20, "CanvasChat", false)]
    public void A_fight_is_introduced_when_it_begins_but_not_after_a_lost_line_or_over_what_the_player_does(float left, string open, bool introduced)
    {
        Enter();
        if (open == "CanvasChat")
            Click("CanvasMain/Buttons/Chat");
        else
            Popups.Here!.Open(open);
        // With 20 of 20 s left the fight has just begun; 7 of 20 is what somebody gets whose line
        // comes back in the middle.
        Phase(1, 0, 20, left);
        Loop.Pass(3);
        Assert.Equal(introduced, Popups.Here!.IsOpen("CanvasBoxerStatus"));
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void The_comparison_goes_by_itself_unless_the_player_has_opened_it(bool opens)
    {
        Enter();
        Phase(1, 0, 20, 20);
        Loop.Pass(3);
        if (opens)
        {
            // Closing the window that came by itself and opening it by the button makes it the
            // player's own, so no timer may shut it.
            Click("CanvasBoxerStatus/Window/Close");
            Click("CanvasMain/Tools/Compare");
        }
        Assert.True(Popups.Here!.IsOpen("CanvasBoxerStatus"));
        // Well past the time for which the window stays when nobody has touched it.
        Loop.Pass(8);
        Assert.Equal(opens, Popups.Here.IsOpen("CanvasBoxerStatus"));
    }

    [Fact]
    public void A_move_that_there_is_not_takes_no_time_but_its_toll()
    {
        Enter();
        // Neither move has anything to play, so both are over at once and leave their points:
        // first 95 and 100, then 90 and 99. After 1.1 s the later pair must stand, before the
        // first real blow.
        Play([new() { Index = 77, Attacker = 1, RedHp = 95, BlueHp = 100 }, new() { Index = 0, Attacker = 5, RedHp = 90, BlueHp = 99 }, .. Three], 12);
        Loop.Pass(1.1);
        Assert.Equal((90, 99), Hp);
        Assert.Equal("ยก:1 8", Clock);
    }

    [Fact]
    public void Only_the_first_field_is_fought_in_the_ring()
    {
        Enter();
        // Fields 1 and 2 get messages too. Field 1 keeps its new state in its data, while points
        // and banner of field 0 stay as they were.
        Play(Three, 12, field: 1);
        UpdateHP(2, 3, 4);
        Loop.Pass(3);
        Assert.Equal(((100, 100), false, BoxingFieldData.GameState.Play), (Hp, Banner, GetFieldData(1)!.state));
    }

    [Fact]
    public void The_marker_stands_at_the_border_and_may_run_past_the_end()
    {
        Enter();
        var (gauge, marker) = (Scene.Find<TugGauge>()!, Scene.Find("CanvasMain/Progress/Bar/Gauge/Marker")!);
        // Both values fit 0.5 + 0.017 * (blue - red): with 40 to 30 it is 0.5 - 0.17 = 0.33, with
        // 20 to 60 it is 0.5 + 0.68 = 1.18. Nothing cuts the second one off at 1.
        UpdateHP(0, 40, 30);
        Assert.Equal(0.33f, marker.Place.AnchorMin.X, 0.001f);
        UpdateHP(0, 20, 60);
        Assert.Equal((1.18f, 1.18f), (MathF.Round(gauge.Share, 2), MathF.Round(marker.Place.AnchorMin.X, 2)));
    }

    // ---- bets

    [Fact]
    public void A_new_fight_begins_without_own_bets_also_for_who_is_still_loading()
    {
        Enter(() =>
        {
            // This bet belongs to the fight before: the new phase that follows must wipe it out.
            // The 70,000 told after the phase must stay.
            DoPlayerBet(Me, 0, 50_000, Side.Red);
            Phase(1, 0, 20);
            DoCurrentBet(0, 70_000, 0, 0);
        });
        Assert.Equal((70_000, 0), (Field.redBetPool.all_bet_chip, Field.redBetPool.player_bet_chip));
        DoPlayerBet(Me, 0, 10_000, Side.Red);
        DoPlayerBet(901, 0, 5_000, Side.Red);
        // The pool counts everybody, 70,000 + 10,000 + 5,000 = 85,000, and the own part just the
        // first of the two new bets.
        Assert.Equal((85_000, 10_000), (Field.redBetPool.all_bet_chip, Field.redBetPool.player_bet_chip));
        DoUpdateBetRate(0, rateRed: 1.2f, rateBlue: 0.8f, rateDraw: 8);
        Assert.Equal(("ของคุณ 10K", "1.2", "0.8", "1:8"), (Text("Bets/Red/Face/Mine/Text"), Text("Bets/Red/Face/Odds"), Text("Bets/Blue/Face/Odds"), Text("Bets/Draw/Face/Odds")));
        Phase(1, 0, 20);
        Assert.Equal((0, 0), (Field.redBetPool.all_bet_chip, Field.redBetPool.player_bet_chip));
    }

    [Fact]
    public void Bets_that_are_told_again_after_a_lost_line_do_not_fly_again()
    {
        Enter();
        // A second entry into the same room is what a returning line looks like. Bets told right
        // after it are old news, so they are counted but no chip flies.
        _line.DoUserEnterBoxingRoom(5_000, 500_000, 3);
        DoPlayerBet(Me, 0, 50_000, Side.Blue);
        Loop.Frame();
        Assert.Equal(("ของคุณ 50K", 0), (Text("Bets/Blue/Face/Mine/Text"), Flights.Count));
        // Once bets are opened the next one is new: the label adds up to 100K and one chip is on
        // its way.
        UpdateBetState(0, true);
        DoPlayerBet(Me, 0, 50_000, Side.Blue);
        Loop.Frame();
        Assert.Equal(("ของคุณ 100K", 1), (Text("Bets/Blue/Face/Mine/Text"), Flights.Count));
        // Shortly after its start the chip must be somewhere between its two ends, to the left of
        // the middle.
        Loop.Pass(0.47);
        Assert.InRange(Flights[0].ScreenPosition.X, -300, -100);
    }

    static IReadOnlyList<Node> Flights => Scene.Find("CanvasFlights/Chips")!.Children;

    [Fact]
    public void Winnings_go_to_who_has_won_and_lost_bets_leave()
    {
        Enter(static () =>
        {
            // One shown player has an income and blue's pool holds a lost bet, so that two flights
            // can be told apart.
            UpdateHilightPlayer(0, new() { Seat = 0, UserID = 900, Income = 10_000 });
            DoCurrentBet(0, redBet: 0, drawBet: 0, blueBet: 10_000);
        });
        _line.DoUpdateResultBoxing(0, Side.Red);
        Loop.Pass(6.98);
        // The cast comes before the division, so each number is a cell of 300 units, cut towards
        // zero. One chip is between 300 and 599 to the left, the other between 300 and 599 up.
        Assert.Equal([(-1, 0), (0, 1)], Flights.Select(static chip => ((int)chip.ScreenPosition.X / 300, (int)chip.ScreenPosition.Y / 300)));
    }

    [Theory]
    [InlineData(Side.Blue, "ฝ่ายน้ำเงินชนะ"), InlineData(Side.Red, "ฝ่ายแดงชนะ")]
    public void The_winner_jumps_for_joy_in_the_light(Side side, string text)
    {
        Enter();
        _line.DoUpdateResultBoxing(0, side);
        Loop.Pass(2);
        var ring = Scene.Find<FightRing>()!;
        var (winner, beaten) = side == Side.Blue ? (ring.Blue, ring.Red) : (ring.Red, ring.Blue);
        Assert.Equal(("winner", "beaten", text), (winner.Playhead.Timeline!.Name, beaten.Playhead.Timeline!.Name, Text("Effects/Banner/Winner/winner")));
        // The light is placed by the winner's corner, so it has to be checked for both sides; 10
        // units of difference are allowed for his movement.
        Assert.Equal(winner.Node.ScreenPosition.X, Scene.Find("CanvasMain/Fight/Glory")!.ScreenPosition.X, 10f);
    }

    [Fact]
    public void Who_stands_can_not_choose_and_the_panel_closes_with_the_bets()
    {
        // Bets are open before the scene is, so the panel can be opened at once and there is
        // nothing to point out.
        Enter(static () => UpdateBetState(0, true));
        var panel = Scene.Find<BoxingBetCmd>()!;
        Click("CanvasMain/Bets/Red");
        Assert.Equal((true, false), (panel.IsOpen, panel.Notification.Active));
        UpdateBetState(0, false);
        // When bets close the panel goes and the notice comes. After they open again the notice is
        // gone as well.
        Assert.Equal((false, true), (panel.IsOpen, panel.Notification.Active));
        UpdateBetState(0, true);
        DoStand();
        // Choosing a side is what opens the panel, but not for somebody who has stood up.
        panel.ChangeColor(Side.Red);
        Assert.Equal((false, false), (panel.IsOpen, panel.Notification.Active));
    }

    [Theory]
    [InlineData(27_000, "10000 10000 5000 2000")]
    [InlineData(1_500, "2000")]
    [InlineData(0, "")]
    [InlineData(123_000_000, "5000000 5000000 5000000 5000000 5000000 5000000 5000000 5000000 5000000 5000000 1000000 1000000 1000000")]
    public void A_bet_flies_as_at_most_ten_chips_of_a_kind(long amount, string chips)
    {
        Enter();
        // 123,000,000 would need 24 chips of 5,000,000 and gets ten; the 3,000,000 that remain
        // after 24 become three of 1,000,000. A sum below the smallest chip still flies as one,
        // and zero as none.
        Assert.Equal(chips, string.Join(' ', PlayChipAnimation.Handful(amount).Select(static kind => PlayChipAnimation.Worth[kind])));
    }

    /// <summary>By the own result, whoever has won.</summary>
    [Theory]
    [InlineData(Side.Red, 19_000, 10_000, "text_win", "ได้รับ +9,000 ชิป")]
    [InlineData(Side.Blue, 0, 10_000, "text_lost", "เล่นเสีย -10K ชิป")]
    [InlineData(Side.Blue, 0, 0, "text_alway", "ไม่ได้ไม่เสีย")]
    public void The_headline_tells_how_the_own_bets_went(Side winner, long income, long stake, string headline, string text)
    {
        Enter();
        // What counts is income less stake: 19,000 - 10,000 = 9,000 won, 0 - 10,000 lost, and
        // neither when both are zero. The side that won plays no part.
        UpdatePlayerIncome(0, income, stake);
        _line.DoUpdateResultBoxing(0, winner);
        // The panel is fully visible by now and has gone 4 s later.
        Loop.Pass(4.5);
        var panel = Scene.Find("CanvasMain/Effects/Result/panel")!;
        Assert.EndsWith(headline, panel.Find("Headline")!.Get<Picture>()!.Sprite!.Name);
        Assert.Equal((text, 1f), (panel.Find("Text")!.GetBelow<Label>()!.Text, panel.Opacity));
        Loop.Pass(4);
        Assert.Equal(0, panel.Opacity);
    }

    [Fact]
    public void The_two_have_left_before_the_next_ones_are_dressed()
    {
        Enter();
        var boxers = Scene.Find("CanvasMain/Fight/Boxers")!;
        _line.DoUpdateResultBoxing(0, Side.Red);
        // The pair is still there 7 s after the result and has faded out at 8.45 s. New ones may
        // be dressed after that, or the change would be seen.
        Loop.Pass(7);
        Assert.Equal(1, boxers.Opacity);
        Loop.Pass(1.45);
        Assert.Equal(0, boxers.Opacity);
        Phase(1, 0, 20);
        Loop.Pass(3);
        Assert.Equal(1, boxers.Opacity);
    }

    [Fact]
    public void A_line_that_comes_back_in_the_next_fight_brings_its_boxers_and_bets()
    {
        Enter();
        _line.DoUpdateResultBoxing(0, Side.Red);
        // Long enough for the old pair to fade and the winner's colours to be set. The new entry
        // must undo both, although it meets a fight that already runs.
        Loop.Pass(30);
        _line.DoUserEnterBoxingRoom(5_000, 500_000, 3);
        Play(Three, 12, 10);
        DoCurrentBet(0, 70_000, 0, 0);
        UpdateBetState(0, false);
        var sides = Scene.Find<BoxingBetCmd>()!.Pools;
        Assert.Equal((1, 70_000), (Scene.Find("CanvasMain/Fight/Boxers")!.Opacity, sides[Side.Red].Chips.TotalChip));
        Assert.Equal(Ink(Side.Blue), Ink(Side.Red));   // nobody has won

        SkiaSharp.SKColor Ink(Side side) => sides[side].Node.GetBelow<Label>()!.Colour;
    }

    // ---- sounds

    [Fact]
    public void A_payout_to_many_is_not_louder_than_one()
    {
        using var device = new CountingDevice();
        Enter(static () =>
        {
            // Four shown players, the own one and three pools are paid at the same moment, which
            // would start many equal sounds together.
            for (var seat = 0; seat < 4; seat++)
                UpdateHilightPlayer(0, new() { Seat = seat, UserID = 900 + seat, Income = 1_230_000 });
            DoCurrentBet(0, 9_870_000, 4_560_000, 3_210_000);
            UpdatePlayerIncome(0, 1_230_000, 10_000);
        });
        _line.DoUpdateResultBoxing(0, Side.Red);
        Loop.Pass(12);
        Assert.NotEqual(0, device.Count("chip_take"));
        // The first check makes sure that the sound was played at all; otherwise an empty list
        // would prove nothing.
        Assert.Empty(device.Crowded);
    }

    [Fact]
    public void The_hall_falls_silent_with_the_settings()
    {
        using var device = new CountingDevice();
        var room = Enter();
        // Starts a cheer above the hall's steady noise, so that a short and a lasting sound are
        // both heard before the switches are turned.
        room.Cheer(0, 0);
        Assert.Contains("cheer_hard_1", device.Heard);
        Assert.Contains("sfx_cheer_0_crowd_ambience", device.Heard);
        Popups.Here!.Open("CanvasSettings");
        Loop.Pass(0.3);
        // All three groups are switched off, and sounds that already run must stop too, not just
        // new ones.
        foreach (var group in new[] { "Music", "Effects", "Talk" })
            Click(Scene.Find("CanvasSettings")!.FindBelow(group)!.Find("Switch")!);
        Assert.Empty(device.Heard);
    }

    // ---- players and boxers

    /// <summary>The old one would take bets as large as its own room's.</summary>
    [Fact]
    public void Who_comes_from_another_room_gets_a_new_screen()
    {
        Enter();
        // The same limits again mean a line that came back, so the scene stays. Other limits lead
        // over the loading scene to a new screen.
        _line.DoUserEnterBoxingRoom(5_000, 500_000, 3);
        Assert.Equal("GameBoxing", Scene.Name);
        _line.DoUserEnterBoxingRoom(500_000, 50_000_000, 3);
        // Points told between the two screens must not get lost. The new shortcut offers a tenth
        // of the new maximum, 50,000,000 / 10 = 5M.
        UpdateHP(0, 40, 70);
        Loop.Pass(1);
        Assert.Equal("LoadGameScene", Scene.Name);
        Scene.Load("GameBoxing");
        Loop.Frame();
        Loop.Frame();
        Assert.Equal(((40, 70), "5M"), (Hp, Scene.Find("CanvasOwn")!.FindBelow("Tenth")!.GetBelow<Label>()!.Text));
    }

    [Fact]
    public void Who_has_left_while_the_room_was_closed_is_gone_and_a_place_hands_its_income_on()
    {
        GamePlayer.GameChickenPlayerData Person(int seat, int user) => new() { Seat = seat, UserID = user, FirstName = "น้ำหวาน", Income = -1 };
        Enter(() =>
        {
            UpdateHilightPlayer(0, Person(0, 901));
            UpdateHilightPlayer(0, Person(1, 902));
            // He came and left before the scene was there, so his place must open empty, which
            // reads as -1.
            DoRemoveHilightPlayer(0, 0);
        });
        var slots = Scene.Find<HilightSlotController>()!.GetSlot();
        Assert.Equal((-1, 902), (slots[0].GetID(), slots[1].GetID()));
        // An income is told for the place, then somebody else takes it with -1 as his own. That
        // value does not replace the 700, so the income stays with the place.
        UpdateHilightPlayerIncome(0, 1, 700);
        UpdateHilightPlayer(0, Person(1, 903));
        Assert.Equal((903, 700), (slots[1].GetID(), Field.hilightPlayerData[1]!.Income));
    }

    /// <summary>In the ring, in the round picture above it, and on the board beside him.</summary>
    [Fact]
    public void Each_boxer_stands_in_his_corner()
    {
        Enter(static () => UpdateComponentsBoxing(0, new() { skin = 1 }, new() { skin = 1 }));
        // Blue gets the same looks as before, so the pixels that change are red's. They must begin
        // right of the middle, at 640 to 900, and reach the board beyond 1100.
        var changed = Seams.Changed(static () => UpdateComponentsBoxing(0, red: new() { skin = 4 }, blue: new() { skin = 1 }));
        Assert.True(changed is { Left: > 640 and < 900, Right: > 1100 }, changed.ToString());
        UpdatePropertiesBoxing(0, red: new() { win = 38 }, blue: new() { win = 42 });
        Assert.Equal(("42", "38"), (Record("blue"), Record("red")));

        static string Record(string corner) => Text($"Effects/Status/{corner}/row1/Value");
    }

    [Fact]
    public void Boxers_may_be_named_late_and_their_words_are_no_formats()
    {
        var room = Enter();
        Assert.Equal(" ", Text("Progress/Bar/BlueName"));
        // The window is opened before the names are known, so it has to follow the messages that
        // come later.
        room.BoxerStatusButton();
        Loop.Frame();
        // As a format string {9} would throw for want of a tenth argument, and the size tag could
        // be taken for markup. Both must appear letter by letter.
        UpdateBoxingData(0, new(), new() { prefix = "ยอด", firstName = "{9}", lastName = "<size=400>ฟ้า" });
        UpdatePropertiesBoxing(0, new(), new() { weight = 72_250, win = 42 });
        Assert.Equal("ยอด{9} <size=400>ฟ้า", Text("Progress/Bar/BlueName"));
        var card = Scene.Find("CanvasBoxerStatus/Window/Card")!;
        // A weight of 72,250 is shown in thousands, as 72.25.
        Assert.Equal(("ยอด{9}", "72.25", "42"), (card.Find("Blue/Name")!.Get<Label>()!.Text, card.Find("row4/Blue")!.Get<Label>()!.Text, card.Find("row1/Blue")!.Get<Label>()!.Text));
    }

    [Fact]
    public void The_ranking_has_rows_for_all_boxers_and_portraits_for_unknown_ones()
    {
        Game._BundleLoader = new LocalBundles();
        // Two boxers have numbers, one of them with an id that has no portrait. The third row is
        // checked as well and has to show question marks.
        BoxerRanking._BoxerStat = [new(200, "สายฟ้า", 1_500_000), new(3, "เพลิงดำ", 20)];
        Scene.Add(BoxerRanking.Template());
        Loop.Pass(0.5);
        string[] Of(string part) => [.. Enumerable.Range(0, 3).Select(i => Scene.Find("UIBoxerRank")!.FindBelow(i.ToString())!.Find(part)!.GetBelow<Label>()!.Text)];
        Assert.Equal(["สายฟ้า", "เพลิงดำ", "???"], Of("Name"));
        Assert.Equal(["1.50M", "20", "???"], Of("Chips"));
        // An id without a picture gets that of boxer 0, the very same object.
        Assert.Same(BoxerLooks.Portrait(0), BoxerLooks.Portrait(200));
    }
}
