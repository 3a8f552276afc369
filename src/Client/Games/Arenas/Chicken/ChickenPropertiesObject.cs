using Velmora.Engine;
using Side = Velmora.Client.ChickenGameData.Type;

namespace Velmora.Client;

/// <summary>The two cocks compared: their five values, and in the large window how they look and fight.</summary>
public sealed class ChickenPropertiesObject : Component
{
    static readonly string[] Values = ["พลัง", "ความอึด", "ไหวพริบ", "ชั้นเชิง", "ใจสู้"];

    /// <summary>What is told of one of them.</summary>
    sealed class ChickenPropertyObject
    {
        public readonly DetectTextLang Name = new(), Tactic = new(), TypeName = new(), Attribute = new();
        public readonly Figure ChickenObject = Motions.Cocks.Figure();
    }

    readonly ChickenPropertyObject BlueChicken = new(), RedChicken = new();
    readonly VersusRows _rows;
    readonly bool _small;

    public ChickenPropertiesObject(bool small = false)
    {
        _small = small;
        _rows = small ? new(Values, 50, 20, 16) : new(Values, 74, 29, 19);
        BlueChicken.ChickenObject.Wear("corner", "blue");
        RedChicken.ChickenObject.Wear("corner", "red");
    }

    /// <summary>The window that the button in the arena's head opens.</summary>
    public static Node Template()
    {
        var card = new ChickenPropertiesObject();
        return new Node("CanvasChickenCompare")
        {
            new Node("Window", Place.Centre(960, 470, 0, 13)) { new WindowFrame("เปรียบไก่", closes: true), new Node("Card") { card } },
        };
    }

    protected override void Attached()
    {
        if (_small)
        {
            Node.Add(new Panel(ArenaLook.Board));
            Node.Add(new Node("Rows", Place.Inset(14, 16, 14, 6)) { _rows });
            return;
        }
        Node.Add(Corner("Blue", Side.Blue, BlueChicken));
        Node.Add(Corner("Red", Side.Red, RedChicken));
        Node.Add(new Node("Rows", Place.Centre(248, 376, 0, -25)) { _rows });
    }

    Node Corner(string name, Side side, ChickenPropertyObject who)
    {
        var blue = side == Side.Blue;
        var body = blue ? Gradient.Down((0, "#1d5fc0"), (1, "#0b2455")) : Gradient.Down((0, "#c03a32"), (1, "#4d0d18"));
        return new(name, Place.Centre(306, 390, blue ? -301 : 301, -8))
        {
            new Panel(new Surface { Body = body, Rim = Look.Gold, RimWidth = 2.4f, Radius = 22 }),
            new Node("Light", Place.Top(300, 250, 0, 24)) { new Picture(Resources.Sprite("UI/arena/light")) },
            new Node("Stage", Place.Centre(260, 44, 0, -72)) { new Picture(Resources.Sprite("UI/arena/stage_sand")) },
            new Node("Cock", Place.Centre(640, 480, blue ? 4 : -4, -70).WithPivot(0.5f, 0.1f)) { Scale = new(blue ? 1 : -1, 1) }.Holding(who.ChickenObject),
            new Node("Name", Place.TopBar(34, 8, 12)) { new Label(Look.Outlined(21)), who.Name },
            new Node("Type", Place.TopBar(30, 286, 12)) { new Label(Look.Outlined(20, 3, Look.Amount)), who.TypeName },
            new Node("Tactic", Place.TopBar(26, 313, 12)) { new Label(Look.Text(16, 700)), who.Tactic },
            new Node("Words", Place.TopBar(32, 344, 16)) { new Panel(ArenaLook.Pit), new Node("Text", Place.Inset(12, 0, 12, 0)) { new Label(Look.Text(15, 600, Look.OnFelt)), who.Attribute } },
        };
    }

    /// <summary>The plate under a cock between the rounds: breed and way of fighting.</summary>
    public Node Breed(Side side)
    {
        var who = side == Side.Blue ? BlueChicken : RedChicken;
        return new("Breed")
        {
            new Panel(new Surface { Body = side == Side.Blue ? new SkiaSharp.SKColor(0x14, 0x3a, 0x78) : new SkiaSharp.SKColor(0x7d, 0x16, 0x20), Rim = Look.Gold, RimWidth = 2, Radius = 16, Shadow = 5 }),
            new Node("Type", Place.TopBar(26, 1, 8)) { new Label(Look.Text(16, 800, Look.OnFelt)), who.TypeName },
            new Node("Tactic", Place.BottomBar(22, 3, 8)) { new Label(Look.Text(13.5f, 600)), who.Tactic },
        };
    }

    // ---- what is known

    public void SetupNormal(ChickenArenaData data)
    {
        Tell(RedChicken, data.RedChickenDescription, data.RedChickenComponent, data.RedChickenWords);
        Tell(BlueChicken, data.BlueChickenDescription, data.BlueChickenComponent, data.BlueChickenWords);
        _rows.Show(Main(data.BlueChickenProperties), Main(data.RedChickenProperties));
    }

    /// <summary>The bonuses, green behind the values.</summary>
    public void SetupAddOn(ChickenArenaData data) => _rows.ShowBonus(AddOn(data.BlueChickenProperties), AddOn(data.RedChickenProperties));

    void Tell(ChickenPropertyObject who, ChickenDescription? names, ChickenComponent looks, string words)
    {
        // The server's words are looked up, but never read as a format.
        who.Name.Setarg("{0}{1}{2}", names?.Prefix ?? "", names?.FirstName ?? "", names?.LastName ?? "");
        who.Tactic.Setarg("{0}", names?.Tactic ?? "");
        who.TypeName.Setarg("{0}", looks.TypeName);
        who.Attribute.Setarg("{0}", words);
        if (_small)
            return;
        ChickenComponentList.GetInstance().Dress(who.ChickenObject, looks);
        who.ChickenObject.Node.Scale *= 0.64f;
        who.ChickenObject.Play(Motions.Cocks.Timelines["ready"], from: who == RedChicken ? 0.6f : 0);
    }

    static int[] Main(ChickenProperties? of) => of is null ? [] : [of.MainMight, of.MainVigor, of.MainWit, of.MainSkill, of.MainSpirit];
    static int[] AddOn(ChickenProperties? of) => of is null ? [] : [of.AddOnMight, of.AddOnVigor, of.AddOnWit, of.AddOnSkill, of.AddOnSpirit];
}
