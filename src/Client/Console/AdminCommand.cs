/*
 * Gives testers a hidden console on the title screen for server, bundle mode, language and log
 * console. Do puts a LoginLogo on the logo; its gesture calls AddAdminServerSelect, which adds the
 * console's node and notes in Storage that it is open, so that a later LoginLogo brings it back
 * when it starts. AdminConsoleController builds its rows in Template, fills them in Started and
 * passes choices on to Game, Preferences or LangDB as the rows are pressed. Exit puts the run's
 * server back and leaves through RemoveAdminServerSelect, which clears the note.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// The way to the admin console: hold the title screen's logo for a second, let go, tap it a few times, and hold it again.
/// </summary>
public static class AdminCommand
{
    /// <summary>
    /// The console is found by this name when it is opened, closed or tapped for, so it must match
    /// the root node's name in Template.
    /// </summary>
    const string Console = "AdminConsole";

    /// <summary>Puts the gesture on the logo, where there is one.</summary>
    public static void Do()
    {
        // A second call leaves the logo alone: two LoginLogos would each follow the same presses.
        if (Scene.Find<SceneLogin>()?.Node.FindBelow("LogoAdmin") is { } logo && logo.Get<LoginLogo>() is null)
            logo.Add(new LoginLogo());
    }

    public static void AddAdminServerSelect()
    {
        // The note in Storage is set only when a new console really enters the scene.
        if (Scene.Find(Console) is not null || Templates.Make("Prefabs/AdminConsole") is not { } console)
            return;
        Scene.Add(console);
        Storage.GetInstance().AdminConsole = true;
    }

    public static void RemoveAdminServerSelect()
    {
        if (Scene.Find(Console) is not { } console)
            return;
        console.Remove();
        Storage.GetInstance().AdminConsole = false;
    }

    public sealed class LoginLogo : Touchable, IUpdate
    {
        const float HoldSeconds = 1;

        /// <summary>Taps between the two long presses.</summary>
        static int CLICK_COUNT => Settings.Get("admin_taps", 5);

        float _ClickTime;
        /// <summary>
        /// _StartCommand flips with each long press, so it is true between the first and the
        /// second, when taps count. _long marks the present press as held, which keeps its release
        /// from counting as a tap.
        /// </summary>
        bool _StartTimer, _StartCommand, _long;
        int _ClickCount;

        /// <summary>It was open when the game last ran.</summary>
        protected override void Started()
        {
            if (Storage.GetInstance().AdminConsole)
                AddAdminServerSelect();
        }

        protected override void Press(Pointer pointer) => (_ClickTime, _StartTimer, _long) = (HoldSeconds, true, false);

        public void Update()
        {
            // Time is taken off only while a press lasts, since _StartTimer is tested first.
            // Stopping the timer below makes one press count as long only once, however long it is
            // held.
            if (!_StartTimer || (_ClickTime -= Clock.Delta) >= 0)
                return;
            (_StartTimer, _long) = (false, true);
            _StartCommand = !_StartCommand;
            // With 5 taps asked for, a second hold after 3 clears the count and turns
            // _StartCommand off, so the gesture starts over with another hold. After exactly 5 the
            // count stays for Release to find.
            if (_ClickCount != CLICK_COUNT)
                _ClickCount = 0;
        }

        protected override void Release(Pointer pointer, bool inside)
        {
            _StartTimer = false;
            // Passes only when the second hold is let go: the count is full and Update has turned
            // _StartCommand off. During the taps it is still on, so the last tap opens nothing by
            // itself.
            if (_ClickCount != CLICK_COUNT || _StartCommand)
                return;
            AddAdminServerSelect();
            _ClickCount = 0;
        }

        protected override void Click(Pointer pointer)
        {
            if (_long || !_StartCommand || Scene.Find(Console) is not null)
                return;
            // One tap too many, the sixth where 5 are asked for, drops the whole gesture, and a
            // new long press must begin it.
            if (_ClickCount >= CLICK_COUNT)
                (_ClickCount, _StartCommand) = (0, false);
            else
                _ClickCount++;
        }
    }
}

/// <summary>Server, content and language for testers, and the log console's switch.</summary>
public sealed class AdminConsoleController : Component
{
    const string EntryPoint = "BUNDLE_ENTRY_POINT_KEY";

    readonly Label _Text = Row(), _TextSelectBundleMode = Row(), _TextLang = Row(), label = Row(), AdsConsoleText = Row();
    /// <summary>
    /// The run's server when the console started. Next changes Game.ServerSelect at each press, and
    /// Exit needs this value to undo that.
    /// </summary>
    int _BackupSelect;

    static Label Row() => new(Look.Text(19, 700) with { AlignX = AlignX.Left });

    public static Node Template()
    {
        var console = new AdminConsoleController();
        var rows = new Node("Rows", Place.Inset(30, 54, 30, 96)) { new Rows { Gap = 9, KeepSize = true } };
        foreach (var (name, text, icon, pressed) in new[]
        {
            ("Server", console._Text, "globe", (Action)console.Next), ("Bundle", console._TextSelectBundleMode, "refresh", console.SelectBundleMode),
            ("Lang", console._TextLang, "flag_th", console.Langnext), ("Log", console.label, "report", console.ShowOrHideLogConsole),
            ("Ads", console.AdsConsoleText, "video", console.ShowOrHideAdsConsole),
        })
        {
            var row = new GlossyButton(Look.Row, pressed);
            row.Face.Add(new Node("Icon", Place.Left(30, 30, 16)) { new Picture(Resources.Icon(icon)) });
            row.Face.Add(new Node("Text", Place.Inset(62, 0, 14, 0)) { text });
            rows.Add(new Node(name, Place.Centre(420, 54)) { row });
        }
        return new Node("AdminConsole")
        {
            console,
            new Node("Window", Place.Left(480, 470, 40))
            {
                new WindowFrame("Admin", titleWidth: 200),
                rows,
                new Node("Exit", Place.Bottom(200, 58, 0, 26)) { new GoldButton("Exit", Look.Red, console.Exit, 22) },
            },
        }.OnTop(Layer.Account);
    }

    protected override void Started()
    {
        ShowLogConsole();
        ShowOrHideAdsConsole();
        _BackupSelect = Game.ServerSelect;
        SetDisplay(_BackupSelect);
        DisplaySelectBundleMode();
        DisplayLang();
    }

    void SetDisplay(int select) => _Text.Text = $"Server: {Game.GetServerConfig(select).Name}";
    /// <summary>
    /// A missing key counts as 1, so the very first press in SelectBundleMode stores 0 and the
    /// label changes to "lastest".
    /// </summary>
    void DisplaySelectBundleMode() => _TextSelectBundleMode.Text = "Bundle Select: " + (Preferences.GetInt(EntryPoint, 1) == 1 ? BundleInfo.EntryPoint : "lastest");
    void DisplayLang() => _TextLang.Text = "Lang Select : " + LangDB.GetLangBundleName();

    /// <summary>The next connection goes there.</summary>
    void Next()
    {
        // Goes through 0, 1, 2 and 3, then back to 0.
        Game.ServerSelect = Game.ServerSelect >= 3 ? 0 : Game.ServerSelect + 1;
        SetDisplay(Game.ServerSelect);
        Preferences.Set("SeverSelect", Game.ServerSelect);
    }

    /// <summary>Counts from the next start on.</summary>
    void SelectBundleMode()
    {
        Preferences.Set(EntryPoint, Preferences.GetInt(EntryPoint, 1) == 1 ? 0 : 1);
        DisplaySelectBundleMode();
    }

    void Langnext()
    {
        // From TH to EN to MM and round again; any other language also leads to TH.
        LangDB.Switch(LangDB.GetSelectLangCode() switch { LangCode.TH => LangCode.EN, LangCode.EN => LangCode.MM, _ => LangCode.TH });
        DisplayLang();
    }

    void ShowOrHideLogConsole()
    {
        // Without a LogController in the scene nothing is switched, and the label repeats the
        // state it had.
        Scene.Find<Qel.LogController>()?.DoEnabled(!Qel.LogController.IsEnabled());
        ShowLogConsole();
    }

    void ShowLogConsole() => label.Text = "Enable Log Console : " + (Qel.LogController.IsEnabled() ? "On" : "Off");
    void ShowOrHideAdsConsole() => AdsConsoleText.Text = "Enable Ads Console : Off";

    /// <summary>This run goes back to its server; the next one begins with the row that was chosen last.</summary>
    void Exit()
    {
        Game.ServerSelect = _BackupSelect;
        AdminCommand.RemoveAdminServerSelect();
    }
}
