using System.Numerics;
using SkiaSharp;

namespace Velmora.Engine;

/// <summary>A picture as the screen uses it: its pixels, and the size in units that it was drawn for.</summary>
public sealed class Sprite : IDisposable
{
    readonly bool _owned;

    public Sprite(SKImage image, Vector2 size, string name = "", bool owned = true) => (Image, Size, Name, _owned) = (image, size, name, owned);

    /// <summary>Pictures of the game are kept at twice the size of the canvas.</summary>
    public Sprite(SKImage image, float density = 2, string name = "")
        : this(image, new Vector2(image.Width, image.Height) / density, name) { }

    public SKImage Image { get; }
    public Vector2 Size { get; }
    public string Name { get; }

    public void Dispose()
    {
        if (_owned)
            Image.Dispose();
    }
}
