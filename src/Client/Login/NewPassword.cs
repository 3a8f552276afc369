/*
 * Runs registration and password reset on the same two pages, with a NewPasswordFlow supplying the
 * texts, service calls and neighbouring pages that differ. AskForCode sends the address, stores
 * the answer's reference in the flow's Request and opens SetPassword. That page sends the
 * reference with the code and the new password, then opens the success page, or goes back to the
 * first step if the code has expired. Request is static state shared by both steps, so it must be
 * filled before the second page opens. Leave guards the changes of page: an answer that reaches a
 * closed page opens nothing.
 */
using Velmora.Engine;

namespace Velmora.Client.Qel.Auth.Lorvanta;

// A new account and a new password take the same two steps: an address gets a code, then the code sets the password.

sealed class RegisterID(ZADEDAZIZA overlay) : AskForCode(overlay, NewPasswordFlow.Registration);
/// <summary>
/// The four classes add nothing but their flow, yet each must be a type of its own, because
/// Page.Name is taken from the type.
/// </summary>
sealed class RegisterConfirm(ZADEDAZIZA overlay) : SetPassword(overlay, NewPasswordFlow.Registration);
sealed class ResetID(ZADEDAZIZA overlay) : AskForCode(overlay, NewPasswordFlow.Reset);
sealed class ResetIDConfirm(ZADEDAZIZA overlay) : SetPassword(overlay, NewPasswordFlow.Reset);

/// <summary>Where the two ways differ.</summary>
sealed record NewPasswordFlow(string Title, string Hint, string ConfirmText, string Success)
{
    public static readonly NewPasswordFlow
        Registration = new("สมัครสมาชิก", "กรอกอีเมลของคุณ\nเราจะส่งรหัส OTP ไปให้เพื่อสร้างบัญชีใหม่", "สมัครสมาชิก", Dialogue.RegistrationSuccess),
        Reset = new("ลืมรหัสผ่าน", "กรอกอีเมลที่ใช้สมัคร\nเราจะส่งรหัส OTP ไปให้เพื่อตั้งรหัสผ่านใหม่", "เปลี่ยนรหัสผ่าน", Dialogue.ResetSuccess);

    /// <summary>
    /// Records compare by value, so this compares the four texts; the two flows already differ in
    /// Title.
    /// </summary>
    bool Registers => this == Registration;

    /// <summary>
    /// Returned by reference, so that assigning to Request writes the static field itself. Both
    /// steps of one flow thus see the same request, while the other flow's stays untouched.
    /// </summary>
    public ref ZADEDAZIZA.OtpRequest Request => ref Registers ? ref ZADEDAZIZA.Registerrequest : ref ZADEDAZIZA.Resetrequest;

    public AskForCode First(ZADEDAZIZA overlay) => Registers ? overlay.RegisterMenu : overlay.ResetIDMenu;
    public SetPassword Second(ZADEDAZIZA overlay) => Registers ? overlay.RegisterConfirmMenu : overlay.ResetIDConfirmMenu;

    public IEnumerable<Wait> Ask(API api, string email, Action<API.OtpRequestResult> callback) =>
        Registers ? api.Register(email, callback) : api.ResetPasswordWithOtp(email, callback);

    /// <summary>
    /// Request.Id is read when this is called, so after a repeated request the newest reference
    /// goes out.
    /// </summary>
    public IEnumerable<Wait> Confirm(API api, string otp, string password, Action<API.NullResult> callback) =>
        Registers ? api.RegisterConfirm(Request.Id, otp, password, callback) : api.ResetPasswordWithOtpConfirm(Request.Id, otp, password, callback);

    /// <summary>What a refused address is told.</summary>
    public string Refusal(string status) =>
        status == API.StatusEmailRequired || status == (Registers ? API.StatusEmailExists : API.StatusEmailNotExists) ? Dialogue.Of(status) : "";
}

