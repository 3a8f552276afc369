/*
 * Plays the chicken room without a server: Enter sends the messages of an entry through the
 * Remote, waits as long as loading is to take and opens the scene. Tests then send phases, moves,
 * bets and results, pass time with Loop and read the node tree or the arena's data. Begin starts a
 * time for bets and Play a round of the fight; both may start with part of the time gone. The
 * room's data is one shared instance that outlives scenes, so messages may come before the screen,
 * and Dispose has to reset it.
 */
using SkiaSharp;
using Velmora.Client;
using Velmora.Engine;
using Velmora.Trials;
using static Velmora.Client.ArenaUIController.PlayPhase;

namespace Velmora.Tests;

/// <summary>The chicken room as a player sees it, told by the messages that a server sends.</summary>
public class ChickenArenaTests : ClientTest
{
    const int Me = ChickenScript.Me;

    readonly Remote _line = new();

    /// <summary>
    /// Read anew at each use, so a test sees the data that the room holds at that moment and not
    /// what it held before an entry.
    /// </summary>
    static ChickenGameData Room => ChickenGameData.GetInstance();
    static ChickenArenaData Arena => Room.ArenaData[0];

    /// <summary>
    /// The scene goes first, then the shared room loses its seat and its arenas. The next test
    /// would otherwise start seated, with old bets and points.
    /// </summary>
    public override void Dispose()
    {
        base.Dispose();
        Game.SetChickenGame(null);
        Room.IsSit = false;
        Room.NewArenaData(0);
    }

    /// <summary>The room is entered; its scene opens after so many seconds.</summary>
    ChickenGameController Enter(Action? told = null, float loads = 0, int min = 5_000, long max = 500_000, long chips = 2_000_000)
    {
        Game._BundleLoader = new LocalBundles();
        Game.NewUser(new() { UserID = Me, FirstName = "คุณ", Chip = chips });
        Scene.Define("GameChickenFight", ChickenGameController.Template);
        Scene.Define("LoadGameScene", static () => new Node("LoadGameScene"));
        // Entry, seat and chips come in this order before the test's own messages. Bets told
        // between an entry and the seat message count as known ones, those after it as new.
        _line.DoUserEnterChickenRoom(min, max, 3);
        _line.DoPlayerSitChicken(true);
        _line.DoPlayerUpdateChipChicken(chips);
        told?.Invoke();
        // Time that passes here is taken off the phases told just before, since no screen is there
        // to show them.
        Loop.Pass(loads);
        Scene.Load("GameChickenFight");
        // As in the boxing room, the controller is taken after two frames; messages can be sent
        // between them by loading the scene by hand.
        Loop.Frame();
        Loop.Frame();
        return Scene.Find<ChickenGameController>()!;
    }

    /// <summary>
    /// State 1 with 12 s in all. Begin(left: 8) stands for somebody who comes 4 s after the start.
    /// </summary>
    void Begin(int round = 0, float left = 12) => _line.DoGameFieldStateChicken(0, 1, round, 12_000, (int)(left * 1000));
    void Play(int round, float length = 33, float left = 33)
    {
        // The list of moves has to come first, as the state that follows starts to play them. The
        // length may differ from what is left, which sets the point where the fight is joined.
        _line.DoGameMoveListChicken(0, ChickenScript.Moves(round));
        _line.DoGameFieldStateChicken(0, 2, round, (int)(length * 1000), (int)(left * 1000));
    }

    static string Text(string path) => Scene.Find("CanvasMain/Arenas/Arena0/" + path)!.GetBelow<Label>()!.Text;
    static GamePlayer.GameChickenPlayerData Person(int seat, int user) => new() { Seat = seat, UserID = user, FirstName = "น้ำหวาน", UserChip = 50_000, Vip = 77 };

    [Fact]
    public void Gifts_cost_what_this_arena_takes_for_them_and_not_the_last_table()
    {
        // A room with a cost of 100 is what the last table has left behind. The prices must be 1,
        // 2, 5, 10 and 20 times this arena's smallest bet of 5,000.
        Game.NewRoom(new() { Cost = 100 });
        Enter();
        Popups.Here!.Open("CanvasPlayerInfo");
        Loop.Frame();
        Assert.Equal(["5,000", "10K", "25K", "50K", "100K"], Scene.Find("Gifts")!.Children.Select(static gift => gift.FindBelow("Price")!.Get<Label>()!.Text));
    }

    [Fact]
    public void The_open_talk_leaves_the_own_player_and_the_bets_free()
    {
        Enter();
        Popups.Here!.Get<UIChat>("CanvasChat")!.ShowChat(0);
        Loop.Pass(1);
        var (talk, foot) = (Scene.Find("CanvasChat/Window")!, Scene.Find("OwnFoot")!);
        // The lower edge of the talk must be above the upper edge of the foot. Boxes count
        // downwards and the screen upwards, hence the minus signs.
        Assert.True(talk.ToScreen(new(0, -talk.Box.Bottom)).Y > foot.ToScreen(new(0, -foot.Box.Top)).Y);
    }

    // ---- joining a phase

    static readonly (ArenaUIController.PlayPhase, double)[] Round = [(PlayUIStatOut, 1), (PlayUIStartGame, 2), (PlayFight, 4.5), (PlayUIEndRound, 2), (PlayUIStatIn, 4)];

    /// <summary>
    /// The steps take 1 + 2 + 4.5 + 2 + 4 = 13.5 s and are measured back from the end of the phase.
    /// With 13.4 s left the first has begun and is dropped. With 9 left the fight is 1.5 s old,
    /// just where its second move starts. With 7 left the last move is already running, so the
    /// fight is dropped and -1 stands for no move.
    /// </summary>
    [Theory]
    [InlineData(20, "PlayUIStatOut PlayUIStartGame PlayFight PlayUIEndRound PlayUIStatIn", 0)]
    [InlineData(13.5f, "PlayUIStatOut PlayUIStartGame PlayFight PlayUIEndRound PlayUIStatIn", 0)]
    [InlineData(13.4f, "PlayUIStartGame PlayFight PlayUIEndRound PlayUIStatIn", 0)]
    [InlineData(9, "PlayFight PlayUIEndRound PlayUIStatIn", 1)]
    [InlineData(7, "PlayUIEndRound PlayUIStatIn", -1)]
    [InlineData(4, "PlayUIStatIn", -1)]
    [InlineData(3.9f, "", -1)]
    public void Who_comes_late_skips_what_is_over_and_enters_a_fight_between_two_moves(float left, string steps, int firstMove)
    {
        // Three moves of 1.5 s fill the 4.5 s that the plan has for the fight.
        var moves = Enumerable.Range(0, 3).Select(static _ => new MoveData { MoveDuration = 1.5f }).ToList();
        var (phases, start) = new PhasePlan(Round, moves).Join(20, left);
        Assert.Equal((steps, firstMove), (string.Join(' ', phases), start));
    }

    /// <summary>Within the second that each phase has to spare; or he waits, when what runs can't be joined and nothing follows it.</summary>
    [Theory]
    [InlineData(0.5f), InlineData(3), InlineData(8.6f), InlineData(12.5f), InlineData(17), InlineData(30.3f), InlineData(37), InlineData(40, true), InlineData(60), InlineData(90)]
    public void Whoever_comes_in_a_fight_sees_what_the_others_see(float time, bool waits = false)
    {
        ChickenScript.Enter(0);
        // The first viewer is looked at 3 s and 4 s after the given time. The second enters at
        // that time and is looked at after 4 s, so he must match one of the two views.
        Loop.Pass(time + 3);
        var before = Seen();
        Loop.Pass(1);
        var now = Seen();
        // The first screen has to go before the second entry, as both use the same room and the
        // same names of nodes.
        Scene.Clear();
        ChickenScript.Enter(time);
        Loop.Pass(4);
        Assert.Equal(waits, Scene.Find<Baskets>()!.IsShown);
        // Who waits behind the baskets has nothing to compare.
        if (!waits)
            Assert.Contains(Seen(), new[] { before, now });

        static string Seen()
        {
            var view = Scene.Find<ChickenGameController>()!.GetFocusArena();
            // State, points and name together tell which moment of which fight is shown.
            return $"{view._State} {Text("Bar/BlueHP")} {Text("Bar/RedHP")} {Text("Bar/BlueName")}";
        }
    }

