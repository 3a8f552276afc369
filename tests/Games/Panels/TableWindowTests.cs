/*
 * Plays an open table by clicks, keys and direct calls, then compares what the player reads in
 * dialogs, labels and toasts with the packets that went out. A test usually calls Sent() before
 * the step it checks, because that empties the record and leaves just the packets that follow.
 * Loop.Frame and Loop.Pass move the game's clock on, so timed effects run without real waiting.
 * Several tests set static state such as Game.TourInfo or Game.IsStandLeaveRoom and put it back at
 * their end, since it belongs to no single table and would reach the next test.
 */
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Tests;

/// <summary>Menu, back key, change of table and the hints for beginners.</summary>
public class TableWindowTests : OpenTableTest
{
    /// <summary>
    /// Runs a frame after the key, because callers look at the windows and the dialog right after
    /// it.
    /// </summary>
    static void Back()
    {
        Input.KeyDown(Key.Escape);
        Loop.Frame();
    }

    [Fact]
    public void The_back_key_closes_what_is_open_and_then_asks_to_leave()
    {
        var table = Open();
        Popups.Here!.Open("CanvasOptions");
        Loop.Frame();
        Assert.True(Popups.Here!.IsOpen("CanvasOptions"));
        Back();
        Assert.Equal((false, null), (Popups.Here!.IsOpen("CanvasOptions"), DialogText));
        Back();
        Assert.Equal("คุณต้องลุกจากที่นั่งก่อน\nต้องการไปล็อบบี้ใช่หรือไม่", DialogText);
        // Empties the record, so that the last check speaks just of the third key press.
        Sent();
        Back();
        // The third press takes the question away as a refusal would: no dialog is left and no
        // packet has gone out.
        Assert.Equal((null, ""), (DialogText, Sent()));
    }

    [Fact]
    public void The_back_key_closes_the_raise_slider_before_it_asks_to_leave()
    {
        Play(raise: 200, max: 100_000);
        Scene.Find<UIGamePlayerParent>()!.ShowCmdUI();
        Loop.Frame();
        var panel = Scene.Find<UIPlayCmd>()!;
        // With the slider closed this opens it and sends nothing yet. The amount is then moved to
        // the top end, so that a bet sent by mistake on closing would show up in Sent().
        panel.SendRaise();
        panel.Slider.Value = 1;
        Sent();
        Back();
        Assert.Equal((false, null, ""), (panel.UIRaise.Active, DialogText, Sent()));
        // The whole label is compared, so an amount left over from the slider would fail here.
        Assert.Equal("เพิ่ม", panel.Node.Find("Raise")!.GetBelow<GoldButton>()!.Text.Text);
        Back();
        Assert.NotNull(DialogText);
    }

    /// <summary>All that he has there stays behind, also what lies in the game: it isn't named once more.</summary>
    [Theory]
    [InlineData(true, Const.TXT_STAND_LADDER), InlineData(false, Const.TXT_STAND_LOBBY)]
    public void Who_leaves_a_tournament_is_told_only_what_that_costs(bool ladder, string question)
    {
        // The same trial yields a warning about 100 chips in an ordinary game, as the next test
        // shows. Here the whole dialog must equal the tournament's question, which proves that the
        // warning is left out.
        Trials.Trial.Named("panel/turn").Open();
        var table = Game.GetSceneGame<SceneGame>()!;
        // A tournament is known in two ways: by the player's TourInfo for a ladder, or by a mark
        // on the table itself. Each has its own question.
        if (ladder)
            Game.TourInfo = new();
        else
            table.SetTournamentIsOpen(true);
        table.LeaveRoom();
        Assert.Equal(question, DialogText);
        Game.TourInfo = null;
    }

