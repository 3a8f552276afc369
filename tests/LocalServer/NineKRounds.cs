/*
 * Plays rounds of NineK in a server room and checks messages, times, hand ranks, bot decisions
 * and, above all, where the chips go. `Table` builds a room whose script fixes cards and bots'
 * moves, the tests seat players with chosen stacks, and `Play` sends a player's press. Time passes
 * only when `Until` or `Clock.Advance` moves the room's clock, so the timed steps can be measured
 * exactly. Messages gather in `_seen`, which tests clear before the part they want to look at.
 * Most sums rest on an ante of 100 and a house share of 6% of what was fought for.
 */
using Velmora.LocalServer;

namespace Velmora.Tests.LocalServer;

/// <summary>The server's NineK, on a clock that the test moves.</summary>
public class NineKRounds : TableRounds<NineK>
{
    /// <summary>
    /// Stake 1, the default, has an ante of 100. In mode 1 the third card comes only after a first
    /// round of betting, as the test of two rounds shows.
    /// </summary>
    NineK Table(string script = "", int stake = 1, int mode = 0) =>
        new(101, _contents.Table(PlayGame.NINEK, stake, mode), _contents, new Random(7)) { Script = new Script(script) };

    /// <summary>
    /// The amount matters for a raise; the other commands are sent with 0.
    /// </summary>
    static void Play(NineK room, Player player, NineKCommand command, long chips = 0) =>
        room.Play(player, "CS_PLAYER_PLAY", new Fields(("cmd", (long)command), ("chip", chips)));

    /// <summary>
    /// Recorded frames have no spaces, while the expected ones are written with them to be
    /// readable.
    /// </summary>
    static string Hex(string frame) => frame.Replace(" ", "");

    [Fact]
    public void ARoundToTheLastByteAndAtItsTimes()
    {
        var room = Table("dealer 2\n2 5s 6s 7s\n5 Ac Kd 8h\n5 raise 200\n7 fold");
        var me = Sit(room, 2, 5_000);
        SitBot(room, 5, 8_000);
        SitBot(room, 7, 3_000, look: 6);
        _seen.Clear();
        Until(room, () => room.Turn?.Player == me);
        Play(room, me, NineKCommand.CHECK);
        // what was free when he pressed it pays no raise
        Assert.Equal(4_900, me.ChipAtTable);
        Play(room, me, NineKCommand.CALL);
        // The turn is over after the first call, so this second press must cost nothing; a second
        // payment would show in the 5,358 below.
        Play(room, me, NineKCommand.CALL);
        room.Clock.Advance(10);

        string[] frames =
        [
            "02 00 71 00 03 02", "02 00 71 00 06 02", "02 00 71 00 08 02",
            "19 00 50 00 03 24 13 00 00 00 00 00 00 03 03 64 00 00 00 06 64 00 00 00 08 64 00 00 00",
            "09 00 70 00 03 24 13 00 00 00 00 00 00", "09 00 70 00 06 DC 1E 00 00 00 00 00 00", "09 00 70 00 08 54 0B 00 00 00 00 00 00",
            "05 00 62 00 03 14 18 1C 0E",
            "03 00 51 00 06 00 0C",
            "0C 00 69 00 72 61 69 73 65 00 6D 61 6C 65 00 00", "09 00 72 00 06 C8 00 00 00 00 00 00 00", "09 00 70 00 06 14 1E 00 00 00 00 00 00",
            "03 00 51 00 08 00 0C",
            "0D 00 69 00 66 6F 6C 64 00 66 65 6D 61 6C 65 00 00", "02 00 71 00 08 03",
            "03 00 51 00 03 00 0C",
            "0B 00 69 00 63 61 6C 6C 00 6D 61 6C 65 00 00", "09 00 72 00 03 C8 00 00 00 00 00 00 00", "09 00 70 00 03 5C 12 00 00 00 00 00 00",
            "18 00 52 00 02 03 03 14 18 1C 0E 06 03 01 32 1F 0A 01 03 92 02 00 00 00 00 00 00 00",
        ];
        // Only as many messages as are listed are compared, in their order, so whatever follows
        // the end of the game is left to the checks below.
        Assert.Equal(frames.Select(Hex), _seen.Take(frames.Length).Select(seen => seen.Frame));

        var start = Seen("SC_GAME_START").First().At;
        var end = Seen("SC_GAME_END_NINEK").Single().At;
        Assert.Equal(2, start);
        Assert.Equal(7.4, Seen("SC_GAME_TURN").First().At - start, 3);
        Assert.Equal((2, 10), (Seen("SC_USER_UPDATE_EXP").Single().At - end, Seen("SC_USER_UPDATE_EXP").Single().Values["exp"]));
        var paid = Seen("SC_PLAYER_UPDATE_CHIP").First(seen => seen.At > end);
        Assert.Equal((4.9, Hex("09 00 70 00 03 EE 14 00 00 00 00 00 00")), (Math.Round(paid.At - end, 3), paid.Frame));
        Assert.Equal(7, Seen("SC_GAME_START").Last().At - end, 3);
        // Three antes of 100 and two bets of 200 make 700, and 6% of that is 42. The winner gets
        // 658 on top of his remaining 4,700, which is 5,358 and 358 more than he came with.
        Assert.Equal(42, room.House);
        // chips at the table are his, too
        Assert.Equal((5_358, 358), (me.HighChip, me.HighWinChip));
    }

