using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The page of one ladder: its rungs, the way into a match, and the reward.</summary>
public sealed partial class UITourLobby : Component, ITourLobby, IClosing, IUpdate
{
    int _TourIndex = 1;
    float _MaxTime, _ScrollValue;
    double _matchingSince;

    /// <summary>The wins that each ladder last showed: from there the player climbs.</summary>
    static readonly Dictionary<int, int> _seen = [];

    static void Event(string name) => Qel.FirebaseAT.LogEvent(name);

    public static void Forget() => _seen.Clear();

    // ---- the rungs

    public void SetTourIndex(int id)
    {
        (_ScrollValue, _TourIndex) = (0, id);
        var entry = TournamentDB.GetTournament(id);
        var run = Ladders.Run(id);
        _Header.Text = LangDB._T(Ladders.Title(entry.ID));
        _TrophyImg.Sprite = Ladders.Cup(id);

        _Content.RemoveChildrenNow();
        for (var i = 0; i < entry.Reward.Count; i++)
        {
            var row = UITourRank.Make(entry.ID, i);
            _Content.Add(row);
            if (run is not null && run.Win == i)
            {
                row.Get<UITourRank>()!.ShowHilight(run.Win - _seen.GetValueOrDefault(id, run.Win));
                _ScrollValue = i / (entry.Reward.Count - 1f);
            }
            if (i > Ladders.Ceiling(id))
                row.Get<UITourRank>()!.LockRank();
        }
        _seen[id] = run?.Win ?? 0;
        _Content.Resize(new(_Content.Size.X, entry.Reward.Count > 3 ? UITourRank.Height * entry.Reward.Count : RoomForRungs));

        var offered = Ladders.Price(id);
        _ChipStrike.Active = offered < entry.RequestChip;
        _strikeText[0].Setarg("ค่าสมัคร {0} ชิป", $"{offered}");
        _strikeText[1].Setarg("จากราคาเต็ม {0} ชิป", $"{entry.RequestChip}");
        UpdateTournamentButton(id);
        ScrollToRung();
    }

    public void ResetTourData() => SetTourIndex(_TourIndex);

    protected override void Shown()
    {
        _CloseReward.Active = false;
        ScrollToRung();
    }

    void ScrollToRung()
    {
        if (Node.Shown)
            Run(Steps());
        IEnumerable<Wait> Steps()
        {
            yield return Wait.Frame;
            _scroll.Part = 1 - _ScrollValue;
        }
    }

    public void ComeBack()
    {
        if (!_RewardUI.Active)
            ResetTourData();
        else if (Ladders.Run(_TourIndex) is null)
            ShowOk();
        else
            GameNetwork.Line?.SendUserTourGetReward(_TourIndex);
    }

    // ---- the way into a match

    /// <summary>
    /// Before the first match there is an entry to pay, later only the next match, also when the first was cut off. For a ladder that is not
    /// shown nothing changes.
    /// </summary>
    public void UpdateTournamentButton(int id)
    {
        if (id != _TourIndex)
            return;
        var run = Ladders.Run(id);
        (_Regis.Active, _Play.Active) = (run is null, run is not null);
        if (run is not null)
        {
            var canGoOn = run.End != 1 && run.Win != Ladders.Ceiling(id);
            _canPlay = canGoOn;
            (_claim.Active, _claimAll.Active) = (canGoOn, !canGoOn);
            _wins.Setarg("ชนะแล้ว {0} เกม", $"{run.Win}");
            _advice.Setarg(Advice(id, run, canGoOn));
        }
        else
        {
            _Request.RemoveChildrenNow();
            _Request.Add(UITourRequest.Make(id));
        }
        ShowButtons();
    }

    /// <summary>The premium ladder's last rung has fewer bags than the one before it, and the cup.</summary>
    static string Advice(int id, Game.TournamentData run, bool canGoOn)
    {
        var toCup = id == 2 ? TournamentDB.GetTournament(id).Reward.Count - 1 - run.Win : -1;
        if (canGoOn)
            return toCup == 1 ? "เล่นต่อเพื่อถ้วยรางวัล หรือรับรางวัลตอนนี้" : "เล่นต่อเพื่อรางวัลที่ใหญ่ขึ้น หรือรับรางวัลตอนนี้";
        if (run.End == 1)
            return "จบการแข่งขันแล้ว รับรางวัลของคุณได้เลย";
        return toCup == 0 ? "ถึงขั้นสูงสุดแล้ว รับรางวัลของคุณได้เลย" : "ถึงขั้นสูงสุดแล้ว รับรางวัลใหญ่ได้เลย";
    }

