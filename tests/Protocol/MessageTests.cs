/*
 * Sends server messages to the client over a test line and checks what they change: stored state,
 * open dialogs, messages sent back and calls to screens. The constructor signs in, empties the
 * list of sent messages and makes user 7, so a test starts from a signed-in client. Say writes the
 * fields of a message and runs one frame, after which the test reads the result. Where a message
 * speaks to a screen, a ScreenRecorder stands in for it; its call list is static, and New empties
 * it.
 */
using Velmora.Client;
using Velmora.Engine;
using static Velmora.Client.Packet.PacketId;

namespace Velmora.Tests;

/// <summary>What messages do beyond storing what they say.</summary>
public class MessageTests : ClientTest
{
    readonly TestLine _line;
    readonly Remote _remote;

    public MessageTests()
    {
        _line = SignIn();
        // Drops what signing in has sent, so that SentIds holds nothing but the answers to the
        // test's own messages.
        _line.Sent.Clear();
        _remote = GameNetwork.GetRemote()!;
        Game.NewUser(new() { UserID = 7 });
    }

    int[] SentIds => [.. _line.Sent.Select(s => s.Id)];

    /// <summary>
    /// The type of each field picks its width on the line: byte 1, ushort 2, int 4, long 8 bytes.
    /// The casts at the calls are therefore part of the message: a bare 2 takes four bytes, (byte)2
    /// one. A field of another type matches no case and is left out without an error.
    /// </summary>
    void Say(Packet.PacketId id, params object[] fields)
    {
        _line.Say(id, w =>
        {
            foreach (var field in fields)
                switch (field)
                {
                    case string text:
                        w.WriteString(text);
                        break;
                    case byte number:
                        w.WriteUInt8(number);
                        break;
                    case ushort number:
                        w.WriteUInt16(number);
                        break;
                    case int number:
                        w.WriteUInt32(number);
                        break;
                    case long number:
                        w.WriteUInt64(number);
                        break;
                }
        });
        // The message is handled in a frame, so without this a test would look at the state before
        // it.
        Loop.Frame();
    }

    [Fact]
    public void A_numbered_dialog_says_its_text_and_asks_for_free_chips_when_chips_are_short()
    {
        Say(SC_DIALOG_CODE, (byte)5);
        Assert.Null(DialogText);
        Say(SC_DIALOG_CODE, (byte)2);
        Assert.Equal("จำนวนชิปของคุณไม่พอ ต้องการเพิ่มชิปไหมคะ", DialogText);
        Say(SC_DIALOG_CODE, (byte)2);    // it stands there already
        Assert.Equal([(int)CS_USER_FREE_CHIP], SentIds);
        Say(SC_DIALOG_CODE, (byte)6);    // only while no other dialog is open
        Assert.Single(Scene.FindAll<UIDialog>());
    }

    [Fact]
    public void Binding_an_account_marks_it_and_leads_to_a_new_sign_in()
    {
        Preferences.Set("LoginType", 4);
        Say(SC_BIND_ACCOUNT_COMPLETE, "f", "ln");
        Assert.False(Game.Me.isBindLine);
        Assert.Contains("บัญชี LINE ของคุณถูกใช้งานไปแล้ว", Notice());
        // The first notice has to be gone before the second message, or the search for a notice
        // below could find the wrong one.
        Scene.FindAll<UIDialogNotice>().ForEach(d => d.DoClose());
        Loop.Frame();
        Say(SC_BIND_ACCOUNT_COMPLETE, "t", "ln");
        Assert.Equal((false, false, true), (Game.Me.isBindLorvanta, Game.Me.isBindApple, Game.Me.isBindLine));
        Assert.Contains("ใช้บัญชี LINE เข้าสู่ระบบได้เลย", Notice());
        // The sign-in starts with the click and not with the message; the LoginType set at the top
        // must be gone by then.
        Click(Scene.Find<UIDialogNotice>()!.Node.GetBelow<Button>()!.Node);
        Assert.Equal(("Login", false), (Scene.Name, Preferences.Has("LoginType")));

        static string Notice() => string.Join('\n', Scene.FindAll<Label>().Select(static label => label.Text));
    }

