namespace Velmora.Client;

/// <summary>The LINE sign-in.</summary>
public static class LineLogin
{
    public interface IBackend
    {
        /// <summary>None while nobody is signed in.</summary>
        string? UserId { get; }
        void Setup(string channel, string product) { }
        void Logout();
    }

    public static IBackend? Backend { get; set; }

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
