using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;
using HarfBuzzSharp;
using SkiaSharp;

namespace Velmora.Engine;

// How a layout is made: spans of one look, runs of one font, glyphs, lines, and last the blobs to draw.
// Widths are in units of the style's size until the lines are known, so trying another size costs no new shaping.
partial class TextLayout
{
    /// <param name="X">From the left edge of its cluster.</param>
    readonly record struct Glyph(ushort Id, int Cluster, float X, float Y);

    /// <summary>Characters from Start to End that one font draws, and their glyphs in the order of drawing.</summary>
    readonly record struct Run(Face Face, TextSpan Span, bool RightToLeft, int Start, int End, int FirstGlyph, int GlyphEnd);

    /// <summary>What precedes it is an emoji, though it could be a plain sign: hearts, for one.</summary>
    const char EmojiSelector = '\uFE0F';

    [Flags] enum Mark : byte { None = 0, Cluster = 1, LineBreak = 2, Searched = 4 }

    // Scratch memory, guarded by Fonts.Gate.
    static readonly List<TextSpan> Spans = [];
    static readonly List<Run> Runs = [];
    static readonly List<Glyph> Glyphs = [];
    static readonly List<Line> Wrapped = [];
    static readonly List<Piece> Pieces = [];
    static readonly List<int> Places = [];
    static readonly List<ushort> Ids = [];
    static readonly List<SKPoint> Points = [];
    static readonly HarfBuzzSharp.Buffer Buffer = new();
    static readonly SKTextBlobBuilder Blobs = new();
    static float[] Edges = new float[256]; // left edge of each character
    static Mark[] Marks = new Mark[256];

    void Build(TextRoom room, bool rich, bool carets)
    {
        Spans.Clear();
        Runs.Clear();
        Glyphs.Clear();
        Pieces.Clear();
        var text = Text;
        if (rich)
            text = RichText.Read(Text, Style, Spans);
        else
            Spans.Add(new TextSpan(0, 1, Style.Weight, null));
        if (Edges.Length < text.Length + 2)
        {
            Edges = new float[text.Length * 2];
            Marks = new Mark[text.Length * 2];
        }
        Array.Clear(Marks, 0, text.Length + 2);
        Edges[0] = 0;

        Itemise(text);
        Size = Style.Size;
        if (!Wrap(text, room) && room.MinSize > 0)
            Shrink(text, room);
        if (room.Lines > 0 && Wrapped.Count > room.Lines)
            Shorten(text, room);
        Place(text);
        Collect(text);
        if (carets)
            _edges = Edges[..(text.Length + 1)];
    }

    /// <summary>Splits the text into runs and shapes them.</summary>
    void Itemise(string text)
    {
        var start = 0;
        Face? face = null;
        var rightToLeft = false;
        var span = 0;
        var set = Fonts.Get(Style.Face, Spans[0].Weight);
        for (var i = 0; i < text.Length;)
        {
            var valid = Rune.DecodeFromUtf16(text.AsSpan(i), out var rune, out var length) == System.Buffers.OperationStatus.Done;
            var newSpan = span + 1 < Spans.Count && Spans[span + 1].Start <= i;
            var next = face;
            var turn = rightToLeft;
            var kind = rune.Value < 128 ? UnicodeCategory.OtherLetter : Rune.GetUnicodeCategory(rune);
            if (!valid || rune.Value < ' ' || Rune.IsControl(rune))
                next = null;
            else if (face == null || newSpan || !Joins(rune, kind, face))
            {
                if (newSpan)
                    set = Fonts.Get(Style.Face, Spans[span + 1].Weight);
                next = set.For(rune.Value, asEmoji: i + length < text.Length && text[i + length] == EmojiSelector);
                turn = rune.Value is >= 0x590 and < 0x900 or >= 0xFB1D and < 0xFE00 or >= 0xFE70 and < 0xFF00;
            }
            if (next != face || newSpan || turn != rightToLeft)
            {
                Shape(text, start, i, start, face, Spans[span], rightToLeft);
                (start, face, rightToLeft) = (i, next, turn);
                if (newSpan)
                    span++;
            }
            i += length;
        }
        Shape(text, start, text.Length, start, face, Spans[span], rightToLeft);
    }

