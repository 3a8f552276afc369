/*
 * Puts the same questions to tables of several games: gifts, tips and emotes between people, the
 * coming, going and chatter of computer players, and the search for a seat. Most tests build a
 * room with Table, seat people through the helpers of TableRounds, move the room's clock and then
 * read the recorded messages in _seen. Hurry pushes a round towards its end where a test has to
 * wait for one. The last two tests build a whole World instead and look at the rooms that it hands
 * out.
 */
using Velmora.LocalServer;

namespace Velmora.Tests.LocalServer;

/// <summary>What people at one table are to each other, whatever is played there.</summary>
public class CompanyRounds : TableRounds<TableRoom>
{
    public static TheoryData<PlayGame> Games => [PlayGame.NINEK, PlayGame.KANG, PlayGame.POKDENG, PlayGame.HILO];

    /// <summary>
    /// The fixed seed makes a failing run repeat itself. A dice table that keeps a king puts him on
    /// seat 0, where tests here seat their first player, so KeepsKing is off. Any game without a
    /// case of its own gets the Hilo board.
    /// </summary>
    static TableRoom Table(PlayGame game)
    {
        var (table, random) = (_contents.Table(game, 1), new Random(7));
        return game switch
        {
            PlayGame.NINEK => new NineK(101, table, _contents, random),
            PlayGame.KANG => new Kang(101, table, _contents, random),
            PlayGame.POKDENG => new Pokdeng(101, table, _contents, random) { KeepsKing = false },
            _ => new DiceRoom(101, table, _contents, random, DiceRules.Hilo) { KeepsKing = false },
        };
    }

    /// <summary>One bet, or whatever else brings the end nearer.</summary>
    static void Hurry(TableRoom room, Player player)
    {
        // Until runs its condition over and over, and this with it. At the dice one bet is enough,
        // so nothing more is sent while chips are in the game; otherwise each call could take
        // another stake from the stack that a test is about to compare.
        if (room.Table.Game != PlayGame.HILO || player.ChipInGame == 0)
            room.Play(player, "CS_PLAYER_PLAY", new Fields(("cmd", room.Table.Game == PlayGame.NINEK ? (long)NineKCommand.CALL : 0), ("chip", room.Table.Cost)));
        // Sent whatever the game is; the command with an empty card list is meant for Kang.
        room.Play(player, "CS_PLAYER_PLAY_CARDS", new Fields(("cmd", (long)KangCommand.KANG), ("cards_index", new List<object>())));
    }

    /// <summary>
    /// Matched by the beginning of the name, since games end with messages of their own, such as
    /// SC_GAME_END_HILO.
    /// </summary>
    IEnumerable<(double At, string Message, Fields Values, string Frame)> Ends => _seen.Where(static seen => seen.Message.StartsWith("SC_GAME_END"));

    /// <summary>
    /// During a game a gift is paid from the balance and lands in the balance; after it, stack pays
    /// stack. My balance is exactly one price, so the first gift succeeds and the second is
    /// refused.
    /// </summary>
    [Theory, MemberData(nameof(Games))]
    public void AGiftInARunningGameLeavesTheStacksAlone(PlayGame game)
    {
        var room = Table(game);
        var price = room.GiftPrice(3);
        var me = Sit(room, 0, room.Table.Maximum, balance: price);
        var friend = Sit(room, 2, room.Table.Maximum);
        Until(room, () => room.GameRunning);
        var heard = new List<string>();
        // Replaced only once the game runs, so that heard holds what the gift itself causes.
        friend.Link = (message, _) => heard.Add(message);
        Give();
        Assert.Equal(["SC_PLAYER_CHIP", "SC_USER_UPDATE_CHIP"], heard);
        Assert.Equal((0, price, room.Table.Maximum), (me.Chip, friend.Chip, friend.ChipAtTable + friend.ChipInGame));
        Assert.Empty(Seen("SC_ANNOUNCE"));
        Give();
        Assert.Equal((price, room.Table.Maximum), (friend.Chip, friend.ChipAtTable + friend.ChipInGame));
        Assert.Single(Seen("SC_ANNOUNCE"));

        // The condition also acts: both players are hurried before it looks whether the game has
        // ended.
        Until(room, () =>
        {
            Hurry(room, me);
            Hurry(room, friend);
            return !room.GameRunning;
        });
        var stacks = (me.ChipAtTable, friend.ChipAtTable);
        Give();
        Assert.Equal((stacks.Item1 - price, stacks.Item2 + price), (me.ChipAtTable, friend.ChipAtTable));
        Assert.Equal(room.SeatOf(friend)!.Shown, Seen("SC_PLAYER_UPDATE_CHIP").Last().Values["chip"]);
        // One chip short of the price: the gift is refused with a second announcement, and the
        // stack stays as it was.
        room.SeatOf(me)!.Chip = price - 1;
        Give();
        Assert.Equal((price - 1, 2), (me.ChipAtTable, Seen("SC_ANNOUNCE").Count()));

        // nor does the dealer get the last ante
        foreach (var (stack, left) in new[] { (room.Table.Cost, room.Table.Cost), (room.Table.Cost + 1, 1) })
        {
            // A tip costs one table cost and must leave something. A stack of just the cost keeps
            // it all; with one chip more the tip is taken and 1 remains.
            room.SeatOf(me)!.Chip = stack;
            room.Tip(me);
            Assert.Equal(left, me.ChipAtTable);
        }

        void Give() => room.Give(me, 3, room.SeatOf(friend)!.Number);
    }

