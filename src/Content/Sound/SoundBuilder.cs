using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

namespace Velmora.Content;

/// <summary>
/// Makes the sound bundles' clips out of the scores and recipes in content/. A clip is made again only when its recipe or
/// the synthesiser has changed.
/// </summary>
public static class SoundBuilder
{
    /// <summary>Each is a folder of recipes, and each recipe is a clip.</summary>
    public static readonly string[] Bundles = ["bgm", "bgm_room", "sound", "voice_male", "voice_female", "voice_dealer"];

    /// <summary>
    /// Builds one bundle or several side by side; <paramref name="made"/> keeps the finished clips between builds. Gives the
    /// clip files by bundle and name. Progress hears how much of what had to be made is ready, 0 to 1, from any thread.
    /// </summary>
    /// <param name="now">Clips of other bundles are only named.</param>
    public static Dictionary<(string Bundle, string Name), string> Build(string content, string made, IEnumerable<string> bundles, Action<double>? progress = null, Func<string, bool>? now = null)
    {
        var clips = bundles.SelectMany(b => Directory.GetFiles(Path.Combine(content, b), "*.txt").Order(StringComparer.Ordinal)
            .Select(f => (Bundle: b, Name: Path.GetFileNameWithoutExtension(f)))).ToArray();
        var files = clips.ToDictionary(c => c, c => Path.Combine(made, $"{c.Name}.{Key(File.ReadAllText(Recipe(c)))}.clip"));
        // one after another in this order, music first: it takes longest
        var queue = clips.Where(c => now?.Invoke(c.Bundle) != false && !Made.Has(files[c])).OrderByDescending(c => Mastering.GroupOf(c.Name).Window).ToArray();
        var ready = 0;
        Parallel.ForEach(Partitioner.Create(queue, EnumerablePartitionerOptions.NoBuffering), clip =>
        {
            Made.Write(files[clip], Make(clip.Name, File.ReadAllText(Recipe(clip))));
            progress?.Invoke((double)Interlocked.Increment(ref ready) / queue.Length);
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
    internal static Sound Play(string name, string recipe) =>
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