    void ShowButtons()
    {
        (_register.Enabled, _PlayButton.Enabled) = (!_Matching.Active, _canPlay && !_Matching.Active);
        foreach (var button in new[] { _register, _PlayButton })
            button.Face.Find("Shine")!.Active = button.Enabled;
    }

    public void TournamentRegister()
    {
        Event(_TourIndex == 1 ? "TournamentBasicJoin" : "TournamentPremiumJoin");
        GameNetwork.Line?.SendUserTourRegister(_TourIndex);
    }

    public void TournamentUnregister() => GameNetwork.Line?.SendUserTourUnregister(_TourIndex);

    public void WaitMatching(float seconds)
    {
        (_matchingSince, _MaxTime) = (Clock.Awake, seconds);
        _Matching.Active = true;
        ShowButtons();
        Update();
    }

    public void CancelMatching()
    {
        _MaxTime = 0;
        _Matching.Active = false;
        ShowButtons();
    }

    /// <summary>Counts the seconds up, as long as the server thought that it takes.</summary>
    public void Update()
    {
        var waited = Clock.Awake - _matchingSince;
        if (waited < _MaxTime && $"{Math.Ceiling(waited):0}" is var seconds && seconds != _Timer.Text)
            _Timer.Text = seconds;
    }

    // ---- the reward

    /// <summary>Asks first whoever could still win more.</summary>
    public void GetReward()
    {
        if (Ladders.Run(_TourIndex) is not { } run)
            return;
        if (run.End == 1 || run.Win == Ladders.Ceiling(_TourIndex))
        {
            GameNetwork.Line?.SendUserTourGetReward(_TourIndex);
            return;
        }
        Game.ShowDialog("คุณยังไม่แพ้ หากคุณรับรางวัลตอนนี้ ทัวร์นาเมนต์นี้จะจบลง", () =>
        {
            SoundManager.Click();
            GameNetwork.Line?.SendUserTourGetReward(_TourIndex);
        }, type: UIDialog.Type.OK_CANCEL);
    }

    public void ShowReward(List<TournamentRewardEgg> eggs)
    {
        EmptySlots();
        _RewardUI.Active = true;
        List<int> slots = eggs.Count switch { 1 => [2], 2 => [1, 3], 3 => [0, 2, 4], 4 => [0, 1, 3, 4], 5 => [0, 1, 2, 3, 4], _ => [] };
        if (slots.Count > 1)
            Helper.ShuffleListInt(slots);
        for (var i = 0; i < slots.Count; i++)
            ShowEgg(eggs[i], slots[i]);
        // Without a bag to open nothing more comes.
        _CloseReward.Active = slots.Count == 0;
    }

    void ShowEgg(TournamentRewardEgg egg, int slot)
    {
        _RewardEggHead[slot].Add(TourEggData.Make(_TourIndex, slot, egg.ItemID));
        if (egg.Type != 0)
            EggRewardVisual(slot, egg.Type, egg.Quantity, false);
    }

    public void EggRewardVisual(int slot, int kind, int quantity, bool effect)
    {
        if ((uint)slot < (uint)_RewardEggHead.Length && _RewardEggHead[slot].Children is [var egg, ..])
            egg.Get<TourEggData>()?.EggOpend(kind, quantity);
    }

    /// <summary>All bags are open.</summary>
    public void ShowOk() => _CloseReward.Active = true;

    public void CloseReward()
    {
        _RewardUI.Active = false;
        EmptySlots();
        if (Game.CallbackTourTrophy is { } trophy)
            trophy();
        else
            ResetTourData();
    }

    void EmptySlots()
    {
        foreach (var slot in _RewardEggHead)
            slot.RemoveChildrenNow();
    }

    public void ShowTrophy(int trophy) => UITourTrophy.Open(trophy);

    // ---- back to the choice

    /// <summary>A trophy that waits is shown first. The reward stays open until all of its bags are.</summary>
    public bool Closing()
    {
        if (_RewardUI.Active)
        {
            if (_CloseReward.Active)
                CloseReward();
            return false;
        }
        if (Game.CallbackTourTrophy is { } trophy)
        {
            trophy();
            return false;
        }
        if (_Matching.Active)
            TournamentUnregister();
        return Scene.Find<SceneLobby>()?.CloseTournamentButton() != false;
    }
}
