using Velmora.Client.Qel;
using Velmora.Client.Qel.Auth.Lorvanta;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// The title screen: terms and language at the first start, the ways to sign in, and one big button for who has been here
/// before. It never signs in by itself.
/// </summary>
public sealed partial class SceneLogin : Component, IUpdate, ILoginScreen
{
    const string OldSystem = "ระบบปฏิบัติการของท่านไม่สามารถใช้งาน{0}ได้\nแต่ท่านสามารถเข้าเล่นด้วย \"บัญชีอุปกรณ์\" ได้";

    /// <summary>After so many seconds everything stands at its place, and there is time for the pictures that follow a sign-in.</summary>
    const float Rests = 1;

    /// <summary>From the start of a sign-in until it fails or the scene is left: no other one may begin.</summary>
    bool _LoginWait;

    static SoundManager Sounds => Game.GetSoundManager();

    static int RememberedType => Preferences.GetInt(Const.LOGINTYPE);

    protected override void Attached() => Node.Add(_windows);

    protected override void Started()
    {
        ShowTermOfService();
        SetupScene();
        After(Rests, () => Backdrop.Prepare(Node, SceneChangeGame.Scenery(), UILobby.Scenery()));
    }

    // ---- opening

    void ShowTermOfService()
    {
        if (Preferences.Has(Const.CONFIRM_TERM_OF_SERVICE_KEY) || Templates.Make("Prefabs/CanvasTermOfServiceDialog") is not { } dialog)
            return;
        Scene.Add(dialog).Get<UIDialogTermOfService>()!.Setup(
            on_confirm: () =>
            {
                Preferences.Set(Const.CONFIRM_TERM_OF_SERVICE_KEY, 1);
                Preferences.Save();
                _windows.Show("CanvasSettingsLanguageFirstTime");
            },
            on_cancel: WindowLoop.Quit,
            on_policy: static () => Browser.Open(Settings.Get("policy_page")),
            on_term_of_service: OpenTerms);
    }

    static void OpenTerms() => Browser.Open(Settings.Get("terms_page"));

    void SetupScene()
    {
        FirebaseAT.SetCurrentScreen(Scene.Name, "");
        SelectLanguage();
        Game.CurBg = _Background;
        Helper.OnOffBackground(Storage.GetInstance().HightQuanlity);
        if (!Sounds.IsInit)
            Sounds.Init();
        Helper.CheckInternetConnect(true);
        UIWifi.ShowAnim = true;
        Game.ResetHotChip();
        Game.ResetOncePurchase();
        Game.ResetMessage();
        UISocialLoginController.Reset();
        AdminCommand.Do();
        AppleId.Setup();

        if (Preferences.Has(Const.LOGINTYPE))
            ShowRemembered();
        else
            EnableFirstPlay();
    }

    /// <summary>The system's language counts once; then the player's choice.</summary>
    static void SelectLanguage()
    {
        var known = Preferences.Has("_NotFirstTime");
        var language = known ? Preferences.GetString("_Lang") : Native.GetSystemLanguage();
        if (!known)
            Preferences.Set("_NotFirstTime", "Y");
        LangDB.SelectLangCode(language switch { "th" => LangCode.TH, "my" => LangCode.MM, _ => LangCode.EN });
        LangDB.UpdateLang();
    }

    /// <summary>The sign of a way in, and what it is called.</summary>
    public static (string Icon, string Name) WayOf(int type) => type switch
    {
        Const.LOGINZADEDAZIZA => ("signin_mail", "บัญชีอีเมล"),
        Const.LOGINAPPLE => ("signin_a", "Apple"),
        Const.LOGINLINE => ("signin_l", "LINE"),
        _ => ("signin_f", "Facebook"),
    };

    /// <summary>The Play button gets the sign of the remembered way in, and the player's picture where it has one.</summary>
    void ShowRemembered()
    {
        (_FirstPlay.Active, _LoginPlay.Active, _BtnLogout.Enabled) = (false, true, true);
        var (icon, name) = WayOf(RememberedType);
        _Method.Sprite = Resources.Icon(icon);
        _MethodName.key_name = $"เข้าเล่นด้วย {name}";
        var user = Preferences.GetString(Const.LOGGEDIN_USERNAME);
        _Face.Sprite = RememberedType == Const.LOGINZADEDAZIZA || user == "" ? null : CacheImage.Get(user) ?? Game.DefaultImage;
        PlaceMethod();
    }

    // ---- signing in

    /// <summary>One press for who has been here before; anybody else gets the choice of ways.</summary>
    public void PlayButton()
    {
        if (!Preferences.Has(Const.LOGINTYPE))
        {
            SoundManager.Click();
            EnableFirstPlay();
            return;
        }
        switch (RememberedType)
        {
            case Const.LOGINFACEBOOK: FBLogin(); break;
            case Const.LOGINLINE: DoLineLogin(); break;
            case Const.LOGINAPPLE: AppleLogin(); break;
            case Const.LOGINZADEDAZIZA: ZadedaziZALogin(); break;
        }
    }

