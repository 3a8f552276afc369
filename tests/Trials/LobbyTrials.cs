/*
 * Puts the lobby on the screen with made-up data and then opens its windows and room lists by
 * calling the same methods as its buttons. Most of it goes through Lobby, which sets the loader,
 * the player and the stakes before it loads the scene; Press then picks a game there. What a trial
 * changes is static state in Game, so the order matters: data for the lobby itself comes before
 * Lobby, while stakes for a room list come after it, because Lobby fills in six of its own.
 */
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Trials;

/// <summary>The lobby, its rooms and the ways between them.</summary>
static class LobbyTrials
{
    /// <summary>
    /// One loader serves the trials here, so bundles opened once stay open, and whatever is put
    /// into Missing must be taken out again.
    /// </summary>
    internal static readonly LocalBundles Bundles = new();

    public static readonly Trial[] All =
    [
        new("lobby/normal", () => Lobby()),
        new("lobby/fullest", () =>
        {
            Game.NewbiePackage = Game.FirstPurchasePackage = Game.LoginBonusRecieve = true;
            Game.NewbiePackageTimeLeft = 90_061;
            Game.SetHotChip(3, [], 872);
            Lobby();
        }),
        new("lobby/emptiest", () =>
        {
            // fresh: false keeps this bare player and the cleared stakes; otherwise Lobby would
            // replace both with its own.
            Game.NewUser(new() { Level = 1 });
            Rooms(0);
            Lobby(fresh: false);
        }),
        new("lobby/menu", () => { Lobby(); Scene.Find<UILobby>()!.OpenMenuButton(); }),
        new("lobby/rankings", () => { Lobby(); Scene.Find<UILobby>()!.OpenRanks(); }),
        new("lobby/boxers", () =>
        {
            string[] names = ["สายฟ้า ลูกเขาใหญ่", "เพลิงดำ ศิษย์ครูทอง", "ขุนศึก บ้านดอน", "เมฆคราม ริมโขง", "นิลกาฬ ทุ่งใหญ่", "ดาวรุ่ง เมืองเหนือ"];
            // The first number runs 0, 3, 6, 1, 4, 7, different for each boxer, and the money
            // falls from 98,765,000 by division: half for the second, a third for the next.
            BoxerRanking._BoxerStat = [.. names.Select((name, i) => new BoxerRanking.BoxerStat(i * 3 % 8, name, 98_765_000 / (i + 1)))];
            Lobby();
            Scene.Find<UILobby>()!.OpenRanks();
            Scene.Find("CanvasMain")!.FindBelow("Boxer")!.Get<Tab>()!.Click();
        }),
        new("lobby/result won", () => { Game.UpdateResultChip(1_250_000); Game.UpdateResultGames(); Lobby(); }),
        new("lobby/result lost", () => { Game.UpdateResultChip(-1500); Game.UpdateResultGames(); Lobby(); }),
        new("lobby/result even", () => { Game.UpdateResultGames(); Lobby(); }),
        new("lobby/console", () => { Lobby(); Scene.Find<SceneLobby>()!.OpenGMCmd(); Scene.Find<SceneLobby>()!.GMCmdText("chip 5000\n5,000 chips for ภูผา"); }),
        new("rooms/ninek kinds", () => { Lobby(); Press(Game.PlayGame.NINEK); }),
        new("rooms/ninek", () => { Lobby(); Press(Game.PlayGame.NINEK); Scene.Find<UISelectRoom>()!.BasicRoomButton(); }),
        new("rooms/ninek tables", () =>
        {
            Lobby();
            Press(Game.PlayGame.NINEK);
            Scene.Find<UISelectRoom>()!.MasterRoomButton();
            Scene.Find<UIRoom>()!.ChooseRoom(1);
            // The table list is there only after a kind of room and a stake were chosen, hence the
            // steps above. Seats taken go 0, 4, 8, 2, 6 and round again, so with nine places no
            // table is full.
            Scene.Find<ITableList>()!.Show(Game.PlayGame.NINEK, [.. Enumerable.Range(0, 14).Select(i => new UITableList.TableStat { roomID = 101 + i, seat = i * 4 % 10, seatMax = 9 })]);
        }),
        new("rooms/waiting for tables", () => { Lobby(); Press(Game.PlayGame.KANG); Scene.Find<UIRoom>()!.ChooseRoom(1); }),
        new("rooms/hilo", () => { Lobby(); Rooms(4); Press(Game.PlayGame.HILO); }),
        new("rooms/fullest", () => { Lobby(); Rooms(18); Press(Game.PlayGame.TAOPUPLA); }),
        new("rooms/none", () => { Lobby(); Rooms(1); Press(Game.PlayGame.POKDENG); }),
        new("rooms/chicken", () =>
        {
            Lobby();
            Press(Game.PlayGame.CHICKEN);
            // Cleared first, so that just these six rooms stand there. They go in unsorted, which
            // leaves any sorting to the chooser. The stake also makes up the player count: 1000 %
            // 97 gives 30.
            Scene.Find<IChickenRoomChooser>()!.ClearRoom();
            foreach (var stake in new[] { 500_000L, 1000, 20_000, 600_000_000, 5_000_000, 60_000_000 })
                Scene.Find<IChickenRoomChooser>()!.InsertRoom(new() { min_cost = stake, user_count = (int)(stake % 97) });
        }),
        new("way/loading", () =>
        {
            // LocalBundles answers null for a missing bundle, so the loading scene stays where it
            // is instead of going on to the game. Lobby isn't called here, which is why the loader
            // is set by hand.
            Bundles.Missing.Add("game_ninek");
            Game._BundleLoader = Bundles;
            Game.CurrentGame = Game.PlayGame.NINEK;
            var scene = Scene.Add(LoadGameScene.Template());
            // Bundles is shared; a name left in Missing would keep the bundle from later trials.
            Bundles.Missing.Clear();
            Scene.Find("CanvasDialog")?.RemoveNow();
            scene.Get<LoadGameScene>()!.ProgressLoad(0.62f);
        }),
        new("way/change", () => { Scene.Add(SceneChangeGame.Template()); }, 0.3f),
    ];

