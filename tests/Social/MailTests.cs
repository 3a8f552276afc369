using Velmora.Client;
using Velmora.Engine;
using static Velmora.Client.Packet.PacketId;

namespace Velmora.Tests;

public class MailTests : SocialTest
{
    static MsgEntry Mail(long id, string type = "system", string source = "", long chip = 0, bool unread = false) =>
        new() { Msg_id = id, Type = type, Source = source, Chip = chip, Time = "25/12/2026 20:15", Unread = unread };

    static void OpenMails()
    {
        Popups.Here!.Open("CanvasMessage");
        Loop.Pass(0.6);
    }

    static string[] Rows(string list) => [.. Window.FindBelow(list)!.FindBelow("Content")!.Children.Where(static row => !row.Gone).Select(static row => row.Name)];

    [Theory]
    [InlineData("game_result", "hilo", -1500, "คุณเสีย|1,500 ชิป|จากการเล่น ไฮโล")]
    [InlineData("game_result", "kang", 2_000_000, "คุณได้รับ|2,000,000 ชิป|จากการเล่น แคง")]
    [InlineData("auto_buyin", "ninek", 5000, "คุณเติมชิปกลับเข้าห้อง เก้าเก|5,000 ชิป")]
    [InlineData("system", "bankrupt", 10, "คุณได้รับ|10 ชิป|จาก ชิปฉุกเฉิน")]
    [InlineData("iap", "bankrupt", 10, "คุณได้รับ|10 ชิป|จาก แพ็กเกจชิปฉุกเฉิน")]
    [InlineData("iap", "gold_t4", 0, "คุณได้รับ|จาก การเติมเงิน")]
    [InlineData("system", "", 0, "คุณได้รับ|จาก ระบบ")]
    public void A_mail_tells_what_came_and_where_from(string type, string source, long chip, string said) =>
        Assert.Equal(said, string.Join('|', MailText.Lines(Mail(1, type, source, chip)).Select(static line => line.Text)));

    [Fact]
    public void What_is_attached_is_told_in_words()
    {
        var mail = Mail(1, "iap", "shop");
        mail.items = new() { [380] = 1, [401] = 3, [361] = 2, [1009] = 1 };
        mail.Vip_Exp = 7;
        Assert.Equal("คุณได้รับ|+ 10|+ 3|500,000 ชิป จำนวน 2 ชิ้น|กาแฟโบราณ|จาก ร้านค้า", string.Join('|', MailText.Lines(mail).Select(static line => line.Text)));
    }

    [Fact]
    public void Looking_reads_all_mails_once_and_a_pushed_one_stands_on_top()
    {
        OpenMails();
        Assert.Contains("1025:", Sent());

        // Nothing is shown before the list is there, and then nothing twice.
        Line.Say(SC_MESSAGE_ADD_SYSTEM_V2, static w => Write(w, 3));
        Loop.Pass(0.1);
        Assert.Empty(Rows("Inbox"));
        Game.GameMessage.SysMsg = [Mail(1, unread: true), Mail(2, "unknown", unread: true), Mail(3)];
        Loop.Pass(0.6);
        Assert.Equal(["3", "1"], Rows("Inbox"));
        Assert.Contains("1027:020001000000000000000200000000000000", Sent());
        Assert.Equal(0, Game.GameMessage.unread);

        Line.Say(SC_MESSAGE_ADD_SYSTEM_V2, static w => Write(w, 9));
        Loop.Pass(0.1);
        Assert.Equal(["9", "3", "1"], Rows("Inbox"));
        Assert.Contains("1027:01000900000000000000", Sent());
        Assert.Equal(0, Game.GameMessage.unread);

        static void Write(PacketWriter w, long id)
        {
            w.WriteInt64(id);
            foreach (var text in new[] { "now", "system", "shop", "" })
                w.WriteString(text);
            w.WriteInt64(5);
            w.WriteInt32(0);
            w.WriteInt32(0);
            w.WriteString("Y");
            w.WriteInt32(0);
        }
    }

    [Fact]
    public void Who_only_wants_to_see_his_friends_has_read_no_mail()
    {
        Game.GameMessage.SysMsg = [Mail(1, unread: true)];
        UISocial.OpenFriends();
        Loop.Pass(1);
        Assert.True(Game.GameMessage.SysMsg[0].Unread);
        Assert.DoesNotContain("1027:", Sent());
    }

    [Fact]
    public void What_is_selected_is_deleted_after_a_question()
    {
        Game.GameMessage.SysMsg = [Mail(1), Mail(2), Mail(3)];
        OpenMails();
        Sent();
        var delete = Window.FindBelow("Foot")!.Find("Delete")!;
        Assert.False(delete.Active);
        Click(Window.FindBelow("Inbox")!.FindBelow("2")!.Find("toggle")!);
        Loop.Pass(0.4);
        Click(delete);
        Assert.Equal(("คุณต้องการลบข้อความที่เลือกไว้หรือไม่?", "1028:01000200000000000000", false), (Agree(), Sent(), delete.Active));
        Assert.Equal(["3", "1"], Rows("Inbox"));

        Click(Window.FindBelow("Foot")!.Find("All")!);
        Loop.Pass(0.4);
        Click(delete);
        Agree();
        Assert.Equal(("1028:020003000000000000000100000000000000", 0), (Sent(), Game.GameMessage.SysMsg!.Count));
    }

