using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Up to three cards of one player in a fan. Cards turn over by themselves when they show another side.</summary>
public sealed class UIHand : Component
{
    /// <summary>A card at full size; seats of others show backs of half the size.</summary>
    public const float Width = 56, Height = 78.4f;
    const float Halfway = 0.125f;

    static readonly (Vector2 At, float Turn)[] Fan = [(new(25, 20), -20), (new(0, 30), 0), (new(-25, 30), 20)];

    readonly Node[] _cards = new Node[Fan.Length];
    readonly int[] _codes = new int[Fan.Length];
    readonly Node _bundle = new("Bundle", Place.Centre(0, 0)), _fan = new("Fan", Place.Centre(0, 0));
    bool _beats;

    protected override void Attached()
    {
        Node.Add(_bundle);
        _bundle.Add(_fan);
        for (var i = 0; i < Fan.Length; i++)
            _cards[i] = new("card" + (i + 1), Place.Centre(Width, Height)) { new Picture() };
        // The left part of a card tells what it is, so the right one lies on top.
        for (var i = Fan.Length - 1; i >= 0; i--)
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
            return;
        }
        card.TurnTo(90, Halfway).With(Eases.InQuad).After(after).Then(() =>
        {
            picture.Sprite = Helper.LoadCard(_codes[place]);
            card.Turn = -90;
            card.TurnTo(0, Halfway).With(Eases.OutQuad);
        });
    }

    /// <summary>Something else shows them from then on, until <see cref="Clear"/>.</summary>
    public void Vanish(float after) => _bundle.FadeTo(0, 0.15f).After(after);

    public void Clear()
    {
        Settle();
        _bundle.StopMotion();
        (_bundle.Opacity, _bundle.Scale) = (1, Vector2.One);
        foreach (var card in _cards)
        {
            card.Active = false;
            card.StopMotion();
            card.Turn = 0;
        }
    }

    /// <summary>All cards back to their places.</summary>
    public void Settle()
    {
        _beats = false;
        StopAll();
        for (var i = 0; i < Fan.Length; i++)
        {
            _cards[i].StopMotion();
            (_cards[i].Position, _cards[i].Rotation, _cards[i].Turn) = (Fan[i].At, Fan[i].Turn, 0);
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
            for (var i = 0; i < Fan.Length; i++)
            {
                _cards[i].MoveTo(Fan[i].At, 0.35f).With(Eases.OutBack);
                _cards[i].RotateTo(Fan[i].Turn, 0.35f).With(Eases.OutBack);
            }
            yield return Wait.Seconds(0.45f);
            end();
        }
    }
}
