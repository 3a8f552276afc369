using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A fighter's round picture in the colour of the corner, taken of the same figure that fights; he looks at the other one.</summary>
/// <param name="radius">That of the golden ring.</param>
/// <param name="eye">What of the standing figure lies in the middle, and how large he is at a radius of 44.</param>
public sealed class FighterFace(Figure figure, bool blue, float radius, (float X, float Y, float Size) eye) : Component
{
    const int Density = 2;
    const float Width = 77;

    readonly Picture _bust = new() { Round = true };

    protected override void Attached()
    {
        var k = radius / 44;
        Node.Add(new Node("Ground", Place.Centre(80 * k, 80 * k)) { new Picture(Resources.Sprite(blue ? "UI/arena/face_blue" : "UI/arena/face_red")) });
        Node.Add(new Node("Bust", Place.Centre(Width * k, Width * k)) { _bust });
        Node.Add(new Node("Ring", Place.Centre(90 * k, 90 * k)) { new Picture(Resources.Sprite("UI/arena/face")) });
        figure.Wear("corner", blue ? "blue" : "red");
    }

    /// <summary>Takes the picture anew, once the figure has been dressed.</summary>
    public void Take()
    {
        var (k, pixels) = (radius / 44 * Density, (int)MathF.Ceiling(Width * radius / 44 * Density));
        using var surface = SKSurface.Create(new SKImageInfo(pixels, pixels));
        surface.Canvas.Translate(pixels / 2f, pixels / 2f);
        surface.Canvas.Scale(eye.Size * k * (blue ? 1 : -1), eye.Size * k);
        surface.Canvas.Translate(-eye.X, eye.Y);
        figure.Draw(surface.Canvas, default, 1);
        var before = _bust.Sprite;
        _bust.Sprite = new(surface.Snapshot(), Density);
        before?.Dispose();
    }

    protected override void Destroyed() => _bust.Sprite?.Dispose();
}
