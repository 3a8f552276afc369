using System.Numerics;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// A field of a dice board: its picture, its words and the chips that lie on it. All that is drawn once and kept, until one of them changes.
/// </summary>
public sealed class DiceField(DiceFields.Field data, Sprite? picture, SKColor shade) : Drawing, IUpdateLanguage
{
    public enum Light { Even, Won, Lost }

    readonly record struct Chip(int Seat, Sprite? Picture, Vector2 At, float Width, float Turn, bool IsPile);

    /// <summary>So many single chips become a pile.</summary>
    const int LIMIT_CHIPS_PER_TANG_SLOT = 40;

    /// <summary>How far light and chips reach over the edge.</summary>
    const float Margin = 16;

    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear), Fine = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    readonly SKPaint _paint = new();
    readonly List<Chip> _chips = [];
    readonly List<(TextLayout Layout, Vector2 At)> _words = [];

    /// <summary>Everybody who has bet here, in this order. Winnings fly to them, even if their chips are in the pile.</summary>
    readonly List<int> _seats = [];
    SKImage? _drawn;
    float _scale;
    int _count;
    Light _light;
    bool _pointed;

    public float[] Pays => data.Pays;

    /// <summary>What the own player has here.</summary>
    public UIChipPrice Price { get; } = new();

    /// <summary>It holds a pile, or one is on its way: nothing else lies down here in this round.</summary>
    public bool HasPile { get; private set; }

    /// <summary>Singles were thrown here until it is time for a pile.</summary>
    public bool IsFull => _count >= LIMIT_CHIPS_PER_TANG_SLOT;

    public bool HasSeat(int seat) => _seats.Contains(seat);
    public IReadOnlyList<int> Seats => _seats;

    protected override void Attached()
    {
        OnUpdateLanguage();
        Node.Add(new Node("UIChip", Place.Centre(40, 22, data.Total[0], data.Total[1])) { Price });
    }

    // ---- what lies here

    /// <summary>Where a chip lands; the same for all piles.</summary>
    public Vector2 Spot(bool pile)
    {
        var random = pile ? default : new Vector2(Random.Shared.NextSingle() * 2 - 1, Random.Shared.NextSingle() * 2 - 1);
        return new Vector2(data.Chips[0], data.Chips[1]) + random * new Vector2(data.Spread[0], data.Spread[1]);
    }

    /// <summary>A chip that flies or lies here, as a node.</summary>
    public Node Make(Sprite? sprite, bool pile)
    {
        var width = WidthOf(pile);
        return new(pile ? "ChipPile" : "TangChip", Place.Centre(width, pile ? width * 50 / 60 : width)) { new Picture(sprite) };
    }

    float WidthOf(bool pile) => pile ? data.Chip * 1.7f : data.Chip;

    /// <summary>Something is thrown here. False: it goes into the pile that is there already.</summary>
    public bool Expect(bool pile)
    {
        if (HasPile)
            return false;
        HasPile = pile;
        if (!pile)
            _count++;
        return true;
    }

    /// <summary>The seat has bet here, also if the pile has taken its chip.</summary>
    public void Join(int seat)
    {
        if (!_seats.Contains(seat))
            _seats.Add(seat);
    }

    public void Lay(int seat, Sprite? sprite, Vector2 at, float turn, bool pile = false)
    {
        Join(seat);
        _chips.Add(new(seat, sprite, at, WidthOf(pile), turn, pile));
        Redraw();
    }

    /// <summary>Too many chips: a pile in place of all of them.</summary>
    public void ChangeAllChipToChipPile()
    {
        _chips.RemoveAll(static chip => !chip.IsPile);
        if (!HasPile && _seats.Count > 0)
        {
            HasPile = true;
            _chips.Add(new(_seats[0], DiceChips.Pile, Spot(true), WidthOf(true), 0, true));
        }
        Redraw();
    }

    /// <summary>Takes a seat's chips off the field, as one thing that can fly. It lies above where they lay, with its place in their middle.</summary>
    public Node Take(int seat, Node above)
    {
        var chips = _chips.Where(chip => chip.Seat == seat).ToList();
        var middle = chips.Count > 0 ? chips.Aggregate(Vector2.Zero, static (sum, chip) => sum + chip.At) / chips.Count : default;
        var holder = new Node(seat.ToString(), Place.Centre(0, 0));
        above.Add(holder);
        holder.ScreenPosition = Node.ToScreen(middle);
        foreach (var chip in chips)
        {
            var node = Make(chip.Picture, chip.IsPile);
            (node.Position, node.Rotation) = (chip.At - middle, chip.Turn);
            holder.Add(node);
        }
        _chips.RemoveAll(chip => chip.Seat == seat);
        _seats.Remove(seat);
        Redraw();
        return holder;
    }

    public void Clear()
    {
        foreach (var late in Node.Children.Where(child => child != Price.Node).ToArray())
            late.RemoveNow();
        _chips.Clear();
        _seats.Clear();
        (HasPile, _count, _light, _pointed) = (false, 0, Light.Even, false);
        Price.Clear();
        Redraw();
    }

    public void Show(Light light)
    {
        (_light, _pointed) = (light, false);
        Redraw();
        if (light != Light.Won)
            return;
        // Its light falls on the fields around.
        Node.ToFront();
        Price.Beat();
    }

    /// <summary>The pointer is over it, and a touch would bet.</summary>
    public bool Pointed
    {
        set
        {
            if (_pointed == value)
                return;
            _pointed = value;
            Redraw();
        }
    }

    // ---- drawing

    public void OnUpdateLanguage()
    {
        Forget();
        foreach (var word in data.Texts)
            _words.Add((new(LangDB._T(word.Text), Look.Text(word.Size, word.Outline || word.Size > 24 ? 800 : 700, SKColor.Parse(word.Colour)) with
            {
                Face = LangDB.GetSelectLangCode() == LangCode.MM ? Look.BurmeseFace : Look.ThaiFace,
                Outline = word.Outline ? 4 : 0, OutlineColour = new(0x0a, 0x05, 0x20, 150),
                AlignX = word.Align switch { "left" => AlignX.Left, "right" => AlignX.Right, _ => AlignX.Centre },
            }), new(word.At[0], word.At[1])));
        Redraw();
    }

    void Forget()
    {
        _words.ForEach(static word => word.Layout.Dispose());
        _words.Clear();
    }

    void Redraw()
    {
        _drawn?.Dispose();
        _drawn = null;
        Changed();
    }

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        if (_drawn is null || _scale != Screen.Scale)
        {
            _drawn?.Dispose();
            _scale = Screen.Scale;
            _drawn = Paint(box);
        }
        _paint.Color = SKColors.White.WithAlpha((byte)(opacity * 255 + 0.5f));
        canvas.DrawImage(_drawn, SKRect.Inflate(box, Margin, Margin), Smooth, _paint);
    }

    SKImage Paint(SKRect box)
    {
        var info = new SKImageInfo((int)MathF.Ceiling((box.Width + 2 * Margin) * _scale), (int)MathF.Ceiling((box.Height + 2 * Margin) * _scale));
        using var surface = SKSurface.Create(info);
        using var paint = new SKPaint { IsAntialias = true };
        var canvas = surface.Canvas;
        canvas.Scale(info.Width / (box.Width + 2 * Margin), info.Height / (box.Height + 2 * Margin));
        canvas.Translate(Margin - box.Left, Margin - box.Top);
        if (_light == Light.Won)
        {
            using var gold = Look.Gold.Shader(box);
            using (var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 6))
            {
                (paint.MaskFilter, paint.Color) = (blur, Look.Amount);
                Round(4);
                paint.MaskFilter = null;
            }
            paint.Shader = gold;
            Round(3);
            paint.Shader = null;
        }
        if (_pointed)
        {
            paint.Color = Look.Amount;
            Round(2);
        }
        if (picture is not null)
            canvas.DrawImage(picture.Image, box, Fine, paint);
        if (_light == Light.Won || _pointed)
        {
            paint.Color = SKColors.White.WithAlpha((byte)(_pointed ? 26 : 51));
            Round(0);
        }
        foreach (var (layout, at) in _words)
            layout.Draw(canvas, at.X, -at.Y);
        if (_light == Light.Lost)
        {
            paint.Color = shade.WithAlpha(148);
            Round(1);
        }
        foreach (var chip in _chips)
            if (chip.Picture is { } sprite)
                DrawChip(sprite, chip);
        return surface.Snapshot();

        void Round(float beyond) => canvas.DrawRoundRect(SKRect.Inflate(box, beyond, beyond), data.Radius + beyond, data.Radius + beyond, paint);

        void DrawChip(Sprite sprite, Chip chip)
        {
            var (half, high) = (chip.Width / 2, chip.Width / 2 * sprite.Image.Height / sprite.Image.Width);
            paint.Color = new(0, 0, 0, 110);
            if (!chip.IsPile)
                canvas.DrawCircle(chip.At.X, 2.4f - chip.At.Y, half * 0.96f, paint);
            paint.Color = SKColors.White;
            canvas.Save();
            canvas.Translate(chip.At.X, -chip.At.Y);
            canvas.RotateDegrees(-chip.Turn);
            canvas.DrawImage(sprite.Image, new SKRect(-half, -high, half, high), Fine, paint);
            canvas.Restore();
        }
    }

    protected override void Destroyed()
    {
        Forget();
        _drawn?.Dispose();
        _paint.Dispose();
    }
}
