namespace Velmora.LocalServer;

/// <summary>How computer players bet. They know their own cards and what everybody sees, nothing else.</summary>
static class NineKBot
{
    public static (NineKCommand, long) Decide(int[] cards, long owed, long pot, long ante, Random random)
    {
        var type = NineKHand.Type(cards);
        if (cards.Length == 2 && type < 6 && (cards[0] / 4 == cards[1] / 4 || cards[0] % 4 == cards[1] % 4))
            // a pair or one suit can still become something
            type = 6;
        if (random.Next(10) == 0)
            // a bluff; who has better cards needs none
            type = Math.Max(type, 9);

        // nobody raises for ever on a few points
        if (type >= 8 && random.Next(100) < (owed == 0 ? 75 : type >= 10 ? 50 : 15))
            return (NineKCommand.RAISE, owed + Math.Max(ante, pot * random.Next(25, 101) / 100 / ante * ante));
        if (owed == 0)
            return (NineKCommand.CHECK, 0);
        var worth = type switch
        {
            >= 10 => long.MaxValue,
            // the pot without the bet: with it there is always enough
            >= 8 when cards.Length == 3 => 2 * (pot - owed),
            // any bet: while a card is to come, going all in would win otherwise
            >= 8 => pot,
            >= 4 => pot / 3,
            _ => pot / 10,
        };
        return (owed <= worth ? NineKCommand.CALL : NineKCommand.FOLD, 0);
    }
}
