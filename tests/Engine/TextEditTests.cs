/*
 * Drives one TextEdit through typing, moving, selecting, limits, masking and input methods,
 * without a screen. Most tests call the edit as a key or pointer would and compare State, which
 * shows text, caret and selection in a single string. Where the shown text may differ from the
 * stored one, as with masks and unfinished input, they read Layout as well. Steps within a test
 * build on each other, since the edit keeps its text, caret and limits between calls.
 */
using Velmora.Engine;

namespace Velmora.Tests;

public class TextEditTests
{
    readonly TextEdit _edit = new(new TextStyle { Size = 20, AlignX = AlignX.Left, AlignY = AlignY.Top });

    /// <summary>The text with the caret as "|" and the selection in brackets.</summary>
    string State => _edit.HasSelection
        ? _edit.Text.Insert(_edit.SelectionEnd, "]").Insert(_edit.SelectionStart, "[")
        : _edit.Text.Insert(_edit.Caret, "|");

    [Fact]
    public void The_caret_steps_over_letters_with_their_marks()
    {
        // Four letters as a reader sees them, though 15 chars: two Thai consonants with their
        // marks, a family joined from three emoji, and "a". The caret therefore has five places,
        // and stopping anywhere else would split a letter.
        _edit.Insert("ที่น้ำ👨‍👩‍👧a");
        var seen = new List<string> { State };
        while (_edit.Caret > 0)
        {
            _edit.Left();
            seen.Add(State);
        }
        Assert.Equal(["ที่น้ำ👨‍👩‍👧a|", "ที่น้ำ👨‍👩‍👧|a", "ที่น้ำ|👨‍👩‍👧a", "ที่|น้ำ👨‍👩‍👧a", "|ที่น้ำ👨‍👩‍👧a"], seen);
    }

    [Fact]
    public void Backspace_takes_a_mark_and_delete_the_whole_letter()
    {
        _edit.Insert("ที่👨‍👩‍👧1️⃣");
        // An emoji goes in one piece, however many code points it has. A Thai letter loses its
        // last mark first, so a wrong tone can be retyped without its consonant.
        _edit.Backspace();
        _edit.Backspace();
        Assert.Equal("ที่|", State);
        _edit.Backspace();
        Assert.Equal("ที|", State);
        _edit.Insert("่น้ำ");
        _edit.Home();
        // Forwards there is no such half step: the consonant goes with both its marks. The calls
        // after it also run on an empty text, where they must do nothing.
        _edit.Delete();
        Assert.Equal("|น้ำ", State);
        _edit.Delete();
        _edit.Delete();
        _edit.Backspace();
        Assert.Equal("|", State);
    }

    [Fact]
    public void Words_are_found_without_blanks()
    {
        _edit.Insert("กำลังเล่นเกม now ok");
        _edit.Left(word: true);
        _edit.Left(word: true);
        Assert.Equal("กำลังเล่นเกม |now ok", State);
        // Takes the blank together with the word before it, as the caret stood behind the blank.
        _edit.Backspace(word: true);
        Assert.Equal("กำลังเล่น|now ok", State);
        _edit.Insert(" ");
        _edit.Home();
        _edit.Right(word: true);
        // The caret stands between two words written without a blank, and the one after it is
        // selected. At the end of the text, further down, it is the one before.
        _edit.SelectWord();
        Assert.Equal("กำลัง[เล่น] now ok", State);
        Assert.Equal("เล่น", _edit.Cut());
        _edit.Insert("รอ");
        Assert.Equal("กำลังรอ| now ok", State);
        _edit.End();
        _edit.SelectWord();
        Assert.Equal("กำลังรอ now [ok]", State);
    }

    [Fact]
    public void A_selection_is_replaced_only_by_what_is_accepted()
    {
        _edit.WholeNumber = true;
        // The comma, the blank and the letters are dropped, and the Thai zero becomes an ordinary
        // 0, so that only plain digits are stored.
        _edit.Insert("12,5๐0 ชิป");
        Assert.Equal("12500|", State);
        _edit.SelectAll();
        // Nothing of "x" is left after filtering, so Insert returns false and must leave the
        // selection alone rather than delete it.
        Assert.False(_edit.Insert("x"));
        Assert.Equal("[12500]", State);
        Assert.True(_edit.Insert("7"));
        Assert.Equal("7|", State);
    }

