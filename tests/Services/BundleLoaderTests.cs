/*
 * Checks how RemoteBundleLoader reads its manifest, fetches bundles with their dependencies, tries
 * again or gives up, and keeps files in BundleCache. A test first tells FakeWeb what to answer,
 * then calls Setup for the manifest and Load for the bundles; both let frames pass until the
 * loader has called back. The web's list of requests is the main evidence, and the manifest itself
 * is one of them.
 */
using System.Text;
using SkiaSharp;
using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Tests;

public class BundleLoaderTests : ScreenTest
{
    const string Empty = "VBDL\x04\0\0\0\0\0\0\0";
    /// <summary>One text "a" that reads "hi".</summary>
    const string WithText = "VBDL\x13\0\0\0\x01\0\0\0\x03\x01" + "a\0\0\0\0\0\0\0\0\x02\0\0\0hi";

    /// <summary>
    /// Field initialisers run before the constructor of ScreenTest, so this web already answers
    /// while that one lets its frames pass. Dispose of the base puts the silent one back.
    /// </summary>
    readonly FakeWeb _web = new();
    readonly RemoteBundleLoader _loader = new("http://localhost/store");

    /// <summary>
    /// The counts of requests below hold only if no earlier test has left a bundle on the disk.
    /// </summary>
    public BundleLoaderTests() => BundleCache.ClearAll();

    /// <summary>Entries like "a:1<b,c": name, version, dependencies.</summary>
    bool Setup(params string[] bundles)
    {
        // "a:1<b,c" becomes name a, a hash of 31 zeros and a 1, and the dependencies [b,c].
        // Without "<" the missing part is null, which is written as an empty list.
        _web.On("config.yaml", "Content:\n" + string.Concat(bundles.Select(b =>
            $"- Name: {b.Split(':')[0]}\n  CRC: 1\n  Hash: {b.Split(':', '<')[1].PadLeft(32, '0')}\n  Size: 10\n  Transient: false\n  Dependencies: [{b.Split('<').ElementAtOrDefault(1)}]\n")));
        return Setup();
    }

    bool Setup()
    {
        bool? ready = null;
        _loader.Setup(r => ready = r);
        Until(() => ready is not null);
        return ready!.Value;
    }

    IReadOnlyList<string>? Load(params string[] names)
    {
        // Needs a flag of its own, because null is a result too: it stands for a download that
        // failed.
        var done = false;
        IReadOnlyList<string>? loaded = null;
        _loader.LoadBundle(names, null, all => (done, loaded) = (true, all));
        Until(() => done);
        return loaded;
    }

    [Fact]
    public void BundlesComeWithWhatTheyNeedAndOnlyOnce()
    {
        // a and b need each other, so the loader must not follow the circle for ever; c comes
        // along because a needs it.
        Assert.True(Setup("a:1<b,c", "b:1<a", "c:1"));
        foreach (var name in "abc")
            _web.On($"android/{name}", WithText);
        Assert.Equal(["a", "b", "c"], Load("a", "b"));
        // The one taken off is the request for config.yaml.
        Assert.Equal(3, _web.Asked.Count - 1);

        var (reports, loaded) = (0, false);
        // All are loaded by now, so the answer comes within the call, without a frame or a report
        // of progress. The names asked for come first, in their order, and then b, which a needs.
        _loader.LoadBundle(["c", "a"], _ => reports++, all => loaded = all!.SequenceEqual(["c", "a", "b"]));
        Assert.True(loaded);
        Assert.Equal(0, reports);

        Assert.Equal("hi", _loader.Load<string>("a", "a"));
        Assert.Null(_loader.Load<Sprite>("a", "a"));
        Assert.Throws<QelException>(() => _loader.Load<string>("d", "a"));
        // Starts as something other than null, to tell a callback with null from no callback.
        string? scene = "?";
        _loader.LoadLevel("a", name => scene = name);
        Assert.Null(scene);
    }

    [Fact]
    public void ADamagedBundleIsFetchedTenTimesAndTheOthersStillCome()
    {
        Setup("a:1", "b:1");
        _web.On("android/a", "rubbish").On("android/b", Empty);
        Assert.Null(Load("a", "b"));
        Assert.Equal((10, 1), (_web.Count("android/a"), _web.Count("android/b")));

        // b was kept although the whole load failed, so it is listed first and not fetched again;
        // a gets its eleventh request.
        _web.On("android/a", Empty);
        Assert.Equal(["b", "a"], Load("a", "b"));
        Assert.Equal((11, 1), (_web.Count("android/a"), _web.Count("android/b")));
    }

