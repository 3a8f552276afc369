/*
 * Runs the chicken and boxing rooms of the local server through whole fights and checks messages,
 * odds, payouts and balances. Room opens a room with a seeded Random, and Guest makes a player
 * whose Link writes each message into _seen with the room's time. Nothing moves until a test
 * advances room.Clock; WaitForPair does so until the first ring starts anew and keeps that moment
 * in _began, from which Told counts its seconds. Tests often clear _seen just before the step they
 * examine, so that First, Last or Shown find that step's messages.
 */
using Velmora.LocalServer;

namespace Velmora.Tests.LocalServer;

/// <summary>The arenas' fights and bets, on a clock that the test moves.</summary>
public class ArenaRounds
{
    static readonly Contents _contents = Contents.Load();

    /// <summary>
    /// xUnit builds a new object for each test case, so the record starts empty, while _contents is
    /// loaded once for them all.
    /// </summary>
    readonly List<(double At, string Message, Fields Values)> _seen = [];
    double _began;

    static ArenaRoom Room(PlayGame game, int seed = 5, int stake = 1)
    {
        var table = _contents.Table(game, stake);
        ArenaRoom room = game == PlayGame.BOXING ? new BoxingRoom(101, table, _contents, new Random(seed)) : new ChickenRoom(101, table, _contents, new Random(seed));
        room.Open();
        return room;
    }

    /// <summary>
    /// The default balance is large enough that no ordinary bet runs into it. Each guest made here
    /// has the id 7, so tests with several players build the others themselves.
    /// </summary>
    Player Guest(ArenaRoom room, long chips = 10_000_000_000)
    {
        var player = new Player { UserID = 7, Level = 8, Logins = ["g2:a@b.c"], Chip = chips };
        // Values are packed and unpacked before they are kept, so a value that its message cannot
        // carry fails right here. It also settles the types tests compare with: whole numbers come
        // back as long and fractions as decimal.
        player.Link = (message, values) => _seen.Add((room.Clock.Now.TotalSeconds, message, Through(message, values)));
        return player;
    }

    /// <summary>As the other side reads it.</summary>
    static Fields Through(string message, Fields values) => Packer.Unpack(Messages.Named(message), Packer.Pack(Messages.Named(message), values).AsSpan(4));

    /// <summary>Until the first ring has its next pair.</summary>
    void WaitForPair(ArenaRoom room)
    {
        do
            room.Clock.Advance(0.1);
        while (room.Arenas[0].Round != 0 || room.Arenas[0].PhaseBegan < room.Clock.Now - TimeSpan.FromSeconds(0.1));
        // The clock may already be up to 0.1 s past the start, so the moment is taken from the
        // phase itself and not from the clock.
        _began = room.Arenas[0].PhaseBegan.TotalSeconds;
    }

    /// <summary>What everybody was told of the first ring, without bets and places. New odds come with a break, and at no other time.</summary>
    IEnumerable<string> Told(string kind) => _seen.Where(seen => seen.Message.EndsWith(kind) && !seen.Message.Contains("HILIGHT") && !seen.Message.Contains("PLAYER_BET")
            && (seen.Values.GetValueOrDefault("arena") ?? seen.Values.GetValueOrDefault("field") ?? 0L).Equals(0L))
        .Select(seen => $"{Math.Round(seen.At - _began, 3)} {seen.Message.Replace("SC_", "").Replace("GAME_", "").Replace("_" + kind, "")}");

    [Fact]
    public void AChickenFightSecondBySecond()
    {
        var room = Room(PlayGame.CHICKEN);
        room.Clock.Advance(1);
        room.Enter(Guest(room), autoSit: false);
        WaitForPair(room);
        // Messages from the entry and from the fight before would otherwise show up with negative
        // seconds.
        _seen.RemoveAll(seen => seen.At < _began);
        // The phases last 12, 33, 33 and 30 seconds, 108 in all, so 107.9 stops just before the
        // next pair comes in.
        room.Clock.Advance(107.9);
        // New odds come seven seconds before a round ends, at 45 - 7 = 38 and 78 - 7 = 71. The
        // last round has none, as betting closes when it starts at 78.
        string[] told =
        [
            "0 COMPONENT", "0 DATA", "0 WORDS", "0 PROPERTIES", "0 UPDATE_HP", "0 UPDATE_BET_RATE", "0 FIELD_STATE", "2 UPDATE_BET_STATE",
            "12 UPDATE_HP", "12 MOVE_LIST", "12 FIELD_STATE", "38 UPDATE_BET_RATE",
            "45 UPDATE_HP", "45 MOVE_LIST", "45 FIELD_STATE", "71 UPDATE_BET_RATE",
            "78 UPDATE_HP", "78 MOVE_LIST", "78 FIELD_STATE", "78 UPDATE_BET_STATE",
            "102.5 PLAYER_INCOME", "102.5 UPDATE_RESULT",
        ];
        Assert.Equal(told, Told("CHICKEN"));
        Assert.Equal([12m, 33m, 33m, 30m], _seen.Where(seen => seen.Message == "SC_GAME_FIELD_STATE_CHICKEN" && seen.Values.Long("arena") == 0).Select(seen => seen.Values["FullTimer"]));
        // two of the three always take bets
        for (var second = 0; second < 216; second++)
        {
            // 216 steps of a second cover two whole fights of 108 s, so each ring is seen in all
            // its phases.
            room.Clock.Advance(1);
            Assert.InRange(room.Arenas.Count(arena => arena.IsOpen), 2, 3);
        }
    }

