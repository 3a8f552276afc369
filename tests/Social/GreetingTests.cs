using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Tests;

/// <summary>The last of the windows that greet a player after the sign-in.</summary>
public class GreetingTests : SocialTest
{
    /// <param name="again">The same player was here before, and has taken all that had come by then.</param>
    void Greet(int friends = 4, int gifts = 0, bool again = false)
    {
        Befriend([.. Enumerable.Range(11, friends)]);
        FriendGift.Forget();
        FriendGift.IsReady = again;
        FriendRecommended.Forget();
        UISocialLoginController.Reset();
        UISocialLoginController.DoOpen();
        Loop.Pass(0.1);
        if (gifts >= 0)
            FriendGift.OnUpdateList(Enumerable.Range(1, gifts).ToDictionary(static i => i, static i => new FriendGift.Data { index = i, user_id = 0 }));
        Loop.Pass(0.1);
    }

    static bool Greets => Scene.Find("CanvasSocialLogin") is not null;
    static string? Page => new[] { "FriendGift", "FriendAll", "FriendRecommended" }.FirstOrDefault(static page => Scene.Find("CanvasSocialLogin")?.FindBelow(page)?.Shown == true);
    static void PressAll() => Click(Scene.Find("CanvasSocialLogin")!.FindBelow("All")!);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Gifts_come_first_then_chips_for_friends_then_the_lobby(bool again)
    {
        Greet(gifts: 2, again: again);
        Assert.Equal(("FriendGift", true), (Page, Scene.Find<UISocialLoginController>()!.IsSeen));
        Sent();
        PressAll();
        Loop.Pass(0.1);
        Assert.Equal(("FriendAll", "157:0100 157:0200 151:"), (Page, Sent()));
        PressAll();
        Assert.StartsWith("149:0B000000 149:0C000000 149:0D000000 149:0E000000 151:", Sent());
        UIFriend.OnFriendState(4, 0);
        Befriend(11, 12, 13, 14);
        Loop.Pass(0.5);
        Assert.False(Greets);

        // Only the next sign-in brings it again.
        UISocialLoginController.DoOpen();
        Assert.False(Greets);
    }

    [Fact]
    public void Who_has_given_to_all_friends_today_sees_nothing_of_it()
    {
        UIFriend.OnFriendState(4, 0);
        Greet();
        Assert.Equal((null, false), (Page, Scene.Find<UISocialLoginController>()!.IsSeen));
        Loop.Pass(0.5);
        Assert.False(Greets);
    }

    [Fact]
    public void A_double_click_does_not_press_the_next_steps_button()
    {
        Greet(gifts: 1);
        Sent();
        var all = Scene.Find("CanvasSocialLogin")!.FindBelow("All")!;
        PressAll();
        var at = all.ScreenMiddle;
        Loop.Pass(0.1);
        Input.PointerDown(at.X, at.Y);
        Input.PointerUp(at.X, at.Y);
        Loop.Pass(0.1);
        Assert.Equal(("FriendAll", "157:0100 151:"), (Page, Sent()));
    }

    [Fact]
    public void Who_has_no_friends_is_shown_some_and_the_last_one_asked_ends_it()
    {
        Greet(friends: 0);
        Assert.Equal("FriendRecommended", Page);
        FriendRecommended.OnUpdateList(new() { [31] = Person(31), [32] = Person(32) });
        Loop.Pass(1);
        Sent();
        Click(Scene.Find("31")!.Find("Add")!);
        // A new friend leaves the list; the other one is still to be asked.
        FriendRecommended.OnUpdateList(new() { [32] = Person(32) });
        Loop.Pass(0.5);
        Assert.True(Greets);
        Click(Scene.Find("32")!.Find("Add")!);
        Assert.Equal("144:1F000000 144:20000000", Sent());
        Loop.Pass(0.5);
        Assert.False(Greets);
    }

    [Fact]
    public void The_second_step_waits_for_the_friends_of_this_sign_in()
    {
        Befriend(11);
        Friend.Forget();
        FriendGift.Forget();
        UISocialLoginController.Reset();
        UISocialLoginController.DoOpen();
        FriendGift.OnUpdateList([]);
        Loop.Pass(1);
        Assert.Equal((true, null), (Greets, Page));
        Befriend(12);
        Loop.Pass(0.1);
        Assert.Equal("FriendAll", Page);
    }

    [Fact]
    public void Skipping_while_it_waits_ends_everything_once()
    {
        Greet(gifts: -1);
        Loop.Pass(1.2);
        Assert.Equal("FriendGift", Page);
        var entered = 0;
        Tournament.ResultAction = () => entered++;
        Click(Scene.Find("CanvasSocialLogin")!.FindBelow("Skip")!);
        Tournament.ResultAction = () => entered++;
        FriendGift.OnUpdateList([]);
        Loop.Pass(1);
        FriendRecommended.OnUpdateList([]);
        OpenFriends("เพื่อนแนะนำ");
        Click(Window.FindBelow("FriendRecommended")!.FindBelow("All")!);
        Assert.Equal((1, false), (entered, Greets));
    }
}
