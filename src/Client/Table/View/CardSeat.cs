using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A taken seat at a card table, with its hand and what that is worth.</summary>
public abstract class CardSeat : SeatWidget, ISqueezedSeat
{
    /// <summary>The own hand is larger, and lies beside the picture instead of on it.</summary>
    const float OwnHand = 1.36f;

    readonly ScoredHand _hand;
    bool _ForceNoScore;

    /// <param name="hand">How this game's cards lie, which may depend on the seat.</param>
    protected CardSeat(Func<CardSeat, UIHand> hand)
    {
        Hand = hand(this);
        _hand = new(Hand);
    }

    /// <summary>Where dealt cards fly to; the table moves it to the free side.</summary>
    public Node Card { get; } = new("Card", Place.Centre(0, 0));

    /// <summary>Where dealt cards end, on the canvas.</summary>
    public virtual Vector2 HandOnScreen => FanNode.ToScreen(Hand.MiddleAt(IsOwn ? 1 : BackSize));

    /// <summary>How large a card is there.</summary>
    public virtual float CardSize => IsOwn ? OwnHand : BackSize;

    /// <summary>How large others' backs are beside their open cards.</summary>
    protected virtual float BackSize => 0.5f;

    public float TurnLeft => TimerImage.Fill;

    protected UIHand Hand { get; }
    protected Node FanNode => _hand.Fan;
    protected Node Score => _hand.Score;
    protected CardTable Model => (CardTable)Table.Model;
    protected CardScene CardsScene => Model._SceneGame;
    public bool IsOwn => PlayerData == CardsScene.GamePlayerData;

    // ---- what each game says about its hands

    /// <summary>The hand's name; none while it is not complete.</summary>
    protected abstract string? ScoreOf(Game.CardInfo hand);

    /// <summary>A hand that is worth a feast, on a shield of its own; none for a lesser one.</summary>
    protected virtual Node? EffectOf(Game.CardInfo hand) => null;

    /// <summary>Where that shield lies among the cards, and how large it is.</summary>
    protected virtual (Vector2 At, float Size) EffectPlace => (new(Hand.Aside * 0.6f, 38), IsOwn ? 0.8f : 0.7f);

    /// <summary>The own hand was shown to everybody.</summary>
    protected virtual void Revealed(Game.CardInfo hand) { }

    protected override void AddHand()
    {
        Card.Add(_hand);
        Node.Add(Card);
        Score.Add(new Button(ShowHelpUI));
    }

    /// <summary>What the own hand is worth among others.</summary>
    void ShowHelpUI()
    {
        if (IsOwn)
            CardsScene.ShowHelpUI();
    }

    /// <summary>-1 for left of the picture, 1 for right.</summary>
    public float HandSide { get; private set; } = 1;

    /// <summary>Puts the hand to the side of the seat where there is room.</summary>
    public virtual void PlaceHand(float side)
    {
        HandSide = side;
        Card.LocalPosition = new(side * 50, 0);
        FanNode.Scale = new(IsOwn ? OwnHand : 1);
        FanNode.Position = IsOwn ? new(side * 78, 24) : new(side * 4, 0);
        Hand.Aside = IsOwn ? 0 : side * 32;
        PlaceScore(IsOwn ? new(side * 78, -21) : new(side * 32, 1));
    }

    /// <summary>The own hand's name is larger, and leads to what it is worth.</summary>
    protected void PlaceScore(Vector2 at, bool large = true)
    {
        Score.Position = at;
        _hand.ScoreSize = large && IsOwn ? 1 : 0.8f;
        Score.Touchable = IsOwn;
    }

    // ---- cards

