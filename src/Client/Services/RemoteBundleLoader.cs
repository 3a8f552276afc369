/*
 * Fetches a YAML manifest and the bundles it lists, opens them and hands out the pictures, sounds,
 * texts and scene names inside. Setup comes first, because the manifest supplies the dependencies
 * and sizes that LoadBundle works with. Longer work is written as iterators, which Add puts into
 * _Pending and Process runs one after another. Download brings a bundle to the disk and Open
 * enters it in _Downloaded; Take then reads assets from it and remembers them in _Assets. Failure
 * reaches the callbacks as null or false, whereas the Load that returns its asset throws for a
 * bundle that isn't open.
 */
using System.Text;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client.Qel;

/// <summary>
/// The loader of the whole run: a manifest from the web names the bundles, downloads stay on disk for each version. All
/// that takes time goes through one queue, so that the manifest, downloads and assets never get into each other's way.
/// </summary>
public sealed class RemoteBundleLoader(string url) : IBundleLoader
{
    /// <summary>
    /// Tries for one bundle. An answer of 503 and a stored file that can't be opened both use one
    /// up; on the last try a 503 is no longer waited out, so there are at most nine waits of a
    /// second.
    /// </summary>
    const int Attempts = 10;

    /// <summary>A download that stands still for so many seconds counts as cut off.</summary>
    const double Patience = 30;

    readonly string _URL = url + "/android";
    readonly Dictionary<string, BundleFile> _Downloaded = [];
    /// <summary>
    /// The type is part of the key because one name can stand for a picture and a sound. Weak
    /// references let unused assets be collected; a dead entry stays until Take replaces it.
    /// </summary>
    readonly Dictionary<(string Bundle, string Asset, Type), WeakReference> _Assets = [];
    readonly Queue<IEnumerable<Wait>> _Pending = [];
    BundleManifest? _Manifest;
    bool _IsReady, _IsProcess;

    /// <summary>Hears how far the store is, in percent, while it still makes the bundles.</summary>
    public Action<int>? Making { get; init; }

    public bool IsReady() => _IsReady;

    public void Setup(Action<bool> on_complete)
    {
        Add(Steps());

        IEnumerable<Wait> Steps()
        {
            Log.Info("RemoteBundleLoader.RequestConfig");
            var request = WebRequest.Get(_URL + "/config.yaml", patience: Patience);
            while (!request.Done)
            {
                // A line such as "# packing 42 %" splits at the spaces, and the part before the
                // percent sign, 42, is reported. Other lines are passed over.
                if (request.LastLine is ['#', .., ' ', '%'] line && int.TryParse(line.Split(' ')[^2], out var percent))
                    Making?.Invoke(percent);
                yield return Wait.FrameEnd;
            }
            if (!request.Ok)
                Log.Error($"RemoteBundleLoader.RequestConfig: {request.Error} at URL[{request.Url}]");
            _Manifest = request.Ok ? BundleManifest.Read(request.Text) : null;
            _IsReady = _Manifest is not null && new BundleCache().Setup(_Manifest);
            Log.Info($"RemoteBundleLoader.Setup: Setup {(_IsReady ? "Complete" : "Failed")}");
            on_complete(_IsReady);
        }
    }

    /// <summary>
    /// Answers at once, without progress, when all is open already. Otherwise the result lists the
    /// open bundles first and the fetched ones after, dependencies included, so its order may
    /// differ from the request.
    /// </summary>
    public void LoadBundle(IReadOnlyList<string> bundle_name, Action<ProgressData>? on_progress, Action<IReadOnlyList<string>?> on_complete)
    {
        var all = new List<string>();
        foreach (var name in bundle_name)
            Expand(name);
        var loaded = all.FindAll(_Downloaded.ContainsKey);
        var missing = all.FindAll(name => !_Downloaded.ContainsKey(name));
        if (missing.Count == 0)
            on_complete(loaded);
        else
            Add(Download(missing, on_progress, fetched => on_complete(fetched is null ? null : [.. loaded, .. fetched])));

        void Expand(string name)
        {
            // This check also ends circles: if A needs B and B needs A, the list stops at A, B.
            if (all.Contains(name))
                return;
            all.Add(name);
            foreach (var other in _Manifest?.GetDependencies(name) ?? [])
                Expand(other);
        }
    }

