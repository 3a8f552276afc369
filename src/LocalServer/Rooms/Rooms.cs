namespace Velmora.LocalServer;

/// <summary>All tables and arenas. They are set up, with computer players, when somebody first asks for their stake.</summary>
public sealed class Rooms(World world, string? script)
{
    const int TablesPerStake = 6;

    /// <summary>Lists that were open when the server ended still show its numbers: the next one has others, or they would lead to other stakes.</summary>
    readonly int _before = 100 + 1_000 * (world.State.Starts++ % 9);

    readonly Dictionary<int, Room> _byId = [];
    readonly Dictionary<Table, List<TableRoom>> _tables = [];
    readonly Dictionary<Table, ArenaRoom> _arenas = [];

    public IEnumerable<Room> Busy => _byId.Values.Where(room => room.IsBusy).ToList();

    /// <summary>The games whose tables stand. Null for the others.</summary>
    TableRoom? Make(int id, Table table)
    {
        var written = Written(table.Game);
        return table.Game switch
        {
            PlayGame.NINEK => new NineK(id, table, world.Contents, world.Random) { Script = written },
            PlayGame.KANG => new Kang(id, table, world.Contents, world.Random) { Script = written },
            PlayGame.POKDENG => new Pokdeng(id, table, world.Contents, world.Random) { Script = written },
            PlayGame.HILO => new DiceRoom(id, table, world.Contents, world.Random, DiceRules.Hilo) { Script = written },
            PlayGame.TAOPUPLA => new DiceRoom(id, table, world.Contents, world.Random, DiceRules.TaoPuPla) { Script = written },
            _ => null,
        };
    }

    /// <summary>A slip in the script is an IOException that says where it is.</summary>
    Script? Written(PlayGame game)
    {
        try
        {
            return script == null ? null : new Script(script, game);
        }
        catch (FormatException fault)
        {
            throw new IOException($"{world.Settings.ScriptFile}: {fault.Message}", fault);
        }
    }

    public TableRoom? Get(long id) => _byId.GetValueOrDefault((int)id) as TableRoom;

    public IReadOnlyList<TableRoom> Of(Table table)
    {
        if (_tables.TryGetValue(table, out var rooms))
            return rooms;
        _tables[table] = rooms = [];
        for (var i = 0; i < TablesPerStake && Open(table) is { } room; i++)
        {
            // the first table is full, the last one empty
            var most = room.MostBots;
            for (var bots = i == 0 ? most : i == TablesPerStake - 1 ? 0 : world.Random.Next(2, most); bots > 0; bots--)
                room.SeatBot();
        }
        return rooms;
    }

    /// <summary>The liveliest table with a free seat, or a new one. Null when the game has no tables.</summary>
    public TableRoom? WithFreeSeat(Table table, Room? except = null) =>
        Liveliest(table, room => room != except && room.Free > 0) ?? Open(table);

    /// <summary>The dice board where his bets still lie, or one with a free seat.</summary>
    public TableRoom? For(Player player, Table table) => WithBetsOf(player, table.Game, table.StakeIndex) as TableRoom ?? WithFreeSeat(table);

    /// <summary>The dice board or arena, of any stake or of this one, where his bets still lie, or most of them. A hand of cards that he has left is lost.</summary>
    public Room? WithBetsOf(Player player, PlayGame game, int? stake = null) => _byId.Values
        .Where(room => room is DiceRoom or ArenaRoom && room.Table.Game == game && (stake == null || room.Table.StakeIndex == stake) && room.StakeOf(player) > 0)
        .MaxBy(room => room.StakeOf(player));

    public TableRoom? Liveliest(Table table, Func<TableRoom, bool> fits) =>
        Of(table).Where(fits).MaxBy(static room => room.People.Count * 100 + room.Seats.Count);

    /// <summary>There is one for each stake, and everybody is in it.</summary>
    public ArenaRoom Arena(Table table)
    {
        if (_arenas.TryGetValue(table, out var room))
            return room;
        _arenas[table] = room = table.Game == PlayGame.BOXING
            ? new BoxingRoom(NextId, table, world.Contents, world.Random) { Faults = world.Faults, Books = world.State.Boxers }
            : new ChickenRoom(NextId, table, world.Contents, world.Random) { Faults = world.Faults };
        Add(room);
        room.Open();
        return room;
    }

    /// <summary>A table that no list has. It is taken away some time after everybody has gone.</summary>
    public void Add(TournamentTable table)
    {
        foreach (var old in _byId.Values.Where(static room => room is { IsClosed: true, IsBusy: false }).ToList())
            _byId.Remove(old.Id);
        Add((Room)table);
    }

    public IEnumerable<T> All<T>() => _byId.Values.OfType<T>();

    public int PeopleAt(PlayGame game, int stake, int mode) =>
        _byId.Values.Where(room => room.Table.Game == game && room.Table.StakeIndex == stake && room.Table.Mode == mode).Sum(room => room.People.Count);

    public Player? Bot(long userId) => _byId.Values.SelectMany(room => room.Company).FirstOrDefault(player => player.UserID == userId);

    TableRoom? Open(Table table)
    {
        if (Make(NextId, table) is not { } room)
            return null;
        Add(room);
        room.Liven();
        _tables[table].Add(room);
        return room;
    }

    public int NextId => _byId.Keys.DefaultIfEmpty(_before).Max() + 1;

    void Add(Room room)
    {
        _byId[room.Id] = room;
        room.Log = world.Log;
        room.Wins = (player, chips) => player.Merits.Win(Rankings.Week(world), room.Table.Game, chips);
        room.Ranks = player => Rankings.PlaceOf(world, player);
        room.Tells = (player, type, chips) => Mails.Post(world, player, new Mail { Type = type, Source = $"{room.Table.Game}".ToLowerInvariant(), Chip = chips });
    }
}
