/*
 * Plays one game of Pokdeng in stages that build on each other: Enter seats the players, Begin
 * starts the game, Bet or Deal follows, Turn goes on from Deal, and Third and End go on from Turn.
 * Each stage registers its steps on the table with After and returns the table, so a trial can add
 * a step of its own. Hands, Bets and the changes in End are read by seat number, and the constants
 * Deals, Plays and Ends keep the stages apart in time.
 */
using Velmora.Client;
using Velmora.Engine;
using static Velmora.Client.GamePlayer.GamePlayerStatus;
using static Velmora.Trials.TableTrials;

namespace Velmora.Trials;

/// <summary>The Pokdeng table at every moment of a game, played by a script without a server.</summary>
public static class PokdengTrials
{
    const int King = TablePokdeng.KingsSeat;
    /// <summary>
    /// Each stage must be over before the next begins. Bets before the deal fall at 1 + 0.2 per
    /// seat, for seat 8 at 2.6 and so before 4; third cards fall at 11 + 0.3 per seat, for seat 8
    /// at 13.4 and so before 16.
    /// </summary>
    const float Deals = 4, Plays = 10, Ends = 16;

    /// <summary>
    /// The type is written beside the cards and not worked out from them, so both must be changed
    /// together. An entry with three cards also makes its seat draw in End; those are seats 1, 3,
    /// 6, 7 and 8.
    /// </summary>
    static readonly (int[] Cards, int Type)[] Hands =
        [([28, 48], 14), ([13, 33, 4], 5), ([10, 5], 5), ([18, 25, 10], 5), ([20, 3], 7), ([4, 15], 6), ([26, 25, 24], 13), ([38, 41, 16], 5), ([50, 45, 49], 10), ([51, 21], 6)];
    /// <summary>
    /// Has one entry fewer than Hands, because the king's seat is left out wherever bets are
    /// placed.
    /// </summary>
    static readonly long[] Bets = [500, 200, 1_000, 300, 1_000, 600, 200, 2_000, 500];

    /// <summary>
    /// Steps that a trial adds itself use the same times as the stages, so "pokdeng/leave" leaves
    /// at Plays and is looked at one later.
    /// </summary>
    public static readonly Trial[] All =
    [
        new("pokdeng/standing", () => Enter([0, 1, 3, 4, 6]), 1.5f),
        new("pokdeng/alone", () => Begin(Enter([Own])), 3),
        new("pokdeng/bet", () => Bet(Enter(Everybody)), 3.4f),
        new("pokdeng/bet chosen", () => { var table = Bet(Enter(Everybody)); table.After(3, static () => Panel.SendRaise()); }, 3.8f),
        new("pokdeng/bet again", () => { var table = Bet(Enter(Everybody), again: true); table.After(3, static () => { Panel.SendRaise(); Panel.Slider.Value = 0.3f; }); }, 3.8f),
        new("pokdeng/all in", () => { var table = Bet(Enter(Everybody), chip: 900); table.After(3, static () => { Panel.SendRaise(); Panel.Slider.Value = 1; }); }, 3.8f),
        new("pokdeng/bets in flight", () => { var table = Bet(Enter(Everybody)); table.After(3, () => table.TableUpdatePlayerKChip(Own, 1_000)); }, 3.25f),
        new("pokdeng/deal", () => Deal(Enter(Everybody)), Deals + 2.4f),
        new("pokdeng/squeeze", () => { Deal(Enter(Everybody)); Storage.GetInstance().LoonCard = true; }, Deals + 4.4f),
        new("pokdeng/ahead", () => Turn(Enter(Everybody), 0), Plays + 1),
        new("pokdeng/turn", () => Turn(Enter(Everybody)), Plays + 1),
        new("pokdeng/turn with a king", () => Turn(WithKing()), Plays + 1),
        new("pokdeng/third card", () => Third(Enter(Everybody)), Plays + 2.5f),
        new("pokdeng/end", () => End(Enter(Everybody)), Ends + 5.6f),
        new("pokdeng/hands", () => End(Enter(Everybody)), Ends + 1.9f),
        new("pokdeng/lost chips", () => End(Enter(Everybody)), Ends + 2.4f),
        new("pokdeng/payout", () => End(Enter(Everybody)), Ends + 3.3f),
        new("pokdeng/home", () => End(Enter(Everybody)), Ends + 4),
        new("pokdeng/great hand", () => End(Enter(Everybody), own: 4, type: 15), Ends + 5.6f),
        new("pokdeng/end with a king", () => End(WithKing()), Ends + 5.6f),
        new("pokdeng/everybody speaks", () => { var table = Turn(WithKing()); table.After(Plays, table.EverybodySpeaks); }, Plays + Talk.AllSaid),
        new("pokdeng/own bank", () => Turn(OwnBank(), King), Plays + 1),
        new("pokdeng/own bank's end", () => End(OwnBank()), Ends + 5.6f),
        new("pokdeng/kings", () => { WithKing().AddKingList(true, [King, 3]); Popups.Here!.Open("CanvasKingList"); }),
        new("pokdeng/help", () => { var table = Turn(Enter(Everybody)); table.After(Plays + 0.5f, table.ShowHelpUI); }, Plays + 1.5f),
        new("pokdeng/leave", () => { var table = Turn(Enter(Everybody)); table.After(Plays, table.LeaveRoom); }, Plays + 1),
        new("pokdeng/leave the bank", () => { var table = Turn(OwnBank(), King); table.After(Plays, table.LeaveRoom); }, Plays + 1),
        new("pokdeng/leave for the race", () => { Turn(Enter(Everybody)).After(Plays, new QuickTournamentBTN().OnClick); }, Plays + 1),
        new("pokdeng/last game", () => { var table = End(Enter(Everybody)); table.After(Ends + 5, table.ShowLastMatchUI); }, Ends + 6),
    ];

