/*
 * Keeps one Skia surface in main memory, drawn on through its canvas and read back as an image or
 * a PNG file.
 */
using SkiaSharp;

namespace Velmora.Engine;

/// <summary>A picture in memory to draw on where no window is wanted: tests, trials and measurements.</summary>
public sealed class OffscreenCanvas : IDisposable
{
    readonly SKSurface _Surface;

    public OffscreenCanvas(int width, int height)
    {
        // Skia returns null for a size it cannot make, such as 0 × 10.
        _Surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Premul))
            ?? throw new ArgumentException($"No picture of {width} × {height} can be made.");
        Canvas = _Surface.Canvas;
    }

    /// <summary>
    /// Belongs to the surface and ends with it.
    /// </summary>
    public SKCanvas Canvas { get; }

    /// <summary>
    /// Later drawing leaves the image unchanged; the caller disposes it.
    /// </summary>
    public SKImage Snapshot() => _Surface.Snapshot();

    public void Save(string path)
    {
        using var picture = Snapshot();
        using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
        using var file = File.Create(path);
        png.SaveTo(file);
    }

    public void Dispose() => _Surface.Dispose();
}
