namespace Velmora.LocalServer;

/// <summary>The tickets of one player on one number of one draw.</summary>
public sealed class Ticket
{
    public int Number { get; set; }
    public long Amount { get; set; }
    /// <summary>The moment of the draw in Unix seconds, which is also its name.</summary>
    public long Round { get; set; }
    public bool Received { get; set; }
}

/// <summary>Two digits, drawn every evening at eight.</summary>
static class Lotto
{
    const long Price = 1_000_000;
    const long Pays = 60;
    const int MostTickets = 10_000;
    const int ClosesBefore = 600;
    const int DaysKept = 10;

    /// <summary>The first ones buy before the draw that comes sooner.</summary>
    const int EarlyBirds = 40 * 3600;

    /// <summary>So many seconds a number stands, before the next one shows what the draw might bring.</summary>
    const int NumberLasts = 300;

    public static readonly Dictionary<string, Answer> Answers = new()
    {
        ["CS_REQUEST_LOTTO_STOCK_HISTORY"] = (world, player, _) => TellAll(world, player),
        ["CS_BUY_LOTTO_STOCK"] = (world, player, request) =>
        {
            var round = Round(world);
            if (IsClosed(world, round))
            {
                Refuse(player);
                return;
            }
            player.Bonuses.LottoAsked = round;
            player.Send("SC_SEND_CONFIRM_BUY_LOTTO_STOCK",
                request.And(("chip", Math.Min(request.Long("amount"), MostTickets) * Price), ("amount", Math.Min(request.Long("amount"), MostTickets))));
        },
        ["CS_CONFIRM_BUY_LOTTO_STOCK"] = Buy,
        ["CS_RECIVE_LOTTO_STOCK_REWARD"] = (world, player, request) =>
        {
            if (Winning(world, player, request) is { } ticket)
                player.Send("SC_SEND_CONFIRM_RECIEVE_LOTTO_STOCK", ("number", ticket.Number), ("amount", ticket.Amount), ("chip", ticket.Amount * Price * Pays), ("round", ticket.Round));
        },
        ["CS_CONFIRM_RECIVE_LOTTO_STOCK_REWARD"] = (world, player, request) =>
        {
            if (Winning(world, player, request) is not { } ticket)
                return;
            ticket.Received = true;
            player.Send("SC_SEND_RECIEVE_LOTTO_STOCK_COMPLETE", ("chip", ticket.Amount * Price * Pays));
            player.AddChip(ticket.Amount * Price * Pays);
            TellTickets(world, player);
        },
        ["CS_REQUEST_RECOMMENDED_NUMBER"] = (world, player, _) => TellRecommended(world, player),
        ["CS_CHANGE_NOTI_LOTTO_STOCK"] = (_, player, request) => player.Bonuses.LottoNews = request.Flag("noti"),
    };

    /// <summary>From now on each draw is held at its time.</summary>
    public static void Begin(World world)
    {
        Round(world);
        world.Clock.After(1, () => Begin(world));
    }

    /// <summary>The draw that comes next. Those whose time has come are held now, and everybody hears of them.</summary>
    static long Round(World world)
    {
        var next = World.Midnight(world.Today).AddHours(20);
        if (next <= world.Now)
            next = next.AddDays(1);
        var draws = world.State.LottoDraws;
        // One that was held before its time.
        while (draws.ContainsKey(next.ToUnixTimeSeconds()))
            next = next.AddDays(1);
        var held = Enumerable.Range(1, DaysKept).Select(day => next.AddDays(-day).ToUnixTimeSeconds()).Where(Hold).ToList();
        if (held.Count > 0)
        {
            // Tickets wait for whoever was away, and so does their number, also when nobody was here on that day.
            var sold = world.State.Players.SelectMany(static player => player.Bonuses.Tickets).Select(static ticket => ticket.Round).Where(round => round < next.ToUnixTimeSeconds()).ToHashSet();
            held.AddRange(sold.Where(Hold));
            // by their date: a clock that was set back has later ones behind it
            foreach (var old in draws.Keys.Where(round => round < next.AddDays(-DaysKept).ToUnixTimeSeconds() && !sold.Contains(round)).ToList())
                draws.Remove(old);
            Announce(world, held);
        }
        return next.ToUnixTimeSeconds();

        bool Hold(long round) => draws.TryAdd(round, world.Random.Next(100));
    }

    /// <summary>What everybody still hears of.</summary>
    static IEnumerable<KeyValuePair<long, int>> LastDraws(World world)
    {
        var next = Round(world);
        return world.State.LottoDraws.Reverse().Where(draw => draw.Key < next).Take(DaysKept);
    }

    /// <summary>Holds the draw that comes next at once.</summary>
    internal static void Draw(World world, int? number)
    {
        var round = Round(world);
        world.State.LottoDraws[round] = number ?? world.Random.Next(100);
        Announce(world, [round]);
    }

    /// <summary>Who has tickets, and wants to be told, reads the number wherever he is.</summary>
    static void Announce(World world, List<long> held)
    {
        world.Keeper.Must();
        foreach (var player in world.Online)
        {
            TellAll(world, player);
            foreach (var round in held.Where(round => player.Bonuses.LottoNews && player.Bonuses.Tickets.Exists(ticket => ticket.Round == round)))
                player.Send("SC_ANNOUNCE", ("message", $"หวยหุ้นออกเลข {world.State.LottoDraws[round]:00} ค่ะ"), ("channel", 0));
        }
    }

