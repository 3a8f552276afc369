using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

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

/// <summary>An offer to touch: its picture and name, the time it has left, and a dot while something free waits there.</summary>
public sealed class OfferButton : GlossyButton, IUpdate
{
    static readonly Surface Pill = new() { Body = new SKColor(0x0c, 0x05, 0x20, 204), Radius = -0.5f };

    readonly Node _picture = new("Picture"), _name = new("Text"), _pill = new("Time"), _dot = new("Dot", Place.At(1, 1, 18, 18, -11, -11)) { new Panel(Reminder.Red) };
    readonly Label _time;
    readonly Func<string?>? _left;
    readonly Func<bool>? _waits;
    readonly bool _large;
    long _seen = -1;

    /// <param name="large">186 x 198, otherwise 142 x 104.</param>
    /// <param name="left">Asked four times a second; null: there is no end, or it is far.</param>
    public OfferButton(Surface surface, Sprite? picture, string name, Action? clicked, bool large = false, Func<string?>? left = null, Func<bool>? waits = null) : base(surface, clicked)
    {
        (_large, _left, _waits) = (large, left, waits);
        _time = new(Look.Text(large ? 16 : 14.5f, 800, Look.Amount) with { EvenDigits = true });
        _picture.Add(new Picture(picture));
        _name.Add(new Label(Look.Outlined(large ? 23 : 17, large ? 5 : 4)));
        _name.Add(new DetectTextLang(name));
        _pill.Add(new Panel(Pill));
        _pill.Add(new Node("Text", Place.Inset(2, 0, 2, 0)) { _time });
        foreach (var part in new[] { _picture, _name, _pill, _dot })
            Face.Add(part);
        Enabled = clicked is not null;
        Arrange(false);
    }

    protected override void Shown()
    {
        _seen = -1;
        Update();
    }

    public void Update()
    {
        if ((long)(Clock.Now * 4) is var now && now == _seen)
            return;
        _seen = now;
        var time = _left?.Invoke();
        if (time is not null && time != _time.Text)
        {
            _time.Text = time;
            // long words shrink rather than reach the rim
            _pill.Width = MathF.Min(_time.TextWidth + (_large ? 26 : 22), (_large ? 186 : 142) - 12);
        }
        if (time is not null != _pill.Active)
            Arrange(time is not null);
        _dot.Active = _waits?.Invoke() == true;
    }

    /// <summary>The time takes its room from the picture.</summary>
    void Arrange(bool timed)
    {
        var size = (_large, timed) switch { (true, true) => 118, (true, _) => 128, (_, true) => 60, _ => 72 };
        _picture.Place = Place.Top(size, size, 0, _large ? 15 : timed ? 4 : 5);
        _name.Place = Place.BottomBar(_large ? 34 : 28, (_large, timed) switch { (true, true) => 32, (true, _) => 14, (_, true) => 21, _ => 4 }, 4);
        _pill.Place = _large ? Place.Bottom(_pill.Width, 23, 0, 9) : Place.Bottom(_pill.Width, 19, 0, 5);
        _pill.Active = timed;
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

/// <summary>The coloured ground of a tile that offers something: gold rim, rays, and light behind the thing on it.</summary>
/// <param name="light">How far down the middle of the light lies, as a part of the height.</param>
public sealed class WareGround(Gradient colour, float light = 0.47f, float radius = 22, bool glows = false) : Material
{
    public static readonly WareGround Red = new(Look.Ruby), Violet = new(Look.Amethyst), Blue = new(Look.Sapphire), Green = new(Look.Jade), Rose = new(Look.Rose), Gold = new(Look.Amber);

    public override float Margin => glows ? 26 : 20;

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        new Surface { Body = colour, Rim = Look.Gold, RimWidth = 3.5f, Radius = radius, Shadow = 5, Glow = glows ? Look.GoldLight : null }.Paint(canvas, box);
        var inner = SKRect.Inflate(box, -3.5f, -3.5f);
        var middle = new SKPoint(box.MidX, box.Top + box.Height * light);
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha(18) };
        using var inside = new SKRoundRect(inner, radius - 3);
        canvas.Save();
        canvas.ClipRoundRect(inside, antialias: true);
        Rays(canvas, paint, middle, 16, 0.16f, Math.Max(box.Width, box.Height));
        Spot(canvas, paint, middle, box.Width * 0.46f, box.Height * 0.42f, new(0xff, 0xf3, 0xc0), 0.5f);
        canvas.Restore();

        var band = new SKRect(box.Left + 10, box.Top + 8, box.Right - 10, box.Top + 8 + Math.Min(38, box.Height * 0.2f));
        using var shine = Look.Shine.WithOpacity(0.45f).Shader(band);
        paint.Shader = shine;
        paint.Color = SKColors.White;
        canvas.DrawRoundRect(band, band.Height / 2, band.Height / 2, paint);
    }

    /// <summary>Rays from a point, each so wide in radians.</summary>
    public static void Rays(SKCanvas canvas, SKPaint paint, SKPoint middle, int count, float width, float length)
    {
        using var rays = new SKPathBuilder();
        for (var i = 0; i < count; i++)
        {
            var angle = i * MathF.Tau / count + 0.1f;
            rays.MoveTo(middle);
            rays.LineTo(middle.X + length * MathF.Cos(angle), middle.Y + length * MathF.Sin(angle));
            rays.LineTo(middle.X + length * MathF.Cos(angle + width), middle.Y + length * MathF.Sin(angle + width));
            rays.Close();
        }
        using var path = rays.Detach();
        canvas.DrawPath(path, paint);
    }

    /// <summary>A soft light without an edge.</summary>
    public static void Spot(SKCanvas canvas, SKPaint paint, SKPoint middle, float width, float height, SKColor colour, float strength)
    {
        var colours = Array.ConvertAll([1, 0.72f, 0.36f, 0.12f, 0.03f, 0], (float part) => colour.WithAlpha((byte)(255 * strength * part)));
        using var light = SKShader.CreateRadialGradient(default, 1, colours, [0, 0.2f, 0.42f, 0.66f, 0.85f, 1], SKShaderTileMode.Clamp);
        paint.Shader = light;
        paint.Color = SKColors.White;
        canvas.Save();
        canvas.Translate(middle.X, middle.Y);
        canvas.Scale(width, height);
        canvas.DrawCircle(0, 0, 1, paint);
        canvas.Restore();
        paint.Shader = null;
    }
}
