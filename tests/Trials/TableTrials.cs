/*
 * Plays a round of NineK by calling the methods of the table scene at set times. Enter fills the
 * static game state, adds the scene and runs one frame; Begin starts the round; Played, Showdown
 * and EndOfRound schedule the rest with After. Those delays count from the set-up, so trials can
 * share one script and differ only in the moment at which they are looked at. Shown skips the
 * script and lays all cards open at once.
 */
using Velmora.Client;
using Velmora.Engine;
using static Velmora.Client.GamePlayer.GamePlayerStatus;

namespace Velmora.Trials;

/// <summary>The NineK table at every moment of a game, played by a script without a server.</summary>
public static class TableTrials
{
    /// <summary>
    /// Two kinds of number: Me is a user id, Own a seat counted from 0. Player gives the one to
    /// whoever sits on the other.
    /// </summary>
    public const int Me = 7, Own = 2;

    static readonly string[] Names = ["น้ำหวาน", "เก่งกล้า", "คุณ", "ฟ้าใส", "โอ๊ต", "มะลิ", "Pim", "สมชาย", "ยายอี้ด"];
    /// <summary>
    /// Names, Hands and Kinds go together by seat, so a change to one hand needs its kind changed
    /// too.
    /// </summary>
    static readonly int[][] Hands = [[3, 24, 40], [12, 33, 7], [34, 50, 45], [18, 20, 51], [1, 2, 3], [8, 44, 21], [28, 32, 36], [5, 14, 30], [48, 11, 22]];
    static readonly int[] Kinds = [9, 5, 9, 0, 14, 7, 11, 3, 4];

    /// <summary>
    /// The last number is the moment in seconds. Played gives the own player the turn at 10.4 with
    /// 12 seconds to think: at 12 it has just begun, at 20 there are 2.4 left. The showdown comes
    /// at 11.4, so heap, showdown, winner and payout are 0.95, 1.8, 2.5 and 5.2 seconds after it.
    /// </summary>
    public static readonly Trial[] All =
    [
        new("table/empty", () => Enter([]), 1.5f),
        new("table/standing", () => Enter([0, 1, 3, 4, 6]), 1.5f),
        new("table/seated", () => Enter(Everybody), 1.5f),
        new("table/sits down", () => { var table = Enter([0, 1, 3, 4, 6, 8]); table.After(1, () => table.RecvSit(Own, Player(Own, WAIT))); }, 1.4f),
        new("table/antes", () => Begin(Enter(Everybody)), 3.1f),
        new("table/pot", () => Begin(Enter(Everybody)), 3.9f),
        new("table/deal", () => Begin(Enter(Everybody)), 6.2f),
        new("table/turn", Turn, 12),
        new("table/last seconds", Turn, 20),
        new("table/heap", Showdown, 12.35f),
        new("table/showdown", Showdown, 13.2f),
        new("table/winner", Showdown, 13.9f),
        new("table/payout", Showdown, 16.6f),
        new("table/great hand", () => Showdown(100, 4), 14.2f),
        new("table/slow room", static () => Showdown(TableNineK.SlowRoom), 19.6f),
        new("table/five seats", () => { var table = Enter([0, 2, 4, 6, 8], seats: 5); Begin(table); }, 9),
        new("table/two cards", () => EndOfRound(Enter(Everybody, hand: 2)), 14),
        new("table/emotes", Emotions, 2.3f),
        new("table/lists", Lists, 0.2f),
        new("table/tournament", Ladder, 0.9f),
        new("table/everybody speaks", () => { var table = Shown(static seat => 456_780 + seat); table.After(1, table.EverybodySpeaks); }, 1 + Talk.AllSaid),
        new("table/large bets", () => { Shown(static seat => 199_999_999 + seat * 800_000_000L); }, 2),
        new("table/in motion", FullInMotion, 1.2f),
    ];

    /// <summary>
    /// A new array at each call, so nobody can change the seats of another trial.
    /// </summary>
    public static int[] Everybody => [0, 1, 2, 3, 4, 5, 6, 7, 8];

    // ---- the table

    public static GamePlayer.GamePlayerData Player(int seat, GamePlayer.GamePlayerStatus status = PLAY) => new()
    {
        UserID = seat == Own ? Me : 900 + seat, FirstName = Names[seat], Chip = 18_600 + seat * seat * 3_731, Status = status, Vip = seat * 2 % 16, LastEffect = -1,
        Image = Resources.Sprite($"UI/Char/face{seat + 1:00}"),
    };

