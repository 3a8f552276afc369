/*
 * Drives the settings window and other windows of the client, such as help, rating and account
 * deletion, by clicks, pointer moves and typed text. A test opens a window, acts, and compares the
 * screen with the stored preferences and with Sent, which gives the messages since its last call
 * as a decimal number, a colon and the content in hex. Browser.Launch is replaced by a list while
 * a test runs, so opened addresses are counted and no browser starts.
 */
using Velmora.Client;
using Velmora.Client.Qel.Auth.Lorvanta;
using Velmora.Engine;

namespace Velmora.Tests;

public class SettingsScreenTests : LobbyTest
{
    /// <summary>
    /// Browser.Launch is static. Dispose has to put this delegate back, or later tests would go on
    /// writing into the list of this one.
    /// </summary>
    readonly Action<Uri> _launch = Browser.Launch;
    readonly List<string> _opened = [];

    public SettingsScreenTests() => Browser.Launch = address => _opened.Add(address.AbsoluteUri);

    public override void Dispose()
    {
        Browser.Launch = _launch;
        base.Dispose();
    }

    void OpenSettings()
    {
        EnterLobby();
        Popups.Here!.Open("CanvasSettings");
        Loop.Pass(0.5);
    }

    static UISettings Screen => Scene.Find<UISettings>()!;
    static Node In(string row, string part) => Scene.Find(row)!.Find(part)!;

    [Fact]
    public void A_switch_counts_at_once_and_is_kept()
    {
        OpenSettings();
        var sounds = Game.GetSoundManager();
        Click(In("Effects", "Switch"));
        Assert.False(Storage.GetInstance().SoundEffect);
        Assert.Equal(0, sounds.EffectsVolumn);

        // While it is off the volume changes, and stays silent.
        Screen.VolumeUp(2);
        // The preference takes the new volume while the manager stays at 0, so switching on again
        // brings 0.7 and not the volume from before.
        Assert.Equal((0.7f, 0f), (Preferences.GetFloat("sound_effect"), sounds.EffectsVolumn));
        Click(In("Effects", "Switch"));
        Assert.Equal(0.7f, sounds.EffectsVolumn);

        Click(In("Quality", "Switch"));
        // The choice has to outlast a Reset of Storage. Switching quality off also takes
        // BgSceneLobby out of the scene.
        Storage.Reset();
        Assert.False(Storage.GetInstance().HightQuanlity);
        Assert.Null(Scene.Find("BgSceneLobby"));
    }

    /// <summary>
    /// A pull of 40 to the right ends on and one to the left ends off, whatever the switch was
    /// before. A move of 3 is too short for a pull and counts as a click, so on becomes off.
    /// </summary>
    [Theory]
    [InlineData(40, true, true)]
    [InlineData(40, false, true)]
    [InlineData(-40, true, false)]
    [InlineData(-40, false, false)]
    [InlineData(3, true, false)]
    public void A_switch_stays_where_it_is_pulled_to(float way, bool before, bool after)
    {
        Storage.GetInstance().AutoSit = before;
        OpenSettings();
        var knob = In("AutoSit", "Switch");
        var place = knob.ScreenMiddle;
        Input.PointerDown(place.X, place.Y);
        Input.PointerMove(place.X + way, place.Y);
        Input.PointerUp(place.X + way, place.Y);
        Loop.Frame();
        Assert.Equal(after, Storage.GetInstance().AutoSit);
        Assert.Equal(after, knob.Get<Switch>()!.On);
    }

    [Fact]
    public void Volumes_end_at_silence_and_at_full()
    {
        // One step up from 0.95 would pass 1 and has to stop there; ten steps down then reach 0.
        // The default of 1 in the last check makes a missing key fail instead of passing for
        // silence.
        Preferences.Set("sound_bgm", 0.95f);
        OpenSettings();
        Screen.VolumeUp(1);
        Assert.Equal(1, Game.GetSoundManager().MusicVolumn);
        for (var i = 0; i < 10; i++)
            Screen.VolumeDown(1);
        Assert.Equal(0, Preferences.GetFloat("sound_bgm", 1));
    }

