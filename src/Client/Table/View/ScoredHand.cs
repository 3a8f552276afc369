using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A hand of cards with its name on a golden pill, or on a shield when it is worth a feast.</summary>
public sealed class ScoredHand(UIHand hand) : Component
{
    const float Narrowest = 98, CardsTurnFirst = 0.55f;

    static readonly Surface ScoreBody = new() { Body = Look.Gold, Radius = -0.5f, Gloss = 0.6f, Shadow = 4, ShadowDown = 3 };

    readonly Label _text = new(Look.Text(19, 800, Look.OnGold)) { BestFit = false };
    float _size = 1;
    string _shown = "";
    Node? _feast;

    public Node Fan { get; } = new("Fan", Place.Centre(0, 0));
    public Node Score { get; } = new("Score", Place.Centre(Narrowest, 33)) { Active = false };

    /// <summary>How large the name is written.</summary>
    public float ScoreSize
    {
        set
        {
            _size = value;
            Score.Scale = new(value);
        }
    }

    protected override void Attached()
    {
        Score.Add(new Panel(ScoreBody));
        Score.Add(new Node("Text", Place.Inset(8, 0, 8, 0)) { _text });
        Fan.Add(hand);
        Node.Add(Fan);
        Node.Add(Score);
    }

    /// <param name="hidden">Something else names the hand.</param>
    public void Name(string score, bool hidden = false, float after = 0)
    {
        // The ribbon of a strong hand names it already.
        hidden |= _feast is not null;
        var comes = !Score.Active || _shown != score;
        _text.Text = _shown = score;
        Score.Active = !hidden;
        if (!comes || hidden)
            return;
        Score.Width = MathF.Max(Narrowest, _text.TextWidth + 30);
        Score.Scale = new(0);
        Score.ScaleTo(_size, 0.35f).With(Eases.OutBack).After(after);
    }

    /// <summary>The cards turn over, and then lie on this shield. A hand that is shown once more lies there already.</summary>
    public void Feast(Node shield, Vector2 at, float size)
    {
        if (_feast is not null)
            return;
        Fan.Add(shield);
        shield.Position = at;
        shield.Scale = new(0);
        shield.ScaleTo(size, 0.45f).With(Eases.OutBack).After(CardsTurnFirst);
        _feast = shield;
        hand.Vanish(CardsTurnFirst + 0.25f);
    }

    /// <summary>Light behind a hand that is shown although nobody had to see it.</summary>
    public void Flash()
    {
        var flash = new Node("effect_opencard", Place.Centre(150, 150, Fan.X, Fan.Y + 20)) { new SunRays() };
        Node.Add(flash);
        flash.ToBack();
        flash.Scale = new(0.2f);
        flash.ScaleTo(1, 0.5f);
        flash.RotateBy(60, 1.6f).With(Eases.Linear);
        flash.FadeTo(0, 0.6f).After(1);
        flash.Remove(1.7f);
    }

    public void Clear()
    {
        hand.Clear();
        Score.Active = false;
        _feast?.RemoveNow();
        _feast = null;
    }

    /// <summary>Cards on a shield, from the left, with their name on its ribbon.</summary>
    /// <param name="picture">The number of the shield.</param>
    public static Node? Shield(int picture, string name, IReadOnlyList<int> cards)
    {
        if (Resources.Sprite($"UI/effect/hand{picture}") is not { } shield)
            return null;
        var effect = new Node("ScoreEffect", Place.Centre(shield.Size.X, shield.Size.Y)) { new Picture(shield) };
        for (var i = 0; i < cards.Count; i++)
        {
            var d = i - (cards.Count - 1) / 2f;
            var card = new Node("card" + (i + 1), Place.Centre(54, 75.6f, d * 31, d == 0 ? 4 : 0)) { new Picture(Helper.LoadCard(cards[i])) };
            card.Rotation = -d * 14;
            effect.Add(card);
        }
        effect.Add(new Node("Front", Place.Centre(180, 44, 0, -47))
        {
            new Picture(Resources.Sprite($"UI/effect/hand{picture}_front")), new Node("Text", Place.Centre(108, 30, 0, 1)) { new Label(Look.Outlined(19, 3), name) },
        });
        return effect;
    }
}
