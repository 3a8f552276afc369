/*
 * Makes one trial for each sound bundle, with its clips in a scrolling list of four columns. Page
 * reads the names and lengths and builds a button for each clip; the buttons share one AudioSource
 * through Press, so a new clip replaces the one that is playing.
 */
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Trials;

/// <summary>Every clip under its name: press one to hear it, press it again to stop it.</summary>
static class SoundTrials
{
    static readonly string[] Bundles = ["bgm", "bgm_room", "sound", "voice_male", "voice_female", "voice_dealer"];

    /// <summary>
    /// Stands below Bundles because static fields are set from top to bottom.
    /// </summary>
    public static readonly Trial[] All = [.. Bundles.Select(b => new Trial("sounds/" + b, () => Page(b)))];

    static void Page(string name)
    {
        ToolkitTrials.Ground();
        using var bundle = new BundleFile(Path.Combine(AppContext.BaseDirectory, "bundles", "android", name));
        var player = new AudioSource();
        var content = new Node("Clips") { new Rows { Columns = 4, Gap = 10, Margin = (4, 4, 4, 4) } };
        foreach (var clip in bundle.Names(AssetKind.Sound).Select(n => new AudioClip(n, () => bundle.Read(AssetKind.Sound, n)!)))
            content.Add(new Node(clip.Name, Place.Centre(286, 64))
            {
                new GlossyButton(Look.Row, () => Press(player, clip)),
                new Node("Name", Place.Inset(14, 6, 14, 28)) { new Label(Look.Text(18, 700), clip.Name) },
                new Node("Length", Place.Inset(14, 34, 14, 6)) { new Label(Look.Small, $"{clip.Seconds:0.00} s{(clip.Loop ? ", loops" : "")}") },
            });
        Scene.Add(new Node("Sounds")
        {
            player,
            new Node("Title", Place.Top(900, 60, y: 14)) { new Label(Look.Title, name) },
            new Node("List", Place.Inset(24, 84, 24, 20)) { ScrollList.Make(content) },
        });
    }

    /// <summary>
    /// Compares before stopping, since the player's clip is the only memory of what was pressed. A
    /// second press clears it, so a third one starts the clip again. Loop is set each time because
    /// the player still has the value of the clip before.
    /// </summary>
    static void Press(AudioSource player, AudioClip clip)
    {
        var again = player.Clip == clip;
        player.Stop();
        player.Clip = again ? null : clip;
        player.Loop = clip.Loop;
        player.Play();
    }
}
