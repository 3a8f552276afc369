using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Velmora.Engine;

/// <summary>
/// What a text field knows: its text, caret, selection and limits. It draws nothing; places are relative to the point
/// at which the field draws <see cref="Layout"/>.
/// </summary>
public sealed class TextEdit(TextStyle style)
{
    /// <summary>Called after each change of the text, by the player or by code. The text may be set again from in here.</summary>
    public Action? Changed;

    /// <summary>In 16-bit units; 0 is no limit. Nobody types as much as the standard, but a clipboard may hold anything.</summary>
    public int MaxLength = 2000;
    /// <summary>Of the drawn text; 0 is no limit.</summary>
    public float MaxWidth;
    /// <summary>Digits only. Thai and Burmese ones become 0 to 9.</summary>
    public bool WholeNumber;
    /// <summary>
    /// Digits, likewise, and letters from A to Z, as capitals: what was copied along takes no place. A whole code that is pasted takes the
    /// place of all.
    /// </summary>
    public bool Code;
    /// <summary>For boxes that are filled one after the other: wherever the player points, he goes on in the next one, and anew when all are full.</summary>
    public bool InOrder;
    /// <summary>What stands before this place was written earlier: the limits are for the rest. Moved on, the writing begins anew.</summary>
    public int LimitsFrom { get; set { _full &= value <= field; field = value; } }

    public TextStyle Style { get; set { field = value; Refresh(); } } = style;
    public bool Masked { get; set { field = value; Refresh(); } }
    public bool Multiline { get; set { field = value; Refresh(); } }
    /// <summary>Where the lines of a multi-line field wrap.</summary>
    public float WrapWidth { get; set { field = value; Refresh(); } }

    string _text = "";
    (string Text, int Caret) _composition = ("", 0);
    TextLayout? _layout;
    float? _column; // where up and down want to go
    // Typed letter by letter, a text goes in as if it were pasted: whole letters, up to the first without room.
    int _typedFrom;
    bool _full;
    SKPoint _shift;
    readonly List<SKRect> _boxes = [];
    (TextLayout? Layout, int Start, int End) _boxesOf;

    /// <summary>
    /// Set by code, the text is taken as it is, without filter and limits; only control characters never get in. What an input method is
    /// putting together stays: it goes on with it.
    /// </summary>
    public string Text
    {
        get => _text;
        set
        {
            var clean = new StringBuilder(value.Length);
            foreach (var rune in value.EnumerateRunes())
                if (Clean(rune) is { } kept)
                    clean.Append(kept.ToString());
            Set(clean.ToString(), Caret == _text.Length ? clean.Length : Caret);
        }
    }

    /// <summary>The character before which the caret stands.</summary>
    public int Caret { get; private set; }
    /// <summary>The other end of the selection.</summary>
    public int Anchor { get; private set; }
    public int SelectionStart => Math.Min(Caret, Anchor);
    public int SelectionEnd => Math.Max(Caret, Anchor);
    public bool HasSelection => Caret != Anchor;
    public bool AllSelected => SelectionStart == 0 && SelectionEnd == _text.Length;

    // ---- typing

    /// <summary>Typed or pasted text takes the place of the selection. False when nothing of it was accepted.</summary>
    public bool Insert(string text)
    {
        _composition = ("", 0);
        Refresh();
        var taken = new StringBuilder();
        foreach (var rune in (Multiline ? text : text.Trim('\r', '\n')).EnumerateRunes())
        {
            if (Accept(rune) is { } accepted)
                taken.Append(accepted.ToString());
            if (MaxLength > 0 && taken.Length > MaxLength)
                break;   // one too many tells whether the letter before it is whole
        }
        var wholeCode = Code && taken.Length >= MaxLength;
        if (taken.Length == 0 || _full && !wholeCode)
            return false;
        var (from, after) = wholeCode ? (0, "") : (SelectionStart, _text[SelectionEnd..]);
        var limitsFrom = from < LimitsFrom ? 0 : LimitsFrom;
        var typedFrom = Math.Clamp(_typedFrom, limitsFrom, from);
        var typed = _text[..from] + taken;
        var end = Room(typed, limitsFrom, typedFrom, after);
        if (end == from && HasSelection)
            return false;
        Set(typed[..end] + after, end, typedFrom, full: end < typed.Length);
        return end > from;
    }

    /// <summary>What an input method is putting together. It shows at the caret and isn't part of the text yet; "" ends it.</summary>
    public void Compose(string text, int caret)
    {
        if (text.Length > 0 && HasSelection)
            Remove(SelectionStart, SelectionEnd);
        _composition = (text, Math.Clamp(caret, 0, text.Length));
        Refresh();
    }

    /// <summary>Removes the selection, or the last mark or letter before the caret: a wrong tone mark costs one key, not the syllable.</summary>
    public void Backspace(bool word = false)
    {
        if (HasSelection)
            Remove(SelectionStart, SelectionEnd);
        else if (Caret > 0)
        {
            var start = word ? WordBefore() : Previous(Caret);
            var marks = _text.AsSpan(start, Caret - start);
            if (!word && marks.Length > 1 && !marks.ContainsAnyInRange('\uD800', '\uDFFF') && !marks.Contains('\uFE0F')) // emoji go as a whole
                start = Caret - 1;
            Remove(start, Caret);
        }
    }