/// <summary>The first step: which address?</summary>
abstract class AskForCode : Page
{
    readonly NewPasswordFlow _flow;
    readonly TextField _EmailField = EmailField();
    readonly StatusText _StatusText = new();
    readonly GoldButton _GetOTPButton;

    /// <summary>The question that waits for the service's answer, and the address that it was asked for.</summary>
    Routine? _question;
    /// <summary>
    /// Holds the trimmed, lower-case form, to be compared with Address and not with the raw text.
    /// </summary>
    string _asked = "";

    protected AskForCode(ZADEDAZIZA overlay, NewPasswordFlow flow) : base(overlay)
    {
        _flow = flow;
        _GetOTPButton = new(Dialogue.RequestOTP, Look.Green, RequestOtp, 27);
        var card = Card(flow.Title, 370, Overlay.Cancel);
        card.Add(new Node("Hint", Row(52, 66)) { new Label(Look.Body with { LineHeight = 1.5f }, flow.Hint) { Wraps = true } });
        card.Add(Show(_EmailField, "mail", Row(134, 56)));
        card.Add(new Node("Status", Row(191, 26)) { _StatusText });
        card.Add(new Node("BackButton", LeftPart(252, 150, 66)) { new GoldButton("กลับ", Look.Violet, () => Leave(() => Overlay.LoginWithOTPMenu.Open()), 23) });
        card.Add(new Node("GetOTPButton", RightPart(252, 388, 66)) { _GetOTPButton });
        Body.Add(card);

        _EmailField.Changed += text =>
        {
            if (_question is { Done: false } && Address == _asked)
                return;
            // What was wrong is being mended: an answer for the old address leads nowhere.
            _question?.Stop();
            (_GetOTPButton.Enabled, _StatusText.Text) = (text != "", "");
        };
        Chain(_EmailField);
    }

    /// <summary>
    /// The same tidying that EmailField does when typing ends, done here too so that the value
    /// doesn't depend on whether that has happened yet.
    /// </summary>
    string Address => _EmailField.Text.Trim().ToLowerInvariant();

    public override WritingField FirstField => _EmailField;
    public override Button MainButton => _GetOTPButton;

    public override void Setup()
    {
        _EmailField.Text = _StatusText.Text = "";
        _GetOTPButton.Enabled = false;
    }

    /// <summary>
    /// A reason is passed when the second step sends the player back; without one the message line
    /// is left as it is.
    /// </summary>
    public void Open(string stat = "")
    {
        if (stat != "")
            _StatusText.Text = stat;
        Show();
    }

    /// <summary>
    /// Unlike the other pages here, this one stops its request when it closes, so that a late
    /// answer can't store a new reference.
    /// </summary>
    public override void Close()
    {
        base.Close();
        _question?.Stop();
        _EmailField.Text = _StatusText.Text = "";
    }

    void RequestOtp()
    {
        var email = _asked = Address;
        // Off while the question runs. Only a refusal switches it on again below, since the other
        // two answers leave the page.
        _GetOTPButton.Enabled = false;
        _question = Run(_flow.Ask(Overlay.api, email, result =>
        {
            if (result.status == API.StatusNetworkError)
            {
                AlertNetwork();
            }
            else if (result.status == API.StatusOK)
            {
                // Stored before the second page opens, because its Open builds the notice from
                // this address and reference.
                _flow.Request = new(result.requestId, email);
                Leave(() => _flow.Second(Overlay).Open());
            }
            else
            {
                // Refusal gives "" for a status that isn't about the address, and the message line
                // then stays hidden.
                _StatusText.Text = _flow.Refusal(result.status);
                _GetOTPButton.Enabled = true;
            }
        }));
    }
}

/// <summary>The second step: the code, and the new password twice.</summary>
abstract class SetPassword : Page
{
    readonly NewPasswordFlow _flow;
    readonly TextField _OTPField = OtpField(), _PasswordField = PasswordField("รหัสผ่านใหม่"), _ConfirmPasswordField = PasswordField("ยืนยันรหัสผ่าน");
    /// <summary>
    /// In the order of the fields: 0 for the code, 1 for the password, 2 for its repetition.
    /// </summary>
    readonly StatusText[] _StatusText = [new(), new(), new()];
    readonly Label _EmailText = new(Look.Small) { Wraps = true };
    readonly GoldButton _ConfirmButton;
    readonly OtpButton _GetOTPButton;

