/*
 * Plays the login scene as a player would, by loading it, clicking on its nodes and letting the
 * loop run, then checks the scene, the preferences and the login data. The constructor defines the
 * scene and replaces the web sender, so events are gathered in a list and answered locally.
 * Preferences and a kept sign-in have to be stored before Open, so that the scene finds them when
 * it loads. The server's side is played through TestLine, and steps that take time need a
 * Loop.Pass or Loop.Frame before the next check.
 */
using System.Net;
using System.Text.RegularExpressions;
using Velmora.Client;
using Velmora.Client.Qel.Auth.Lorvanta;
using Velmora.Engine;
using WebRequest = Velmora.Client.WebRequest;

namespace Velmora.Tests;

public class SceneLoginTests : ClientTest
{
    /// <summary>
    /// Filled from the asynchronous sender while a test may be waiting on its count, so both sides
    /// lock the list.
    /// </summary>
    readonly List<string> _events = [];

    public SceneLoginTests()
    {
        Scene.Define("Login", SceneLogin.Template);
        WebRequest.Send = async (message, _) =>
        {
            // A request without content counts as an empty body: it matches no event name and is
            // still answered with OK and an empty object.
            var body = message.Content is null ? "" : await message.Content.ReadAsStringAsync();
            if (Regex.Match(body, "\"event_name\":\"(.*?)\"") is { Success: true } found)
                lock (_events)
                    _events.Add(found.Groups[1].Value);
            return new(HttpStatusCode.OK) { Content = new StringContent("{}") };
        };
    }

    /// <summary>
    /// A false or a type of 0 writes nothing rather than clearing anything, so a value stored
    /// earlier still counts. The second opening in the new player's test relies on that.
    /// </summary>
    static void Open(bool accepted = true, int type = 0)
    {
        if (accepted)
            Preferences.Set("TOSConfirmed", 1);
        if (type > 0)
            Preferences.Set("LoginType", type);
        Scene.Load("Login");
        Loop.Pass(1.5);
    }

    static bool Waits => Scene.Find("Waiting") is not null;

    [Fact]
    public void Who_comes_back_sees_the_title_whole_from_its_first_picture_on()
    {
        Scene.Define("Before", static () => new Node("Before"));
        Scene.Load("Before");
        Loop.Frame();
        // Stays null until a picture of the login scene has been presented. Assert.True also fails
        // on null, so a scene that never showed up does not pass.
        bool? whole = null;
        var longest = LastPicture.Longest;
        LastPicture.Longest = 100;    // the pictures may take their time here
        WindowLoop.Presented += Look;
        try
        {
            RunInWindow(() =>
            {
                // Leaves the first scene from within the running window loop. The name check keeps
                // Login from being loaded again on later rounds.
                if (WindowLoop.HasBegun && Scene.Name == "Before")
                    Scene.Load("Login");
                if (whole is not null)
                    WindowLoop.Quit();
            });
        }
        finally
        {
            WindowLoop.Presented -= Look;
            LastPicture.Longest = longest;
        }
        Assert.True(whole);

        void Look()
        {
            // Those of the lobby are made ahead, unseen.
            if (Scene.Name == "Login")
                whole ??= Scene.FindAll<Backdrop>().TrueForAll(static scenery => scenery.Stands || scenery.Node.Opacity == 0);
        }
    }

