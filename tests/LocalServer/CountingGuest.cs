using Velmora.LocalServer;

namespace Velmora.Tests.LocalServer;

/// <summary>
/// The first one at a table, and a nuisance there. He counts the games, knows how many chips have ever come, and finds those that are missing.
/// </summary>
/// <param name="counted">The message that counts as a game.</param>
sealed class CountingGuest<TSeat> where TSeat : Seat
{
    readonly GameRoom<TSeat> _room;
    readonly HashSet<Player> _came = [];
    long _brought;

    public CountingGuest(GameRoom<TSeat> room, string counted, Action<string, Fields>? heard = null)
    {
        _room = room;
        Player.Link = (message, values) =>
        {
            Packer.Pack(Messages.Named(message), values);
            if (message == "SC_PLAYER_SIT")
                foreach (var seat in room.Seats.Values.Where(seat => _came.Add(seat.Player)))
                    _brought += seat.Chip + seat.Player.Chip;
            if (message == counted)
                Games++;
            heard?.Invoke(message, values);
        };
        room.Enter(Player, autoSit: false);
    }

    public Player Player { get; } = new() { Chip = 1_000_000_000 };
    public int Games { get; private set; }

    /// <summary>Neither with anybody who ever sat here, nor in the pot, nor with the house.</summary>
    public long Missing => _brought - _came.Sum(static player => player.Chip + player.ChipAtTable) - _room.Pot - _room.House;

    /// <summary>What a hasty or a hostile client may send; mostly a move of the game.</summary>
    public void Bother(Random random, Action play)
    {
        var seat = random.Next(20);
        switch (random.Next(16))
        {
            case 0: _room.Sit(Player, seat, random.NextInt64(), random.Next(2) == 0); break;
            case 1 when random.Next(8) == 0: _room.Stand(Player); break;
            case 2: _room.Tip(Player); break;
            case 3: _room.Give(Player, random.Next(5), seat); break;
            case 4: _room.Enter(Player, autoSit: false); break;
            default: play(); break;
        }
        Assert.Equal(0, Missing);
        Assert.All(_room.Seats.Values, static seat => Assert.True(seat.Chip >= 0));
    }
}