    /// <summary>The player comes to a table of any game where these seats are taken. The own one is 2.</summary>
    public static T Enter<T>(Game.PlayGame game, Func<Node> template, int[] seats_taken, int seats, int hand, int cost) where T : SceneGame
    {
        // Keeps a loader that a caller has already set.
        Game._BundleLoader ??= new LocalBundles();
        Game.CurrentGame = game;
        Game.NewUser(new() { UserID = Me, FirstName = "คุณ", Chip = 2_480_000 });
        // The limits follow from the cost: 100 gives 1,000 to 10,000.
        Game.NewRoom(new() { Cost = cost, CostMin = cost * 10, CostMax = cost * 100, PlayerMax = seats, StartHand = hand });
        // Has to be filled before the template builds the scene. Everybody only waits until Begin
        // sets them to PLAY. If seat 2 is missing, the own player stands.
        SceneGameData.TablePlayer = seats_taken.ToDictionary(seat => seat, seat => Player(seat, WAIT));
        var scene = Scene.Add(template()).Get<T>()!;
        Loop.Frame();
        return scene;
    }

    public static SceneGameNineK Enter(int[] seats_taken, int seats = 9, int hand = 3, int cost = 100) =>
        Enter<SceneGameNineK>(Game.PlayGame.NINEK, SceneGameNineK.Template, seats_taken, seats, hand, cost);

    /// <summary>
    /// Needs a table from Enter. Empty seats are passed over, both for the status and for the
    /// stake. The seats run to 8 even at a table for five, so the model must hold nine entries.
    /// </summary>
    public static void Begin(SceneGameNineK table)
    {
        var players = table.Model!.GetPlayers();
        for (var seat = 0; seat < players.Length; seat++)
            if (players[seat] is not null)
                table.UpdateTablePlayerStatus(seat, PLAY);
        var cost = Game.GetRoom()!.Data.Cost;
        table.TableNewGame(4, 12_400, [.. Enumerable.Range(0, 9).Where(s => players[s] is not null).Select(s => new Table.PlayersTong { seat = s, tong = cost })]);
        // Only as many cards as the room deals at first: with a starting hand of 2, the third is
        // held back until EndOfRound.
        table.SetPlayerDataCard(new() { Cards = [.. Hands[Own].Take(Game.GetRoom()!.Data.StartHand)], CardType = Kinds[Own] });
        table.TableCardCount = Game.GetRoom()!.Data.StartHand;
    }

    /// <summary>
    /// All steps are scheduled before the next frame, so their times share one start. Seats 5 to 8,
    /// then 0 and 1 bet, 4 folds, and the turn reaches the own seat at 10.4.
    /// </summary>
    internal static SceneGameNineK Played(int cost = 100)
    {
        Storage.GetInstance().LoonCard = false;
        var table = Enter(Everybody, cost: cost);
        Begin(table);
        table.After(9.2f, () => { table.TableChangeTurn(new() { Seat = 5, Wait_t = 12 }); Bet(5, 100); });
        table.After(9.6f, () => Bet(6, 100));
        table.After(9.9f, () => { Bet(7, 300); Bet(8, 300); });
        table.After(10.2f, () => { Bet(0, 300); Bet(1, 300); table.UpdateTablePlayerStatus(4, FOLD); });
        table.After(10.4f, () => table.TableChangeTurn(new() { Seat = Own, Wait_t = 12 }));
        return table;

        void Bet(int seat, long chip) => table.TableUpdatePlayerKChip(seat, chip);
    }

    /// <summary>
    /// A method with optional parameters does not convert to an action without any, hence this one
    /// and the Showdown below.
    /// </summary>
    static void Turn() => Played();

    internal static void Showdown() => Showdown(100);

    /// <param name="hand">Whose of the hands the own player holds.</param>
    static void Showdown(int cost, int hand = Own)
    {
        var table = Played(cost);
        // One second after the own turn begins. Five seats show their cards, and the own one takes
        // the row chosen by hand: 4 gives kind 14. The cards are copied, so the table does not
        // hold the shared rows.
        table.After(11.4f, () => table.TableGameEnd(
            new[] { 0, 1, Own, 5, 6 }.ToDictionary(seat => seat, seat => seat == Own ? new Game.CardInfo { Cards = [.. Hands[hand]], CardType = Kinds[hand] } : new() { Cards = [.. Hands[seat]], CardType = Kinds[seat] }),
            [new() { Seat = Own, Chip = 1_850 }, new() { Seat = 6, Chip = 450 }]));
    }

    static void EndOfRound(SceneGameNineK table)
    {
        Begin(table);
        table.After(9, () => table.TableUpdatePlayerKChip(5, 200));
        table.After(9.3f, () => table.TableUpdatePlayerKChip(6, 200));
        // The round is closed first; then the own hand is sent again with all three cards and the
        // count raised to match.
        table.After(10.5f, () =>
        {
            table.TableEndFirstRound([900, 400], 5_000);
            table.SetPlayerDataCard(new() { Cards = [.. Hands[Own]], CardType = Kinds[Own] });
            table.TableCardCount = 3;
        });
    }

