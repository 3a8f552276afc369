using System.Numerics;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// The river at night with the hostess, behind the start-up and the login screen. All motion hangs on the clock alone, so
/// one screen goes over into the other without a jump.
/// </summary>
public static class TitleScenery
{
    /// <summary>The name's place, the same on both screens.</summary>
    public static readonly Place Logo = Place.Centre(740, 232, 210, 185);

    /// <summary>The window would cut through the hostess: she stays away, and everything else stands in the middle.</summary>
    static bool IsNarrow => 540 * Backdrop.Growth > Screen.Width / 2;

    /// <summary>For what stands beside the hostess.</summary>
    public static Component Beside() => new Fits(static node => node.X = IsNarrow ? -210 : 0);

    static readonly SKColor Night = new(0x25, 0x17, 0x4a);

    /// <summary>Each kind of game has its hostess.</summary>
    static int Hostess => Game.CurrentGame switch { Game.PlayGame.NINEK => 2, Game.PlayGame.POKDENG => 3, _ => 1 };

    /// <param name="sky">False: it appears softly over what stands behind it.</param>
    public static Node Make(bool sky = true)
    {
        var name = $"UI/title/hostess{Hostess}";
        return new("Scenery")
        {
            new Node("Far") { new Backdrop(Resources.Sprite("UI/title/far")) { Depth = 3, Ground = sky ? Night : null } },
            new Node("Background")
            {
                new Node("Middle") { new Backdrop(Resources.Sprite("UI/title/middle")) { Depth = 8 } },
                new Node("Lanterns") { new Lanterns() },
            },
            new Node("Hostess", Place.Centre(540, 690))
            {
                new Backdrop(Resources.Sprite(name)),
                new Node("Eyes", Place.Centre(192, 120, 0, 153)) { new Picture(Resources.Sprite(name + "_blink")), new Blinking() },
                new Standing(-385, -15, depth: 13),
                new Fits(static node => node.Opacity = IsNarrow ? 0 : 1),
            },
            new Node("Near") { new Backdrop(Resources.Sprite("UI/title/near")) { Depth = 20 } },
        };
    }
}

/// <summary>Changes something with the window's size.</summary>
sealed class Fits(Action<Node> fit) : Component, IUpdate
{
    protected override void Created() => fit(Node);
    public void Update() => fit(Node);
}

/// <summary>Keeps a thing at its place among backgrounds that grow with the window and move.</summary>
public sealed class Standing(float x, float y, float depth) : Component, IUpdate
{
    protected override void Created() => Update();

    public void Update()
    {
        Node.Position = new Vector2(x, y) * Backdrop.Growth + new Vector2(Backdrop.Swing(depth), 0);
    }
}

/// <summary>Paper lanterns that rise over the river.</summary>
public sealed class Lanterns : Component, IUpdate
{
    const int Count = 9;

    readonly Node[] _lanterns = new Node[Count];

    protected override void Attached()
    {
        var sprite = Resources.Sprite("UI/scene/lantern");
        for (var i = 0; i < Count; i++)
        {
            var size = (sprite?.Size ?? default) * Near(i) * 0.6f;
            Node.Add(_lanterns[i] = new("Lantern", Place.Centre(size.X, size.Y)) { new Picture(sprite) });
        }
        Update();
    }

    static float Near(int i) => 0.35f + 0.65f * (i * 0.754877f % 1);

    public void Update()
    {
        var size = Node.Size;
        var way = size.Y * 0.9f;
        var time = (float)Clock.Slow;
        for (var i = 0; i < Count; i++)
        {
            // The golden ratio spreads them evenly, whatever their number.
            var up = (time * 9 * Near(i) + i * 0.569840f % 1 * way) % way;
            _lanterns[i].Position = new(size.X * (i * 0.618034f % 1 - 0.5f) + 14 * MathF.Sin(time * 0.4f + i * 2), size.Y / 2 - way + up);
            _lanterns[i].Opacity = Math.Min(1, Math.Min(up, way - up) / 60) * (0.55f + 0.45f * Near(i));
        }
    }
}
