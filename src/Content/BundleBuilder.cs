using System.Numerics;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace Velmora.Content;

/// <summary>What a bundle holds; the numbers stand in its file.</summary>
public enum AssetKind : byte { Scene, Picture, Sound, Text }

/// <param name="File">Where its bytes are.</param>
/// <param name="Version">Another text whenever the bytes are others.</param>
public readonly record struct Asset(AssetKind Kind, string Name, string File, string Version);

/// <summary>
/// Writes content bundles, each one file, and the manifest that lists them.
///
/// A bundle, little-endian: "VBDL", int32 length of the table; the table; the assets' bytes one after another.
/// The table: int32 number of assets, then for each: byte kind, name (UTF-8 behind its length as a 7-bit encoded number),
/// int64 place in the bytes after the table, int32 size. A scene has a name and no bytes. Names are paths without an
/// extension, like "table/far"; a picture and a text may share one.
/// </summary>
public static partial class BundleBuilder
{
    /// <summary>Count up when the same assets give another file.</summary>
    const string Format = "1";

    /// <summary>Long in the making, and heard only at a table.</summary>
    const string RoomMusic = "bgm_room";

    /// <summary>In the order of the manifest; a table's bundle brings the scene that is opened with it.</summary>
    public static readonly (string Name, string? Scene)[] Bundles =
    [
        ("bgm", null),
        ("sound", null),
        ("voice_male", null),
        ("voice_female", null),
        ("voice_dealer", null),
        ("chicken_component", null),
        ("chicken_timeline", null),
        ("boxing_timeline", null),
        ("boxer_portraits", null),
        ("chicken_effect", null),
        ("lobby_th", null),
        ("lang_th", null),
        ("lang_mm", null),
        ("lang_en", null),
        (RoomMusic, null),
        ("game_ninek", "Game"),
        ("game_hilo", "GameHilo"),
        ("game_pokdeng", "GamePokdeng"),
        ("game_taopupla", "GameTaopupla"),
        ("game_kang", "GameKang"),
        ("game_chicken_fight", "GameChickenFight"),
        ("game_boxing", "GameBoxing"),
    ];

    /// <summary>The title and the lobby do without it.</summary>
    public static bool ComesWithTable(string bundle) => bundle == RoomMusic || Array.Exists(Bundles, b => b.Name == bundle && b.Scene != null);

    /// <summary>
    /// Makes the bundles that are new or changed, then the manifest. <paramref name="folder"/> is the bundle store's base:
    /// it holds "android/config.yaml" and "android/NAME".
    /// </summary>
    /// <param name="now">Others are named with their versions, and made another time.</param>
    public static void Build(string folder, Func<string, IEnumerable<Asset>> assets, Func<string, bool> now)
    {
        var config = Path.Combine(folder, "android", "config.yaml");
        var old = File.Exists(config) ? EntryStart().Split(File.ReadAllText(config)) : [];
        var manifest = new StringBuilder("Content:\n");
        foreach (var (name, scene) in Bundles)
        {
            Asset[] all = [.. scene == null ? [] : new[] { new Asset(AssetKind.Scene, scene, "", "") }, .. assets(name)];
            var hash = Hash(Format + string.Join('\n', all.Select(a => $"{a.Kind} {a.Name} {a.Version}")));
            var file = Path.Combine(folder, "android", name);
            // a hash that looks like a number would be read as one without its quotes
            var start = $"- Name: {name}\n  Hash: \"{hash}\"\n";
            var known = old.FirstOrDefault(entry => entry.StartsWith(start));
            if (known != null && File.Exists(file) && known.Contains($"  Size: {new FileInfo(file).Length}\n"))
            {
                manifest.Append(known);
                continue;
            }
            var bytes = now(name) ? Pack(all) : [];
            if (bytes.Length > 0)
                Made.Write(file, bytes);
            manifest.Append($"{start}  CRC: {Crc(bytes)}\n  Size: {bytes.Length}\n  Dependencies: [{(scene == null ? "" : RoomMusic)}]\n  Transient: false\n");
        }
        if (manifest.ToString() != string.Concat(old))
            Made.Write(config, Encoding.UTF8.GetBytes(manifest.ToString()));
    }

    [GeneratedRegex("(?=^- )", RegexOptions.Multiline)]
    private static partial Regex EntryStart();

    static byte[] Pack(Asset[] assets)
    {
        var table = new MemoryStream();
        var bytes = new MemoryStream();
        using var writer = new BinaryWriter(table);
        writer.Write(assets.Length);
        foreach (var asset in assets)
        {
            var content = asset.Kind == AssetKind.Scene ? [] : File.ReadAllBytes(asset.File);
            writer.Write((byte)asset.Kind);
            writer.Write(asset.Name);
            writer.Write(bytes.Length);
            writer.Write(content.Length);
            bytes.Write(content);
        }
        return [.. "VBDL"u8, .. BitConverter.GetBytes((int)table.Length), .. table.ToArray(), .. bytes.ToArray()];
    }

    static string Hash(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)))[..32];

    static uint Crc(ReadOnlySpan<byte> bytes)
    {
        var crc = uint.MaxValue;
        var words = MemoryMarshal.Cast<byte, ulong>(bytes);
        foreach (var word in words)
            crc = BitOperations.Crc32C(crc, word);
        foreach (var last in bytes[(words.Length * 8)..])
            crc = BitOperations.Crc32C(crc, last);
        return ~crc;
    }
}
