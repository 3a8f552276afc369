/*
 * Builds the greeting's window and animates the change from one step to the next. Template makes
 * the controller and lays out everything around it: the backdrop, the frame with its three pages,
 * the hostess, the skip button and the one large button. ShowStep(null) puts up the spinner while
 * the next step is unknown, ShowStep with a page brings that page in, and Ready then enables the
 * large button. At most one of the three pages is active at a time.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

// The greeting's looks: a hostess for each step, one frame, two buttons.
public sealed partial class UISocialLoginController
{
    const float Slide = 0.3f;

    readonly Node _AcceptGiftPage = Page(new FriendGift(greeting: true)), _SendGiftPage = Page(new FriendAll(greeting: true)), _AddFriendPage = Page(new FriendRecommended(greeting: true));
    readonly Node _WaitText = new("Wait", Place.Centre(64, 64)) { new Spinner() }, _ButtonSkip = new("Skip", Place.Centre(190, 66, -44, -298)) { Active = false };
    readonly Hostess _hostess = new();

    readonly WindowFrame _frame = new("เพื่อนๆ ส่งของขวัญให้คุณ", titleWidth: 440) { Ground = new WindowLight(new(0x9a, 0x6c, 0xf0), 460, 220, 0, 54, 0.45f, rays: 0).Make() };
    readonly DetectTextLang _BtnAllTxt = new("รับทั้งหมด");
    readonly GoldButton _all;
    readonly Panel[] _places = [new(Here), new(There)];

    static readonly Surface Here = new() { Body = Look.Gold, Radius = -0.5f }, There = new() { Body = new SKColor(0x6a, 0x5a, 0x9a), Radius = -0.5f };

    /// <summary>
    /// The button starts without text because _BtnAllTxt, added to its label in Template, supplies
    /// it, and ShowStep changes the key for each step.
    /// </summary>
    UISocialLoginController() => _all = new("", Look.Green, OnClickAll, 36);

    static Node Page(FriendPage page) => new Node(page.GetType().Name) { Active = false }.Holding(page);

    public static Node Template()
    {
        var greeting = new UISocialLoginController();
        greeting._all.Text.Node.Add(greeting._BtnAllTxt);
        greeting._ButtonSkip.Add(new GoldButton("ข้าม", Look.Violet, greeting.OnClickSkip, 27));
        return new Node("CanvasSocialLogin")
        {
            greeting,
            new SocialEvents("Social_Login_Gift_Recieve_All", "Social_Login_Gift_Recieve", "Social_Login_Friend_Send_All", "Social_Login_Friend_Send_Chip_Friend",
                "Social_Login_Add_Friend_All", "Social_Login_Add_Friend"),
            new Node("Block")
            {
                new Panel(Look.Sky),
                new Node("Far") { UILobby.Scenery() },
                new Node("Light") { new Panel(new EveningLight()) },
                new Block(),
            },
            new Node("Window", Place.Centre(764, 500, 212, 6))
            {
                greeting._frame,
                new Node("Pages", Place.Inset(30, 62, 30, 30)) { Clips = true }.Holding(greeting._AcceptGiftPage).Holding(greeting._SendGiftPage).Holding(greeting._AddFriendPage),
                greeting._WaitText,
            },
            new Node("Hostess", Place.Bottom(540, 690, -390, -21)) { greeting._hostess },
            greeting._ButtonSkip,
            new Node("All", Place.Centre(390, 82, 258, -298)) { greeting._all, new ReturnKey() },
            new Node("First", Place.Centre(14, 14, 518, -298)) { greeting._places[0] },
            new Node("Second", Place.Centre(14, 14, 544, -298)) { greeting._places[1] },
        }.OnTop(Layer.Pages);
    }

    /// <summary>None: it is not known yet which one comes.</summary>
    void ShowStep(Node? page, string title = "", string all = "", int hostess = 0)
    {
        // With null no page matches, so all three go off and the spinner comes on.
        foreach (var other in new[] { _AcceptGiftPage, _SendGiftPage, _AddFriendPage })
            other.Active = other == page;
        _WaitText.Active = page is null;
        // Off at each change, also while waiting, so that it can't act on a list that hasn't come;
        // Ready switches it on again.
        _all.Enabled = false;
        if (page is null)
            return;
        // It counts as a new button: the second half of a double click on the last step's doesn't press it.
        _all.Node.Active = false;
        _all.Node.Active = true;
        // The window is 764 wide with insets of 30, which leaves 704 for the pages. Starting at
        // 740 puts the page fully outside the clipped area, and it slides in to 0 within 0.3
        // seconds.
        page.X = 740;
        page.MoveTo(0, 0, Slide);
        _frame.Title.Text = LangDB._T(title);
        _BtnAllTxt.key_name = all;
        (_places[0].Material, _places[1].Material) = page == _AcceptGiftPage ? (Here, There) : (There, Here);
        _hostess.Number = hostess;
        _hostess.ComeIn();
    }

    /// <summary>Its list has come.</summary>
    void Ready() => _all.Enabled = true;

    /// <summary>
    /// May be called more than once, with overlapping delays. Whichever ends first shows the
    /// button, and a later one finds it active and leaves, so the fade doesn't start over.
    /// </summary>
    void ShowSkip(float delay) => After(delay, () =>
    {
        if (_ButtonSkip.Active)
            return;
        (_ButtonSkip.Active, _ButtonSkip.Opacity) = (true, 0);
        // Opacity was set to 0 together with Active, so the button doesn't flash up at full
        // strength before the fade.
        _ButtonSkip.FadeTo(1, 0.3f);
    });

    /// <summary>The lobby's evening, darker, with a warm light behind the hostess.</summary>
    sealed class EveningLight : Material
    {
        public override void Paint(SKCanvas canvas, SKRect box)
        {
            // The fourth number is alpha: 77 of 255 darkens the scenery by about 30 percent, and
            // 12 of 255 keeps the rays near 5 percent.
            using var paint = new SKPaint { IsAntialias = true, Color = new(0x0c, 0x05, 0x20, 77) };
            canvas.DrawRect(box, paint);
            paint.Color = new(0xff, 0xe9, 0xa8, 12);
            // The rays start 340 left of the middle and the spot lies 370 left of it, close to the
            // hostess, whose node is placed at -390.
            var middle = new SKPoint(box.MidX - 340, box.MidY - 30);
            WareGround.Rays(canvas, paint, middle, 26, 0.11f, box.Width);
            WareGround.Spot(canvas, paint, new(box.MidX - 370, box.MidY + 20), 480, 460, new(0xff, 0x9a, 0x5a), 0.6f);
        }
    }
}
