using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The cards of one player in a fan. Cards turn over by themselves when they show another side.</summary>
/// <param name="size">As many as a hand can have.</param>
/// <param name="fan">Where a card lies, by its place in the hand and the number of cards there; how far it is turned, in degrees.</param>
public sealed class UIHand(int size, Func<int, int, (Vector2 At, float Turn)> fan) : Component
{
    /// <summary>A card at full size; seats of others show backs of half the size.</summary>
    public const float Width = 56, Height = 78.4f;
    const float Halfway = 0.125f;

    static readonly (Vector2 At, float Turn)[] OfThree = [(new(25, 20), -20), (new(0, 30), 0), (new(-25, 30), 20)];

    readonly Node[] _cards = new Node[size];
    readonly int[] _codes = new int[size];
    readonly Node _bundle = new("Bundle", Place.Centre(0, 0)), _fan = new("Fan", Place.Centre(0, 0));
    int _laidFor;
    bool _beats;

    /// <summary>Up to three cards, from the right.</summary>
    public UIHand() : this(OfThree.Length, static (place, _) => OfThree[place]) { }

    protected override void Attached()
    {
        Node.Add(_bundle);
        _bundle.Add(_fan);
        for (var i = 0; i < size; i++)
            _cards[i] = new("card" + (i + 1), Place.Centre(Width, Height)) { new Picture() };
        // The left part of a card tells what it is, so the right one lies on top.
        foreach (var i in Enumerable.Range(0, size).OrderBy(i => fan(i, size).At.X))
            _fan.Add(_cards[i]);
        Clear();
    }

    /// <summary>How far aside whole cards lie; half ones lie half as far, so that a hand grows to one side.</summary>
    public float Aside { get => _fan.X; set => _fan.X = value; }

    /// <summary>The middle of the fan at such a scale.</summary>
    public Vector2 MiddleAt(float scale) => new Vector2(_fan.X, 27) * scale;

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

    /// <summary>Shows a card in its place; one that lies there already turns over, so many seconds later.</summary>
    public void Show(int place, int code, float after = 0)
    {
        if ((uint)place >= (uint)_cards.Length)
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

    /// <summary>Where a hand's cards lie may depend on how many there are: the others move up when one comes or goes.</summary>
    void MakeRoom(int comes = -1)
    {
        var count = Count;
        for (var i = 0; i < size && count != _laidFor; i++)
        {
            var (at, turn) = fan(i, count);
            if (!_cards[i].Active || i == comes)
            {
                (_cards[i].Position, _cards[i].Rotation) = (at, turn);
            }
            else if (fan(i, _laidFor) != (at, turn))
            {
                _cards[i].MoveTo(at, 0.25f).With(Eases.OutCubic);
                _cards[i].RotateTo(turn, 0.25f).With(Eases.OutCubic);
            }
        }
        _laidFor = count;
    }

    /// <summary>Something else shows them from then on, until <see cref="Clear"/>.</summary>
    public void Vanish(float after) => _bundle.FadeTo(0, 0.15f).After(after);

    public void Clear()
    {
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
        _laidFor = Count;
        for (var i = 0; i < size; i++)
        {
            _cards[i].StopMotion();
            var (at, turn) = fan(i, _laidFor);
            (_cards[i].Position, _cards[i].Rotation, _cards[i].Turn) = (at, turn, 0);
            _cards[i].Get<Picture>()!.Sprite = Helper.LoadCard(_codes[i]);
        }
    }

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
            foreach (var card in _cards)
            {
                card.MoveTo(0, 30, 0.25f).With(Eases.InOutCubic);
                card.RotateTo(0, 0.25f).With(Eases.InOutCubic);
            }
            yield return Wait.Seconds(0.3f);
            open();
            yield return Wait.Seconds(0.1f);
            for (var i = 0; i < size; i++)
            {
                var (at, turn) = fan(i, _laidFor);
                _cards[i].MoveTo(at, 0.35f).With(Eases.OutBack);
                _cards[i].RotateTo(turn, 0.35f).With(Eases.OutBack);
            }
            yield return Wait.Seconds(0.45f);
            end();
        }
    }
}
