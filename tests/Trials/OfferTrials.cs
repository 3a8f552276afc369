using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Trials;

/// <summary>The bag, and all that is offered beside the shop.</summary>
static class OfferTrials
{
    public static readonly Trial[] All =
    [
        new("bag/gifts", () => Bag(gifts: true, 15)),
        new("bag/items", () => Bag(gifts: false, 6)),
        new("bag/full", () => Bag(gifts: true, 48)),
        new("bag/empty", () => Bag(gifts: true, 0)),
        new("deals/three", () => Deals(static () => Game.SetHotChip(0, 0, 0, 872))),
        new("deals/named", () => Deals(static () => Game.SetHotChip(new() { ["hotdeal_t5"] = 0, ["hotdeal_t14"] = 1, ["hotdeal_t24"] = 2 }, [], 1, 0, 0, 872))),
        new("deals/two of three", () => Deals(static () => Game.SetHotChip(new() { ["hotdeal_t5"] = 0, ["hotdeal_t14"] = 2, ["hotdeal_t24"] = 7 }, [], 0, 0, 0, 4))),
        new("deals/nine", () => Deals(static () => Game.SetHotChip(2, [3], 872))),
        new("deals/sold out", () => Deals(static () => Game.SetHotChip(0, [0, 3, 8], 872))),
    ];

    // ---- offers

    static void Deals(Action offer)
    {
        EconomyTrials.Lobby();
        offer();
        Popups.Here!.Open("CanvasHotDeal");
    }

    // ---- the bag

    static void Bag(bool gifts, int count)
    {
        EconomyTrials.Lobby();
        int[] kinds = gifts ? [2012, 2031, 2005, 1501, 2016, 1004, 2026, 1503, 2015, 1003, 1504, 2011, 1009, 1508, 2035] : [401, 402, 9003, 9014, 101, 375];
        Game.Me.Inv = [.. Enumerable.Range(0, count).Select(i => new User.InventoryData
        {
            ItemID = kinds[i % kinds.Length], Quantity = 1 + i * 7 % 9, IsRent = gifts && i % 5 is 0 or 3,
            ExpireTime = Clock.Local.AddHours(i == 13 ? -1 : 7 + i * i * 9),
        })];
        Game.Me.Equ = [new() { ItemID = 2012, Slot = 1 }];
        var bag = new UIInventory();
        Scene.Add(new Node("CanvasProfile")
        {
            bag,
            new Node("Window", Place.Centre(1080, 616, 0, -40))
            {
                new WindowFrame("โปรไฟล์"),
                new Node("Page", UIInventory.At(336, 112)) { gifts ? bag.Gifts : bag.Items },
            },
        }.OnTop(30));
    }
}