    /// <summary>Who says nothing checks, too, where that is free.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheThirdCardComesBetweenTwoRounds(bool checks)
    {
        var room = Table("dealer 0\n0 5s 6s 7s\n4 Ac Kd 8h\n4 raise 200\n4 check", mode: 1);
        var me = Sit(room, 0, 5_000);
        SitBot(room, 4, 8_000);
        Until(room, () => room.Turn?.Player == me);
        // A card is four times its rank, counted from 0 for the ace, plus its suit, with 3 for
        // spades: 5s is 16 + 3. Five and six are eleven points, of which only the 1 counts.
        Assert.Equal([16 + 3, 20 + 3], (int[])Seen("SC_PLAYER_CARD").Single().Values["Cards"]!);
        Assert.Equal(1, Seen("SC_PLAYER_CARD").Single().Values["CardType"]);
        Play(room, me, NineKCommand.CALL);
        // The call ends the first round at once, so the gathering is there without moving the
        // clock.
        var gathered = Seen("SC_GAME_EXTRACT").Single();
        Assert.Equal(Hex("0D 00 54 00 01 58 02 00 00 00 00 00 00 5C 12 00 00"), gathered.Frame);
        room.Clock.Advance(4);
        Assert.Equal((1.6, 14 - 1), (Math.Round(Seen("SC_PLAYER_CARD").Last().At - gathered.At, 3), (int)Seen("SC_PLAYER_CARD").Last().Values["CardType"]!));
        Assert.Equal(3.7, Seen("SC_GAME_TURN").Last().At - gathered.At, 3);
        // The bot has checked by now, so going on is free. Silence must then end as a check does,
        // with the whole pot of 600 less 36, and not as a fold.
        Until(room, () => room.Turn?.Player == me);
        if (checks)
            Play(room, me, NineKCommand.CHECK);
        else
            room.Clock.Advance(13.5);
        Assert.Equal((0, 564L), Assert.Single((IEnumerable<Fields>)Seen("SC_GAME_END_NINEK").Single().Values["rewards"]!) is var won ? (won["Seat"], won["Chip"]) : default);
    }

