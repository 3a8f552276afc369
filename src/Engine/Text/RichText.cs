/*
 * Turns marked-up text into plain text and a list of spans with the look of each stretch. Read
 * walks through the text and hands what stands between angle brackets to Apply, which either
 * changes the look through Set or refuses, and then the bracket stays as text. A stack remembers
 * the look around each open tag, so that closing it brings that look back. Starts count 16-bit
 * units of the returned text, not of the input.
 */
using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Velmora.Engine;

/// <summary>A stretch of text in one look. It reaches to the start of the next.</summary>
/// <param name="Size">In units of the style's size.</param>
/// <param name="Colour">Null is the colour of the style.</param>
readonly record struct TextSpan(int Start, float Size, int Weight, SKColor? Colour);

/// <summary>Reads the tags size, color and b, nested as the author likes. Anything else in angle brackets is text.</summary>
static class RichText
{
    static readonly Dictionary<string, SKColor> Names = new(StringComparer.OrdinalIgnoreCase)
    {
        ["aqua"] = SKColors.Aqua, ["black"] = SKColors.Black, ["blue"] = SKColors.Blue, ["brown"] = SKColors.Brown,
        ["cyan"] = SKColors.Cyan, ["darkblue"] = SKColors.DarkBlue, ["fuchsia"] = SKColors.Fuchsia, ["green"] = SKColors.Green,
        ["grey"] = SKColors.Gray, ["gray"] = SKColors.Gray, ["lightblue"] = SKColors.LightBlue, ["lime"] = SKColors.Lime,
        ["magenta"] = SKColors.Magenta, ["maroon"] = SKColors.Maroon, ["navy"] = SKColors.Navy, ["olive"] = SKColors.Olive,
        ["orange"] = SKColors.Orange, ["purple"] = SKColors.Purple, ["red"] = SKColors.Red, ["silver"] = SKColors.Silver,
        ["teal"] = SKColors.Teal, ["white"] = SKColors.White,
        ["yellow"] = new(0xff, 0xd7, 0x5e),   // like gold: the pure one glares on dark grounds
    };

    /// <summary>Fills the spans and returns the text without its tags.</summary>
    public static string Read(string text, TextStyle style, List<TextSpan> spans)
    {
        // The list isn't emptied here: it must come in empty for the starts to rise from 0.
        spans.Add(new TextSpan(0, 1, style.Weight, null));
        if (!text.Contains('<'))
            return text;

        var plain = new StringBuilder(text.Length);
        // Outside is the look to return to; its Start is out of date by then, and Set replaces it.
        var open = new Stack<(string Tag, TextSpan Outside)>();
        for (var i = 0; i < text.Length;)
        {
            // A refused tag gives up only its "<", so the search resumes right behind it: in "1 <
            // 2 <b>x" the first try is " 2 <b", yet <b> is still found.
            var end = text[i] == '<' ? text.IndexOf('>', i) : -1;
            if (end > 0 && Apply(text.AsSpan(i + 1, end - i - 1)))
            {
                i = end + 1;
                continue;
            }
            plain.Append(text[i++]);
        }
        return plain.ToString();

        bool Apply(ReadOnlySpan<char> tag)
        {
            var now = spans[^1];
            if (tag.StartsWith("/"))
            {
                // Only the innermost open tag can be closed; in "<b><size=20>x</b>" the "</b>"
                // stays as text.
                if (!open.TryPeek(out var last) || !tag[1..].Equals(last.Tag, StringComparison.OrdinalIgnoreCase))
                    return false;
                open.Pop();
                return Set(last.Outside);
            }
            var equals = tag.IndexOf('=');
            var name = equals < 0 ? tag : tag[..equals];
            var value = equals < 0 ? "" : tag[(equals + 1)..].Trim(" \"");
            // Bold within bold still stands out: 400 becomes 700, then 900.
            if (name.Equals("b", StringComparison.OrdinalIgnoreCase) && equals < 0)
                return Open("b", now with { Weight = now.Weight < 600 ? 700 : 900 });
            // Sizes are absolute, not multiplied when nested: with a style of 20, size=30 gives
            // 1.5, and size=10 inside it 0.5.
            if (name.Equals("size", StringComparison.OrdinalIgnoreCase)
                && float.TryParse(value, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out var size) && size > 0)
                return Open("size", now with { Size = size / style.Size });
            if (name.Equals("color", StringComparison.OrdinalIgnoreCase) && Colour(value) is { } colour)
                return Open("color", now with { Colour = colour });
            return false;

            bool Open(string opened, TextSpan inside)
            {
                open.Push((opened, now));
                return Set(inside);
            }
        }

        bool Set(TextSpan span)
        {
            span = span with { Start = plain.Length };
            // Tags without text between them share one span, so no two start at the same place. A
            // tag at the very end leaves a last span without text.
            if (spans[^1].Start == plain.Length)
                spans[^1] = span;
            else
                spans.Add(span);
            return true;
        }
    }

    static SKColor? Colour(ReadOnlySpan<char> value)
    {
        if (!value.StartsWith("#"))
            return Names.TryGetValue(value.ToString(), out var named) ? named : null;
        if (value.Length is not (7 or 9) || !uint.TryParse(value[1..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var rgba))
            return null;
        // Six digits are opaque: #ff8000 becomes ff8000ff, the same order as eight digits, with
        // alpha last.
        if (value.Length == 7)
            rgba = rgba << 8 | 0xff;
        return new SKColor((byte)(rgba >> 24), (byte)(rgba >> 16), (byte)(rgba >> 8), (byte)rgba);
    }
}
