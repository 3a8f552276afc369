using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A seat at a dice board. The own player's is wide and lies in the foot of the screen.</summary>
public sealed class UIGamePlayerChildHilo(bool own = false) : SeatWidget
{
    static readonly Surface Chips = new() { Body = new SkiaSharp.SKColor(0, 0, 0, 115), Radius = -0.5f };

    protected override void AddHand()
    {
        if (!own)
            return;
        var plate = Node.Find("Plate")!;
        plate.Place = Place.Centre(142, 70, 126, FaceHeight);
        plate.Get<Panel>()!.Material = null;
        Widen(plate.Find("Name")!, Place.Inset(2, 0, 0, 40), 18);
        Widen(plate.Find("Chips")!, Place.Left(96, 34, 38, -16), 18);   // a win shakes them: away from the chip, not over it
        plate.Add(new Node("Pill", Place.Inset(-2, 33, 2, 1)) { new Panel(Chips), new Node("Chip", Place.Left(28, 28, 4)) { new Picture(Resources.Sprite("UI/chips/chip5")) } });
        plate.Find("Pill")!.ToBack();
        ChatBubblePos.Position = new(30, 92);
        Item.Position = new(40, 52);
        Item.Scale = new(0.7f);
        // There is room for the whole amount.
        SwitchChips();
    }

    static void Widen(Node node, Place place, float size)
    {
        node.Place = place;
        var label = node.Get<Label>()!;
        label.Style = label.Style with { Size = size, AlignX = AlignX.Left };
    }
}
