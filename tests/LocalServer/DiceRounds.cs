/*
 * Plays dice boards second by second and checks what they pay, when they tell it, who may bet and
 * who holds the bank. A script fixes the dice where a test needs known sums; Bet and Challenge
 * send what a client would send, and the answers are read from _seen. In these tests the first
 * round starts at 2 seconds, takes bets at 5, shows its dice at 20 and gives way to the next at
 * 31. Most clock steps are chosen to land between those times.
 */
using Velmora.LocalServer;

namespace Velmora.Tests.LocalServer;

/// <summary>The server's dice boards, on a clock that the test moves.</summary>
public class DiceRounds : TableRounds<DiceRoom>
{
    /// <summary>
    /// Indexes into the fields of the Hilo rules, sent as cmd. Tao Pu Pla numbers its fields
    /// differently: there two fours pay on field 3, at Hilo on field 6.
    /// </summary>
    const int HI = 0, LO = 1, POINT11 = 2, FACES2 = 4;

    /// <summary>
    /// An empty script leaves the dice to the seeded generator. In a script each round is a block
    /// of its own, with a blank line between blocks.
    /// </summary>
    static DiceRoom Table(string script = "", PlayGame game = PlayGame.HILO, bool king = false) =>
        new(101, _contents.Table(game, 0), _contents, new Random(7), game == PlayGame.HILO ? DiceRules.Hilo : DiceRules.TaoPuPla)
            { KeepsKing = king, Script = new Script(script, game) };

    static void Bet(DiceRoom room, Player player, int field, long chips) =>
        room.Play(player, "CS_PLAYER_PLAY", new Fields(("cmd", (long)field), ("chip", chips)));

    static void Challenge(DiceRoom room, Player player) => room.Play(player, "CS_PLAYER_KING_REGISTER", []);

    (bool, string) KingList() => Seen("SC_KING_LIST").Last().Values is var list ? ((bool)list["state"]!, string.Join(' ', (int[])list["seats"]!)) : default;

    /// <summary>
    /// The numbers of the fields in one list of a message, in the order in which they were sent.
    /// </summary>
    static string Fields(Fields message, string list) => string.Join(' ', ((IEnumerable<Fields>)message[list]!).Select(field => field["dice_type"]));

    /// <summary>
    /// Each pair is a field and what it wins on top of the stake. With 4 5 2 the sum is 11, so
    /// field 2 pays six times and neither high nor low pays; with 6 6 4 field 8 pays twice, for two
    /// sixes.
    /// </summary>
    [Theory]
    [InlineData("1 2 3", "1:0.5 3:1 4:1 5:1 9:5 10:5 14:5 24:5 26:1.5 27:2.5")]
    [InlineData("2 2 6", "1:0.5 4:2 8:1 17:5 29:5")]
    [InlineData("1 4 5", "1:0.5 3:1 6:1 7:1 11:5 12:5 21:5 25:1 26:1.5 28:5")]
    [InlineData("4 5 2", "2:6 4:1 6:1 7:1 15:5 16:5 21:5 25:1")]
    [InlineData("6 6 4", "0:1 6:1 8:2 22:5 25:1 30:3 31:2")]
    [InlineData("4 4 4", "0:1 6:3 30:3")]
    [InlineData("4 5 6", "0:1 6:1 7:1 8:1 21:5 22:5 23:5 25:5 30:3 31:2")]
    [InlineData("4 4 5", "3:2 4:1 11:5", PlayGame.TAOPUPLA)]
    [InlineData("6 2 1", "0:1 1:1 5:1 6:5 16:5 20:5", PlayGame.TAOPUPLA)]
    [InlineData("3 5 3", "2:2 4:1 15:5", PlayGame.TAOPUPLA)]
    public void ARollPaysWhatTheBoardReads(string dice, string pays, PlayGame game = PlayGame.HILO)
    {
        var rules = game == PlayGame.HILO ? DiceRules.Hilo : DiceRules.TaoPuPla;
        int[] roll = [.. dice.Split(' ').Select(int.Parse)];
        // Only paying fields are listed, in rising order, so a field that pays by mistake fails as
        // well. The invariant format keeps the point in 0.5 under any culture.
        Assert.Equal(pays, string.Join(' ', Enumerable.Range(0, rules.Fields.Count).Where(field => rules.Factor(field, roll) > 0)
            .Select(field => FormattableString.Invariant($"{field}:{rules.Factor(field, roll)}"))));
    }

