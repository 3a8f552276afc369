/*
 * Tests the way from the lobby to a table: choosing a game, a stake and a table, and what becomes
 * of the choice when answers are slow or the line breaks. The test presses nodes as the player,
 * speaks as the server through Line or TestLine.Last, and compares what the client sent as
 * "id:bytes in hex". A call of Sent() whose result is dropped clears earlier messages, so that the
 * next one sees only what follows. After HangUp a new line needs DoUserData before the client goes
 * on asking.
 */
using Velmora.Client;
using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Tests;

public class RoomTests : LobbyTest, IAnalytics
{
    readonly List<string> _events = [];

    Task<bool> IAnalytics.CheckDependencies() => Task.FromResult(true);
    void IAnalytics.EnableCollection() { }
    void IAnalytics.SetUserId(string user) { }
    void IAnalytics.SetUserProperty(string name, string value) { }
    /// <summary>
    /// Only names are kept, in the order they come. The parameters are dropped, so no test here
    /// notices a change in them.
    /// </summary>
    void IAnalytics.LogEvent(string name, IReadOnlyList<FirebaseAT.ParamData> parameters) => _events.Add(name);

    [Theory]
    [InlineData(Game.PlayGame.NINEK, "177:0101")]
    [InlineData(Game.PlayGame.KANG, "177:0105")]
    [InlineData(Game.PlayGame.CHICKEN, "4112:06")]
    [InlineData(Game.PlayGame.BOXING, "8208:")]
    public void A_beginner_is_seated_by_touching_a_game(Game.PlayGame game, string message)
    {
        Storage.GetInstance().AutoSit = true;
        // The base class has signed in a player of level 10, who would see the choice of rooms
        // instead.
        Be(level: 1);
        EnterLobby();
        Sent();
        (Phone.Analytics, FirebaseAT.Inited) = (this, true);
        // Analytics is connected for this press alone and taken away again at once, because both
        // settings are static and events from entering the lobby would spoil the list.
        Press(game.ToString());
        (Phone.Analytics, FirebaseAT.Inited) = (null, false);
        Assert.Equal(message, Sent());
        Assert.Null(Scene.Find<UIRoom>());
        // CHICKEN is reported under another name than the enum has, the other games by their name
        // in small letters.
        Assert.Equal(["game_choose", (game == Game.PlayGame.CHICKEN ? "cockfight" : game.ToString().ToLowerInvariant()) + "_game_choose_quick"], _events);
    }

    [Fact]
    public void A_level_that_comes_in_the_lobby_opens_the_rooms()
    {
        Be(level: 3);
        EnterLobby();
        // The lobby is already open with level 3 when level 4 arrives, so the press must go by the
        // new level and not by the one at entry.
        Line.Say(Packet.PacketId.SC_USER_UPDATE_LEVEL, w => w.WriteUInt8(4));
        Loop.Pass(0.1);
        Press("HILO");
        Assert.NotNull(Scene.Find<UIRoom>());
    }

    [Theory]
    [InlineData(Game.PlayGame.HILO, "176:02000002")]
    [InlineData(Game.PlayGame.TAOPUPLA, "176:02000004")]
    [InlineData(Game.PlayGame.KANG, "38:040200")]
    [InlineData(Game.PlayGame.POKDENG, "38:020200")]
    public void A_room_is_asked_for_by_the_place_of_its_stake(Game.PlayGame game, string message)
    {
        Storage.GetInstance().AutoSit = false;
        EnterLobby();
        Sent();
        Press(game.ToString());
        // The default rooms hold 3, 5 and 7 players, which makes 15. The stake of 100 has no
        // button here but still counts for the total, and for the place: 1000 is sent as place 2.
        Assert.Equal(("กำลังเล่นอยู่ 15 คน", "1K", "7"), (Text("AllPlayer"), Text("1000/Face/TextTong"), Text("1000/Face/Players/TextPlayer")));
        Assert.Null(Scene.Find("100"));

        // A new line brings the game that was played last.
        Line.HangUp();
        Loop.Pass(2);
        GameNetwork.GetRemote()!.DoUserData(new() { UserID = 7 });
        // This entry names NineK as the last game while the window of the chosen one is still
        // open. The press on 1000 must go to the game of the window.
        EnterLobby(Game.PlayGame.NINEK);
        Sent();
        Press("1000");
        Assert.Equal(message, Sent());
    }

