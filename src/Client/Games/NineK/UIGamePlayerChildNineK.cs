using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A taken seat at a NineK table, with its hand.</summary>
public sealed class UIGamePlayerChildNineK : SeatWidget, ISqueezedSeat
{
    /// <summary>The own hand is larger, and lies beside the picture instead of on it.</summary>
    public const float OwnHand = 1.36f;
    const float Backs = 0.5f;

    static readonly Surface ScoreBody = new() { Body = Look.Gold, Radius = -0.5f, Gloss = 0.6f, Shadow = 4, ShadowDown = 3 };

    readonly UIHand _hand = new();
    readonly Node _fan = new("Fan", Place.Centre(0, 0));
    readonly Node _score = new("Score", Place.Centre(98, 33));
    readonly Label _Score = new(Look.Text(19, 800, Look.OnGold));
    bool _ForceNoScore;
    int _kind;
    Node? _scoreEffect;

    /// <summary>Where dealt cards fly to; the table moves it to the free side.</summary>
    public Node Card { get; } = new("Card", Place.Centre(0, 0));

    /// <summary>Where dealt cards end, on the canvas.</summary>
    public Vector2 HandOnScreen => _fan.ToScreen(_hand.MiddleAt(IsOwn ? 1 : Backs));

    public float TurnLeft => TimerImage.Fill;

    static SceneGameNineK? NineKScene => Game.GetSceneGame<SceneGameNineK>();
    bool IsOwn => NineKScene?.GamePlayerData is { } own && own == PlayerData;

    protected override void AddHand()
    {
        _score.Add(new Panel(ScoreBody));
        _score.Add(new Node("Text", Place.Inset(8, 0, 8, 0)) { _Score });
        _score.Add(new Button(ShowHelpUI));
        _score.Active = false;
        _fan.Add(_hand);
        Card.Add(_fan);
        Card.Add(_score);
        Node.Add(Card);
    }

    /// <summary>What the own hand is worth among others.</summary>
    void ShowHelpUI()
    {
        if (IsOwn)
            NineKScene?.ShowHelpUI();
    }

    /// <summary>-1 for left of the picture, 1 for right.</summary>
    public float HandSide { get; private set; } = 1;

    /// <summary>Puts the hand to the side of the seat where there is room.</summary>
    public void PlaceHand(float side)
    {
        HandSide = side;
        Card.LocalPosition = new(side * 50, 0);
        _fan.Scale = new(IsOwn ? OwnHand : 1);
        _fan.Position = IsOwn ? new(side * 78, 24) : new(side * 4, 0);
        _hand.Aside = IsOwn ? 0 : side * 32;
        _score.Position = IsOwn ? new(side * 78, -21) : new(side * 32, 1);
        _score.Scale = new(IsOwn ? 1 : 0.8f);
        _score.Touchable = IsOwn;
    }

    // ---- cards

