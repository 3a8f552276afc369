using System.Globalization;
using ICU4N.Globalization;
using ICU4N.Text;

namespace Velmora.Engine;

/// <summary>Where texts may be parted. Thai and Burmese put no blanks between words, so a dictionary finds them.</summary>
static class TextBreaks
{
    // Written as one word with what follows, though the dictionary splits them.
    static readonly string[] Prefixes = ["ผู้", "ความ"];

    static readonly Lock Gate = new();
    static BreakIterator? _lines;
    static BreakIterator? _words;

    /// <summary>Fills the places before which a new line may begin, in order, the end of the text included.</summary>
    public static void Lines(string text, List<int> places)
    {
        lock (Gate)
            Find(_lines ??= BreakIterator.GetLineInstance(new UCultureInfo("th")), text, places);
    }

    /// <summary>Fills the places where words, blanks and signs begin, in order, the end of the text included.</summary>
    public static void Words(string text, List<int> places)
    {
        lock (Gate)
            Find(_words ??= BreakIterator.GetWordInstance(new UCultureInfo("th")), text, places);
    }

    /// <summary>The end of the letter that begins at an index, with all its marks: the next place for a caret.</summary>
    public static int ClusterEnd(ReadOnlySpan<char> text, int index)
    {
        const char stacker = '\u1039'; // puts the next Burmese letter under the one before
        do
            index += StringInfo.GetNextTextElementLength(text[index..]);
        while (index < text.Length && text[index - 1] == stacker);
        return index;
    }

    static void Find(BreakIterator iterator, string text, List<int> places)
    {
        places.Clear();
        iterator.SetText(text);
        iterator.First();
        for (var place = iterator.Next(); place != BreakIterator.Done; place = iterator.Next())
            if (place == text.Length || !EndsWithPrefix(text.AsSpan(0, place)))
                places.Add(place);
    }

    static bool EndsWithPrefix(ReadOnlySpan<char> text)
    {
        foreach (var prefix in Prefixes)
            if (text.EndsWith(prefix, StringComparison.Ordinal))
                return true;
        return false;
    }
}
