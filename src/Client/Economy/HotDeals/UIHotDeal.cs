/*
 * Builds two layouts once, three slots and nine tiles, and shows the one the offer asks for: mode
 * 3 means tiles, any other mode slots. Shown hides the popup when no offer is open; otherwise it
 * goes through UpdateDeal to LayOut, which reads offer and store anew, fills _deals and ends in
 * ShowPlaces. Slots and tiles hand their own index to Purchase, and the same index finds the deal
 * in _deals. Update hides the popup once the offer is over.
 */
using System.Globalization;
using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// Chips at a better price for a short while: three deals, or nine tiles of which the player may choose some. The server
/// says which, how long, and what is bought already.
/// </summary>
public sealed class UIHotDeal : Component, IHotDealWindow, IUpdate
{
    /// <summary>
    /// How far two computed end times may lie apart and still count as the same offer, in the unit
    /// of Clock.Now.
    /// </summary>
    const double SameEnd = 3;

    readonly DealSlot[] _slots = new DealSlot[HotDeals.Slots];
    readonly DealTile[] _tiles = new DealTile[HotDeals.Tiles];
    readonly Node _HotdealThreePrice = new("Three"), _HotdealNinePrice = new("Nine");
    readonly Label _RemainTime = new(Look.Text(20, 700) with { AlignX = AlignX.Right }) { Rich = true };
    readonly Node _window = new("Window", Place.Centre(1060, 608, 0, -36));
    Deal?[] _deals = [];
    /// <summary>
    /// Whether the store was ready at the last LayOut. While it is false, Update waits for the
    /// store and then lays out once more, which sets it.
    /// </summary>
    bool _storeWasReady;
    double _ends;

    /// <summary>The window opens next without having been asked for.</summary>
    static bool _AutoPopup;

    public static void AutoPopup() => _AutoPopup = true;

    public static Node Template()
    {
        var deals = new UIHotDeal();
        return new("CanvasHotDeal") { deals, deals._window };
    }

    protected override void Attached()
    {
        _window.Add(new WindowFrame("ดีลร้อน", titleWidth: 230, closes: true) { Ground = new WindowLight(new(0xff, 0x9a, 0x4a), 560, 330, rayStrength: 0.05f, rays: 24).Make() });
        _window.Add(new Node("Chips", RimBalance.On(46)) { new RimBalance(gold: false) });

        _HotdealThreePrice.Add(Clock(Place.Top(262, 44, 0, 48), 21, static left => string.Format(LangDB._T("เหลือเวลา {0} นาที"), Helper.TimeText(left))));
        for (var slot = 0; slot < _slots.Length; slot++)
        {
            // The lambda needs a copy of its own: the loop variable is shared, so without the copy
            // each slot would call Purchase with the value the loop ended on, one past the last
            // slot.
            var place = slot;
            _slots[slot] = new(slot, () => Purchase(place));
            _HotdealThreePrice.Add(new Node($"Deal{slot}", Place.Top(322, 454, 0, 110)) { _slots[slot] });
        }

        _HotdealNinePrice.Add(Clock(Place.TopLeft(130, 42, 53, 45), 21, Helper.TimeText));
        _HotdealNinePrice.Add(new Node("Remain", Place.TopRight(420, 42, 36, 45)) { _RemainTime });
        for (var tile = 0; tile < _tiles.Length; tile++)
        {
            var place = tile;
            _tiles[tile] = new(tile, () => Purchase(place));
            // Three tiles to a row: tile 5 is in column 2 of row 1, at 32 + 2 * 336 = 704 and 98 +
            // 168 = 266.
            _HotdealNinePrice.Add(new Node($"Deal{tile}", Place.TopLeft(324, 158, 32 + tile % 3 * 336, 98 + tile / 3 * 168)) { _tiles[tile] });
        }
        _window.Add(_HotdealThreePrice);
        _window.Add(_HotdealNinePrice);
    }

    static Node Clock(Place place, float size, Func<float, string> write)
    {
        var text = new Pair(Look.Text(size, 800) with { EvenDigits = true }, 26, Resources.Icon("clock"), 8) { Tint = Look.Amount };
        return new("Time", place) { new Panel(Look.Pill), new Node("Text", Place.Centre(10, 40)) { text }, new Countdown(text.Text, static () => Game.GetHotChip().Left, write) };
    }

    // ---- showing