    /// <summary>Removes the selection, or the letter after the caret with all its marks.</summary>
    public void Delete(bool word = false)
    {
        if (HasSelection)
            Remove(SelectionStart, SelectionEnd);
        else
            Remove(Caret, word ? WordAfter() : Next(Caret));
    }

    /// <summary>The selected text; nothing from a masked field.</summary>
    public string Copy() => Masked ? "" : _text[SelectionStart..SelectionEnd];

    public string Cut()
    {
        var text = Copy();
        if (text.Length > 0)
            Remove(SelectionStart, SelectionEnd);
        return text;
    }

    /// <summary>Takes a piece away while the player may be writing: caret, selection and what he is typing stay his.</summary>
    public void TakeOut(int start, int length)
    {
        _text = _text.Remove(start, length);
        (Anchor, Caret, _typedFrom) = (Snap(Left(Anchor)), Snap(Left(Caret)), Left(_typedFrom));
        Refresh();
        Changed?.Invoke();

        int Left(int place) => place <= start ? place : Math.Max(start, place - length);
    }

    // ---- moving; "select" keeps the other end of the selection where it is

    public void Left(bool select = false, bool word = false) =>
        Move(HasSelection && !select && !word ? SelectionStart : word ? WordBefore() : Previous(Caret), select);

    public void Right(bool select = false, bool word = false) =>
        Move(HasSelection && !select && !word ? SelectionEnd : word ? WordAfter() : Next(Caret), select);

    /// <param name="all">To the start of the whole text, not of the line.</param>
    public void Home(bool select = false, bool all = false) =>
        Move(all || Masked ? 0 : Layout.LineRange(Layout.LineOf(Caret)).Start, select);

    public void End(bool select = false, bool all = false)
    {
        var line = Masked ? 0 : Layout.LineOf(Caret);
        var end = all || Masked || line == Layout.Lines - 1 ? _text.Length : Layout.LineRange(line).End;
        // Where a line wraps, the place behind its last letter already belongs to the next line.
        Move(end < _text.Length && _text[end] != '\n' ? Previous(end) : end, select);
    }

    public void Up(bool select = false) => MoveLine(-1, select);

    public void Down(bool select = false) => MoveLine(1, select);

    public void SelectAll() => Select(0, _text.Length);

    /// <param name="end">Here the caret stands.</param>
    public void Select(int start, int end)
    {
        if (Composing)
            Compose("", 0);
        if (InOrder)
            (start, end) = (_text.Length == MaxLength ? 0 : _text.Length, _text.Length);
        (Anchor, Caret, _column) = (Snap(start), Snap(end), null);
        (_typedFrom, _full) = (SelectionStart, false);
    }

    /// <summary>Puts the caret where the player pointed.</summary>
    public void PointAt(float x, float y, bool select = false) => Move(FromShown(Layout.IndexAt(x, y)), select);

    /// <summary>Selects the word at the caret, as a double click does.</summary>
    public void SelectWord()
    {
        var places = Words();
        Select(places.FindLast(place => place <= Caret && place < _text.Length), places.Find(place => place > Caret) is > 0 and var end ? end : _text.Length);
    }

    // ---- showing

    /// <summary>The text as it shows: masked where asked for, with what an input method is putting together.</summary>
    public TextLayout Layout => _layout ??= Measure(_text.Insert(Caret, _composition.Text));

    public SKRect CaretBox => Layout.Caret(Shown(Caret) + Letters(_composition.Text.AsSpan(0, _composition.Caret)));

    /// <summary>One box for each selected line, or for each line of what an input method is putting together.</summary>
    public List<SKRect> SelectionBoxes
    {
        get
        {
            var (start, end) = (Shown(SelectionStart), Shown(SelectionEnd) + Letters(_composition.Text));
            if (_boxesOf == (Layout, start, end))
                return _boxes;
            _boxesOf = (Layout, start, end);
            _boxes.Clear();
            for (var line = Layout.LineOf(start); start < end && line <= Layout.LineOf(end); line++)
            {
                var range = Layout.LineRange(line);
                var (from, to) = (Math.Max(start, range.Start), Math.Min(end, range.End));
                if (from < to)
                    _boxes.Add(Layout.Box(line, from, to));
            }
            return _boxes;
        }
    }

    public string Composition => _composition.Text;
    public bool Composing => Composition.Length > 0;

    /// <summary>How far the text must move so that the caret shows in a field of this size. It moves no more than needed.</summary>
    public SKPoint Shift(float width, float height)
    {
        var caret = CaretBox;
        var x = Style.AlignX switch { AlignX.Left => 0, AlignX.Right => 1, _ => 0.5f };
        var y = Style.AlignY switch { AlignY.Top => 0, AlignY.Bottom => 1, _ => 0.5f };
        return _shift = new SKPoint(Along(_shift.X, x, width, Layout.Width, caret.Left, caret.Right),
            Along(_shift.Y, y, height, Layout.Height, caret.Top, caret.Bottom));

        static float Along(float shift, float align, float room, float length, float from, float to)
        {
            if (length <= room)
                return 0;
            shift = Math.Min(Math.Max(shift, -align * room - from), (1 - align) * room - to);
            return Math.Clamp(shift, (1 - align) * (room - length), align * (length - room));
        }
    }

