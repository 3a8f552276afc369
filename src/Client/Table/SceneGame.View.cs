using Velmora.Engine;

namespace Velmora.Client;

// What the tables of all games show besides their own.
public abstract partial class SceneGame
{
    const float CurtainTime = 2.6f;

    static readonly Surface CurtainBody = new() { Body = Gradient.Down((0, "#f03a2476"), (0.5f, "#f02a1859"), (1, "#f01c1043")), Rim = Look.Gold, RimWidth = 3, Radius = 0, Hairline = 6, Shadow = 8 };

    /// <summary>A banner over the table tells that the quick tournament has begun, or that it is over.</summary>
    void ShowCurtain(bool tournament)
    {
        var text = tournament ? "เปิดการแข่งขันแล้ว" : "ปิดการแข่งขันแล้ว";
        var curtain = new Node("Curtain", new Place(new(0, 0.5f), new(1, 0.5f), new(0.5f), new(0, 20), new(20, 112)))
        {
            new Panel(CurtainBody),
            new Node("Cup", Place.Centre(84, 84, -250)) { new Picture(Resources.Icon("colour/cup")) },
            new Node("Text", Place.Centre(520, 90, 30)) { new Label(Look.Title with { Size = 46 }, LangDB._T(text)) },
        };
        curtain.Touchable = false;
        Node.Add(curtain);
        curtain.Scale = new(1, 0);
        curtain.ScaleTo(1, 0.35f).With(Eases.OutBack);
        curtain.ScaleTo(new System.Numerics.Vector2(1, 0), 0.25f).With(Eases.InQuad).After(CurtainTime - 0.25f);
        curtain.Remove(CurtainTime);
    }
}
