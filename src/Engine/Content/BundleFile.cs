using System.Buffers.Binary;
using Microsoft.Win32.SafeHandles;

namespace Velmora.Engine;

public enum AssetKind : byte { Scene, Picture, Sound, Text }

/// <summary>
/// An open content bundle. Only its table stays in memory: an asset's bytes are read when asked for, on any thread.
///
/// The file, little-endian: "VBDL", int32 length of the table; the table; the assets' bytes one after another.
/// The table: int32 number of assets, then for each: byte kind, name, int64 place in the bytes after the table, int32 size.
/// </summary>
public sealed class BundleFile : IDisposable
{
    const int Header = 8;

    readonly SafeFileHandle _file;
    readonly Dictionary<(AssetKind Kind, string Name), (long Place, int Size)> _assets = [];

    /// <summary>Throws <see cref="InvalidDataException"/> when the file is no whole bundle.</summary>
    public BundleFile(string path)
    {
        // it may be deleted while it is open, when a newer version has arrived
        _file = File.OpenHandle(path, share: FileShare.Read | FileShare.Delete);
        try
        {
            ReadTable();
        }
        catch (Exception e)
        {
            _file.Dispose();
            if (e is EndOfStreamException or FormatException)
                throw new InvalidDataException("the content bundle is damaged", e);
            throw;
        }
    }

    /// <summary>In the bundle's order.</summary>
    public IEnumerable<string> Names(AssetKind kind) => _assets.Keys.Where(a => a.Kind == kind).Select(a => a.Name);

    public bool Has(AssetKind kind, string name) => _assets.ContainsKey((kind, name));

    /// <summary>The asset's bytes, or null when the bundle has none of that kind and name.</summary>
    public byte[]? Read(AssetKind kind, string name) => _assets.TryGetValue((kind, name), out var asset) ? Read(asset.Place, asset.Size) : null;

    public void Dispose() => _file.Dispose();

    void ReadTable()
    {
        var length = RandomAccess.GetLength(_file);
        var header = Read(0, Header);
        var table = BinaryPrimitives.ReadInt32LittleEndian(header.AsSpan(4));
        if (!header.AsSpan(0, 4).SequenceEqual("VBDL"u8) || table < 0 || table > length - Header)
            throw new InvalidDataException("this is no content bundle");
        var start = Header + table;
        using var reader = new BinaryReader(new MemoryStream(Read(Header, table)));
        for (var left = reader.ReadInt32(); left > 0; left--)
        {
            var kind = (AssetKind)reader.ReadByte();
            var name = reader.ReadString();
            var place = reader.ReadInt64();
            var size = reader.ReadInt32();
            if (place < 0 || size < 0 || place > length - start - size || !_assets.TryAdd((kind, name), (start + place, size)))
                throw new InvalidDataException("the content bundle is damaged");
        }
    }

    byte[] Read(long place, int size)
    {
        var bytes = new byte[size];
        for (var done = 0; done < size;)
        {
            var count = RandomAccess.Read(_file, bytes.AsSpan(done), place + done);
            if (count == 0)
                throw new EndOfStreamException();
            done += count;
        }
        return bytes;
    }
}
