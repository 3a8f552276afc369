using System.Numerics;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The frame of a pop-up: gold rim, violet body, the title on a red plaque, the round cross in the corner.</summary>
public sealed class WindowFrame : Component
{
    public static readonly Material Plaque = new PlaqueMaterial();

    /// <summary>The plaque alone, for a title that stands on no window.</summary>
    public static readonly Material Sign = new PlaqueMaterial(ribbon: false);

    readonly string _title;
    readonly Action? _close;
    readonly float _titleWidth;

    /// <param name="close">What the cross does; there is none without it.</param>
    /// <param name="closes">The cross closes the window that this is a part of.</param>
    public WindowFrame(string title = "", Action? close = null, float titleWidth = 300, bool closes = false)
    {
        (_title, _close, _titleWidth) = (title, closes ? () => Popups.Here?.Close(Node) : close, titleWidth);
        Title = new(Look.Title, title);
    }

    public Label Title { get; }

    /// <summary>What lies on the window's body, behind the plaque.</summary>
    public Node? Ground { get; init; }

    protected override void Attached()
    {
        Node.Add(new Panel(Look.Window));
        Node.Add(new Block());   // a touch on the free surface is none beside the window
        if (Ground is not null)
            Node.Add(Ground);
        if (_title.Length > 0)
            Node.Add(new Node("Plaque", Place.Top(_titleWidth + 68, 70, y: -34)) { new Panel(Plaque), new Node("Title", Place.Inset(40, 2, 40, 4)) { Title, new Word(_title) } });
        if (_close is not null)
            Node.Add(new Node("Close", Place.At(1, 1, 54, 54, -12, -12)) { new CloseButton(_close) });
    }

    /// <summary>For a window that comes in a way of its own.</summary>
    public bool Still { get; init; }

    /// <summary>The entrance: grows into place with a small overshoot.</summary>
    protected override void Shown()
    {
        if (Still)
            return;
        Node.Scale = new Vector2(0.85f);
        Node.ScaleTo(1, 0.25f).With(Eases.OutBack);
    }

    /// <summary>Makes a window as large as the text in it, which keeps its distances from the rims.</summary>
    /// <param name="around">What the window is wider and higher than the text's place.</param>
    public static void Fit(Node window, Label text, Vector2 around, float narrowest, float widest = 680, float highest = 392)
    {
        // Lines keep the length that they have in the widest window.
        using var layout = new TextLayout(text.Text, text.Style, new(Width: widest - around.X), text.Rich);
        window.Resize(new(MathF.Ceiling(Math.Clamp(layout.Width + 2 + around.X, narrowest, widest)), MathF.Ceiling(MathF.Min(MathF.Max(layout.Height, 56) + 2 + around.Y, highest))));
    }

    sealed class PlaqueMaterial(bool ribbon = true) : Material
    {
        public override float Margin => 14;

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            var half = (box.Width - 68) / 2;
            canvas.Save();
            canvas.Translate(box.MidX, box.MidY);
            using var ends = SKPath.ParseSvgPathData(FormattableString.Invariant(
                $"M{-half - 34},-20 L{-half + 10},-20 L{-half + 10},30 L{-half - 34},30 L{-half - 18},5z M{half + 34},-20 L{half - 10},-20 L{half - 10},30 L{half + 34},30 L{half + 18},5z"));
            using var front = SKPath.ParseSvgPathData(FormattableString.Invariant(
                $"M{-half},-32 H{half} L{half + 12},0 L{half},32 H{-half} L{-half - 12},0z"));
            using var band = SKPath.ParseSvgPathData(FormattableString.Invariant(
                $"M{-half + 6},-27 H{half - 6} L{half + 1},-5 H{-half - 1}z"));
            using var paint = new SKPaint { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
            using var gold = Look.Gold.Shader(new(-half, -32, half, 32));
            using var red = Look.Plaque.Shader(new(-half, -32, half, 32));
            using var shine = Look.Shine.WithOpacity(0.6f).Shader(new(-half, -27, half, -5));

            using (var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5))
            {
                paint.MaskFilter = blur;
                paint.Color = new(0, 0, 0, 140);
                canvas.Translate(0, 5);
                canvas.DrawPath(front, paint);
                canvas.Translate(0, -5);
                paint.MaskFilter = null;
            }
            paint.Color = new(0x7d, 0x10, 0x18);
            if (ribbon)
            {
                canvas.DrawPath(ends, paint);
                Rim(3, ends);
            }
            paint.Shader = red;
            canvas.DrawPath(front, paint);
            Rim(4.5f, front);
            paint.Shader = shine;
            canvas.DrawPath(band, paint);
            paint.Shader = null;
            if (ribbon)
                Lotus(canvas, paint);
            canvas.Restore();

