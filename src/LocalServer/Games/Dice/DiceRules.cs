namespace Velmora.LocalServer;

/// <summary>
/// What can be bet on a dice board, by number, and how often a roll pays the stake: 0 when the bet is lost. The first fields are the
/// large ones, which most people bet on.
/// </summary>
public sealed record DiceRules(int LargeFields, params IReadOnlyList<Func<int[], decimal>> Fields)
{
    /// <summary>All that can come, whatever the order of the dice.</summary>
    public static readonly int[][] Rolls =
        [.. from high in Enumerable.Range(1, 6) from middle in Enumerable.Range(1, high) from low in Enumerable.Range(1, middle) select new[] { low, middle, high }];

    public decimal Factor(int type, int[] dice) => Fields[type](dice);

    public static readonly DiceRules Hilo = new(9,
    [
        High(1), Low(0.5m),
        dice => dice.Sum() == 11 ? 6 : 0,
        .. Enumerable.Range(1, 6).Select(Shown),
        .. from first in Enumerable.Range(1, 6) from second in Enumerable.Range(first + 1, 6 - first) select Pair(first, second),
        Triple(1, 2, 3), Triple(4, 5, 6),
        Low(1.5m, 1), Low(2.5m, 3), Low(5, 5), Low(5, 6),
        High(3, 4), High(2, 6),
    ]);

    /// <summary>Its faces: 1 crab, 2 fish, 3 gourd, 4 tiger, 5 rooster, 6 prawn.</summary>
    public static readonly DiceRules TaoPuPla = new(6,
    [
        .. Enumerable.Range(1, 6).Select(Shown),
        Pair(1, 2), Pair(2, 3), Pair(1, 4), Pair(2, 5), Pair(3, 6), Pair(4, 5), Pair(5, 6), Pair(1, 3),
        Pair(4, 6), Pair(3, 5), Pair(6, 2), Pair(1, 5), Pair(4, 2), Pair(3, 4), Pair(6, 1),
    ]);

    static Func<int[], decimal> High(decimal factor, int? with = null) => dice => dice.Sum() >= 12 && Has(dice, with) ? factor : 0;
    static Func<int[], decimal> Low(decimal factor, int? with = null) => dice => dice.Sum() <= 10 && Has(dice, with) ? factor : 0;
    static Func<int[], decimal> Shown(int face) => dice => dice.Count(die => die == face);
    static Func<int[], decimal> Pair(int first, int second) => dice => dice.Contains(first) && dice.Contains(second) ? 5 : 0;
    static Func<int[], decimal> Triple(params int[] faces) => dice => faces.Count(dice.Contains) switch { 3 => 5, 2 => 1, _ => 0 };
    static bool Has(int[] dice, int? face) => face == null || dice.Contains(face.Value);
}
