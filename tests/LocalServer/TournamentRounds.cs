/*
 * Plays the ladder matches and the timed race through the messages a client would send, then
 * checks the answers, the balances and the saved state. Ask packs a request and reads it back
 * before the world answers it; what the world tells the player comes back through his Link into
 * _seen. Pass moves the wall clock and the world together, and Restart swaps both _world and _me
 * for what was saved. Ladder tests build on FindMatch and PlayMatch. Race tests that use a world
 * call Tournaments.Begin, then EnterRace, and sit down before WinPoints.
 */
using Velmora.LocalServer;
using SignIn_ = Velmora.LocalServer.SignIn;

namespace Velmora.Tests.LocalServer;

/// <summary>Both tournaments as a client sees them, without a connection. The test moves the clock.</summary>
public class TournamentRounds
{
    /// <summary>
    /// Stands still until a test adds to Now. Pass also advances the world, while a bare addition
    /// is a jump that the world learns of later.
    /// </summary>
    readonly Wall _wall = new();
    /// <summary>
    /// In the order of sending, since the last SignIn or Clear. A test that counts messages has to
    /// clear it first, or it counts earlier ones too.
    /// </summary>
    readonly List<(string Name, Fields Values)> _seen = [];
    World _world;
    /// <summary>
    /// Restart puts another object here, so a Player kept in a local from before it is stale.
    /// </summary>
    Player _me;

    public TournamentRounds()
    {
        // The expected balances below start from these 5,000,000 chips: 4,999,700 after a ladder
        // fee of 300, 4,950,000 after a buy-in of 50,000.
        _me = new Player { UserID = 7, LoginType = "g2", FirstName = "ภูผา", Chip = 5_000_000, Gold = 20 };
        _world = Open(new State { Players = [_me] });
        SignIn();
    }

    /// <summary>
    /// A reported fault fails the test at once, and the fixed seed makes runs repeatable. Restart
    /// comes through here too, so the new world has weak opponents again, whatever a test had
    /// switched off.
    /// </summary>
    World Open(State state) => new(new Settings(), Contents.Load(), state, static fault => Assert.Fail(fault), _wall, new Random(3)) { Faults = { WeakOpponents = true } };

    /// <summary>
    /// The alias SignIn_ is needed because this method's name hides the class inside this type.
    /// </summary>
    void SignIn(bool reconnect = false)
    {
        // Values go through the packed form, without its first four bytes, so that tests compare
        // what a client could read. The Link must be set before Welcome, or the welcome is lost.
        _me.Link = (name, values) => _seen.Add((name, Packer.Unpack(Messages.Named(name), Packer.Pack(Messages.Named(name), values).AsSpan(4))));
        _seen.Clear();
        SignIn_.Welcome(_world, _me, reconnect);
    }

    /// <summary>What would be on the disk, read by another server. The player signs in there.</summary>
    void Restart()
    {
        // The state makes the whole way through bytes and a folder, so what isn't saved is gone,
        // as after a real stop.
        var folder = Directory.CreateTempSubdirectory("velmora-state").FullName;
        State.Save(folder, _world.State.ToBytes());
        _world = Open(State.Load(folder, static fault => Assert.Fail(fault)));
        Directory.Delete(folder, true);
        // Single holds as long as no test adds a second player to the state before it restarts.
        _me = _world.State.Players.Single();
        // Begin comes before the sign-in, which empties _seen, so what is left there was told by
        // the welcome.
        Tournaments.Begin(_world);
        SignIn();
    }

    /// <summary>
    /// The answer is in _seen when this returns, so tests that wait for nothing else need no Pass.
    /// </summary>
    void Ask(string message, params ReadOnlySpan<(string, object?)> values)
    {
        var named = Messages.Named(message);
        _world.Answer(_me, message, Packer.Unpack(named, Packer.Pack(named, new Fields(values)).AsSpan(4)));
    }

    /// <summary>
    /// Goes in steps of one second, the wall first, so that the world reads the new time while it
    /// advances. A fraction counts as a whole step: 1.5 makes two.
    /// </summary>
    void Pass(double seconds)
    {
        for (; seconds > 0; seconds--)
        {
            _wall.Now += TimeSpan.FromSeconds(1);
            _world.Advance(TimeSpan.FromSeconds(1));
        }
    }