    /// <summary>
    /// Looked up anew on each use, and only there once the bet turn has begun at 1; the trials use
    /// it at 3.
    /// </summary>
    static UIBetCmd Panel => Scene.Find<UIBetCmd>()!;

    // ---- the table

    public static SceneGamePokdeng Enter(int[] seats, int cost = 100) => Enter<SceneGamePokdeng>(Game.PlayGame.POKDENG, SceneGamePokdeng.Template, seats, 9, 2, cost);

    static SceneGamePokdeng WithKing()
    {
        // The king is seated first and then named in the king list, on top of the ordinary seats.
        var table = Enter(Everybody);
        table.RecvSit(King, new() { UserID = 990, FirstName = "ต้นไม้", Chip = 1_250_000, LastEffect = -1, Image = Resources.Sprite("UI/Char/face11") });
        table.AddKingList(true, [King]);
        return table;
    }

    static SceneGamePokdeng OwnBank()
    {
        // The own player must not sit twice, so his usual seat is left empty and he takes the
        // king's.
        var table = Enter([.. Everybody.Except([Own])]);
        table.RecvSit(King, Player(Own));
        table.AddKingList(true, [King]);
        return table;
    }

    /// <summary>
    /// Gives the seats taken at the moment of the call, as a finished array; somebody who sits down
    /// later is not in it.
    /// </summary>
    static int[] Seats(SceneGamePokdeng table) => [.. Enumerable.Range(0, TablePokdeng.Seats).Where(seat => table.Model!.PlayerAt(seat) is not null)];

    // ---- a game

    public static SceneGamePokdeng Begin(SceneGamePokdeng table)
    {
        // Switches squeezing off for each game. "pokdeng/squeeze" therefore switches it on after
        // Deal has returned, which is still long before the cards come at 4.
        Storage.GetInstance().LoonCard = false;
        // Only seated players are marked as playing, and before the new game is announced.
        foreach (var seat in Seats(table))
            table.UpdateTablePlayerStatus(seat, PLAY);
        table.TableNewGame(King, 0, []);
        return table;
    }

    static SceneGamePokdeng Bet(SceneGamePokdeng table, bool again = false, long chip = 12_400)
    {
        Begin(table);
        table.UpdateTablePlayerChip(Own, chip);
        // Written in both cases, since the choice is static and would otherwise stay at 1,000 for
        // the trials after "pokdeng/bet again".
        SceneGameData.Choices.Raise = again ? 1_000 : 0;
        table.After(1, () => table.TableBetTurn(new() { Seat = Own, Wait_t = 12 }));
        // The order of this list does not matter, as the delay comes from the seat: 0 bets at 1, 3
        // at 1.6 and 8 at 2.6. Seats 4, 5 and 6 are left without a bet.
        foreach (var seat in new[] { 0, 7, 8, 1, 3 })
            table.After(1 + 0.2f * seat, () => table.TableUpdatePlayerKChip(seat, Bets[seat]));
        return table;
    }

