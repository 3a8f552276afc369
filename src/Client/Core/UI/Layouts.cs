using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// Keeps the things of a screen away from the edges of a wide window, but only as far as it is wider than 16:9: nothing is ever closer
/// together than there.
/// </summary>
public sealed class ParentCanvas : Component
{
    const float SPACE_PERCENT = 5;

    protected override void Shown()
    {
        Screen.Resized += Fit;
        Fit();
        LangDB.UpdateLang();
    }

    protected override void Hidden() => Screen.Resized -= Fit;

    void Fit()
    {
        var space = Math.Min((Screen.Width - Screen.ReferenceWidth) / 2, Screen.ReferenceWidth * SPACE_PERCENT / 100);
        Node.Scale = Vector2.One;
        Node.Place = Place.Inset(space, 0, space, 0);
    }
}

/// <summary>Stretches a background that was drawn for 16:9 over a wider window.</summary>
public sealed class BGScaler(BGScaler.Move move = BGScaler.Move.None) : Component
{
    public enum Move { None, Up, Down }

    Vector2 _scale;
    float _y;

    protected override void Started()
    {
        (_scale, _y) = (Node.Scale, Node.Y);
        SetBG();
    }

    protected override void Shown() => Screen.Resized += SetBG;
    protected override void Hidden() => Screen.Resized -= SetBG;

    public void SetBG()
    {
        var f = Math.Max(1, Screen.Aspect / Screen.ReferenceAspect);
        Node.Scale = f > 1 ? new(_scale.X + f - _scale.Y, _scale.Y + f - _scale.X) : _scale;
        var rise = (f * Node.Size.Y - Node.Size.Y) / 2;
        Node.Y = _y + (move == Move.Up ? rise : move == Move.Down ? -rise : 0);
    }
}

/// <summary>Gives its node the largest size of a certain shape that fits into another one.</summary>
public sealed class RectRatioFitter : Component
{
    Node? _Target;
    Action<Node>? Callback;

    public float Ratio { get; private set; } = 1;

    public void Setup(Node target, float ratio, Action<Node>? callback) => (_Target, Ratio, Callback) = (target, ratio, callback);

    protected override void Started()
    {
        if (_Target is null)
            return;
        var room = _Target.Size;
        var size = new Vector2(room.X, room.X / Ratio);
        Node.Resize(size.Y > room.Y ? new(room.Y * Ratio, room.Y) : size);
        Callback?.Invoke(Node);
    }
}

/// <summary>Fills the room there is, within limits.</summary>
public sealed class DynamicRect(Vector2 min, Vector2 max) : Component
{
    protected override void Started() => DoUpdate();

    public void DoUpdate() => Node.Resize(Vector2.Min(Vector2.Max(Node.Parent?.Size ?? Screen.Size, min), max));
}

public interface ISwipes
{
    void SwipeLeft() { }
    void SwipeRight() { }
    void SwipeUp() { }
    void SwipeDown() { }
}

/// <summary>
/// Turns each touch that ends into a swipe for the components beside it. There is no dead zone to the left and down.
/// </summary>
public sealed class SwipeController(float distance = 0) : Component
{
    readonly float _Distance = distance;
    int _touch = -1;

    protected override void Shown()
    {
        Input.TouchBegan += Began;
        Input.TouchEnded += Ended;
    }

    protected override void Hidden()
    {
        Input.TouchBegan -= Began;
        Input.TouchEnded -= Ended;
        _touch = -1;
    }

    void Began(Pointer pointer)
    {
        if (_touch < 0)
            _touch = pointer.Id;
    }

    void Ended(Pointer pointer)
    {
        if (pointer.Id != _touch)
            return;
        _touch = -1;
        var way = (pointer.Position - pointer.Start) * Screen.Scale;
        foreach (var component in Node.Components.ToArray())
            if (component is ISwipes screen)
                Tell(screen, way);
    }

    void Tell(ISwipes screen, Vector2 way)
    {
        if (Math.Abs(way.X) > Math.Abs(way.Y))
        {
            if (way.X > _Distance)
                screen.SwipeRight();
            else
                screen.SwipeLeft();
        }
        else if (way.Y > _Distance)
        {
            screen.SwipeUp();
        }
        else
        {
            screen.SwipeDown();
        }
    }
}

/// <summary>Shows another picture while it is pressed.</summary>
public sealed class UIClickEvent(Picture picture, Sprite? normal, Sprite? clicked) : Touchable
{
    public bool IsOn { get; set; } = true;

    protected override void Press(Pointer pointer) => Show(clicked);
    protected override void Release(Pointer pointer, bool inside) => Show(normal);

    void Show(Sprite? sprite)
    {
        if (IsOn)
            picture.Sprite = sprite;
    }
}