    /// <summary>Joiners, blanks and marks stay in the font of what precedes them; only the blanks of emojis are too wide.</summary>
    static bool Joins(Rune rune, UnicodeCategory kind, Face face) => kind == UnicodeCategory.Format || rune.Value == EmojiSelector
        || (rune.Value == ' ' && !face.Coloured || kind is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark or UnicodeCategory.EnclosingMark) && face.Has(rune.Value);

    /// <param name="at">The place of the first character in <see cref="Edges"/> and <see cref="Marks"/>.</param>
    void Shape(string text, int start, int end, int at, Face? face, TextSpan span, bool rightToLeft)
    {
        if (start == end)
            return;
        var shift = at - start;
        if (face == null) // no font has it: it takes no room
        {
            Edges.AsSpan(at + 1, end - start).Fill(Edges[at]);
            Marks.AsSpan(at, end - start).Fill(Mark.Cluster);
            return;
        }

        Buffer.ClearContents();
        Buffer.AddUtf16(text.AsSpan(), start, end - start);
        Buffer.Direction = rightToLeft ? Direction.RightToLeft : Direction.LeftToRight;
        Buffer.GuessSegmentProperties();
        face.Shape(Buffer);
        var infos = Buffer.GetGlyphInfoSpan();
        var positions = Buffer.GetGlyphPositionSpan();

        var (first, thicker) = (Glyphs.Count, face.Thicker(span.Weight));
        var pen = 0f;
        for (var i = 0; i < infos.Length; i++)
        {
            var cluster = (int)infos[i].Cluster;
            if (i == 0 || cluster != (int)infos[i - 1].Cluster)
                pen = 0;
            var advance = face.Scale(positions[i].XAdvance);
            var x = pen + face.Scale(positions[i].XOffset);
            if (Style.EvenDigits && char.IsAsciiDigit(text[cluster]))
            {
                x += (face.DigitWidth - advance) / 2;
                advance = face.DigitWidth;
            }
            // A mark stays over the middle of its letter, which has moved by half of it.
            x += advance > 0 ? thicker / 2 : -thicker / 2;
            if (advance > 0)
                advance += thicker;
            if (infos[i].Codepoint != 0)
                Glyphs.Add(new Glyph((ushort)infos[i].Codepoint, cluster + shift, x, -face.Scale(positions[i].YOffset)));
            pen += advance;
            Marks[cluster + shift] |= Mark.Cluster;
            Edges[cluster + shift + 1] = pen * span.Size; // a width for now
        }

        // Widths become edges. Characters that share a cluster share its width.
        var edge = Edges[at];
        for (int from = at, last = at + end - start, to; from < last; from = to)
        {
            var width = Edges[from + 1];
            for (to = from + 1; to < last && (Marks[to] & Mark.Cluster) == 0;)
                to++;
            for (var i = from + 1; i <= to; i++)
                Edges[i] = edge + width * (i - from) / (to - from);
            edge += width;
        }
        Runs.Add(new Run(face, span, rightToLeft, at, at + end - start, first, Glyphs.Count));
    }

    /// <summary>Finds the lines at the current size. False when something doesn't fit.</summary>
    bool Wrap(string text, TextRoom room)
    {
        Wrapped.Clear();
        var width = room.Width > 0 ? room.Width / Size + 0.001f : float.MaxValue;
        var fits = true;
        for (var start = 0; ;)
        {
            var end = text.IndexOf('\n', start);
            var more = end >= 0;
            if (!more)
                end = text.Length;
            for (int first = start, next; ; start = next)
            {
                next = Reach(text, start, end, width, first, ref fits);
                Wrapped.Add(new Line(start, next, false));
                if (next == end)
                    break;
            }
            if (!more)
                break;
            start = end + 1;
        }
        return fits && (room.Lines == 0 || Wrapped.Count <= room.Lines) && (room.Height == 0 || Heights() <= room.Height + 0.01f);
    }

