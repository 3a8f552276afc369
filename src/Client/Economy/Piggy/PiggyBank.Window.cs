/*
 * Builds the piggy-bank window, keeps it up to date and sells what is in the pig. Attached fills
 * the window; Shown then clears the last visit's state and asks the server for the pig. From there
 * Update copies the shared _PiggyBankData into the labels, asking again while the pig has run out.
 * BTNBuy only starts the purchase: the break is played by ShowBreakEffect, which Broke calls once
 * the server has paid, or Shown when _broken still holds an unseen amount.
 */
using System.Globalization;
using System.Numerics;
using SkiaSharp;
using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Client;

// The window in which the pig sits on its cushion, and is broken.
public sealed partial class PiggyBank : Component, IPiggyBankWindow, IClosing, IUpdate
{
    internal const string LastBuyKey = "Piggybank_LastBuy_Time";
    const string ProductIDKEY = "piggybank_t3";
    /// <summary>
    /// Counted from the moment kept under LastBuyKey. After a purchase at 12:00, ShowPrice leaves
    /// the button off at 12:02 and may turn it on from 12:03.
    /// </summary>
    const int LockMinutes = 3;
    /// <summary>
    /// Seconds between two requests while the pig has run out or isn't known yet.
    /// </summary>
    const double AskEvery = 2;

    /// <summary>Where the pig's feet stand on the cushion, from the window's middle.</summary>
    static readonly Vector2 Feet = new(0, -63);

    readonly Label _CurChip = new(Look.Text(42, 800, Look.Amount) with { EvenDigits = true }), _Time = new(Look.Text(18, 700, Look.Quiet) with { EvenDigits = true });
    readonly Label _VipExp = new(Look.Outlined(18, 4, new(0xff, 0xe2, 0x7a)));
    readonly Pig _Pig = new();
    readonly Node _hammer = new("Hammer", Place.Centre(102, 171, 186, -50).WithPivot(0.5f, 0.071f)) { new Picture(Resources.Sprite("UI/pig/hammer")) };
    readonly Seal _MultiplyText = new();
    readonly Node _Promotion = new("Promotion", Place.Centre(70, 70, 196, -134)), _FAQ, _window = new("Window", Place.Centre(700, 612, 0, -30));
    readonly PriceButton _BTNBuy = new(size: 34);
    /// <summary>
    /// Set only while the break is playing. Update then leaves the labels alone, and Closing
    /// removes it first.
    /// </summary>
    Node? _BreakEffect;
    /// <summary>
    /// _priced stays false until the store is ready, which makes Update try ShowPrice again each
    /// time. _buying holds from the press until the store answers. _ended is what Update last saw
    /// of the pig's time, so that a change can be noticed.
    /// </summary>
    bool _priced, _buying, _ended;
    double _asked;

    /// <summary>
    /// The help page needs BTNCloseFAQ of this instance, which a field initialiser can't refer to,
    /// so it is made here.
    /// </summary>
    PiggyBank() => _FAQ = HelpPage.Make("กระปุกหมูคืออะไร", BTNCloseFAQ,
        ("UI/chips/chip5", "หมูเก็บชิปให้คุณทุกวินาที แม้ในเวลาที่ไม่ได้เล่น"), ("UI/icon/colour/star", "เล่นเกมแล้วหมูจะอิ่มเร็วขึ้น"),
        ("UI/icon/colour/piggy", "หมูที่เต็มแล้วจะไม่โตขึ้นอีก"), ("UI/icon/colour/gift", "ทุบกระปุก แล้วชิปทั้งหมดในหมูเป็นของคุณ"),
        ("UI/icon/colour/calendar", "ถ้าหมดเวลาก่อนทุบ หมูตัวใหม่จะเริ่มจากศูนย์"));

    public static Node Template()
    {
        var bank = new PiggyBank();
        return new("CanvasPiggyBank") { bank, bank._window };
    }

    // ---- what it looks like

