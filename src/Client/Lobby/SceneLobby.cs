using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// The lobby: where players are between games. It greets them with what waits for them, leads to the rooms, and owns the
/// windows that open here. What it looks like is in <see cref="UILobby"/>.
/// </summary>
public sealed partial class SceneLobby : Component, IUpdate, ILobbyScreen
{
    /// <summary>An ad is due when the next lobby opens.</summary>
    static bool _ShowAds;

    /// <summary>Run once at the end of the next opening: a join that was asked for at a table.</summary>
    static Action? OnSceneLoaded;

    readonly Popups _windows = new();
    UILobby? _ui;
    Game.PlayGame _LastGame;

    public static Node Template() => new("CanvasMain") { new SceneLobby(), new LinkedCode(), new SwipeController(60) };

    public static void EnableAds() => _ShowAds = true;
    public static void SetLoadedAction(Action? action) => OnSceneLoaded = action;
    public static bool HasLoadedAction => OnSceneLoaded is not null;
    public static void Forget() => (_ShowAds, OnSceneLoaded) = (false, null);

    // ---- opening

    protected override void Attached() => Node.Add(_windows);

    protected override void Created()
    {
        Qel.FirebaseAT.SetCurrentScreen(Scene.Name, "");
        // Not for who only passes through on the way to another table: it would cover the game there.
        if (_ShowAds && OnSceneLoaded is null)
        {
            Qel.AdMobInterstitial.Show();
            _ShowAds = false;
        }
        Game.enterGame_Joining = false;
        Run(Open());
    }

    IEnumerable<Wait> Open()
    {
        if (!LobbyArt.Ready)
        {
            bool? loaded = null;
            UILoading.Show();
            if (Game._BundleLoader is { } loader)
                loader.LoadBundle([LobbyArt.Bundle], null, names => loaded = names is not null);
            else
                loaded = false;
            yield return Wait.Until(() => loaded is not null);
            UILoading.Hide();
            if (loaded == false)
            {
                Game.ShowDialog("การรับข้อมูลล้มเหลว", Game.SendToLogin);
                yield break;
            }
        }
        _ui = new(this);
        var background = UILobby.Background();
        Node.Add(background);
        Node.Add(new Node("root") { new ParentCanvas(), new Node("lobby") { _ui } });
        Node.Add(_ui.Edges);
        Game.CurBg = background.Find("BgSceneLobby");
        Helper.OnOffBackground(Storage.GetInstance().HightQuanlity);
        yield return Wait.Frame;
        Begin(_ui);
    }

    /// <summary>The order counts: what the server sent before the lobby decides what opens by itself.</summary>
    void Begin(UILobby ui)
    {
        _LastGame = Game.CurrentGame;

        var join = OnSceneLoaded;
        OnSceneLoaded = null;
        if (join is null)
        {
            ui.PlayEntrance();
            Greet();
        }

        var tutorial = Preferences.GetInt(Const.TUTORIAL_STATE);
        var learns = tutorial == 0 && Game.Me.Level <= Const.MAX_LEVEL_NEWBIE;
        if (!learns && tutorial != 5)
            Preferences.Set(Const.TUTORIAL_STATE, Game.Me.Level <= Const.MAX_LEVEL_NEWBIE ? 1 : 7);
        ShowPlayers(ui);
        if (!Game.LoginBonusRecieve || !UILoginBonus.Exists)
            HideEffectLoginBonus();
        Game.CallbackEnterLobby?.Invoke();
        if (join is null)
        {
            if (!learns && !_windows.IsOpen("CanvasTournamentLobby") && (Game.GetResultGames() != 0 || Game.GetTempChip() != 0))
                DoResult();
            Game.ClearResult();
            return;
        }
        join();
        // Who only passes through is greeted if the other table doesn't take him.
        After((float)Game.JoinGuard, Greet);
    }

    static void Greet()
    {
        if (!(Game.LoginBonusRecieve && UILoginBonus.DoOpen(false)) && !DailyController.DoOpen())
            UISocialLoginController.DoOpen();
    }

