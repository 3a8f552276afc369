namespace Velmora.Client;

public partial class UITableList
{
    /// <summary>A table of the list: how many sit there, and how many can.</summary>
    public sealed class TableStat
    {
        public int roomID, seat, seatMax;
    }
}
