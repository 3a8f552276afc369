/*
 * Runs the phases of one arena. DoBegin and DoPlay list the steps of a phase with their lengths;
 * Begin asks a PhasePlan which of them still lie ahead and starts them one after the other through
 * PlayCoroutineList and Steps. Each routine holds the token it was started with and gives up when
 * that is no longer current, so a newer phase replaces an older one without being told of it.
 * _State, _overrun and _IsStatIn pass from step to step. An arena out of focus waits just as long
 * but plays no clips.
 */
using Velmora.Engine;
using static Velmora.Client.ChickenGameData;

namespace Velmora.Client;

// The phases: what they show one after the other, and how a newcomer joins them.
public sealed partial class ArenaUIController
{
    public enum PlayPhase { None, PlayUIStartGame, PlayUIWaitGame, PlayUIEndRound, PlayUIFirstStart, PlayUIStatIn, PlayUIStatOut, PlayFight, PlayUIResult }

    /// <summary>A result that comes later than this after the fight is only told, not celebrated.</summary>
    const float Patience = 1.5f;

    /// <summary>The two fade before the next ones come.</summary>
    const float Leaves = 0.5f;

    /// <summary>Behind the winner, where he stands between the rounds.</summary>
    const float GloryX = 230;

    /// <summary>
    /// Loaded at the first use and shared by all arenas.
    /// </summary>
    static IReadOnlyDictionary<string, Timeline>? _clips;

    /// <summary>
    /// Two players, so that the strip of odds can come and go without breaking off the clip of the
    /// phase.
    /// </summary>
    readonly PanelMotion _UITimeline = new(), _ChangeRateAnimator = new();
    readonly Plaque _banner = new(), _winner = new();
    readonly DetectTextLang _BetResultText = new();
    readonly Node _glory = new("Glory", Place.Centre(540, 540));
    /// <summary>
    /// Keeps its value when a step is over or broken off; a stopped step compares it to see whether
    /// another phase has taken its place.
    /// </summary>
    internal PlayPhase _State { get; private set; }
    /// <summary>
    /// Whether the statistics still stand in view and have to be put away before something else is
    /// shown.
    /// </summary>
    bool _IsStatIn;

    /// <summary>A step ends up to a frame late; the next one makes up for it, or they would all add up.</summary>
    float _overrun;
    /// <summary>
    /// The running countdown; there is only one, since all of them write to the same clock.
    /// </summary>
    Routine? _counts;

    /// <summary>
    /// The name in the clip file is that of the enum in lower case: STAT_IN becomes "stat_in".
    /// </summary>
    static Timeline Clip(UIMove clip) => Clip(clip.ToString().ToLowerInvariant());
    static Timeline Clip(string name) => (_clips ??= Motions.Panels("chicken_timeline", "phases"))[name];

    void LayOutPhases()
    {
        Node.Add(new Node("bell", new Place(new(0.5f), new(0.5f), new(0.5f, 0.94f), new(0, 38), new(86, 100))) { new Picture(Resources.Sprite("UI/arena/bell")) });
        Node.Add(new Node("banner", Plaque.Place(0, 96)) { _banner });
        Node.Add(new Node("winner", Plaque.Place(0, 321, 1.16f).AtTop()) { _winner });
        Node.Add(new Node("income", Place.Centre(320, 52, 0, 149).AtTop())
        {
            new Panel(ArenaLook.Announcement),
            new Node("Chip", Place.Left(40, 40, 12)) { new Picture(Resources.Sprite("UI/chips/chip5")) },
            new Node("Text", Place.Inset(58, 0, 20, 0)) { new Label(Look.Text(24, 800, Look.Amount)), _BetResultText },
        });
        Node.Add(_UITimeline);
        Node.Add(_ChangeRateAnimator);
        _UITimeline.Bind("glory", _glory);
        // The names are those the clips use for their tracks. A panel that is missing from the
        // statistics would fail here, not later in a clip.
        foreach (var panel in new[] { "stats", "blue_breed", "red_breed" })
            _UITimeline.Bind(panel, _statistics.FindBelow(panel)!);
        // All start unseen and are brought in by clips. The node "rates" is made in LayOutBets, so
        // that has to run before this.
        foreach (var panel in new[] { "bell", "banner", "winner", "income", "stats", "blue_breed", "red_breed", "rates" })
            Node.FindBelow(panel)!.Opacity = 0;
        _glory.Opacity = 0;
        _UITimeline.Playhead.Cued = _ChangeRateAnimator.Playhead.Cued = (cue, late) =>
        {
            // A cue that is reached late stays silent, so a clip that is jumped into doesn't play
            // the sounds it has passed.
            if (IsFocus && late < 0.1f && cue.Sound is { } sound)
                ArenaSound.Play(sound);
        };
    }