    [Fact]
    public void ABoxingFightSecondBySecond()
    {
        var room = Room(PlayGame.BOXING);
        room.Enter(Guest(room), autoSit: false);
        WaitForPair(room);
        _seen.RemoveAll(seen => seen.At < _began);
        var lengths = new List<double>();
        for (var round = 1; round <= 3; round++)
        {
            // Boxing rounds have no fixed length. It is the sum of their blows, which can be read
            // once the round has begun and before the next one replaces them.
            while (room.Arenas[0].Round != round)
                room.Clock.Advance(0.1);
            lengths.Add(room.Arenas[0].Moves.Sum(move => move.Length));
        }
        // This has to reach past the last round's result, which comes 1 s, the length of its blows
        // and another 3 s after its start.
        room.Clock.Advance(28);
        // A round takes the length of its blows and 13 s more. If the first had 25 s of blows, the
        // second would start at 20 + 25 + 13 = 58 and its odds would come at 48.
        var (second, third) = (20 + lengths[0] + 13, 20 + lengths[0] + 13 + lengths[1] + 13);
        string[] told =
        [
            "0 COMPONENT", "0 DATA", "0 PROPERTIES", "0 UPDATE_HP", "0 FIELD_STATE", "0 UPDATE_BET_RATE", "0 PLAYER_CURRENT_BET", "0 UPDATE_BET_STATE",
            "20 UPDATE_HP", "20 MOVE_LIST", "20 FIELD_STATE", $"{second - 10} UPDATE_BET_RATE",
            $"{second} UPDATE_HP", $"{second} MOVE_LIST", $"{second} FIELD_STATE", $"{third - 10} UPDATE_BET_RATE",
            $"{third} UPDATE_HP", $"{third} MOVE_LIST", $"{third} FIELD_STATE", $"{third} UPDATE_BET_STATE",
            $"{third + 1 + lengths[2] + 3} PLAYER_INCOME", $"{third + 1 + lengths[2] + 3} UPDATE_RESULT",
        ];
        // The clock may have run on beyond the result, so lines later than the last expected one
        // are left out of the comparison.
        var end = double.Parse(told[^1].Split(' ')[0]);
        Assert.Equal(told, Told("BOXING").Where(line => double.Parse(line.Split(' ')[0]) <= end));
        Assert.Contains(_seen, seen => seen.Message == "SC_BOXER_GAIN_CHIP");
    }

    [Theory]
    [InlineData(PlayGame.CHICKEN, 1)]
    [InlineData(PlayGame.BOXING, 0)]
    public void WhoeverEntersSeesWhatTheOthersSee(PlayGame game, double slack)
    {
        var room = Room(game);
        for (var moment = 0; moment < 10; moment++)
        {
            WaitForPair(room);
            // The entries fall at 0.5, 11.8, 23.1 and so on up to 102.2 s after the start, which
            // takes in the break, each round and the end of a fight.
            room.Clock.Advance(0.5 + moment * 11.3);
            _seen.Clear();
            var me = Guest(room);
            room.Enter(me, autoSit: false);
            var arena = room.Arenas[0];
            Fields First(string message) => _seen.First(seen => seen.Message == $"{message}_{game}").Values;

            // The values are read by position, because the two games share the order of the fields
            // but need not share their names: 2 is the round and 4 the time left.
            var phase = First("SC_GAME_FIELD_STATE").Values.ToList();
            var elapsed = (room.Clock.Now - arena.PhaseBegan).TotalSeconds;
            Assert.Equal((long)arena.Round, phase[2]);
            Assert.Equal(arena.PhaseLength - elapsed, (double)(decimal)phase[4]!, 2);
            Assert.Equal(arena.Round > 0, _seen.Any(seen => seen.Message == $"SC_GAME_MOVE_LIST_{game}" && seen.Values.Values.First()!.Equals(0L)));
            // the moves that he will not see have been
            var hp = First("SC_GAME_UPDATE_HP").Values.ToList();
            // The first blow falls 4 s into a chicken round and 1 s into a boxing round; each
            // further one starts when the one before is over.
            var start = game == PlayGame.CHICKEN ? 4.0 : 1.0;
            var (red, blue) = (arena.RedHp, arena.BlueHp);
            foreach (var move in arena.Moves)
            {
                // Only blows that began at least slack seconds before the entry count. In a
                // chicken round the one at 4 s is included from 5 s on, in boxing a blow counts
                // from its very start.
                if (start + slack <= elapsed)
                    (red, blue) = (move.RedHp, move.BlueHp);
                start += move.Length;
            }
            Assert.Equal(((long)red, (long)blue), (hp[1], hp[2]));
            Assert.Equal(arena.Winner != null, _seen.Any(seen => seen.Message == $"SC_GAME_UPDATE_RESULT_{game}" && seen.Values.Values.First()!.Equals(0L)));
            // The balance closes the greeting, after the places and bets, in the message for all
            // windows and in the arena's own.
            Assert.Equal([$"SC_PLAYER_STAND_{game}", "SC_USER_UPDATE_CHIP", $"SC_PLAYER_UPDATE_CHIP_{game}"], _seen.TakeLast(3).Select(seen => seen.Message));
            room.Leave(me);
        }
    }

