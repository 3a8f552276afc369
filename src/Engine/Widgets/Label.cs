using System.Numerics;
using SkiaSharp;

namespace Velmora.Engine;

/// <summary>A text in the node's box. Unless told otherwise it is one plain line that shrinks rather than being cut.</summary>
public sealed class Label : Drawing
{
    TextStyle _style;
    string _text;
    TextLayout? _layout;
    Vector2 _size;
    float _fontSize, _minSize, _zoom = 1;
    bool _wraps, _rich, _bestFit = true;

    public Label(TextStyle style, string text = "")
    {
        (_style, _text) = (style, text);
        _fontSize = style.Size;
        _minSize = MathF.Min(13, style.Size);
    }

    public string Text { get => _text; set => Shape(ref _text, value ?? ""); }

    public TextStyle Style
    {
        get => _style;
        set
        {
            if (_style == value)
                return;
            _style = value;
            _fontSize = value.Size;
            Forget();
        }
    }

    /// <summary>Goes on in further lines where the box ends.</summary>
    public bool Wraps { get => _wraps; set => Shape(ref _wraps, value); }

    /// <summary>Reads size, colour and bold tags. Only for texts of our own, never for what people type.</summary>
    public bool Rich { get => _rich; set => Shape(ref _rich, value); }

    /// <summary>Shrinks down to the smallest size before anything is left out.</summary>
    public bool BestFit { get => _bestFit; set => Shape(ref _bestFit, value); }

    public float MinSize { get => _minSize; set => Shape(ref _minSize, value); }

    public float FontSize
    {
        get => _fontSize;
        set
        {
            if (_fontSize == value)
                return;
            _fontSize = value;
            _style = _style with { Size = value };
            Forget();
        }
    }

    /// <summary>Letters drawn so much larger than their size says, for fonts that have small ones.</summary>
    public float Zoom { get => _zoom; set => Shape(ref _zoom, value); }

    public string Face
    {
        get => _style.Face;
        set
        {
            if (_style.Face != value)
                Style = _style with { Face = value };
        }
    }

    public SKColor Colour
    {
        get => _style.Colour;
        set
        {
            if (_style.Colour != value)
                Style = _style with { Colour = value };
        }
    }

    /// <summary>What the text takes up, known at once.</summary>
    public float TextWidth => Layout.Width;
    public float TextHeight => Layout.Height;
    public int Lines => Layout.Lines;

    TextLayout Layout
    {
        get
        {
            var size = Gone ? Vector2.Zero : Node.Size;
            if (_layout is null || size != _size)
            {
                _layout?.Dispose();
                _size = size;
                var fits = _bestFit && _minSize < _fontSize;
                _layout = new(_text, _zoom == 1 ? _style : _style with { Size = _style.Size * _zoom }, new(
                    Width: _wraps || fits ? size.X : 0,
                    Height: fits && _wraps ? size.Y : 0,
                    Lines: _wraps ? 0 : 1,
                    MinSize: fits ? _minSize * _zoom : 0), _rich);
            }
            return _layout;
        }
    }

    protected internal override SKRect Reach(SKRect box)
    {
        if (_text.Length == 0)
            return default;
        var ink = Layout.Ink;
        ink.Offset(Layout.Start(box));
        return ink;
    }

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        if (_text.Length > 0)
            Layout.Draw(canvas, box, opacity);
    }

    void Shape<T>(ref T held, T value)
    {
        if (EqualityComparer<T>.Default.Equals(held, value))
            return;
        held = value;
        Forget();
    }

    void Forget()
    {
        _layout?.Dispose();
        _layout = null;
        Changed();
    }

    protected internal override void Destroyed()
    {
        _layout?.Dispose();
        _layout = null;
    }
}