    /// <summary>
    /// When the hands are shown, seat.Chip already holds the result but the clients have not been
    /// told. A gift at that moment sends a new chip count, which must be the last one told less the
    /// price, or it would give the result away.
    /// </summary>
    [Theory, MemberData(nameof(Games))]
    public void AGiftWhileHandsAreShownTellsNoResult(PlayGame game)
    {
        var room = Table(game);
        var me = Sit(room, 0, room.Table.Maximum);
        for (var bots = 0; bots < 4; bots++)
            room.SeatBot();
        var results = new HashSet<int>();
        for (var games = 1; games <= 25 && room.SeatOf(me) is { } seat; games++)
        {
            Until(room, () =>
            {
                Hurry(room, me);
                return Ends.Count() == games;
            });
            // Taken before the gift. What seat.Chip differs from it afterwards is the result still
            // untold, and its sign goes into results.
            var known = Told(seat) - room.GiftPrice(0);
            room.Give(me, 0, room.Seats.Keys.First(other => other != seat.Number));
            Assert.Equal(known, Told(seat));
            results.Add(Math.Sign(seat.Chip - known));
            Until(room, () => room.SeatOf(me) == null || Told(seat) == seat.Chip);
        }
        Assert.Contains(1, results);
        // Losses at the end are expected in Kang and Pokdeng alone; in the other two the stake has
        // left the stack before.
        Assert.Equal(game is PlayGame.KANG or PlayGame.POKDENG, results.Contains(-1));

        // Before the first message LastOrDefault gives an empty tuple whose Values is null, and
        // the answer is the Maximum with which the player sat down.
        long Told(Seat seat) => Seen("SC_PLAYER_UPDATE_CHIP").LastOrDefault(told => seat.Number.Equals(told.Values["seat"])).Values?["chip"] as long? ?? room.Table.Maximum;
    }

    [Fact]
    public void WhoComesLaterSeesWhatHasHitWhom()
    {
        var room = Table(PlayGame.KANG);
        var me = Sit(room, 0, room.Table.Maximum);
        Sit(room, 2, room.Table.Maximum);
        room.Tip(me);
        room.Emote(me, 7, 2);
        var marks = new List<object?>();
        var guest = new Player { UserID = 99 };
        // Set before Enter, because the list of players comes during that call. The marks are
        // expected in the order of the seats: the dealer's answer to my tip, then the emote 7 on
        // seat 2.
        guest.Link = (message, values) =>
        {
            if (message == "SC_USER_ENTER_ROOM")
                marks.AddRange(((IEnumerable<Fields>)values["players"]!).Select(static player => player["LastEffect"]));
        };
        room.Enter(guest, autoSit: false);
        Assert.Equal([Client.TableView.DealerEmotionMapper((int)Seen("SC_DEALER_RETURN").Single().Values["emo"]!), 7], marks);
    }

    [Theory, MemberData(nameof(Games))]
    public void ComputerPlayersStayWhileHandsAreShown(PlayGame game)
    {
        var room = Table(game);
        Enter(room, 0);
        for (var bots = 0; bots < 5; bots++)
            room.SeatBot();
        room.Liven();
        room.Clock.Advance(10_000);
        var last = "";
        var stood = 0;
        // Grouped by time, because a player who stands up and the game that starts can share one
        // moment. If the moment before ended with a game's end, this one may not end with somebody
        // standing up: a start has to follow.
        foreach (var moment in _seen.Where(static seen => seen.Message is "SC_GAME_START" or "SC_PLAYER_STAND" || seen.Message.StartsWith("SC_GAME_END")).GroupBy(static seen => seen.At))
        {
            // who goes does so when the next game begins
            stood += moment.Count(static seen => seen.Message == "SC_PLAYER_STAND");
            Assert.False(last.StartsWith("SC_GAME_END") && moment.Last().Message == "SC_PLAYER_STAND");
            last = moment.Last().Message;
        }
        // Without departures the check above would prove nothing.
        Assert.True(stood > 5);

        // nobody has come for nothing; at the dice who sits down in time plays at once
        var played = new HashSet<object?>();
        // Seats are added when their status changes or when somebody sits down already playing,
        // and removed when he stands. Remove returns false for a seat that was not added, so
        // leaving without a game fails.
        foreach (var (_, message, values, _) in _seen)
            if (message == "SC_PLAYER_UPDATE_STATUS" || message == "SC_PLAYER_SIT" && values["Status"] is (int)SeatStatus.PLAY)
                played.Add(values["seat"]);
            else if (message == "SC_PLAYER_STAND")
                Assert.True(played.Remove(values["seat"]));
    }

