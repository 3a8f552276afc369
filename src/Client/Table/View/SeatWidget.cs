using System.Numerics;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// A taken seat: the player's picture in its ring with the name plate below, and the time that is left of a turn. Each game adds what its players hold.
/// </summary>
public abstract class SeatWidget : PlayerWidget, ISeatView, IUpdate
{
    /// <summary>The picture's middle above the seat's, and how wide it is.</summary>
    public const float FaceHeight = 16, FaceSize = 76;

    /// <summary>Everybody else's turn counts as so long.</summary>
    protected const float OthersTurn = 12;
    const float Hurries = 0.3f;
    const int LastSeconds = 5;

    static readonly string[] Frames = ["normal", "mine", "turn", "fold", "king"];
    static readonly Surface KingSign = new() { Body = Look.Red, Rim = Look.Gold, RimWidth = 2, Radius = 8, Shadow = 3, ShadowDown = 3 };
    static readonly Surface StatusBody = new() { Body = Gradient.Down((0, "#e6201440"), (1, "#e6120a2c")), Rim = new SKColor(0xb9, 0xa2, 0xe8, 160), RimWidth = 1.2f, Radius = -0.5f };
    static readonly Surface SecondsBody = new() { Body = Look.PanelBody, Rim = Look.Gold, RimWidth = 2, Radius = -0.5f };
    static readonly Surface LastSecondsBody = new() { Body = Look.Red, Rim = Look.Gold, RimWidth = 2, Radius = -0.5f };

    readonly Picture _Image = new() { Round = true }, _frame = new(), _ornament = new();
    readonly Label _TxtName = new(Look.SeatName), _TxtChip = new(Look.SeatChips with { EvenDigits = true }), _TxtStatus = new(Look.Text(14, 800)), _seconds = new(Look.Text(17, 800));
    readonly TurnRing _TimerImage = new();
    readonly Node _chips = new("Chips", Place.Inset(6, 20, 6, 2)), _status = new("Status", Place.Centre(62, 20, 0, FaceHeight - 21)), _clock = new("Seconds", Place.Centre(30, 30, -39, FaceHeight + 33));
    readonly Panel _clockBody = new(SecondsBody);

    GamePlayer.GamePlayerData _player = new();
    int _CurrentSeat = -1, _shownSeconds;
    float _WaitTime = OthersTurn;
    double _ends;
    bool _Shake, _full, _holdsBank;

    /// <summary>A win is counted up.</summary>
    Tween? _counts;
    long _shownChips;

    // ---- where things belong that others put here; the table moves them to the side that is free

    public Node ChipPos { get; } = new("ChipPos", Place.Centre(0, 0));
    public Node ChatBubblePos { get; } = new("ChatBubblePos", Place.Centre(0, 0));
    public Node Honours { get; } = new("Honours", Place.Centre(0, 0, 0, FaceHeight));
    public Node Pic { get; } = new("pic", Place.Centre(0, 0, 0, FaceHeight));

    /// <summary>Who sits at the screen's side speaks beside his picture: above and below there are others.</summary>
    /// <param name="x">Left or right of the middle.</param>
    public void TalkInwards(float x) => ChatBubblePos.Position = new(x < 0 ? 50 : -50, FaceHeight + 2);

    /// <summary>The one that it belongs to; it says so before anything is shown.</summary>
    public TableView Table { get; set; } = null!;

    /// <summary>The next chips that come are a win, and shake the plate.</summary>
    public bool _ChipShake { get; set; }

    /// <summary>What is left of the running turn, from 1 to 0.</summary>
    public TurnRing TimerImage => _TimerImage;

    public override GamePlayer.GamePlayerData PlayerData
    {
        get => _player;
        set => _player = value;
    }

