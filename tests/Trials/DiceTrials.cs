/*
 * Plays rounds of the two dice games, Hilo and TaoPuPla, by calling the board as a server's
 * messages would. Enter builds the user, the room and the seated players and returns the board.
 * Play starts a round and spreads the bets over time, Finish adds the reveal and the payout, and
 * Full and Speak put more on top of Play. These plan their steps with After and return at once, so
 * a trial's seconds choose the moment that is seen. FullInMotion and Cover are public and lay
 * chips straight on the fields.
 */
using Velmora.Client;
using Velmora.Engine;
using static Velmora.Client.GamePlayer.GamePlayerStatus;

namespace Velmora.Trials;

/// <summary>The dice boards at every moment of a round, played by a script without a server.</summary>
public static class DiceTrials
{
    /// <summary>
    /// Own is also an index into People, so the player's entry has to stay at position 8.
    /// </summary>
    const int Own = 8, King = 0;
    /// <summary>
    /// Seconds after Play is called. The bets have to fit between the two: the last starts at 1.2 +
    /// 0.05 + 13 * 0.1 = 2.55.
    /// </summary>
    const float Opens = 1.2f, Ends = 2.9f;

    /// <summary>
    /// The position in this list is the seat, and the number of entries decides how many seats
    /// Everybody covers.
    /// </summary>
    static readonly (string Name, long Chips, int Vip, int Face)[] People =
    [
        ("ต้นไม้ ใจดี", 2_350_000, 0, 1), ("สมชาย", 480_000, 0, 3), ("Pim", 92_400, 0, 4), ("เก่งกล้า ท้าชน", 3_100_000, 0, 5), ("ฟ้าใส", 65_900, 12, 10), ("โอ๊ต", 720_000, 0, 7), ("มะลิ", 250_000, 6, 2), ("น้ำหวาน", 1_250_000, 0, 6),
        ("คุณ", 500_000, 0, 9), ("พลอย แสงทอง", 2_795_000, 0, 8), ("ยายอี้ด", 34_000, 0, 11), ("ลุงชาติ", 900_000, 9, 12), ("บอย", 41_500, 0, 7), ("ส้ม", 120_000, 1, 10),
    ];

    /// <summary>
    /// A seat may appear only once for a field, since Finish makes a dictionary of the seats on
    /// each field and a repeated one would throw. Several chips of one seat go into one entry
    /// instead.
    /// </summary>
    static readonly (int Field, int Seat, long[] Chips)[] Bets =
    [
        (0, Own, [10_000, 50_000]), (0, 3, [100_000]), (0, 9, [2_000]), (1, 2, [50_000]), (1, 5, [5_000]), (2, 7, [1_000_000]), (6, Own, [10_000, 5_000]), (6, 11, [5_000]),
        (3, 1, [5_000]), (3, 4, [2_000]), (8, 12, [500_000]), (11, 6, [2_000]), (16, Own, [10_000]), (18, 13, [5_000, 2_000]),
    ];

