namespace Velmora.LocalServer;

/// <summary>What Pokdeng's hands are worth. The higher type wins; equal ones draw.</summary>
public static class PokdengHand
{
    const int Pictures = 10, Straight = 11, StraightFlush = 12, ThreeOfAKind = 13, Pok8 = 14, Pok9 = 15;

    /// <summary>At so many points the bank and the computer players still draw.</summary>
    const int Low = 4;

    /// <summary>0 to 9 points, or 10 to 15 for better hands.</summary>
    public static int Type(int[] cards)
    {
        var points = cards.Sum(card => Math.Min(card / 4 + 1, 10)) % 10;
        if (cards.Length < 3)
            return points switch { 8 => Pok8, 9 => Pok9, _ => points };
        return NineKHand.Type(cards) switch
        {
            NineKHand.ThreeOfAKind => ThreeOfAKind,
            NineKHand.StraightFlush => StraightFlush,
            NineKHand.Straight => Straight,
            // jack, queen and king are a straight, too, which counts more here
            NineKHand.Pictures => cards.DistinctBy(card => card / 4).Count() == 3 ? Straight : Pictures,
            _ => points,
        };
    }

    /// <summary>As many times the bet is won or lost by this hand.</summary>
    public static int Factor(int[] cards) => Type(cards) switch
    {
        Pictures or Straight => 3,
        StraightFlush or ThreeOfAKind => 5,
        _ when cards.Length > 1 && cards.All(card => card % 4 == cards[0] % 4) => cards.Length,
        _ when cards.Length == 2 && cards[0] / 4 == cards[1] / 4 => 2,
        _ => 1,
    };

    /// <summary>Eight or nine with two cards: shown at once, and nothing is drawn to it.</summary>
    public static bool IsPok(int[] cards) => Type(cards) >= Pok8;

    public static bool Draws(int[] cards) => Type(cards) <= Low;
}