    /// <summary>A dealt card has arrived.</summary>
    public virtual void ShowPlayerCard(int idx, int seat)
    {
        if (!IsOwn)
        {
            if (!Model._GameEnded)
                ShowCardBack(idx);
            return;
        }
        var hand = PlayerData.Cards?.Cards;
        var open = Model._GameEnded && hand is not null && idx < hand.Count && PlayerData.HasOpened(idx);
        if (open)
            Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CARD_OPEN);
        Hand.Resize(1);
        Hand.Show(idx, open ? hand![idx] : Helper.CardBack);
        // What the hand was worth without this card.
        Score.Active &= open;
        if (!Model.EndsDeal(idx) || Model._GameEnded)
            return;
        if (Storage.GetInstance().LoonCard && CardsScene.ShowLoonCardUI(this))
            return;
        Hand.Reveal(OpenCardBundleAnimation, ResetCardBundle);
    }

    public override void ShowCardBack(int i)
    {
        Hand.Resize(BackSize);
        Hand.Show(i, Helper.CardBack);
        Score.Active = false;
    }

    /// <summary>So many backs, and nothing else.</summary>
    public void ShowAnotherPlayerCard(int count)
    {
        Hand.Keep(count);
        for (var i = 0; i < count; i++)
            ShowCardBack(i);
    }

    public override void ShowCard(Game.CardInfo info, bool game_end)
    {
        var own = CardsScene.GamePlayerData;
        if (own is { Status: GamePlayer.GamePlayerStatus.WAIT })
            own.CardShowBackup = new bool[Model.HandSize];
        // Backs that were put there before anybody knew the hand.
        if (CardsScene.CatchesUp || Hand.Count > info.Cards.Count)
            Hand.Clear();
        Hand.Resize(1, softly: true);
        var allOpen = true;
        for (var i = 0; i < info.Cards.Count; i++)
        {
            var open = game_end || own?.HasOpened(i) == true;
            allOpen &= open;
            Hand.Show(i, open ? info.Cards[i] : Helper.CardBack, 0.12f * i);
        }
        if (!allOpen || ScoreOf(info) is not { } score || !game_end && _ForceNoScore)
            return;
        var effect = game_end && PlayerData.Status == GamePlayer.GamePlayerStatus.PLAY ? EffectOf(info) : null;
        ShowScore(score, hidden: effect is not null, after: game_end ? 0.45f : 0);
        CardsScene.SetHighlightScore(this, game_end);
        if (game_end && IsOwn)
            Revealed(info);
        if (effect is not null)
            _hand.Feast(effect, EffectPlace.At, EffectPlace.Size);
    }

    /// <summary>The player has squeezed a card open.</summary>
    public void ShowCardFromHide(int slot)
    {
        if (CardsScene.GamePlayerData is not { Cards: { } hand } own || slot < 0 || slot >= hand.Cards.Count)
            return;
        own.CardShowBackup[slot] = true;
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CARD_OPEN);
        Hand.Show(slot, hand.Cards[slot]);
    }

    /// <summary>While the cards of the own hand lie together: those that were opened show when they part.</summary>
    public void OpenCardBundleAnimation()
    {
        _ForceNoScore = true;
        if (PlayerData.Cards is not { } hand)
            return;
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CARD_OPEN);
        ShowCard(hand, false);
    }

    public void ResetCardBundle()
    {
        Hand.Settle();
        if (PlayerData.Cards is not { } hand || ScoreOf(hand) is null)
            return;
        _ForceNoScore = false;
        ShowScore();
    }

    public string? ShowScore()
    {
        if (PlayerData.Cards is not { } hand || ScoreOf(hand) is not { } score)
            return null;
        if (hand.CardType == 0)
            Game.GetSoundManager().playAudioClip(SoundManager.SoundType.SEAT_POINT_BLIND);
        else if (hand.CardType >= Helper.Flush)
            Game.GetSoundManager().playAudioClip(SoundManager.SoundType.SEAT_POINT_MATCH);
        ShowScore(score);
        CardsScene.SetHighlightScore(this, false);
        return score;
    }

    protected void ShowScore(string score, bool hidden = false, float after = 0) => _hand.Name(score, hidden, after);

    public void ShowOpenCardEffect() => _hand.Flash();

    protected override void Hurry() => Hand.Hurry();
    protected override void Calm() => Hand.Settle();

    public override void ClearData()
    {
        base.ClearData();
        _hand.Clear();
        _ForceNoScore = false;
        CardsScene.SetHighlightScore(this, false);
    }
}
