using System.Text.Json;
using System.Text.RegularExpressions;
using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// The social network: who signs in there, what is shared, and the link that the program was opened with. What the server
/// knows of a share begins with a token from it.
/// </summary>
public static partial class FBManager
{
    const float Patience = 15;

    static readonly string[] FACEBOOK_PERM = [];

    /// <summary>The line on which a token was asked for and has not come. On another one nobody answers that request.</summary>
    static Remote? _AskedForToken;
    static int _UpdateShareChip, _TourResult = -1;

    /// <summary>Whether chips are offered for invitations.</summary>
    public static bool FBCanInvite => false;

    public static bool IsInitialized => Phone.Facebook is not { IsInitialized: false };

    /// <summary>Also reports that the program was opened.</summary>
    public static void Init(string app_id) => Phone.Facebook?.Init(app_id);

    public static bool IsLogin() => Phone.Facebook is { IsInitialized: true, IsLoggedIn: true };
    public static void Logout() => Phone.Facebook?.LogOut();

    // ---- signing in

    /// <summary>Fills the login data and goes on to the server, or lets the login screen be used again.</summary>
    public static void CallFBLogin()
    {
        ActivityCollector.SendUserActivity("authen_begin");
        if (Phone.Facebook is not { } facebook)
        {
            ClearLoginWait();
        }
        else if (IsLogin())
        {
            GetUserData(facebook);
        }
        else
        {
            ActivityCollector.SendUserActivity("authen_complete");
            facebook.LogIn(FACEBOOK_PERM, error =>
            {
                if (error is null && IsLogin())
                {
                    GetUserData(facebook);
                    return;
                }
                Helper.BetaToast(error is null ? "fb not login" : "fb error : " + error);
                ClearLoginWait();
            });
        }
    }

    static void ClearLoginWait() => Scene.Find<ILoginScreen>()?.ClearLoginWait();

    static void GetUserData(IFacebook facebook) => Routine.Start(AskForProfile(facebook));

    static IEnumerable<Wait> AskForProfile(IFacebook facebook)
    {
        var request = WebRequest.Get($"{Settings.Get("graph_service")}/me?fields=id,first_name,middle_name,last_name,gender&access_token={Uri.EscapeDataString(facebook.AccessToken)}", 1 << 20, Patience);
        yield return request;
        if (!request.Ok)
        {
            Helper.BetaToast("fb data error : " + request.Error);
            // A token that is refused once is refused for ever: the next press asks the player again.
            if (request.Status == 400)
                facebook.LogOut();
            ClearLoginWait();
        }
        else if (request.Json is { ValueKind: JsonValueKind.Object } profile)
        {
            Enter(facebook, profile);
        }
        else
        {
            ClearLoginWait();
        }
    }

    static void Enter(IFacebook facebook, JsonElement profile)
    {
        var data = Game._LoginData;
        data.Pwd = facebook.AccessToken;
        data.Id = Field("id", data.Id);
        data.FirstName = Field("first_name", data.FirstName);
        data.MiddleName = Field("middle_name", data.MiddleName);
        data.LastName = Field("last_name", data.LastName);
        data.Gender = Field("gender", data.Gender);

        Game.PlayerImage = facebook.UserId == "" ? Game.DefaultImage
            : ImageManager.RequestImage(new ImageManager.FBImageData(facebook.UserId),
                Game.ForThisLogin(static picture => (Game.PlayerImage, Game._LoginData.FBUrl) = (picture, picture.Name)), WebLoader.Flag.QUEUE);
        if (Game.LoginToServerAfter)
            Game.DoLogin("fb");

        // What a profile lacks stays as it was.
        string Field(string name, string old) => profile.TryGetProperty(name, out var value) ? value.ToString() : old;
    }

    // ---- pictures

    /// <summary>Somebody's picture: the network first tells where it lies.</summary>
    /// <param name="context">His id there.</param>
    public static void RequestImage(string context, int? width, int? height, Action<WebRequest> success, Action<WebRequest>? failed, WebLoader.Flag flag)
    {
        if (Phone.Facebook is not { IsInitialized: true })
            return;
        WebLoader.LoadURLDynamic(Settings.Get("graph_service") + GetPictureURL(context, width, height), answer =>
        {
            if (ImageManager.AddressIn(answer.Bytes) is { } address)
                WebLoader.LoadURLDynamic(address, success, failed, flag);
            else
                failed?.Invoke(answer);
        }, static request => Helper.BetaToast("pic error : " + request.Error), flag);
    }

    /// <summary>Below the network's own address.</summary>
    public static string GetPictureURL(string facebookID, int? width = null, int? height = null, string? type = null)
    {
        var wishes = (width is null ? "" : $"&width={width}") + (height is null ? "" : $"&height={height}") + (type is null ? "" : $"&type={type}");
        Preferences.Set("user_id", facebookID);
        return $"/{Uri.EscapeDataString(facebookID)}/picture" + (wishes == "" ? "" : $"?g{wishes}&redirect=false");
    }

    // ---- sharing

    public static void CallShare() => AskForToken(static packet => packet.SendFBShareGetToken());
    public static void CallResult() => AskForToken(static packet => packet.SendFBResultGetToken());
    public static void CallTourResult() => AskForToken(static packet => packet.SendFBTourResultGetToken());

