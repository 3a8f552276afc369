namespace Velmora.LocalServer;

/// <summary>
/// Offers for money. The client says what was bought, but only a purchase that the payment service has seen counts, and that has
/// been paid out already.
/// </summary>
static class Deals
{
    static readonly TimeSpan _lasts = TimeSpan.FromMinutes(45);
    const int MostPerDay = 3;

    /// <summary>In the order of the window's nine tiles.</summary>
    static readonly string[] _tiles =
        ["hotdeal_t3", "hotdeal_t2", "hotdeal_t5", "hotdeal_t8", "hotdeal_t9", "hotdeal_t11", "hotdeal_t24", "hotdeal_t30", "hotdeal_t45"];

    public static readonly Dictionary<string, Answer> Answers = new()
    {
        ["CS_HOT_CHIP_DEAL"] = (world, player, _) => Tell(world, player),
        ["CS_HOT_CHIP_DEAL_V3"] = (world, player, _) => Tell(world, player),
        ["CS_DAILY_BONUS_SUPERCHIP"] = (world, player, _) => ConfirmSuperChip(world, player, patience: 5),
    };

    /// <summary>The day's hot deal begins with the first sign-in and is gone soon after.</summary>
    public static void Tell(World world, Player player)
    {
        if (player.Bonuses.DealSince < world.Now.Date)
            player.Bonuses.DealSince = world.Now.DateTime;
        var left = player.Bonuses.DealSince + _lasts - world.Now.DateTime;
        if (left < TimeSpan.FromSeconds(1))
            return;
        var bought = Enumerable.Range(0, _tiles.Length).Where(tile => HasBoughtToday(world, player, _tiles[tile])).ToList();
        player.Send("SC_SHOW_HOT_CHIP_V3", ("remainPurchase", Math.Max(0, MostPerDay - bought.Count)), ("purchasedIndex", bought), ("time", (int)left.TotalSeconds));
    }

    /// <summary>The payment service may hear of the purchase a moment later than the game server.</summary>
    static void ConfirmSuperChip(World world, Player player, int patience)
    {
        var bought = HasBoughtToday(world, player, "logindeal_t3");
        if (bought || patience == 0)
            player.Send("SC_DAILY_BONUS_SUPERCHIP", ("success", bought));
        else
            world.Clock.After(1, () => ConfirmSuperChip(world, player, patience - 1));
    }

    static bool HasBoughtToday(World world, Player player, string product) => world.State.Purchases.Exists(purchase =>
        purchase.UserID == player.UserID && purchase.Product.EndsWith("." + product) && purchase.Bought.ToOffset(world.Now.Offset).Date == world.Now.Date);
}
