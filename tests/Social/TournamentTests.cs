/*
 * Drives the tournament screens from both ends: server messages are fed in through Line, presses
 * go to nodes of the scene, and the tests read back labels, active nodes and sent packets.
 * Loop.Pass moves the game's time on, so countdowns and delays run their course inside a test.
 * Ladder tests begin with Open, which sets the offer and the player's run and enters the lobby;
 * tests of the quick tournament lay a Period around the instant Ten and carry the clock across its
 * edges. Sent hands over what has gathered since its last call, so the order of its calls matters.
 */
using Velmora.Client;
using Velmora.Engine;
using Id = Velmora.Client.Packet.PacketId;

namespace Velmora.Tests;

/// <summary>The ladder's page in the lobby, and the quick tournament's clocks and numbers.</summary>
public sealed class TournamentTests : LobbyTest
{
    const string Window = "CanvasTournamentLobby";

    /// <summary>
    /// Every test begins at this instant, because the offsets given to Period are counted from it.
    /// </summary>
    public TournamentTests() => Clock.SetDate(Ten);

    static UITourLobby Page => Scene.Find<UITourLobby>()!;
    /// <summary>
    /// Searches anew on each call, so a node that the page has replaced meanwhile is not asked by
    /// mistake. A missing window throws here.
    /// </summary>
    static Node Node(string path) => Scene.Find(Window)!.FindBelow(path)!;

    /// <summary>
    /// The short pass after the message lets the page react before the test looks at it.
    /// </summary>
    void Say(Id message, Action<PacketWriter> body)
    {
        Line.Say(message, body);
        Loop.Pass(0.05);
    }

    static void PressOnPage(string node)
    {
        Click(Node(node));
        Loop.Pass(0.1);
    }

    /// <summary>
    /// A win below 0 stands for a player without a run: the message then carries the count 0 and no
    /// record. Otherwise it holds one record, in which an end of 1 marks a run that is over. The
    /// ceiling goes to ladder 1; ladder 2 is offered with ceiling 4 and price 0 whatever the
    /// arguments are.
    /// </summary>
    void Open(int id, int win = -1, int end = 0, int ceiling = 3)
    {
        Config((1, ceiling, 300), (2, 4, 0));
        Say(Id.SC_TOUR_DATA, w =>
        {
            w.WriteUInt8(win < 0 ? 0 : 1);
            if (win >= 0)
                Run(w, id, win, end);
        });
        EnterLobby();
        Lobby.ShowTourInfo(id);
        Loop.Pass(0.2);
        // Throws away what entering the lobby and opening the page have sent, so that the test's
        // next Sent holds just what its own steps cause.
        Sent();
    }

    /// <summary>
    /// Writes a count byte and then nine bytes for each row: four for the ladder, one for the
    /// ceiling, four for the price. Without rows the message is a single zero, an offer that names
    /// no ladder.
    /// </summary>
    void Config(params (int Id, int Ceiling, int Price)[] rows) => Say(Id.SC_TOUR_CONFIG, w =>
    {
        w.WriteUInt8(rows.Length);
        foreach (var (id, ceiling, price) in rows)
        {
            w.WriteUInt32(id);
            w.WriteUInt8(ceiling);
            w.WriteUInt32(price);
        }
    });

    static void Run(PacketWriter w, int id, int win, int end)
    {
        w.WriteUInt32(id);
        w.WriteUInt8(win);
        w.WriteUInt8(end);
    }

    /// <summary>
    /// The bag's number takes two bytes and the six after it stay zero. The order of the numbers
    /// matters, since the page gives places to the bags by it.
    /// </summary>
    void Bags(params int[] bags) => Say(Id.SC_TOUR_REWARD, w =>
    {
        w.WriteUInt8(bags.Length);
        foreach (var bag in bags)
        {
            w.WriteUInt16(bag);
            w.WriteUInt8(0);
            w.WriteUInt8(0);
            w.WriteUInt32(0);
        }
    });

    void Trophy(int id) => Say(Id.SC_TOUR_TROPHY, w => w.WriteUInt32(id));
    void Removed(int id) => Say(Id.SC_TOUR_REMOVE, w => w.WriteUInt32(id));

    // ---- the ladder

