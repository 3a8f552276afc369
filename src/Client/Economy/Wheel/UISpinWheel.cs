/*
 * Draws the lobby's wheel window and turns the player's presses into spins and acceptances.
 * Template builds the nodes around a new component, and Show repaints them from static state
 * shared with the small wheel, after each broadcast and after each step taken here. A spin goes
 * from doSpintheWheel through SendSpin to the rolling wheel, which asks for the answer until it
 * has one and ends in OnRollStop. A prize goes from Acceptchip through SendAccept to a banner.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The lobby's wheel: the tiers at the left, what waits for the player at the right.</summary>
public sealed partial class UISpinWheel : Component, ISpinWheelScreen, IClosing
{
    const float BannerSeconds = 2;

    static readonly Surface Field = new() { Body = new SKColor(0x08, 0x03, 0x16), Rim = Look.Gold, RimWidth = 2.4f, Radius = 16 };

    readonly SpinWheel _Wheel = new();
    readonly WheelTiers _Progress = new();
    readonly PrizeShow _PopupSection = new();
    readonly TierBonus _ChipStep = new();
    readonly Amount _Chip = new(Look.Text(28, 800, Look.Amount) with { EvenDigits = true }, static chips => $"{chips:n0}");
    readonly Label _Chip_Left = new(Look.Text(18, 700)) { Wraps = true, Rich = true }, _AccPay = new(Look.Text(17, 700, Look.Quiet)) { Rich = true };
    readonly Node _prize = new("Prize"), _missing = new("Missing", Place.Inset(14, 0, 14, 0));
    readonly GoldButton _BtnSpin, _BtnChip;
    readonly SignButton _BtnShop;
    readonly GlossyButton _again;
    readonly Pair _price = new(Look.ButtonText(24), 32, Resources.Sprite("UI/gold/coin"), 4);
    /// <summary>
    /// False while the banner of an accepted prize is up: Show then disables the buttons, and
    /// Closing refuses.
    /// </summary>
    bool acceptchipdone = true;

    UISpinWheel()
    {
        _BtnSpin = new("หมุนฟรี", Look.Green, doSpintheWheel, 40);
        _BtnChip = new("รับชิป", Look.Green, Acceptchip, 40);
        _BtnShop = new("ร้านค้า", Look.Violet, Resources.Icon("colour/shop"), UIShop.OpenGold, 24, 44);
        _again = new(Look.Button(Look.Violet), SpintheWheel);
    }

    /// <summary>
    /// Spin and Accept lie in the same place, and so do Shop and Again, so Show has to keep just
    /// one of each pair active.
    /// </summary>
    public static Node Template()
    {
        var wheel = new UISpinWheel();
        wheel._prize.Add(new Node("Chip", Place.Left(40, 40, 12)) { new Picture(Resources.Sprite("UI/chips/chip5")) });
        wheel._prize.Add(new Node("Amount", Place.Inset(54, 0, 14, 0)) { wheel._Chip });
        wheel._missing.Add(wheel._Chip_Left);
        wheel._again.Face.Add(new Node("Text", Place.Inset(36, 0, 116, 0)) { new Label(Look.ButtonText(24)), new DetectTextLang("หมุนใหม่") });
        wheel._again.Face.Add(new Node("Price", Place.Right(90, 34, 28)) { new Node("Pair", Place.Centre(10, 34)) { wheel._price } });
        wheel._BtnSpin.Face.Add(new Node("Shine") { new Shine() });
        return new Node("CanvasProgressiveIap")
        {
            wheel,
            new WheelPeriod(),
            new Node("Window", Place.Centre(1168, 622, 0, -25))
            {
                new WindowFrame("วงล้อนำโชค", titleWidth: 290, closes: true) { Ground = new WindowLight(new(0xff, 0x9a, 0x4a), 380, 360, -4, 1, 0.6f).Make() },
                new Node("Chips", RimBalance.On(94)) { new RimBalance(gold: false) },
                new Node("Gold", RimBalance.On(-102)) { new RimBalance(gold: true) },
                new Node("Tiers", Place.TopLeft(250, 520, 36, 62)) { wheel._Progress },
                new Node("Paid", Place.TopLeft(210, 36, 72, 532)) { new Panel(Look.Tag), wheel._AccPay },
                new Node("Stand", Place.Centre(431, 216, -4, -234)) { new Picture(Resources.Sprite("UI/wheel/stand")) },
                new Node("Wheel", Place.Centre(0, 0, -4, 1)) { wheel._Wheel },
                new Node("Bonus", Place.TopRight(266, 196, 36, 48)) { wheel._ChipStep },
                new Node("Waiting", Place.TopRight(268, 62, 35, 259)) { new Panel(Field), wheel._prize, wheel._missing },
                new Node("Spin", Place.TopRight(266, 88, 36, 340)) { wheel._BtnSpin, new ReturnKey() },
                new Node("Accept", Place.TopRight(266, 88, 36, 340)) { wheel._BtnChip, new ReturnKey() },
                new Node("Shop", Place.TopRight(266, 58, 36, 445)) { wheel._BtnShop },
                new Node("Again", Place.TopRight(266, 58, 36, 445)) { wheel._again },
                new Node("Clock", Place.TopRight(24, 24, 268, 546)) { new Picture(Resources.Icon("clock")) { Tint = Look.Quieter } },
                new Node("TimeLeft", Place.TopRight(226, 30, 36, 543)) { WheelPeriod.Label() },
            },
            new Node("PopupSection") { wheel._PopupSection },
        };
    }

    // ---- what it shows

    protected override void Created() => Ask();

    /// <summary>A turn that was cut off by closing the window is over.</summary>
    protected override void Shown()
    {
        acceptchipdone = true;
        _PopupSection.Hide();
        _Chip.Forget();
        Show();
        // The answer to the last acceptance may have gone with the line.
        if (Taken)
            Ask();
    }

    public void Show()
    {
        var (waits, idle) = (IsPending || IsDisabled, !_Wheel.Rolls && acceptchipdone);
        _BtnSpin.Enabled = idle && Reached && !waits;
        // Taken stays set until the server's next word, so the same prize can't be accepted twice
        // in between. In the "disable" state the button is visible but can't be pressed, as
        // IsPending is false.
        _BtnChip.Enabled = idle && IsPending && rechip > 0 && !Taken;
        _again.Enabled = idle && IsPending && Reached && !Taken;
        _BtnShop.Enabled = idle && UIShop.Exists;
        _Progress.Show();
        _AccPay.Text = $"{LangDB._T("ยอดสะสม")} <color=#FFD75E>฿{Game.Me.AccumulatePay}</color>";
        // What the server has decided shows when the wheel has.
        if (_Wheel.Rolls)
            return;
        if (rechip > 0)
            _Wheel.Rest(Segment);
        (_BtnSpin.Node.Active, _BtnChip.Node.Active, _BtnShop.Node.Active, _again.Node.Active) = (!waits, waits, !waits, waits);
        _price.Text.Text = $"{Gold}";
        // A tier that is paid for but not spun shows the prize field too, with 0, because rechip
        // is 0 until a result waits.
        _prize.Active = Reached || waits || AllDone;
        _missing.Active = !_prize.Active;
        _Chip.Show(rechip);
        // Two spaces in the text mark the line break. In tier 2, which opens at 300, with 120
        // paid, the amount is 180.
        _Chip_Left.Text = string.Format(LangDB._T("ขาดอีก <color=#FFFF00>฿ {0}</color>  เพื่อหมุนฟรีอีกครั้ง"), Missing).Replace("  ", "\n");
        // Until the current tier is paid for, the one below it is shown: tier 0 at the very start,
        // tier 6 once ChipState is 7.
        _ChipStep.Show(Reached || waits ? ChipState : ChipState - 1);
    }

    // ---- spinning

    /// <summary>Again, for gold: the player is asked first.</summary>
    void SpintheWheel()
    {
        // After 1 to 3 spins the price is 1, as (1 + 2) / 3 and (3 + 2) / 3 both give 1; after 4
        // it is 2. At 0 there is nothing to confirm.
        if (Gold <= 0)
            doSpintheWheel();
        else
            Game.ShowDialog(string.Format(LangDB._T("ใช้ {0} โกลด์เพื่อหมุนกงล้อใหม่ไหมคะ\nรางวัลใหม่จะมาแทนรางวัลนี้ค่ะ"), Gold), doSpintheWheel, type: UIDialog.Type.OK_CANCEL);
    }

    void doSpintheWheel()
    {
        // The dialog may be answered after the window has closed, or when the wheel rolls already.
        if (Gone || !Node.Shown || _Wheel.Rolls)
            return;
        if (!SendSpin())
            return;
        // SendSpin has cleared Answered, so the previous result can't pass for this one: the
        // function gives null until SetResult or SetData brings the new one.
        _Wheel.Roll(static () => Answered ? Segment : null, OnRollStop);
        Show();
    }

    void OnRollStop()
    {
        // Show held back the result while the wheel rolled, so it is painted only now. If no
        // answer came, EndSpin asks for it, and the reply leads to Show again.
        EndSpin();
        Show();
    }

    // ---- the prize

    void Acceptchip()
    {
        if (SendAccept() is > 0 and var chips)
            Run(DoAcceptChip(chips));
    }

    IEnumerable<Wait> DoAcceptChip(long chips)
    {
        // Lowered before the first Show and raised before the last, so the buttons stay off even
        // if the server's next state arrives during the banner. The amount is a parameter because
        // rechip may have changed by then.
        acceptchipdone = false;
        Show();
        _PopupSection.Show(chips);
        yield return Wait.Seconds(BannerSeconds);
        _PopupSection.Hide();
        acceptchipdone = true;
        Show();
    }

    /// <summary>Not while the prize is being shown.</summary>
    public bool Closing() => acceptchipdone;
}