    /// <summary>Before a game and behind its end there is nothing to tell.</summary>
    [Theory]
    [InlineData("panel/turn", "เกมยังไม่จบ ออกตอนนี้จะเสีย 100 ชิปค่ะ\n")]
    [InlineData("kang/first turn", "เกมยังไม่จบ ออกตอนนี้จะเสีย 500 ชิปค่ะ\n")]
    [InlineData("pokdeng/turn", "เกมยังไม่จบ ออกตอนนี้จะเสีย 1,000 ชิป\nหรือมากกว่านั้นตามไพ่เจ้ามือค่ะ\n")]
    [InlineData("hilo/bets", "เดิมพันที่ลงไว้ยังลุ้นต่อได้นะคะ\nผลจะส่งไปที่กล่องข้อความค่ะ\n")]
    [InlineData("pokdeng/own bank", "มือของเจ้ามือยังเล่นต่อจนจบนะคะ\nผลจะส่งไปที่กล่องข้อความค่ะ\n")]
    [InlineData("table/seated", "")]
    [InlineData("table/payout", "")]
    [InlineData("kang/called", "")]
    [InlineData("pokdeng/end", "")]
    [InlineData("pokdeng/own bank's end", "")]
    [InlineData("hilo/won", "")]
    public void Who_leaves_a_running_game_is_told_first_what_becomes_of_his_chips(string trial, string told)
    {
        Trials.Trial.Named(trial).Open();
        var table = Game.GetSceneGame<SceneGame>()!;
        table.LeaveRoom();
        // The warning, with its own line break, stands directly before the question. An empty one
        // means that the dialog holds the question and nothing else.
        Assert.Equal(told + Const.TXT_STAND_LOBBY, DialogText);
    }

    /// <summary>His bets go on by themselves when he has chosen so.</summary>
    [Fact]
    public void Whoever_has_more_in_the_game_by_the_time_of_his_answer_is_asked_once_more()
    {
        Trials.Trial.Named("panel/turn").Open();
        var table = Game.GetSceneGame<SceneGameNineK>()!;
        Sent();
        table.LeaveRoom();
        // Changes the stake while the question is still open: the 100 chips named in it become 100
        // + 300 = 400.
        table.TableUpdatePlayerKChip(Own, 300);
        Click("OK");
        Loop.Frame();
        // OK was an answer to 100 chips, not to 400, so nothing is sent and the question comes
        // again with the new sum.
        Assert.Equal(("", "เกมยังไม่จบ ออกตอนนี้จะเสีย 400 ชิปค่ะ\n" + Const.TXT_STAND_LOBBY), (Sent(), DialogText));
        // Folding between question and answer brings no third question; this time OK sends the
        // request to leave.
        table.UpdateTablePlayerStatus(Own, GamePlayer.GamePlayerStatus.FOLD);
        Click("OK");
        Assert.Equal(("81:", null), (Sent(), DialogText));
        Game.IsStandLeaveRoom = false;
    }

    [Fact]
    public void Whose_bank_has_its_cards_by_the_time_of_his_answer_is_asked_once_more()
    {
        Trials.Trial.Named("pokdeng/own bank").Open();
        var table = Game.GetSceneGame<SceneGamePokdeng>()!;
        // Takes the running game away, so that the first question has no warning. The deal that
        // follows puts the bank's cards into play before the answer.
        table.ClearTableData();
        Sent();
        table.LeaveRoom();
        Assert.Equal(Const.TXT_STAND_LOBBY, DialogText);
        table.TableDealCard();
        Click("OK");
        Loop.Frame();
        Assert.Equal(("", Const.TXT_STAKE_BANK + "\n" + Const.TXT_STAND_LOBBY), (Sent(), DialogText));
        // Nothing has changed since the second question, so this answer counts.
        Click("OK");
        Assert.Equal(("81:", null), (Sent(), DialogText));
        Game.IsStandLeaveRoom = false;
    }

    [Fact]
    public void Every_question_on_the_way_out_says_what_it_costs()
    {
        Trials.Trial.Named("panel/turn").Open();
        // Three ways out that share the warning: standing up, following a friend and the quick
        // tournament. Just the start of the text is compared, and Cancel clears the dialog so that
        // the next way must raise its own.
        foreach (var way in new Action[] { Scene.Find<TableView>()!.SendStand, static () => Game.FollowFriend(77), new QuickTournamentBTN().OnClick })
        {
            way();
            Assert.StartsWith("เกมยังไม่จบ ออกตอนนี้จะเสีย 100 ชิปค่ะ\n", DialogText);
            Click("Cancel");
        }
    }

