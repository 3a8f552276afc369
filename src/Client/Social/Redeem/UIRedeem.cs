/*
 * Takes two kinds of code, told apart by a mode: 0 is the event code, 1 and 2 are the parts of a
 * reward code. The mode is the index into the fields, their marks and Lengths. A change in a field
 * leads through Verify to VerifyProcess, which sets the mark, the button and the focus one frame
 * later. The event button sends its code over the line, while the other one clears its fields and
 * shows a message. Game.EventCode and Game.RewardCode outlive the window and are read whenever it
 * is shown.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// Chips for a code: five digits of an event, or a reward code in two parts. Each field is tested while the player types; what
/// a code is worth, the server says.
/// </summary>
public sealed class UIRedeem : Component
{
    /// <summary>
    /// Shown to the player as an example; its parts have the ten and eight characters that Lengths
    /// asks for.
    /// </summary>
    const string FreeCode = "1234567890-A1B2C3D4";

    /// <summary>
    /// By mode. The same numbers limit what can be typed and decide when a code is complete, so the
    /// two can't drift apart.
    /// </summary>
    static readonly int[] Lengths = [5, 10, 8];
    static readonly Surface Tick = new() { Body = Look.Green, Rim = new SKColor(0xd8, 0xff, 0xd8), RimWidth = 2.4f, Radius = -0.5f };

    readonly WritingField[] _TextField = [new(Look.Text(20)) { Edit = { Code = true, WholeNumber = true, InOrder = true } }, Part("10 ตัว"), Part("8 ตัว")];
    readonly Node[] _MarkVerify = [Mark(44), Mark(28), Mark(28)];
    /// <summary>
    /// Two buttons for three fields: 0 for the event code, 1 for both parts of the reward code.
    /// They are made in the constructor because a field's initialiser can't refer to the instance
    /// methods they call.
    /// </summary>
    readonly GoldButton[] _ClaimButton;
    readonly Label[] _digits = [.. Enumerable.Range(0, 5).Select(static _ => new Label(Look.Text(45, 800, Look.Amount)))];
    readonly Panel[] _boxes = [.. Enumerable.Range(0, 5).Select(static _ => new Panel(Look.Field))];

    UIRedeem()
    {
        _ClaimButton = [new("รับรางวัล", Look.Green, RewardEventButton, 33) { Enabled = false }, new("แลก", Look.Violet, RewardCodeButton, 23) { Enabled = false }];
        for (var i = 0; i < _TextField.Length; i++)
        {
            // A copy for each handler; the loop variable itself would be 3 by the time somebody
            // types.
            var mode = i;
            _TextField[i].Edit.MaxLength = Lengths[i];
            _TextField[i].Changed += _ => Verify(mode);
        }
        // The marked box depends on the focus as well as on the text, so a change of focus alone
        // must repaint the boxes.
        _TextField[0].Focused += _ => ShowDigits();
    }

    static TextField Part(string length) => new(Look.Text(22, 700), length) { Margin = 40, Centred = true, Edit = { Code = true } };
    static Node Mark(float size) => new("Mark", Place.Centre(size, size)) { new Panel(Tick), new Node("Sign", Place.Inset(size / 6, size / 6, size / 6, size / 6)) { new Picture(Resources.Icon("check")) } };

    public static Node Template()
    {
        var redeem = new UIRedeem();
        return new("CanvasRedeem") { redeem, redeem.Layout() };
    }

    // ---- what it looks like

    Node Layout()
    {
        // One field to write into lies unseen over the five boxes.
        var digits = new Node("Event", Place.TopLeft(410, 78, 248, 96));
        // Boxes of 74 stand 84 apart: the fifth begins at 336 and ends at 410, the width of the
        // whole node.
        for (var i = 0; i < _digits.Length; i++)
            digits.Add(new Node($"Digit{i}", Place.TopLeft(74, 78, i * 84)) { _boxes[i], _digits[i] });
        digits.Add(new Node("Field") { Opacity = 0 }.Holding(_TextField[0]));
        // The marks were made with a place in the centre. The first moves beside the five boxes,
        // the other two to the right end of their fields.
        _MarkVerify[0].Place = Place.TopLeft(44, 44, 692, 113);
        _MarkVerify[1].Place = _MarkVerify[2].Place = Place.Right(28, 28, 10);
        foreach (var mark in _MarkVerify)
            mark.Active = false;
        return new("Window", Place.Centre(780, 558, 0, -27))
        {
            new WindowFrame("แลกรางวัล", closes: true, titleWidth: 240) { Ground = new WindowLight(new(0xff, 0xd7, 0x5e), 260, 200, -240, 97, 0.35f, 20, 0.06f).Make() },
            new Node("Gift", Place.TopLeft(190, 190, 35, 68)) { new Picture(Resources.Sprite("UI/large/gift")) },
            Caption("รหัสกิจกรรม", 248, 54, 24), Note("ตัวเลข 5 หลัก", 54, 34),
            digits,
            _MarkVerify[0],
            new Node("ClaimEvent", Place.TopLeft(498, 72, 248, 188)) { _ClaimButton[0], new ReturnKey() },
            new Node("Well", Place.TopLeft(712, 160, 34, 290)) { new Panel(Look.Well) },
            Caption("รหัสของรางวัล", 58, 297, 21), Note($"{LangDB._T("เช่น")} {FreeCode}", 297, 58),
            new Node("First", Place.TopLeft(262, 56, 58, 336)) { _TextField[1], _MarkVerify[1] },
            new Node("Dash", Place.TopLeft(32, 56, 320, 334)) { new Label(Look.Text(28, 800, Look.Quieter), "–") },
            new Node("Second", Place.TopLeft(214, 56, 352, 336)) { _TextField[2], _MarkVerify[2] },
            new Node("ClaimCode", Place.TopLeft(136, 56, 586, 336)) { _ClaimButton[1] },
            new Node("Letters", Place.TopLeft(420, 26, 58, 407)) { new Label(Look.Text(16, 600, Look.Quieter) with { AlignX = AlignX.Left }), new DetectTextLang("ตัวเลข 0-9 และตัวอักษร A-F") },
            new Node("Page", Place.Bottom(320, 54, 0, 30)) { new SignButton("ขอความช่วยเหลือที่หน้าเว็บ", Look.Violet, Resources.Icon("globe"), FanPageButton, 21) },
        };
    }

    static Node Caption(string text, float x, float y, float size) =>
        new(text, Place.TopLeft(260, 36, x, y)) { new Label(Look.Text(size, 800, Look.OnFelt) with { AlignX = AlignX.Left }), new DetectTextLang(text) };

    static Node Note(string text, float y, float right) =>
        new(text, Place.TopRight(330, 36, right, y)) { new Label(Look.Text(17, 600, Look.Quieter) with { AlignX = AlignX.Right }), new DetectTextLang(text) };

    /// <summary>The next digit comes into the box that is marked. All are where the code is complete: then another one begins.</summary>
    void ShowDigits()
    {
        var (text, field) = (_TextField[0].Text, _TextField[0]);
        for (var i = 0; i < _digits.Length; i++)
        {
            _digits[i].Text = i < text.Length ? text[i].ToString() : "";
            // After three digits the box with index 3 is marked. After five no index equals the
            // length, so the second test marks them all. Without the focus none is.
            _boxes[i].Material = field.HasFocus && (i == text.Length || text.Length == _digits.Length) ? Look.FieldFocused : Look.Field;
        }
    }

    // ---- what it does

    protected override void Shown()
    {
        _TextField[0].Text = Game.EventCode;
        // The two parts are emptied where no reward code is held; otherwise they keep what stands
        // in them.
        if (Game.RewardCode == "")
            _TextField[1].Text = _TextField[2].Text = "";
        _TextField[0].Focus();
        // Painted here once more, after both text and focus are set, so that the boxes agree with
        // the two.
        ShowDigits();
    }

    void Verify(int mode)
    {
        if (mode == 0)
            ShowDigits();
        Run(VerifyProcess(mode));
    }

    /// <summary>
    /// Waits a frame and then reads the field, so it judges the text as it stands by then and not
    /// as it was at the change.
    /// </summary>
    IEnumerable<Wait> VerifyProcess(int mode)
    {
        yield return Wait.Frame;
        var (text, claim) = (_TextField[mode].Text, _ClaimButton[mode == 0 ? 0 : 1]);
        // The length must match exactly. An event code takes the digits 0 to 9; a part of a reward
        // code also takes A to F, in capitals or small letters.
        var sound = text.Length == Lengths[mode] && text.All(mode == 0 ? char.IsAsciiDigit : char.IsAsciiHexDigit);
        _MarkVerify[mode].Active = sound;
        if (!sound)
        {
            // One bad part is enough to lock the button, whatever the other part holds.
            claim.Enabled = false;
            yield break;
        }
        // A complete field gives up the focus. ActiveKeyboard relies on this, as it moves on only
        // while nothing has the focus.
        if (_TextField[mode].HasFocus)
            Input.Focus = null;
        // 3 - mode turns 1 into 2 and 2 into 1. For mode 0 it would be 3, past the end of the
        // arrays, so the test for 0 must come first.
        if (mode == 0 || _TextField[3 - mode].Text.Length == Lengths[3 - mode])
            claim.Enabled = true;
        else
            Run(ActiveKeyboard(_TextField[3 - mode]));
    }

    /// <summary>Goes on in another field, unless the player has by then.</summary>
    static IEnumerable<Wait> ActiveKeyboard(WritingField input)
    {
        yield return Wait.Seconds(1);
        if (Input.Focus is null)
            input.Focus();
    }

    void RewardEventButton()
    {
        SoundManager.Click();
        // The only copy of a code that came by a link stays until it was sent.
        if (GameNetwork.Line is { } line)
        {
            line.SendEventCode(_TextField[0].Text);
            Game.EventCode = "";
            // Started only after a code was sent, since without one there is no answer to wait
            // for.
            Run(TypeAgain());
        }
        // Emptied with or without a line. A code still held in Game.EventCode comes back into the
        // field when the window is next shown.
        _TextField[0].Text = "";
        Qel.FirebaseAT.LogEvent("ChipFree_EventCode");
    }

    /// <summary>The answer is a message over the window, and the keys are for that until it has been closed.</summary>
    IEnumerable<Wait> TypeAgain()
    {
        // The message is not there yet when the button is pressed. Waiting for its absence alone
        // could end at once, so its arrival is awaited first.
        yield return Wait.Until(static () => Scene.Find<UIDialog>() is not null);
        yield return Wait.Until(static () => Scene.Find<UIDialog>() is null);
        if (Input.Focus is null)
            _TextField[0].Focus();
    }

    /// <summary>These codes are taken in elsewhere: nothing is sent, and the player is told so.</summary>
    void RewardCodeButton()
    {
        SoundManager.Click();
        // Clearing Game.RewardCode too makes the next Shown empty both parts.
        _TextField[1].Text = _TextField[2].Text = Game.RewardCode = "";
        Game.ShowDialog("รหัสของรางวัลแลกในเกมไม่ได้ค่ะ");
        // The name of the event begins with the current game, unlike that of the event code.
        Qel.FirebaseAT.LogEvent(Helper.CurrentGameToString() + "ChipFree_RedeemCode");
    }

    static void FanPageButton()
    {
        SoundManager.Click();
        Helper.WebViewLaunch(Const.FANPAGE_URL);
    }
}
