/*
 * Shows what is known of the two boxers, as a window that compares them and as a board for one of
 * them. Both build their rows from one table of names and fetch the text for a row by its index,
 * so a row's place in the table decides its value. The window reads the field's data itself and
 * listens for changes only while it is shown; the board waits to be handed a record.
 */
using System.Globalization;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>What a boxer has behind him, in the order in which it is told.</summary>
static class BoxerFacts
{
    /// <summary>
    /// The index is the key to BoxerFacts.Of, so a new or moved entry needs its case there too; an
    /// index past 3 falls through to the height.
    /// </summary>
    public static readonly (string Name, string Unit)[] All = [("ชนะ", ""), ("แพ้", ""), ("น็อก", ""), ("น้ำหนัก", "กก."), ("ส่วนสูง", "ซม.")];

    /// <summary>Nothing for somebody who is not known yet.</summary>
    public static string Of(BoxerPropoties? who, int fact) => who is null ? "" : fact switch
    {
        0 => who.win.ToString(),
        1 => who.lose.ToString(),
        2 => who.knock.ToString(),
        3 => (who.weight / 1000f).ToString("F2", CultureInfo.InvariantCulture),
        _ => who.height.ToString(),
    };
}

/// <summary>The two boxers compared. Each fight begins with this window.</summary>
public sealed class UIBoxerStatus : Component
{
    /// <summary>
    /// Five rows of 62 stand at 137, 63, -11, -85 and -159, which leaves 12 between them.
    /// </summary>
    const float Step = 74;

    static readonly Surface Row = new() { Body = new SKColor(0x0c, 0x05, 0x20, 107), Radius = 18 };
    static readonly SKColor BlueValue = new(0x8f, 0xd2, 0xff), RedValue = new(0xff, 0x9c, 0x8e);

    readonly FighterCard blueBoxer = Card(blue: true), redBoxer = Card(blue: false);
    /// <summary>
    /// One pair per fact, in the table's order. Blue's value keeps to the left edge of the row and
    /// red's to the right, so the name fits between them.
    /// </summary>
    readonly (Label Blue, Label Red)[] _values = [.. BoxerFacts.All.Select(static _ => (Value(BlueValue, AlignX.Left), Value(RedValue, AlignX.Right)))];

    static FighterCard Card(bool blue) => new(blue, Motions.Boxers.Figure(), "UI/arena/stage_mat", 0.6f);
    static Label Value(SKColor colour, AlignX side) => new(Look.Outlined(27, 3, colour) with { AlignX = side });

    public static Node Template() => new("CanvasBoxerStatus")
    {
        new Node("Window", Place.Centre(960, 480, 0, 20)) { new WindowFrame("เปรียบมวย", closes: true, titleWidth: 240), new Node("Card") { new UIBoxerStatus() } },
    };

    protected override void Attached()
    {
        Node.Add(new Node("Blue", FighterCard.Place(blue: true, 400)) { blueBoxer });
        Node.Add(new Node("Red", FighterCard.Place(blue: false, 400)) { redBoxer });
        for (var i = 0; i < _values.Length; i++)
        {
            // A fact without a unit has its name in the middle of the row; with one, the name
            // moves by 8 to make room.
            var (name, unit) = BoxerFacts.All[i];
            Node.Add(new Node($"row{i + 1}", Place.Centre(260, 62, 0, 137 - Step * i))
            {
                new Panel(Row),
                new Node("Blue", Place.Inset(16, 0, 16, 0)) { _values[i].Blue },
                new Node("Red", Place.Inset(16, 0, 16, 0)) { _values[i].Red },
                new Node("Name", Place.Centre(100, 28, 0, unit == "" ? 0 : 8)) { new Label(Look.Text(18, 700, Look.OnFelt)), new DetectTextLang(name) },
                new Node("Unit", Place.Centre(100, 20, 0, -14)) { new Label(Look.Text(13.5f, 600, Look.Quiet)), new DetectTextLang(unit) },
            });
        }
    }