    [Fact]
    public void A_scene_that_loads_slowly_takes_off_the_time_it_took()
    {
        var room = Enter(() => Play(1), loads: 10);
        // Of 33 s there are 23 left after loading, less the first frames. The three first moves
        // are over, so the fight is joined at index 3.
        Assert.InRange(room.GetSelectArenaButton(0).GetTime(), 22, 23);
        Assert.Equal(3, Arena.StartMoveIndex);
    }

    [Fact]
    public void A_phase_shorter_than_its_steps_is_not_shown()
    {
        var room = Enter(() => Begin());
        Loop.Pass(1);
        // Five seconds do not hold the steps of a round. The arena must stay in its waiting state
        // and not begin something that it can't end.
        _line.DoGameFieldStateChicken(0, 2, 1, 5_000, 5_000);
        Loop.Pass(1);
        Assert.Equal(PlayUIWaitGame, room.GetFocusArena()._State);
    }

    // ---- one fight after the other

    [Fact]
    public void A_new_fight_keeps_nothing_of_the_last_one()
    {
        var room = Enter(() => { Begin(); _line.DoUpdateHilightPlayer(0, Person(0, 901)); });
        // Side, own bet, somebody else's bet, income and result are all set, so that each of them
        // has something to lose.
        room.GetBetCMD().SelectSide(Side.Red);
        _line.DoPlayerBetChicken(Me, 0, 10_000, Side.Red);
        _line.DoPlayerBetChicken(901, 0, 10_000, Side.Red);
        // The game is not counted until its result is there, and then once.
        Assert.Equal(0, Game.GetResultGames());
        _line.DoUpdatePlayerIncomeChicken(0, 19_500, 10_000);
        _line.DoUpdateResultChicken(0, Side.Red);
        Assert.Equal(1, Game.GetResultGames());
        Assert.Equal((Side.Red, 10_000, true), (Arena.WinResult, Arena.PlayerBetPoolRed, room.GetBetCMD().IsSelectedPoolBet(0)));
        Begin();
        // One message of a new betting time has to empty all of it: result, pools, income, own
        // stake and the chosen side.
        Assert.Equal((Side.None, 0, 0, 0, false), (Arena.WinResult, Arena.AllBets(Side.Red), Arena.PlayerIncome, Arena.TotalPlayerBetChip, room.GetBetCMD().IsSelectedPoolBet(0)));
    }

    /// <summary>The old screen shows rings that there are no longer, or takes bets as large as its own room's.</summary>
    [Theory]
    [InlineData(5_000, 500_000, 1, "50K"), InlineData(500_000, 50_000_000, 3, "5M")]
    public void Who_comes_from_another_room_gets_a_new_screen(int min, long max, int rings, string tenth)
    {
        // The old screen is in its last round with a winner when the other room is entered, the
        // state in which most could be carried over.
        Enter(() => Play(3));
        _line.DoUpdateResultChicken(0, Side.Blue);
        Loop.Pass(5);
        _line.DoUserEnterChickenRoom(min, max, rings);
        // Comes while the old screen is leaving. The new one must show it: the last number is
        // blue's, so 70.
        _line.DoUpdateHPChicken(0, 40, 70);
        Loop.Pass(1);
        Assert.Equal("LoadGameScene", Scene.Name);
        Scene.Load("GameChickenFight");
        Loop.Frame();
        Loop.Frame();
        Assert.Equal((rings, "70"), (Scene.Find<ChickenGameController>()!.arenaUI.Count, Text("Bar/BlueHP")));
        // The winner is forgotten, and the shortcut is a tenth of the new maximum: 500,000 gives
        // 50K and 50,000,000 gives 5M.
        Assert.Equal((Side.None, tenth), (Arena.WinResult, Scene.Find("CanvasOwn")!.FindBelow("Tenth")!.GetBelow<Label>()!.Text));

        // a lost line leads back to the same one
        _line.DoUserEnterChickenRoom(min, max, rings);
        Assert.Equal("GameChickenFight", Scene.Name);
    }

    /// <summary>
    /// State 0 is waiting, 1 is the time for bets and 2 a round. The same round reads differently
    /// with 20 s and with 3 s left. The row with 14 s of stay starts early in round 2 and has to
    /// change its text by itself while the sheet is open.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, "รอคู่ใหม่"), InlineData(1, 0, 2, "เริ่มลงเดิมพัน"), InlineData(2, 1, 20, "กำลังชน"), InlineData(2, 1, 3, "พักยก"), InlineData(2, 2, 3, "พักยก"), InlineData(2, 2, 20, "พักยก", 14), InlineData(2, 3, 2, "ปิดลงเดิมพัน")]
    public void The_sheet_says_what_happens_to_who_comes_late(int state, int round, float left, string status, float stays = 0)
    {
        Enter(() =>
        {
            // The waiting and betting phases have round 0, for which the moves of round 1 are
            // taken.
            _line.DoGameMoveListChicken(0, ChickenScript.Moves(Math.Max(1, round)));
            _line.DoGameFieldStateChicken(0, state, round, state == 1 ? 12_000 : 33_000, (int)(left * 1000));
            // Bets are open from the betting time up to the second round and closed in the third,
            // which gives the last row its own text.
            _line.DoUpdateBetStateChicken(0, state > 0 && round < 3);
        }).ChickenRecordButton();
        Loop.Frame();
        Loop.Pass(stays);
        Assert.Equal(status, Scene.Find("CanvasChickenRecord")!.FindBelow("Status")!.GetBelow<Label>()!.Text);
    }

    [Fact]
    public void Bets_that_open_behind_an_entry_are_open_on_the_sheet()
    {
        // The entry says that bets are closed although the betting time runs. The message that
        // opens them comes when the sheet is already there, so the sheet has to follow it.
        Enter(() => { _line.DoGameFieldStateChicken(0, 1, 0, 12_000, 2_000); _line.DoUpdateBetStateChicken(0, false); }).ChickenRecordButton();
        Loop.Frame();
        _line.DoUpdateBetStateChicken(0, true);
        Loop.Pass(1);
        Assert.Equal("เริ่มลงเดิมพัน", Scene.Find("CanvasChickenRecord")!.FindBelow("Status")!.GetBelow<Label>()!.Text);
    }

    [Fact]
    public void A_scene_that_opens_while_bets_are_taken_keeps_the_own_ones()
    {
        // The amounts are the own totals, the last one for blue. They are told behind the start of
        // the betting time, which would have wiped out earlier ones.
        Enter(() => { Begin(left: 8); _line.DoPlayerCurrentBetChicken(0, 0, 0, 50_000); });
        Assert.Equal(50_000, Arena.PlayerBetPoolBlue);
        Assert.Equal("ของคุณ 50K", Text("Bets/Blue/Face/Mine/Text"));
    }

    /// <summary>Something he has bought was paid just then.</summary>
    [Fact]
    public void Chips_that_come_as_the_scene_opens_stand_at_its_foot()
    {
        Enter();
        // A second load puts the chips message between the first two frames, where neither the old
        // nor the new screen may swallow it.
        Scene.Load("GameChickenFight");
        Loop.Frame();
        _line.DoPlayerUpdateChipChicken(3_000_000);
        Loop.Frame();
        Assert.Equal("3,000,000", Scene.Find<UIGamePlayerFighting>()!.Node.Find("Chips/Text")!.Get<Label>()!.Text);
    }

    /// <summary>Nobody counts those of people who are not shown.</summary>
    [Fact]
    public void Bets_that_come_while_the_scene_loads_lie_there_when_it_opens()
    {
        Enter(() =>
        {
            // Player 904 has a place at the ring and 905 has none, so just the 30,000 of the first
            // are in red's total.
            _line.DoUpdateHilightPlayer(0, Person(3, 904));
            Begin(left: 8);
            _line.DoPlayerBetChicken(904, 0, 30_000, Side.Red);
            _line.DoPlayerBetChicken(905, 0, 70_000, Side.Red);
        });
        Assert.Equal("30K", Text("Bets/Red/Total/Text"));
        // The same holds with the scene open: 30,000 + 20,000 = 50K.
        _line.DoPlayerBetChicken(904, 0, 20_000, Side.Red);
        Assert.Equal("50K", Text("Bets/Red/Total/Text"));
    }

