namespace Velmora.LocalServer;

/// <summary>
/// The week's best by chips won, overall and at each game, among players of about the same VIP level. Rivals of the house win all
/// week long, so that there is always somebody to overtake.
/// </summary>
static class Rankings
{
    const int Places = 30, Refreshed = 300, FirstRival = 700_000;
    const long TournamentBest = 250_000_000;

    /// <summary>The highest VIP level of each band.</summary>
    static readonly int[] Bands = [0, 3, 6, 9, 15];

    /// <summary>A week's winnings of the best rival in each band.</summary>
    static readonly long[] Best = [60_000_000, 400_000_000, 2_000_000_000, 9_000_000_000, 60_000_000_000];

    /// <summary>The games of the messages 514 to 519, and again 530 to 535.</summary>
    static readonly PlayGame[] Games = [PlayGame.NINEK, PlayGame.HILO, PlayGame.POKDENG, PlayGame.TAOPUPLA, PlayGame.KANG, PlayGame.CHICKEN];

    public static readonly Dictionary<string, Answer> Answers = new()
    {
        ["CS_USER_REQUEST_MAXIMUM_CHIP"] = (world, player, _) => TellBest(world, player),
        ["CS_USER_REQUEST_GAME_MAXIMUM_CHIP"] = (world, player, _) =>
        {
            player.Send("SC_USER_RESPONE_CACHETIME_MAXIMUM_CHIP", ("cache_time", Refreshed), ("time", (int)(Monday(world.Now).AddDays(7) - world.Now.DateTime).TotalSeconds + 1));
            SendGames(world, player, 514, false);
            Send(player, 520, Tournament(world, daysAgo: 1));
        },
        ["CS_USER_REQUEST_GAME_MAXIMUM_CHIP_PAST7"] = (world, player, _) =>
        {
            Send(player, 529, List(world, player, null, true));
            SendGames(world, player, 530, true);
            Send(player, 536, Tournament(world, daysAgo: 2));
        },
    };

    public static void TellBest(World world, Player player)
    {
        player.Send("SC_USER_RESPONE_ALL_MAXIMUM_CHIP", ("cache_time", Refreshed), ("time", 0), ("Ranking_UserDataAll", List(world, player, null, false)));
        // the boxers have no question of their own
        BoxingRoom.TellRanking(player, world.Contents, world.State.Boxers);
    }

    public static DateTime Monday(DateTimeOffset now) => now.Date.AddDays(-((int)now.DayOfWeek + 6) % 7);

    public static DateOnly Week(World world) => DateOnly.FromDateTime(Monday(world.Now));

    /// <summary>Among all accounts and the people of the house, by the most chips ever owned.</summary>
    public static int PlaceOf(World world, Player player) =>
        1 + world.State.Players.Concat(world.Contents.People.Select(static person => person.Player)).Count(other => other.HighChip > player.HighChip);

    // In the order of their ids: the last ones make the client draw.
    static void SendGames(World world, Player player, int first, bool last)
    {
        for (var i = 0; i < Games.Length; i++)
            Send(player, first + i, List(world, player, Games[i], last));
    }

    static void Send(Player player, int id, Fields list)
    {
        var message = Messages.All.First(message => !message.Up && message.Id == id);
        player.Send(message.Name, (message.Fields[0].Name, list));
    }

    static Fields List(World world, Player player, PlayGame? game, bool last)
    {
        var band = BandOf(player.VIPLevel);
        var week = Week(world);
        var part = last ? 1 : (world.Now.DateTime - Monday(world.Now)).TotalDays / 7;
        var people = world.State.Players.Where(other => BandOf(other.VIPLevel) == band).Select(other => (Player: other, Chip: Won(other)));
        return Ranked(people.Concat(Rivals(world, band).Select((rival, i) => (Player: rival, Chip: Score(band, i, last ? week.AddDays(-7) : week, game, part)))));

        long Won(Player other)
        {
            other.Merits.Turn(week);
            var won = last ? other.Merits.WonBefore : other.Merits.Won;
            return game is { } one ? won.GetValueOrDefault(one) : won.Values.Sum();
        }
    }

    static Fields Ranked(IEnumerable<(Player Player, long Chip)> people)
    {
        var best = people.Where(static entry => entry.Chip > 0).OrderByDescending(static entry => entry.Chip).Take(Places).ToList();
        return new(("users", best.Select(static entry => entry.Player.Record().And(("Chip", entry.Chip)))), ("VIPLevel", best.Select(static entry => entry.Player.VIPLevel)));
    }

    /// <summary>The rivals of all levels hold one at Pokdeng each evening, with what they have won there.</summary>
    static Fields Tournament(World world, int daysAgo)
    {
        var luck = new Random(HashCode(world.Today.DayNumber - daysAgo));
        var guests = Enumerable.Range(0, Bands.Length).SelectMany(band => Rivals(world, band)).OrderBy(_ => luck.Next())
            .DistinctBy(static guest => guest.FirstName).Take(Places).ToList();
        return Ranked(guests.Select(guest => (guest, (long)(Math.Pow(luck.NextDouble(), 2) * TournamentBest) / 100 * 100)));
    }

    static int BandOf(int vip) => Array.FindIndex(Bands, highest => vip <= highest) is >= 0 and var band ? band : Bands.Length - 1;

    /// <summary>The same people every week, each with the names that two of the contents file lend him.</summary>
    static IEnumerable<Player> Rivals(World world, int band)
    {
        var people = world.Contents.People;
        var (lowest, highest) = (band == 0 ? 0 : Bands[band - 1] + 1, Bands[band]);
        for (var i = 0; i < people.Count; i++)
        {
            var (first, id) = (Namesake(people, band, i), FirstRival + band * 100 + i);
            yield return new()
            {
                UserID = id, LoginType = "fb", UserName = $"u{id}", FirstName = first.FirstName, LastName = people[(i * 7 + band * 2) % people.Count].LastName,
                VIPLevel = lowest + i % (highest - lowest + 1),
            };
        }
    }

    static Contents.Person Namesake(List<Contents.Person> people, int band, int rival) => people[(rival + band * 5) % people.Count];

    /// <summary>The face of a rival with this name at the sign-in service, that of who lends him his. Nothing if there is no such rival.</summary>
    public static int? FaceOf(Contents contents, string name)
    {
        if (!name.StartsWith('u') || !int.TryParse(name.AsSpan(1), out var id) || id - FirstRival is not (>= 0 and var place) || place / 100 >= Bands.Length || place % 100 >= contents.People.Count)
            return null;
        return Namesake(contents.People, place / 100, place % 100).Face;
    }

    /// <summary>Each has good and bad weeks, and days on which he plays more.</summary>
    static long Score(int band, int rival, DateOnly week, PlayGame? game, double part)
    {
        if (game is null)
            return Games.Sum(one => Score(band, rival, week, one, part));
        var luck = new Random(HashCode(band, rival, week.DayNumber, (int)game));
        var reached = Math.Pow(part, 0.7 + 0.8 * luck.NextDouble());
        return (long)(Best[band] / Games.Length * Math.Pow(luck.NextDouble(), 1.5) * reached) / 100 * 100;
    }

    /// <summary>The framework's own differs from run to run.</summary>
    static int HashCode(params ReadOnlySpan<int> values)
    {
        var hash = 17;
        foreach (var value in values)
            hash = unchecked(hash * 7919 + value * 31 + 11);
        return hash & int.MaxValue;
    }
}