    [Fact]
    public void The_own_record_stores_the_sign_in_and_the_tutorials_place_but_another_players_does_not()
    {
        _remote.DoUserData(new() { LoginType = "ln", UserName = "u", Level = 3, VIPLevel = 4 });
        Assert.Equal((2, "u", 5), (Preferences.GetInt("LoginType"), Preferences.GetString("LoggedInUserName"), Preferences.GetInt("tutorial")));
        Assert.Equal((true, false), (Storage.GetInstance().EnableInterstitial, Storage.GetInstance().EnableBanner));
        // Level 9 belongs to a friend and must leave the stored 5 alone, while the own level 7
        // below replaces it.
        _remote.DoFriendInfo(new() { Level = 9 });
        Assert.Equal(5, Preferences.GetInt("tutorial"));
        Say(SC_USER_UPDATE_LEVEL, (byte)7);
        Assert.Equal(7, Preferences.GetInt("tutorial"));
    }

    [Fact]
    public void Items_are_bought_rented_and_taken_off()
    {
        // The fields are item, quantity and seconds of rent. With 0 seconds an item is owned; with
        // 60 it is rented and expires 60 s from now.
        Say(SC_USER_UPDATE_INVENTORY, (ushort)10, 2, 0);
        Say(SC_USER_UPDATE_INVENTORY, (ushort)11, 1, 60);
        Assert.Equal([(10, 2, false), (11, 1, true)], Game.Me.Inv.Select(i => (i.ItemID, i.Quantity, i.IsRent)));
        Assert.Equal(Clock.Local.AddSeconds(60), Game.Me.Inv[1].ExpireTime);
        Say(SC_USER_UPDATE_INVENTORY, (ushort)10, 3, 0);
        // 0 seconds ends a rent even though the quantity is 1. Item 10 gets 0 seconds too, but was
        // never rented and so just changes to 3.
        Say(SC_USER_UPDATE_INVENTORY, (ushort)11, 1, 0);    // the rent is over
        Assert.Equal([(10, 3)], Game.Me.Inv.Select(i => (i.ItemID, i.Quantity)));
        Say(SC_USER_UPDATE_INVENTORY, (ushort)10, 0, 0);
        Assert.Empty(Game.Me.Inv);

        Say(SC_USER_UPDATE_EQUIPMENT, (ushort)20, (byte)2);
        // Slot 3 does not hold item 20, so nothing is taken off. Slot 2 of the message is the
        // entry with Slot 1 in Equ[0]; taking the item off sets its ItemID to 0 and keeps the
        // entry.
        Say(SC_USER_REMOVE_EQUIPMENT, (ushort)20, (byte)3);
        Assert.Equal(20, Game.Me.Equ[0].ItemID);
        Say(SC_USER_REMOVE_EQUIPMENT, (ushort)20, (byte)2);
        Assert.Equal((0, 1), (Game.Me.Equ[0].ItemID, Game.Me.Equ[0].Slot));
    }

    [Fact]
    public void The_lobbys_tournament_counts_go_by_their_key()
    {
        // The three pairs 2: 20, 1: 10 and 5: 50 come out of order on purpose of the check: read
        // by position, the counts would be 20 and 10 instead of 10 and 20. Key 5 belongs to
        // neither count.
        Say(SC_USER_ENTER_LOBBY, (byte)0, (byte)0, 0, (byte)0, (byte)0, (byte)1, (byte)3, 2, 20, 1, 10, 5, 50, (byte)0, (byte)0, (byte)0, (byte)1, (byte)0, 0, 0);
        Assert.Equal((10, 20), (Game.Tour1Count, Game.Tour2Count));
        Assert.Equal("ChangeGame", Scene.Name);
    }

