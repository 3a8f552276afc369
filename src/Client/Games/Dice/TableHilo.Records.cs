namespace Velmora.Client;

public partial class TableHilo
{
    /// <summary>What a slot of the board pays, amounts by seat.</summary>
    public sealed class RewardData
    {
        public int dice_type, bonus;
        public Dictionary<int, long[]> seats = [];
    }

    /// <summary>What lies on a slot of the board, amounts by seat.</summary>
    public sealed class DownData
    {
        public int dice_type;
        public Dictionary<int, long[]> seats = [];
    }
}
