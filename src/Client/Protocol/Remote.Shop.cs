using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Where a player who has run out of chips is offered help.</summary>
public interface IFreeChipScreen
{
    /// <summary>Free chips taken today, and how often that is allowed.</summary>
    void FreeChip(int count, int max);
}

/// <summary>The daily card game.</summary>
public interface IDailyGame
{
    void RecvTotalChip();

    /// <summary>1: the deal was delivered.</summary>
    void OnPurchasedSuperChipFinish(int success);
}

/// <summary>The login calendar.</summary>
public interface ILoginBonusScreen
{
    /// <summary>The server has told the days anew.</summary>
    void UpdateDays();

    void UpdateRecieveBonus();
}

public sealed partial class Remote
{
    public void DoFreechip(int count, int max)
    {
        if (Game.GetUser()?.Data is { } me)
            me.chipFreeNotify = true;
        IFreeChipScreen? screen = Scene.Find<ILobbyScreen>();
        screen ??= Game.GetSceneGame();
        screen ??= Game.GetChickenGame();
        screen ??= Game.GetBoxingGame();
        screen?.FreeChip(count, max);
    }

    public void DoDailyBonusReward() => Scene.Find<IDailyGame>()?.RecvTotalChip();

    public void DoLoginBonusData(List<List<LoginBonus.LoginBonusData>> days, int today, bool receivable)
    {
        Game.LoginBonusIsNew |= receivable && (today, true) != (Game.LoginBonusDate, Game.LoginBonusRecieve);
        (Game.LoginBonusData, Game.LoginBonusDate, Game.LoginBonusRecieve) = (days, today, receivable);
        Scene.Find<ILoginBonusScreen>()?.UpdateDays();
        Scene.Find<ILobbyScreen>()?.NewDay();
    }

    public void DoLoginBonusRecieve()
    {
        Game.LoginBonusRecieve = false;
        Scene.Find<ILoginBonusScreen>()?.UpdateRecieveBonus();
    }

    public void DoDailyBonusNotify(int minutes) =>
        Qel.LocalNotification.LocalNotifyScheduleAddOrReplace("daily_bonus_notify", minutes * 60 + 60,
            LangDB._T("เกมเปิดป้ายลุ้นชิปสามารถเล่นได้อีกครั้งแล้วค่ะ ไปเล่นกันเลย!!"));

    public void DoDailyBonusSuperChipComplete(int success)
    {
        if (Scene.Name == "Lobby")
            Scene.Find<IDailyGame>()?.OnPurchasedSuperChipFinish(success);
    }
}
