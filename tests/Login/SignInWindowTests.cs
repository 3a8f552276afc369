/*
 * Tests the desktop sign-in window against a fake web service. The constructor opens the window
 * for "line", and whatever it hands back lands in a list, with null for a player who left without
 * signing in. The setting answer_line chooses whether the service works, fails or stays silent; it
 * outlives a test, so Dispose sets it back.
 */
using System.Text.Json;
using Velmora.Desktop;
using Velmora.Engine;

namespace Velmora.Tests;

/// <summary>The desktop's stand-in for the networks' own apps: it never traps the player, whatever the service does.</summary>
public class SignInWindowTests : ScreenTest
{
    readonly FakeWeb _web = new();
    readonly List<JsonElement?> _done = [];

    public SignInWindowTests()
    {
        _web.On("/login", """{ "access_token": "t" }""");
        SignInWindow.Open("line", "LINE", "http://127.0.0.1/login", _done.Add);
        Loop.Pass(0.4);
    }

    public override void Dispose()
    {
        Client.Settings.Set("answer_line", "works");
        base.Dispose();
    }

    static void Write(string name) => Scene.Find("SignIn/Window/Name")!.Get<WritingField>()!.Text = name;

    [Fact]
    public void A_name_and_a_face_are_enough_and_are_there_next_time()
    {
        Click("OK");
        // OK without a name sends no request and keeps the window open, so the name can still be
        // written.
        Assert.Empty(_web.Asked);
        Write("ภูผา");
        Click("Face5");
        Click("OK");
        Loop.Pass(0.1);
        Assert.Equal("t", Assert.Single(_done)!.Value.GetProperty("access_token").GetString());
        // Face5 becomes face05.png, the number padded to two digits.
        Assert.EndsWith("&picture=face05.png", Assert.Single(_web.Asked));
        Assert.Null(Scene.Find("SignIn"));
        SignInWindow.Open("line", "LINE", "", _done.Add);
        var name = Scene.Find("SignIn/Window/Name")!.Get<WritingField>()!;
        Assert.Equal("ภูผา", name.Text);
        // The typed text replaces the remembered name instead of being added to it, so the field
        // must be ready for writing with its old text selected.
        Input.TextTyped("มานี");
        Loop.Frame();
        Assert.Equal("มานี", name.Text);
    }

    [Fact]
    public void Who_has_not_signed_out_sees_it_only_when_the_service_is_in_trouble()
    {
        Write("ภูผา");
        Click("OK");
        Loop.Pass(0.1);
        // A stored LoginType marks the player as not signed out. The next Open then answers from
        // the remembered name without showing the window.
        Preferences.Set("LoginType", 2);
        SignInWindow.Open("line", "LINE", "http://127.0.0.1/login", _done.Add);
        Loop.Pass(0.1);
        Assert.Null(Scene.Find("SignIn"));
        Assert.Equal(2, _done.Count(static answer => answer is not null));

        Client.Settings.Set("answer_line", "never");
        SignInWindow.Open("line", "LINE", "http://127.0.0.1/login", _done.Add);
        // A silent service must not keep the player out of sight for good: within 4 seconds there
        // is a Close to press, and it hands back null as the third answer.
        Loop.Pass(4);
        Click("Close");
        Assert.Null(_done[2]);
    }

    [Theory]
    [InlineData("never", 16)]
    [InlineData("fails", 0.1)]
    public void A_service_in_trouble_can_be_asked_again_or_left(string mode, double seconds)
    {
        Client.Settings.Set("answer_line", mode);
        Write("ภูผา");
        Click("OK");
        Loop.Pass(seconds);
        Assert.Null(Scene.Find("Waiting"));
        Assert.StartsWith("LINE", Scene.Find("Message")!.Get<Label>()!.Text);
        // Asks again and leaves straight away. The single null shows that neither the failed
        // attempts nor the abandoned one reported anything themselves.
        Click("OK");
        Click("Close");
        Assert.Null(Assert.Single(_done));
    }
}