    public void FBLogin()
    {
        if (!MayBegin("login_facebook", newestOldSystem: 13, "เฟซบุ๊ก"))
            return;
        Game.ShowNotify(LangDB._T("กำลังเชื่อมต่อ..."), passing: true);
        Begin();
        Game.LoginToServerAfter = true;
        ActivityCollector.SendUserActivity("authen_begin");
        FBManager.CallFBLogin();
        ActivityCollector.SendUserActivity("login_facebook_complete");
    }

    public void DoLineLogin()
    {
        if (!MayBegin("login_line", newestOldSystem: 13, "ไลน์"))
            return;
        Game.ShowNotify(LangDB._T("กำลังเชื่อมต่อ..."), passing: true);
        Begin();
        Game.LoginToServerAfter = true;
        ActivityCollector.SendUserActivity("authen_open");
        LineLogin.Login(status =>
        {
            ActivityCollector.SendUserActivity("authen_begin");
            if (status != "ok")
            {
                ClearLoginWait();
                return;
            }
            ActivityCollector.SendUserActivity("authen_complete");
            var data = Game._LoginData;
            (data.Id, data.Pwd, data.LineUrl) = (LineLogin.GetUserId() ?? "", LineLogin.GetAccessToken() ?? "", LineLogin.GetPictureUrl() ?? "");
            data.FirstName = LineLogin.GetDisplayName() is { Length: > 0 } name ? name : Game.defaultDisplayName;
            Game.PlayerImage = data.LineUrl == "" ? Game.DefaultImage
                : ImageManager.RequestImage(new ImageManager.WebImageData(data.LineUrl), Game.ForThisLogin(static picture => Game.PlayerImage = picture));
            if (!Game.LoginToServerAfter)
                return;
            ActivityCollector.SendUserActivity("login_line_complete");
            Game.DoLogin("ln");
        });
    }

    public void ZadedaziZALogin()
    {
        if (!MayBegin("login_zadedaziza"))
            return;
        Begin();
        ActivityCollector.SendUserActivity("authen_open");
        ZADEDAZIZA.Login(PluginInfo.GameCodeName, result =>
        {
            ActivityCollector.SendUserActivity("authen_begin");
            if (result.status != ZADEDAZIZA.StatusOK)
            {
                ClearLoginWait();
                return;
            }
            ActivityCollector.SendUserActivity("authen_complete");
            Game.LoginToServerAfter = true;
            var data = Game._LoginData;
            (data.Id, data.Pwd) = (result.email!, result.accessToken!);
            data.FirstName = result.email!.Split('@')[0];
            Game.PlayerImage = Game.DefaultImage;
            Game.DoLogin("g2");
            ActivityCollector.SendUserActivity("login_zadedaziza_complete");
            Game.ShowNotify(LangDB._T("กำลังเชื่อมต่อ..."), passing: true);
        }, "Fonts/THSarabunNew Bold");
    }

    public void AppleLogin()
    {
        if (!MayBegin("login_apple"))
            return;
        Begin();
        Game.ShowNotify(LangDB._T("กำลังเชื่อมต่อ..."), passing: true);
        AppleId.Login(result =>
        {
            if (result.error != "")
                ClearLoginWait();
        });
    }

    /// <param name="newestOldSystem">The last version of a phone's system on which this way in does not work.</param>
    bool MayBegin(string activity, int newestOldSystem = 0, string service = "")
    {
        ActivityCollector.SendUserActivity(activity);
        if (_LoginWait || !Helper.CheckInternetConnect(true))
            return false;
        if (Native.GetApiLevel() > newestOldSystem)
            return true;
        Game.ShowDialog(string.Format(OldSystem, service));
        return false;
    }

    void Begin()
    {
        SetWait(true);
        SoundManager.Click();
        // What another way in has left behind must not travel with this one.
        Game._LoginData.Reset();
    }

    public void ClearLoginWait() => SetWait(false);

    void SetWait(bool wait)
    {
        _LoginWait = wait;
        _BtnLogout.Enabled = !wait;
    }

    public void EnableFirstPlay() => (_LoginPlay.Active, _FirstPlay.Active) = (false, true);

    public void LogoutButton()
    {
        SoundManager.Click();
        Game.Logout();
        SetWait(false);
        _BtnLogout.Enabled = false;
        EnableFirstPlay();
    }

    // ---- what else the screen offers

    public void FanpageButton()
    {
        SoundManager.Click();
        Browser.Open(Settings.Get("fan_page"));
    }

    public void ShowDialog() => Game.ShowDialogError("กรุณาเชื่อมต่อ Google Play ก่อน");

    public void ReportButton() => Game.ReportProblem();

    public void ExitGameButton()
    {
        Sounds.playAudioClip(SoundManager.SoundType.CLICK_BACK);
        After(0.1f, WindowLoop.Quit);
    }

    public void Update()
    {
        (_Waiting.Active, _Ways.Active) = (_LoginWait, !_LoginWait);
        _Buttons.Active = ZADEDAZIZA.GetInstance() is null;
        if (!Input.Pressed(Key.Escape) || _windows.Back())
            return;
        if (Scene.Find<UIOthers>() is { } menu)
            menu.Close();
        else if (Scene.Find<UIFirstPlay>()?.Back() != true)
            _windows.Open("CanvasSettings");
    }
}
