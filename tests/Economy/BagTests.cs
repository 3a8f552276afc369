/*
 * Checks the player's bag: how things are sorted into gifts and items, where the shop stands, and
 * what a touch sends. Open fills Game.Me.Inv, puts the bag and its two lists into a scene, and
 * lets the loop build the slots. The test then plays the server: Sent gives what went out since it
 * was last called, and Line.Say brings a message in. The last test needs no bag; it follows news
 * of a payment that waits for a sign-in.
 */
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Tests;

/// <summary>The bag on some window, and the server that changes what lies in it.</summary>
public class BagTests : LobbyTest
{
    readonly UIInventory _bag = new();

    /// <summary>
    /// One text for each slot, its name and its first label, such as "inv1 2 ชิ้น".
    /// </summary>
    static string[] Slots(Node list) => [.. list.FindBelow("Slots")!.Children.Select(static slot => $"{slot.Name} {slot.GetBelow<Label>()!.Text}")];
    static Node Slot(Node list, int index) => list.FindBelow("Slots")!.Children[index];

    void Open(params User.InventoryData[] items)
    {
        // The things have to be there before the bag joins the scene, which builds its slots from
        // them.
        Game.Me.Inv = [.. items];
        Scene.Add(new Node("Bag") { _bag, new Node("Gifts", UIInventory.At(10, 10)) { _bag.Gifts }, new Node("Items", UIInventory.At(10, 10)) { _bag.Items } });
        Loop.Pass(0.1);
    }

    [Fact]
    public void Gifts_and_other_things_lie_apart()
    {
        Open(new() { ItemID = 1001, Quantity = 2 }, new() { ItemID = 401, Quantity = 1200 }, new() { ItemID = 1503, IsRent = true, ExpireTime = Clock.Local.AddMinutes(90) });
        // The number in a name is the place in the whole inventory, not in the list: the second
        // thing is an item, so the gifts go from inv1 to inv3. Ninety minutes are shown as one
        // whole hour.
        Assert.Equal(["inv1 2 ชิ้น", "inv3 1 ชม.", "shop ร้านค้า"], Slots(_bag.Gifts));
        Assert.Equal(["inv2 1,200 ชิ้น", "shop ร้านค้า"], Slots(_bag.Items));
        Loop.Pass(90 * 60);
        // No message came in between; the slot follows the clock by itself.
        Assert.Equal("inv3 หมดอายุ", Slots(_bag.Gifts)[1]);
    }

    /// <summary>
    /// The list holds 48 slots. With 47 things the shop takes the last one; with 48 it gives way.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(47, 48)]
    [InlineData(48, 48)]
    public void The_shop_stands_behind_the_last_thing_while_there_is_room(int things, int slots)
    {
        Open([.. Enumerable.Range(0, things).Select(static _ => new User.InventoryData { ItemID = 1001, Quantity = 1 })]);
        Assert.Equal(slots, Slots(_bag.Gifts).Length);
        Assert.Equal(["shop ร้านค้า"], Slots(_bag.Items));
    }

    [Fact]
    public void A_touch_wears_a_gift_and_the_servers_answer_shows_it()
    {
        Open(new() { ItemID = 1001, Quantity = 1 }, new() { ItemID = 402, Quantity = 1 });
        // Empties the record, so that only the touch is seen below.
        Sent();
        Slot(_bag.Gifts, 0).GetBelow<Button>()!.Click();
        // E903 is 1001 with its low byte first: 0x03E9.
        Assert.Equal("23:E903", Sent());
        Line.Say(Packet.PacketId.SC_USER_UPDATE_EQUIPMENT, static w => { w.WriteUInt16(1001); w.WriteUInt8(2); });
        Loop.Pass(0.1);
        Assert.NotNull(Slot(_bag.Gifts, 0).FindBelow("Worn"));
        Line.Say(Packet.PacketId.SC_USER_REMOVE_EQUIPMENT, static w => { w.WriteUInt16(1001); w.WriteUInt8(2); });
        Loop.Pass(0.1);
        Assert.Null(Slot(_bag.Gifts, 0).FindBelow("Worn"));

        // A ticket is not used here: its touch only says so.
        Slot(_bag.Items, 0).GetBelow<Button>()!.Click();
        Assert.Equal("", Sent());
    }

    [Fact]
    public void What_was_paid_for_is_told_after_the_next_sign_in_of_the_same_player()
    {
        var remote = GameNetwork.GetRemote()!;
        PaidNews.Send(static packet => packet.SendHotChipDealV3(4));
        // Nobody has signed in yet, so the news is held back instead of being lost.
        Assert.Equal("", Sent());
        remote.DoUserData(new() { UserID = 7 });
        Assert.Equal("121:04", Sent());
        remote.DoUserData(new() { UserID = 7 });
        // It was told at the first sign-in and must not be told twice. From then on news goes out
        // at once, as the 5 below.
        Assert.Equal("", Sent());
        PaidNews.Send(static packet => packet.SendHotChipDealV3(5));
        Assert.Equal("121:05", Sent());
    }
}
