namespace Velmora.LocalServer;

/// <summary>
/// The piggy bank: it fills by itself, faster for who plays, and is emptied by a purchase. One that nobody breaks in time is
/// followed by an empty one.
/// </summary>
public sealed class Pig
{
    /// <summary>What came in for games is told so many seconds after the return to the lobby, so that it is seen to fall in.</summary>
    const int TellGamesAfter = 6;

    public DateTimeOffset Since { get; set; }

    /// <summary>For games played meanwhile.</summary>
    public long Won { get; set; }

    /// <summary>How many games have been counted.</summary>
    public int Games { get; set; }

    /// <summary>The last day on which it was told what came in since the one before, and what was in it then.</summary>
    public DateOnly Told { get; set; }
    public long ToldChips { get; set; }

    internal static readonly Dictionary<string, Answer> Answers = new()
    {
        ["CS_PIGGY_REQUEST_DATA"] = (world, player, _) => Tell(world, player),
        // its own figure is known here; what the client shows does not matter
        ["CS_PIGGY_CHECK_BREAK_CHIP"] = (world, player, _) => Tell(world, player),
    };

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

    static decimal SecondsLeft(World world, Player player) => (decimal)(player.Bonuses.Pig.Since.AddDays(world.Contents.Pig.Days) - world.Now).TotalSeconds;

    static long Inside(World world, Player player)
    {
        var (pig, rules) = (player.Bonuses.Pig, world.Contents.Pig);
        if (pig.Since.AddDays(rules.Days) < world.Now)
            Begin(world, pig);
        return Math.Min((long)(world.Now - pig.Since).TotalSeconds * rules.PerSecond + pig.Won, rules.Full);
    }

    static void Begin(World world, Pig pig) => (pig.Since, pig.Won, pig.ToldChips) = (world.Now, 0, 0);

    /// <summary>Pays what is in the pig and begins a new one.</summary>
    internal static void Break(World world, Player player)
    {
        var chips = Inside(world, player);
        Begin(world, player.Bonuses.Pig);
        player.Send("SC_PIGGY_BREAK_COMPLETE", ("chip", chips));
        player.AddChip(chips);
        Tell(world, player);
    }
}