    [Theory]
    [InlineData(PlayGame.CHICKEN)]
    [InlineData(PlayGame.BOXING)]
    public void ABetOnEachSidePaysWhatItsOddsPromised(PlayGame game)
    {
        var room = Room(game);
        var me = Guest(room, 10_000_000);
        room.Enter(me, autoSit: false);
        // He is still standing, so this bet must be refused; the balance checked below shows that
        // it cost nothing.
        room.Bet(me, 0, 50_000, 1);
        room.Sit(me);
        // All four are refused: one chip below the 50,000 accepted later, one above 5,000,000, and
        // the sides 0 and 4, as sides run from 1 to 3.
        foreach (var (chips, side) in new[] { (49_999L, 1), (5_000_001L, 1), (50_000L, 0), (50_000L, 4) })
            room.Bet(me, 0, chips, side);
        Assert.Equal((10_000_000, 0), (me.Chip, me.ChipInGame));

        for (var fight = 0; fight < 6; fight++)
            foreach (var arena in room.Arenas)
            {
                while (!arena.IsOpen || arena.Round > 0)
                    room.Clock.Advance(0.5);
                var before = me.Chip;
                _seen.Clear();
                foreach (var (chips, side) in new[] { (50_001L, 1), (100_003L, 2), (70_007L, 3) })
                    room.Bet(me, arena.Index, chips, side);
                // a later one has odds of its own
                while (arena.Odds == Story.Start)
                    room.Clock.Advance(0.5);
                // The bet keeps the odds of the moment it was laid, so the payout is worked out
                // now, cut to whole chips, before the odds change again.
                var later = 50_000 + (long)(50_000 * arena.Odds.Blue);
                room.Bet(me, arena.Index, 50_000, 1);
                // 50,001 + 100,003 + 70,007 + 50,000 make 270,011, which moves from Chip to
                // ChipInGame and stays there until the fight is decided.
                Assert.Equal((before - 270_011, 270_011), (me.Chip, me.ChipInGame));
                Assert.Equal(before - 270_011, _seen[^1].Values.Long("UserChip"));
                while (arena.Winner == null)
                    room.Clock.Advance(0.5);
                // The starting odds are 0.95 on blue or red and 8 on a draw, besides the stake
                // itself. Fractions are dropped: 50,001 * 0.95 = 47,500.95 brings 47,500, and
                // 100,003 * 0.95 = 95,002.85 brings 95,002.
                var pays = arena.Winner switch { Side.BLUE => 50_001 + 47_500 + later, Side.RED => 100_003 + 95_002, _ => 70_007 * 9 };
                Assert.Equal((before - 270_011 + pays, 0), (me.Chip, me.ChipInGame));
                var income = _seen.Last(seen => seen.Message == $"SC_PLAYER_INCOME_{game}").Values.Values.ToList();
                // Behind the ring's index come what was paid out and what was staked in total, the
                // lost bets included.
                Assert.Equal([pays, 270_011L], income.Skip(1));
                // the winnings still fly
                room.Bet(me, arena.Index, 1, 1);
                // The single chip is refused, and the answer still tells the balance without the
                // winnings, although me.Chip holds them already.
                Assert.Equal(before - 270_011, _seen[^1].Values.Long("UserChip"));
                room.Clock.Advance(8);
                Assert.Equal(me.Chip, _seen.Last(seen => seen.Message == $"SC_PLAYER_UPDATE_CHIP_{game}").Values.Long("UserChip"));
            }
        // A fight counts once, however many bets were laid on it; here it was four each time.
        Assert.Equal(6 * room.Arenas.Count, me.PlayCount);
    }

    [Theory]
    [InlineData(PlayGame.CHICKEN)]
    [InlineData(PlayGame.BOXING)]
    public void NobodyBesideARingMeetsHisTwin(PlayGame game)
    {
        var room = Room(game, stake: 0);
        for (var minute = 0; minute < 200; minute++)
        {
            room.Clock.Advance(60);
            // No guest has entered, so whoever has a place is either a bot, known by its BotIdx,
            // or one of the people in the contents, known by the face. Two with the same key at
            // one ring would look like twins.
            Assert.All(room.Arenas, static arena => Assert.Distinct(arena.Places.OfType<Player>()
                .Select(static player => player.BotIdx > 0 ? $"bot {player.BotIdx}" : $"face {_contents.People.Find(person => person.Player == player)!.Face}")));
        }
    }

