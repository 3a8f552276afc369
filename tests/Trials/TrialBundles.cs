/*
 * Loads pictures from bundle files in a folder beside the program and keeps both the opened
 * bundles and the sprites for later calls. Callbacks are run before the method returns; sub-assets
 * and levels are answered with null.
 */
using SkiaSharp;
using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Trials;

/// <summary>Pictures straight out of the bundles beside the program, without a server.</summary>
public sealed class TrialBundles : IBundleLoader
{
    readonly Dictionary<string, BundleFile> _open = [];
    /// <summary>
    /// Holds null for a picture that its bundle lacks, so it is looked for only once.
    /// </summary>
    readonly Dictionary<(string, string), Sprite?> _kept = [];

    public bool IsReady() => true;
    public void Setup(Action<bool> on_complete) => on_complete(true);
    public void Load<T>(string bundle_name, string asset_name, Action<T?>? on_complete) where T : class => on_complete?.Invoke(Load<T>(bundle_name, asset_name));
    public void LoadWithSub<T>(string bundle_name, string asset_name, Action<T[]?> on_complete) where T : class => on_complete(null);
    public void LoadLevel(string bundle_name, Action<string?> on_complete) => on_complete(null);
    public void LoadBundle(IReadOnlyList<string> bundle_name, Action<ProgressData>? on_progress, Action<IReadOnlyList<string>?> on_complete) => on_complete(bundle_name);

    public T? Load<T>(string bundle_name, string asset_name) where T : class
    {
        if (!_open.TryGetValue(bundle_name, out var bundle))
        {
            var file = Path.Combine(AppContext.BaseDirectory, "bundles", "android", bundle_name);
            // A missing file is not remembered, so the next call looks on the disk again.
            if (!File.Exists(file))
                return null;
            _open[bundle_name] = bundle = new(file);
        }
        if (!_kept.TryGetValue((bundle_name, asset_name), out var kept))
            _kept[(bundle_name, asset_name)] = kept = bundle.Read(AssetKind.Picture, asset_name) is { } bytes ? new(SKImage.FromEncodedData(bytes), name: asset_name) : null;
        // Gives null when T is a type that a Sprite is not.
        return kept as T;
    }
}
