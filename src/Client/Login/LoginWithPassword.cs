/*
 * Builds the login window for address and password and sends the two in a single request. Open
 * fills in the address that the overlay knows, edits run Check to switch the login button, and the
 * button or Return in the last field runs Login. The answer either hands over to the overlay,
 * which closes or replaces the page, or puts a message under the field concerned. Other buttons
 * lead to the code login, the password reset and the registration through Leave, which closes this
 * page first.
 */
using Velmora.Engine;

namespace Velmora.Client.Qel.Auth.Lorvanta;

/// <summary>Signs in with an e-mail address and a password.</summary>
sealed class LoginWithPassword : Page
{
    readonly TextField _EmailField = EmailField(), _passwordField = PasswordField("รหัสผ่าน");
    readonly StatusText _EmailStatusText = new(), _PasswordStatusText = new();
    readonly GoldButton _LoginButton;

    public LoginWithPassword(ZADEDAZIZA overlay) : base(overlay)
    {
        _LoginButton = new("เข้าสู่ระบบ", Look.Green, Login, 27);
        var card = Card("เข้าสู่ระบบ", 416, Overlay.Cancel);
        card.Add(Show(_EmailField, "mail", Row(56, 56)));
        card.Add(new Node("EmailStatus", Row(113, 26)) { _EmailStatusText });
        card.Add(Show(_passwordField, "lock", Row(144, 56)));
        card.Add(new Node("PasswordStatus", Row(201, 26)) { _PasswordStatusText });
        card.Add(new Node("LoginButton", Row(240, 66)) { _LoginButton });
        // Three buttons of 174 take 522 of the 552 between the margins, which leaves 30 for the
        // two gaps.
        card.Add(new Node("LoginwithOTPBtn", LeftPart(326, 174, 52)) { new GoldButton("ใช้ OTP", Look.Violet, () => Leave(() => Overlay.LoginWithOTPMenu.Open()), 19) });
        card.Add(new Node("ForgetPasswordButton", Place.Top(174, 52, 0, 326)) { new GoldButton("ลืมรหัสผ่าน", Look.Violet, () => Leave(() => Overlay.ResetIDMenu.Open()), 19) });
        card.Add(new Node("RegisterButton", RightPart(326, 174, 52)) { new GoldButton("สมัครสมาชิก", Look.Violet, () => Leave(() => Overlay.RegisterMenu.Open()), 19) });
        Body.Add(card);

        _EmailField.Changed += _ => Check();
        _passwordField.Changed += _ => Check();
        Chain(_EmailField, _passwordField);
    }

    /// <summary>
    /// With an address already filled in, typing begins at the password.
    /// </summary>
    public override WritingField FirstField => _EmailField.Text == "" ? _EmailField : _passwordField;
    public override Button MainButton => _LoginButton;

    public override void Setup()
    {
        _EmailStatusText.Text = _PasswordStatusText.Text = "";
        _LoginButton.Enabled = false;
    }

    public void Open()
    {
        // This has to come before Show, which sets the focus by FirstField, and that looks whether
        // the address is empty.
        _EmailField.Text = Overlay.Address;
        Show();
    }

    public override void Close()
    {
        base.Close();
        // Both fields are emptied whatever was going on, so a typed password doesn't stay in the
        // hidden page.
        _EmailField.Text = _passwordField.Text = _EmailStatusText.Text = _PasswordStatusText.Text = "";
    }

    void Check() => _LoginButton.Enabled = _EmailField.Text != "" && _passwordField.Text != "";

    void Login()
    {
        // Succeed gets the address that was sent, even if the field is edited or emptied by Close
        // before the answer comes.
        var email = _EmailField.Text;
        Run(Overlay.api.LoginWithPassword(email, _passwordField.Text, result =>
        {
            _EmailStatusText.Text = _PasswordStatusText.Text = "";
            switch (result.status)
            {
                case API.StatusNetworkError:
                    AlertNetwork();
                    return;
                case API.StatusOK:
                    Overlay.Succeed(result, email);
                    return;
                case API.StatusAppIdRequired:
                    Overlay.RefuseApp();
                    return;
                case API.StatusEmailRequired:
                    _EmailStatusText.Text = Dialogue.Of(result.status);
                    break;
                // Which of the two is wrong is nobody's business.
                case API.StatusEmailNotExists or API.StatusIncorrectPassword:
                    _PasswordStatusText.Text = Dialogue.IncorrectEmailorPassword;
                    break;
                case API.StatusPasswordRequired:
                    _PasswordStatusText.Text = Dialogue.Of(result.status);
                    break;
            }
            // The same pair would be refused again, so the button waits for an edit, which runs
            // Check. The cases that hand over to the overlay or the network alert return before
            // this.
            _LoginButton.Enabled = false;
        }));
    }
}