    [Fact]
    public void Lists_that_are_cached_name_the_next_time_to_ask()
    {
        Say(SC_USER_RESPONE_ALL_MAXIMUM_CHIP, 300, 120, (byte)0);
        Say(SC_USER_RESPONE_CACHETIME_MAXIMUM_CHIP, 300, 120);
        // 180 is 300 - 120, the other time is the plain 120. Rounding keeps a fraction of a second
        // between message and check from mattering.
        Assert.Equal((180, 120), (Math.Round((Game.Ranking_AllMaxChip_NextUpdate - Clock.Local).TotalSeconds), Math.Round((Game.Ranking_AllGame_NextUpdate - Clock.Local).TotalSeconds)));
    }

    [Fact]
    public void Places_beside_the_arenas()
    {
        var chickens = ChickenGameData.GetInstance();
        // The last field is the number of arenas: two for chickens, one for boxing, whose field 1
        // is therefore null.
        Say(SC_USER_ENTER_ROOM_CHICKEN, 1, 2L, 0, (byte)2);
        Say(SC_USER_ENTER_ROOM_BOXING, 1, 2L, 0, (byte)1);
        Assert.Equal((2, true, false), (chickens.ArenaData.Length, BoxingGameController.GetFieldData(0) is not null, BoxingGameController.GetFieldData(1) is not null));
        // There is no room without a ring.
        Say(SC_USER_ENTER_ROOM_CHICKEN, 1, 2L, 0, (byte)0);
        Say(SC_USER_ENTER_ROOM_BOXING, 1, 2L, 0, (byte)0);
        Assert.Equal((1, true), (chickens.ArenaData.Length, BoxingGameController.GetFieldData(0) is not null));

        // Users 5 and 6 are put on the same place, one after the other. Arena 1 and seat 3 of the
        // message are the indexes 0 and 2.
        foreach (var id in new[] { SC_GAME_UPDATE_HILIGHT_PLAYER_CHICKEN, SC_GAME_UPDATE_HILIGHT_PLAYER_BOXING })
            foreach (var user in new[] { 5, 6 })
                Say(id, (byte)1, (byte)3, "g2", user, "", "", "", "", 0L, (byte)1, (byte)0, (byte)0, "");
        Assert.Equal(5, chickens.ArenaData[0].HilightPlayerData[2]!.UserID);    // the first keeps the place
        // Boxing goes the other way: the later user replaces the first.
        Assert.Equal(6, BoxingGameController.GetFieldData(0)!.hilightPlayerData[2]!.UserID);

        // After the arena comes a count of 2, then pairs of seat and income: 3 with 100, 9 with 5.
        // Nobody was put on seat 9, and that must not keep seat 3 from its income.
        Say(SC_GAME_HILIGHT_PLAYER_SEAT_INCOME_CHICKEN, (byte)1, (byte)2, (byte)3, 100L, (byte)9, 5L);
        Say(SC_GAME_HILIGHT_PLAYER_SEAT_INCOME_BOXING, (byte)1, (byte)1, (byte)3, 200L);
        Assert.Equal((100, 200), (chickens.ArenaData[0].HilightPlayerData[2]!.Income, BoxingGameController.GetFieldData(0)!.hilightPlayerData[2]!.Income));
        Say(SC_GAME_REMOVE_HILIGHT_PLAYER_CHICKEN, (byte)1, (byte)3);
        Assert.Null(chickens.ArenaData[0].HilightPlayerData[2]);
        Say(SC_GAME_UPDATE_HP_CHICKEN, (byte)200, (ushort)1, (ushort)1);    // no such arena

        // Where there is no table, gestures are seen in the arena.
        Game.SetBoxingGame((IBoxingScreen)Open(ScreenRecorder.New()));
        // Both gestures carry 1, 3, 4, but reach the screen differently: the chip has 1 taken off
        // all three numbers, the emotion off the last two.
        Say(SC_PLAYER_CHIP, (byte)1, (byte)3, (byte)4);
        Say(SC_PLAYER_EMOTION, (byte)1, (byte)3, (byte)4);
        Assert.Equal(["RecvPlayerChip(0, 2, 3)", "RecvPlayerEmotion(1, 2, 3)"], ScreenRecorder.Calls.Select(static call => call.ToString()));
    }