    static void Emotions()
    {
        var table = Enter(Everybody);
        // Written first but happens second: seen at 2.3, this is 0.7 seconds old and the other
        // pair 1.4.
        table.After(1.6f, () => { table.RecvPlayerEmotion(13, 6, 0); table.RecvPlayerTip(4, 100); });
        table.After(0.9f, () => { table.RecvPlayerEmotion(0, 1, 5); table.RecvPlayerChip(3, 8, 3); });
    }

    /// <summary>
    /// TourInfo must be there while Enter builds the table, and is cleared right after so that
    /// later tables do not find it.
    /// </summary>
    static void Ladder()
    {
        Game.TourInfo = new() { id = 1, next_tong = 500, round_progress = 2 };
        Game.TournamentDataList = [new() { ID = 1, Win = 2 }];
        var table = Enter(Everybody);
        Game.TourInfo = null;
        table.SetTournamentIsOpen(true);
    }

    static void Lists()
    {
        ToolkitTrials.Ground();
        var list = new UIUIPlayer();
        Scene.Add(new Node("Players", Place.Centre(280, 600, -450)) { list });
        for (var seat = 0; seat < 9; seat++)
            list.DoPlayerSit(seat + 8, Player(seat));
        var rows = Scene.Add(new Node("Last", Place.Centre(760, 500, 200)));
        // One row for each case: seat 1 has folded, 2 is the own player and has won, 3 has the
        // card 52 three times with type -1. The rows go down in steps of 76, from 200 to -104.
        for (var seat = 0; seat < 5; seat++)
        {
            var row = UILastMatchChild.Make(new()
            {
                Cards = seat == 3 ? new() { Cards = [52, 52, 52], CardType = -1 } : new() { Cards = [.. Hands[seat]], CardType = Kinds[seat] },
                Name = Names[seat], Self = seat == Own ? 1 : 0, MoneySave = -100, MoneyK = seat == 2 ? 1_850 : -300, Status = seat == 1 ? FOLD : PLAY,
            }, new SceneGameNineK().HandText);
            row.Y = 200 - seat * 76;
            rows.Add(row);
        }
    }

    /// <summary>Nine players with open cards, each with a bet.</summary>
    static SceneGameNineK Shown(Func<int, long> bet)
    {
        // Begin is not called here, so the start of the game is set by hand. The bets are long: in
        // the trial with large bets, seat 8 reaches 6,599,999,999. Of the kind only the last digit
        // is used, so 14 is shown as 4.
        var table = Enter(Everybody);
        table.Model!._GameStart = true;
        var view = Scene.Find<UIGamePlayerParent>()!;
        foreach (var seat in Everybody)
        {
            table.UpdateTablePlayerStatus(seat, PLAY);
            table.TableUpdatePlayerKChip(seat, bet(seat));
            view.Seat(seat)!.ShowCard(new() { Cards = [.. Hands[seat]], CardType = Kinds[seat] % 10 }, true);
        }
        return table;
    }

    /// <summary>The heaviest picture of the game: nine players, 27 cards, 300 chips between the seats and the pot, all texts.</summary>
    public static void FullInMotion()
    {
        const int piles = 50;
        Shown(static seat => 300 + seat * 1_250).TableChangeTurn(new() { Seat = Own, Wait_t = 120 });
        var above = Scene.Find<UIGamePlayerParent>()!.Above;
        for (var i = 0; i < piles; i++)
        {
            // 99 is six chips.
            var from = Scene.Find("Slot" + (i % Everybody.Length + 1))!.ToScreen(new(0, SeatWidget.FaceHeight));
            // The chips of a pile share their start, target and delay. The remainders spread the
            // targets over -100 to 99 across and 0 to 89 up: pile 6 goes to (-78, 48) after 0.3
            // seconds.
            foreach (var chip in Helper.MakeChipStack(99, ChipFlight.Rest, above, from, from).Find("img")!.Children)
                Fly(chip, new(i * 37 % 200 - 100, i * 23 % 90), i * 0.05f);
        }

        // Not as a motion without end: those rest between two frames.
        static void Fly(Node chip, System.Numerics.Vector2 to, float after = 0)
        {
            // Read anew for each leg: on landing, the chip flies back to where this leg began, and
            // so on without end. The delay holds only for the first leg.
            var from = chip.ScreenPosition;
            chip.FlyTo(to, 2.4f).With(Eases.InOutSine).Arc(34).After(after).Then(() => Fly(chip, from));
        }
    }
}