    /// <summary>
    /// The rows go down through the types, and neighbouring cases fix the order within one. Threes
    /// beat aces among triples, ace-two-three is the lowest straight, and the ace is high in a
    /// flush. With equal points the highest card's suit decides, and there the king stands above
    /// the ace: Ks Ad 2h beats Kc As 2c.
    /// </summary>
    [Theory]
    [InlineData("3c 3d 3h", "Ac Ad Ah", 14)]
    [InlineData("Ac Ad Ah", "Kc Kd Kh", 14)]
    [InlineData("Kc Kd Kh", "Qs Ks As", 14)]
    [InlineData("Qc Kc Ac", "10s Js Qs", 13)]
    [InlineData("2c 3c 4c", "As 2s 3s", 13)]
    [InlineData("Jc Qd Kh", "Qs Kd Ah", 12)]
    [InlineData("Jc Jd Kh", "Js Qd Qs", 12)]
    [InlineData("Qs Kd Ac", "10s Jd Qh", 11)]
    [InlineData("9s 10d Jc", "Ac 2d 3h", 11)]
    [InlineData("Ac 2d 3h", "Ks As 9s", 11)]
    [InlineData("Ac 5c 9c", "Ks 2s 9s", 10)]
    [InlineData("2c 5c 9c", "Ks 9h 10d", 10)]
    [InlineData("Kc 9h 10d", "Ks 8d 10s", 9)]
    [InlineData("Ks Ad 2h", "Kc As 2c", 3)]
    [InlineData("5c 5d 10h", "5s 5h 10c", 0)]
    public void HandsAreRankedAsTheClientNamesThem(string better, string worse, int type)
    {
        var cards = new Script($"0 {better}\n1 {worse}").Next()!.Cards;
        Assert.Equal(type, NineKHand.Type(cards[0]));
        // Strictly greater, so two hands that differ only in suits must not come out equal.
        Assert.True(NineKHand.Worth(cards[0]) > NineKHand.Worth(cards[1]));
    }

    /// <summary>There were 600 in the pot before the bet. Two cards with nine points follow any: there it's folding that lets going all in win.</summary>
    [Theory]
    [InlineData("Kc 9h 10d", 1_200, false)]
    [InlineData("Kc 9h 10d", 1_300, true)]
    [InlineData("Kc 9h", 9_000, false)]
    [InlineData("Ac 5c 9c", 9_000, false)]
    public void NoPushIsPaidOffForPoints(string cards, long bet, bool folds)
    {
        var (hand, random) = (new Script($"0 {cards}").Next()!.Cards[0], new Random(5));
        // The pot handed over already includes the bet. Nine points follow 1,200, twice the 600
        // that lay there, but mostly fold to 1,300.
        var folded = Enumerable.Range(0, 1_000).Count(_ => NineKBot.Decide(hand, bet, 600 + bet, 100, random).Item1 == NineKCommand.FOLD);
        // Where no fold is expected the range is 0 to 0, so a single one among the thousand
        // decisions fails the test.
        Assert.InRange(folded, folds ? 700 : 0, folds ? 1_000 : 0);
    }

    [Fact]
    public void EachWinnerGetsWhatWasPutAgainstHim()
    {
        // seat 0 has least and the best hand, seat 4 most and the worst
        var room = Table("dealer 6\n0 3c 3d 3h\n2 Ac Ad Ah\n4 2c 5d 5h\n6 4c 4d 4h\n6 fold\n0 raise 900\n2 raise 2900\n4 raise 9000");
        SitBot(room, 0, 1_000);
        SitBot(room, 2, 3_000);
        SitBot(room, 4, 9_000);
        var me = Sit(room, 6, 4_000);
        // Seat 4 asks for 9,000 but is held to 3,900, which is what the last player has left of
        // 4,000 after his ante.
        Until(room, () => room.Turn?.Player == me);
        // seat 4 wanted more than anybody could match
        Assert.Equal([900, 2_900, 3_900, 0], room.Seated.Select(seat => seat.Bet));
        Play(room, me, NineKCommand.FOLD);
        // 1000 of three and 100 of me; twice 2000 more; and 1000 that nobody matched
        Assert.Equal([(0L, 2_914L), (2L, 3_760L), (4L, 1_000L)], ((IEnumerable<Fields>)Seen("SC_GAME_END_NINEK").Single().Values["rewards"]!)
            .Select(reward => (Convert.ToInt64(reward["Seat"]), Convert.ToInt64(reward["Chip"]))));
        // The stacks brought 17,000. The house has 186 of the first pot of 3,100 and 240 of the
        // second of 4,000; the 1,000 that came back is not taxed.
        Assert.Equal(17_000, room.Seats.Values.Sum(seat => seat.Chip) + room.House);
    }