    [Theory]
    [InlineData(2, 0, 2, "2", "3", true, false)]    // the ceiling is reached
    [InlineData(1, 0, 3, "1", "", true, true)]
    [InlineData(0, 1, 3, "0", "", true, false)]     // lost at once
    [InlineData(0, 0, 3, "0", "", true, true)]      // the first match was cut off
    [InlineData(-1, 0, 3, "", "", false, false)]
    public void The_page_shows_how_far_the_player_is(int win, int end, int ceiling, string marked, string locked, bool plays, bool canGoOn)
    {
        Open(1, win, end, ceiling);
        var rungs = Enumerable.Range(0, 4).Select(static i => Node($"WIN{i}")).ToArray();
        // Joins the indices of the rungs that are marked: "2" means rung 2 alone, an empty text
        // none. A second mark would show as "12", so this also proves that there is not one too
        // many. The curtains below are read in the same way.
        Assert.Equal(marked, string.Concat(rungs.Select((rung, i) => rung.Find("Pic")!.Active ? $"{i}" : "")));
        Assert.Equal(locked, string.Concat(rungs.Select((rung, i) => rung.Find("Curtain")!.Active ? $"{i}" : "")));
        Assert.Equal((plays, !plays), (Node("Play").Active, Node("Regis").Active));
        Assert.Equal(canGoOn, plays && Node("PlayButton").GetBelow<GoldButton>()!.Enabled);
        // The list stands at 1 without wins and sinks by a third with each: two wins give 1 - 2/3
        // = 0.33. A player without a run (-1) counts as 0 wins.
        Assert.Equal(1 - Math.Max(win, 0) / 3f, Scene.Find(Window)!.GetBelow<ScrollArea>()!.Part, 0.01);
    }

    /// <summary>The premium ladder's last rung brings fewer bags than the one before it.</summary>
    [Theory]
    [InlineData(1, 2, "เล่นต่อเพื่อรางวัลที่ใหญ่ขึ้น หรือรับรางวัลตอนนี้")]
    [InlineData(1, 3, "ถึงขั้นสูงสุดแล้ว รับรางวัลใหญ่ได้เลย")]
    [InlineData(2, 3, "เล่นต่อเพื่อถ้วยรางวัล หรือรับรางวัลตอนนี้")]
    [InlineData(2, 4, "ถึงขั้นสูงสุดแล้ว รับรางวัลของคุณได้เลย")]
    public void The_page_promises_what_the_next_rung_brings(int id, int win, string advice)
    {
        // Open offers ladder 1 up to 3 wins and ladder 2 up to 4, so three wins are the top of the
        // first but leave a rung to play on the second.
        Open(id, win);
        Assert.Equal(advice, Text($"{Window}/Foot/Play/Advice"));
    }

    [Fact]
    public void Prices_and_bags_are_those_of_the_catalogue_unless_the_server_offers_less()
    {
        Open(1);
        // 300 comes from the offer that Open has sent, 500 from the catalogue; both are shown
        // because the offer is the lower one.
        Assert.Equal(("ค่าสมัคร 300 ชิป", "จากราคาเต็ม 500 ชิป", "300 ชิป"), (Text($"{Window}/Foot/Regis/ChipStrike/Text1"), Text($"{Window}/Foot/Regis/ChipStrike/Text2"), Text($"{Window}/Foot/Regis/Request/RequestDetail/Chip/Text2")));
        Assert.Equal(["egg9002", "egg9012"], Node("WIN2").Find("reward")!.Children.Select(static bag => bag.Name));
        Assert.Equal("x2", Node("WIN2").FindBelow("egg9012")!.Find("Quantity")!.GetBelow<Label>()!.Text);

        // A server that says nothing of this ladder
        Config();
        // The reset makes the page read the offer again. With no row for ladder 1 the catalogue's
        // 500 holds, the struck price disappears and rung 3 is not curtained.
        Page.ResetTourData();
        Assert.Equal((false, "500 ชิป", false), (Node("ChipStrike").Active, Text($"{Window}/Foot/Regis/Request/RequestDetail/Chip/Text2"), Node("WIN3").Find("Curtain")!.Active));

        Game.Me.Inv = [new() { ItemID = 402, Quantity = 3 }];
        Page.SetTourIndex(2);
        // Three tickets are held and one is needed. An unknown ladder, asked for next, has an
        // empty reward list.
        Assert.Equal("3/1", Text($"{Window}/Foot/Regis/Request/RequestDetail/Ticket/Text2"));
        Assert.Empty(TournamentDB.GetTournament(7).Reward);
    }