    /// <summary>
    /// At 23 seconds the dice are known but the winnings are not yet told. The tip must report
    /// 90,000 less its cost; only at 31 does the count include the stake of 10,000 and the 20,000
    /// won.
    /// </summary>
    [Fact]
    public void ATipWhileTheDiceAreShownDoesNotTellTheWinnings()
    {
        var room = Table("hilo\ndice 2 2 5");
        var me = Sit(room, -1, 100_000);
        room.Clock.Advance(5);
        Bet(room, me, FACES2, 10_000);
        room.Clock.Advance(18);
        Assert.Single(Seen("SC_GAME_END_HILO"));
        room.Tip(me);
        Assert.Equal(90_000L - room.Table.Cost, Seen("SC_PLAYER_UPDATE_CHIP").Last().Values["chip"]);
        room.Clock.Advance(8);
        Assert.Equal(120_000L - room.Table.Cost, Seen("SC_PLAYER_UPDATE_CHIP").Last().Values["chip"]);
    }

    [Fact]
    public void ARoundAtItsTimes()
    {
        var room = Table("hilo\ndice 2 2 5");
        var me = Sit(room, -1, 100_000);
        var watcher = Enter(room, 0);
        room.Clock.Advance(2);
        // The game has started but takes no bets yet. The last two messages are still those of the
        // start, so this one was refused silently.
        Bet(room, me, LO, 5_000);
        Assert.Equal("SC_PLAYER_UPDATE_STATUS SC_GAME_START", string.Join(' ', _seen.TakeLast(2).Select(seen => seen.Message)));
        room.Clock.Advance(3);
        _seen.Clear();
        Bet(room, me, FACES2, 10_000);
        Bet(room, me, LO, 5_000);
        Bet(room, me, HI, 2_000);
        // repeat and double may say 0; the others are faults
        foreach (var (field, chips) in new[] { (LO, 0), (LO, 1_999), (DiceRules.Hilo.Fields.Count, 2_000), (-1, 2_000), (LO, 83_001) })
            Bet(room, me, field, chips);
        Assert.Equal(6, _seen.Count);
        Assert.Equal((83_000, 17_000), (me.ChipAtTable, me.ChipInGame));
        // Now 19.9 seconds, a tenth before the dice are shown, and a bet still counts.
        room.Clock.Advance(14.9);
        Bet(room, me, LO, 2_000);
        Assert.Equal(19_000, me.ChipInGame);
        room.Clock.Advance(12);
        // At 31.9 the next round has started without taking bets; the 121,500 below shows that
        // this one was not accepted.
        Bet(room, me, LO, 2_000);

        var end = Seen("SC_GAME_END_HILO").Single();
        // 20,000 on two twos, 3,500 on low, 2,000 lost
        Assert.Equal((20, 21_500L), (end.At, end.Values["chip"]));
        Assert.Equal("1 4 7 16 28", Fields(end.Values, "rewards"));
        // The second reward is field 4, and its amounts list the stake of 10,000, not the win.
        var two = ((Fields[])end.Values["rewards"]!)[1];
        Assert.Equal(10_000L, Assert.Single((long[])Assert.Single((Fields[])two["seats"]!)["amounts"]!));
        Assert.Equal((29.6, 121_500L), Seen("SC_PLAYER_UPDATE_CHIP").Last() is var home ? (home.At, home.Values["chip"]) : default);
        Assert.Equal(29.6, Seen("SC_USER_UPDATE_CHIP").Last().At);
        Assert.Equal(31, Seen("SC_GAME_START").Single().At);
        Assert.Equal((121_500, -21_500), (me.ChipAtTable, room.House));
        // Watching does not count as a game played.
        Assert.Equal((0, 1), (watcher.PlayCount, me.PlayCount));
    }

