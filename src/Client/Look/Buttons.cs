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

/// <summary>The small green button of something that is for sale: a store's price alone, or an amount of chips or gold.</summary>
public sealed class PriceButton : GlossyButton
{
    readonly Pair _pair;

    public PriceButton(Action? clicked = null, float size = 24)
        : base(Look.Button(Look.Green), clicked)
    {
        _pair = new(Look.ButtonText(size), size * 1.25f);
        Face.Add(new Node("Price", Place.Centre(10, size * 1.4f)) { _pair });
    }

    public Label Text => _pair.Text;

    public void Show(string price, Sprite? icon = null)
    {
        Text.Text = price;
        _pair.Icon = icon;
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
        : base(new() { Body = Look.Red, Rim = Look.Gold, RimWidth = 4.5f, Radius = -0.5f, Gloss = 0.9f, Shadow = 5 }, clicked)
    {
        Face.Add(new Node("Cross") { new Cross() });
    }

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