    [Fact]
    public void Bets_that_an_entry_tells_lie_there_and_do_not_fly()
    {
        var room = Enter();
        // The entry is told twice with the same bets. The sums must be 50,000 + 700,000 = 750,000
        // both times and not double.
        for (var entry = 0; entry < 2; entry++)
        {
            _line.DoUserEnterChickenRoom(5_000, 500_000, 3);
            _line.DoUpdateHilightPlayer(0, Person(0, 901));
            _line.DoPlayerCurrentBetChicken(0, 0, 0, 50_000);
            _line.DoPlayerBetChicken(901, 0, 700_000, Side.Blue);
            Assert.Equal((50_000, 750_000), (Arena.OwnBet(Side.Blue), Arena.AllBets(Side.Blue)));
            // The badge beside the player marks a bet that was just made, so it has to stay hidden
            // for one that an entry tells.
            Assert.False(room.GetFocusArena().GetPlayerSlot().GetSlot()[0].Node.Find("Bet")!.Active);
            // The seat message ends the entry. The next bet of 901 is new: it adds up to 800,000
            // and shows the badge.
            _line.DoPlayerSitChicken(true);
        }
        _line.DoPlayerBetChicken(901, 0, 50_000, Side.Blue);
        Assert.Equal(800_000, Arena.AllBets(Side.Blue));
        Assert.True(room.GetFocusArena().GetPlayerSlot().GetSlot()[0].Node.Find("Bet")!.Active);
    }

    [Fact]
    public void A_new_pair_is_shown_whenever_it_was_named_and_names_may_come_late()
    {
        // Just 2 s of the last round are left, and nobody has told the names yet, so the label is
        // empty.
        Enter(() => Play(3, 30, 2));
        Assert.Equal("", Text("Bar/BlueName"));
        // Numbers such as 200 have no part of a body to them. Naming the parts alone does not set
        // the pair up; that happens in a later step.
        _line.DoGameComponentChicken(0, new() { Head = 200, LegLeft = 1, LegRight = 200, Scale = 1250 }, new());
        Assert.False(Arena.IsSetUp);
        Begin();
        _line.DoGameChickenData(0, new() { FirstName = "แดง" }, new() { Prefix = "เจ้า", FirstName = "{9}", LastName = "<size=400>ฟ้า" });
        // Prefix, first and last name are joined without spaces here, and neither braces nor tags
        // may be read as a format.
        Assert.Equal("เจ้า{9}<size=400>ฟ้า", Text("Bar/BlueName"));
        // Lets the pair be shown with its unknown parts; the test fails here if that throws.
        Loop.Pass(9);
    }

    /// <summary>In the ring and in the round picture above it; and on the sheet, with his name.</summary>
    [Fact]
    public void Each_cock_stands_on_its_side()
    {
        var room = Enter(() => Play(1));
        Loop.Pass(5);
        // Sets a known first look, so that the next change concerns red's parts alone.
        Dress(red: 0);
        var changed = Seams.Changed(() => Dress(red: 1));
        // The changes must start right of the middle at 640 and reach the round picture beyond
        // 1100. If the sides were swapped they would lie to the left.
        Assert.True(changed is { Left: > 640 and < 900, Right: > 1100 }, changed.ToString());

        room.ChickenRecordButton();
        Loop.Pass(1);
        // On the sheet the same change starts further left, between 500 and 600.
        Assert.InRange(Seams.Changed(() => Dress(red: 0)).Left, 500, 600);
        Assert.Equal(("ฟ้า ", "แดง "), (Name("BlueName"), Name("RedName")));

        void Dress(int red)
        {
            // Parts and names are stored first, and DoSetUp then puts them on the screen. Blue
            // stays the same in each call.
            _line.DoGameComponentChicken(0, new(), new() { Head = red, Body = red });
            _line.DoGameChickenData(0, red: new() { FirstName = "แดง" }, blue: new() { FirstName = "ฟ้า" });
            room.DoSetUp(0);
        }

        static string Name(string side) => Scene.Find("CanvasChickenRecord")!.FindBelow(side)!.Get<Label>()!.Text;
    }

    [Fact]
    public void Numbers_follow_hits_and_are_set_by_the_server()
    {
        Enter(() => { _line.DoUpdateHPChicken(0, 100, 100); Play(1); });
        Loop.Pass(5);
        // One blow has landed after 5 s and took 3 points from red's 100.
        Assert.Equal(("100", "97"), (Text("Bar/BlueHP"), Text("Bar/RedHP")));
        // The server's numbers replace what was counted from the blows; red comes first in the
        // message and blue second.
        _line.DoUpdateHPChicken(0, 5, 60);
        Assert.Equal(("60", "5"), (Text("Bar/BlueHP"), Text("Bar/RedHP")));
        var gauge = Scene.Find("CanvasMain/Arenas/Arena0/Bar/Gauge")!;
        // With 60 to 5 the gauge is full and stops at 1, other than the one in the boxing room,
        // which runs on.
        Assert.Equal((1, 1), (gauge.Get<TugGauge>()!.Share, gauge.Find("Marker")!.Place.AnchorMin.X));
    }

    /// <summary>The line has stood still when the last round began, and the next pair comes soon.</summary>
    [Fact]
    public void A_result_that_is_here_before_the_last_blow_ends_the_fight()
    {
        var room = Enter();
        Play(3, 30, 30);
        // Still in the middle of the moves: in this round the result's step is reached at about 24
        // s.
        Loop.Pass(16.5);
        _line.DoUpdateResultChicken(0, Side.Blue);
        Loop.Pass(2.5);
        // The missing blows are skipped, so blue has its final 70 points at once, and the winner's
        // name is fully visible.
        Assert.Equal((PlayUIResult, "70"), (room.GetFocusArena()._State, Text("Bar/BlueHP")));
        Assert.Equal(1, Scene.Find("CanvasMain/Arenas/Arena0/winner")!.Opacity);
    }

    /// <summary>The clock of the server decides: steps and moves before it may not add up their delays.</summary>
    [Theory]
    [InlineData(0.5, false), InlineData(1.4, false), InlineData(1.6, true)]
    public void A_result_that_comes_late_is_told_but_not_celebrated(double late, bool waits)
    {
        var room = Enter();
        Play(3, 30, 30);
        Loop.Pass(24.1);
        Assert.Equal(PlayUIResult, room.GetFocusArena()._State);
        // A tenth has already passed since 24.0 s, so the result comes exactly this late. At 1.4 s
        // it is still celebrated, at 1.6 s the baskets are down.
        Loop.Pass(late - 0.1);
        _line.DoUpdateResultChicken(0, Side.Blue);
        Loop.Frame();
        Loop.Frame();
        Assert.Equal(waits, Scene.Find<Baskets>()!.IsShown);
        // In both cases the list of results names the arena, for the result counts even when
        // nothing is celebrated.
        Assert.Equal("จบสังเวียน : A", Scene.Find("CanvasMain/Results/Result/Head")!.GetBelow<Label>()!.Text);
    }

    /// <summary>On the bar and in the sheet, in whichever phase the line comes back.</summary>
    [Theory]
    [InlineData(1), InlineData(2)]
    public void The_last_winner_does_not_glow_in_the_next_fight(int state)
    {
        var room = Enter();
        Play(3, 30, 30);
        Loop.Pass(24.1);
        _line.DoUpdateResultChicken(0, Side.Blue);
        Loop.Pass(1);
        // Makes sure that the glow is there at all, on the bar and on the sheet, before its end is
        // tested.
        Assert.Equal((true, true), Glow());
        Loop.Pass(8);
        // The line comes back into a new fight, either in its betting time or in its first round.
        // Both ways have to clear the old winner.
        _line.DoUserEnterChickenRoom(5_000, 500_000, 3);
        _line.DoGameComponentChicken(0, new(), new());
        if (state == 1)
            Begin(left: 4);
        else
            Play(1, left: 20);
        Loop.Pass(1);
        Assert.Equal((false, false), Glow());

        // a closed side is pale, unless it has won
        (bool, bool) Glow() => (Ink(Scene.Find("CanvasMain/Arenas/Arena0/Bets/Blue")!), Ink(room.GetSheetObject(0).Node.Children.Last(static side => side.Name == "Blue")));
        // White ink is the glow; the label of a side that is closed and has not won has another
        // colour.
        static bool Ink(Node side) => side.GetBelow<Label>()!.Colour == Look.White;
    }

