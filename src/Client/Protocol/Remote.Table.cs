/*
 * Brings the server's table messages to the open scene: the course of a game, seats, cards,
 * gestures, bets and kings. A typical handler checks that the current game is one it serves, asks
 * Ready for the table and calls it; without one, Defer stores a call to the same handler with the
 * same arguments. The end of a game is not stored: Ending removes the waiting calls that belonged
 * to it. Gestures and leaving a seat do not wait either. The player's own hand has two more
 * queues, which DoPlayerCards fills and DoTableSit empties.
 */
using System.Runtime.CompilerServices;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// Table messages come while their table is still loading. They wait under the key "Game", and the table runs them on the
/// current remote once it stands; until then everything that follows waits behind them, so that the order holds.
/// </summary>
public sealed partial class Remote
{
    /// <summary>
    /// Only the first key holds other messages back, because Ready looks at no other. The two for
    /// the hand keep calls on the scene itself, not calls to a handler.
    /// </summary>
    const string Waiting = "Game", WaitingHand = "PlayerDataCard", WaitingShow = "EventConsoleShowCard";

    /// <summary>The open table of this kind, when it can take a message now.</summary>
    static T? Ready<T>() where T : class, ITableScene =>
        !Pending.HasKey(Waiting) && Scene.Next is null && Game.GetSceneGame<T>() is { TableReady: true } table ? table : null;

    /// <summary>
    /// Every game but HILO leads to the TaoPuPla table here, so IsDice has to be settled before
    /// this is asked.
    /// </summary>
    static IDiceScene? ReadyDice() => Game.CurrentGame == Game.PlayGame.HILO ? Ready<ISceneGameHilo>() : Ready<ISceneGameTaoPuPla>();

    static bool IsDice => Game.CurrentGame is Game.PlayGame.HILO or Game.PlayGame.TAOPUPLA;

    /// <summary>
    /// The compiler fills in func with the name of the calling method, such as "DoTableSit", and
    /// Ending and DoTableStand find waiting calls by that name. Call it straight from the handler:
    /// a helper in between would store its own name. The action takes the remote as a parameter, so
    /// it must not capture this one.
    /// </summary>
    static void Defer(Action<Remote> again, int seat = -1, [CallerMemberName] string func = "") => Pending.Add(Waiting, func, again, seat);

    /// <summary>False, with a line in the log, for a message that belongs to another game.</summary>
    static bool Only(Game.PlayGame game, string scene, [CallerMemberName] string func = "")
    {
        if (Game.CurrentGame == game)
            return true;
        Log.Error($"Server send packet \"{func}\" to anothers game. Only {scene} implement handler for this packet.");
        return false;
    }

    // ---- the course of a game

    public void DoTableNewGame(int dealer, long max_k, List<Table.PlayersTong> players)
    {
        if (Ready<ITableScene>() is { } table)
            table.TableNewGame(dealer, max_k, players);
        else
            Defer(r => r.DoTableNewGame(dealer, max_k, players));
    }

    public void DoTableGameTurn(Table.DataGameTurn turn)
    {
        if (Ready<ITableScene>() is { } table)
        {
            table.TableChangeTurn(turn);
            return;
        }
        // Read on arrival, outside the lambda. Inside it the clock would be read at the replay,
        // and the time spent waiting would come out as zero.
        var came = Clock.Awake;
        Defer(r => r.DoTableGameTurn(Since(came, turn)));
    }

    /// <summary>The turn went on while it waited here.</summary>
    static Table.DataGameTurn Since(double came, Table.DataGameTurn turn)
    {
        // Only whole units are added: a turn that came at 10.0 and is replayed at 13.7 has its
        // CurWait_t raised by 3.
        turn.CurWait_t += (int)(Clock.Awake - came);
        return turn;
    }

    public void DoTableGameBetTurn(Table.DataGameTurn turn)
    {
        if (!Only(Game.PlayGame.POKDENG, "SceneGamePokdeng"))
            return;
        if (Ready<ISceneGamePokdeng>() is { } table)
        {
            table.TableBetTurn(turn);
            return;
        }
        var came = Clock.Awake;
        Defer(r => r.DoTableGameBetTurn(Since(came, turn)));
    }

    public void DoTableGameDealCards()
    {
        // The game is checked before anything is deferred, so a message for another game never
        // gets into the queue, where it would hold up the rest.
        if (!Only(Game.PlayGame.POKDENG, "SceneGamePokdeng"))
            return;
        if (Ready<ISceneGamePokdeng>() is { } table)
            table.TableDealCard();
        else
            Defer(static r => r.DoTableGameDealCards());
    }

