/*
 * Drives one player from the lobby through a quick tournament to the gift page. The spoken
 * commands come before he joins, and "race off" ends the period once he has won and seen the
 * ranking, so the test needn't wait for 3000 to run out.
 */
namespace Velmora.Tests.Tour;

/// <summary>A period of the quick tournament, against opponents whom a game master has made weak.</summary>
public sealed class RaceTests
{
    [Fact]
    public void Who_wins_in_the_quick_tournament_gets_a_prize()
    {
        using var player = Player.InLobby("race");
        player.Tell("weak on");
        player.Tell("race 3000");
        player.Press("BtnQuickTournament", "lobby");
        player.Press("CanvasDialog > OK", "question");
        player.Until("the table stands", () => player.Scene == "Game" && player.Sees("Table > Seats"));
        player.SitDown();
        // The seat is looked up only after sitting down, and the Winner sign is awaited at this
        // seat alone, so that a neighbour's win doesn't count.
        var seat = player.Seat("level8");
        player.Until("the player has won a game", () =>
        {
            // The condition is asked again and again, so the player's moves are made inside it.
            player.GoAlong();
            return player.Sees($"{seat} > Winner");
        }, 240);
        player.Press("QuickTournament > BtnQuickTournament", "table");
        player.Until("the ranking has come", () => !player.Sees("MyRank > ไม่มีข้อมูล"));
        Thread.Sleep(2000);
        player.Photograph("ranking");
        player.Press("CanvasQuickTourRank > Close");
        player.Tell("race off");
        player.Until("the period is over", () => player.Sees("CanvasQuickTourResult"));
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
}