    /// <summary>How far a line gets that begins at start.</summary>
    static int Reach(string text, int start, int end, float width, int paragraph, ref bool fits)
    {
        if (Edges[end] - Edges[start] <= width)
            return end;
        if ((Marks[paragraph] & Mark.Searched) == 0)
        {
            Marks[paragraph] |= Mark.Searched;
            TextBreaks.Lines(text[paragraph..end], Places);
            foreach (var place in Places)
                Marks[paragraph + place] |= Mark.LineBreak;
        }
        var word = start;
        var letter = start;
        var ink = Edges[start]; // blanks at the end may hang over
        for (var i = start + 1; i <= end; i++)
        {
            if (text[i - 1] != ' ')
                ink = Edges[i];
            if (ink - Edges[start] > width && letter > start)
                break;
            if (i == end)
                return end;
            if (!Splits(text, i))
                continue;
            letter = i;
            if ((Marks[i] & Mark.LineBreak) != 0)
                word = i;
        }
        if (word > start)
            return word;
        // nothing between two words: cut the word
        fits = false;
        return letter;
    }

    /// <summary>Whether a text may be cut here at all: not between a letter and its marks, nor after a vowel that is written first.</summary>
    static bool Splits(string text, int i) => (Marks[i] & Mark.Cluster) != 0 && text[i - 1] is not (>= 'เ' and <= 'ไ');

    /// <summary>Takes the largest whole size that fits, or the smallest one allowed.</summary>
    void Shrink(string text, TextRoom room)
    {
        var (low, high) = (room.MinSize, Style.Size);
        while (high - low > 1)
        {
            Size = MathF.Floor((low + high) / 2);
            if (Size <= low)
                break;
            if (Wrap(text, room))
                low = Size;
            else
                high = Size;
        }
        Size = low;
        Wrap(text, room);
    }

    void Shorten(string text, TextRoom room)
    {
        Shortened = true;
        Wrapped.RemoveRange(room.Lines, Wrapped.Count - room.Lines);
        var start = Wrapped[^1].Start;
        var end = text.IndexOf('\n', start);
        if (end < 0)
            end = text.Length;

        var span = Spans.FindLast(span => span.Start <= start);
        Edges[text.Length + 1] = Edges[text.Length];
        Shape("…", 0, 1, text.Length, Fonts.Get(Style.Face, span.Weight).For('…'), span, false);
        var width = room.Width > 0 ? room.Width / Size - (Edges[text.Length + 1] - Edges[text.Length]) : float.MaxValue;
        while (end > start && (Edges[end] - Edges[start] > width || text[end - 1] == ' ' || end < text.Length && !Splits(text, end)))
            end--;
        Wrapped[^1] = new Line(start, end, true);
    }

    /// <summary>Height of all lines together.</summary>
    float Heights()
    {
        var height = 0f;
        foreach (var line in Wrapped)
            height += Largest(line) * Size * Style.LineHeight;
        return height;
    }

    static float Largest(Line line)
    {
        var largest = 0f;
        for (var i = 0; i < Spans.Count; i++)
            if (Spans[i].Start <= line.Start || Spans[i].Start < line.End)
                if (i + 1 == Spans.Count || Spans[i + 1].Start > line.Start)
                    largest = Math.Max(largest, Spans[i].Size);
        return largest;
    }

    /// <summary>Puts the lines where the alignment wants them.</summary>
    void Place(string text)
    {
        Height = Heights();
        var top = Style.AlignY switch { AlignY.Top => 0, AlignY.Bottom => -Height, _ => -Height / 2 };
        _lines = new Line[Wrapped.Count];
        for (var i = 0; i < _lines.Length; i++)
        {
            var line = Wrapped[i];
            var end = line.End;
            if (end < text.Length && text[end] != '\n') // blanks where a line wraps don't count
                while (end > line.Start && text[end - 1] == ' ')
                    end--;
            var width = Edges[end] - Edges[line.Start];
            if (line.Shortened)
                width += Edges[text.Length + 1] - Edges[text.Length];
            width *= Size;
            Width = Math.Max(Width, width);
            var height = Largest(line) * Size * Style.LineHeight;
            var x = Style.AlignX switch { AlignX.Left => 0, AlignX.Right => -width, _ => -width / 2 };
            _lines[i] = line with { X = x, Top = top, Height = height };
            top += height;
        }
    }