    /// <summary>Each balance is told while its chips fly home, and nothing is dealt onto chips that still lie there.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void PayoutsTakeAsLongAsTheClientDrawsThem(int stake)
    {
        // seat 0 has least and the best hand: two are paid
        var room = Table("dealer 4\n0 3c 3d 3h\n2 Ac Ad Ah\n4 2c 5d 5h\n0 raise 900\n2 raise 2900\n4 call", stake);
        Enter(room, 0);
        SitBot(room, 0, 1_000);
        SitBot(room, 2, 3_000);
        SitBot(room, 4, 9_000);
        Until(room, () => Seen("SC_GAME_END_NINEK").Any());
        // The moment has to be kept before the messages are cleared, since the later times are
        // measured from it.
        var end = Seen("SC_GAME_END_NINEK").Single().At + Client.TableNineK.Payouts.Gathered;
        _seen.Clear();
        Until(room, () => Seen("SC_GAME_START").Any());
        var drawn = Client.TableNineK.Payouts.In((int)room.Table.Cost);
        var told = Seen("SC_PLAYER_UPDATE_CHIP").Select(seen => seen.At - end).ToList();
        // Seat 0 and seat 2 are paid one after the other, and each balance must be told within the
        // time in which its own chips move.
        for (var i = 0; i < 2; i++)
            Assert.InRange(told[i], drawn.Leaves(i), drawn.Leaves(i) + drawn.Each);
        // Index 2 is the moment after both payouts, so the next game may start then or up to two
        // seconds later, but not earlier.
        Assert.InRange(Seen("SC_GAME_START").First().At - end, drawn.Leaves(2), drawn.Leaves(2) + 2);
    }

    [Fact]
    public void OnlyTheLoneWinnerSeesHisCardsUntilHeShowsThem()
    {
        var room = Table("dealer 2\n2 5s 6s 7s\n5 fold");
        var me = Sit(room, 2, 5_000);
        SitBot(room, 5, 8_000);
        var watched = new List<Fields>();
        // The onlooker keeps only ends of games and messages about cards, so that counting them
        // shows whether he was told more than he should be.
        room.Enter(new Player { UserID = 8, Link = (message, values) => { if (message.StartsWith("SC_GAME_END") || message.EndsWith("_CARD")) watched.Add(values); } }, false);
        room.Clock.Advance(14);
        int[] mine = [19, 23, 27];
        static object? Cards(Fields end) => Assert.Single((IEnumerable<Fields>)end["cards"]!)["Cards"];
        Assert.Equal(mine, Cards(Seen("SC_GAME_END_NINEK").Single().Values));
        // `Single` also proves that he saw nothing of the deal: the end of the game is the first
        // message he has kept, and its hand is empty.
        Assert.Equal(Array.Empty<int>(), Cards(watched.Single()));
        // Showing twice must tell the onlookers once, which the count of two messages confirms.
        for (var i = 0; i < 2; i++)
            room.Play(me, "CS_PLAYER_SHOW_CARD", []);
        Assert.Equal(mine, watched[1]["Cards"]);
        Assert.Equal(2, watched.Count);
        // the ante that nobody fought for is taxed, a bet that nobody matched would not be
        Assert.Equal(5_088, me.ChipAtTable);
    }

