/*
 * Tests the social window of the lobby: friends, requests, recommended and blocked players, and
 * gifts. The base class enters the lobby with four friends and gives helpers that find a row by
 * user id, press a text and answer a dialog. Lists are filled by calling the same update methods
 * again and again, and a click is checked by the messages in Sent, where an id stands as four
 * bytes in hex, lowest first. Each call of Sent empties it, so helpers call it to drop what
 * opening a page has sent.
 */
using Velmora.Client;
using Velmora.Engine;
using Velmora.Trials;
using static Velmora.Client.Packet.PacketId;

namespace Velmora.Tests;

/// <summary>The window with friends, messages and gifts, opened in the lobby.</summary>
public abstract class SocialTest : LobbyTest
{
    protected SocialTest()
    {
        EnterLobby();
        (Game.Me.FriendMax, Game.Me.FriendCount) = (5, 0);
        Befriend(11, 12, 13, 14);
        UIFriend.OnFriendState(0, 0);
        Sent();
    }

    /// <summary>
    /// Replaces the whole list with newly made people, so earlier marks such as sended_chip are
    /// gone afterwards.
    /// </summary>
    protected static void Befriend(params int[] friends) => Game.GetUser()!.Friend.Init(friends.ToDictionary(static id => id, Person));

    /// <summary>
    /// The "&lt;b&gt;" in the first name is there on purpose: a label that reads markup would
    /// swallow it, and the comparisons of texts would fail.
    /// </summary>
    protected static Friend.Data Person(int id) => new() { user_id = id, username = $"u{id}", first_name = $"<b>F{id}", last_name = "L", chip = 1_234_567, status = Friend.Status.ONLINE };

    protected static Node Window => Scene.Find("CanvasMessage")!;

    protected static void OpenFriends(string? page = null)
    {
        UISocial.OpenFriends();
        Loop.Pass(0.5);
        if (page is not null)
            PressText(page);
        Sent();
    }

    /// <summary>
    /// Takes the first shown label, parents before children, whose text matches in full, and clicks
    /// its parent, because the label is only a part of the button.
    /// </summary>
    protected static void PressText(string text)
    {
        Click(Find(Window)?.Parent ?? throw new InvalidOperationException($"\"{text}\" is not on the screen"));
        Loop.Pass(0.5);

        Node? Find(Node node) => node.Shown && node.Get<Label>()?.Text == text ? node : node.Children.Select(Find).FirstOrDefault(static found => found is not null);
    }

    /// <summary>
    /// A user may have a row on more than one page, so only a shown one counts.
    /// </summary>
    protected static Node Row(int user_id) => Rows(Window).First(row => row.Name == $"{user_id}" && row.Shown);

    static IEnumerable<Node> Rows(Node node) => node.Children.SelectMany(Rows).Prepend(node);

    /// <summary>The dialog on top, answered with yes.</summary>
    protected static string Agree()
    {
        // The text has to be read before the click, which closes the dialog.
        var text = DialogText!;
        Loop.Pass(0.3);
        Click("OK");
        Loop.Pass(0.1);
        return text;
    }
}

public class FriendPageTests : SocialTest
{
    [Fact]
    public void Chips_go_to_who_has_none_yet_until_the_days_count_is_full()
    {
        // 12 already has chips and three of five gifts are used, so two are left: they go to 11
        // (0B) and 13 (0D), and 14 gets none.
        Game.GetUser()!.Friend.Get(12)!.sended_chip = true;
        UIFriend.OnFriendState(3, 0);
        OpenFriends();
        Assert.False(Row(12).Find("Send")!.GetBelow<Button>()!.Enabled);

        Click(Window.FindBelow("FriendAll")!.FindBelow("All")!);
        Assert.Equal("149:0B000000 149:0D000000 151:", Sent());

        // The counter closes all rows; asking goes on.
        UIFriend.OnFriendState(5, 0);
        Befriend(11, 12);
        Assert.False(Row(11).Find("Send")!.GetBelow<Button>()!.Enabled);
        Assert.False(Window.FindBelow("FriendAll")!.FindBelow("All")!.GetBelow<Button>()!.Enabled);
        Window.GetBelow<FriendAll>()!.SendAll();
        Assert.Equal("151:", Sent());
    }