    IEnumerable<Wait> Download(List<string> names, Action<ProgressData>? on_progress, Action<List<string>?> done)
    {
        var progress = new ProgressData { TotalFile = names.Count, TotalFileSize = names.Sum(name => _Manifest?.GetContent(name)?.Size ?? 0) };
        var fetched = new List<string>();
        var finished = 0L;
        foreach (var name in names)
        {
            if (_Manifest?.GetContent(name) is not { } content)
            {
                Log.Error($"RemoteBundleLoader.RequestBundle: invalid bundle name[{name}]");
                break;
            }
            Log.Info($"RemoteBundleLoader.RequestBundle: bundle[{name}]");
            var address = $"{_URL}/{name}";
            string? cut = null;
            (progress.Name, progress.FileSize) = (name, content.Size);
            // An earlier task in the queue may have opened the bundle since LoadBundle looked;
            // then no try is made and it still counts as fetched.
            for (var attempt = 0; attempt < Attempts && !_Downloaded.ContainsKey(name); attempt++)
            {
                Report(0);
                Task? storing = null;
                // A file left on disk is opened without a download. If it turns out broken, Open
                // drops it and the next try fetches it.
                if (!File.Exists(BundleCache.FileOf(content)))
                {
                    var request = WebRequest.Get(address, patience: Patience);
                    while (!request.Done)
                    {
                        Report(request.Progress);
                        yield return Wait.FrameEnd;
                    }
                    // The store is still making it.
                    if (request.Status == 503 && attempt < Attempts - 1)
                    {
                        yield return Wait.Seconds(1);
                        continue;
                    }
                    if (!request.Ok)
                    {
                        cut = request.Error;
                        break;
                    }
                    // The write runs on the thread pool. Its exception isn't thrown here, as
                    // IsCompleted is true for a failed task too; it comes out in Open.
                    storing = Task.Run(() => BundleCache.Store(content, request.Bytes));
                    yield return Wait.Until(() => storing.IsCompleted);
                }
                if (Open(content, storing) is { } fault)
                    Log.Error($"RemoteBundleLoader.RequestBundle bundle[{name}]: {fault} at URL[{address}] retry ({attempt}/{Attempts})");
            }
            if (cut is not null)
            {
                Log.Error($"RemoteBundleLoader.RequestBundle bundle[{name}]: {cut} at URL[{address}]");
                break;
            }
            // The tries are used up without a file that opens. Later names are still fetched and
            // stay open for another call, but this one ends with null because the counts differ; a
            // failed request, by contrast, stops the list.
            if (!_Downloaded.ContainsKey(name))
                continue;
            fetched.Add(name);
            finished += content.Size;
            (progress.LoadedSize, progress.Progress, progress.TotalLoadedSize) = (content.Size, 1, finished);
            progress.LoadedFile++;
        }
        progress.Name = "";
        on_progress?.Invoke(progress);
        yield return Wait.Seconds(0.5f);
        done(fetched.Count == names.Count ? fetched : null);

        // With 100 bytes finished and a bundle of 300 at half, LoadedSize is 150 and
        // TotalLoadedSize 250.
        void Report(float part)
        {
            progress.Progress = part;
            progress.LoadedSize = (long)(progress.FileSize * part);
            progress.TotalLoadedSize = progress.LoadedSize + finished;
            on_progress?.Invoke(progress);
        }
    }

    /// <summary>Opens the stored file. What is wrong with it, if anything; then it is gone and must be fetched again.</summary>
    string? Open(Content content, Task? storing)
    {
        try
        {
            // The task is complete by now, so this doesn't block. GetResult rethrows the exception
            // itself and not an AggregateException, which the filter below would let through.
            storing?.GetAwaiter().GetResult();
            _Downloaded[content.Name] = new(BundleCache.FileOf(content));
            return null;
        }
        catch (Exception e) when (e is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            BundleCache.Drop(content);
            return e.Message;
        }
    }

    // ---- assets

    public T? Load<T>(string bundle_name, string asset_name) where T : class =>
        _Downloaded.TryGetValue(bundle_name, out var bundle) ? Take<T>(bundle, bundle_name, asset_name)
            : throw new QelException($"RemoteBundleLoader.GetLoadedAsset: bundle[{bundle_name}] not found");

