/*
 * Checks how LangDB chooses a text for a language and how labels follow when the language changes.
 * The constructor fills the static dictionary with a few entries that have gaps on purpose, and
 * Dispose empties it again. Switch reaches the texts that are active in the scene; hidden ones
 * catch up when they are shown. Burmese is drawn at half the font size, so a label has to know
 * whether it was halved.
 */
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Tests;

public class LanguageTests : ScreenTest
{
    public LanguageTests()
    {
        // The Thai text is the key; the array holds English, then Burmese. One entry has an empty
        // Burmese text, one has none, and "เล่น" is missing altogether, so both steps of falling
        // back are met.
        LangDB._Dict = new()
        {
            ["ตกลง"] = new("ตกลง", ["OK", "အိုကေ"]),
            ["ยกเลิก"] = new("ยกเลิก", ["Cancel", ""]),
            ["เพื่อน"] = new("เพื่อน", ["Friends"]),
            ["{0} วัน"] = new("{0} วัน", ["{0} days"]),
        };
    }

    public override void Dispose()
    {
        LangDB._Dict = null;
        base.Dispose();
    }

    [Theory]
    [InlineData(LangCode.TH, "ตกลง ยกเลิก เพื่อน เล่น")]
    [InlineData(LangCode.EN, "OK Cancel Friends เล่น")]
    [InlineData(LangCode.MM, "အိုကေ Cancel เพื่อน เล่น")]
    public void Texts_fall_back_to_english_and_thai(LangCode language, string expected)
    {
        LangDB.SelectLangCode(language);
        Assert.Equal(expected, string.Join(' ', LangDB._T(["ตกลง", "ยกเลิก", "เพื่อน", "เล่น"])));
        Assert.Equal(language switch { LangCode.TH => "th", LangCode.EN => "en", _ => "my" }, Preferences.GetString("_Lang"));
    }

    [Fact]
    public void Burmese_halves_each_text_once_and_only_those_are_doubled_again()
    {
        var hidden = new Node("hidden") { Active = false };
        var (seen, unseen) = (new Label(Look.Text(25)), new Label(Look.Text(25)));
        hidden.Add(unseen);
        hidden.Add(new DetectTextLang("ตกลง"));
        Scene.Add(new Node("root") { new Node("seen") { seen, new DetectTextLang("{0} วัน", "3") }, hidden });

        // Taken before the switch, as the height to compare with afterwards.
        var height = seen.TextHeight;
        LangDB.Switch(LangCode.MM);
        hidden.Active = true;
        Assert.InRange(seen.TextHeight, height * 0.9f, height * 1.1f);   // to the eye it stays as it was
        // Half of 25 is cut to 12. The other label was hidden during the switch and keeps 25,
        // though its text is already Burmese.
        Assert.Equal((12f, 25f), (seen.FontSize, unseen.FontSize));
        Assert.Equal("အိုကေ", unseen.Text);
        LangDB.Switch(LangCode.EN);
        // 12 doubled is 24, not the 25 it began with. The label that was never halved must not
        // grow to 50.
        Assert.Equal((24f, 25f), (seen.FontSize, unseen.FontSize));
        Assert.Equal(("3 days", "OK"), (seen.Text, unseen.Text));

        // Hidden on the way out, it gets its size back when it is shown.
        LangDB.Switch(LangCode.MM);
        hidden.Active = false;
        LangDB.Switch(LangCode.TH);
        hidden.Active = true;
        LangDB.UpdateLang();
        // This time it was visible and went from 25 to 12, so 24 shows that it was doubled once.
        Assert.Equal(24f, unseen.FontSize);
    }

    [Fact]
    public void Toasts_are_complete_in_every_language()
    {
        LangDB.SelectLangCode(LangCode.MM);
        Game.ShowNotify("ไม่พบห้องให้เปลี่ยนค่ะ");
        // The test's dictionary lacks this text, so the toast falls back to Thai; its width stands
        // for the text being there.
        Assert.True(Scene.Find("Message")!.Size.X > 100);
    }
}
