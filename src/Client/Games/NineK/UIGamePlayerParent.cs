using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// The NineK table as it is seen: seats, bets, pot, dealer and the light of the turn. It books nothing, it draws what the model's data
/// says. The course of a game stands in UIGamePlayerParent.Game.cs, the panels of the own turn in UIGamePlayerParent.Panels.cs.
/// </summary>
public sealed partial class UIGamePlayerParent : TableView, ITableNineKView, IBuyInTable
{
    static readonly Vector2[] Ring =
    [
        new(235, 212), new(480, 125), new(480, -135), new(260, -215), new(0, -230), new(-260, -215), new(-480, -135), new(-480, 125), new(-235, 212),
    ];

    static readonly Vector2 Middle = new(0, 40);
    static readonly Surface PotBody = new() { Body = Look.PanelBody, Rim = Look.Gold, RimWidth = 2, Radius = -0.5f, Shadow = 5 };

    readonly Node _DealerSign = new("DealerSign", Place.Centre(32, 32)) { new Picture(Resources.Sprite("UI/seat/dealer")) };
    readonly UILightTurn _UILightTurn = new();
    readonly Label _TableTong = new(Look.Text(22, 800, Look.Amount) with { EvenDigits = true }) { BestFit = false };
    readonly Node _pot = new("img", Place.Centre(0, 0)), _potTotal = new("Total", Place.Centre(136, 34, 0, -53));
    readonly Node[] _ChipK = new Node[9];
    readonly UIChip[] _PlayerK = new UIChip[9];

    int _PlayerSit = -1;

    static SceneGameNineK? NineKScene => Game.GetSceneGame<SceneGameNineK>();
    static TableNineK? Model => NineKScene?.Model;
    static int Cost => Game.GetRoom()?.Data.Cost ?? 0;

    /// <summary>She stands behind the table, which is not this node's.</summary>
    public Dealer? Croupier { get; init; }

    public UIGamePlayerParent() : base(Ring) { }

    protected override Dealer? Dealer => Croupier;
    protected override Vector2 DealerSeat => new(0, 175);
    protected override SeatWidget NewPlayer() => new UIGamePlayerChildNineK();

    UIGamePlayerChildNineK? Widget(int seat) => Player(seat) as UIGamePlayerChildNineK;

