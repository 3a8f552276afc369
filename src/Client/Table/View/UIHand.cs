using System.Numerics;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The cards of one player in a fan. Cards turn over by themselves when they show another side.</summary>
/// <param name="size">As many as a hand can have.</param>
/// <param name="fan">Where a card lies, by its place in the hand and the number of cards there; how far it is turned, in degrees.</param>
/// <param name="touched">For hands of which the player chooses cards: the place that was touched.</param>
public sealed class UIHand(int size, Func<int, int, (Vector2 At, float Turn)> fan, Action<int>? touched = null) : Component
{
    /// <summary>A card at full size; seats of others show backs of half the size.</summary>
    public const float Width = 56, Height = 78.4f;
    const float Halfway = 0.125f, Chosen = 1.2f, Raised = 9;

    static readonly (Vector2 At, float Turn)[] OfThree = [(new(25, 20), -20), (new(0, 30), 0), (new(-25, 30), 20)];

    readonly Node[] _cards = new Node[size];
    readonly int[] _codes = new int[size];
    readonly bool[] _chosen = new bool[size];

    /// <summary>Where the cards lie, or are on their way to.</summary>
    readonly (Vector2 At, float Turn)[] _lies = new (Vector2, float)[size];
    readonly Node _bundle = new("Bundle", Place.Centre(0, 0)), _fan = new("Fan", Place.Centre(0, 0));
    bool _beats;

    /// <summary>Up to three cards, from the right.</summary>
    public UIHand() : this(OfThree.Length, static (place, _) => OfThree[place]) { }

    protected override void Attached()
    {
        Node.Add(_bundle);
        _bundle.Add(_fan);
        for (var i = 0; i < size; i++)
        {
            _cards[i] = new("card" + (i + 1), Place.Centre(Width, Height)) { new Picture() };
            if (touched is null)
                continue;
            var place = i;
            _cards[i].Add(new Button(() => touched(place)));
            _cards[i].Add(new Node("Halo") { new Panel(Halo.Gold) });
            _cards[i].Find("Halo")!.Active = false;
        }
        // The left part of a card tells what it is, so the right one lies on top.
        foreach (var i in Enumerable.Range(0, size).OrderBy(i => fan(i, size).At.X))
            _fan.Add(_cards[i]);
        Clear();
    }

    /// <summary>How far aside whole cards lie; half ones lie half as far, so that a hand grows to one side.</summary>
    public float Aside { get => _fan.X; set => _fan.X = value; }

    /// <summary>The middle of the fan at such a scale.</summary>
    public Vector2 MiddleAt(float scale) => new Vector2(_fan.X, 27) * scale;

    /// <summary>A card's place on the canvas.</summary>
    public Vector2 OnScreen(int place) => _cards[Math.Clamp(place, 0, size - 1)].ScreenPosition;

    public int Count => _cards.Count(static card => card.Active);
    public bool Empty => Count == 0;

    /// <summary>Whole, for hands that can be read; half for backs.</summary>
    public void Resize(float scale, bool softly = false)
    {
        if (_bundle.Scale.X == scale)
            return;
        if (softly && !Empty)
            _bundle.ScaleTo(scale, 0.3f).With(Eases.OutBack);
        else
            _bundle.Scale = new(scale);
    }

    // ---- cards

    /// <summary>Shows a card in its place; one that lies there already turns over, so many seconds later.</summary>
    public void Show(int place, int code, float after = 0)
    {
        if ((uint)place >= (uint)size)
            return;
        var card = _cards[place];
        if (card.Active && _codes[place] == code)
            return;
        var turns = card.Active;
        _codes[place] = code;
        card.Active = true;
        var picture = card.Get<Picture>()!;
        if (!turns)
        {
            picture.Sprite = Helper.LoadCard(code);
            MakeRoom(place);
            return;
        }
        card.TurnTo(90, Halfway).With(Eases.InQuad).After(after).Then(() =>
        {
            picture.Sprite = Helper.LoadCard(_codes[place]);
            card.Turn = -90;
            card.TurnTo(0, Halfway).With(Eases.OutQuad);
        });
    }

    /// <summary>Exactly these cards, at once.</summary>
    public void Hold(IReadOnlyList<int> codes)
    {
        Keep(codes.Count);
        for (var i = 0; i < codes.Count && i < size; i++)
        {
            _codes[i] = codes[i];
            _cards[i].StopMotion();
            _cards[i].Turn = 0;
            _cards[i].Active = true;
            _cards[i].Get<Picture>()!.Sprite = Helper.LoadCard(codes[i]);
        }
        Settle();
    }