    /// <summary>
    /// Times written as Ends plus something count from the reveal, so they move along if Ends is
    /// changed. In "hilo/in flight" 1.55 is chosen to fall among the bets, which start between 1.25
    /// and 2.55.
    /// </summary>
    public static readonly Trial[] All =
    [
        new("hilo/standing", () => Enter(Everybody.Except([Own])), 1.5f),
        new("hilo/empty", () => Enter([Own]), 1.5f),
        new("hilo/new round", () => { var board = Enter(Everybody); board.After(1, () => board.TableNewGame(-1, 0, [])); }, 1.9f),
        new("hilo/bets", () => Play(Enter(Everybody)), 4.8f),
        new("hilo/talk", static () => { Enter(Everybody); Popups.Here!.Get<UIChat>("CanvasChat")!.ShowChat(1); }, 1),
        new("hilo/too few chips", static () => { var board = Enter(Everybody); Play(board); board.After(2.5f, static () => Scene.Find<UIGamePlayerParentHilo>()!.TooFewChips()); }, 3.4f),
        new("hilo/in flight", () => Play(Enter(Everybody)), 1.55f),
        new("hilo/reveal", () => Finish(Enter(Everybody)), Ends + 2.6f),
        new("hilo/lost chips", () => Finish(Enter(Everybody)), Ends + 4.12f),
        new("hilo/payout", () => Finish(Enter(Everybody)), Ends + 6.28f),
        new("hilo/home", () => Finish(Enter(Everybody)), Ends + 8.2f),
        new("hilo/won", () => Finish(Enter(Everybody)), Ends + 10.1f),
        new("hilo/lost", () => Finish(Enter(Everybody), -12_345), Ends + 10.1f),
        new("hilo/even", () => Finish(Enter(Everybody), 0), Ends + 10.1f),
        new("hilo/own bank", () => Play(Enter([.. Everybody.Where(seat => seat is not (King or Own)), Own], own: King)), 3),
        new("hilo/full fields", () => Full(Enter(Everybody)), 4.5f),
        new("hilo/people", Gestures, 1.7f),
        new("hilo/everybody speaks", () => Speak(Enter(Everybody)), Opens + Talk.AllSaid),
        new("hilo/in motion", FullInMotion),
        new("hilo/kings", () => { Enter(Everybody).AddKingList(true, [King, 3, 9]); Popups.Here!.Open("CanvasKingList"); }),
        new("hilo/no king", () => { Enter(Everybody).AddKingList(false, []); Popups.Here!.Open("CanvasKingList"); }),
        new("hilo/history", () => { Enter(Everybody); Popups.Here!.Open("CanvasHistory"); }),
        new("hilo/help", () => { Enter(Everybody); Popups.Here!.Open("CanvasHelpDice"); }, 0.5f),
        new("hilo/leave", () => { var board = Enter(Everybody); Play(board); board.After(4.8f, board.LeaveRoom); }, 5.8f),
        new("hilo/menu", () => { Enter(Everybody); Popups.Here!.Open("CanvasOptions"); }, 0.5f),
        new("hilo/players", () => { Enter(Everybody); Popups.Here!.Open("CanvasUIPlayer"); }),
        new("taopupla/bets", () => Play(Enter(Everybody, Game.PlayGame.TAOPUPLA)), 4.8f),
        new("taopupla/everybody speaks", () => Speak(Enter(Everybody, Game.PlayGame.TAOPUPLA)), Opens + Talk.AllSaid),
        new("taopupla/reveal", () => Finish(Enter(Everybody, Game.PlayGame.TAOPUPLA)), Ends + 2.6f),
        new("taopupla/payout", () => Finish(Enter(Everybody, Game.PlayGame.TAOPUPLA)), Ends + 6.28f),
        new("taopupla/help", () => { Enter(Everybody, Game.PlayGame.TAOPUPLA); Popups.Here!.Open("CanvasHelpDice"); }, 0.5f),
        new("taopupla/history", () => { Enter(Everybody, Game.PlayGame.TAOPUPLA); Popups.Here!.Open("CanvasHistory"); }),
    ];

    static IEnumerable<int> Everybody => Enumerable.Range(0, People.Length);

    /// <summary>
    /// Everyone but the player has 900 plus his seat as id, so seat 3 is user 903, which Gestures
    /// relies on. The face number is padded to two digits: 1 loads face01.
    /// </summary>
    static GamePlayer.GamePlayerData Player(int seat) => new()
    {
        UserID = seat == Own ? TableTrials.Me : 900 + seat, FirstName = People[seat].Name, Chip = People[seat].Chips, Vip = People[seat].Vip, Status = PLAY, LastEffect = -1,
        Image = Resources.Sprite($"UI/Char/face{People[seat].Face:00}"),
    };