    /// <summary>Tournaments keep their records in a way of their own.</summary>
    [Theory, MemberData(nameof(Games)), InlineData(PlayGame.NINEK, true)]
    public void ComputerPlayersSayWhatFitsTheirGame(PlayGame game, bool isRace = false)
    {
        var room = isRace ? new RaceTable(101, _contents, new Random(7), new Race()) { Faults = new() } : Table(game);
        var talk = game == PlayGame.HILO ? _contents.DiceTalk : _contents.Talk;
        // by their seats, what those had won before who play or have played
        var wins = new Dictionary<int, int>();
        var isOver = false;
        var said = new HashSet<Moment>();
        // Added to the recording link, not put in its place, and before the bots are seated, so
        // that their arrival is heard. A new sitter loses the entry of whoever had the seat
        // before.
        Enter(room, 0).Link += (message, values) =>
        {
            if (message == "SC_PLAYER_SIT")
                wins.Remove((int)values["seat"]!);
            else if (message == "SC_PLAYER_UPDATE_STATUS" && values["status"] is (int)SeatStatus.PLAY)
                (wins[(int)values["seat"]!], isOver) = (room.Seats[(int)values["seat"]!].Player.GameWin, false);
            else if (message.StartsWith("SC_GAME_END"))
                isOver = true;
            else if (message == "SC_CHAT" && Meant((string)values["message"]!) is { } moment)
            {
                var seat = room.Seats.Values.First(seat => seat.Player.UserID.Equals(values["user_id"]));
                // No entry means he has just come; a fold counts as lost even while others play
                // on. Otherwise the running game decides, and after it the wins: 3 noted at the
                // start and 4 now is Won, still 3 is Lost.
                Assert.Equal(!wins.TryGetValue(seat.Number, out var before) ? Moment.Came : seat.Status == SeatStatus.FOLD ? Moment.Lost
                    : !isOver ? Moment.Plays : seat.Player.GameWin > before ? Moment.Won : Moment.Lost, moment);
                said.Add(moment);
            }
        };
        for (var bots = 0; bots < 5; bots++)
            room.SeatBot();
        room.Liven();
        room.Clock.Advance(20_000);
        // Came, Plays, Won and Lost must each have been said at least once.
        Assert.Equal(4, said.Count);

        // a sticker with winged chips or a pile of them says as much; most fit more than one moment
        Moment? Meant(string text) => text switch
        {
            "s003" => Moment.Lost,
            "s010" => Moment.Won,
            _ => text[0] is 's' or 'e' ? null : talk.Single(lines => lines.Value.Contains(text)).Key,
        };
    }

    /// <summary>Who has the list of the server before still before him gets to no other table than he reads.</summary>
    [Fact]
    public void ANewServerHasOtherNumbersForItsTables()
    {
        // Both worlds share this state, which is the only thing that can tell the second what
        // numbers the first gave out.
        var state = new State();
        Assert.Empty(Numbers().Intersect(Numbers()));

        int[] Numbers() => [.. new World(new Settings(), _contents, state, _ => { }).Rooms.Of(_contents.Table(PlayGame.KANG, 0)).Select(static room => room.Id)];
    }

    /// <summary>
    /// For each of six stakes, two players join and sit, bots fill the room, and two friends follow
    /// into the full house. They must get seats once places come free.
    /// </summary>
    [Fact]
    public void WhoeverChoosesAStakeOrFollowsAFriendFindsASeat()
    {
        var world = new World(new Settings(), _contents, new State(), _ => { }, random: new Random(3));
        var id = 100;
        for (var stake = 0; stake < 6; stake++)
        {
            var (first, second) = (Come(), Come());
            foreach (var player in new[] { first, second })
                world.Answer(player, "CS_USER_QUICK_JOIN_GAME", new Fields(("cost_index", (long)stake), ("basic_mode", 0L), ("AutoSit", false), ("game", 0L)));
            Sits(first);
            Sits(second);

            var room = (TableRoom)first.Room!;
            while (room.Taken < room.Places.Count())
                room.SeatBot();
            Player[] friends = [Come(), Come()];
            foreach (var friend in friends)
            {
                friend.Social.Friends.Add(first.UserID);
                world.Answer(friend, "CS_FRIEND_FOLLOW", new Fields(("user_id", (long)first.UserID)));
            }
            // after the running game
            for (var seconds = 0; seconds < 300 && room.Free < 0; seconds++)
                room.Clock.Advance(1);
            Array.ForEach(friends, Sits);

            // The change of room has to count the stack on the table, for the balance alone would
            // pay for nothing.
            first.Chip = 0;   // all that he has lies on the table
            world.Answer(first, "CS_USER_CHANGE_ROOM", []);
            Assert.NotSame(room, first.Room);
        }

        Player Come()
        {
            // A follow request names its target by user_id only, so each player gets a number of
            // his own and is entered in the world's state.
            var player = new Player { UserID = id++, Level = 8, Chip = 1_000_000_000, Link = static (_, _) => { } };
            world.State.Players.Add(player);
            return player;
        }

        static void Sits(Player player) => Assert.True(((TableRoom)player.Room!).Sit(player, -1, 0, false));
    }
}
