using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>One of several choices: gold with brown letters when it is chosen, dark otherwise.</summary>
public abstract class GoldToggle : Toggle
{
    readonly Panel _panel = new(Look.Field);

    protected GoldToggle(ToggleGroup group, Action<bool>? changed, bool on = false) : base(on, changed)
    {
        Group = group;
        Switched += _ => Refresh();
    }

    protected override void Attached()
    {
        Node.Add(_panel);
        Refresh();
    }

    protected override void OnClick()
    {
        if (!On)
            SoundManager.Click();
        base.OnClick();
    }

    void Refresh()
    {
        _panel.Material = On ? Look.TabOn : Look.Field;
        Paint(On ? Look.OnGold : Look.Quieter);
    }

    /// <summary>What stands on it takes this colour.</summary>
    protected abstract void Paint(SKColor colour);
}

/// <summary>A choice above what it shows: a word in the middle, with a picture where it has one.</summary>
public sealed class Tab : GoldToggle
{
    readonly Pair _pair;
    readonly string _text;

    public Tab(string text, ToggleGroup group, Action<bool>? changed = null, bool on = false, float size = 22, Sprite? icon = null) : base(group, changed, on)
    {
        _text = text;
        _pair = new(Look.Text(size, 800), size * 1.5f, icon);
        Text.Text = text;
    }

    public Label Text => _pair.Text;

    protected override void Attached()
    {
        base.Attached();
        var pair = new Node("Text", Place.Centre(10, 34)) { _pair };
        Text.Node.Add(new Word(_text));
        Node.Add(pair);
    }

    protected override void Paint(SKColor colour) => Text.Colour = colour;
}

/// <summary>A choice in a window's left column: a white sign, then the word.</summary>
public sealed class SideTab(string text, string icon, ToggleGroup group, Action<bool>? changed = null) : GoldToggle(group, changed)
{
    readonly Picture _icon = new(Resources.Icon(icon));

    public Label Text { get; } = new(Look.Text(19, 800) with { AlignX = AlignX.Left });

    protected override void Attached()
    {
        base.Attached();
        Node.Add(new Node("Icon", Place.Left(30, 30, 17)) { _icon });
        Node.Add(new Node("Text", Place.Inset(60, 0, 10, 0)) { Text, new DetectTextLang(text) });
    }

    protected override void Paint(SKColor colour) => Text.Colour = _icon.Tint = colour;
}

/// <summary>A box with a tick while it is on. Its node may be larger than the box: all of it can be touched.</summary>
public sealed class CheckBox(Action<bool>? changed = null) : Toggle(false, changed)
{
    static readonly Surface Box = new() { Body = new SKColor(0x0e, 0x07, 0x26, 204), Rim = new SKColor(0xa9, 0x8b, 0xe6), RimWidth = 2, Radius = 8 };
    static readonly Surface Ticked = new() { Body = Look.Green, Rim = Look.Gold, RimWidth = 2.5f, Radius = 8, Shadow = 3, ShadowDown = 3 };

    readonly Panel _panel = new(Box);
    readonly Node _tick = new("Tick", Place.Centre(24, 24)) { new Picture(Resources.Icon("check")) };

    /// <summary>Where the box is in its node.</summary>
    public Place At { get; init; } = Place.Centre(28, 28);

    protected override void Attached()
    {
        Node.Add(new Node("Box", At) { _panel, _tick });
        Switched += _ => Refresh();
        Refresh();
    }

    void Refresh() => (_panel.Material, _tick.Active) = (On ? Ticked : Box, On);
}

/// <summary>A switch that slides over: green when it is on. A tap flips it, a pull leaves it on the side it was pulled to.</summary>
public sealed class Switch : Toggle
{
    const float PullDistance = 12;

    static readonly Surface On_ = new() { Body = Look.Green, Rim = Look.Gold, RimWidth = 2, Radius = -0.5f };
    static readonly Surface Off_ = new() { Body = Look.Dark, Rim = Look.Gold, RimWidth = 2, Radius = -0.5f };
    static readonly Surface KnobBody = new() { Body = Gradient.Down((0, "#ffffff"), (1, "#cfc6e6")), Radius = -0.5f, Shadow = 2, ShadowDown = 2 };

    readonly Panel _track = new(Off_);
    readonly Node _knob = new("Knob") { new Panel(KnobBody) };

    public Switch(bool on = false, Action<bool>? changed = null) : base(on, changed) => Switched += _ => Refresh(0.2f);

    protected override void Attached()
    {
        Node.Add(_track);
        Node.Add(_knob);
        Refresh(0);
    }

    protected override void Click(Pointer pointer)
    {
        if (MathF.Abs(Pulled(pointer)) < PullDistance)
            base.Click(pointer);
    }

    protected override void Release(Pointer pointer, bool inside)
    {
        base.Release(pointer, inside);
        var way = Pulled(pointer);
        if (MathF.Abs(way) >= PullDistance && way > 0 != On)
            Click();
    }

    static float Pulled(Pointer pointer) => pointer.Position.X - pointer.Start.X;

    void Refresh(float seconds)
    {
        _track.Material = On ? On_ : Off_;
        var side = Node.Size.Y - 8;
        _knob.Place = Place.Centre(side, side, _knob.X);
        _knob.MoveTo((Node.Size.X - Node.Size.Y) / 2 * (On ? 1 : -1), 0, seconds);
    }
}
