/*
 * Lays out text in many scripts and checks where lines break, how wide and high they get, what is
 * drawn and which font is used. Most tests build a TextLayout from a text, a style and a TextRoom
 * that limits it, then measure the result or compare it with a second layout. Those about colour
 * and ink draw on a surface and read its pixels. Fonts is shared by the whole program, so tests
 * that register faces put usable ones back.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Tests;

public class TextLayoutTests
{
    static readonly TextStyle Style = new() { Size = 20, AlignX = AlignX.Left, AlignY = AlignY.Top };

    /// <summary>
    /// Trimmed because a line's range may still hold the blank or break at which it ended.
    /// </summary>
    static string[] Lines(TextLayout layout) =>
        [.. Enumerable.Range(0, layout.Lines).Select(line => layout.LineRange(line)).Select(range => layout.Text[range.Start..range.End].Trim())];

    [Fact]
    public void Thai_wraps_between_words()
    {
        var layout = new TextLayout("กำลังเชื่อมต่อกับเซิร์ฟเวอร์กรุณารอสักครู่", Style, new TextRoom(Width: 130));

        Assert.Equal(["กำลังเชื่อมต่อ", "กับเซิร์ฟเวอร์", "กรุณารอสักครู่"], Lines(layout));
        Assert.InRange(layout.Width, 1, 130);
        // Each line is one and a half times the text size high: 3 × 30 = 90.
        Assert.Equal(3 * 20 * 1.5f, layout.Height, 3);
    }

    [Theory]
    [InlineData("โชค|ดี|สุด ๆ |นะคะ")]
    [InlineData("ทัวร์นาเมนต์|นี้ |ต้องการ|เพิ่ม|โกลด์|ไหม|คะ")]
    [InlineData("แข่ง|กับ|คอม|เมนต์|แล้ว|โดน|น็อก")]
    public void No_line_begins_within_a_word(string words)
    {
        var text = words.Replace("|", "");
        // Adds up the word lengths to get the places where a line may begin. Words of 3, 2, 6 and
        // 4 chars give 0, 3, 5, 11 and 15. The repeat mark in the first text is kept in one piece
        // with its word, so no line may begin with it.
        var begins = words.Split('|').Aggregate(new List<int> { 0 }, static (places, word) => [.. places, places[^1] + word.Length]);
        for (var width = 110; width < 400; width += 5)
        {
            var layout = new TextLayout(text, Style, new TextRoom(Width: width));
            Assert.All(Enumerable.Range(0, layout.Lines), line => Assert.Contains(layout.LineRange(line).Start, begins));
        }
    }

    [Fact]
    public void A_word_too_long_for_its_room_is_cut_between_clusters()
    {
        var layout = new TextLayout("น้ำน้ำน้ำเก่งเก่ง", Style, new TextRoom(Width: 1));

        // A width of 1 holds nothing, so every possible cut is made. Marks stay on their
        // consonant, and a vowel written in front stays with the consonant after it.
        Assert.Equal(["น้ำ", "น้ำ", "น้ำ", "เก่", "ง", "เก่", "ง"], Lines(layout));
    }

    [Fact]
    public void Explicit_breaks_count_and_blanks_at_a_wrap_do_not()
    {
        Assert.Equal(["a", "", "b"], Lines(new TextLayout("a\n\nb", Style)));
        Assert.Equal(1, new TextLayout("", Style).Lines);
        // The second text wraps after its first word. Were the blank there counted, its widest
        // line would be wider than "aaa".
        Assert.Equal(new TextLayout("aaa", Style).Width, new TextLayout("aaa aaa", Style, new TextRoom(Width: 50)).Width, 3);
    }

    [Fact]
    public void Text_shrinks_until_it_fits_its_room()
    {
        var room = new TextRoom(Width: 150, Height: 60, MinSize: 8);
        var layout = new TextLayout("เพิ่มเดิมพันขั้นต่ำของโต๊ะนี้เป็นสองเท่า", Style with { Size = 40 }, room);

        Assert.InRange(layout.Size, 9, 39);
        Assert.InRange(layout.Height, 1, 60);
        Assert.InRange(layout.Width, 1, 150);
        // One unit larger must no longer fit, which shows that the size found isn't needlessly
        // small. A MinSize of 0 keeps this second layout from shrinking as well.
        var larger = new TextLayout(layout.Text, Style with { Size = layout.Size + 1 }, room with { MinSize = 0 });
        Assert.True(larger.Height > 60 || larger.Width > 150);
        Assert.Equal(40, new TextLayout("สั้น", Style with { Size = 40 }, room).Size);
        // Shrinking stops at MinSize even when the text still doesn't fit.
        Assert.Equal(8, new TextLayout(new string('x', 500), Style with { Size = 40 }, room).Size);
    }

    [Fact]
    public void What_is_too_long_ends_with_an_ellipsis()
    {
        var endless = new TextLayout(new string('ก', 60_000), Style, new TextRoom(Width: 300));
        // No number of lines is given here, yet the text is cut to a few thousand characters, so
        // that a huge one can't cost without bound.
        Assert.InRange(endless.Text.Length, 1000, 5000);
        Assert.EndsWith("…", endless.Text);

        var layout = new TextLayout("ผู้เล่นที่มีชื่อยาวมากเหลือเกิน", Style, new TextRoom(Width: 100, Lines: 1));

        Assert.True(layout.Shortened);
        Assert.Equal(1, layout.Lines);
        Assert.InRange(layout.Width, 70, 100);
        Assert.False(new TextLayout("สั้น", Style, new TextRoom(Width: 100, Lines: 1)).Shortened);
    }

    [Theory]
    [InlineData("<size=40>a</size>", "a", 40)]
    [InlineData("<SIZE=40><color=yellow>a</color></size>", "a", 40)]
    [InlineData("<x>a</x>", "<x>a</x>", 20)]
    [InlineData("1 < 2 </b>", "1 < 2 </b>", 20)]
    [InlineData("<color=nothing>a", "<color=nothing>a", 20)]
    public void Known_tags_apply_and_others_are_text(string rich, string plain, float size)
    {
        var expected = new TextLayout(plain, Style with { Size = size });

        // Tags that apply take up no width, in capitals too; unknown, unopened or wrongly filled
        // ones are measured as the characters they are.
        Assert.Equal(expected.Width, new TextLayout(rich, Style, rich: true).Width, 2);
        Assert.True(new TextLayout(rich, Style).Width >= expected.Width * 20 / size); // plain: every character shows
    }

    [Fact]
    public void Colours_come_from_tags_where_there_are_some()
    {
        using var surface = SKSurface.Create(new SKImageInfo(60, 40));
        surface.Canvas.Clear();
        new TextLayout("█<color=#0000FF80>█</color>█", Style, rich: true).Draw(surface.Canvas, 0, 0, colour: SKColors.Red);
        using var pixels = surface.PeekPixels();
        // The three blocks are equally wide, so 0.5, 1.5 and 2.5 times this width are their
        // middles. The colour given to Draw holds wherever no tag sets another.
        var third = new TextLayout("█", Style).Width;

        SKColor At(float x) => pixels.GetPixelColor((int)x, 16);
        Assert.Equal(SKColors.Red, At(third / 2));
        Assert.Equal(new SKColor(0, 0, 255, 0x80), At(third * 1.5f));
        Assert.Equal(SKColors.Red, At(third * 2.5f));
    }

    [Theory]
    [InlineData("ปี้ที่ฟ้า", 0)]
    [InlineData("ฐูญูปฏู", 0)]
    [InlineData("น้ำ 2,480 NineK", 5)]
    [InlineData("မြန်မာ က္က", 3)]
    public void Nothing_is_drawn_outside_the_ink(string text, float outline)
    {
        var layout = new TextLayout(text, Style with { Size = 40, Outline = outline, AlignX = AlignX.Centre, AlignY = AlignY.Middle });
        using var surface = SKSurface.Create(new SKImageInfo(600, 200));
        surface.Canvas.Clear();
        layout.Draw(surface.Canvas, 300, 100);
        // From here on Clear reaches only the ink's box, which is given relative to the point of
        // drawing. Any pixel that survives it was drawn outside. The pixels are looked at before
        // as well, since an empty picture would pass too.
        surface.Canvas.ClipRect(SKRect.Create(layout.Ink.Left + 300, layout.Ink.Top + 100, layout.Ink.Width, layout.Ink.Height));
        // Looks straight at the surface's memory, so the same view shows the picture before and
        // after it is cleared.
        using var pixels = surface.PeekPixels();
        Assert.Contains(pixels.GetPixelSpan<uint>().ToArray(), pixel => pixel != 0);
        surface.Canvas.Clear();
        Assert.DoesNotContain(pixels.GetPixelSpan<uint>().ToArray(), pixel => pixel != 0);
    }

    [Theory]
    [InlineData("❤️")]
    [InlineData("1️⃣")]
    [InlineData("❤️‍🔥")]
    [InlineData("👩‍❤️‍👨")]
    [InlineData("⚡")]
    [InlineData("🏴󠁧󠁢󠁥󠁮󠁧󠁿")]
    public void An_emoji_is_one_picture_whatever_it_is_made_of(string emoji)
    {
        Assert.Equal(new TextLayout("😀", Style).Width, new TextLayout(emoji, Style).Width, 3);
        // A blank after an emoji must be as wide as one between letters, and not come from the
        // emoji's font.
        Assert.Equal(new TextLayout("a b", Style).Width - new TextLayout("ab", Style).Width, new TextLayout(emoji + " b", Style).Width - new TextLayout(emoji + "b", Style).Width, 3);
    }

    [Fact]
    public void Counters_keep_their_width()
    {
        var even = Style with { EvenDigits = true };
        Assert.Equal(new TextLayout("88,888", even).Width, new TextLayout("11,111", even).Width, 3);
    }

    [Fact]
    public void Drawing_again_allocates_nothing()
    {
        var layout = new TextLayout("ยินดีด้วย 1,250", Style with { Outline = 4, Gradient = [SKColors.White, SKColors.Gold] });
        using var surface = SKSurface.Create(new SKImageInfo(200, 50));
        // Draws once before measuring, so that whatever is set up on first use isn't counted.
        layout.Draw(surface.Canvas, 0, 0, 0.5f);
        // What the runtime itself takes falls into one of them at most.
        Assert.Equal(0, Enumerable.Range(0, 3).Min(_ =>
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < 100; i++)
                layout.Draw(surface.Canvas, 0, 0, 0.5f);
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }));
    }

    [Fact]
    public void Text_from_outside_cannot_break_a_layout()
    {
        // Control characters, lone surrogates, marks without a letter, text from right to left:
        // each is laid out at three widths. There is nothing to compare; the test fails if one of
        // them throws.
        foreach (var text in new[] { "\0\u0001", "\uD800", "้้้้", "เ", "\u200B\u200D", "\uDBFF\uDFFF", "مرحبا بك abc", "a\r\nb", "👨‍👩‍👧", "က္", "\t" })
            foreach (var width in new[] { 0f, 5f, 40f })
                new TextLayout(text, Style, new TextRoom(width, 20, 2, 5), rich: true, carets: true).Dispose();
        // A control character and one for private use take up no room, rather than showing as
        // boxes.
        Assert.Equal(0, new TextLayout("\0\uE000", Style).Width);
    }

    [Fact]
    public void A_missing_font_is_named_and_replaced()
    {
        // Names are tried in order and "|" separates them within one entry. Neither of the first
        // two exists, so the standard font steps in, while Missing still reports the name.
        Fonts.Register("test", "No Such Sans|Nor This", Fonts.Standard[0]);
        Assert.Contains("No Such Sans", Fonts.Missing());
        Assert.True(new TextLayout("abc", Style with { Face = "test" }).Width > 0);
        // Also clears the report for the tests that come after.
        Fonts.Register("test", Fonts.Standard);
        Assert.Null(Fonts.Missing());
    }

    [Fact]
    public void Letters_beside_the_program_come_before_the_system_s()
    {
        // Copies an installed font into a folder under a family name of its own. If text in that
        // name is as wide as in the installed font, it must have come from the files. This needs
        // Noto Sans Thai on the machine.
        var (folder, usual) = (Directory.CreateTempSubdirectory(), Fonts.Folder);
        try
        {
            // The system knows no such family.
            foreach (var style in new[] { "Regular", "Bold" })
                File.WriteAllBytes(Path.Combine(folder.FullName, $"OurThai-{style}.ttf"), FileOf("Noto Sans Thai", style == "Bold" ? 700 : 400));
            Fonts.Folder = folder.FullName;
            // The family's name has a blank that the file names lack, and must still be matched to
            // them.
            Fonts.Register("ours", "Our Thai");
            Fonts.Register("system's", "Noto Sans Thai");
            Assert.Null(Fonts.Missing());
            foreach (var weight in new[] { 400, 800 })
                Assert.Equal(Width("system's", weight), Width("ours", weight));
            // Shows that both files are used: with the regular one alone, the two weights would be
            // equally wide.
            Assert.NotEqual(Width("ours", 400), Width("ours", 800));
        }
        finally
        {
            // The folder setting and the face go back before the files are deleted, so that no
            // later text looks for them there.
            Fonts.Folder = usual;
            Fonts.Register("ours", Fonts.Standard);
            folder.Delete(recursive: true);
        }

        static float Width(string face, int weight) => new TextLayout("ยินดีด้วย", Style with { Face = face, Weight = weight }).Width;

        static byte[] FileOf(string family, int weight)
        {
            using var typeface = SKFontManager.Default.MatchFamily(family, new SKFontStyle(weight, 5, SKFontStyleSlant.Upright));
            using var stream = typeface.OpenStream();
            var bytes = new byte[stream.Length];
            stream.Read(bytes, bytes.Length);
            return bytes;
        }
    }
}