    [Theory]
    [InlineData("CanvasSelectRoom", "15,250")]
    [InlineData("CanvasRoom", "15.25K")]
    [InlineData("CanvasRoomKang", "15.25K")]
    [InlineData("CanvasRoomChicken", "15.25K")]
    public void Chips_that_come_while_a_room_is_chosen_are_seen_at_once(string window, string chips)
    {
        EnterLobby();
        Popups.Here!.Open(window);
        Loop.Frame();
        // The window is already open when the chips change, so it has to follow the packet. Only
        // the first window writes the amount in full.
        Line.Say(Packet.PacketId.SC_USER_UPDATE_CHIP, static w => w.WriteUInt64(15_250));
        Loop.Pass(0.1);
        Assert.Equal(chips, Text($"{window}/Window/Chip/TxtChip"));
    }

    [Fact]
    public void Any_numbers_of_players_can_be_shown()
    {
        EnterLobby(Game.PlayGame.KANG, (100, int.MaxValue), (1000, int.MaxValue));
        Press("KANG");
        // Twice int.MaxValue is 4,294,967,294, which an int cannot hold, so the sum needs a wider
        // type.
        Assert.Equal("กำลังเล่นอยู่ 4,294,967,294 คน", Text("AllPlayer"));
    }

    [Fact]
    public void NineK_has_kinds_of_rooms_and_tables_for_nine_or_five()
    {
        // Tables for five have stakes of their own.
        (Game.RoomCostCardsPlayer2_5[200], Game.RoomCostCardsPlayer2_5[300], Game.RoomCostCardsPlayer2_5[500]) = (1, 1, 9);
        // The stakes come unsorted on purpose: the place that is sent counts them in rising order,
        // so 500 is place 1 although it is named last.
        EnterLobby(Game.PlayGame.NINEK, (1000, 7), (100, 3), (500, 5));
        Sent();
        Press("NINEK");
        Press("Master");
        Assert.Equal(Const.TXT_PLAYING_2CARD + "\nกำลังเล่นอยู่ 15 คน", Text("AllPlayer"));
        Assert.Equal("5", Text("500/Face/Players/TextPlayer"));
        Press("500");
        Press("Back");
        Press("RoomMode");
        Assert.Equal("9", Text("500/Face/Players/TextPlayer"));
        Press("500");
        // The same stake has two places: 500 is second among 100, 500 and 1000 at nine seats, and
        // third among 200, 300 and 500 at five. The last byte differs with the kind of table.
        Assert.Equal("38:000101 38:000203", Sent());

        // The same stake at the other tables, or the choice of one.
        Press("RoomMode");
        // Changing the mode with 500 chosen asks for 500 at the other tables at once, as they have
        // that stake too.
        Assert.Equal("38:000101", Sent());
        Press("Back");
        Press("1000");
        Press("RoomMode");
        // 1000 does not exist at the tables for five, so the change sends nothing more and shows
        // their stakes to choose from.
        Assert.Equal(("38:000201", true), (Sent(), Scene.Find("300") is not null));

        // The mode that a table list has left behind is still one of two cards.
        Game.RoomCardMode = 3;
        Press("Close");
        Popups.Here!.Open("CanvasRoom");
        Loop.Frame();
        Scene.Find<UIRoom>()!.ChooseRoom(1);
        Assert.Equal("38:000101", Sent());
    }

    [Fact]
    public void Tables_are_listed_six_to_a_page_and_none_means_any()
    {
        EnterLobby();
        Press("KANG");
        Press("500");
        Sent();
        Tables(13);
        // Thirteen tables from 101 on make three pages: 101 to 106, 107 to 112, and 113 alone.
        // Prev is missing on the first page and Next on the last.
        Assert.NotNull(Scene.Find("106"));
        Assert.Null(Scene.Find("Prev"));
        Press("Next");
        Press("Next");
        Assert.Null(Scene.Find("Next"));
        Assert.Equal("4/5", Text("113/Face/Seat"));
        Press("113");
        // The table number goes low byte first: 113 is 71 in hex.
        Assert.Equal("39:0471000000", Sent());

        Tables(0);
        // An empty list leads to a request for any table at the chosen stake. Its flag follows the
        // stored AutoSit, which this test does not set, so the expected text is built from it.
        Assert.Equal("176:01000" + (Storage.GetInstance().AutoSit ? "1" : "0") + "05", Sent());
    }