    [Fact]
    public void WhoComesWhileBetsAreOpenSeesThemAndCanBetAtOnce()
    {
        var room = Table();
        var first = Sit(room, -1, 100_000);
        // The waits before the betting, then 3.2 seconds of it, for which the status reads 4 out
        // of 15.
        room.Clock.Advance(2 + 2.5 + 3.2);
        Bet(room, first, POINT11, 2_000);
        Bet(room, first, POINT11, 5_000);
        // He leaves with 7,000 still on the board. His stack of 93,000 goes to his balance, and so
        // must anything his bets win.
        first.Link = null;
        room.Leave(first);
        var late = Sit(room, -1, 50_000);
        var status = Seen("SC_GAME_STATUS_HILO").Single().Values;
        Assert.Equal((4, 15), (status["CurWait_t"], status["Wait_t"]));
        // Two bets on one field appear as one entry, and they outlast the player who made them.
        Assert.Equal("2", Fields(status, "downs"));
        // the seat with the bets stays free, and theirs
        Assert.Equal((2, SeatStatus.PLAY), (room.SeatOf(late)!.Number, room.SeatOf(late)!.Status));
        room.Stand(late);   // he may also come back
        room.Sit(late, -1, 50_000, false);
        Bet(room, late, LO, 2_000);
        Assert.Equal(2_000, late.ChipInGame);

        room.Clock.Advance(13);
        var end = Seen("SC_GAME_END_HILO").Single().Values;
        var sum = ((int[])end["dice"]!).Sum();
        // The dice are not scripted here, so both outcomes are allowed for. On 11 the stake of
        // 7,000 comes back with six times as much, 49,000 in all.
        Assert.Equal(93_000 + (sum == 11 ? 49_000 : 0), first.Chip);
        _seen.Clear();
        room.Enter(late, false);
        Assert.DoesNotContain(_seen, seen => seen.Message == "SC_GAME_STATUS_HILO");
        Assert.Equal(13, ((IEnumerable<int[]>)Seen("SC_GAME_HISTORY_HILO").Single().Values["history"]!).Count());
        // The tuple is evaluated from left to right, so the guest sits down before his status is
        // read. The dice are already shown, and he has to wait.
        Assert.Equal(SeatStatus.WAIT, (room.Sit(Enter(room, 20_000), -1, 20_000, false), room.Seats[3].Status).Status);
    }

    /// <summary>
    /// The seconds count from the start at 2. Sitting down at 3 or 12 is in time, at 21 the dice
    /// have been shown.
    /// </summary>
    [Theory]
    [InlineData(1, SeatStatus.PLAY)]
    [InlineData(10, SeatStatus.PLAY)]
    [InlineData(19, SeatStatus.WAIT)]
    public void WhoSitsDownBeforeTheDiceAreShownPlaysAtOnce(double intoTheRound, SeatStatus status)
    {
        var room = Table();
        Sit(room, -1, 100_000);
        room.Clock.Advance(2 + intoTheRound);
        var late = Sit(room, -1, 50_000);
        Assert.Equal(status, room.SeatOf(late)!.Status);
        room.Clock.Advance(2);
        Bet(room, late, LO, 2_000);
        // he thinks better of it, and is back among his bets
        room.Stand(late);
        // Bets stay with the player and not with his sitting: after standing up and returning, the
        // second 2,000 joins the first to make 4,000. Whoever has to wait gets neither bet
        // accepted.
        room.Sit(late, -1, 40_000, false);
        Bet(room, late, LO, 2_000);
        Assert.Equal(status == SeatStatus.PLAY ? 4_000 : 0, late.ChipInGame);
    }

