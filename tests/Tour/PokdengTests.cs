namespace Velmora.Tests.Tour;

/// <summary>Pokdeng among computer players, from the lobby and back.</summary>
public sealed class PokdengTests
{
    [Fact]
    public void A_player_bets_squeezes_and_holds_the_bank()
    {
        using var player = Player.InLobby("pokdeng");
        var before = player.Chips();
        player.PressInLobby("HUD > settings");
        player.Press("CanvasSettings > LoonCard > Switch");
        player.Until("cards are squeezed", () => player.Text("CanvasSettings > LoonCard > Switch") == "on");
        player.Press("CanvasSettings > Close");
        player.PressInLobby("POKDENG > Choose");
        player.Press("CanvasRoomPokdeng > 500", "stakes");
        player.ChooseTable(Enumerable.Range(2, 7).Reverse().Select(static seated => $"CanvasRoomPokdeng > {seated}/9"));
        player.Until("the table stands", () => player.Scene == "GamePokdeng" && player.Sees("Seats"));
        player.Look();
        player.Photograph("table");
        player.SitDown();
        PlayRound(player, "slider", "Raise", "UIRaise > Plus", "Raise");
        PlayRound(player, "double", "Double");

        player.Press("HUD > King");
        player.Press("CanvasKingList > King", "kings");
        player.Press("CanvasKingList > Close", "challenge");
        PlayRound(player, "bank");

        // A king's last hand is played to its end, and the lobby tells only of games that are over.
        if (player.StandUp())
            player.Until("the last hand is over", () => player.Sees("Seats > result"), 200);
        player.GoHome(before);
    }

    /// <summary>Bets by these buttons and plays until the amounts are shown. Without any the player holds the bank.</summary>
    static void PlayRound(Player player, string name, params string[] bet)
    {
        if (bet.Length == 0)
            player.Until("the player holds the bank", () => player.Sees("Slot10 > level8"), 120);
        // Who is too slow for one round bets in the next.
        player.Until($"{name}: the bet is made", () => bet.All(button =>
        {
            if (button == bet[^1])
                player.Photograph($"{name}-bet");
            return player.Comes(() => player.TryPress($"CanvasBetCmd > {button}"), 1);
        }));
        player.Until($"{name}: cards are dealt", () => player.Count("Table > CardDeal") > 2, 60);
        player.Photograph($"{name}-deal");
        var seen = new HashSet<string>();
        player.Until($"{name}: the bank shows its cards", () =>
        {
            foreach (var (button, picture) in new[] { ("CanvasLoonCard > Card1", "squeeze"), ("CanvasLoonCard > Card2", ""), ("CanvasLoonCard > Card3", "third"), ("CanvasPlayCmd > Hit", "turn") })
                if (!seen.Contains(button) && player.CanPress(button))
                {
                    player.Look();
                    if (picture != "")
                        player.Photograph($"{name}-{picture}");
                    if (player.TryPress(button))
                        seen.Add(button);
                }
            return player.Sees("Seats > result");
        }, 200);
        // The next round follows soon.
        player.Comes(static () => false, 0.3);
        player.Photograph($"{name}-end");
    }
}
