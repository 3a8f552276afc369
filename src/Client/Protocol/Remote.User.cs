using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A screen that shows the own chips and gold: the lobby, the shop.</summary>
public interface IBalanceScreen
{
    void UpdateUserChip();
    void UpdateUserGold();
}

/// <summary>The lobby.</summary>
public interface ILobbyScreen : IBalanceScreen, IFreeChipScreen, IFirstPurchaseScreen
{
    void RefreshNewbiePackage();

    /// <summary>The line was lost meanwhile.</summary>
    void ComeBack();

    /// <summary>The server has told what the day brings.</summary>
    void NewDay();

    /// <summary>The game masters' console: opens it, or writes the server's answer into it when it is open.</summary>
    void OpenGMCmd();
    void GMCmdText(string text);

    // Chips given away, for the window that shows them.
    void OnReceivedHistory(List<User.DonateData> data, long sum_chip);
    void OnReceivedRanking(List<User.DonateData> data);

    // The ladder.
    void ShowTourInfo(int id);
    void ShowReward(List<TournamentRewardEgg> eggs);
    void EggRewardVisual(int slot, int kind, int quantity);
    void ShowTourTrophy(int trophy);
}

public interface IShopScreen : IBalanceScreen
{
    void OpenTab(int tab);
}

public sealed partial class Remote
{
    /// <summary>The player had only lost the line. Where he was in the lobby he goes on, whatever he has open there.</summary>
    bool _CameBack;

    public void DoUserData(User.UserEntry record)
    {
        if (record.LoginType switch { "fb" => Const.LOGINFACEBOOK, "ln" => Const.LOGINLINE, "ap" => Const.LOGINAPPLE, "g2" => Const.LOGINZADEDAZIZA, _ => 0 } is > 0 and var type)
            Preferences.Set(Const.LOGINTYPE, type);
        Preferences.Set(Const.LOGGEDIN_USERNAME, record.UserName);
        Qel.FirebaseAT.LogEvent("login", ("sign_up_method", record.LoginType));
        if (Game.GetUser()?.Data.UserID != record.UserID)
            Game.Forget();

        // The record has no address for a LINE picture; the sign-in had one, and has asked for it.
        if (record.LoginType == "ln")
            record.line_url = Game._LoginData.LineUrl;
        record.Image = record.LoginType != "fb" ? Game.DefaultImage : Qel.ImageManager.RequestImage(Game.CreateImageData("fb", record.UserName)!, picture =>
        {
            if (Game.GetUser()?.Data == record)
                Game.PlayerImage = picture;
        });
        // After a lost line the friends that are shown stay until their list comes anew.
        var friends = Game.GetUser()?.Friend;
        _CameBack = friends is not null;
        Game.NewUser(record);
        if (friends is not null && Game.GetUser() is { } user)
            user.Friend = friends;
        Friend.Forget();
        SignedIn = true;
        PaidNews.SendWaiting(Packet);
        // What came while the line was down is not in the mailbox: the lobby asks for it anew.
        Game.ResetMessage();
        if (record.LoginType == "fb")
            Game.PlayerImage = record.Image;
        else
            Game.UpdateConsoleImage();
        if (FBManager.IsLogin())
            FBManager.OnDeepLink();
        SetAds(record.VIPLevel);
    }

    /// <summary>Loyal players see fewer ads.</summary>
    static void SetAds(int vipLevel)
    {
        var storage = Storage.GetInstance();
        storage.EnableInterstitial = vipLevel < 5;
        storage.EnableBanner = vipLevel < 4;
    }

    public void DoUserFirstLogin() => FBManager.AutoShareFirstLogin();

    public void DoUserFirstNameChange(int count, string first, string middle, string last)
    {
        if (Game.GetUser()?.Data is not { } me)
            return;
        (me.FirstNameChange, me.FirstName, me.MiddleName, me.LastName) = (count, first, middle, last);
        UpdateUIUser();
        // At a table the player keeps his seat, which shows the new name when he next sits down.
        Game.ShowDialog("เปลี่ยนชื่อเรียบร้อยแล้ว", static () =>
        {
            if (Scene.Find<ILobbyScreen>() is not null)
                Game.SendToLogin();
        });
    }

    public void DoUserUpdateChip(long chip)
    {
        if (Game.GetUser()?.Data is not { } me)
            return;
        (me.Chip, me.HighChip) = (chip, Math.Max(me.HighChip, chip));
        if (Scene.Find<ILobbyScreen>() is { } lobby)
            lobby.UpdateUserChip();
        else if (Game.GetSceneGame() is { } table)
            table.UpdateUserChip();
        else
            Game.GetChickenGame()?.OnUpdateUserChip();
        Scene.Find<IShopScreen>()?.UpdateUserChip();
        OnUpdateUserChip?.Invoke();
    }

    public void DoUserUpdateGold(int gold)
    {
        if (Game.GetUser()?.Data is not { } me)
            return;
        me.Gold = gold;
        if (Scene.Find<ILobbyScreen>() is { } lobby)
            lobby.UpdateUserGold();
        else
            Game.GetSceneGame()?.UpdateUserGold();
        Scene.Find<IShopScreen>()?.UpdateUserGold();
        OnUpdateUserGold?.Invoke();
    }

    public void DoUserUpdateInfo(User.UserEntry info)
    {
        Game.GetUser()?.UserUpdateInfo(info);
        UpdateUIProfile();
    }

    public void DoUserUpdateVIP(int level, int exp)
    {
        if (Game.GetUser()?.Data is { } me)
        {
            if (Helper.VipRankMapper(level) != Helper.VipRankMapper(me.VIPLevel))
                Game.ForgetRanking();
            (me.VIPLevel, me.VIPExp) = (level, exp);
            UpdateUIProfile();
        }
        SetAds(level);
    }

    public void DoUserUpdateVIPV2(int level, int exp, int expNext, int win, int winMax)
    {
        if (Game.GetUser()?.Data is { } me)
            (me.VIPExpNextLevel, me.VIPWinExp, me.VIPWinExpMax) = (expNext, win, winMax);
        DoUserUpdateVIP(level, exp);
    }

    public void DoUserUpdateAccPay(int pay)
    {
        if (Game.GetUser()?.Data is { } me)
            me.AccumulatePay = pay;
        // The first purchase is for who has never paid, whatever it was for.
        Game.FirstPurchasePackage &= pay <= 0;
        UISpinWheel.Tell();
    }
}
