namespace Velmora.LocalServer;

/// <summary>Who has the most chips. One list serves every game until the games keep books of their own.</summary>
static class Rankings
{
    const int Places = 30;
    const int Lasts = 300;

    public static readonly Dictionary<string, Answer> Answers = new()
    {
        ["CS_USER_REQUEST_MAXIMUM_CHIP"] = (world, player, _) =>
        {
            player.Send("SC_USER_RESPONE_ALL_MAXIMUM_CHIP", ("cache_time", Lasts), ("time", 0), ("Ranking_UserDataAll", Richest(world, 0)));
            // the boxers have no question of their own
            BoxingRoom.TellRanking(player, world.Contents, world.State.Boxers);
        },
        ["CS_USER_REQUEST_GAME_MAXIMUM_CHIP"] = (world, player, _) =>
        {
            player.Send("SC_USER_RESPONE_CACHETIME_MAXIMUM_CHIP", ("cache_time", Lasts), ("time", Lasts));
            SendLists(world, player, 514, 520);
        },
        ["CS_USER_REQUEST_GAME_MAXIMUM_CHIP_PAST7"] = (world, player, _) => SendLists(world, player, 529, 536),
    };

    /// <summary>In the order of their ids: the last ones make the client draw.</summary>
    static void SendLists(World world, Player player, int first, int last)
    {
        foreach (var message in Messages.All.Where(message => !message.Up && message.Id >= first && message.Id <= last).OrderBy(message => message.Id))
            player.Send(message.Name, (message.Fields[0].Name, Richest(world, message.Id)));
    }

    /// <summary>The people of the contents file take other places in each list, or all lists would look alike.</summary>
    static Fields Richest(World world, int list)
    {
        var people = world.Contents.People.Select((person, i) => (person.Player, Chip: person.Player.Chip / (1 + (i * 7 + list) % 5)));
        var best = world.State.Players.Select(player => (Player: player, Chip: player.HighChip)).Concat(people)
            .OrderByDescending(entry => entry.Chip).Take(Places).ToList();
        return new Fields(("users", best.Select(entry => entry.Player.Record().And(("Chip", entry.Chip)))),
            ("VIPLevel", best.Select(entry => entry.Player.VIPLevel)));
    }
}