    /// <summary>
    /// Throws if no such message came, which fails the test by itself.
    /// </summary>
    Fields Last(string name) => _seen.Last(seen => seen.Name == name).Values;
    /// <summary>
    /// Keeps the order of sending and repeats, so one string checks which messages came, how often
    /// and in what order. An empty string means none came.
    /// </summary>
    string Names(params string[] names) => string.Join(' ', _seen.Select(static seen => seen.Name).Where(names.Contains));
    static List<Fields> List(Fields values, string name) => [.. ((List<object>)values[name]!).Cast<Fields>()];

    /// <summary>Raises with everything whenever it is the player's turn, until the lobby opens again.</summary>
    void PlayMatch(Func<bool>? until = null)
    {
        // Gives up after 600 seconds without an assertion; a match that never ends shows in what
        // the caller checks next.
        for (var i = 0; i < 600 && _me.Room is LadderTable room && until?.Invoke() != true; i++)
        {
            if (room.Turn?.Player == _me)
                Ask("CS_PLAYER_PLAY", ("cmd", 3), ("chip", 1_000_000L));
            Pass(1);
        }
    }

    /// <summary>
    /// Eight seconds are enough for the search to end at a table. The fee must be at hand, unless a
    /// run on this ladder is still open.
    /// </summary>
    void FindMatch(int ladder)
    {
        Ask("CS_USER_TOUR_REGISTER", ("tour_id", ladder));
        Pass(8);
        Assert.IsType<LadderTable>(_me.Room);
    }

    [Fact]
    public void A_ladder_is_climbed_to_the_cup()
    {
        // Taken once, before the loop: the balance stays at 300 below it through all three
        // matches, so the fee is paid for the run and not for a match.
        var chips = _me.Chip;
        for (var win = 1; win <= 3; win++)
        {
            _seen.Clear();
            FindMatch(1);
            Assert.Equal(chips - 300, _me.Chip);
            // SC_TOUR_ADD belongs to the first match alone, as the later ones continue the same
            // run.
            Assert.Equal((win == 1 ? "SC_TOUR_ADD " : "") + "SC_USER_ENTER_ROOM SC_TOUR_INFO_DATA SC_PLAYER_SIT", Names("SC_TOUR_ADD", "SC_USER_ENTER_ROOM", "SC_TOUR_INFO_DATA", "SC_PLAYER_SIT"));
            PlayMatch();
            // End stays 0 even after the third win, as the run lasts until its rewards are taken.
            Assert.Equal((win, 0), (Last("SC_TOUR_UPDATE").Int("Win"), Last("SC_TOUR_UPDATE").Int("End")));
            Assert.Equal("SC_TOUR_UPDATE SC_USER_ENTER_LOBBY", Names("SC_TOUR_UPDATE", "SC_USER_ENTER_LOBBY"));
        }
        // The chips of the matches are not the player's own: they reach neither his balance nor
        // his highest win.
        Assert.Equal((chips - 300, 0, 0), (_me.Chip, _me.ChipAtTable, _me.HighWinChip));
        Ask("CS_USER_TOUR_REGISTER", ("tour_id", 1));   // there is nothing above
        Pass(8);
        Assert.Null(_me.Room);

        _seen.Clear();
        Ask("CS_USER_TOUR_GET_REWARD", ("tour_id", 1));
        var bags = List(Last("SC_TOUR_REWARD"), "eggs").ConvertAll(static bag => bag.Int("ItemID"));
        // Three wins bring three bags.
        Assert.Equal([9003, 9012, 9022], bags);
        Ask("CS_USER_TOUR_OPEN_EGG", ("item_id", 9003), ("slot", 4), ("tour_index", 1));
        Assert.Equal((4, 1), (Last("SC_TOUR_OPEN_EGG").Int("slot"), Last("SC_TOUR_OPEN_EGG").Int("type")));
        // This bag holds chips, and they are added to the balance as soon as it is opened.
        Assert.Equal(chips - 300 + Last("SC_TOUR_OPEN_EGG").Long("quantity"), _me.Chip);
        Ask("CS_USER_TOUR_OPEN_EGG", ("item_id", 9003), ("slot", 4), ("tour_index", 1));   // it is open already

        Ask("CS_USER_TOUR_GET_REWARD", ("tour_id", 1));   // as after a lost line
        // Asking again gives the same three bags, with Type 1 for the one that is open, so he can
        // go on where he stopped.
        Assert.Equal([1, 0, 0], List(Last("SC_TOUR_REWARD"), "eggs").Select(static bag => bag.Int("Type")));
        Ask("CS_USER_TOUR_OPEN_EGG", ("item_id", 9012), ("slot", 0), ("tour_index", 1));
        Ask("CS_USER_TOUR_OPEN_EGG", ("item_id", 9022), ("slot", 2), ("tour_index", 1));
        // Four openings were asked for since _seen was cleared, but three are told, as the
        // repeated one has no answer. The trophy and the end of the run follow the last bag.
        Assert.Equal("SC_TOUR_OPEN_EGG SC_TOUR_OPEN_EGG SC_TOUR_OPEN_EGG SC_TOUR_TROPHY SC_TOUR_REMOVE", Names("SC_TOUR_OPEN_EGG", "SC_TOUR_TROPHY", "SC_TOUR_REMOVE"));
        Assert.Equal((1, 0), (_me.Merits.SilverCups, _me.Runs.Count));
    }

