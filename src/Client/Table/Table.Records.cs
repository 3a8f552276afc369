namespace Velmora.Client;

// What the server tells about a game at any table.
public partial class Table
{
    /// <summary>Whose turn it is, and how many of its seconds are over.</summary>
    public sealed class DataGameTurn
    {
        public int Seat, CurWait_t, Wait_t;
    }

    /// <summary>What a seat puts into the pot at the start.</summary>
    public sealed class PlayersTong
    {
        public int seat, tong;
    }
}
