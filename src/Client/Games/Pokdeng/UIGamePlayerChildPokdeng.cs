using System.Numerics;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A taken seat at a Pokdeng table. Two cards lie beside each other, a third one comes between them.</summary>
public sealed class UIGamePlayerChildPokdeng(bool king = false) : CardSeat(static seat => new(3, ((UIGamePlayerChildPokdeng)seat).Fan))
{
    /// <summary>Card sizes: the own hand, and backs; open hands of others have the full size.</summary>
    const float Mine = 86 / UIHand.Width, Backs = 42 / UIHand.Width;

    static readonly SKColor Won = new(0xff, 0xeb, 0x04), Lost = new(0xa8, 0xa8, 0xa8);

    bool _open;

    /// <summary>Tournament games won one after the other.</summary>
    int win_count;
    Node? _TournamentEffect;

    // ---- where the cards lie

    /// <summary>The own cards are large: three lie between the own name and the neighbour's, like two.</summary>
    (Vector2 At, float Turn) Fan(int place, int count) => IsOwn && !king ? Fan(place, count, 20, 18, 10) : Fan(place, count, 15, 24, 20);

    /// <summary>The third card is the one in the middle.</summary>
    /// <param name="ofTwo">How far from the middle each of two cards lies; the outer ones of three lie so far, and are turned so much.</param>
    public static (Vector2 At, float Turn) Fan(int place, int count, float ofTwo, float ofThree, float turn)
    {
        var side = place == 0 ? -1 : place == 1 ? 1 : 0;
        return count < 3 ? (new(side * ofTwo, 0), -side * 7) : (new(side * ofThree, side == 0 ? 5 : -3), -side * turn);
    }

    public override Vector2 HandOnScreen => FanNode.ScreenPosition;
    public override float CardSize => Size * (IsOwn ? 1 : BackSize);
    protected override float BackSize => Backs;

    float Size => IsOwn && !king ? Mine : 1;

    public override void PlaceHand(float side)
    {
        base.PlaceHand(side);
        Card.LocalPosition = default;
        Hand.Aside = 0;
        FanNode.Scale = new(Size);
        FanNode.Position = HandAt(side);
        PlaceScore(king ? new(0, -168) : IsOwn ? new(129, -50) : new(90 * side, -14), large: !king);
    }

    /// <summary>From the seat. Backs lie closer to the picture, and above the name; the bank's cards lie on the table before it.</summary>
    Vector2 HandAt(float side) => king ? new(0, -129) : IsOwn ? new(129, 24) : _open ? new(90 * side, 30) : new(56 * side, 22);

    /// <summary>After a pause an eight or nine may have been shown to all before its last card lands: that one hides nothing.</summary>
    public override void ShowPlayerCard(int idx, int seat)
    {
        if (!_open)
            base.ShowPlayerCard(idx, seat);
    }

    public override void ShowCardBack(int i)
    {
        Open(false);
        base.ShowCardBack(i);
    }

    public override void ShowCard(Game.CardInfo info, bool game_end)
    {
        Open(game_end);
        base.ShowCard(info, game_end);
    }

    void Open(bool open)
    {
        if (_open == open)
            return;
        _open = open;
        FanNode.MoveTo(HandAt(HandSide), open ? 0.3f : 0).With(Eases.OutCubic);
    }

    // ---- what they are worth

    protected override string? ScoreOf(Game.CardInfo hand) => Helper.CardScoreMapperPokdeng(hand).Trim() is { Length: > 0 } score ? score : null;

    protected override Node? EffectOf(Game.CardInfo hand) =>
        Helper.ShieldPokdeng(hand) is > 0 and var shield ? ScoredHand.Shield(shield, ScoreOf(hand)!, InOrder(hand.Cards)) : null;

    /// <summary>As they lie, from the left.</summary>
    public static List<int> InOrder(List<int> cards) => cards.Count < 3 ? cards : [cards[0], cards[2], cards[1]];

    protected override (Vector2 At, float Size) EffectPlace => (new(IsOwn || king ? 0 : -8 * HandSide, 6), IsOwn && !king ? 0.57f : 0.7f);

    protected override void Revealed(Game.CardInfo hand)
    {
        if (hand.CardType is 12 or 13)
            FBManager.AutoShareGoodCard(hand.CardType);
    }

    // ---- what came of it

    public void ShowResult(long result_2)
    {
        Count(result_2);
        var text = new Node("result", Place.Centre(200, 44, 0, -44)) { new Label(Look.Outlined(IsOwn ? 34 : 27, 6, result_2 >= 0 ? Won : Lost), (result_2 >= 0 ? "+" : "") + Helper.ChipText(result_2)) };
        Node.Add(text);
        text.Opacity = 0;
        text.FadeTo(1, 0.2f);
        text.MoveBy(0, IsOwn ? 57 : 53, 0.6f).With(Eases.OutBack);
    }

    /// <summary>Who wins game after game of a tournament wears leaves.</summary>
    void Count(long result)
    {
        var tournament = CardsScene.TournamentIsOpen;
        win_count = tournament && result > 0 ? win_count + 1 : tournament && result == 0 ? win_count : 0;
        if (win_count > 1 && _TournamentEffect is null)
        {
            _TournamentEffect = new("TournamentEffect", Place.Centre(150, 150)) { new Picture(Resources.Sprite("UI/effect/win_laurel")) };
            Honours.Add(_TournamentEffect);
        }
        if (_TournamentEffect is not null)
            _TournamentEffect.Active = win_count > 1;
    }

    public override void ClearData()
    {
        base.ClearData();
        Open(false);
        Node.Find("result")?.RemoveNow();
    }
}
