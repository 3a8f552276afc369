/*
 * Draws the bank's hand while no king sits. Backs arrive one by one or all at once, and the faces
 * follow when the game ends. Both go through one UIHand, which ScoredHand wraps to add the score,
 * the effect and the flash.
 */
using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The hand of the house, in the middle of the table.</summary>
public sealed class UIDealerPokdengCard : Component
{
    const float Backs = 0.9f;

    readonly UIHand _Card = new(3, static (place, count) => UIGamePlayerChildPokdeng.Fan(place, count, 16, 25, 20));
    readonly ScoredHand _hand;

    public UIDealerPokdengCard() => _hand = new(_Card);

    public Vector2 HandOnScreen => _hand.Fan.ScreenPosition;
    public static float CardSize => Backs;

    protected override void Attached()
    {
        Node.Add(new Node("Card") { _hand });
        _hand.Score.Position = new(0, -43);
        _hand.ScoreSize = 0.8f;
    }

    public void ShowBacks(int count)
    {
        _Card.Keep(count);
        for (var i = 0; i < count; i++)
            ShowCardBack(i);
    }

    public void ShowCardBack(int i)
    {
        // Backs are drawn at 0.9 and faces at full size, so the size is set again with each back.
        _Card.Resize(Backs);
        _Card.Show(i, Helper.CardBack);
        _hand.Score.Active = false;
    }

    public void ShowDealerCardEnd(Game.CardInfo info)
    {
        _Card.Resize(1, softly: true);
        // Cards follow each other by 0.12 s: the third starts at 0.24 s, before the score at 0.45
        // s.
        for (var i = 0; i < info.Cards.Count; i++)
            _Card.Show(i, info.Cards[i], 0.12f * i);
        var (score, shield) = (Helper.CardScoreMapperPokdeng(info).Trim(), Helper.ShieldPokdeng(info));
        var effect = shield > 0 ? ScoredHand.Shield(shield, score, UIGamePlayerChildPokdeng.InOrder(info.Cards)) : null;
        // With an effect, which is given the score itself, the plain score stays hidden.
        _hand.Name(score, hidden: effect is not null, after: 0.45f);
        if (effect is not null)
            _hand.Feast(effect, new(0, 6), 0.7f);
    }

    public void ShowDealerCardEffect() => _hand.Flash();
    public void ClearData() => _hand.Clear();
}
