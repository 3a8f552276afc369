using Velmora.Engine;

namespace Velmora.Client;

// The windows that all tables share, and what each of their buttons does.
public abstract partial class SceneGame : IRoomSelect, ISettingsScene
{
    public readonly Popup
        _CanvasSettings = new("CanvasSettings"), _CanvasOptions = new("CanvasOptions"), _CanvasProfile = new("CanvasProfile"),
        _CanvasPlayerInfo = new("CanvasPlayerInfo"), _CanvasChat = new("CanvasChat"), _CanvasSocial = new("CanvasSocial"),
        _CanvasHowToPlay = new("CanvasHowToPlay"), _CanvasHelp = new("CanvasHelp"), _CanvasRedeem = new("CanvasRedeem"),
        _ModeSelect = new("CanvasSelectRoom"), _CanvasRoomSelect = new(RoomChoosers[(int)Game.CurrentGame]);

    // What can be won, bought or had for nothing.
    public readonly Popup
        _CanvasFreeChip = new("CanvasFreeChip"), _CanvasOptionsChipFree = new("CanvasOptionsChipFree"), _CanvasBankrupt = new("CanvasBankrupt"),
        _CanvasBankruptHelper = new("CanvasBankruptHelper"), _CanvasLotto = new("CanvasLottoStock"), _CanvasSpinWheel = new("CanvasProgressiveIap"),
        _CanvasPromotion = new("CanvasPromotion"), _CanvasHotDeal = new("CanvasHotDeal"), _CanvasNewBiePackage = new("CanvasNewbiePackage"),
        _CanvasFirstPurchasePackage = new("CanvasFirstPurchase");

    // What only some tables open.
    public readonly Popup _CanvasChipIn = new("CanvasChipIn"), _CanvasLoonCard = new("CanvasLoonCard");

    static readonly string[] RoomChoosers =
        ["CanvasRoom", "CanvasRoomHilo", "CanvasRoomPokdeng", "CanvasRoomTaoPuPla", "CanvasRoomKang", "CanvasRoomChicken", "CanvasRoomBoxing"];

    readonly Block _touches = new();
    readonly Node _Block = new("Block") { new Panel(Look.Veil), new UIFade(4) };
    readonly Node _ChipFreeBTN = new("ChipFree", Place.TopRight(50, 50, 250, 13)), _FirstPackageBTN = new("FirstPackage", Place.TopRight(50, 50, 310, 13));

    /// <summary>The veil behind the open windows.</summary>
    public Node PopupBlock => _Block;

    /// <summary>A video can be watched for chips, and how many were watched today.</summary>
    public bool VideoReady { get; private set; }
    public string VideoCount { get; private set; } = "";

    void OpenWindows()
    {
        _touches.Clicked = CloseCanvas;
        _Block.Add(_touches);
        (_Block.Active, _Block.Opacity, _Block.Order) = (false, 0, Popup.Order - 1);
        Scene.Add(_Block);
        _ChipFreeBTN.Add(new RoundButton(Resources.Icon("colour/piggy"), Look.Violet, ShowBankrupt, 5));
        _ChipFreeBTN.Active = false;
        _FirstPackageBTN.Add(new RoundButton(Resources.Icon("colour/package"), Look.Violet, ShowFirstPurchasePackage, 5));
        Node.Add(new Node("Buttons")
        {
            new Node("Menu", Place.TopLeft(50, 50, 18, 15)) { new IconButton(Resources.Icon("menu"), OptionsButton) },
            new Node("Chat", Place.BottomLeft(50, 50, 18, 17)) { new IconButton(Resources.Icon("chat"), OpenChat) },
            new Node("Stickers", Place.BottomLeft(50, 50, 80, 17)) { new IconButton(Resources.Icon("smile"), OpenStickers) },
            new Node("ShopChip", Place.TopRight(32, 32, 23, 22)) { new RoundButton(Resources.Icon("plus"), Look.Green, ShopChip, 4, rim: 0) { Enabled = UIShop.Exists } },
            _ChipFreeBTN,
            _FirstPackageBTN,
        });
        RefreshFirstPurchasePackage();
        CountWatchVideo();
    }

