using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Tests;

public class PlayerInfoTests : OpenTableTest
{
    static readonly User.UserEntry Anna = new() { UserID = 905, FirstName = "Anna", LastName = "<b>B", Chip = 12_000, VIPLevel = 2, BotIdx = 1 };

    /// <summary>Opened by a touch on the seat, and filled by the server.</summary>
    UIPlayerInfo Ask(int vip = 0, params int[] seats)
    {
        var table = Open(seats);
        Game.Me.VIPLevel = vip;
        Click(Scene.Find("Slot6")!);
        Assert.Equal("84:06", Sent());
        table.RecvRequestPlayerInfo(Other, Anna);
        return Scene.Find<UIPlayerInfo>()!;
    }

    [Fact]
    public void Emotes_need_the_VIP_level_that_their_button_shows()
    {
        var info = Ask(vip: 3);
        var emotes = info.Node.Root.FindBelow("Emotes")!.Children;
        Assert.Equal(23, emotes.TakeWhile(static e => e.FindBelow("Text")!.Get<Label>()!.Text.Length == 0).Count());
        Assert.Equal(["VIP4", "VIP4", "VIP5"], emotes.Skip(23).Take(3).Select(static e => e.FindBelow("Text")!.Get<Label>()!.Text));
        Assert.Equal([0, 1, 2, 3, 4, 5, 15, 0], new[] { 34, 8, 6, 10, 11, 31, 35, 36 }.Select(UIPlayerInfo.VIPLevelForEmotion));

        info.SendUseEmotion(7);
        Assert.Equal(("", "ต้องการ VIP 4 จึงจะใช้งานได้ค่ะ", true), (Sent(), ToastText, info.Node.Shown));
        info.SendUseEmotion(10);
        Assert.Equal(("83:0A06", false), (Sent(), info.Node.Shown));
    }

    [Fact]
    public void Gifts_go_to_the_seat_and_from_seats_only()
    {
        var info = Ask();
        info.SendChip(5);
        Assert.True(info.Node.Shown);
        info.SendChip(4);
        Assert.Equal(("85:0506", false), (Sent(), info.Node.Shown));

        Scene.Clear();
        info = Ask(0, 0, Other);
        info.SendChip(0);
        Assert.Equal(("", false), (Sent(), info.Node.Shown));
    }

    /// <summary>The window opens under the finger, and half a second later there lies something that costs chips.</summary>
    [Fact]
    public void Who_presses_twice_on_a_player_gives_him_nothing()
    {
        Open();
        foreach (var slot in Scene.FindAll<SeatSlot>().Select(static slot => slot.Node))
        {
            var at = slot.ScreenMiddle;
            for (var i = 0; i < 2; i++)
            {
                Input.PointerDown(at.X, at.Y);
                Input.PointerUp(at.X, at.Y);
                Loop.Pass(0.5);
            }
            Assert.DoesNotContain(Sent().Split(' '), static message => message.Split(':')[0] is "83" or "85" or "144");
            Popups.Here!.Hide("CanvasPlayerInfo");
            Loop.Pass(1);
        }
    }

    [Fact]
    public void Who_takes_the_seat_of_the_player_shown_gets_nothing()
    {
        var info = Ask();
        var table = Game.GetSceneGame<SceneGameNineK>()!;
        table.RecvStand(Other);
        table.RecvSit(Other, new() { UserID = 999, FirstName = "Stranger" });
        Loop.Frame();
        Click(info.Node.Root.FindBelow("Gift4")!);
        Click(info.Node.Root.FindBelow("Emote0")!);
        info.SendChip(4);
        Assert.Equal("", Sent());
    }

    [Fact]
    public void Muting_twice_ends_it()
    {
        var info = Ask();
        info.MuteAndUnMute();
        info.MuteAndUnMute();
        Assert.Equal("36:89030000 37:89030000", Sent());
    }

    [Fact]
    public void A_full_list_takes_no_new_friend()
    {
        var info = Ask();
        info.AddFriend();
        Assert.Equal("144:89030000", Sent());
        Game.Me.FriendCount = Game.Me.FriendMax;
        info.AddFriend();
        Assert.Equal(("", "จำนวนเพื่อนของคุณเต็มแล้ว"), (Sent(), ToastText));
    }

    [Fact]
    public void Who_says_yes_while_he_is_shown_is_asked_no_more()
    {
        var info = Ask();
        var anna = new User.UserEntry { UserID = 905, FirstName = "Anna" };
        info.SetData(anna);
        var ask = info.Node.Root.FindBelow("Friend")!.Get<Button>()!;
        Loop.Frame();
        Assert.True(ask.Enabled);
        Game.GetUser()!.Friend.OnFriendAdd(new() { user_id = 905 });
        Loop.Frame();
        Assert.False(ask.Enabled);
        info.SetData(anna);
        Assert.False(ask.Enabled);
    }

    [Fact]
    public void A_friendship_ends_with_the_second_press()
    {
        Open();
        var window = Popups.Here!.Show("CanvasFriendInfo")!;
        var info = window.GetBelow<UIFriendInfo>()!;
        info.Show(Anna);
        Loop.Pass(0.4);
        Click(window.FindBelow("Delete")!);
        info.Show(Anna);
        Click(window.FindBelow("Delete")!);
        Assert.Equal(("", true), (Sent(), window.Shown));
        Click(window.FindBelow("Confirm")!);
        Assert.Equal(("146:89030000", false), (Sent(), window.Shown));
    }

    [Fact]
    public void The_piles_are_worth_what_the_server_takes_for_them() =>
        Assert.Equal(Velmora.LocalServer.Contents.Load().Gifts, UIPlayerInfo.Gifts.Select(static stakes => (long)stakes));
}