    /// <summary>An arena that knows how many chips have ever come to it.</summary>
    sealed class Counted(int seed) : ChickenRoom(101, _contents.Table(PlayGame.CHICKEN, 1), _contents, new Random(seed))
    {
        /// <summary>
        /// A set, because a player who comes again brings no new chips; counting him twice would
        /// make it look as if some had been lost.
        /// </summary>
        public readonly HashSet<Player> Came = [];
        long _brought;

        /// <summary>
        /// Zero when the books balance, above zero when chips were lost and below when some were
        /// made. A fan who brings 1,000 and loses 100 to the house leaves 1,000 - 900 - 100 = 0.
        /// </summary>
        public long Missing => _brought - Came.Sum(player => player.Chip + player.ChipInGame) - House;

        public void Welcome(Player player)
        {
            if (Came.Add(player))
                _brought += player.Chip + player.ChipInGame;
        }

        protected override Player NewFan(Arena arena)
        {
            // Fans come into being inside the room, so their chips have to be counted here, before
            // they can bet any of them.
            var fan = base.NewFan(arena);
            Welcome(fan);
            return fan;
        }
    }

    /// <summary>Also when a message fails now and then, wherever that is.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void NoChipIsEverLostOrMade(bool fails)
    {
        var random = new Random(11);
        for (var seed = 0; seed < 10; seed++)
        {
            var room = new Counted(seed);
            if (fails)
                room.Log = _ => { };
            room.Open();
            var guests = Enumerable.Range(0, 5).Select(i => new Player { UserID = i + 1, Level = 8, Logins = ["g2:a"], Chip = 100_000_000, Link = Hear }).ToList();
            guests.ForEach(room.Welcome);
            for (var second = 0; second < 3_600; second++)
            {
                room.Clock.Advance(1);
                var guest = guests[random.Next(guests.Count)];
                // This gives -1 to 3, but the rings are 0 to 2, so actions on rings that don't
                // exist are tried as well.
                var ring = random.Next(-1, 4);
                // Run treats a failure in the guest's action like one in a step of the clock, so
                // an exception from Hear leads into the room's recovery and does not end the test.
                room.Clock.Run(() => Act(guest, ring));
                // The sum is checked after each second, so a chip that goes astray is noticed next
                // to the action that caused it and cannot be evened out later.
                Assert.Equal(0, room.Missing);
                Assert.All(room.Came, player => Assert.True(player.Chip >= 0));
            }
            // Hear throws only while Failed is set, so the closing part runs without failures in
            // either case.
            room.Clock.Failed = null;
            Assert.True(guests.Sum(guest => guest.PlayCount) > 30);
            while (!room.Arenas.Any(arena => arena.IsOpen))
                room.Clock.Advance(1);
            // Guest 0 lays a bet that is sure to be running when all of them leave, which gives
            // the room a reason to stay busy without anybody in it.
            room.Enter(guests[0], false);
            room.Sit(guests[0]);
            room.Bet(guests[0], room.Arenas.First(arena => arena.IsOpen).Index, room.SmallestBet, 3);
            guests.ForEach(guest => { if (guest.Room != null) room.Leave(guest); });
            // the fight goes on for his sake
            Assert.True(room.IsBusy);
            // 110 s are longer than a fight of 108 s, so the bet is settled wherever in the fight
            // it was laid.
            room.Clock.Advance(110);
            Assert.False(room.IsBusy);
            Assert.All(guests, guest => Assert.Equal(0, guest.ChipInGame));

            void Hear(string message, Fields values)
            {
                // The message is packed first in any case, so values that do not fit are found
                // even when no failure is staged.
                Through(message, values);
                if (room.Clock.Failed != null && random.Next(2_000) == 0)
                    throw new InvalidOperationException(message);
            }

            void Act(Player guest, int ring)
            {
                // Without a room only case 0 does something. A case whose condition fails goes on
                // to the last one, so three out of four of the ones that could have left bet
                // instead.
                switch (random.Next(10))
                {
                    case 0: room.Enter(guest, false); break;
                    case 1 when guest.Room != null && random.Next(4) == 0: room.Leave(guest); break;
                    case 2 when guest.Room != null: room.Sit(guest); break;
                    case 3 when guest.Room != null: room.Give(guest, random.Next(5), random.Next(11), ring); break;
                    case 4 when guest.Room != null: room.TellInfo(guest, guests[random.Next(5)].UserID); room.TellList(guest, ring); break;
                    case 5 when guest.Room != null: room.Emote(guest, random.Next(36), random.Next(11), ring); break;
                    // Stakes run from -25,000 to 475,000 and sides from 0 to 4, so refused bets
                    // are mixed in with valid ones.
                    case var _ when guest.Room != null: room.Bet(guest, ring, random.NextInt64(-1, 20) * 25_000, random.Next(5)); break;
                }
            }
        }
    }

