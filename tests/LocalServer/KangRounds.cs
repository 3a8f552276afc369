/*
 * Plays games of Kang in a server room and checks turns, claims, payouts and time limits. `Table`
 * builds the room from a script of cards and moves, and the tests then seat players and bots,
 * since the script speaks of seats by number. Nothing happens until the room's clock is moved, by
 * `Until` or `Clock.Advance`; presses go in through `Play`, and the messages that come back are
 * read with `Seen`. A test that wants only later messages clears `_seen` first. The last test has
 * no scripted deal and presses at random.
 */
using Velmora.LocalServer;

namespace Velmora.Tests.LocalServer;

/// <summary>The server's Kang, on a clock that the test moves.</summary>
public class KangRounds : TableRounds<Kang>
{
    /// <summary>
    /// The name line is put before the script here, so a test writes only the dealer, the seats'
    /// cards and their moves. The fixed seed makes a run repeatable.
    /// </summary>
    Kang Table(string script = "") => new(101, _contents.Table(PlayGame.KANG, 1), _contents, new Random(7)) { Script = new Script("kang\n" + script, PlayGame.KANG) };

    /// <summary>
    /// The places are positions in the player's sorted hand, not card numbers; without any, an
    /// empty list is sent.
    /// </summary>
    static void Play(Kang room, Player player, KangCommand command, params long[] places) =>
        room.Play(player, "CS_PLAYER_PLAY_CARDS", new Fields(("cmd", (long)command), ("cards_index", places.Cast<object>().ToList())));

    /// <summary>How the first game ended: the last effect, who it is about, and what each seat won or lost, the winner first.</summary>
    string End => Seen("SC_GAME_END_KANG").First().Values is var end
        ? $"{end["end_state"]} {end["kang_seat"]}: {string.Join(' ', ((IEnumerable<Fields>)end["rewards"]!).Select(reward => $"{reward["Seat"]}{reward["Chip"]:+0;-0;+0}"))}" : "";

    // Three players with 50,000 each at stakes of 500, or seat 0 with less; the dealer is seat 4, so seat 0 begins.
    [Theory]
    [InlineData("0 Ac Ad 2h 3s 4c\n0 kang", "0 0: 0+950 2-500 4-500")]
    [InlineData("0 Ac Ad 2h 3s 4c\n2 As Ah 2c 2d 3h\n0 kang", "0 0: 2+475 4+475 0-1000")]
    [InlineData("0 Ac Ad 2h 3s 4c\n2 As Ah 2c 3d 4h\n0 kang", "0 0: 2+475 4+475 0-1000")]
    [InlineData("0 Kc Kd Kh Ks 4c", "4 0: 0+1900 2-1000 4-1000")]
    [InlineData("0 2c 5c 8c 9c Kc", "4 0: 0+1900 2-1000 4-1000")]
    [InlineData("0 Kc Kd Kh 4s 4c 4d 4h\n0 draw\n0 discard\n0 draw\n0 discard", "2 0: 0+950 2-500 4-500")]
    [InlineData("0 Kc 7d 2h 3h 4h Ac As\n2 Qc Qd Qh 7s 7c Qs\n0 draw\n0 discard\n0 draw\n0 discard\n2 draw\n2 discard\n2 lai", "1 2: 2+950 4+0 0-1000")]
    [InlineData("0 Kc 7d 2h 3h 4h Ac As\n2 Qc Qd Qh 7s 7c Qs\n0 draw\n0 discard\n0 draw\n0 discard\n2 draw\n2 discard\n2 lai", "1 2: 0+0 2+0 4+0", 700)]   // the claim took all that he had
    public void EachEndPaysWhatItSays(string script, string end, int chips = 50_000)
    {
        // A row that says nothing of seat 2 gets a harmless hand and one plain turn for it. The
        // search needs the line break, so a row must not begin with seat 2.
        if (!script.Contains("\n2 "))
            script += "\n2 2d 5d 8h 9h Jc\n2 draw\n2 discard";
        var room = Table($"dealer 4\n{script}\n4 2s 5h 8s 9d Js");
        SitBot(room, 0, chips);
        SitBot(room, 2, 50_000);
        Sit(room, 4, 50_000);
        Until(room, () => Seen("SC_GAME_END_KANG").Any());
        // The house keeps 5% of what is won: two losers at 500 make 1000, of which 950 arrive. A
        // caller whose hand is only equalled loses as well, and pays 500 to each of the others,
        // who get 475.
        Assert.Equal(end, End);
        Assert.Equal(100_000 + chips, room.Seats.Values.Sum(seat => seat.Chip) + room.House);
    }

