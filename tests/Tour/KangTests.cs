/*
 * Takes a player to a Kang table, moves him to another one, seats him and plays until two games
 * have counted. A game counts only if he had a turn and the amounts were seen at its end; others
 * are played through and repeated. What the player can press decides his moves, so no cards are
 * laid down beforehand. At the end he stands up and goes home.
 */
namespace Velmora.Tests.Tour;

/// <summary>Kang among computer players, from the lobby and back.</summary>
public sealed class KangTests
{
    const int Rounds = 2;

    [Fact]
    public void A_player_draws_discards_and_comes_back_with_what_he_has()
    {
        using var player = Player.InLobby("kang");
        var before = player.Chips();
        player.PressInLobby("KANG > Choose");
        player.Press("CanvasRoomKang > 500", "stakes");
        player.ChooseTable(new[] { 3, 4, 2, 1 }.Select(static seated => $"CanvasRoomKang > {seated}/5"));
        player.Until("the table stands", () => player.Scene == "GameKang" && player.Sees("Seats"));
        player.Look();
        player.Photograph("table");
        player.Press("HUD > BtnChangeRoom");
        player.Press("CanvasDialog > OK", "change");
        // Both tables have the same scene name, so the loading sign must be gone as well.
        player.Until("another table stands", () => !player.Sees("LoadingChangeRoom") && player.Scene == "GameKang" && player.Sees("Seats"));
        player.Until("the player sits", () =>
        {
            // The answer is ignored, since only the button for standing up proves that he sits;
            // otherwise the next look presses again.
            player.TryPress("GamePlayers > Sit");
            return player.Comes(() => player.Sees("HUD > BtnStand"), 3);
        });
        // Who sat down in the middle of a game only watches it, and some games are over before everybody had a turn.
        for (var (played, games) = (0, 0); played < Rounds; games++)
        {
            // With two rounds wanted, the test gives up after 20 games. A game that didn't count
            // is repeated under the same round number.
            if (games == 10 * Rounds)
                throw player.Lost("Game after game the player has no turn");
            if (PlayRound(player, played + 1))
                played++;
        }
        player.StandUp();
        player.GoHome(before);
    }

    /// <summary>Plays until a game has ended. False if there was no turn, or if the next one began before the amounts were seen.</summary>
    static bool PlayRound(Player player, int round)
    {
        player.Until($"round {round}: cards are dealt", () => player.Count("Table > CardDeal") > 2 && !player.Sees("HUD > BtnChangeRoom"), 200);
        player.Photograph($"round{round}-deal");
        var (turns, seen) = (0, new HashSet<string>());
        player.Until($"round {round}: it has ended", () =>
        {
            // The order decides when several buttons are offered: Lai before Discard before Draw,
            // and one press for each look.
            foreach (var button in new[] { "Lai", "Discard", "Draw" })
                if (player.CanPress($"CanvasPlayCmd > {button}"))
                {
                    if (seen.Add(button))
                    {
                        player.Look();
                        player.Photograph($"round{round}-{button.ToLowerInvariant()}");
                    }
                    // The inner Comes can't come true; it is only a pause between looks, so the
                    // same offer isn't answered twice.
                    if (player.TryPress($"CanvasPlayCmd > {button}"))
                        player.Until("the server has heard it", () => !player.CanPress($"CanvasPlayCmd > {button}") || player.Comes(() => false, 1));
                    turns++;
                    break;
                }
            return player.Sees("Marks > EndEffect") || player.Sees("Seats > Winner");
        }, 300);
        player.Look();
        player.Photograph($"round{round}-end");
        // Without the amounts the game doesn't count, even if he had turns.
        if (!player.Comes(() => player.Sees("Marks > Result"), 5))
            return false;
        player.Look();
        player.Photograph($"round{round}-amounts");
        return turns > 0;
    }
}
