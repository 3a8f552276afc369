/*
 * Runs the small wheel at the tables on the static state of UISpinWheel, which the lobby's wheel
 * uses too. Opening it paints what is known and asks the server, whose reply is broadcast to Show.
 * doSpintheWheel sends the spin and rolls, OnRollStop lets Show open the prize popup, and Recieve
 * accepts the prize and hides the popup.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The small wheel at tables and arenas: only free spins, and each prize is taken at once.</summary>
public sealed class UISpinWheelGame : Component, ISpinWheelScreen
{
    readonly SpinWheel _Wheel = new();
    readonly TierBonus _ChipStep = new();
    readonly Label _SpinRemain = new(Look.Text(22, 700)) { Rich = true }, _NextBonusTxt = new(Look.Text(18, 700, Look.Quiet)) { Rich = true };
    readonly GoldButton _SpinBTN;
    readonly PrizeShow _RecievePopup;

    UISpinWheelGame()
    {
        _SpinBTN = new("หมุนฟรี", Look.Green, doSpintheWheel, 42);
        _RecievePopup = new() { Button = new("รับชิป", Look.Green, Recieve, 40) };
    }

    public static Node Template()
    {
        var wheel = new UISpinWheelGame();
        wheel._SpinBTN.Face.Add(new Node("Shine") { new Shine() });
        var turning = new Node("Wheel", Place.Centre(0, 0, -202, -12)) { wheel._Wheel };
        turning.Scale = new(0.84f);
        return new Node("CanvasProgressiveIapGame")
        {
            wheel,
            new WheelPeriod(),
            new Node("Window", Place.Centre(928, 540, 0, -22))
            {
                new WindowFrame("วงล้อนำโชค", titleWidth: 270, closes: true) { Ground = new WindowLight(new(0xff, 0x9a, 0x4a), 330, 300, -202, -12, 0.6f).Make() },
                turning,
                new Node("Bonus", Place.TopRight(390, 214, 34, 66)) { wheel._ChipStep },
                new Node("Remain", Place.TopRight(390, 40, 34, 300)) { wheel._SpinRemain },
                new Node("Next", Place.TopRight(390, 30, 34, 338)) { wheel._NextBonusTxt },
                new Node("Spin", Place.TopRight(340, 92, 59, 378)) { wheel._SpinBTN, new ReturnKey() },
            },
            new Node("RecievePopup") { wheel._RecievePopup },
        };
    }

    protected override void Shown()
    {
        // Comes before Show, which fills the popup only when it isn't active and would otherwise
        // leave an old amount in it.
        _RecievePopup.Hide();
        Show();
        UISpinWheel.Ask();
    }

    public void Show()
    {
        if (_Wheel.Rolls)
            return;
        var waits = UISpinWheel.IsPending && UISpinWheel.rechip > 0;
        _SpinBTN.Enabled = !waits && UISpinWheel.Reached;
        _ChipStep.Show(UISpinWheel.ChipState);
        // With ChipState 1 and 300 paid, tiers 1 and 2 are open: 2 spins are left, or 1 while a
        // result waits.
        _SpinRemain.Text = string.Format(LangDB._T("คุณมี <color=yellow>{0} สิทธิ</color> ในการหมุนฟรี!"), UISpinWheel.remainCount);
        _NextBonusTxt.Text = UISpinWheel.Missing > 0 ? string.Format(LangDB._T("เติมอีก <color=#FFFF00>{0} บาท</color> เพื่อหมุนฟรีอีกครั้ง"), UISpinWheel.Missing) : "";
        // An accepted prize stays pending until the server's reply, so without Taken the next
        // broadcast would open the popup again.
        if (waits && !UISpinWheel.Taken && !_RecievePopup.Node.Active)
            ShowPopup();
        else if (!waits)
            _RecievePopup.Hide();
    }

    void ShowPopup()
    {
        // Matters when the window opens on a prize from an earlier spin, for which this wheel
        // hasn't rolled.
        _Wheel.Rest(UISpinWheel.Segment);
        _RecievePopup.Show(UISpinWheel.rechip, string.Format(LangDB._T("คุณได้ชิปเพิ่ม X{0} จากการหมุน"), UISpinWheel.MULT_RATE[UISpinWheel.Segment]));
    }

    /// <summary>Without the gold or a connection the button stays as it is.</summary>
    void doSpintheWheel()
    {
        if (_Wheel.Rolls || !UISpinWheel.SendSpin())
            return;
        // Done by hand, because Show returns at once while the wheel rolls.
        _SpinBTN.Enabled = false;
        _Wheel.Roll(static () => UISpinWheel.Answered ? UISpinWheel.Segment : null, OnRollStop);
    }

    void OnRollStop()
    {
        UISpinWheel.EndSpin();
        Show();
    }

    void Recieve()
    {
        // On 0 nothing was sent, and the popup stays so that the player can press again.
        if (UISpinWheel.SendAccept() > 0)
            _RecievePopup.Hide();
    }
}