    static void TellAll(World world, Player player)
    {
        var round = Round(world);
        var tickets = player.Bonuses.Tickets;
        // those of the last draws in which he took part stay, and every prize until he has had it
        var oldest = tickets.Select(static ticket => ticket.Round).Distinct().OrderDescending().ElementAtOrDefault(DaysKept);
        tickets.RemoveAll(ticket => ticket.Round < oldest && !Waits(world, ticket));
        player.Send("SC_SEND_LOTTO_STOCK_REWARD", ("round", round), ("until", round - ClosesBefore),
            ("history", LastDraws(world).Select(static draw => new Fields(("round_", draw.Key), ("number", draw.Value)))), ("recv_noti", player.Bonuses.LottoNews));
        TellTickets(world, player);
        TellRecommended(world, player);
    }

    /// <summary>Every prize that waits, and as many of the newest as there is room for beside these.</summary>
    static void TellTickets(World world, Player player)
    {
        var tickets = player.Bonuses.Tickets.AsEnumerable().Reverse().ToList();
        var told = tickets.OrderByDescending(ticket => Waits(world, ticket)).Take(byte.MaxValue).ToHashSet();
        player.Send("SC_SEND_LOTTO_STOCK_HISTORY", ("history", tickets.Where(told.Contains).Select(ticket => new Fields(
            ("number", ticket.Number), ("amount", ticket.Amount), ("recieved", ticket.Received), ("round_", ticket.Round), ("win", Won(world, ticket))))));
    }

    static bool Won(World world, Ticket ticket) => world.State.LottoDraws.TryGetValue(ticket.Round, out var number) && number == ticket.Number;

    static bool Waits(World world, Ticket ticket) => !ticket.Received && Won(world, ticket);

    static Ticket? Winning(World world, Player player, Fields request) => player.Bonuses.Tickets.Find(ticket =>
        ticket.Round == request.Long("round") && ticket.Number == request.Int("number") && Waits(world, ticket));

    static bool IsClosed(World world, long round) => world.Now.ToUnixTimeSeconds() > round - ClosesBefore;

    static void Refuse(Player player) => player.Send("SC_DIALOG", ("message", "ปิดรับซื้อสำหรับงวดนี้แล้วค่ะ"));

    static void Buy(World world, Player player, Fields request)
    {
        var round = Round(world);
        var amount = request.Long("amount");
        if (amount is 0 or > MostTickets)
            return;
        if (IsClosed(world, round) || player.Bonuses.LottoAsked is > 0 and var asked && asked != round)
            Refuse(player);
        else if (player.Chip < amount * Price)
            player.Send("SC_DIALOG_CODE", ("code", 2));
        else
        {
            var ticket = player.Bonuses.Tickets.Find(ticket => ticket.Round == round && ticket.Number == request.Int("number"));
            if (ticket == null)
                player.Bonuses.Tickets.Add(ticket = new Ticket { Round = round, Number = request.Int("number") });
            ticket.Amount += amount;
            player.Send("SC_SEND_BUY_LOTTO_STOCK_COMPLETE", ("number", ticket.Number), ("amount", amount));
            player.AddChip(-amount * Price);
        }
    }

    /// <summary>What the people of contents.yaml buy, little by little until the draw: the same, whoever asks, whenever, and whatever level they have by then.</summary>
    static IEnumerable<Ticket> Bought(World world, Player person, long round)
    {
        var random = new Random((int)(round * 31 + person.UserID));
        for (var left = random.Next(2, 9); left > 0; left--)
        {
            var ticket = new Ticket { Round = round, Number = random.Next(100), Amount = random.Next(1, 8) };
            if (round - ClosesBefore - random.Next(EarlyBirds) <= world.Now.ToUnixTimeSeconds() || world.State.LottoDraws.ContainsKey(round))
                yield return ticket;
        }
    }

    static IEnumerable<(Player Player, Ticket Ticket)> Sold(World world, long round) => world.Everybody.SelectMany(player =>
        (player.IsHouse ? Bought(world, player, round) : player.Bonuses.Tickets.Where(ticket => ticket.Round == round)).Select(ticket => (player, ticket)));

    static void TellRecommended(World world, Player player)
    {
        var popular = Sold(world, Round(world)).GroupBy(sold => sold.Ticket.Number).OrderByDescending(number => number.Sum(sold => sold.Ticket.Amount)).Select(number => number.Key).Take(5);
        var winners = LastDraws(world).SelectMany(draw => Sold(world, draw.Key)).Where(sold => Won(world, sold.Ticket))
            .GroupBy(sold => sold.Player, (winner, sold) => (Player: winner, Chip: sold.Sum(sold => sold.Ticket.Amount * Price * Pays)))
            .OrderByDescending(winner => winner.Chip).Take(5);
        player.Send("SC_SEND_LOTTO_STOCK_RECOMMENDED_NUMBER", ("popular", popular),
            ("top_player", winners.Select(winner => new Fields(("login_type", winner.Player.LoginType), ("username", winner.Player.UserName), ("line_url", winner.Player.LineUrl),
                ("first_name", winner.Player.FirstName), ("last_name", winner.Player.LastName), ("total_chip", winner.Chip)))),
            ("currentNumber", new Random((int)(world.Now.ToUnixTimeSeconds() / NumberLasts)).Next(100)), ("nextTime", NumberLasts));
    }
}
