using System.Numerics;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// A touchable thing of the game: it answers at once, lighter under the pointer, smaller while it is held. What it shows
/// hangs below <see cref="Face"/>.
/// </summary>
public class GlossyButton : Button
{
    static readonly SKColor HoverGlow = new(0xff, 0xd7, 0x5e, 110);

    readonly Panel _panel;
    readonly Surface _normal;
    Surface? _lighter;
    Surface? _off;

    public GlossyButton(Surface surface, Action? clicked = null) : base(clicked)
    {
        _normal = surface;
        _panel = new(surface);
        Face = new("Face") { _panel };
        LookChanged += _ => Refresh();
    }

    /// <summary>Everything that moves when it is pressed.</summary>
    public Node Face { get; }

    protected override void Attached() => Node.Add(Face);

    void Refresh()
    {
        _panel.Material = !Enabled ? _off ??= _normal.With(body: Look.Off, gloss: 0, shadow: 0)
            : Hovered && !Held ? _lighter ??= _normal.With(body: _normal.Body.Lighter(0.08f), glow: HoverGlow)
            : _normal;
        Face.Opacity = Enabled ? 1 : 0.5f;
        Face.Scale = new Vector2(Held && Enabled ? 0.96f : 1);
        Face.Y = Held && Enabled ? -2 : 0;
    }
}

/// <summary>The button with a word on it: gold rim, coloured body, gloss.</summary>
public sealed class GoldButton : GlossyButton
{
    /// <summary>The word.</summary>
    public Label Text { get; }

    public GoldButton(string text, Gradient colour, Action? clicked = null, float size = 24, Sprite? icon = null)
        : base(Look.Button(colour), clicked)
    {
        Text = new(Look.ButtonText(size), text);
        if (icon is null)
        {
            Face.Add(new Node("Text", Place.Inset(12, 0, 12, 0)) { Text, new Word(text) });
        }
        else
        {
            Face.Add(new Node("Icon", Place.Left(size * 1.3f, size * 1.3f, size * 0.7f)) { new Picture(icon) });
            Face.Add(new Node("Text", Place.Inset(size * 2.1f, 0, 14, 0)) { Text, new Word(text) });
        }
    }
}

/// <summary>A button whose sign and word stand in the middle together.</summary>
public sealed class SignButton : GlossyButton
{
    readonly Pair _pair;

    /// <param name="sign">The sign's size; 1.4 times the letters' without it.</param>
    public SignButton(string text, Gradient colour, Sprite? icon, Action? clicked = null, float size = 20, float sign = 0)
        : base(Look.Button(colour), clicked)
    {
        sign = sign > 0 ? sign : size * 1.4f;
        _pair = new(Look.ButtonText(size), sign, icon);
        Text.Text = text;
        Face.Add(new Node("Text", Place.Centre(10, MathF.Max(sign, size * 1.6f))) { _pair });
        Text.Node.Add(new Word(text));
    }

    public Label Text => _pair.Text;
    public Sprite? Icon { set => _pair.Icon = value; }
}

/// <summary>Shows the label beside it in the chosen language, until somebody writes something else there.</summary>
sealed class Word : Component, IUpdateLanguage
{
    readonly string _key;
    string _written;

    public Word(string key) => _key = _written = key;

    protected override void Created() => OnUpdateLanguage();

    public void OnUpdateLanguage()
    {
        if (_key.Length == 0 || Get<Label>() is not { } label || label.Text != _written)
            return;
        LangDB.Setup(label);
        label.Text = _written = LangDB._T(_key);
    }
}

/// <summary>A square button with a white sign.</summary>
public sealed class IconButton : GlossyButton
{
    public Picture Icon { get; }

    public IconButton(Sprite? icon, Action? clicked = null, Gradient? colour = null, float margin = 11)
        : base(new() { Body = colour ?? Look.Violet, Rim = Look.Gold, RimWidth = 2, Radius = -0.28f, Gloss = 0.7f, GlossHeight = 0.36f, Shadow = 5 }, clicked)
    {
        Icon = new(icon);
        Face.Add(new Node("Icon", Place.Inset(margin, margin, margin, margin)) { Icon });
    }
}

/// <summary>A round button with a picture on it.</summary>
public sealed class RoundButton : GlossyButton
{
    public RoundButton(Sprite? picture, Gradient colour, Action? clicked = null, float margin = 8, float rim = 2.6f)
        : base(new() { Body = colour, Rim = rim > 0 ? Look.Gold : null, RimWidth = rim, Radius = -0.5f, Gloss = 0.6f, Shadow = 4 }, clicked) =>
        Face.Add(new Node("Picture", Place.Inset(margin, margin, margin, margin)) { new Picture(picture) });
}

/// <summary>The red round cross in the corner of a window.</summary>
public sealed class CloseButton : GlossyButton
{
    public CloseButton(Action? clicked = null)
        : base(new() { Body = Look.Red, Rim = Look.Gold, RimWidth = 4.5f, Radius = -0.5f, Gloss = 0.9f, Shadow = 5 }, clicked) =>
        Face.Add(new Node("Cross") { new Cross() });

    sealed class Cross : Drawing
    {
        readonly SKPaint _paint = new() { IsAntialias = true, IsStroke = true, StrokeCap = SKStrokeCap.Round, StrokeWidth = 5.5f, Color = SKColors.White };

        public override void Draw(SKCanvas canvas, SKRect box, float opacity)
        {
            var arm = box.Width * 0.15f;
            _paint.Color = SKColors.White.WithAlpha((byte)(255 * opacity));
            canvas.DrawLine(-arm, -arm, arm, arm, _paint);
            canvas.DrawLine(arm, -arm, -arm, arm, _paint);
        }
    }
}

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
