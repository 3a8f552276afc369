/*
 * Opens the bag, the offer windows and the help for broke players, in the lobby or at a table.
 * Over and AtTable set the scene, call Everything to switch the offers on and then open a window;
 * Deals leaves Everything out and sets only the deals it is given. The offers live in static state
 * and partly on the player, so they come after the scene, which brings a new player, and before
 * the window that shows them. SampleVideos stands in for the advertisements and tells windows that
 * are already open.
 */
using Velmora.Client;
using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Trials;

/// <summary>The bag, and all that is offered beside the shop.</summary>
static class OfferTrials
{
    /// <summary>
    /// Multipliers and the store's answer are static, so rows that change them set them back at the
    /// end. Rows with a null window take something away after Everything, such as the hot deals,
    /// and only then open theirs.
    /// </summary>
    public static readonly Trial[] All =
    [
        new("bag/gifts", () => Bag(gifts: true, 15)),
        new("bag/items", () => Bag(gifts: false, 6)),
        new("bag/full", () => Bag(gifts: true, 48)),
        new("bag/empty", () => Bag(gifts: true, 0)),
        new("lucky items/ninek", () => { var table = TableTrials.Enter([0, 1, 2, 3, 4, 5, 6, 7, 8]); table.After(0.5f, () => Wear(table, 9)); }, 1.5f),
        new("lucky items/hilo", () => { var table = DiceTrials.Enter(Enumerable.Range(0, 12)); table.After(0.5f, () => Wear(table, 12)); }, 1.5f),
        new("lucky items/kang", () => { var table = KangTrials.Enter([0, 1, 2, 3, 4]); table.After(0.5f, () => Wear(table, 5)); }, 1.5f),
        new("deals/three", () => Deals(static () => Game.SetHotChip(0, 0, 0, 872))),
        new("deals/named", () => Deals(static () => Game.SetHotChip(new() { ["hotdeal_t5"] = 0, ["hotdeal_t14"] = 1, ["hotdeal_t24"] = 2 }, [], 1, 0, 0, 872))),
        new("deals/two of three", () => Deals(static () => Game.SetHotChip(new() { ["hotdeal_t5"] = 0, ["hotdeal_t14"] = 2, ["hotdeal_t24"] = 7 }, [], 0, 0, 0, 4))),
        new("deals/nine", () => Deals(static () => Game.SetHotChip(2, [3], 872))),
        new("deals/sold out", () => Deals(static () => Game.SetHotChip(0, [0, 3, 8], 872))),
        new("deals/single", () => Over("CanvasHotChip")),
        new("packages/first purchase", () => Over("CanvasFirstPurchase")),
        new("packages/newbie", () => { UINewbiePackage.SetNewbieMultiply(2); Over("CanvasNewbiePackage"); UINewbiePackage.SetNewbieMultiply(1); }),
        new("packages/waiting for the store", () => { SampleStore.Close(); Over("CanvasNewbiePackage", store: false); }),
        new("packages/last dance", () => { AtTable(null); Game.Me.VIPLevel = 3; Popups.Here!.Open("CanvasLastDance"); SampleVideos.Open(); }),
        new("packages/tournament a", () => { AtTable(null); UIQuickTourPackageA.Open(); }),
        new("packages/tournament bcd", () => { AtTable(null); UIQuickTourPackageBCD.Open(); }),
        new("broke/free chips", () => { EconomyTrials.Lobby(); FreeChips.OfferHelp(1, 3); }),
        new("broke/video", () => { EconomyTrials.Lobby(); FreeChips.OfferHelp(3, 3); SampleVideos.Open(); }),
        new("broke/all watched", () => { EconomyTrials.Lobby(); FreeChips.OfferHelp(3, 3); SampleVideos.Open(watched: 5); }),
        new("broke/no video", () => { EconomyTrials.Lobby(); VideoAds.Reset(); FreeChips.OfferHelp(3, 3); }),
        new("broke/offers", () => { EconomyTrials.Lobby(); FreeChips.OfferHelp(1, 3); Scene.Find("CanvasBankrupt/Help/More")!.GetBelow<Button>()!.Click(); }),
        new("broke/at a table", () => { AtTable(null); FreeChips.OfferHelp(1, 3); Popups.Here!.Hide("CanvasBankrupt"); Popups.Here!.Open("CanvasBankruptHelper"); }),
        new("free chips", () => { Over("CanvasFreeChip"); SampleVideos.Open(); }),
        new("free chips/no video", () => { VideoAds.Reset(); Over("CanvasFreeChip"); }),
        new("pig/fills", () => Pig(182_450_000, 278_000)),
        new("pig/last day", () => { PiggyBank.PiggyMultiply = 2; Pig(900_000_000, 40_000); PiggyBank.PiggyMultiply = 1; }),
        new("pig/full", () => Pig(1_129_000_000, 278_000)),
        new("pig/help", () => { Pig(182_450_000, 278_000); Scene.Find("CanvasPiggyBank/Window/Help")!.Get<Button>()!.Click(); }),
        new("pig/breaks", () => { Pig(182_450_000, 278_000); Scene.Find<IPiggyBankWindow>()!.ShowBreakEffect(182_450_000); }, 0.7f),
        new("pig/broken", () => { Pig(182_450_000, 278_000); Scene.Find<IPiggyBankWindow>()!.ShowBreakEffect(182_450_000); }, 2.4f),
        new("pig/in the lobby", () => { EconomyTrials.Lobby(); Everything(); Scene.Find<PiggyBankButton>()!.PlayStateRecive(1_250_000); }, 0.9f),
        new("promotions/all", () => AtTable("CanvasPromotion")),
        new("promotions/in an arena", () => { SampleStore.Open(); ChickenScript.Enter(50); Everything(); FreeChips.OfferHelp(3, 3); Popups.Here!.Hide("CanvasBankrupt"); }),
        new("promotions/three", () => { AtTable(null); Game.ResetHotChip(); Popups.Here!.Open("CanvasPromotion"); }),
        new("promotions/one", () => { AtTable(null); Game.ResetHotChip(); Game.ResetOncePurchase(); Popups.Here!.Open("CanvasPromotion"); }),
        new("store/asks", () => Store()),
        new("store/waits", () => { Store(); Client.Settings.Set("answer_store", "never"); Scene.Find("Purchase/Window/OK")!.Get<Button>()!.Click(); Client.Settings.Set("answer_store", "works"); }),
    ];

