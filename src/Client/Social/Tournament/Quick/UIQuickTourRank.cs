/*
 * Runs the live ranking from the moment the sheet opens until it has slid away. Shown clears the
 * rows, listens to Tournament's rank event and asks the server; each update during a period
 * restarts the routine Rebuild, which waits, reads Tournament's data and hands it to ShowRows,
 * ShowCount, ShowPrizes and the count-up of the pool. _OldList and _OldReward hold what was shown
 * last, and the next update moves on from them. Hidden ends the listening and the routine.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// The live ranking at a tournament's table: a sheet that slides up over it. The server tells the ranking every few seconds; it is shown
/// once two seconds have passed without another one, and everybody glides to his new place.
/// </summary>
public sealed partial class UIQuickTourRank : Component, IClosing
{
    const float SlideTime = 0.5f, GlideTime = 0.3f, Patience = 2;
    /// <summary>
    /// Five amounts serve thirty places: place 2 takes entry 1 of the list, place 7 entry 3, place
    /// 20 entry 4. A missing list or entry counts as 0.
    /// </summary>
    const int Prizes = 30;

    /// <summary>What was shown last, by places.</summary>
    Dictionary<int, TournamentPlayer> _OldList = [];
    long _OldReward;
    Routine? _rebuild;
    bool _leaves;

    static void Event(string name) => Qel.FirebaseAT.LogEvent("Quick_Tournament_" + name);

    // ---- coming and going

    public static void Open() => Popups.Here?.Open("CanvasQuickTourRank");

    protected override void Created()
    {
        if (!Tournament.IsRunning)
            Popups.Here?.Hide(Node);
    }

    protected override void Shown()
    {
        Clear();
        (_leaves, _Help.Active) = (false, false);
        ShowBody(Game.IsTournamentOpen);
        ShowCount(Tournament.GetData().rankList.Count);
        ShowPrizes(Tournament.GetData().rewardList);
        // Listens before it asks, so that the answer cannot come too early.
        Tournament.OnUpdateTournamentRank += OnUpdateTournamentRank;
        GameNetwork.Line?.SendRequestTournamentData();
        _Background.Y = Rest - _Background.Size.Y;
        _Background.MoveTo(0, Rest, SlideTime).With(Eases.OutQuad);
    }

    protected override void Hidden()
    {
        // The event is static: without this it would keep the sheet alive and rebuild it while
        // hidden.
        Tournament.OnUpdateTournamentRank -= OnUpdateTournamentRank;
        _rebuild?.Stop();
    }

    /// <summary>Slides away first; the rules in front of it close alone.</summary>
    public bool Closing()
    {
        if (_Help.Active)
            CloseHelp();
        else if (!_leaves)
            AnimationHide();
        // False in each case: Popups is told to hide the sheet only when the slide in
        // AnimationHide has ended, and _leaves keeps a second press from starting that slide
        // again.
        return false;
    }

    public void AnimationHide()
    {
        _leaves = true;
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CLICK_BACK);
        _Background.MoveTo(0, Rest - _Background.Size.Y, SlideTime).With(Eases.OutQuad).Then(() => Popups.Here?.Hide(Node));
    }

    public void ShowHideRewardList()
    {
        Event("Show_Rank_Reward");
        _RewardList.Active = !_RewardList.Active;
        _Background.Width = _RewardList.Active ? Wide : Narrow;
    }

    public void OpenHelp()
    {
        Event("Show_Help");
        _Help.Active = true;
    }

    public void CloseHelp() => _Help.Active = false;

    // ---- the ranking

    void OnUpdateTournamentRank()
    {
        ShowBody(Game.IsTournamentOpen);
        if (!Game.IsTournamentOpen)
        {
            _OldReward = 0;
            _RewardChip.Text = "0";
            ShowCount(0);
            return;
        }
        // Updates at 0 and 1.5 seconds give a single rebuild, at 3.5. If a count-up is cut off,
        // the next one goes on from the amount reached, as ShowReward records each step.
        _rebuild?.Stop();
        _rebuild = Run(Rebuild());
    }

    void ShowBody(bool open) => (_Body.Active, _EndTournament.Active) = (open, !open);

    void ShowCount(int players) => _PlayerCountTxt.Setarg("ผู้เข้าร่วมแข่งขัน {0} คน", $"{players}");

    IEnumerable<Wait> Rebuild()
    {
        yield return Wait.Seconds(Patience);
        Clear();
        // Read after the wait, so that the newest data is shown.
        var data = Tournament.GetData();
        ShowRows(data);
        ShowCount(data.rankList.Count);
        ShowPrizes(data.rewardList);

        // Has to be asked before the count-up, which moves _OldReward step by step to the new
        // total. A pool that shrinks or stays makes no sound.
        var grows = data.total_reward > _OldReward;
        if (grows)
            Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CHIP_MOVE);
        foreach (var wait in CountUp.Steps(_OldReward, data.total_reward, ShowReward))
            yield return wait;
        if (grows)
            Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CHIP_TAKE);
    }

    void ShowReward(long reward)
    {
        _OldReward = reward;
        _RewardChip.Text = $"{reward:n0}";
    }

    void ShowRows(TournamentData data)
    {
        var now = new Dictionary<int, TournamentPlayer>();
        TournamentPlayer? before = null;
        foreach (var player in data.rankList.Values)
        {
            // Of two at the same place the first one has it.
            if (player.rank >= 1 && player.rank <= _RankObject.Length)
                now.TryAdd(player.rank, player);
            // The list comes in the order of the places, so before is the one just ahead: with
            // 900, 700 and own 650 points, 700 is passed on; the leader gets 0. Who is not in the
            // list keeps the cleared row.
            if (player.userID == Game.Me.UserID)
                _MyRankObject.SetupMyRank(player, player.rank, before?.point ?? 0);
            before = player;
        }
        foreach (var (rank, player) in now)
        {
            var row = _RankObject[rank - 1];
            // Searched by user, since the key is the old place. Only places 1 to 8 are remembered:
            // who comes from 12 to 6 has no entry, old is null, and he appears without a glide.
            var (place, old) = _OldList.LastOrDefault(entry => entry.Value.userID == player.userID);
            if (old is null)
            {
                row.Setup(player, rank);
                continue;
            }
            row.Setup(old, rank);
            row.OnUpdatePoint(old.point, player.point);
            Glide(row.Node, place, rank);
        }
        // Only after the loop: replaced earlier, each player would be found at his new place and
        // nothing would move.
        _OldList = now;
    }

    /// <summary>Who climbs passes in front of the others.</summary>
    static void Glide(Node row, int from, int to)
    {
        if (from == to)
            return;
        // From 5 to 2, the row of place 2 jumps to -284 and slides up to its own -107.
        row.Y = RowPlace(from);
        row.MoveTo(row.X, RowPlace(to), GlideTime);
        if (to < from)
            row.ToFront();
    }

    /// <summary>Always as many, and the reader keeps his place in them.</summary>
    void ShowPrizes(List<long>? prizes) => _RewardContent.Show(Enumerable.Range(1, Prizes).Select(place =>
        (place, prizes?.ElementAtOrDefault(place switch { <= 3 => place - 1, <= 10 => 3, _ => 4 }) ?? 0)));

    void Clear()
    {
        for (var i = 0; i < _RankObject.Length; i++)
            _RankObject[i].Clear();
        _MyRankObject.Clear();
    }
}