    [Fact]
    public void A_match_is_looked_for_and_the_seconds_count_up()
    {
        Open(1);
        PressOnPage("Register");
        // A sent packet reads as its message number, a colon and the body in hex with the low byte
        // first, so 01000000 is ladder 1 in four bytes.
        Assert.Equal("24:01000000", Sent());
        // 1250 is shown as 1, with the fraction cut off. The pass of 20 below brings the label to
        // 13, a rise of 12 and not of 20.
        Say(Id.SC_TOUR_REGISTER, static w => w.WriteUInt32(1250));
        Assert.Equal("1", Node("Timer").GetBelow<Label>()!.Text);
        Assert.False(Node("Register").GetBelow<GoldButton>()!.Enabled);
        Loop.Pass(20);
        Assert.Equal("13", Node("Timer").GetBelow<Label>()!.Text);
        // Going back during the search sends message 25 for the same ladder and still leads to the
        // list of ladders.
        PressOnPage("Back");
        Assert.Equal("25:01000000", Sent());
        Assert.True(Popups.Here!.IsOpen("CanvasTournament"));
    }

    [Fact]
    public void News_of_another_ladder_leave_the_buttons_alone()
    {
        Open(1, 1);
        Say(Id.SC_TOUR_ADD, static w => Run(w, 2, 0, 0));
        // The run that ends here belongs to ladder 2. If the page took it for its own, Play would
        // be disabled and the text would speak of 3 wins.
        Say(Id.SC_TOUR_UPDATE, static w => Run(w, 2, 3, 1));
        Assert.True(Node("PlayButton").GetBelow<GoldButton>()!.Enabled);
        Assert.Equal("ชนะแล้ว 1 เกม", Text($"{Window}/Foot/Play/Wins"));
    }

    [Fact]
    public void Claiming_asks_only_who_could_still_win()
    {
        Open(1, 1);
        PressOnPage("Claim");
        // The press alone sends nothing, since claiming ends a run that could go on; the packet
        // leaves only after OK.
        Assert.Equal(("", "คุณยังไม่แพ้ หากคุณรับรางวัลตอนนี้ ทัวร์นาเมนต์นี้จะจบลง"), (Sent(), DialogText));
        Press("CanvasDialog/Window/OK");
        Assert.Equal("26:01000000", Sent());
        // Now the run is over with its one win, nothing can be lost by claiming, and ClaimAll
        // sends at once without a question.
        Say(Id.SC_TOUR_UPDATE, static w => Run(w, 1, 1, 1));
        PressOnPage("ClaimAll");
        Assert.Equal("26:01000000", Sent());
    }

    [Fact]
    public void Bags_open_once_and_the_cup_waits_for_the_last()
    {
        Open(1, 3);
        Bags(9002, 9011);
        Loop.Pass(0.1);
        // Of two the first always lies in the fourth place.
        Assert.Equal((true, true), (Node("Slot3").Children.Count == 1, Node("Slot1").Children.Count == 1));
        Click(Node("Slot3").Find("egg")!);
        // The second click falls on a bag whose opening is already asked for. Sent below must hold
        // one packet, not two.
        Click(Node("Slot3").Find("egg")!);
        // 2A23 is bag 9002 with the low byte first (0x232A), and the 03 further on agrees with
        // Slot3.
        Assert.Equal("27:2A2300000301", Sent());
        Say(Id.SC_TOUR_OPEN_EGG, static w =>
        {
            w.WriteUInt8(3);
            w.WriteUInt8(1);
            w.WriteUInt32(105_000);
        });
        Assert.Equal(("x105000", "chip_5"), (Node("Slot3").FindBelow("Quantity")!.GetBelow<Label>()!.Text, Node("Slot3").FindBelow("chip_1")!.Get<Picture>()!.Sprite!.Name));

        Trophy(1);
        // The cup has come, but the reward panel is still open: going back neither closes the
        // panel nor brings the cup forward.
        Popups.Here!.Back();
        Assert.Equal((null, true), (Scene.Find("trophy"), Node("Reward").Active));
        // Once the server has removed the run the panel can be closed, and only then does the
        // waiting cup appear.
        Removed(1);
        PressOnPage("CloseReward");
        Assert.NotNull(Scene.Find("trophy"));
        Popups.Here!.Back();
        Assert.NotNull(Scene.Find("trophy"));   // too early
        // The cup ignores a step back right after it appears and obeys it after 1.2 seconds.
        // Behind it the page offers registration again, because the run is gone.
        Loop.Pass(1.2);
        Popups.Here!.Back();
        Assert.Null(Scene.Find("trophy"));
        Assert.True(Node("Regis").Active);
        PressOnPage("Back");
        Assert.True(Popups.Here!.IsOpen("CanvasTournament"));
    }