    /// <summary>Bets are open while a round is fought, and whoever reads its blows knows how it ends.</summary>
    [Fact]
    public void NoBetIsEverAGift()
    {
        var random = new Random(3);
        // Each story holds the lead after each of the three rounds, blue's being positive. That
        // many are told so that uncommon leads also come often enough for the averages below.
        var fights = Enumerable.Range(0, 200_000).Select(_ => Story.Tell(random)).ToList();
        foreach (var (first, second) in fights.Select(leads => (leads[0], leads[1])).Distinct())
        {
            // The player bets at the old odds but knows how the round ends. The best of the three
            // bets may then return at most the chip it cost; a chance of 0.5 at odds of 0.95, say,
            // returns 0.5 * 1.95 = 0.975.
            Assert.InRange(BestBet(Story.Start, Story.Chances(1, first)), 0.85, 1);
            Assert.InRange(BestBet(Story.Fair(1, first), Story.Chances(2, second)), 0.85, 1);
            // With odds and knowledge from the same round, about 0.88 of a chip comes back,
            // whatever the lead.
            Assert.InRange(BestBet(Story.Fair(2, second), Story.Chances(2, second)), 0.87, 0.89);
        }
        // fights do end as often as that says
        for (var rounds = 1; rounds <= 2; rounds++)
            foreach (var lead in fights.GroupBy(leads => leads[rounds - 1]))
            {
                var (blue, red, draw) = Story.Chances(rounds, lead.Key);
                // The chances are compared with the share of the told fights that had this lead
                // and ended so, with a tolerance of 0.03.
                Assert.Equal(blue, lead.Average(leads => leads[2] > 0 ? 1 : 0), 0.03);
                Assert.Equal(red, lead.Average(leads => leads[2] < 0 ? 1 : 0), 0.03);
                Assert.Equal(draw, lead.Average(leads => leads[2] == 0 ? 1 : 0), 0.03);
            }
    }

    /// <summary>What comes back of a chip in the long run.</summary>
    static double BestBet(Odds odds, (double Blue, double Red, double Draw) chances) =>
        Math.Max(chances.Draw * (1 + (double)odds.Draw), Math.Max(chances.Blue * (1 + (double)odds.Blue), chances.Red * (1 + (double)odds.Red)));

    [Theory]
    [InlineData(PlayGame.CHICKEN)]
    [InlineData(PlayGame.BOXING)]
    public void FightsTellStories(PlayGame game)
    {
        var room = Room(game);
        var (comebacks, close, draws, fights) = (0, 0, 0, 200);
        for (var fight = 0; fight < fights; fight++)
        {
            WaitForPair(room);
            var arena = room.Arenas[0];
            while (arena.Winner == null)
            {
                room.Clock.Advance(1);
                foreach (var (move, i) in arena.Moves.Select((move, i) => (move, i)))
                {
                    Assert.InRange(move.BlueHp - move.RedHp, -25, 25);
                    // The weaker side keeps at least one point, so fights are decided by the lead
                    // at the end and not by a knockout.
                    Assert.InRange(Math.Min(move.BlueHp, move.RedHp), 1, 100);
                    // The same move twice in a row would look like a picture that got stuck.
                    Assert.True(i == 0 || arena.Moves[i - 1].Index != move.Index);
                }
                // Each round has exactly one move with a negative Cheer; before the first round
                // there are no moves to look at.
                Assert.True(arena.Moves.Count == 0 || arena.Moves.Count(move => move.Cheer < 0) == 1);
                if (arena is { IsOpen: true, Round: > 0 })
                    Assert.InRange(BestBet(arena.Odds, Story.Chances(arena.Round, arena.Leads[arena.Round - 1])), 0.85, 1);
            }
            // The end is fixed in Leads before the blows fall, so the last blow has to arrive at
            // just that lead, or the winner would not match what was shown.
            Assert.Equal(arena.Leads[2], arena.Moves[^1].BlueHp - arena.Moves[^1].RedHp);
            Assert.Equal(Math.Sign(arena.Leads[2]) switch { 1 => Side.BLUE, -1 => Side.RED, _ => Side.DRAW }, arena.Winner);
            // the crowd is divided, but nobody in it
            var friends = arena.Bets.Where(static bet => bet.Side != Side.DRAW).Select(static bet => (bet.Player, bet.Side)).Distinct().ToList();
            Assert.Distinct(friends.Select(static friend => friend.Player));
            Assert.Equal(2, friends.DistinctBy(static friend => friend.Side).Count());
            draws += arena.Winner == Side.DRAW ? 1 : 0;
            // The product is negative only if the lead changed sides in the last round: 4 and then
            // -2 give -8. A draw gives 0 and is no comeback.
            comebacks += arena.Leads[1] * arena.Leads[2] < 0 ? 1 : 0;
            // A final lead of up to three points either way is close, which includes the draws.
            close += Math.Abs(arena.Leads[2]) <= 3 ? 1 : 0;
        }
        // Of 200 fights this allows 2.5 to 20 % draws, 15 to 50 % comebacks and 40 to 90 % close
        // ends.
        Assert.InRange(draws, 5, 40);
        Assert.InRange(comebacks, 30, 100);
        Assert.InRange(close, 80, 180);
    }

