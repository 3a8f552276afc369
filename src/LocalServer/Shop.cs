/*
 * Sells the rows of the shop and keeps the player's inventory in order. TellRows sends the rows by
 * tab and position, and Buy finds a row again by those two numbers, takes its price and passes the
 * goods to Grant. Grant either books chips or VIP points or changes an item, which Use can then
 * put on or take off. DropExpired clears away what has run out, and Paid books real money.
 */
namespace Velmora.LocalServer;

/// <summary>What the shop sells for chips and gold, and what becomes of an item.</summary>
static class Shop
{
    public static readonly Dictionary<string, Answer> Answers = new()
    {
        ["CS_USER_BUY_ITEM"] = Buy,
        ["CS_USER_USE_ITEM"] = Use,
    };

    /// <summary>
    /// The order must be that of Contents.Shop, because the client names a row only by its place. A
    /// missing name or rent is sent as an empty list.
    /// </summary>
    public static void TellRows(World world, Player player) => player.Send("SC_SHOP_DATA", ("ShopData", world.Contents.Shop.Select(tab => tab.Select(row => new Fields(
        ("ItemID", row.Item), ("Quantity", row.Quantity), ("Gold", row.Gold), ("Chip", row.Chip), ("Fake", 0),
        ("Lock", false), ("Recommend", row.Recommend), ("New", row.New), ("Limit", 0),
        ("Entry", row.Name == "" ? [] : new[] { new Fields(("Name", row.Name), ("Desc", row.Desc), ("Icon", row.Icon)) }),
        ("LvReq", Array.Empty<object>()), ("Rent", row.Rent == 0 ? Array.Empty<int>() : [row.Rent]))))));

    /// <summary>Chips and VIP points count at once, everything else goes into the inventory.</summary>
    public static void Grant(World world, Player player, int itemId, int quantity, int rentDays)
    {
        // A pack never becomes an item, and its rent days are not looked at: a pack of 1000 chips
        // with quantity 3 adds 3000.
        if (world.Contents.ChipPacks.TryGetValue(itemId, out var chips))
            player.AddChip(chips * quantity);
        else if (world.Contents.VipPacks.TryGetValue(itemId, out var points))
            Bonuses.AddVip(player, points * quantity);
        else
        {
            var item = player.Items.Find(item => item.ItemID == itemId);
            if (item == null)
                player.Items.Add(item = new Item { ItemID = itemId });
            item.Quantity += quantity;
            // Rent is added to what is left of it: 7 days on top of 3 make 10, while an expired or
            // new item gets 7 from now. Without rent days the end is cleared if nothing was held
            // before.
            if (rentDays > 0)
                item.Until = (item.Until > world.Now ? item.Until.Value : world.Now).AddDays(rentDays);
            else if (item.Quantity == quantity)
                item.Until = null;
            player.Send("SC_USER_UPDATE_INVENTORY", ("item", itemId), ("quantity", item.Quantity), ("seconds", item.SecondsLeft));
        }
    }

    public static void DropExpired(World world, Player player)
    {
        // Items go first, since the next line takes off whatever no longer has one. An item
        // without an end stays, as a comparison with null is false.
        player.Items.RemoveAll(item => item.Until < world.Now);
        player.Equipped.RemoveAll(worn => player.Items.TrueForAll(item => item.ItemID != worn));
    }

    /// <summary>The payment service saw that much money (in baht) come in from the player.</summary>
    public static void Paid(World world, Player player, long baht)
    {
        player.AccumulatePay += baht;
        player.Send("SC_USER_UPDATE_ACC_PAY", ("AccumulatePay", player.AccumulatePay));
        Bonuses.AddVip(player, (int)baht);
    }

    static void Buy(World world, Player player, Fields request)
    {
        // A tab or index out of range gives null, and the request stays unanswered, as for a row
        // without any price.
        var row = world.Contents.Shop.ElementAtOrDefault(request.Int("tab"))?.ElementAtOrDefault(request.Int("index"));
        if (row == null || row.Gold == 0 && row.Chip == 0)
            return;
        // Gold goes before chips: a row at 5 gold and 100 chips costs 5 gold, and its chip price
        // is not looked at.
        if (row.Gold > player.Gold || row.Gold == 0 && row.Chip > player.Chip)
        {
            player.Send("SC_DIALOG_CODE", ("code", row.Gold > 0 ? 1 : 2));
            return;
        }
        if (row.Gold > 0)
            player.AddGold(-row.Gold);
        else
            player.AddChip(-row.Chip);
        Grant(world, player, row.Item, row.Quantity, row.Rent);
    }

    /// <summary>Gifts (1000 to 2999) are worn, one at a time; using the worn one takes it off.</summary>
    static void Use(World world, Player player, Fields request)
    {
        var id = request.Int("item");
        var item = player.Items.Find(item => item.ItemID == id);
        if (item == null || item.Until < world.Now)
        {
            player.Send("SC_DIALOG_CODE", ("code", 0));
            return;
        }
        if (id is < 1000 or > 2999)
            return;
        // Must be asked before the loop empties Equipped, or a second use would put the gift on
        // again instead of taking it off.
        var worn = player.Equipped.Contains(id);
        // Runs over a copy, because removing from the list while it is enumerated would throw.
        foreach (var old in player.Equipped.ToList())
        {
            player.Equipped.Remove(old);
            player.Send("SC_USER_REMOVE_EQUIPMENT", ("item", old), ("slot", 0));
            player.Room?.ShowItem(player, old, isWorn: false);
        }
        if (worn)
            return;
        player.Equipped.Add(id);
        player.Send("SC_USER_UPDATE_EQUIPMENT", ("item", id), ("slot", 0));
        player.Room?.ShowItem(player, id, isWorn: true);
    }
}
