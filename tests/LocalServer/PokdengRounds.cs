/*
 * Plays Pokdeng games from a script and checks the messages that the room sends, when it sends
 * them and what each seat wins or loses. Table makes the room: the script fixes the cards of the
 * seats, with the bank at 9, and what computer players do, and an empty line begins the next game.
 * The base class brings the helpers that seat players, run the clock until something holds and
 * look up messages. Commands must wait for the betting or for the player's turn, since one that
 * comes too early has no effect.
 */
using Velmora.LocalServer;

namespace Velmora.Tests.LocalServer;

/// <summary>The server's Pokdeng, on a clock that the test moves. The stake is 500, the largest bet 5,000.</summary>
public class PokdengRounds : TableRounds<Pokdeng>
{
    /// <summary>
    /// Sent as "cmd". The game with random commands also sends 3, which is none of these.
    /// </summary>
    const int Bet = 0, Hit = 1, Stay = 2;

    /// <summary>
    /// The first line of the script is added here, so that the tests write just hands and commands.
    /// The seed is fixed, so what a script leaves open comes out alike in each run.
    /// </summary>
    static Pokdeng Table(string script = "") =>
        new(101, _contents.Table(PlayGame.POKDENG, 1), _contents, new Random(7)) { KeepsKing = false, Script = new Script("pokdeng\n" + script, PlayGame.POKDENG) };

    static void Play(Pokdeng room, Player player, int command, long chips = 0) => room.Play(player, "CS_PLAYER_PLAY", new Fields(("cmd", (long)command), ("chip", chips)));

    /// <summary>What each seat won or lost in the last game.</summary>
    string End => string.Join(' ', ((IEnumerable<Fields>)Seen("SC_GAME_END_POKDENG").Last().Values["rewards"]!).Select(reward => $"{reward["Seat"]}{reward["Chip"]:+0;-0;+0}"));

    /// <summary>
    /// Counts all end messages seen so far, not further ones: to wait for a second game, pass 2.
    /// Clearing _seen starts the count anew.
    /// </summary>
    void UntilEnd(Pokdeng room, int games = 1) => Until(room, () => Seen("SC_GAME_END_POKDENG").Count() == games);

    /// <summary>
    /// Points are the last digit of the sum: two sevens make 14, so 4, and the pair doubles. Eight
    /// and nine from two cards are types 14 and 15, but 4, 5 and 10 make a plain 9, since they are
    /// three cards. Q K A is a sequence, K A 2 is not and counts 3.
    /// </summary>
    [Theory]
    [InlineData("Kc Qd", 0, 1)]
    [InlineData("Kc Qc", 0, 2)]
    [InlineData("7c 7d", 4, 2)]
    [InlineData("5h 9h", 4, 2)]
    [InlineData("3c 5d", 14, 1)]
    [InlineData("4h 5h", 15, 2)]
    [InlineData("4d 5h 10c", 9, 1)]
    [InlineData("2h 7h Kh", 9, 3)]
    [InlineData("Kc Kd Qs", 10, 3)]
    [InlineData("Jc Qd Ks", 11, 3)]
    [InlineData("Qc Kd As", 11, 3)]
    [InlineData("Kc Ad 2s", 3, 1)]
    [InlineData("5d 6d 7d", 12, 5)]
    [InlineData("7c 7d 7h", 13, 5)]
    public void HandsHaveATypeAndAFactor(string cards, int type, int factor)
    {
        var hand = new Script("0 " + cards).Next()!.Cards[0];
        Assert.Equal((type, factor), (PokdengHand.Type(hand), PokdengHand.Factor(hand)));
    }

