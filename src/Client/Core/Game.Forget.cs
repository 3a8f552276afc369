namespace Velmora.Client;

public static partial class Game
{
    /// <summary>What is kept about one player only. Whoever signs in behind somebody else finds none of it: add yours here.</summary>
    internal static void ForgetPlayer()
    {
        ResetHotChip();
        ResetOncePurchase();
        ResetMessage();
        PaidNews.Forget();
        HotDeals.Forget();
    }
}
