using System.Text.Json.Serialization;

namespace Velmora.LocalServer;

/// <summary>A period of the quick tournament, from the moment when it is announced. Times are Unix seconds.</summary>
public sealed class Race
{
    public long Start { get; set; }
    public long End { get; set; }
    /// <summary>The prizes are given.</summary>
    public bool IsOver { get; set; }
    public List<Racer> Racers { get; set; } = [];
    /// <summary>The ranking of the one before.</summary>
    public List<Racer> Last { get; set; } = [];

    /// <summary>When the ranking was last told to everybody.</summary>
    [JsonIgnore] public long Told { get; set; }

    /// <summary>Who came first to his points stands before who came later.</summary>
    [JsonIgnore] public IEnumerable<Racer> Ranking => Racers.OrderByDescending(static racer => racer.Points).ThenBy(static racer => racer.Scored);

    public Racer? Find(Player player) => Racers.Find(racer => racer.UserID == player.UserID);

    public void Join(Player player)
    {
        if (Find(player) == null)
            Racers.Add(new Racer { UserID = player.UserID });
    }

    public void Score(Racer racer, long points)
    {
        racer.Points += points;
        racer.Scored = Racers.Max(static other => other.Scored) + 1;
    }
}

public sealed class Racer
{
    public int UserID { get; set; }
    public long Points { get; set; }
    /// <summary>Counts on with whoever wins points.</summary>
    public long Scored { get; set; }
    /// <summary>A person's chips, while he is away from the tables.</summary>
    public long Stack { get; set; }
    /// <summary>So many he has brought himself.</summary>
    public long Brought { get; set; }
    /// <summary>A computer player's points at the end, about.</summary>
    public int Pace { get; set; }
    /// <summary>He was away when it ended: the result waits for him until the next one ends.</summary>
    public bool IsUntold { get; set; }
}

/// <summary>The quick tournament: in each period whoever wins most at its tables. Computer players take part by chance.</summary>
static class Tournaments
{
    const int Places = 30, TellEvery = 5, Farewell = 8;
    const long SmallestPace = 40;

    public static readonly Dictionary<string, Answer> Answers = new()
    {
        ["CS_REQUEST_TOURNAMENT_DATA"] = (world, player, _) => Tell(world, player),
        ["CS_REQUEST_TOURNAMENT_LAST_RANK"] = (world, player, request) => player.Send("SC_TOURNAMENT_LAST_RANK",
            ("game", request.Int("game")), ("room_index", Math.Max(request.Int("room_index"), 0)),
            ("lastRankList", request.Int("game") == (int)PlayGame.NINEK ? Rank(world, world.State.Race.Last).Select(Describe) : [])),
        ["CS_ENTER_QUICK_TOURNAMENT_ROOM"] = (world, player, _) => Enter(world, player),
    };

    static bool IsOpen(World world) => world.State.Race is { IsOver: false } race && race.Start <= world.Seconds && world.Seconds < race.End;

    // ---- periods

    public static void Begin(World world)
    {
        Step(world);
        world.Clock.After(1, () => Begin(world));
    }

    static void Step(World world)
    {
        var race = world.State.Race;
        // The clock was set back: what has begun goes on, and the next one is as near as ever.
        if (race.Start - world.Seconds - (race.Racers.Exists(static racer => racer.Points > 0) ? 0 : world.Contents.Race.Pause) is > 0 and var early)
        {
            (race.Start, race.End) = (race.Start - early, race.End - early);
            foreach (var player in world.Online)
                Tell(world, player);
        }
        if (race.End == 0)
            Open(world, world.Contents.Race.Seconds);
        else if (world.Seconds >= race.End)
            Close(world);
        else if (IsOpen(world) && Math.Abs(world.Seconds - race.Told) >= TellEvery)
        {
            // a client shows a ranking two seconds after it came, if no other comes meanwhile
            race.Told = world.Seconds;
            Move(world, race);
            foreach (var player in world.Rooms.All<RaceTable>().SelectMany(static room => room.People))
                TellRanking(world, player);
        }
    }

    /// <summary>A period begins now; the running one ends before.</summary>
    public static void Open(World world, int seconds)
    {
        if (world.State.Race is { IsOver: false, End: > 0 } && IsOpen(world))
            Close(world);
        Announce(world, world.Seconds, seconds);
    }

    static void Announce(World world, long start, int seconds)
    {
        var last = world.State.Race;
        world.State.Race = new Race
        {
            Start = start, End = start + seconds, Last = last.IsOver ? [.. last.Ranking] : last.Last,
            Racers = [.. world.Contents.People.Concat(world.Contents.Racers).OrderBy(_ => world.Random.Next(1000)).Select(person => new Racer
            {
                // few are very good
                UserID = person.Player.UserID, Pace = (int)(SmallestPace + world.Contents.Race.Points * Math.Pow(world.Random.NextDouble(), 2.5)),
            })],
        };
        foreach (var player in world.Online)
            Tell(world, player);
    }

    /// <summary>Computer players play as fast as anybody: a game now and then, and not each is won.</summary>
    static void Move(World world, Race race)
    {
        var steps = Math.Max(1.0, (race.End - race.Start) / (double)TellEvery);
        var chance = Math.Max(0.15, 1 / steps);
        foreach (var racer in race.Racers.Where(static racer => racer.Pace > 0))
            if (world.Random.NextDouble() < chance)
                race.Score(racer, Math.Max(1, (long)(racer.Pace / steps / chance * (0.5 + world.Random.NextDouble()) / (world.Faults.WeakOpponents ? 10 : 1))));
    }

