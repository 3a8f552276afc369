namespace Velmora.Client;

/// <summary>The room that the player is in, and the house's share of each game.</summary>
public sealed class Room(Room.RoomData record)
{
    public sealed class RoomData
    {
        public int ID, PlayerMax;

        /// <summary>The ante and smallest bet.</summary>
        public int Cost;

        /// <summary>How many chips a player may sit down with.</summary>
        public long CostMin, CostMax;

        /// <summary>Cards dealt to each player at the start.</summary>
        public int StartHand;
    }

    /// <summary>One line of a room chooser.</summary>
    public record struct PlayerCountData(int RoomCost, int PlayerCount);

    /// <summary>What holds until the server names its own.</summary>
    static readonly float[] TaxGame = new float[Game.GameCount];

    static Room() =>
        (TaxGame[(int)Game.PlayGame.NINEK], TaxGame[(int)Game.PlayGame.POKDENG], TaxGame[(int)Game.PlayGame.KANG]) = (6, 5, 5);

    public RoomData Data { get; } = record;

    /// <summary>In percent.</summary>
    public static float GetTaxGame(Game.PlayGame game) => (int)game is >= 0 and < Game.GameCount ? TaxGame[(int)game] : 0;

    public static void SetTaxGame(Game.PlayGame game, float percent)
    {
        if ((int)game is < 0 or >= Game.GameCount)
            return;
        TaxGame[(int)game] = percent;
        Game.GetSceneGame()?.UpdateTax();
    }
}
