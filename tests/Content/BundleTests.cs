/*
 * Writes small SVG and YAML sources into a temporary folder, runs ContentBuild over them, and
 * reads the results back through BundleFile and the YAML manifest. Source fills the content
 * subfolder, Build turns it into the program subfolder and returns the manifest keyed by bundle
 * name, and Bundle gives the path of one built file. xUnit makes a new instance for each test, so
 * tests do not see one another's folder, and Dispose deletes it. A source has to be written before
 * the Build that should pick it up.
 */
using SkiaSharp;
using Velmora.Content;
using Velmora.Engine;
using YamlDotNet.Serialization;
using AssetKind = Velmora.Engine.AssetKind;

namespace Velmora.Tests;

/// <summary>From a folder of sources to bundles that the engine reads.</summary>
public sealed class BundleTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("velmora").FullName;

    public void Dispose() => Directory.Delete(_folder, true);

    [Fact]
    public void A_bundle_holds_pictures_texts_and_its_scene()
    {
        // The first folder of the path picks the bundle. The rest without its extension is the
        // name inside, so far.svg and far.yaml are both "table/far" and differ only in kind.
        Source("game_hilo/table/far.svg", Svg("red"));
        Source("game_hilo/table/far.yaml", "place: 3");
        Build();
        using var bundle = new BundleFile(Bundle("game_hilo"));
        Assert.Equal(["GameHilo"], bundle.Names(AssetKind.Scene));
        Assert.Equal("place: 3"u8.ToArray(), bundle.Read(AssetKind.Text, "table/far"));
        using var picture = SKBitmap.Decode(bundle.Read(AssetKind.Picture, "table/far"));
        // The SVG is 10 by 5 and its picture 20 by 10, twice the size. Pixel (19, 9) is the last
        // corner, so the colour has to reach the edge.
        Assert.Equal((20, 10, SKColors.Red), (picture.Width, picture.Height, picture.GetPixel(19, 9)));
        // A name that exists for other kinds gives null for a kind that it lacks, not an
        // exception.
        Assert.Null(bundle.Read(AssetKind.Sound, "table/far"));

        // Nothing was written for lang_mm, yet its bundle has to exist and open.
        using var empty = new BundleFile(Bundle("lang_mm"));
        Assert.Empty(empty.Names(AssetKind.Picture));
    }

    [Fact]
    public void The_manifest_changes_with_what_changed_and_with_nothing_else()
    {
        Source("lobby_th/sign.svg", Svg("red"));
        Source("lang_th/sign.svg", Svg("red"));
        var first = Build();
        // Only two bundles have sources here. The manifest still lists the empty ones.
        Assert.Equal(22, first.Count);
        Assert.All(first.Values, b => Assert.Matches("^[0-9a-f]{32}$", b.Hash));
        var before = File.GetLastWriteTimeUtc(Bundle("lobby_th"));
        // Building again without a change must give equal entries and also leave the bundle file
        // unwritten, which its time shows.
        Assert.Equal(first, Build());
        Assert.Equal(before, File.GetLastWriteTimeUtc(Bundle("lobby_th")));

        Source("lobby_th/sign.svg", Svg("blue"));
        var second = Build();
        // lang_th holds a picture with the same file name and the old colour. Its hash must stay,
        // so that only the changed bundle counts as new.
        Assert.Equal(["lobby_th"], second.Keys.Where(name => second[name].Hash != first[name].Hash));
    }

    [Fact]
    public void What_the_server_hands_out_can_be_made_later()
    {
        Source("resources/icon.svg", Svg("red"));
        Source("lobby_th/sign.svg", Svg("red"));
        var (sources, program) = (Path.Combine(_folder, "content"), Path.Combine(_folder, "program"));
        // With later set, the loose resources are made at once, while the manifest is not written
        // and the source folder's path is left in the Unmade file for whoever builds afterwards.
        ContentBuild.Run(sources, program, later: true);
        Assert.True(File.Exists(Path.Combine(program, "resources/icon.png")));
        Assert.False(File.Exists(Bundle("config.yaml")));
        Assert.Equal(sources, File.ReadAllText(Path.Combine(program, ContentBuild.Unmade)));
    }

    [Fact]
    public void A_damaged_bundle_is_refused()
    {
        Source("lobby_th/a.yaml", "one");
        Source("lobby_th/b.yaml", "two");
        Build();
        var whole = File.ReadAllBytes(Bundle("lobby_th"));
        var file = Path.Combine(_folder, "damaged");
        // Tries each shorter length from 0 to one byte less than the whole. Assert.Throws wants
        // exactly InvalidDataException, so an end-of-stream or index error from a cut header fails
        // too.
        for (var length = 0; length < whole.Length; length++)
        {
            File.WriteAllBytes(file, whole[..length]);
            Assert.Throws<InvalidDataException>(() => new BundleFile(file));
        }
    }

    [Fact]
    public void Things_that_share_a_filter_keep_their_own_picture()
    {
        using var picture = SKBitmap.Decode(PictureBuilder.Draw("""
            <svg xmlns="http://www.w3.org/2000/svg" width="40" height="10">
              <defs><filter id="soft"><feGaussianBlur stdDeviation="0.1"/></filter></defs>
              <rect width="10" height="10" fill="#ff0000" filter="url(#soft)"/>
              <rect x="30" width="10" height="10" fill="#0000ff" filter="url(#soft)"/>
            </svg>
            """));
        // Positions are doubled as well: the rectangles cover 0 to 20 and 60 to 80 across, so x =
        // 10 and x = 70 are their middles and x = 40 lies in the clear gap between them.
        Assert.Equal((SKColors.Red, SKColors.Blue, (byte)0), (picture.GetPixel(10, 10), picture.GetPixel(70, 10), picture.GetPixel(40, 10).Alpha));
    }

    static string Svg(string colour) =>
        $"""<svg xmlns="http://www.w3.org/2000/svg" width="10" height="5"><rect width="10" height="5" fill="{colour}"/></svg>""";

    void Source(string name, string text)
    {
        var file = Path.Combine(_folder, "content", name);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    string Bundle(string name) => Path.Combine(_folder, "program", "bundles", "android", name);

    /// <summary>
    /// A record compares by value, which lets two manifests be compared entry by entry.
    /// </summary>
    record Entry(string Hash, uint Crc, long Size);

    /// <summary>Builds, and reads the manifest.</summary>
    Dictionary<string, Entry> Build()
    {
        ContentBuild.Run(Path.Combine(_folder, "content"), Path.Combine(_folder, "program"));
        var document = new Deserializer().Deserialize<Dictionary<string, List<Dictionary<string, object>>>>(File.ReadAllText(Bundle("config.yaml")));
        // The values are declared as object and arrive as strings, so the numbers are parsed here.
        // The size is held against the file on disk at each build, whatever the calling test is
        // about.
        return document["Content"].ToDictionary(b => (string)b["Name"], b =>
        {
            var entry = new Entry((string)b["Hash"], uint.Parse((string)b["CRC"]), long.Parse((string)b["Size"]));
            Assert.Equal(new FileInfo(Bundle((string)b["Name"])).Length, entry.Size);
            return entry;
        });
    }
}
