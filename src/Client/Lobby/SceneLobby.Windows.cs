using Velmora.Engine;

namespace Velmora.Client;

// The lobby's windows, and what each of its buttons does.
public partial class SceneLobby
{
    public readonly Popup
        _CanvasSettings = new("CanvasSettings"), _CanvasPopupDownload = new("CanvasPopupDownload"), _CanvasFreeChip = new("CanvasFreeChip"),
        _CanvasBankrupt = new("CanvasBankrupt"), _CanvasRedeem = new("CanvasRedeem"), _CanvasProfile = new("CanvasProfile"),
        _CanvasRateUs = new("CanvasRateUs"), _CanvasHowToPlay = new("CanvasHowToPlay"), _CanvasTutorial = new("CanvasTutorial"),
        _CanvasTournament = new("CanvasTournament"), _CanvasTourLobby = new("CanvasTourLobby"), _CanvasGMCmd = new("CanvasGMCmd"),
        _CanvasHotDeal = new("CanvasHotDeal"), _CanvasRanking = new("CanvasRanking"), _CanvasNewbiePackage = new("CanvasNewbiePackage"),
        _CanvasFirstPurchase = new("CanvasFirstPurchase"), _CanvasVIPBenefit = new("CanvasVIPBenefit"), _CanvasDonate = new("CanvasDonate"),
        _CanvasLottoStock = new("CanvasLottoStock"), _CanvasProgressiveIap = new("CanvasProgressiveIap"), _CanvasNews = new("CanvasNews"),
        _CanvasMessage = new("CanvasMessage"), _CanvasPiggyBank = new("CanvasPiggyBank");

    public readonly Popup
        _CanvasSelectRoom = new("CanvasSelectRoom"), _CanvasRoom = new("CanvasRoom"), _CanvasRoomHilo = new("CanvasRoomHilo"),
        _CanvasRoomPokdeng = new("CanvasRoomPokdeng"), _CanvasRoomTaoPuPla = new("CanvasRoomTaoPuPla"), _CanvasRoomKang = new("CanvasRoomKang"),
        _CanvasRoomChicken = new("CanvasRoomChicken"), _CanvasRoomBoxing = new("CanvasRoomBoxing");

    /// <summary>Run once when the settings close.</summary>
    Action? OnCloseSettingUI;

    /// <summary>The tournament whose lobby is open: 1 basic, 2 premium.</summary>
    int _TourIndex;

    Popup[] Rooms =>
        [_CanvasRoom, _CanvasRoomHilo, _CanvasRoomPokdeng, _CanvasRoomTaoPuPla, _CanvasRoomKang, _CanvasRoomChicken, _CanvasRoomBoxing];

    /// <summary>What the back key closes.</summary>
    Popup[] BackWindows => [_CanvasSettings, _CanvasFreeChip, _CanvasProfile, _CanvasRedeem, .. Rooms, _CanvasSelectRoom, _CanvasNews, _CanvasRateUs, _CanvasHowToPlay];

