/*
 * Plays the chicken scene against a running server and compares its bets, balance and hit points
 * with what the server holds. The betting test goes through the three arenas, first by the buttons
 * on the table and then by the record sheet, and adds up the cost before it lets the fights pay
 * out. The other test joins by quick join, opens the scene late and looks at it once a second.
 */
using Velmora.Client;
using Velmora.Engine;
using Server = Velmora.LocalServer;

namespace Velmora.Tests;

/// <summary>The chicken room with its server.</summary>
public sealed class ChickenArenaLive : ArenaLive
{
    [Fact]
    public void Bets_on_all_sides_of_all_arenas_leave_a_balance_that_is_right_to_the_chip()
    {
        Enter("GameChickenFight", static () => GameNetwork.GetRemote()!.Packet.SendRequestJoinRoomChicken(5_000, Game.PlayGame.CHICKEN));
        var room = Scene.Find<ChickenGameController>()!;
        // Joining may have seated the player already; the button is pressed only if not.
        if (!ChickenGameData.GetInstance().IsSit)
        {
            Click("CanvasOwn/Sit");
            WaitFor(() => ChickenGameData.GetInstance().IsSit);
        }

        var (bets, start) = (0, Account.Chip);
        for (var arena = 0; arena < 3; arena++)
        {
            if (room.GetSelectedArena() != arena)
                room.GetSelectArenaButton(arena).SelectArena();
            for (var waited = 0; !ChickenGameData.GetInstance().ArenaData[arena].BetState; waited++)
            {
                Assert.True(waited < 120, "bets never open");
                Pass(1);
            }
            Pass(1.2);
            foreach (var side in new[] { "Blue", "Draw", "Red" })
            {
                var before = Account.Chip;
                Click($"CanvasMain/Arenas/Arena{arena}/Bets/{side}");
                // Time for the bet panel on the screen alone; the server's clock stands still.
                Loop.Pass(0.6);
                room.GetBetCMD().DoBet10Percent();
                Assert.Equal(50_000, room.GetBetCMD().BetAmount);
                // A double click is one bet.
                room.GetBetCMD().ConfirmButton.Click();
                room.GetBetCMD().ConfirmButton.Click();
                WaitFor(() => Account.Chip == before - 50_000);
                Sync();
                Assert.Equal(50_000, ChickenGameData.GetInstance().ArenaData[arena].OwnBet(Enum.Parse<Side>(side)));
                bets++;
            }
            // The same by the sheet.
            var (stake, rest) = (ChickenGameData.GetInstance().ArenaData[arena].PlayerBetPoolDraw, Account.Chip);
            // The sheet bets on Draw a second time, so the stake there must grow by 50,000 on top
            // of what the table buttons have laid.
            room.ChickenRecordButton();
            room.GetSheetRecord().SelectPoolBet(arena, Side.Draw);
            Loop.Pass(0.7);
            room.GetBetCMD().DoBet10Percent();
            room.GetBetCMD().ConfirmButton.Click();
            WaitFor(() => Account.Chip == rest - 50_000);
            Sync();
            Assert.Equal(stake + 50_000, ChickenGameData.GetInstance().ArenaData[arena].PlayerBetPoolDraw);
            // Closed again so that it does not lie over the next arena's buttons.
            Popups.Here!.Hide("CanvasChickenRecord");
            Balance();
        }
        // Nine bets by the buttons and three by the sheet: 12 times 50,000 is 600,000. This holds
        // only while no fight has paid out, so the loop must not pass more time than it needs.
        Assert.Equal((9, start - 600_000), (bets, Account.Chip));
        // Long enough for fights to end; the balance must then have moved, and the label must
        // follow it.
        Pass(115);
        Assert.NotEqual(start - 600_000, Account.Chip);
        Balance();
    }

    [Fact]
    public void The_screen_shows_the_fight_that_the_server_tells()
    {
        Sync();
        GameNetwork.GetRemote()!.Packet.SendUserQuickJoinChickenRoom(Game.PlayGame.CHICKEN);
        WaitFor(() => Account.Room is Server.ArenaRoom);
        Sync();
        // The server runs ahead before the scene exists, so the screen has to pick up a state that
        // is already under way.
        Pass(1.7);
        Scene.Load("GameChickenFight");
        Loop.Frame();
        var ring = ((Server.ArenaRoom)Account.Room!).Arenas[0];
        var (seen, phases) = (0, new HashSet<ArenaUIController.PlayPhase>());
        for (var i = 0; i < 120; i++)
        {
            Pass(1);
            var view = Scene.Find<ChickenGameController>()!.GetFocusArena();
            phases.Add(view._State);
            // In the other phases blows may still be landing, and the screen would rightly differ
            // from the last move.
            if (view._State is not (ArenaUIController.PlayPhase.PlayUIEndRound or ArenaUIController.PlayPhase.PlayUIResult))
                continue;
            // The blows are over: what has been taken off one by one is what the server has counted.
            seen++;
            Assert.Equal(($"{ring.Moves[^1].BlueHp}", $"{ring.Moves[^1].RedHp}"), (Hp("Blue"), Hp("Red")));
        }
        // Counts seconds looked at, not fights: one fight can add several.
        Assert.True(seen > 5);
        // None is what a view may show before it has a phase, so it does not count among the
        // eight.
        Assert.Equal(8, phases.Count(static p => p != ArenaUIController.PlayPhase.None));

        static string Hp(string side) => Scene.Find($"CanvasMain/Arenas/Arena0/Bar/{side}HP")!.Get<Label>()!.Text;
    }
}