    [Fact]
    public void A_row_sends_follows_invites_asks_and_removes()
    {
        OpenFriends();
        Click(Row(11).Find("Send")!);
        Click(Row(11).Find("Send")!);
        Click(Row(11).Find("Follow")!);
        Click(Row(11).Find("Invite")!);
        Row(11).Find("Invite")!.Get<Button>()!.Click();   // a double click invites once
        Click(Row(11).Find("Profile")!);
        // The second click on Send adds nothing, and neither does the second on Invite, so 149 and
        // 158 each appear once.
        Assert.Equal("149:0B000000 151: 150:0B000000 158:0B000000 147:0B000000", Sent());
        Assert.Equal("ส่งคำชวนเล่นแล้วค่ะ", Scene.Find<UINotifyMsg>()!.Node.GetBelow<Label>()!.Text);

        // Names are drawn as they were written.
        Click(Row(13).Find("Remove")!);
        Assert.False(Scene.Find("CanvasDialog")!.GetBelow<Label>()!.Rich);
        Assert.Equal(("คุณต้องการลบ <b>F13?", "146:0D000000"), (Agree(), Sent()));

        // Without a line nothing is said to be sent.
        Scene.Find<UINotifyMsg>()?.Node.RemoveNow();
        TestLine.Last.HangUp();
        Row(12).Find("Invite")!.Get<Button>()!.Click();
        Assert.Null(Scene.Find<UINotifyMsg>());
    }

    [Fact]
    public void A_friend_who_comes_moves_nobody_and_a_stranger_changes_nothing()
    {
        Befriend([.. Enumerable.Range(100, 40)]);
        OpenFriends();
        var scroll = Row(100).GetAbove<ScrollArea>()!;
        scroll.Offset = 700;
        // The row is compared as an object later: an update must change it in place, since
        // rebuilding the list would lose the scroll offset.
        var row = Row(110);
        var heard = 0;
        Friend.OnUpdateFriendList += Hear;
        Game.GetUser()!.Friend.OnFriendUpdate(110, Friend.Status.ONLINE);
        Game.GetUser()!.Friend.OnFriendUpdate(999, Friend.Status.ONLINE);
        // The event is static, so the handler must be removed or it would outlive the test. It was
        // heard once: 110 is a friend, 999 is not.
        Friend.OnUpdateFriendList -= Hear;
        Assert.Equal((1, 700f, row), (heard, scroll.Offset, Row(110)));

        void Hear(Dictionary<int, Friend.Data> friends) => heard++;
    }

    [Fact]
    public void Requests_are_answered_and_withdrawn()
    {
        // The first list holds requests the player has sent, the second those he has received.
        FriendInvite.OnUpdateList(new() { [21] = Person(21) }, new() { [22] = Person(22) });
        OpenFriends("คำขอเป็นเพื่อน");
        Click(Row(22).Find("Accept")!);
        // 155 carries 01 for yes or 00 for no, then the id: 16 is 22. Withdrawing an own request
        // is sent as a no with the id of the other player, 21.
        Assert.Equal(("คุณต้องการเพิ่ม <b>F22 เป็นเพื่อนหรือไม่?", "155:0116000000"), (Agree(), Sent()));
        Click(Row(22).Find("Decline")!);
        Assert.Equal(("คุณต้องการปฏิเสธ <b>F22 หรือไม่?", "155:0016000000"), (Agree(), Sent()));
        Click(Row(21).Find("Decline")!);
        Assert.Equal(("คุณต้องการยกเลิกคำขอเป็นเพื่อนของ <b>F21 หรือไม่?", "155:0015000000"), (Agree(), Sent()));
    }

    /// <summary>
    /// The message has names but no id. The id for the answer has to come from the list of
    /// invitations, so tests fill that list first.
    /// </summary>
    void RequestFrom(int user_id) => Line.Say(SC_FRIEND_REQUEST, w =>
    {
        w.WriteString($"u{user_id}");
        w.WriteString($"<b>F{user_id}");
    });

    /// <summary>
    /// Only the first line of the dialog is compared; null means that no request is being asked
    /// about.
    /// </summary>
    static string? Question => Scene.Find("FriendRequestDialog")?.GetBelow<Label>()?.Text.Split('\n')[0];

    [Fact]
    public void The_newest_request_waits_until_the_player_has_nothing_else_open_in_the_lobby()
    {
        FriendInvite.OnUpdateList([], new() { [21] = Person(21), [22] = Person(22), [23] = Person(23) });
        Scene.Define("GameKang", static () => new Node("Table"));
        Scene.Load("GameKang");
        // Both requests arrive at a table, where nothing may be asked. They have to survive the
        // change to the lobby and wait there for the shop to close; then 22, the later one, comes
        // first.
        Loop.Frame();
        RequestFrom(21);
        RequestFrom(22);
        Loop.Pass(5);
        Assert.Null(Question);

        EnterLobby();
        Popups.Here!.Open("CanvasShop");
        Loop.Pass(5);
        Assert.Null(Question);
        Popups.Here.Hide("CanvasShop");
        Loop.Pass(2);
        Assert.Equal("<b>F22 ต้องการเป็นเพื่อนกับคุณ", Question);
        Assert.False(Scene.Find("FriendRequestDialog")!.GetBelow<Label>()!.Rich);

        // Another one doesn't take its place under the player's hand, and the answer is for whom he sees.
        RequestFrom(23);
        Loop.Pass(5);
        Sent();
        Click("OK");
        Assert.Equal("155:0116000000", Sent());
        Loop.Pass(2);
        Assert.StartsWith("<b>F23", Question);
        Click("Cancel");
        Assert.Equal("155:0017000000", Sent());
    }

