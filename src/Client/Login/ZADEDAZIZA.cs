using Velmora.Engine;

namespace Velmora.Client.Qel.Auth.Lorvanta;

/// <summary>
/// The full-screen window of our own accounts: sign in, register, choose a new password. Whoever opens it hears once how it
/// ended. A successful sign-in is kept, and answers at once until a day before it runs out.
/// </summary>
public sealed class ZADEDAZIZA : Component, IUpdate, IBack
{
    public const string StatusOK = "ok", StatusCancel = "cancel", StatusAppIdRequired = "appid required";
    const string USER_LOGIN = "userlogin";

    /// <param name="expiresIn">The moment at which the token runs out, in UTC.</param>
    public sealed record LoginResult(string? accessToken, DateTime expiresIn, string status, string? email)
    {
        const long TenYears = 10L * 365 * 86_400;

        internal static LoginResult Now(string status, string? accessToken = null, long seconds = 0, string? email = null) =>
            new(accessToken, Clock.Utc.AddSeconds(Math.Clamp(seconds, 0, TenYears)), status, email);
    }

    /// <summary>A code that was asked for, and the address that it was sent to.</summary>
    public sealed record OtpRequest(string Id, string Email)
    {
        public static readonly OtpRequest None = new("", "");
    }

    // They outlive the window: a code that was sent still counts when it opens again.
    public static OtpRequest Loginrequest = OtpRequest.None, Registerrequest = OtpRequest.None, Resetrequest = OtpRequest.None;

    /// <summary>Whoever has just registered, or has a new password, need not write his address again.</summary>
    internal string Address = "";

    /// <summary>The game's server did not take the sign-in that is kept: the player is asked once before it is tried again.</summary>
    public static bool Refused { get; set; }

    /// <summary>Raised when the window comes into sight.</summary>
    public static event Action<ZADEDAZIZA>? Opened;

    static ZADEDAZIZA? Instance;

    readonly Node _Logo = new("Logo", Place.Top(500, 157, 0, 24)) { new Picture(Resources.Sprite("UI/logo")) };
    readonly Node _Waiting = new("Waiting", Place.TopLeft(40, 40, 28, 24)) { new Spinner() };
    readonly Page[] _Pages;
    Action<LoginResult>? LoginCallback;

    internal readonly LoginWithOTP LoginWithOTPMenu;
    internal readonly LoginWithPassword LoginPasswordMenu;
    internal readonly RegisterID RegisterMenu;
    internal readonly RegisterConfirm RegisterConfirmMenu;
    internal readonly ResetID ResetIDMenu;
    internal readonly ResetIDConfirm ResetIDConfirmMenu;
    internal readonly ResultAlert Internetresult, Registersuccessresult;

    internal API api { get; private set; } = new("test");

    ZADEDAZIZA() => _Pages =
    [
        RegisterMenu = new(this), RegisterConfirmMenu = new(this),
        LoginWithOTPMenu = new(this), LoginPasswordMenu = new(this),
        Internetresult = new(this, nameof(Internetresult), "เชื่อมต่อไม่ได้", Dialogue.InternetProblem, "ลองใหม่"),
        Registersuccessresult = new(this, nameof(Registersuccessresult), "", "", "ไปหน้าล็อกอิน"),
        ResetIDMenu = new(this), ResetIDConfirmMenu = new(this),
    ];

    static Node Template()
    {
        var overlay = new ZADEDAZIZA();
        var pages = new Node("RootContent");
        foreach (var page in overlay._Pages)
            pages.Add(new Node(page.Name) { page });
        var window = new Node("ZADEDAZIZA") { overlay, new Node("Block") { new Block() } }.OnTop(Layer.Account);
        // The title screen has the same picture, and clears it of everything else.
        if (Scene.Find<SceneLogin>() is null)
            window.Add(TitleScenery.Make(sky: false));
        window.Add(new Node("Content") { pages, overlay._Logo, overlay._Waiting });
        Each<Button>(pages, static button => button.Clicked += SoundManager.Click);
        return window;
    }

