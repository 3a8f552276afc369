using System.Numerics;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Rays and a soft light on a window's body, behind what it is about. They end at the rim: for <see cref="WindowFrame.Ground"/>.</summary>
/// <param name="width">Of the light, from its middle; <paramref name="x"/> and <paramref name="y"/> lead there from that of the window, y upwards.</param>
public sealed class WindowLight(SKColor colour, float width, float height, float x = 0, float y = 0, float strength = 0.5f, int rays = 22, float rayStrength = 0.07f) : Material
{
    static readonly SKColor Ray = new(0xff, 0xf0, 0xd0);

    public Node Make() => new("Light", Place.Inset(6, 6, 6, 6)) { new Panel(this) };

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        using var inside = new SKRoundRect(box, 28);
        using var paint = new SKPaint { IsAntialias = true };
        var middle = new SKPoint(box.MidX + x, box.MidY - y);
        canvas.Save();
        canvas.ClipRoundRect(inside, antialias: true);
        WareGround.Spot(canvas, paint, middle, width, height, colour, strength);
        paint.Color = Ray.WithAlpha((byte)(255 * rayStrength));
        WareGround.Rays(canvas, paint, middle, rays, 0.13f, box.Width + box.Height);
        canvas.Restore();
    }
}

/// <summary>A tall tile with one thing to have: what it is, its picture, and the button.</summary>
/// <param name="picture">One of "UI/large/".</param>
/// <param name="foot">How far its feet stand above the tile's lower edge.</param>
public sealed class OfferTile(WareGround ground, string picture, float size, GlossyButton button, float foot = 108) : Component
{
    public Label Title { get; } = new(Look.Outlined(31, 6));

    /// <summary>Everything but the button.</summary>
    public Node What { get; } = new("What");

    protected override void Attached()
    {
        What.Add(new Panel(ground));
        // The picture's feet stand 18 of its 240 units above its lower edge.
        What.Add(new Node("Picture", Place.Bottom(size, size, 0, foot - size * 18 / 240)) { new Picture(Resources.Sprite("UI/large/" + picture)) });
        What.Add(new Node("Sparkles") { new Sparkles(new(-0.36f * Node.Size.X, 0.14f * Node.Size.Y, 24), new(0.37f * Node.Size.X, 0.06f * Node.Size.Y, 18)) });
        What.Add(new Node("Title", Place.TopBar(48, 20, 14)) { Title });
        Node.Add(What);
        Node.Add(new Node("Button", Place.Bottom(MathF.Min(226, Node.Size.X - 42), 62, 0, 20)) { button });
    }
}

/// <summary>The VIP points that come with a purchase.</summary>
public sealed class VipPoints(TextStyle style, float size) : Component
{
    readonly Pair _pair = new(style, size, Resources.Sprite("UI/Item/Other/vip"), 4) { Text = { Rich = true } };

    public string Text { get => _pair.Text.Text; set => _pair.Text.Text = value; }

    protected override void Attached() => Node.Add(new Node("Points", Place.Centre(10, size)) { _pair });
}

/// <summary>The star-edged seal of a bonus: "x2".</summary>
public sealed class Seal : Component
{
    readonly Label _text = new(Look.Text(25, 800));

    public string Text { get => _text.Text; set => _text.Text = value; }

    protected override void Attached()
    {
        Node.Add(new Picture(Resources.Sprite("UI/shop/seal")));
        Node.Add(new Node("Text", Place.Inset(12, 0, 12, 1)) { _text });
    }

    /// <summary>It stamps itself on.</summary>
    protected override void Shown()
    {
        Node.Scale = new(1.6f);
        Node.ScaleTo(1, 0.35f).With(Eases.OutBack).After(0.15f);
    }
}

/// <summary>Writes the time until something ends. In the last five seconds it is red, and what this lies on beats.</summary>
public sealed class Countdown(Label label, Func<float> left, Func<float, string> write) : Component, IUpdate
{
    static readonly SKColor Red = new(0xff, 0x6b, 0x5e);

    readonly SKColor _colour = label.Colour;
    int _second = -1;

    protected override void Shown()
    {
        _second = -1;
        Update();
    }

    public void Update()
    {
        var now = left();
        if ((int)now is var second && second == _second)
            return;
        _second = second;
        label.Text = write(now);
        label.Colour = now is > 0 and < 5 ? Red : _colour;
        if (label.Colour != Red)
            return;
        Node.Scale = new Vector2(1.08f);
        Node.ScaleTo(1, 0.5f);
    }
}
