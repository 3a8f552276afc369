using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>How much of a fighter is seen in his round picture.</summary>
/// <param name="Pose">How he stands there.</param>
/// <param name="Without">The parts that there is no room for.</param>
/// <param name="X">What of him lies in the middle.</param>
/// <param name="Size">How large he is at a radius of 44.</param>
public sealed record Bust(Motions Of, string Pose, string[] Without, float X, float Y, float Size);

/// <summary>A fighter's round picture in the colour of the corner, taken of the same figure that fights; he looks at the other one.</summary>
/// <param name="radius">That of the golden ring.</param>
public sealed class FighterFace(Bust bust, bool blue, float radius) : Component
{
    const int Density = 2;
    const float Width = 77;

    readonly Picture _bust = new() { Round = true };

    /// <summary>To be dressed before the picture is taken.</summary>
    public Figure Figure { get; } = Stand(bust, blue);

    static Figure Stand(Bust bust, bool blue)
    {
        var figure = bust.Of.Figure();
        figure.Wear("corner", blue ? "blue" : "red");
        foreach (var part in bust.Without)
            figure.Wear(part, "");
        figure.Play(bust.Of.Timelines[bust.Pose]);
        return figure;
    }

    protected override void Attached()
    {
        var k = radius / 44;
        Node.Add(new Node("Ground", Place.Centre(80 * k, 80 * k)) { new Picture(Resources.Sprite(blue ? "UI/arena/face_blue" : "UI/arena/face_red")) });
        Node.Add(new Node("Bust", Place.Centre(Width * k, Width * k)) { _bust });
        Node.Add(new Node("Ring", Place.Centre(90 * k, 90 * k)) { new Picture(Resources.Sprite("UI/arena/face")) });
    }

    /// <summary>Takes the picture anew, once the figure has been dressed.</summary>
    public void Take()
    {
        var (k, pixels) = (radius / 44 * Density, (int)MathF.Ceiling(Width * radius / 44 * Density));
        using var surface = SKSurface.Create(new SKImageInfo(pixels, pixels));
        surface.Canvas.Translate(pixels / 2f, pixels / 2f);
        surface.Canvas.Scale(bust.Size * k * (blue ? 1 : -1), bust.Size * k);
        surface.Canvas.Translate(-bust.X, bust.Y);
        Figure.Draw(surface.Canvas, default, 1);
        var before = _bust.Sprite;
        _bust.Sprite = new(surface.Snapshot(), Density);
        before?.Dispose();
    }

    protected override void Destroyed() => _bust.Sprite?.Dispose();
}