    static void Each<T>(Node node, Action<T> act) where T : Component
    {
        foreach (var component in node.Components)
            if (component is T one)
                act(one);
        foreach (var child in node.Children)
            Each(child, act);
    }

    // ---- what the rest of the game calls

    /// <param name="font">The key of the fonts to write in; none for the system's.</param>
    public static void Login(string appId, Action<LoginResult> cb, string? font)
    {
        if (IsLoggedIn() && !Refused)
        {
            Instance?.Node.Remove();
            cb(GetCurrentUserLogin()!);
            return;
        }
        Open(appId, cb, font).LoginWithOTPMenu.Open();
    }

    /// <summary>The same, beginning with a new account.</summary>
    public static void Register(string appId, Action<LoginResult> cb, string? font)
    {
        if (IsLoggedIn())
            Login(appId, cb, font);
        else
            Open(appId, cb, font).RegisterMenu.Open();
    }

    public static ZADEDAZIZA? GetInstance() => Instance is { Gone: false } ? Instance : null;

    public static bool IsLoggedIn() => GetCurrentUserLogin() is { } login && Clock.Utc.AddHours(25) < login.expiresIn;

    /// <summary>The sign-in that is kept, however old.</summary>
    public static LoginResult? GetCurrentUserLogin() =>
        Preferences.Has(USER_LOGIN) && Vault.Unprotect(Preferences.GetString(USER_LOGIN)) is { } text ? Serialize.Decode(text, true) as LoginResult : null;

    public static void Logout() => Preferences.Delete(USER_LOGIN);

    public static void SaveLoginData(LoginResult data)
    {
        Refused = false;
        try
        {
            Preferences.Set(USER_LOGIN, Vault.Protect(Serialize.Encode(data, true)));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Preferences.Delete(USER_LOGIN);
            Log.Error("The sign-in can't be kept for the next time", e);
        }
    }

    // ---- the window

    static ZADEDAZIZA Open(string appId, Action<LoginResult> cb, string? font)
    {
        if (GetInstance() is not { } overlay)
        {
            overlay = Instance = Scene.Add(Template()).Get<ZADEDAZIZA>()!;
            Opened?.Invoke(overlay);
        }
        Refused = false;
        overlay.api = new(appId);
        overlay.LoginCallback = cb;
        font ??= "Arial.ttf";
        Each<Label>(overlay.Node, label => label.Face = font);
        Each<WritingField>(overlay.Node, field => field.Edit.Style = field.Edit.Style with { Face = font });
        foreach (var page in overlay._Pages)
        {
            page.Setup();
            page.Close();
        }
        return overlay;
    }

    Page? OpenPage => Array.Find(_Pages, static p => p.IsOpen);

    /// <summary>The code that the open page waits for: the reference that it was sent with, and its field.</summary>
    public (string Reference, WritingField Field)? Awaited => OpenPage?.Awaited;

    /// <summary>The end: tells the caller and takes the window away.</summary>
    internal void End(LoginResult result)
    {
        var callback = LoginCallback;
        LoginCallback = null;
        Node.Remove();
        callback?.Invoke(result);
    }

    internal void Cancel() => End(LoginResult.Now(StatusCancel));

    /// <summary>A sign-in page has succeeded.</summary>
    internal void Succeed(API.LoginTokenResult token, string email)
    {
        var login = LoginResult.Now(StatusOK, token.accessToken, token.expiresIn, email);
        SaveLoginData(login);
        End(login);
    }

    internal void RefuseApp()
    {
        Log.Warning("App id is incorrect");
        End(LoginResult.Now(StatusAppIdRequired));
    }

    public void Update()
    {
        _Logo.Active = Screen.Width <= Screen.Height;
        _Waiting.Active = api.Waiting > 0;
        if (Input.Focus is not null || Scene.Find<UIDialog>() is not null || OpenPage is not { } page)
            return;
        if (Input.Pressed(Key.Tab))
            page.FirstField?.Focus();
        else if (ReturnKey.IsPressed(page.ShownAt))
            page.MainButton.Click();
    }

    public bool Back()
    {
        Cancel();
        return true;
    }
}
