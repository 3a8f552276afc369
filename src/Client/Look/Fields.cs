/*
 * Dresses WritingField and Slider in the game's look: constructors prepare the parts and wire the
 * events, and Attached hangs them below the node.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A field to write into; its rim lights up while it has the focus.</summary>
public class TextField : WritingField
{
    readonly Panel _panel = new(Look.Field);

    /// <summary>
    /// One panel serves both states; only its material is swapped when the focus changes.
    /// </summary>
    public TextField(TextStyle style, string placeholder = "") : base(style, placeholder) =>
        Focused += focused => _panel.Material = focused ? Look.FieldFocused : Look.Field;

    protected override void Attached()
    {
        // Goes in ahead of whatever the base adds, so that the panel lies behind it.
        Node.Add(_panel);
        base.Attached();
    }
}

/// <summary>A slider with a gold handle over a green way.</summary>
public sealed class SliderLook : Component
{
    static readonly Surface Way = new() { Body = Look.Dark, Rim = Look.Gold, RimWidth = 1.6f, Radius = -0.5f };
    static readonly Surface Gone_ = new() { Body = Look.Green, Radius = -0.5f };
    static readonly Surface Knob = new() { Body = Gradient.Down((0, "#ffffff"), (1, "#d9ccff")), Rim = Look.Gold, RimWidth = 4, Radius = -0.5f, Shadow = 3, ShadowDown = 3 };

    public Slider Slider { get; }

    public SliderLook(float value = 0, Action<float>? changed = null)
    {
        Slider = new()
        {
            Handle = new("Handle", Place.Centre(36, 36)) { new Panel(Knob) },
            Filled = new("Filled", new Place(default, default, default, default, default)) { new Panel(Gone_) },
        };
        // Set before changed is subscribed, so the starting value is not reported to the caller.
        Slider.SetSilently(value);
        if (changed is not null)
            Slider.Changed += changed;
    }

    protected override void Attached()
    {
        Node.Add(new Panel(Way));
        // The inset of 4 keeps the filling clear of the 1.6 wide rim; the handle, added to the
        // node itself, is not bound by it.
        Node.Add(new Node("Way", Place.Inset(4, 4, 4, 4)) { Slider.Filled! });
        Node.Add(Slider.Handle!);
        Node.Add(Slider);
    }
}
