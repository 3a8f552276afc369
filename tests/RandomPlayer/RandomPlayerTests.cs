using System.Diagnostics;
using System.Globalization;
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Tests;

/// <summary>
/// VELMORA_RANDOM="SEEDS HOURS" plays longer, and with other seeds: "1-10 9" is a night in each of ten. What it finds becomes a case of
/// its own, with the few steps that lead there.
/// </summary>
public class RandomPlayerTests : ClientTest
{
    [Fact]
    public void Whatever_is_pressed_the_game_goes_on()
    {
        var words = (Environment.GetEnvironmentVariable("VELMORA_RANDOM") ?? "1 0.3").Split(' ');
        var seeds = words[0].Split('-').Select(int.Parse).ToArray();
        for (var seed = seeds[0]; seed <= seeds[^1]; seed++)
        {
            var clock = Stopwatch.StartNew();
            using var player = new RandomPlayer(seed);
            player.Play(TimeSpan.FromHours(double.Parse(words[1], CultureInfo.InvariantCulture)));
            TestContext.Current.SendDiagnosticMessage($"seed {seed}: {clock.Elapsed.TotalSeconds:0} s");
        }
    }

    /// <summary>The day's cards go home by themselves while he presses something that names another amount.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_press_is_blamed_for_its_own_chips_only(bool buys)
    {
        using var player = new RandomPlayer(1);
        player.Pass(3);
        player.SignIn();
        player.Pass(20);
        DailyController.SetData("0525", "34", 1_000_000, false, superchipBonus: true);
        Assert.True(DailyController.DoOpen());
        var button = new Button(() =>
        {
            if (buys)
                GameNetwork.Line!.SendUserBuyItem(1, 0);
        });
        Scene.Add(new Node("Above") { new Node("Button", Place.Centre(200, 80)) { new Label(Look.Title, "5"), button } }.OnTop(Layer.Above));

        var presses = 0;
        for (; Scene.Find("CanvasGameShow") is not null; presses++)
            player.PressNow(button);
        Assert.Equal(player.Account!.Day, player.Account.Bonuses.CardsPlayed);
        Assert.Equal(buys ? presses : 0, player.Faults.Count);
    }
}
