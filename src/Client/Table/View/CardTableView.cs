using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// What the tables with cards show besides the seats: the dealer's sign, the light of the turn, the bets in front of the seats. It books
/// nothing, it draws what the model's data says. The deal stands in CardTableView.Deal.cs, the panels of the own turn in
/// CardTableView.Panels.cs.
/// </summary>
public abstract partial class CardTableView : TableView, ICardTableView
{
    readonly Node _DealerSign = new("DealerSign", Place.Centre(32, 32)) { new Picture(Resources.Sprite("UI/seat/dealer")) };
    readonly UILightTurn _UILightTurn = new();
    readonly Node[] _ChipK;
    readonly UIChip[] _PlayerK;

    protected CardTableView(Vector2[] places, int ring) : base(places, ring) => (_ChipK, _PlayerK) = (new Node[places.Length], new UIChip[places.Length]);

    public new CardTable Model => (CardTable)base.Model;

    protected override Vector2 DealerSeat => new(0, 175);

    /// <summary>The middle of the table, where the pot is.</summary>
    protected static Vector2 Middle => new(0, 40);

    protected CardSeat? Widget(int seat) => Player(seat) as CardSeat;

    protected override void Attached()
    {
        // The light falls on the cloth, not over its edge.
        Below.Add(new Node("Felt", Place.Centre(910, 300, 0, -11))
        {
            Clips = true, ClipRadius = 150,
        }.Holding(new Node("Light", Place.Centre(0, 0, 0, 11))
        {
            _UILightTurn, new Node("Beam", Place.Centre(220, 490).WithPivot(0.5f, 350 / 370f)) { new Picture(Resources.Sprite("UI/seat/light"), PictureFit.Stretch) },
        }));
        AddMiddle();
        for (var seat = 0; seat < _ChipK.Length; seat++)
        {
            var label = UIChip.Make("chip", "", 0, -42);
            _PlayerK[seat] = label.Get<UIChip>()!;
            _ChipK[seat] = new("Bet", Place.Centre(0, 0)) { new Node("img", Place.Centre(0, 0)), label };
            _ChipK[seat].Active = false;
            Below.Add(_ChipK[seat]);
        }
        _DealerSign.Active = false;
        base.Attached();
        Node.Add(_DealerSign);
        Above.ToFront();
    }

    /// <summary>What lies in the middle of the table, below the bets.</summary>
    protected virtual void AddMiddle() { }

    // ---- seats

    public override void UpdateSeatObject()
    {
        base.UpdateSeatObject();
        MoveDealerSign(1);
        if (Model is { _GameStart: true, PlayerTurn: >= 0 and var turn })
            LightTurn(turn, OwnSeat);
    }

    protected override void LayOut(int seat, Vector2 at)
    {
        Slots[seat].DealerPos.Position = DealerPosAt(at);
        _ChipK[seat].Position = at + BetAt(at);
        if (Widget(seat) is not { } player)
            return;
        player.ChipPos.Position = Vector2.Lerp(player.ChipPos.Position, BetAt(at), Pace);
        _ChipK[seat].Position = at + player.ChipPos.Position;
        player.PlaceHand(float.Lerp(player.HandSide, at.X < -0.5f ? -1 : 1, Pace));
        // Above the upper side seats is the balance.
        player.ChatBubblePos.Position = new(0, at.Y > 175 ? -140 : at.Y > 0 ? 100 : 140);
        // Below the own seat lie the buttons of a turn.
        player.Item.Position = player.IsOwn ? new(-94, -36) : new(at.X < 0 ? -85 : 85, -70);
    }

    /// <summary>Where a seat's bets lie, from the seat. At the sides the nearer ones leave the farther ones' amount free.</summary>
    static Vector2 BetAt(Vector2 seat) => ChipPosAt(seat) - new Vector2(0, seat.Y is > -195 and <= -130 ? 40 : 0);

    /// <summary>Always towards the middle.</summary>
    public static Vector2 ChipPosAt(Vector2 seat)
    {
        var side = seat.X < -0.5f ? 1 : seat.X > 0.5f ? -1 : 0;
        if (side == 0)
            return new(1, 160);
        var (x, y) = seat.Y switch { <= -195 => (40, 160), <= -130 => (125, 130), <= 175 => (125, -75), _ => (40, -125) };
        return new(side * x + 1, y);
    }

    /// <summary>Where the dealer's sign lies, from the seat.</summary>
    public virtual Vector2 DealerPosAt(Vector2 seat) =>
        MathF.Abs(seat.X) < 0.5f ? new(-65, 10)
        : new(seat.X < 0 ? 65 : -65, seat.Y switch { <= -195 => 10, <= -130 => 75, <= 175 => -75, _ => -25 });

    protected bool SomebodyDeals => (uint)Model.Data.Dealer < (uint)Slots.Count;

    protected void MoveDealerSign(float seconds)
    {
        if (!SomebodyDeals)
            return;
        var dealer = Slots[Model.Data.Dealer];
        var to = dealer.Node.Position + dealer.DealerPos.Position;
        if (!_DealerSign.Active || seconds <= 0)
        {
            _DealerSign.StopMotion();
            _DealerSign.Position = to;
            _DealerSign.Active = true;
        }
        else if (_DealerSign.Position != to)
        {
            _DealerSign.MoveTo(to, seconds).With(Eases.InOutExpo);
        }
    }

    public void FadeFold(int seat)
    {
        if (Player(seat) is { PlayerData.Status: GamePlayer.GamePlayerStatus.FOLD })
            Fade(seat);
    }

    protected static bool Plays(SeatWidget? player) => player is { PlayerData.Status: GamePlayer.GamePlayerStatus.PLAY };

