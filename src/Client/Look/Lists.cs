using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A list that scrolls, with the gold bar beside it.</summary>
public static class ScrollList
{
    const float BarWidth = 12;

    /// <summary>The content hangs from the top and gets as long as it needs, usually by <see cref="Rows"/>.</summary>
    /// <param name="gap">Between the content and the bar.</param>
    public static Node Make(Node content, float margin = 10, float gap = 8)
    {
        var handle = new Node("Handle") { new Panel(Look.ScrollHandle) };
        content.Place = Place.TopBar(Math.Max(0, content.Place.Size.Y));
        return new Node("Scroll", Place.Inset(margin, margin, margin, margin))
        {
            new Node("View", Place.Inset(0, 0, BarWidth + gap, 0)) { content, new ScrollArea { Handle = handle } },
            new Node("Bar", new Place(new(1, 0), new(1, 1), new(1, 0.5f), default, new(BarWidth, 0))) { new Panel(Look.ScrollTrack), handle },
        };
    }
}

/// <summary>What an empty list shows instead: a small picture, a friendly line and, where there is one, the next thing to do.</summary>
public static class EmptyList
{
    /// <param name="picture">One of "UI/empty/".</param>
    public static Node Make(string picture, string text, GoldButton? next = null)
    {
        var empty = new Node("Empty", Place.Centre(420, next is null ? 190 : 280))
        {
            new Node("Picture", Place.Top(160, 120)) { new Picture(Resources.Sprite("UI/empty/" + picture)) },
            new Node("Text", Place.Top(420, 40, 0, 132)) { new Label(Look.Body), new DetectTextLang(text) },
        };
        if (next is not null)
            empty.Add(new Node("Next", Place.Top(240, 68, 0, 192)) { next });
        return empty;
    }
}

/// <summary>A slider with a gold handle over a green way.</summary>
public sealed class SliderLook : Component
{
    static readonly Surface Way = new() { Body = Look.Dark, Rim = Look.Gold, RimWidth = 1.6f, Radius = -0.5f };
    static readonly Surface Gone_ = new() { Body = Look.Green, Radius = -0.5f };
    static readonly Surface Knob = new() { Body = Gradient.Down((0, "#ffffff"), (1, "#d9ccff")), Rim = Look.Gold, RimWidth = 4, Radius = -0.5f, Shadow = 3, ShadowDown = 3 };

    public Slider Slider { get; }

    public SliderLook(float value = 0, Action<float>? changed = null, float min = 0, float max = 1, bool whole = false)
    {
        Slider = new(min, max)
        {
            Whole = whole,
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

/// <summary>A bar that fills from the left: how far a level is.</summary>
/// <param name="rim">Between its edge and what fills it.</param>
/// <param name="least">So much is seen of the smallest part: less would be no bar with round ends.</param>
public sealed class LevelBar(Surface way, Surface gained, float rim, float least = 0) : Component
{
    readonly Node _gained = new("Filled") { Active = false };

    /// <summary>0 to 1.</summary>
    public float Part
    {
        set => (_gained.Active, _gained.Place) = (value > 0, Place.Fill with { AnchorMax = new(Math.Clamp(value, least, 1), 1) });
    }

    protected override void Attached()
    {
        Node.Add(new Panel(way));
        _gained.Add(new Panel(gained));
        Node.Add(new Node("Way", Place.Inset(rim, rim, rim, rim)) { _gained });
    }
}

/// <summary>A field to write into; its rim lights up while it has the focus.</summary>
public sealed class TextField : WritingField
{
    readonly Panel _panel = new(Look.Field);

    public TextField(TextStyle style, string placeholder = "") : base(style, placeholder) =>
        Focused += focused => _panel.Material = focused ? Look.FieldFocused : Look.Field;

    protected override void Attached()
    {
        Node.Add(_panel);
        base.Attached();
    }
}