    [Fact]
    public void The_daily_game_is_announced_a_minute_after_it_can_be_played()
    {
        Phone.Notices = (INotices)ScreenRecorder.New();
        Say(SC_DAILY_BONUS_NOTIFY, (ushort)2);
        // Phone.Notices is static and would otherwise keep the recorder after this test.
        Phone.Notices = null;
        var when = (DateTime)ScreenRecorder.Calls.Single(c => c.Name == "Schedule").Arguments[3].Value!;
        // The message says 2 minutes, and one is added: 2 * 60 + 60 = 180 s.
        Assert.Equal(180, Math.Round((when - Clock.Local).TotalSeconds));
    }

    [Fact]
    public void Friends_come_and_go()
    {
        var friends = Game.GetUser()!.Friend;
        friends.OnFriendAdd(new() { user_id = 3 });
        Say(SC_FRIEND_STATUS, 3, (byte)2);
        // User 4 is no friend. That the list is empty once 3 is removed shows that a status does
        // not add anyone.
        Say(SC_FRIEND_STATUS, 4, (byte)1);
        Assert.Equal(Friend.Status.ONLINE, friends._Friends[3].status);
        Say(SC_FRIEND_REMOVE, 3, (ushort)0);
        Assert.Empty(friends._Friends);
    }

    [Fact]
    public void Who_is_muted_is_not_heard()
    {
        Game.SetSceneGame((ITableScene)Open(ScreenRecorder.New()));
        Say(SC_USER_UPDATE_MUTED_USER, (ushort)1, 3);
        // Forgets what opening the screen and the mute list may have told it, so that the single
        // call below is the chat.
        ScreenRecorder.Calls.Clear();
        Say(SC_CHAT, 3, "a", (byte)1, "x", (byte)0);
        Say(SC_CHAT, 4, "b", (byte)1, "y", (byte)0);
        Assert.Equal("ChatText(4, b, 1, y, NORMAL)", Assert.Single(ScreenRecorder.Calls).ToString());
    }

    [Fact]
    public void Mail_asks_for_what_it_does_not_know_yet()
    {
        Say(SC_MESSAGE_ADD_SYSTEM, 1L, "", "", "", "", 0L, 0, 0, 0, "y");
        Assert.Equal((0, null), (Game.GameMessage.unread, Game.GameMessage.SysMsg));
        Say(SC_MESSAGE_ADD_USER, 9, 1L, "", "hi", 9, 7, "Y");
        // Neither mail is simply stored; the client sends these two requests, in this order.
        Assert.Equal([(int)CS_REQUEST_MESSAGE_UNREAD, (int)CS_ADD_MESSAGE_USER_LIST], SentIds);
        // Only a friend has a place where it can be read.
        Assert.False(Game.GameMessage.GetNewUnreadUserMsg());
        Game.GetUser()!.Friend.OnFriendAdd(new() { user_id = 9 });
        Assert.True(Game.GameMessage.GetNewUnreadUserMsg());
    }

    [Fact]
    public void Many_ids_go_in_several_messages()
    {
        _remote.Packet.SendReadMessage([]);
        _remote.Packet.SendDeleteMessage([.. Enumerable.Range(0, 8192)]);
        // A body is a count of 2 bytes and 8 bytes for each id. 8191 ids make 65,530 bytes; one
        // more would make 65,538, beyond the 65,535 that two bytes can say. So 8192 ids go as 8191
        // and 1, and an empty list still sends its count.
        Assert.Equal([2, 2 + 8191 * 8, 2 + 8], _line.Sent.Select(s => s.Body.Length));
    }

    [Fact]
    public void A_tournaments_result_waits_for_its_end()
    {
        // Counts how often the template is built, which is how the test knows that the result was
        // shown.
        var shown = 0;
        Templates.Register("Prefabs/CanvasQuickTourResult", () =>
        {
            shown++;
            return new Node();
        });
        Say(SC_TOURNAMENT_IS_OPEN, (byte)1);
        // 7 is the user made in the constructor, so this entry is the player's own.
        var own = new object[] { "", 7, "", "", "", "", "", 0L, (byte)1 };
        Say(SC_TOURNAMENT_RESULT, [(byte)0, 1, 2, (byte)0, .. own, 5L]);
        Assert.Equal(0, shown);
        Tournament.RunResult();
        // The first run uses the result up; a second must not show it again.
        Tournament.RunResult();
        Assert.Equal(1, shown);

        Game.TournamentDataList = [new() { ID = 1 }, new() { ID = 2 }];
        Say(SC_TOUR_REMOVE, 1);
        Assert.Equal(2, Assert.Single(Game.TournamentDataList).ID);
    }