    /// <summary>Who sits there waits for the next game: he has no part in what the seat has won or lost in this one.</summary>
    protected bool Waits(int seat) => Player(seat) is { PlayerData.Status: GamePlayer.GamePlayerStatus.WAIT };

    /// <summary>
    /// Those who speak come to the front, from the far left to the near right: that way nobody's open hand lies over another one's words.
    /// </summary>
    public void BringSpeakersForward()
    {
        foreach (var slot in Slots.Where(static slot => slot.Player?.Node.Find("ChatBubble") is not null).OrderBy(static slot => slot.Node.X / 10 - slot.Node.Y))
            slot.Node.ToFront();
    }

    // ---- bets

    /// <summary>Piles that are still on their way to the table.</summary>
    int _flying;
    long _raise;

    public bool ChipsFly => _flying > 0;

    protected long BetOf(int seat) => Model.Data.PlayerK[seat];

    /// <summary>Where a seat's bets lie.</summary>
    protected Node BetPlace(int seat) => _ChipK[seat];

    /// <summary>All bets together have changed.</summary>
    protected virtual void CalTong() { }

    /// <summary>The table shakes when somebody raises.</summary>
    protected virtual bool Shakes => false;

    public void UpdatePlayerKChip(int seat, long chip)
    {
        if ((uint)seat >= (uint)_ChipK.Length)
            return;
        if (TableScene.CatchesUp)
        {
            ShowBet(seat, chip);
            MakeKChip(seat, chip);
            CalTong();
            return;
        }
        var own = seat == OwnSeat;
        Sound.playAudioClip(SoundManager.SoundType.CHIP_RAISE, Sound.ChipsVolume(own));
        Sound.playAudioClipLoop(SoundManager.getSound(SoundManager.SoundType.CHIP_STACK), Sound.ChipsVolume(own));
        ShowBet(seat, chip);
        CalTong();
        var spot = _ChipK[seat];
        var pile = Flies(Helper.MakeChipStack(chip, ChipFlight.Bet, Above, FaceOf(seat), spot.ScreenPosition));
        if (Shakes)
            Helper.ShakeTable(Helper.ShakeOf(chip, _raise, Model.Data.Tong), pile, spot.ScreenPosition, own);
        _raise = Math.Max(_raise, chip);
        Model.Later(0.38f, () =>
        {
            Sound.DestroyAudioClipLoop(SoundManager.SoundType.CHIP_STACK);
            Sound.playAudioClip(SoundManager.SoundType.CHIP_STACK_END, Sound.ChipsVolume(own));
            // The round may be over by now.
            MakeKChip(seat, BetOf(seat));
            Landed(pile);
        });
    }

    /// <summary>A pile that rests at the seat's place, instead of the one before.</summary>
    protected void MakeKChip(int seat, long chip)
    {
        var img = _ChipK[seat].Find("img")!;
        img.RemoveChildrenNow();
        if (chip > 0)
            Helper.MakeChipStack(chip, ChipFlight.Rest, img, img.ScreenPosition, img.ScreenPosition);
    }

    /// <summary>A payout waits until this pile has <see cref="Landed"/>.</summary>
    protected Node Flies(Node pile)
    {
        _flying++;
        return pile;
    }

    protected void Landed(Node pile)
    {
        pile.RemoveNow();
        _flying = Math.Max(0, _flying - 1);
        if (_flying == 0)
            Model.ChipsLanded();
    }

    public virtual void EnterRoom()
    {
        MoveDealerSign(0);
        for (var seat = 0; seat < Slots.Count; seat++)
            MakeKChip(seat, BetOf(seat));
    }

    protected void ShowBet(int seat, long chip)
    {
        if (chip > 0)
            _PlayerK[seat].Text = Helper.ChipText(chip);
        _ChipK[seat].Active = chip > 0;
    }

    public void UpdateKChip()
    {
        for (var seat = 0; seat < _ChipK.Length; seat++)
            ShowBet(seat, BetOf(seat));
        _raise = Model.CurRaise;
    }

    // ---- the turn

    public virtual void LightTurn(int seat, int own_seat)
    {
        if (Model._GameEnded)
            HideLight();
        else
            _UILightTurn.LightTurn(PlaceOf(seat), near: PlaceOf(seat) == Bottom);
    }

    public void HideLight() => _UILightTurn.HideLight();

    // ---- the end of a game

    /// <summary>Praises the own player who has won, comforts the one who has lost, and crowns the winner's picture for so many seconds.</summary>
    protected void Celebrate(int winner, float seconds)
    {
        if (Seated && winner == OwnSeat && !Waits(winner))
        {
            Sound.playAudioClip(SoundManager.SoundType.SEAT_WON);
            WinnerEffect.Show(Above);
            Sound.playDealerTalkClip(SoundManager.DealerTalkType.TALK_D_PRAISE_1, false, 3, 0);
            Croupier?.Pose("cheer", 2.6f);
        }
        else if (TableScene.GamePlayerData is { Status: not GamePlayer.GamePlayerStatus.WAIT })
        {
            Sound.playDealerTalkClip(SoundManager.DealerTalkType.TALK_D_COMFORT_1, false, 3, 0);
            Croupier?.Pose("console", 2.2f);
        }
        if (Player(winner) is { } widget && !Waits(winner))
            WinnerEffect.Crown(widget.Honours, seconds);
    }

    public override void ClearData()
    {
        HideCmdUI();
        HideAutoCmdUI();
        _flying = 0;
        ClearAbove();
        for (var seat = 0; seat < Slots.Count; seat++)
        {
            _ChipK[seat].Find("img")!.RemoveChildrenNow();
            Player(seat)?.ClearData();
        }
    }
}