    protected override void Attached()
    {
        _window.Add(new WindowFrame("กระปุกหมู", titleWidth: 240, closes: true) { Ground = new WindowLight(new(0xff, 0x9a, 0xd0), 330, 250, 0, 90, rayStrength: 0.08f).Make() });
        _window.Add(new Node("Chips", Place.Centre(178, 178, -214, -60)) { new Picture(Resources.Sprite("UI/large/chip_4")) });
        _window.Add(new Node("Cushion", Place.Centre(432, 94, 0, -88)) { new Picture(Resources.Sprite("UI/pig/cushion")) });
        // The pivot lies a twentieth of the height above the picture's lower edge, so it is the
        // pig's feet that land on Feet, not its middle.
        _window.Add(new Node("Pig", Place.Centre(289, 298, Feet.X, Feet.Y).WithPivot(0.5f, 0.05f)) { _Pig });
        _hammer.Rotation = -20;
        _window.Add(_hammer);
        _window.Add(new Node("Sparkles") { new Sparkles(new(-118, 176, 28), new(128, 122, 20), new(-206, -6, 18)) });

        _window.Add(new Node("Help", Place.TopLeft(46, 46, 27, 37)) { new IconButton(Resources.Icon("help"), BTNOpenFAQ) });
        _window.Add(new Node("Time", Place.TopLeft(164, 40, 84, 40)) { new Panel(Look.Tag), new Node("Text", Place.Inset(10, 0, 10, 0)) { _Time } });
        _window.Add(new Node("VIP", Place.TopRight(104, 130, 26, 50))
        {
            new Node("Medal", Place.Top(78, 78)) { new Picture(Resources.Sprite("UI/Item/Other/vip")) },
            new Node("Text", Place.Top(100, 20, 0, 80)) { new Label(Look.Outlined(15), "VIP") },
            new Node("Points", Place.Top(100, 24, 0, 97)) { _VipExp },
        });
        _window.Add(new Node("Inside", Place.Top(380, 66, 0, 436))
        {
            new Panel(new Surface { Body = new SKColor(0x10, 0x08, 0x28), Rim = Look.Gold, RimWidth = 3.4f, Radius = 20, Shadow = 5 }),
            new Node("Chip", Place.Left(46, 46, 15)) { new Picture(Resources.Sprite("UI/chips/chip5")) },
            new Node("Amount", Place.Inset(66, 0, 20, 0)) { _CurChip },
        });
        _Promotion.Add(_MultiplyText);
        _window.Add(_Promotion);
        _BTNBuy.Clicked += BTNBuy;
        _window.Add(new Node("Buy", Place.Bottom(320, 78, 0, 19)) { _BTNBuy });
        // Comes last, because Cover lays the page over what is already there and looks up nodes
        // that must exist by then.
        Cover(_FAQ);
    }

    /// <summary>Lays something over the window, but for its title and its cross.</summary>
    void Cover(Node cover)
    {
        // A node added later lies over the earlier ones, so the title and the cross are brought
        // forward again afterwards. Both are used without a null check: call this only after the
        // WindowFrame has been added.
        _window.Add(cover);
        _window.Find("Plaque")!.ToFront();
        _window.Find("Close")!.ToFront();
    }

    // ---- what it says

    protected override void Created() => _State = PiggybankTier.NONE;

    protected override void Shown()
    {
        // From now on UpdatePiggyBank also reports the full pig, its end and the tier; before this
        // it stops early.
        _UIPiggyBank = this;
        HideBreakEffect();
        _FAQ.Active = _buying = false;
        Refresh();
        if (_broken > 0)
            ShowBreakEffect(_broken);
    }

    void Refresh()
    {
        // Makes the Update at the end call ShowPrice at once. The waiting text below therefore
        // stays only while the store doesn't know the product.
        _priced = false;
        _BTNBuy.Enabled = false;
        _BTNBuy.Show(LangDB._T("รอสักครู่นะคะ"));
        Ask();
        Update();
    }

    void Ask()
    {
        // Noted even when there is no line, so the next try also waits AskEvery seconds.
        _asked = Clock.Now;
        GameNetwork.Line?.SendPiggyRequestData();
    }

