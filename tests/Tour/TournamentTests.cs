/*
 * Plays two kinds of tournament from the lobby to the prize. Both tests first have the opponents
 * made weak, then win by checking and calling alone, which Move does whenever it is asked. The
 * ladder runs Play once for each of its three matches and returns to the tournament page in
 * between. The quick tournament has one table and a period that runs out by itself, so its waits
 * have to fit the length given to the command.
 */
namespace Velmora.Tests.Tour;

/// <summary>The ladder up to its cup, and a period of the quick tournament, against opponents whom a game master has made weak.</summary>
public sealed class TournamentTests
{
    const string Page = "CanvasTournamentLobby";

    [Fact]
    public void A_ladder_is_climbed_until_the_cup_is_won()
    {
        using var player = Player.InLobby("ladder");
        player.Tell("weak on");
        // Taken before the fee is paid. The balance must return to exactly this after cancelling,
        // and lie above it at the end.
        var chips = player.Chips();
        player.PressInLobby("Foot > cup");
        player.Press("CanvasTournament > Tour1 > Join", "rooms");
        player.Press($"{Page} > Register", "ladder");
        player.Until("others are looked for", () => player.Sees($"{Page} > Matching"));
        player.Photograph("matching");
        player.Press($"{Page} > Cancel");
        player.Until("the fee is back", () => player.Chips() == chips);
        player.Press($"{Page} > Register");
        for (var win = 1; win <= 3; win++)
        {
            Play(player, $"match{win}");
            player.Until($"the page tells of win {win}", () => player.Sees($"{Page} > ชนะแล้ว {win} เกม"));
            // The first two wins lead on to the next match by PlayButton, the third to the prizes
            // by ClaimAll.
            player.Press($"{Page} > {(win < 3 ? "PlayButton" : "ClaimAll")}", $"win{win}");
        }
        // One press for each of three bags; the count runs down, so the pictures are called bags3,
        // bags2 and bags1.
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
        player.Press($"{Page} > Back", "anew");
        player.Press("CanvasTournament > Close");
        Assert.True(player.Chips() > chips);
        player.Close();
    }

    [Fact]
    public void Who_wins_in_the_quick_tournament_gets_a_prize()
    {
        using var player = Player.InLobby("race");
        player.Tell("weak on");
        // The period has to last beyond the win and the look at the ranking, and to end within the
        // wait of 120 further down.
        player.Tell("race 180");
        player.Press("BtnQuickTournament", "lobby");
        player.Press("CanvasDialog > OK", "question");
        player.Until("the table stands", () => player.Scene == "Game" && player.Sees("Table > Seats"));
        player.Until("the player sits", () =>
        {
            // Another may take the free seat before the buy-in is done. Then no BtnStand comes,
            // and the next round tries whatever seat is free.
            if (player.TryPress("Seats > Free") && player.Comes(() => player.CanPress("CanvasChipIn > OK"), 3))
                player.Press("CanvasChipIn > OK", "buy-in");
            return player.Comes(() => player.Sees("HUD > BtnStand"), 5);
        });
        // Goes through slots 1 to 9 for the one that bears the player's name, and throws if he
        // sits at none.
        var seat = Enumerable.Range(1, 9).Select(static seat => $"Seats > Slot{seat}").First(seat => player.Text(seat) == "level8");
        player.Until("the player has won a game", () =>
        {
            Move(player);
            return player.Sees($"{seat} > Winner");
        }, 90);
        player.Press("QuickTournament > BtnQuickTournament", "table");
        player.Until("the ranking has come", () => !player.Sees("MyRank > ไม่มีข้อมูล"));
        Thread.Sleep(2000);
        player.Photograph("ranking");
        player.Press("CanvasQuickTourRank > Close");
        player.Until("the period is over", () => player.Sees("CanvasQuickTourResult"), 120);
        player.Look();
        player.Photograph("result");
        player.Press("CanvasQuickTourResult > OK");
        player.Press("CanvasQuickTourPackageBCD > Close", "packages");
        player.ArriveInLobby("lobby-again");
        player.PressInLobby("Foot > friends");
        player.Press("CanvasMessage > ของขวัญ");
        player.Until("the prize lies among the gifts", () => player.Count("Gift > Tarla") == 2);
        player.Look();
        player.Photograph("prize");
        player.Press("CanvasMessage > Close");
        player.Close();
    }

    /// <summary>Goes along with everything until the lobby opens again.</summary>
    static void Play(Player player, string match)
    {
        player.Until("the table stands", () => player.Scene == "Game" && player.Sees("Table > Seats"));
        player.Look();
        player.Photograph(match);
        // Kept outside the condition, so that only the first turn with a Call is photographed,
        // however often the condition runs.
        var seen = false;
        player.Until("the match is over", () =>
        {
            if (!seen && player.CanPress("CanvasPlayCmd > Call"))
            {
                seen = true;
                player.Photograph(match + "-turn");
            }
            Move(player);
            // The lobby scene is the sign of the end, whether the match was won or lost; the
            // caller checks the win on the page.
            return player.Scene == "Lobby";
        }, 240);
    }

    static void Move(Player player)
    {
        // The Fold button tells that it is the player's turn. Check comes first because it costs
        // nothing, and Call follows only if that press fails. If neither succeeds, nothing happens
        // until the next look.
        if (player.Sees("CanvasPlayCmd > Fold") && !player.TryPress("CanvasPlayCmd > Check"))
            player.TryPress("CanvasPlayCmd > Call");
    }
}
