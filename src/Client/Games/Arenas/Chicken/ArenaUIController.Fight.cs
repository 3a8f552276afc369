/*
 * Plays the moves of one round as a routine that advances with the frames and ends as soon as its
 * token is no longer current. It starts at the move chosen by Begin, carries the lateness of each
 * step over in _overrun, and lets every blow reach the ring, the tab and the sheet through Land.
 * An arena out of focus runs the same clock without the attack motions, so its tab and sheet stay
 * up to date.
 */
using Velmora.Engine;
using static Velmora.Client.ChickenGameData;

namespace Velmora.Client;

// A round, move after move, in step with the server's clock.
public sealed partial class ArenaUIController
{
    /// <summary>The fight's countdown begins no higher.</summary>
    const float LongestFight = 20;

    IEnumerable<Wait> PlayFight(GameToken token)
    {
        var data = GetArenaData();
        var (tab, row) = (_room.GetSelectArenaButton(_ArenaId), _room.GetSheetObject(_ArenaId));
        if (data.CurrentRound <= 2)
            row.UpdateArenaStatus("กำลังชน", playing: true);
        HideStatsAtOnce();
        ShowBarAtOnce();
        tab.SelectIcon(ButtonIcon.Play);

        // Moves already over count against the limit: if they took 6 seconds, the clock starts at
        // 14 at most. A negative index means there is no move to fight, and the loop below is not
        // entered either.
        if (data.StartMoveIndex >= 0)
            StartTimer(token, Math.Min(data.TimeLeft, LongestFight - data.MoveList.Take(data.StartMoveIndex).Sum(static m => m.MoveDuration)));
        for (var i = data.StartMoveIndex; i >= 0 && i < data.MoveList.Count; i++)
        {
            if (!token.IsCurrent())
                yield break;
            // After a line that stood still, the next pair would come before anybody has read who won.
            if (data is { CurrentRound: 3, WinResult: not Side.None })
            {
                // Sets the strength of the last move, so the bars are right though the moves are
                // not played.
                SkipMoves(data.MoveList.Count);
                break;
            }
            var move = data.MoveList[i];
            if (IsFocus)
            {
                _WaitObject.Hide();
                if (move.GetAttackerTimeline() is { } attack)
                    _ring.Attack(move.Attacker == (int)Move.BLUE_ATTACK ? _ring.Blue : _ring.Red, attack, effect: move.GetEffect());
            }
            var (elapsed, landed) = (_overrun, false);
            for (; token.IsCurrent() && elapsed < move.MoveDuration; elapsed += Clock.Delta)
            {
                // The blow counts once, when its moment has passed, not at the start of the move.
                if (!landed && elapsed - move.HitDuration > 0.0001f)
                {
                    landed = true;
                    Land(move, tab, row);
                }
                yield return Wait.Frame;
            }
            // A move of 2 seconds that ends at 2.01 lets the next begin at 0.01.
            if (token.IsCurrent())
                _overrun = elapsed - move.MoveDuration;
        }
        // In the last round the result says how they leave.
        if (token.IsCurrent() && data.CurrentRound != 3)
        {
            _ring.Play(_ring.Blue, Cock("back"), Cock("stand"));
            _ring.Play(_ring.Red, Cock("back"), Cock("stand"));
        }
    }

    /// <summary>
    /// The damage is shown at the side that did not attack.
    /// </summary>
    void Land(MoveData move, SelectArenaButtonController tab, SheetObj row)
    {
        (move.Attacker == (int)Move.BLUE_ATTACK ? _RedStatus : _BlueStatus).Damaged(move.Damage);
        var share = ShareOf(move.BlueHp, move.RedHp);
        _fighters.Gauge.Push(share);
        tab.DoGaugeActionToIndexHp(share);
        row.UpdateHP(share);
        if (IsFocus && move is { CheerType: >= 0, CheerValue: >= 0 })
            _room.Cheer(move.CheerType, move.CheerValue);
    }
}
