/*
 * Answers the client's tournament requests while no tournament takes place. The table maps each
 * request name to a handler that sends its reply through the player, and TellLadders sends the
 * ladder settings with an empty tournament list. Nothing is stored here.
 */
namespace Velmora.LocalServer;

/// <summary>Neither tournament is held yet: the lobby's questions get an answer, a sign-up a refusal.</summary>
static class Tournaments
{
    public static readonly Dictionary<string, Answer> Answers = new()
    {
        ["CS_REQUEST_TOURNAMENT_DATA"] = (world, player, _) =>
        {
            // Tomorrow at 20:00, counted from the world's Today with the UTC offset of world.Now,
            // in Unix seconds. It is worked out anew for each request, and the end lies 3600
            // seconds, one hour, after it.
            var start = new DateTimeOffset(world.Today.AddDays(1).ToDateTime(new TimeOnly(20, 0)), world.Now.Offset).ToUnixTimeSeconds();
            player.Send("SC_TOURNAMENT_DATA", ("game", 0), ("startTime", start), ("endTime", start + 3600), ("rewardList", world.Contents.TournamentPrizes));
            player.Send("SC_TOURNAMENT_RANK", ("game", 0), ("total_reward", world.Contents.TournamentPrizes.Sum()), ("rankList", Array.Empty<Fields>()));
        },
        ["CS_REQUEST_TOURNAMENT_LAST_RANK"] = (_, player, request) => player.Send("SC_TOURNAMENT_LAST_RANK",
            ("game", request.Int("game")), ("room_index", Math.Max(request.Int("room_index"), 0)), ("lastRankList", Array.Empty<Fields>())),
        ["CS_ENTER_QUICK_TOURNAMENT_ROOM"] = NotHeld,
        ["CS_USER_TOUR_REGISTER"] = NotHeld,
        ["CS_USER_TOUR_UNREGISTER"] = (_, player, _) => player.Send("SC_TOUR_UNREGISTER"),
        ["CS_USER_TOUR_GET_REWARD"] = NotHeld,
    };

    public static void TellLadders(World world, Player player)
    {
        player.Send("SC_TOUR_CONFIG", ("TourConfig", new[] { 1, 2 }.Select(id => new Fields(("tour_id", id), ("tour_max", 10), ("tour_strike_chip", int.MaxValue)))));
        player.Send("SC_TOUR_DATA", ("TournamentDataList", Array.Empty<Fields>()));
    }

    /// <summary>
    /// Shared by the requests that would need a running tournament; the player gets a dialog
    /// instead of the reply.
    /// </summary>
    static void NotHeld(World world, Player player, Fields request) =>
        player.Send("SC_DIALOG", ("message", "ขณะนี้ไม่มีทัวร์นาเมนต์ค่ะ"));
}
