/*
 * Lays out a few lines of text with a time below and draws a speech bubble around them. Say places
 * the lines from the top down, remembers the widest one and the height so far, and at the end
 * resizes the node to fit; the panel behind them is painted by a BubbleShape. The shapes are
 * static and shared between bubbles, which works because painting changes nothing in them. Say
 * only adds nodes and clears none, so it is called once for each bubble, when that already sits in
 * a node.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A line of what a bubble says. Only texts of the house may be rich.</summary>
readonly record struct BubbleLine(string Text, bool Large = false, string? Icon = null, bool Rich = false);

/// <summary>What somebody says, with the time below. It is as wide as its words, up to a limit, and gives its node its size.</summary>
/// <param name="own">The player's own words: green, with the tail at the right.</param>
sealed class Bubble(float widest, bool own = false) : Component
{
    /// <summary>
    /// Below is what the height needs besides the rows: 9 above them, then the time, which is 20
    /// high and stands 6 above the lower edge, and 5 between.
    /// </summary>
    public const float LINEHIGHT = 26, Below = 40;

    const float Side = 15, Top = 9, TimeSize = 13;

    static readonly BubbleShape Own = new(new(0x2f, 0xb4, 0x57, 115), true), Other = new(new(0xc2, 0xa8, 0xff, 41), false);
    public static readonly BubbleShape Read = new(new(0xc2, 0xa8, 0xff, 26), false), Unread = new(new(0xc2, 0xa8, 0xff, 77), false);

    readonly Panel _panel = new(own ? Own : Other);

    protected override void Attached() => Node.Add(_panel);

    public void Say(IEnumerable<BubbleLine> lines, string time, SKColor? colour = null, BubbleShape? shape = null)
    {
        // Without a shape the one chosen by the constructor stays and the time stands at the
        // right; with one, the time goes to the left.
        if (shape is not null)
            _panel.Material = shape;
        var room = widest - 2 * Side;
        var (longest, top) = (0f, Top);
        foreach (var line in lines)
        {
            var size = line.Large ? 22 : 18;
            var left = line.Icon is null ? 0 : 28;
            // LineHeight is a factor of the letter size: 26 / 22 and 26 / 18 both make rows of 26,
            // so the height can be counted in rows.
            var style = Look.Text(size, line.Large ? 800 : 600, colour) with { AlignX = AlignX.Left, LineHeight = LINEHIGHT / size };
            if (shape == Unread)
                style = style with { Outline = 2.6f, OutlineColour = new(0x2a, 0x14, 0x58, 178) };
            var label = new Label(style, line.Text) { Wraps = true, BestFit = false, Rich = line.Rich };
            LangDB.Setup(label);
            var text = new Node("Text", Place.TopLeft(room - left, LINEHIGHT, Side + left, top)) { label };
            Node.Add(text);
            // The label wraps at the width its node was given, so text that needs three rows makes
            // this 78 high and pushes the next line down by as much.
            text.Height = LINEHIGHT * label.Lines;
            if (line.Icon is not null)
                Node.Add(new Node("Icon", Place.TopLeft(24, 24, Side, top + 1)) { new Picture(Resources.Sprite(line.Icon)) });
            longest = MathF.Max(longest, left + label.TextWidth);
            top += text.Size.Y;
        }
        var when = new Label(Look.Text(TimeSize, 600, own ? new(0xc9, 0xf5, 0xd2) : shape == Unread ? SKColors.White : new(0xb8, 0xa8, 0xe0)) with
        {
            AlignX = shape is null ? AlignX.Right : AlignX.Left,
        }, time) { BestFit = false };
        Node.Add(new Node("Time", Place.BottomBar(20, 6, Side)) { when });
        // With a limit of 340, a longest row of 100.4 and a time 40 wide, the width is 101 + 30 =
        // 131. One row leaves top at 35, so the height is 35 - 9 + 40 = 66.
        Node.Resize(new(MathF.Min(widest, MathF.Ceiling(MathF.Max(longest, when.TextWidth + 30)) + 2 * Side), top - Top + Below));
    }
}

sealed class BubbleShape(SKColor colour, bool right) : Material
{
    /// <summary>
    /// The tail reaches 12 beyond the box and half the outline adds 0.7, so 14 holds both. A longer
    /// tail needs more here.
    /// </summary>
    public override float Margin => 14;

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        const float r = 16, tail = 12;
        using var shape = new SKPathBuilder();
        shape.MoveTo(box.Left + r, box.Top);
        shape.LineTo(box.Right - r, box.Top);
        shape.ArcTo(new SKPoint(r, r), 0, SKPathArcSize.Small, SKPathDirection.Clockwise, new SKPoint(box.Right, box.Top + r));
        if (right)
        {
            // The path runs clockwise, so at the right the tail's tip comes first and its foot, 28
            // below the top, second.
            shape.LineTo(box.Right + tail, box.Top + r - 5);
            shape.LineTo(box.Right, box.Top + r + 12);
        }
        shape.LineTo(box.Right, box.Bottom - r);
        shape.ArcTo(new SKPoint(r, r), 0, SKPathArcSize.Small, SKPathDirection.Clockwise, new SKPoint(box.Right - r, box.Bottom));
        shape.LineTo(box.Left + r, box.Bottom);
        shape.ArcTo(new SKPoint(r, r), 0, SKPathArcSize.Small, SKPathDirection.Clockwise, new SKPoint(box.Left, box.Bottom - r));
        if (!right)
        {
            // Here the path goes upwards, so the same two points come in reverse order; otherwise
            // the outline would cross itself.
            shape.LineTo(box.Left, box.Top + r + 12);
            shape.LineTo(box.Left - tail, box.Top + r - 5);
        }
        shape.LineTo(box.Left, box.Top + r);
        shape.ArcTo(new SKPoint(r, r), 0, SKPathArcSize.Small, SKPathDirection.Clockwise, new SKPoint(box.Left + r, box.Top));
        shape.Close();
        using var path = shape.Detach();
        using var paint = new SKPaint { IsAntialias = true, Color = colour };
        // Filled first and outlined after, or the filling would cover the inner half of the line.
        canvas.DrawPath(path, paint);
        (paint.Style, paint.StrokeWidth, paint.StrokeJoin, paint.Color) = (SKPaintStyle.Stroke, 1.4f, SKStrokeJoin.Round, new(0xc9, 0xb2, 0xff, 102));
        canvas.DrawPath(path, paint);
    }
}
