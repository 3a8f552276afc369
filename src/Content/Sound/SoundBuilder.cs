using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

namespace Velmora.Content;

/// <summary>
/// Makes the sound bundles' clips out of the scores and recipes in content/. Every name that the game plays must be
/// there. A clip is made again only when its recipe or the synthesiser has changed.
/// </summary>
public static class SoundBuilder
{
    /// <summary>The clips of each bundle, as the game asks for them.</summary>
    public static readonly IReadOnlyDictionary<string, string[]> Clips = new Dictionary<string, string[]>
    {
        ["bgm"] = ["bgm_lobby", "bgm_room", "bgm_title", "bgm_bonus", "bgm_room_league"],
        ["sound"] =
        [
            "btn_click", "btn_click_back", "btn_click_minor", "bgm_bonus_reward", "ui_transition", "board_place", "board_open",
            "card_shuffle", "card_gable", "card_open", "card_swipe", "card_fold",
            "seat_turn", "seat_timeup", "seat_point_match", "seat_point_blind", "seat_point_other", "seat_won", "seat_reward",
            "seat_sit", "seat_stand", "seat_lvup",
            "chip_stack", "chip_stack_end", "chip_topot", "chip_take", "chip_raise", "chip_step_up", "chip_step_down",
            "chip_step_max", "chip_heavy", "chip_move",
            "emote_slap", "emote_egg", "emote_electric", "emote_smash", "emote_congrat", "emote_nail", "emote_candy",
            "emote_soda", "emote_cheer", "emote_sticker", "emote_popper", "emote_sperm",
            "bgm_title_jingle", "room_knock_3", "dice_shaking_edited", "crowd_ambient", "bgm_battle_music_1",
            "sfx_bellring", "sfx_battle_result", "sfx_cheer_0_crowd_ambience", "sfx_cheer_9_crowd_ambience", "sfx_openning_boxing",
        ],
        ["voice_male"] = Lines("cmd-fold", "cmd-check", "cmd-call", "cmd-raise", "cmd-allin"),
        ["voice_female"] = Lines("cmd-fold", "cmd-check", "cmd-call", "cmd-raise", "cmd-allin"),
        ["voice_dealer"] = Lines("goodluck", "greeting", "farewell", "hurry", "comfort", "praise", "invite", "wait"),
    };

    static string[] Lines(params string[] lines) => [.. lines.SelectMany(l => new[] { l + "-1", l + "-2", l + "-3" })];

    /// <summary>
    /// Builds one bundle or several side by side. <paramref name="content"/> holds a folder of recipes for each bundle;
    /// <paramref name="made"/> keeps the finished clips between builds. Gives the clip files by bundle and name.
    /// Progress hears how many of those that had to be made are ready, from any thread.
    /// </summary>
    public static Dictionary<(string Bundle, string Name), string> Build(string content, string made, IEnumerable<string> bundles, Action<int, int>? progress = null)
    {
        var clips = bundles.SelectMany(b => Clips[b].Select(n => (Bundle: b, Name: n))).ToArray();
        var missing = clips.Where(c => !File.Exists(Recipe(c))).Select(c => $"{c.Bundle}/{c.Name}.txt").ToArray();
        if (missing.Length > 0)
            throw new FileNotFoundException("sounds without a recipe: " + string.Join(", ", missing));

        var files = clips.ToDictionary(c => c, c => Path.Combine(made, $"{c.Name}.{Key(File.ReadAllText(Recipe(c)))}.clip"));
        // one after another in this order, music first: it takes longest
        var queue = clips.Where(c => !Made.Has(files[c])).OrderByDescending(c => Mastering.GroupOf(c.Name).Window).ToArray();
        var ready = 0;
        Parallel.ForEach(Partitioner.Create(queue, EnumerablePartitionerOptions.NoBuffering), clip =>
        {
            Made.Write(files[clip], Make(clip.Name, File.ReadAllText(Recipe(clip))));
            progress?.Invoke(Interlocked.Increment(ref ready), queue.Length);
        });
        return files;

        string Recipe((string Bundle, string Name) clip) => Path.Combine(content, clip.Bundle, clip.Name + ".txt");
    }

    /// <summary>One clip, compressed.</summary>
    public static byte[] Make(string name, string recipe)
    {
        try
        {
            var sound = Play(name, recipe);
            Mastering.Finish(sound, name);
            return ClipWriter.Write(sound);
        }
        catch (FormatException e)
        {
            throw new FormatException($"{name}: {e.Message}", e);
        }
    }

    /// <summary>The first word of a recipe says what it is: a score, a voice's line or an effect.</summary>
    static Sound Play(string name, string recipe) =>
        recipe.Split('\n').Select(l => l.Trim()).First(l => l != "" && l[0] != '#').Split(' ')[0] switch
        {
            "tempo" => Score.Play(recipe, name),
            "speaker" => Voice.Say(recipe, name),
            _ => Effect.Make(recipe, name),
        };

    static readonly byte[] _synthesiser = Synthesiser();

    /// <summary>The synthesiser's own source lies in the library, so that no one has to count up a version.</summary>
    static byte[] Synthesiser()
    {
        var library = typeof(SoundBuilder).Assembly;
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var name in library.GetManifestResourceNames().Where(n => n.StartsWith("Sound/")).Order(StringComparer.Ordinal))
        {
            using var source = new MemoryStream();
            library.GetManifestResourceStream(name)!.CopyTo(source);
            hash.AppendData(source.ToArray());
        }
        return hash.GetHashAndReset();
    }

    static string Key(string recipe) =>
        Convert.ToHexStringLower(SHA256.HashData([.. _synthesiser, .. Encoding.UTF8.GetBytes(recipe)]))[..16];
}
