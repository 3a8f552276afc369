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
    public static Node? ScoreEffect(Game.CardInfo info) =>
        info.CardType is >= Helper.Flush and <= Helper.ThreeOfAKind && info.Cards.Count == 3
            ? ScoredHand.Shield(info.CardType, Helper.CardScoreMapper(info.CardType), [info.Cards[2], info.Cards[1], info.Cards[0]]) : null;
}
