namespace Velmora.Client;

public partial class TableHilo
{
    /// <summary>What can be bet on at Hilo: a field's number on the board and on the wire.</summary>
    public enum DICETYPE
    {
        HI, LO, POINT11, FACES1, FACES2, FACES3, FACES4, FACES5, FACES6,
        FACES12, FACES13, FACES14, FACES15, FACES16, FACES23, FACES24, FACES25, FACES26, FACES34, FACES35, FACES36, FACES45, FACES46, FACES56,
        FACES123, FACES456, LO1, LO3, LO5, LO6, HI4, HI6, MAX,
    }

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

    /// <summary>One bet of the own player.</summary>
    public readonly record struct TangData(int dice_type, long price);
}