    /// <summary>The service has been asked, and hasn't answered yet; what it was asked has been changed since.</summary>
    bool _asks, _changed;

    protected SetPassword(ZADEDAZIZA overlay, NewPasswordFlow flow) : base(overlay)
    {
        _flow = flow;
        _ConfirmButton = new(flow.ConfirmText, Look.Green, Confirm, 27);
        // While either request of this page runs, no new code can be asked for: it would replace
        // the reference that a confirmation is using.
        _GetOTPButton = new(this, RequestAgain, () => !_asks);
        var card = Card(flow.Title, 520, Overlay.Cancel);
        card.Add(new Node("Sent", Row(48, 78)) { _EmailText });
        card.Add(Show(_OTPField, "key", LeftPart(136, 350, 56)));
        card.Add(new Node("GetOTPButton", RightPart(136, 188, 56)) { _GetOTPButton.Button });
        card.Add(new Node("OTPStatus", Row(193, 26)) { _StatusText[0] });
        card.Add(Show(_PasswordField, "lock", Row(222, 56)));
        card.Add(new Node("PasswordStatus", Row(279, 26)) { _StatusText[1] });
        card.Add(Show(_ConfirmPasswordField, "lock", Row(308, 56)));
        card.Add(new Node("ConfirmStatus", Row(365, 26)) { _StatusText[2] });
        card.Add(new Node("BackButton", LeftPart(406, 150, 66)) { new GoldButton("กลับ", Look.Violet, Back, 23) });
        card.Add(new Node("ConfirmButton", RightPart(406, 388, 66)) { _ConfirmButton });
        Body.Add(card);

        foreach (var field in new[] { _OTPField, _PasswordField, _ConfirmPasswordField })
            field.Changed += _ => Check(changed: true);
        _OTPField.Changed += _ => _StatusText[0].Text = "";
        // A new password may now match its repetition, so the message about the difference goes as
        // well.
        _PasswordField.Changed += _ => _StatusText[1].Text = _StatusText[2].Text = "";
        _ConfirmPasswordField.Changed += _ => _StatusText[2].Text = "";
        Chain(_OTPField, _PasswordField, _ConfirmPasswordField);
    }

    public override WritingField FirstField => _OTPField;
    /// <summary>
    /// No address needs comparing here, as it can't be changed on this page.
    /// </summary>
    public override (string, WritingField)? Awaited => (_flow.Request.Id, _OTPField);
    public override Button MainButton => _ConfirmButton;

    public override void Setup()
    {
        Clear();
        _ConfirmButton.Enabled = false;
        _GetOTPButton.Reset();
    }

    public void Open()
    {
        // A code has just been sent, so the button starts out waiting. The count runs down from 30
        // and is cut to whole numbers: 29.98 shows 29, and at 0.9 it counts as 0 and the button is
        // ready.
        _GetOTPButton.CountDown();
        Describe();
        Show();
    }

    /// <summary>
    /// The fields are emptied, but the request, its reference and the countdown live on.
    /// </summary>
    public override void Close()
    {
        base.Close();
        Clear();
    }

    void Clear()
    {
        _OTPField.Text = _PasswordField.Text = _ConfirmPasswordField.Text = "";
        ClearStatus();
    }

    void ClearStatus()
    {
        foreach (var status in _StatusText)
            status.Text = "";
    }

    /// <summary>
    /// Takes whether the input differs from what was last sent or turned down, and sets both
    /// buttons by it. Passing _changed itself just works the buttons out again, as Ask does when
    /// _asks flips. A field of blanks counts as empty.
    /// </summary>
    void Check(bool changed)
    {
        _changed = changed;
        _GetOTPButton.Refresh();
        _ConfirmButton.Enabled = changed && !_asks
            && !string.IsNullOrWhiteSpace(_OTPField.Text) && !string.IsNullOrWhiteSpace(_PasswordField.Text) && !string.IsNullOrWhiteSpace(_ConfirmPasswordField.Text);
    }