    /// <summary>
    /// The empty way stands for losing at the table.
    /// </summary>
    [Theory]
    [InlineData("CS_PLAYER_STAND")]
    [InlineData("CS_USER_LEAVE_ROOM")]
    [InlineData("")]
    public void Who_gives_up_or_loses_keeps_what_he_has_won(string way)
    {
        FindMatch(1);
        PlayMatch();
        FindMatch(1);
        _seen.Clear();
        if (way != "")
            Ask(way);
        else
        {
            // Both switches are needed to lose: the opponents stop being weak, and the player's
            // all-ins are made to fail.
            _world.Faults.WeakOpponents = false;
            _me.LosesAlways = true;
            PlayMatch();
        }
        Assert.Equal("SC_TOUR_UPDATE SC_USER_ENTER_LOBBY", Names("SC_TOUR_UPDATE", "SC_USER_ENTER_LOBBY"));
        // The first win still counts, but End is 1, so the run can't go on.
        Assert.Equal((1, 1), (Last("SC_TOUR_UPDATE").Int("Win"), Last("SC_TOUR_UPDATE").Int("End")));
        Ask("CS_USER_TOUR_GET_REWARD", ("tour_id", 1));
        // One win is worth two bags.
        Assert.Equal(2, List(Last("SC_TOUR_REWARD"), "eggs").Count);
    }

    /// <summary>His last chips are still being shown to him.</summary>
    [Theory]
    [InlineData("CS_PLAYER_STAND")]
    [InlineData("CS_USER_LEAVE_ROOM")]
    public void Who_leaves_with_all_the_chips_has_won(string way)
    {
        FindMatch(1);
        var table = (LadderTable)_me.Room!;
        // Stops between hands when the computer players have nothing and the player has chips:
        // IsBot must equal "no chips" at each taken seat. One second later the table might already
        // have closed by itself.
        PlayMatch(until: () => !table.GameRunning && table.Seated.All(seat => seat.IsBot == (seat.Chip == 0)));
        Ask(way);
        Assert.Equal((1, 0), (Last("SC_TOUR_UPDATE").Int("Win"), Last("SC_TOUR_UPDATE").Int("End")));
    }