    /// <summary>The store takes a moment at the start of the program.</summary>
    void ShowPrice()
    {
        // Read before the product is looked up: while the store isn't ready, the early return
        // below leaves the button off and Update comes back here.
        _priced = RemoteIAP.Instance.IsReady;
        if (RemoteIAP.Find(ProductIDKEY) is not { } product)
            return;
        // The invariant culture keeps a point as the decimal sign whatever the phone's language.
        _BTNBuy.Show(string.Format(LangDB._T("ทุบเลย {0} {1}"), LangDB._T(product.CurrencyCode), product.PriceAmount.ToString(CultureInfo.InvariantCulture)));
        _VipExp.Text = $"+{Const.VIP_EXP_PER_PRODUCT[Const.VIP_EXP_PIGGYBANK_T3]:#,#}";
        // What was just bought takes its time to arrive.
        _BTNBuy.Enabled = !_buying && !_ended && Moments.Past(LastBuyKey) is var last && (last is null || Clock.Local - last >= TimeSpan.FromMinutes(LockMinutes));
    }

    public void Update()
    {
        // Before the server has told, an empty pig stands in. Its time is 0, so it counts as ended
        // and the request below is repeated.
        var pig = _PiggyBankData ?? new();
        // The comparison binds first: this asks whether _ended differs from (pig.time <= 0).
        // ShowPrice must run after _ended is set, as it reads it for the button.
        if (!_priced || _ended != pig.time <= 0)
        {
            _ended = pig.time <= 0;
            ShowPrice();
        }
        // The next one has begun, or will in a moment.
        if (_ended && Clock.Now >= _asked + AskEvery)
            Ask();
        // The amount that ShowBreakEffect wrote must stay while the pig breaks, though the pig's
        // data may already be new.
        if (_BreakEffect is not null)
            return;
        _CurChip.Text = $"{pig.cur_chip:n0}";
        // Whole days come from here and the rest from GetTimeText: 93,784 seconds give 1 day and
        // 02:03:04.
        _Time.Text = $"{string.Format(LangDB._T("{0} วัน"), (long)pig.time / 86_400)} {GetTimeText()}";
        (_Promotion.Active, _MultiplyText.Text) = (PiggyMultiply > 1, $"x{PiggyMultiply}");
        _Pig.Show(pig);
    }

    void BTNOpenFAQ()
    {
        HelpPage.Open(_FAQ);
        FirebaseAT.LogEvent("piggybank_faq");
    }

    void BTNCloseFAQ()
    {
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CLICK_BACK);
        _FAQ.Active = false;
    }

    /// <summary>The cross first closes what lies over the pig.</summary>
    public bool Closing()
    {
        // Read before both are closed below; afterwards it would be false each time. The result is
        // false when the press was used up on a cover.
        var covered = _FAQ.Active || _BreakEffect is not null;
        HideBreakEffect();
        _FAQ.Active = false;
        return !covered;
    }

    // ---- breaking it

    void BTNBuy()
    {
        if (RemoteIAP.Find(ProductIDKEY) is not null)
        {
            // ShowPrice may run while the store is open, and this keeps it from turning the button
            // on again.
            _buying = true;
            _BTNBuy.Enabled = false;
            // Sent before the store is opened, with the amount known here at the press, or 0
            // without data.
            GameNetwork.Line?.SendPiggyCheckBreakChip(_PiggyBankData?.cur_chip ?? 0);
            RemoteIAP.Buy(ProductIDKEY, () =>
            {
                _buying = false;
                Moments.Keep(LastBuyKey, Clock.Local);
            }, () =>
            {
                _buying = false;
                // The store can answer after the window has been closed or removed. If it is still
                // seen, Refresh brings back the price and the button.
                if (!Gone && Node.Shown)
                    Refresh();
            });
        }
        FirebaseAT.LogEvent("piggybank_buy");
    }

    /// <summary>The server has paid: the hammer falls, and everything flies out.</summary>
    public void ShowBreakEffect(long chip)
    {
        HideBreakEffect();
        // Marks the break as seen; otherwise the next Shown would play it again.
        _broken = 0;
        _CurChip.Text = $"{chip:n0}";
        Cover(_BreakEffect = PigBreaks.Make(chip, _Pig.Node, _hammer, HideBreakEffect));
    }

    /// <summary>
    /// Works without an effect, too, so it serves as a reset before each showing. The hammer's
    /// motion is stopped before it is turned back to the angle from Attached, or the motion could
    /// turn it away again.
    /// </summary>
    public void HideBreakEffect()
    {
        _BreakEffect?.RemoveNow();
        _BreakEffect = null;
        _Pig.Node.Opacity = 1;
        _hammer.StopMotion();
        _hammer.Rotation = -20;
    }
}
