namespace Velmora.LocalServer;

/// <summary>
/// The people of contents.yaml have lives of their own while somebody is on: they come and go, sit down at tables, send gifts,
/// invite their friends, and now and then one of them wants to know somebody new.
/// </summary>
static class Lives
{
    const double Pause = 12, ComesAfter = 3;
    const int Patience = 200;
    /// <summary>Strangers leave a player alone at first.</summary>
    static readonly TimeSpan _shy = TimeSpan.FromMinutes(10);
    /// <summary>So long does somebody stay who has invited a friend.</summary>
    static readonly TimeSpan _waits = TimeSpan.FromMinutes(5);

    /// <summary>Where one sits with his friends, and sees them.</summary>
    static readonly PlayGame[] _games = [PlayGame.NINEK, PlayGame.KANG, PlayGame.POKDENG];

    public static void Begin(World world)
    {
        foreach (var person in world.Contents.People.Where(person => person.Online && world.Random.Next(3) > 0))
            SitDown(world, person.Player);
        GoOn(world);
    }

    static void GoOn(World world) => world.Clock.After(Pause * (0.5 + world.Random.NextDouble()), () =>
    {
        GoOn(world);
        if (world.Online.Any())
            Live(world);
    });

    static void Live(World world)
    {
        var person = world.Contents.People[world.Random.Next(world.Contents.People.Count)];
        switch (world.Random.Next(8))
        {
            case 0 or 1: ComeOrGo(world, person); break;
            case 2 or 3 when person.Online: SitDown(world, person.Player); break;
            default:
                if (world.Online.MinBy(_ => world.Random.Next(1000)) is { } player)
                    Meet(world, player);
                break;
        }
    }

    /// <summary>Nobody leaves a table where somebody watches or is expected, and most are on at any time.</summary>
    static void ComeOrGo(World world, Contents.Person person)
    {
        if (person.Player.Room is { IsBusy: true } || person.WaitsUntil > world.Now || person.Online && world.Contents.People.Count(static one => one.Online) * 2 <= world.Contents.People.Count)
            return;
        person.Online = !person.Online;
        (person.Player.Room as TableRoom)?.Stand(person.Player);
        Friends.TellStatus(world, person.Player, person.Online);
    }

    /// <summary>At a small stake, where his friends can follow him: the last seat is for them.</summary>
    static void SitDown(World world, Player person)
    {
        foreach (var game in _games.OrderBy(_ => world.Random.Next(1000)))
            if (person.Room != null || world.Rooms.Liveliest(world.Contents.Table(game, world.Random.Next(1, 3)), room => room.Suits(person))?.Seat(person) == true)
                return;
    }

    /// <summary>To the table where he sits.</summary>
    public static void Invite(World world, Player person, Player player)
    {
        if (world.Contents.People.Find(one => one.Player == person) is { } host)
        {
            SitDown(world, person);
            (person.Room as TableRoom)?.Keep(person);
            host.WaitsUntil = world.Now + _waits;
        }
        // nobody can follow him into a tournament
        if (person.Room is not { IsClosed: true })
            player.Send("SC_FRIEND_INVITE_PLAY", ("user_id", person.UserID));
    }

    static void Meet(World world, Player player)
    {
        // mostly somebody who knows him
        var others = world.Contents.People.Where(one => one.Online && !player.Social.Muted.Contains(one.Player.UserID)).Select(one => one.Player)
            .ToLookup(one => player.Social.Friends.Contains(one.UserID));
        if (others[world.Random.Next(5) > 0].MinBy(_ => world.Random.Next(1000)) is not { } person)
            return;
        world.Keeper.Must();
        if (!player.Social.Friends.Contains(person.UserID))
        {
            if (player.Room == null && world.Now - player.CameAt > _shy && player.Social.Requests.Count < 2 && world.Random.Next(4) == 0)
                Friends.Ask(world, person, player);
        }
        else if (world.Random.Next(3) > 0)
            Friends.SendChip(world, person, player);
        else if (player.Room == null)
            Invite(world, person, player);
    }

    /// <summary>Who is written to looks in, if he was away, and stays for the talk.</summary>
    public static void Answer(World world, Contents.Person person, Player player, string words) => world.Clock.After(2.5, () =>
    {
        person.WaitsUntil = world.Now + _waits;
        if (!person.Online)
        {
            person.Online = true;
            Friends.TellStatus(world, person.Player, online: true);
        }
        world.Keeper.Must();
        Mails.Write(world, person.Player, player, words);
    });

    /// <summary>Somebody has invited him: he says so, and comes to the table where the player is or will be.</summary>
    public static void Accept(World world, Player person, Player player)
    {
        var words = world.Contents.Coming;
        world.Clock.After(2, () =>
        {
            world.Keeper.Must();
            Mails.Write(world, person, player, words[world.Random.Next(words.Count)]);
        });
        Come(Patience);

        void Come(int left) => world.Clock.After(ComesAfter, () =>
        {
            if (player.Link == null || left == 0 || player.Room is TableRoom room && (room.SeatOf(person) != null || room.Seat(person)))
                return;
            Come(left - 1);
        });
    }
}
