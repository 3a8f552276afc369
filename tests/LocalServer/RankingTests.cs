/*
 * Checks that Merits keeps winnings by week and that Rankings.Monday finds the day on which a week
 * begins.
 */
using Velmora.LocalServer;

namespace Velmora.Tests;

/// <summary>The week's best, and who gave most, as the server counts them.</summary>
public class RankingTests
{
    [Fact]
    public void A_week_counts_for_itself_and_stays_one_more()
    {
        var merits = new Merits();
        var monday = new DateOnly(2026, 12, 21);
        merits.Win(monday, PlayGame.NINEK, 300);
        merits.Win(monday, PlayGame.NINEK, 200);
        merits.Turn(monday.AddDays(7));
        Assert.Equal((0, 500), (merits.Won.Count, merits.WonBefore[PlayGame.NINEK]));
        merits.Win(monday.AddDays(7), PlayGame.HILO, 50);
        // From day 7 to day 21 a whole week is skipped, so the 50 are older than the week before
        // and are dropped.
        merits.Turn(monday.AddDays(21));
        Assert.Empty(merits.WonBefore);
    }

    /// <summary>
    /// Sunday's last second still belongs to the old week.
    /// </summary>
    [Theory]
    [InlineData("2026-12-25T20:00:00+07:00", "2026-12-21")]
    [InlineData("2026-12-27T23:59:59+07:00", "2026-12-21")]
    [InlineData("2026-12-28T00:00:00+07:00", "2026-12-28")]
    public void Weeks_begin_on_Monday(string now, string monday) => Assert.Equal(DateTime.Parse(monday), Rankings.Monday(DateTimeOffset.Parse(now)));
}