    void Describe() => _EmailText.Text = string.Format(Dialogue.OTPSentDesc, _flow.Request.Email, _flow.Request.Id);

    void Back()
    {
        // OtpButton marks itself unready while it waits for an answer and sets that right only
        // afterwards. Stopped halfway it would stay unready, so Reset has to follow StopAll.
        StopAll();
        _GetOTPButton.Reset();
        Leave(() => Overlay.LoginWithOTPMenu.Open());
    }

    void Confirm()
    {
        ClearStatus();
        // Compared here before anything is sent, so a typing slip doesn't use up the code.
        if (_PasswordField.Text != _ConfirmPasswordField.Text)
        {
            _StatusText[2].Text = Dialogue.PasswordNotthesame;
            Check(changed: false);
            return;
        }
        // Cleared before the request starts, so that the end of Ask can tell whether anything was
        // edited meanwhile. With no edit, the confirm button stays off after a refusal; after an
        // edit during the wait, _changed is true again and the button comes back with the answer.
        _changed = false;
        Run(Ask(_flow.Confirm(Overlay.api, _OTPField.Text, _PasswordField.Text, Answered)));
    }

    /// <summary>One question at a time: the first uses the code up, so that a second one would be refused, and that might be told first.</summary>
    IEnumerable<Wait> Ask(IEnumerable<Wait> question)
    {
        _asks = true;
        Check(_changed);
        // The finally block also frees the buttons when the question fails with an exception;
        // otherwise _asks would stay true and block both.
        try
        {
            yield return Run(question);
        }
        finally
        {
            _asks = false;
            Check(_changed);
        }
    }

    void Answered(API.Result result)
    {
        switch (result.status)
        {
            case API.StatusNetworkError:
                AlertNetwork();
                break;
            case API.StatusOK:
                // Set outside Leave, so the login pages get this address even if the page was
                // closed before the answer came.
                Overlay.Address = _flow.Request.Email;
                Leave(() => Overlay.Registersuccessresult.Open(_flow.Success, Dialogue.GotoLoginDesc));
                break;
            case API.StatusIncorrectOtp or API.StatusOtpRequired:
                _StatusText[0].Text = Dialogue.Of(result.status);
                break;
            case API.StatusPasswordRequired or API.StatusSimplePassword or API.StatusShortPassword:
                _StatusText[1].Text = Dialogue.Of(result.status);
                break;
            // Another code typed here wouldn't help, as the reference itself is no longer
            // accepted; the flow begins again at the address.
            case API.StatusOtpExpired or API.StatusRequestIdRequired:
                StartAgain(Dialogue.Of(result.status));
                break;
        }
    }

    void StartAgain(string why)
    {
        // Dropped even when the page is closed already; Leave then merely opens nothing.
        _flow.Request = ZADEDAZIZA.OtpRequest.None;
        Leave(() => _flow.First(Overlay).Open(why));
    }

    Routine RequestAgain()
    {
        // This page has no address field, so the address comes from the request that the new one
        // replaces.
        var email = _flow.Request.Email;
        return Run(Ask(_flow.Ask(Overlay.api, email, result =>
        {
            if (result.status == API.StatusNetworkError)
            {
                AlertNetwork();
            }
            else if (result.status == API.StatusOK)
            {
                _flow.Request = new(result.requestId, email);
                // As on the login page, the countdown has to be running before this routine ends,
                // or OtpButton would be ready at once. Describe follows the new Request, so that
                // the notice shows the reference of the code that now counts.
                _GetOTPButton.CountDown();
                Describe();
            }
            else
            {
                _StatusText[0].Text = _flow.Refusal(result.status);
            }
        })));
    }
}
