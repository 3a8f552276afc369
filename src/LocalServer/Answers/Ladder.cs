namespace Velmora.LocalServer;

/// <summary>One way up a ladder, from the entry fee to the last bag.</summary>
public sealed class Run
{
    public int Win { get; set; }
    /// <summary>A match was lost, or the reward claimed.</summary>
    public bool IsOver { get; set; }
    /// <summary>A first match was found: until then the fee can be had back.</summary>
    public bool HasBegun { get; set; }
    /// <summary>The reward; none before it is claimed.</summary>
    public List<Bag>? Bags { get; set; }

    public sealed class Bag
    {
        public int ItemID { get; set; }
        /// <summary>0 while it is closed, 1 chips, 2 gold, 3 an item.</summary>
        public int Kind { get; set; }
        public int Quantity { get; set; }
    }
}

/// <summary>The ladder tournaments: matches against computer players, and a reward that grows with each win.</summary>
static class Ladder
{
    const int Ticket = 402, FirstSurprise = 9010, Gold = 2;
    /// <summary>What the client is told, and how long it really takes.</summary>
    const double Estimate = 12.5, Shortest = 3, Longest = 7;

    public static readonly Dictionary<string, Answer> Answers = new()
    {
        ["CS_USER_TOUR_REGISTER"] = (world, player, request) => Register(world, player, request.Int("tour_id")),
        ["CS_USER_TOUR_UNREGISTER"] = (world, player, _) => Unregister(world, player),
        ["CS_USER_TOUR_GET_REWARD"] = (world, player, request) => Claim(world, player, request.Int("tour_id")),
        ["CS_USER_TOUR_OPEN_EGG"] = OpenBag,
    };

    /// <summary>At each sign-in. A search that the lost line has interrupted is over, too.</summary>
    public static void Tell(World world, Player player)
    {
        Unregister(world, player);
        player.Send("SC_TOUR_CONFIG", ("TourConfig", world.Contents.Ladders.OrderBy(static ladder => ladder.Key).Select(static ladder =>
            new Fields(("tour_id", ladder.Key), ("tour_max", Top(ladder.Value)), ("tour_strike_chip", ladder.Value.Chips)))));
        player.Send("SC_TOUR_DATA", ("TournamentDataList", player.Runs.Select(static run => Describe(run.Key, run.Value))));
    }

    static int Top(Contents.Climb ladder) => ladder.Bags.Count - 1;

    static Fields Describe(int id, Run run) => new(("ID", id), ("Win", run.Win), ("End", run.IsOver ? 1 : 0));

    /// <summary>How many play in both.</summary>
    public static IEnumerable<Fields> Crowds(World world) => world.Contents.Ladders.Keys.Order().Select(id =>
        new Fields(("key", id), ("value", Lobby.Crowd(world, PlayGame.NINEK, id, 1) + world.Rooms.All<LadderTable>().Count(static room => room.People.Count > 0))));

    // ---- the way into a match

    static void Register(World world, Player player, int id)
    {
        if (player.Room != null || player.Matching != null || !world.Contents.Ladders.TryGetValue(id, out var ladder))
            return;
        if (!player.Runs.TryGetValue(id, out var run))
        {
            if (!Pay(world, player, ladder))
                return;
            player.Runs[id] = run = new Run();
        }
        if (run.IsOver || run.Win >= Top(ladder))
            return;
        player.Send("SC_TOUR_REGISTER", ("seconds", Estimate));
        Match();

        void Match() => player.Matching = world.Clock.After(Shortest + (Longest - Shortest) * world.Random.NextDouble(), () =>
        {
            if (world.Faults.NoOtherRoom)
                Match();
            else
                Begin(world, player, id, run);
        });
    }

    static bool Pay(World world, Player player, Contents.Climb ladder)
    {
        var tickets = player.Items.Find(static item => item.ItemID == Ticket);
        if (player.Chip < ladder.Chips)
        {
            player.Send("SC_DIALOG_CODE", ("code", 2));
            return false;
        }
        if ((tickets?.Quantity ?? 0) < ladder.Tickets)
        {
            player.Send("SC_DIALOG", ("message", "ตั๋วพรีเมี่ยมไม่พอค่ะ\nซื้อตั๋วได้ที่ร้านค้านะคะ"));
            return false;
        }
        if (ladder.Chips > 0)
            player.AddChip(-ladder.Chips);
        if (ladder.Tickets > 0 && tickets != null)
        {
            tickets.Quantity -= ladder.Tickets;
            if (tickets.Quantity == 0)
                player.Items.Remove(tickets);
            player.Send("SC_USER_UPDATE_INVENTORY", ("item", Ticket), ("quantity", tickets.Quantity), ("seconds", tickets.SecondsLeft(world)));
        }
        return true;
    }

