using System.Diagnostics;
using System.Globalization;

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
}
