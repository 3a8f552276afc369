/*
 * Builds one card from back to front: panel, light, stage, figure, then the lines of text. The
 * caller supplies the figure and fills the text components, while the corner decides the panel's
 * colour, the figure's clothing and the way he faces. Place puts the card itself into the window,
 * so the two cards mirror each other.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A fighter on his small stage, and who he is; two of them stand in the window that compares them.</summary>
/// <param name="stage">The picture that he stands on.</param>
/// <param name="size">Of the figure.</param>
public sealed class FighterCard(bool blue, Figure figure, string stage, float size) : Component
{
    static readonly Gradient Blue = Gradient.Down((0, "#1d5fc0"), (1, "#0b2455")), Red = Gradient.Down((0, "#c03a32"), (1, "#4d0d18"));

    public Figure Figure { get; } = figure;
    public DetectTextLang Name { get; } = new();
    public DetectTextLang Surname { get; } = new();

    /// <summary>The golden line below him, and the plain one under it.</summary>
    public DetectTextLang Style { get; } = new();
    public DetectTextLang Home { get; } = new();
    public DetectTextLang Words { get; } = new();

    /// <summary>
    /// Cards are 306 wide and centred 301 from the middle, so their inner edges lie at 301 - 153 =
    /// 148 on each side, leaving 296 between them. This method hides the type of the same name
    /// inside the class, hence Engine.Place.
    /// </summary>
    public static Place Place(bool blue, float height = 390) => Engine.Place.Centre(306, height, blue ? -301 : 301, -8);

    protected override void Attached()
    {
        Figure.Wear("corner", blue ? "blue" : "red");
        Node.Add(new Panel(new Surface { Body = blue ? Blue : Red, Rim = Look.Gold, RimWidth = 2.4f, Radius = 22 }));
        Node.Add(new Node("Light", Engine.Place.Top(300, 250, 0, 24)) { new Picture(Resources.Sprite("UI/arena/light")) });
        Node.Add(new Node("Stage", Engine.Place.Bottom(260, 44, 0, 101)) { new Picture(Resources.Sprite(stage)) });
        // The negative horizontal scale turns the red fighter round to face the blue one. The
        // pivot lies a tenth up, 48 of 480, so another size grows him from there and not from his
        // middle.
        Node.Add(new Node("Figure", Engine.Place.Bottom(640, 480, blue ? 12 : -12, 125).WithPivot(0.5f, 0.1f)) { Scale = new(blue ? size : -size, size) }.Holding(Figure));
        Node.Add(new Node("Name", Engine.Place.TopBar(34, 8, 12)) { new Label(Look.Outlined(21)), Name });
        Node.Add(new Node("Surname", Engine.Place.TopBar(26, 36, 12)) { new Label(Look.Outlined(17, 3, Look.OnFelt)), Surname });
        Node.Add(new Node("Style", Engine.Place.BottomBar(30, 74, 12)) { new Label(Look.Outlined(20, 3, Look.Amount)), Style });
        Node.Add(new Node("Home", Engine.Place.BottomBar(26, 51, 12)) { new Label(Look.Text(16, 700)), Home });
        Node.Add(new Node("Words", Engine.Place.BottomBar(32, 14, 16)) { new Panel(ArenaLook.Pit), new Node("Text", Engine.Place.Inset(12, 0, 12, 0)) { new Label(Look.Text(15, 600, Look.OnFelt)), Words } });
    }
}
