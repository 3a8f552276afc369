namespace Velmora.LocalServer;

/// <summary>What Kang's hands count, and what a computer player does with them. It knows its own cards and what everybody sees.</summary>
public static class KangHand
{
    /// <summary>At so many points a computer player dares to call.</summary>
    const int Low = 5;

    public static int Points(IEnumerable<int> cards) => cards.Sum(card => Math.Min(card / 4 + 1, 10));

    /// <summary>The client takes equal ranks for one group only where they lie side by side.</summary>
    public static int[] Sorted(IEnumerable<int> cards) => [.. cards.Order()];

    /// <summary>Five of one suit, or four of a rank, as they were dealt.</summary>
    public static bool IsSpecial(int[] cards) =>
        cards.All(card => card % 4 == cards[0] % 4) || cards.GroupBy(card => card / 4).Any(group => group.Count() == 4);

    public static int[] OfRank(int[] cards, int rank) => [.. cards.Where(card => card / 4 + 1 == rank)];

    /// <summary>The cards of one rank that count most together.</summary>
    public static int[] Heaviest(int[] cards) => cards.GroupBy(card => card / 4).Reverse().MaxBy(Points)!.ToArray();

    public static KangCommand Decide(int[] cards, int claimable) =>
        OfRank(cards, claimable).Length > 0 ? KangCommand.LAI : Points(cards) <= Low ? KangCommand.KANG : KangCommand.DRAW;
}