    // ---- what the server says

    /// <summary>A new pair: betting opens.</summary>
    public void DoBegin(GameToken token, float fullTime, float remainTime)
    {
        // Piles and figures are set before the steps start, since a newcomer may skip the first of
        // them.
        DoShowCurrentBetChip();
        SetBasicUI();
        if (IsFocus)
            _room.SetChickenProperties(_ArenaId);
        // The second added to STAT_IN is room in the plan; the step itself ends with its clip.
        Begin(token, fullTime, remainTime,
        [
            (PlayPhase.PlayUIWaitGame, Clip(UIMove.WAIT_GAME).Length),
            (PlayPhase.PlayUIFirstStart, Clip(UIMove.START_GAME).Length),
            (PlayPhase.PlayUIStatIn, Clip(UIMove.STAT_IN).Length + 1),
        ]);
    }

    /// <summary>A round is fought.</summary>
    public void DoPlay(GameToken token, float fullTime, float remainTime)
    {
        SetBasicUI();
        var data = GetArenaData();
        // Stands for no move to fight. Begin puts the real index in, and if it turns the plan
        // down, none is left from the round before.
        data.StartMoveIndex = -1;
        // Rounds 1 and 2 end with a break and the statistics, the third with the result. The
        // result is planned with the length of RESULT_DRAW whoever wins, because the winner may
        // not be known yet.
        Begin(token, fullTime, remainTime,
        [
            (PlayPhase.PlayUIStatOut, Clip(UIMove.STAT_OUT).Length),
            (PlayPhase.PlayUIStartGame, Clip(UIMove.START_GAME).Length),
            (PlayPhase.PlayFight, data.MoveList.Sum(static m => (double)m.MoveDuration)),
            .. data.CurrentRound <= 2
                ? new[] { (PlayPhase.PlayUIEndRound, (double)Clip(UIMove.END_ROUND).Length), (PlayPhase.PlayUIStatIn, Clip(UIMove.STAT_IN).Length + 1.0) }
                : [(PlayPhase.PlayUIResult, Clip(UIMove.RESULT_DRAW).Length)],
        ]);
    }

    void Begin(GameToken token, float fullTime, float remainTime, (PlayPhase, double)[] steps)
    {
        var plan = new PhasePlan(steps, GetArenaData().MoveList);
        // Steps that don't fit into the server's time are not played at all, for they would run
        // into the next phase.
        if (plan.Length > fullTime)
        {
            Log.Error("Fulltime from server is less than animationTotalTime");
            return;
        }
        // Gives the steps that are still to come and the move to start with, from the time that
        // has already gone by.
        var (left, startMove) = plan.Join(fullTime, remainTime);
        GetArenaData().StartMoveIndex = startMove;
        // Fewer steps than planned means that some are over. Those would have set the text in the
        // sheet, so it is set here for them.
        if (left.Count < steps.Length)
            _room.GetSheetObject(_ArenaId).UpdateArenaStatus(StatusOf(fights: left.Contains(PlayPhase.PlayFight)), playing: true);
        // A negative index tells that no move is left to play, so all of them count as over; 3
        // means that the first three are.
        if (startMove != 0)
            SkipMoves(startMove < 0 ? plan.Moves.Count : startMove);
        if (left.Count > 0)
        {
            Run(PlayCoroutineList(token, left));
            return;
        }
        // Nothing is left to show, so only the waiting sign remains. In the third round the result
        // is still due, and it starts with its patience used up so that it is told without the
        // celebration.
        _WaitObject.Show();
        if (GetArenaData().CurrentRound == 3)
            Run(PlayUIResult(token, waited: Patience));
    }