    [Fact]
    public void Two_who_come_while_the_baskets_lift_are_seen()
    {
        // Only 2 s of the round are left, too few to join, so the baskets cover the ring.
        var room = Enter(() => Play(1, left: 2));
        Loop.Pass(1);
        Assert.True(Scene.Find<Baskets>()!.IsShown);
        Play(2);
        Loop.Pass(0.1);
        // A new pair and the same round are told again 0.1 s after the first start, while the
        // baskets are still moving. The second start must not leave the two hidden.
        _line.DoGameComponentChicken(0, new(), new());
        Play(2, left: 32.5f);
        Loop.Pass(1);
        Assert.Equal((1, false), (room.GetFocusArena().Fight.Find("Chicken")!.Opacity, Scene.Find<Baskets>()!.IsShown));
    }

    [Fact]
    public void The_two_fade_before_the_next_ones_come()
    {
        var room = Enter();
        Play(3, 30, 30);
        Loop.Pass(24.1);
        _line.DoUpdateResultChicken(0, Side.Blue);
        // Four seconds after the result they are still fully visible, and 0.8 s later halfway
        // gone; the limits 0.01 and 0.9 shut out both ends of the fade.
        Loop.Pass(4);
        var cocks = room.GetFocusArena().Fight.Find("Chicken")!;
        Assert.Equal(1, cocks.Opacity);
        Loop.Pass(0.8);
        Assert.InRange(cocks.Opacity, 0.01f, 0.9f);
        Loop.Pass(1);
        _line.DoGameComponentChicken(0, new(), new());
        Begin();
        Loop.Pass(5);
        // Opacity has to come back to 1 with the new pair, or they would fight unseen.
        Assert.Equal((true, 1), (cocks.Active, cocks.Opacity));
    }

    [Fact]
    public void A_blow_that_was_on_its_way_when_the_line_was_lost_counts_once()
    {
        Enter(() => { _line.DoUpdateHPChicken(0, 100, 100); Play(1); });
        Loop.Pass(4.5);
        // After 4.5 s the line comes back: points are set to 100 again and the round goes on with
        // 33 - 4.5 = 28.5 s. A blow of the first run that is still on its way must not be taken
        // off a second time.
        _line.DoUpdateHPChicken(0, 100, 100);
        Play(1, left: 28.5f);
        Loop.Pass(22);
        Assert.Equal(("84", "88"), (Text("Bar/BlueHP"), Text("Bar/RedHP")));
    }

    [Fact]
    public void A_new_countdown_replaces_the_old_one()
    {
        var room = Enter();
        var tab = room.GetSelectArenaButton(1);
        tab.StartTimer(30);
        // Both countdowns would write to the same tab if the first went on. After 1.5 s the second
        // has 1.5 left, shown as 1, and later it rests at 0.
        tab.StartTimer(3);
        Loop.Pass(1.5);
        Assert.Equal(1, tab.GetTime());
        Loop.Pass(3);
        Assert.Equal(0, tab.GetTime());
    }

    [Fact]
    public void Another_arena_slides_in_and_the_tabs_wait_for_it()
    {
        var room = Enter(() => Begin());
        room.GetSelectArenaButton(2).SelectArena();
        // At the start of the slide both arenas have the focus, since both are in sight. Once it
        // is over, after 1.1 s, the old one loses it and lies outside on the left.
        Assert.Equal((2, true, true), (room.GetSelectedArena(), room.arenaUI[2].IsFocus, room.arenaUI[0].IsFocus));
        Loop.Pass(1.1);
        Assert.Equal((0f, false), (room.arenaUI[2].Node.X, room.arenaUI[0].IsFocus));
        Assert.True(room.arenaUI[0].Node.X < -1280);
    }

    [Fact]
    public void While_arenas_slide_only_the_one_that_comes_can_be_pressed()
    {
        var room = Enter(() =>
        {
            // Both arenas take bets and have a player on the same place, so a press at either
            // would have an effect if it were let through.
            Begin();
            _line.DoGameFieldStateChicken(1, 1, 0, 12_000, 12_000);
            _line.DoUpdateHilightPlayer(0, Person(2, 901));
            _line.DoUpdateHilightPlayer(1, Person(2, 902));
        });
        SignIn();
        _line.DoUpdateBetStateChicken(0, true);
        _line.DoUpdateBetStateChicken(1, true);
        Loop.Pass(1);
        room.SelectArena(1);
        // Empties what was sent so far, so that the checks below see the answer to their own
        // presses.
        Sent();
        // At 0.1 s the leaving arena is pressed and nothing may happen. At 0.6 s the coming one is
        // pressed while it still moves, which chooses a side and asks for the player.
        foreach (var (time, arena, chosen, asked) in new[] { (0.1, 0, false, ""), (0.5, 1, true, "4179:86030000") })
        {
            Loop.Pass(time);
            Press(arena, "Bets/Red");
            Press(arena, "Slots/Slot3");
            Assert.Equal((chosen, asked), (room.GetBetCMD().IsSelectedPoolBet(1), Sent()));
        }
        // Confirms that the second press was made during the slide and not after it.
        Assert.NotEqual(0, room.arenaUI[1].Node.X);

        static void Press(int arena, string what)
        {
            // The position is read at the moment of the press, as the node moves from frame to
            // frame.
            var at = Scene.Find($"CanvasMain/Arenas/Arena{arena}/{what}")!.ScreenPosition;
            Input.PointerDown(at.X, at.Y);
            Input.PointerUp(at.X, at.Y);
            Loop.Frame();
        }
    }

    [Fact]
    public void A_window_that_is_made_wider_shows_no_other_arena()
    {
        var room = Enter(() => Begin());
        Screen.Fit(3000, 720);
        try
        {
            // The neighbours have to move out with the width, or they would stand in the wider
            // window.
            Assert.All(room.arenaUI.Skip(1), static arena => Assert.True(arena.Node.X > 3000));
        }
        finally
        {
            // The size is shared by all tests, so it is put back even when the check fails.
            Screen.Fit(1280, 720);
        }
    }

    [Fact]
    public void Escape_or_a_touch_on_the_ring_puts_the_bet_panel_away()
    {
        var room = Enter(() => Begin());
        _line.DoUpdateBetStateChicken(0, true);
        // The panel is opened anew for both ways. Escape must be used up by the panel, or it would
        // open the options as well.
        foreach (var way in new Action[] { static () => Input.KeyDown(Key.Escape), static () => Touch(new(0, 60)) })
        {
            Touch(Scene.Find("CanvasMain/Arenas/Arena0/Bets/Blue")!.ScreenPosition);
            Loop.Pass(0.5);
            Assert.True(room.GetBetCMD().IsOpen);
            way();
            Loop.Pass(0.5);
            Assert.False(room.GetBetCMD().IsOpen);
            Assert.False(Popups.Here!.IsOpen("CanvasOptions"));
        }

        static void Touch(System.Numerics.Vector2 at)
        {
            Input.PointerDown(at.X, at.Y);
            Input.PointerUp(at.X, at.Y);
        }
    }

    [Fact]
    public void The_bet_panel_that_leaves_lets_presses_through_to_the_sides()
    {
        var panel = Enter(() => Begin()).GetBetCMD();
        _line.DoUpdateBetStateChicken(0, true);
        foreach (var side in new[] { "Blue", "Red" })
        {
            var node = Scene.Find($"CanvasMain/Arenas/Arena0/Bets/{side}")!;
            // A point 5 units below the side's upper edge, where the panel may still lie over it
            // while it leaves.
            var at = node.ToScreen(new(0, node.Height / 2 - 5));
            Input.PointerDown(at.X, at.Y);
            Input.PointerUp(at.X, at.Y);
            Loop.Pass(0.5);
            Assert.True(panel.IsOpen);
            panel.PutAway();
            // Too short for the panel to have left, so the press on the other side in the next
            // turn meets it halfway.
            Loop.Pass(0.2);
        }
    }