    [Fact]
    public void WhoSaysNothingOrGoesIsOutOfTheGameButNotHisBets()
    {
        var room = Table("dealer 2\n5 raise 200\n7 call");
        var me = Sit(room, 2, 5_000, balance: 500);
        SitBot(room, 5, 8_000);
        SitBot(room, 7, 8_000);
        Until(room, () => room.Turn?.Player == me);
        // His limit lies between 13.3 and 13.6 seconds. As a bet of 200 is open then, silence
        // folds instead of checking.
        room.Clock.Advance(13.3);
        Assert.Equal(SeatStatus.PLAY, room.Seats[2].Status);
        room.Clock.Advance(0.3);
        Assert.Equal(SeatStatus.FOLD, room.Seats[2].Status);
        Assert.Equal(658L, Assert.Single((IEnumerable<Fields>)Seen("SC_GAME_END_NINEK").Single().Values["rewards"]!)["Chip"]);

        // The next game has to be running with its ante paid, because leaving in the middle of it
        // is what the rest checks.
        Until(room, () => room.GameRunning && room.Turn != null);
        _seen.Clear();
        room.Stand(me);
        Assert.Equal(["SC_PLAYER_TALK_CMD", "SC_PLAYER_UPDATE_STATUS", "SC_PLAYER_STAND", "SC_USER_UPDATE_CHIP"], _seen.Select(seen => seen.Message));
        // He had 500 beside the table and took 5,000 there; two antes of 100 are lost, one in each
        // game.
        Assert.Equal(5_300, me.Chip);
        Assert.True(room.GameRunning);
        // Two players were left after the first one went, so the game went on; with only one it
        // ends.
        room.Stand(room.Seats[5].Player);
        Assert.False(room.GameRunning);
    }

    /// <summary>With the antes, of which the house has its share: 12 chips of both, or 132 of all.</summary>
    [Theory]
    [InlineData(true, 5_088, 88, 4_900, 0)]
    [InlineData(false, 2_900, 0, 6_968, 1_968)]
    public void ARaiseThatNobodyHasMatchedComesBackToWhoStaysAndNotToWhoHasLeft(bool stays, long mine, long won, long others, long othersWon)
    {
        var room = Table("dealer 5");
        var me = Sit(room, 2, 5_000);
        var other = Sit(room, 5, 5_000);
        Until(room, () => room.Turn?.Player == me);
        Play(room, me, NineKCommand.RAISE, 2_000);
        if (stays)
        {
            Until(room, () => room.Turn?.Player == other);
            Play(room, other, NineKCommand.FOLD);
        }
        else
            room.Stand(me);
        // If he stays, he gets his 2,000 back whole and 188 of the two antes: 4,900 + 188 = 5,088.
        // If he leaves, his bet belongs to the pot, and the other gets 2,200 less 132 on top of
        // his 4,900.
        Assert.Equal((mine, others), (me.Chips, other.Chips));
        Assert.Equal((won, othersWon), (me.HighWinChip, other.HighWinChip));
        Assert.Equal((stays ? 1 : 0, stays ? 0 : 1), (me.GameWin, other.GameWin));
    }

    [Fact]
    public void WhoComesBackIsToldTheHighestBetAlsoOfWhoHasGone()
    {
        var room = Table("dealer 2\n5 raise 200\n7 call");
        var me = Sit(room, 2, 5_000);
        var raiser = Sit(room, 4, 5_000);
        SitBot(room, 5, 8_000);
        SitBot(room, 7, 8_000);
        Until(room, () => room.Turn?.Player == raiser);
        Play(room, raiser, NineKCommand.RAISE, 2_000);
        // He leaves after raising, so his bet must outlive his place in the game, or those who
        // still play would see too low a sum to match.
        room.Stand(raiser);
        Until(room, () => room.Turn?.Player == me);
        room.Enter(me, autoSit: false);
        Assert.Equal((4, 2_000L), Bets().MaxBy(static bet => bet.Chips));
        // a newcomer in his place has bet nothing
        Assert.True(room.Sit(raiser, 4, 3_000, false));
        _seen.Clear();
        // His messages must land in the same record, because `Bets` reads the last status found
        // there.
        raiser.Link = me.Link;
        room.Enter(raiser, autoSit: false);
        Assert.Equal([2, 5, 7], Bets().Select(static bet => bet.Seat).Order());

        // The seat is unboxed as an int, which must be its exact type, while `Convert` takes the
        // chips as whatever number they are.
        IEnumerable<(int Seat, long Chips)> Bets() => ((IEnumerable<Fields>)Seen("SC_GAME_STATUS_NINEK").Last().Values["TablePlayerK"]!).Select(static bet => ((int)bet["seat"]!, Convert.ToInt64(bet["k"])));
    }