    protected override void Shown()
    {
        // Taken and cleared before the early return, so one AutoPopup call counts for one showing,
        // even if that one hides at once. It only keeps the opening out of the log.
        var automatic = _AutoPopup;
        _AutoPopup = false;
        if (!HotDeals.Open)
        {
            Popups.Here?.Hide(Node);
            return;
        }
        if (Game.GetHotChip() is { mode: 3 } nine)
            UpdateDeal(nine.remainPurchase, nine.purchasedIndex);
        else
            UpdateDeal();
        if (!automatic)
            FirebaseAT.LogEvent("HotDeal_Open" + From);
    }

    static string From => Scene.Name == "Lobby" ? "FromLobby" : "FromGame";

    /// <summary>Three deals.</summary>
    public void UpdateDeal() => LayOut();

    /// <summary>Nine tiles. One that is bought shows fewer left each time the server says so.</summary>
    public void UpdateDeal(int remainTime, List<int> closedIndex)
    {
        // The same offer ends at the same time, whenever the server tells it.
        var ends = Engine.Clock.Now + Game.GetHotChip().Left;
        // With the clock at 1000 and 500 left the end is 1500; told again at 1100 with 400 left it
        // is 1500 once more, and the tiles keep their state. A new offer must begin before the
        // amounts are lowered below, or the lowering would be lost on the old one.
        if (Math.Abs(ends - _ends) > SameEnd)
            foreach (var tile in _tiles)
                tile.BeginOffer();
        _ends = ends;
        if (remainTime > 0)
            foreach (var tile in closedIndex)
                if (tile >= 0 && tile < _tiles.Length)
                    _tiles[tile].RandomAmount--;
        LayOut();
    }

    void LayOut()
    {
        var nine = Game.GetHotChip().mode == 3;
        (_HotdealThreePrice.Active, _HotdealNinePrice.Active) = (!nine, nine);
        _storeWasReady = RemoteIAP.Instance.IsReady;
        // _deals has to be replaced before ShowPlaces, which walks it. Until the first LayOut it
        // is empty, and ShowPlaces then changes no place.
        _deals = HotDeals.Offered(Game.GetHotChip());
        _RemainTime.Text = string.Format(LangDB._T("เลือกซื้อได้อีก {0} ดีล"), $"<color=#ffd75e><size=24>{Game.GetHotChip().remainPurchase}</size></color>");
        ShowPlaces();
    }

    /// <summary>What can be bought has changed.</summary>
    internal void ShowPlaces()
    {
        var offer = Game.GetHotChip();
        if (offer.mode != 3)
            Centre();
        for (var place = 0; place < _deals.Length; place++)
        {
            // A place counts as bought when Bought holds its index or the server's record says so.
            // For tiles that is purchasedIndex; for slots it is deal1, deal2 - 1 or deal3 being
            // above 0, so the middle slot needs a deal2 of at least 2.
            if (offer.mode == 3)
                _tiles[place].Show(_deals[place], offer.Bought.Contains(place) || offer.purchasedIndex.Contains(place), offer.remainPurchase > 0);
            else
                _slots[place].Show(_deals[place], offer.Bought.Contains(place) || (place switch { 0 => offer.deal1, 1 => offer.deal2 - 1, _ => offer.deal3 }) > 0, wholeFirst: offer.mode == 1);
        }
    }

    /// <summary>Fewer than three stand in the middle.</summary>
    void Centre()
    {
        // Three deals start at -336 and stand at -336, 0 and 336; two stand at -168 and 168, one
        // at 0. A null deal takes no room, and its slot is not moved.
        var x = -168f * (_deals.Count(static deal => deal is not null) - 1);
        for (var slot = 0; slot < _deals.Length; slot++)
            if (_deals[slot] is not null)
            {
                _slots[slot].Node.X = x;
                x += 336;
            }
    }

    public void Update()
    {
        if (!HotDeals.Open)
            Popups.Here?.Hide(Node);
        else if (!_storeWasReady && RemoteIAP.Instance.IsReady)
            LayOut();   // it takes a moment at the start of the program
    }

    // ---- buying

    void Purchase(int place)
    {
        SoundManager.Click();
        if (!RemoteIAP.Instance.IsReady || _deals[place] is not { } deal)
            return;
        if (Game.GetHotChip().mode != 3)
        {
            _slots[place].Enabled = false;
            FirebaseAT.LogEvent($"HotDeal_{From}Tier_{HotDeals.Tier(deal.Product)}");
        }
        else
        {
            _tiles[place].Enabled = false;
        }
        HotDeals.Buy(place, deal.Product);
    }

    /// <summary>
    /// The invariant culture writes 12.5 with a point whatever the language of the device.
    /// </summary>
    internal static string Price(Qel.IAP.ProductDetails product) => product.CurrencyCode + product.PriceAmount.ToString(CultureInfo.InvariantCulture);
}