    // The person sits at 4 with a bet of 1,000, a computer player at 0 with 500.
    [Theory]
    [InlineData("4 4h 5h\n0 2c 4s\n9 Ks 6d", "0+0 4+1900")]
    [InlineData("4 3c 2d 9h\n0 7h 7d 7c\n4 hit\n0 hit\n9 Ks 6d", "0+2375 4-1000")]
    [InlineData("4 3c 2d\n0 8c Kd\n9 4d 5d", "0-1000 4-2000")]
    [InlineData("4 Kc 7d\n0 9h 9s\n9 Kh 4h 3h", "0+950 4+0")]
    [InlineData("4 4h 5h\n0 2c 4s\n9 Ks 6d", "0+0 4+950", 1_000)]   // all that he has
    public void EveryHandIsComparedWithTheBanks(string hands, string end, int chips = 50_000)
    {
        // In the first case 4h 5h is a nine in one suit and doubles: 1,000 x 2 less 5% is 1,900.
        // Seat 0 has 6 like the bank and gets its bet back. With only 1,000 chips the win is not
        // doubled, and 950 remains.
        var room = Table($"0 bet 500\n{hands}\n0 stay");
        var me = Sit(room, 4, chips);
        SitBot(room, 0, 20_000);
        Until(room, () => Seen("SC_GAME_BET_TURN").Any());
        Play(room, me, Bet, 1_000);
        // His turn does not come when the bank's two cards end the game at once, as with 4d 5d, so
        // the end must stop the waiting too.
        Until(room, () => room.Turn?.Player == me || Seen("SC_GAME_END_POKDENG").Any());
        Play(room, me, hands.Contains("4 hit") ? Hit : Stay);
        UntilEnd(room);
        Assert.Equal(end, End);
        room.Clock.Advance(5);
        // What the house has cut, won or lost is in House, so the sum stays what the two brought.
        // It holds only after the payment, which comes some seconds after the end.
        Assert.Equal(chips + 20_000, room.Seats.Values.Sum(seat => seat.Chip) + room.House);
    }

    [Fact]
    public void ARoundAtItsTimes()
    {
        var room = Table("0 8c Kd\n2 3c Kc\n4 2c 3d 4h\n9 5c Kh 2s\n0 bet 700\n2 bet 99999\n2 hit");
        var me = Sit(room, 4, 50_000);
        SitBot(room, 0, 20_000);
        SitBot(room, 2, 20_000);
        Until(room, () => Seen("SC_PLAYER_UPDATE_RAISE").Count() == 2);
        Assert.Equal([700L, 5_000L], Seen("SC_PLAYER_UPDATE_RAISE").Select(bet => (long)bet.Values["chip"]!).Order());
        Play(room, me, Hit);
        // The 3 is raised to the stake of 500, and that is his bet: the 900 after it, and the one
        // in his turn, change nothing. So the last raise seen below is 500.
        Play(room, me, Bet, 3);
        Play(room, me, Bet, 900);
        Until(room, () => room.Turn?.Player == me);
        Play(room, me, Bet, 900);
        Play(room, me, Hit);
        Play(room, me, Hit);
        UntilEnd(room);

        var start = Seen("SC_GAME_START").Single().At;
        var dealt = Seen("SC_GAME_DEAL_CARDS").Single().At;
        Assert.Equal(1, Seen("SC_GAME_BET_TURN").Single().At - start, 3);
        Assert.Equal(500L, Seen("SC_PLAYER_UPDATE_RAISE").Last().Values["chip"]);
        var pok = Seen("SC_PLAYER_SHOW_CARD").Single();
        Assert.Equal((0, 1.4 + 0.8 + 3), ((int)pok.Values["seat"]!, Math.Round(pok.At - dealt, 3)));
        // Seat 0 holds an eight from two cards, which is shown at once, and is passed over.
        Assert.Equal([2, 4], Seen("SC_GAME_TURN").Select(turn => (int)turn.Values["Seat"]!));
        Assert.Equal([2, 4], Seen("SC_PLAYER_HIT").Select(hit => (int)hit.Values["seat"]!));
        // He is told his own hand twice: 2 and 3 make type 5, and with the 4 it becomes a
        // sequence, type 11.
        Assert.Equal([2, 3], Seen("SC_PLAYER_CARD").Select(hand => ((int[])hand.Values["Cards"]!).Length));
        Assert.Equal([5, 11], Seen("SC_PLAYER_CARD").Select(hand => (int)hand.Values["CardType"]!));
        var end = Seen("SC_GAME_END_POKDENG").Single();
        Assert.Equal(4, end.At - Seen("SC_PLAYER_HIT").Last().At, 3);
        Assert.Equal([0, 2, 4, 9], ((IEnumerable<Fields>)end.Values["cards"]!).Select(hand => (int)hand["seat"]!));
        room.Clock.Advance(8);
        Assert.Equal(4.8, Seen("SC_PLAYER_UPDATE_CHIP").First(seen => seen.At > end.At).At - end.At, 3);
        Assert.Equal(7, Seen("SC_GAME_START").Last().At - end.At, 3);
    }

