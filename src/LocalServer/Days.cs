namespace Velmora.LocalServer;

/// <summary>
/// A player's days and months are those of the server's calendar. They begin before anything of theirs is told, counted or asked for,
/// wherever he is at midnight.
/// </summary>
static class Days
{
    public static void Begin(World world, Player player)
    {
        if (player.Day == world.Today)
            return;
        if (player.Day > world.Today)
        {
            // The clock was set back: the last day that he has seen is today.
            MoveBack(player, player.Day.DayNumber - world.Today.DayNumber);
        }
        else
        {
            player.Day = world.Today;
            (player.Bonuses.HelpsToday, player.Bonuses.VideosToday, player.Bonuses.DailyVideoSeen) = (0, 0, false);
            player.Social.Refused.Clear();
            player.Social.SentTo.Clear();
            player.Social.GotFrom.Clear();
            player.Social.AddedToday = 0;
        }
        Wheel.BeginMonth(world, player);
        // In the lobby the new day's presents come at once, unless one of the old day still lies before him.
        if (player is { Link: not null, Room: null, Bonuses: var bonuses } && bonuses.LoginTold > default(DateOnly) && bonuses.LoginReceived >= bonuses.LoginTold)
            Bonuses.BeginDay(world, player);
    }

    /// <summary>What the player has had today was so many days ago.</summary>
    public static void MoveBack(Player player, int days)
    {
        var (bonuses, pig) = (player.Bonuses, player.Bonuses.Pig);
        player.Day = Before(player.Day);
        player.Social.Greeted = Before(player.Social.Greeted);
        (bonuses.LoginTold, bonuses.LoginReceived, bonuses.SuperChipBought) = (Before(bonuses.LoginTold), Before(bonuses.LoginReceived), Before(bonuses.SuperChipBought));
        (bonuses.CardsMade, bonuses.CardsPlayed, pig.Told) = (Before(bonuses.CardsMade), Before(bonuses.CardsPlayed), Before(pig.Told));

        DateOnly Before(DateOnly day) => day.DayNumber < days ? day : day.AddDays(-days);
    }
}
