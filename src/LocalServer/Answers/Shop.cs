namespace Velmora.LocalServer;

/// <summary>What the shop sells for chips and gold, and what becomes of an item.</summary>
static class Shop
{
    /// <summary>Where gifts are worn, as the client's catalogue numbers it.</summary>
    public const int LuckySlot = 1;

    const int VipPerBaht = 50;
    const double TimerStep = 0.05;

    /// <summary>The bags with a surprise.</summary>
    const int FirstBag = 9011, LastBag = 9015, SurpriseDays = 7;

    public static readonly Dictionary<string, Answer> Answers = new()
    {
        ["CS_USER_BUY_ITEM"] = Buy,
        ["CS_USER_USE_ITEM"] = Use,
    };

    public static void TellRows(World world, Player player) => player.Send("SC_SHOP_DATA", ("ShopData", world.Contents.Shop.Select(tab => tab.Select(row => new Fields(
        ("ItemID", row.Item), ("Quantity", row.Quantity), ("Gold", row.Gold), ("Chip", row.Chip), ("Fake", 0),
        ("Lock", false), ("Recommend", row.Recommend), ("New", row.New), ("Limit", 0),
        ("Entry", row.Name == "" ? [] : new[] { new Fields(("Name", row.Name), ("Desc", row.Desc), ("Icon", row.Icon)) }),
        ("LvReq", Array.Empty<object>()), ("Rent", row.Rent == 0 ? Array.Empty<int>() : [row.Rent]))))));

    /// <summary>Chips and VIP points count at once, bags are opened, everything else goes into the inventory.</summary>
    public static void Grant(World world, Player player, int itemId, int quantity, int rentDays)
    {
        if (world.Contents.ChipPacks.TryGetValue(itemId, out var chips))
            player.AddChip(chips * quantity);
        else if (world.Contents.VipPacks.TryGetValue(itemId, out var points))
            Bonuses.AddVip(player, points * quantity);
        else if (itemId is >= FirstBag and <= LastBag)
            for (; quantity > 0; quantity--)
                Surprise(world, player);
        else
        {
            var item = player.Items.Find(item => item.ItemID == itemId);
            if (item?.Until != null && rentDays == 0)
            {
                // The client takes what was rented for rented, until it has left the bag.
                player.Items.Remove(item);
                player.Send("SC_USER_UPDATE_INVENTORY", ("item", itemId), ("quantity", 0), ("seconds", 0));
                item = null;
            }
            // Today comes on top: who rents something for seven days does not want to read "6 days" a moment later.
            var until = World.Midnight(world.Today.AddDays(1));
            if (item == null)
                player.Items.Add(item = new Item { ItemID = itemId, Until = rentDays > 0 ? until : null });
            item.Quantity += quantity;
            // What is owned for good stays so.
            if (item.Until != null)
                item.Until = (item.Until > until ? item.Until.Value : until).AddDays(rentDays);
            player.Send("SC_USER_UPDATE_INVENTORY", ("item", itemId), ("quantity", item.Quantity), ("seconds", item.SecondsLeft(world)));
        }
    }

    /// <summary>Some gift, to be used for a while.</summary>
    public static void Surprise(World world, Player player)
    {
        var (gift, name) = world.Contents.Surprises.ElementAt(world.Random.Next(world.Contents.Surprises.Count));
        Grant(world, player, gift, 1, SurpriseDays);
        player.Send("SC_ANNOUNCE", ("message", $"เปิดถุงสุ่มแล้วได้ {name} ไว้ใช้ {SurpriseDays} วันค่ะ"), ("channel", 0));
    }

    /// <summary>At the sign-in. Until then what has run out stays in the bag, where it is seen.</summary>
    public static void DropExpired(World world, Player player)
    {
        player.Items.RemoveAll(item => item.Until <= world.Now);
        player.Equipped.RemoveAll(worn => player.Items.TrueForAll(item => item.ItemID != worn));
        foreach (var worn in player.Equipped.ToList())
            WatchRent(world, player, worn);
    }

    /// <summary>Something rented is taken off when it ends, unless it was rented for longer meanwhile. Timers may come a little early.</summary>
    static void WatchRent(World world, Player player, int id)
    {
        if (!player.Equipped.Contains(id) || player.Items.Find(item => item.ItemID == id)?.Until is not { } until)
            return;
        if (until <= world.Now)
            TakeOff(player, id);
        else
            world.Clock.After((until - world.Now).TotalSeconds + TimerStep, () => WatchRent(world, player, id));
    }

    static void TakeOff(Player player, int id)
    {
        player.Equipped.Remove(id);
        player.Send("SC_USER_REMOVE_EQUIPMENT", ("item", id), ("slot", LuckySlot));
        player.Room?.ShowItem(player, id, isWorn: false);
    }

    /// <summary>The payment service saw that much money (in baht) come in from the player.</summary>
    public static void Paid(World world, Player player, long baht)
    {
        Days.Begin(world, player);
        player.AccumulatePay += baht;
        player.Send("SC_USER_UPDATE_ACC_PAY", ("AccumulatePay", player.AccumulatePay));
        player.Bonuses.HasPaid |= baht > 0;
        Bonuses.AddVip(player, (int)baht * VipPerBaht);
        // The free spins are counted anew by this message only.
        Wheel.Tell(world, player);
    }

    static void Buy(World world, Player player, Fields request)
    {
        var row = world.Contents.Shop.ElementAtOrDefault(request.Int("tab"))?.ElementAtOrDefault(request.Int("index"));
        if (row == null || row.Gold == 0 && row.Chip == 0)
            return;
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
        player.Send("SC_ANNOUNCE", ("message", player.Items.Exists(item => item.ItemID == row.Item) ? "ซื้อสำเร็จแล้วค่ะ ดูได้ในกระเป๋านะคะ" : "ซื้อสำเร็จแล้วค่ะ"), ("channel", 0));
    }

    /// <summary>Gifts (1000 to 2999) are worn, one at a time; using the worn one takes it off.</summary>
    static void Use(World world, Player player, Fields request)
    {
        var id = request.Int("item");
        var isGift = id is >= 1000 and <= 2999;
        var item = player.Items.Find(item => item.ItemID == id);
        if (item == null || item.Until <= world.Now)
        {
            if (isGift)
                player.Send("SC_DIALOG", ("message", "ของชิ้นนี้หมดอายุแล้วค่ะ"));
            else
                player.Send("SC_DIALOG_CODE", ("code", 0));
            return;
        }
        if (!isGift)
            return;
        var worn = player.Equipped.Contains(id);
        foreach (var old in player.Equipped.ToList())
            TakeOff(player, old);
        if (worn)
            return;
        player.Equipped.Add(id);
        player.Send("SC_USER_UPDATE_EQUIPMENT", ("item", id), ("slot", LuckySlot));
        player.Room?.ShowItem(player, id, isWorn: true);
        WatchRent(world, player, id);
    }
}