    // ---- talks

    static UserMsgEntry Said(long id, int from, string text = "hi") => new() { Msg_id = id, From_id = from, To_id = from == 7 ? 11 : 7, Text = text };

    static Node Tab(int user_id) => Window.FindBelow("Partners")!.FindBelow($"{user_id}")!;

    static void OpenTalk(int user_id = 11)
    {
        OpenMails();
        Click(Tab(user_id));
        Loop.Pass(0.6);
    }

    static void Push(TestLine line, long id, int partner, int from, string text) => line.Say(SC_MESSAGE_ADD_USER, w =>
    {
        w.WriteUInt32(partner);
        w.WriteInt64(id);
        w.WriteString("now");
        w.WriteString(text);
        w.WriteUInt32(from);
        w.WriteUInt32(from == 7 ? partner : 7);
        w.WriteString("Y");
    });

    [Fact]
    public void Tabs_come_with_the_list_of_talks_and_only_for_friends()
    {
        OpenMails();
        Assert.Empty(Rows("Partners"));
        Game.GameMessage.UserList = new() { [12] = true, [99] = true, [11] = false };
        Loop.Pass(0.1);
        Assert.Equal(["12", "11"], Rows("Partners"));
        Assert.Equal((true, false), (Tab(12).Find("New")!.Active, Tab(11).Find("New")!.Active));
        Sent();
        Click(Tab(12));
        Assert.Equal("1026:0C000000 1033:0C000000", Sent());
        Assert.False(Tab(12).Find("New")!.Active);
        Game.GetUser()!.Friend.OnFriendRemove(12);
        Assert.Equal(["11"], Rows("Partners"));
        Assert.True(Window.FindBelow("Inbox")!.Shown);
    }

    [Fact]
    public void A_talk_shows_all_that_was_said_and_the_own_words_when_they_come_back()
    {
        Game.GameMessage.UserList = new() { [11] = false };
        Game.GameMessage.UserMsg[11] = [Said(1, 11), Said(2, 7), Said(3, 11)];
        OpenTalk();
        Assert.Equal(["1", "2", "3"], Rows("Thread11"));
        var renamed = Person(11);
        renamed.first_name = "Nok";
        Game.GetUser()!.Friend.Init(new() { [11] = renamed });
        Loop.Pass(0.6);
        Assert.Equal(("Nok L", "Nok L"), (Window.FindBelow("Thread11")!.FindBelow("Name")!.Get<Label>()!.Text, Tab(11).Find("Name")!.Get<Label>()!.Text));

        var field = Window.FindBelow("Thread11")!.FindBelow("Input")!.Get<WritingField>()!;
        field.Text = " hello";
        Sent();
        Click(Window.FindBelow("Thread11")!.Find("Send")!);
        Assert.Equal(("1029:0B0000002068656C6C6F00", " hello", 3), (Sent(), field.Text, Rows("Thread11").Length));
        field.Focus();
        foreach (var (pause, sent) in new[] { (0.5, ""), (0.2, "1029:0B0000002068656C6C6F00") })
        {
            Loop.Pass(pause);
            Input.KeyDown(Key.Return);
            Input.KeyDown(Key.Return, KeyModifiers.Repeat);
            Loop.Frame();
            Assert.Equal(sent, Sent());
        }
        Push(Line, 4, 11, 7, " hello");
        Loop.Pass(0.1);
        Assert.Equal(("", true, "4"), (field.Text, field.HasFocus, Rows("Thread11")[^1]));

        // The button sends also what an input method has not settled yet; the next line can be begun before this one is back.
        Input.TextTyped("a");
        Input.TextComposed("b", 1);
        Loop.Frame();
        Click(Window.FindBelow("Thread11")!.Find("Send")!);
        Assert.Equal("1029:0B000000616200", Sent());
        field.Focus();
        Input.TextTyped("c");
        Input.KeyDown(Key.Return);
        Loop.Frame();
        Assert.Equal("1029:0B0000006300", Sent());
        Push(Line, 5, 11, 7, "ab");
        Loop.Pass(0.1);
        Assert.Equal("c", field.Text);

        // Each may be as long as the server takes it, whatever is on its way.
        Input.TextTyped(new string('d', 381));
        Input.KeyDown(Key.Return);
        Input.TextTyped(new string('e', 381));
        Loop.Frame();
        Push(Line, 6, 11, 7, "c");
        Push(Line, 7, 11, 7, new string('d', 380));
        Loop.Pass(0.1);
        Assert.Equal(new string('e', 380), field.Text);
    }

