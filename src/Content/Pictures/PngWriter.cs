using System.Buffers.Binary;
using System.IO.Compression;
using System.Runtime.InteropServices;
using System.Text;
using SkiaSharp;

namespace Velmora.Content;

/// <summary>Writes a drawn picture as PNG, in half the time that the renderer's own writer takes.</summary>
static class PngWriter
{
    public static byte[] Write(SKBitmap bitmap)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        // without its alpha channel a background is smaller, faster to read and drawn without blending
        var opaque = !pixels.ContainsAnyInRange(0u, 0xfeffffffu);
        var file = new MemoryStream();
        file.Write([0x89, .. "PNG\r\n\x1a\n"u8]);

        var header = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(header, bitmap.Width);
        BinaryPrimitives.WriteInt32BigEndian(header.AsSpan(4), bitmap.Height);
        header[8] = 8;
        header[9] = (byte)(opaque ? 2 : 6);
        Chunk(file, "IHDR", header);

        var rows = new MemoryStream();
        using (var packed = new ZLibStream(rows, new ZLibCompressionOptions { CompressionLevel = 4 }, leaveOpen: true))
        {
            var row = new byte[1 + bitmap.Width * (opaque ? 3 : 4)];
            row[0] = 1; // each pixel as its difference to the one before
            for (; pixels.Length > 0; pixels = pixels[bitmap.Width..])
            {
                if (opaque)
                    Opaque(pixels[..bitmap.Width], row.AsSpan(1));
                else
                    WithAlpha(pixels[..bitmap.Width], MemoryMarshal.Cast<byte, uint>(row.AsSpan(1)));
                packed.Write(row);
            }
        }
        Chunk(file, "IDAT", rows.GetBuffer().AsSpan(0, (int)rows.Length));
        Chunk(file, "IEND", []);
        return file.ToArray();
    }

    static void Opaque(ReadOnlySpan<uint> pixels, Span<byte> row)
    {
        var (at, last) = (0, 0u);
        foreach (var pixel in pixels)
        {
            var change = Minus(pixel, last);
            (row[at + 2], row[at + 1], row[at]) = ((byte)change, (byte)(change >> 8), (byte)(change >> 16));
            (at, last) = (at + 3, pixel);
        }
    }

    static void WithAlpha(ReadOnlySpan<uint> pixels, Span<uint> row)
    {
        var (before, last) = (0u, 0u);
        for (var i = 0; i < pixels.Length; i++)
        {
            var pixel = pixels[i];
            if (pixel == before)
            {
                row[i] = 0;
                continue;
            }
            var alpha = pixel >> 24 << 8;
            var now = (uint)(_full[alpha | pixel >> 16 & 255] | _full[alpha | pixel >> 8 & 255] << 8 | _full[alpha | pixel & 255] << 16) | pixel & 0xff000000;
            (row[i], before, last) = (Minus(now, last), pixel, now);
        }
    }

    /// <summary>Four bytes at once, each for itself.</summary>
    static uint Minus(uint a, uint b) => ((a | 0x80808080) - (b & 0x7f7f7f7f)) ^ (~(a ^ b) & 0x80808080);

    /// <summary>Colours as they are without their alpha, which the renderer has multiplied them with: 256 for each alpha.</summary>
    static readonly byte[] _full = [.. Enumerable.Range(0, 256 * 256).Select(i => (i >> 8) * (1 / 255f) is > 0 and var alpha
        ? (byte)MathF.Round(Math.Min(1, (i & 255) * (1 / 255f) * (1 / alpha)) * 255) : (byte)0)];

    static void Chunk(Stream file, string name, ReadOnlySpan<byte> content)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, content.Length);
        file.Write(number);
        byte[] chunk = [.. Encoding.ASCII.GetBytes(name), .. content];
        file.Write(chunk);
        BinaryPrimitives.WriteUInt32BigEndian(number, Checksum(chunk));
        file.Write(number);
    }

    /// <summary>GZip files end with the very checksum that PNG needs, and the one in the library is fast.</summary>
    static uint Checksum(byte[] bytes)
    {
        var zipped = new MemoryStream();
        using (var zip = new GZipStream(zipped, CompressionLevel.NoCompression, leaveOpen: true))
            zip.Write(bytes);
        return BinaryPrimitives.ReadUInt32LittleEndian(zipped.GetBuffer().AsSpan((int)zipped.Length - 8));
    }
}