    /// <summary>Rings of one room take turns: the first takes all chips of which the second still pays something.</summary>
    [Fact]
    public void WinningsThatFlyCannotBeSpentAndNothingFailsOverThem()
    {
        var room = Room(PlayGame.CHICKEN);
        // Two smallest bets on each of three sides and one at another ring take all seven, so
        // whatever he holds after the result is winnings.
        var me = Guest(room, 7 * room.SmallestBet);
        room.Enter(me, false);
        room.Sit(me);
        WaitForPair(room);
        // At 70 s the second round is on, which ends at 78, so the ring still takes bets.
        room.Clock.Advance(70);
        foreach (var side in Enum.GetValues<Side>())
            room.Bet(me, 0, 2 * room.SmallestBet, (int)side);
        room.Bet(me, room.Arenas.First(arena => arena is { IsOpen: true, Index: > 0 }).Index, room.SmallestBet, 1);
        while (room.Arenas[0].Winner == null)
            room.Clock.Advance(0.5);
        var won = me.Chip;
        Assert.True(won > room.GiftPrice(1));
        // The gift goes to a place that is not his own. He could pay for it from the account, but
        // not from what he is shown, so it is refused with an announcement.
        room.Give(me, 1, room.Arenas[0].Places[0] == me ? 1 : 0, 0);
        Assert.Contains(_seen, seen => seen.Message == "SC_ANNOUNCE");
        room.Bet(me, room.Arenas.First(arena => arena.IsOpen).Index, room.SmallestBet, 1);
        // Neither the gift nor the bet took anything: the account is as it was, and the figure on
        // the screen is still 0.
        Assert.Equal((won, 0), (me.Chip, Shown));
        // the wheel, a ticket and the like go from the account
        me.AddChip(-room.SmallestBet);
        // Taking the flying winnings off the reduced account would give less than nothing, and the
        // figure stops at 0 instead.
        Assert.Equal(0, Shown);
        room.Clock.Advance(4);
        Assert.Equal(won - room.SmallestBet, Shown);
    }

    /// <summary>The arena's own figure, and that of the windows over it.</summary>
    long Shown
    {
        // This is the figure last told to the player, which can lag behind me.Chip. Reading it
        // also checks that both messages agree, so it needs at least one of each in _seen.
        get
        {
            var shown = _seen.Last(seen => seen.Message.StartsWith("SC_PLAYER_UPDATE_CHIP")).Values.Long("UserChip");
            Assert.Equal(shown, _seen.Last(seen => seen.Message == "SC_USER_UPDATE_CHIP").Values.Long("Chip"));
            return shown;
        }
    }

    [Fact]
    public void WinningsShowWhereverThePlayerIsByThen()
    {
        // Each room has a clock of its own; only the old one is advanced after the move, so what
        // is shown at the end comes from the room he has left.
        var (old, next) = (Room(PlayGame.CHICKEN), Room(PlayGame.CHICKEN, stake: 0));
        var me = Guest(old, 10_000_000);
        old.Enter(me, false);
        old.Sit(me);
        WaitForPair(old);
        old.Clock.Advance(3);
        foreach (var side in Enum.GetValues<Side>())
            old.Bet(me, 0, 100_000, (int)side);
        Assert.Equal(9_700_000, Shown);
        old.Leave(me);
        next.Enter(me, false);
        old.Clock.Advance(110);
        // With equal bets on all three sides no outcome gives back exactly the stakes, so a
        // changed balance proves that the fight was paid out.
        Assert.NotEqual(9_700_000, me.Chip);
        Assert.Equal(me.Chip, Shown);
    }

    [Theory]
    [InlineData(PlayGame.CHICKEN)]
    [InlineData(PlayGame.BOXING)]
    public void BetsOfWhoLeavesGoOnAndAMailTellsTheirEnd(PlayGame game)
    {
        var room = Room(game);
        var mails = new List<long>();
        room.Tells = (_, type, chips) =>
        {
            Assert.Equal("game_result", type);
            mails.Add(chips);
        };
        var me = Guest(room, 10_000_000);
        room.Enter(me, false);
        room.Sit(me);
        WaitForPair(room);
        room.Clock.Advance(3);
        // Two or three rings are open at any time, so his bets end at different moments.
        foreach (var arena in room.Arenas.Where(arena => arena.IsOpen))
            room.Bet(me, arena.Index, 100_000, 2);
        room.Leave(me);
        Assert.Contains(_seen, seen => seen.Message == "SC_ANNOUNCE");
        while (room.IsBusy && me.ChipInGame > 0)
        {
            // There must be no mail while one of his bets is still running, even if another ring
            // has already finished.
            Assert.Empty(mails);
            room.Clock.Advance(0.5);
        }
        // One mail tells the sum over all rings, gains less stakes. A single lost bet would count
        // in it as -100,000.
        Assert.Equal([me.Chip - 10_000_000], mails);

        _seen.Clear();
        // Coming and going without a bet has nothing to announce and adds no second mail.
        room.Enter(me, false);
        room.Leave(me);
        Assert.DoesNotContain(_seen, seen => seen.Message == "SC_ANNOUNCE");
        Assert.Single(mails);
    }

