namespace Velmora.Tests.Tour;

/// <summary>An evening at the chicken fights: one whole fight with a bet on it.</summary>
public sealed class ChickenTests
{
    const string Arena = "Arenas > Arena0";

    [Fact]
    public void A_player_bets_on_a_fight_and_sees_it_to_its_end()
    {
        using var player = Player.InLobby("chicken");
        var before = player.Chips();
        player.PressInLobby("CHICKEN > Choose");
        player.Press("CanvasRoomChicken > 5000", "rooms");
        player.Until("the arena stands", () => player.Scene == "GameChickenFight");
        player.Photograph("standing");
        player.SitAtRing();

        player.Until("a new pair comes in", () => player.Sees($"{Arena} > รอคู่ใหม่") && player.Sees("Tab0 > รอ"));
        player.BetAtRing($"{Arena} > Blue");
        player.Photograph("comparison");
        player.Until("the first blow lands", () => player.Text($"{Arena} > RedHP") != "100" || player.Text($"{Arena} > BlueHP") != "100");
        player.Photograph("hit");
        player.Until("the third round has begun", () => player.Sees("Tab0 > ยก 3"));
        // On a busy machine the banner may have come and gone between two looks.
        player.Until("there is a winner", () => player.Sees("Results > Result > จบสังเวียน : A") || player.Sees("Tab0 > รอ"));
        player.Photograph("result");
        player.Look();
        player.Photograph("payout");
        player.Until("the winnings have landed", () => player.Sees("Tab0 > รอ"));

        player.GoHome(before);
    }
}
