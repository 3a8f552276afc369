namespace Velmora.LocalServer;

/// <summary>A bet keeps the odds of its moment.</summary>
public readonly record struct Bet(Player Player, Side Side, long Chips, decimal Odds)
{
    /// <summary>The stake comes back with what it has won.</summary>
    public long Pays(Side winner) => Side == winner ? Chips + (long)(Chips * Odds) : 0;
}

/// <summary>One ring of a room: the fight in it, the bets on it, and the four who are shown beside it.</summary>
public sealed class Arena(int index)
{
    public readonly int Index = index;
    public readonly Player?[] Places = new Player?[4];
    public readonly List<Bet> Bets = [];
    /// <summary>Who has been told the result. Whoever comes back afterwards has not.</summary>
    public readonly HashSet<Player> Told = [];
    /// <summary>Winnings that still fly: they count already, but nobody shows them yet.</summary>
    public readonly Dictionary<Player, long> Landing = [];

    /// <summary>Everything that messages tell about the two.</summary>
    public Fields Red = [], Blue = [];
    public int[] Leads = [];
    public List<Move> Moves = [];
    public int RedHp, BlueHp;
    public Odds Odds;
    public bool IsOpen;
    public Side? Winner;

    /// <summary>0 while the two are introduced, then 1 to 3.</summary>
    public int Round;
    public double PhaseLength;
    public TimeSpan PhaseBegan;

    public int PlaceOf(Player player) => Array.IndexOf(Places, player);

    public long Stake(Player player) => Bets.Where(bet => bet.Player == player).Sum(bet => bet.Chips);
    public long Stake(Player? player, Side side) => Bets.Where(bet => (player == null || bet.Player == player) && bet.Side == side).Sum(bet => bet.Chips);
    public long Income(Player player) => Winner is { } winner ? Bets.Where(bet => bet.Player == player).Sum(bet => bet.Pays(winner)) : 0;
}
