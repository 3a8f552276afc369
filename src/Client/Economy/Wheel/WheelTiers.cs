/*
 * Shows the player's way through the paid tiers, and the chips that one tier puts on the wheel.
 * WheelTiers builds its rows and bar when attached and keeps the changing parts in _Select; its
 * Show only updates those from the money paid and ChipState, so Attached has to come first.
 * TierBonus is told its tier by the wheel that holds it, and borrows the tier pictures. Neither
 * listens for news itself.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The six tiers, the lowest at the bottom, and a bar that tells how much was paid.</summary>
sealed class WheelTiers : Component
{
    const float Top = 6, Long = 506;
    /// <summary>
    /// Has to equal the last entry of ACCPAY_RATE. If that entry were lower, a sum between the two
    /// would take the loop in UpdateProgress past the end of the array.
    /// </summary>
    const int Full = 8900;

    static readonly Surface Way = new() { Body = new SKColor(0x0c, 0x06, 0x22), Rim = new SKColor(0x8f, 0x6a, 0xd8, 153), RimWidth = 1.4f, Radius = 11 };
    static readonly Surface Paid = new() { Body = Gradient.Down((0, "#fff6b0"), (0.2f, "#ffcf3e"), (1, "#e0702a")), Radius = 8 };
    static readonly Surface Here = new() { Body = Look.Ruby, Rim = Look.Gold, RimWidth = 3, Radius = 16, Gloss = 0.5f, GlossHeight = 0.28f, Glow = Look.GoldLight };
    static readonly Surface There = new() { Body = new SKColor(0x16, 0x0c, 0x36, 191), Rim = new SKColor(0x8f, 0x6a, 0xd8, 128), RimWidth = 1.4f, Radius = 16 };
    static readonly Surface Reached = new() { Body = Look.Gold, Rim = new SKColor(0xff, 0xf3, 0xc4), RimWidth = 1.6f, Radius = -0.5f };
    static readonly Surface Ahead = new() { Body = new SKColor(0x3a, 0x24, 0x76), Rim = new SKColor(0x8f, 0x6a, 0xd8), RimWidth = 1.6f, Radius = -0.5f };

    /// <summary>
    /// By tier, as a fraction of the bar from its foot. From the first tier on they are 0.15 apart,
    /// which UpdateProgress relies on.
    /// </summary>
    static readonly float[] Marks = [0, 0.22f, 0.37f, 0.52f, 0.67f, 0.82f, 0.97f];

    readonly Node _paid = new("Paid");
    readonly (Panel Body, Panel Mark, Node Picture, Label Chips, Node Tick)[] _Select = new (Panel, Panel, Node, Label, Node)[UISpinWheel.CHIP_STEP_MAX];

    /// <summary>The packs of chips that stand for the tiers, 1 to 6.</summary>
    public static Sprite? Picture(int tier) => Resources.Sprite($"UI/large/chip_{tier switch { <= 1 => 1, 5 => 6, >= 6 => 7, _ => tier }}");

    /// <summary>How much of the bar is full: it goes from mark to mark, and to its end only with the last tier.</summary>
    public static float UpdateProgress(int pay)
    {
        if (pay >= Full)
            return 1;
        var tier = 0;
        // A sum equal to a rate stays in the stretch below and fills it: 300 stops at tier 1 and
        // gives 0.22 + 0.15 = 0.37, the mark of tier 2.
        while (pay > UISpinWheel.ACCPAY_RATE[tier + 1])
            tier++;
        var (from, to) = (UISpinWheel.ACCPAY_RATE[tier], UISpinWheel.ACCPAY_RATE[tier + 1]);
        // For 500 the tier is 2, between 300 and 700: 0.37 + 200 / 400 * 0.15 = 0.445. The cast
        // comes before the division, which would otherwise lose the fraction.
        return Marks[tier] + (float)(pay - from) / (to - from) * (tier == 0 ? Marks[1] : 0.15f);
    }

    protected override void Attached()
    {
        _paid.Add(new Panel(Paid));
        Node.Add(new Node("Way", Place.TopLeft(22, Top + Long)) { new Panel(Way), _paid });
        // Heights count from the top, so the mark is subtracted from 1: tier 1 lands at about 401
        // and tier 6 at about 21.
        for (var tier = 1; tier <= UISpinWheel.CHIP_STEP_MAX; tier++)
            Add(tier, Top + Long * (1 - Marks[tier]));
    }

    void Add(int tier, float y)
    {
        var (body, mark, chips) = (new Panel(There), new Panel(Ahead), new Label(Look.Outlined(25, 3, Look.Amount) with { AlignX = AlignX.Left }, Helper.ChipText(UISpinWheel.CHIP_RETURN[tier])));
        var picture = new Node("Picture", Place.Left(58, 58, 9, 2)) { new Picture(Picture(tier)) };
        var tick = new Node("Tick", Place.Right(24, 24, 14)) { new Panel(new Surface { Body = Look.Green, Rim = new SKColor(0xd8, 0xff, 0xd8), RimWidth = 1.6f, Radius = -0.5f }), new Node("Sign", Place.Inset(4, 4, 4, 4)) { new Picture(Resources.Icon("check")) } };
        _Select[tier - 1] = (body, mark, picture, chips, tick);
        Node.Add(new Node($"Tier{tier}", Place.TopLeft(210, 64, 36, y - 32))
        {
            body, picture,
            new Node("Chips", Place.TopLeft(120, 36, 76, 3)) { chips },
            new Node("Pay", Place.TopLeft(120, 22, 76, 37)) { new Label(Look.Text(15, 700, Look.Quieter) with { AlignX = AlignX.Left }, $"฿{UISpinWheel.ACCPAY_RATE[tier]:n0}") },
            tick,
        });
        Node.Add(new Node("Mark", Place.TopLeft(20, 20, 1, y - 10)) { mark });
    }

    public void Show()
    {
        var pay = Game.Me.AccumulatePay;
        // Small sums would give a negative height: for 1 baht, 0.0044 * 506 is about 2.2, less
        // than the 3 taken off.
        _paid.Place = Place.BottomBar(Math.Max(0, UpdateProgress(pay) * Long - 3), 3, 3);
        _paid.Active = pay > 0;
        for (var tier = 1; tier <= UISpinWheel.CHIP_STEP_MAX; tier++)
        {
            var (body, mark, picture, chips, tick) = _Select[tier - 1];
            var done = tier < UISpinWheel.ChipState;
            // The row follows ChipState, the mark only the money. With 700 paid and ChipState 2,
            // tier 1 is ticked, tier 2 is lit, and tier 3 has just its mark in gold.
            body.Material = tier == UISpinWheel.ChipState && UISpinWheel.Reached ? Here : There;
            mark.Material = pay >= UISpinWheel.ACCPAY_RATE[tier] ? Reached : Ahead;
            (tick.Active, picture.Opacity, chips.Colour) = (done, done ? 0.5f : 1, done ? new(0xb9, 0xa2, 0x5e) : Look.Amount);
        }
    }
}

/// <summary>The chips of a tier that the wheel multiplies, with their picture.</summary>
sealed class TierBonus : Component
{
    readonly Label _text = new(Look.Text(24, 800, Look.Amount));
    readonly Picture _picture = new();

    protected override void Attached()
    {
        // Read from the node, since the two windows give it different widths, 266 and 390.
        var wide = Node.Size.X;
        Node.Add(new Panel(Look.Well));
        Node.Add(new Node("Picture", Place.Bottom(156, 156, 0, 8)) { _picture });
        Node.Add(new Node("Sparkles") { new Sparkles(new(-0.32f * wide, 14, 24), new(0.31f * wide, -2, 20)) });
        Node.Add(new Node("Text", Place.TopBar(44, 12, 10)) { _text });
    }

    /// <param name="tier">Above the last one there is nothing more to reach.</param>
    public void Show(int tier)
    {
        // The small wheel passes ChipState as it is, so tier may be 7, past the array; AllDone is
        // true then and the array isn't read.
        _text.Text = UISpinWheel.AllDone ? LangDB._T("คุณอยู่ในระดับสูงสุดแล้ว") : string.Format(LangDB._T("ชิปโบนัสของคุณ {0}"), Helper.ChipText(UISpinWheel.CHIP_RETURN[Math.Max(0, tier)]));
        _picture.Sprite = WheelTiers.Picture(tier);
        // Tier 0 borrows the picture of tier 1, so only the dimming tells them apart.
        _picture.Node.Opacity = tier > 0 ? 1 : 0.45f;
    }
}