    [Fact]
    public void Statistics_that_come_late_are_shown()
    {
        var room = Enter(() => Begin());
        // The window is open before the numbers come and has to take them over. In both messages
        // red comes first, so blue gets 82 with a bonus of 5.
        room.ChickenCompareButton();
        _line.DoGamePropertiesChicken(0, new() { MainMight = 88 }, new() { MainMight = 82, AddOnMight = 5 });
        _line.DoGameWordsChicken(0, "สู้", "{0}ไม่ถอย");
        var card = Scene.Find("CanvasChickenCompare")!;
        Assert.Equal(("82", "+5", "{0}ไม่ถอย"), (Of("Rows/row1/Blue"), Of("Rows/row1/BlueBonus"), Of("Blue/Words")));
        Assert.Equal("82", Text("Statistics/stats/Rows/row1/Blue"));

        // The first part of the path is searched at any depth and the rest goes step by step:
        // "Rows/row1/Blue" finds Rows below the card and then row1/Blue in it.
        string Of(string path) => card.FindBelow(path.Split('/')[0])!.Find(path[(path.IndexOf('/') + 1)..])!.GetBelow<Label>()!.Text;
    }

    [Fact]
    public void New_odds_stay_for_their_own_three_seconds()
    {
        Enter(() => { Begin(); _line.DoUpdateBetRateChicken(0, 0.95f, 0.95f, 8); });
        var plate = Scene.Find("CanvasMain/Arenas/Arena0/rates")!;
        // The entry has told odds already, so this is a change and shows the plate.
        _line.DoUpdateBetRateChicken(0, 1.2f, 0.8f, 8);
        Loop.Pass(2);
        _line.DoUpdateBetRateChicken(0, 1.35f, 0.7f, 8);
        Loop.Pass(2);
        // Four seconds after the first change but two after the second: the first one's timer must
        // not close the plate. At 3.5 s after the second it has gone.
        Assert.Equal(1, plate.Opacity);
        Loop.Pass(1.5);
        Assert.Equal(0, plate.Opacity);

        // those of the next pair replace none
        _line.DoGameComponentChicken(0, new(), new());
        // A new pair was named before, so these odds are a beginning and not a change.
        _line.DoUpdateBetRateChicken(0, 0.95f, 0.95f, 8);
        Loop.Pass(1);
        Assert.Equal(0, plate.Opacity);
    }

    /// <summary>Odds tell what one chip wins, until some are below zero.</summary>
    [Theory]
    [InlineData(0.67f, 1.36f, "ไก่น้ำเงินเป็นต่อ", "ไก่แดงเป็นรอง"), InlineData(1.36f, 0.67f, "ไก่น้ำเงินเป็นรอง", "ไก่แดงเป็นต่อ"), InlineData(1, 1, "ไก่น้ำเงิน", "ไก่แดง")]
    [InlineData(-0.5f, 1.2f, "ไก่น้ำเงินเป็นรอง", "ไก่แดงเป็นต่อ"), InlineData(-0.5f, -0.8f, "ไก่น้ำเงินเป็นต่อ", "ไก่แดงเป็นรอง")]
    public void The_favourite_is_who_wins_less_for_a_chip(float blue, float red, string blueHead, string redHead)
    {
        Enter(() => { Begin(); _line.DoUpdateBetRateChicken(0, 0.95f, 0.95f, 8); });
        // The message has red first, the test's parameters blue. With both above zero the lower
        // number is the favourite, 0.67 against 1.36. Once one is below zero it is the higher, 1.2
        // against -0.5 or -0.5 against -0.8. Equal odds name nobody.
        _line.DoUpdateBetRateChicken(0, red, blue, 8);
        Assert.Equal((blueHead, redHead), (Text("rates/Blue/Head"), Text("rates/Red/Head")));
    }

    [Fact]
    public void Whatever_is_pressed_only_what_fits_the_phase_is_shown()
    {
        // The fixed seed makes each run press the same things, so a failure can be repeated.
        var (random, room) = (new Random(5), ChickenScript.Enter(0));
        for (var step = 0; step < 250; step++)
        {
            // Between 1.2 and 3.2 s pass, longer than a slide takes, so exactly one arena may have
            // the focus afterwards.
            Loop.Pass(1.2 + 2 * random.NextDouble());
            var view = room.GetFocusArena();
            var (data, fighter) = (view.GetArenaData(), view.Fight.FindBelow("Blue")!);
            Assert.Equal([view], room.arenaUI.Where(static arena => arena.IsFocus));
            // With bets closed the panel may be open over the sheet, which can show another arena,
            // but not at the ring.
            Assert.False(!data.BetState && room.GetBetCMD().IsOpen && !room.SheetIsOpen);
            // Outside the two steps that bring and remove the statistics, these are hidden and the
            // fighter stands at his own place.
            if (view._State is not (PlayUIStatIn or PlayUIStatOut))
                Assert.Equal((0, -150), (Scene.Find($"CanvasMain/Arenas/Arena{view._ArenaId}/Statistics/stats")!.Opacity, fighter.X));
            // A 5 does nothing and lets time pass. The guarded case 3 has to stand before the
            // plain one, so that the sheet closes if it is open and opens if not.
            switch (random.Next(6))
            {
                case 0 or 1: room.GetSelectArenaButton(random.Next(3)).SelectArena(); break;
                case 2: Click($"CanvasMain/Arenas/Arena{view._ArenaId}/Bets/Blue"); break;
                case 3 when room.SheetIsOpen: Popups.Here!.Hide("CanvasChickenRecord"); break;
                case 3: room.ChickenRecordButton(); break;
                case 4: room.GetBetCMD().ConfirmButton.Click(); break;
            }
        }
    }

    // ---- players beside the ring

    [Fact]
    public void Places_are_emptied_at_each_entry_and_a_hidden_one_forgets_its_player()
    {
        var room = Enter(() => _line.DoUpdateHilightPlayer(0, Person(1, 901)));
        var slot = room.GetFocusArena().GetPlayerSlot().GetSlot()[1];
        Assert.Equal(901, slot.GetID());
        // A new entry names its players again, so who is not named must be gone: 901 has no place
        // and his old slot reads -1.
        _line.DoUserEnterChickenRoom(5_000, 500_000, 3);
        _line.DoUpdateHilightPlayer(0, Person(2, 902));
        Assert.Equal((-1, 902), (slot.GetID(), room.GetFocusArena().GetPlayerSlot().GetSlot()[2].GetID()));
        Assert.Equal(-1, room.GetFocusArena().GetPlayerSlot().PlaceOf(901));
    }

    /// <summary>It lands two seconds after it was thrown, and goes with the next redraw.</summary>
    [Fact]
    public void What_an_emote_leaves_is_no_heirloom()
    {
        var room = Enter(() => _line.DoUpdateHilightPlayer(0, Person(0, 901)));
        var slot = room.GetFocusArena().GetPlayerSlot().GetSlot()[0];
        Picture Left() => slot.Node.Find("LastEffect")!.Get<Picture>()!;
        slot.CoEmotionLastEffect(1);
        // The player changes while the emote is in the air. When it lands after 2 s, nothing may
        // stay at the place of 902.
        _line.DoGameRemoveHilightPlayerChicken(0, 0);
        _line.DoUpdateHilightPlayer(0, Person(0, 902));
        Loop.Pass(2.5);
        Assert.Null(Left().Sprite);
        // With the same player from throw to landing the picture does stay, until somebody else's
        // arrival redraws the places.
        slot.CoEmotionLastEffect(1);
        Loop.Pass(2.5);
        Assert.NotNull(Left().Sprite);
        _line.DoUpdateHilightPlayer(0, Person(1, 903));
        Assert.Null(Left().Sprite);
    }

    [Fact]
    public void Who_stands_speaks_from_the_way_to_a_seat()
    {
        var room = Enter();
        Assert.Equal("Player", room.FindSeat(Me).Seat!.Name);
        // Without a seat the own player's widget is not shown, so what he says has to start at the
        // button that leads to one.
        _line.DoPlayerSitChicken(false);
        Assert.Equal("Sit", room.FindSeat(Me).Seat!.Name);
    }

