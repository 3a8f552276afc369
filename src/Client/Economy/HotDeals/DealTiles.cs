/*
 * Draws the deals of an offer in two forms, a large DealSlot and a small DealTile, both filled
 * through Show with a deal, or null to hide the place. Show can be called again whenever the offer
 * or a purchase changes, as it sets every state anew. Both use BoughtSign for the tick and Struck
 * for the crossed-out usual amount, which lays itself out after its texts change.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>One of three deals.</summary>
sealed class DealSlot : Component
{
    static readonly (WareGround Ground, string Picture, float Size)[] Looks = [(WareGround.Blue, "chip_5", 236), (WareGround.Violet, "chip_7", 246), (WareGround.Red, "chip_8", 258)];

    readonly PriceButton _BtnDeal;
    readonly OfferTile _tile;
    readonly Struck _usual = new(23);
    readonly Node _bought = new BoughtSign().Make(Place.Centre(72, 72, 0, -4));

    public DealSlot(int slot, Action clicked)
    {
        // The slot picks ground, picture and picture size, and must lie from 0 to 2, or the array
        // throws.
        var (ground, picture, size) = Looks[slot];
        _BtnDeal = new(clicked, 31);
        _tile = new(ground, picture, size, _BtnDeal);
    }

    public bool Enabled { set => _BtnDeal.Enabled = value; }

    protected override void Attached()
    {
        Node.Add(_tile);
        _tile.What.Add(new Node("Usual", Place.TopBar(36, 70, 14)) { _usual });
        Node.Add(_bought);
    }

    /// <param name="wholeFirst">The price loses its satang before it is turned into chips.</param>
    public void Show(Deal? deal, bool bought, bool wholeFirst)
    {
        // A place without a deal vanishes, and the old texts stay unread below it until a deal
        // comes back.
        Node.Active = deal is not null;
        if (deal is not { Product: var product })
            return;
        _tile.Title.Text = LangDB._T(product.Title);
        // The usual amount is a million chips for each unit of the price. For 35.5 the cast comes
        // first with wholeFirst and gives 35,000,000; without it the product is cast and gives
        // 35,500,000.
        _usual.Show(Helper.ChipText(wholeFirst ? (long)product.PriceAmount * 1_000_000 : (long)(product.PriceAmount * 1_000_000)));
        _BtnDeal.Show(bought ? LangDB._T("ซื้อแล้ว") : UIHotDeal.Price(product));
        Enabled = !bought;
        // Dims the goods alone; the button and the tick lie outside What and keep their full
        // strength.
        _tile.What.Opacity = bought ? 0.5f : 1;
        _bought.Active = bought;
    }
}

/// <summary>One of nine deals.</summary>
sealed class DealTile : Component
{
    static readonly WareGround[] Grounds = [new(Look.Sapphire, radius: 20), new(Look.Amethyst, radius: 20), new(Look.Ruby, radius: 20)];
    static readonly string[] Pictures = ["chip_2", "chip_1", "chip_3", "chip_4", "chip_5", "chip_5", "chip_6", "chip_7", "chip_8"];

    /// <summary>
    /// From 0 to 8. It picks the picture directly and the ground by its row: 0 to 2 sapphire, 3 to
    /// 5 amethyst, 6 to 8 ruby.
    /// </summary>
    readonly int _place;
    readonly Label TotalChip = new(Look.Outlined(23, 5)), RandomAmountText = new(Look.Outlined(15, 3.6f));
    readonly Struck _usual = new(17, left: true);
    readonly VipPoints VipExp = new(Look.Outlined(15, 3.4f, new(0xff, 0xe2, 0x7a)), 26);
    readonly PriceButton PurchaseButton;
    readonly Node _tile = new("Tile"), _bought = new BoughtSign().Make(Place.TopLeft(50, 50, 41, 59));

    /// <summary>How many are said to be left; made up for each offer, and one less whenever the server says that it is bought.</summary>
    int _amount;

    public DealTile(int place, Action clicked) => (_place, PurchaseButton) = (place, new(clicked, 25));

    /// <summary>
    /// Held at 0 from below, so taking one from an empty tile changes nothing. The text follows at
    /// the next Show.
    /// </summary>
    public int RandomAmount { get => _amount; set => _amount = Math.Max(0, value); }

    /// <summary>
    /// The upper bound is exclusive: 1 to 4. It has to come before Show, which writes the number
    /// into the text.
    /// </summary>
    public void BeginOffer() => _amount = Random.Shared.Next(1, 5);

    public bool Enabled { set => PurchaseButton.Enabled = value; }

    protected override void Attached()
    {
        _tile.Add(new Panel(Grounds[_place / 3]));
        _tile.Add(new Node("Picture", Place.TopLeft(108, 108, 12, 28)) { new Picture(Resources.Sprite($"UI/large/{Pictures[_place]}")) });
        _tile.Add(new Node("Chips", Place.TopBar(36, 10, 12)) { TotalChip });
        _tile.Add(new Node("Left", Place.TopLeft(108, 24, 12, 129)) { RandomAmountText });
        _tile.Add(new Node("Usual", Place.TopLeft(100, 28, 136, 48)) { _usual });
        _tile.Add(new Node("VIP", Place.TopRight(106, 28, 2, 48)) { VipExp });
        Node.Add(_tile);
        Node.Add(new Node("Button", Place.TopRight(178, 50, 11, 89)) { PurchaseButton });
        Node.Add(_bought);
    }

    public void Show(Deal? deal, bool bought, bool open)
    {
        Node.Active = deal is not null;
        // A null doesn't match the pattern, so below this line both parts are set.
        if (deal is not var (index, product))
            return;
        TotalChip.Text = LangDB._T(product.Title);
        _usual.Show(Helper.ChipText((long)(product.PriceAmount * 1_000_000)));
        // The index is the product's place in the store's list, not the tile's place; using _place
        // here would show another product's points. 1500 reads +1,500 where the culture groups
        // with commas.
        VipExp.Text = $"+{Const.VIP_EXP_PER_PRODUCT[index]:#,#}";
        RandomAmountText.Text = string.Format(LangDB._T("เหลือ {0}"), _amount);
        PurchaseButton.Show(bought ? LangDB._T("ซื้อแล้ว") : UIHotDeal.Price(product));
        // An offer that has run out locks and dims the tile as a purchase does, but the tick is
        // left to bought alone.
        Enabled = open && !bought;
        _tile.Opacity = open && !bought ? 1 : 0.5f;
        _bought.Active = bought;
    }
}

/// <summary>The tick on what is bought already.</summary>
sealed class BoughtSign : Component
{
    static readonly Surface Disc = new() { Body = Look.Green, Rim = new SKColor(0xd8, 0xff, 0xd8), RimWidth = 2.6f, Radius = -0.5f, Shadow = 4 };

    public Node Make(Place place) => new("Bought", place) { this };

    /// <summary>
    /// Hidden from the start; the Show of the slot or tile that owns it turns it on.
    /// </summary>
    protected override void Attached()
    {
        Node.Add(new Panel(Disc));
        Node.Add(new Node("Tick", Place.Inset(6, 6, 6, 6)) { new Picture(Resources.Icon("check")) });
        Node.Active = false;
    }
}

/// <summary>What the same money buys on other days, struck out.</summary>
sealed class Struck(float size, bool left = false) : Component, ILateUpdate
{
    readonly Label _usual = new(Look.Outlined(size, 3.4f, Look.Quiet) with { AlignX = AlignX.Left }), _amount = new(Look.Outlined(size, 3.4f, Look.Quiet) with { AlignX = AlignX.Left });
    readonly Node _usualNode = new("Usual"), _amountNode = new("Amount"), _line = new("Line") { new Slash() };
    /// <summary>
    /// The texts last laid out. Only a change in them leads to a new layout; a change in the node's
    /// size alone doesn't.
    /// </summary>
    string _seen = "";

    protected override void Attached()
    {
        _usualNode.Add(_usual);
        _amountNode.Add(_amount);
        Node.Add(_usualNode);
        Node.Add(_amountNode);
        Node.Add(_line);
    }

    public void Show(string amount) => (_usual.Text, _amount.Text) = (LangDB._T("ปกติ"), amount);

    /// <summary>Both words stand together, whatever their language makes of them.</summary>
    public void LateUpdate()
    {
        if (_usual.Text + _amount.Text is var text && text == _seen)
            return;
        _seen = text;
        // Both get the full space before they are measured, so that the narrow places of an
        // earlier text don't bear on the new widths.
        _usualNode.Place = _amountNode.Place = Place.Fill;
        var (gap, first, second) = (size * 0.28f, _usual.TextWidth, _amount.TextWidth);
        // With size 23, widths 40 and 60 and a node of 200, the gap is 6.44 and the pair starts at
        // 46.78. Words wider than the node start at 0 instead of left of it.
        var start = left ? 0 : Math.Max(0, (Node.Size.X - first - gap - second) / 2);
        _usualNode.Place = Place.Inset(start, 0, 0, 0);
        _amountNode.Place = Place.Inset(start + first + gap, 0, -gap, 0);
        // The stroke reaches 4 beyond the amount on both sides: for a width of 60 it is 68 long
        // and starts 4 earlier. The word before it stays uncrossed.
        _line.Place = Place.Left(second + 8, size, start + first + gap - 4);
    }

    /// <summary>
    /// Lays out at once on showing, so that the words don't stand unplaced until the next late
    /// update.
    /// </summary>
    protected override void Shown() => LateUpdate();

    sealed class Slash : Drawing
    {
        readonly SKPaint _paint = new() { IsAntialias = true, IsStroke = true, StrokeWidth = 2.6f, StrokeCap = SKStrokeCap.Round };

        public override void Draw(SKCanvas canvas, SKRect box, float opacity)
        {
            // The opacity goes into the paint's colour, so the stroke fades along with a dimmed
            // tile.
            _paint.Color = new SKColor(0xff, 0x5a, 0x4c).WithAlpha((byte)(255 * opacity));
            // Rises from left to right by 0.36 of the height, half below the middle and half
            // above: about 8 for a height of 23.
            canvas.DrawLine(box.Left, box.MidY + box.Height * 0.18f, box.Right, box.MidY - box.Height * 0.18f, _paint);
        }

        /// <summary>
        /// The paint holds native memory and belongs to this drawing, so it is released with it.
        /// </summary>
        protected override void Destroyed() => _paint.Dispose();
    }
}
