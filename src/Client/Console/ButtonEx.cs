using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A button with a second meaning: held for a second, or pressed with the right button.</summary>
public class ButtonEx : Button, IUpdate
{
    public const float HoldThreshold = 1;

    /// <summary>What has pressed it, until that has had its effect.</summary>
    Pointer? _pressed;

    public event Action? SpacialClicked;

    protected override void Press(Pointer pointer)
    {
        base.Press(pointer);
        _pressed = pointer;
    }

    public void Update()
    {
        if (_pressed is null || !Held || Clock.Time - _pressed.PressedAt < HoldThreshold)
            return;
        // The release that follows is no click any more.
        _pressed = null;
        SpacialClicked?.Invoke();
    }

    protected override void Click(Pointer pointer)
    {
        if (_pressed is null)
            return;
        _pressed = null;
        if (pointer.RightButton)
            SpacialClicked?.Invoke();
        else
            base.Click(pointer);
    }
}

/// <summary>Lets the node, with the button on it, be pulled to another place. It stays within the screen.</summary>
public sealed class Draggable : Touchable
{
    public override bool WantsDrag => true;

    protected override void Drag(Pointer pointer) => Node.Position += pointer.Delta;

    protected override void DragEnd(Pointer pointer)
    {
        var room = Vector2.Max(Vector2.Zero, (Screen.Size - Node.Size) / 2);
        var box = Node.Box;
        var middle = new Vector2(box.MidX, -box.MidY);
        var at = Node.ToScreen(middle);
        Node.Position += Vector2.Clamp(at, -room, room) - at;
    }
}
