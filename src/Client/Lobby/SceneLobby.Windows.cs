using Velmora.Engine;

namespace Velmora.Client;

// What the lobby's buttons do, besides opening a window.
public partial class SceneLobby
{
    /// <summary>The tournament whose lobby is open: 1 basic, 2 premium.</summary>
    int _TourIndex;

    static void ClickBack() => Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CLICK_BACK);
    static void Event(string name) => Qel.FirebaseAT.LogEvent(name);

    // ---- choosing a game

    public void SelectGameRoomButton(Game.PlayGame game)
    {
        Game.CurrentGame = game;
        Game.TournamentIndex = 0;
        _windows.Open(game == Game.PlayGame.NINEK ? "CanvasSelectRoom" : UIRoom.WindowOf(game));
    }

    public void QuickJoin(Game.PlayGame game) => Game.GoToLoadGameSceneByGameChoose(game);

    /// <summary>The game that was played last, whatever rooms the player has looked at since.</summary>
    public void QuickJoin() => QuickJoin(_LastGame);

    public void ChangeGame()
    {
        SoundManager.Click();
        Preferences.Set("TutoChangeGame", 1);
        AfterAd(static () => Scene.Load("ChangeGame"));
    }

    public void BackToLoginButton()
    {
        ClickBack();
        AfterAd(Game.SendToLogin);
    }

    public void Play() => Scene.Load("Game");

    /// <summary>Goes on once, when an ad was closed or none could be shown. The server may have sent the player elsewhere meanwhile.</summary>
    void AfterAd(Action next)
    {
        Action? once = next;
        Qel.AdMobInterstitial.Show(word =>
        {
            if (word is not ("closed" or "failed"))
                return;
            var go = once;
            once = null;
            if (Scene.Find<SceneLobby>() == this)
                go?.Invoke();
        });
    }

    // ---- news and offers

    public void OpenNews()
    {
        if (Game.GameNews.NewsReady)
        {
            _windows.Open("CanvasNews");
            return;
        }
        Event("Open_News");
        // a beginner's first lobby has left them alone
        TryShowNews();
        Game.ShowNotify(LangDB._T("ข่าวสารยังไม่พร้อม โปรดรอสักครู่ค่ะ"));
    }

    /// <summary>The window opens without having been asked for.</summary>
    public void AutoHotDeal()
    {
        UIHotDeal.AutoPopup();
        _windows.Show("CanvasHotDeal");
    }

    public void FirstPurchase()
    {
        Event("Open_FirstPurchase");
        SoundManager.Click();
        OpenFirstPurchase();
    }

    /// <summary>Whoever opens it says why, in an event of his own.</summary>
    public void OpenFirstPurchase() => _windows.Show("CanvasFirstPurchase");

    public void ShopVDO() => UIShop.Open(Const.MODE_SHOP_VDO);

    public void LoginBonusButton()
    {
        SoundManager.Click();
        UILoginBonus.DoOpen(true);
    }

    // ---- tournaments

    /// <summary>The page of one ladder.</summary>
    UITourLobby? Ladder => _windows.Get<UITourLobby>("CanvasTournamentLobby");

    /// <summary>Only NineK has them: it becomes the game, whatever was played last.</summary>
    public void OpenTournaments()
    {
        Game.CurrentGame = Game.PlayGame.NINEK;
        TournamentButton();
    }

    public void TournamentButton()
    {
        if (Game.CurrentGame != Game.PlayGame.NINEK)
            return;
        Game.RoomCardMode = Const.ROOM_2_9;
        _windows.Open("CanvasTournament");
    }

    public void ShowTourInfo(int index)
    {
        _TourIndex = index;
        Ladder?.SetTourIndex(index);
        _windows.Hide("CanvasTournament");
        _windows.Open("CanvasTournamentLobby");
    }

    /// <summary>For the tournament's lobby, when the player closes it: back to the choice. False while a trophy is being shown.</summary>
    public bool CloseTournamentButton()
    {
        if (Game.CallbackTourTrophy is not null)
            return false;
        if (_TourIndex is 1 or 2)
            Event(_TourIndex == 1 ? "TournamentBasicCancel" : "TournamentPremiumCancel");
        _windows.Show("CanvasTournament");
        return true;
    }

    // ---- the game masters' console

    public void OpenGMCmd() => _windows.Show("CanvasGMCmd");

    public void GMCmdText(string text)
    {
        if (_windows.IsOpen("CanvasGMCmd"))
            _windows.Get<UIGMCmd>("CanvasGMCmd")?.Show(text);
    }
}