    static SoundManager Sound => Game.GetSoundManager();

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
        _potTotal.Add(new Panel(PotBody));
        _potTotal.Add(new Node("Chip", Place.Left(26, 26, 5)) { new Picture(Resources.Sprite("UI/chips/chip5")) });
        _potTotal.Add(new Node("Text", Place.Inset(32, 0, 12, 0)) { _TableTong });
        Below.Add(new Node("AllTong", Place.Centre(230, 84, Middle.X, Middle.Y)) { _pot, _potTotal });
        for (var seat = 0; seat < _ChipK.Length; seat++)
        {
            var label = UIChip.Make("chip", "", 0, -42);
            _PlayerK[seat] = label.Get<UIChip>()!;
            _ChipK[seat] = new("Bet", Place.Centre(0, 0)) { new Node("img", Place.Centre(0, 0)), label };
            _ChipK[seat].Active = false;
            Below.Add(_ChipK[seat]);
        }
        _DealerSign.Active = _potTotal.Active = false;
        base.Attached();
        Node.Add(_DealerSign);
        Above.ToFront();
    }

    // ---- seats

    public override void UpdateSeatObject()
    {
        base.UpdateSeatObject();
        MoveDealerSign(1);
        if (Table._GameStart && Model is { PlayerTurn: >= 0 } table)
            _UILightTurn.LightTurn(table.PlayerTurn, OwnSeat);
    }

    protected override void LayOut(int seat, Vector2 at)
    {
        Slots[seat].DealerPos.Position = DealerPosAt(at);
        _ChipK[seat].Position = at + ChipPosAt(at);
        if (Widget(seat) is not { } player)
            return;
        player.ChipPos.Position = Vector2.Lerp(player.ChipPos.Position, ChipPosAt(at), Pace);
        _ChipK[seat].Position = at + player.ChipPos.Position;
        player.PlaceHand(float.Lerp(player.HandSide, at.X < -0.5f ? -1 : 1, Pace));
        player.ChatBubblePos.Position = new(0, at.Y <= 175 ? 140 : -140);
        player.Item.Position = new(at.X < 0 ? -85 : 85, -70);
    }

    /// <summary>Where a seat's bets lie, from the seat: always towards the middle.</summary>
    public static Vector2 ChipPosAt(Vector2 seat)
    {
        var side = seat.X < -0.5f ? 1 : seat.X > 0.5f ? -1 : 0;
        if (side == 0)
            return new(1, 160);
        var (x, y) = seat.Y switch { <= -195 => (40, 160), <= -130 => (125, 130), <= 175 => (125, -75), _ => (40, -125) };
        return new(side * x + 1, y);
    }

    public static Vector2 DealerPosAt(Vector2 seat) =>
        MathF.Abs(seat.X) < 0.5f ? new(-65, 10)
        : new(seat.X < 0 ? 65 : -65, seat.Y switch { <= -195 => 10, <= -130 => 75, <= 175 => -75, _ => -25 });

    void MoveDealerSign(float seconds, float after = 0)
    {
        if (Model?.Data.Dealer is not { } dealer || (uint)dealer >= (uint)Slots.Count)
            return;
        var to = Slots[dealer].Node.Position + Slots[dealer].DealerPos.Position;
        if (!_DealerSign.Active || seconds <= 0)
        {
            _DealerSign.StopMotion();
            _DealerSign.Position = to;
            _DealerSign.Active = true;
        }
        else if (_DealerSign.Position != to)
        {
            _DealerSign.MoveTo(to, seconds).With(Eases.InOutExpo).After(after);
        }
    }

    public void FadeFold(int seat)
    {
        if (Player(seat) is { PlayerData.Status: GamePlayer.GamePlayerStatus.FOLD })
            Slots[seat].Shade = 150 / 255f;
    }

    public override void ShowStand()
    {
        if (Game.TournamentIndex <= 0)
            NineKScene?.ShowStandButton(true);
    }

    public override void HideStand()
    {
        if (Game.TournamentIndex <= 0)
        {
            NineKScene?.ShowStandButton(false);
            NineKScene?.ShowTutorial(5);
        }
        _PlayerSit = -1;
    }

    public override void ClearPlayerSit() => _PlayerSit = -1;

    /// <summary>A touch on a seat: sits down there, or tells about who sits there.</summary>
    protected override void SeatAction(int seat)
    {
        if (NineKScene is not { Model: { } table } scene)
            return;
        if (table.IsSeatEmpty(seat))
        {
            _PlayerSit = seat;
            // Too little to choose from: all of it comes along.
            if (Game.Me.Chip < 10L * Cost)
            {
                scene.SendSit(seat, Game.Me.Chip, true);
                return;
            }
            Popups.Here?.Open("CanvasChipIn");
        }
        else if (table.IsPlayerSited && seat == table.GetPlayerSeat())
        {
            scene.ProfileButton();
        }
        else if (table.PlayerAt(seat) is not null)
        {
            table.PlayerInfoSeat = seat;
            table.SendRequestPlayerInfo();
            Popups.Here?.Open("CanvasPlayerInfo");
        }
    }

    /// <summary>Sits down on the chosen seat, if it is still free.</summary>
    public void SendSit(long buyin, bool auto_chipin)
    {
        if (Model is { } table && table.IsSeatEmpty(_PlayerSit))
        {
            table.SendSit(_PlayerSit, buyin, auto_chipin);
            if (_PlayerSit == OwnPlace)
                NineKScene?.ShowTutorial(1);
        }
        else
        {
            Log.Info(LangDB._T("มีคนนั่งแล้วจ้า"));
        }
        _PlayerSit = -1;
    }

    /// <summary>Who plays is asked first.</summary>
    public void SendStand()
    {
        Sound.playAudioClip(SoundManager.SoundType.CLICK_BACK);
        if (Model?.GetTablePlayerData() is { Status: not GamePlayer.GamePlayerStatus.PLAY })
            Model.SendStand();
        else
            Game.ShowDialog(Const.TXT_STAND, static () => Model?.SendStand(), type: UIDialog.Type.OK_CANCEL);
    }

    // ---- bets and pot

    /// <summary>Piles that are still on their way to the table.</summary>
    int _flying;
    long _raise, _shownPot;

    public bool ChipsFly => _flying > 0;

    public void UpdatePlayerKChip(int seat, long chip)
    {
        Sound.playAudioClip(SoundManager.SoundType.CHIP_RAISE);
        Sound.playAudioClipLoop(SoundManager.SoundType.CHIP_STACK);
        ShowBet(seat, chip);
        CalTong();
        var spot = _ChipK[seat];
        var pile = Helper.MakeChipStack(chip, ChipFlight.Bet, Above, FaceOf(seat), spot.ScreenPosition);
        Helper.ShakeTable(Helper.ShakeOf(chip, _raise, Model?.Data.Tong ?? 0), pile, spot.ScreenPosition);
        _raise = Math.Max(_raise, chip);
        _flying++;
        Model?.Later(0.38f, () =>
        {
            Sound.DestroyAudioClipLoop(SoundManager.SoundType.CHIP_STACK);
            Sound.playAudioClip(SoundManager.SoundType.CHIP_STACK_END);
            MakeKChip(seat, chip);
            Landed(pile);
        });
    }

    /// <summary>A pile that rests at the seat's place, instead of the one before.</summary>
    void MakeKChip(int seat, long chip)
    {
        var img = _ChipK[seat].Find("img")!;
        img.RemoveChildrenNow();
        if (chip > 0)
            Helper.MakeChipStack(chip, ChipFlight.Rest, img, img.ScreenPosition, img.ScreenPosition);
    }

    /// <summary>A payout waits for the last one.</summary>
    void Landed(Node pile)
    {
        pile.RemoveNow();
        _flying = Math.Max(0, _flying - 1);
        if (_flying == 0)
            Model?.ChipsLanded();
    }

    void ShowBet(int seat, long chip)
    {
        if (chip > 0)
            _PlayerK[seat].Text = Helper.ChipText(chip);
        _ChipK[seat].Active = chip > 0;
    }

    public void UpdateKChip()
    {
        if (Model is not { } table)
            return;
        for (var seat = 0; seat < _ChipK.Length; seat++)
            ShowBet(seat, table.Data.PlayerK[seat]);
        _raise = table.CurRaise;
    }

    /// <summary>The pot with all bets.</summary>
    void CalTong()
    {
        var total = Model?.Data.AllChipOnTable ?? 0;
        if (total > _shownPot && _potTotal.Active)
        {
            _potTotal.Scale = new(1.15f);
            _potTotal.ScaleTo(1, 0.4f).With(Eases.OutCubic);
        }
        _shownPot = total;
        _potTotal.Active = total > 0;
        if (total <= 0)
            return;
        _TableTong.Text = $"{total:n0}";
        _potTotal.Width = MathF.Max(116, _TableTong.TextWidth + 62);
    }

    // ---- the turn

    public void LightTurn(int seat, int own_seat) => _UILightTurn.LightTurn(seat, own_seat);
    public void HideLight() => _UILightTurn.HideLight();

    // ---- voices

    public void PlayTalk(string cmd, string gender, bool allin)
    {
        if (string.IsNullOrEmpty(cmd))
            return;
        var line = allin ? (int)SoundManager.PlayerTalkType.TALK_P_MALE_ALLIN_1 : (int)Helper.CmdMapper(cmd) * 3;
        Sound.playTalkClip(line, 3, gender == "female" ? 1 : 0);
    }
}
