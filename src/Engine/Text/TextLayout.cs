using SkiaSharp;

namespace Velmora.Engine;

/// <summary>
/// A text that has been shaped, wrapped and measured once, and is then drawn as often as needed.
/// All places are relative to the point that the text is aligned to, y downwards.
/// </summary>
public sealed partial class TextLayout : IDisposable
{
    /// <summary>The text as it was given, tags included.</summary>
    public string Text { get; }
    public TextStyle Style { get; }
    /// <summary>The font size that was used: that of the style, or smaller where the room asked for it.</summary>
    public float Size { get; private set; }
    /// <summary>Width of the widest line.</summary>
    public float Width { get; private set; }
    public float Height { get; private set; }
    public int Lines => _lines.Length;
    /// <summary>True when "…" stands for the rest of the text.</summary>
    public bool Shortened { get; private set; }
    /// <summary>Everything that is drawn lies in here: letters, marks and outline. Clip to this, not to the height.</summary>
    public SKRect Ink { get; private set; }

    /// <summary>Nobody reads more at once, and a text from outside that is far longer must not hold up the game.</summary>
    const int Longest = 4000;

    readonly record struct Line(int Start, int End, bool Shortened, float X = 0, float Top = 0, float Height = 0);
    /// <param name="Thicker">By so much each stroke of its letters is drawn thicker than the font has it.</param>
    readonly record struct Piece(SKTextBlob Blob, float Baseline, SKColor? Colour, bool Coloured, float Thicker);

    Line[] _lines = [];
    Piece[] _pieces = [];
    float[]? _edges;
    SKShader? _gradient;

    /// <param name="rich">Reads tags. Only for our own texts: what a player typed is drawn as it stands.</param>
    /// <param name="carets">Keeps what <see cref="Caret"/> and <see cref="IndexAt"/> need; for plain texts.</param>
    public TextLayout(string text, TextStyle style, TextRoom room = default, bool rich = false, bool carets = false)
    {
        Text = carets || text.Length <= Longest ? text : text[..Math.Min(TextBreaks.ClusterEnd(text, Longest), Longest + 20)] + "…";
        Style = style;
        lock (Fonts.Gate)
            Build(room, rich, carets);
    }

    /// <param name="colour">Replaces the colour of the style; colours from tags stay.</param>
    public void Draw(SKCanvas canvas, float x, float y, float opacity = 1, SKColor? colour = null)
    {
        if (_pieces.Length == 0 || opacity <= 0)
            return;
        var fill = _fill ??= new SKPaint { IsAntialias = true };
        var depth = canvas.Save();
        canvas.Translate(x, y);
        if (Style.Outline > 0)
        {
            if (opacity < 1) // as one picture, or the outline would show through the letters
            {
                fill.Color = SKColors.White.WithAlpha((byte)(opacity * 255 + 0.5f));
                canvas.SaveLayer(Ink, fill);
                opacity = 1;
            }
            var stroke = _stroke ??= new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeJoin = SKStrokeJoin.Round };
            stroke.Color = Style.OutlineColour;
            foreach (var piece in _pieces)
                if (!piece.Coloured)
                {
                    stroke.StrokeWidth = Style.Outline + piece.Thicker;
                    canvas.DrawText(piece.Blob, 0, piece.Baseline, stroke);
                }
        }
        var plain = colour ?? Style.Colour;
        foreach (var piece in _pieces)
        {
            var own = piece.Colour ?? plain;
            fill.Color = own.WithAlpha((byte)(own.Alpha * opacity + 0.5f));
            (fill.Style, fill.StrokeWidth) = (piece.Thicker > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill, piece.Thicker);
            if (_gradient == null || piece.Colour != null || colour != null)
            {
                canvas.DrawText(piece.Blob, 0, piece.Baseline, fill);
                continue;
            }
            fill.Shader = _gradient; // runs over one line, so it moves with it
            canvas.Translate(0, piece.Baseline);
            canvas.DrawText(piece.Blob, 0, 0, fill);
            canvas.Translate(0, -piece.Baseline);
            fill.Shader = null;
        }
        fill.Style = SKPaintStyle.Fill;
        canvas.RestoreToCount(depth);
    }

    /// <summary>Draws the text where the style's alignment puts it in a box.</summary>
    public void Draw(SKCanvas canvas, SKRect box, float opacity = 1, SKColor? colour = null)
    {
        var start = Start(box);
        Draw(canvas, start.X, start.Y, opacity, colour);
    }

    /// <summary>The point in a box that the text is aligned to.</summary>
    public SKPoint Start(SKRect box) => new(
        Style.AlignX switch { AlignX.Left => box.Left, AlignX.Right => box.Right, _ => box.MidX },
        Style.AlignY switch { AlignY.Top => box.Top, AlignY.Bottom => box.Bottom, _ => box.MidY });

    /// <summary>The line on which the caret stands that is before the character at an index.</summary>
    public int LineOf(int index)
    {
        var line = _lines.Length - 1;
        while (line > 0 && _lines[line].Start > index)
            line--;
        return line;
    }

    /// <summary>The characters of a line, counted without tags.</summary>
    public (int Start, int End) LineRange(int line) => (_lines[line].Start, _lines[line].End);

    /// <summary>Where the caret stands before the character at an index: a box without width, as high as its line.</summary>
    public SKRect Caret(int index) => Box(LineOf(index), index, index);

    /// <summary>The part of a line between two indexes, as high as the line.</summary>
    public SKRect Box(int line, int start, int end)
    {
        var edges = _edges ?? throw new InvalidOperationException("The layout was made without carets.");
        var (first, last, _, x, top, height) = _lines[line];
        x -= edges[first] * Size;
        return new SKRect(x + edges[Math.Min(start, last)] * Size, top, x + edges[Math.Min(end, last)] * Size, top + height);
    }

    /// <summary>The place between two characters that is nearest to a point; never inside a cluster of letter and marks.</summary>
    public int IndexAt(float x, float y)
    {
        var row = 0;
        while (row < _lines.Length - 1 && y >= _lines[row + 1].Top)
            row++;
        var (start, end) = LineRange(row);
        var best = start;
        for (var index = start; index < end;)
        {
            index = TextBreaks.ClusterEnd(Text.AsSpan(0, end), index);
            if (index == end && row + 1 < _lines.Length && _lines[row + 1].Start == end)
                break; // where a line wraps, the caret belongs to the next one
            if (Math.Abs(Caret(index).Left - x) <= Math.Abs(Caret(best).Left - x))
                best = index;
        }
        return best;
    }

    public void Dispose()
    {
        foreach (var piece in _pieces)
            piece.Blob.Dispose();
        _pieces = [];
        _gradient?.Dispose();
        _gradient = null;
    }

    [ThreadStatic] static SKPaint? _fill;
    [ThreadStatic] static SKPaint? _stroke;
}
