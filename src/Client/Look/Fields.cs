using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A field to write into; its rim lights up while it has the focus.</summary>
public sealed class TextField : WritingField
{
    readonly Panel _panel = new(Look.Field);

    /// <summary>Lines on their way, the oldest first. The text begins with them until they have come back.</summary>
    readonly List<string> _sent = [];

    public TextField(TextStyle style, string placeholder = "") : base(style, placeholder)
    {
        Focused += focused => _panel.Material = focused ? Look.FieldFocused : Look.Field;
        // Who changes a line that is on its way writes a new one.
        Changed += text =>
        {
            while (!text.StartsWith(string.Concat(_sent), StringComparison.Ordinal))
                _sent.RemoveAt(_sent.Count - 1);
        };
    }

    /// <summary>The line to send now: what was typed behind those on their way or, with nothing there, the first of them again.</summary>
    public string Sent()
    {
        var next = Text[string.Concat(_sent).Length..];
        if (string.IsNullOrWhiteSpace(next))
            return _sent.FirstOrDefault("");
        _sent.Add(next);
        return next;
    }

    /// <summary>One that is not known is the first: the server may have changed its words.</summary>
    public void CameBack(string line)
    {
        if (_sent.Count == 0)
            return;
        var next = Text[string.Concat(_sent).Length..];
        _sent.RemoveAt(Math.Max(0, _sent.FindIndex(sent => sent.Trim() == line.Trim())));
        Text = string.Concat(_sent) + next;
    }

    protected override void Attached()
    {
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
        Slider.SetSilently(value);
        if (changed is not null)
            Slider.Changed += changed;
    }

    protected override void Attached()
    {
        Node.Add(new Panel(Way));
        Node.Add(new Node("Way", Place.Inset(4, 4, 4, 4)) { Slider.Filled! });
        Node.Add(Slider.Handle!);
        Node.Add(Slider);
    }
}