    [Fact]
    public void Who_takes_a_place_starts_without_what_the_last_one_left_there()
    {
        var room = Enter(() => _line.DoUpdateHilightPlayer(0, Person(0, 901)));
        var slot = room.GetFocusArena().GetPlayerSlot().GetSlot()[0];
        // Bet, win and item are all shown, and then a second bet. The badge must have red's look
        // again after the result had been shown in its place.
        _line.DoPlayerBetChicken(901, 0, 50_000, Side.Red);
        slot.ShowResult(70_000);
        slot.Item.Active = true;
        _line.DoPlayerBetChicken(901, 0, 50_000, Side.Red);
        Assert.Same(ArenaLook.Badge(Side.Red), slot.Node.Find("Bet")!.Get<Panel>()!.Material);
        _line.DoGameRemoveHilightPlayerChicken(0, 0);
        _line.DoUpdateHilightPlayer(0, Person(0, 902));
        // Anything with a delay, such as the end of the win, gets the time to show up at the new
        // player.
        Loop.Pass(3);
        Assert.Equal((902, false, false, false), (slot.GetID(), slot.Node.Find("Bet")!.Active, slot.Node.Find("Win")!.Active, slot.Item.Active));
    }

    [Fact]
    public void What_does_not_exist_is_skipped()
    {
        // The move is changed in the stored data before the scene opens, with numbers for blow,
        // effect and cheer that have nothing behind them.
        var room = Enter(() => { Play(1); Arena.MoveList[0].Index = 77; (Arena.MoveList[0].EffectIndex, Arena.MoveList[0].CheerType, Arena.MoveList[0].CheerValue) = (50, 3, 90); });
        // An unknown player, a place, a chip and pieces of equipment out of range: the calls must
        // not throw.
        room.RecvPlayerEmotion(999, 0, 3);
        room.RecvPlayerChip(12, 0, 1);
        room.RecvPlayerChip(1, 10, 10);
        room.RecvPlayerChangeEquipment([0, 9, -1, 4], 65_000);
        Loop.Pass(6);
        // No points were told, so red starts at 0, and the blow takes its 3 points although it
        // can't be shown.
        Assert.Equal("-3", Text("Bar/RedHP"));
        Scene.Clear();
        _line.DoUserEnterChickenRoom(5_000, 500_000, 9);
        // The entry asks for nine rings and gets the three that there are.
        Assert.Equal(3, Room.ArenaData.Length);
    }

    [Fact]
    public void Every_arena_can_be_looked_at_when_another_player_signs_in()
    {
        var room = Enter(() => Begin());
        // Takes away the user while the scene is still open, as a sign-in of somebody else does.
        Game.Forget();
        room.GetSelectArenaButton(2).SelectArena();
        Loop.Pass(2);
        Assert.Equal(2, room.GetSelectedArena());
    }

    // ---- bets

    [Fact]
    public void The_own_chips_are_the_same_beside_the_ring_and_at_its_foot()
    {
        var room = Enter(() => _line.DoUpdateHilightPlayer(0, Person(0, Me)));
        _line.DoPlayerUpdateChipChicken(77_000);
        // Either way of writing the sum is right. What must not appear is the 50K with which
        // Person has placed him at the ring.
        Assert.Contains(Beside(), new[] { "77,000", "77K" });
        // somebody else comes to the ring
        _line.DoUpdateHilightPlayer(0, Person(1, 901));
        // The newcomer makes the places redraw, which must not bring back the older sum either.
        Assert.Contains(Beside(), new[] { "77,000", "77K" });

        string Beside() => room.GetFocusArena().GetPlayerSlot().Node.Find("Slot1")!.FindBelow("Chips")!.GetBelow<Label>()!.Text;
    }

    [Fact]
    public void The_hint_to_confirm_comes_with_the_panel_until_the_first_bet()
    {
        var room = Enter(() => Begin());
        _line.DoUpdateBetStateChicken(0, true);
        for (var time = 0; time < 4; time++)
        {
            // Opens the panel four times. The hint comes three times, as nobody has bet yet, and
            // is missing the fourth time, after the press in the third turn.
            room.GetBetCMD().SelectSide(Side.Blue);
            Loop.Pass(1);
            Assert.Equal(time < 3, Scene.Find("CanvasOwn/Bet/Hint") is not null);
            if (time == 2)
                room.GetBetCMD().ConfirmButton.Click();
            room.GetBetCMD().PutAway();
            Loop.Pass(1);
        }
    }

    [Fact]
    public void Statistics_give_way_to_the_bet_panel()
    {
        var room = Enter(() => Begin());
        Loop.Pass(9);
        var statistics = Scene.Find("CanvasMain/Arenas/Arena0/Statistics")!;
        // Three of the 12 s are left, less the first frames, so the clock shows 2. By then the
        // statistics are in sight.
        Assert.Equal((1f, 1f, "2"), (statistics.Opacity, statistics.Find("stats")!.Opacity, Text("Clock/Seconds")));
        room.GetBetCMD().SelectSide(Side.Blue);
        Loop.Pass(0.5);
        // The panel takes their room. The frame around the statistics is faded, not the statistics
        // themselves, so they return when it is put away.
        Assert.Equal(0, statistics.Opacity);
        room.GetBetCMD().PutAway();
        Loop.Pass(0.5);
        Assert.Equal(1, statistics.Opacity);
    }

    [Fact]
    public void Nobody_is_asked_to_bet_once_bets_are_closed()
    {
        var notice = Enter().GetBetCMD().TabNotification;
        _line.DoUpdateBetStateChicken(0, true);
        Assert.True(notice.Active);
        // In the betting time the notice goes with the bets; in the last round, as another test
        // here shows, it has something else to tell.
        _line.DoUpdateBetStateChicken(0, false);
        Assert.False(notice.Active);
    }

    [Fact]
    public void The_last_round_tells_when_its_bets_are_paid()
    {
        var room = Enter(() => Begin());
        _line.DoUpdateBetStateChicken(0, true);
        room.GetBetCMD().SelectSide(Side.Blue);
        Play(3, 30, 30);
        // Closing the bets also closes the open panel, with nobody pressing anything.
        _line.DoUpdateBetStateChicken(0, false);
        Loop.Pass(0.5);
        var notice = room.GetBetCMD().TabNotification;
        Assert.Equal((false, true), (room.GetBetCMD().IsOpen, notice.Active));
        // The notice belongs to one arena: it goes when another is looked at and comes back with
        // its own.
        room.SelectArena(1);
        Loop.Pass(1.5);
        Assert.False(notice.Active);
        room.SelectArena(0);
        Loop.Pass(1.5);
        Assert.True(notice.Active);
    }

    [Fact]
    public void Who_comes_back_chooses_a_side_again()
    {
        var room = Enter(() => Begin());
        room.GetBetCMD().SelectSide(Side.Blue);
        // The same phase told again with 6 s left is what a returning line brings, and the side
        // chosen before does not survive it.
        Begin(left: 6);
        Assert.False(room.GetBetCMD().IsOpen);
    }

    /// <summary>
    /// The parts are taken from the largest bet and then cut to the balance: with a maximum of
    /// 500,000 and 200,000 chips, a half is 250,000, cut to 200,000, and a tenth 50,000. Somebody
    /// with less than the smallest bet, 4,000 of 5,000, gets 0 throughout.
    /// </summary>
    [Theory]
    [InlineData(5_000, 500_000, 123_456_789, 500_000, 250_000, 50_000)]
    [InlineData(5_000_000, 500_000_000, 123_456_789, 123_456_789, 123_456_789, 50_000_000)]
    [InlineData(5_000, 500_000, 200_000, 200_000, 200_000, 50_000)]
    [InlineData(5_000, 500_000, 5_000, 5_000, 5_000, 5_000)]
    [InlineData(5_000, 500_000, 4_000, 0, 0, 0)]
    public void Bets_are_exact_to_the_chip(int min, long max, long chips, long all, long half, long tenth)
    {
        var panel = Enter(min: min, max: max, chips: chips).GetBetCMD();
        panel.SelectSide(Side.Blue);
        // Choosing a side starts with the smallest bet, or with nothing if it can't be paid.
        Assert.Equal(chips < min ? 0 : min, panel.BetAmount);
        panel.DoBet10Percent();
        Assert.Equal(tenth, panel.BetAmount);
        panel.DoBetHalf();
        Assert.Equal(half, panel.BetAmount);
        // The right end of the slider is the whole balance or the maximum, whichever is less,
        // exact to the last chip: 123,456,789 is not rounded.
        panel.Node.GetBelow<Slider>()!.Value = 1;
        Assert.Equal((all, all > 0), (panel.BetAmount, panel.ConfirmButton.Enabled));
    }

