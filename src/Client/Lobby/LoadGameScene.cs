using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Between the lobby and a table: fetches the game's content, shows how far it is, and opens the table.</summary>
public sealed class LoadGameScene : Component
{
    /// <summary>By game.</summary>
    static readonly (string Bundle, string Scene)[] Tables =
    [
        ("game_ninek", "Game"), ("game_hilo", "GameHilo"), ("game_pokdeng", "GamePokdeng"), ("game_taopupla", "GameTaopupla"),
        ("game_kang", "GameKang"), ("game_chicken_fight", "GameChickenFight"), ("game_boxing", "GameBoxing"),
    ];

    /// <summary>What comes at once needs no sign.</summary>
    readonly Node _waits = new("Waits") { Opacity = 0 };
    readonly Node _Progress = new("Progress", Place.Bottom(480, 26, y: 62)) { Active = false };
    readonly FileBar _ProgressBar = new();
    readonly DetectTextLang _ProgressStatusText = new();

    public static Node Template()
    {
        var scene = new LoadGameScene();
        scene._Progress.Add(scene._ProgressBar);
        scene._waits.Add(new Node("Status", Place.Bottom(680, 44, y: 96)) { new Label(Look.Outlined(24, 5, Look.OnFelt)), scene._ProgressStatusText });
        scene._waits.Add(scene._Progress);
        return new Node("LoadGameScene")
        {
            new Node("Sky") { new Panel(Look.Sky) },
            new Node("Background") { new Backdrop(Resources.Sprite("UI/loading/background")) },
            new LastPicture(Spinner.Patience),
            scene._waits,
            scene,
        };
    }

    protected override void Created()
    {
        // Who has reached a first table is past the lobby's own hints; those of the table follow.
        if (Preferences.GetInt(Const.TUTORIAL_STATE) == 0)
            Preferences.Set(Const.TUTORIAL_STATE, 1);
        _waits.FadeTo(1, 0.2f).After(Spinner.Patience);
        LoadGameBundle();
    }

    public void LoadGameBundle()
    {
        var (bundle, scene) = Tables[(int)Game.CurrentGame];
        if (Game._BundleLoader is not { } loader)
        {
            Fail();
            return;
        }
        // Some windows that open over tables, too, are made of the lobby's pictures.
        loader.LoadBundle([bundle, LobbyArt.Bundle], progress => ProgressLoad((progress.LoadedFile + (progress.LoadedFile < progress.TotalFile ? progress.Progress : 0)) / progress.TotalFile), loaded =>
        {
            if (loaded is null)
                Fail();
            else
                loader.LoadLevel(bundle, _ =>
                {
                    SoundManager.LoadRoomMusic(loader);
                    Open(bundle, scene);
                });
        });
    }

    public void ProgressLoad(float fraction)
    {
        if (Gone)
            return;
        _ProgressStatusText.key_name = "กำลังโหลด";
        _Progress.Active = true;
        _ProgressBar.Show(0, 1, fraction);
    }

    void Open(string bundle, string scene)
    {
        if (Gone)
            return;
        if (Scene.Knows(scene))
            Run(OpenWithPictures(bundle, scene));
        else
            Fail();
    }

    IEnumerable<Wait> OpenWithPictures(string bundle, string scene)
    {
        yield return Backdrop.Prepare(Node, bundle is "game_chicken_fight" or "game_boxing" ? ArenaScene.Scenery(bundle) : SceneGame.Scenery(bundle));
        // The server may have sent the player elsewhere meanwhile, even in this frame.
        if (Scene.Next is null)
            Scene.Load(scene);
    }

    /// <summary>The room was entered already, so the way back leads through the server.</summary>
    void Fail()
    {
        if (Gone)
            return;
        Game.ShowDialog("การรับข้อมูลล้มเหลว", static () =>
        {
            if (GameNetwork.Line is { } line)
                line.SendUserLeaveRoom();
            else
                Game.SendToLogin();
        });
    }
}

/// <summary>Between a table, or the title screen, and the lobby: for as long as the lobby's pictures take.</summary>
public sealed class SceneChangeGame : Component
{
    public static Node Template() => new("ChangeGame")
    {
        new Node("Sky") { new Panel(Look.Sky) },
        new Node("Background") { Scenery() },
        new LastPicture(Spinner.Patience),
        new SceneChangeGame(),
    };

    public static Backdrop Scenery() => new(Resources.Sprite("UI/loading/change"));

    protected override void Created() => Run(Pass());

    IEnumerable<Wait> Pass()
    {
        yield return Backdrop.Prepare(Node, !LobbyArt.Ready ? [] : DailyController.ComesFirst ? [UILobby.Scenery(), DailyController.Scenery()] : [UILobby.Scenery()]);
        BackToLobby();
    }

    public void BackToLobby()
    {
        // The player is on the way to a table already.
        if (Scene.Next is not null)
            return;
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CLICK_BACK);
        Scene.Load("Lobby");
    }
}