    public void DoTableGameExtract(List<long> chips, long maxk)
    {
        if (!Only(Game.PlayGame.NINEK, "SceneGameNineK"))
            return;
        if (Ready<ISceneGameNineK>() is { } table)
            table.TableEndFirstRound(chips, maxk);
        else
            Defer(r => r.DoTableGameExtract(chips, maxk));
    }

    /// <summary>A table that is still loading replays it when it starts, and takes off what has passed since.</summary>
    public void DoGameStartCountdown(float seconds)
    {
        // Marked on arrival in both cases, since a replay needs to know when the seconds began to
        // run.
        Game.TournamentMarkTime = (float)Clock.Now;
        // The countdown waits under a key of its own, so it does not make Ready refuse the table
        // to other messages.
        if (Ready<ICardScene>() is { } open)
            open.TournamentCountdownToStart(seconds);
        else
            Pending.Add<ICardScene>("TournamentCountdown", "TournamentCountdownToStart", table => table.TournamentCountdownToStart(seconds));
    }

    public void DoGameTongUpdate(int tong)
    {
        // The room's data is changed directly, so this needs no open table; without a room the
        // message is dropped.
        if (Game.GetRoom() is { } room)
            room.Data.Cost = tong;
    }

    public void DoGameHistoryHilo(List<int[]> history)
    {
        // Unlike Only, this leaves no line in the log when another game is being played.
        if (!IsDice)
            return;
        if (ReadyDice() is { } table)
            table.MakeGameHistory(history);
        else
            Defer(r => r.DoGameHistoryHilo(history));
    }

    // ---- what a game looks like to somebody who joins

    public void DoTableGameStatusNineK(Dictionary<int, int> player_k, int dealer, long max_k)
    {
        if (!Only(Game.PlayGame.NINEK, "SceneGameNineK"))
            return;
        if (Ready<ISceneGameNineK>() is { } table)
            table.UpdateTableData(player_k, dealer, max_k);
        else
            Defer(r => r.DoTableGameStatusNineK(player_k, dealer, max_k));
    }

    public void DoTableGameStatusHilo(List<TableHilo.DownData> bets)
    {
        if (!IsDice)
            return;
        if (ReadyDice() is { } table)
            table.MakeChipOnTable(bets);
        else
            Defer(r => r.DoTableGameStatusHilo(bets));
    }

    /// <param name="hands">How many cards each seat holds; none for a seat without a hand.</param>
    public void DoTableGameStatusPokdeng(Dictionary<int, int> hands)
    {
        if (!Only(Game.PlayGame.POKDENG, "SceneGamePokdeng"))
            return;
        if (Ready<ISceneGamePokdeng>() is { } table)
            table.UpdateTableData(hands);
        else
            Defer(r => r.DoTableGameStatusPokdeng(hands));
    }

    /// <param name="thrown">What lies on the heap, the latest last.</param>
    public void DoTableGameStatusKang(List<(int Seat, List<int> Cards)> thrown, int dealer, TableKang.LaiInfo lai, int remaining, Dictionary<int, int> hands)
    {
        if (!Only(Game.PlayGame.KANG, "SceneGameKang"))
            return;
        if (Ready<ISceneGameKang>() is { } table)
        {
            table.Dealer = dealer;
            // The heap is rebuilt with the same call that a live discard uses, in the order of the
            // list, so the latest cards are thrown last.
            foreach (var (seat, cards) in thrown)
                table.TablePlayerDiscard(seat, cards, 0);
            table.SetTableLaiInfo(lai);
            // Written after the discards, so that the server's number stands whatever they did to
            // the count.
            table.CardCount = remaining;
            foreach (var (seat, count) in hands)
                table.MakeHandSeat(seat, count);
        }
        else
        {
            Defer(r => r.DoTableGameStatusKang(thrown, dealer, lai, remaining, hands));
        }
    }

    // ---- the end of a game. With the flag there is nothing to show: the table is only cleared.

    public void DoTableGameEndNineK(Dictionary<int, Game.CardInfo> cards, List<Game.RewardInfo> rewards, bool flag)
    {
        // An end is never deferred. If no table is ready, Ending clears what waits of this game
        // and returns null, and the result is not shown. An end for another game is passed over
        // without a log line.
        if (Game.CurrentGame == Game.PlayGame.NINEK)
            Ending(Ready<ISceneGameNineK>(), flag)?.TableGameEnd(cards, rewards);
    }