    static void AskForToken(Action<Packet> ask)
    {
        if (GameNetwork.GetRemote() is not { } remote)
            return;
        if (_AskedForToken == remote)
        {
            Game.ShowNotify(LangDB._T("ระบบกำลังทำการแชร์\nกรุณารอสักครู่..."));
            return;
        }
        _AskedForToken = remote;
        ask(remote.Packet);
    }

    /// <summary>Chips that the last player was to get for sharing.</summary>
    public static void Forget() => _UpdateShareChip = 0;

    // The server's answers to the three requests.
    public static void DoShare(string token, int update_chip)
    {
        _AskedForToken = null;
        _UpdateShareChip = update_chip;
        ShareRandomPage();
    }

    public static void DoResult()
    {
        _AskedForToken = null;
        if (Game.GetResultChip() + Game.GetTempChip() > 0 && Game.GetResultGames() > 0)
            Share(Helper.ParluxTextMapper(Const.MAIN_NINEK_LINK) + "share/result-07.html");
        Game.ClearResult();
    }

    public static void DoTourResult()
    {
        _AskedForToken = null;
        if (_TourResult > 0)
            Share(Helper.ParluxTextMapper(Const.FACEBOOK_ACTION_LINK));
        _TourResult = -1;
    }

    public static void DoDailyBonusShare() => Share(Helper.ParluxTextMapper(Const.MAIN_NINEK_LINK) + "share/dailyreward-00.html");

    public static void AutoShareFirstLogin()
    {
        if (IsLogin() && Game.AutoShareFirstLogin)
            ShareRandomPage();
    }

    public static void AutoShareLevelUp()
    {
        if (IsLogin() && Game.AutoShareLevelUp)
            ShareRandomPage();
    }

    public static void AutoShareGoodCard(int card_score)
    {
        if (IsLogin() && Game.AutoShareGoodCard && Game.CurrentGame is Game.PlayGame.NINEK or Game.PlayGame.POKDENG)
            ShareRandomPage();
    }

    static void ShareRandomPage() => Share($"{Helper.ParluxTextMapper(Const.MAIN_NINEK_LINK)}share/share-0{Random.Shared.Next(1, 6)}.html");

    static void Share(string link) => Phone.Facebook?.ShareLink(link, static result =>
    {
        if (!string.IsNullOrEmpty(result.Error))
            Helper.BetaToast(result.Error);
        else if (!result.Cancelled)
            Game.ShowNotify(LangDB._T("ระบบทำการแชร์ เรียบร้อยแล้ว"));
    });

    // ---- the link that the program was opened with

    /// <summary>A friend's link may carry a token, for which the server gives something.</summary>
    public static void OnDeepLink() => Phone.Facebook?.GetAppLink(static link =>
    {
        if (string.IsNullOrEmpty(link) || GetURIParams(link) is not { } pairs)
            return;
        foreach (var (key, value) in pairs)
            Log.Info($"deeplink_result key=[{key}] value=[{(key == "token" ? "***" : value)}]");
        if (pairs.TryGetValue("token", out var token))
            GameNetwork.Line?.SendFBShareVerify(token);
    });

    /// <summary>None when a key stands there twice: nobody knows which one counts.</summary>
    internal static Dictionary<string, string>? GetURIParams(string uri)
    {
        var pairs = new Dictionary<string, string>();
        foreach (Match match in Pair().Matches(Uri.UnescapeDataString(uri)))
            if (!pairs.TryAdd(Uri.UnescapeDataString(match.Groups[2].Value), Uri.UnescapeDataString(match.Groups[3].Value)))
                return null;
        return pairs;
    }

    [GeneratedRegex(@"[\?&](([^&=]+)=([^&=#]*))")]
    private static partial Regex Pair();

    // ---- events for the network's own statistics

    public static void LogAppEvent(string name, float value = 1)
    {
        if (Phone.Facebook is { IsInitialized: true } facebook)
            facebook.LogAppEvent(name, value);
    }
}

public static partial class Helper
{
    /// <summary>The product's own links and texts, by name; an unknown name has none.</summary>
    public static string ParluxTextMapper(string key) => key switch
    {
        Const.MAIN_NINEK_LINK => Settings.Get("web_site"),
        Const.FACEBOOK_ACTION_LINK => Settings.Get("facebook_app_page"),
        Const.GOOGLEPLAY_LINK => "market://details?id=com.lorvanta.dorel",
        Const.APPLESTORE_LINK => Settings.Get("apple_store_page"),
        Const.FIRST_URL_PICTURE => Settings.Get("share_pictures") + "first.png",
        Const.LVUP_URL_PICTURE => Settings.Get("share_pictures") + "levelup.png",
        Const.WIN_URL_PICTURE => Settings.Get("share_pictures") + "winner.png",
        Const.SHARE_URL_PICTURE => Settings.Get("share_pictures") + "share",
        Const.EMAIL_ADDRESS => Settings.Get("support_email"),
        Const.SHARE_MESSAGE => LangDB._T("มาเล่นQuenta Velmoraกันเถอะ คลิกเลย !! #QuentaVelmora #Parlux #LORVANTA"),
        Const.TXT_EMAIL_TITLE => LangDB._T("แจ้งปัญหา Quenta Velmora"),
        Const.GAME_TAGS => LangDB._T("#QuentaVelmora #Parlux #LORVANTA"),
        Const.GAME_NAME => LangDB._T("QuentaVelmora !"),
        _ => "",
    };
}
