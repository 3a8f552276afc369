/*
 * Lets the player choose an amount of chips and a message, and sends them after a confirmation.
 * Open turns away those with too little; Shown works out the slider's upper end from the balance
 * and resets every field. The text of _InputChip is where the amount lives: the slider, the two
 * buttons and typing all write there, and Amount reads it back. OnInputChip brings it into range
 * and moves the slider to match, and it runs once more before the question is asked.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>How many chips to give, and what to say with them.</summary>
public sealed class UIDonateInput : Component
{
    public const long MIN_CHIP = 1_000_000;
    /// <summary>
    /// The share of the balance at which the slider ends. Typing and the plus button can go beyond
    /// it.
    /// </summary>
    const float MAX_CHIP_RATIO = 0.25f;
    const int LongestMessage = 200;

    readonly TextField _InputChip = new(Look.Text(38, 800, Look.Amount)) { Margin = 60, Centred = true, MarksAll = true }, _InputText = new(Look.Text(19, 600)) { Margin = 20, Multiline = true, Foot = 28 };
    readonly SliderLook _Slider;
    readonly Label _MinChip = new(Look.Text(17, 700, Look.Quiet) with { AlignX = AlignX.Left }), _MaxChip = new(Look.Text(17, 700, Look.Quiet) with { AlignX = AlignX.Right });
    readonly Label _UserChip = new(Look.Text(20, 700, Look.Quiet)) { Rich = true }, _count = new(Look.Text(15, 600, Look.Quieter) with { AlignX = AlignX.Right });

    /// <summary>
    /// Set in Shown and never below MIN_CHIP; the slider, the step and OnInputChip all rely on it.
    /// </summary>
    long MAX_CHIP;

    UIDonateInput()
    {
        _Slider = new(0.5f, _ => OnSlide());
        _InputChip.Edit.WholeNumber = true;
        // With 18 digits at most a number always fits a long, so parsing cannot overflow.
        _InputChip.Edit.MaxLength = 18;
        // Correction waits until the field is left. Done at each key, it would turn the first
        // digit of 5000000 into the minimum at once.
        _InputChip.Ended += _ => OnInputChip();
        _InputChip.Next = _InputText;
        _InputText.Edit.MaxLength = LongestMessage;
        _InputText.Changed += text => _count.Text = $"{text.Length}/{LongestMessage}";
    }

    public static Node Template()
    {
        var input = new UIDonateInput();
        return new("CanvasDonateInput") { input, input.Layout() };
    }

    /// <summary>Who has less than the smallest donation is told so.</summary>
    public static void Open()
    {
        if (Game.Me.Chip < MIN_CHIP)
            Game.ShowDialog("ชิปไม่เพียงพอ");
        else
            Popups.Here?.Show("CanvasDonateInput");
    }

    Node Layout() => new("Window", Place.Centre(660, 536, 0, -18))
    {
        new WindowFrame("บริจาคชิป", closes: true, titleWidth: 250) { Ground = new WindowLight(new(0xe0, 0x6a, 0xc0), 260, 150, 0, 40, 0.3f, rays: 0).Make() },
        new Node("UserChip", Place.Top(460, 34, 0, 44)) { _UserChip },
        new Node("Minus", Place.TopLeft(62, 62, 53, 99)) { new IconButton(Resources.Icon("minus"), NegativeBtn, margin: 12) },
        new Node("Amount", Place.TopLeft(396, 72, 132, 94)) { _InputChip, new Node("Icon", Place.Left(42, 42, 17)) { new Picture(Resources.Sprite("UI/chips/chip5")) } },
        new Node("Plus", Place.TopLeft(62, 62, 545, 99)) { new IconButton(Resources.Icon("plus"), PlusBtn, margin: 12) },
        new Node("Slider", Place.TopLeft(540, 18, 60, 201)) { _Slider },
        new Node("Min", Place.TopLeft(240, 28, 60, 231)) { _MinChip },
        new Node("Max", Place.TopRight(240, 28, 60, 231)) { _MaxChip },
        new Node("Caption", Place.TopLeft(400, 30, 60, 272)) { new Label(Look.Text(18, 700, Look.Quiet) with { AlignX = AlignX.Left }), new DetectTextLang("ข้อความถึงทุกคน") },
        new Node("Message", Place.TopLeft(540, 92, 60, 308)) { _InputText, new Node("Count", Place.BottomRight(120, 22, 16, 6)) { _count } },
        new Node("Donate", Place.Bottom(330, 80, 0, 25)) { new GoldButton("บริจาค", Look.Green, SendDonateBTN, 38) },
    };

    protected override void Shown()
    {
        var chips = Game.Me.Chip;
        // A balance of 40,000,000 gives 10,000,000. One of 2,000,000 would give 500,000, so it is
        // raised to the minimum and the slider has no range.
        MAX_CHIP = Math.Max(MIN_CHIP, (long)(chips * MAX_CHIP_RATIO));
        (_MinChip.Text, _MaxChip.Text) = ($"{MIN_CHIP}", $"{MAX_CHIP}");
        _UserChip.Text = string.Format(LangDB._T("คุณมี {0} ชิป"), $"<color=#ffd75e><b>{chips}</b></color>");
        _InputText.Text = "";
        _count.Text = $"0/{LongestMessage}";
        // Halfway between the ends, to agree with the slider's 0.5: for 1,000,000 and 10,000,000
        // that is 5,500,000.
        _InputChip.Text = $"{(long)((MIN_CHIP + MAX_CHIP) * 0.5f)}";
        _Slider.Slider.SetSilently(0.5f);
    }

    // ---- the amount

    long Step => (long)(MAX_CHIP * 0.1f);

    /// <summary>
    /// With an upper end of 10,000,000, a slider at 0.5 gives 1,000,000 + 4,500,000. The clamp
    /// catches float rounding, which can carry a large amount past the end.
    /// </summary>
    void OnSlide() => _InputChip.Text = $"{Math.Clamp(MIN_CHIP + (long)(_Slider.Slider.Value * (MAX_CHIP - MIN_CHIP)), MIN_CHIP, MAX_CHIP)}";

    public void PlusBtn() => Change(Step);
    public void NegativeBtn() => Change(-Step);

    /// <summary>
    /// The sum may leave the range here, as OnInputChip corrects it right after. With a step of
    /// 1,000,000, minus on 1,500,000 writes 500,000 and ends at 1,000,000.
    /// </summary>
    void Change(long by)
    {
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CLICK_MINOR);
        _InputChip.Text = $"{Amount + by}";
        OnInputChip();
    }

    /// <summary>What stands in the field; nothing is 0.</summary>
    long Amount => long.TryParse(_InputChip.Text, out var amount) ? amount : 0;

    /// <summary>Corrects what was typed when the field is left: up to the whole balance may be given. The slider ends before.</summary>
    void OnInputChip()
    {
        // The inner Max keeps the upper bound from falling below the lower one, for which
        // Math.Clamp throws.
        var amount = Math.Clamp(Amount, MIN_CHIP, Math.Max(MIN_CHIP, Game.Me.Chip));
        _InputChip.Text = $"{amount}";
        // Set silently, or OnSlide would overwrite the amount. With a slider ending at 10,000,000,
        // a typed 25,000,000 stays in the field while the slider rests at 1. Equal ends give 0
        // instead of a division by zero.
        _Slider.Slider.SetSilently(MAX_CHIP > MIN_CHIP ? Math.Clamp((float)(amount - MIN_CHIP) / (MAX_CHIP - MIN_CHIP), 0, 1) : 0);
    }

    // ---- giving

    void SendDonateBTN()
    {
        // The button can be pressed before a typed amount was corrected, so that is done first.
        // The amount is then held in a local, and the number in the question is the number sent.
        OnInputChip();
        var amount = Amount;
        Game.ShowDialog(string.Format(LangDB._T("คุณต้องการบริจาค {0} ชิป หรือไม่?"), $"{amount:n0}"), () => SendDonate(amount), static () => { }, UIDialog.Type.OK_CANCEL);
    }

    void SendDonate(long amount)
    {
        // Without a connection nothing is sent and the window stays open with what was entered.
        if (GameNetwork.Line is not { } line)
            return;
        line.SendDonate(amount, _InputText.Text);
        Popups.Here?.Hide(Node);
    }
}
