using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using SkiaSharp;
using Svg.Skia;

namespace Velmora.Content;

/// <summary>
/// Draws SVG files as PNGs at twice their size. A finished picture is kept under the hash of its source, so that it is
/// drawn once for all clones and programs that share the folder.
/// </summary>
public static partial class PictureBuilder
{
    /// <summary>Count up when the same source gives another picture.</summary>
    const string Version = "1";
    const int Scale = 2;

    // else the renderer does without what processors have learnt since their first 64 bits
    static PictureBuilder() => SKGraphics.Init();

    /// <summary>
    /// Gives the PNG of each SVG file. <paramref name="made"/> keeps the finished pictures between builds.
    /// Progress hears how much of what had to be drawn is ready, 0 to 1, from any thread.
    /// </summary>
    /// <param name="now">Others are only named.</param>
    public static Dictionary<string, string> Build(IEnumerable<string> files, string made, Action<double>? progress = null, Func<string, bool>? now = null)
    {
        var pictures = files.AsParallel().Select(file =>
        {
            var source = File.ReadAllBytes(file);
            var png = Path.Combine(made, Convert.ToHexStringLower(SHA256.HashData([.. Encoding.UTF8.GetBytes(Version), .. source]))[..32] + ".png");
            if (source.AsSpan().IndexOf("<text"u8) >= 0 && !Made.Has(png) && FontsMissing.Value)
                png = Path.ChangeExtension(png, "otherfont.png");   // to be drawn again when the fonts are there
            return (File: file, Png: png, source.Length);
        }).ToArray();

        // the same picture under two names is drawn once; the largest come first, so that none is left over at the end
        var missing = pictures.Where(p => now?.Invoke(p.File) != false).DistinctBy(p => p.Png).Where(p => !Made.Has(p.Png)).OrderByDescending(p => p.Length).ToArray();
        var (ready, all) = (0L, missing.Sum(static p => (long)p.Length));
        Parallel.ForEach(Partitioner.Create(missing, EnumerablePartitionerOptions.NoBuffering), picture =>
        {
            byte[] png;
            try
            {
                png = Draw(File.ReadAllText(picture.File));
            }
            catch (Exception e)
            {
                throw new InvalidDataException($"{picture.File} can't be drawn: {e.Message}", e);
            }
            Made.Write(picture.Png, png);
            progress?.Invoke((double)Interlocked.Add(ref ready, picture.Length) / all);
        });
        return pictures.ToDictionary(p => p.File, p => p.Png);
    }

    /// <summary>One picture as PNG.</summary>
    public static byte[] Draw(string source)
    {
        using var svg = new SKSvg();
        var picture = svg.FromSvg(OwnFilters(source)) ?? throw new InvalidDataException("nothing to draw");
        var size = picture.CullRect;
        using var bitmap = new SKBitmap(new SKImageInfo((int)MathF.Ceiling(size.Width * Scale), (int)MathF.Ceiling(size.Height * Scale)));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Scale(Scale);
            canvas.DrawPicture(picture);
        }
        using var pixels = bitmap.PeekPixels();
        // without its alpha channel a background is smaller, faster to read and drawn without blending
        var opaque = !MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan()).ContainsAnyInRange(0u, 0xfeffffffu);
        using var whole = opaque ? pixels.WithAlphaType(SKAlphaType.Opaque) : null;
        // one filter for all rows: a little larger, but written and read in half the time
        using var png = (whole ?? pixels).Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 5));
        return png!.ToArray();
    }

    /// <summary>Gives each use of a filter its own copy: the renderer mixes up the pictures of things that share one.</summary>
    static string OwnFilters(string svg)
    {
        foreach (var filter in Filter().Matches(svg).ToArray())
        {
            var (text, id, uses) = (filter.Value, filter.Groups["id"].Value, 0);
            var copies = new StringBuilder(text);
            svg = Regex.Replace(svg, $@"(filter\s*[=:]\s*[""']?\s*url\(\s*[""']?#){Regex.Escape(id)}(?=[""')\s])", use =>
            {
                if (++uses == 1)
                    return use.Value;
                copies.Append(text.Replace($"id=\"{id}\"", $"id=\"{id}-{uses}\""));
                return $"{use.Groups[1].Value}{id}-{uses}";
            });
            svg = svg.Replace(text, copies.ToString());
        }
        return svg;
    }

    [GeneratedRegex("""<filter\b[^>]*\sid="(?<id>[^"]+)"(?:[^>]*/>|.*?</filter>)""", RegexOptions.Singleline)]
    private static partial Regex Filter();

    /// <summary>Says so once; the pictures are drawn all the same.</summary>
    static readonly Lazy<bool> FontsMissing = new(() =>
    {
        var missing = new[] { "Noto Sans", "Noto Sans Thai" }.Except(SKFontManager.Default.FontFamilies).ToArray();
        if (missing.Length > 0)
            Console.WriteLine($"content : warning : words in pictures look different until you install the fonts {string.Join(" and ", missing)}");
        return missing.Length > 0;
    });
}
