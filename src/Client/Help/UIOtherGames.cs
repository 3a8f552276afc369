/*
 * Builds one button for each row of Apps when the window is created, then only moves the finished
 * nodes about at each showing. Created must have filled _apps before Shown places them. A touch
 * hands the package name to Qel.Native.Open and closes the window.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The maker's other games, each time in another order. A touch starts one, or shows it in the store.</summary>
public sealed class UIOtherGames : Component
{
    static readonly (string Package, string Name, string About, string Picture, Gradient Colour)[] Apps =
    [
        ("com.lorvanta.dummy", "ดัมมี่ริมคลอง", "เก็บไพ่ให้หมดมือ ก่อนเพื่อนทั้งวง", "UI/cards/card49", Look.Blue),
        ("com.lorvanta.checkers", "หมากฮอสลุงชัย", "เดินหมากประลองปัญญา กับคนทั้งประเทศ", "UI/chips/gift2", Look.Green),
        ("com.lorvanta.dice", "ลูกเต๋าผจญภัย", "ทอยเต๋า ตะลุยด่าน เก็บสมบัติ", "UI/dice/dice5", Look.Violet),
    ];

    /// <summary>
    /// Holds the nodes in their present order from top to bottom, which after the first showing
    /// need no longer match Apps.
    /// </summary>
    readonly Node[] _apps = new Node[Apps.Length];

    public static Node Template() => new("CanvasOtherGames") { new UIOtherGames() };

    protected override void Created()
    {
        var window = new Node("Window", Place.Centre(680, 590, 0, -14)) { new WindowFrame("เกมอื่นๆ", closes: true) };
        for (var i = 0; i < Apps.Length; i++)
        {
            var (package, name, about, picture, colour) = Apps[i];
            // The package is captured here, so each button keeps its own game however the nodes
            // are shuffled.
            var button = new GlossyButton(Look.Tile(colour), () => Choose(package));
            button.Face.Add(new Node("Rays", Place.Inset(4, 4, 4, 4)) { new Panel(Rays.Left) });
            button.Face.Add(new Node("Picture", Place.Left(110, 110, 26)) { new Picture(Resources.Sprite(picture)) });
            button.Face.Add(new Node("Name", Place.TopLeft(430, 48, 158, 28)) { new Label(Look.Outlined(30, 5) with { AlignX = AlignX.Left }), new DetectTextLang(name) });
            button.Face.Add(new Node("About", Place.TopLeft(430, 36, 158, 80)) { new Label(Look.Outlined(19, 3, Look.Quiet) with { AlignX = AlignX.Left }), new DetectTextLang(about) });
            // No height is given yet; Shown sets Y.
            window.Add(_apps[i] = new Node(package, Place.Centre(616, 148)) { button });
        }
        Node.Add(window);
    }

    protected override void Shown()
    {
        Random.Shared.Shuffle(_apps);
        // A step of 164 is the height of 148 and a gap of 16: the three nodes land at 140, -24 and
        // -188.
        for (var i = 0; i < _apps.Length; i++)
            _apps[i].Y = 140 - 164 * i;
    }

    void Choose(string package)
    {
        SoundManager.Click();
        Qel.Native.Open(package);
        Popups.Here?.Close(Node);
    }
}
