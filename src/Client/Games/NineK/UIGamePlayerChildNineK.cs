using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A taken seat at a NineK table. A hand counts once it has three cards.</summary>
public sealed class UIGamePlayerChildNineK() : CardSeat(static _ => new())
{
    protected override string? ScoreOf(Game.CardInfo hand) => hand.Cards.Count == 3 ? Helper.CardScoreMapper(hand.CardType) : null;
    protected override Node? EffectOf(Game.CardInfo hand) => ScoreEffect(hand);

    protected override void Revealed(Game.CardInfo hand)
    {
        if (hand.CardType >= Helper.StraightFlush)
            FBManager.AutoShareGoodCard(hand.CardType);
    }

    /// <summary>A hand that is worth a feast: its cards on a shield, its name on a ribbon. None for a lesser one.</summary>
    public static Node? ScoreEffect(Game.CardInfo info)
    {
        if (info.CardType is < Helper.Flush or > Helper.ThreeOfAKind || info.Cards.Count < 3 || Resources.Sprite($"UI/effect/hand{info.CardType}") is not { } shield)
            return null;
        var effect = new Node("ScoreEffect", Place.Centre(shield.Size.X, shield.Size.Y)) { new Picture(shield) };
        for (var i = 2; i >= 0; i--)
        {
            var card = new Node("card" + (i + 1), Place.Centre(54, 75.6f, (1 - i) * 31, i == 1 ? 4 : 0)) { new Picture(Helper.LoadCard(info.Cards[i])) };
            card.Rotation = (i - 1) * 14;
            effect.Add(card);
        }
        effect.Add(new Node("Front", Place.Centre(180, 44, 0, -47))
        {
            new Picture(Resources.Sprite($"UI/effect/hand{info.CardType}_front")),
            new Node("Text", Place.Centre(100, 30, 0, 1)) { new Label(Look.Outlined(19, 3), Helper.CardScoreMapper(info.CardType)) },
        });
        return effect;
    }
}