    [Fact]
    public void A_lost_line_keeps_what_is_shown_and_asks_for_the_rest()
    {
        Game.GameMessage.SysMsg = [Mail(1)];
        Game.GameMessage.UserList = new() { [11] = false };
        Game.GameMessage.UserMsg[11] = [Said(1, 11)];
        OpenTalk();
        Sent();

        GameNetwork.GetRemote()!.DoUserData(new() { UserID = 7, LoginType = "g2" });
        EnterLobby();
        Loop.Pass(0.5);
        Assert.Equal(["1", "11"], [.. Rows("Thread11"), .. Rows("Partners")]);
        Assert.False(Friend.IsReady);
        var asked = Sent();
        Assert.All(["1024:", "1030:", "1026:0B000000"], one => Assert.Contains(one, asked));
        Loop.Pass(2);
        Assert.Equal("", Sent());

        Game.GameMessage.UserMsg[11] = [Said(1, 11), Said(2, 11)];
        Loop.Pass(0.6);
        Assert.Equal(["1", "2"], Rows("Thread11"));

        PressText("ระบบ");
        Assert.Equal(["1"], Rows("Inbox"));
        Assert.Contains("1025:", Sent());
    }

    [Fact]
    public void An_invitation_is_news_until_it_is_seen_and_stays_until_the_player_is_there()
    {
        Game.GameMessage.UserList = new() { [11] = false };
        UIMessageUser.DoFriendInvite(11);
        Assert.True(Game.GameMessage.GetNewUnreadUserMsg());
        Befriend(11, 12);
        Game.GameMessage.UserMsg[11] = [Said(1, 11)];
        OpenTalk();
        Assert.False(Game.GameMessage.GetNewUnreadUserMsg());
        Assert.Equal(["1", "Invite"], Rows("Thread11"));
        Push(Line, 2, 11, 11, "come");
        Loop.Pass(0.5);
        Assert.Equal(["1", "Invite", "2"], Rows("Thread11"));

        // He doesn't sit anywhere yet.
        Follow();
        Line.Say(SC_DIALOG, static w => w.WriteString("เพื่อนของคุณไม่ได้อยู่ในห้องค่ะ"));
        Loop.Pass(0.5);
        Agree();
        Assert.Equal(["1", "Invite", "2"], Rows("Thread11"));

        Follow();
        Game.LoadGameScene();
        Loop.Pass(0.5);
        Assert.False(Game.GetUser()!.Friend.Get(11)!.inviting);

        static void Follow()
        {
            Sent();
            Click(Window.FindBelow("Invite")!.Find("Follow")!);
            Loop.Pass(0.1);
            Assert.Equal("150:0B000000", Sent());
        }
    }

    [Fact]
    public void An_invitation_without_a_talk_outlives_a_lost_line()
    {
        UIMessageUser.DoFriendInvite(11);
        GameNetwork.GetRemote()!.DoUserData(new() { UserID = 7, LoginType = "g2" });
        Befriend(11, 12);
        Line.Say(SC_MESSAGE_USER_LIST, static w => w.WriteInt32(0));
        Loop.Frame();
        Assert.True(Game.GameMessage.GetNewUnreadUserMsg());
        OpenMails();
        Assert.Equal(["11"], Rows("Partners"));
    }

    [Fact]
    public void An_invitation_goes_with_the_friend()
    {
        Game.GameMessage.UserMsg[11] = [Said(1, 11)];
        UIMessageUser.DoFriendInvite(11);
        OpenTalk();
        Assert.Equal(["1", "Invite"], Rows("Thread11"));
        Game.GetUser()!.Friend.OnFriendUpdate(11, Friend.Status.OFFLINE);
        Loop.Pass(1);
        Assert.Equal(["1"], Rows("Thread11"));
    }

    [Fact]
    public void A_mail_that_comes_first_after_a_lost_line_does_not_hide_the_talks()
    {
        GameNetwork.GetRemote()!.DoUserData(new() { UserID = 7, LoginType = "g2" });
        Sent();
        GameNetwork.GetRemote()!.DoRecvMsgAddSys(Mail(1));
        Game.GameMessage.Ask();
        Game.GameMessage.Ask();
        Assert.Equal("1024: 1030:", Sent());
    }

    [Fact]
    public void A_talk_begins_at_a_friends_row_can_be_muted_and_closed()
    {
        OpenFriends();
        Click(Row(13).Find("Chat")!);
        Loop.Pass(0.6);
        Assert.Equal("1031:0D000000 1026:0D000000 1033:0D000000", Sent());
        var thread = Window.FindBelow("Thread13")!;
        Click(thread.FindBelow("Mute")!);
        Assert.Equal(("36:0D000000", true), (Sent(), thread.Find("Send")!.Get<Button>()!.Enabled));
        Agree();
        Game.Me.MutedUser[13] = true;
        Loop.Pass(0.1);
        Assert.False(thread.Find("Send")!.Get<Button>()!.Enabled);
        Click(thread.FindBelow("Close")!);
        Agree();
        Assert.Equal(("1032:0D000000", false), (Sent(), Game.GameMessage.UserList.ContainsKey(13)));
        Assert.Empty(Rows("Partners"));
    }
}
