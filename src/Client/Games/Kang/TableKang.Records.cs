namespace Velmora.Client;

public partial class TableKang
{
    /// <summary>The discard that can be claimed: its rank, 0 for none, and the seat that pays for it.</summary>
    public sealed class LaiInfo
    {
        public int seat, card;
    }
}