    /// <summary>What was paid for a run that has not begun comes back.</summary>
    static void Unregister(World world, Player player)
    {
        player.Matching?.Cancel();
        player.Matching = null;
        foreach (var (id, run) in player.Runs.Where(static run => !run.Value.HasBegun).ToList())
        {
            player.Runs.Remove(id);
            if (!world.Contents.Ladders.TryGetValue(id, out var ladder))
                continue;
            if (ladder.Chips > 0)
                player.AddChip(ladder.Chips);
            if (ladder.Tickets > 0)
                Shop.Grant(world, player, Ticket, ladder.Tickets, 0);
        }
        player.Send("SC_TOUR_UNREGISTER");
    }

    static void Begin(World world, Player player, int id, Run run)
    {
        world.Keeper.Must();
        player.Matching = null;
        if (player.Link == null || player.Room != null)
        {
            Unregister(world, player);
            return;
        }
        if (!run.HasBegun)
            player.Send("SC_TOUR_ADD", Describe(id, run));
        run.HasBegun = true;
        player.LastGame = PlayGame.NINEK;
        var table = new LadderTable(world.Rooms.NextId, world.Contents, world.Random, id, run.Win)
        {
            Faults = world.Faults, Over = won => End(world, player, id, run, won), Home = player => Lobby.Enter(world, player),
        };
        world.Rooms.Add(table);
        table.Begin(player);
    }

    static void End(World world, Player player, int id, Run run, bool won)
    {
        world.Keeper.Must();
        if (won)
            run.Win++;
        run.IsOver = !won;
        player.Send("SC_TOUR_UPDATE", Describe(id, run));
    }

    // ---- the reward

    /// <summary>Ends the run. Who has lost his line before the last bag claims once more, and finds what is open as it was.</summary>
    static void Claim(World world, Player player, int id)
    {
        if (!player.Runs.TryGetValue(id, out var run) || !run.HasBegun || player.Room != null)
            return;
        // who takes his reward looks for no further match
        if (player.Matching != null)
            Unregister(world, player);
        if (run.Bags == null)
        {
            run.IsOver = true;
            run.Bags = [.. world.Contents.Ladders[id].Bags[run.Win].Select(static item => new Run.Bag { ItemID = item })];
            player.Send("SC_TOUR_UPDATE", Describe(id, run));
        }
        player.Send("SC_TOUR_REWARD", ("eggs", run.Bags.Select(static bag =>
            new Fields(("ItemID", bag.ItemID), ("Opend", bag.Kind > 0), ("Type", bag.Kind), ("Quantity", bag.Quantity)))));
    }

    /// <summary>The slot is only a place on the screen, so the bag is found by what it is.</summary>
    static void OpenBag(World world, Player player, Fields request)
    {
        var id = request.Int("tour_index");
        if (!player.Runs.TryGetValue(id, out var run) || run.Bags?.Find(bag => bag.Kind == 0 && bag.ItemID == request.Int("item_id")) is not { } bag)
            return;
        var (kind, quantity, give) = Draw(world, player, bag.ItemID);
        (bag.Kind, bag.Quantity) = (kind, quantity);
        player.Send("SC_TOUR_OPEN_EGG", ("slot", request.Int("slot")), ("type", kind), ("quantity", quantity));
        Mails.Tell(world, player, "system", "tournament", give);
        if (run.Bags.Exists(static bag => bag.Kind == 0))
            return;

        player.Runs.Remove(id);
        if (run.Win >= Top(world.Contents.Ladders[id]))
        {
            if (id == 1)
                player.Merits.SilverCups++;
            else
                player.Merits.GoldCups++;
            player.Send("SC_TOUR_TROPHY", ("id", id));
        }
        player.Send("SC_TOUR_REMOVE", ("ID", id));
    }

    static (int Kind, int Quantity, Action Give) Draw(World world, Player player, int bag)
    {
        var grade = bag % 10 - 1;
        var chance = 0.8 + 0.4 * world.Random.NextDouble();
        if (bag < FirstSurprise)
        {
            var chips = (int)(world.Contents.Bags.Chips[grade] * chance / 1000) * 1000;
            return (1, chips, () => player.AddChip(chips));
        }
        if (world.Random.Next(2) == 0)
        {
            var gold = Math.Max(1, (int)(world.Contents.Bags.Gold[grade] * chance));
            return (Gold, gold, () => player.AddGold(gold));
        }
        return (3, 1, () => Shop.Surprise(world, player));
    }
}