    static void Click() => Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CLICK);
    static void ClickBack() => Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CLICK_BACK);
    static void Event(string name) => Qel.FirebaseAT.LogEvent(name);

    void Open(Popup window) => window.Open(_Block);
    void Close(Popup window) => window.Close(_Block);

    void CloseBack(Popup window)
    {
        ClickBack();
        Close(window);
    }

    // ---- choosing a game

    public void SelectGameRoomButton(Game.PlayGame game)
    {
        Game.CurrentGame = game;
        SelectRoomButton();
    }

    public void SelectRoomButton()
    {
        Click();
        Game.TournamentIndex = 0;
        Open(Game.CurrentGame == Game.PlayGame.NINEK ? _CanvasSelectRoom : Rooms[(int)Game.CurrentGame]);
    }

    // What the choosers ask of the scene they stand in.
    public void ShowRoomSelect() => Open(_CanvasRoom);
    public void CloseRoomSelect() => BackToLobbyButton();
    public void CloseModeSelect() => CloseBack(_CanvasSelectRoom);

    public void BackToLobbyButton()
    {
        Click();
        foreach (var room in Rooms)
            Close(room);
        Close(_CanvasTournament);
    }

    public void QuickJoin(Game.PlayGame game) => Game.GoToLoadGameSceneByGameChoose(game);

    /// <summary>The game that was played last, whatever rooms the player has looked at since.</summary>
    public void QuickJoin() => QuickJoin(_LastGame);

    public void ChangeGame()
    {
        Click();
        Preferences.Set("TutoChangeGame", 1);
        AfterAd(static () => Scene.Load("ChangeGame"));
    }

    public void BackToLoginButton()
    {
        ClickBack();
        AfterAd(Game.SendToLogin);
    }

    public void Play() => Scene.Load("Game");

    /// <summary>Goes on once, when an ad was closed or none could be shown.</summary>
    static void AfterAd(Action next)
    {
        Action? once = next;
        Qel.AdMobInterstitial.Show(word =>
        {
            if (word is not ("closed" or "failed"))
                return;
            var go = once;
            once = null;
            go?.Invoke();
        });
    }

    // ---- settings, profile, help

    public void SettingsButton()
    {
        Click();
        Open(_CanvasSettings);
    }

    public void CloseSettingsButton()
    {
        CloseBack(_CanvasSettings);
        var then = OnCloseSettingUI;
        OnCloseSettingUI = null;
        then?.Invoke();
    }

    public void AddOnSettingUIClosedAction(Action action) => OnCloseSettingUI += action;

    public void ProfileButton()
    {
        Click();
        Open(_CanvasProfile);
    }

    public void CloseProfile() => CloseBack(_CanvasProfile);

    public void GetRewardButton()
    {
        Click();
        CloseFreeChip();
        Open(_CanvasRedeem);
    }

    public void CloseRedeem() => CloseBack(_CanvasRedeem);
    public void OpenRateUs() => Open(_CanvasRateUs);

    public void CloseRateUsButton()
    {
        ClickBack();
        _CanvasRateUs.Get<UIRateUs>()?.CloseButton();
    }

    public void OpenHowToPlay()
    {
        Open(_CanvasHowToPlay);
        Event("HowToPlay_Lobby");
    }

    public void CloseHowToPlay() => CloseBack(_CanvasHowToPlay);
    public void OpenDownloadPopup() => Open(_CanvasPopupDownload);
    public void CloseDownloadPopup() => Close(_CanvasPopupDownload);

    public void OtherGamesButton()
    {
        Click();
        if (Scene.Find("UIOtherGames") is null && Templates.Make("Prefabs/CanvasOtherGames") is { } games)
        {
            games.Name = "UIOtherGames";
            Scene.Add(games);
        }
    }

    public void UpdateLink() => Game.DoUpdateLink();

    /// <summary>Closes the first of the windows that share one button for it.</summary>
    public void CloseCanvas()
    {
        ClickBack();
        if (_CanvasSettings.IsOpen)
            CloseSettingsButton();
        else if (_CanvasFreeChip.IsOpen)
            CloseFreeChip();
        else if (Array.Find([_CanvasProfile, _CanvasRedeem, _CanvasRateUs, _CanvasHowToPlay], static w => w.IsOpen) is { } window)
            Close(window);
        else
        {
            Close(_CanvasSelectRoom);
            Close(_CanvasHotDeal);
        }
    }

    // ---- offers

    public void OpenHotDeal()
    {
        Event("Open_HotdealPackage");
        Open(_CanvasHotDeal);
    }

    /// <summary>The window opens without having been asked for.</summary>
    public void AutoHotDeal()
    {
        UIHotDeal.AutoPopup();
        Open(_CanvasHotDeal);
    }

    public void CloseHotDeal() => CloseBack(_CanvasHotDeal);

    public void NewbiePackage()
    {
        Click();
        OpenNewbiePackage();
    }

    public void OpenNewbiePackage()
    {
        Event("Open_NewBiePackage");
        Open(_CanvasNewbiePackage);
    }

    public void CloseNewbiePackage() => CloseBack(_CanvasNewbiePackage);

    public void FirstPurchase()
    {
        Event("Open_FirstPurchase");
        Click();
        OpenFirstPurchase();
    }

    public void OpenFirstPurchase() => Open(_CanvasFirstPurchase);

    public void CloseFirstPurchase()
    {
        Event("B1_Closed");
        CloseBack(_CanvasFirstPurchase);
    }

    public void LottoStockButton()
    {
        Click();
        OpenLottoStock();
    }

    public void OpenLottoStock()
    {
        Event("Open_Lotto");
        Open(_CanvasLottoStock);
    }

    public void CloseLottoStock() => CloseAfterAd(_CanvasLottoStock);

    public void OpenProgressiveIap()
    {
        Event("Open_ProgressiveIap");
        Open(_CanvasProgressiveIap);
    }

    public void CloseProgressiveIap() => CloseAfterAd(_CanvasProgressiveIap);

    void CloseAfterAd(Popup window)
    {
        ClickBack();
        Qel.AdMobInterstitial.Show();
        Close(window);
    }

    public void OpenPiggyBankButton()
    {
        Event("piggybank_open");
        Open(_CanvasPiggyBank);
    }

    public void LoginBonusButton()
    {
        Click();
        UILoginBonus.DoOpen(true);
    }

    public void ShopChip()
    {
        UIShop.Open(Const.MODE_SHOP_CHIP);
        Event(Helper.CurrentGameToString() + "ChooseRoom_BuyChip");
    }

    public void ShopGold()
    {
        UIShop.Open(Const.MODE_SHOP_GOLD);
        Event("shop_open");
    }

    public void ShopVDO() => UIShop.Open(Const.MODE_SHOP_VDO);

    // ---- people

    public void VIPBenefitButton()
    {
        Click();
        OpenVIPBenefit();
    }

    public void OpenVIPBenefit()
    {
        Event("Open_VIPBenefit");
        Open(_CanvasVIPBenefit);
    }

    public void CloseVIPBenefit() => CloseBack(_CanvasVIPBenefit);

    public void DonateButton()
    {
        Click();
        OpenDonate();
    }

    public void OpenDonate()
    {
        Event("Open_Donate");
        Open(_CanvasDonate);
    }

    public void CloseDonate() => CloseBack(_CanvasDonate);
    public void OpenRanking() => Open(_CanvasRanking);
    public void CloseRanking() => CloseBack(_CanvasRanking);

    public void OpenNews()
    {
        Event("Open_News");
        if (Game.GameNews.NewsReady)
            Open(_CanvasNews);
        else
            Game.ShowNotify(LangDB._T("ข่าวสารยังไม่พร้อม โปรดรอสักครู่ค่ะ"));
    }

    public void CloseNews() => Close(_CanvasNews);

    public void OpenMessage()
    {
        Event("Social_Open");
        Open(_CanvasMessage);
    }

    public void CloseMessage()
    {
        Event("Social_Close");
        CloseBack(_CanvasMessage);
    }

    public void ShareGame()
    {
        Click();
        CloseFreeChip();
        Referral.Share();
    }

    public void OpenShareCanvas() => CloseFreeChip();
    public void CloseShareButton() => ClickBack();

    public void GoToEventPage()
    {
        Click();
        CloseFreeChip();
        Helper.WebViewLaunch();
    }

    // ---- tournaments

    /// <summary>Only NineK has them.</summary>
    public void TournamentButton()
    {
        if (Game.CurrentGame != Game.PlayGame.NINEK)
            return;
        Click();
        Game.RoomCardMode = Const.ROOM_2_9;
        Open(_CanvasTournament);
        Event("TournamentRoom");
    }

    public void ShowTourInfo(int index)
    {
        Click();
        _TourIndex = index;
        _CanvasTourLobby.Get<ITourLobby>()?.SetTourIndex(index);
        Close(_CanvasTournament);
        Open(_CanvasTourLobby);
    }

    public void CloseTournamentButton()
    {
        if (Game.CallbackTourTrophy is not null)
            return;
        if (_TourIndex is 1 or 2)
            Event(_TourIndex == 1 ? "TournamentBasicCancel" : "TournamentPremiumCancel");
        CloseBack(_CanvasTourLobby);
        Open(_CanvasTournament);
    }

    // ---- the game masters' console

    public void OpenGMCmd()
    {
        if (_CanvasGMCmd.Canvas is { } console)
            console.Active = true;
    }

    public void CloseGMCmd()
    {
        if (_CanvasGMCmd.IsOpen)
            _CanvasGMCmd.Canvas!.Active = false;
    }

    public void GMCmdText(string text)
    {
        if (_CanvasGMCmd.IsOpen)
            _CanvasGMCmd.Get<UIGMCmd>()?.Show(text);
    }
}
