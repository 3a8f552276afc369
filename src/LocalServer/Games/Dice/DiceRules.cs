namespace Velmora.LocalServer;

/// <summary>
/// What can be bet on a dice board, by number: how many dice match, counted from the fewest that win on, and 0 when the bet is lost. What
/// that pays is written on the board. The first fields are the large ones, which most people bet on.
/// </summary>
public sealed record DiceRules(string Board, int LargeFields, params IReadOnlyList<Func<int[], int>> Fields)
{
    /// <summary>All that can come, whatever the order of the dice.</summary>
    public static readonly int[][] Rolls =
        [.. from high in Enumerable.Range(1, 6) from middle in Enumerable.Range(1, high) from low in Enumerable.Range(1, middle) select new[] { low, middle, high }];

    readonly List<Printed> _board = Yaml.ReadPart<Dictionary<string, List<Printed>>>(Board)["fields"];

    /// <summary>How often a roll pays the stake: 0 when the bet is lost.</summary>
    public decimal Factor(int type, int[] dice) => Fields[type](dice) is > 0 and var match ? _board[type].Pays[match - 1] : 0;

    public static readonly DiceRules Hilo = new("hilo.yaml", 9,
    [
        High(), Low(),
        dice => dice.Sum() == 11 ? 1 : 0,
        .. Enumerable.Range(1, 6).Select(Shown),
        .. from first in Enumerable.Range(1, 6) from second in Enumerable.Range(first + 1, 6 - first) select Pair(first, second),
        Triple(1, 2, 3), Triple(4, 5, 6),
        Low(1), Low(3), Low(5), Low(6),
        High(4), High(6),
    ]);

    /// <summary>Its faces: 1 crab, 2 fish, 3 gourd, 4 tiger, 5 rooster, 6 prawn.</summary>
    public static readonly DiceRules TaoPuPla = new("taopupla.yaml", 6,
    [
        .. Enumerable.Range(1, 6).Select(Shown),
        Pair(1, 2), Pair(2, 3), Pair(1, 4), Pair(2, 5), Pair(3, 6), Pair(4, 5), Pair(5, 6), Pair(1, 3),
        Pair(4, 6), Pair(3, 5), Pair(6, 2), Pair(1, 5), Pair(4, 2), Pair(3, 4), Pair(6, 1),
    ]);

    static Func<int[], int> High(int? with = null) => dice => dice.Sum() >= 12 && Has(dice, with) ? 1 : 0;
    static Func<int[], int> Low(int? with = null) => dice => dice.Sum() <= 10 && Has(dice, with) ? 1 : 0;
    static Func<int[], int> Shown(int face) => dice => dice.Count(die => die == face);
    static Func<int[], int> Pair(int first, int second) => dice => dice.Contains(first) && dice.Contains(second) ? 1 : 0;
    static Func<int[], int> Triple(params int[] faces) => dice => Math.Max(faces.Count(dice.Contains) - 1, 0);
    static bool Has(int[] dice, int? face) => face == null || dice.Contains(face.Value);

    sealed class Printed
    {
        public decimal[] Pays { get; set; } = [];
    }
}