    static void Tables(int count, int first = 101, Game.PlayGame game = Game.PlayGame.KANG)
    {
        // Goes through the last line and not through Line, because some tests hang up and the
        // lists must then arrive on the new one.
        TestLine.Last.Say(Packet.PacketId.SC_USER_ROOM_LIST, w =>
        {
            w.WriteUInt8((int)game + 1);
            w.WriteUInt8(count);
            for (var i = 0; i < count; i++)
            {
                w.WriteInt32(first + i);
                w.WriteUInt8(4);
                w.WriteUInt8(5);
            }
        });
        Loop.Pass(0.1);
    }

    /// <summary>A list names neither stake nor kind, and what is pressed there is joined.</summary>
    [Fact]
    public void On_a_slow_line_only_the_tables_that_were_asked_for_last_are_shown()
    {
        EnterLobby();
        // Leaves two questions for KANG unanswered before the one for POKDENG. Since a list does
        // not tell its stake, the two late KANG lists have to be passed over.
        Array.ForEach(["KANG", "500", "Back", "1000", "Close", "POKDENG", "500"], Press);
        Sent();
        Tables(1);
        Tables(0);      // nobody is sent to a table at a stake that he has left
        // The empty list must not send a join either, and the window goes on waiting for the
        // POKDENG tables.
        Assert.Equal((true, ""), (Scene.Find("Waiting") is not null, Sent()));
        Tables(1, 301, Game.PlayGame.POKDENG);
        Assert.NotNull(Scene.Find("301"));

        // A list that never comes holds back the next ones for a moment only, and one on a new line not at all.
        Array.ForEach(["Back", "500"], Press);
        // After three seconds without an answer the question counts as lost, so the next list
        // belongs to the newer question.
        Loop.Pass(3);
        Array.ForEach(["Back", "1000"], Press);
        Tables(1, 401, Game.PlayGame.POKDENG);
        Assert.NotNull(Scene.Find("401"));
        Array.ForEach(["Back", "500", "Back", "1000"], Press);
        // Two questions are open when the line breaks. Their answers cannot come any more, so the
        // first list on the new line is shown without a wait.
        Line.HangUp();
        Loop.Pass(1.5);
        GameNetwork.GetRemote()!.DoUserData(new() { UserID = 7 });
        Loop.Pass(0.1);
        Tables(1, 501, Game.PlayGame.POKDENG);
        Assert.NotNull(Scene.Find("501"));
    }

    [Theory]
    [InlineData("38:040100", "KANG", "500"), InlineData("4113:", "CHICKEN"), InlineData("8209:", "BOXING")]
    public void What_a_lost_line_has_kept_is_asked_for_on_the_next_one(string question, params string[] way)
    {
        EnterLobby();
        Array.ForEach(way, Press);
        Assert.NotNull(Scene.Find("Waiting"));
        Line.HangUp();
        Loop.Pass(0.1);
        Assert.Null(Scene.Find("Waiting"));
        Loop.Pass(2);
        // The new line alone is not enough: the question is repeated only after the user data has
        // come.
        Assert.DoesNotContain(question, Sent());
        GameNetwork.GetRemote()!.DoUserData(new() { UserID = 7 });
        Loop.Pass(0.1);
        Assert.Contains(question, Sent());
    }

    [Fact]
    public void Arenas_list_what_the_server_has_by_stake_and_only_once()
    {
        EnterLobby();
        Sent();
        Game.CCUChicken = 733;
        Press("CHICKEN");
        Assert.Equal(("4113:", "กำลังเล่นอยู่ 733 คน"), (Sent(), Text("CCU")));
        List();
        // Until a list comes, the number is the one from Game.CCUChicken. Then it is the sum over
        // the list, so an empty list makes it 0.
        Assert.Equal("กำลังเล่นอยู่ 0 คน", Text("CCU"));
        List(50_000, 500_000_000, 49_999);
        // The same list again must replace the rows and not add to them: three arenas with two
        // players each stay 6, not 12.
        List(50_000, 500_000_000, 49_999);
        Assert.Equal("กำลังเล่นอยู่ 6 คน", Text("CCU"));
        // Sorted by the number and not by the text, which would put 500000000 before a stake such
        // as 6000.
        Assert.Equal(["49999", "50000", "500000000"], Scene.Find("Rooms")!.Children.Select(c => c.Name));
        // The bounds are inclusive from below: 49,999 is still kind 0 and 50,000 already kind 1.
        Assert.Equal([0, 1, 5], new[] { 49_999L, 50_000, 500_000_000 }.Select(RoomRow.KindOf));
        Press("50000");
        Assert.Equal("4130:50C300000000000006", Sent());

        void List(params long[] stakes)
        {
            Line.Say(Packet.PacketId.SC_USER_ROOM_LIST_CHICKEN, w =>
            {
                w.WriteUInt8(stakes.Length);
                foreach (var stake in stakes)
                {
                    w.WriteUInt16(2);
                    w.WriteUInt64(stake);
                }
            });
            Loop.Pass(0.1);
        }
    }

