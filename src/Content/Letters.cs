using SkiaSharp;

namespace Velmora.Content;

/// <summary>A published game brings its letters: they come from this machine's fonts.</summary>
static class Letters
{
    /// <summary>Fills the program's folder "fonts". Each file is named FAMILY-Regular.ttf or FAMILY-Bold.ttf, without spaces: so the game finds it.</summary>
    /// <param name="emoji">Systems other than Linux have their own.</param>
    public static void Bring(string program, bool emoji, Action<string> say)
    {
        var folder = Path.Combine(program, "fonts");
        var missing = new List<string>();
        Copy("fonts-noto-core", [SKFontStyle.Normal, SKFontStyle.Bold], "Noto Sans", "Noto Sans Thai", "Noto Sans Myanmar");
        if (emoji)
            Copy("fonts-noto-color-emoji", [SKFontStyle.Normal], "Noto Color Emoji");
        if (missing.Count > 0)
            say($"content : warning : this machine lacks the fonts {string.Join(", ", missing)}: the game will look for them where it is played");

        void Copy(string package, SKFontStyle[] styles, params string[] families)
        {
            var some = false;
            foreach (var family in families)
                foreach (var style in styles)
                {
                    var name = style.Weight > 500 ? "Bold" : "Regular";
                    using var font = SKFontManager.Default.MatchFamily(family, style);
                    // A file that holds all weights at once would be read as its lightest.
                    if (font == null || font.FontWeight != style.Weight || font.VariationDesignPosition.Length > 0)
                    {
                        missing.Add($"{family} {name}");
                        continue;
                    }
                    using var file = font.OpenStream();
                    var bytes = new byte[file.Length];
                    file.Read(bytes, bytes.Length);
                    Made.Write(Path.Combine(folder, $"{family.Replace(" ", "")}-{name}.ttf"), bytes);
                    some = true;
                }
            if (!some)
                return;
            // where Debian and its relatives keep it
            var licence = $"/usr/share/doc/{package}/copyright";
            if (File.Exists(licence))
                File.Copy(licence, Path.Combine(folder, $"licence of {package}.txt"), overwrite: true);
            else
                say($"content : warning : this machine has no copy of the licence of {package}: put one into {folder} before you pass it on");
        }
    }
}
