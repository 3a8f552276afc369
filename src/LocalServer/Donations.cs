/*
 * Keeps the chips that players give away and answers the requests for the ranking, the history and
 * a new gift. Gifts are appended to one list in the world's state. The ranking groups them by
 * giver and shows the latest message, and TellHistory reads from the end, so the list must stay in
 * order of arrival. Describe turns a gift or a giver's sum into a row.
 */
namespace Velmora.LocalServer;

/// <summary>Chips given to the house with a word, for the honour.</summary>
public sealed class Donation
{
    public int From { get; set; }
    public long Chip { get; set; }
    public string Message { get; set; } = "";
    public DateTimeOffset Time { get; set; }

    internal static readonly Dictionary<string, Answer> Answers = new()
    {
        ["CS_REQUEST_DONATE_RANKING"] = (world, player, _) => player.Send("SC_SEND_DONATE_RANKING", ("rows",
            world.State.Donations.GroupBy(donation => donation.From)
                .Select(all => new Donation { From = all.Key, Chip = all.Sum(one => one.Chip), Message = all.Last().Message, Time = all.Last().Time })
                .OrderByDescending(all => all.Chip).Take(20).Select(all => Describe(world, all)))),
        ["CS_REQUEST_DONATE_HISTORY"] = (world, player, _) => TellHistory(world, player),
        ["CS_SEND_DONATE"] = (world, player, request) =>
        {
            var chip = request.Long("chip");
            // Zero and less end here without a reply; a negative amount would pass the balance
            // check and be credited by AddChip(-chip).
            if (chip <= 0)
                return;
            if (chip > player.Chip)
            {
                player.Send("SC_DIALOG_CODE", ("code", 2));
                return;
            }
            world.State.Donations.Add(new Donation { From = player.UserID, Chip = chip, Message = Typed.Line(request.Text("message"), 200), Time = world.Now });
            player.AddChip(-chip);
            TellHistory(world, player);
        },
    };

    /// <summary>
    /// Only the newest 30 rows go out, but the total counts the whole list.
    /// </summary>
    static void TellHistory(World world, Player player) => player.Send("SC_SEND_DONATE_HISTORY",
        ("rows", world.State.Donations.AsEnumerable().Reverse().Take(30).Select(donation => Describe(world, donation))),
        ("total", world.State.Donations.Sum(donation => donation.Chip)));

    // the row has one byte for the id; nobody looks anybody up by it
    static Fields Describe(World world, Donation donation)
    {
        var from = world.Find(donation.From);
        // Only the low byte of the id is sent, so 1000 goes out as 232. A giver who is not found
        // gets "-" as first name.
        return new Fields(("user_id", donation.From & 255), ("login_type", from?.LoginType ?? ""), ("username", from?.UserName ?? ""), ("line_url", from?.LineUrl ?? ""),
            ("first_name", from?.FirstName ?? "-"), ("last_name", from?.LastName ?? ""), ("chip", donation.Chip), ("message", donation.Message), ("date", Friends.Date(donation.Time)));
    }
}
