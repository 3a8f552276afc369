using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client.Qel.Auth.Lorvanta;

/// <summary>
/// One page of the account window. It stays when it is closed, so that its requests and its countdown go on; only its body
/// is hidden.
/// </summary>
abstract class Page(ZADEDAZIZA overlay) : Component
{
    protected const float Margin = 44;

    protected readonly ZADEDAZIZA Overlay = overlay;

    /// <summary>What shows of it.</summary>
    protected readonly Node Body = new Node("Body") { Active = false }.Holding(TitleScenery.Beside());

    public virtual string Name => GetType().Name;

    public bool IsOpen => Body.Active;

    /// <summary>Since when it can be seen.</summary>
    public double ShownAt => Body.ShownAt;

    /// <summary>Where typing begins.</summary>
    public virtual WritingField? FirstField => null;

    /// <summary>The code that it waits for, if it does: the reference that it was sent with, and its field.</summary>
    public virtual (string Reference, WritingField Field)? Awaited => null;

    /// <summary>What Return presses.</summary>
    public abstract Button MainButton { get; }

    /// <summary>Makes it ready for a new opening of the window.</summary>
    public abstract void Setup();

    public virtual void Close() => Body.Active = false;

    protected void Show()
    {
        Body.Active = true;
        Input.Focus = FirstField;
    }

    protected override void Attached() => Node.Add(Body);

    /// <summary>A page that was left already leads nowhere: an answer may come late, or twice.</summary>
    protected void Leave(Action open)
    {
        if (!IsOpen)
            return;
        Close();
        open();
    }

    /// <summary>The service did not answer.</summary>
    protected void AlertNetwork() => Leave(() => Overlay.Internetresult.Open("", ""));

    // ---- what the pages are made of

    /// <summary>The window on the free side of the title picture.</summary>
    protected Node Card(string title, float height, Action close) =>
        new("Window", Place.Centre(640, height, 210, -10)) { new WindowFrame(title, close, 380) };

    /// <summary>Across the window, so far below its upper edge.</summary>
    protected static Place Row(float y, float height) => Place.TopBar(height, y, Margin);

    /// <summary>The left or the right part of such a row.</summary>
    protected static Place LeftPart(float y, float width, float height) => Place.TopLeft(width, height, Margin, y);
    protected static Place RightPart(float y, float width, float height) => Place.TopRight(width, height, Margin, y);

    protected static TextField EmailField()
    {
        var field = Field("อีเมล");
        field.Ended += text => field.Text = text.Trim().ToLowerInvariant();
        return field;
    }

    /// <summary>Four letters and digits.</summary>
    protected static TextField OtpField()
    {
        var field = Field("รหัส OTP");
        (field.Edit.Code, field.Edit.MaxLength) = (true, 4);
        return field;
    }

    protected static TextField PasswordField(string placeholder)
    {
        var field = Field(placeholder);
        field.Masked = true;
        return field;
    }

    static TextField Field(string placeholder) => new(Look.Text(21), placeholder) { Margin = 54, TakesReturnAfter = ReturnKey.Surprise };

    /// <summary>The field with its sign, and for a password with the eye that shows it.</summary>
    protected static Node Show(TextField field, string icon, Place place)
    {
        var node = new Node("Field", place) { field, new Node("Sign", Place.Left(26, 26, 16)) { new Picture(Resources.Icon(icon)) { Tint = Look.Quieter } } };
        if (field.Masked)
            node.Add(new Node("Eye", Place.Right(30, 30, 14)) { new EyeToggle(field) });
        return node;
    }

    /// <summary>Tab goes round through these; Return goes on, and presses the page's button in the last one.</summary>
    protected void Chain(params WritingField[] fields)
    {
        for (var i = 0; i < fields.Length; i++)
            fields[i].Next = fields[(i + 1) % fields.Length];
        fields[^1].Submitted += () => MainButton.Click();
    }
}

/// <summary>What is wrong with the field above it. Its node shows only while there is something to say.</summary>
sealed class StatusText : Component
{
    static readonly SKColor Colour = new(0xff, 0x8f, 0x80);

    readonly Label _label = new(Look.Text(16, 600, Colour) with { AlignX = AlignX.Left });

    public string Text
    {
        get => _label.Text;
        set
        {
            _label.Text = value;
            Node.Active = value != "";
        }
    }

    protected override void Attached() => Node.Add(new Node("Text", Place.Inset(18, 0, 4, 0)) { _label });
}

/// <summary>On masks the password, off shows it.</summary>
sealed class EyeToggle : Toggle
{
    readonly Picture _eye = new(Resources.Icon("eye")) { Tint = Look.Quieter };

    public EyeToggle(WritingField field) : base(true) => Switched += on =>
    {
        field.Masked = on;
        _eye.Sprite = Resources.Icon(on ? "eye" : "eye_off");
    };

    protected override void Attached() => Node.Add(_eye);
}

/// <summary>The button that asks for a code. After each request it counts down before the next one.</summary>
sealed class OtpButton
{
    const float Pause = 30;

    readonly Component _page;
    readonly Func<bool> _allowed;
    Routine? _countdown;

    public readonly GoldButton Button;
    public bool OTPBtnIsReady { get; private set; } = true;

    /// <param name="allowed">What else must hold before it can be pressed.</param>
    public OtpButton(Component page, Func<Routine> ask, Func<bool> allowed)
    {
        (_page, _allowed) = (page, allowed);
        Button = new(Dialogue.RequestOTP, Look.Blue, () => page.Run(Ask(ask)), 18);
        Button.Text.Wraps = true;
        Button.Text.Style = Button.Text.Style with { LineHeight = 1.3f };
    }

    /// <summary>Of two codes only the second one counts, and the player may read the first: it waits for the answer.</summary>
    IEnumerable<Wait> Ask(Func<Routine> ask)
    {
        OTPBtnIsReady = false;
        Refresh();
        yield return ask();
        OTPBtnIsReady = _countdown is null or { Done: true };
        Refresh();
    }

    /// <summary>Ready for a first request.</summary>
    public void Reset()
    {
        _countdown?.Stop();
        Button.Text.Text = Dialogue.RequestOTP;
        OTPBtnIsReady = true;
        Refresh();
    }

    public void Refresh() => Button.Enabled = OTPBtnIsReady && _allowed();

    public void CountDown()
    {
        _countdown?.Stop();
        _countdown = _page.Run(Steps());

        IEnumerable<Wait> Steps()
        {
            for (var left = Pause; left > 0;)
            {
                left -= Clock.Delta;
                Display((int)left);
                yield return Wait.Frame;
            }
            Display(0);
        }
    }

    void Display(int time)
    {
        Button.Text.Text = time > 0 ? string.Format(Dialogue.RequestOTPCD, time) : Dialogue.RequestOTPAgain;
        OTPBtnIsReady = time <= 0;
        Refresh();
    }
}
