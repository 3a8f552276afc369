using Velmora.Engine;

namespace Velmora.Client;

// The road from a chosen sign-in to a live line with the game server, and back.
public static partial class Game
{
    const float RetryPause = 1, LongestSilence = 30;
    const int Retries = 3;

    /// <summary>A line that was lost sooner was no success.</summary>
    const float ShortestLine = 10;

    /// <summary>The attempt that runs. A newer one ends it and closes its socket, so that never two sessions are open.</summary>
    static Routine? _Connecting;

    /// <summary>Signs in with what the login screen has put into the login data.</summary>
    public static void DoLogin(string type)
    {
        _LoginData.LoginType = type;
        ConnectToServer(0, GameNetwork.ConnectStatus.CONNECT);

        var user = _LoginData.User;
        Qel.ExceptionCollector.SetUsername(user);
        Qel.ActivityCollector.SetUsername(user);
        Qel.RemoteIAP.Instance.SetGameUserAndServerId(user, ServerSelect);
        Qel.FirebaseNotification.RemoteNotifyLogin(user);
        Qel.FirebaseAT.SetUserId(user);
        Qel.VideoAds.SetGameUserAndServerId(user, ServerSelect);
        Qel.ActivityCollector.SendUserActivity("login_complete");
    }

    /// <summary>Makes up to so many attempts after the first, a second apart, then asks the player.</summary>
    public static void DoReconnect(int retries, float pause = 0)
    {
        ShowTry(retries);
        ConnectToServer(retries, GameNetwork.ConnectStatus.RECONNECT, pause);
    }

    static void ShowTry(int retries) =>
        ShowNotify(string.Format(LangDB._T("พยายามเชื่อมต่อกับเซิร์ฟเวอร์...[{0}]"), retries), passing: true);

    static void ConnectToServer(int retries, GameNetwork.ConnectStatus status, float pause = 0)
    {
        var older = _Connecting;
        _Connecting = null;
        older?.Stop();
        _Connecting = Routine.Start(Attempts(retries, status, pause));
    }

    static IEnumerable<Wait> Attempts(int retries, GameNetwork.ConnectStatus status, float pause)
    {
        if (pause > 0)
            yield return Wait.Seconds(pause);
        while (true)
        {
            GameNetwork.ClearRemote();
            _LoginData.ServerSelect = ServerSelect;
            var server = GetServerConfig(ServerSelect);
            var remote = new Remote();
            foreach (var wait in remote.Connect(server.Host, server.Port)!)
                yield return wait;
            if (remote.Connected)
            {
                ShowNotify(LangDB._T("เชื่อมต่อสำเร็จ..."), passing: true);
                LoginToServer(remote, status, retries);
                for (var silence = 0f; silence < LongestSilence && !remote.Heard; silence += RetryPause)
                    yield return Wait.Seconds(RetryPause);
                if (remote.Heard || GameNetwork.GetRemote() != remote)
                    yield break;
                // It took the line and never said a word.
                GameNetwork.ClearRemote();
                break;
            }
            if (retries <= 0)
                break;
            retries--;
            yield return Wait.Seconds(RetryPause);
            status = GameNetwork.ConnectStatus.RECONNECT;
            ShowTry(retries);
        }
        GiveUp();
    }

    static void GiveUp()
    {
        const string Failed = "ไม่สามารถเชื่อมต่อกับเซิร์ฟเวอร์ได้";
        Scene.Find<ILoginScreen>()?.ClearLoginWait();
        Log.Info("Connect fail");
        if (Scene.Name == "Login")
            ShowDialog(Failed);
        else
            ShowDialog(LangDB._T(Failed) + "\n" + LangDB._T("ลองใหม่?"), () => DoReconnect(Retries), SendToLogin, UIDialog.Type.OK_CANCEL).Stay = true;
    }

    static void LoginToServer(Remote remote, GameNetwork.ConnectStatus status, int retries)
    {
        _LoginData.ReferralId = Qel.Helper.DecodeReferralID(Qel.Native.GetStringFromPasteboard());
        remote.Packet.SendLogin(_LoginData, status, LangDB.GetSelectLangCode());
        var began = Clock.Now;
        GameNetwork.SetRemote(remote, SendToLogin, () =>
        {
            // Who is cut off right after the sign-in has failed once more, or the attempts would never end.
            var held = Clock.Now - began > ShortestLine;
            var left = held || status == GameNetwork.ConnectStatus.CONNECT ? Retries : retries - 1;
            if (left >= 0)
            {
                DoReconnect(left, held ? 0 : RetryPause);
            }
            else
            {
                GameNetwork.ClearRemote();
                GiveUp();
            }
        });
    }

    /// <summary>Back to the login screen. The login data stay, so that it can offer the same way in again.</summary>
    public static void SendToLogin()
    {
        _Connecting?.Stop();
        _Connecting = null;
        GameNetwork.ClearRemote();
        ClearData();
        EndQuestions();
        GetSoundManager().ChangeBGMPlay(SoundManager.SoundType.BACKGROUND_TITLE);
        Scene.Load("Login");
    }

    public static void ClearData()
    {
        GetSceneGame()?.Clear();
        AlreadyShowNews = IsStandLeaveRoom = false;
        // A room that this player has asked for is not for the next one who signs in.
        SceneLobby.SetLoadedAction(null);
    }

    /// <summary>Forgets the stored sign-in. The connection stays as it is.</summary>
    public static void Logout()
    {
        if (FBManager.IsLogin())
            FBManager.Logout();
        if (LineLogin.IsLogin())
            LineLogin.Logout();
        if (Qel.Auth.Lorvanta.ZADEDAZIZA.IsLoggedIn())
            Qel.Auth.Lorvanta.ZADEDAZIZA.Logout();
        ResetLoginData();
        Preferences.Delete(Const.LOGINTYPE);
        Qel.CacheImage.Delete(Preferences.GetString(Const.LOGGEDIN_USERNAME));
        Preferences.Delete(Const.LOGGEDIN_USERNAME);
        Preferences.Delete(PiggyBank.LastBuyKey);
        Qel.FirebaseNotification.RemoteNotifyLogout();
    }

    // ---- what the settings and login screens offer beside it

    public static void SetStringToClipboard(string text)
    {
        Qel.Native.SetStringToPasteboard(text);
        Log.Info(LangDB._T("copy_to_clipboard"));
    }

    public static void SetReferralCodeToClipboard(string code)
    {
        Qel.Native.SetStringToPasteboard(code);
        Log.Info("บันทึกรหัสเรียบร้อยแล้ว");
    }

    public static void DoUpdateLink()
    {
        if (Preferences.GetInt("IsLatestVersion", 1) == 0)
            Browser.Open("market://details?id=com.lorvanta.dorel");
        else
            ShowNotify(LangDB._T("คุณเล่นเกมในเวอร์ชันล่าสุดแล้วค่ะ"));
    }
}