    [Fact]
    public void The_server_learns_the_language()
    {
        OpenSettings();
        // Empties the list of messages, so that the check below sees only what the choice of a
        // language sends.
        Sent();
        Click("Language");
        Loop.Pass(0.3);
        Click("English");
        // Choosing the same language a second time must not send a second 35:01.
        Click("English");
        Assert.Equal("35:01", Sent());
        Assert.Equal("en", Preferences.GetString("_Lang"));
        Assert.Equal("English", In("Language", "Face/Name").Get<Label>()!.Text);
    }

    [Fact]
    public void Accounts_are_managed_in_the_lobby_only()
    {
        OpenSettings();
        Assert.NotNull(Scene.Find("Account"));
        // This scene has the canvas and the popups that the window needs but isn't the lobby, and
        // that alone must take the Account row away.
        Scene.Define("Game", static () => new Node("CanvasMain") { new Popups() });
        Scene.Load("Game");
        Loop.Frame();
        Popups.Here!.Open("CanvasSettings");
        Assert.Null(Scene.Find("Account"));
        Click("Close");
        Assert.Null(Scene.Find("CanvasSettings"));
    }

    [Fact]
    public void An_account_is_bound_once_the_server_agrees()
    {
        OpenSettings();
        ZADEDAZIZA.SaveLoginData(new("T1", Clock.Utc.AddDays(9), "ok", "me@velmora.test"));
        Sent();
        Click("Bind");
        Loop.Pass(0.3);
        Click("Lorvanta");
        Assert.StartsWith("41:", Sent());
        // The wait cover stays up until the server's answer below takes it away.
        Assert.NotNull(Scene.Find("UIWait"));

        Line.Say(Packet.PacketId.SC_BIND_ACCOUNT_COMPLETE, static w => { w.WriteString("t"); w.WriteString("g2"); });
        Loop.Pass(0.3);
        Assert.Null(Scene.Find("UIWait"));
        Assert.NotNull(Scene.Find<UIDialogNotice>());
        // The notice must lie above the binding window, which is still open, or the player
        // couldn't see it.
        Assert.True(Scene.Find("DialogNotice")!.Order > Scene.Find("CanvasBindAccount")!.Order);
    }

    [Fact]
    public void A_lost_line_uncovers_the_screen_while_an_account_is_being_bound()
    {
        OpenSettings();
        ZADEDAZIZA.SaveLoginData(new("T1", Clock.Utc.AddDays(9), "ok", "me@velmora.test"));
        Click("Bind");
        Loop.Pass(0.3);
        Click("Lorvanta");
        // With no answers the line can't simply come back, so the cover has to go because of the
        // loss itself.
        TestLine.Answers = false;
        Line.Disconnect();
        Loop.Pass(0.2);
        Assert.Null(Scene.Find("UIWait"));
    }

    [Fact]
    public void Only_the_own_number_deletes_the_account()
    {
        OpenSettings();
        Sent();
        Click("Delete");
        Loop.Pass(0.3);
        Click("Confirm");
        Loop.Pass(0.3);
        var submit = In("DialogConfirmDeleteAccount", "Window/Submit");
        Assert.False(submit.Get<Button>()!.Enabled);

        // The own number is 7. "07" has the same value but isn't accepted, so nothing is sent and
        // the dialog stays.
        Input.TextTyped("07");
        Loop.Frame();
        Click(submit);
        Assert.Equal("", Sent());
        Click("Confirm");
        Assert.NotNull(Scene.Find<UIDialogConfirmDeleteAccount>());

        var field = In("DialogConfirmDeleteAccount", "Window/ID").Get<WritingField>()!;
        field.Text = "";
        field.Focus();
        // A space, the Thai digit seven and a line break are accepted as 7.
        Input.TextTyped(" ๗\n");
        Loop.Frame();
        // Set just before the click to show that deleting the account also forgets how the player
        // logged in.
        Preferences.Set("LoginType", 4);
        Click(submit);
        Assert.Equal("40:", Sent());
        Assert.Null(Scene.Find<UIDialogConfirmDeleteAccount>());
        Assert.False(Preferences.Has("LoginType"));

        // The server hangs up. That is no lost line, and what was said about it stays.
        Line.HangUp();
        // Half a minute gives a reconnect time to show itself. The count of one line proves that
        // none was tried, and the scene changes only when the notice is confirmed.
        Loop.Pass(30);
        Assert.Equal(("Lobby", null, 1), (Scene.Name, DialogText, TestLine.All.Count));
        Click("Confirm");
        Loop.Pass(0.2);
        Assert.Equal("Login", Scene.Name);
        Assert.False(Preferences.Has("LoginType"));
    }