    /// <summary>As fresh as the last entry into the lobby: nothing else changes the counts.</summary>
    static void ShowPlayers(UILobby ui)
    {
        foreach (var (game, tile) in ui.Games)
            tile.ShowPlayers(game switch
            {
                Game.PlayGame.NINEK => Game.CCUNineK,
                Game.PlayGame.HILO => Game.CCUHilo,
                Game.PlayGame.POKDENG => Game.CCUPokdeng,
                Game.PlayGame.TAOPUPLA => Game.CCUTaoPuPla,
                Game.PlayGame.KANG => Game.CCUKang,
                Game.PlayGame.CHICKEN => Game.CCUChicken,
                Game.PlayGame.BOXING => Game.CCUBoxing,
                _ => null,
            });
    }

    /// <summary>The last step of the greeting, once all windows that opened by themselves are closed.</summary>
    public static void EnterLobby()
    {
        Game.IsTournamentOpen = false;
        Tournament.RunResult();
        Game.GetSoundManager().ChangeBGMPlay(SoundManager.SoundType.BACKGROUND_LOBBY);
        var learns = Preferences.GetInt(Const.TUTORIAL_STATE) == 0 && Game.Me.Level <= Const.MAX_LEVEL_NEWBIE;
        if (Scene.Find<SceneLobby>() is { _ui: { } ui } lobby)
        {
            // Only a whole page has hidden the games so far: what is in sight doesn't go and come again.
            if (Scene.Find<UISocialLoginController>() is { IsSeen: true })
                ui.PlayEntrance();
            lobby.Run(OpenCode(ui));
        }
        UIWifi.TryShowAnim();
        if (!learns)
            TryShowNews();
        Qel.ActivityCollector.SendUserActivity("enter_lobby");
    }

    /// <summary>One that waits, behind the entrance.</summary>
    static IEnumerable<Wait> OpenCode(UILobby ui)
    {
        yield return Wait.Until(() => !ui.Enters);
        if (Game.IsRedeemCode)
            FreeChips.OpenRedeem();
    }

    /// <summary>Fetches the news, once for each sign-in.</summary>
    public static void TryShowNews()
    {
        if (Game.AlreadyShowNews || Scene.Find<SceneLobby>() is null)
            return;
        Game.AlreadyShowNews = true;
        Qel.News.Setup($"{Settings.Get("news")}/news-{(Game.RelVersion ? "rel" : "beta")}.json");
    }

    // ---- what comes by itself

    /// <summary>Ends as soon as the player is here and nothing else is open. The windows that greet him come one after the other: a moment between them doesn't count.</summary>
    public static IEnumerable<Wait> UntilFree()
    {
        for (var looks = 0; looks < 3; looks = IsFree ? looks + 1 : 0)
            yield return Wait.Seconds(0.3f);
    }

    static bool IsFree => Scene.Find<SceneLobby>() is { _ui: not null } && Scene.Find<Block>() is null;

    // ---- what the server tells

    /// <summary>What is open stays open.</summary>
    public void ComeBack()
    {
        if (_ui is not { } ui)
            return;
        ShowPlayers(ui);
        UpdateUserChip();
        UpdateUserGold();
        RefreshNewbiePackage();
        RefreshFirstPurchasePackage();
        Game.CallbackEnterLobby?.Invoke();
        GreetNewDay();
    }

    /// <summary>It was midnight. The day's cards are told behind its calendar.</summary>
    public void NewDay()
    {
        Qel.VideoAds.AskAgain(Game.LoginBonusIsNew);
        After(1, GreetNewDay);
    }

    /// <summary>Not over what the player is at: then the calendar's button glows.</summary>
    void GreetNewDay()
    {
        if (_ui is not { } ui)
            return;
        ui.EffectDailyBonus.Active = Game.LoginBonusRecieve && UILoginBonus.Exists;
        if (Game.LoginBonusIsNew && !_windows.AnyOpen && Scene.Find<ILoginBonusScreen>() is null && Scene.Find<IDailyGame>() is null)
            Greet();
    }