    public void DoTableGameEndPokdeng(Dictionary<int, Game.CardInfo> cards, List<Game.RewardInfo> rewards, bool flag)
    {
        if (Game.CurrentGame == Game.PlayGame.POKDENG)
            Ending(Ready<ISceneGamePokdeng>(), flag)?.TableGameEnd(cards, rewards);
    }

    public void DoTableGameEndKang(Dictionary<int, Game.CardInfo> cards, List<Game.RewardInfo> rewards, int kang_seat, bool flag, int end_state)
    {
        if (Game.CurrentGame == Game.PlayGame.KANG)
            Ending(Ready<ISceneGameKang>(), flag)?.TableGameEnd(cards, rewards, kang_seat, end_state);
    }

    public void DoTableGameEndHilo(int[] dice, List<TableHilo.RewardData> rewards, bool flag, long chip)
    {
        if (!IsDice)
            return;
        // Kept in a variable because Ending may empty the queue, after which ReadyDice could
        // return a table it refused before. The test below has to know whether this end was shown.
        var table = ReadyDice();
        Ending(table, flag)?.TableGameEnd(dice, rewards, chip);
        if (table is null && !flag)
            DoMissedRoll(dice);
    }

    /// <summary>Nobody saw the dice, but they are among the last rolls. The server's list was made before them.</summary>
    void DoMissedRoll(int[] dice)
    {
        // The table may be ready by now, since Ending has just removed calls. If a history still
        // waits, the roll queues up behind it and is added after the list is made, not wiped out
        // by it. Neither is in OfOneGame, so a second missed end keeps both.
        if (ReadyDice() is { } table)
            table.AddRoll(dice);
        else
            Defer(r => r.DoMissedRoll(dice));
    }

    /// <summary>The table that shows the end, if any. Without one, whatever waits of this game is over as well.</summary>
    static T? Ending<T>(T? table, bool flag) where T : class, ITableScene
    {
        // If DoTableSit, DoTableNewGame and DoTableGameTurn are waiting, only DoTableSit is left
        // after this.
        if (table is null)
            Pending.Remove(Waiting, static call => OfOneGame.Contains(call.func));
        else if (flag)
            table.ClearTableData();
        // The caller's ?. does the rest: null means that no end is played, either because there is
        // no table or because it was only cleared.
        return flag ? null : table;
    }

    /// <summary>Chips, statuses and who sits where stay true after the end of a game. This does not.</summary>
    static readonly HashSet<string> OfOneGame =
    [
        nameof(DoTableNewGame), nameof(DoTableGameTurn), nameof(DoTableGameBetTurn), nameof(DoTableGameDealCards), nameof(DoTableGameExtract),
        nameof(DoTableGameStatusNineK), nameof(DoTableGameStatusHilo), nameof(DoTableGameStatusPokdeng), nameof(DoTableGameStatusKang), nameof(DoUpdatePlayerKChip),
        nameof(DoPlayerDown), nameof(DoPlayerCards), nameof(DoPlayerShowCard), nameof(DoPlayerHit), nameof(DoPlayerDiscard), nameof(DoPlayerShowLai), nameof(DoPlayerTalkCmd),
    ];

    // ---- seats

    public void DoTableSit(int seat, GamePlayer.GamePlayerData player)
    {
        if (Ready<ITableScene>() is not { } table)
        {
            // The seat is stored with the call so that DoTableStand can find and remove it if the
            // player leaves first.
            Defer(r => r.DoTableSit(seat, player), seat);
            return;
        }
        table.RecvSit(seat, player);
        if (player.UserID != Game.GetUser()?.Data.UserID)
            return;
        // A hand that came while the player stood is of no use now, and would hold back every later one.
        Pending.Remove(WaitingHand, static _ => true);
        Pending.Remove(WaitingShow, static _ => true);
    }

    public void DoTableStand(int seat)
    {
        // It never waits. A table that is still loading must not seat the player who has left.
        Pending.Remove(Waiting, call => call.func == nameof(DoTableSit) && call.seat == seat);
        // Ready is not used, as it refuses a table while anything waits. Leaving may therefore
        // overtake older messages, which is why the waiting sit had to go first: replayed later,
        // it would put the player back. Otherwise the seat is taken out of the players that
        // DoTableData left for the loading table.
        if (Game.GetSceneGame() is { TableReady: true } table)
            table.RecvStand(seat);
        else
            SceneGameData.TablePlayer.Remove(seat);
    }