    /// <summary>What the sheet says to the others, who have seen the steps that are over.</summary>
    string StatusOf(bool fights) => GetArenaData() is { ArenaState: (int)State.Play, CurrentRound: var round } ? fights || round > 2 ? "กำลังชน" : "พักยก" : "เริ่มลงเดิมพัน";

    /// <summary>The strength that was told may be older than the last of the moves that are over.</summary>
    void SkipMoves(int count)
    {
        var data = GetArenaData();
        // With no move over there is nothing to take over. For a count of 3 the strength is that
        // after MoveList[2].
        if (data.ArenaState != (int)State.Play || count == 0)
            return;
        (data.RedHP, data.BlueHP) = (data.MoveList[count - 1].RedHp, data.MoveList[count - 1].BlueHp);
        _room.DoSetGaugeToCurrentHP(_ArenaId);
    }

    IEnumerable<Wait> PlayCoroutineList(GameToken token, List<PlayPhase> list)
    {
        _WaitObject.Hide();
        // What an earlier run was late by has nothing to do with this one.
        _overrun = 0;
        foreach (var phase in list)
        {
            foreach (var wait in Steps(phase, token))
                yield return wait;
            // Looked at after each step, because a step that was broken off returns just like one
            // that is finished.
            if (token.IsCurrent())
                continue;
            Log.Info($"invalid token => {phase} has stopped!!");
            yield break;
        }
    }

    IEnumerable<Wait> Steps(PlayPhase phase, GameToken token)
    {
        // Set before the step is made, as some of the methods below do their setup at once and
        // others only when they are first stepped.
        _State = phase;
        if (phase != PlayPhase.PlayFight)
            _WaitObject.Hide();
        return phase switch
        {
            PlayPhase.PlayUIWaitGame => PlayUIWaitGame(token),
            PlayPhase.PlayUIFirstStart => PlayUIFirstStart(token),
            PlayPhase.PlayUIStatIn => PlayUIStatIn(token),
            PlayPhase.PlayUIStatOut => PlayUIStatOut(token),
            PlayPhase.PlayUIStartGame => PlayUIStartGame(token),
            PlayPhase.PlayUIEndRound => PlayUIEndRound(token),
            PlayPhase.PlayFight => PlayFight(token),
            _ => PlayUIResult(token),
        };
    }

    /// <summary>Shows a clip, or only waits as long when nobody looks. A newer phase that shows something else takes it away.</summary>
    IEnumerable<Wait> Play(UIMove clip, GameToken token)
    {
        // Remembered from the start, because by the time the token runs out another step may have
        // set _State.
        var phase = _State;
        if (IsFocus)
            _UITimeline.Play(Clip(clip));
        // Starting at the lateness of the last step shortens this one: 0.02 late means 0.02 less
        // to wait.
        var elapsed = _overrun;
        for (; token.IsCurrent() && elapsed <= Clip(clip).Length; elapsed += Clock.Delta)
            yield return Wait.Frame;
        // The clip is stopped only if another phase has come and has not yet put on a clip of its
        // own. If the same phase has begun again, the clip is left to it.
        if (token.IsCurrent())
            _overrun = elapsed - Clip(clip).Length;
        else if (_State != phase && _UITimeline.Playhead.Timeline == Clip(clip))
            _UITimeline.Stop();
    }

    // ---- the steps

    IEnumerable<Wait> PlayUIWaitGame(GameToken token)
    {
        var (row, tab) = (_room.GetSheetObject(_ArenaId), _room.GetSelectArenaButton(_ArenaId));
        row.UpdateArenaStatus("รอคู่ใหม่", playing: false);
        tab.SelectIcon(ButtonIcon.Wait);
        tab.SelectBackground(ButtonStatus.Close);
        HideStatsAtOnce();
        _banner.Show("red", "รอคู่ใหม่");
        // The two come in when the waiting is over.
        _CanvasChicken.Opacity = 0;
        // The fade begins 0.2 before the end of the clip and lasts 0.4, so it reaches into the
        // next step.
        _CanvasChicken.FadeTo(1, 0.4f).With(Eases.OutQuad).After(Clip(UIMove.WAIT_GAME).Length - 0.2f);
        if (IsFocus)
            LerpProgressBarOutScene();
        return Play(UIMove.WAIT_GAME, token);
    }