    [Fact]
    public void A_match_waits_for_who_has_lost_his_line_and_one_cut_off_by_a_restart_is_free()
    {
        // Forty seconds without a line neither end the match nor move him to the lobby: the
        // sign-in leads straight back to the table.
        FindMatch(1);
        _me.Link = null;
        Pass(40);
        SignIn();
        Assert.IsType<LadderTable>(_me.Room);
        Assert.Equal("SC_USER_ENTER_ROOM SC_TOUR_INFO_DATA", Names("SC_USER_ENTER_LOBBY", "SC_USER_ENTER_ROOM", "SC_TOUR_INFO_DATA"));

        Restart();
        // The pattern "is var runs" matches whatever it gets, so -1 is never used; it is there to
        // name the message for the third value. The restart leaves the run open with no win and no
        // loss, and the fee stays paid.
        Assert.Equal((4_999_700, 0, 0), (_me.Chip, Last("SC_TOUR_DATA") is var runs ? List(runs, "TournamentDataList").Single().Int("Win") : -1, List(runs, "TournamentDataList").Single().Int("End")));
        FindMatch(1);
        PlayMatch();
        // The new match cost nothing: 5,000,000 - 300 is still the balance.
        Assert.Equal((4_999_700, 1), (_me.Chip, Last("SC_TOUR_UPDATE").Int("Win")));
    }

    [Fact]
    public void The_fee_comes_back_as_long_as_no_match_was_found()
    {
        // The second ladder is paid with this item instead of chips: 2, then 1 after registering,
        // and 2 again after withdrawing.
        _me.Items.Add(new Item { ItemID = 402, Quantity = 2 });
        Ask("CS_USER_TOUR_REGISTER", ("tour_id", 2));
        Assert.Equal(1, _me.Items.Single().Quantity);
        Ask("CS_USER_TOUR_UNREGISTER", ("tour_id", 2));
        Assert.Equal((2, 0), (_me.Items.Single().Quantity, _me.Runs.Count));

        Ask("CS_USER_TOUR_REGISTER", ("tour_id", 1));
        Assert.Equal(4_999_700, _me.Chip);
        // No time passes between registering and the restart, so no match can have been found, and
        // the 300 chips come back.
        Restart();
        Assert.Equal((5_000_000, 0), (_me.Chip, _me.Runs.Count));
    }

    /// <summary>
    /// One chip too few is refused even with a ticket at hand, and 5,000,000 chips don't replace a
    /// ticket. Each ladder takes its own kind of fee.
    /// </summary>
    [Theory]
    [InlineData(1, 299, 1, "SC_DIALOG_CODE")]
    [InlineData(1, 300, 0, "SC_TOUR_REGISTER")]
    [InlineData(2, 5_000_000, 0, "SC_DIALOG")]
    [InlineData(2, 0, 1, "SC_TOUR_REGISTER")]
    public void No_run_begins_without_its_fee(int ladder, long chips, int tickets, string answer)
    {
        _me.Chip = chips;
        if (tickets > 0)
            _me.Items.Add(new Item { ItemID = 402, Quantity = tickets });
        var pays = answer == "SC_TOUR_REGISTER";
        Ask("CS_USER_TOUR_REGISTER", ("tour_id", ladder));
        Assert.Equal(answer, Names("SC_DIALOG_CODE", "SC_DIALOG", "SC_TOUR_REGISTER"));
        Pass(8);
        Assert.Equal((pays, pays ? 1 : 0), (_me.Room is LadderTable, _me.Runs.Count));
        // The paying rows hold exactly the fee, 300 chips or one ticket, so both counts must end
        // at 0. In the refused rows nothing may change.
        Assert.Equal(pays ? (0, 0) : (chips, tickets), (_me.Chip, _me.Items.Sum(static item => item.Quantity)));
    }

    [Fact]
    public void Who_takes_his_reward_looks_for_no_further_match()
    {
        FindMatch(1);
        PlayMatch();
        // He is searching again within the same run when he asks for the reward. The search has to
        // be called off first, or a match would start in a run that is being paid out.
        Ask("CS_USER_TOUR_REGISTER", ("tour_id", 1));
        _seen.Clear();
        Ask("CS_USER_TOUR_GET_REWARD", ("tour_id", 1));
        Pass(8);
        Assert.Equal(("SC_TOUR_UNREGISTER SC_TOUR_REWARD", null, 4_999_700), (Names("SC_TOUR_UNREGISTER", "SC_TOUR_REWARD", "SC_USER_ENTER_ROOM"), _me.Room, _me.Chip));
    }

    // ---- the race