    public void DoUpdatePlayerChip(int seat, long chip)
    {
        if (Ready<ITableScene>() is { } table)
            table.UpdateTablePlayerChip(seat, chip);
        else
            Defer(r => r.DoUpdatePlayerChip(seat, chip));
    }

    public void DoUpdatePlayerStatus(int seat, GamePlayer.GamePlayerStatus status)
    {
        if (Ready<ITableScene>() is { } table)
            table.UpdateTablePlayerStatus(seat, status);
        else
            Defer(r => r.DoUpdatePlayerStatus(seat, status));
    }

    /// <summary>The bet in front of a seat.</summary>
    public void DoUpdatePlayerKChip(int seat, long chip)
    {
        if (Ready<ITableScene>() is { } table)
            table.TableUpdatePlayerKChip(seat, chip);
        else
            Defer(r => r.DoUpdatePlayerKChip(seat, chip));
    }

    // ---- cards

    /// <summary>The own hand. It may come before the own seat is known, and before it can be shown.</summary>
    public void DoPlayerCards(Game.CardInfo card_info)
    {
        // The cast on one arm gives the switch its type: the arms have different interfaces, and
        // all convert to ICardScene.
        var table = Game.CurrentGame switch
        {
            Game.PlayGame.NINEK => Ready<ISceneGameNineK>(),
            Game.PlayGame.POKDENG => Ready<ISceneGamePokdeng>(),
            Game.PlayGame.KANG => (ICardScene?)Ready<ISceneGameKang>(),
            _ => null,
        };
        if (table is null)
        {
            if (Game.CurrentGame is Game.PlayGame.NINEK or Game.PlayGame.POKDENG or Game.PlayGame.KANG)
                Defer(r => r.DoPlayerCards(card_info));
            return;
        }
        var me = table.GetGamePlayerData();
        // A count of zero means that this table has not taken a hand yet. Without a known seat the
        // cards wait for the scene to take them; if an earlier hand still waits, this one lines up
        // behind it even when the seat is known.
        if (table.TableCardCount == 0 && (me is null || Pending.HasKey(WaitingHand)))
        {
            Pending.Add<ICardScene>(WaitingHand, "SetPlayerDataCard", scene => scene.SetPlayerDataCard(card_info));
        }
        else if (me is not null)
        {
            // Only the first cards of a hand start new marks, all false. If two cards come and
            // then three, the second message replaces Cards but keeps the marks made in between.
            if (table.TableCardCount == 0)
                me.CardShowBackup = new bool[table.HandSize];
            me.Cards = card_info;
        }
        // Set only now, because both tests above need the count from before this message.
        table.TableCardCount = card_info.Cards.Count;
        // Showing has its own queue: it waits while the seat is unknown, and also behind an
        // earlier show, so that an older hand cannot replace a newer one on the screen.
        if (me is not null && !Pending.HasKey(WaitingShow))
            table.ConsoleShowCard(card_info);
        else
            Pending.Add<ICardScene>(WaitingShow, "ConsoleShowCard", scene => scene.ConsoleShowCard(card_info));
    }

    public void DoPlayerShowCard(int seat, Game.CardInfo card)
    {
        if (Game.CurrentGame is not (Game.PlayGame.NINEK or Game.PlayGame.POKDENG))
            return;
        // Other games have been turned away above, so the last branch can only mean that the right
        // table is not ready.
        if (Game.CurrentGame == Game.PlayGame.NINEK && Ready<ISceneGameNineK>() is { } ninek)
            ninek.TablePlayerShowCard(seat, card);
        else if (Game.CurrentGame == Game.PlayGame.POKDENG && Ready<ISceneGamePokdeng>() is { } pokdeng)
            pokdeng.TablePlayerShowCard(seat, card);
        else
            Defer(r => r.DoPlayerShowCard(seat, card));
    }

    public void DoPlayerHit(int seat)
    {
        if (Game.CurrentGame is not (Game.PlayGame.POKDENG or Game.PlayGame.KANG))
            return;
        if (Game.CurrentGame == Game.PlayGame.POKDENG && Ready<ISceneGamePokdeng>() is { } pokdeng)
            pokdeng.TablePlayerHit(seat);
        else if (Game.CurrentGame == Game.PlayGame.KANG && Ready<ISceneGameKang>() is { } kang)
            kang.TablePlayerHit(seat);
        else
            Defer(r => r.DoPlayerHit(seat));
    }