    [Fact]
    public void WhoDoesNothingBetsTheStakeAndStaysAndWhoLeavesLosesHisBet()
    {
        var room = Table("4 2c 3d\n0 2d 3c\n9 Kc 7h\n\n4 2c 3d\n0 2d 3c\n9 Kc 7h\n\n9 Kc 7c");
        var me = Sit(room, 4, 50_000);
        SitBot(room, 0, 20_000);
        UntilEnd(room);
        Assert.EndsWith("4-500", End);
        Until(room, () => Seen("SC_GAME_BET_TURN").Count() == 2);
        Play(room, me, Bet, 2_000);
        room.Stand(me);
        // 50,000 less the 500 of the first game and the 2,000 that he leaves on the table. He pays
        // on standing up, before any card is dealt.
        Assert.Equal(47_500, me.Chip);
        UntilEnd(room, 2);
        Assert.DoesNotContain("4", End.Split(' ').Select(reward => reward[..1]));

        Assert.True(room.Sit(me, 4, 40_000, false));
        Until(room, () => Seen("SC_GAME_BET_TURN").Count() == 3);
        // his clock has run out, but what he has pressed is still on its way
        room.Clock.Advance(13);
        Play(room, me, Bet, 2_000);
        // the cards are dealt: he loses as many times his bet as to the bank's hand
        room.Stand(me);
        // The bank's K and 7 of clubs are of one suit and count double, so his bet of 2,000 costs
        // 4,000.
        Assert.Equal(47_500 - 2 * 2_000, me.Chip);
    }

    [Fact]
    public void WhoComesInTheMiddleIsToldWhatLiesThere()
    {
        var room = Table("0 8c Kd\n4 2c 3d 4h\n9 5c Kh 2s\n0 bet 700");
        var me = Sit(room, 4, 50_000);
        SitBot(room, 0, 20_000);
        Assert.Equal(("", -1), Status());
        Until(room, () => Seen("SC_PLAYER_UPDATE_RAISE").Any());
        Assert.Equal(("", -1), Status());
        Assert.Equal(("0 700", true), (Bets(), Seen("SC_GAME_BET_TURN").Any()));
        Play(room, me, Bet, 900);
        // The status gives 52 for each card, also for the hand that seat 0 has laid open. The real
        // cards come in messages of their own, which are checked at the end.
        Assert.Equal(("0:52 52 4:52 52 9:52 52", -1), Status());
        Until(room, () => room.Turn?.Player == me);
        Play(room, me, Hit);
        room.Clock.Advance(1);
        Assert.Equal(("0:52 52 4:52 52 52 9:52 52", -1), Status());
        Assert.Equal(("0 700 4 900", 0, 11), (Bets(), Seen("SC_PLAYER_SHOW_CARD").Single().Values["seat"], Seen("SC_PLAYER_CARD").Single().Values["CardType"]));

        (string Hands, int Turn) Status()
        {
            // Only what entering brings is left to look at, so Bets shows the raises that are told
            // again and not those heard before.
            _seen.Clear();
            room.Enter(me, false);
            var status = Seen("SC_GAME_STATUS_POKDENG").Single().Values;
            return (string.Join(' ', ((IEnumerable<Fields>)status["cards"]!).Select(hand => $"{hand["seat"]}:{string.Join(' ', (int[])hand["Cards"]!)}")), (int)status["Seat"]!);
        }

        string Bets() => string.Join(' ', Seen("SC_PLAYER_UPDATE_RAISE").Select(bet => $"{bet.Values["seat"]} {bet.Values["chip"]}"));
    }