    /// <summary>
    /// The list names entries of People, while own says at which seat the player's entry is put. It
    /// is 8 unless a trial has him hold the bank.
    /// </summary>
    public static DiceScene Enter(IEnumerable<int> seats, Game.PlayGame game = Game.PlayGame.HILO, int own = Own)
    {
        Game._BundleLoader ??= new LocalBundles();
        Game.CurrentGame = game;
        // All seven rows are the same array, so a change to one would show in each.
        Game.ConstRoomCostCmd = [.. Enumerable.Repeat<int[]>([2_000, 5_000, 10_000, 50_000, 100_000, 500_000, 1_000_000, 5_000_000], 7)];
        Game.NewUser(new() { UserID = TableTrials.Me, FirstName = "คุณ", Chip = 2_480_000, Gold = 1_250 });
        Game.NewRoom(new() { Cost = 2_000, CostMin = 20_000, CostMax = 200_000, PlayerMax = 20 });
        // Moves the player to the seat in own. With own set to King the list must leave out seat
        // 0, or two players would have the same key and ToDictionary would throw.
        SceneGameData.TablePlayer = seats.ToDictionary(seat => seat == Own ? own : seat, Player);
        // Both boards are handled as a DiceScene from here on, so the other methods need not know
        // which game is played.
        var board = Scene.Add(game == Game.PlayGame.HILO ? SceneGameHilo.Template() : SceneGameTaoPuPla.Template()).Get<DiceScene>()!;
        // Gives the new board one frame before history and kings are sent to it.
        Loop.Frame();
        board.MakeGameHistory([[1, 1, 4], [6, 2, 5], [4, 5, 6], [2, 6, 3], [3, 4, 1], [2, 2, 2], [6, 5, 4], [5, 5, 1], [2, 3, 3], [6, 4, 3]]);
        // There is a king if seat 0 is in the list or the player himself has been put there. With
        // the player alone at seat 8 there is none.
        board.AddKingList(seats.Contains(King) || own == King, [King]);
        return board;
    }

    /// <summary>
    /// Takes the field before the chip, while the board wants seat, chip and field.
    /// </summary>
    static void Bet(DiceScene board, int seat, int field, long chip) => board.TweenPlayerTang(seat, chip, field);

    static void Play(DiceScene board, int seconds = 15)
    {
        board.TableNewGame(-1, 0, []);
        // The new game is announced at once, but the turn starts only at 1.2 seconds, just ahead
        // of the first bet at 1.25.
        board.After(Opens, () => board.TableChangeTurn(new() { Seat = 0, CurWait_t = 0, Wait_t = seconds }));
        for (var i = 0; i < Bets.Length; i++)
        {
            // Taken into locals of the loop body, because i has moved on to the end by the time
            // the delayed step runs.
            var (field, seat, chips) = Bets[i];
            board.After(Opens + 0.05f + 0.1f * i, () =>
            {
                foreach (var chip in chips)
                    Bet(board, seat, field, chip);
            });
        }
    }

    /// <summary>13, high. At TaoPuPla a prawn, a rooster and a fish.</summary>
    static void Finish(DiceScene board, long won = 95_000)
    {
        Play(board);
        // The fields that win with 6, 5 and 2, which depend on the game, so Enter must have set it
        // before. They are kept by hand: other dice need other lists.
        int[] fields = Game.CurrentGame == Game.PlayGame.HILO ? [0, 4, 7, 8, 16, 17, 23, 25, 31] : [1, 4, 5, 9, 12, 16];
        // Pays each winning field to whoever bet on it in Bets. In Hilo field 0 goes to seats 8, 3
        // and 9, and field 4 gets an empty dictionary, since nobody bet there. The amount won is
        // passed on as given and not worked out from these chips.
        board.After(Ends, () => board.TableGameEnd([6, 5, 2], [.. fields.Select(field => new TableHilo.RewardData
        {
            dice_type = field, seats = Bets.Where(bet => bet.Field == field).ToDictionary(bet => bet.Seat, bet => bet.Chips),
        })], won));
    }