    [Fact]
    public void A_new_player_accepts_the_terms_and_chooses_a_language()
    {
        Open(accepted: false);
        Assert.Equal(("Y", "en"), (Preferences.GetString("_NotFirstTime"), Preferences.GetString("_Lang")));
        // A double click: the second press does not choose for him.
        var confirm = Scene.Find("CanvasTermOfServiceDialog")!.FindBelow("Confirm")!;
        // Taken before the click, since the dialog goes away with it. The second press then lands
        // on the same spot, where the language window may already offer a choice.
        var at = confirm.ScreenMiddle;
        Click(confirm);
        Input.PointerDown(at.X, at.Y);
        Input.PointerUp(at.X, at.Y);
        Loop.Frame();
        Assert.NotNull(Scene.Find("CanvasSettingsLanguageFirstTime"));
        Assert.Equal(1, Preferences.GetInt("TOSConfirmed"));
        Assert.Null(Scene.Find<UIDialogTermOfService>());
        Loop.Pass(0.5);
        Click("ไทย");
        Loop.Pass(0.5);
        Assert.Null(Scene.Find("CanvasSettingsLanguageFirstTime"));
        Assert.Null(Scene.Find("Block"));
        Assert.Equal((LangCode.TH, "th"), (LangDB.GetSelectLangCode(), Preferences.GetString("_Lang")));

        // Next time neither is asked, and the choice counts.
        Scene.Clear();
        // Nothing is preset here: the stored 1 from Confirm has to keep the terms away.
        Open(accepted: false);
        Assert.Null(Scene.Find<UIDialogTermOfService>());
        Assert.Equal(LangCode.TH, LangDB.GetSelectLangCode());
    }

    [Fact]
    public void One_press_signs_in_who_was_here_before()
    {
        ZADEDAZIZA.SaveLoginData(new("T1", Clock.Utc.AddDays(9), "ok", "som.chai@velmora.test"));
        // Left over from another kind of sign-in. It has to come out empty below, or the old
        // picture address would go along with the new player.
        Game._LoginData.LineUrl = "http://left-behind";
        Open(type: 4);
        Click("Play");
        var data = Game._LoginData;
        Assert.Equal(("g2", "som.chai@velmora.test", "T1", "som.chai", ""), (data.LoginType, data.Id, data.Pwd, data.FirstName, data.LineUrl));
        // The events go out asynchronously, so this waits for all six, for a minute at the
        // longest. Their order of arrival is not fixed, hence the sorting in the next check.
        Assert.True(SpinWait.SpinUntil(() => { lock (_events) return _events.Count >= 6; }, 60_000));
        Assert.Equal(["authen_begin", "authen_complete", "authen_open", "login_complete", "login_zadedaziza", "login_zadedaziza_complete"], _events.Order());

        // Nothing else can begin meanwhile, and the way out is closed.
        Loop.Frame();
        Assert.True(Waits);
        Assert.Null(Scene.Find("Play"));
        Assert.Null(Scene.Find("Logout"));
        // Ends the wait as a failed sign-in would, which brings Logout back a frame later. Logging
        // out then has to forget both the way in and the kept user.
        Scene.Find<ILoginScreen>()!.ClearLoginWait();
        Loop.Frame();
        Click("Logout");
        Assert.False(Preferences.Has("LoginType") || Preferences.Has("userlogin") || Waits);
        Assert.NotNull(Scene.Find<UIFirstPlay>());
    }

    [Fact]
    public void Whose_kept_sign_in_is_refused_is_asked_for_a_new_one()
    {
        ZADEDAZIZA.SaveLoginData(new("T1", Clock.Utc.AddDays(9), "ok", "me@velmora.test"));
        Open(type: 4);
        Click("Play");
        Loop.Pass(0.2);
        // The refusal comes as an error message followed by a hang-up, and the player has to
        // dismiss the dialog before Play can be pressed again.
        TestLine.Last.Say(Packet.PacketId.SC_DIALOG_ERROR, static w => w.WriteString("การเข้าสู่ระบบหมดอายุแล้ว"));
        TestLine.Last.HangUp();
        Loop.Pass(1);
        Scene.Find<UIDialog>()!.OkButton();
        Loop.Pass(0.5);
        Click("Play");
        Loop.Pass(0.5);
        // Still one line: the second Play opened the account window instead of sending the refused
        // sign-in again.
        Assert.Single(TestLine.All);
        Assert.NotNull(ZADEDAZIZA.GetInstance());

        // It may have been the server's fault: who closes the window tries once more as he was.
        Click("Close");
        Loop.Pass(0.5);
        Click("Play");
        Loop.Pass(0.5);
        // Closing that window makes the next Play use the kept sign-in again, which opens the
        // second line.
        Assert.Equal(2, TestLine.All.Count);
    }

