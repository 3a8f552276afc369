using Velmora.LocalServer;

namespace Velmora.Tests.LocalServer;

/// <summary>Knows how many chips have ever come to a server, and finds those that are missing there.</summary>
public sealed class Ledger
{
    readonly World _world;
    readonly HashSet<object> _known = [];
    long _brought;

    public Ledger(World world, params IEnumerable<PlayGame> games)
    {
        _world = world;
        // their fights have been going on for a while when somebody comes
        foreach (var game in games.Where(static game => game is PlayGame.CHICKEN or PlayGame.BOXING))
            for (var stake = 0; stake < world.Contents.Stakes[game].Length; stake++)
                world.Rooms.Arena(world.Contents.Table(game, stake));
    }

    public long Open(Player player) => _world.Rooms.All<Room>().SelectMany(room => room.Staked).Where(stake => stake.Player == player).Sum(stake => stake.Chips);

    public long Missing
    {
        get
        {
            var rooms = _world.Rooms.All<Room>().ToList();
            var players = _world.Everybody.Concat(rooms.SelectMany(room => room.Company.Concat(room.Staked.Select(stake => stake.Player))));
            _brought += players.Where(_known.Add).Sum(player => player.Chips) + rooms.Where(_known.Add).Sum(room => room.House);
            return _brought - _known.OfType<Player>().Sum(player => player.Chip + player.ChipAtTable) - rooms.Sum(room => room.Pot + room.House);
        }
    }
}