    [Fact]
    public void Control_characters_never_get_in()
    {
        // The tab and the break between letters each become one blank, with \r\n counting as a
        // single break. The zero, the bell, the lone surrogate and the break at the very end leave
        // nothing.
        _edit.Insert("a\0b\u0007\tc\r\nd\uD800\n");
        Assert.Equal("ab c d|", State);
        _edit.Text = "x\0y\nz";
        Assert.Equal("xy z|", State);
        _edit.Multiline = true;
        _edit.Text = "x\0\r\ny";
        Assert.Equal("x\ny|", State);
    }

    [Fact]
    public void Limits_hold_for_what_is_typed_and_pasted()
    {
        _edit.MaxLength = 4;
        _edit.Code = true;
        // Filtering comes before counting: blank, Thai letter, hyphen and break take up no room,
        // the Thai one becomes 1, and small letters become capitals. Four characters remain room
        // for, so "de" is cut off.
        _edit.Insert(" ก9b-๑\r\ncde");
        Assert.Equal("9B1C|", State);
        Assert.False(_edit.Insert("x"));

        var name = new TextEdit(_edit.Style) { MaxWidth = 100 };
        name.Insert(new string('ก', 1000));
        Assert.InRange(name.Layout.Width, 85, 100);
        // Leaves room for the first two marks of the second syllable but not for its vowel, so the
        // whole unfinished letter has to go when the vowel is typed.
        using var half = new TextLayout("ดื่มน้", name.Style);
        (name.Text, name.MaxWidth) = ("", half.Width + 1);
        foreach (var key in "ดื่มน้ำใจ")
            name.Insert($"{key}");
        Assert.Equal("ดื่ม", name.Text);
        name.Text = new string('ก', 50); // code may show what the player couldn't type
        Assert.Equal(50, name.Text.Length);
    }

    /// <summary>Typed key by key, too: then a letter that can't be finished goes, and what follows it doesn't join the one before.</summary>
    [Theory]
    [InlineData("ดื่มน้ำใจ", 6, "ดื่ม")]
    [InlineData("ดื่มน้ำใจ", 7, "ดื่มน้ำ")]
    [InlineData("a🇹🇭b", 4, "a")]
    [InlineData("a👨‍👩‍👧b", 8, "a")]
    [InlineData("a👨‍👩‍👧b", 9, "a👨‍👩‍👧")]
    public void A_limit_cuts_no_letter_apart(string text, int limit, string left)
    {
        _edit.Insert("..");
        _edit.Left();
        // The two dots take up two places, which leaves exactly the limit for the text. With 6,
        // the first syllable uses 4 and the next needs 3, so it is left out whole; with 7 it fits.
        _edit.MaxLength = limit + 2;
        _edit.Insert(text);
        Assert.Equal($".{left}|.", State);

        _edit.Text = "";
        _edit.MaxLength = limit;
        // Runes, not chars, so that an emoji's surrogate pair arrives as one key while the parts
        // of a joined emoji still come singly.
        foreach (var rune in text.EnumerateRunes())
            _edit.Insert(rune.ToString());
        Assert.Equal(left + "|", State);
    }

    [Fact]
    public void What_stood_there_before_is_not_lost_to_a_mark_without_room()
    {
        _edit.MaxLength = 2;
        _edit.Text = "กา";
        _edit.Select(1, 1);
        // The mark would make three chars. The consonant it belongs to was there before, so only
        // the mark is refused.
        _edit.Insert("้");
        Assert.Equal("ก|า", State);
        _edit.Delete();
        _edit.Insert("้");
        Assert.Equal("ก้|", State);
    }

    [Fact]
    public void The_text_can_be_set_while_its_change_is_reported()
    {
        var reports = new List<string>();
        _edit.Changed = () =>
        {
            reports.Add(_edit.Text);
            // Setting the text reports again from within the report. The new text has three
            // characters, so the second call sets nothing and the nesting ends there.
            if (_edit.Text.Length > 3)
                _edit.Text = "abc";
        };
        _edit.Insert("abc");
        _edit.Insert("d");
        Assert.Equal(["abc", "abcd", "abc"], reports);
        Assert.Equal("abc|", State);
    }

    [Fact]
    public void A_masked_text_shows_and_gives_away_nothing()
    {
        _edit.Masked = true;
        _edit.Insert("ที่ ab");
        // One dot for each letter as seen, not for each of the six chars.
        Assert.Equal("••••", _edit.Layout.Text);
        _edit.SelectAll();
        Assert.Equal("", _edit.Copy());
        Assert.Equal("", _edit.Cut());
        _edit.PointAt(_edit.Layout.Width / 4, 10);
        Assert.Equal("ที่| ab", State);
        // Jumps over the blank to the very end, since stopping at words would give away where they
        // are.
        _edit.Right(word: true);
        Assert.Equal("ที่ ab|", State);
    }