            void Rim(float width, SKPath path)
            {
                (paint.Style, paint.StrokeWidth, paint.Shader) = (SKPaintStyle.Stroke, width, gold);
                canvas.DrawPath(path, paint);
                (paint.Style, paint.Shader) = (SKPaintStyle.Fill, null);
            }
        }

        /// <summary>The small golden flower that crowns every window.</summary>
        static void Lotus(SKCanvas canvas, SKPaint paint)
        {
            using var gold = Look.Gold.Shader(new(-20, -32, 20, 0));
            canvas.Translate(0, -28);
            canvas.Scale(0.6f);
            foreach (var (turn, height, width) in new (float, float, float)[] { (-78, 24, 7), (78, 24, 7), (-48, 27, 8), (48, 27, 8), (-23, 29, 8.5f), (23, 29, 8.5f), (0, 32, 9) })
            {
                using var petal = SKPath.ParseSvgPathData(FormattableString.Invariant(
                    $"M0,0 C{-width},{-height * 0.3f} {-width * 0.9f},{-height * 0.72f} 0,{-height} C{width * 0.9f},{-height * 0.72f} {width},{-height * 0.3f} 0,0z"));
                canvas.Save();
                canvas.RotateDegrees(turn);
                (paint.Style, paint.Shader) = (SKPaintStyle.Fill, gold);
                canvas.DrawPath(petal, paint);
                (paint.Style, paint.Shader, paint.Color, paint.StrokeWidth) = (SKPaintStyle.Stroke, null, new(0x6b, 0x35, 0x06), 1.4f);
                canvas.DrawPath(petal, paint);
                canvas.Restore();
            }
        }
    }
}

/// <summary>The red count on the corner of a button; nothing at zero.</summary>
public sealed class Badge : Component
{
    static readonly Surface Red = new() { Body = Look.Red, Rim = SKColors.White, RimWidth = 1.6f, Radius = -0.5f, Shadow = 2, ShadowDown = 2 };

    readonly Label _label = new(Look.Text(14, 800)) { BestFit = false };
    int _count;

    public int Count
    {
        get => _count;
        set
        {
            _count = value;
            _label.Text = value > 99 ? "99+" : value.ToString();
            if (Gone)
                return;
            Node.Active = value > 0;
            Node.Resize(new(MathF.Max(Node.Size.Y, _label.TextWidth + 14), Node.Size.Y));
        }
    }

    protected override void Attached()
    {
        Node.Add(new Panel(Red));
        Node.Add(new Node("Text", Place.Inset(0, 0, 0, 1)) { _label });
        Node.Active = _count > 0;
    }

    /// <summary>In the upper right corner of whatever it is put on.</summary>
    public static Place Corner => Place.At(1, 1, 26, 24, -4, -3);
}

/// <summary>The red sign on what still waits for the player.</summary>
public sealed class Reminder : Component
{
    public static readonly Surface Red = new() { Body = Look.Red, Rim = SKColors.White, RimWidth = 1.6f, Radius = -0.5f };

    protected override void Attached()
    {
        Node.Add(new Panel(Red));
        Node.Add(new Label(Look.Text(15, 800), "!"));
    }
}
