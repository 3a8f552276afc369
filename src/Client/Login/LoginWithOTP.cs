/*
 * Builds the login window for one-time codes and runs its two requests. The first asks the service
 * for a code to the typed address; the reference in the answer and that address go into the static
 * ZADEDAZIZA.Loginrequest, without which the login button stays off. The second sends reference
 * and code, and a good answer goes to Overlay.Succeed. Setup readies the page, Open shows it, and
 * edits run Check, which decides afresh which buttons can be pressed. Because Loginrequest is
 * static, a code that is on its way outlives the closing of the page.
 */
using Velmora.Engine;

namespace Velmora.Client.Qel.Auth.Lorvanta;

/// <summary>Signs in with an e-mail address and the code that is sent to it. The window opens here.</summary>
sealed class LoginWithOTP : Page
{
    readonly TextField _EmailField = EmailField(), _OTPField = OtpField();
    /// <summary>
    /// _PasswordStatusText stands under the code field here, in the node OTPStatus.
    /// </summary>
    readonly StatusText _EmailStatusText = new(), _PasswordStatusText = new();
    readonly Label _EmailText = new(Look.Small) { Wraps = true };
    readonly Node _Sent, _Hint;
    readonly GoldButton _LoginButton;
    readonly OtpButton _RequestOTPButton;

    public LoginWithOTP(ZADEDAZIZA overlay) : base(overlay)
    {
        _LoginButton = new("เข้าสู่ระบบ", Look.Green, LoginWithOTPConfirm, 27);
        _RequestOTPButton = new(this, DoLoginWithOTP, () => _EmailField.Text != "");
        // _Sent and _Hint take up the same row, so just one of them may be active; ShowSent
        // switches both together.
        _Sent = new("Sent", Row(234, 78)) { _EmailText };
        _Hint = new("Hint", Row(234, 78)) { new Label(Look.Small, "กรอกอีเมลแล้วกดขอ OTP\nเราจะส่งรหัส 4 ตัวไปให้ทางอีเมล") { Wraps = true } };
        var card = Card("เข้าสู่ระบบ", 500, Overlay.Cancel);
        card.Add(Show(_EmailField, "mail", Row(56, 56)));
        card.Add(new Node("EmailStatus", Row(113, 26)) { _EmailStatusText });
        // The window is 640 wide, less two margins of 44, which leaves 552: 350 for the field, 188
        // for the button and 14 between them.
        card.Add(Show(_OTPField, "key", LeftPart(144, 350, 56)));
        card.Add(new Node("RequestOTPButton", RightPart(144, 188, 56)) { _RequestOTPButton.Button });
        card.Add(new Node("OTPStatus", Row(201, 26)) { _PasswordStatusText });
        card.Add(_Sent);
        card.Add(_Hint);
        card.Add(new Node("LoginButton", Row(326, 66)) { _LoginButton });
        card.Add(new Node("LoginPasswordButton", LeftPart(412, 268, 52)) { new GoldButton("ใช้รหัสผ่าน", Look.Violet, () => Leave(() => Overlay.LoginPasswordMenu.Open()), 20) });
        card.Add(new Node("RegisterButton", RightPart(412, 268, 52)) { new GoldButton("สมัครสมาชิก", Look.Violet, () => Leave(() => Overlay.RegisterMenu.Open()), 20) });
        Body.Add(card);

        _EmailField.Changed += _ => Check();
        _OTPField.Changed += _ => Check();
        _EmailField.Submitted += () =>
        {
            _OTPField.Focus();
            // Return asks for a code if none is shown as sent, or if the address has changed
            // since; otherwise it just moves on to the code field.
            if (!_Sent.Active || ZADEDAZIZA.Loginrequest.Email != _EmailField.Text)
                _RequestOTPButton.Button.Click();
        };
        Chain(_EmailField, _OTPField);
    }

    public override WritingField FirstField => _EmailField;

