/*
 * Scales a picture by turning it into vectors with channels from 0 to 1, computing the target rows
 * and turning the result back into an image. ThreadedScale is the centre: it splits the rows among
 * threads, and Fill lets Blend or Pick compute them from the shared source. Bytes and the Picture
 * overload that takes bytes translate between images and plain arrays and can be used alone.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client.Qel;

/// <summary>Gives pictures another size, the rows spread over all processors.</summary>
public static class TextureScale
{
    public static SKImage Bilinear(SKImage picture, int width, int height) => ThreadedScale(picture, width, height, true);

    /// <summary>Blends the four nearest pixels, or takes the nearest one.</summary>
    public static SKImage ThreadedScale(SKImage picture, int width, int height, bool bilinear)
    {
        var source = Pixels(picture);
        var (w, h) = (picture.Width, picture.Height);
        var result = new Vector4[width * height];
        // Blending steps through w - 1 gaps: from 4 pixels to 8 the step is 3 / 8 = 0.375, and x =
        // 7 lands at 2.625, between pixels 2 and 3. A source one pixel wide divides by zero in
        // floating point, which gives infinity and then a step of 0.
        var ratioX = bilinear ? 1 / ((float)width / (w - 1)) : (float)w / width;
        var ratioY = bilinear ? 1 / ((float)height / (h - 1)) : (float)h / height;

        var slices = Math.Min(Device.Processors, height);
        if (slices < 2)
        {
            Fill(0, height);
        }
        else
        {
            var slice = height / slices;
            try
            {
                // Ten rows in four slices give 2, 2, 2 and, with the remainder, 4. The slices
                // write to separate rows of result, so no lock is needed.
                Parallel.For(0, slices, i => Fill(slice * i, i == slices - 1 ? height : slice * (i + 1)));
            }
            catch (AggregateException e)
            {
                // Rows that weren't reached stay zero, which is transparent, and the picture is
                // still returned.
                Log.Error("A picture is scaled in part only", e);
            }
        }
        return Picture(result, width, height);

        void Fill(int from, int to)
        {
            for (var y = from; y < to; y++)
                if (bilinear)
                    Blend(y);
                else
                    Pick(y);
        }

        void Blend(int y)
        {
            var f = (int)MathF.Floor(y * ratioY);
            var down = y * ratioY - f;
            // The last row and column are their own neighbours: a picture may be one pixel wide.
            var (a, b) = (f * w, Math.Min(f + 1, h - 1) * w);
            for (var x = 0; x < width; x++)
            {
                var g = (int)MathF.Floor(x * ratioX);
                var next = Math.Min(g + 1, w - 1);
                var right = x * ratioX - g;
                var top = Mix(source[a + g], source[a + next], right);
                var bottom = Mix(source[b + g], source[b + next], right);
                result[y * width + x] = Mix(top, bottom, down);
            }
        }

        void Pick(int y)
        {
            // The cast comes before the multiplication, so that the index falls on the start of a
            // row.
            var row = (int)(ratioY * y) * w;
            for (var x = 0; x < width; x++)
                result[y * width + x] = source[(int)(row + ratioX * x)];
        }
    }

    static Vector4 Mix(Vector4 a, Vector4 b, float part) => a + (b - a) * part;

    static readonly SKColorSpace Colours = SKColorSpace.CreateSrgb();

    static SKImageInfo Info(int width, int height) => new(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul, Colours);

    static Vector4[] Pixels(SKImage picture)
    {
        var bytes = Bytes(picture);
        var pixels = new Vector4[bytes.Length / 4];
        for (var i = 0; i < pixels.Length; i++)
            pixels[i] = new Vector4(bytes[i * 4], bytes[i * 4 + 1], bytes[i * 4 + 2], bytes[i * 4 + 3]) / 255;
        return pixels;
    }

    static SKImage Picture(Vector4[] pixels, int width, int height)
    {
        var bytes = new byte[pixels.Length * 4];
        // The cast cuts off decimals, so adding a half rounds to the nearest: 0.5 becomes 127.5 +
        // 0.5 = 128.
        for (var i = 0; i < pixels.Length; i++)
            for (var channel = 0; channel < 4; channel++)
                bytes[i * 4 + channel] = (byte)(Math.Clamp(pixels[i][channel], 0, 1) * 255 + 0.5f);
        return Picture(bytes, width, height);
    }

    /// <summary>The pixels row by row: red, green, blue, opacity.</summary>
    public static byte[] Bytes(SKImage picture)
    {
        var info = Info(picture.Width, picture.Height);
        var bytes = new byte[info.BytesSize];
        // The garbage collector must not move the array while native code writes to its address.
        var pin = GCHandle.Alloc(bytes, GCHandleType.Pinned);
        try
        {
            return picture.ReadPixels(info, pin.AddrOfPinnedObject(), info.RowBytes, 0, 0) ? bytes
                : throw new InvalidOperationException("The picture's pixels can't be read");
        }
        finally
        {
            pin.Free();
        }
    }

    public static SKImage Picture(byte[] bytes, int width, int height) => SKImage.FromPixelCopy(Info(width, height), bytes);
}