    [Fact]
    public void A_cup_without_a_reward_panel_shows_on_the_way_back()
    {
        Open(2, 4);
        Trophy(2);
        // With no panel to wait for, the first Back shows the cup instead of leaving; after the
        // cup is clicked away, the second one leaves.
        PressOnPage("Back");
        Assert.NotNull(Scene.Find("trophy"));
        Loop.Pass(1.2);
        Click("trophy");
        PressOnPage("Back");
        Assert.True(Popups.Here!.IsOpen("CanvasTournament"));
    }

    [Fact]
    public void A_reward_without_bags_can_be_closed_and_a_lost_line_brings_back_the_others()
    {
        Open(1, 1, 1);
        // Zero bags leave nothing to open, so the close button is there at once. With two unopened
        // bags, further down, it is hidden.
        Bags();
        Assert.True(Node("CloseReward").Active);
        PressOnPage("CloseReward");
        Bags(9002, 9011);
        Assert.False(Node("CloseReward").Active);
        // A fresh list still holds the ended run while bags lie unopened, as after a lost line.
        // The client then claims again by itself, without a press.
        Say(Id.SC_TOUR_DATA, static w => { w.WriteUInt8(1); Run(w, 1, 1, 1); });
        Assert.Equal("26:01000000", Sent());
        Say(Id.SC_TOUR_DATA, static w => w.WriteUInt8(0));   // the last bag was opened before
        Assert.True(Node("CloseReward").Active);
    }

    [Fact]
    public void The_lobbys_button_leads_to_the_ladders_from_every_game()
    {
        // Entered from HILO, the ladders switch the current game to NINEK.
        EnterLobby(Game.PlayGame.HILO);
        Click(Scene.Find("CanvasMain/root")!.FindBelow("cup")!.Find("Button")!);
        Loop.Pass(0.1);
        Assert.True(Popups.Here!.IsOpen("CanvasTournament"));
        Assert.Equal(Game.PlayGame.NINEK, Game.CurrentGame);
    }

    // ---- the quick tournament

    static readonly DateTime Ten = new(2026, 3, 10, 3, 0, 0, DateTimeKind.Utc);
    /// <summary>
    /// Seconds since 1970 as an int. Ten is 1,773,111,600, so even an end 100,000,000 seconds later
    /// stays below the int limit of 2,147,483,647.
    /// </summary>
    static int Unix(DateTime time) => (int)new DateTimeOffset(time).ToUnixTimeSeconds();

    /// <summary>
    /// Both ends are seconds from Ten and may be negative, for a period that has already begun.
    /// </summary>
    static void Period(int from, int to, Game.PlayGame game = Game.PlayGame.NINEK) => Tournament.UpdateData(new() { game = game, startTime = Unix(Ten) + from, endTime = Unix(Ten) + to, rewardList = [50, 40, 30, 20] });

    [Fact]
    public void The_button_is_there_while_a_period_lasts()
    {
        Period(0, 1800);
        EnterLobby();
        // Puts the clock back to the start after entering the lobby, so that the full 30 minutes
        // remain to be shown.
        Clock.SetDate(Ten);
        Tournament.Refresh();
        Assert.Equal("เหลือเวลา: 00:30:00", Scene.Find<QuickTournamentBTN>()!.Time);
        Loop.Pass(1799.5);
        Assert.True(Scene.Find("BtnQuickTournament") is not null);
        // 1799.5 + 2 = 1801.5 seconds lie past the end at 1800, and the button goes by itself.
        Loop.Pass(2);
        Assert.Null(Scene.Find("BtnQuickTournament"));
        Period(4000, 4000 + 25 * 3600);
        Assert.Null(Scene.Find("BtnQuickTournament"));
        // 1801.5 + 2199 = 4000.5, half a second into the new period. Nearly 25 hours are left, yet
        // the text must begin with 0 and not with 24.
        Loop.Pass(4000 - 1801);
        Assert.StartsWith("เหลือเวลา: 0", Scene.Find<QuickTournamentBTN>()!.Time);
        // The server has ended it early.
        Period(4100, 5000);
        Assert.Null(Scene.Find("BtnQuickTournament"));
        Loop.Pass(101);
        Assert.NotNull(Scene.Find("BtnQuickTournament"));
    }

