namespace Velmora.Client;

public partial class TableKang
{
    /// <summary>Who may claim the last discarded card, as the server counts them; 0 for nobody.</summary>
    public sealed class LaiInfo
    {
        public int seat, card;
    }
}