    // ---- details

    /// <summary>Line breaks and tabs become blanks where there is one line; other control characters and broken ones go.</summary>
    Rune? Clean(Rune rune) => rune.Value switch
    {
        '\n' or 0x2028 or 0x2029 => new Rune(Multiline ? '\n' : ' '),
        '\t' => new Rune(' '),
        _ => Rune.IsControl(rune) || rune == Rune.ReplacementChar ? null : rune,
    };

    /// <summary>A typed or pasted character as the field takes it.</summary>
    Rune? Accept(Rune rune)
    {
        if (!WholeNumber && !Code)
            return Clean(rune);
        if (Rune.GetUnicodeCategory(rune) == UnicodeCategory.DecimalDigitNumber)
            return new Rune('0' + (int)Rune.GetNumericValue(rune));
        return !WholeNumber && rune.IsAscii && Rune.IsLetter(rune) ? Rune.ToUpperInvariant(rune) : null;
    }

    /// <summary>Up to where a text that ends with something typed has room before the rest: no letter is cut apart.</summary>
    int Room(string text, int limitsFrom, int typedFrom, string rest)
    {
        if (Fits(text.Length))
            return text.Length;
        var ends = new List<int> { typedFrom };
        while (ends[^1] < text.Length)
            ends.Add(TextBreaks.ClusterEnd(text, ends[^1]));
        var (fits, tooLong) = (0, ends.Count - 1);
        while (tooLong - fits > 1)
        {
            var middle = (fits + tooLong) / 2;
            if (Fits(ends[middle]))
                fits = middle;
            else
                tooLong = middle;
        }
        return ends[fits];

        bool Fits(int end)
        {
            if (MaxLength > 0 && end - limitsFrom + rest.Length > MaxLength)
                return false;
            if (MaxWidth <= 0)
                return true;
            using var layout = Measure(string.Concat(text.AsSpan(limitsFrom, end - limitsFrom), rest));
            return layout.Width <= MaxWidth;
        }
    }

    void Remove(int start, int end) => Set(_text.Remove(start, end - start), start);

    void Set(string text, int caret, int? typedFrom = null, bool full = false)
    {
        var changed = text != _text;
        _text = text;
        Caret = Anchor = Snap(caret);
        (_typedFrom, _full) = (typedFrom ?? Caret, full);
        Refresh();
        if (changed)
            Changed?.Invoke();
    }

    void Move(int index, bool select) => Select(select ? Anchor : index, index);

    void MoveLine(int by, bool select)
    {
        var line = Layout.LineOf(Shown(Caret)) + by;
        var column = _column ?? CaretBox.Left;
        if (line < 0 || line >= Layout.Lines)
            Move(line < 0 ? 0 : _text.Length, select);
        else
            PointAt(column, Layout.Box(line, 0, 0).MidY, select);
        _column = column;
    }

    /// <summary>The nearest place for a caret at or after an index.</summary>
    int Snap(int index)
    {
        var place = 0;
        while (place < index && place < _text.Length)
            place = Next(place);
        return place;
    }

    int Next(int index) => index < _text.Length ? TextBreaks.ClusterEnd(_text, index) : index;

    int Previous(int index)
    {
        var place = 0;
        for (var next = 0; next < index; next = Next(next))
            place = next;
        return place;
    }

    List<int> Words()
    {
        var places = new List<int>();
        if (!Masked) // where the words of a password end is nobody's business
            TextBreaks.Words(_text, places);
        return places;
    }

    int WordBefore() => Math.Max(0, Words().FindLast(place => place < Caret && !char.IsWhiteSpace(_text[place])));

    int WordAfter() => Words().Find(place => place > Caret && (place == _text.Length || !char.IsWhiteSpace(_text[place]))) is > 0 and var next ? next : _text.Length;

    TextLayout Measure(string text) =>
        new(Show(text), Style, new TextRoom(Multiline ? WrapWidth : 0), carets: true);

    string Show(string text) => Masked ? new string('•', Letters(text)) : text;

    /// <summary>How many characters of the shown text stand for a piece of the real one.</summary>
    int Letters(ReadOnlySpan<char> text)
    {
        if (!Masked)
            return text.Length;
        var letters = 0;
        for (var i = 0; i < text.Length; i = TextBreaks.ClusterEnd(text, i))
            letters++;
        return letters;
    }

    int Shown(int index) => Letters(_text.AsSpan(0, index));

    int FromShown(int shown)
    {
        shown -= Math.Clamp(shown - Shown(Caret), 0, Letters(_composition.Text));
        if (!Masked)
            return shown;
        var index = 0;
        while (shown-- > 0)
            index = Next(index);
        return index;
    }

    void Refresh()
    {
        _layout?.Dispose();
        _layout = null;
        _column = null;
    }
}
