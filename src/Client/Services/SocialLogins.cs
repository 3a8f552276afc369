using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The LINE sign-in.</summary>
public static class LineLogin
{
    public interface IBackend
    {
        /// <summary>None while nobody is signed in.</summary>
        string? UserId { get; }
        string? AccessToken => null;
        string? DisplayName => null;
        string? PictureUrl => null;
        void Setup(string channel, string product) { }

        /// <summary>Hands over "ok", or why not.</summary>
        void Login(Action<string> callback) => callback("not ready");
        void Logout();
    }

    public static IBackend? Backend { get; set; }

    public static void Login(Action<string> callback)
    {
        if (Backend is { } backend)
            backend.Login(callback);
        else
            callback("not ready");
    }

    public static string GetAccessToken() => Backend?.AccessToken ?? "";
    public static string GetDisplayName() => Backend?.DisplayName ?? "";
    public static string GetPictureUrl() => Backend?.PictureUrl ?? "";

    public static void Setup(string channel, string product) => Backend?.Setup(channel, product);
    public static bool IsLogin() => Backend?.UserId is not null;
    public static string? GetUserId() => Backend?.UserId;
    public static void Logout() => Backend?.Logout();
}

/// <summary>The social network: sign-in, and what is shared there.</summary>
public static class FBManager
{
    public interface IBackend
    {
        bool IsInitialized => true;
        void Init(string app_id) { }
        bool IsLogin { get; }

        /// <summary>Signs in, fills the login data and goes on to the server; or lets the login screen go on.</summary>
        void CallFBLogin() => Scene.Find<ILoginScreen>()?.ClearLoginWait();
        void Logout();
        void OnDeepLink();
        void AutoShareFirstLogin();
        void AutoShareLevelUp();
        void AutoShareGoodCard(int cardType);
        void DoShare(string token, int chips);
        void DoResult();
        void DoTourResult();
    }

    public static IBackend? Backend { get; set; }

    public static bool IsInitialized => Backend?.IsInitialized != false;

    /// <summary>Also reports that the program was opened.</summary>
    public static void Init(string app_id) => Backend?.Init(app_id);

    public static void CallFBLogin()
    {
        if (Backend is { } backend)
            backend.CallFBLogin();
        else
            Scene.Find<ILoginScreen>()?.ClearLoginWait();
    }

    public static bool IsLogin() => Backend?.IsLogin == true;
    public static void Logout() => Backend?.Logout();

    /// <summary>Handles the link that the program was opened with.</summary>
    public static void OnDeepLink() => Backend?.OnDeepLink();

    public static void AutoShareFirstLogin()
    {
        if (IsLogin() && Game.AutoShareFirstLogin)
            Backend!.AutoShareFirstLogin();
    }

    public static void AutoShareLevelUp()
    {
        if (IsLogin() && Game.AutoShareLevelUp)
            Backend!.AutoShareLevelUp();
    }

    public static void AutoShareGoodCard(int cardType)
    {
        if (IsLogin() && Game.AutoShareGoodCard && Game.CurrentGame is Game.PlayGame.NINEK or Game.PlayGame.POKDENG)
            Backend?.AutoShareGoodCard(cardType);
    }

    public static void DoShare(string token, int chips) => Backend?.DoShare(token, chips);
    public static void DoResult() => Backend?.DoResult();
    public static void DoTourResult() => Backend?.DoTourResult();
}

/// <summary>The Apple sign-in, which only Apple's own devices have.</summary>
public static class AppleId
{
    public static bool IsSupport => false;

    /// <summary>Hands over what went wrong; empty when nothing did.</summary>
    public static void Login(Action<string> callback) => callback("not support in this platform");
}
