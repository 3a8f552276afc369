using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// What the player owns: gifts to wear in one list, everything else in another. Put it on a window, and its lists into nodes
/// of a place by <see cref="At"/>. It follows the server by itself.
/// </summary>
public sealed class UIInventory : Component, IInventoryView
{
    const int Most = 48;

    /// <summary>Room around the slots for the light of what is worn.</summary>
    const float Edge = 10;

    readonly Node _EquParent = Grid(), _InvParent = Grid();

    public UIInventory() => (Gifts, Items) = (ScrollList.Make(_EquParent, margin: 0), ScrollList.Make(_InvParent, margin: 0));

    public Node Gifts { get; }
    public Node Items { get; }

    /// <summary>For a list of six slots in a row and three rows in sight, the first one's corner so far from that of the window.</summary>
    public static Place At(float x, float y) => Place.TopLeft(746, 494, x - Edge, y - Edge);

    static Node Grid() => new("Slots") { new Rows { Columns = 6, Gap = 15, ColumnGap = 10.8f, Margin = (Edge, Edge, 0, Edge) } };

    protected override void Shown() => UserInventory();

    public void UserInventory()
    {
        _EquParent.RemoveChildrenNow();
        _InvParent.RemoveChildrenNow();
        var number = 0;
        foreach (var item in Game.Me.Inv)
            (ItemsDB.IsGift(item.ItemID) ? _EquParent : _InvParent).Add(UIItemSlot.Of($"inv{++number}", item));
        AddShop(_InvParent, Const.MODE_SHOP_ETC);
        AddShop(_EquParent, Const.MODE_SHOP_GIFT);
    }

    static void AddShop(Node grid, int page)
    {
        if (grid.Children.Count < Most)
            grid.Add(UIItemSlot.Shop(page));
        grid.Get<Rows>()!.Arrange();
    }
}