    [Fact]
    public void Joins_wait_for_each_other()
    {
        EnterLobby();
        Sent();
        Game.GoToLoadGameSceneByGameChoose(Game.PlayGame.HILO);
        Loop.Pass(1.9);
        Game.GoToLoadGameSceneByGameChoose(Game.PlayGame.HILO);
        // The second join comes 1.9 seconds after the first and is swallowed. At 2.1 seconds the
        // next one goes out, so the wait ends in between.
        Assert.Single(Sent().Split(' '));
        Loop.Pass(0.2);
        Game.GoToLoadGameSceneByChooseRoom(3, 0);
        Assert.StartsWith("176:", Sent());

        // Who was refused chooses another one at once.
        TestLine.Last.Say(Packet.PacketId.SC_DIALOG_CODE, static w => w.WriteUInt8(Const.DIALOG_CODE_NOT_ENOUGH_CHIP));
        Loop.Frame();
        Sent();
        Game.GoToLoadGameSceneByChooseRoom(1, 0);
        Assert.StartsWith("176:", Sent());

        // What is not sent holds nothing up.
        Game.enterGame_Joining = false;
        Game.GoToLoadGameSceneByChooseRoom(4, 0);
        GameNetwork.ClearRemote();
        Game.GoToLoadGameSceneByGameChoose(Game.PlayGame.HILO);
        Assert.Equal("", Sent());
        // Neither of the two attempts has sent anything, so the mark must stay false. Otherwise
        // the player would wait for an answer to a question that was never asked.
        Assert.False(Game.enterGame_Joining);
    }

    /// <summary>The last press counts, also one that comes when the line has gone on the way out.</summary>
    [Theory]
    [InlineData(null, "176:01")]
    [InlineData("500", "176:01")]
    [InlineData("1000", "176:02")]
    public void A_room_chosen_at_a_table_is_joined_from_the_lobby(string? withoutLine, string joins)
    {
        EnterLobby();
        Scene.Define("GameHilo", () => new Node("Table"));
        Scene.Load("GameHilo");
        Loop.Frame();
        Scene.Add(UIRoom.Template(Game.PlayGame.HILO, ""));
        Loop.Frame();
        Sent();
        Press("500");
        // At a table the press only asks to leave. The join itself is kept until the lobby is
        // entered.
        Assert.Equal("17:", Sent());
        if (withoutLine is not null)
        {
            // The line goes while the player is leaving. A second press then still counts and
            // replaces the kept choice, so 1000 leads to place 2 and not to 1.
            GameNetwork.ClearRemote();
            Press(withoutLine);
            SignIn();
        }
        EnterLobby(Game.PlayGame.HILO);
        Assert.Contains(joins, Sent());
        EnterLobby(Game.PlayGame.HILO);
        // The kept choice is used up by the first entry. If it stayed, each return to the lobby
        // would send the player back to the table.
        Assert.DoesNotContain("176:", Sent());
    }

    [Fact]
    public void A_choice_made_at_a_table_is_not_for_the_next_player()
    {
        var joined = false;
        // The action is kept in static state and outlives the scene, so going to the login has to
        // drop it. Otherwise it would run when the next player's lobby loads.
        SceneLobby.SetLoadedAction(() => joined = true);
        Game.SendToLogin();
        Loop.Frame();
        SignIn();
        Scene.Load("Lobby");
        Loop.Pass(0.2);
        Assert.False(joined);
    }
}