    /// <summary>
    /// Refreshes once after subscribing, because changes told while the window was hidden have not
    /// reached it.
    /// </summary>
    protected override void Shown()
    {
        BoxingEvent.UpdateBoxerPropertiesBoxingEvent += UpdateObject;
        UpdateObject();
    }

    /// <summary>
    /// The event is static and would go on holding and calling a hidden window if it stayed
    /// subscribed.
    /// </summary>
    protected override void Hidden() => BoxingEvent.UpdateBoxerPropertiesBoxingEvent -= UpdateObject;

    void UpdateObject()
    {
        var (blue, red) = (BoxingGameController.Field.blueBoxer, BoxingGameController.Field.redBoxer);
        Tell(blueBoxer, blue);
        Tell(redBoxer, red);
        for (var i = 0; i < _values.Length; i++)
            (_values[i].Blue.Text, _values[i].Red.Text) = (BoxerFacts.Of(blue.propoties, i), BoxerFacts.Of(red.propoties, i));
    }

    /// <summary>
    /// The server may not have told the data yet, so each missing part becomes empty text, which
    /// also clears what the card said of an earlier boxer.
    /// </summary>
    static void Tell(FighterCard card, Boxer boxer)
    {
        card.Name.Setarg("{0}{1}", boxer.data?.prefix ?? "", boxer.data?.firstName ?? "");
        card.Surname.Setarg("{0}", boxer.data?.lastName ?? "");
        card.Style.Setarg("{0}", boxer.data?.manner ?? "");
        card.Home.Setarg("{0}", boxer.data?.campName ?? "");
        card.Words.Setarg("{0}", boxer.data?.word ?? "");
        BoxerLooks.Dress(card.Figure, boxer.id);
        // A mirrored figure, known by its negative scale, starts the idle at 0.6 instead of 0, so
        // the two don't move in step.
        card.Figure.Play(Motions.Boxers.Timelines["idle"], from: card.Figure.Node.Scale.X < 0 ? 0.6f : 0);
    }
}

/// <summary>A boxer's record on a board beside him, between the rounds.</summary>
public sealed class BoxerStatusObject(bool blue) : Component
{
    /// <summary>
    /// Rows of 40 begin at 13, 58.5, 104, 149.5 and 195, so the last ends at 235 of the board's
    /// 250.
    /// </summary>
    const float Step = 45.5f;

    static readonly Surface Row = new() { Body = new SKColor(0x05, 0x02, 0x0f, 107), Radius = 13 };

    readonly Label[] _values = [.. BoxerFacts.All.Select(static _ => new Label(Look.Outlined(23, 3) with { AlignX = AlignX.Right }))];

    /// <summary>
    /// The same distance from the middle for both, with blue on the negative side.
    /// </summary>
    public static Place Place(bool blue) => Engine.Place.Centre(196, 250, blue ? -352 : 352, 57);

    protected override void Attached()
    {
        Node.Add(new Panel(new Surface
        {
            Body = blue ? Gradient.Down((0, "#2b467a"), (1, "#081938")) : Gradient.Down((0, "#772c34"), (1, "#37090d")), Rim = Look.Gold, RimWidth = 3.5f, Radius = 22, Shadow = 5,
        }));
        for (var i = 0; i < _values.Length; i++)
            Node.Add(new Node($"row{i + 1}", Engine.Place.TopBar(40, 13 + Step * i, 12))
            {
                new Panel(Row),
                new Node("Name", Engine.Place.Inset(14, 0, 14, 0)) { new Label(Look.Text(17, 700, Look.OnFelt) with { AlignX = AlignX.Left }), new DetectTextLang(BoxerFacts.All[i].Name) },
                new Node("Value", Engine.Place.Inset(14, 0, 14, 0)) { _values[i] },
            });
    }

    /// <summary>
    /// Null empties all the values, since BoxerFacts.Of answers it with empty text.
    /// </summary>
    public void Show(BoxerPropoties? who)
    {
        for (var i = 0; i < _values.Length; i++)
            _values[i].Text = BoxerFacts.Of(who, i);
    }
}