    [Fact]
    public void A_ladders_stake_rises_and_the_tip_with_it()
    {
        var table = Open();
        Game.TourInfo = new();
        // The two packets carry different amounts, 2,000 and 4,000. After both of them the tip
        // must read 2,000.
        TestLine.Last.Say(Packet.PacketId.SC_GAME_TONG_UPDATE, static w => w.WriteInt32(2_000));
        TestLine.Last.Say(Packet.PacketId.SC_TOUR_INFO_UPDATE, static w => { w.WriteUInt32(4_000); w.WriteUInt8(0); });
        Loop.Frame();
        Assert.Equal("ทิป 2,000", table.TipButton.Text.Text);
        Game.TourInfo = null;
    }

    [Fact]
    public void A_double_click_tips_once()
    {
        var tip = Open().TipButton;
        Sent();
        Click(tip.Node);
        // The second click comes a quarter of a second after the first and goes straight to the
        // button. Sent() must hold a single packet; a second tip would appear in it as well.
        Loop.Pass(0.25);
        tip.Click();
        Assert.Equal("86:", Sent());
    }

    [Theory]
    [InlineData(true, false, "คุณต้องลุกจากที่นั่งก่อน")]
    [InlineData(true, true, "ทัวร์นาเมนต์นี้จะจบลง")]
    [InlineData(false, false, null)]
    public void Following_a_friend_costs_what_the_way_to_the_lobby_costs_and_asks_the_same(bool sits, bool ladder, string? question)
    {
        Open(sits ? [0, Own, Other] : [0, Other]);
        Game.TourInfo = ladder ? new() : null;
        Game.FollowFriend(77);
        if (question is not null)
        {
            // While the question is open nothing may have been sent; the packet waits for OK. Who
            // merely watches has no seat to lose, gets no question and sends at once.
            Assert.Equal("", Sent());
            Assert.Contains(question, DialogText);
            Click("OK");
        }
        // The body is the friend's number as four bytes, lowest first: 77 is hex 4D, hence
        // 4D000000.
        Assert.Equal("150:4D000000", Sent());
        Game.TourInfo = null;

        // He sits here.
        Game.FollowFriend(900);
        // User 900 is at this very table, so there is nowhere to go: neither question nor packet.
        Assert.Equal((null, ""), (DialogText, Sent()));
    }

    [Theory]
    [InlineData(true, "81:")]
    [InlineData(false, "17:")]
    public void Who_sits_is_asked_before_he_goes_to_a_table_of_the_list(bool sits, string leaves)
    {
        Open(sits ? [0, Own, Other] : [0, Other]);
        Popups.Here!.Open("CanvasRoom");
        var rooms = Scene.Find<UIRoom>()!;
        rooms.ChooseRoom(1);
        // Fills the list by hand with one room, which the click below finds by its number, 105.
        Scene.Find<ITableList>()!.Show(Game.PlayGame.NINEK, [new() { roomID = 105, seat = 3, seatMax = 9 }]);
        Loop.Frame();
        Sent();
        Click("105");
        if (sits)
        {
            Assert.Equal("", Sent());
            Assert.Contains("คุณต้องลุกจากที่นั่งก่อน", DialogText);
            Click("OK");
        }
        // The packet depends on where he is: 81 once a seated player has agreed, 17 at once for
        // one who watches.
        Assert.Equal(leaves, Sent());
        // Both of these are static and would otherwise outlive the test.
        SceneLobby.SetLoadedAction(null);
        Game.IsStandLeaveRoom = false;
    }