    [Fact]
    public void APersonHoldsTheBank()
    {
        // As the bank he wins 1,000 less 5% in the first game. In the second, seat 0 has a nine in
        // one suit and takes twice 5,000 from him, of which it keeps 9,500.
        var room = Table("0 2d 2h\n9 Kc 7h\n0 bet 1000\n0 stay\n\n0 4h 5h\n9 Kd 4c 3h\n0 bet 5000\n\n0 2d 3c\n9 Kc 2h 5s\n0 bet 2000\n0 stay");
        var me = Sit(room, 4, 50_000, balance: 5_000);
        SitBot(room, 0, 40_000);
        room.Play(me, "CS_PLAYER_KING_REGISTER", []);
        Assert.Equal([4], (int[])Seen("SC_KING_LIST").Last().Values["seats"]!);
        Until(room, () => room.Turn?.Player == me);
        Assert.Equal(9, room.Turn!.Number);
        Assert.Empty(Seen("SC_GAME_BET_TURN"));
        Play(room, me, Stay);
        UntilEnd(room);
        Assert.Equal("0-1000 9+950", End);
        UntilEnd(room, 2);
        Assert.Equal("0+9500 9-10000", End);

        // his cards win without him, and he is not told any more what comes to them
        Until(room, () => Seen("SC_GAME_DEAL_CARDS").Count() == 3);
        room.Stand(me);
        // Five times the open bet is held back, as much as a hand can cost at the highest factor.
        // It comes back with the 1,900 won when the game has ended.
        Assert.Equal(55_000 + 950 - 10_000 - 5 * 2_000, me.Chip);
        var cards = Seen("SC_PLAYER_CARD").Count();
        UntilEnd(room, 3);
        Assert.Equal(("0-2000 9+1900", cards), (End, Seen("SC_PLAYER_CARD").Count()));
        Assert.Equal(55_000 + 950 - 10_000 + 1_900, me.Chip);
        Assert.Equal(95_000, room.Seats.Values.Sum(seat => seat.Chip) + room.House + me.Chip);

        var poor = Sit(room, 5, 5_000);
        room.Play(poor, "CS_PLAYER_KING_REGISTER", []);
        Assert.DoesNotContain(5, (int[])Seen("SC_KING_LIST").Last().Values["seats"]!);
    }

    [Fact]
    public void AKingInTheLobbyIsPaidAndToldWhatHisCardsHaveWon()
    {
        var room = Table("0 2d 3c\n9 Kc 7h\n0 bet 2000\n0 stay");
        var mails = new List<(Player, string, long)>();
        room.Tells = (player, mail, chips) => mails.Add((player, mail, chips));
        Enter(room, 0);
        var king = Enter(room, 50_000);
        room.Take(9, king, 50_000);
        SitBot(room, 0, 40_000);
        Until(room, () => Seen("SC_GAME_DEAL_CARDS").Any());
        room.Leave(king);
        // The 10,000 are five times the bet of 2,000 and stay in the game without him. The mail
        // waits until the result is known.
        Assert.Equal((40_000, 10_000), (king.Chip, king.ChipInGame));
        Assert.Empty(mails);
        UntilEnd(room);
        Assert.Equal((51_900, 0), (king.Chip, king.ChipInGame));
        Assert.Equal([(king, "game_result", 1_900)], mails);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void NoChipIsLostOrMadeInAThousandGames(bool king)
    {
        var room = new Pokdeng(101, _contents.Table(PlayGame.POKDENG, 1), _contents, new Random(7)) { KeepsKing = king };
        var reigns = 0;
        // Declared first because the callback reads it. That works as long as the callback does
        // not run inside the constructor.
        CountingGuest<PokdengSeat> guest = null!;
        guest = new(room, "SC_GAME_END_POKDENG", (message, _) => reigns += message == "SC_GAME_END_POKDENG" && room.SeatOf(guest.Player)?.Number == 9 ? 1 : 0);
        room.Liven();
        var random = new Random(11);
        while (guest.Games < 1_000)
        {
            room.Clock.Advance(1 + random.NextDouble());
            // He likes the bank.
            guest.Bother(random, () =>
            {
                if (random.Next(3) == 0)
                    Play(room, guest.Player, random.Next(4), random.NextInt64(-10, 100_000));
                else if (random.Next(30) == 0)
                    room.Play(guest.Player, "CS_PLAYER_KING_REGISTER", []);
            });
        }
        // He must have held the bank in some games and not in others, or the run would have tried
        // just one side.
        Assert.InRange(reigns, 20, 980);
    }
}
