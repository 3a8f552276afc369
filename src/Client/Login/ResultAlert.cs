using Velmora.Engine;

namespace Velmora.Client.Qel.Auth.Lorvanta;

/// <summary>Takes the place of a page to say how it went. It leads on to the sign-in, or ends the window.</summary>
sealed class ResultAlert : Page
{
    readonly Label _Desc = new(Look.Message) { Wraps = true };
    readonly WindowFrame _frame;
    readonly GoldButton _GotoLoginButton;
    readonly string _title, _desc;

    public ResultAlert(ZADEDAZIZA overlay, string name, string title, string desc, string go) : base(overlay)
    {
        (Name, _title, _desc) = (name, title, desc);
        _frame = new("\u00a0", Overlay.Cancel, 380);
        _GotoLoginButton = new(go, Look.Green, () => Leave(() => Overlay.LoginWithOTPMenu.Open()), 25);
        Body.Add(new Node("Window", Place.Centre(640, 330, 210, 0))
        {
            _frame,
            new Node("Text", Place.Inset(Margin, 50, Margin, 126)) { _Desc },
            new Node("OKButton", Place.BottomLeft(180, 68, Margin, 40)) { new GoldButton("ตกลง", Look.Violet, Overlay.Cancel, 25) },
            new Node("GotoLoginButton", Place.BottomRight(352, 68, Margin, 40)) { _GotoLoginButton },
        });
    }

    public override string Name { get; }
    public override Button MainButton => _GotoLoginButton;

    public override void Setup() { }

    /// <summary>An empty text stands for its own.</summary>
    public void Open(string title, string desc)
    {
        _frame.Title.Text = title != "" ? title : _title;
        _Desc.Text = desc != "" ? desc : _desc;
        Show();
    }
}
