namespace Velmora.Client;

// What Kang's cards count, and which belong together.
public static partial class Helper
{
    /// <summary>The rank, 1 to 13.</summary>
    public static int CardToTypeKang(int card) => card / 4 + 1;
    public static int CardToScoreKang(int card) => Math.Min(CardToTypeKang(card), 10);
    public static string CardScoreMapperKang(int[] cards) => $"{cards.Sum(CardToScoreKang)} {LangDB._T("แต้ม")}";

    /// <summary>
    /// The places in the hand of one group of equal ranks. With -1 the one that is worth most, the later one among equals; else the one
    /// that holds the card of this number, counted through the groups.
    /// </summary>
    public static int[] SelectCardKang(int[] cards, int select_idx)
    {
        var groups = Enumerable.Range(0, cards.Length).GroupBy(place => CardToTypeKang(cards[place])).Select(static g => g.ToArray());
        if (select_idx < 0)
            return groups.Reverse().MaxBy(group => group.Length * CardToScoreKang(cards[group[0]])) ?? [];
        var passed = 0;
        foreach (var group in groups)
            if ((passed += group.Length) > select_idx)
                return group;
        return [];
    }
}
