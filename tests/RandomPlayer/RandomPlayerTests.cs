/*
 * Lets a RandomPlayer play the game for a range of seeds, and replays two situations that its
 * fault-finding must judge rightly. Both replays start from SignedIn, lay a button of their own
 * above the scene with Offer and press it through PressNow, so that the player's Faults show what
 * it objected to. The game's line and scene are static, so each player is disposed before the next
 * one begins.
 */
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
        // Without the variable this is seed 1 for 0.3 hours, or 18 minutes. "1-10 9" makes 1 and
        // 10 the ends of the loop, both included; a single number is both ends at once.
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

    /// <summary>In the lobby, whatever the evening before has left.</summary>
    static RandomPlayer SignedIn()
    {
        using (new RandomPlayer(1))
            MemoryLine.Open = false;
        var player = new RandomPlayer(1);
        player.Pass(3);
        player.SignIn();
        player.Pass(20);
        return player;
    }

    static Button Offer(string text, Action pressed)
    {
        var button = new Button(pressed);
        Scene.Add(new Node("Above") { new Node("Button", Place.Centre(200, 80)) { new Label(Look.Title, text), button } }.OnTop(Layer.Above));
        return button;
    }

    /// <summary>The day's cards go home by themselves while he presses something that names another amount.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_press_is_blamed_for_its_own_chips_only(bool buys)
    {
        using var player = SignedIn();
        DailyController.SetData("0525", "34", 1_000_000, false, superchipBonus: true);
        Assert.True(DailyController.DoOpen());
        var button = Offer("5", () =>
        {
            if (buys)
                GameNetwork.Line!.SendUserBuyItem(1, 0);
        });

        // One turn is one press, until the canvas of the cards is gone. When the button buys, each
        // press must leave one fault; otherwise the chips that the cards bring meanwhile must
        // leave none.
        var presses = 0;
        for (; Scene.Find("CanvasGameShow") is not null; presses++)
            player.PressNow(button);
        Assert.Equal(player.Account!.Day, player.Account.Bonuses.CardsPlayed);
        Assert.Equal(buys ? presses : 0, player.Faults.Count);
    }

    [Theory]
    [InlineData("ลุก", 1)]
    [InlineData("1", 1)]
    [InlineData("9,999,999", 0)]
    public void Who_gives_up_a_hand_must_have_read_what_he_loses(string text, int faults)
    {
        using var player = SignedIn();
        GameNetwork.Line!.SendUserQuickJoinGame(Game.PlayGame.NINEK, 1, 0);
        // Waits at most 600 passes of 0.1, and asks for a free seat while the table shows him
        // unseated. Chips in the game tell that he sits, and end the wait.
        for (var i = 0; i < 600 && player.Account!.ChipInGame == 0; i++)
        {
            player.Pass(0.1);
            if (Game.GetSceneGame<SceneGame>()?.Model is { IsPlayerSited: false } table)
                table.SendSit(table.GetEmptySeatFirst(), 5_000, false);
        }
        player.PressNow(Offer(text, static () => GameNetwork.Line!.SendPlayerStand()));
        Assert.Equal((0, faults), (player.Account!.ChipInGame, player.Faults.Count));
    }
}