    /// <summary>Everybody gets his prize and hears of it; who is still at the tables goes to the lobby a little later.</summary>
    public static void Close(World world)
    {
        var race = world.State.Race;
        if (race.IsOver || race.End == 0)
            return;
        world.Keeper.Must();
        race.IsOver = true;
        // after a night without a server the next one begins at once
        var start = Math.Max(world.Seconds, Math.Min(world.Seconds, race.End) + world.Contents.Race.Pause);
        var seconds = world.Contents.Race.Seconds;
        var ranking = Rank(world, race.Ranking).ToList();
        foreach (var own in ranking.Where(static racer => !racer.Player.IsComputer))
        {
            var player = own.Player;
            if (PrizeOf(world, own) is > 0 and var prize)
            {
                Friends.Award(world, player, prize);
                Mails.Post(world, player, new Mail { Source = "tournament", Text = "ส่งรางวัลการแข่งขันไปที่กล่องของขวัญแล้วค่ะ", Chip = prize });
            }
            if (player.Link == null)
                race.Find(player)!.IsUntold = true;
            else
                TellResult(world, player, ranking, start, start + seconds);
        }
        foreach (var room in world.Rooms.All<RaceTable>().Where(room => room.Race == race))
        {
            room.Tell("SC_TOURNAMENT_IS_OPEN", ("IsTournamentOpen", false));
            // with the period the fee is gone, too
            foreach (var seat in room.Seats.Values.Where(static seat => !seat.IsBot))
                seat.Own = 0;
            foreach (var player in room.People.ToList())
                world.Clock.After(Farewell, () =>
                {
                    if (player.Room == room)
                        Lobby.Enter(world, player);
                });
        }
        Announce(world, start, seconds);
    }

    /// <summary>With the time of the next one.</summary>
    static void TellResult(World world, Player player, List<(Player Player, long Points, int Rank)> ranking, long start, long end)
    {
        var own = ranking.Find(racer => racer.Player == player);
        player.Send("SC_TOURNAMENT_RESULT", ("game", (int)PlayGame.NINEK), ("startTime", start), ("endTime", end),
            ("top", ranking.Take(3).Select(Describe)), ("own", Describe(own)), ("prize", PrizeOf(world, own)));
    }

    static long PrizeOf(World world, (Player Player, long Points, int Rank) racer) => racer.Points > 0 ? Prize(world, racer.Rank) : 0;

    static long Prize(World world, int place) => place > Places ? 0 : world.Contents.Race.Prizes[place switch { <= 3 => place - 1, <= 10 => 3, _ => 4 }];

    // ---- what everybody sees

    /// <summary>The period, and the ranking behind it: the client forgets that with each period. And how the last one ended, to who has missed that.</summary>
    public static void Tell(World world, Player player)
    {
        var race = world.State.Race;
        if (race.End == 0)
            return;
        player.Send("SC_TOURNAMENT_DATA", ("game", (int)PlayGame.NINEK), ("startTime", race.Start), ("endTime", race.End), ("rewardList", world.Contents.Race.Prizes));
        TellRanking(world, player);
        if (race.Last.Find(racer => racer.UserID == player.UserID) is not { IsUntold: true } own)
            return;
        own.IsUntold = false;
        TellResult(world, player, [.. Rank(world, race.Last)], race.Start, race.End);
    }

    static void TellRanking(World world, Player player) => player.Send("SC_TOURNAMENT_RANK", ("game", (int)PlayGame.NINEK),
        ("total_reward", Enumerable.Range(1, Places).Sum(place => Prize(world, place))), ("rankList", Rank(world, world.State.Race.Ranking).Select(Describe)));

    /// <summary>In a message there is room for so many. Who has deleted his account is left out.</summary>
    static IEnumerable<(Player Player, long Points, int Rank)> Rank(World world, IEnumerable<Racer> racers) => racers
        .Select(racer => (Player: world.Contents.Racers.Find(person => person.Player.UserID == racer.UserID)?.Player ?? world.Find(racer.UserID), racer.Points))
        .Where(static racer => racer.Player != null).Take(byte.MaxValue)
        .Select(static (racer, i) => (racer.Player!, racer.Points, i + 1));

    static Fields Describe((Player Player, long Points, int Rank) racer) => new(
        ("loginType", racer.Player.LoginType), ("userID", racer.Player.UserID), ("username", racer.Player.UserName), ("lineUrl", racer.Player.LineUrl),
        ("firstName", racer.Player.FirstName), ("middleName", racer.Player.MiddleName), ("lastName", racer.Player.LastName), ("point", racer.Points), ("rank", racer.Rank));

    // ---- the way in

    static void Enter(World world, Player player)
    {
        if (!IsOpen(world))
        {
            player.Send("SC_DIALOG", ("message", "ขณะนี้ไม่มีการแข่งขันค่ะ"));
            return;
        }
        player.Room?.Leave(player);
        player.LastGame = PlayGame.NINEK;
        var race = world.State.Race;
        if (world.Rooms.All<RaceTable>().FirstOrDefault(room => room.Race == race && room.People.Count > 0 && room.Free > 0) is not { } table)
        {
            world.Rooms.Add(table = new RaceTable(world.Rooms.NextId, world.Contents, world.Random, race) { Faults = world.Faults });
            while (table.Seats.Count < table.Places.Count() - 3)
                table.SeatBot();
            table.Liven();
            table.Regroup();
        }
        table.Enter(player, autoSit: false);
        // back to his stack as it was
        if (race.Find(player)?.Stack >= table.Table.Cost)
            table.Sit(player, -1, buyIn: 0, topUp: false);
    }
}
