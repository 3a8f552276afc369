/*
 * Lists the dice scene's rolls in a scrolling window and draws their sums as discs. Template
 * builds the window around one UIHistory, whose SetData makes the rows anew from Model.Rolls
 * whenever it is shown. Each row is a UIDiceHistory that draws itself when attached. DiceSums
 * works apart from the window and needs only a sum.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The window with the last rolls, the newest first.</summary>
public sealed class UIHistory : Component
{
    public const float RowHeight = 44, Width = 242;

    readonly Node _Content = new("Content");
    readonly Node _empty = EmptyList.Make("history", "ยังไม่มีผลการออกลูกเต๋า");

    public static Node Template()
    {
        // Made before the tree, because its own _Content and _empty nodes are placed in it.
        var history = new UIHistory();
        return new Node("CanvasHistory")
        {
            new Node("Window", Place.Centre(360, 570, 0, -10))
            {
                new WindowFrame("ผลย้อนหลัง", titleWidth: 170, closes: true),
                new Node("List", Place.Inset(40, 48, 20, 24)) { ScrollList.Make(history._Content, 2) },
                history._empty,
                history,
            },
        };
    }

    protected override void Shown() => SetData();

    public void SetData()
    {
        // Old rows must go first, or every refresh would add the list again below itself.
        _Content.RemoveChildrenNow();
        var scene = Game.GetSceneGame<DiceScene>()!;
        var rolls = scene.Model!.Rolls;
        // Row i starts at i * 44 + 2 and is 40 high, which leaves gaps of 4: three rows lie at 2,
        // 46 and 90 in a height of 136.
        _Content.Height = rolls.Count * RowHeight + 4;
        _empty.Active = rolls.Count == 0;
        for (var i = 0; i < rolls.Count; i++)
            _Content.Add(new Node("dice_history", Place.TopBar(RowHeight - 4, i * RowHeight + 2)) { new UIDiceHistory(scene, rolls[i], i == 0) });
    }
}

/// <summary>A line of it: three dice and what they were.</summary>
public sealed class UIDiceHistory(DiceScene scene, int[] dice, bool newest) : Component
{
    static readonly Surface Newest = Look.Row.With(rim: Look.Gold);

    protected override void Attached()
    {
        Node.Add(new Panel(newest ? Newest : Look.Row));
        var verdict = scene.VerdictOf(dice);
        // Offsets are centred for three dice: -38, 0 and 38. With a verdict they move 56 to the
        // left, to -94, -56 and -18, to make room for its name.
        for (var i = 0; i < dice.Length; i++)
            Node.Add(new Node("Tao" + i, Place.Centre(31, 31, 38 * (i - 1) - (verdict is null ? 0 : 56))) { new Picture(scene.FaceOf(dice[i])) });
        if (verdict is { Name: var name, Colour: var colour })
            Node.Add(new Node("Point", Place.Inset(126, 0, 10, 0)) { new Label(Look.Text(17, 800, colour), name) });
    }
}

/// <summary>The sum of a roll on a small disc; what fell last has a gold ring.</summary>
public static class DiceSums
{
    static readonly SKColor OnEleven = new(0x5a, 0x2a, 0x05);

    public static Node Make(int sum, bool newest)
    {
        // Up to 10 is low, 11 has its own picture, from 12 on is high. The newest disc is 2 larger
        // and gets the ring on top.
        var disc = new Node("Sum", Place.Centre(newest ? 32 : 30, newest ? 32 : 30))
        {
            new Picture(Resources.Sprite($"UI/dice/{(sum < 11 ? "low" : sum == 11 ? "eleven" : "high")}")), new Label(Look.Text(15, 800, sum == 11 ? OnEleven : SKColors.White), sum.ToString()),
        };
        if (newest)
            disc.Add(new Panel(new Surface { Body = SKColors.Transparent, Rim = Look.Amount, RimWidth = 2.6f, Radius = -0.5f }));
        return disc;
    }
}
