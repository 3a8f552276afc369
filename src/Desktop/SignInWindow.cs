/*
 * Gets an account for a network by posting a name and a face to the service's address. Open first
 * tries the remembered pair without a window, if this network was the last login; when that brings
 * nothing, Show puts the window on the screen and SignIn tries as often as the player likes. Both
 * ways go through Ask, which leaves its result in _answer. Closing the window hands over _answer
 * as it is then, so it has to be set before DoClose, and null means that the player gave up.
 */
using System.Text.Json;
using Velmora.Client;
using Velmora.Engine;
using WebRequest = Velmora.Client.WebRequest;

namespace Velmora.Desktop;

/// <summary>
/// Where a phone would open the network's own app: asks for a name and one of twelve faces. It stays open until the service
/// has accepted them or the player gives up, whatever the service does.
/// </summary>
public sealed class SignInWindow : ClosableUI
{
    const int Faces = 12;
    const float Patience = 15, QuickPatience = 3;

    readonly string _service, _title, _address;
    readonly Picture _chosen = new() { Round = true };
    readonly TextField _name = new(Look.Text(24, 700), "ชื่อของคุณ") { Margin = 20, Edit = { MaxLength = 40 } };
    readonly Label _message = new(Look.Text(18, 700, new(0xff, 0xb0, 0xa4)));
    readonly Node _spinner = new("Waiting", Place.Bottom(44, 44, 190, 46)) { new Spinner() };
    readonly GoldButton _ok;
    JsonElement? _answer;
    int _face;

    /// <summary>
    /// The fields come first because Key builds the names of the preferences from _service.
    /// </summary>
    SignInWindow(string service, string title, string address)
    {
        (_service, _title, _address) = (service, title, address);
        _ok = new("เข้าสู่ระบบ", Look.Green, SignIn, 28);
        _name.Submitted += SignIn;
        _name.Changed += _ => Say("");
        _name.Text = Preferences.GetString(Key("name"));
        // Random.Shared.Next(12) gives 0 to 11, so 1 is added to match the numbers of the faces.
        // The clamp keeps a stored number usable: 15 would become 12.
        _face = Math.Clamp(Preferences.GetInt(Key("face"), Random.Shared.Next(Faces) + 1), 1, Faces);
    }

    /// <summary>
    /// Hands over the service's answer, or none when the player gave up. Who has played with this network last and has not
    /// signed out is let in without the window.
    /// </summary>
    /// <param name="service">Its name in the settings.</param>
    public static void Open(string service, string title, string address, Action<JsonElement?> done)
    {
        // Made even if it is never shown, since its constructor loads the name and face that the
        // quick try needs.
        var window = new SignInWindow(service, title, address);
        Routine.Start(Steps());

        IEnumerable<Wait> Steps()
        {
            // The stored login type is compared with 2 for "line" and 1 for any other service.
            // Without a remembered name there is nothing to post, so the window opens at once.
            if (Preferences.GetInt(Const.LOGINTYPE) == (service == "line" ? 2 : 1) && window._name.Text != "")
                yield return Routine.Start(window.Ask(QuickPatience));
            if (window._answer is { } answer)
                done(answer);
            else
                window.Show(done);
        }
    }

    void Show(Action<JsonElement?> done)
    {
        // Reads _answer only at closing, so success, the frame's close button and the layer behind
        // all report through this one action.
        AddOnCloseAction(() => done(_answer));
        Scene.Add(new Node("SignIn") { this, Layout() }.Over(Layer.Phone, DoClose));
        _name.Focus();
        // Somebody else may sit here this time.
        _name.Edit.SelectAll();
    }

    /// <summary>
    /// Each service remembers its own pair, for example "desktop_line_name" and
    /// "desktop_line_face".
    /// </summary>
    string Key(string what) => $"desktop_{_service}_{what}";
    static Sprite? Face(int number) => Resources.Sprite($"UI/Char/face{number:00}");

    // ---- what it looks like