    [Fact]
    public void AmongEqualPointsTheFirstIsAhead()
    {
        // Racers 3 and 1 both reach 50, but 3 had them at the first step and 1 only at the last
        // (20 + 30). Racer 1 stands first in the list, so sorting by points alone would put him
        // ahead.
        var race = new Race { Racers = [new() { UserID = 1 }, new() { UserID = 2 }, new() { UserID = 3 }, new() { UserID = 4 }] };
        foreach (var (racer, points) in new[] { (3, 50), (1, 20), (2, 60), (1, 30) })
            race.Score(race.Racers[racer - 1], points);
        Assert.Equal([2, 3, 1, 4], race.Ranking.Select(static racer => racer.UserID));
    }

    /// <summary>
    /// Leaving first lets it serve from the lobby as well as from a race table, where it means
    /// going out and coming back.
    /// </summary>
    void EnterRace()
    {
        Ask("CS_USER_LEAVE_ROOM");
        Ask("CS_ENTER_QUICK_TOURNAMENT_ROOM");
    }

    /// <summary>Goes all in until some points are won.</summary>
    void WinPoints()
    {
        // He must already be among the racers, so tests sit him down before.
        var before = _world.State.Race.Find(_me)!.Points;
        for (var i = 0; i < 300 && _world.State.Race.Find(_me)!.Points == before; i++)
        {
            if (_me.Room is RaceTable room && room.Turn?.Player == _me)
                Ask("CS_PLAYER_PLAY", ("cmd", 3), ("chip", 1_000_000L));
            Pass(1);
        }
        // The loop ends at a change of points or after 300 seconds; this makes sure that it was a
        // rise.
        Assert.True(_world.State.Race.Find(_me)!.Points > before);
    }

    [Fact]
    public void Who_wins_in_a_period_gets_a_prize()
    {
        Tournaments.Begin(_world);
        Assert.Equal("SC_TOURNAMENT_DATA SC_TOURNAMENT_RANK", Names("SC_TOURNAMENT_DATA", "SC_TOURNAMENT_RANK"));
        EnterRace();
        // Compares the end alone, as _seen still holds what the sign-in told.
        Assert.EndsWith("SC_USER_ENTER_ROOM SC_TOURNAMENT_IS_OPEN", Names("SC_USER_ENTER_LOBBY", "SC_USER_ENTER_ROOM", "SC_TOURNAMENT_IS_OPEN"));
        Ask("CS_PLAYER_SIT", ("seat", -1), ("buyin", 50_000L), ("auto_chipin", false));
        Assert.Equal((4_950_000, 50_000), (_me.Chip, _me.ChipAtTable));
        WinPoints();
        // ten for each ante, and their part for a part of one
        var table = (RaceTable)_me.Room!;
        // Multiplied before the division, so that parts of an ante count; the rest is dropped.
        // With a Cost of 200, a gain of 1,050 would make 52 points.
        Assert.Equal((table.SeatOf(_me)!.Chip - 50_000) * 10 / table.Table.Cost, _world.State.Race.Find(_me)!.Points);

        // What lies on the table can't be taken out, but is there again.
        var stack = _me.ChipAtTable;
        _seen.Clear();
        EnterRace();
        Assert.DoesNotContain("SC_PLAYER_STAND", _seen.TakeWhile(static seen => seen.Name != "SC_USER_ENTER_LOBBY").Select(static seen => seen.Name));
        // The balance is untouched by going out and in. The stack was read without ChipInGame, so
        // the sum may be larger than it.
        Assert.Equal((4_950_000, true), (_me.Chip, _me.ChipAtTable + _me.ChipInGame >= stack));

        Pass(5);
        // the prizes of places 1 to 3, 4 to 10 and 11 to 30
        Assert.Equal(80_000_000 + 7 * 2_000_000 + 20 * 500_000, Last("SC_TOURNAMENT_RANK").Long("total_reward"));
        var ranking = List(Last("SC_TOURNAMENT_RANK"), "rankList");
        // Ranks run 1, 2, 3 without gaps in the order of the list, and racers with equal points
        // don't share one.
        Assert.Equal(Enumerable.Range(1, ranking.Count), ranking.Select(static racer => racer.Int("rank")));
        Assert.Equal(ranking.OrderByDescending(static racer => racer.Long("point")).Select(static racer => racer.Long("point")), ranking.Select(static racer => racer.Long("point")));

        _seen.Clear();
        // A copy, as the player's own list is about to change.
        var gifts = _me.Social.Gifts.ToList();
        // Long enough to pass the end of the period.
        Pass(700);
        var result = Last("SC_TOURNAMENT_RESULT");
        Assert.Equal("SC_TOURNAMENT_RESULT SC_TOURNAMENT_IS_OPEN SC_USER_ENTER_LOBBY", Names("SC_TOURNAMENT_RESULT", "SC_TOURNAMENT_IS_OPEN", "SC_USER_ENTER_LOBBY"));
        Assert.Equal((7, 3), (((Fields)result["own"]!).Int("userID"), List(result, "top").Count));
        // The prize comes as one new gift at the end of the list, and isn't paid into the balance
        // yet.
        Assert.Equal((gifts.Count + 1, result.Long("prize")), (_me.Social.Gifts.Count, _me.Social.Gifts[^1].Chips));
        Assert.Contains(_me.Social.Mails, mail => mail.Source == "tournament" && mail.Chip == result.Long("prize") && mail.Text.Contains("กล่องของขวัญ"));
        // The stack ends with the period: neither the winnings nor the 50,000 brought along return
        // to the balance.
        Assert.Equal((4_950_000, 0), (_me.Chip, _me.ChipAtTable));

        _wall.Now += TimeSpan.FromDays(2);
        SignIn();   // neither the days nor the hostess's next gift take it away
        // A gift in both lists counts once in the union, so two equal indexes would mean that a
        // new gift took the number of an older one.
        Assert.Distinct(gifts.Union(_me.Social.Gifts).Select(static gift => gift.Index));
        // The prize reaches the balance here, when the gift is accepted.
        Ask("CS_FRIEND_RECIEVE_GIFT", ("index", _me.Social.Gifts.Find(static gift => gift.IsPrize)!.Index));
        Assert.Equal(4_950_000 + result.Long("prize"), _me.Chip);
        Ask("CS_REQUEST_TOURNAMENT_LAST_RANK", ("game", 0), ("room_index", 2));
        Assert.Contains(List(Last("SC_TOURNAMENT_LAST_RANK"), "lastRankList"), static racer => racer.Int("userID") == 7);
    }

