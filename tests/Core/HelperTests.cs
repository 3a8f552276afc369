/*
 * Checks how amounts, times and dates are shortened to text, and which addresses Browser.Open lets
 * out. The amount tests are plain tables of input and expected text. The time test reads
 * Clock.Local, since the time left is measured against it. The address test puts a recorder into
 * the static Browser.Launch, so nothing is really opened.
 */
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Tests;

public class HelperTests : ScreenTest
{
    /// <summary>
    /// Decimals are cut, not rounded: 9,999 gives 9.99K, and 1,009,999 gives 1M because 1.00 loses
    /// its zeros. ChipText writes amounts out below 10,000, RoomText only below 1,000. RoomText
    /// knows no unit above B, hence 2000B for two trillion.
    /// </summary>
    [Theory]
    [InlineData(0, "0", "0")]
    [InlineData(999, "999", "999")]
    [InlineData(1_000, "1,000", "1K")]
    [InlineData(1_500, "1,500", "1.50K")]
    [InlineData(9_999, "9,999", "9.99K")]
    [InlineData(10_005, "10K", "10K")]
    [InlineData(10_010, "10.01K", "10.01K")]
    [InlineData(999_999, "999.99K", "999.99K")]
    [InlineData(1_009_999, "1M", "1M")]
    [InlineData(2_500_000_000, "2.50B", "2.50B")]
    [InlineData(2_000_000_000_000, "2T", "2000B")]
    [InlineData(-5_000, "-5,000", "-5K")]
    [InlineData(-12_345, "-12.34K", "-12.34K")]
    [InlineData(long.MinValue, "-9223372.03T", "-9223372036.85B")]
    public void Chips_are_written_short(long amount, string chips, string room) =>
        Assert.Equal((chips, room), (Helper.ChipText(amount), Helper.RoomText(amount)));

    [Theory]
    [InlineData(999, "999")]
    [InlineData(1_500, "1.5K")]
    [InlineData(12_345_678, "12.3M")]
    [InlineData(-2_000_000_000_000, "-2T")]
    public void Chips_take_a_format(long amount, string text) => Assert.Equal(text, Helper.ChipTextFormat(amount, 1000, "{0:0.#}"));

    [Fact]
    public void Times_are_written_out()
    {
        // Below zero counts as zero, fractions of a second are dropped, and minutes run on past
        // 60: 7200 seconds are 120:00.
        Assert.Equal(["00:00", "00:59", "02:05", "120:00"], new[] { -5, 59.9f, 125, 7200 }.Select(Helper.TimeText));
        // 90,061 is 86,400 + 3,600 + 60 + 1: one day, one hour, one minute, one second.
        Assert.Equal("1 วัน 01:01:01", Helper.DateTimeText(90_061));
        Assert.Equal(["1 วัน", "5 ชม.", "หมดอายุ"], new[] { 29.0, 5.5, -1 }.Select(h => Helper.TimeLeft(Clock.Local.AddHours(h))));
        Assert.Equal("05,000", Helper.DailyBonusText(5000));
    }

    [Theory]
    [InlineData("https://example.test/a", true)]
    [InlineData("http://example.test/", true)]
    [InlineData("market://details?id=game", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("/usr/bin/true", false)]
    [InlineData(@"\\host\share\x.exe", false)]
    [InlineData("calculator:", false)]
    [InlineData("", false)]
    [InlineData(null, false)]
    public void Only_web_addresses_leave_the_game(string? address, bool opened)
    {
        var launch = Browser.Launch;
        Uri? seen = null;
        Browser.Launch = uri => seen = uri;
        Assert.Equal(opened, Browser.Open(address));
        Browser.Launch = launch;
        // The market address has to arrive as a web address too, since its row expects true here
        // as well. A refused address leaves seen null, which matches neither scheme.
        Assert.Equal(opened, seen?.Scheme is "http" or "https");
    }
}
