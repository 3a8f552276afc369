namespace Velmora.Client;

/// <summary>
/// What a phase shows, step after step, so that the last step ends with the phase. Whoever comes late skips what is over; a fight is entered
/// with the next of its moves.
/// </summary>
/// <param name="Steps">In their order, with the seconds that each is counted for.</param>
/// <param name="Moves">What the fight among the steps is made of.</param>
sealed record PhasePlan((ArenaUIController.PlayPhase Phase, double Length)[] Steps, IReadOnlyList<MoveData> Moves)
{
    public double Length => Steps.Sum(static s => s.Length);

    /// <summary>The steps that are left, and the first move to show, -1 for none.</summary>
    public (List<ArenaUIController.PlayPhase> Left, int StartMove) Join(float fullTime, float remainTime)
    {
        if (fullTime - remainTime <= 0)
            return ([.. Steps.Select(static s => s.Phase)], 0);
        var left = new List<ArenaUIController.PlayPhase>();
        var (rest, start) = (remainTime, -1);
        for (var i = Steps.Length - 1; i >= 0; i--)
        {
            var (phase, length) = Steps[i];
            if (rest - length >= 0)
            {
                left.Insert(0, phase);
                if (phase == ArenaUIController.PlayPhase.PlayFight)
                    start = 0;
                rest -= (float)length;
                continue;
            }
            if (phase != ArenaUIController.PlayPhase.PlayFight)
                break;
            for (var move = Moves.Count - 1; move >= 0 && rest - Moves[move].MoveDuration >= 0; move--)
                (start, rest) = (move, rest - Moves[move].MoveDuration);
            if (start >= 0)
                left.Insert(0, phase);
            break;
        }
        return (left, start);
    }
}
