namespace Velmora.LocalServer;

/// <summary>What NineK's hands are worth. A card is (rank - 1) x 4 + suit: clubs, diamonds, hearts, spades.</summary>
public static class NineKHand
{
    public const int Points = 9, Flush = 10, Straight = 11, Pictures = 12, StraightFlush = 13, ThreeOfAKind = 14;

    /// <summary>0 to 9 points, or 10 to 14 for better hands. Two cards have points only.</summary>
    public static int Type(int[] cards)
    {
        var ranks = cards.Select(card => card / 4 + 1).Order().ToArray();
        var points = ranks.Sum(rank => Math.Min(rank, 10)) % 10;
        if (cards.Length < 3)
            return points;
        if (ranks[0] == ranks[2])
            return ThreeOfAKind;
        var flush = cards.All(card => card % 4 == cards[0] % 4);
        // queen, king, ace is the highest; nothing goes on from king over ace to two
        var straight = ranks is [1, 12, 13] || ranks[1] == ranks[0] + 1 && ranks[2] == ranks[1] + 1;
        return straight && flush ? StraightFlush
            : ranks[0] > 10 ? Pictures
            : straight ? Straight
            : flush ? Flush
            : points;
    }

    /// <summary>The place of a great hand in the records: three of a kind, straight flush, pictures, straight, flush; -1 for points.</summary>
    public static int Great(int[] cards) => Type(cards) switch { ThreeOfAKind => 0, StraightFlush => 1, Pictures => 2, Straight => 3, Flush => 4, _ => -1 };

    /// <summary>Orders all hands: by type, then by the card that the client names as the deciding one. No two are equal.</summary>
    public static int Worth(int[] cards)
    {
        var type = Type(cards);
        return type * 104 + cards.Max(card => IsRaised(card) ? card + 52 : card);

        bool IsRaised(int card) => type switch
        {
            <= Points => false,
            ThreeOfAKind => card / 4 is 0 or 2,
            // in ace, two, three the ace is the lowest card
            Straight or StraightFlush => card / 4 == 0 && cards.Any(other => other >= 12),
            _ => card / 4 == 0,
        };
    }
}
