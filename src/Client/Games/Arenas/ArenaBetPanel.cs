using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The strip that comes up over the lower edge of the ring once a side is chosen: an amount, and the bet.</summary>
public abstract class ArenaBetPanel : Component
{
    protected const string LastRound = "ในยกที่ 3 จะปิดการเดิมพันและจะจ่ายชิปเมื่อหมดยก...";
    const float Slides = 0.25f, Below = -110;

    static readonly Surface Body = new() { Body = Gradient.Down((0, "#43288a"), (0.5f, "#2a1859"), (1, "#180f3c")), Rim = Look.Gold, RimWidth = 4, Radius = 28, Hairline = 5.5f, Shadow = 5 };
    static readonly Surface Way = new() { Body = new SkiaSharp.SKColor(0x05, 0x02, 0x0f), Rim = new SkiaSharp.SKColor(0x8f, 0x6a, 0xd8, 204), RimWidth = 1.5f, Radius = -0.5f };
    static readonly Surface Gone_ = new() { Body = Look.Green, Radius = -0.5f }, Knob = new() { Body = Look.Gold, Radius = -0.5f, Shadow = 4, ShadowDown = 3 };

    readonly Panel _side = new(null);
    readonly Label _sideName = new(Look.Outlined(31, 3.6f)), _BetAmountText = new(Look.Text(31, 800, Look.Amount) with { EvenDigits = true });
    readonly Label _min = new(Look.Text(15, 700, Look.Quieter) with { AlignX = AlignX.Left }), _max = new(Look.Text(15, 700, Look.Quieter) with { AlignX = AlignX.Right });
    readonly DetectTextLang _sideText = new();
    readonly Slider _BetSlider;
    readonly Node _panel = new("Panel") { Active = false };

    float _scroll;
    double _nextBet;

    protected ArenaBetPanel() => _BetSlider = new(Slide)
    {
        Handle = new("Handle", Engine.Place.Centre(46, 46)) { new Panel(Knob), new Node("Chip", Engine.Place.Inset(3, 3, 3, 3)) { new Picture(Resources.Sprite("UI/chips/chip1")) } },
        Filled = new("Filled", new Place(default, default, default, default, default)) { new Panel(Gone_) },
        Enabled = false,
    };

    /// <summary>Where it stands when it is open.</summary>
    public static Place Place => Engine.Place.Centre(1112, 86, 0, -183).AtFoot();

    public long BetAmount { get; private set; }
    public GoldButton ConfirmButton { get; } = new("ลงเดิมพัน", Look.Green, size: 28) { IsFinal = true, Rests = true };
    public bool IsOpen { get; private set; }

    /// <summary>It comes, or goes.</summary>
    public event Action<bool>? Slid;

    // ---- what each arena does its own way

    protected abstract long RoomMin { get; }
    protected abstract long RoomMax { get; }
    protected abstract long Balance { get; }
    protected abstract void DoBet();

    /// <summary>The player has touched the ring or pressed the back key.</summary>
    public abstract void PutAway();

    /// <summary>
    /// The amount goes down with the balance: a second press would bet what nobody has chosen. While the panel leaves, another side may be chosen
    /// already than the one that stands there.
    /// </summary>
    void Confirm()
    {
        if (IsOpen && Clock.FrameBegan >= _nextBet)
            DoBet();
    }

    protected override void Attached()
    {
        ConfirmButton.Clicked += Confirm;
        _panel.Add(new Panel(Body));
        _panel.Add(new Block());
        _panel.Add(new Node("Side", Engine.Place.Centre(146, 60, -469)) { _side, new Node("Name", Engine.Place.Inset(8, 0, 8, 0)) { _sideName, _sideText } });
        _panel.Add(Quick("Tenth", -352, RoomMax / 10, DoBet10Percent));
        _panel.Add(Quick("Half", -282, RoomMax / 2, DoBetHalf));
        _panel.Add(new Node("Slider", Engine.Place.Centre(330, 16, -47, 6))
        {
            new Panel(Way), new Node("Way", Engine.Place.Inset(3, 3, 3, 3)) { _BetSlider.Filled! }, _BetSlider.Handle!,
            // easier to take hold of than it is high
            new Node("Touch", Engine.Place.Inset(0, -20, 0, -20)) { _BetSlider },
        });
        _panel.Add(new Node("Limits", Engine.Place.Centre(330, 22, -47, -24)) { new Node("Min") { _min }, new Node("Max") { _max } });
        _panel.Add(new Node("Amount", Engine.Place.Centre(176, 50, 238))
        {
            new Panel(new Surface { Body = new SkiaSharp.SKColor(0x0c, 0x05, 0x20, 204), Rim = Look.Gold, RimWidth = 1.8f, Radius = -0.5f }),
            new Node("Chip", Engine.Place.Left(36, 36, 9)) { new Picture(Resources.Sprite("UI/chips/chip5")) },
            new Node("Text", Engine.Place.Inset(50, 0, 12, 0)) { _BetAmountText },
        });
        _panel.Add(new Node("Confirm", Engine.Place.Centre(194, 62, 438)) { ConfirmButton });
        (_min.Text, _max.Text) = (Helper.ChipText(RoomMin), Helper.ChipText(RoomMax));
        Node.Add(_panel);
    }

