using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A taken seat at a Kang table. The own cards lie open, and a touch chooses those of one rank.</summary>
public sealed class UIGamePlayerChildKang : CardSeat
{
    const float TimeUp = 5;

    /// <summary>Card sizes: the own hand, a hand that is shown at the end, and backs.</summary>
    const float Mine = 90 / UIHand.Width, Open = 46 / UIHand.Width, Back = 42 / UIHand.Width;

    public UIGamePlayerChildKang(Action<int> touched) : base(seat => new(6, ((UIGamePlayerChildKang)seat).Fan, touched)) { }

    bool _open, _laidAsOwn;

    new TableKang Model => (TableKang)base.Model;

    /// <summary>Bowed around the middle of the hand.</summary>
    (Vector2 At, float Turn) Fan(int place, int count)
    {
        var d = place - (count - 1) / 2f;
        return IsOwn ? (new(d * 62 / Mine, -d * d * 2.6f / Mine), -d * 3.4f)
            : _open ? (new(d * 24 / Open, -MathF.Pow(MathF.Abs(d), 1.6f) * 1.3f / Open), -d * 5)
            : (new(d * 17 / Back, -MathF.Pow(MathF.Abs(d), 1.6f) * 1.3f / Back), -d * 6);
    }

    public override float CardSize => IsOwn ? Mine : Back;
    public override Vector2 HandOnScreen => Card.ScreenPosition;

    protected override string? ScoreOf(Game.CardInfo hand) => hand.Cards.Count > 0 ? Helper.CardScoreMapperKang([.. hand.Cards]) : null;

    /// <summary>Everybody's ring runs as long as the turn.</summary>
    protected override float TurnLasts(int wait_t) => wait_t > 0 ? wait_t : OthersTurn;
    protected override bool IsLate => SecondsLeft < TimeUp;

    /// <param name="hand">Where its middle lies, from the seat.</param>
    public void PlaceHand(Vector2 hand)
    {
        Card.LocalPosition = hand;
        Size();
        if (_laidAsOwn != IsOwn)
        {
            _laidAsOwn = IsOwn;
            Hand.Settle();
        }
        PlaceScore(new(0, IsOwn ? -82 : 39));
        Hand.Node.Touchable = IsOwn;
    }

    public override void PlaceHand(float side) { }

    void Size() => FanNode.Scale = new(IsOwn ? Mine : _open ? Open : Back);

    // ---- cards

    public override void ShowPlayerCard(int idx, int seat)
    {
        if (!IsOwn)
        {
            if (!Model._GameEnded && Hand.Count < Model.HeldBy(seat))
                ShowCardBack(Hand.Count);
            return;
        }
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CARD_OPEN);
        if (PlayerData.Cards is not { } hand)
            return;
        if (Model._GameStart)
            ShowCard(hand, false);
        else if (idx < hand.Cards.Count)
            Hand.Show(idx, hand.Cards[idx]);
    }

    public override void ShowCardBack(int i) => Hand.Show(i, Helper.CardBack);

    /// <summary>Some cards have left the hand. Which of the own ones, the server tells.</summary>
    public void DiscardHand(int count) => Hand.Keep(Hand.Count - count);

    public override void ShowCard(Game.CardInfo info, bool game_end)
    {
        if (IsOwn || !game_end)
        {
            Hand.Hold(info.Cards);
        }
        else
        {
            _open = true;
            Size();
            Hand.Keep(info.Cards.Count);
            for (var i = 0; i < info.Cards.Count; i++)
                Hand.Show(i, info.Cards[i], 0.08f * i);
        }
        if (ScoreOf(info) is { } score)
            ShowScore(score, after: game_end && !IsOwn ? 0.45f : 0);
        else
            Score.Active = false;
    }

    public void HilightCard(int[] card_idx) => Hand.Choose(card_idx);

    /// <summary>Where a card of the own hand lies, on the canvas.</summary>
    public Vector2 PlaceOf(int card) => PlayerData.Cards?.Cards.IndexOf(card) is >= 0 and var place ? Hand.OnScreen(place) : HandOnScreen;

    public override void ClearData()
    {
        _open = false;
        Size();
        base.ClearData();
    }
}