    // ---- help

    [Fact]
    public void A_book_is_read_from_its_first_to_its_last_page()
    {
        EnterLobby();
        Popups.Here!.Open("CanvasHowToPlay");
        Loop.Pass(0.3);
        Click("taopupla");
        Assert.Equal("1 / 3", Text("Pages/Count"));
        Assert.Null(Scene.Find("Back"));
        Click("Next");
        Click("Next");
        Assert.Equal(("3 / 3", "แทงคู่"), (Text("Pages/Count"), Text("Plaque/Title")));
        Assert.Null(Scene.Find("Next"));
        Click("MoreHelp");
        Assert.Equal([Settings.SupportPage], _opened);
        // Four steps back from page 3 are two more than there are, so the count has to stop at 1.
        for (var i = 0; i < 4; i++)
            Scene.Find<UIHowToPlay>()!.ChangePage(-1);
        Assert.Equal("1 / 3", Text("Pages/Count"));
    }

    [Fact]
    public void A_table_opens_its_own_book()
    {
        Scene.Define("Game", static () => new Node("CanvasMain") { new Popups() });
        Scene.Load("Game");
        Loop.Frame();
        // Has to be set before the window opens, because the game decides which book is shown.
        Game.CurrentGame = Game.PlayGame.KANG;
        Popups.Here!.Open("CanvasHowToPlay");
        Loop.Frame();
        Assert.Equal(("1 / 5", "แคง เล่นอย่างไร"), (Text("Pages/Count"), Text("Plaque/Title")));
    }

    /// <summary>
    /// Five stars open one page and two stars open none, but both end the asking. Only Later leaves
    /// RateUs on.
    /// </summary>
    [Theory]
    [InlineData("Star5", 1, false)]
    [InlineData("Star2", 0, false)]
    [InlineData("Later", 0, true)]
    public void Who_has_given_stars_is_not_asked_again(string button, int opened, bool asksAgain)
    {
        Storage.GetInstance().RateUs = true;
        EnterLobby();
        Popups.Here!.Open("CanvasRateUs");
        Loop.Pass(0.3);
        Click(button);
        Assert.Equal((opened, asksAgain), (_opened.Count, Storage.GetInstance().RateUs));
        Assert.Null(Scene.Find("CanvasRateUs"));
        Assert.Null(Scene.Find("Block"));
    }

    /// <summary>
    /// Parts are compared as numbers: 10 is more than 2, though as text "1.10.0" comes before
    /// "1.2.0". A missing last part counts as 0, and an announcement that is no version is never
    /// newer.
    /// </summary>
    [Theory]
    [InlineData("1.10.0", "1.2.0", true)]
    [InlineData("1.2.0", "1.10.0", false)]
    [InlineData("3.4.0", "3.4", false)]
    [InlineData("3.4", "3.4.0", false)]
    [InlineData("soon", "1.0", false)]
    [InlineData("", "1.0", false)]
    public void A_version_is_newer_by_its_numbers(string announced, string own, bool newer) => Assert.Equal(newer, UIVersion.IsNewer(announced, own));

    /// <summary>
    /// Steps run from 0 to 3, and a signal right on a border belongs to the lower one: 0.75 gives 2
    /// and 0.25 gives 0.
    /// </summary>
    [Theory]
    [InlineData(1, 3)]
    [InlineData(0.75f, 2)]
    [InlineData(0.25f, 0)]
    public void The_signal_has_four_steps(float signal, int step) => Assert.Equal(step, UIWifi.StepOf(signal));
}
