using System.Numerics;

namespace Velmora.Engine;

/// <summary>Something that does something when it is pressed. How it looks is up to the components beside it.</summary>
public class Button : Touchable
{
    /// <summary>The last one that took a press, and by when that had begun.</summary>
    static Button? _last;
    static double _lastAt;

    bool _enabled = true;

    public Button(Action? clicked = null) => Clicked = clicked;

    /// <summary>What a click does; more can be added.</summary>
    public event Action? Clicked;

    /// <summary>Raised when it is hovered, pressed, released, or switched.</summary>
    public event Action<Button>? LookChanged;

    /// <summary>What is written beside it is a part of it.</summary>
    public Node? Caption { get; init; }

    public bool Hovered { get; private set; }
    public bool Held { get; private set; }

    /// <summary>False: it stands there and does nothing.</summary>
    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value)
                return;
            _enabled = value;
            LookChanged?.Invoke(this);
        }
    }

    /// <summary>A single press costs chips, or does what can't be taken back otherwise: the second half of a slow double click doesn't reach it.</summary>
    public bool IsFinal { get; init; }

    /// <summary>In seconds from when it appears: an earlier press was meant for what lay there before.</summary>
    public float PressableAfter { get; set; }

    /// <summary>
    /// A double click counts as one press, with a key as well: its second half would do again what can't be taken back, or undo what the first has
    /// done. Who has pressed another button since means it.
    /// </summary>
    public bool Rests { get; init; }

    /// <summary>Whether a press that began then is meant for it.</summary>
    public bool Takes(double pressedAt) => (PressableAfter == 0 || pressedAt - Node.ShownAt >= PressableAfter) && !IsSecond(pressedAt);

    /// <summary>From press to press, however long the finger lay there.</summary>
    bool IsSecond(double pressedAt) => Rests && _last == this && pressedAt - _lastAt < Input.SlowDoubleClick;

    /// <summary>What a press by a key or a test does, too.</summary>
    public void Click() => Click(Clock.FrameBegan, Clock.Time);

    /// <summary>The press came between these two moments.</summary>
    void Click(double after, double before)
    {
        if (!_enabled || Gone || IsSecond(after))
            return;
        (_last, _lastAt) = (this, before);
        OnClick();
    }

    protected virtual void OnClick() => Clicked?.Invoke();

    protected internal override void Click(Pointer pointer)
    {
        if (!pointer.RightButton)
            Click(pointer.PressedAt, pointer.PressedBefore);
    }

    protected internal override bool Covers(Vector2 screenPoint) => base.Covers(screenPoint) || Caption?.Contains(screenPoint) == true;
    protected internal override void Press(Pointer pointer) => Look(Hovered, true);
    protected internal override void Release(Pointer pointer, bool inside) => Look(Hovered, false);
    protected internal override void Enter(Pointer pointer) => Look(true, Held);
    protected internal override void Leave(Pointer pointer) => Look(false, Held);
    protected internal override void Hidden() => Look(false, false);

    void Look(bool hovered, bool held)
    {
        if (Hovered == hovered && Held == held)
            return;
        (Hovered, Held) = (hovered, held);
        LookChanged?.Invoke(this);
    }
}

/// <summary>A button that stays on or off. Changes made by code are reported, too, unless they are made silently.</summary>
public class Toggle : Button
{
    bool _on;

    public Toggle(bool on = false, Action<bool>? changed = null)
    {
        _on = on;
        Changed = changed;
    }

    public event Action<bool>? Changed;

    /// <summary>One of a group: only one of them is on, and pressing it again does not switch it off.</summary>
    public ToggleGroup? Group { get; init; }

    public bool On
    {
        get => _on;
        set
        {
            if (_on == value)
                return;
            SetSilently(value);
            Changed?.Invoke(value);
        }
    }

    public void SetSilently(bool on)
    {
        if (_on == on)
            return;
        _on = on;
        if (on)
            Group?.Choose(this);
        Switched?.Invoke(on);
    }

    /// <summary>For the look: raised at every change.</summary>
    public event Action<bool>? Switched;

    protected override void OnClick()
    {
        if (Group is null || !_on)
            On = !_on;
        base.OnClick();
    }

    protected internal override void Created()
    {
        if (_on)
            Group?.Choose(this);
    }
}

public sealed class ToggleGroup
{
    Toggle? _on;

    internal void Choose(Toggle toggle)
    {
        var old = _on;
        _on = toggle;
        if (old is not null && old != toggle)
            old.On = false;
    }
}
