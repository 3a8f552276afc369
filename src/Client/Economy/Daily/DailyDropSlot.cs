using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Where a card can lie: one of the four numbered boxes, or one of the six places below them.</summary>
public sealed class DailyDropSlot(int place, bool isBox) : Component
{
    static readonly Surface Field = new() { Body = new SKColor(0, 0, 0, 51), Rim = new SKColor(0xd9, 0xf2, 0xc9, 72), RimWidth = 2, Radius = 11 };
    static readonly Surface FieldLit = Field.With(rim: Look.Gold, glow: new SKColor(0xff, 0xd7, 0x5e, 120));
    static readonly Surface Glow = new() { Body = new SKColor(0xff, 0xf3, 0xc0, 200), Radius = 16, Glow = Look.GoldLight };

    readonly Panel _field = new(Field);
    readonly Picture _box = new(LobbyArt.Get("daily/box"));
    readonly Node _Effect = new("Effect") { new Panel(Glow) };

    public int Place => place;
    public bool IsBox => isBox;

    /// <summary>How large a card lies in it.</summary>
    public float CardSize => isBox ? 1.1f : 0.86f;

    public DailyDragItem? Card { get; set; }

    /// <summary>From the middle of the screen.</summary>
    public Place At => isBox ? Engine.Place.Centre(136, 184, -248 + 154 * place, -22) : Engine.Place.Centre(86, 120, -302 + 108.8f * place, -199);

    protected override void Attached()
    {
        if (isBox)
            Node.Add(new Node("Box", Engine.Place.Centre(184, 232)) { _box });
        else
            Node.Add(_field);
        _Effect.Opacity = 0;
        Node.Add(_Effect);
    }

    /// <summary>The seal with its number lies over the card.</summary>
    public Node Seal() => new("Seal", Engine.Place.Centre(38, 40, At.Position.X, At.Position.Y + 91))
    {
        new Picture(LobbyArt.Get("daily/seal")), new Node("Text", Engine.Place.Inset(4, 1, 4, 4)) { new Label(Look.Text(18, 800), $"{place + 1}") },
    };

    public void Light(bool on)
    {
        if (isBox)
            _box.Sprite = LobbyArt.Get(on ? "daily/box_lit" : "daily/box");
        else
            _field.Material = on ? FieldLit : Field;
    }

    /// <summary>A card has landed.</summary>
    public void Flash()
    {
        _Effect.Opacity = 0.9f;
        _Effect.FadeTo(0, 0.4f);
    }
}
