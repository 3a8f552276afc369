/*
 * Answers what players send about the two kinds of arenas, through a table from message name to
 * handler. Listing and joining work on the world and the game's stakes, and both ways of joining
 * end in Join, which checks stake and chips before Lobby takes over. Everything else goes through
 * At to the ArenaRoom that the player is in.
 */
namespace Velmora.LocalServer;

/// <summary>The way into the arenas, and what players do there. The messages of the two kinds differ in their names only.</summary>
static class Arenas
{
    /// <summary>
    /// Each name ends with its game, which keeps the keys of the two sets apart; ToDictionary would
    /// throw on a key that came twice.
    /// </summary>
    public static readonly Dictionary<string, Answer> Answers = new[] { PlayGame.CHICKEN, PlayGame.BOXING }.SelectMany(AnswersOf).ToDictionary();

    static Dictionary<string, Answer> AnswersOf(PlayGame game) => new()
    {
        [$"CS_USER_REQUEST_ROOM_LIST_{game}"] = (world, player, _) => List(world, player, game),
        [$"CS_USER_QUICK_JOIN_ROOM_{game}"] = (world, player, _) => QuickJoin(world, player, game),
        [$"CS_REQUEST_JOIN_ROOM_{game}"] = (world, player, request) => Join(world, player, game, Array.IndexOf(world.Contents.Stakes[game], request.Long("min_cost"))),

        [$"CS_PLAYER_SIT_{game}"] = At((room, player, _) => room.Sit(player)),
        [$"CS_PLAYER_BET_{game}"] = At((room, player, request) => room.Bet(player, Ring(request), request.Long("chips"), request.Int("side"))),
        [$"CS_PLAYER_INFO_{game}"] = At((room, player, request) => room.TellInfo(player, request.Long("user_id"))),
        [$"CS_REQUEST_PLAYER_LIST_{game}"] = At((room, player, request) => room.TellList(player, Ring(request))),
        [$"CS_PLAYER_CHIP_{game}"] = At((room, player, request) => room.Give(player, request.Int("idx"), request.Int("other_seat"), Ring(request))),
        [$"CS_PLAYER_EMOTION_{game}"] = At((room, player, request) => room.Emote(player, request.Int("emo_id"), request.Int("other_seat"), Ring(request))),
    };

    /// <summary>
    /// A request from a player who is in no arena room is dropped without an answer.
    /// </summary>
    static Answer At(Action<ArenaRoom, Player, Fields> answer) => (_, player, request) =>
    {
        if (player.Room is ArenaRoom room)
            room.Clock.Run(() => answer(room, player, request));
    };

    /// <summary>
    /// The number is passed on as it came; the room checks its range in Watch.
    /// </summary>
    static int Ring(Fields request) => request.Int(request.ContainsKey("arena") ? "arena" : "field");

    /// <summary>The dearest first; the client has an order of its own.</summary>
    static void List(World world, Player player, PlayGame game) => player.Send($"SC_USER_ROOM_LIST_{game}", ("rooms",
        world.Contents.Stakes[game].Select((cost, stake) => new Fields(("user_count", Lobby.Crowd(world, game, stake, 0)), ("min_cost", cost))).Reverse()));

    /// <summary>Where his bets still lie, or the dearest room whose smallest bet the player has ten times.</summary>
    static void QuickJoin(World world, Player player, PlayGame game) =>
        Join(world, player, game, world.Rooms.WithBetsOf(player, game)?.Table.StakeIndex ?? Math.Max(0, Array.FindLastIndex(world.Contents.Stakes[game], cost => 10 * cost <= player.Chip)));

    public static void Join(World world, Player player, PlayGame game, int stake)
    {
        // A min_cost that matches no stake arrives as -1. The cast makes a huge number of it, so
        // one comparison refuses it along with indexes past the end.
        if ((uint)stake >= world.Contents.Stakes[game].Length)
            player.Send("SC_DIALOG", ("message", "ไม่พบห้องที่เลือกค่ะ"));
        else if (player.Chips < world.Contents.Stakes[game][stake])
            player.Send("SC_DIALOG_CODE", ("code", 2));
        else
            Lobby.Join(world, player, world.Rooms.Arena(world.Contents.Table(game, stake)));
    }
}