    [Fact]
    public void Pointing_finds_the_place_that_the_caret_shows()
    {
        _edit.Multiline = true;
        _edit.WrapWidth = 130;
        _edit.Insert("กำลังเชื่อมต่อกับเซิร์ฟเวอร์\nกรุณารอ");
        _edit.Home(all: true);
        var places = 0;
        // Right leaves the caret where it is at the end of the text, which ends the loop. Counting
        // that last place too, 26 letters, the line break among them, make 27.
        for (var last = -1; _edit.Caret != last; places++)
        {
            last = _edit.Caret;
            var box = _edit.CaretBox;
            _edit.PointAt(box.Left, box.MidY);
            Assert.Equal(last, _edit.Caret);
            _edit.Right();
        }
        Assert.Equal(27, places);

        _edit.Home(all: true);
        _edit.Down();
        _edit.Down();
        Assert.Equal("กำลังเชื่อมต่อกับเซิร์ฟเวอร์\n|กรุณารอ", State);
        // The text stands in three lines, two of them wrapped from the first sentence. The
        // selection runs from the start of the second line to the start of the third, yet only one
        // line has a box.
        _edit.Up(select: true);
        Assert.Equal("กำลังเชื่อมต่อ[กับเซิร์ฟเวอร์\n]กรุณารอ", State);
        Assert.Single(_edit.SelectionBoxes);
        _edit.SelectAll();
        Assert.Equal(3, _edit.SelectionBoxes.Count);
    }

    [Fact]
    public void An_input_methods_text_shows_before_it_is_typed()
    {
        _edit.Insert("ab");
        _edit.Left();
        var caret = _edit.CaretBox.Left;
        // The unfinished text is laid out at the caret and marked, but Text stays as it was until
        // Insert replaces the composition.
        _edit.Compose("xyz", 1);
        Assert.Equal("ab", _edit.Text);
        Assert.Equal("axyzb", _edit.Layout.Text);
        Assert.True(_edit.CaretBox.Left > caret);
        Assert.Single(_edit.SelectionBoxes);
        _edit.Insert("ผ");
        Assert.Equal("aผ|b", State);
        Assert.Equal("aผb", _edit.Layout.Text);
    }

    [Fact]
    public void Nothing_that_an_input_method_settles_is_lost()
    {
        _edit.Compose("nihao", 5);
        _edit.Insert("你好");
        Assert.Equal(("你好|", "你好"), (State, Shown()));    // a frame before the event that ends it
        // The end of a composition may come after the text it settled on, as here, or before it,
        // as with "ma" below. Neither order may drop or double anything.
        _edit.Compose("", 0);
        _edit.Compose("ma", 2);
        _edit.Text = "";                                   // the chat, when its line has come back
        Assert.Equal("ma", Shown());
        _edit.Compose("", 0);
        _edit.Insert("吗");
        Assert.Equal(("吗|", "吗"), (State, Shown()));

        string Shown()
        {
            Assert.True(_edit.CaretBox.Height > 0 && _edit.Shift(100, 30).X <= 0 && _edit.SelectionBoxes.Count < 2);
            return _edit.Layout.Text;
        }
    }

    [Theory]
    [InlineData(AlignX.Left)]
    [InlineData(AlignX.Centre)]
    [InlineData(AlignX.Right)]
    public void A_long_text_moves_so_that_the_caret_shows(AlignX align)
    {
        _edit.Style = _edit.Style with { AlignX = align };
        // Positions count from the point the text is aligned to, so the left edge of a field 100
        // wide is at 0, -50 or -100.
        var left = align switch { AlignX.Left => 0, AlignX.Centre => -50, _ => -100 };
        Assert.Equal(0, _edit.Shift(100, 30).X);
        _edit.Insert(new string('x', 40));
        // With the caret at the end, the text is shifted until the caret touches the right edge;
        // at the start it touches the left one.
        Assert.Equal(left + 100, _edit.CaretBox.Left + _edit.Shift(100, 30).X, 2);
        _edit.Left();
        Assert.InRange(_edit.CaretBox.Left + _edit.Shift(100, 30).X, left, left + 99);
        _edit.Home();
        Assert.Equal(left, _edit.CaretBox.Left + _edit.Shift(100, 30).X, 2);
    }
}
