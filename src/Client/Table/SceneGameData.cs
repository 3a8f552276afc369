namespace Velmora.Client;

/// <summary>Who sits where in the room that was entered; the table scene takes it when it starts.</summary>
public static class SceneGameData
{
    public static Dictionary<int, GamePlayer.GamePlayerData> TablePlayer { get; set; } = [];

    /// <summary>What the player has chosen there. After a lost line the same table comes anew, and he goes on with it.</summary>
    public static TableChoices Choices { get; set; } = new();

    public static void Forget() => (TablePlayer, Choices) = ([], new());
}

/// <summary>What a table's buttons offer once more.</summary>
public sealed class TableChoices
{
    /// <summary>The last own bet at Pokdeng, 0 before the first.</summary>
    public long Raise;

    /// <summary>At a dice board the chosen chip, and the own bets of this round and the last.</summary>
    public int Chip;
    public List<TableHilo.TangData> Bets = [], LastBets = [];

    /// <summary>What the last round there has brought, and when it is told; none once it was.</summary>
    public (Func<long> Chips, double At)? Result;
}
