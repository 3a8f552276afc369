using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>What lies at one place of an arena: chips in stacks, or from some amount on one of three piles.</summary>
public sealed class ChipContainer : Drawing
{
    const float Wide = 40, High = 38, Above = 5, Foot = 22;
    const int Highest = 9, MostStacks = 4;

    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);
    static readonly int[] Faces = [1, 2, 5, 10, 20, 100, 50, 500];

    readonly SKPaint _paint = new();
    readonly List<(int Kind, int Count)> _stacks = [];
    readonly Picture _pile = new();
    long _total, _coming;
    int _size = -1;

    /// <summary>The picture of a chip from above, by its place among <see cref="PlayChipAnimation.Worth"/>.</summary>
    public static Sprite? Face(int kind) => Resources.Sprite($"UI/chips/chip{Faces[kind]}");

    /// <summary>From 0 to 2, or -1 where an amount lies as single chips.</summary>
    public Func<long, int> PileOf { get; set; } = static total => PlayChipAnimation.GetInstance()?.PileOf(total) ?? -1;

    /// <summary>With all that is on its way here; never below 0.</summary>
    public long TotalChip
    {
        get => _total;
        set
        {
            _total = Math.Max(0, value);
            Show();
        }
    }

    /// <summary>Counts up whenever the place is filled anew: what was on its way then belongs to the old filling.</summary>
    public int Filling { get; private set; }

    protected override void Attached()
    {
        var pile = new Node("ChipPile", Place.Centre(116, 66, 0, 13)) { _pile };
        pile.Opacity = 0;
        Node.Add(pile);
    }

    /// <summary>Fills it at once, without a flight. A place that holds that much already stays as it is.</summary>
    public void Fill(long total)
    {
        if (total == _total)
            return;
        (Filling, _coming) = (Filling + 1, 0);
        TotalChip = total;
    }

    /// <summary>Counts from now on, and shows when it lands.</summary>
    public void Expect(long chips)
    {
        _coming += chips;
        TotalChip += chips;
    }

    public void Land(long chips, int filling)
    {
        if (filling != Filling)
            return;
        _coming = Math.Max(0, _coming - chips);
        Show();
    }

    void Show()
    {
        var lies = Math.Max(0, _total - _coming);
        var size = PileOf(lies);
        if (size != _size && !Gone)
        {
            if (size >= 0)
                _pile.Sprite = Resources.Sprite($"UI/chips/hoard{size}");
            _pile.Node.FadeTo(size < 0 ? 0 : 1, 0.4f);
            _size = size;
        }
        _stacks.Clear();
        if (size < 0)
            foreach (var (kind, count) in PlayChipAnimation.Split(lies))
                for (var left = count; left > 0 && _stacks.Count < MostStacks; left -= Highest)
                    _stacks.Add((kind, Math.Min(left, Highest)));
        Changed();
    }

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        _paint.Color = SKColors.White.WithAlpha((byte)(255 * opacity));
        var (step, size) = _stacks.Count < 4 ? (36f, 0.86f) : (28f, 0.72f);
        for (var i = 0; i < _stacks.Count; i++)
        {
            var (kind, count) = _stacks[i];
            var x = box.MidX + (i - (_stacks.Count - 1) / 2f) * step;
            for (var chip = 0; chip < count; chip++)
                if (Stacked[kind * 2 + (count - chip) % 2] is { } sprite)
                    canvas.DrawImage(sprite.Image, SKRect.Create(x - Wide / 2 * size, box.MidY + (Foot - High - chip * Above) * size, Wide * size, High * size), Smooth, _paint);
        }
    }

    /// <summary>Neighbours in a stack alternate.</summary>
    static readonly Sprite?[] Stacked = [.. Faces.SelectMany(static face => new[] { Resources.Sprite($"UI/chips/stack{face}"), Resources.Sprite($"UI/chips/stack{face}b") })];

    protected override void Destroyed() => _paint.Dispose();
}
