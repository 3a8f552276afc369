/*
 * Draws the simulated store's window and switches it between ready, waiting and bought. Open
 * builds the tree through Layout once _product is set, and the controls lead to Buy, Cancel or
 * Fail. Buy answers with ShowWaiting and, after a sale, ShowTick. Two flags steer the flow:
 * _ok.Enabled, which Buy checks before it starts, and _ticked, which keeps Cancel from reporting a
 * finished sale as cancelled.
 */
using SkiaSharp;
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Desktop;

// How it looks: plain and light, so that nobody takes it for a part of the game.
public sealed partial class PurchaseWindow
{
    /// <summary>
    /// Margin that the rows share at both sides. Other positions build on it: the name starts at 36
    /// + 112 = 148, which is 20 to the right of the product's picture (36 + 92 = 128).
    /// </summary>
    const float Edge = 36;

    static readonly SKColor Ink = new(0x1d, 0x24, 0x33), Soft = new(0x5d, 0x66, 0x78), Line = new(0xdd, 0xe1, 0xea), Blue = new(0x2f, 0x62, 0xd9);
    static readonly Surface Sheet = new() { Body = SKColors.White, Radius = 26, Shadow = 20, ShadowDown = 12 };
    static readonly Surface Grey = new() { Body = new SKColor(0xee, 0xf0, 0xf5), Radius = -0.5f }, Note = new() { Body = new SKColor(0xee, 0xf3, 0xff), Radius = 12 };
    static readonly Surface Info = new() { Body = Blue, Radius = -0.5f }, Rule = new() { Body = Line, Radius = 0 }, Under = new() { Body = Blue.WithAlpha(128), Radius = 0 };

    readonly PlainButton _ok = new("ซื้อ", true), _cancel = new("ยกเลิก", false);
    readonly Node _spinner = new("Waiting", Place.Centre(40, 40)) { new Ring() }, _tick = new("Tick", Place.Centre(38, 38)) { new Picture(Resources.Icon("check")) };
    readonly Node _others = new("Others", Place.BottomBar(34, 14, Edge));
    bool _ticked;

    /// <summary>
    /// Call it once per window: it subscribes to the buttons and fills _others, so a second call
    /// would double both.
    /// </summary>
    Node Layout()
    {
        (_spinner.Active, _tick.Active) = (false, false);
        // Buy has an optional parameter, so it does not fit the event by its name alone as Cancel
        // does.
        _ok.Clicked += () => Buy();
        _cancel.Clicked += Cancel;
        var window = new Node("Window", Place.Centre(540, 508))
        {
            new Panel(Sheet),
            new Block(),
            new Node("Bag", Place.TopLeft(30, 30, Edge - 2, 24)) { new Picture(Resources.Icon("shop")) { Tint = Soft } },
            new Node("Store", Place.TopLeft(300, 34, Edge + 36, 23)) { Left(20, 700, Soft, "ร้านค้าจำลอง") },
            new Node("Close", Place.TopRight(44, 44, Edge - 14, 18)) { new Button(Cancel), new Node("Disc", Place.Inset(3, 3, 3, 3)) { new Panel(Grey), new Node("Cross", Place.Inset(9, 9, 9, 9)) { new Picture(Resources.Icon("close")) { Tint = Soft } } } },
            new Node("Rule", Place.TopBar(1.4f, 74, Edge)) { new Panel(Rule) },
            new Node("Product", Place.TopLeft(92, 92, Edge, 98)) { new Panel(new Surface { Body = Look.Amethyst, Radius = 22 }), new Node("Picture", Place.Inset(8, 8, 8, 8)) { new Picture(Thing()) } },
            new Node("Name", Place.TopLeft(350, 44, Edge + 112, 106)) { Left(27, 800, Ink, _product.Title) },
            new Node("Seller", Place.TopLeft(350, 30, Edge + 112, 147)) { Left(19, 600, Soft, Game.ProductName) },
            new Node("Note", Place.TopBar(40, 338, Edge))
            {
                new Panel(Note),
                new Node("Sign", Place.Left(20, 20, 96)) { new Panel(Info), new Label(Look.Text(14, 800), "i") },
                new Node("Text", Place.Inset(122, 0, 12, 0)) { Left(17, 700, new(0x2a, 0x46, 0x90), "เป็นการจำลอง ไม่มีการเก็บเงินจริง") },
            },
            new Node("Cancel", Place.BottomLeft(176, 56, Edge, 56)) { _cancel },
            new Node("OK", Place.BottomRight(278, 56, Edge, 56)) { _ok, _spinner, _tick },
            _others,
        };
        var name = Helper.GetDisplayName().Trim();
        (string What, string Value)[] rows = [("ราคา", _product.Price), ("บัญชี", name), ("ชำระด้วย", "เงินจำลอง")];
        // The rows start at 212, 250 and 288, and the last ends at 322, just above the note at
        // 338. A fourth would start at 326 and run into the note. Only the first row, the price,
        // is larger and bolder.
        for (var i = 0; i < rows.Length; i++)
            window.Add(new Node("Row", Place.TopBar(34, 212 + 38 * i, Edge))
            {
                new Node("What", Place.Inset(0, 0, 250, 0)) { Left(19, 600, Soft, rows[i].What) },
                new Node("Value", Place.Inset(130, 0, 0, 0)) { new Label(Look.Text(i == 0 ? 23 : 19, i == 0 ? 800 : 700, Ink) with { AlignX = AlignX.Right }, rows[i].Value) },
            });

        _others.Add(new Node("Text", Place.Left(110, 30)) { Left(16, 600, Soft, "ลองผลแบบอื่น:") });
        // Reports a refusal at once, without asking the server to sell anything.
        _others.Add(Link("Refuse", "ปฏิเสธการชำระเงิน", 120, 126, () => Fail(Refused, "The payment was refused")));
        // Sends the same order as the OK button, but Buy stops before it tells the game of the
        // result. The window then goes on waiting until the player cancels.
        _others.Add(Link("Wait", "ให้รอไปก่อน", 264, 82, () => Buy(silent: true)));
        return window;
    }

