/*
 * Builds the screens on which the settings, account and help windows are looked at, one closure
 * for each trial. A closure calls a helper that clears the shared state and puts a scene
 * underneath: Lobby, Table, Title or Alone. It then opens its window through Popups.Here, which
 * needs that scene to be in place. Preferences, Storage, LangDB and Game are shared by the trials,
 * so what a trial wants to differ is set after the reset.
 */
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Trials;

/// <summary>The settings and the help, over the scenes that they open in.</summary>
static class SettingsTrials
{
    /// <summary>
    /// The order inside a closure counts. The English trial switches after Lobby, because Fresh
    /// sets Thai, but before the window opens; the Burmese ones switch last, so a window that is
    /// already open has to change its words. The plain table does its own reset instead of calling
    /// Table, since HightQuanlity has to be false before Enter builds the scene.
    /// </summary>
    public static readonly Trial[] All =
    [
        new("settings/lobby", () => { Lobby(); Popups.Here!.Open("CanvasSettings"); }),
        new("settings/fullest", () =>
        {
            Lobby(new() { UserID = int.MaxValue, FirstName = "ประกายเพชร", MiddleName = "Alexandrina", LastName = "วงศ์สุวรรณไพบูลย์", VIPLevel = 15, Level = 99, Image = Resources.Sprite("UI/Char/face02") });
            // Only after Lobby, since Fresh deletes the preferences.
            Preferences.Set("new_version", "12.10.2048");
            Preferences.Set("sound_bgm", 1f);
            Preferences.Set("sound_effect", 0f);
            Popups.Here!.Open("CanvasSettings");
        }),
        new("settings/title", () => Title("CanvasSettings")),
        new("settings/table", () => { Table(); Popups.Here!.Open("CanvasSettings"); }, 1.5f),
        new("settings/plain table", () => { Preferences.DeleteAll(); Storage.Reset(); Storage.GetInstance().HightQuanlity = false; TableTrials.Enter(TableTrials.Everybody); }),
        new("settings/arena", () => Alone("CanvasSettings", Game.PlayGame.BOXING)),
        new("settings/english", () => { Lobby(); LangDB.Switch(LangCode.EN); Popups.Here!.Open("CanvasSettings"); }),
        new("settings/burmese", () => { Lobby(); Popups.Here!.Open("CanvasSettings"); LangDB.Switch(LangCode.MM); }),
        new("settings/language", () => { Lobby(); Popups.Here!.Open("CanvasSettings"); Popups.Here!.Open("CanvasSettingsLanguage"); }),
        new("account/bind", () => Bind(new() { UserID = 712045 })),
        new("account/bound", () => Bind(new() { UserID = int.MaxValue }, true)),
        new("account/delete", () => { Lobby(); Popups.Here!.Open("CanvasSettings"); UISettings.DeleteAccountButton(); }),
        new("account/confirm", () => { Lobby(); Popups.Here!.Open("CanvasSettings"); DialogBuilder.NewDialogConfirmDeleteAccount(); }),
        new("help/books", () => { Lobby(); Popups.Here!.Open("CanvasHowToPlay"); }),
        new("help/books on the title", () => Title("CanvasHowToPlay")),
        new("help/page", () => Page(0)),
        new("help/last page", () => Page(9)),
        new("help/at a table", () => { Table(); Popups.Here!.Open("CanvasHowToPlay"); }, 1.5f),
        new("help/of dice", () => Alone("CanvasHowToPlay", Game.PlayGame.TAOPUPLA)),
        new("help/menu", () => { Title(null); Scene.Find("menu")!.GetBelow<Button>()!.Click(); }),
        new("help/burmese", () => { Page(1); LangDB.Switch(LangCode.MM); }),
        new("help/rate us", () => { Lobby(); Popups.Here!.Open("CanvasRateUs"); }),
        new("help/other games", () => { Lobby(); Popups.Here!.Open("CanvasOtherGames"); }),
    ];

    /// <summary>
    /// The user is set before the scene loads, and 0.2 seconds pass at the end so that callers find
    /// Popups.Here. Without an argument it is a player of level 12.
    /// </summary>
    static void Lobby(User.UserEntry? me = null)
    {
        Fresh();
        Game.NewUser(me ?? new() { UserID = 712045, FirstName = "ภูผา", Level = 12, VIPLevel = 3, Chip = 2_480_000, Image = Resources.Sprite("UI/Char/face05") });
        Scene.Define("Lobby", SceneLobby.Template);
        Scene.Load("Lobby");
        Loop.Pass(0.2);
    }

    static void Fresh()
    {
        Preferences.DeleteAll();
        Storage.Reset();
        LangDB.Switch(LangCode.TH);
        Game._BundleLoader = LobbyTrials.Bundles;
    }

    static SceneGameNineK Table()
    {
        Fresh();
        return TableTrials.Enter(TableTrials.Everybody);
    }

    /// <summary>
    /// The preferences are written after Fresh, which would wipe them, and before the login scene
    /// loads. With null no window opens, as the menu trial needs it.
    /// </summary>
    static void Title(string? window)
    {
        Fresh();
        Preferences.Set("_NotFirstTime", "Y");
        Preferences.Set("_Lang", "th");
        Preferences.Set("TOSConfirmed", 1);
        Scene.Define("Login", SceneLogin.Template);
        Scene.Load("Login");
        Loop.Pass(0.5);
        if (window is not null)
            Popups.Here!.Open(window);
    }

    /// <summary>As over a table of this game.</summary>
    static void Alone(string window, Game.PlayGame game)
    {
        Lobby();
        Game.CurrentGame = game;
        // Only felt and a Popups: the window sees CurrentGame, but there is no table of that game
        // beneath it.
        Scene.Define("Game", static () => new("CanvasMain") { new Panel(new Surface { Body = Look.Felt, Radius = 0 }), new Popups() });
        Scene.Load("Game");
        Loop.Pass(0.1);
        Popups.Here!.Open(window);
    }

    /// <summary>
    /// The status is put into the entry before Lobby hands it over as the user; the bound account
    /// gets (true, false, true).
    /// </summary>
    static void Bind(User.UserEntry me, bool bound = false)
    {
        me.SetBindStatus(bound, false, bound);
        Lobby(me);
        Popups.Here!.Open("CanvasSettings");
        DialogBuilder.NewUIObject("Prefabs/UI/CanvasBindAccount", static window => window.Get<UIBindAccount>()!.Setup(static () => { }, static () => { }, 1));
    }

    /// <summary>
    /// Counts turns from where the tutorial opens: 0 turns nothing, 9 turns nine times.
    /// </summary>
    static void Page(int page)
    {
        Lobby();
        Popups.Here!.Open("CanvasHowToPlay");
        var book = Scene.Find<UIHowToPlay>()!;
        book.OpenGameTutorial(Game.PlayGame.NINEK);
        for (var i = 0; i < page; i++)
            book.ChangePage(1);
    }
}