    [Fact]
    public void The_way_into_the_room_leads_through_the_lobby_while_the_period_lasts()
    {
        EnterLobby();
        Period(-10, 1800);
        Clock.SetDate(Ten);
        Sent();
        Scene.Find<QuickTournamentBTN>()!.OnClick();
        // The period runs out while the question is open. OK has to check the time again: it tells
        // that the round is over, sends nothing and leaves the flag down.
        Clock.SetDate(Ten.AddSeconds(1800));
        Press("CanvasDialog/Window/OK");
        Assert.Equal(("การแข่งขันรอบนี้จบแล้วค่ะ", "", false), (DialogText, Sent(), Game.IsStandLeaveRoom));
        Press("CanvasDialog/Window/OK");

        // Two seconds before the end the same way is still open. The flag raised by OK is used up
        // by the next lobby, which sends 4082 and lowers it.
        Clock.SetDate(Ten.AddSeconds(1798));
        Scene.Find<QuickTournamentBTN>()!.OnClick();
        Loop.Pass(0.1);
        Press("CanvasDialog/Window/OK");
        Assert.Equal("17:", Sent());
        Assert.True(Game.IsStandLeaveRoom);
        EnterLobby();
        Assert.Contains("4082:", Sent());
        Assert.False(Game.IsStandLeaveRoom);
    }

    [Fact]
    public void The_result_waits_while_the_player_is_at_another_table_or_in_a_window()
    {
        Templates.Register("Prefabs/CanvasQuickTourResult", UITournamentResult.Template);
        Scene.Define("GameKang", static () => new Node("Table"));
        Scene.Load("GameKang");
        Loop.Frame();
        // The result arrives at a table, so it is held back until the lobby is entered.
        End();
        Assert.Null(Scene.Find<UITournamentResult>());
        EnterLobby();
        Loop.Pass(2);
        // Removes the first result, so that the next search can only find the one that had to wait
        // for the shop window.
        Scene.Find<UITournamentResult>()!.Node.Root.RemoveNow();

        Popups.Here!.Open("CanvasShop");
        End();
        Assert.Null(Scene.Find<UITournamentResult>());
        Popups.Here.Hide("CanvasShop");
        Loop.Pass(2);
        // The screen shows local hours; shifting Ten by the difference of the two clocks keeps the
        // check true in every time zone.
        var next = Ten + (Clock.Local - Clock.Utc);
        Assert.EndsWith($"{next:HH:mm} น. - {next.AddMinutes(30):HH:mm} น.", Text("CanvasQuickTourResult/Window/Text/Next"));

        // The offer that follows has nothing of it behind.
        WindowLoop.Expected = true;
        Scene.Find<UITournamentResult>()!.Close();
        WindowLoop.Expected = false;
        Assert.Equal((true, null), (Scene.Find<UIQuickTourPackageBCD>() is not null, Scene.Find("Afterimage")));

        static void End()
        {
            GameNetwork.GetRemote()!.DoTournamentResult(Game.PlayGame.NINEK, [], new() { rank = 4 }, 0, Unix(Ten), Unix(Ten) + 1800);
            Loop.Pass(5);
        }
    }

    [Theory]
    [InlineData(0, "อย่าลืมมาแข่งขันใหม่ในรอบหน้านะคะ"), InlineData(5_000, "รับชิปรางวัล 5,000 ชิป จากการแข่งขัน")]
    public void The_result_tells_the_own_place_and_prize(long prize, string text)
    {
        // Rank 4 is told although the list holds only rank 1, so the own place comes from the
        // player's own entry. Tags are stripped from the prize text before it is compared.
        EnterLobby();
        Scene.Add(UITournamentResult.Template()).GetBelow<UITournamentResult>()!.Setup(Game.PlayGame.NINEK, [new() { rank = 1 }], new() { rank = 4 }, prize, Unix(Ten), Unix(Ten) + 1800);
        Assert.Equal(("คุณได้อันดับที่ 4", text), (Text("CanvasQuickTourResult/Window/Text/Place"), System.Text.RegularExpressions.Regex.Replace(Text("CanvasQuickTourResult/Window/Text/Prize"), "<[^>]*>", "")));
    }