    Node Layout()
    {
        // Six faces of 65 with five gaps of 10 take 440 of the 444 in width; two rows take 140 of
        // the 146 in height.
        var faces = new Node("Faces", Place.TopLeft(444, 146, 268, 174)) { new Rows { Columns = 6, Gap = 10, KeepSize = true } };
        var group = new ToggleGroup();
        for (var i = 1; i <= Faces; i++)
        {
            // A for loop has one variable for all its rounds. Without this copy each toggle would
            // later call Choose with 13.
            var face = i;
            faces.Add(new Node($"Face{face}", Place.Centre(65, 65)) { new FaceToggle(Face(face), group, face == _face, () => Choose(face)) });
        }
        // Fills the large picture for the first time; the toggles call Choose only when one is
        // switched on later.
        Choose(_face);
        _spinner.Active = false;
        return new Node("Window", Place.Centre(760, 476, 0, -14))
        {
            new WindowFrame(_title, DoClose),
            new Node("Chosen", Place.TopLeft(200, 200, 40, 84))
            {
                new Panel(new Surface { Body = Look.Gold, Radius = -0.5f, Shadow = 6 }),
                new Node("Picture", Place.Inset(6, 6, 6, 6)) { _chosen },
            },
            new Node("Sign", Place.TopLeft(60, 60, 180, 226)) { new Picture(Resources.Icon(_service == "line" ? "signin_l" : "signin_f")) },
            new Node("NameText", Place.TopLeft(440, 28, 270, 50)) { new Label(Look.Text(18, 700, Look.Quieter) with { AlignX = AlignX.Left }, "ชื่อที่เพื่อนจะเห็น") },
            new Node("Name", Place.TopLeft(440, 56, 268, 80)) { _name },
            new Node("FaceText", Place.TopLeft(440, 28, 270, 146)) { new Label(Look.Text(18, 700, Look.Quieter) with { AlignX = AlignX.Left }, "เลือกรูปของคุณ") },
            faces,
            new Node("Message", Place.Bottom(660, 30, 0, 112)) { _message },
            new Node("OK", Place.Bottom(300, 72, 0, 32)) { _ok, new ReturnKey() },
            _spinner,
        };
    }

    void Choose(int face) => _chosen.Sprite = Face(_face = face);

    // ---- what it does

    void SignIn()
    {
        // The name field's Submitted leads here without the button, so a try that is still running
        // has to be noticed here.
        if (!_ok.Enabled)
            return;
        if (_name.Text.Trim() == "")
        {
            Say("กรุณาใส่ชื่อก่อนนะคะ");
            _name.Focus();
            return;
        }
        Run(Steps());

        IEnumerable<Wait> Steps()
        {
            Say("");
            (_ok.Enabled, _spinner.Active) = (false, true);
            yield return Run(Ask(Patience));
            if (_answer is not null)
            {
                // Remembered only after the service has accepted them, so the next quick try does
                // not start from a refused pair.
                Preferences.Set(Key("name"), _name.Text.Trim());
                Preferences.Set(Key("face"), _face);
                // The button stays off on this path, so no new try can start while the window
                // closes.
                DoClose();
                yield break;
            }
            (_ok.Enabled, _spinner.Active) = (true, false);
            Say($"{_title} ไม่ตอบกลับ ลองใหม่อีกครั้งนะคะ");
        }
    }

    /// <summary>
    /// Posts the name and face once. It reports no error: the caller looks at _answer, which stays
    /// as it was when anything goes wrong.
    /// </summary>
    IEnumerable<Wait> Ask(float patience)
    {
        // One deadline for both waits. If the first takes 4 of 15 seconds, the request has 11
        // left.
        var late = Clock.Now + patience;
        var works = StandIns.Answer(_service, true);
        yield return Wait.Until(() => works.IsCompleted || Clock.Now > late);
        // Covers a service set to fail as well as one that never answers and is still pending at
        // the deadline.
        if (!works.IsCompletedSuccessfully)
            yield break;
        var request = WebRequest.PostForm(_address, ("name", _name.Text.Trim()), ("picture", $"face{_face:00}.png"));
        yield return Wait.Until(() => request.Done || Clock.Now > late);
        // Gives up a request that is still open at the deadline. For a finished one, Ok and Json
        // are read afterwards.
        request.Cancel();
        // Only a JSON object counts as an account; other JSON is treated like no answer.
        if (request.Ok && request.Json is { ValueKind: JsonValueKind.Object } account)
            _answer = account;
    }

    void Say(string text) => _message.Text = LangDB._T(text);

    /// <summary>A face in a gold ring when it is the chosen one.</summary>
    sealed class FaceToggle : Toggle
    {
        static readonly Surface On_ = new() { Body = Look.Gold, Radius = -0.5f, Glow = Look.GoldLight };
        static readonly Surface Off_ = new() { Body = Look.Violet, Radius = -0.5f, Shadow = 2, ShadowDown = 2 };

        readonly Panel _ring = new(Off_);
        readonly Picture _picture;

        public FaceToggle(Sprite? face, ToggleGroup group, bool on, Action chosen) : base(on)
        {
            Group = group;
            _picture = new(face) { Round = true };
            Switched += _ => Refresh();
            // Also runs when the toggle goes off, and then it must not choose its face.
            Changed += now =>
            {
                if (now)
                    chosen();
            };
            // Held is tested first, so a pressed face shrinks even while the pointer is over it.
            LookChanged += _ => Node.Scale = new(Held ? 0.94f : Hovered ? 1.06f : 1);
        }

        protected override void Attached()
        {
            // The ring goes in first and the picture over it, 4 smaller on each side, so a face of
            // 65 shows a ring 4 wide.
            Node.Add(_ring);
            Node.Add(new Node("Picture", Place.Inset(4, 4, 4, 4)) { _picture });
            Refresh();
        }

        void Refresh() => _ring.Material = On ? On_ : Off_;
    }
}