    [Fact]
    public void The_chosen_amount_stays_until_the_balance_does_not_cover_it()
    {
        var panel = Enter(chips: 100_000).GetBetCMD();
        panel.SelectSide(Side.Blue);
        panel.DoBet10Percent();
        // The knob is the amount divided by the lesser of balance and maximum: 50,000 / 158,500 =
        // 0.315 and 50,000 / 500,000 = 0.1. With 30,000 chips the amount falls to 30,000 and stays
        // there when more come. With 4,999 it is 0 and the knob rests; the next balance starts
        // again at the smallest bet.
        foreach (var (chips, amount, knob) in new[] { (158_500, 50_000, 0.315f), (60_000_000, 50_000, 0.1f), (30_000, 30_000, 1), (400_000, 30_000, 0.075f), (4_999, 0, 0.075f), (100_000, 5_000, 0.05f) })
        {
            _line.DoPlayerUpdateChipChicken(chips);
            Assert.Equal((amount, amount > 0), (panel.BetAmount, panel.ConfirmButton.Enabled));
            Assert.Equal(knob, panel.Node.GetBelow<Slider>()!.Value, 0.001f);
        }
    }

    /// <summary>The ring behind the sheet may be in its last round.</summary>
    [Fact]
    public void The_sheet_bets_on_the_arena_that_is_chosen_there()
    {
        SignIn();
        // Arena 0 at the ring is in its last round, while arena 1 takes bets. The panel has to ask
        // the arena chosen on the sheet.
        var room = Enter(() => Play(3, 30));
        _line.DoGameFieldStateChicken(1, 1, 0, 12_000, 12_000);
        _line.DoUpdateBetStateChicken(1, true);
        room.ChickenRecordButton();
        Loop.Frame();
        // Forgets what opening the sheet may have sent.
        Sent();
        room.GetSheetRecord().SelectPoolBet(1, Side.Red);
        Loop.Pass(1);
        Click("CanvasOwn/Bet/Panel/Confirm");
        Assert.Equal("4178:02881300000000000002", Sent());

        // The server has not told yet what is left.
        _line.DoPlayerUpdateChipChicken(20_000);
        room.GetBetCMD().Node.GetBelow<Slider>()!.Value = 1;
        // The first press bets all 20,000. The panel takes them off by itself, so the second
        // offers 0 and sends nothing, though no new balance has come.
        foreach (var left in new[] { 20_000, 0 })
        {
            Assert.Equal(left, room.GetBetCMD().BetAmount);
            Click("CanvasOwn/Bet/Panel/Confirm");
            Assert.Equal(left > 0 ? "4178:02204E00000000000002" : "", Sent());
        }
        _line.DoPlayerUpdateChipChicken(20_000);
        // Now there are chips again but the bets are closed, so the press must be refused for that
        // reason alone.
        _line.DoUpdateBetStateChicken(1, false);
        room.GetBetCMD().ConfirmButton.Click();
        Assert.Equal("", Sent());
    }

    /// <summary>The line may be so slow that the button takes presses again before the server has told what is left.</summary>
    [Theory]
    [InlineData(0.1, 0.5, "")]
    [InlineData(0.8, 0.3, "")]
    [InlineData(0.1, 0.8, "4178:01401F00000000000001")]
    public void A_second_press_does_not_bet_the_rest(double told, double pause, string sent)
    {
        SignIn();
        var room = Enter(() => Begin(), chips: 20_000);
        _line.DoUpdateBetStateChicken(0, true);
        var panel = room.GetBetCMD();
        panel.SelectSide(Side.Blue);
        // 0.6 of 20,000 makes 12,000, so that 8,000 are left, enough for another bet.
        panel.Node.GetBelow<Slider>()!.Value = 0.6f;
        Loop.Pass(1);
        panel.ConfirmButton.Click();
        Assert.Equal("4178:01E02E00000000000001", Sent());
        Loop.Pass(told);
        // The new balance lowers the amount from 12,000 to 8,000. A hasty second press would now
        // bet a sum that the player did not choose.
        _line.DoPlayerUpdateChipChicken(8_000);
        Assert.Equal(8_000, panel.BetAmount);
        // The pause is counted from the new balance, not from the first press: 0.8 + 0.3 s sends
        // nothing, 0.1 + 0.8 s does.
        Loop.Pass(pause);
        panel.ConfirmButton.Click();
        Assert.Equal(sent, Sent());
    }

    /// <summary>The server has not told yet what is left.</summary>
    [Fact]
    public void The_sheet_does_not_offer_what_was_bet_at_the_ring()
    {
        SignIn();
        var room = Enter(() => Begin(), chips: 20_000);
        _line.DoUpdateBetStateChicken(0, true);
        var panel = room.GetBetCMD();
        panel.SelectSide(Side.Blue);
        // Bets the smallest amount, 5,000 of 20,000, and no new balance is told.
        panel.ConfirmButton.Click();
        room.ChickenRecordButton();
        Loop.Frame();
        room.GetSheetRecord().SelectPoolBet(0, Side.Red);
        panel.Node.GetBelow<Slider>()!.Value = 1;
        // The sheet must count with 20,000 - 5,000 = 15,000, or the same chips could be bet twice.
        Assert.Equal(15_000, panel.BetAmount);
    }

    [Fact]
    public void The_panel_names_the_side_that_gets_the_chips()
    {
        SignIn();
        var room = Enter(() => Begin());
        _line.DoUpdateBetStateChicken(0, true);
        room.ChickenRecordButton();
        Loop.Pass(0.5);
        // Ring and sheet keep a choice of their own for the same arena: red is chosen on the sheet
        // here, blue at the ring below.
        Click(room.GetSheetObject(0).Node.Children.Last(static side => side.Name == "Red"));
        Popups.Here!.Hide("CanvasChickenRecord");
        Loop.Pass(0.5);
        Click("CanvasMain/Arenas/Arena0/Bets/Blue");
        Assert.Equal("น้ำเงิน", Side());
        // Opening the sheet again brings back its red, and the bet that follows goes to red too.
        room.ChickenRecordButton();
        Loop.Pass(0.5);
        Assert.Equal("แดง", Side());
        Sent();
        Click("CanvasOwn/Bet/Panel/Confirm");
        Assert.Equal("4178:01881300000000000002", Sent());

        // while it leaves with the sheet, it still names the sheet's
        Loop.Pass(0.5);
        Popups.Here!.Hide("CanvasChickenRecord");
        Loop.Pass(0.1);
        // The sheet is on its way out and the panel still says red. A press now could mean either
        // side, so it must send nothing.
        room.GetBetCMD().ConfirmButton.Click();
        Assert.Equal("", Sent());

        // each arena remembers its own
        _line.DoGameFieldStateChicken(1, 1, 0, 12_000, 12_000);
        _line.DoUpdateBetStateChicken(1, true);
        room.SelectArena(1);
        Loop.Pass(1.1);
        Click("CanvasMain/Arenas/Arena1/Bets/Red");
        Assert.Equal("แดง", Side());
        room.SelectArena(0);
        // Back at the first arena its blue is named at once, without waiting for the slide.
        Assert.Equal("น้ำเงิน", Side());

        static string Side() => Scene.Find("CanvasOwn/Bet/Panel/Side")!.GetBelow<Label>()!.Text;
    }

    [Theory]
    [InlineData(5_000, 250_000, "250K")]
    [InlineData(50_000, 2_500_000, "2.5M")]
    [InlineData(500_000_000, 25_000_000_000, "25B")]
    [InlineData(15_000, 1_500_000, "1M")]
    [InlineData(10_000, 100_000, "100K")]
    public void Shortcuts_tell_their_amount(int min, long amount, string text) => Assert.Equal(text, ArenaBetPanel.ShortcutText(min, amount));

