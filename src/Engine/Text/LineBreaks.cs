using ICU4N.Globalization;
using ICU4N.Text;

namespace Velmora.Engine;

/// <summary>Where a line may end. Thai and Burmese put no blanks between words, so a dictionary finds them.</summary>
static class LineBreaks
{
    // Written as one word with what follows, though the dictionary splits them.
    static readonly string[] Prefixes = ["ผู้", "ความ"];

    static BreakIterator? _iterator;

    /// <summary>Fills the places after which a new line may begin, in order, the end of the text included.</summary>
    public static void Find(string text, List<int> places)
    {
        places.Clear();
        _iterator ??= BreakIterator.GetLineInstance(new UCultureInfo("th"));
        _iterator.SetText(text);
        _iterator.First();
        for (var place = _iterator.Next(); place != BreakIterator.Done; place = _iterator.Next())
            if (!EndsWithPrefix(text.AsSpan(0, place)))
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