    [Fact]
    public void ABundleThatIsStillBeingMadeIsAskedForAgain()
    {
        Setup("a:1");
        // FakeWeb notes a request before it answers, so the count includes the present one: the
        // first two get 503 and the third gets the bundle.
        _web.On("android/a", () => _web.Count("android/a") < 3 ? (503, []) : (200, Encoding.UTF8.GetBytes(Empty)));
        Assert.Equal(["a"], Load("a"));
        _web.On("android/b", "", 503);
        Setup("b:1");
        Assert.Null(Load("b"));
        Assert.Equal(10, _web.Count("android/b"));
    }

    [Fact]
    public void APictureOfABundleThatIsStillToComeShowsWhenItIsHere()
    {
        using var canvas = new OffscreenCanvas(2, 2);
        using var image = canvas.Snapshot();
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        Setup("a:1");
        // Built like WithText, but with a picture: the size of the PNG stands in four bytes before
        // its data, where the text has 2 for "hi".
        byte[] bundle = [.. "VBDL"u8, 0x13, 0, 0, 0, 1, 0, 0, 0, 1, 1, (byte)'a', 0, 0, 0, 0, 0, 0, 0, 0, .. BitConverter.GetBytes((int)png.Size), .. png.ToArray()];
        _web.On("android/a", () => (200, bundle));
        Client.Game._BundleLoader = _loader;
        var picture = new Picture(new Sprite(image));
        Scene.Add(new Node("picture") { picture });

        // The picture had a sprite, which is taken away at once; the one from the bundle appears
        // when the download is done.
        Client.Main.GetImage(picture, "a", "a");
        Assert.Null(picture.Sprite);
        Until(() => picture.Sprite is not null);
    }

    [Theory]
    [InlineData("a", "unknown", "b", 1)]
    [InlineData("broken", "a", "b", 1)]
    public void AFailureEndsTheDownload(string first, string second, string third, int asked)
    {
        // One request for a bundle in either case: a name missing from the manifest ends the load
        // without a further one, and a 500 is not tried again as a 503 is.
        Setup("a:1", "b:1", "broken:1");
        _web.On("android/a", Empty).On("android/b", Empty).On("android/broken", "", 500);
        Assert.Null(Load(first, second, third));
        Assert.Equal(asked, _web.Asked.Count - 1);
    }

    [Fact]
    public void OnlyPresentVersionsStayOnTheDisk()
    {
        _web.On("android/a", Empty).On("android/b", Empty);
        Setup("a:1", "b:1");
        Load("a", "b");
        var (a, b) = (BundleCache.FileOf(new() { Name = "a", Hash = "1".PadLeft(32, '0') }), BundleCache.FileOf(new() { Name = "b", Hash = "1".PadLeft(32, '0') }));
        Assert.True(File.Exists(a) && File.Exists(b));

        // The new manifest has another version of a and no b, so the old files of both must go.
        Assert.True(Setup("a:2"));
        Assert.False(File.Exists(a) || File.Exists(b));
        Assert.Equal("a", Preferences.GetString("BUNDLE_LOADED"));
    }

    [Fact]
    public void WhatAnotherWindowHasStoredIsAsGood()
    {
        var content = new Client.Qel.Content { Name = "a", Hash = "1".PadLeft(32, '0') };
        var file = BundleCache.FileOf(content);
        Directory.CreateDirectory(file);   // nothing takes the place of a folder
        Assert.ThrowsAny<Exception>(() => BundleCache.Store(content, [1]));
        Assert.Empty(Directory.GetFiles(Path.GetDirectoryName(file)!));

        Directory.Delete(file);
        // Another window's file is in place, and a folder blocks the .new name with this process's
        // id. Store must then accept what is there: it throws nothing, and the content stays [2].
        File.WriteAllBytes(file, [2]);
        Directory.CreateDirectory($"{file}.{Environment.ProcessId}.new");
        BundleCache.Store(content, [1]);
        Assert.Equal([2], File.ReadAllBytes(file));
    }

    [Fact]
    public void ABadManifestIsNoneAndBadNamesAreLeftOut()
    {
        _web.On("config.yaml", "Content: 5");
        Assert.False(Setup());
        Assert.False(_loader.IsReady());

        // A name that climbs out of the folder is dropped by itself; the rest of the manifest
        // still counts.
        Assert.True(Setup("../../x:1", "a:1"));
        Assert.Equal("a", Preferences.GetString("BUNDLE_LOADED"));

        // An empty entry, missing fields and dependencies that are null or blank must not spoil
        // the entry a.
        _web.On("config.yaml", $"Content:\n-\n- Name: a\n  Hash: {new string('1', 32)}\n  Dependencies: [~, '']\n").On("android/a", Empty);
        Assert.True(Setup());
        Assert.Equal(["a"], Load("a"));
    }
}