    /// <summary>
    /// An empty bank asks for 2,000,000, counted over stack and balance. Poor has 1,200,000 and is
    /// turned away; rich has 2,100,000 and is listed. In the king list the flag says whether
    /// somebody holds the bank, and his seat then comes first.
    /// </summary>
    [Fact]
    public void TheBankGoesToWhoeverHasEnoughAndBackWhenHeCannotPay()
    {
        var room = Table("hilo\ndice 1 1 1\n\nhilo\ndice 1 1 1\n\nhilo\ndice 4 5 2");
        var poor = Sit(room, -1, 200_000, balance: 1_000_000);
        var rich = Sit(room, -1, 200_000, balance: 1_900_000);
        var richer = Sit(room, -1, 200_000, balance: 4_800_000);
        Assert.Equal((false, ""), KingList());
        Challenge(room, poor);
        Assert.Contains("2,000,000", (string)Seen("SC_DIALOG").Single().Values["message"]!);
        Challenge(room, rich);
        Assert.Equal((false, "2"), KingList());

        // before the first round
        _seen.Clear();
        room.Clock.Advance(2);
        Assert.Equal("SC_PLAYER_STAND SC_PLAYER_SIT SC_KING_LIST", string.Join(' ', _seen.Take(3).Select(seen => seen.Message)));
        Assert.Equal((true, "0"), KingList());
        Assert.Equal((0, 2_000_000, 100_000), (room.SeatOf(rich)!.Number, rich.ChipAtTable, rich.Chip));
        room.Clock.Advance(3);
        // The king's bet on his own board is refused: his later 2,100,000 is the 2,000,000 he
        // brought and the 100,000 that poor loses.
        Bet(room, rich, LO, 2_000);
        Bet(room, poor, HI, 100_000);
        Challenge(room, richer);
        Assert.Equal((true, "0 3"), KingList());
        room.Clock.Advance(27);
        Assert.Equal((2_100_000, 0), (rich.ChipAtTable, room.House));

        // they change places; the new king pays more than he has
        Assert.Equal((3, 0), (room.SeatOf(rich)!.Number, room.SeatOf(richer)!.Number));
        Assert.Equal((true, "0"), KingList());
        // He brings one chip more than the 2,100,000 of the king he replaces; the rest of his
        // 5,000,000 stays in his balance.
        Assert.Equal((2_100_001, 2_899_999), (richer.ChipAtTable, richer.Chip));
        // This passes over the second round, without bets, to the third, whose dice make 11.
        room.Clock.Advance(31);
        Bet(room, rich, POINT11, 2_000_000);
        room.Clock.Advance(16);
        Assert.Equal((0, 14_100_000), (richer.ChipAtTable, rich.ChipAtTable));
        // The win is 12,000,000. The king gives his whole stack of 2,100,001 and the house pays
        // what is lacking.
        Assert.Equal(2_100_001 - 12_000_000, room.House);
        room.Clock.Advance(11);
        // He loses his seat although 2,899,999 are left in his balance.
        Assert.Null(room.SeatOf(richer));
        Assert.Equal((false, ""), KingList());
    }

    [Fact]
    public void WhoHasLostHisWholeStackAsKingLosesTheBankAlsoIfItIsFilledAgain()
    {
        var room = Table("hilo\ndice 4 5 2");
        var king = Enter(room, 1_000_000);
        // Seated directly, without a challenge, since his million would not reach the 2,000,000
        // asked for. The top-up fills his stack again after the loss, which must not save the bank
        // for him.
        room.Take(0, king, 100_000, topUpTo: 200_000);
        var me = Sit(room, -1, 200_000);
        room.Clock.Advance(5);
        Bet(room, me, POINT11, 100_000);
        room.Clock.Advance(15);
        // a sixth of the bet was the king's, and no more does he read
        Assert.Equal((0, 800_000, -500_000), (king.ChipAtTable, me.ChipAtTable, room.House));
        Assert.Equal((-100_000L, -100_000L), (Seen("SC_KING_MONEY").Single().Values["amount"], Seen("SC_GAME_END_HILO").Single().Values["chip"]));
        room.Clock.Advance(12);
        Assert.Equal((false, ""), KingList());
        Assert.Equal((2, 200_000), (room.SeatOf(king)!.Number, king.ChipAtTable));
    }