    /// <summary>Of 10,499 chips there are 9,999 in the lobby: Kang takes its stake of 500 at the end.</summary>
    [Theory]
    [InlineData(10_499, true, "จำนวนชิปของคุณไม่พอ ต้องการเพิ่มชิปไหมคะ", "29:")]
    [InlineData(10_500, true, "เกมยังไม่จบ ออกตอนนี้จะเสีย 500 ชิปค่ะ\n" + Const.TXT_STAND_LOBBY, "")]
    [InlineData(4_000, false, Const.TXT_STAND_LOBBY, "")]
    public void Nobody_gives_up_chips_for_a_table_that_he_cant_pay(int chips, bool plays, string told, string sent)
    {
        Trials.Trial.Named("kang/first turn").Open();
        var table = Game.GetSceneGame<SceneGameKang>()!;
        Game.KangPlayer = [new(500, 0), new(10_000, 0)];
        Game.Me.Chip = 1_000;
        // Splits his chips between the account and the table: of 10,499 there are 1,000 in the
        // account and 9,499 here. The check must therefore add the two.
        table.UpdateTablePlayerChip(Own, chips - 1_000);
        if (!plays)
            table.ClearTableData();
        Popups.Here!.Open("CanvasRoomKang");
        Scene.Find<UIRoom>()!.ChooseRoom(1);
        Scene.Find<ITableList>()!.Show(Game.PlayGame.KANG, [new() { roomID = 105, seat = 3, seatMax = 5 }]);
        Loop.Frame();
        Sent();
        Click("105");
        // In a running game the stake of 500 goes off first: 10,499 leaves 9,999, one short of
        // 10,000, and he is offered chips; 10,500 leaves exactly 10,000 and he gets the question
        // about leaving. With 4,000 and no game running he has nothing to give up and gets the
        // plain question.
        Assert.Equal((told, sent), (DialogText, Sent()));
    }

    [Fact]
    public void The_sign_of_a_full_table_goes_with_the_first_free_seat()
    {
        var table = Open(0, 1, 3, 4, 5, 6, 7, 8);
        Scene.Add(UIChangeGame.Template());
        // Eight seats are taken and the own one is free; this stranger fills the ninth and makes
        // the table full.
        table.RecvSit(Own, new() { UserID = 999 });
        Loop.Frame();
        Assert.NotNull(Scene.Find("UIChangeRoom"));
        table.RecvStand(4);
        Loop.Frame();
        Assert.Null(Scene.Find("UIChangeRoom"));
    }

    [Theory]
    [InlineData(0, true), InlineData(2, false)]
    public void From_a_ladders_match_no_other_room_can_be_chosen(int ladder, bool can)
    {
        Open();
        Game.TournamentIndex = ladder;
        Popups.Here!.Open("CanvasOptions");
        // The index is 0 outside a ladder's match, and there the button works; any other value
        // tried here, such as 2, must turn it off.
        Assert.Equal(can, Scene.Find("CanvasOptions/Window/Rows/Rooms")!.GetBelow<GoldButton>()!.Enabled);
        Game.TournamentIndex = 0;
    }

    [Fact]
    public void A_touch_beside_a_window_closes_it()
    {
        var table = Open();
        Popups.Here!.Open("CanvasOptions");
        // A window ignores touches beside it for a while after it opens. At 0.6 seconds the touch
        // still does nothing, and a tenth of a second later it closes the window, so the limit
        // lies between the two.
        Loop.Pass(0.6);
        Touch();   // the second half of a slow double click
        Assert.True(Popups.Here!.IsOpen("CanvasOptions"));
        Loop.Pass(0.1);
        Touch();
        Assert.Equal((false, false), (Popups.Here!.IsOpen("CanvasOptions"), Scene.Find("Block") is not null));

        // the next time, too
        Loop.Pass(1);
        Popups.Here!.Open("CanvasOptions");
        // The wait has to begin anew with each opening. Were it counted from the first one, this
        // touch would already close the window.
        Loop.Pass(0.5);
        Touch();
        Assert.True(Popups.Here!.IsOpen("CanvasOptions"));

        static void Touch()
        {
            Input.PointerDown(500, -300);
            Input.PointerUp(500, -300);
            Loop.Frame();
        }
    }

    [Theory]
    [InlineData("dialog")]
    [InlineData("question that has gone at once")]
    [InlineData("line")]
    [InlineData("time")]
    [InlineData("refused")]
    public void The_wait_for_another_table_ends_with_whatever_comes_first(string what)
    {
        // The own player has no seat here. Confirming the question sends the request and brings up
        // the sign that the cases below must take away.
        Open(0, 1);
        UIChangeGame.ChangeRoom();
        Scene.Find<UIDialog>()!.OkButton();
        Loop.Pass(1);
        Assert.Equal("20:", Sent());
        Assert.NotNull(Scene.Find("LoadingChangeRoom"));
        switch (what)
        {
            case "dialog": Game.ShowDialog("ไม่ได้ค่ะ"); break;
            // The dialog is removed before a frame has run, so merely looking for an open dialog
            // in each frame would miss it.
            case "question that has gone at once": Game.ShowDialog("ชิปไม่พอค่ะ", type: UIDialog.Type.OK_CANCEL).Remove(); break;
            case "line": TestLine.Last.HangUp(); break;
            // One second has passed already, so the wait is 10.1 seconds old and must have given
            // up by then.
            case "time": Loop.Pass(9.1); break;
            default: Game.ShowNotify("ไม่พบห้องให้เปลี่ยนค่ะ"); break;
        }
        // The sign has two frames in which to go, whatever ended the wait.
        Loop.Frame();
        Loop.Frame();
        Assert.Null(Scene.Find("LoadingChangeRoom"));
    }