    public void Load<T>(string bundle_name, string asset_name, Action<T?>? on_complete) where T : class =>
        WithBundle(bundle_name, bundle =>
        {
            var asset = bundle is null ? null : Take<T>(bundle, bundle_name, asset_name);
            if (bundle is not null && asset is null)
                Log.Error($"RemoteBundleLoader.RequestAsset bundle[{bundle_name}]: cannot load asset[{asset_name}]");
            on_complete?.Invoke(asset);
        });

    public void LoadWithSub<T>(string bundle_name, string asset_name, Action<T[]?> on_complete) where T : class =>
        WithBundle(bundle_name, bundle =>
        {
            // Takes the asset itself and what lies under it: "icons" matches "icons" and "icons/a"
            // but not "icons2".
            var names = bundle?.Names(KindOf<T>()).Where(name => name == asset_name || name.StartsWith(asset_name + "/", StringComparison.Ordinal)).ToArray();
            if (names is { Length: 0 })
                Log.Error($"RemoteBundleLoader.RequestAssetWithSub bundle[{bundle_name}]: cannot load asset[{asset_name}]");
            on_complete(names is null or { Length: 0 } ? null : Array.ConvertAll(names, name => Take<T>(bundle!, bundle_name, name)!));
        });

    /// <summary>
    /// Gives the first scene's name without folder and extension; null also when the bundle holds
    /// no scene.
    /// </summary>
    public void LoadLevel(string bundle_name, Action<string?> on_complete) =>
        LoadBundle([bundle_name], null, loaded =>
            on_complete(loaded is null ? null : Path.GetFileNameWithoutExtension(_Downloaded[bundle_name].Names(AssetKind.Scene).FirstOrDefault())));

    /// <summary>Hands the bundle over in its turn, or none.</summary>
    void WithBundle(string name, Action<BundleFile?> use)
    {
        // Even for an open bundle, use waits behind what is already queued; a failure is passed on
        // straight away.
        LoadBundle([name], null, loaded =>
        {
            if (loaded is null)
                use(null);
            else
                Add(Steps());
        });

        IEnumerable<Wait> Steps()
        {
            use(_Downloaded[name]);
            yield break;
        }
    }

    T? Take<T>(BundleFile bundle, string bundle_name, string name) where T : class
    {
        // Whoever asks for the same thing gets the same thing, as long as anybody holds it.
        if (_Assets.TryGetValue((bundle_name, name, typeof(T)), out var kept) && kept.Target is T known)
            return known;
        if (!bundle.Has(KindOf<T>(), name))
            return null;
        // Pictures and clips receive a function that reads the bytes, while text is decoded here.
        // The sprite's name is the part after the last slash, "coin" for "ui/coin"; without a
        // slash, -1 + 1 keeps the whole name.
        object made = typeof(T) == typeof(Sprite) ? new Sprite(() => SKImage.FromEncodedData(Bytes()), name[(name.LastIndexOf('/') + 1)..])
            : typeof(T) == typeof(AudioClip) ? new AudioClip(name, Bytes)
            : Encoding.UTF8.GetString(Bytes());
        _Assets[(bundle_name, name, typeof(T))] = new(made);
        return (T)made;

        byte[] Bytes() => bundle.Read(KindOf<T>(), name)!;
    }

    static AssetKind KindOf<T>() =>
        typeof(T) == typeof(Sprite) ? AssetKind.Picture
        : typeof(T) == typeof(AudioClip) ? AssetKind.Sound
        : typeof(T) == typeof(string) ? AssetKind.Text
        : throw new NotSupportedException($"Bundles hold no {typeof(T).Name}");

    // ---- the queue

    void Add(IEnumerable<Wait> task)
    {
        _Pending.Enqueue(task);
        if (!_IsProcess)
            Routine.Start(Process());
    }

    IEnumerable<Wait> Process()
    {
        _IsProcess = true;
        try
        {
            while (_Pending.TryDequeue(out var next))
                yield return Routine.Start(next);
        }
        finally
        {
            // Must be reset even if the loop breaks off: with the flag left on, Add would only
            // enqueue and nothing would run.
            _IsProcess = false;
        }
    }
}
