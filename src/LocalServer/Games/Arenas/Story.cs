namespace Velmora.LocalServer;

/// <summary>Who wins a fight, in the numbers of the messages.</summary>
public enum Side { BLUE = 1, RED, DRAW }

/// <summary>What a bet pays beside the stake, for each chip of it.</summary>
public readonly record struct Odds(decimal Blue, decimal Red, decimal Draw)
{
    public decimal On(Side side) => side switch { Side.BLUE => Blue, Side.RED => Red, _ => Draw };
}

/// <summary>
/// How a fight goes: by how many points blue leads after each round. It stays open until the last one: the first two say so little about
/// the end that no odds are a gift by the next break, not even to who knows all blows of the running round.
/// </summary>
public static class Story
{
    const int FirstLead = 6, Step = 7, MostLead = 10;
    const double Draws = 0.1;
    /// <summary>What each point of the lead adds to the chance of who has it, when nobody can draw any more.</summary>
    const double Point = 0.0085;
    /// <summary>What the house gives back of a chip in the long run.</summary>
    const double Share = 0.88;

    /// <summary>Before the first blow.</summary>
    public static readonly Odds Start = new(0.95m, 0.95m, 8);

    public static int[] Tell(Random random)
    {
        var first = random.Next(-FirstLead, FirstLead + 1);
        var second = Math.Clamp(first + random.Next(-Step, Step + 1), -MostLead, MostLead);
        var (blue, red, _) = Chances(2, second);
        var end = random.NextDouble();
        var winner = end < blue ? 1 : end < blue + red ? -1 : 0;
        // most ends are close, and always that of somebody who comes from behind
        var most = winner * second < 0 || random.Next(2) == 0 ? 3 : 9;
        return [first, second, winner * random.Next(1, most + 1)];
    }

    /// <summary>When so many rounds were fought, one or two, and blue leads by so much.</summary>
    public static (double Blue, double Red, double Draw) Chances(int rounds, int lead)
    {
        var second = rounds == 2 ? lead : Enumerable.Range(lead - Step, 2 * Step + 1).Average(next => Math.Clamp(next, -MostLead, MostLead));
        var blue = (1 - Draws) * (0.5 + Point * second);
        return (blue, 1 - Draws - blue, Draws);
    }

    public static Odds Fair(int rounds, int lead)
    {
        var (blue, red, draw) = Chances(rounds, lead);
        return new(Pays(blue), Pays(red), Pays(draw));

        static decimal Pays(double chance) => Math.Round((decimal)(Share / chance - 1), 2);
    }
}
