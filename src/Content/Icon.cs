using SkiaSharp;

namespace Velmora.Content;

/// <summary>The icon of a Windows program: one picture in all the sizes that are shown, as PNGs behind a short list.</summary>
static class Icon
{
    static readonly int[] Sizes = [16, 20, 24, 32, 40, 48, 64, 128, 256];

    public static byte[] Of(byte[] png)
    {
        using var picture = SKBitmap.Decode(png);
        var pictures = Array.ConvertAll(Sizes, size =>
        {
            using var small = picture.Resize(new SKSizeI(size, size), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            return small.Encode(SKEncodedImageFormat.Png, 100).ToArray();
        });
        var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write([0, 0, 1, 0, (byte)Sizes.Length, 0]);
        var place = 6 + 16 * Sizes.Length;
        foreach (var (size, bytes) in Sizes.Zip(pictures))
        {
            // 256 is written as 0; one plane of 32 bits
            writer.Write([(byte)size, (byte)size, 0, 0, 1, 0, 32, 0]);
            writer.Write(bytes.Length);
            writer.Write(place);
            place += bytes.Length;
        }
        foreach (var bytes in pictures)
            writer.Write(bytes);
        return file.ToArray();
    }
}
