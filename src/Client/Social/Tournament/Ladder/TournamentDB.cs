namespace Velmora.Client;

/// <summary>Something that a rung promises.</summary>
public readonly record struct TournamentRewardEntry(int ItemID, int Quantity);

/// <summary>What so many wins bring.</summary>
public sealed record TournamentReward(List<TournamentRewardEntry> RewardEntry);

/// <summary>A ladder tournament. Whoever enters pays in chips, gold or premium tickets; the place of a reward is the number of wins.</summary>
public sealed record TournamentEntry(int ID, string Name, int RequestChip, int RequestGold, int RequestTicket, List<TournamentReward> Reward);

/// <summary>A bag that a finished ladder brings.</summary>
public sealed class TournamentRewardEgg
{
    public int ItemID;
    public bool Opend;

    /// <summary>0 while it is closed, else what kind of reward was inside.</summary>
    public int Type;
    public int Quantity;
}

/// <summary>The ladder tournaments: 1 is the basic one, 2 the premium one.</summary>
public static class TournamentDB
{
    public static readonly IReadOnlyList<TournamentEntry> db =
    [
        new(0, "tour", 0, 0, 0, []),
        new(1, "tour1", 500, 0, 0, Rungs(
            "9001x1",
            "9002x1 9011x1",
            "9002x1 9012x1 9022x1",
            "9003x1 9012x1 9022x1")),
        new(2, "tour2", 0, 0, 1, Rungs(
            "9001x2",
            "9003x1 9011x1 9021x1",
            "9003x3 9013x1 9023x1",
            "9004x2 9014x1 9024x2",
            "9004x1 9012x1 9022x3")),
    ];

    static readonly Dictionary<int, TournamentEntry> _Data = db.ToDictionary(static entry => entry.ID);

    /// <summary>For an unknown one the first, which has no rungs.</summary>
    public static TournamentEntry GetTournament(int id) => _Data.GetValueOrDefault(id, db[0]);

    static List<TournamentReward> Rungs(params string[] rungs) => [.. rungs.Select(static rung => new TournamentReward([.. rung.Split(' ').Select(static bags =>
        bags.Split('x') is [var item, var count] ? new TournamentRewardEntry(int.Parse(item), int.Parse(count)) : default)]))];
}