    /// <summary>
    /// Either way the result must be kept for him: in the running world, or in the saved state.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_was_away_when_it_ended_is_told_how_once(bool restarted)
    {
        Tournaments.Begin(_world);
        EnterRace();
        Ask("CS_PLAYER_SIT", ("seat", -1), ("buyin", 50_000L), ("auto_chipin", false));
        WinPoints();
        _me.Link = null;
        Pass(700);
        if (restarted)
            Restart();
        else
            SignIn(reconnect: true);
        var result = Assert.Single(_seen, static seen => seen.Name == "SC_TOURNAMENT_RESULT").Values;
        Assert.Equal((7, 3, _me.Social.Gifts.Find(static gift => gift.IsPrize)!.Chips), (((Fields)result["own"]!).Int("userID"), List(result, "top").Count, result.Long("prize")));
        Assert.Equal((_world.State.Race.Start, _world.State.Race.End), (result.Long("startTime"), result.Long("endTime")));
        // Having been told once, he hears nothing at the next sign-in.
        SignIn(reconnect: true);
        Assert.Equal("", Names("SC_TOURNAMENT_RESULT"));
    }

    [Fact]
    public void Nobody_sits_twice_at_a_table_or_stays_at_one_that_was_left()
    {
        Tournaments.Begin(_world);
        for (var visit = 0; visit < 8; visit++)
        {
            EnterRace();
            Assert.Distinct(((RaceTable)_me.Room!).Seats.Values.Select(static seat => seat.Player.Name));
            // Time for hands to be played and for computer players to change seats before the next
            // visit.
            Pass(40);
        }
        Ask("CS_USER_LEAVE_ROOM");
        // The computer players are shared by the tables of this world, so one still tied to a left
        // table would be missing elsewhere.
        Assert.All(_world.Contents.People, static person => Assert.Null(person.Player.Room));
    }

