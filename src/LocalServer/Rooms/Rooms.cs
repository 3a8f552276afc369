namespace Velmora.LocalServer;

/// <summary>All tables. They are set up, with computer players, when somebody first asks for their stake.</summary>
public sealed class Rooms(Contents contents, Random random, Action<string> log, string? script = null)
{
    const int TablesPerStake = 6;

    readonly Dictionary<int, TableRoom> _byId = [];
    readonly Dictionary<Table, List<TableRoom>> _byTable = [];

    /// <summary>The others rest: nothing moves at a table that nobody sees.</summary>
    public IEnumerable<Room> WithPeople => _byId.Values.Where(room => room.People.Count > 0).ToList();

    /// <summary>The games whose tables stand. Null for the others.</summary>
    TableRoom? Make(int id, Table table)
    {
        var written = script == null ? null : new Script(script, table.Game);
        return table.Game switch
        {
            PlayGame.NINEK => new NineK(id, table, contents, random) { Script = written },
            PlayGame.HILO => new DiceRoom(id, table, contents, random, DiceRules.Hilo) { Script = written },
            PlayGame.TAOPUPLA => new DiceRoom(id, table, contents, random, DiceRules.TaoPuPla) { Script = written },
            _ => null,
        };
    }

    public TableRoom? Get(long id) => _byId.GetValueOrDefault((int)id);

    public IReadOnlyList<TableRoom> Of(Table table)
    {
        if (_byTable.TryGetValue(table, out var rooms))
            return rooms;
        _byTable[table] = rooms = [];
        for (var i = 0; i < TablesPerStake && Open(table) is { } room; i++)
        {
            // the first table is full, the last one empty
            var most = room.MostBots;
            for (var bots = i == 0 ? most : i == TablesPerStake - 1 ? 0 : random.Next(2, most); bots > 0; bots--)
                room.SeatBot();
        }
        return rooms;
    }

    /// <summary>The liveliest table with a free seat, or a new one. Null when the game has no tables.</summary>
    public TableRoom? WithFreeSeat(Table table, Room? except = null) =>
        Of(table).Where(room => room != except && room.Seats.Count < room.Places.Count())
            .MaxBy(room => room.People.Count * 100 + room.Seats.Count) ?? Open(table);

    public int PeopleAt(PlayGame game, int stake, int mode) =>
        _byId.Values.Where(room => room.Table.Game == game && room.Table.StakeIndex == stake && room.Table.Mode == mode).Sum(room => room.People.Count);

    public Player? Bot(long userId) =>
        _byId.Values.SelectMany(room => room.Seats.Values).FirstOrDefault(seat => seat.Player.UserID == userId)?.Player;

    TableRoom? Open(Table table)
    {
        if (Make(101 + _byId.Count, table) is not { } room)
            return null;
        _byId[room.Id] = room;
        room.Log = log;
        room.Liven();
        _byTable[table].Add(room);
        return room;
    }
}
