/*
 * Climbs a tournament of three matches, with its registration, cancellation, rewards and cup. The
 * first match is played through, the second is cut off by a restart and begun again, and the third
 * loses its connection at the start. The game master's "full" switch holds the search for
 * opponents while the page is looked at, and must be off before a match can begin. Afterwards a
 * second ladder is entered and given up at once, to see the smallest reward.
 */
namespace Velmora.Tests.Tour;

/// <summary>The ladder up to its cup, against opponents whom a game master has made weak, through a lost line and a restart.</summary>
public sealed class LadderTests
{
    const string Page = "CanvasTournamentLobby";

    [Fact]
    public void A_ladder_is_climbed_until_the_cup_is_won()
    {
        using var player = Player.InLobby("ladder");
        player.Tell("weak on");
        var chips = player.Chips();
        player.PressInLobby("Foot > cup");
        player.Press("CanvasTournament > Tour1 > Join", "rooms");
        // Keeps the page searching, so there is time to photograph it and cancel.
        player.Tell("full on");
        player.Press($"{Page} > Register", "ladder");
        player.Until("others are looked for", () => player.Sees($"{Page} > Matching"));
        player.Photograph("matching");
        player.Press($"{Page} > Cancel");
        player.Until("the fee is back", () => player.Chips() == chips);
        player.Tell("full off");
        player.Press($"{Page} > Register");
        for (var win = 1; win <= 3; win++)
        {
            // The press on PlayButton after win 1 has already begun the second match; it is broken
            // off here, and Play then finds the one begun anew.
            if (win == 2)
                Restart(player);
            Play(player, $"match{win}");
            player.Until($"the page tells of win {win}", () => player.Sees($"{Page} > ชนะแล้ว {win} เกม"));
            // Wins 1 and 2 lead on to the next match, the third to the rewards.
            player.Press($"{Page} > {(win < 3 ? "PlayButton" : "ClaimAll")}", $"win{win}");
        }
        // Three wins bring three bags; the pictures count down from bags3 to bags1.
        for (var bags = 3; bags > 0; bags--)
        {
            player.Press($"{Page} > egg", $"bags{bags}");
            player.Look();
        }
        player.Press($"{Page} > CloseReward", "open");
        player.Until("the cup stands there", () => player.Sees("trophy"));
        Thread.Sleep(1500);
        player.Photograph("cup");
        player.Press("trophy");
        GiveUp(player);
        player.Press($"{Page} > Back", "after-all");
        player.Press("CanvasTournament > Close");
        // Both fees are paid by now, so the rewards must have brought more than they cost. The
        // exact sum isn't tested.
        Assert.True(player.Chips() > chips);
        player.Close();
    }

    /// <summary>A match that the server doesn't live to see the end of doesn't count, and costs nothing.</summary>
    static void Restart(Player player)
    {
        // The match must have begun before the server goes, or there would be nothing to break
        // off.
        player.Until("the table stands", () => player.Scene == "Game" && player.Sees("Table > Seats"));
        player.Close();
        player.ComeIn("restarted");
        // Told again, because the server has been started anew.
        player.Tell("weak on");
        var chips = player.Chips();
        player.PressInLobby("Foot > cup");
        player.Press("CanvasTournament > Tour1 > Join");
        player.Until("the win still counts", () => player.Sees($"{Page} > ชนะแล้ว 1 เกม"));
        player.Tell("full on");
        player.Press($"{Page} > PlayButton", "win-kept");
        player.Until("others are looked for", () => player.Sees($"{Page} > Matching"));
        // Compared while the search is held: going on after the restart must not take a second
        // fee. Only then is the search let go.
        Assert.Equal(chips, player.Chips());
        player.Tell("full off");
    }

    /// <summary>Who leaves a match has lost it. The lowest rung brings something, too.</summary>
    static void GiveUp(Player player)
    {
        // A ladder left in its first match gives one bag, so there is one press on the egg instead
        // of three.
        player.Press($"{Page} > Register", "anew");
        player.Press("Buttons > Menu");
        player.Press("CanvasOptions > Lobby", "giving-up");
        player.Press("CanvasDialog > OK");
        player.Press($"{Page} > ClaimAll", "lost");
        player.Press($"{Page} > egg");
        player.Press($"{Page} > CloseReward", "consolation");
        // Register can be pressed again only when the lost ladder is closed.
        player.Until("everything is as it was", () => player.CanPress($"{Page} > Register"));
    }

    /// <summary>Goes along with everything until the lobby opens again.</summary>
    static void Play(Player player, string match)
    {
        player.Until("the table stands", () => player.Scene == "Game" && player.Sees("Table > Seats"));
        player.Look();
        player.Photograph(match);
        var seen = false;
        // Only the third match loses its line, right after the table stands.
        if (match.EndsWith('3'))
            player.Tell("drop");
        // Each look makes at most one move through GoAlong, and the first turn is photographed
        // before it is answered.
        player.Until("the match is over", () =>
        {
            if (!seen && player.CanPress("CanvasPlayCmd > Call"))
            {
                seen = true;
                player.Photograph(match + "-turn");
            }
            player.GoAlong();
            return player.Scene == "Lobby";
        }, 240);
    }
}
