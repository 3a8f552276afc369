namespace Velmora.LocalServer;

/// <summary>
/// The piggy bank: it fills by itself, faster for who plays, and is emptied by a purchase. One that nobody breaks in time is
/// followed by an empty one.
/// </summary>
public sealed class Pig
{
    /// <summary>What came in for games is told so many seconds after the return to the lobby, so that it is seen to fall in.</summary>
    const int TellGamesAfter = 6;

    /// <summary>By so much a client may see a pig end later than it does, or sooner.</summary>
    static readonly TimeSpan _late = TimeSpan.FromSeconds(5);

    public DateTimeOffset Since { get; set; }

    /// <summary>For games played meanwhile. An earlier server could take out more than there was.</summary>
    public long Won { get; set => field = Math.Max(value, 0); }

    /// <summary>How many games have been counted.</summary>
    public int Games { get; set; }

    /// <summary>What the player has gone to the store for, until it is sold or he is back.</summary>
    public Weighing? Wanted { get; set; }

    /// <summary>The one before at its end, if nobody has bought it.</summary>
    public Weighing? Ended { get; set; }

    /// <summary>The last day on which it was told what came in since the one before, and what was in it then.</summary>
    public DateOnly Told { get; set; }
    public long ToldChips { get; set; }

    internal static readonly Dictionary<string, Answer> Answers = new()
    {
        ["CS_PIGGY_REQUEST_DATA"] = (world, player, _) =>
        {
            player.Bonuses.Pig.Look(world);
            Tell(world, player);
        },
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
        var now = new Weighing(world.Now, Inside(world, player), Won);
        Wanted = Ended != null && (now.At - Ended.At).Duration() < _late ? Ended : now;
    }

    /// <summary>Whoever looks at the pig is back from the store. Only when it ends the window asks by itself, also while he is there.</summary>
    void Look(World world)
    {
        if (Wanted?.At >= Since && Since.AddDays(world.Contents.Pig.Days) - world.Now > _late)
            Wanted = null;
    }

    static void Tell(World world, Player player)
    {
        var pig = world.Contents.Pig;
        player.Send("SC_PIGGY_DATA", ("cur_chip", Inside(world, player)), ("max_chip", pig.Full), ("time_", SecondsLeft(world, player)), ("cps", pig.PerSecond));
        player.Send("SC_PIGGY_BREAK_PROMO", ("PiggyMultiply", 1));
    }

    /// <summary>The lobby hears at once that another one has begun: it would show the old one as full for ever.</summary>
    internal static void TellEnd(World world, Player player)
    {
        if (player.Room == null && player.Bonuses.Pig.Since > default(DateTimeOffset) && SecondsLeft(world, player) == 0)
            Tell(world, player);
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

    /// <summary>
    /// The store takes what was in the pig when the player went there, however long he has stayed; or what is inside, if it was not
    /// weighed. The next one begins with that, unless another one already had.
    /// </summary>
    internal static long Sell(World world, Player player)
    {
        var pig = player.Bonuses.Pig;
        var now = new Weighing(world.Now, Inside(world, player), pig.Won);
        var sold = pig.Wanted ?? now;
        (pig.Wanted, pig.Ended) = (null, null);
        if (pig.Since <= sold.At)
            (pig.Since, pig.Won, pig.ToldChips) = (sold.At, pig.Won - sold.Won, 0);
        return sold.Chips;
    }

    /// <summary>One that was sold is paid for.</summary>
    internal static void Break(World world, Player player, long chips)
    {
        player.Send("SC_PIGGY_BREAK_COMPLETE", ("chip", chips));
        player.AddChip(chips);
        Tell(world, player);
    }
}