    public void UpdateUserChip() => _ui?.TopMenu.UpdateUserChip();
    public void UpdateUserGold() => _ui?.TopMenu.UpdateUserGold();

    // The column of offers follows them by itself.
    public void RefreshNewbiePackage() { }
    public void RefreshFirstPurchasePackage() { }

    public void HideEffectLoginBonus()
    {
        if (_ui is { } ui)
            ui.EffectDailyBonus.Active = false;
    }

    public void OnReceivedHistory(List<User.DonateData> data, long sum_chip) => _windows.Get<IDonateWindow>("CanvasDonate")?.OnReceivedHistory(data, sum_chip);
    public void OnReceivedRanking(List<User.DonateData> data) => _windows.Get<IDonateWindow>("CanvasDonate")?.OnReceivedRanking(data);
    public void ShowReward(List<TournamentRewardEgg> eggs) => Ladder?.ShowReward(eggs);
    public void EggRewardVisual(int slot, int kind, int quantity) => Ladder?.EggRewardVisual(slot, kind, quantity, true);
    public void ShowTourTrophy(int trophy) => Ladder?.ShowTrophy(trophy);

    // ---- what the last visit of a table brought

    /// <summary>Who won more than this is asked for a rating.</summary>
    static long RateUsAbove => Game.CurrentGame switch
    {
        Game.PlayGame.POKDENG => 19_999_999,
        Game.PlayGame.KANG => 4_999_999,
        Game.PlayGame.CHICKEN or Game.PlayGame.BOXING => 49_999_999,
        _ => 9_999_999,
    };

    void DoResult()
    {
        if (_windows.Show("CanvasResult")?.GetBelow<UIResult>() is not { } result)
            return;
        var chips = Game.GetResultChip() + Game.GetTempChip();
        var won = chips >= 0;
        if (won && chips > RateUsAbove && Game.Me.Level > Const.MAX_LEVEL_NEWBIE && Storage.GetInstance().RateUs && RateUsIsDue())
        {
            result.SetProperty(() => _windows.Show("CanvasRateUs"));
            Moments.Keep("RateUsTime", Clock.Local);
        }
        result.ShowResult(string.Format(LangDB._T(won ? "ได้รับ +{0} ชิป" : "เล่นเสีย {0} ชิป"), $"{chips:n0}"),
            string.Format(LangDB._T("จำนวนการเล่นเกม : {0} ครั้ง"), Game.GetResultGames()), chips);
    }

    static bool RateUsIsDue() => Moments.Of("RateUsTime") is not { } last || (Clock.Local - last).Days > 2;

    // ---- videos, and help for who has run out of chips

    protected override void Shown() => Qel.VideoAds.OnVideoAdsReady += FreeChips.VideoLoaded;
    protected override void Hidden() => Qel.VideoAds.OnVideoAdsReady -= FreeChips.VideoLoaded;

    /// <summary>What greets the player comes first. Its presents may help him, too: the server is asked anew behind them.</summary>
    public void FreeChip(int count, int max)
    {
        if (Scene.Find<ILoginBonusScreen>() is null && Scene.Find<IDailyGame>() is null && Scene.Find<UISocialLoginController>() is null)
        {
            FreeChips.OfferHelp(count, max);
            return;
        }
        Game.Me.chipFreeNotify = false;
        Run(AskLater());

        static IEnumerable<Wait> AskLater()
        {
            yield return Routine.Start(UntilFree());
            GameNetwork.Line?.SendUserFreeChip();
        }
    }

    // ---- the back key

    /// <summary>Closes what is open. With nothing open it opens the settings; it never leaves the lobby.</summary>
    public void Update()
    {
        if (_ui is { } ui && Input.Pressed(Key.Escape) && !_windows.Back() && !ui.Back())
            _windows.Open("CanvasSettings");
    }
}
