using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A fighter's round picture in the colour of the corner; he looks at the other one.</summary>
/// <param name="radius">That of the golden ring.</param>
/// <param name="eye">What of the standing figure lies in the middle, and how large he is at a radius of 44.</param>
public sealed class FighterFace(Figure figure, bool blue, float radius, (float X, float Y, float Size) eye) : Component
{
    protected override void Attached()
    {
        var (k, way) = (radius / 44, blue ? 1 : -1);
        var size = eye.Size * k;
        Node.Add(new Node("Ground", Place.Centre(80 * k, 80 * k)) { new Picture(Resources.Sprite(blue ? "UI/arena/face_blue" : "UI/arena/face_red")) });
        Node.Add(new Node("Bust", Place.Centre(77 * k, 77 * k))
        {
            new Node("Figure", Place.Centre(640, 480, -eye.X * size * way, -eye.Y * size).WithPivot(0.5f, 0.1f)) { Scale = new(size * way, size) }.Holding(figure),
        });
        var bust = Node.Find("Bust")!;
        (bust.Clips, bust.ClipRadius) = (true, 38.5f * k);
        Node.Add(new Node("Ring", Place.Centre(90 * k, 90 * k)) { new Picture(Resources.Sprite("UI/arena/face")) });
    }
}
