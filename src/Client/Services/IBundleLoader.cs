namespace Velmora.Client.Qel;

/// <summary>How far a download of bundles is. One record goes through the whole download.</summary>
public sealed class ProgressData
{
    /// <summary>The bundle that is being fetched; empty in the last report.</summary>
    public string Name = "";

    /// <summary>Of this bundle, 0 to 1.</summary>
    public float Progress;
    public long LoadedSize, FileSize, TotalLoadedSize, TotalFileSize;
    public int LoadedFile, TotalFile;
}

/// <summary>
/// Fetches content bundles and hands out what is in them: a <see cref="Engine.Sprite"/>, an <see cref="Engine.AudioClip"/>
/// or a text, as a string. Callbacks come on the main thread, maybe before the call returns.
/// </summary>
public interface IBundleLoader
{
    bool IsReady();
    void Setup(Action<bool> on_complete);

    /// <summary>The asset as soon as its bundle is there; none when it can't be had.</summary>
    void Load<T>(string bundle_name, string asset_name, Action<T?>? on_complete) where T : class;

    /// <summary>The asset of a bundle that was loaded before, or none.</summary>
    T? Load<T>(string bundle_name, string asset_name) where T : class;

    /// <summary>The asset with all that is filed below its name.</summary>
    void LoadWithSub<T>(string bundle_name, string asset_name, Action<T[]?> on_complete) where T : class;

    /// <summary>The name of the scene in a bundle.</summary>
    void LoadLevel(string bundle_name, Action<string?> on_complete);

    /// <summary>Downloads what is missing; the callback gets the names, or none when one could not be had.</summary>
    void LoadBundle(IReadOnlyList<string> bundle_name, Action<ProgressData>? on_progress, Action<IReadOnlyList<string>?> on_complete);
}
