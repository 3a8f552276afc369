using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The four places beside an arena: two at the left, two at the right.</summary>
/// <param name="touched">The place that was pressed, from 0.</param>
public sealed class HilightSlotController(Action<int> touched) : Component
{
    static readonly Vector2[] Places = [new(-556, 148), new(-556, -12), new(556, 148), new(556, -12)];

    readonly UIHilightSlot[] _UIHilightSlots = [new(), new(), new(), new()];

    protected override void Attached()
    {
        for (var i = 0; i < _UIHilightSlots.Length; i++)
        {
            var place = i;
            var slot = new Node("Slot" + (i + 1), Place.Centre(132, 130, Places[i].X, Places[i].Y)) { _UIHilightSlots[i], new Button(() => touched(place)) };
            Node.Add(slot);
            // The upper one's bet lies over the lower one's ornament.
            slot.ToBack();
        }
        DisableAllHilightSlot();
    }

    public IReadOnlyList<UIHilightSlot> GetSlot() => _UIHilightSlots;

    public void DisableAllHilightSlot()
    {
        foreach (var slot in _UIHilightSlots)
            slot.Disable();
    }

    /// <summary>Shows who stands in the records now, by their places from 0.</summary>
    /// <param name="chips">The own player's: his record is as old as his place.</param>
    public void MakeUpdateUI(IReadOnlyList<GamePlayer.GameChickenPlayerData?> players, long chips)
    {
        for (var i = 0; i < _UIHilightSlots.Length; i++)
            if (players[i] is { } player)
                _UIHilightSlots[i].UpdateData(player);
            else
                _UIHilightSlots[i].Disable();
        UpdateChips(Game.Me.UserID, chips);
    }

    /// <summary>Who has just bet and stands here, too, has the same chips in both places.</summary>
    public void UpdateChips(int user_id, long chips)
    {
        if (PlaceOf(user_id) is >= 0 and var place)
            _UIHilightSlots[place].SetPlayerChip(chips);
    }

    /// <summary>The place of somebody, from 0; -1 for who has none.</summary>
    public int PlaceOf(int user_id) => user_id < 0 ? -1 : Array.FindIndex(_UIHilightSlots, slot => slot.GetID() == user_id);
}