    public void DoPlayerDiscard(int seat, List<int> cards, int flag)
    {
        if (!Only(Game.PlayGame.KANG, "SceneGameKang"))
            return;
        if (Ready<ISceneGameKang>() is { } table)
            table.TablePlayerDiscard(seat, cards, flag);
        else
            Defer(r => r.DoPlayerDiscard(seat, cards, flag));
    }

    public void DoPlayerShowLai(int seat, int hua_seat, int chip)
    {
        if (!Only(Game.PlayGame.KANG, "SceneGameKang"))
            return;
        if (Ready<ISceneGameKang>() is { } table)
            table.TablePlayerShowLai(seat, hua_seat, chip);
        else
            Defer(r => r.DoPlayerShowLai(seat, hua_seat, chip));
    }

    // ---- talk and gifts. A gesture goes to whichever is open: table, chicken fight, boxing.

    static IArenaScreen? OpenArena => (IArenaScreen?)Game.GetChickenGame() ?? Game.GetBoxingGame();

    /// <summary>
    /// Gestures, player records and chips skip Ready: they go to the scene that exists now, even
    /// while messages wait, and are lost if none is open.
    /// </summary>
    public void DoPlayerEmotion(int emo_id, int seat, int other_seat)
    {
        if (Game.GetSceneGame() is { } table)
            table.RecvPlayerEmotion(emo_id, seat, other_seat);
        else
            OpenArena?.RecvPlayerEmotion(emo_id, seat, other_seat);
    }

    public void DoPlayerInfo(int info_seat, User.UserEntry ud)
    {
        if (Game.GetSceneGame() is { } table)
            table.RecvRequestPlayerInfo(info_seat, ud);
        else
            OpenArena?.RecvRequestPlayerInfo(info_seat, ud);
    }

    public void DoPlayerChip(int idx, int seat, int other_seat)
    {
        if (Game.GetSceneGame() is { } table)
            table.RecvPlayerChip(idx, seat, other_seat);
        else
            OpenArena?.RecvPlayerChip(idx, seat, other_seat);
    }

    /// <summary>
    /// Equipment and tips have no arena counterpart here; without a table they are dropped.
    /// </summary>
    public void DoPlayerChangeEquipment(int seat, int item_id) => Game.GetSceneGame()?.RecvPlayerChangeEquipment(seat, item_id);
    public void DoPlayerUnEquipment(int seat, int item_id) => Game.GetSceneGame()?.RecvPlayerUnEquipment(seat, item_id);
    public void DoPlayerTip(int seat, int cost) => Game.GetSceneGame()?.RecvPlayerTip(seat, cost);

    public void DoPlayerTalkCmd(string cmd, string gender, bool allin)
    {
        if (!Only(Game.PlayGame.NINEK, "SceneGameNineK"))
            return;
        if (Ready<ISceneGameNineK>() is { } table)
            table.TablePlayerTalk(cmd, gender, allin);
        else
            Defer(r => r.DoPlayerTalkCmd(cmd, gender, allin));
    }

    /// <summary>
    /// Not listed in OfOneGame, so a waiting one outlives an end that nobody saw.
    /// </summary>
    public void DoDealerReturn(int seat, int emo)
    {
        if (Ready<ITableScene>() is { } table)
            table.TableDealerReturn(seat, emo);
        else
            Defer(r => r.DoDealerReturn(seat, emo));
    }

    // ---- bets at dice tables, and kings

    public void DoPlayerDown(int dice_type, int seat, long chip)
    {
        if (!IsDice)
            return;
        // The table takes the seat first and the dice type last. Both are int, so the compiler
        // would not notice if they were swapped.
        if (ReadyDice() is { } table)
            table.TweenPlayerTang(seat, chip, dice_type);
        else
            Defer(r => r.DoPlayerDown(dice_type, seat, chip));
    }

    public void DoPlayerKingRegister(string message)
    {
        if (Game.CurrentGame == Game.PlayGame.POKDENG)
            Game.ShowNotify(message);
    }

    public void DoSetKingMoney(long amount)
    {
        // This never waits: the amount is dropped unless a dice table is ready and its KingState
        // is on.
        if (IsDice && ReadyDice() is { KingState: true } table)
            table.SetKingMoney(amount);
    }

    public void DoKingList(bool state, List<int> seats)
    {
        if (Ready<ITableScene>() is { } table)
            table.AddKingList(state, seats);
        else
            Defer(r => r.DoKingList(state, seats));
    }
}