    [Fact]
    public void Who_still_chooses_a_seat_finds_it_free()
    {
        Tournaments.Begin(_world);
        EnterRace();
        var table = (RaceTable)_me.Room!;
        // The player has entered but asked for no seat. With the rest taken, the next to come must
        // be sent to another table.
        while (table.Free > 0)
            table.SeatBot();
        var other = new Player { UserID = 8, Chip = 5_000_000 };
        _world.Answer(other, "CS_ENTER_QUICK_TOURNAMENT_ROOM", new Fields());
        Assert.NotSame(table, other.Room);
    }

    [Fact]
    public void Nobody_invites_to_a_table_that_cannot_be_joined()
    {
        Tournaments.Begin(_world);
        var other = new Player { UserID = 8, Chip = 5_000_000 };
        _world.State.Players.Add(other);
        _world.Answer(other, "CS_ENTER_QUICK_TOURNAMENT_ROOM", new Fields());
        var people = _world.Contents.People.Select(static person => person.Player).ToList();
        people.ForEach(person => _me.Social.Friends.Add(person.UserID));
        // Makes sure that some of the people sit at the other player's table, so that the loop
        // meets them.
        Assert.Contains(people, person => person.Room == other.Room);
        foreach (var person in people)
        {
            _seen.Clear();
            Lives.Invite(_world, person, _me);
            // Refusing to invite is allowed; an invitation that leads nowhere is not.
            if (Names("SC_FRIEND_INVITE_PLAY") == "")
                continue;
            Ask("CS_FRIEND_FOLLOW", ("user_id", person.UserID));
            Assert.Equal("SC_USER_ENTER_ROOM", Names("SC_USER_ENTER_ROOM"));
            Ask("CS_USER_LEAVE_ROOM");
        }
    }

    [Fact]
    public void A_small_stack_comes_back_as_it_was_and_can_be_filled_up()
    {
        Tournaments.Begin(_world);
        EnterRace();
        Ask("CS_PLAYER_SIT", ("seat", -1), ("buyin", 5_000L), ("auto_chipin", false));
        EnterRace();
        // Comes back with 5,000 as it was, without being raised to a larger buy-in.
        Assert.Equal((4_995_000, 5_000), (_me.Chip, _me.ChipAtTable));
        Ask("CS_PLAYER_STAND");
        Ask("CS_PLAYER_SIT", ("seat", -1), ("buyin", 50_000L), ("auto_chipin", false));
        // Only the difference is paid: 4,995,000 - 45,000 = 4,950,000.
        Assert.Equal((4_950_000, 50_000), (_me.Chip, _me.ChipAtTable));
        Ask("CS_PLAYER_STAND");
        Ask("CS_PLAYER_SIT", ("seat", -1), ("buyin", 5_000L), ("auto_chipin", false));
        // A smaller buy-in doesn't lower the stack, so chips can't be carried out of the race this
        // way.
        Assert.Equal((4_950_000, 50_000), (_me.Chip, _me.ChipAtTable));
    }

    [Fact]
    public void Nothing_more_is_dealt_or_paid_when_the_period_is_over()
    {
        Tournaments.Begin(_world);
        EnterRace();
        Ask("CS_PLAYER_SIT", ("seat", -1), ("buyin", 50_000L), ("auto_chipin", true));
        var table = (RaceTable)_me.Room!;
        while (!table.GameRunning)
            Pass(1);
        while (table.GameRunning)
            Pass(1);
        // With auto_chipin an empty stack would be filled with another 50,000 before the next
        // hand. After Close this must not happen, so the balance stays at 4,950,000.
        table.SeatOf(_me)!.Chip = 0;
        Tournaments.Close(_world);
        _seen.Clear();
        table.Clock.Advance(30);
        Assert.Equal((4_950_000, ""), (_me.Chip, Names("SC_GAME_START")));
    }

