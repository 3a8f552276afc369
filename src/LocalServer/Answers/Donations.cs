/*
 * Takes chips that players give away and shows who gave how much. A gift is checked, stored in the
 * world's state and taken from the player's chips, then both lists are sent anew. Each list is
 * worked out from the stored donations on every request, so no totals are kept. Gifts of the house
 * are computed for the ranking alone and not stored.
 */
namespace Velmora.LocalServer;

/// <summary>Chips given to the house with a word, for the honour.</summary>
public sealed class Donation
{
    public int From { get; set; }
    public long Chip { get; set; }
    public string Message { get; set; } = "";
    public DateTimeOffset Time { get; set; }

    const long Least = 1_000_000;

    internal static readonly Dictionary<string, Answer> Answers = new()
    {
        ["CS_REQUEST_DONATE_RANKING"] = (world, player, _) => TellRanking(world, player),
        ["CS_REQUEST_DONATE_HISTORY"] = (world, player, _) => TellHistory(world, player),
        ["CS_SEND_DONATE"] = (world, player, request) =>
        {
            var chip = request.Long("chip");
            // Zero and negative amounts end here too; a negative one would add chips further down.
            if (chip < Least)
            {
                player.Send("SC_DIALOG", ("message", $"บริจาคขั้นต่ำ {Least:n0} ชิปค่ะ"));
                return;
            }
            if (chip > player.Chip)
            {
                player.Send("SC_DIALOG_CODE", ("code", 2));
                return;
            }
            // Added at the end: the ranking's last message and the history's newest-first order
            // rely on it.
            world.State.Donations.Add(new Donation { From = player.UserID, Chip = chip, Message = Typed.Line(request.Text("message"), 200), Time = world.Now });
            player.AddChip(-chip);
            TellRanking(world, player);
            TellHistory(world, player);
        },
    };

    /// <summary>Who gave most this month. The people of the house give, too: a little more each day.</summary>
    static void TellRanking(World world, Player player)
    {
        var now = world.Now;
        // Times take the present offset first, so both sides of the month's turn are judged by one
        // calendar.
        var given = world.State.Donations.Where(donation => donation.Time.ToOffset(now.Offset) is var time && (time.Year, time.Month) == (now.Year, now.Month))
            .GroupBy(static donation => donation.From).Select(static all => new Donation { From = all.Key, Chip = all.Sum(static one => one.Chip), Message = all.Last().Message, Time = all.Last().Time });
        // Whole-number steps: 100,000,000 chips give 50,000 a day, so 950,000 on the 19th stays
        // hidden and 1,000,000 on the 20th shows.
        var house = world.Contents.People.Select(person => new Donation { From = person.Player.UserID, Chip = person.Chip / 2000 * now.Day / 1000 * 1000, Time = now }).Where(static gift => gift.Chip >= Least);
        player.Send("SC_SEND_DONATE_RANKING", ("rows", given.Concat(house).OrderByDescending(static all => all.Chip).Take(20).Select(all => Describe(world, all))));
    }

    /// <summary>The player's own.</summary>
    static void TellHistory(World world, Player player)
    {
        var own = world.State.Donations.Where(donation => donation.From == player.UserID).Reverse().ToList();
        // The total counts all the player's gifts, not just the 30 shown.
        player.Send("SC_SEND_DONATE_HISTORY", ("rows", own.Take(30).Select(donation => Describe(world, donation))), ("total", own.Sum(static donation => donation.Chip)));
    }

    // the row has one byte for the id; nobody looks anybody up by it
    static Fields Describe(World world, Donation donation)
    {
        // A giver who is not found keeps his row, with "-" as first name.
        var from = world.Find(donation.From);
        return new Fields(("user_id", donation.From & 255), ("login_type", from?.LoginType ?? ""), ("username", from?.UserName ?? ""), ("line_url", from?.LineUrl ?? ""),
            ("first_name", from?.FirstName ?? "-"), ("last_name", from?.LastName ?? ""), ("chip", donation.Chip), ("message", donation.Message), ("date", Friends.Date(donation.Time)));
    }
}
