/*
 * Plays two dice games end to end through the visible screen: buy-in, two rounds of bets, and the
 * way back to the lobby. The throws are laid down beforehand in a script given to the player, so
 * the rounds alternate between the two given results. Each round starts and ends with betting
 * open, which lets the next one begin cleanly. In HILO the player also holds the bank for a round
 * and stands up before leaving. The last balance seen at the board must be the one the lobby
 * shows.
 */
using System.Globalization;

namespace Velmora.Tests.Tour;

/// <summary>The dice boards, from the lobby and back.</summary>
public sealed class DiceTests
{
    /// <summary>So many are won and lost, in turns.</summary>
    const int Rounds = 2;

    /// <summary>
    /// Each row names the game's lobby entry, its room list and its scene, then two throws and the
    /// two fields that are bet on.
    /// </summary>
    [Theory]
    [InlineData("HILO", "CanvasRoomHilo", "GameHilo", "6 5 2", "1 2 2", "Field0", "Field8")]
    [InlineData("TAOPUPLA", "CanvasRoomTaoPuPla", "GameTaopupla", "2 2 5", "1 3 3", "Field1", "Field9")]
    public void Rounds_are_won_and_lost(string game, string rooms, string scene, string won, string lost, string field, string another)
    {
        var name = game.ToLowerInvariant();
        // Twenty pairs of throws are more than the rounds need, because rounds go by without a bet
        // while the player sits down or is too slow.
        using var player = Player.InLobby(name, string.Concat(Enumerable.Repeat($"{name}\ndice {won}\n\n{name}\ndice {lost}\n\n", 20)));
        // A king needs a thousand stakes.
        player.Tell("chip 15000000");
        var before = player.Chips();
        // The condition stores what it reads, so before ends as the balance with the present in
        // it, and the check after the buy-in compares with that.
        player.Until("the present is there", () => (before = player.Chips()) > 15_000_000);
        player.PressInLobby($"{game} > Choose");
        player.Press($"{rooms} > 5K", "stakes");
        player.Until("the board stands", () => player.Scene == scene && player.Sees("CanvasChipIn"));
        player.Press("CanvasChipIn > OK", "buy-in");
        // Buying in only moves chips from the corner to the table, so the sum of both must still
        // be the old balance.
        player.Until("the player sits", () => player.Sees("Slot0 > Chips") && Chips(player) == before);

        for (var round = 1; round <= Rounds; round++)
        {
            // Read before the bets are laid; the round counts as settled once the balance differs
            // from this.
            var had = player.Balance();
            PlayRound(player, round, field, another);
            player.Until("the round has been won or lost", () => player.Balance() != had);
        }
        // A king's chips change with every round, so he stands up before he counts them.
        var standsUp = game == "HILO";
        if (standsUp)
        {
            BecomeKing(player);
            player.StandUp();
        }
        var after = 0L;
        // The value is kept at the moment both agree, so a payout still on its way can't spoil the
        // comparison in the lobby.
        player.Until("the board shows what the server has", () => (after = Chips(player)) == player.Balance());
        player.Press("Buttons > Menu");
        player.Press("CanvasOptions > Lobby", "menu");
        if (!standsUp)
            player.Press("CanvasDialog > OK", "leave");
        player.ArriveInLobby("lobby-after");
        Assert.Equal(after, player.Chips());
        player.Close();
    }

    /// <summary>Those at the table and those in the corner.</summary>
    static long Chips(Player player) =>
        new[] { "Slot0 > Chips", "HUD > Chips" }.Sum(place => long.TryParse(player.Text(place), NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out var chips) ? chips : 0);

    static bool BetsAreOpen(Player player) => player.Sees("Rim > วางเดิมพัน");

    /// <summary>
    /// Waits for the stages in the order the board shows them and comes back only when bets are
    /// open again.
    /// </summary>
    static void PlayRound(Player player, int round, string field, string another)
    {
        // Who is too slow for one round bets in the next.
        player.Until("the bets lie on the board", () =>
        {
            if (!player.CanPress("OwnFoot > Chip1"))
                return false;
            // The last bets are offered again, unless a round went by since.
            if (round == 1 || !player.Comes(() => player.TryPress("OwnFoot > Same"), 1))
                _ = player.TryPress("OwnFoot > Chip1") && player.TryPress(field) && player.TryPress(field) && player.TryPress(another);
            // Both fields must show a chip, or the whole step is tried again at the next look. The
            // first round also needs Double: two presses on one field and one on the other, then
            // doubled.
            return player.Comes(() => player.Sees($"{field} > UIChip") && player.Sees($"{another} > UIChip"), 2)
                && (round > 1 || player.TryPress("OwnFoot > Double"));
        });
        player.Look();
        player.Photograph($"bets{round}");
        player.Until("the dice are shown", () => player.Sees("open_dice"));
        player.Look();
        player.Photograph($"reveal{round}");
        player.Until("chips fly", () => player.Sees("Trail") || player.Sees("LoseEff"));
        player.Photograph($"payout{round}");
        // On a busy machine the banner may have come and gone between two looks.
        player.Until("the result is told", () => player.Sees("WinEff") || player.Sees("LoseEff") || player.Sees("StartEff"));
        player.Photograph($"result{round}");
        player.Until("the next round opens", () => BetsAreOpen(player));
    }

    static void BecomeKing(Player player)
    {
        player.Press("HUD > King");
        player.Press("CanvasKingList > King", "kings");
        player.Press("CanvasKingList > Close", "challenge");
        player.Until("the player holds the bank", () => player.Sees("คุณเป็นเจ้ามือ"));
        player.Until("the dice are shown", () => player.Sees("open_dice"));
        player.Photograph("bank");
        // A bank may also end even, so DrawEff counts as a result here, unlike in a player's
        // round.
        player.Until("the king's result is told", () => player.Sees("WinEff") || player.Sees("LoseEff") || player.Sees("DrawEff"));
        player.Photograph("bank-result");
        player.Until("the next round opens", () => BetsAreOpen(player));
    }
}