    [Theory]
    [InlineData(PlayGame.CHICKEN, true)]
    [InlineData(PlayGame.BOXING, true)]
    [InlineData(PlayGame.CHICKEN, false)]
    public void WhoeverComesBackBehindAResultHasHisWinningsAndDoesNotWinAgain(PlayGame game, bool sawIt)
    {
        var room = Room(game);
        var me = Guest(room, 10_000_000);
        room.Enter(me, false);
        room.Sit(me);
        WaitForPair(room);
        room.Clock.Advance(3);
        foreach (var side in Enum.GetValues<Side>())
            room.Bet(me, 0, 100_000, (int)side);
        // while only his line was lost, his bets are still his
        _seen.Clear();
        // He enters without having left, as after a lost connection, and has to be told his three
        // bets again.
        room.Enter(me, false);
        // The games use different messages for this, so the values of 100,000 are counted over
        // both kinds.
        Assert.Equal(3, _seen.Where(seen => seen.Message is "SC_GAME_PLAYER_CURRENT_BET_CHICKEN" or "SC_PLAYER_BET_BOXING").SelectMany(seen => seen.Values.Values).Count(chips => chips is 100_000L));
        // In one case he leaves before the result and in the other just after it; either way he is
        // back before the winnings would have landed.
        if (!sawIt)
            room.Leave(me);
        while (room.Arenas[0].Winner == null)
            room.Clock.Advance(0.5);
        if (sawIt)
            room.Leave(me);
        _seen.Clear();
        room.Enter(me, false);
        var told = _seen.Where(seen => seen.Message.StartsWith("SC_PLAYER_INCOME") && seen.Values.Values.First()!.Equals(0L)).ToList();
        // The first ring's income is told once, with nothing paid and nothing staked, so no
        // winnings fly again for what is already in his balance.
        Assert.Equal([0L, 0L, 0L], Assert.Single(told).Values.Values);
        Assert.Contains(_seen, seen => seen.Message.StartsWith("SC_GAME_UPDATE_RESULT"));
        Assert.Equal(me.Chip, Shown);
    }

    [Theory]
    [InlineData(PlayGame.CHICKEN)]
    [InlineData(PlayGame.BOXING)]
    public void WhoLosesHisLastChipsIsOfferedMore(PlayGame game)
    {
        var room = Room(game);
        var me = Guest(room, 0);
        room.Enter(me, false);
        // Only losses are counted, so a fight that blue wins is followed by another until three
        // have been lost.
        for (var lost = 0; lost < 3;)
        {
            // After the smallest bet ten chips remain, too few for another one.
            me.Chip = room.SmallestBet + 10;
            room.Sit(me);
            WaitForPair(room);
            room.Clock.Advance(3);
            _seen.Clear();
            room.Bet(me, 0, room.SmallestBet, 1);
            while (room.Arenas[0].Winner == null)
                room.Clock.Advance(0.5);
            var hasLost = room.Arenas[0].Winner != Side.BLUE;
            bool IsAsked() => _seen.Exists(seen => seen.Message == "SC_DIALOG_CODE" && seen.Values.Long("code") == 2);
            // The offer has to wait until the result has been seen; it comes within the next 8 s,
            // and only after a loss.
            Assert.False(IsAsked());
            room.Clock.Advance(8);
            Assert.Equal(hasLost, IsAsked());
            lost += hasLost ? 1 : 0;
        }
    }

    [Fact]
    public void AGiftDoesNotFollowWhoHasLeft()
    {
        var room = Room(PlayGame.CHICKEN);
        var (me, other) = (Guest(room, 10_000_000), new Player { UserID = 8, Chip = 5 });
        room.Enter(me, false);
        room.Enter(other, false);
        // The other player has no seat. Asking for his info first is what lets the gift to place
        // 10 reach him.
        room.TellInfo(me, 8);
        room.Give(me, 0, 10, 0);
        // The whole price goes to the receiver, and the house keeps nothing of it.
        var given = 5 + room.GiftPrice(0);
        Assert.Equal(given, other.Chip);
        room.Leave(other);
        room.Give(me, 0, 10, 0);
        // The second gift is not charged either: the two balances still add up to the 10,000,005
        // chips they began with.
        Assert.Equal((given, 10_000_005 - given), (other.Chip, me.Chip));
    }

