namespace Velmora.Client;

public static class Shop
{
    /// <summary>One thing that the server sells. Two lists are compared by what they say.</summary>
    public sealed record ShopData
    {
        public int ItemID, Quantity, Gold, Chip, Fake, Limit, LvReq, Rent;
        public bool Lock, Recommend, New;

        /// <summary>The server's own name, text and picture for it; none for what the catalogue describes.</summary>
        public ItemEntry? ItemEntry_;
    }
}
