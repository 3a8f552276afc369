/*
 * Serves texts, sounds and pictures from bundle files in a folder beside the program. Load opens a
 * bundle at its first use, or expects LoadBundle to have done so when Preloaded is off, and both
 * go through Open, which keeps each file in _open. The callbacks are called before the method
 * returns, so nothing here has to be waited for.
 */
using System.Text;
using SkiaSharp;
using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Trials;

/// <summary>The content bundles that were built beside this program, without a download.</summary>
public sealed class LocalBundles : IBundleLoader
{
    /// <summary>
    /// A bundle in here is served by Load even if its name is put into Missing later; LoadBundle
    /// still refuses it.
    /// </summary>
    readonly Dictionary<string, BundleFile> _open = [];
    /// <summary>
    /// Keeps one sprite per picture, so asking twice gives the same object.
    /// </summary>
    readonly Dictionary<(string, string), Sprite> _sprites = [];

    /// <summary>Bundles that can't be had.</summary>
    public HashSet<string> Missing { get; } = [];

    /// <summary>Pictures and sounds that were asked for in vain.</summary>
    public static HashSet<string> Absent { get; } = [];

    /// <summary>Texts that are other ones here, by bundle and name.</summary>
    public Dictionary<(string, string), string> Texts { get; } = [];

    /// <summary>Whether everything counts as downloaded from the start.</summary>
    public bool Preloaded { get; init; } = true;

    public bool IsReady() => true;
    public void Setup(Action<bool> on_complete) => on_complete(true);

    public T? Load<T>(string bundle_name, string asset_name) where T : class
    {
        if (!_open.TryGetValue(bundle_name, out var bundle))
            bundle = Preloaded && !Missing.Contains(bundle_name) ? Open(bundle_name) : throw new QelException($"{bundle_name} is not loaded");
        // A text from Texts wins over the bundle's, but the bundle must still open, as that
        // happens first. A text that is in neither gives null and isn't noted in Absent.
        if (typeof(T) == typeof(string))
            return Texts.GetValueOrDefault((bundle_name, asset_name)) as T ?? (bundle.Read(AssetKind.Text, asset_name) is { } text ? Encoding.UTF8.GetString(text) as T : null);
        if (typeof(T) == typeof(AudioClip))
            return bundle.Has(AssetKind.Sound, asset_name) ? new AudioClip(asset_name, () => bundle.Read(AssetKind.Sound, asset_name)!) as T : Miss();
        // Other types give null without a note in Absent.
        if (typeof(T) != typeof(Sprite))
            return null;
        // The sprite gets a function that reads and decodes the picture, not the picture itself.
        if (!_sprites.TryGetValue((bundle_name, asset_name), out var sprite) && bundle.Has(AssetKind.Picture, asset_name))
            _sprites[(bundle_name, asset_name)] = sprite = new(() => SKImage.FromEncodedData(bundle.Read(AssetKind.Picture, asset_name)), asset_name);
        return sprite as T ?? Miss();

        T? Miss()
        {
            Absent.Add($"{bundle_name}/{asset_name}");
            return null;
        }
    }

    /// <summary>
    /// A bundle that isn't loaded throws here too; the callback gets null only for an absent asset.
    /// </summary>
    public void Load<T>(string bundle_name, string asset_name, Action<T?>? on_complete) where T : class => on_complete?.Invoke(Load<T>(bundle_name, asset_name));

    public void LoadWithSub<T>(string bundle_name, string asset_name, Action<T[]?> on_complete) where T : class => on_complete(null);

    public void LoadLevel(string bundle_name, Action<string?> on_complete) => on_complete("");

    public void LoadBundle(IReadOnlyList<string> bundle_name, Action<ProgressData>? on_progress, Action<IReadOnlyList<string>?> on_complete)
    {
        // All or nothing: one missing name answers null before any bundle is opened.
        if (bundle_name.Any(Missing.Contains))
        {
            on_complete(null);
            return;
        }
        // Reports once, under the first name, so the list mustn't be empty when progress is
        // wanted.
        on_progress?.Invoke(new() { Name = bundle_name[0], Progress = 0.6f, TotalFile = bundle_name.Count });
        foreach (var name in bundle_name)
            Open(name);
        on_complete(bundle_name);
    }

    BundleFile Open(string name) =>
        _open.TryGetValue(name, out var bundle) ? bundle : _open[name] = new(Path.Combine(AppContext.BaseDirectory, "bundles", "android", name));
}
