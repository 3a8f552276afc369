/*
 * Plays the boxing scene against a running server and compares the screen with the server's own
 * ring. Pass moves both clocks, WaitFor holds until the server has acted, and Sync until the
 * client has read its answer, so a check of the screen comes after a Sync. One test bets on a
 * different side in each of three fights; the other only watches, and loads the scene again
 * halfway.
 */
using Velmora.Client;
using Velmora.Engine;
using Server = Velmora.LocalServer;

namespace Velmora.Tests;

/// <summary>The boxing room with its server.</summary>
public sealed class BoxingArenaLive : ArenaLive
{
    /// <summary>
    /// Looked up on each use; the cast throws unless the player is in an arena room.
    /// </summary>
    Server.Arena Ring => ((Server.ArenaRoom)Account.Room!).Arenas[0];

    void Enter() => Enter("GameBoxing", static () => GameNetwork.GetRemote()!.Packet.SendRequestJoinRoomBoxing(5_000, Game.PlayGame.BOXING));

    [Fact]
    public void Bets_on_all_sides_over_three_fights_leave_a_balance_that_is_right_to_the_chip()
    {
        Enter();
        if (!BoxingGameController.IsPlayerSit())
        {
            Click("CanvasOwn/Sit");
            WaitFor(BoxingGameController.IsPlayerSit);
        }
        foreach (var side in new[] { "Blue", "Draw", "Red" })
        {
            // The server must be between fights and the client must know it, or the bet would come
            // too early.
            for (var waited = 0; Ring.Round != 0 || !BoxingGameController.Field.betState; waited++)
            {
                Assert.True(waited < 120, "no new fight begins");
                Pass(1);
            }
            // the comparison opens after two seconds, and closes by itself after eight more
            Pass(3);
            Assert.True(Popups.Here!.IsOpen("CanvasBoxerStatus"));
            Pass(8);
            Assert.False(Popups.Here!.IsOpen("CanvasBoxerStatus"));

            var before = Account.Chip;
            Click($"CanvasMain/Bets/{side}");
            // Only the screen's clock moves here, so the time for bets does not run on.
            Loop.Pass(0.4);
            Scene.Find<BoxingBetCmd>()!.DoBet10Percent();
            Click("CanvasOwn/Bet/Panel/Confirm");
            WaitFor(() => Account.Chip == before - 50_000);
            Sync();
            Assert.Equal("ของคุณ 50K", Scene.Find($"CanvasMain/Bets/{side}/Face/Mine/Text")!.Get<Label>()!.Text);
            Balance();
            var total = BoxingGameController.Field.Pool(Enum.Parse<Side>(side))!.all_bet_chip;
            Assert.Equal(Ring.Stake(null, Enum.Parse<Server.Side>(side.ToUpperInvariant())), total);

            while (Ring.Winner is null)
                Pass(1);
            // Income is what is paid out, stake included: with 95,000 the account ends 45,000
            // above before, and the screen must count the same 45,000. With 0 both say -50,000.
            var won = Ring.Income(Account);
            Assert.Equal((before - 50_000 + won, won - 50_000), (Account.Chip, BoxingGameController.Field.playerIncome - BoxingGameController.Field.totalPlayerBetChip));
            Pass(8);
            Balance();
        }
    }

    [Fact]
    public void The_screen_shows_the_fight_that_the_server_tells_also_to_who_comes_in_its_middle()
    {
        Enter();
        var rounds = new HashSet<int>();
        for (var i = 0; i < 120; i++)
        {
            Pass(1);
            if (i == 60)
            {
                Scene.Load("GameBoxing");
                Loop.Frame();
            }
            // All blows have landed: what was taken off one by one is what the server has counted.
            var field = BoxingGameController.Field;
            // With moves of 20 seconds in all, the comparison waits until 21.5 have gone. Add
            // stands last, so a round counts only once it is compared, and is compared once.
            if (Ring.Round > 0 && field.fullTime - field.TimeLeft > 1.5 + Ring.Moves.Sum(static move => move.Length) && rounds.Add(Ring.Round))
                Assert.Equal((Ring.Moves[^1].BlueHp, Ring.Moves[^1].RedHp), (field.blueBoxer.hp, field.redBoxer.hp));
        }
        Assert.Equal(3, rounds.Count);
    }
}
