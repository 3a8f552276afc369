namespace Velmora.LocalServer;

/// <summary>The hot deal that a player has been offered last.</summary>
public sealed class Deal
{
    /// <summary>1: three that the client chooses; 2: three by name; 3: nine tiles.</summary>
    public int Form { get; set; }
    public DateTimeOffset Since { get; set; }
    public DateTimeOffset Until { get; set; }
}

/// <summary>
/// Offers for money. The client says what was bought, but only a purchase that the payment service has seen counts, and that has
/// been paid out already: it is the payment that brings the offer anew.
/// </summary>
static class Deals
{
    static readonly TimeSpan _lasts = TimeSpan.FromMinutes(45);
    const int MostOfNine = 3;

    /// <summary>In the order of the window's nine tiles.</summary>
    static readonly string[] _tiles =
        ["hotdeal_t3", "hotdeal_t2", "hotdeal_t5", "hotdeal_t8", "hotdeal_t9", "hotdeal_t11", "hotdeal_t24", "hotdeal_t30", "hotdeal_t45"];

    static readonly string[] _named = ["hotdeal_t5", "hotdeal_t14", "hotdeal_t24"];

    /// <summary>By slot: who has bought a deal lately sees larger ones there.</summary>
    static readonly string[][] _chosen = [["hotdeal_t3"], ["hotdeal_t14", "hotdeal_t20"], ["hotdeal_t51", "hotdeal_t56"]];

    public static readonly Dictionary<string, Answer> Answers = new()
    {
        ["CS_HOT_CHIP_DEAL"] = (_, _, _) => { },
        ["CS_HOT_CHIP_DEAL_V3"] = (_, _, _) => { },
        ["CS_DAILY_BONUS_SUPERCHIP"] = (world, player, _) => ConfirmSuperChip(world, player, patience: 60),
    };

    /// <summary>The day's hot deal begins when the player is first here, and is gone soon after.</summary>
    public static void BeginDay(World world, Player player)
    {
        var deal = player.Bonuses.Deal;
        if (World.DayOf(deal.Since) < world.Today)
            (deal.Form, deal.Since, deal.Until) = (3, world.Now, world.Now + _lasts);
        Tell(world, player);
    }

    /// <summary>The one that runs, and what is bought of it.</summary>
    public static void Tell(World world, Player player)
    {
        var deal = player.Bonuses.Deal;
        if (deal.Since > world.Now)   // the clock was set back
            (deal.Since, deal.Until) = (world.Now, world.Now + (deal.Until - deal.Since));
        var seconds = (int)(deal.Until - world.Now).TotalSeconds;
        if (seconds < 1)
            return;
        int Bought(params string[] products) => products.Sum(product => Purchases(world, player, product).Count(purchase => purchase.Bought >= deal.Since));
        if (deal.Form == 3)
        {
            var bought = Enumerable.Range(0, _tiles.Length).Where(tile => Bought(_tiles[tile]) > 0).ToList();
            player.Send("SC_SHOW_HOT_CHIP_V3", ("remainPurchase", Math.Max(0, MostOfNine - bought.Count)), ("purchasedIndex", bought), ("time", seconds));
            return;
        }
        var counts = deal.Form == 1 ? Array.ConvertAll(_chosen, products => Bought(products)) : Array.ConvertAll(_named, product => Bought(product));
        var offer = new Fields(("deal1", counts[0]), ("deal2", counts[1]), ("deal3", counts[2]), ("time", seconds));
        if (deal.Form == 1)
            player.Send("SC_SHOW_HOT_CHIP", offer);
        else
            player.Send("SC_SHOW_HOT_CHIP_V2", offer.And(("dealNameList", _named)));
    }

    /// <summary>A new one, at any time.</summary>
    public static void Open(World world, Player player, int form, int seconds)
    {
        (player.Bonuses.Deal.Form, player.Bonuses.Deal.Since, player.Bonuses.Deal.Until) = (form, world.Now, world.Now.AddSeconds(seconds + 0.5));
        Tell(world, player);
    }

    /// <summary>The payment service may hear of the purchase a moment later than the game server, and the client tells it after midnight or at its next start.</summary>
    static void ConfirmSuperChip(World world, Player player, int patience)
    {
        var bought = Purchases(world, player, "logindeal_t3").Any(purchase => purchase.Bought > world.Now.AddDays(-1));
        if (bought || patience == 0)
            player.Send("SC_DAILY_BONUS_SUPERCHIP", ("success", bought));
        else
            world.Clock.After(1, () => ConfirmSuperChip(world, player, patience - 1));
    }

    static IEnumerable<Purchase> Purchases(World world, Player player, string product) =>
        world.State.Purchases.Where(purchase => purchase.UserID == player.UserID && purchase.Product.EndsWith("." + product));
}
