namespace Velmora.Tests.Tour;

/// <summary>An evening at the ring: one whole fight with a bet on it, through a lost line.</summary>
public sealed class BoxingTests
{
    [Fact]
    public void A_player_bets_on_a_boxer_and_sees_the_fight_to_its_end()
    {
        using var player = Player.InLobby("boxing");
        var before = player.Chips();
        player.PressInLobby("BOXING > Choose");
        player.Press("CanvasRoomBoxing > 5000", "rooms");
        player.Until("the ring stands", () => player.Scene == "GameBoxing");
        player.Photograph("standing");
        player.SitAtRing();

        // It opens by itself when the next two come in.
        player.Until("the two are compared", () => player.Sees("CanvasBoxerStatus > เปรียบมวย") || player.TryPress("Tools > Compare") && false);
        player.Look();
        player.Photograph("comparison");
        player.Until("the player can choose chips", () =>
        {
            if (!player.TryPress("CanvasBoxerStatus > Close"))
                player.TryPress("Bets > Red");
            return player.Comes(() => player.CanPress("CanvasOwn > Half"), 1);
        });
        player.Press("CanvasOwn > Half", "bets-open");
        player.Press("CanvasOwn > Confirm", "bet");
        player.Until("the bet counts", () => player.Sees("Bets > ของคุณ 250K"));
        player.Until("the first round has begun", () => player.Sees("Clock > ยก:1"));
        player.Look();
        player.Photograph("blow");
        player.Until("the first round is over", () => player.Sees("Clock > รอ"));
        player.Look();
        player.Photograph("break");
        player.Tell("drop");
        player.Until("the third round has begun", () => player.Sees("Clock > ยก:3"));
        player.Until("there is a result", () => player.Text("Result > Text").EndsWith("ชิป"));
        player.Look();
        player.Look();
        player.Photograph("result");
        player.Press("CanvasBoxerStatus > Close");

        player.GoHome(before);
    }
}