    static void Store()
    {
        // Also opens the sample store, which the search for the product below depends on.
        Over("CanvasHotDeal");
        // The callback does nothing, so whatever the window answers has no effect on the game.
        Desktop.PurchaseWindow.Open(RemoteIAP.Find("hotdeal_t3")!, "http://127.0.0.1/", static (_, _) => { });
    }

    // ---- offers

    static void Pig(long chips, float seconds)
    {
        Over("CanvasPiggyBank");
        // Comes after Over, whose Everything has put in a pig of its own; this one replaces it
        // while the window is open. With 1,129,000,000 chips the pig is at its maximum, as in
        // "pig/full".
        PiggyBank.NewPiggyBankData(new() { cur_chip = chips, max_chip = 1_129_000_000, time = seconds, cps = 2000 });
    }

    static void Over(string window, bool store = true)
    {
        EconomyTrials.Lobby();
        // EconomyTrials.Lobby opens the store each time, so closing it before Over isn't enough.
        if (!store)
            SampleStore.Close();
        Everything();
        Popups.Here!.Open(window);
    }

    /// <summary>
    /// With null no window opens, and the caller can change the offers first. The store is opened
    /// here because this way doesn't lead through EconomyTrials.Lobby.
    /// </summary>
    static void AtTable(string? window)
    {
        SampleStore.Open();
        TableTrials.Enter([0, 1, 3, 4, 6]);
        Everything();
        if (window is not null)
            Popups.Here!.Open(window);
    }

    /// <summary>
    /// Switches on the deals, both packages, the free chips and the pig. One flag sits on Game.Me,
    /// so a player must be there already, and a new one made afterwards wouldn't have it.
    /// </summary>
    static void Everything()
    {
        Game.SetHotChip(2, [3], 872);
        (Game.NewbiePackageTimeLeft, Game.NewbiePackage, Game.FirstPurchasePackage, Game.Me.chipFreeNotify) = (90_061, true, true, true);
        PiggyBank.NewPiggyBankData(new() { cur_chip = 182_450_000, max_chip = 1_129_000_000, time = 40_000, cps = 2000 });
    }

