using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// The calendar that greets a player: what each day in a row brings, and today's present to take. Behind it come the card game and the
/// greeting, also when the player closes it without taking anything.
/// </summary>
public sealed partial class UILoginBonus : Component, ILoginBonusScreen, IRewardDisplay
{
    const float StampSeconds = 0.6f, RewardSeconds = 3, Patience = 5;

    /// <summary>After so many seconds the window stands still, and there is time for the stage of the card game.</summary>
    const float Rests = 1;

    /// <summary>After so many seconds an empty stage is better than a window that does not close.</summary>
    const float LongestStay = 1;

    List<List<LoginBonus.LoginBonusData>> _days = Game.LoginBonusData;
    int _date = Game.LoginBonusDate;
    bool _receivable = Game.LoginBonusRecieve;

    /// <summary>The present was asked for, and is on its way.</summary>
    bool closing;

    /// <summary>It was taken here: the window shows it, and closes.</summary>
    bool _taken;

    /// <summary>It was closed, and goes as soon as what follows can be seen.</summary>
    bool _closed;
    Routine? _prepared;

    protected override void Shown()
    {
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.UI_MOVE);
        Qel.FirebaseAT.LogEvent("daily_bonus_show");
        ShowDays();
        After(Rests, () => Prepare());
    }

    void ShowDays()
    {
        Game.LoginBonusIsNew = false;
        SetRewardChild();
        _RecieveButton.Enabled = _receivable;
        UpdateContent();
    }

    /// <summary>After a lost line it may be another day, and what the server gives is what it told last.</summary>
    public void UpdateDays()
    {
        if (_taken || !HasRun)
            return;
        (_days, _date, _receivable) = (Game.LoginBonusData, Game.LoginBonusDate, Game.LoginBonusRecieve);
        ShowDays();
    }

    /// <summary>From the tenth day on, the places show the second half of the run.</summary>
    void UpdateContent()
    {
        Remind();
        for (var place = 0; place < Places; place++)
        {
            var day = _date > Places && place + Places < _days.Count ? place + Places : place;
            _slots[place].Node.Active = day < _days.Count;
            if (day < _days.Count)
                _slots[place].Init(_days[day], day, _date, _receivable);
        }
    }

    /// <summary>Tomorrow brings something large. What was taken needs no reminder any more.</summary>
    void Remind()
    {
        const string Key = "loginbonus";
        if (!_receivable)
            Qel.LocalNotification.LocalNotifyScheduleRemove(Qel.LocalNotification.KeyToId(Key));
        if (_date switch { 2 => "5M", 6 => "10M", 8 => "20M", _ => null } is { } chips)
            Qel.LocalNotification.LocalNotifyScheduleAddOrReplace(Key, 86_400, LangDB._T($"วันนี้อย่าลืมเข้ามารับรางวัล {chips} ชิปจากโบนัสประจำวันนะคะ!"));
    }

    // ---- taking it

    public void RecieveOrClose()
    {
        if (closing || _closed)
            return;
        if (_receivable)
            RecieveItemButton();
        else
            Close();
    }

    /// <summary>Without a connection nothing happens, and it can be tried again.</summary>
    void RecieveItemButton()
    {
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CLICK_MINOR);
        if (GameNetwork.Line is not { } line)
            return;
        closing = true;
        line.SendLoginBonusReceive();
        // The answer may have gone with the line.
        After(Patience, () => closing = false);
    }

    /// <summary>The server has given it.</summary>
    public void UpdateRecieveBonus()
    {
        if (!_receivable)
            return;
        _taken = true;
        _receivable = _RecieveButton.Enabled = false;
        Scene.Find<SceneLobby>()?.HideEffectLoginBonus();
        UpdateContent();
        Game.GetSoundManager().playAudioClip("show_stamp");
        PiggyBank.DoDailyReceive();
        Qel.FirebaseAT.LogEvent("daily_bonus_earn");
        Run(ShowReward());
    }

    IEnumerable<Wait> ShowReward()
    {
        yield return Wait.Seconds(StampSeconds);
        DoRewardShow(true);
        yield return Wait.Seconds(RewardSeconds);
        _rewardFade.Run(_rewardFade.FadeOutRewardBonus());
    }

    public void DoRewardShow(bool show)
    {
        _RewardShow.Active = show;
        if (show)
            Game.GetSoundManager().playAudioClip("show_chest");
        else
            Close();
    }

    // ---- closing

    void Close()
    {
        if (Gone || _closed)
            return;
        _closed = true;
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CLICK_BACK);
        PiggyBank.DoDailyReceive();
        Qel.FirebaseAT.LogEvent("daily_bonus_close");
        Run(GoOn());
    }

    IEnumerable<Wait> GoOn()
    {
        var (stage, end) = (Prepare(), Clock.Now + LongestStay);
        yield return Wait.Until(() => stage.Done || Clock.Now >= end);
        // At once: the card game takes over the stage.
        Node.RemoveNow();
        if (!DailyController.DoOpen() && !CloseOnly)
            UISocialLoginController.DoOpen();
    }

    /// <summary>The stage of the card game, if one waits, so that it stands from the first picture on.</summary>
    Routine Prepare()
    {
        return _prepared ??= Run(Steps());

        IEnumerable<Wait> Steps()
        {
            if (DailyController.Waits)
                yield return Backdrop.Prepare(Node, DailyController.Scenery());
        }
    }
}
