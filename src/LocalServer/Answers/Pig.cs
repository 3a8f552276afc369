namespace Velmora.LocalServer;

/// <summary>
/// The piggy bank: it fills by itself, faster for who plays, and is emptied by a purchase. One that nobody breaks in time is
/// followed by an empty one.
/// </summary>
public sealed class Pig
{
    /// <summary>What came in for games is told so many seconds after the return to the lobby, so that it is seen to fall in.</summary>
    const int TellGamesAfter = 6;

    /// <summary>So long is a player at the store.</summary>
    static readonly TimeSpan _patience = TimeSpan.FromMinutes(10);

    /// <summary>So long may a client still show a pig that has ended.</summary>
    static readonly TimeSpan _late = TimeSpan.FromSeconds(5);
    const int MostWeighed = 20;

    public DateTimeOffset Since { get; set; }

    /// <summary>For games played meanwhile.</summary>
    public long Won { get; set; }

    /// <summary>How many games have been counted.</summary>
    public int Games { get; set; }

    /// <summary>What the player went to the store for, until it is paid.</summary>
    public List<Weighing> Weighed { get; set; } = [];

    /// <summary>The one before at its end, if nobody has broken it.</summary>
    public Weighing? Ended { get; set; }

    /// <summary>The last day on which it was told what came in since the one before, and what was in it then.</summary>
    public DateOnly Told { get; set; }
    public long ToldChips { get; set; }

    internal static readonly Dictionary<string, Answer> Answers = new()
    {
        ["CS_PIGGY_REQUEST_DATA"] = (world, player, _) => Tell(world, player),
        ["CS_PIGGY_CHECK_BREAK_CHIP"] = (world, player, _) =>
        {
            player.Bonuses.Pig.Weigh(world, player);
            Tell(world, player);
        },
    };

    /// <summary>What was in it at some moment, and the part of that for games.</summary>
    public sealed record Weighing(DateTimeOffset At, long Chips, long Won);

    /// <summary>The pig's own figure counts, not what the client shows. It is kept, since the pig may end before the store has sold it.</summary>
    void Weigh(World world, Player player)
    {
        var chips = Inside(world, player);
        Weighed.Add(Ended != null && (world.Now - Ended.At).Duration() < _late ? Ended with { At = world.Now } : new(world.Now, chips, Won));
        if (Weighed.Count > MostWeighed)
            Weighed.RemoveAt(0);
    }

    static void Tell(World world, Player player)
    {
        var pig = world.Contents.Pig;
        player.Send("SC_PIGGY_DATA", ("cur_chip", Inside(world, player)), ("max_chip", pig.Full), ("time_", SecondsLeft(world, player)), ("cps", pig.PerSecond));
        player.Send("SC_PIGGY_BREAK_PROMO", ("PiggyMultiply", 1));
    }

    /// <summary>The lobby shows the pig, and what has come into it since yesterday or for games just played.</summary>
    internal static void Enter(World world, Player player)
    {
        Tell(world, player);
        var pig = player.Bonuses.Pig;
        if (pig.Told != world.Today)
        {
            var chips = Inside(world, player);
            if (pig.Told != default && chips > pig.ToldChips)
                player.Send("SC_PIGGY_DAILY_RECEIVED", ("daily_chip", chips - pig.ToldChips));
            (pig.Told, pig.ToldChips) = (world.Today, chips);
        }
        if (player.PlayCount > pig.Games)
            world.Clock.After(TellGamesAfter, () => AddGames(world, player));
    }

    static void AddGames(World world, Player player)
    {
        var pig = player.Bonuses.Pig;
        if (player.PlayCount <= pig.Games)
            return;
        (pig.Won, pig.Games) = (pig.Won + (player.PlayCount - pig.Games) * world.Contents.Pig.PerGame, player.PlayCount);
        player.Send("SC_PIGGY_UPDATE", ("cur_chip", Inside(world, player)), ("max_chip", world.Contents.Pig.Full), ("time_", SecondsLeft(world, player)));
    }

    static decimal SecondsLeft(World world, Player player) => (decimal)Math.Max(0, (player.Bonuses.Pig.Since.AddDays(world.Contents.Pig.Days) - world.Now).TotalSeconds);

    static long Inside(World world, Player player)
    {
        var (pig, rules) = (player.Bonuses.Pig, world.Contents.Pig);
        if (pig.Since > world.Now)   // the clock was set back
            pig.Since = world.Now;
        var ends = pig.Since.AddDays(rules.Days);
        if (ends <= world.Now)
        {
            pig.Ended = new(ends, At(ends), 0);
            (pig.Since, pig.Won, pig.ToldChips) = (world.Now, 0, 0);
        }
        return At(world.Now);

        long At(DateTimeOffset moment) => Math.Min((long)(moment - pig.Since).TotalSeconds * rules.PerSecond + pig.Won, rules.Full);
    }

    /// <summary>Pays what was in the pig when the player went to buy it. The next one has begun then, unless another one already had.</summary>
    internal static void Break(World world, Player player, DateTimeOffset bought)
    {
        var pig = player.Bonuses.Pig;
        var now = new Weighing(world.Now, Inside(world, player), pig.Won);
        var sold = pig.Weighed.FindLast(one => one.At <= bought && bought <= one.At + _patience) ?? now;
        pig.Weighed.RemoveAll(one => one.At <= bought);
        pig.Ended = null;
        if (pig.Since <= sold.At)
            (pig.Since, pig.Won, pig.ToldChips) = (sold.At, pig.Won - sold.Won, 0);
        player.Send("SC_PIGGY_BREAK_COMPLETE", ("chip", sold.Chips));
        player.AddChip(sold.Chips);
        Tell(world, player);
    }
}