    [Fact]
    public void Each_hint_comes_once_and_the_last_one_ends_the_lessons()
    {
        Open();
        // The stored number is the progress through the lessons. At 1 the first hint no longer
        // comes; the second moves it to 2, and calling it twice makes no difference.
        Preferences.Set("tutorial", 1);
        var hints = UITutorial.Open()!;
        hints.ShowGame01();
        Assert.Null(hints.Node.Find("Step1"));
        hints.ShowGame02();
        hints.ShowGame02();
        Assert.Equal((2, true), (Preferences.GetInt("tutorial"), hints.Node.Find("Step2") is not null));
        // A later hint takes the place of the one on show, so Step2 disappears while the number
        // goes on to 4.
        hints.ShowGame05();
        Assert.Equal((4, false), (Preferences.GetInt("tutorial"), hints.Node.Find("Step2") is not null));
        Preferences.Set("tutorial", 6);
        Game.Me.Level = 3;
        hints.ShowGame03();
        Assert.Equal(7, Preferences.GetInt("tutorial"));
    }

    [Fact]
    public void A_beginner_who_stands_up_learns_how_to_play_on()
    {
        var table = Open();
        Preferences.Set("tutorial", 1);
        // The hint must come from standing up alone, as the test never opens the lessons itself.
        table.RecvStand(Own);
        Assert.NotNull(Scene.Find("CanvasTutorial/Step5"));
    }

    [Fact]
    public void The_last_game_begins_with_the_own_line()
    {
        var table = Open();
        table.ShowLastMatchUI();
        Loop.Frame();
        // With no game recorded the window stays shut and a toast says so.
        Assert.Equal((false, "ยังไม่มีข้อมูลเกมล่าสุดค่ะ"), (Popups.Here!.IsOpen("CanvasHelp"), ToastText));

        // Index 0 is the newest game. The seats are deliberately not in the order of winnings, and
        // one name carries a markup tag.
        table.Model!.LastGameList.Insert(0, new()
        {
            [0] = new() { Name = "<size=90>B", MoneyK = 500 }, [1] = new() { Name = "A", MoneyK = 900 }, [Own] = new() { Name = "me", Self = 1, MoneySave = -50, MoneyK = -100 },
        });
        table.ShowLastMatchUI();
        Loop.Frame();
        var rows = Scene.Find<UIHelp>()!.Node.FindBelow("Content")!.Children;
        // The own line comes first though it lost; the others follow by winnings, 900 before 500.
        Assert.Equal(["me", "A", "<size=90>B"], rows.Select(static r => r.Find("Name")!.Get<Label>()!.Text));
        // what was won is green
        Assert.Equal([("-150", false), ("+900", true), ("+500", true)], rows.Select(static r => r.Find("Money")!.Get<Label>()!).Select(static money => (money.Text, money.Colour.Green > money.Colour.Red)));
        // The tag in the name must be shown as text, so no name label may read markup.
        Assert.All(rows, static r => Assert.False(r.Find("Name")!.Get<Label>()!.Rich));
    }

    [Fact]
    public void One_countdown_at_a_time()
    {
        var table = Open();
        Game.TournamentMarkTime = (float)Clock.Now;
        table.TournamentCountdownToStart(9);
        Loop.Pass(0.5);
        // Must replace the countdown that is running. After 2.1 more seconds this one has 3.9 left
        // and shows cd4; the first, 2.6 seconds old, would have 6.4 left and show cd7.
        table.TournamentCountdownToStart(6);
        Loop.Pass(2.1);
        Assert.Null(Scene.Find("cd7"));
        Assert.NotNull(Scene.Find("cd4"));
    }
}
