using Velmora.Engine;

namespace Velmora.Client;

// What the title screen is made of.
public sealed partial class SceneLogin
{
    /// <summary>The buttons stand on the free side of the picture, around this line.</summary>
    const float Middle = 210;

    readonly Popups _windows = new();
    readonly Node _Buttons = new("Login"), _Middle = new("Middle") { TitleScenery.Beside() }, _Ways = new("Ways");
    readonly Node _FirstPlay = new("FirstPlay") { Active = false }, _LoginPlay = new("LoginPlay") { Active = false };
    readonly Node _Waiting = new("Waiting", Place.Centre(50, 50, Middle, -30)) { Active = false };
    readonly Picture _Method = new(), _Face = new() { Round = true };
    readonly Node _FaceRing = new("Face", Place.Left(70, 70, 18));
    readonly DetectTextLang _MethodName = new();
    readonly GoldButton _BtnLogout;
    Node _Background = null!;

    SceneLogin() => _BtnLogout = new("ออกจากระบบ", Look.Violet, LogoutButton, 21, Resources.Icon("logout"));

    public static Node Template()
    {
        var scene = new SceneLogin();
        var scenery = TitleScenery.Make();
        scene._Background = scenery.Find("Background")!;
        scene._Waiting.Add(new Spinner());
        scene.BuildLoginPlay();
        scene._FirstPlay.Add(new UIFirstPlay(scene));

        scene._Ways.Add(scene._FirstPlay);
        scene._Ways.Add(scene._LoginPlay);
        foreach (var part in new[] { scene.Title(), scene._Ways, scene._Waiting, Footer() })
            scene._Middle.Add(part);
        foreach (var part in new[] { scene._Middle, new("Version", Place.BottomRight(130, 26, 18, 6)) { new UIVersion() }, scene.Corners() })
            scene._Buttons.Add(part);

        return new Node("CanvasMain")
        {
            scene,
            new LastPicture(),
            scenery,
            scene._Buttons,
        };
    }

    Node Title()
    {
        var logo = Resources.Sprite("UI/logo");
        return new Node("Title")
        {
            new Node("LogoAdmin", TitleScenery.Logo)
            {
                new Backdrop(logo) { Fixed = true },
                new Shine(logo, delay: 1.2f),
                new Sparkles(new(-284, 72, 34), new(-108, -10, 24), new(62, 116, 22), new(242, 32, 30), new(316, -18, 20)),
            },
            new Node("Line", Place.Centre(580, 4, Middle, 56)) { new GoldLines(340, diamonds: true) },
            new Node("Subtitle", Place.Centre(320, 36, Middle, 56)) { new Label(Look.Outlined(19, 4, Look.OnFelt)), new DetectTextLang("รวมเกมไพ่ ลูกเต๋า และสนามประลอง") },
        };
    }

    /// <summary>The one button that everything on the screen leads to.</summary>
    public static Node Play(Action play, out GoldButton button)
    {
        button = new("เล่นเลย", Look.Green, play, 46);
        return new Node("Play", Place.Centre(360, 98, Middle, -30))
        {
            new Appears(0.1f),
            new Node("Glow") { new Panel(new Surface { Body = Look.Green, Radius = -0.32f, Glow = new(0x6c, 0xff, 0x8a, 190) }), new Breathing() },
            new Node("Button") { button },
            new Node("Shine") { new Shine(), new Sparkles(new(-150, 34, 28), new(160, -33, 20)) },
        };
    }

    void BuildLoginPlay()
    {
        var play = Play(PlayButton, out var button);
        button.Text.Node.Place = Place.Inset(92, 0, 24, 0);
        _FaceRing.Add(new Panel(new Surface { Body = Look.Gold, Radius = -0.5f, Shadow = 3, ShadowDown = 2 }));
        _FaceRing.Add(new Node("Picture", Place.Inset(4, 4, 4, 4)) { _Face });
        button.Face.Add(_FaceRing);
        button.Face.Add(new Node("Method") { _Method });
        _LoginPlay.Add(play);
        _LoginPlay.Add(new Node("MethodName", Place.Centre(420, 32, Middle, -106)) { new Label(Look.Outlined(17, 3, Look.Quiet)), _MethodName });
        _LoginPlay.Add(new Node("Logout", Place.Centre(224, 54, Middle, -156)) { new Appears(0.18f), _BtnLogout });
    }

    /// <summary>The sign of the way in stands alone, or at the edge of the player's picture.</summary>
    void PlaceMethod()
    {
        _FaceRing.Active = _Face.Sprite is not null;
        _Method.Node.Place = _Face.Sprite is null ? Place.Left(64, 64, 22) : Place.Left(30, 30, 64, -24);
    }

    static Node Footer() => new("Footer", Place.BottomBar(48))
    {
        new Node("Ground", Place.Bottom(292, 30, Middle - 2, 14)) { new Panel(new Surface { Body = Look.Dark.WithOpacity(0.75f), Radius = -0.5f }) },
        new Node("Terms", Place.Bottom(170, 30, Middle - 84, 14)) { new Label(Look.Outlined(14, 3, Look.Quiet) with { AlignX = AlignX.Right, Weight = 600 }), new DetectTextLang("เมื่อเข้าเล่นถือว่ายอมรับ") },
        new Node("TermsLink", Place.Bottom(150, 30, Middle + 82, 14))
        {
            new Label(Look.Outlined(14, 3, Look.GoldLight) with { AlignX = AlignX.Left }), new DetectTextLang("ข้อกำหนดการใช้งาน"), new Button(OpenTerms),
        },
    };

    Node Corners()
    {
        var corners = new Node("Corners")
        {
            new ParentCanvas(),
            UISettingsLanguage.Bar(Place.TopRight(180, 46, 94, 14)),
            new Node("Exit", Place.TopLeft(50, 50, 28, 12)) { new IconButton(Resources.Icon("exit"), ExitGameButton) },
        };
        var others = UIOthers.Make();
        (string Icon, Action? Press)[] buttons =
        [
            ("settings", Popups.Opens("CanvasSettings")), ("howto", Popups.Opens("CanvasHowToPlay")), ("menu", others.Get<UIOthers>()!.Open),
            ("friends", FanpageButton), ("report", ReportButton),
        ];
        for (var i = 0; i < buttons.Length; i++)
        {
            var (icon, press) = buttons[i];
            corners.Add(new Node(icon, Place.TopRight(50, 50, 28, 12 + i * 62)) { new Appears(0.2f + i * 0.04f), new IconButton(Resources.Icon(icon), press) { Enabled = press is not null } });
        }
        corners.Add(others);
        return corners;
    }
}