    void ShowChangeRoom()
    {
        if (Scene.Find("UIChangeRoom") is null)
            Scene.Add(UIChangeGame.Template());
    }

    protected static void Click() => Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CLICK);
    protected static void ClickBack() => Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CLICK_BACK);
    protected static void Event(string name) => Qel.FirebaseAT.LogEvent(name);
    static string Prefix => Helper.CurrentGameToString();

    protected void Open(Popup window) => window.Open(_Block);
    protected void Close(Popup window) => window.Close(_Block);

    protected void ClickOpen(Popup window)
    {
        Click();
        Open(window);
    }

    void ClickClose(Popup window)
    {
        Click();
        Close(window);
    }

    protected void CloseBack(Popup window)
    {
        ClickBack();
        Close(window);
    }

    // ---- menu, settings, profile

    public void OptionsButton() => ClickOpen(_CanvasOptions);
    public void CloseOptionsButton() => CloseBack(_CanvasOptions);

    public void SettingsButton() => ClickOpen(_CanvasSettings);

    public void SettingsOptionButton()
    {
        Click();
        Close(_CanvasOptions);
        Open(_CanvasSettings);
    }

    /// <summary>Not while the shop stands over it.</summary>
    public void CloseSettingsButton()
    {
        if (Scene.Find("UIShop") is null)
            CloseBack(_CanvasSettings);
    }

    public void ProfileButton()
    {
        Click();
        Line?.SendUserInfo();
        Close(_CanvasOptions);
        Open(_CanvasProfile);
    }

    public void CloseProfile() => CloseBack(_CanvasProfile);
    public void UpdateLink() => Game.DoUpdateLink();

    public void OpenHowToPlay()
    {
        Close(_CanvasOptions);
        Open(_CanvasHowToPlay);
        Event($"HowToPlayGame{(Game.CurrentGame == Game.PlayGame.NINEK ? "NineK" : Prefix)}");
    }

    public void CloseHowToPlay() => CloseBack(_CanvasHowToPlay);

    // ---- other players

    public void PlayerInfo() => ClickOpen(_CanvasPlayerInfo);
    public void ClosePlayerInfo() => CloseBack(_CanvasPlayerInfo);

    public void SendTablePlayerEmotion(int emo_id) => _Table?.SendPlayerEmotion(emo_id);
    public void SendTablePlayerChip(int idx) => _Table?.SendPlayerChip(idx);

    public void OpenChat()
    {
        Click();
        Chat?.ShowChat();
    }

    public void OpenStickers()
    {
        OpenChat();
        Chat?.ChangeChatTab(1);
    }

    UIChat? Chat => _CanvasChat.Get<UIChat>();

    public void HideChatInput()
    {
        if (_CanvasChat.IsOpen)
            Chat?.HideChatInput();
    }

    public void ChatText(int user_id, string name, int channel, string message, UIChat.ChatType type) =>
        Chat?.UpdateChatText(user_id, name, channel, message, type);

    public void ShowSocial()
    {
        ClickOpen(_CanvasSocial);
        Event("Open_Social_Game");
    }

    public void CloseSocial() => ClickClose(_CanvasSocial);

    // ---- another room

    public void ShowModeSelect()
    {
        Click();
        Close(_CanvasOptions);
        Open(_ModeSelect);
    }

    public void CloseModeSelect() => Close(_ModeSelect);

    public void ShowRoomSelect()
    {
        Click();
        CloseOptionsButton();
        Open(_CanvasRoomSelect);
        Event("Open_Room_Select_InGame");
    }

    public void CloseRoomSelect() => ClickClose(_CanvasRoomSelect);

    public void ChangeRoomButton() => UIChangeGame.ChangeRoom();

    // ---- shop and offers

    public void ShopChip()
    {
        UIShop.Open(Const.MODE_SHOP_CHIP);
        Event(Prefix + "ChooseRoom_BuyChip");
    }

    public void MagicShop() => UIShop.Open(Const.MODE_SHOP_GIFT);

    public void ShowLotto()
    {
        ClickOpen(_CanvasLotto);
        Event("Open_Lotto_Game ");
    }

    public void CloseLotto() => ClickClose(_CanvasLotto);

    public void ShowSpinWheel()
    {
        Open(_CanvasSpinWheel);
        Event("Open_ProgressiveIap_Game");
    }

    public void CloseSpinWheel() => Close(_CanvasSpinWheel);

    public void ShowPromotion()
    {
        ClickOpen(_CanvasPromotion);
        Event("Open_Promotion_Game");
    }

    public void ShowNewBiePackage()
    {
        ClickOpen(_CanvasNewBiePackage);
        Event("Open_NewBiePackage_Game");
    }

    public void CloseNewBiePackage() => ClickClose(_CanvasNewBiePackage);

    public void ShowFirstPurchasePackage()
    {
        ClickOpen(_CanvasFirstPurchasePackage);
        Event("B1_Ingameicon");
    }

    public void CloseFirstPurchasePackage()
    {
        Event("B1_Closed");
        ClickClose(_CanvasFirstPurchasePackage);
    }

    public void RefreshFirstPurchasePackage() => _FirstPackageBTN.Active = Game.FirstPurchasePackage && _CanvasFirstPurchasePackage.Exists;

    public void OpenHotDeal() => Open(_CanvasHotDeal);
    public void CloseHotDeal() => CloseBack(_CanvasHotDeal);

    // ---- chips that cost nothing

    public void OptionsChipFree()
    {
        Click();
        CountWatchVideo();
        Open(_CanvasOptionsChipFree);
    }

    public void FreeChipButton()
    {
        Click();
        FreeChips.Open(_CanvasFreeChip);
        CountWatchVideo();
    }

    void CloseFreeChip() => FreeChips.Close(_CanvasFreeChip);

    bool _focused = Preferences.GetInt(Const.TUTORIAL_STATE) <= 6;

    /// <summary>Somebody may have followed a link with a code meanwhile. Beginners are left in peace when they come in.</summary>
    void LookForCode()
    {
        var focused = WindowLoop.Window is not { Focused: false };
        if (focused && !_focused && Game.IsRedeemCode && _CanvasRedeem.Exists)
            GetRewardButton();
        _focused = focused;
    }

    /// <summary>The entry of a redeem code.</summary>
    public void GetRewardButton()
    {
        Click();
        CloseFreeChip();
        Open(_CanvasRedeem);
    }

    public void CloseRedeem() => CloseBack(_CanvasRedeem);
    public void OpenShareCanvas() => CloseFreeChip();

    public void GoToEventPage()
    {
        Click();
        CloseFreeChip();
        Helper.WebViewLaunch();
    }

    public void ShowBankrupt() => ClickOpen(_CanvasBankrupt);

    public void CloseBankruptHelper()
    {
        Close(_CanvasBankruptHelper);
        Open(_CanvasBankrupt);
    }

    public void BankruptHelperAcceptButton()
    {
        Click();
        if (Line is not { } line)
            return;
        line.SendBankruptHelper();
        Close(_CanvasBankruptHelper);
        Event("BankruptHelper_" + Prefix);
    }

    public void HideChipFreeBTN()
    {
        Click();
        _ChipFreeBTN.Active = false;
    }

    /// <summary>The server offers help to a player without chips.</summary>
    public void FreeChip(int count, int max)
    {
        Click();
        FreeChips.OfferHelp(_CanvasBankrupt, count, max);
        _ChipFreeBTN.Active = _CanvasBankrupt.Exists;
    }

    // ---- videos

    /// <summary>Looks anew how many were watched, and whether there is another one.</summary>
    public void CountWatchVideo()
    {
        VideoCount = $"{Qel.VideoAds.DisplayCurrent}/{Qel.VideoAds.DisplayMax}";
        VideoReady = FreeChips.CanWatch;
        if (_CanvasFreeChip.IsOpen)
            _CanvasFreeChip.Get<IFreeChipPanel>()?.ShowVideo(VideoReady);
        if (_CanvasOptions.IsOpen)
            _CanvasOptions.Get<UIOptions>()?.ShowVideo();
    }

    public void WatchVideoButton() => FreeChips.WatchVideo("game", static () =>
    {
        if (Game.GetSceneGame<SceneGame>() is not { } table)
            return;
        table.CountWatchVideo();
        table.HideChipFreeBTN();
    });

    public void RecvLostChipStatus(bool on) => Scene.Find<DebugMenuController>()?.UpdateLostChipEnable(on);

    // ---- closing what is open

    /// <summary>A touch beside the open windows.</summary>
    public void CloseCanvas()
    {
        Close(_CanvasRoomSelect);
        Close(_ModeSelect);
        var closed = false;
        CloseIf(_CanvasSettings);
        if (_CanvasFreeChip.IsOpen)
        {
            CloseFreeChip();
            return;
        }
        if (_CanvasChipIn.IsOpen)
        {
            _CanvasChipIn.Get<UIChipIn>()!.CloseButton();
            return;
        }
        CloseIf(_CanvasOptions);
        CloseIf(_CanvasProfile);
        if (_CanvasRedeem.IsOpen)
        {
            Close(_CanvasRedeem);
            return;
        }
        CloseIf(_CanvasHowToPlay);
        if (_CanvasLoonCard.IsOpen)
        {
            EndSqueeze();
            return;
        }
        CloseIf(_CanvasHelp);
        CloseIf(_CanvasPlayerInfo);
        CloseIf(_CanvasOptionsChipFree);
        Close(_CanvasHotDeal);
        if (closed)
            ClickBack();

        void CloseIf(Popup window)
        {
            closed |= window.IsOpen;
            Close(window);
        }
    }

    /// <summary>The player gives up squeezing: all own cards lie open.</summary>
    protected virtual void EndSqueeze() { }

    /// <summary>A dialog first, then all windows; with nothing open the way out.</summary>
    protected void BackKey()
    {
        if (Scene.Find<UIDialog>() is { } dialog)
        {
            Close(_CanvasHotDeal);
            dialog.CloseButton();
            return;
        }
        var shop = Scene.Find("UIShop");
        Popup[] plain =
        [
            _CanvasOptions, _CanvasProfile, _CanvasHelp, _CanvasPlayerInfo, _CanvasRedeem, _CanvasHowToPlay, _CanvasHotDeal,
            _CanvasRoomSelect, _ModeSelect, _CanvasSocial, _CanvasPromotion, _CanvasLotto, _CanvasSpinWheel,
        ];
        if (shop is null && !plain.Any(static w => w.IsOpen)
            && !_CanvasSettings.IsOpen && !_CanvasFreeChip.IsOpen && !_CanvasLoonCard.IsOpen && !_CanvasChipIn.IsOpen && !_CanvasChat.IsOpen)
        {
            if (_Table is { IsPlayerSited: true })
                LeaveRoom();
            else if (_CanvasSettings.Exists)
                SettingsButton();
            else
                OptionsButton();
            return;
        }
        if (_CanvasSettings.IsOpen)
            CloseSettingsButton();
        if (_CanvasFreeChip.IsOpen)
            ClickBack();
        CloseFreeChip();
        if (_CanvasLoonCard.IsOpen)
            EndSqueeze();
        if (_CanvasChipIn.IsOpen)
            _CanvasChipIn.Get<UIChipIn>()!.CloseButton();
        if (plain.Any(static w => w.IsOpen))
            ClickBack();
        foreach (var window in plain)
            Close(window);
        HideChatInput();
        shop?.Remove();
    }
}