    static Label Left(float size, int weight, SKColor colour, string text) => new(Look.Text(size, weight, colour) with { AlignX = AlignX.Left }, text);

    static Node Link(string name, string text, float x, float width, Action clicked) => new(name, Place.Left(width, 34, x))
    {
        new Button(clicked), Left(16, 700, Blue, text), new Node("Line", Place.BottomBar(1.4f, 5)) { new Panel(Under) },
    };

    /// <summary>A phone's store shows a picture, too.</summary>
    Sprite? Thing()
    {
        // The gold test comes first, so an id that also contains "piggybank" would still get a
        // pack picture. An id that matches neither falls back to the chip.
        var id = _product.ProductId;
        return Resources.Sprite(id.Contains(".gold_t") ? $"UI/gold/pack{PurchaseDB.GetImage(id)}" : id.Contains("piggybank") ? "UI/icon/colour/piggy" : "UI/Item/Other/chip_5");
    }

    /// <summary>
    /// Switching _ok off is what stops a second Buy. Its text is emptied because the spinner stands
    /// in the middle of the same button. Nothing switches this back: the window goes on to the tick
    /// or closes. Cancel stays usable, so the player can leave while the store is silent.
    /// </summary>
    void ShowWaiting()
    {
        (_ok.Enabled, _ok.Text.Text, _spinner.Active) = (false, "", true);
        // Without this the refusal link could still report a failure while the order is under way.
        foreach (var link in _others.Children)
            (link.Opacity, link.Touchable) = (0.4f, false);
    }

    /// <summary>
    /// Switching _cancel off covers only that button. The cross and the layer behind the window
    /// call Cancel as well, and for them _ticked has to be set.
    /// </summary>
    void ShowTick()
    {
        (_ticked, _spinner.Active, _tick.Active, _cancel.Enabled) = (true, false, true, false);
        // Grows from 0.4 to full size in 0.3 seconds, half of the TickSeconds that Buy waits, so
        // the tick rests a moment before the window closes.
        _tick.Scale = new(0.4f);
        _tick.ScaleTo(1, 0.3f).With(Eases.OutBack);
    }

    /// <summary>
    /// A button whose look follows its state: Refresh picks one of two surfaces made in advance.
    /// </summary>
    sealed class PlainButton : Button
    {
        readonly Panel _panel = new(null);
        readonly Surface _normal, _pressed;

        public PlainButton(string text, bool main)
        {
            _normal = new() { Body = main ? Blue : SKColors.White, Rim = main ? Blue : new SKColor(0xb9, 0xc0, 0xcf), RimWidth = 1.6f, Radius = -0.5f };
            // Only the body differs from the normal surface; rim and radius are carried over.
            _pressed = _normal.With(body: main ? new SKColor(0x24, 0x50, 0xb8) : new SKColor(0xf2, 0xf4, 0xf9));
            Text = new(Look.Text(main ? 23 : 21, 700, main ? SKColors.White : Ink), text);
            LookChanged += _ => Refresh();
            // The panel was made without a material, so the first look has to be set here and not
            // at the first change.
            Refresh();
        }

        public Label Text { get; }

        /// <summary>
        /// The buttons are created before Layout puts them into a node, so the face can be added
        /// only now.
        /// </summary>
        protected override void Attached() => Node.Add(new Node("Face") { _panel, Text });

        void Refresh()
        {
            _panel.Material = Hovered || Held ? _pressed : _normal;
            // Replaces only the alpha, so the text keeps its own colour: 100 of 255 leaves it at
            // about 39 percent.
            Text.Colour = Text.Colour.WithAlpha(Enabled ? (byte)255 : (byte)100);
        }
    }

    /// <summary>Three quarters of a ring that run round.</summary>
    sealed class Ring : Drawing, IUpdate
    {
        readonly SKPaint _paint = new() { IsAntialias = true, IsStroke = true, StrokeWidth = 4, StrokeCap = SKStrokeCap.Round };
        float _turn;

        public override void Draw(SKCanvas canvas, SKRect box, float opacity)
        {
            _paint.Color = SKColors.White.WithAlpha((byte)(255 * opacity));
            // The box shrinks by 6 on each side: a box of 40 gives a circle 28 across. The line is
            // 4 wide and reaches 2 beyond it, which leaves 4 free at the edge.
            canvas.DrawArc(SKRect.Inflate(box, -6, -6), _turn, 270, false, _paint);
        }

        /// <summary>
        /// The angle comes from the clock and is not added up per frame, so the speed does not
        /// depend on the frame rate. At 1.5 seconds it is 600 % 360 = 240 degrees; a full turn
        /// takes 0.9 seconds.
        /// </summary>
        public void Update() => Set(ref _turn, (float)(Clock.Time * 400 % 360));
        /// <summary>
        /// The paint holds native memory, which is released together with the drawing.
        /// </summary>
        protected override void Destroyed() => _paint.Dispose();
    }
}