    protected override void Attached()
    {
        _chips.Add(_TxtChip);
        _chips.Add(new Button(SwitchChips));
        _status.Add(new Panel(StatusBody));
        _status.Add(new Node("Text", Place.Inset(6, 0, 6, 0)) { _TxtStatus });
        _clock.Add(_clockBody);
        _clock.Add(new Node("Text") { _seconds });
        _status.Active = _clock.Active = false;

        Node.Add(new Node("Ornament", Place.Centre(160, 160, 0, FaceHeight)) { _ornament });
        Node.Add(new Node("Face", Place.Centre(FaceSize, FaceSize, 0, FaceHeight)) { _Image });
        Node.Add(new Node("Frame", Place.Centre(160, 160, 0, FaceHeight)) { _frame });
        Node.Add(new Node("Timer", Place.Centre(0, 0, 0, FaceHeight)) { _TimerImage });
        Node.Add(new Node("LastEffect", Place.Centre(144, 144, 0, FaceHeight)) { LastEffect });
        Node.Add(Honours);
        Node.Add(new Node("Plate", Place.Centre(132, 42, 0, -35)) { new Panel(Look.Plate), new Node("Name", Place.Inset(6, 2, 6, 21)) { _TxtName }, _chips });
        Node.Add(_status);
        Node.Add(_clock);
        AddItem(6, ShowMagicShop);
        AddHand();
        Node.Add(Pic);
        Node.Add(ChipPos);
        Node.Add(ChatBubblePos);
    }

    /// <summary>What the player holds lies over the plate.</summary>
    protected virtual void AddHand() { }

    // ---- who sits there

    public void SetData(GamePlayer.GamePlayerData gd)
    {
        _player = gd;
        _TxtName.Text = NameOf(gd);
        _Image.Sprite = PictureOf(gd, picture =>
        {
            if (!Gone && _player == gd)
                _Image.Sprite = picture;
        });
        SetPlayerFrame(CardTable.FrameType.NORMAL);
        UpdateAndShowChip();
        ShowStatus();
        ShowLucky(null);
        foreach (var item in gd.ListEquip.ToArray())
            EquipItem(item.ItemID);
    }

    public void SetPlayerFrame(CardTable.FrameType type)
    {
        _frame.Sprite = Resources.Sprite($"UI/seat/{Frames[(int)(_holdsBank ? CardTable.FrameType.KING : type)]}");
        _ornament.Sprite = _player.Vip > 0 ? Resources.Sprite($"UI/seat/vip{Math.Min(_player.Vip, 15):00}") : null;
        (_TxtName.Colour, _TxtChip.Colour) = type == CardTable.FrameType.FOLD ? (Look.Quieter.WithAlpha(150), Look.Amount.WithAlpha(150)) : (Look.White, Look.Amount);
    }

    /// <summary>Whoever sits here holds the bank: a ring with a crown, light behind it, and the word.</summary>
    /// <param name="sign">Where the word stands, from the seat.</param>
    public void MakeKing(Vector2 sign)
    {
        if (_holdsBank)
            return;
        _holdsBank = true;
        SetPlayerFrame(CardTable.FrameType.KING);
        Node.Add(new Node("KingLight", Place.Centre(180, 180, 0, FaceHeight)) { new Picture(Resources.Sprite("UI/seat/king_light")) });
        Node.Find("KingLight")!.ToBack();
        Node.Add(new Node("King", Place.Centre(68, 27, sign.X, sign.Y)) { new Panel(KingSign), new Node("Text", Place.Inset(5, 0, 5, 0)) { new Label(Look.ButtonText(14.5f), LangDB._T("เจ้ามือ")) } });
    }

    public void SetPlayerStatus(GamePlayer.GamePlayerStatus status)
    {
        _player.Status = status;
        ShowStatus();
    }

    /// <summary>Who plays needs no word for it.</summary>
    void ShowStatus()
    {
        _TxtStatus.Text = LangDB._T(Helper.PlayerStatusMapper(_player.Status));
        _status.Active = _player.Status != GamePlayer.GamePlayerStatus.PLAY;
    }

    public void SetInfoData(User.UserEntry player) => Scene.Find<UIPlayerInfo>()?.SetData(player);

    // ---- chips