    static void Deals(Action offer)
    {
        EconomyTrials.Lobby();
        // Runs after the lobby is up and before the window opens, which then finds the deals in
        // place.
        offer();
        Popups.Here!.Open("CanvasHotDeal");
    }

    /// <summary>
    /// Gives each seat a gift and starts over after eight: of twelve seats, seat 8 wears the same
    /// as seat 0. Callers put it off by half a second after entering.
    /// </summary>
    static void Wear(SceneGame table, int seats)
    {
        int[] gifts = [2012, 1501, 2005, 1004, 1503, 2031, 2016, 2026];
        for (var seat = 0; seat < seats; seat++)
            table.RecvPlayerChangeEquipment(seat, gifts[seat % gifts.Length]);
    }

    // ---- the bag

    static void Bag(bool gifts, int count)
    {
        EconomyTrials.Lobby();
        // Fifteen gifts or six items, as many as "bag/gifts" and "bag/items" ask for, so each kind
        // shows once. The full bag of 48 goes through the gifts three times and adds the first
        // three again.
        int[] kinds = gifts ? [2012, 2031, 2005, 1501, 2016, 1004, 2026, 1503, 2015, 1003, 1504, 2011, 1009, 1508, 2035] : [401, 402, 9003, 9014, 101, 375];
        // Quantities stay within 1 to 9: 1, 8, 6 and so on. Of every five gifts the first and the
        // fourth are rented. Time left grows with the square of the index, 7 hours, then 16, then
        // 43, except for index 13, a rented gift that ran out an hour ago.
        Game.Me.Inv = [.. Enumerable.Range(0, count).Select(i => new User.InventoryData
        {
            ItemID = kinds[i % kinds.Length], Quantity = 1 + i * 7 % 9, IsRent = gifts && i % 5 is 0 or 3,
            ExpireTime = Clock.Local.AddHours(i == 13 ? -1 : 7 + i * i * 9),
        })];
        // The first kind of gift is also the one worn, so the gift page has a worn one among the
        // others.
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

/// <summary>Five videos a day: one was watched, and the next one is there.</summary>
sealed class SampleVideos : IAds, IAd
{
    /// <summary>
    /// Sets up the videos with a daily limit of five, of which watched are used up; 5 leaves none.
    /// Windows that show videos must be open already, since the broadcast at the end reaches only
    /// what is in the scene.
    /// </summary>
    public static void Open(int watched = 1)
    {
        Phone.Ads = new SampleVideos();
        VideoAds.Reset();
        // Answers any request with these two lines, whatever its address, so it stays in place
        // just until the limit has arrived.
        WebRequest.Send = (_, _) => Task.FromResult(new HttpResponseMessage { Content = new StringContent($"max_view_daily: 5\ncurrent: {watched}") });
        VideoAds.Setup(new("20", "1", "sample"));
        VideoAds.SetGameUserAndServerId("ln@U7", 1);
        // Waits for the answer to be read; only then is DisplayMax above 0 and the connection can
        // be cut again.
        Offline.Until(static () => VideoAds.DisplayMax > 0);
        WebRequest.Send = Offline.Nobody;
        Scene.Broadcast<IVideoScreen>(static screen => screen.ShowVideo());
    }

    public void Start(Action<IReadOnlyList<(string Name, bool Ready)>> done) => done([]);
    /// <summary>
    /// Hands back the same object, which counts as loaded from the start, so a video is ready
    /// without any report.
    /// </summary>
    public IAd Load(string unit, AdKind kind, Action<AdEvent, string> report) => this;
    public bool IsLoaded => true;
    public void SetServerSide(string user_id, string custom_data) { }
    /// <summary>
    /// Shows nothing and reports nothing, so a video that is started neither ends nor earns a
    /// reward.
    /// </summary>
    public void Show() { }
    public void Destroy() { }
}