    [Fact]
    public void A_request_that_was_taken_back_is_not_asked_about()
    {
        // 21 has been put in no list here, so the request alone brings no question.
        RequestFrom(21);
        Loop.Pass(2);
        Assert.Null(Question);

        FriendInvite.OnUpdateList([], new() { [22] = Person(22) });
        RequestFrom(22);
        Loop.Pass(2);
        Assert.NotNull(Question);
        // Emptying the list must also close a question that is already on the screen.
        FriendInvite.OnUpdateList([], []);
        Loop.Pass(0.1);
        Assert.Null(Question);
    }

    [Fact]
    public void Recommended_players_are_asked_once_each_and_blocked_ones_heard_again()
    {
        FriendRecommended.OnUpdateList(new() { [31] = Person(31), [32] = Person(32) });
        FriendBlock.OnUpdateList(new() { [41] = Person(41) });
        UIFriend.OnFriendState(3, 1);
        OpenFriends("เพื่อนแนะนำ");
        var counters = Window.FindBelow("FriendRecommended")!.FindBelow("Foot")!.Children.Where(static part => part.Name == "Counter").Select(static part => part.Find("Text")!.Get<Label>()!.Text);
        // Cuts out what stands between the bold marks; the 3 is the length of "<b>".
        Assert.Equal(["3/5", "1/5"], counters.Select(static text => text[(text.IndexOf("<b>") + 3)..text.IndexOf("</b>")]));
        Click(Row(31).Find("Add")!);
        Click(Row(31).Find("Add")!);
        Click(Row(32).Find("Send")!);
        // Two clicks on Add ask 31 (1F) once. Chips sent from this page are followed by 153, where
        // the page of friends has 151.
        Assert.Equal("144:1F000000 149:20000000 153:", Sent());
        Click(Window.FindBelow("FriendRecommended")!.FindBelow("All")!);
        Assert.Equal("144:1F000000 144:20000000", Sent());

        PressText("ผู้เล่นที่บล็อก");
        Sent();
        Click(Row(41).Find("UnBlock")!);
        Assert.Equal(("คุณต้องการปลดบล็อก <b>F41?", "37:29000000"), (Agree(), Sent()));
    }

    [Fact]
    public void Gifts_run_out_but_for_the_houses()
    {
        // Gift 1 has no sender and ran out nine seconds ago, yet it stays and shows no time. Gift
        // 3 has a sender and must vanish once its 1.5 seconds are over.
        FriendGift.OnUpdateList(new()
        {
            [1] = new() { index = 1, recieve_chip = 500_000, expire_date = Clock.Local.AddSeconds(-9) },
            [2] = new() { index = 2, user_id = 11, expire_date = Clock.Local.AddHours(25).AddSeconds(1.9), send_date = new(2026, 12, 25, 20, 15, 7) },
            [3] = new() { index = 3, user_id = 12, expire_date = Clock.Local.AddSeconds(1.5) },
        });
        OpenFriends();
        PressText("ของขวัญ");
        Assert.Equal("156:", Sent());
        Assert.Equal(("Tarla", "500K", false), (Row(1).Find("Name")!.Get<Label>()!.Text, Row(1).FindBelow("Amount")!.GetBelow<Label>()!.Text, Row(1).Find("Time")!.Active));
        // Opening the window and the page takes about a second, so 25 hours and 1.9 seconds have
        // become 25 hours and a fraction. The fraction isn't shown, and of the hours only the one
        // beyond a full day.
        Assert.Equal(("ส่งของขวัญให้คุณ เมื่อ 25/12/2026 20:15:07", "จำกัดเวลา 01:00:00"), (Row(2).Find("SendDate")!.Get<Label>()!.Text, Row(2).Find("Time")!.GetBelow<Label>()!.Text));

        Loop.Pass(2);
        Assert.Equal([true, true, false], new[] { 1, 2, 3 }.Select(static gift => Window.FindBelow($"{gift}") is { Shown: true }));
        Click(Row(2).Find("Recieve")!);
        // The index of a gift is sent as two bytes, lowest first.
        Assert.Equal("157:0200", Sent());

        // What is gone from the screen can still be collected with the others.
        Click(Window.FindBelow("Gift")!.FindBelow("All")!);
        // Goes by the list and not by the screen: 2 is still in it after its own click, and 3
        // although its row is gone. Afterwards the list is empty.
        Assert.Equal(("157:0100 157:0200 157:0300", 0), (Sent(), FriendGift._GiftList.Count));
    }
}
