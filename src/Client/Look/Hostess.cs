using Velmora.Engine;

namespace Velmora.Client;

/// <summary>One of the three hostesses from the knees up, as large as her node is high (540 to 690). She blinks, and takes no touches.</summary>
/// <param name="number">1 to 3; without it she waits for <see cref="Number"/>.</param>
public sealed class Hostess(int number = 0) : Component
{
    const float Height = 690;

    readonly Picture _body = new(), _eyes = new();
    float _x;

    public int Number
    {
        set => (_body.Sprite, _eyes.Sprite) = (Resources.Sprite($"UI/title/hostess{value}"), Resources.Sprite($"UI/title/hostess{value}_blink"));
    }

    protected override void Attached()
    {
        var size = Node.Size.Y / Height;
        (Node.Touchable, _x) = (false, Node.X);
        if (number > 0)
            Number = number;
        Node.Add(new Node("Body") { _body });
        Node.Add(new Node("Eyes", Place.Centre(192 * size, 120 * size, 0, 153 * size)) { _eyes, new Blinking() });
    }

    protected override void Shown() => ComeIn();

    /// <summary>From the left.</summary>
    public void ComeIn()
    {
        (Node.X, Node.Opacity) = (_x - 120, 0);
        Node.MoveTo(_x, Node.Y, 0.45f);
        Node.FadeTo(1, 0.2f);
    }
}
