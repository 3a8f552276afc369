namespace Velmora.Client.Qel;

/// <summary>How far a download of bundles is.</summary>
public readonly record struct ProgressData(float Progress, int LoadedFile, int TotalFile);

/// <summary>Fetches content bundles and hands out what is in them. Callbacks come on the main thread.</summary>
public interface IBundleLoader
{
    bool IsReady();
    void Setup(Action<bool> on_complete);

    /// <summary>The asset as soon as its bundle is there.</summary>
    void Load<T>(string bundle_name, string asset_name, Action<T?> on_complete) where T : class;

    /// <summary>The asset of a bundle that was loaded before, or none.</summary>
    T? Load<T>(string bundle_name, string asset_name) where T : class;

    void LoadWithSub<T>(string bundle_name, string asset_name, Action<T[]?> on_complete) where T : class;

    /// <summary>The name of the scene in a bundle.</summary>
    void LoadLevel(string bundle_name, Action<string?> on_complete);

    /// <summary>Downloads what is missing; the callback gets the names, or none when one could not be had.</summary>
    void LoadBundle(IReadOnlyList<string> bundle_name, Action<ProgressData>? on_progress, Action<IReadOnlyList<string>?> on_complete);
}
