using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// Who said what, one below the other. Each line is shaped once, when it comes; only what is seen is drawn. The node grows with the text.
/// </summary>
public sealed class ChatLog : Drawing
{
    const float Gap = 8;

    static readonly TextStyle NameStyle = Look.Text(16, 800, new(0xf2, 0xf5, 0x29)) with { AlignX = AlignX.Left, AlignY = AlignY.Top, LineHeight = 1.4f };
    static readonly TextStyle TextStyle = Look.Text(18, 600) with { AlignX = AlignX.Left, AlignY = AlignY.Top };

    readonly record struct Line(TextLayout? Name, TextLayout Text, float Top, float Height);

    readonly List<Line> _lines = [];
    float _length;

    public int Count => _lines.Count;

    /// <summary>What a player wrote, as it was written.</summary>
    public void Add(string name, string message) => Add(Shape(name, NameStyle, false), Shape(message, TextStyle, false));

    /// <summary>What the server says in the place of a player: it may use colours and sizes.</summary>
    /// <param name="one_line">The words follow the name at once.</param>
    public void AddSystem(string name, string message, bool one_line) =>
        Add(null, Shape($"<color=#f2f529>{name}</color>{(one_line ? "" : "\n")}{message}", TextStyle, true));

    TextLayout Shape(string text, TextStyle style, bool rich) =>
        new(rich ? text : text.Replace('\r', ' ').Replace('\n', ' '), style with { Face = LangDB.GetSelectLangCode() == LangCode.MM ? Look.BurmeseFace : style.Face }, new(Width: Node.Size.X), rich);

    void Add(TextLayout? name, TextLayout text)
    {
        var height = (name?.Height ?? 0) + text.Height;
        _lines.Add(new(name, text, _length, height));
        _length += height + Gap;
        Node.Height = _length;
        Changed();
    }

    public void Clear()
    {
        foreach (var line in _lines)
        {
            line.Name?.Dispose();
            line.Text.Dispose();
        }
        _lines.Clear();
        _length = 0;
        Node.Height = 0;
        Changed();
    }

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        var seen = canvas.LocalClipBounds;
        foreach (var (name, text, top, height) in _lines)
        {
            var y = box.Top + top;
            if (y + height < seen.Top || y > seen.Bottom)
                continue;
            name?.Draw(canvas, box.Left, y, opacity);
            text.Draw(canvas, box.Left, y + (name?.Height ?? 0), opacity);
        }
    }

    protected override void Destroyed() => Clear();
}