    static void Full(DiceScene board)
    {
        Play(board);
        for (var i = 0; i < 60; i++)
        {
            // Goes round seats 0 to 12. With three bets in each of 60 steps, 180 chips start
            // within 1.18 seconds on top of those from Play.
            var seat = i % 13;
            board.After(Opens + i * 0.02f, () => { Bet(board, seat, 0, 2_000); Bet(board, seat, 16, 2_000); Bet(board, seat, 26, seat == 3 ? 5_000_000 : 1_000_000); });
        }
        // Joins the 1,000,000 of seat 7 on field 2 with an amount that is not among the chip
        // values of the room.
        board.After(Opens + 1, () => Bet(board, 5, 2, 1_100_000));
    }

    /// <summary>While everybody bets.</summary>
    static void Speak(DiceScene board)
    {
        Play(board);
        // Starts the talk as betting opens, so the words appear while chips are still flying. The
        // trials add the same Opens to Talk.AllSaid.
        board.After(Opens, board.EverybodySpeaks);
    }

    /// <summary>Words, an emote, a gift, a tip, and lucky items.</summary>
    static void Gestures()
    {
        var board = Enter(Everybody);
        foreach (var seat in new[] { 1, 3, 6, Own })
            board.RecvPlayerChangeEquipment(seat, 1501);
        // Words go by user id and the other calls here by seat, so 903 below is the player at seat
        // 3.
        board.ChatText(TableTrials.Me, "คุณ", 1, "ดวงดีจัง", UIChat.ChatType.NORMAL);
        board.ChatText(903, "เก่งกล้า", 1, "รอบนี้สูงแน่นอน", UIChat.ChatType.NORMAL);
        board.ChatText(907, "น้ำหวาน", 1, "5555", UIChat.ChatType.NORMAL);
        board.ChatText(901, "สมชาย", 1, "ใจเย็นๆ นะ", UIChat.ChatType.NORMAL);
        board.RecvPlayerEmotion(0, 5, 2);
        board.RecvPlayerEmotion(13, 12, Own);
        board.RecvPlayerChip(3, Own, 6);
        board.RecvPlayerTip(Own, 2_000);
    }

    /// <summary>A hundred chips fly to and fro over the board.</summary>
    public static void FullInMotion()
    {
        const int flying = 100;
        Enter(Everybody);
        // The flying chips are hung in Above and not in the fields that make them, so clearing a
        // field in Cover is not aimed at them.
        var (fields, above) = (Scene.FindAll<DiceField>(), Scene.Find<UIGamePlayerParentHilo>()!.Above);
        for (var i = 0; i < flying; i++)
        {
            var chip = fields[i % fields.Count].Make(DiceChips.Picture(5_000), false);
            above.Add(chip);
            // Multiplying by 53 and taking the remainder scatters the chips from -450 to 449 in a
            // way that is the same in each run. Chip 20 starts at 1060 % 900 - 450 = -290 and
            // flies to 290, 100.
            chip.Position = new(i * 53 % 900 - 450, -150);
            // Each chip starts 0.005 seconds after the one before, the last at 0.495, so they are
            // spread along their way when the first turns back at 0.8.
            chip.FlyTo(new(i * 37 % 900 - 450, i * 23 % 280 - 80), 0.8f).With(Eases.InOutSine).Arc(34).After(i * 0.005f).PingPong();
        }
        // Adds the resting chips below the flying ones, 40 on each field.
        Cover(true);
    }

    /// <summary>As many single chips as ever lie there, or none.</summary>
    public static void Cover(bool covered)
    {
        const int each = 40;
        foreach (var field in Scene.FindAll<DiceField>())
        {
            // Clearing first keeps repeated calls from piling up, and it is all that happens when
            // covered is false.
            field.Clear();
            // Lays chips for seats 0 to 12 in turn, 10,000 at even steps and 2,000 at odd ones.
            for (var i = 0; covered && i < each; i++)
                field.Lay(i % 13, DiceChips.Picture(i % 2 == 0 ? 10_000 : 2_000), field.Spot(false), i * 9);
        }
    }
}