    public void SetPlayerChip(long chip)
    {
        var before = _shownChips;
        _player.Chip = chip;
        UpdateAndShowChip();
        if (!_ChipShake)
            return;
        _ChipShake = false;
        _chips.ShakeScale(chip > 9_999 ? 0.3f : 0.1f, 0.4f);
        if (chip > 999_999)
            _chips.Shake(10, 10, 0.4f);
        // When the win was told before its chips had arrived, this is the next ante.
        if (chip > before)
            _counts = Tween.Value(this, 0, 1, 0.6f, part => ShowChips(before + (long)((chip - before) * (double)part))).With(Eases.OutCubic).Then(UpdateAndShowChip);
    }

    void ShowChips(long chips)
    {
        _shownChips = chips;
        _TxtChip.Text = _full ? $"{chips:n0}" : ChipsOf(chips);
    }

    public void UpdateAndShowChip()
    {
        _counts?.Stop();
        ShowChips(_player.Chip);
        // Only a short amount has more to tell.
        _chips.Touchable = _player.Chip > 99_999;
    }

    /// <summary>In full, or short again.</summary>
    public void SwitchChips()
    {
        _full = !_full;
        UpdateAndShowChip();
    }

    // ---- turns

    public void Timer(int seat, int cur_wait_t, int wait_t)
    {
        _CurrentSeat = seat;
        _WaitTime = TurnLasts(wait_t);
        _ends = Clock.Awake + _WaitTime - cur_wait_t;
        _TimerImage.Fill = 1 - cur_wait_t / _WaitTime;
        _clock.Active = _TimerImage.Fill > 0;
        _shownSeconds = 0;
        ShowSeconds();
    }

    /// <summary>How long the ring runs, when the server says this.</summary>
    protected virtual float TurnLasts(int wait_t) => IsMe && wait_t > 0 ? wait_t : OthersTurn;

    /// <summary>Time runs out.</summary>
    protected virtual bool IsLate => _TimerImage.Fill < Hurries;
    protected float SecondsLeft => _TimerImage.Fill * _WaitTime;

    public void ResetTimer()
    {
        if (_Shake)
            Calm();
        _Shake = false;
        _TimerImage.Fill = 0;
        _clock.Active = false;
    }

    public void Update()
    {
        if (_TimerImage.Fill <= 0)
            return;
        _TimerImage.Fill = (float)(_ends - Clock.Awake) / _WaitTime;
        ShowSeconds();
        if (!IsLate || _Shake)
            return;
        _Shake = true;
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.SEAT_TIMEUP);
        if (Table.Model.GetPlayerSeat() == _CurrentSeat && Storage.GetInstance().Vibrate)
            WindowLoop.Vibrate();
        Hurry();
        Table.Hurry();
        Game.GetSoundManager().playDealerTalkClip(SoundManager.DealerTalkType.TALK_D_HURRY_1, false, 3, 0);
    }

    /// <summary>The last seconds are red, and beat.</summary>
    void ShowSeconds()
    {
        var left = (int)MathF.Ceiling(_TimerImage.Fill * _WaitTime - 0.001f);
        if (left == _shownSeconds)
            return;
        _shownSeconds = left;
        _seconds.Text = left.ToString();
        _clockBody.Material = left <= LastSeconds ? LastSecondsBody : SecondsBody;
        if (left > LastSeconds)
            return;
        _clock.Scale = new(1.35f);
        _clock.ScaleTo(1, 0.5f).With(Eases.OutCubic);
    }

    protected virtual void Hurry() { }
    protected virtual void Calm() { }

    /// <summary>The own lucky item leads to others.</summary>
    void ShowMagicShop()
    {
        if (IsMe)
            UIShop.Open(Const.MODE_SHOP_GIFT);
    }

    /// <summary>Over all the other seats.</summary>
    protected override Node Rising(string name, float width, float height)
    {
        var effect = new Node(name, Place.Centre(width, height));
        Node.Add(effect);
        effect.SetParent(Table.Above, keepPlaceOnScreen: true);
        // A seat may be close to the screen's edge.
        var room = (Table.Above.Width - width) / 2;
        effect.X = Math.Clamp(effect.X, -room, room);
        return effect;
    }

    // ---- cards, where there are any

    public virtual void ShowCard(Game.CardInfo hand, bool face_up) { }
    public virtual void ShowCardBack(int place) { }
    public virtual void ClearData() => ResetTimer();
}
