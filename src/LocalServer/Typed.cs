using System.Globalization;
using System.Text;

namespace Velmora.LocalServer;

/// <summary>What people type for others to read.</summary>
static class Typed
{
    /// <summary>Thai needs a vowel and a tone; more of them would pile up over the lines above.</summary>
    const int MostMarks = 2;

    /// <summary>One line, cut to its length, with nothing in it that breaks it or covers what stands around it.</summary>
    public static string Line(string text, int longest)
    {
        var line = new StringBuilder();
        var marks = 0;
        foreach (var rune in text.Trim().EnumerateRunes())
        {
            if (line.Length + rune.Utf16SequenceLength > longest)
                break;
            switch (Rune.GetUnicodeCategory(rune))
            {
                case UnicodeCategory.Control or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator:
                    line.Append(' ');
                    break;
                // turns of the direction of writing; what joins emojis stays, and the letters in flags
                case UnicodeCategory.Format when rune.Value is not (0x200C or 0x200D or >= 0xE0020 and <= 0xE007F):
                    break;
                case UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark:
                    if (marks++ < MostMarks)
                        line.Append(rune);
                    break;
                default:
                    marks = 0;
                    line.Append(rune);
                    break;
            }
        }
        return line.ToString().Trim();
    }
}