    [Fact]
    public void A_game_that_is_only_cleared_shows_no_end()
    {
        Game.SetSceneGame((ITableScene)Open(ScreenRecorder.New()));
        Game.CurrentGame = Game.PlayGame.NINEK;
        Say(SC_GAME_END_NINEK, (byte)0, (byte)0, (byte)2);
        // The list was not cleared after New, so this also holds that opening the screen tells it
        // nothing. The recorder lists void members only, hence questions to the screen do not
        // count.
        Assert.Equal("ClearTableData()", Assert.Single(ScreenRecorder.Calls).ToString());
    }

    [Fact]
    public void A_server_that_repeats_itself_is_heard_once()
    {
        Say(SC_DIALOG, "full");
        Say(SC_DIALOG, "full");
        Say(SC_DIALOG_ERROR, "full");
        Assert.Single(Scene.FindAll<UIDialog>());
        // The rule against repeats is for messages; the client's own call may show the same text
        // again.
        Game.ShowDialog("full");
        Assert.Equal(2, Scene.FindAll<UIDialog>().Count);
    }

    [Fact]
    public void No_more_than_five_dialogs_wait()
    {
        // The numbered texts differ from round to round, so the limit of five is at work here and
        // not the rule against repeats.
        for (var i = 0; i < 10; i++)
        {
            Say(SC_DIALOG, $"{i}");
            Say(SC_DIALOG_CODE, (byte)Const.DIALOG_CODE_NOT_ENOUGH_GOLD);
            Say(SC_FORCE_UPDATE, $"update {i}", "");
        }
        Assert.Equal(5, Scene.FindAll<UIDialog>().Count);
    }

    [Fact]
    public void A_damaged_amount_is_no_bet()
    {
        Game.SetSceneGame((ITableScene)Open(ScreenRecorder.New()));
        // long.MinValue has no positive counterpart, so turning its sign cannot give an amount;
        // the screen must not hear of it.
        Say(SC_PLAYER_DOWN, (byte)1, (byte)1, long.MinValue);
        Assert.Empty(ScreenRecorder.Calls);
    }

    [Fact]
    public void A_flood_is_taken_in_portions()
    {
        // Writes to the line directly, because Say would run a frame after each message. The chips
        // equal the message's place in the row, so Game.Me.Chip tells how many were handled: 1,000
        // a frame, then the last 500.
        for (var chips = 1; chips <= 2_500; chips++)
            _line.Say(SC_USER_UPDATE_CHIP, w => w.WriteInt64(chips));
        foreach (var heard in new[] { 1_000, 2_000, 2_500 })
        {
            Loop.Frame();
            Assert.Equal(heard, Game.Me.Chip);
        }
    }

    [Theory]
    [InlineData("a\nb\r\n\u2028c", "a b c")]
    [InlineData("น้ำ\u0e49\u0e49\u0e49\u0e49", "น้ำ\u0e49\u0e49")]
    [InlineData("\u202eabc", "abc")]
    [InlineData("👩\u200d🚀 สมชาย", "👩\u200d🚀 สมชาย")]
    public void What_players_type_stays_in_its_line(string typed, string read)
    {
        Game.SetSceneGame((ITableScene)Open(ScreenRecorder.New()));
        // The typed text goes in as name and as message, so both are checked.
        Say(SC_CHAT, 4, typed, (byte)1, typed, (byte)0);
        Assert.Equal($"ChatText(4, {read}, 1, {read}, NORMAL)", Assert.Single(ScreenRecorder.Calls).ToString());
    }
}
