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
        player.Until("it has gone", () => !player.Sees("CanvasBoxerStatus") || player.TryPress("CanvasBoxerStatus > Close") && false);
        player.BetAtRing("Bets > Red");
        player.Until("a round is fought", () => player.Sees("Clock > ยก:1") || player.Sees("Clock > ยก:2"));
        player.Look();
        player.Photograph("blow");
        player.Until("it is over", () => player.Sees("Clock > รอ"));
        player.Look();
        player.Photograph("break");
        player.Tell("drop");
        player.Until("the third round has begun", () => player.Sees("Clock > ยก:3"));
        // Who comes back too late for this one sees the next.
        if (!player.Comes(HasResult, 20))
        {
            player.BetAtRing("Bets > Red");
            player.Until("there is a result", HasResult);
        }
        player.Look();
        player.Look();
        player.Photograph("result");
        player.GoHome(before);

        bool HasResult() => player.Text("Result > Text").EndsWith("ชิป");
    }
}