    /// <summary>A press that comes a turn late: what was a raise then would only pay the call.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(2_000, false)]
    [InlineData(2_001, true)]
    [InlineData(1_500, true, 1_600)]
    public void ARaiseOfNoMoreThanTheCallIsNoMoveUnlessItIsAllIn(long raise, bool plays, int chips = 5_000)
    {
        var room = Table("dealer 2\n5 raise 2000");
        var me = Sit(room, 2, chips);
        SitBot(room, 5, 8_000);
        Until(room, () => room.Turn?.Player == me);
        Play(room, me, NineKCommand.RAISE, raise);
        Assert.Equal(plays, room.Turn?.Player != me);
        // What left his stack after the ante: 2,001 in one case that plays, and all of 1,500 in
        // the other, though that is less than the call of 2,000. A press that is no move costs
        // nothing.
        Assert.Equal(plays ? Math.Min(raise, chips - 100) : 0, chips - 100 - me.ChipAtTable);
    }

    [Fact]
    public void AnEmptyStackIsFilledFromTheBalanceOrGivesUpItsSeat()
    {
        // The empty line parts two deals. Seat 0 loses both with two points against three threes.
        var room = Table("dealer 0\n0 2c 5d 5h\n4 3c 3d 3h\n4 raise 9000\n4 raise 9000\n\ndealer 0\n0 2c 5d 5h\n4 3c 3d 3h\n4 raise 9000");
        SitBot(room, 4, 9_000);
        var me = new Player { Chip = 1_700 };
        // This link records neither time nor bytes, so only names and values of its messages may
        // be looked at.
        me.Link = (message, values) => _seen.Add((0, message, values, ""));
        room.Enter(me, false);
        room.Sit(me, 0, 1_000, topUp: true);
        LoseAll();
        // After losing 1,000 he has 700 left, less than he first sat down with. All of it goes to
        // the table, and the next ante has already taken 100.
        Assert.Equal((0, 600), (me.Chip, me.ChipAtTable));
        LoseAll();
        Assert.Null(room.SeatOf(me));
        Assert.Equal(2, Seen("SC_DIALOG_CODE").Single().Values["code"]);

        void LoseAll()
        {
            Until(room, () => room.Turn?.Player == me);
            Play(room, me, NineKCommand.CALL);
            Assert.Equal(0, me.ChipAtTable);
            // The next game starts 7 seconds after the end, so a little more than that shows him
            // either refilled with his ante paid or without a seat.
            room.Clock.Advance(7.1);
        }
    }

    /// <summary>
    /// A NineK room that fails the first time it lets a seat think and works normally from then on.
    /// </summary>
    sealed class Broken(Table table) : NineK(101, table, _contents, new Random(7))
    {
        /// <summary>
        /// Counts down with each call; below 1 nothing is thrown, so one fault is all there is and
        /// the room can show that it recovers.
        /// </summary>
        public int Faults = 1;

        protected override void Think(NineKSeat seat)
        {
            if (Faults-- > 0)
                throw new InvalidOperationException("out of cards");
            base.Think(seat);
        }
    }

