using Velmora.LocalServer;

namespace Velmora.Tests.LocalServer;

/// <summary>A game of the server, on a clock that the test moves, and what the first person at its table was told.</summary>
public abstract class TableRounds<TRoom> where TRoom : TableRoom
{
    protected static readonly Contents _contents = Contents.Load();

    /// <summary>They would carry chips from one table to another, where each table's are counted.</summary>
    static TableRounds() => _contents.People.Clear();

    protected readonly List<(double At, string Message, Fields Values, string Frame)> _seen = [];

    protected IEnumerable<(double At, string Message, Fields Values, string Frame)> Seen(string message) => _seen.Where(seen => seen.Message == message);

    protected Player Enter(TRoom room, long chips)
    {
        var player = new Player { UserID = 7 + room.People.Count, LoginType = "g2", Level = 8, Chip = chips };
        var seen = room.People.Count == 0 ? _seen : [];
        player.Link = (message, values) =>
            seen.Add((Math.Round(room.Clock.Now.TotalSeconds, 3), message, values, Convert.ToHexString(Packer.Pack(Messages.Named(message), values))));
        room.Enter(player, autoSit: false);
        return player;
    }

    protected Player Sit(TRoom room, int seat, long chips, long balance = 0)
    {
        var player = Enter(room, chips + balance);
        Assert.True(room.Sit(player, seat, chips, false));
        return player;
    }

    protected static void SitBot(TRoom room, int seat, long chips, int look = 3) =>
        Assert.True(room.Sit(new Player { UserID = 900_000 + seat, BotIdx = look, Gender = look == 6 ? "female" : "male", Chip = chips }, seat, chips, false));

    protected static void Until(TRoom room, Func<bool> done)
    {
        for (var i = 0; i < 2_000 && !done(); i++)
            room.Clock.Advance(0.1);
        Assert.True(done());
    }
}