    [Fact]
    public void The_last_ranking_is_that_of_the_race_whatever_a_new_line_says()
    {
        EnterLobby();
        Period(-10, 100_000_000);
        Press("NINEK");
        GameNetwork.GetRemote()!.DoUserData(new() { UserID = 7 });
        EnterLobby(Game.PlayGame.HILO);
        Sent();
        Press("CanvasSelectRoom/Window/QuickTournament/Banner");
        // The lobby is HILO's, but the period belongs to NINEK. The request has to carry 01 here
        // and again after the new line.
        Assert.StartsWith("4081:01", Sent());
        Line.HangUp();
        Loop.Pass(2);
        GameNetwork.GetRemote()!.DoUserData(new() { UserID = 7 });
        Loop.Pass(0.1);
        Assert.Contains("4081:01", Sent());
        // An empty ranking is an answer too and must end the waiting.
        Tournament.UpdateLastRank([]);
        Assert.False(Scene.Find<LiveList<TournamentPlayer>>()!.Waits);
    }

    [Theory]
    [InlineData(0, 5, "1 2 3 4 5 5")]
    [InlineData(0, 0, "0")]
    [InlineData(9, 4, "4")]
    public void Small_differences_reach_their_end(long from, long to, string shown)
    {
        var seen = new List<long>();
        // The steps only run while somebody iterates, hence the empty loop. Each is at least 1,
        // and the end is reported once more at the close: 0 to 5 gives 1 2 3 4 5 5. From 9 down to
        // 4 only the end is told.
        foreach (var _ in CountUp.Steps(from, to, seen.Add)) { }
        Assert.Equal(shown, string.Join(' ', seen));
    }

    [Fact]
    public void Large_differences_count_up_in_seventy_four_steps()
    {
        var seen = new List<long>();
        foreach (var _ in CountUp.Steps(1_000_000, 2_000_000, seen.Add)) { }
        // Each step is 13,575. After 73 of them the value is 1,990,975, the 74th overshoots to
        // 2,004,550, and the closing report sets it to exactly 2,000,000.
        Assert.Equal((75, 1_013_575, 2_004_550, 2_000_000), (seen.Count, seen[0], seen[73], seen[74]));
    }

    [Fact]
    public void The_live_ranking_survives_whatever_the_server_says()
    {
        EnterLobby();
        Period(-10, 100_000_000);
        Game.IsTournamentOpen = true;
        UIQuickTourRank.Open();
        Loop.Pass(0.6);
        TournamentPlayer Racer(int id, int rank, long point) => new() { userID = id, rank = rank, point = point, firstName = $"<b>{id}</b>" };
        // Awkward on purpose: two racers share rank 3, one has rank 200 and one rank 0. The user
        // numbers must differ, or ToDictionary throws.
        Tournament.UpdateRank(new TournamentPlayer[] { Racer(1, 1, 500), Racer(6, 2, 450), Racer(7, 3, 320), Racer(3, 3, 300), Racer(4, 200, 5), Racer(5, 0, 1) }.ToDictionary(static racer => racer.userID), 1000);
        Loop.Pass(1.5);
        Tournament.UpdateRank(Tournament.GetData().rankList, 1000);
        Loop.Pass(1.5);
        // Three seconds after the first ranking the rows are still empty; the names stand there
        // after three more.
        Assert.Equal("ไม่มีข้อมูล", Text("CanvasQuickTourRank/Background/Body/Rank1/Name"));
        Loop.Pass(3);
        Assert.Equal("<b>1</b> ", Text("CanvasQuickTourRank/Background/Body/Rank1/Name"));
        // Of the two at rank 3 the one with 320 points is shown before the one with 300.
        Assert.Equal("<b>7</b> ", Text("CanvasQuickTourRank/Background/Body/Rank3/Name"));
        // 130 is what racer 7 lacks to rank 2: 450 - 320.
        Assert.Contains("130", Text("CanvasQuickTourRank/Background/Body/MyRank/Name"));
        Assert.Equal("ผู้เข้าร่วมแข่งขัน 6 คน", Text("CanvasQuickTourRank/Background/PlayerCount"));
        var prizes = Scene.Find("CanvasQuickTourRank")!.FindBelow("RewardList")!.GetBelow<LiveList<(int Place, long Chip)>>()!;
        // The reward list has four entries. Place 4 gets the last, 20, and so does place 10; from
        // place 11 on the prize is 0, though 30 rows are listed.
        Assert.Equal((30, "30", "20", "20", "0"), (prizes.Rows.Count(), Prize(3), Prize(4), Prize(10), Prize(11)));

        string Prize(int place) => prizes.Find(place)!.Node.Find("Chip")!.GetBelow<Label>()!.Text;
    }
}
