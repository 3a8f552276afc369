/*
 * Fills two fighter cards and the rows of values between them from a ChickenArenaData. The
 * constructor chooses the form: Attached puts only the rows into the small one, and both cards
 * with their figures into the large one. SetupNormal writes names, looks and main values,
 * SetupAddOn the bonuses, and both can be called again for a new pair. Breed lends the cards' own
 * labels to a separate plate.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The two cocks compared: their five values, and in the large window how they look and fight.</summary>
public sealed class ChickenPropertiesObject : Component
{
    const float Size = 0.64f;

    /// <summary>
    /// The order must match that of the arrays from Main and AddOn, which carry no names.
    /// </summary>
    static readonly string[] Values = ["พลัง", "ความอึด", "ไหวพริบ", "ชั้นเชิง", "ใจสู้"];

    readonly FighterCard BlueChicken = Card(blue: true), RedChicken = Card(blue: false);
    readonly VersusRows _rows;
    readonly bool _small;

    public ChickenPropertiesObject(bool small = false)
    {
        _small = small;
        _rows = small ? new(Values, 50, 20, 16) : new(Values, 74, 29, 19);
    }

    /// <summary>
    /// Static because the field initialisers call it; each card gets a figure of its own.
    /// </summary>
    static FighterCard Card(bool blue) => new(blue, Motions.Cocks.Figure(), "UI/arena/stage_sand", Size);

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
        Node.Add(new Node("Blue", FighterCard.Place(blue: true)) { BlueChicken });
        Node.Add(new Node("Red", FighterCard.Place(blue: false)) { RedChicken });
        Node.Add(new Node("Rows", Place.Centre(248, 376, 0, -25)) { _rows });
    }

    /// <summary>The plate under a cock between the rounds: breed and way of fighting.</summary>
    public Node Breed(Side side)
    {
        // Every side other than Blue gives the red card. The labels are the card's own, so a later
        // SetupNormal changes the plate too.
        var who = side == Side.Blue ? BlueChicken : RedChicken;
        return new("Breed")
        {
            new Panel(new Surface { Body = side == Side.Blue ? new SkiaSharp.SKColor(0x14, 0x3a, 0x78) : new SkiaSharp.SKColor(0x7d, 0x16, 0x20), Rim = Look.Gold, RimWidth = 2, Radius = 16, Shadow = 5 }),
            new Node("Type", Place.TopBar(26, 1, 8)) { new Label(Look.Text(16, 800, Look.OnFelt)), who.Style },
            new Node("Tactic", Place.BottomBar(22, 3, 8)) { new Label(Look.Text(13.5f, 600)), who.Home },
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

    /// <summary>
    /// Missing names become empty texts, so nothing of an earlier pair stays. Style shows the breed
    /// and Home the tactic.
    /// </summary>
    void Tell(FighterCard who, ChickenDescription? names, ChickenComponent looks, string words)
    {
        // The server's words are looked up, but never read as a format.
        who.Name.Setarg("{0}{1}{2}", names?.Prefix ?? "", names?.FirstName ?? "", names?.LastName ?? "");
        who.Home.Setarg("{0}", names?.Tactic ?? "");
        who.Style.Setarg("{0}", looks.TypeName);
        who.Words.Setarg("{0}", words);
        if (_small)
            return;
        ChickenComponentList.GetInstance().Dress(who.Figure, looks);
        // Dress sets the scale afresh each time, so Size must follow it and doesn't pile up: a
        // looks.Scale of 1100 gives 1.1, then 0.704.
        who.Figure.Node.Scale *= Size;
        // Red starts further into the same timeline, so the two don't move in step.
        who.Figure.Play(Motions.Cocks.Timelines["ready"], from: who == RedChicken ? 0.6f : 0);
    }

    /// <summary>
    /// Unknown properties give an empty array, not five zeros.
    /// </summary>
    static int[] Main(ChickenProperties? of) => of is null ? [] : [of.MainMight, of.MainVigor, of.MainWit, of.MainSkill, of.MainSpirit];
    static int[] AddOn(ChickenProperties? of) => of is null ? [] : [of.AddOnMight, of.AddOnVigor, of.AddOnWit, of.AddOnSkill, of.AddOnSpirit];
}
