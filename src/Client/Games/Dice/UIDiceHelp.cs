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

    protected override void Attached()
    {
        if (Game.GetSceneGame<DiceScene>() is not { } scene || Scene.Find<UIGamePlayerParentHilo>() is not { } board)
            return;
        var high = (Rows + Gap) / scene.Tips.Count;
        for (var i = 0; i < scene.Tips.Count; i++)
        {
            var tip = scene.Tips[i];
            var row = new Node("Row" + i, Place.TopBar(high - Gap, i * high))
            {
                new Panel(Look.Row),
                Dice(scene, tip.Dice, Die),
                new Node("Kind", Place.Left(156, 40, 136)) { new Label(Look.Outlined(24, 4, Look.Amount) with { AlignX = AlignX.Left }), new DetectTextLang(tip.Name) },
                new Node("What", Place.Inset(296, 0, 90, 0)) { new Label(Look.Text(18, 600, Look.Quiet) with { AlignX = AlignX.Left }), new DetectTextLang(tip.What) },
            };
            Node.Add(row);
            AddPays(scene, board, row, tip.Pays);
        }
    }

    /// <summary>Up to the right edge; where there are several, each with the dice that bring it.</summary>
    static void AddPays(DiceScene scene, UIGamePlayerParentHilo board, Node row, (int Type, int[] Dice)[] pays)
    {
        var right = 14f;
        foreach (var (type, dice) in pays.Reverse())
        {
            var odds = new Label(Look.Text(pays.Length > 1 ? 18 : 22, 800, Look.Amount), $"1:{board.DiceTypeMapBonus(type, dice):0.#}");
            row.Add(new Node("Pays", Place.Right(odds.TextWidth + 2, 40, right)) { odds });
            right += odds.TextWidth + 7;
            if (pays.Length == 1)
                return;
            var faces = Dice(scene, dice, SmallDie);
            faces.Place = Place.Right(faces.Width, SmallDie, right);
            row.Add(faces);
            right += faces.Width + 16;
        }
    }

    static Node Dice(DiceScene scene, int[] faces, float size)
    {
        var dice = new Node("Dice", Place.Left(faces.Length * (size + 3) - 3, size, 14));
        for (var i = 0; i < faces.Length; i++)
            dice.Add(new Node("Die", Place.Left(size, size, i * (size + 3))) { new Picture(scene.FaceOf(faces[i])) });
        return dice;
    }
}