    [Fact]
    public void ANewcomerHearsOfAllBetsWhoeverLaidThem()
    {
        var room = Room(PlayGame.CHICKEN);
        var others = Enumerable.Range(0, 6).Select(i => new Player { UserID = 20 + i, Chip = 10_000_000 }).ToList();
        WaitForPair(room);
        room.Clock.Advance(3);
        foreach (var other in others)
        {
            room.Enter(other, false);
            room.Sit(other);
            // Even ids take side 1 and odd ones side 2, so three players stand behind each.
            room.Bet(other, 0, 100_000, 1 + other.UserID % 2);
        }
        var me = Guest(room);
        room.Enter(me, false);
        room.Sit(me);
        room.Bet(me, 0, 50_000, 1);
        room.Leave(me);
        // This is 43 s into the fight, in the first round, so the bets are still running when he
        // comes back.
        room.Clock.Advance(40);
        _seen.Clear();
        room.Enter(me, false);

        var arena = room.Arenas[0];
        var first = _seen.Where(seen => seen.Values.GetValueOrDefault("arena") is 0L).ToList();
        // After the ring's index his stakes follow, and the one on side 1 comes last.
        Assert.Equal([0L, 0L, 50_000L], first.Single(seen => seen.Message.Contains("CURRENT_BET")).Values.Values.Skip(1));
        foreach (var side in Enum.GetValues<Side>())
        {
            var told = first.Where(seen => seen.Message == "SC_PLAYER_BET_CHICKEN" && seen.Values.Long("side") == (int)side).ToList();
            // His own stakes are told in the message above, so the single bets must add up to
            // everybody else's and not include his.
            Assert.Equal(arena.Stake(null, side) - arena.Stake(me, side), told.Sum(bet => bet.Values.Long("chips")));
            // Each bettor has to be introduced by a HILIGHT message before the first of his bets.
            Assert.All(told, bet => Assert.Contains(first.TakeWhile(seen => seen != bet), seen => seen.Message.Contains("HILIGHT") && seen.Values.Long("UserID") == bet.Values.Long("user_id")));
        }
    }

    [Fact]
    public void AStepThatFailsGivesTheStakesBack()
    {
        var log = new List<string>();
        var room = Room(PlayGame.CHICKEN);
        room.Log = log.Add;
        var me = Guest(room, 1_000_000);
        room.Enter(me, false);
        room.Sit(me);
        WaitForPair(room);
        room.Clock.Advance(3);
        room.Bet(me, 0, 100_000, 1);
        Assert.Equal(100_000, me.ChipInGame);
        // The failing step goes into the room's own clock, so it is met like any step of a fight.
        room.Clock.After(1, () => throw new InvalidOperationException("a blow from nowhere"));
        room.Clock.Advance(1);
        // The stake is back in full and the failure was logged once.
        Assert.Equal((1_000_000, 0, 1), (me.Chip, me.ChipInGame, log.Count));
        // Bets open 2 s after a new pair comes in, so 3 s are enough to see that the ring has
        // started over.
        room.Clock.Advance(3);
        Assert.True(room.Arenas[0].IsOpen);
    }

    [Fact]
    public void EverybodyIsPaidThoughTheFirstCannotBeTold()
    {
        var room = Room(PlayGame.CHICKEN);
        room.Log = _ => { };
        var guests = Enumerable.Range(0, 2).Select(i => new Player { UserID = 20 + i, Chip = 1_000_000 }).ToList();
        WaitForPair(room);
        room.Clock.Advance(3);
        foreach (var guest in guests)
        {
            room.Enter(guest, false);
            room.Sit(guest);
            // Both guests lay the same bets on all three sides, so whatever the outcome they must
            // end with equal balances.
            foreach (var side in Enum.GetValues<Side>())
                room.Bet(guest, 0, 50_000, (int)side);
        }
        room.Leave(guests[0]);
        // From here on each message to the first guest fails, though he has already left; the
        // second must not go without his money for that.
        guests[0].Link = (_, _) => throw new InvalidOperationException();
        room.Clock.Advance(105);
        Assert.All(guests, guest => Assert.Equal(0, guest.ChipInGame));
        Assert.Equal(guests[0].Chip, guests[1].Chip);
    }

    /// <summary>The answer that failed first would fail in the recovery, too.</summary>
    [Fact]
    public void NoAnswerThatFailsStopsARoom()
    {
        var room = Room(PlayGame.CHICKEN);
        room.Log = _ => { };
        var me = Guest(room, 1_000_000);
        room.Enter(me, false);
        room.Sit(me);
        WaitForPair(room);
        room.Clock.Advance(3);
        room.Bet(me, 0, 100_000, 1);
        var line = me.Link!;
        // Only messages about the balance fail, the kind that is also sent when stakes are given
        // back, so the recovery meets the same failure again.
        me.Link = (message, values) =>
        {
            if (message.Contains("UPDATE_CHIP"))
                throw new InvalidOperationException("a balance that doesn't fit");
            line(message, values);
        };
        room.Clock.Run(() => room.Bet(me, 0, 100_000, 1));
        // Both bets of 100,000 have come back, the earlier one and the one whose answer failed.
        Assert.Equal((1_000_000, 0), (me.Chip, me.ChipInGame));
        // the other rings have no pair yet
        room.Clock.Advance(10);
        Assert.Equal([true, false, false], room.Arenas.Select(arena => arena.IsOpen));
        // Longer than a whole fight, so each ring must have found its next pair and gone on.
        room.Clock.Advance(110);
        Assert.All(room.Arenas, arena => Assert.True(arena.Round > 0 || arena.IsOpen));
    }
}