    /// <summary>Only for the address that stands there: the code of another one would lead into that one's account.</summary>
    public override (string, WritingField)? Awaited => _EmailField.Text == ZADEDAZIZA.Loginrequest.Email ? (ZADEDAZIZA.Loginrequest.Id, _OTPField) : null;

    public override Button MainButton => _LoginButton;

    public override void Setup()
    {
        _EmailStatusText.Text = _PasswordStatusText.Text = "";
        _LoginButton.Enabled = false;
        _RequestOTPButton.Reset();
        ShowSent(false);
    }

    public void Open(string? stat = null)
    {
        if (stat is not null)
            _PasswordStatusText.Text = stat;
        // An address that Close has kept wins over Overlay.Address.
        if (_EmailField.Text == "")
            _EmailField.Text = Overlay.Address;
        Show();
    }

    /// <summary>What was typed stays while a code is on its way.</summary>
    public override void Close()
    {
        base.Close();
        _EmailStatusText.Text = _PasswordStatusText.Text = "";
        if (ZADEDAZIZA.Loginrequest.Id == "")
            _EmailField.Text = _OTPField.Text = "";
    }

    void Check()
    {
        _RequestOTPButton.Refresh();
        _LoginButton.Enabled = _EmailField.Text != "" && _OTPField.Text != "" && ZADEDAZIZA.Loginrequest.Id != "";
    }

    void ShowSent(bool sent) => (_Sent.Active, _Hint.Active) = (sent, !sent);

    Routine DoLoginWithOTP()
    {
        _EmailStatusText.Text = _PasswordStatusText.Text = "";
        // Taken now, because the field can be edited before the answer comes, and the code belongs
        // to the address that was asked for.
        var email = _EmailField.Text;
        return Run(Overlay.api.LoginWithOtp(email, result =>
        {
            switch (result.status)
            {
                case API.StatusNetworkError:
                    AlertNetwork();
                    break;
                case API.StatusOK:
                    ZADEDAZIZA.Loginrequest = new(result.requestId, email);
                    _EmailText.Text = string.Format(Dialogue.OTPSentDesc, email, result.requestId);
                    ShowSent(true);
                    // The countdown must start before this request's routine ends: OtpButton then
                    // looks whether one is running, and would otherwise be ready again at once.
                    // Check comes after Loginrequest is set, because it reads the reference.
                    _RequestOTPButton.CountDown();
                    Check();
                    break;
                case API.StatusEmailRequired or API.StatusEmailNotExists:
                    _EmailStatusText.Text = Dialogue.Of(result.status);
                    break;
                case API.StatusAppIdRequired:
                    Overlay.RefuseApp();
                    break;
            }
        }));
    }

    void LoginWithOTPConfirm()
    {
        // The address comes with the reference and not from the field, which may hold another one
        // by now.
        var (id, email) = ZADEDAZIZA.Loginrequest;
        Run(Overlay.api.LoginWithOtpConfirm(id, _OTPField.Text, result =>
        {
            switch (result.status)
            {
                case API.StatusNetworkError:
                    AlertNetwork();
                    return;
                case API.StatusOK:
                    Overlay.Succeed(result, email);
                    return;
                case API.StatusIncorrectOtp or API.StatusOtpRequired:
                    _PasswordStatusText.Text = Dialogue.Of(result.status);
                    break;
                case API.StatusOtpExpired or API.StatusRequestIdRequired:
                    StartAgain(Dialogue.Of(result.status));
                    break;
            }
            // After a refusal the button stays off until Check runs again, as it does after an
            // edit, so that the same code isn't simply sent once more.
            _LoginButton.Enabled = false;
        }));
    }

    /// <summary>
    /// A mistyped code can be corrected, but here the request itself is of no more use: it is
    /// dropped with both fields, and the hint returns in place of the notice that a code was sent.
    /// </summary>
    void StartAgain(string why)
    {
        ZADEDAZIZA.Loginrequest = ZADEDAZIZA.OtpRequest.None;
        _EmailField.Text = _OTPField.Text = _EmailStatusText.Text = "";
        _PasswordStatusText.Text = why;
        ShowSent(false);
    }
}