    IEnumerable<Wait> PlayUIFirstStart(GameToken token)
    {
        _room.GetSheetObject(_ArenaId).UpdateArenaStatus("เริ่มลงเดิมพัน", playing: true);
        HideStatsAtOnce();
        if (!_IsProgressHide)
            MoveProgressBarOutScene();
        _banner.Show("green", "เริ่มลงเดิมพัน");
        return Play(UIMove.FIRST_START, token);
    }

    IEnumerable<Wait> PlayUIStatIn(GameToken token)
    {
        if (IsFocus)
            _Properties.SetupNormal(GetArenaData());
        _room.GetSelectArenaButton(_ArenaId).SelectIcon(ButtonIcon.Wait);
        // Counts all that is left of the phase, not just this step, and so runs on when the step
        // is over.
        StartTimer(token, GetArenaData().TimeLeft);
        Stand(_ring.Blue);
        Stand(_ring.Red);
        LerpProgressBarToScene();
        // Set only if the clip is really shown; out of focus the flag keeps what it was.
        _IsStatIn |= IsFocus;
        foreach (var wait in Play(UIMove.STAT_IN, token))
            yield return wait;
        // The rest of the statistics is filled in when the panels have arrived, and not at all for
        // a phase that is over.
        if (token.IsCurrent())
            _Properties.SetupAddOn(GetArenaData());
    }

    IEnumerable<Wait> PlayUIStatOut(GameToken token)
    {
        // The clip takes the panels out only when it is shown. Out of focus the flag stays, and
        // the next step puts them away at once.
        _IsStatIn &= !IsFocus;
        return Play(UIMove.STAT_OUT, token);
    }

    IEnumerable<Wait> PlayUIStartGame(GameToken token)
    {
        // A newcomer may start with this step, so the panels are put where the steps before would
        // have left them.
        HideStatsAtOnce();
        ShowBarAtOnce();
        _banner.Show("red", "ยก {0}", GetArenaData().CurrentRound.ToString());
        _ring.Play(_ring.Blue, Cock("walk"), Cock("ready"));
        _ring.Play(_ring.Red, Cock("walk"), Cock("ready"));
        return Play(UIMove.START_GAME, token);
    }

    IEnumerable<Wait> PlayUIEndRound(GameToken token)
    {
        _room.GetSheetObject(_ArenaId).UpdateArenaStatus("พักยก", playing: true);
        HideStatsAtOnce();
        ShowBarAtOnce();
        _banner.Show("red", "หมดยก");
        return Play(UIMove.END_ROUND, token);
    }

    IEnumerable<Wait> PlayUIResult(GameToken token, float waited = 0)
    {
        var data = GetArenaData();
        HideStatsAtOnce();
        // The result may come after the fight has ended. The time spent here adds to waited and
        // decides below whether it is celebrated.
        while (data.WinResult == Side.None && token.IsCurrent())
        {
            waited += Clock.Delta;
            yield return Wait.Frame;
        }
        if (!token.IsCurrent())
            yield break;

        var winner = data.WinResult;
        // The countdown would otherwise go on showing the clock that is hidden next.
        _counts?.Stop();
        _Timer.Hide();
        ShowWinner(winner);
        // An income of 500 on bets of 200 gives 300; no income gives -200 and the text for a loss.
        // Zero is told as a gain.
        var net = data.PlayerIncome - data.TotalPlayerBetChip;
        _BetResultText.Setarg(net < 0 ? "เสียชิป {0} ชิป" : "ได้รับชิป +{0} ชิป", Helper.ChipText(net));
        var tab = _room.GetSelectArenaButton(_ArenaId);
        tab.ShowResult(_ArenaId, winner, net);
        Qel.FirebaseAT.LogEvent("cockfight_game_finish");
        tab.SelectIcon(ButtonIcon.Result);
        tab.SelectBackground(ButtonStatus.Result);
        // Win and lose are meant from blue's side, so red's victory plays RESULT_LOSE.
        var clip = winner switch { Side.Blue => UIMove.RESULT_WIN, Side.Red => UIMove.RESULT_LOSE, _ => UIMove.RESULT_DRAW };
        // Too late, or with nobody looking, the waiting sign takes the place of the clip. The tab
        // has been told the result either way.
        if (waited >= Patience || !IsFocus)
        {
            _WaitObject.Show();
        }
        else
        {
            if (HasBetPanel)
                _room.GetBetCMD().CloseTabNotification();
            _UITimeline.Play(Clip(clip));
        }
        LerpProgressBarOutScene();
        // Begins 0.5 before the end, so the two are gone just when the wait below is over.
        var leaves = _CanvasChicken.FadeTo(0, Leaves).After(Clip(UIMove.RESULT_DRAW).Length - Leaves);
        for (var elapsed = 0f; token.IsCurrent() && elapsed <= Clip(UIMove.RESULT_DRAW).Length;)
        {
            elapsed += Clock.Delta;
            yield return Wait.Frame;
        }
        // If the step was broken off, a fade still to come would take away the pair of the newer
        // phase.
        leaves.Stop();
        if (token.IsCurrent())
        {
            // Only a result that ran to its end clears up. WinResult has to go back to none, or
            // the next result step would not wait for its own winner.
            _CanvasChicken.Active = false;
            _room.GetBetCMD().ClearSelectedPoolBet(_ArenaId);
            data.WinResult = Side.None;
        }
        else if (_State != PlayPhase.PlayUIResult && _UITimeline.Playhead.Timeline == Clip(clip))
        {
            _UITimeline.Stop();
        }
    }