    /// <summary>The last ones go, so that no more than these are left.</summary>
    public void Keep(int count)
    {
        for (var i = Math.Max(0, count); i < size; i++)
            _cards[i].Active = false;
        MakeRoom();
    }

    /// <summary>These stand out, and no others.</summary>
    public void Choose(IReadOnlyList<int> places)
    {
        for (var i = 0; i < size; i++)
        {
            var chosen = places.Contains(i);
            if (_chosen[i] == chosen)
                continue;
            _chosen[i] = chosen;
            _cards[i].ScaleTo(chosen ? Chosen : 1, 0.15f).With(Eases.OutCubic);
            if (_cards[i].Find("Halo") is { } halo)
                halo.Active = chosen;
        }
        MakeRoom();
    }

    (Vector2 At, float Turn) Lies(int place, int count)
    {
        var (at, turn) = fan(place, count);
        return (_chosen[place] ? at + new Vector2(0, Raised) : at, turn);
    }

    /// <summary>Where a hand's cards lie may depend on how many there are: the others move up when one comes or goes.</summary>
    void MakeRoom(int comes = -1)
    {
        var count = Count;
        for (var i = 0; i < size; i++)
        {
            var lies = Lies(i, count);
            if (lies == _lies[i])
                continue;
            _lies[i] = lies;
            if (!_cards[i].Active || i == comes)
            {
                (_cards[i].Position, _cards[i].Rotation) = lies;
                continue;
            }
            _cards[i].MoveTo(lies.At, 0.25f).With(Eases.OutCubic);
            _cards[i].RotateTo(lies.Turn, 0.25f).With(Eases.OutCubic);
        }
    }

    /// <summary>Something else shows them from then on, until <see cref="Clear"/>.</summary>
    public void Vanish(float after) => _bundle.FadeTo(0, 0.15f).After(after);

    public void Clear()
    {
        Choose([]);
        foreach (var card in _cards)
            card.Active = false;
        Settle();
        _bundle.StopMotion();
        (_bundle.Opacity, _bundle.Scale) = (1, Vector2.One);
    }

    /// <summary>All cards back to their places.</summary>
    public void Settle()
    {
        _beats = false;
        StopAll();
        var count = Count;
        for (var i = 0; i < size; i++)
        {
            _cards[i].StopMotion();
            _lies[i] = Lies(i, count);
            (_cards[i].Position, _cards[i].Rotation, _cards[i].Turn) = (_lies[i].At, _lies[i].Turn, 0);
            _cards[i].Scale = new(_chosen[i] ? Chosen : 1);
            _cards[i].Get<Picture>()!.Sprite = Helper.LoadCard(_codes[i]);
        }
    }

    // ---- motion

    /// <summary>Time runs out: the cards tremble until <see cref="Settle"/>.</summary>
    public void Hurry()
    {
        if (_beats || Empty)
            return;
        _beats = true;
        Run(Steps());
        IEnumerable<Wait> Steps()
        {
            while (true)
            {
                foreach (var card in _cards)
                    card.Shake(3, 2, 0.35f);
                yield return Wait.Seconds(0.9f);
            }
        }
    }

    /// <summary>The cards gather, and fan out again. What they show is changed in between.</summary>
    public void Reveal(Action open, Action end)
    {
        Settle();
        Run(Steps());
        IEnumerable<Wait> Steps()
        {
            var middle = Enumerable.Range(0, Math.Max(1, Count)).Aggregate(default(Vector2), (sum, i) => sum + _lies[i].At) / Math.Max(1, Count);
            foreach (var card in _cards)
            {
                card.MoveTo(middle, 0.25f).With(Eases.InOutCubic);
                card.RotateTo(0, 0.25f).With(Eases.InOutCubic);
            }
            yield return Wait.Seconds(0.3f);
            open();
            yield return Wait.Seconds(0.1f);
            for (var i = 0; i < size; i++)
            {
                _cards[i].MoveTo(_lies[i].At, 0.35f).With(Eases.OutBack);
                _cards[i].RotateTo(_lies[i].Turn, 0.35f).With(Eases.OutBack);
            }
            yield return Wait.Seconds(0.45f);
            end();
        }
    }
}

/// <summary>A golden light around the edge of a card that can be played.</summary>
public sealed class Halo : Material
{
    const float Round = 7;

    public static readonly Halo Gold = new();

    public override float Margin => 16;

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 7, Color = Look.GoldLight };
        using (var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5))
        {
            paint.MaskFilter = blur;
            canvas.DrawRoundRect(box, Round, Round, paint);
            paint.MaskFilter = null;
        }
        paint.StrokeWidth = 2.4f;
        canvas.DrawRoundRect(box, Round, Round, paint);
    }
}