    /// <summary>A dealt card has arrived.</summary>
    public void ShowPlayerCard(int idx, int seat)
    {
        if (NineKScene is not { } scene)
            return;
        if (!IsOwn)
        {
            if (!Table._GameEnded)
                ShowCardBack(idx);
            return;
        }
        var hand = PlayerData.Cards?.Cards;
        var open = Table._GameEnded && hand is not null && idx < hand.Count && PlayerData.CardShowBackup[idx];
        if (open)
            Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CARD_OPEN);
        _hand.Resize(1);
        _hand.Show(idx, open ? hand![idx] : Helper.CardBack);
        if (idx != 2 && !(idx == 1 && Game.GetRoom()?.Data.StartHand == 2) || Table._GameEnded)
            return;
        if (Storage.GetInstance().LoonCard && scene.ShowLoonCardUI(this))
            return;
        _hand.Reveal(OpenCardBundleAnimation, ResetCardBundle);
    }

    public override void ShowCardBack(int i)
    {
        _hand.Resize(Backs);
        _hand.Show(i, Helper.CardBack);
        _score.Active = false;
    }

    public override void ShowCard(Game.CardInfo info, bool game_end)
    {
        if (NineKScene is not { } scene)
            return;
        var own = scene.GamePlayerData;
        if (own is { Status: GamePlayer.GamePlayerStatus.WAIT })
            own.CardShowBackup = new bool[3];
        // Backs that were put there before anybody knew the hand.
        if (scene.CatchesUp || _hand.Count > info.Cards.Count)
            _hand.Clear();
        _hand.Resize(1, softly: true);
        var allOpen = info.Cards.Count == 3;
        for (var i = 0; i < info.Cards.Count; i++)
        {
            var open = game_end || own is not null && i < own.CardShowBackup.Length && own.CardShowBackup[i];
            allOpen &= open;
            _hand.Show(i, open ? info.Cards[i] : Helper.CardBack, 0.12f * i);
        }
        if (!allOpen || !game_end && _ForceNoScore)
            return;
        var strong = game_end && info.CardType >= Helper.Flush && PlayerData.Status == GamePlayer.GamePlayerStatus.PLAY;
        ShowScore(info.CardType, hidden: strong, after: game_end ? 0.45f : 0);
        scene.SetHighlightScore(this, game_end);
        if (game_end && info.CardType >= Helper.StraightFlush && IsOwn)
            FBManager.AutoShareGoodCard(info.CardType);
        if (strong)
            ShowScoreEffect(info);
    }

    /// <summary>The player has squeezed a card open.</summary>
    public void ShowCardFromHide(int slot)
    {
        if (NineKScene?.GamePlayerData is not { Cards: { } hand } own || slot < 0 || slot >= hand.Cards.Count)
            return;
        own.CardShowBackup[slot] = true;
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CARD_OPEN);
        _hand.Show(slot, hand.Cards[slot]);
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
        _hand.Settle();
        if (PlayerData.Cards?.Cards.Count != 3)
            return;
        _ForceNoScore = false;
        ShowScore();
    }

    /// <summary>Names the own hand, once all of it is open.</summary>
    public void ShowScore()
    {
        if (PlayerData.Cards is not { Cards.Count: > 2, CardType: var kind })
            return;
        if (kind == 0)
            Game.GetSoundManager().playAudioClip(SoundManager.SoundType.SEAT_POINT_BLIND);
        else if (kind >= Helper.Flush)
            Game.GetSoundManager().playAudioClip(SoundManager.SoundType.SEAT_POINT_MATCH);
        ShowScore(kind);
        NineKScene?.SetHighlightScore(this, false);
    }

    void ShowScore(int kind, bool hidden = false, float after = 0)
    {
        // The ribbon of a strong hand names it already.
        hidden |= _scoreEffect is not null;
        var comes = !_score.Active || _kind != kind;
        _kind = kind;
        _Score.Text = Helper.CardScoreMapper(kind);
        _score.Active = !hidden;
        if (!comes || hidden)
            return;
        var size = IsOwn ? 1 : 0.8f;
        _score.Scale = new(0);
        _score.ScaleTo(size, 0.35f).With(Eases.OutBack).After(after);
    }

    void ShowScoreEffect(Game.CardInfo info)
    {
        const float cardsTurnFirst = 0.55f;
        if (ScoreEffect(info) is not { } effect)
            return;
        _fan.Add(effect);
        effect.Position = new(_hand.Aside * 0.6f, 38);
        effect.Scale = new(0);
        effect.ScaleTo(IsOwn ? 0.8f : 0.7f, 0.45f).With(Eases.OutBack).After(cardsTurnFirst);
        _scoreEffect = effect;
        _hand.Vanish(cardsTurnFirst + 0.25f);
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

    /// <summary>The winner shows the hand although nobody paid for it.</summary>
    public void ShowOpenCardEffect()
    {
        var flash = new Node("effect_opencard", Place.Centre(150, 150, 0, 20)) { new Picture(Resources.Sprite("UI/effect/win_sunburst")) };
        Card.Add(flash);
        flash.ToBack();
        flash.Scale = new(0.2f);
        flash.ScaleTo(1, 0.5f);
        flash.RotateBy(60, 1.6f).With(Eases.Linear);
        flash.FadeTo(0, 0.6f).After(1);
        flash.Remove(1.7f);
    }

    protected override void Hurry() => _hand.Hurry();
    protected override void Calm() => _hand.Settle();

    public override void ClearData()
    {
        base.ClearData();
        _hand.Clear();
        _score.Active = false;
        _ForceNoScore = false;
        _scoreEffect?.RemoveNow();
        _scoreEffect = null;
        NineKScene?.SetHighlightScore(this, false);
    }
}
