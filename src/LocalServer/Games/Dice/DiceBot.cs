namespace Velmora.LocalServer;

/// <summary>
/// How a computer player bets: at once, calmly, or when the others have; mostly on the large fields, and gladly on what has just won.
/// </summary>
static class DiceBot
{
    /// <summary>When bets are so large, they fly as a pile.</summary>
    const long Pile = 1_100_000;

    public static IEnumerable<(double At, int Field, long Chips)> Bets(long stack, long[] steps, DiceRules rules, int[]? lastRoll, double seconds, Random random)
    {
        var begins = random.Next(4) switch { 0 => 0.3, 1 => seconds * 0.6, _ => 1.5 };
        var ends = begins + (seconds - begins) * (0.3 + 0.7 * random.NextDouble());
        if (random.Next(12) == 0)
        {
            var favourite = Field();
            for (var small = random.Next(8, 25); small > 0; small--)
                yield return (Time(), favourite, steps[0]);
            yield break;
        }
        if (stack >= 2 * Pile && random.Next(3) == 0)
        {
            yield return (Time(), Field(), Pile);
            yield break;
        }
        var affordable = steps.Count(step => step <= stack / 6);
        for (var bets = random.Next(1, 5); bets > 0; bets--)
            yield return (Time(), Field(), steps[random.Next(Math.Max(affordable, 1))]);

        double Time() => begins + (ends - begins) * random.NextDouble();

        int Field()
        {
            var all = Enumerable.Range(0, random.Next(4) == 0 ? rules.Fields.Count : rules.LargeFields).ToArray();
            var won = lastRoll == null || random.Next(4) > 0 ? [] : all.Where(field => rules.Factor(field, lastRoll) > 0).ToArray();
            return won.Length > 0 ? won[random.Next(won.Length)] : all[random.Next(all.Length)];
        }
    }
}
