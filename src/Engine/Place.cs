using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// Where a node lies in its parent: the corners that its edges hang on, as fractions of the parent, the pivot as a
/// fraction of itself, the pivot's distance from its anchor, and what the size adds to the space between the anchors.
/// X runs to the right, y upwards.
/// </summary>
public readonly record struct Place(Vector2 AnchorMin, Vector2 AnchorMax, Vector2 Pivot, Vector2 Position, Vector2 Size)
{
    static readonly Vector2 Half = new(0.5f);

    /// <summary>The whole parent.</summary>
    public static readonly Place Fill = new(Vector2.Zero, Vector2.One, Half, Vector2.Zero, Vector2.Zero);

    /// <summary>The parent less these margins.</summary>
    public static Place Inset(float left, float top, float right, float bottom) =>
        new(Vector2.Zero, Vector2.One, Half, new((left - right) / 2, (bottom - top) / 2), new(-left - right, -top - bottom));

    /// <summary>A fixed size, its middle at (x, y) from a point of the parent: (0, 0) is the lower left corner, (1, 1) the upper right.</summary>
    public static Place At(float ax, float ay, float width, float height, float x = 0, float y = 0) =>
        new(new(ax, ay), new(ax, ay), Half, new(x, y), new(width, height));

    public static Place Centre(float width, float height, float x = 0, float y = 0) => At(0.5f, 0.5f, width, height, x, y);

    // Along an edge or in a corner: x and y are the distances of the own edge from the parent's, inwards.
    public static Place TopLeft(float width, float height, float x = 0, float y = 0) => Corner(0, 1, width, height, x, -y);
    public static Place Top(float width, float height, float x = 0, float y = 0) => Corner(0.5f, 1, width, height, x, -y);
    public static Place TopRight(float width, float height, float x = 0, float y = 0) => Corner(1, 1, width, height, -x, -y);
    public static Place Left(float width, float height, float x = 0, float y = 0) => Corner(0, 0.5f, width, height, x, y);
    public static Place Right(float width, float height, float x = 0, float y = 0) => Corner(1, 0.5f, width, height, -x, y);
    public static Place BottomLeft(float width, float height, float x = 0, float y = 0) => Corner(0, 0, width, height, x, y);
    public static Place Bottom(float width, float height, float x = 0, float y = 0) => Corner(0.5f, 0, width, height, x, y);
    public static Place BottomRight(float width, float height, float x = 0, float y = 0) => Corner(1, 0, width, height, -x, y);

    /// <summary>The parent's width less margins, a fixed height, hanging from the top.</summary>
    public static Place TopBar(float height, float y = 0, float margin = 0) =>
        new(new(0, 1), Vector2.One, new(0.5f, 1), new(0, -y), new(-2 * margin, height));

    /// <summary>The parent's width less margins, a fixed height, standing on the bottom.</summary>
    public static Place BottomBar(float height, float y = 0, float margin = 0) =>
        new(Vector2.Zero, new(1, 0), new(0.5f, 0), new(0, y), new(-2 * margin, height));

    public Place WithPivot(float x, float y) => this with { Pivot = new(x, y) };

    static Place Corner(float ax, float ay, float width, float height, float x, float y) =>
        new(new(ax, ay), new(ax, ay), new(ax, ay), new(x, y), new(width, height));
}