    [Fact]
    public void NobodyWaitsForABankThatHeCannotPay()
    {
        var room = Table("hilo\ndice 1 1 1\n\nhilo\ndice 1 1 1");
        var me = Sit(room, -1, 200_000, balance: 300_000);
        var king = Enter(room, 480_000);
        room.Take(0, king, 480_000);
        // Her 500,000 beat the king's 480,000, so she may wait. Once he has gone the empty bank
        // asks for 2,000,000, and the next round strikes her off with an announcement. The second
        // challenge is then refused at once.
        Challenge(room, me);
        Assert.Equal((true, "0 1"), KingList());
        room.Clock.Advance(1);
        room.Stand(king);
        room.Clock.Advance(1);
        Assert.Equal((false, ""), KingList());
        Assert.Contains("2,000,000", (string)Seen("SC_ANNOUNCE").Single().Values["message"]!);
        Challenge(room, me);
        Assert.Single(Seen("SC_DIALOG"));
    }

    [Fact]
    public void AKingWhoGoesLeavesTheRoundToTheHouse()
    {
        var room = Table("hilo\ndice 1 1 1", king: true);
        var me = Sit(room, -1, 200_000);
        room.Clock.Advance(5);
        Assert.Equal((true, "0"), KingList());
        Bet(room, me, HI, 100_000);
        var king = room.Seats[0].Player;
        // Counted before he stands. The bet of 100,000 is lost to the house after he has gone, so
        // he must end with just this sum.
        var chips = king.ChipAtTable + king.Chip;
        room.Stand(king);
        Assert.Equal((false, ""), KingList());
        room.Clock.Advance(16);
        Assert.Equal((100_000, chips), (room.House, king.Chip));
        // a table that keeps a king finds another
        room.Clock.Advance(12);
        Assert.Equal((true, "0"), KingList());
        Assert.NotSame(king, room.Seats[0].Player);
    }

    /// <summary>
    /// Twenty rooms over four stakes are played for 50 games each under random and often invalid
    /// requests. The guest checks the chips after each of his moves. Seeds come from the room's
    /// number, so a failure can be repeated.
    /// </summary>
    [Theory]
    [InlineData(PlayGame.HILO)]
    [InlineData(PlayGame.TAOPUPLA)]
    public void NoChipIsEverLostOrMade(PlayGame game)
    {
        var random = new Random(11);
        var rooms = Enumerable.Range(0, 20).Select(i => new DiceRoom(i, _contents.Table(game, i % 4), _contents, new Random(i), game == PlayGame.HILO ? DiceRules.Hilo : DiceRules.TaoPuPla)).ToList();
        foreach (var room in rooms)
        {
            // Created before the bots, because the guest adds up the chips of new players when he
            // hears somebody sit down. Both kinds of board end their games with this message.
            var guest = new CountingGuest<DiceSeat>(room, "SC_GAME_END_HILO");
            for (var bots = 0; bots < 14; bots++)
                room.SeatBot();
            room.Liven();
            while (guest.Games < 50)
            {
                room.Clock.Advance(1);
                guest.Bother(random, () =>
                {
                    if (random.Next(10) == 0)
                        room.Play(guest.Player, "CS_PLAYER_KING_REGISTER", []);
                    else
                        room.Play(guest.Player, "CS_PLAYER_PLAY", new Fields(("cmd", (long)random.Next(-1, 33)), ("chip", random.NextInt64(-5, 50) * room.Table.Cost)));
                });
                Assert.InRange(room.Seats.Values.Count(seat => seat.IsBot), 0, 14);
            }
        }
        // At least one house must have won or lost something, or its part in the count would be
        // untested.
        Assert.Contains(rooms, room => room.House != 0);
    }
}