    Node Quick(string name, float x, long amount, Action clicked) => new(name, Engine.Place.Centre(64, 66, x))
    {
        new Picture(Resources.Sprite("UI/arena/quick")),
        new Node("Text", Engine.Place.Inset(9, 16, 9, 18)) { new Label(Look.Outlined(16, 2.6f), ShortcutText(RoomMin, amount)) },
        new Button(clicked),
    };

    /// <summary>The amount on a shortcut, such as 250K or 2.5M. In rooms beside the usual six it has no decimals.</summary>
    public static string ShortcutText(long room_min, long amount)
    {
        var text = Helper.RoomText(amount);
        if (text.Split('.') is not [var whole, var rest])
            return text;
        var usual = room_min is 5_000 or 50_000 or 500_000 or 5_000_000 or 50_000_000 or 500_000_000;
        return usual ? $"{whole}.{rest[..^1].TrimEnd('0')}{rest[^1]}" : whole + rest[^1];
    }

    /// <summary>The first field says what is bet on.</summary>
    protected void ShowSide(Side side)
    {
        _side.Material = new Surface { Body = ArenaLook.Colour(side), Rim = Look.Gold, RimWidth = 3, Radius = 18, Gloss = 0.7f, GlossHeight = 0.3f };
        _sideText.key_name = ArenaLook.Name(side);
    }

    // ---- in and out

    protected void SlideIn()
    {
        _BetSlider.Enabled = true;
        if (IsOpen)
            return;
        IsOpen = _panel.Touchable = true;
        Slid?.Invoke(true);
        _panel.StopMotion();
        if (!_panel.Active)
            (_panel.Y, _panel.Opacity) = (Below, 0);
        _panel.Active = true;
        _panel.MoveTo(0, 0, Slides).With(Eases.OutCubic);
        _panel.FadeTo(1, Slides).With(Eases.OutQuad);
    }

    protected void SlideOut()
    {
        _BetSlider.Enabled = false;
        if (!IsOpen)
            return;
        // It slides over the sides, where somebody may be choosing the next one.
        IsOpen = _panel.Touchable = false;
        Slid?.Invoke(false);
        _panel.MoveTo(0, Below, Slides).With(Eases.InCubic);
        _panel.FadeTo(0, Slides).With(Eases.InQuad).Then(() => _panel.Active = IsOpen);
    }

    // ---- the amount

    long Cap => Math.Min(RoomMax, Balance);

    /// <summary>The amount stays as it was chosen while the balance covers it, whatever else that does; the knob moves instead.</summary>
    public void UpdateBetAmount()
    {
        var chosen = BetAmount;
        Choose(chosen);
        if (BetAmount < chosen)
            _nextBet = Clock.Time + Input.SlowDoubleClick;
    }

    public virtual void DoBetHalf() => Choose(RoomMax / 2);
    public virtual void DoBet10Percent() => Choose(RoomMax / 10);

    void Choose(long amount)
    {
        amount = Payable(amount);
        if (AmountAt(_BetSlider.Value) != amount)
            _BetSlider.SetSilently((float)((double)amount / Cap));
        Show(amount);
    }

    void Slide(float value) => Show(AmountAt(value));

    long AmountAt(float value) => Payable(value >= 1 ? Cap : (long)((double)value * Cap));

    /// <summary>From the room's smallest bet to the largest that the player can pay; nothing for who can't pay the smallest.</summary>
    long Payable(long amount) => Balance < RoomMin ? 0 : Math.Max(RoomMin, Math.Min(amount, Cap));

    void Show(long amount)
    {
        Game.GetSoundManager().playAudioClip(_BetSlider.Value > _scroll ? SoundManager.SoundType.CHIP_STEP_UP : SoundManager.SoundType.CHIP_STEP_DOWN);
        _scroll = _BetSlider.Value;
        BetAmount = amount;
        ConfirmButton.Enabled = amount > 0;
        _BetAmountText.Text = Helper.ChipText(amount);
    }
}
