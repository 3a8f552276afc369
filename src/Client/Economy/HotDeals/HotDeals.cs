using Velmora.Client.Qel;
using Velmora.Client.Qel.IAP;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A product at its place in the offer.</summary>
/// <param name="Index">Its place among the store's products, which tells its VIP points.</param>
public readonly record struct Deal(int Index, ProductDetails Product);

/// <summary>Which products the running offer sells, and what becomes of those that are being bought.</summary>
public static class HotDeals
{
    public const int Slots = 3, Tiles = 9;

    const int DaysAfterPurchase = 4;
    const string LastPurchase = "sysString";

    /// <summary>The nine tiles, whatever the store's order.</summary>
    static readonly string[] HOTDEAL_SORTED_BY_TIER =
        ["hotdeal_t3", "hotdeal_t2", "hotdeal_t5", "hotdeal_t8", "hotdeal_t9", "hotdeal_t11", "hotdeal_t24", "hotdeal_t30", "hotdeal_t45"];

    /// <summary>There is an offer, and it still runs.</summary>
    public static bool Open => Game.GetHotChip() is { mode: > 0, Left: > 0 };

    // ---- what is offered

    /// <summary>The products by slot or tile. Where the store has none there is nothing to buy.</summary>
    public static Deal?[] Offered(Game.HotChipData offer)
    {
        if (offer.mode == 1)
            return OfToday();
        var places = new Deal?[offer.mode == 3 ? Tiles : Slots];
        foreach (var deal in OfStore())
        {
            var place = offer.mode == 3 ? Array.IndexOf(HOTDEAL_SORTED_BY_TIER, Name(deal)) : offer.dealNameList.GetValueOrDefault(Name(deal), -1);
            if (place >= 0 && place < places.Length)
                places[place] = deal;
        }
        return places;

        static string Name(Deal deal) => deal.Product.ProductId.IndexOf("hotdeal", StringComparison.Ordinal) is >= 0 and var at ? deal.Product.ProductId[at..] : "";
    }

    /// <summary>Who has bought a deal lately finds larger ones.</summary>
    static Deal?[] OfToday()
    {
        var state = Moments.Past(LastPurchase) is { } last && (Clock.Local - last).Days < DaysAfterPurchase ? 1 : 0;
        if (state == 0)
            Preferences.Delete(LastPurchase);
        var places = new Deal?[Slots];
        var place = 0;
        foreach (var deal in OfStore().Where(deal => PurchaseDB.GetPurchaseEntry(deal.Product.ProductId)?.ShowInDayState.Contains(state) == true).Take(Slots).OrderBy(static deal => Tier(deal.Product)))
            places[place++] = deal;
        return places;
    }

    static IEnumerable<Deal> OfStore() => Helper.GetAllProductDetails().Index().Where(static row => row.Item is not null).Select(static row => new Deal(row.Index, row.Item!));

    /// <summary>The first number in a product's id.</summary>
    public static int Tier(ProductDetails product) =>
        int.TryParse([.. product.ProductId.SkipWhile(static c => !char.IsAsciiDigit(c)).TakeWhile(char.IsAsciiDigit)], out var tier) ? tier : 0;

    // ---- buying

    /// <summary>A purchase that was begun. The store's answer may be late, and the offer another one by then.</summary>
    sealed record Order(int Mode, int Place, string Product);

    static readonly List<Order> _orders = [];

    /// <param name="place">Slot or tile; -1 for a product that is sold beside the offer.</param>
    public static void Buy(int place, ProductDetails product)
    {
        _orders.RemoveAll(order => order.Product == product.ProductId);
        _orders.Add(new(Game.GetHotChip().mode, place, product.ProductId));
        RemoteIAP.Purchase(product.ProductId, static answer => Answered(answer.result, answer.productId));
    }

    /// <summary>A deferred purchase names no product: it is the last one.</summary>
    static void Answered(RemoteIAP.PurchaseResult result, string productId)
    {
        var order = productId == "" ? _orders.LastOrDefault() : _orders.Find(order => order.Product == productId);
        if (order is not null)
            _orders.Remove(order);
        if (RemoteIAP.Instance.GetProductDetails(order?.Product ?? productId) is { } product)
            RemoteIAP.Notify(result, product);
        if (result == RemoteIAP.PurchaseResult.Purchased)
            Sold(order, productId);
        Scene.Find<UIHotDeal>()?.ShowPlaces();
    }

    static void Sold(Order? order, string productId)
    {
        if (order is { Mode: 1 or 2, Place: >= 0 and < Slots })
            PaidNews.Send(packet => packet.SendHotChipDeal(order.Place));
        else if (order is { Mode: 3, Place: >= 0 and < Tiles })
            PaidNews.Send(packet => packet.SendHotChipDealV3(order.Place));
        if (order is not null && order.Mode == Game.GetHotChip().mode)
            Game.GetHotChip().Bought.Add(order.Place);
        Moments.Keep(LastPurchase, Clock.Local);
        FirebaseAT.LogEvent("HotDealPurchased_" + productId);
        FirebaseAT.LogEvent("Hotdeal_buy");
    }

    internal static void Forget() => _orders.Clear();
}
