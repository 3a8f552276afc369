/*
 * Builds the help window of a dice game, with one row for each tip of the running scene. The scene
 * gives the texts and die pictures, while the payouts come from the board, so the window shows the
 * same odds the board answers with. Both must exist when this is attached, as neither lookup
 * handles null.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The fields of a dice board, and what they pay.</summary>
public sealed class UIDiceHelp : Component
{
    /// <summary>A kind of field: its name, when it wins, dice with which it does, and by a field's number what such dice pay.</summary>
    public sealed record Tip(string Name, string What, int[] Dice, params (int Type, int[] Dice)[] Pays);

    const float Rows = 456, Gap = 6, Die = 34, SmallDie = 25;

    public static Node Template() => new("CanvasHelpDice")
    {
        new Node("Window", Place.Centre(700, 580, 0, -8))
        {
            new WindowFrame("ช่วยเหลือ", closes: true),
            new Node("OddsTab", Place.Top(230, 46, 0, 42)) { new Tab("อัตราจ่าย", new(), on: true) },
            new Node("Odds", Place.Inset(28, 100, 28, 24)) { new UIDiceHelp() },
        },
    };

    static DiceScene Table => Game.GetSceneGame<DiceScene>()!;

    protected override void Attached()
    {
        var tips = Table.Tips;
        for (var i = 0; i < tips.Count; i++)
        {
            // The rows share the height whatever their number, and the gap after the last one is
            // added beforehand. Eight tips give steps of 57.75 and rows of 51.75, ending exactly
            // at 456.
            var (tip, high) = (tips[i], (Rows + Gap) / tips.Count);
            var row = new Node("Row" + i, Place.TopBar(high - Gap, i * high))
            {
                new Panel(Look.Row),
                Dice(tip.Dice, Die),
                new Node("Kind", Place.Left(156, 40, 136)) { new Label(Look.Outlined(24, 4, Look.Amount) with { AlignX = AlignX.Left }), new DetectTextLang(tip.Name) },
                new Node("What", Place.Inset(296, 0, 90, 0)) { new Label(Look.Text(18, 600, Look.Quiet) with { AlignX = AlignX.Left }), new DetectTextLang(tip.What) },
            };
            Node.Add(row);
            AddPays(row, tip.Pays);
        }
    }

    /// <summary>Up to the right edge; where there are several, each with the dice that bring it.</summary>
    static void AddPays(Node row, (int Type, int[] Dice)[] pays)
    {
        var right = 14f;
        // Laid out from the right edge inwards, so the last payout is placed first and they read
        // in the tip's order from left to right.
        foreach (var (type, dice) in pays.Reverse())
        {
            var odds = new Label(Look.Text(pays.Length > 1 ? 18 : 22, 800, Look.Amount), $"1:{Scene.Find<UIGamePlayerParentHilo>()!.DiceTypeMapBonus(type, dice):0.#}");
            row.Add(new Node("Pays", Place.Right(odds.TextWidth + 2, 40, right)) { odds });
            right += odds.TextWidth + 7;
            // A single payout needs no dice beside it: the row's own example shows them already.
            if (pays.Length == 1)
                return;
            var faces = Dice(dice, SmallDie);
            // Dice anchors itself to the left, so its place is replaced here, keeping the width it
            // worked out.
            faces.Place = Place.Right(faces.Width, SmallDie, right);
            row.Add(faces);
            right += faces.Width + 16;
        }
    }

    static Node Dice(int[] faces, float size)
    {
        // There is no gap after the last die: three of size 34 take 3 * 37 - 3 = 108 and end at
        // 122, short of the name at 136.
        var dice = new Node("Dice", Place.Left(faces.Length * (size + 3) - 3, size, 14));
        for (var i = 0; i < faces.Length; i++)
            dice.Add(new Node("Die", Place.Left(size, size, i * (size + 3))) { new Picture(Table.FaceOf(faces[i])) });
        return dice;
    }
}