    [Fact]
    public void Own_totals_fill_a_place_anew_only_when_it_holds_something_else()
    {
        Enter(() => Begin());
        var blue = Scene.Find("CanvasMain/Arenas/Arena0/Bets/Blue/container")!.Get<ChipContainer>()!;
        _line.DoPlayerBetChicken(Me, 0, 20_000, Side.Blue);
        Loop.Pass(0.3);
        // Counts how often the place was filled. The 20,000 that lie there already match the total
        // told next, so the chips must not be laid out again; 30,000 differ and fill it once more.
        var filling = blue.Filling;
        _line.DoPlayerCurrentBetChicken(0, 0, 0, 20_000);
        Assert.Equal((filling, 20_000), (blue.Filling, blue.TotalChip));
        _line.DoPlayerCurrentBetChicken(0, 0, 0, 30_000);
        Assert.Equal((filling + 1, 30_000), (blue.Filling, blue.TotalChip));
    }

    [Fact]
    public void Large_sums_become_piles_and_a_flight_counts_all_of_it()
    {
        Enter(max: 20_000_000);
        // The chips follow the room's largest bet: with a maximum of 20,000,000 the dearest one is
        // worth just that.
        Assert.Equal([4_000, 20_000, 40_000, 200_000, 400_000, 2_000_000, 4_000_000, 20_000_000], PlayChipAnimation.Worth);
        var chips = PlayChipAnimation.GetInstance()!;
        // Piles begin at three times the maximum. Below 60,000,000 there is none, which reads as
        // -1.
        Assert.Equal((-1, 0, 1, 2), (chips.PileOf(59_999_999), chips.PileOf(60_000_000), chips.PileOf(120_000_000), chips.PileOf(200_000_000)));
        // Pairs of index and count: one of 20,000,000, two of 400,000 and one of 4,000 make
        // 20,804,000. The last 3,000 are less than the smallest chip and don't show.
        Assert.Equal([(7, 1), (4, 2), (0, 1)], PlayChipAnimation.Split(20_807_000));
        var (from, to) = (new ChipContainer(), new ChipContainer());
        var (start, end) = (new Node("start") { new Node("container") { from } }, new Node("end") { new Node("container") { to } });
        Scene.Add(new Node("Places") { start, end });
        from.Fill(20_807_000);
        chips.MoveChip(start, end, 20_807_000, 1);
        Loop.Pass(3);
        // The sum moves as a whole, including the 3,000 for which no chip flies.
        Assert.Equal((0, 20_807_000), (from.TotalChip, to.TotalChip));
    }

    [Fact]
    public void Who_was_refused_a_seat_can_ask_again()
    {
        Enter();
        _line.DoPlayerSitChicken(false);
        var sit = Scene.Find("CanvasOwn/Sit")!.Get<GoldButton>()!;
        Click("CanvasOwn/Sit");
        // The button is locked after a press, so that the question is not sent twice. Without an
        // answer it is free again within 5 s.
        Assert.False(sit.Enabled);
        Loop.Pass(5);
        Assert.True(sit.Enabled);
        Click("CanvasOwn/Sit");
        _line.DoPlayerSitChicken(true);
        // An answer unlocks it at once: he was seated and has stood up again, with no waiting time
        // in between.
        _line.DoPlayerSitChicken(false);
        Assert.True(sit.Enabled);
    }

    [Theory]
    [InlineData(Side.Blue, 19_500, "ฝ่ายน้ำเงินชนะ", "+9,500"), InlineData(Side.Red, 0, "ฝ่ายแดงชนะ", "-10K")]
    public void The_ring_and_the_sheet_tell_who_has_won_and_what_it_brings(Side winner, long income, string text, string brought)
    {
        var room = Enter(() => _line.DoUpdateHilightPlayer(0, Person(1, 901)));
        Play(3, 30, 30);
        room.ChickenRecordButton();
        Loop.Pass(24.1);
        // Place 1 gets an income and the others none, so the win may be shown there alone.
        _line.DoUpdateHilightPlayerIncome(0, 1, 5_000);
        _line.DoUpdatePlayerIncomeChicken(0, income, 10_000);
        _line.DoUpdateResultChicken(0, winner);
        Loop.Pass(1);
        // Ring and sheet first name the winner. After another 1.5 s the sheet tells the own
        // result, 19,500 - 10,000 = +9,500 or the lost stake.
        Assert.Equal((text, text), (Text("winner"), Status().Text));
        Loop.Pass(1.5);
        Assert.Equal((brought, income > 0 ? SheetObj.Green : SheetObj.Red), (Status().Text, Status().Colour));
        Assert.Equal([false, true, false, false], room.GetFocusArena().GetPlayerSlot().GetSlot().Select(static slot => slot.Node.Find("Win")!.Active));

        Label Status() => room.GetSheetObject(0).Node.Find("Status")!.Get<Label>()!;
    }

    [Theory]
    [InlineData(Side.Red, 0, "แดงชนะ", "#ff3b44", "-20K"), InlineData(Side.Blue, 39_000, "น้ำเงินชนะ", "#41fd76", "19K")]
    public void The_sheet_records_what_was_won_and_lost(Side winner, long income, string result, string colour, string value)
    {
        var room = Enter(() => { Begin(); _line.DoUpdateHilightPlayer(0, Person(0, 901)); });
        _line.DoGameChickenData(0, new() { FirstName = "แดง" }, new() { FirstName = "ฟ้า" });
        // Two own bets on one side add up to 20K under the own name. The one of 901 must not be in
        // it.
        _line.DoPlayerBetChicken(Me, 0, 10_000, Side.Blue);
        _line.DoPlayerBetChicken(Me, 0, 10_000, Side.Blue);
        _line.DoPlayerBetChicken(901, 0, 10_000, Side.Blue);
        _line.DoUpdatePlayerIncomeChicken(0, income, 20_000);
        _line.DoUpdateResultChicken(0, winner);
        room.ChickenRecordButton();
        Loop.Frame();
        Assert.Equal("ของคุณ 20K", room.GetSheetObject(0).Node.Children.Last(static side => side.Name == "Blue").Find("Mine")!.GetBelow<Label>()!.Text);
        // Both bets count as one pair of cocks. The sum is income less stake, 39,000 - 20,000 =
        // 19K or 0 - 20,000 = -20K.
        Assert.Equal($"ลงเดิมพันทั้งหมด : <color=#F1FF00FF>1</color> คู่\nผลรวมการเดิมพัน : <color={colour}>{value}</color> ชิป", Scene.Find("CanvasChickenRecord")!.FindBelow("Total")!.Get<Label>()!.Text);
        room.GetSheetRecord().OnToggleChange();
        var row = Scene.Find("CanvasChickenRecord")!.FindBelow("Contents")!.Children[0];
        Assert.Equal([result, "ฟ้า ", "แดง ", income > 0 ? "+" + value : value], new[] { "Title", "Blue", "Red", "Value" }.Select(part => row.Find(part)!.Get<Label>()!.Text));

        // damaged values do no harm
        room.InsertRecord(new() { value = long.MaxValue });
        room.InsertRecord(new() { value = long.MaxValue });
    }

    [Theory]
    [InlineData(7, 6)]
    [InlineData(2, 0)]
    public void A_game_without_a_picture_of_its_own_gets_the_first(int pictures, int shown)
    {
        // The pictures differ in width, 10, 11, 12 and so on, so that the size of the node also
        // tells which one was taken.
        var sprites = Enumerable.Range(0, pictures).Select(i => new Sprite(SKImage.Create(new(10 + i, 5)), density: 1)).ToArray();
        Game.CurrentGame = Game.PlayGame.BOXING;
        var node = Scene.Add(new Node("Start") { new Picture(), new SelectStartImage(sprites) });
        // Boxing takes the picture at index 6. With seven there is one, 16 wide; with two there is
        // not, so the first is used, 10 wide.
        Assert.Equal((sprites[shown], new(10 + shown, 5)), (node.Get<Picture>()!.Sprite, node.Size));
        // The current game is static and would stay set for the tests that follow.
        Game.CurrentGame = Game.PlayGame.HILO;
    }
}
