using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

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

/// <summary>A soft light without an edge, for a panel that lies under a thing.</summary>
/// <param name="y">How far down its middle lies, as a part of the height.</param>
public sealed class SoftLight(SKColor colour, float strength, float y = 0.5f) : Material
{
    public override void Paint(SKCanvas canvas, SKRect box)
    {
        using var paint = new SKPaint { IsAntialias = true };
        canvas.Save();
        canvas.ClipRect(box);
        WareGround.Spot(canvas, paint, new(box.MidX, box.Top + box.Height * y), box.Width / 2, box.Height * Math.Min(y, 1 - y), colour, strength);
        canvas.Restore();
    }
}

/// <summary>The small green button of something that is for sale: a store's price alone, or an amount of chips or gold.</summary>
public sealed class PriceButton : GlossyButton
{
    readonly Pair _pair;

    public PriceButton(Action? clicked = null, float size = 24)
        : base(Look.Button(Look.Green), clicked)
    {
        _pair = new(Look.ButtonText(size), size * 1.25f);
        Face.Add(new Node("Price", Place.Centre(10, size * 1.4f)) { _pair });
    }

    public Label Text => _pair.Text;

    public void Show(string price, Sprite? icon = null)
    {
        Text.Text = price;
        _pair.Icon = icon;
    }
}

/// <summary>An icon and a text that stand in the middle together, whatever the text is.</summary>
public sealed class Pair : Component, ILateUpdate
{
    readonly Picture _icon;
    readonly Node _iconNode, _textNode = new("Text");
    readonly float _gap;
    (string Text, Sprite? Icon, float Room) _seen;

    public Pair(TextStyle style, float size, Sprite? icon = null, float gap = 6)
    {
        Text = new(style);
        _icon = new(icon);
        _iconNode = new("Icon", Place.Left(size, size)) { _icon };
        _gap = gap;
    }

    public Label Text { get; }

    public Sprite? Icon { get => _icon.Sprite; set => _icon.Sprite = value; }

    /// <summary>For white signs.</summary>
    public SKColor Tint { set => _icon.Tint = value; }

    protected override void Attached()
    {
        Node.Add(_iconNode);
        _textNode.Add(Text);
        Node.Add(_textNode);
    }

    protected override void Shown() => LateUpdate();

    public void LateUpdate()
    {
        var widest = Node.Parent!.Size.X - 16;
        if (_seen == (Text.Text, Icon, widest))
            return;
        _seen = (Text.Text, Icon, widest);
        _iconNode.Active = Icon is not null;
        var room = Icon is null ? 0 : _iconNode.Size.X + (Text.Text.Length > 0 ? _gap : 0);
        _textNode.Place = Place.Inset(room, 0, 0, 0);
        // Measured with all the room there is, so that it shrinks only where it must.
        Node.Resize(new(widest, Node.Size.Y));
        Node.Resize(new(room + Text.TextWidth + 2, Node.Size.Y));
    }
}