    /// <summary>Gathers the glyphs of each line into blobs, one for each colour.</summary>
    void Collect(string text)
    {
        var capHeight = Fonts.Get(Style.Face, Style.Weight).CapHeight;
        var ink = SKRect.Empty;
        var (run, thickest) = (0, 0f);
        foreach (var line in _lines)
        {
            // Half of a capital's height stands in the middle of the line, whatever the fonts say about themselves.
            var baseline = line.Top + line.Height / 2 + capHeight * line.Height / Style.LineHeight / 2;
            Piece? open = null;
            while (run < Runs.Count && Runs[run].End <= line.Start)
                run++;
            for (var i = run; i < Runs.Count && Runs[i].Start < line.End; i++)
                Add(Runs[i], Math.Max(Runs[i].Start, line.Start), Math.Min(Runs[i].End, line.End), line.X - Edges[line.Start] * Size);
            if (line.Shortened && Runs.Count > 0)
                Add(Runs[^1], text.Length, text.Length + 1, line.X + (Edges[line.End] - Edges[line.Start] - Edges[text.Length]) * Size);
            Close();

            void Add(Run part, int start, int end, float left)
            {
                var size = part.Span.Size * Size;
                var look = new Piece(null!, baseline, part.Span.Colour, part.Face.Coloured, part.Face.Thicker(part.Span.Weight) * size);
                thickest = MathF.Max(thickest, look.Thicker);
                if (open != look)
                    Close();
                open = look;
                Ids.Clear();
                Points.Clear();
                for (var i = part.FirstGlyph; i < part.GlyphEnd; i++)
                {
                    var glyph = Glyphs[i];
                    if (glyph.Cluster < start || glyph.Cluster >= end)
                        continue;
                    var edge = Edges[glyph.Cluster];
                    if (part.RightToLeft)
                    {
                        var next = glyph.Cluster + 1;
                        while (next < end && (Marks[next] & Mark.Cluster) == 0)
                            next++;
                        edge = Edges[start] + Edges[end] - Edges[next];
                    }
                    var point = new SKPoint(left + edge * Size + glyph.X * size, glyph.Y * size);
                    Ids.Add(glyph.Id);
                    Points.Add(point);
                    var box = part.Face.Ink(glyph.Id);
                    if (box.Width <= 0)
                        continue;
                    box = new SKRect(point.X + box.Left * size, baseline + point.Y + box.Top * size, point.X + box.Right * size, baseline + point.Y + box.Bottom * size);
                    ink = ink.IsEmpty ? box : SKRect.Union(ink, box);
                }
                if (Ids.Count == 0)
                    return;
                part.Face.Font.Size = size;
                Blobs.AddPositionedRun(CollectionsMarshal.AsSpan(Ids), part.Face.Font, CollectionsMarshal.AsSpan(Points));
            }

            void Close()
            {
                if (open is { } piece && Blobs.Build() is { } blob)
                    Pieces.Add(piece with { Blob = blob });
                open = null;
            }
        }
        _pieces = [.. Pieces];
        if (!ink.IsEmpty)
            ink.Inflate((Style.Outline + thickest) / 2 + 1, (Style.Outline + thickest) / 2 + 1); // and what smoothing adds at the edges
        Ink = ink;
        if (Style.Gradient is { } colours) // from the highest Thai mark to the depth of a g
            _gradient = SKShader.CreateLinearGradient(new SKPoint(0, -Size), new SKPoint(0, Size / 4), colours, Style.GradientStops, SKShaderTileMode.Clamp);
    }
}
