namespace Velmora.LocalServer;

/// <summary>Who wins a fight, in the numbers of the messages.</summary>
public enum Side { BLUE = 1, RED, DRAW }

/// <summary>What a bet pays beside the stake, for each chip of it.</summary>
public readonly record struct Odds(decimal Blue, decimal Red, decimal Draw)
{
    public decimal On(Side side) => side switch { Side.BLUE => Blue, Side.RED => Red, _ => Draw };
}

/// <summary>
/// How a fight goes: by how many points blue leads after each round. The leader often wins, but never surely; some lose it all in
/// the last round, and now and then nobody wins. Because the chances are known at every lead, so are fair odds, and nobody earns
/// by waiting.
/// </summary>
public static class Story
{
    const int FirstLead = 6, Step = 7, MostLead = 10;
    /// <summary>What the house gives back of a chip in the long run.</summary>
    const double Share = 0.88;

    /// <summary>Before the first blow.</summary>
    public static readonly Odds Start = new(0.95m, 0.95m, 8);

    public static int[] Tell(Random random)
    {
        var first = random.Next(-FirstLead, FirstLead + 1);
        var second = Math.Clamp(first + random.Next(-Step, Step + 1), -MostLead, MostLead);
        var (blue, red, _) = Chances(2, second);
        // most ends are close
        var margin = 1 + random.Next(random.Next(3) == 0 ? 9 : 3);
        var end = random.NextDouble();
        return [first, second, end < blue ? margin : end < blue + red ? -margin : 0];
    }

    /// <summary>When so many rounds were fought and blue leads by so much.</summary>
    public static (double Blue, double Red, double Draw) Chances(int rounds, double lead)
    {
        if (rounds < 2)
            return Average(from step in Enumerable.Range(-Step, 2 * Step + 1) select Chances(2, lead + step));
        lead = Math.Clamp(lead, -MostLead, MostLead);
        var draw = 0.13 - 0.008 * Math.Abs(lead);
        var blue = (1 - draw) * (0.5 + 0.033 * lead);
        return (blue, 1 - draw - blue, draw);
    }

    public static Odds Fair(int rounds, double lead)
    {
        var (blue, red, draw) = Chances(rounds, lead);
        return new(Pays(blue), Pays(red), Pays(draw));

        static decimal Pays(double chance) => Math.Round((decimal)(Share / chance - 1), 2);
    }

    /// <summary>Somebody who has watched would earn by betting now.</summary>
    public static bool IsGift(Odds odds, int rounds, double lead)
    {
        var (blue, red, draw) = Chances(rounds, lead);
        return blue * (1 + (double)odds.Blue) > 1 || red * (1 + (double)odds.Red) > 1 || draw * (1 + (double)odds.Draw) > 1;
    }

    static (double, double, double) Average(IEnumerable<(double Blue, double Red, double Draw)> all)
    {
        var list = all.ToList();
        return (list.Average(one => one.Blue), list.Average(one => one.Red), list.Average(one => one.Draw));
    }
}