    [Fact]
    public void AStepThatFailsEndsTheGameAndGivesEverybodyHisBetsBack()
    {
        var log = new List<string>();
        var room = new Broken(_contents.Table(PlayGame.NINEK, 1)) { Log = log.Add };
        var me = Sit(room, 0, 5_000);
        var gone = new Player { Chip = 5_000 };
        Assert.True(room.Sit(gone, 3, 5_000, false));
        SitBot(room, 5, 8_000);
        Until(room, () => room.Pot > 0);
        Assert.Equal((4_900, 100), (me.ChipAtTable, me.ChipInGame));
        room.Stand(gone);
        // Leaving seems to cost him his ante at first: it is no longer counted as his in the game,
        // but the room must remember whose it was.
        Assert.Equal((4_900, 0), (gone.Chip, gone.ChipInGame));

        Until(room, () => log.Count > 0);
        Assert.Contains("out of cards", Assert.Single(log));
        // The broken game is undone for both, also for the one who has left, whose 100 goes to his
        // balance as he has no stack.
        Assert.Equal((5_000, 0, 5_000, 0), (me.ChipAtTable, me.ChipInGame, gone.Chip, gone.ChipInGame));
        Assert.False(room.GameRunning);
        // Two seconds are enough for a new game, so the fault has not stopped the room.
        room.Clock.Advance(2);
        Assert.True(room.GameRunning);
    }

    [Fact]
    public void NoChipIsEverLostOrMade()
    {
        const int minutes = 10;
        var random = new Random(11);
        for (var i = 0; i < 25; i++)
        {
            // The first 24 rooms go through six stakes with four modes each, and the last repeats
            // the first pair with another seed.
            var room = new NineK(i, _contents.Table(PlayGame.NINEK, i / 4 % 6, i % 4), _contents, new Random(i));
            // The callback uses the guest that is only being made, so the variable must exist
            // before the constructor gets the callback.
            CountingGuest<NineKSeat> guest = null!;
            guest = new(room, "SC_GAME_END_NINEK", (message, values) =>
            {
                if (message == "SC_PLAYER_CARD")
                    Assert.Equal(((NineKSeat)room.SeatOf(guest.Player)!).Cards, values["Cards"]);
            });
            for (var bots = 0; bots < 8; bots++)
                room.SeatBot();
            room.Liven();
            for (var second = 0; second < minutes * 60; second++)
            {
                room.Clock.Advance(1);
                guest.Bother(random, () =>
                {
                    // Commands run from -1 to 4 and sums may be negative, zero or far beyond the
                    // stack, so presses that make no sense are tried as well.
                    room.Play(guest.Player, "CS_PLAYER_PLAY", new Fields(("cmd", (long)random.Next(-1, 5)), ("chip", random.NextInt64(-5, 5) * room.Table.Cost * random.Next(100))));
                    room.Play(guest.Player, "CS_PLAYER_SHOW_CARD", []);
                });
            }
            // Ten minutes must bring 5 to 40 games, which shows that the room neither stalls nor
            // rushes through.
            Assert.InRange(guest.Games, minutes / 2, minutes * 4);
        }
    }

    [Fact]
    public void OnePersonFindsAGameAtEveryStake()
    {
        // One world serves all stakes and modes, and the players stay where they sat down.
        var world = new World(new Settings(), _contents, new State(), _ => { });
        for (var stake = 0; stake < _contents.Stakes[PlayGame.NINEK].Length; stake++)
            for (var mode = 0; mode < 4; mode++)
            {
                // Declared inside the loop, so each player's link sets a flag of its own and a
                // deal to an earlier player can't pass for one to this one.
                var dealt = false;
                var player = new Player { Chip = 1_000_000_000, Link = (message, _) => dealt |= message == "SC_PLAYER_CARD" };
                var room = world.Rooms.WithFreeSeat(_contents.Table(PlayGame.NINEK, stake, mode))!;
                room.Enter(player, autoSit: true);
                // one game may have to end first
                room.Clock.Advance(120);
                Assert.True(dealt);
            }
    }
}