    [Theory]
    [InlineData(-86_400)]
    [InlineData(-90)]
    public void A_clock_that_is_set_back_stops_no_race(int seconds)
    {
        Tournaments.Begin(_world);
        EnterRace();
        Ask("CS_PLAYER_SIT", ("seat", -1), ("buyin", 50_000L), ("auto_chipin", false));
        WinPoints();
        // Moves the wall alone, so the world finds itself in the past at its next step.
        _wall.Now += TimeSpan.FromSeconds(seconds);
        _seen.Clear();
        WinPoints();
        Pass(10);
        Assert.NotEmpty(Names("SC_TOURNAMENT_RANK"));
        EnterRace();
        Assert.IsType<RaceTable>(_me.Room);
        // The time left may not exceed one period. An end left where it was would be more than a
        // day off after the first row.
        Assert.InRange(_world.State.Race.End - _world.Seconds, 1, _world.Contents.Race.Seconds);
    }

    /// <summary>He came with 5,000,000, and has won far more than he has brought to the table.</summary>
    [Theory]
    [InlineData("", 5_000_000)]
    [InlineData("in a hand", 5_000_000)]
    [InlineData("back from the lobby", 5_000_000)]
    [InlineData("with a new line", 5_000_000)]
    [InlineData("filled up", 5_000_000)]
    [InlineData("in the lobby", 4_950_000)]
    [InlineData("behind the period", 4_950_000)]
    public void When_the_server_ends_nobody_takes_home_what_he_has_won_in_the_race(string where, long chips)
    {
        // Far above the 50,000 brought along, so that a payout of winnings would show in the
        // balance.
        const long stack = 235_170;
        Tournaments.Begin(_world);
        EnterRace();
        Ask("CS_PLAYER_SIT", ("seat", -1), ("buyin", 50_000L), ("auto_chipin", true));
        if (where == "filled up")
        {
            Seat().Chip = 0;
            Pass(10);
            // The empty stack was filled from the balance, so he has now brought 100,000 in all,
            // and these are what must come back.
            Assert.Equal(4_900_000, _me.Chip);
        }
        // Less what is already paid into a running hand, so that both together make the stack.
        Seat().Chip = stack - Seat().Paid;
        switch (where)
        {
            // Most of the stack lies in the hand when the server ends, and must not be counted as
            // his own either.
            case "in a hand": Seat().Pay(stack - 20_000); break;
            case "back from the lobby": EnterRace(); break;
            case "with a new line":
                _me.Link = null;
                SignIn(reconnect: true);
                break;
            case "in the lobby": Ask("CS_USER_LEAVE_ROOM"); break;
            case "behind the period": Tournaments.Close(_world); break;
        }
        if (_me.Room is RaceTable table)
        {
            Assert.Equal(stack, Seat().Chip + Seat().Paid);
            // computer players keep theirs
            Assert.All(table.Seated.Where(static seat => seat.IsBot), static seat => Assert.Equal(seat.Chip, seat.Player.ChipAtTable));
        }
        Restart();
        // At the table he gets back what he brought, 4,950,000 + 50,000, or 4,900,000 + 100,000
        // when filled up. In the lobby the stack waits in the race instead, and after the period
        // it is gone.
        Assert.Equal(chips, _me.Chip);
        if (where == "in the lobby")
        {
            EnterRace();
            // Entering is enough to sit again with the whole stack, winnings included, since the
            // race goes on.
            Assert.Equal(stack, Seat().Chip);
        }

        // Looked up anew at each call, as leaving, entering and restarting change the room, the
        // seat and the player.
        Seat Seat() => ((RaceTable)_me.Room!).SeatOf(_me)!;
    }

    [Fact]
    public void A_restart_gives_back_what_lay_on_the_table_and_keeps_points_and_prize()
    {
        Tournaments.Begin(_world);
        EnterRace();
        Ask("CS_PLAYER_SIT", ("seat", -1), ("buyin", 50_000L), ("auto_chipin", false));
        WinPoints();
        var (points, chips) = (_world.State.Race.Find(_me)!.Points, _me.Chip + _me.ChipAtTable + _me.ChipInGame);
        // A jump without Advance: no server was running when the period ended, so the new one has
        // to settle it in Begin.
        _wall.Now += TimeSpan.FromMinutes(20);   // the period ends meanwhile
        Restart();
        Assert.Equal(chips, _me.Chip);
        // The points are found in the standings of the finished race.
        Assert.Equal(points, _world.State.Race.Last.Find(static racer => racer.UserID == 7)!.Points);
        Assert.Contains(_me.Social.Gifts, static gift => gift.IsPrize);
    }
}