    [Fact]
    public void A_server_that_is_away_leaves_the_screen_usable()
    {
        ZADEDAZIZA.SaveLoginData(new("T1", Clock.Utc.AddDays(9), "ok", "me@velmora.test"));
        TestLine.Answers = false;
        Open(type: 4);
        Click("Play");
        Loop.Pass(1);
        // One attempt and no silent retry; the player is told and the wait is over.
        Assert.Single(TestLine.All);
        Assert.Equal("ไม่สามารถเชื่อมต่อกับเซิร์ฟเวอร์ได้", DialogText);
        Assert.False(Waits);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void A_way_in_that_is_not_there_leaves_the_screen_usable(int type)
    {
        // None of these three types has a kit behind it here, so Play has to give up by itself and
        // leave Logout enabled as the way out.
        Open(type: type);
        Click("Play");
        Loop.Frame();
        Assert.False(Waits);
        Assert.True(Scene.Find("Logout")!.GetBelow<Button>()!.Enabled);
    }

    [Fact]
    public void Without_a_network_the_screen_says_so()
    {
        // The check is a shared delegate. It is put back right after the click, before any
        // assertion can end the test.
        var online = Device.IsOnline;
        Open();
        Device.IsOnline = static () => false;
        Click("signin_mail");
        Device.IsOnline = online;
        Assert.StartsWith("ไม่พบการเชื่อมต่ออินเทอร์เน็ต", DialogText);
        Assert.Null(ZADEDAZIZA.GetInstance());
        Assert.False(Waits);
    }

    [Fact]
    public void A_closed_account_window_gives_the_screen_back()
    {
        Open();
        Click("Play");
        Loop.Pass(0.5);
        Click("signin_mail");
        Loop.Pass(0.5);
        // The account window takes the place of the first-play choice, so closing it has to bring
        // that choice back.
        Assert.Null(Scene.Find<UIFirstPlay>());
        Click("Close");
        Loop.Pass(0.5);
        Assert.NotNull(Scene.Find<UIFirstPlay>());
        Assert.False(Waits);
    }

    [Theory]
    [InlineData(1318)]
    [InlineData(1440)]
    public void In_a_wider_window_the_buttons_stay_away_from_the_name(int width)
    {
        Open();
        var before = Gap();
        // Resized after loading, so the layout has to follow a window that changes while the scene
        // stands. The size is restored before the assertion, and 0.1 allows for rounding.
        Screen.Fit(width, 720);
        Loop.Frame();
        var wide = Gap();
        Screen.Fit((int)Screen.ReferenceWidth, (int)Screen.ReferenceHeight);
        Assert.True(wide > before - 0.1f, $"{wide} instead of {before}");

        static float Gap() => Scene.Find("friends")!.ScreenMiddle.X - Scene.Find("LogoAdmin")!.ScreenMiddle.X;
    }

    [Theory]
    [InlineData(620, 0, 0)]
    [InlineData(1280, 210, 1)]
    public void Where_the_hostess_has_no_room_the_name_stands_in_the_middle(int width, float middle, float hostess)
    {
        // Sized before loading, unlike the test above. At 620 wide the name sits at 0 and the
        // hostess is invisible; at 1280 the name moves to 210 and she is fully shown.
        Screen.Fit(width, 720);
        Open();
        Assert.Equal(middle, Scene.Find("LogoAdmin")!.ScreenPosition.X);
        Assert.Equal(hostess, Scene.Find("Eyes")!.Parent!.Opacity);
        Screen.Fit((int)Screen.ReferenceWidth, (int)Screen.ReferenceHeight);
    }
}
