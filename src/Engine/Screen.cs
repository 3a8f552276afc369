using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// The canvas that everything is laid out on: 1280 x 720 units, the origin in the middle, y upwards. A wider window
/// keeps the height, a narrower one keeps the width.
/// </summary>
public static class Screen
{
    public const float ReferenceWidth = 1280, ReferenceHeight = 720;
    public const float ReferenceAspect = 1.7777778f;

    /// <summary>Raised after the canvas got another size.</summary>
    public static event Action? Resized;

    public static Vector2 Size { get; private set; } = new(ReferenceWidth, ReferenceHeight);
    public static float Width => Size.X;
    public static float Height => Size.Y;

    /// <summary>Width by height of the window.</summary>
    public static float Aspect => Size.X / Size.Y;

    /// <summary>Pixels to a unit.</summary>
    public static float Scale { get; private set; } = 1;

    /// <summary>Fits the canvas into a window of so many pixels.</summary>
    public static void Fit(int pixelWidth, int pixelHeight)
    {
        Scale = Math.Min(pixelWidth / ReferenceWidth, pixelHeight / ReferenceHeight);
        var size = new Vector2(pixelWidth, pixelHeight) / Scale;
        if (size == Size)
            return;
        Size = size;
        Scene.Displace();
        if (Resized is { } resized)
            Loop.Guard(resized, static r => r());
    }

    /// <summary>A pixel of the window on the canvas.</summary>
    public static Vector2 FromPixel(float x, float y) => new(x / Scale - Size.X / 2, Size.Y / 2 - y / Scale);
}