    /// <summary>
    /// Needs the scene that Lobby loads; without it Find returns null and the call throws.
    /// </summary>
    static void Press(Game.PlayGame game) => Scene.Find<SceneLobby>()!.SelectGameRoomButton(game);

    /// <summary>The whole scene, as somebody sees it who has played for a while.</summary>
    public static void Lobby(bool fresh = true)
    {
        Game._BundleLoader = Bundles;
        if (fresh)
        {
            Game.NewUser(new()
            {
                UserID = 7, FirstName = "ภูผา", LastName = "", Level = 12, EXP = 620, EXPMax = 1000, VIPLevel = 3, Chip = 2_480_000, Gold = 1250,
                Image = Resources.Sprite("UI/Char/face05"),
            });
            Rooms(6);
        }
        UISocialLoginController.alreadyopen = true;
        Scene.Define("Lobby", SceneLobby.Template);
        Scene.Load("Lobby");
        // Callers look up parts of the scene as soon as this returns, so the loop runs a little
        // first.
        Loop.Pass(0.1);
    }

    /// <summary>
    /// Fills the stakes of six games with the first entries of costs. It takes 0 to 18, the length
    /// of that list; more would run past its end. Player counts come from the index: 412, then 206
    /// + 3 = 209, then 137 + 6 = 143.
    /// </summary>
    static void Rooms(int stakes)
    {
        int[] costs = [20, 100, 500, 2000, 10_000, 50_000, 200_000, 500_000, 1_000_000, 2_000_000, 5_000_000, 10_000_000, 20_000_000, 50_000_000, 100_000_000, 200_000_000, 500_000_000, 1_000_000_000];
        foreach (var rooms in new[] { Game.RoomCostCardsPlayer3, Game.RoomCostCardsPlayer2, Game.RoomCostHilo, Game.RoomCostPokdeng, Game.RoomCostTaoPuPla, Game.RoomCostKang })
        {
            // Without this, Rooms(1) after Lobby would still show the six stakes from before.
            rooms.Clear();
            for (var i = 0; i < stakes; i++)
                rooms[costs[i]] = 412 / (i + 1) + i * 3;
        }
        Game.PlayerCountMapper(0, 0);
        (Game.CCUChicken, Game.CCUBoxing) = stakes > 0 ? (733, 288) : (0, 0);
    }
}