    public static SceneGamePokdeng Deal(SceneGamePokdeng table)
    {
        Begin(table);
        foreach (var seat in Seats(table).Where(static seat => seat != King))
            table.After(1 + 0.2f * seat, () => table.TableUpdatePlayerKChip(seat, Bets[seat]));
        table.After(Deals, () =>
        {
            table.TableDealCard();
            Holds(table, 2);
        });
        return table;
    }

    static void Holds(SceneGamePokdeng table, int cards)
    {
        // Takes the hand by the seat the player really has, so at his own bank he gets the king's.
        // The type is that of the full hand, even if only its first two cards are taken.
        var (hand, type) = Hands[table.GetTablePlayerSeat()];
        table.SetPlayerDataCard(new() { Cards = [.. hand.Take(cards)], CardType = type });
        table.TableCardCount = cards;
        // Shows what SetPlayerDataCard has just stored, so it has to come after it.
        table.ConsoleShowCard(table.GamePlayerData!.Cards!);
    }

    static SceneGamePokdeng Turn(SceneGamePokdeng table, int seat = Own)
    {
        Deal(table);
        // Seat 0 lays its hand open shortly before the turn begins.
        table.After(Plays - 0.4f, () => table.TablePlayerShowCard(0, Hand(0)));
        table.After(Plays, () => table.TableChangeTurn(new() { Seat = seat, Wait_t = 12 }));
        return table;
    }

    static SceneGamePokdeng Third(SceneGamePokdeng table)
    {
        Turn(table);
        table.After(Plays + 1, () =>
        {
            table.TablePlayerHit(Own);
            // In Hands the cards 10 and 5 stand alone with type 5, so the third card and the new
            // type 6 are given here.
            table.GamePlayerData!.Cards = new() { Cards = [10, 5, 0], CardType = 6 };
            table.ConsoleShowCard(table.GamePlayerData.Cards);
        });
        return table;
    }

    /// <summary>
    /// Copies the cards into a new list, so a table that changes a hand leaves Hands as it is.
    /// </summary>
    static Game.CardInfo Hand(int seat) => new() { Cards = [.. Hands[seat].Cards], CardType = Hands[seat].Type };

    static SceneGamePokdeng End(SceneGamePokdeng table, int own = Own, int type = 0)
    {
        Turn(table);
        foreach (var seat in Seats(table).Where(static seat => Hands[seat].Cards.Length > 2))
            table.After(Plays + 1 + 0.3f * seat, () => table.TablePlayerHit(seat));
        // The nine changes add up to 1,705, which is just what the king loses below.
        long[] changes = [940, -200, -1_000, -300, 1_900, 0, 940, -2_000, 1_425];
        table.After(Ends, () =>
        {
            // The king's hand is needed even when nobody sits there, so his seat is appended.
            // Distinct drops it again if he is seated, because ToDictionary throws on a key that
            // comes twice.
            var hands = Seats(table).Append(King).Distinct().ToDictionary(static seat => seat, Hand);
            // A type above 0 gives one seat another hand. For "pokdeng/great hand" own is 4, which
            // is turned into Own, and the own player gets 13 and 17 with type 15 and a change of
            // 1,880.
            if (type > 0)
                hands[own == 4 ? Own : own] = new() { Cards = [13, 17], CardType = type };
            var rows = Seats(table).Where(static seat => seat != King).Select(seat => new Game.RewardInfo { Seat = seat, Chip = type > 0 && seat == Own ? 1_880 : changes[seat] });
            // The king gets a row only if somebody sits in his seat.
            table.TableGameEnd(hands, [.. rows, .. table.Model!.PlayerAt(King) is null ? [] : new[] { new Game.RewardInfo { Seat = King, Chip = -1_705 } }]);
        });
        return table;
    }
}
