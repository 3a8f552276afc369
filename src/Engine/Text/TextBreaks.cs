using System.Globalization;
using ICU4N.Globalization;
using ICU4N.Text;

namespace Velmora.Engine;

/// <summary>Where texts may be parted. Thai and Burmese put no blanks between words, so a dictionary finds them.</summary>
public static class TextBreaks
{
    // Written as one word with what follows, though the dictionary splits them.
    static readonly string[] Prefixes = ["ผู้", "ความ"];

    // Unknown to the dictionary, which parts them anywhere.
    static readonly string[] Whole =
    [
        "ชิป", "โกลด์", "ไอเทม", "ทัวร์นาเมนต์", "ป๊อกเด้ง", "ล็อบบี้", "วิดีโอ", "สติกเกอร์", "พรีเมี่ยม", "พรีเมียม", "วีไอพี", "แพ็กเกจ", "เฟซบุ๊ก", "นะคะ", "นะครับ",
    ];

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

    /// <summary>The beginning of a text: at most so many characters, and no letter cut apart.</summary>
    public static string Beginning(string text, int longest)
    {
        var end = 0;
        while (end < text.Length && ClusterEnd(text, end) is var next && next <= longest)
            end = next;
        return text[..end];
    }

    static void Find(BreakIterator iterator, string text, List<int> places)
    {
        places.Clear();
        iterator.SetText(text);
        iterator.First();
        for (var place = iterator.Next(); place != BreakIterator.Done; place = iterator.Next())
            if (place == text.Length || !IsInside(text, place) && !EndsWithPrefix(text.AsSpan(0, place)))
                places.Add(place);
        foreach (var word in Whole)
            for (var at = text.IndexOf(word, StringComparison.Ordinal); at >= 0; at = text.IndexOf(word, at + word.Length, StringComparison.Ordinal))
                places.RemoveAll(place => place > at && place < at + word.Length);
    }

    /// <summary>Nothing begins with a sign of repetition or with a silent letter, and a short vowel wants its last letter.</summary>
    static bool IsInside(string text, int place) =>
        text[place] == 'ๆ' || place + 1 < text.Length && text[place + 1] == '\u0e4c' || text[place - 1] == '\u0e47';

    static bool EndsWithPrefix(ReadOnlySpan<char> text)
    {
        foreach (var prefix in Prefixes)
            if (text.EndsWith(prefix, StringComparison.Ordinal))
                return true;
        return false;
    }
}