    /// <summary>The winner crows in the light; the loser sits down, dazed.</summary>
    void ShowWinner(Side winner)
    {
        var (colour, text) = winner switch { Side.Blue => ("blue", "ฝ่ายน้ำเงินชนะ"), Side.Red => ("red", "ฝ่ายแดงชนะ"), _ => ("green", "เสมอ") };
        _winner.Show(colour, text);
        _BetBar.Winner = winner;
        _glory.Position = new(winner == Side.Blue ? -GloryX : GloryX, 0);
        _UITimeline.Bind("glory", _glory);
        Pose(_ring.Blue, winner == Side.Red, winner == Side.Blue);
        Pose(_ring.Red, winner == Side.Blue, winner == Side.Red);

        // Each steps back first, then follows his own poses to the last; in a draw both just
        // stand.
        void Pose(Figure who, bool beaten, bool won) =>
            _ring.Play(who, beaten ? [Cock("back"), Cock("lose"), Cock("dazed")] : won ? [Cock("back"), Cock("win"), Cock("stand")] : [Cock("back"), Cock("stand")]);
    }

    static Timeline Cock(string name) => Motions.Cocks.Timelines[name];

    /// <summary>Who stands already goes on.</summary>
    void Stand(Figure who)
    {
        // Starting the stand again would make him jump, and "back" leads to it by itself.
        if (who.Playhead.Timeline != Cock("stand") && who.Playhead.Timeline != Cock("back"))
            _ring.Play(who, Cock("stand"));
    }

    // ---- panels that have to be in or out at once

    void HideStatsAtOnce()
    {
        if (_IsStatIn)
            HoldStats(false);
    }

    /// <summary>
    /// Goes straight to the last moment of the clip, so the panels are in or out without a motion,
    /// and keeps the flag in step with them.
    /// </summary>
    void HoldStats(bool shown)
    {
        _UITimeline.PlayAtEnd(Clip(shown ? UIMove.STAT_IN : UIMove.STAT_OUT));
        _IsStatIn = shown;
    }

    void ShowBarAtOnce()
    {
        if (_IsProgressHide)
            MoveProgressBarToScene();
    }

    // ---- the countdown

    void StartTimer(GameToken token, float time)
    {
        // The old countdown has to stop first, or two would write different times to the clock in
        // turn.
        _counts?.Stop();
        _counts = Run(ShowTime(token, time));
    }

    /// <summary>
    /// Measured from its start and not summed from frames, so it doesn't drift: 5 seconds into a
    /// time of 12 it shows 7 of 12. With no time left it only hides the clock.
    /// </summary>
    IEnumerable<Wait> ShowTime(GameToken token, float time)
    {
        var began = Clock.Awake;
        for (var count = time; count > 0.001f && token.IsCurrent(); count = time - (float)(Clock.Awake - began))
        {
            _Timer.Show(count, time);
            yield return Wait.Frame;
        }
        _Timer.Hide();
    }
}
