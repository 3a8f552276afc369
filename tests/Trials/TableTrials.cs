using System.Numerics;
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Trials;

/// <summary>A card table in full motion, the heaviest picture of the game.</summary>
public static class TableTrials
{
    public static readonly Trial[] All = [new("table/in motion", FullInMotion, 1.2f)];

    static readonly Vector2[] Ring =
    [
        new(235, 212), new(480, 125), new(480, -135), new(260, -215), new(0, -230), new(-260, -215), new(-480, -135), new(-480, 125), new(-235, 212),
    ];

    public static void FullInMotion()
    {
        ToolkitTrials.Ground();
        var table = Scene.Add(new Node("Table"));
        foreach (var layer in new[] { "far", "table" })
            table.Add(new Node(layer, Place.Centre(1600, 900)) { new Picture(Resources.Sprite($"../game_ninek/table/{layer}")) });
        for (var seat = 0; seat < 9; seat++)
        {
            var at = Ring[seat];
            var node = new Node("Seat", Place.Centre(140, 140, at.X, at.Y))
            {
                new Node("Face", Place.Centre(82, 82, 0, 16)) { new Picture(Resources.Sprite($"UI/Char/face{seat + 1:00}")) { Round = true } },
                new Node("Ring", Place.Centre(160, 160, 0, 16)) { new Picture(Resources.Sprite("UI/seat/normal")) },
                new Node("Plate", Place.Centre(132, 42, 0, -35))
                {
                    new Panel(Look.Plate),
                    new Node("Name", Place.Inset(6, 2, 6, 21)) { new Label(Look.SeatName, "น้ำหวาน") },
                    new Node("Chips", Place.Inset(6, 20, 6, 2)) { new Label(Look.SeatChips, $"{18_600 + seat * 731:n0}") },
                },
            };
            for (var card = 0; card < 3; card++)
            {
                var one = new Node("Card", Place.Centre(50, 70, 60 + card * 10, 20)) { new Picture(Resources.Sprite($"UI/cards/card{seat * 5 + card:00}")) };
                node.Add(one);
                one.RotateTo(20 - card * 20, 1).PingPong();
            }
            table.Add(node);
        }
        for (var i = 0; i < 300; i++)
        {
            var from = Ring[i % 9];
            var chip = new Node("Chip", Place.Centre(28, 28, from.X, from.Y)) { new Picture(Resources.Sprite($"UI/chips/chip{new[] { 1, 2, 5, 10, 20, 50 }[i % 6]}")) };
            table.Add(chip);
            chip.MoveTo(i * 7 % 160 - 80, i * 11 % 80 - 40, 0.8f).After(i % 40 * 0.03f).PingPong();
        }
    }
}