    [Fact]
    public void ATurnIsToDrawAndDiscardAndADiscardCanBeClaimed()
    {
        var room = Table("dealer 4\n0 Ac 3c 9d 9h Ks Kd\n2 2d 4d Kh Kc 10s\n4 3d 5d 6c 8h Js\n2 lai");
        var me = Sit(room, 0, 50_000);
        SitBot(room, 2, 50_000);
        SitBot(room, 4, 50_000);
        Until(room, () => room.Turn?.Player == me);
        var start = Seen("SC_GAME_START").Single().At;
        Assert.Equal(2.7 + 1.5, room.Clock.Now.TotalSeconds - start, 1);

        // Discarding before the draw and calling kang after it must both do nothing: six cards
        // remain, and seat 0 is told of its turn a second time, now to discard.
        Play(room, me, KangCommand.DISCARD, 0);
        Play(room, me, KangCommand.DRAW);
        Play(room, me, KangCommand.KANG);
        room.Clock.Advance(1);
        Assert.Equal([0, 8, 33, 34, 49, 51], (int[])Seen("SC_PLAYER_CARD").Last().Values["Cards"]!);
        Assert.Equal([0, 0], Seen("SC_GAME_TURN").Select(turn => turn.Values["Seat"]));

        // two ranks are no group
        Play(room, me, KangCommand.DISCARD, 2, 5);
        // Sorted, the hand is Ac 3c 9d 9h Kd Ks, so places 2 and 5 were a nine and a king, while 4
        // and 5 are the two kings that seat 2 can claim with its own pair.
        Play(room, me, KangCommand.DISCARD, 4, 5);
        Until(room, () => Seen("SC_PLAYER_SHOW_LAI").Any());
        Assert.Equal((2, 0, 1_000L), Seen("SC_PLAYER_SHOW_LAI").Single().Values is var claim ? (claim["seat"], claim["hua_seat"], claim["chip"]) : default);
        Assert.Equal([49_000, 51_000, 50_000], room.Seats.Values.Select(seat => seat.Chip));

        // whoever comes now finds the rank still open at the same cost
        _seen.Clear();
        room.Enter(me, false);
        // Seat 0 has discarded two of six cards and seat 2 has laid two of five, hence 4 and 3.
        // The king is 13 because ranks count from 1 here, while card / 4 gives 12.
        var status = Seen("SC_GAME_STATUS_KANG").Single().Values;
        Assert.Equal((0, 13, 4, "0:4 2:3 4:5"), (status["lai_seat"], status["lai_card"], ((int[])Seen("SC_PLAYER_CARD").Single().Values["Cards"]!).Length,
            string.Join(' ', ((IEnumerable<Fields>)status["hands"]!).Select(hand => $"{hand["seat"]}:{hand["count"]}"))));
    }

    /// <summary>The client offers to discard at a second turn in a row.</summary>
    [Fact]
    public void WhoseLineIsCutWithADrawnCardCanStillDiscard()
    {
        var room = Table("dealer 4\n0 Ac 3c 9d 9h Kd\n4 Ad 5d 6c 8h Js");
        var me = Sit(room, 0, 50_000);
        SitBot(room, 4, 50_000);
        Until(room, () => room.Turn?.Player == me);
        Play(room, me, KangCommand.DRAW);
        _seen.Clear();
        // Entering again stands for the new connection. The status names seat 0, and one more turn
        // message for it makes the second in a row.
        room.Enter(me, false);
        Assert.Equal(0, Seen("SC_GAME_STATUS_KANG").Single().Values["Seat"]);
        Assert.Equal([0], Seen("SC_GAME_TURN").Select(turn => turn.Values["Seat"]));
    }

    [Fact]
    public void WhoDoesNothingDrawsAndDiscardsAndWhoLeavesLosesHisStake()
    {
        var room = Table("dealer 4\n0 Ac 3c 9d 9h Kd 2s\n4 Ad 5d 6c 8h Js");
        var me = Sit(room, 0, 50_000);
        SitBot(room, 4, 50_000);
        Until(room, () => room.Turn?.Player == me);
        room.Clock.Advance(18.2);
        // The 2s was drawn for him, and the pair of nines went rather than the single king.
        Assert.Equal([33, 34], (int[])Seen("SC_PLAYER_DISCARD").Single().Values["cards"]!);
        room.Stand(me);
        Assert.Equal("3 4: 4+475", End);
        Assert.Equal(49_500, me.Chip);
    }

    [Fact]
    public void NoChipIsLostOrMadeInAThousandGames()
    {
        var room = Table();
        var ends = new HashSet<object?>();
        var guest = new CountingGuest<KangSeat>(room, "SC_GAME_END_KANG", (message, values) =>
        {
            if (message == "SC_GAME_END_KANG")
                ends.Add(values["end_state"]);
            // without cards to draw the lowest hand wins
            if (values.GetValueOrDefault("end_state") is (int)KangEnd.EMPTY)
                Assert.Equal(values["kang_seat"], ((IEnumerable<Fields>)values["cards"]!).MinBy(static hand => KangHand.Points((int[])hand["Cards"]!))!["seat"]);
        });
        room.Liven();
        var random = new Random(12);
        while (guest.Games < 1_000)
        {
            room.Clock.Advance(1 + random.NextDouble());
            guest.Bother(random, () =>
            {
                if (random.Next(3) == 0)
                    Play(room, guest.Player, (KangCommand)random.Next(4), [.. Enumerable.Range(0, random.Next(4)).Select(_ => random.NextInt64(6))]);
            });
        }
        // The set holds each end once, so this fails both when one of the five never came up and
        // when an unknown one did.
        Assert.Equal([0, 1, 2, 3, 4], ends.Order());
    }
}
