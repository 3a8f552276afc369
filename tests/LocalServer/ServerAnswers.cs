/*
 * Sends the client's messages to a World and checks what the server pays, takes, tells and keeps,
 * from the wheel, lottery and gifts to friends, pigs, rented things and the saved state. Ask gives
 * back how chips and gold have changed, while the answers come through the player's Link to Note,
 * which collects them in _seen for Last, Rows and Said. There are two times: _clock is the time of
 * day, and the world's own clock runs timers and tables. Tests may move just one of them; Pass
 * moves both, the time of day first.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;
using Velmora.Desktop;
using Velmora.LocalServer;

namespace Velmora.Tests.LocalServer;

/// <summary>The client names amounts; the server works out its own.</summary>
public class ServerAnswers
{
    /// <summary>
    /// The time of day, which starts at noon. Moving it does not advance the world's timers; that
    /// is a step of its own.
    /// </summary>
    readonly Wall _clock = new();
    readonly World _world;
    /// <summary>
    /// The tests count on these amounts: 5,000,000 chips are the most that can be donated, and 20
    /// gold are just enough for one bag.
    /// </summary>
    readonly Player _me = new() { UserID = 7, Chip = 5_000_000, Gold = 20 };
    readonly List<(string Name, Fields Values)> _seen = [];

    public ServerAnswers()
    {
        // The fixed seed makes wheel, cards and draws the same in each run. Faults that the world
        // reports are dropped here.
        _world = new World(new Settings(), Contents.Load(), new State(), _ => { }, _clock, new Random(3));
        _world.State.Players.Add(_me);
        _me.Link = Note;
    }

    /// <summary>
    /// Packs the values and reads them back, so a test sees what the client would read, with lists
    /// as List&lt;object&gt;. The four bytes skipped stand before the values.
    /// </summary>
    void Note(string name, Fields values) => _seen.Add((name, Packer.Unpack(Messages.Named(name), Packer.Pack(Messages.Named(name), values).AsSpan(4))));

    /// <summary>Sends a message and gives back by how much it changed chips and gold.</summary>
    (long Chip, long Gold) Ask(string message, params ReadOnlySpan<(string, object?)> values)
    {
        // Only what the answer changes at once is counted. What a timer pays later, such as the
        // million for a friend who says yes after some seconds, must be measured by the test
        // itself.
        var (chip, gold) = (_me.Chip, _me.Gold);
        var named = Messages.Named(message);
        _world.Answer(_me, message, Packer.Unpack(named, Packer.Pack(named, new Fields(values)).AsSpan(4)));
        return (_me.Chip - chip, _me.Gold - gold);
    }

    List<Fields> Rows(string name, string list) => [.. ((List<object>)Last(name)[list]!).Cast<Fields>()];

    /// <summary>
    /// Throws if the message has not come at all. If it came earlier and the last step sent
    /// nothing, the old one is returned, so clear _seen first where that matters.
    /// </summary>
    Fields Last(string name) => _seen.Last(seen => seen.Name == name).Values;

    [Fact]
    public void TheWheelPaysItsOwnPrizeAndTakesItsOwnPrice()
    {
        // He has paid nothing yet and gets no spin, not even at the price of 0 that he names.
        Assert.Equal((0, 0), Ask("CS_PIAP_SPIN_WHEEL", ("gold", 0)));
        Ask("CS_PIAP_REQUEST_WHEEL");
        (_me.AccumulatePay, _me.Gold) = (50, 5);   // exactly enough
        // The first spin is free, three cost 1 and the fifth costs 2: together the 5 that he has.
        // The 1000 that the client names is not used.
        Assert.Equal([0, -1, -1, -1, -2], Enumerable.Range(0, 5).Select(_ => Ask("CS_PIAP_SPIN_WHEEL", ("gold", 1000)).Gold));

        // The result is a place on the wheel, not an amount. This table gives the millions for
        // each place on the first tier; place 0 pays nothing.
        var multiplier = new[] { 0, 2, 4, 6, 8, 2, 4, 6, 10 }[Last("SC_SEND_WHEEL_RESULT").Int("result")];
        Assert.Equal((1_000_000 * multiplier, 0), Ask("CS_PIAP_ACCEPT_CHIP", ("chip", long.MaxValue)));
        // The prize is gone once it is taken, even if the client now names a believable amount.
        Assert.Equal((0, 0), Ask("CS_PIAP_ACCEPT_CHIP", ("chip", 1_000_000)));
        Ask("CS_PIAP_REQUEST_WHEEL");
        Assert.Equal((2, 0), (Last("SC_SEND_WHEEL_DATA").Int("tier"), Last("SC_SEND_WHEEL_DATA").Int("spin")));   // whose first one is free again
    }

    /// <summary>The client names the price of the spin whose answer it has missed.</summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(4, 1)]
    [InlineData(1, -1000)]
    public void ASpinThatIsPressedAgainAfterALostLineBringsThePrizeOfTheFirst(int spins, int named)
    {
        // Enough for all the spins of each case. The loop names i as the price, which the server
        // does not go by.
        _me.AccumulatePay = 60;
        for (var i = 0; i < spins; i++)
            Ask("CS_PIAP_SPIN_WHEEL", ("gold", i));
        var won = Last("SC_SEND_WHEEL_RESULT").Int("result");
        _seen.Clear();
        // After one spin the client names 0, after four it names 1, the price of the fourth. Even
        // -1000 costs nothing and brings the same result.
        Assert.Equal((0, 0), Ask("CS_PIAP_SPIN_WHEEL", ("gold", named)));
        // Only the state of the wheel is told, as pending, with the number of spins unchanged. A
        // second result message would mean that it had turned again.
        var told = Assert.Single(_seen);
        Assert.Equal(("SC_SEND_WHEEL_DATA", "pending", spins, won), (told.Name, told.Values.Text("state"), told.Values.Int("spin"), told.Values.Int("result")));
    }

    /// <summary>
    /// Refused are nothing, less than nothing, which would otherwise give him chips, too small an
    /// amount, and one chip more than he has. All that he has is allowed.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(-300, 0)]
    [InlineData(999_999, 0)]
    [InlineData(5_000_001, 0)]
    [InlineData(5_000_000, -5_000_000)]
    public void NobodyDonatesWhatHeHasNot(long claimed, long paid) =>
        Assert.Equal((paid, 0), Ask("CS_SEND_DONATE", ("chip", claimed), ("message", "")));

    [Fact]
    public void DonationsOfTheMonthAreRankedAndOwnOnesListed()
    {
        // This one is forty days old: it counts in his own list and in the total of 5,000,000, but
        // in the ranking he stands with the 4,000,000 of this month only.
        _world.State.Donations.Add(new() { From = 7, Chip = 1_000_000, Time = _clock.Now.AddDays(-40) });
        _world.State.Donations.Add(new() { From = 8, Chip = 900_000_000, Time = _clock.Now });
        Ask("CS_SEND_DONATE", ("chip", 4_000_000), ("message", "สู้ๆ"));
        Assert.Equal([1_000_000, 4_000_000], Rows("SC_SEND_DONATE_HISTORY", "rows").Select(static row => row.Long("chip")).Order());
        Assert.Equal(5_000_000, Last("SC_SEND_DONATE_HISTORY").Long("total"));
        var ranking = Rows("SC_SEND_DONATE_RANKING", "rows");
        Assert.Equal(900_000_000, ranking[0].Long("chip"));
        Assert.Contains(ranking, static row => row.Long("chip") == 4_000_000);
    }

    [Fact]
    public void WhoWinsClimbsTheRankingOfHisOwnBand()
    {
        // He has won nothing so far and is not in the list, which is full of others all the same.
        Ask("CS_USER_REQUEST_GAME_MAXIMUM_CHIP");
        var before = Ranking("SC_USER_RESPONE_HILO_MAXIMUM_CHIP", "Ranking_UserData_Hilo");
        Assert.DoesNotContain(before, static user => user.Int("UserID") == 7);
        Assert.True(before.Count > 10);
        Assert.True(Ranking("SC_USER_RESPONE_TOURNAMENT_POKDENG", "Ranking_UserData_Tournament_Pokdeng").Count > 10);
        // The date is the Monday of the week in which the clock starts. Winnings are booked under
        // the week's first day.
        _me.Merits.Win(new(2026, 3, 9), PlayGame.HILO, 1_000_000_000);
        Ask("CS_USER_REQUEST_GAME_MAXIMUM_CHIP");
        Assert.Equal(7, Ranking("SC_USER_RESPONE_HILO_MAXIMUM_CHIP", "Ranking_UserData_Hilo")[0].Int("UserID"));
        // From noon on Tuesday to midnight before the next Monday are five and a half days. Two
        // seconds either way are allowed.
        Assert.Equal(TimeSpan.FromDays(6).TotalSeconds - 12 * 3600, Last("SC_USER_RESPONE_CACHETIME_MAXIMUM_CHIP").Long("time"), 2.0);
        // A week later the same win must stand in the list of the past week, without being booked
        // again.
        _clock.Now = _clock.Now.AddDays(7);
        Ask("CS_USER_REQUEST_GAME_MAXIMUM_CHIP_PAST7");
        Assert.Equal(7, Ranking("SC_USER_RESPONE_HILO_MAXIMUM_CHIP_PAST7", "Ranking_UserData_Hilo_Past7")[0].Int("UserID"));

        // The list lies one level deeper here than in Rows: the message holds a group of values,
        // and the people are in its "users".
        List<Fields> Ranking(string message, string list) => [.. ((List<object>)((Fields)Last(message)[list]!)["users"]!).Cast<Fields>()];
    }

    /// <summary>One first name is one face: two of them look like the same person.</summary>
    [Fact]
    public void NobodyStandsInARankingTwice()
    {
        // Each VIP level is looked at on another day, so that both the bands and the daily change
        // of the lists are tried.
        for (var vip = 0; vip <= 15; vip++, _clock.Now = _clock.Now.AddDays(1))
        {
            _me.VIPLevel = vip;
            _seen.Clear();
            Ask("CS_USER_REQUEST_MAXIMUM_CHIP");
            Ask("CS_USER_REQUEST_GAME_MAXIMUM_CHIP");
            Ask("CS_USER_REQUEST_GAME_MAXIMUM_CHIP_PAST7");
            // Each group of values inside a message is one ranking. The three requests together
            // bring sixteen, and names must differ within one list, not between them.
            var lists = _seen.SelectMany(static seen => seen.Values.Values.OfType<Fields>().Select(list => (seen.Name, People: ((List<object>)list["users"]!).Cast<Fields>().ToList()))).ToList();
            Assert.Equal(16, lists.Count);
            Assert.All(lists, static list => Assert.Distinct(list.People.Select(static person => person.Text("FirstName"))));
            // The face is worked out from the user name, and must be that of the person whose
            // first name is shown.
            Assert.All(lists.SelectMany(static list => list.People), person =>
                Assert.Equal(_world.Contents.People.Find(one => one.FirstName == person.Text("FirstName"))!.Face, Rankings.FaceOf(_world.Contents, person.Text("UserName"))));
        }
    }

    [Fact]
    public void AWinningTicketPaysOnce()
    {
        // A ticket costs a million. Three are bought for 3,000,000, so the four asked for next are
        // more than the 2,000,000 left and are refused as a whole.
        Assert.Equal((-2_000_000, 0), Ask("CS_CONFIRM_BUY_LOTTO_STOCK", ("number", 7), ("amount", 2)));
        Assert.Equal((-1_000_000, 0), Ask("CS_CONFIRM_BUY_LOTTO_STOCK", ("number", 7), ("amount", 1)));
        Assert.Equal((0, 0), Ask("CS_CONFIRM_BUY_LOTTO_STOCK", ("number", 7), ("amount", 4)));
        // Buying the same number twice adds to one ticket instead of making a second, hence
        // Single.
        var round = _me.Bonuses.Tickets.Single().Round;
        // Before the draw there is nothing to claim, even with the right number and round.
        Assert.Equal((0, 0), Ask("CS_CONFIRM_RECIVE_LOTTO_STOCK_REWARD", ("number", 7), ("round", round)));

        _clock.Now = _clock.Now.AddDays(1);
        // This request makes the server hold the draw that has fallen due. Only then is its number
        // replaced by 7, and the next request tells of the win.
        Ask("CS_REQUEST_LOTTO_STOCK_HISTORY");
        _world.State.LottoDraws[round] = 7;
        Ask("CS_REQUEST_LOTTO_STOCK_HISTORY");
        Assert.True(((List<object>)Last("SC_SEND_LOTTO_STOCK_HISTORY")["history"]!).Cast<Fields>().Single().Flag("win"));
        // Three tickets at 60,000,000 each. The amount comes from the ticket that the server
        // keeps; the message names only number and round.
        Assert.Equal((180_000_000, 0), Ask("CS_CONFIRM_RECIVE_LOTTO_STOCK_REWARD", ("number", 7), ("round", round)));
        Assert.Equal((0, 0), Ask("CS_CONFIRM_RECIVE_LOTTO_STOCK_REWARD", ("number", 7), ("round", round)));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TicketsWaitForWhoWasAway(bool othersPlay)
    {
        // Enough for one ticket on each of the hundred numbers, so exactly one of them wins
        // whatever is drawn.
        _me.Chip = 100_000_000;
        for (var number = 0; number < 100; number++)
            Ask("CS_CONFIRM_BUY_LOTTO_STOCK", ("number", number), ("amount", 1));
        // Without a Link he is away and is told nothing.
        _me.Link = null;
        for (var day = 0; day < 30; day++)
        {
            _clock.Now = _clock.Now.AddDays(1);
            // With another player asking each day, the draws are held one by one. Without him,
            // thirty days are caught up at once when he returns. His tickets must survive both
            // ways.
            if (othersPlay)
                _world.Answer(new Player { UserID = 8 }, "CS_REQUEST_LOTTO_STOCK_HISTORY", new Fields());
        }
        _me.Link = Note;
        Ask("CS_REQUEST_LOTTO_STOCK_HISTORY");
        Assert.Equal(100, Rows("SC_SEND_LOTTO_STOCK_HISTORY", "history").Count);
        // The list of draws has just the last ten, so his round is no longer in it. The ticket
        // must still know that it has won.
        Assert.Equal(10, Rows("SC_SEND_LOTTO_STOCK_REWARD", "history").Count);
        var won = Rows("SC_SEND_LOTTO_STOCK_HISTORY", "history").Single(static ticket => ticket.Flag("win"));
        Assert.Equal((60_000_000, 0), Ask("CS_CONFIRM_RECIVE_LOTTO_STOCK_REWARD", ("number", won.Int("number")), ("round", won.Long("round_"))));
    }

    /// <summary>He wins every day, and takes nothing for weeks.</summary>
    [Fact]
    public void PrizesWaitHoweverManyDrawsFollow()
    {
        const int days = 20;
        // Each day costs 100,000,000 for all hundred numbers, so nothing is left after the last
        // day and the chips counted below are prizes alone.
        _me.Chip = days * 100_000_000;
        for (var day = 0; day < days; day++)
        {
            for (var number = 0; number < 100; number++)
                Ask("CS_CONFIRM_BUY_LOTTO_STOCK", ("number", number), ("amount", 1));
            _clock.Now = _clock.Now.AddDays(1);
            Ask("CS_REQUEST_LOTTO_STOCK_HISTORY");
        }
        // The rows are read once, before the loop. Each claim may bring a new history, which does
        // not disturb the list that is gone through here.
        foreach (var won in Rows("SC_SEND_LOTTO_STOCK_HISTORY", "history").Where(static ticket => ticket.Flag("win")))
            Ask("CS_CONFIRM_RECIVE_LOTTO_STOCK_REWARD", ("number", won.Int("number")), ("round", won.Long("round_")));
        Assert.Equal(days * 60_000_000, _me.Chip);
        Ask("CS_REQUEST_LOTTO_STOCK_HISTORY");
        // With no prize waiting any more, old tickets may go: those of eleven draws remain, a
        // hundred for each.
        Assert.Equal(11 * 100, _me.Bonuses.Tickets.Count);
    }

    /// <summary>A slip that was opened for one draw buys nothing for the next.</summary>
    [Fact]
    public void ASlipIsForTheDrawThatItNames()
    {
        // Opening the slip ties it to the draw of that day. A confirmation without a slip, as in
        // other tests, buys for the draw that is next.
        Ask("CS_BUY_LOTTO_STOCK", ("number", 7), ("amount", 1));
        _clock.Now = _clock.Now.AddDays(1);
        Assert.Equal((0, 0), Ask("CS_CONFIRM_BUY_LOTTO_STOCK", ("number", 7), ("amount", 1)));
        // The text says that the sale is closed.
        Assert.Contains("ปิดรับซื้อ", Last("SC_DIALOG").Text("message"));
        // A new slip names the new draw, and the same confirmation is now good.
        Ask("CS_BUY_LOTTO_STOCK", ("number", 7), ("amount", 1));
        Assert.Equal((-1_000_000, 0), Ask("CS_CONFIRM_BUY_LOTTO_STOCK", ("number", 7), ("amount", 1)));
    }

    /// <summary>
    /// The draw is at 20:00. Some minutes before it the sale closes, and right after it the sale is
    /// open again for the next day.
    /// </summary>
    [Theory]
    [InlineData("19:49", true)]
    [InlineData("19:55", false)]
    [InlineData("20:01", true)]
    public void BeforeADrawNoPriceIsNamedForWhatCanNotBeBought(string time, bool open)
    {
        _clock.Now = World.Midnight(_world.Today) + TimeSpan.Parse(time, CultureInfo.InvariantCulture);
        Assert.Equal(open ? "SC_SEND_CONFIRM_BUY_LOTTO_STOCK" : "SC_DIALOG", Said(() => Ask("CS_BUY_LOTTO_STOCK", ("number", 7), ("amount", 1))).Last());
        // The confirmation is sent in each case, also when no slip was shown: hiding the price
        // alone would not be enough.
        Assert.Equal((open ? -1_000_000 : 0, 0), Ask("CS_CONFIRM_BUY_LOTTO_STOCK", ("number", 7), ("amount", 1)));
    }

    /// <summary>Wherever the player is then: his wheel was told before, and asks no more.</summary>
    [Fact]
    public void ANewMonthTellsTheWheelItsFirstTier()
    {
        Ask("CS_PIAP_REQUEST_WHEEL");
        _me.Bonuses.WheelTier = 4;
        Ask("CS_PIAP_REQUEST_WHEEL");
        _clock.Now = _clock.Now.AddMonths(1);
        // The ping is all that the client sends, and it must be enough for the server to notice
        // the new month and tell tier 1.
        Ask("CS_PING_TIME");
        Assert.Equal(1, Last("SC_SEND_WHEEL_DATA").Int("tier"));

        // A prize that waits keeps its own tier.
        (_me.Bonuses.WheelTier, _me.Bonuses.WheelResult) = (4, 1);
        _clock.Now = _clock.Now.AddMonths(1);
        // The prize was won on tier 4 and pays by that tier in the new month too. Only after it is
        // taken does the wheel go back to tier 1. The 0 that the client names plays no part.
        Assert.Equal((750_000_000, 0), Ask("CS_PIAP_ACCEPT_CHIP", ("chip", 0)));
        Ask("CS_PIAP_REQUEST_WHEEL");
        Assert.Equal(1, Last("SC_SEND_WHEEL_DATA").Int("tier"));
    }

    /// <summary>A message has room for 255.</summary>
    [Fact]
    public void APrizeThatWaitsIsInSightBehindAnyNumberOfTickets()
    {
        // Asked once so that there are past draws to take a round and its number from.
        Ask("CS_REQUEST_LOTTO_STOCK_HISTORY");
        var (round, number) = _world.State.LottoDraws.First();
        _me.Bonuses.Tickets.Add(new Ticket { Round = round, Number = number, Amount = 1 });
        // All of these have been dealt with already and belong to a later draw. They alone would
        // fill the message several times over.
        for (var i = 0; i < 1000; i++)
            _me.Bonuses.Tickets.Add(new Ticket { Round = _world.State.LottoDraws.Last().Key, Number = i % 100, Amount = 1, Received = true });
        Ask("CS_REQUEST_LOTTO_STOCK_HISTORY");
        // The waiting prize is put last in the list rather than cut off with the old tickets.
        Assert.Equal(round, Rows("SC_SEND_LOTTO_STOCK_HISTORY", "history")[^1].Long("round_"));
    }

    [Fact]
    public void PresentsOfADayAreGivenOnce()
    {
        // Set here so that the sum is known: both packs together pay 600,000.
        _world.Contents.LoginBonus[0] = [new() { Item = 360 }, new() { Item = 361 }];
        // A present can be taken only after the lobby has told of it.
        Assert.Equal((0, 0), Ask("CS_LOGIN_BONUS_RECEIVE"));   // nothing was told yet
        Lobby.Enter(_world, _me);
        Assert.Equal((600_000, 0), Ask("CS_LOGIN_BONUS_RECEIVE"));
        Assert.Equal((0, 0), Ask("CS_LOGIN_BONUS_RECEIVE"));

        _me.Bonuses.Cards = "012345";
        // The cards make 62,000, and each of the two other games named adds 5% of that, 3,100.
        Assert.Equal((62_000 + 2 * 3_100, 0), Ask("CS_DAILY_BONUS_RECEIVE_EX", ("count", 2)));
        Assert.Equal((0, 0), Ask("CS_DAILY_BONUS_RECEIVE_EX", ("count", 0)));

        // Refused, since he still has chips. In the loop below he is emptied each time and helped
        // three times a day, not a fourth.
        Assert.Equal((0, 0), Ask("CS_USER_BANKRUPT_HELPER"));
        var helps = Enumerable.Range(0, 4).Select(_ =>
        {
            _me.Chip = 0;
            return Ask("CS_USER_BANKRUPT_HELPER").Chip;
        }).ToList();
        Assert.Equal([10_000, 10_000, 10_000, 0], helps);
    }

    /// <summary>It costs all that he has: a second one is refused, and he reads what is missing.</summary>
    [Theory]
    [InlineData(20, 0, 1)]
    [InlineData(0, 5_000_000, 2)]
    public void ABagIsOpenedAtOnceAndItsGiftIsNamed(int gold, int chip, int missing)
    {
        // The bag costs exactly what he has of one kind, gold or chips, so the second purchase
        // must fail for lack of that kind: code 1 for gold, 2 for chips.
        _world.Contents.Shop = [[new() { Item = 9011, Gold = gold, Chip = chip }]];
        Assert.Equal((-chip, -gold), Ask("CS_USER_BUY_ITEM", ("tab", 0), ("index", 0)));
        var gift = Assert.Single(_me.Items);
        // Days are whole ones. The gift runs for seven days and the rest of today, so seven are
        // left.
        Assert.Equal(7, (gift.Until - _world.Now)!.Value.Days);
        Assert.Contains(_world.Contents.Surprises[gift.ItemID], _seen.First(static seen => seen.Name == "SC_ANNOUNCE").Values.Text("message"));
        Assert.Equal((0, 0), Ask("CS_USER_BUY_ITEM", ("tab", 0), ("index", 0)));
        Assert.Equal(missing, Last("SC_DIALOG_CODE").Int("code"));
    }

    /// <summary>Each share is cut by itself, as the screen does it.</summary>
    [Theory]
    [InlineData(9, 0, 12_000, 13_800)]
    [InlineData(3, 2, 50_010, 50_010 + 1_500 + 2 * 2_500)]
    [InlineData(15, 1, 62_000, 62_000 + 31_000 + 3_100)]
    public void TheCardsPayWhatTheScreenSays(int vip, int siblings, int total, long paid)
    {
        (_me.VIPLevel, _me.Bonuses.Cards, _me.Bonuses.CardsMade) = (vip, "000000", _world.Today);
        // Level 3 gives 3% of 50,010, cut from 1,500.3 to 1,500, and each of the two other games
        // gives 5%, cut from 2,500.5 to 2,500. Cutting only the sum of the two would give 5,001
        // instead of 5,000.
        _world.Contents.Cards.From = total;
        Ask("CS_USER_CROSS_GAME_BONUS", ("count", siblings), ("names", ""));
        Bonuses.PaySuperChip(_world, _me, _clock.Now);
        // The super chip pays 2000 times the day's sum for these cards, the extra shares included.
        Assert.Equal(5_000_000 + 2000 * paid, _me.Chip);
        Bonuses.TellCalendar(_world, _me);
        Assert.Equal((2000 * paid, true), (Last("SC_DAILY_BONUS_DATA").Long("totalReward"), Last("SC_DAILY_BONUS_DATA").Flag("superchipBonus")));
        // The ordinary claim is still open after that, and pays the plain sum.
        Assert.Equal((paid, 0), Ask("CS_DAILY_BONUS_RECEIVE_EX", ("count", siblings)));
    }

    [Fact]
    public void TheVideoOfTheCardGamePaysItsDigitsAlsoAfterTheClaim()
    {
        (_me.Bonuses.Cards, _me.Bonuses.CardsMade) = ("052534", _world.Today);
        Ask("CS_DAILY_BONUS_RECEIVE_EX", ("count", 0));
        Assert.False(IsTold());
        // The first call pays although the cards were claimed already, and the second pays
        // nothing. The flag turns true only with the video, not with the claim.
        Assert.Equal([105_000, 0], [Bonuses.DailyVideo(_me), Bonuses.DailyVideo(_me)]);
        Assert.True(IsTold());
        // On the next day the video pays again, once the ping has let the server see that the day
        // is new.
        GameMaster.Run(_world, _me, "tomorrow");
        Ask("CS_PING_TIME");
        Assert.Equal(105_000, Bonuses.DailyVideo(_me));

        bool IsTold()
        {
            Bonuses.TellCalendar(_world, _me);
            return Last("SC_DAILY_BONUS_DATA").Flag("adsBonus");
        }
    }

    [Fact]
    public void ANewDayBringsItsPresentsAgain()
    {
        // Nineteen days, one more than the calendar has: on the last one it begins again at 1. On
        // each of them a present and cards are waiting, and both are taken before the next day
        // comes.
        for (var day = 1; day <= 19; day++)
        {
            GameMaster.Run(_world, _me, "tomorrow");
            Lobby.Enter(_world, _me);
            Assert.Equal((day > 18 ? 1 : day, true), (Last("SC_LOGIN_BONUS_DATA").Int("LoginBonusDate"), Last("SC_LOGIN_BONUS_DATA").Flag("LoginBonusRecieve")));
            Assert.Equal(4, Last("SC_DAILY_BONUS_DATA").Text("reward").Length);
            Assert.True(Ask("CS_LOGIN_BONUS_RECEIVE").Chip > 0);
            Assert.True(Ask("CS_DAILY_BONUS_RECEIVE_EX", ("count", 0)).Chip > 0);
        }
        // After both are taken, the calendar says that no present waits and shows no cards.
        Bonuses.TellCalendar(_world, _me);
        Assert.Equal((false, ""), (Last("SC_LOGIN_BONUS_DATA").Flag("LoginBonusRecieve"), Last("SC_DAILY_BONUS_DATA").Text("reward")));
    }

    /// <summary>All that his game says is that it is still there. A present that still lies before him stays the one that he sees.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoStaysInTheLobbyOverMidnightHasTheNewDayThere(bool taken)
    {
        Lobby.Enter(_world, _me);
        if (taken)
            Ask("CS_LOGIN_BONUS_RECEIVE");
        _clock.Now = _clock.Now.AddDays(1);
        // If he has taken yesterday's present, the ping brings the new calendar. If not, nothing
        // is sent, so that the one he looks at is not exchanged before his eyes.
        Assert.Equal(taken, Said(() => Ask("CS_PING_TIME")).Contains("SC_LOGIN_BONUS_DATA"));
        // Who has taken the first gets the second present now; who has not gets the first one a
        // day late.
        Assert.Equal(_world.Contents.ChipPacks[_world.Contents.LoginBonus[taken ? 1 : 0][0].Item], Ask("CS_LOGIN_BONUS_RECEIVE").Chip);
        // In both cases the day is settled then: taking the old present late does not bring
        // another one on the same day.
        Assert.DoesNotContain("SC_LOGIN_BONUS_DATA", Said(() => Ask("CS_PING_TIME")));
    }

    [Fact]
    public void APaymentEndsWithTheWheel()
    {
        _seen.Clear();
        // Other messages may come before it; the test fixes only what comes last.
        Shop.Paid(_world, _me, 99);
        Assert.Equal("SC_SEND_WHEEL_DATA", _seen[^1].Name);
    }

    [Fact]
    public void ADrawIsHeldOnDemandAndOthersPlayToo()
    {
        _me.Chip = 10_000_000_000;   // enough to be among the luckiest
        Ask("CS_CONFIRM_BUY_LOTTO_STOCK", ("number", 49), ("amount", 1000));
        GameMaster.Run(_world, _me, "draw 49");   // of which somebody would have bought more in the afternoon
        var round = _me.Bonuses.Tickets.Single().Round;
        // Rounds are times in seconds, a day apart, so the next one to be bought for is 86,400
        // later.
        Assert.Equal(round + 86_400, Last("SC_SEND_LOTTO_STOCK_REWARD").Long("round"));
        Assert.Contains("49", Last("SC_ANNOUNCE").Text("message"));
        var winners = Winners();
        // A thousand tickets at 60,000,000 each.
        Assert.Contains((_me.UserName, 60_000_000_000), winners);
        Assert.Equal((60_000_000_000, 0), Ask("CS_CONFIRM_RECIVE_LOTTO_STOCK_REWARD", ("number", 49), ("round", round)));
        Assert.True(Rows("SC_SEND_LOTTO_STOCK_HISTORY", "history").Single().Flag("recieved"));

        _clock.Now = _clock.Now.AddHours(30);
        // Higher levels could change who would have bought how much. The winners of a draw that is
        // over must not be worked out anew from them, and so the list stays the same.
        foreach (var person in _world.Contents.People)
            person.Player.Level += 20;
        Ask("CS_REQUEST_RECOMMENDED_NUMBER");
        Assert.NotEmpty((List<object>)Last("SC_SEND_LOTTO_STOCK_RECOMMENDED_NUMBER")["popular"]!);
        Assert.True(winners.Count > 1);
        Assert.Equal(winners, Winners());

        List<(string, long)> Winners() => [.. Rows("SC_SEND_LOTTO_STOCK_RECOMMENDED_NUMBER", "top_player").Select(static winner => (winner.Text("username"), winner.Long("total_chip")))];
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AtEightEverybodyHearsTheNumber(bool bell)
    {
        // Starts the lottery's timer, without which time could pass and no draw would be told
        // unasked.
        Lotto.Begin(_world);
        Ask("CS_CONFIRM_BUY_LOTTO_STOCK", ("number", 7), ("amount", 2));
        Ask("CS_CHANGE_NOTI_LOTTO_STOCK", ("noti", bell));
        var round = _me.Bonuses.Tickets.Single().Round;
        // One second before 20:00, counted from noon, nothing is said.
        Assert.Empty(Said(() => Pass(8 * 3600 - 1)));
        // The result, his tickets and the new recommendations come in this order for him in any
        // case; only the spoken announcement depends on the bell.
        Assert.Equal(["SC_SEND_LOTTO_STOCK_REWARD", "SC_SEND_LOTTO_STOCK_HISTORY", "SC_SEND_LOTTO_STOCK_RECOMMENDED_NUMBER", .. bell ? new[] { "SC_ANNOUNCE" } : []], Said(() => Pass(2)));
        Assert.Equal((round + 86_400, round), (Last("SC_SEND_LOTTO_STOCK_REWARD").Long("round"), Rows("SC_SEND_LOTTO_STOCK_REWARD", "history")[0].Long("round_")));
        if (bell)
            Assert.Contains($"{_world.State.LottoDraws[round]:00}", Last("SC_ANNOUNCE").Text("message"));
        // A minute later nothing is repeated.
        Assert.Empty(Said(() => Pass(60)));
    }

    [Fact]
    public void ACodePaysOnceWhicheverWayItComes()
    {
        // An unknown code pays nothing. The known one is accepted from the share message as well,
        // and counts as the same code whatever its case and the spaces around it.
        Assert.Equal((0, 0), Ask("CS_EVENT_CODE", ("code", "nothing")));
        Assert.Equal((100_000, 0), Ask("CS_FB_SHARE_VERIFY", ("token", "welcome")));
        Assert.Equal((0, 0), Ask("CS_EVENT_CODE", ("code", " WELCOME")));
    }

    /// <summary>
    /// Each fault names a part of the message that the owner of the file reads, mostly the line of
    /// the slip. A misspelled name, an empty value and a wrong shape are all refused instead of
    /// being passed over.
    /// </summary>
    [Theory]
    [InlineData("new_account: { level: 1 }", null)]
    [InlineData("crowd: 5\n\nnew_acount: { level: 1 }", "line 3")]
    [InlineData("crowd: 5\npeople:\n\nversion: 1", "line 2")]
    [InlineData("products:\n  gold1:\n", "line 2")]
    [InlineData("version: 1\ncrowd:\n", "line 2")]
    [InlineData("stakes: { ninek: [20, 100, 500] }", "each game")]
    [InlineData("talk: { came: [hello], won: [hurrah] }", "talk and dice_talk")]
    [InlineData("talk:\n  folded: [never mind]", "line 2")]
    public void OwnContentsChangeWhatTheyNameAndASlipIsExplained(string text, string? fault)
    {
        var file = Path.GetTempFileName();
        File.WriteAllText(file, text);
        if (fault != null)
            Assert.Contains(fault, Assert.Throws<IOException>(() => Contents.Load(file)).Message);
        else
            Assert.Equal((1, 6), (Contents.Load(file).NewAccount.Level, Contents.Load(file).Bots.Count));
        // Without a fault, what the file does not name keeps its built-in value, such as the six
        // bots.
        File.Delete(file);
    }

    /// <summary>Strangers had no face in them, and what is said at a table was one list.</summary>
    [Fact]
    public void OwnContentsFromBeforeGoOn()
    {
        var file = Path.GetTempFileName();
        File.WriteAllText(file, "strangers: [ดาว เดือนเพ็ญ, กบ บางแสน 5, บีม]\ntalk: [hello, hurrah]");
        var contents = Contents.Load(file);
        // The number behind a name is the face. Without one it follows the place in the list: the
        // first gets 1, the third gets 3.
        Assert.Equal([("ดาว เดือนเพ็ญ", 1), ("กบ บางแสน", 5), ("บีม", 3)], contents.Racers.Select(static one => (one.FirstName, one.Face)));
        // One single list serves each moment at the card tables, while the dice keep their own
        // words.
        Assert.All(Enum.GetValues<Moment>(), moment => Assert.Equal(["hello", "hurrah"], contents.Talk[moment]));
        Assert.DoesNotContain("hello", contents.DiceTalk[Moment.Came]);
        File.Delete(file);
    }

    /// <summary>
    /// A line break becomes a space and the sign that turns the direction of writing goes. Of a
    /// pile of marks on one letter two stay. If nothing is left, the old name is kept. Emoji that
    /// are joined from several signs must come through whole.
    /// </summary>
    [Theory]
    [InlineData("สมชาย\nใจดี\u202E", "สมชาย ใจดี")]
    [InlineData("ที่น้ำก๊๊๊๊๊๊๊๊๊๊๊๊๊๊๊๊", "ที่น้ำก๊๊")]
    [InlineData("  \r\n\t ", "Nok")]
    [InlineData("❤️‍🔥🏴󠁧󠁢󠁥󠁮󠁧󠁿1️⃣", "❤️‍🔥🏴󠁧󠁢󠁥󠁮󠁧󠁿1️⃣")]
    public void WhatPeopleTypeIsOneLineWithoutPilesOfMarks(string typed, string shown)
    {
        _me.FirstName = "Nok";
        Ask("CS_USER_FIRST_NAME_CHANGE", ("new_name", typed));
        Assert.Equal(shown, _me.FirstName);
    }

    [Fact]
    public void TheFirstGamesTeachAndThenTheRoomsOpen()
    {
        // With 5 for each game, the first one already brings level 2, and after that each level
        // takes two games.
        Assert.Equal(1, _world.Contents.NewAccount.Level);
        Assert.Equal([2, 2, 3, 3, 4, 4], Enumerable.Range(0, 6).Select(_ =>
        {
            _me.AddExperience(5);
            return _me.Level;
        }));
    }

    [Fact]
    public void AFriendGetsOneGiftADay()
    {
        // He has no Link: gifts are put in his list although he is away.
        var friend = new Player { UserID = 8 };
        _world.State.Players.Add(friend);
        Ask("CS_FRIEND_SEND_CHIP", ("user_id", 8));
        Ask("CS_FRIEND_SEND_CHIP", ("user_id", 8));
        // As after a new start, for the people of the house.
        _me.Social.SentTo.Clear();
        // With the sender's memory gone, the gift that still lies with the friend must be enough
        // to refuse another one.
        Ask("CS_FRIEND_SEND_CHIP", ("user_id", 8));
        Assert.Single(friend.Social.Gifts);
        _clock.Now = _clock.Now.AddDays(1);
        Ask("CS_FRIEND_SEND_CHIP", ("user_id", 8));
        // The first one has run out meanwhile: none waits for a whole day.
        Assert.Equal(2, Assert.Single(friend.Social.Gifts).Index);

        // Whom a new account finds as friends have given already.
        Friends.Introduce(_world, friend);
        // The greeting gifts count as today's, so one of the same people can't add a second.
        var gifts = friend.Social.Gifts.Count;
        Friends.SendChip(_world, _world.Contents.People[0].Player, friend);
        Assert.Equal(gifts, friend.Social.Gifts.Count);
    }

    [Fact]
    public void AGiftPaysWhatItSaysAndLeavesTheList()
    {
        // Introduce brings friends with their gifts. Greet adds the hostess's, and the second call
        // on the same day must add nothing.
        Friends.Introduce(_world, _me);
        Friends.Greet(_world, _me);
        Friends.Greet(_world, _me);
        Ask("CS_FRIEND_REQUEST_GIFT");
        var gifts = Rows("SC_FRIEND_GIFT_LIST", "list");
        // Ids from 800,000 on are left out, which leaves the hostess alone: her id is 0, and she
        // stands in the list once.
        Assert.Equal([0], gifts.Select(static gift => gift.Int("user_id")).Where(static id => id < 800_000));
        foreach (var gift in gifts)
        {
            // The chips paid are those that the list has shown, and a mail of the same amount goes
            // with them. Each index must vanish from the list at once, so that it can't be taken
            // again.
            Assert.Equal((gift.Long("recieve_chip"), 0), Ask("CS_FRIEND_RECIEVE_GIFT", ("index", gift.Int("index"))));
            Assert.DoesNotContain(gift.Int("index"), Rows("SC_FRIEND_GIFT_LIST", "list").Select(static left => left.Int("index")));
            Assert.Equal(("gift_friend", gift.Long("recieve_chip")), (Last("SC_MESSAGE_ADD_SYSTEM_V2").Text("Source"), Last("SC_MESSAGE_ADD_SYSTEM_V2").Long("Chip")));
        }
        Assert.Equal((0, 0), Ask("CS_FRIEND_RECIEVE_GIFT", ("index", gifts[0].Int("index"))));

        // The hostess's comes once a day, also when it has been taken.
        Friends.Greet(_world, _me);
        Assert.Empty(_me.Social.Gifts);
        _clock.Now = _clock.Now.AddDays(1);
        Friends.Greet(_world, _me);
        Assert.Single(_me.Social.Gifts);
    }

    [Fact]
    public void ARecommendedPlayerBringsAMillionOnce()
    {
        Ask("CS_REQUEST_RECOMMENDED_LIST");
        var shown = Rows("SC_FRIEND_RECOMMENDED_LIST", "list").Select(static one => one.Int("user_id")).ToList();
        var before = _me.Chip;
        // The same player is invited, accepts, and is deleted twice. The million comes in the
        // first round only, so the sum and the count of today are the same after both.
        for (var again = 0; again < 2; again++)
        {
            Ask("CS_FRIEND_INVITE", ("user_id", shown[0]));
            // He is one of the house and answers by himself within these seconds.
            _world.Advance(TimeSpan.FromSeconds(4));
            Assert.Contains(shown[0], _me.Social.Friends);
            Assert.Equal((before + 1_000_000, 1), (_me.Chip, Last("SC_FRIEND_STATE").Int("added_today")));
            Ask("CS_FRIEND_DELETE", ("user_id", shown[0]));
        }
        // Who has stood there stays, in the same order.
        Assert.Equal(shown.Skip(1), Rows("SC_FRIEND_RECOMMENDED_LIST", "list").Select(static one => one.Int("user_id")));
    }

    /// <summary>The list is another one by the time he says yes.</summary>
    [Fact]
    public void ARecommendedPlayerBringsAMillionHoweverLateHeAnswers()
    {
        var other = new Player { UserID = 8 };
        _world.State.Players.Add(other);
        // That he was recommended counts at the moment of the invitation. The list is emptied
        // before he answers, and the million comes all the same.
        _me.Social.Recommended = [8];
        Ask("CS_FRIEND_INVITE", ("user_id", 8));
        _me.Social.Recommended = [];
        var before = _me.Chip;
        _world.Answer(other, "CS_FRIEND_ACCEPT_v2", new Fields(("accept", true), ("user_id", 7L)));
        Assert.Equal(1_000_000, _me.Chip - before);
        Ask("CS_FRIEND_DELETE", ("user_id", 8));
        for (var i = 0; i < 30; i++)
        {
            // Makes the server draw a new list instead of showing the old one. In thirty draws the
            // one who has brought his million must not come back.
            _me.Social.KeepsRecommended = false;
            Ask("CS_REQUEST_RECOMMENDED_LIST");
            Assert.DoesNotContain(8, _me.Social.Recommended);
        }
    }

    [Fact]
    public void TwoWhoHaveAskedEachOtherBothGetTheirMillion()
    {
        var other = new Player { UserID = 8 };
        _world.State.Players.Add(other);
        (_me.Social.Recommended, other.Social.Recommended) = ([8], [7]);
        Ask("CS_FRIEND_INVITE", ("user_id", 8));
        _world.Answer(other, "CS_FRIEND_INVITE", new Fields(("user_id", 7L)));
        // One yes is enough for both requests, and each gets the million for his own invitation.
        // The other began with no chips.
        Assert.Equal(1_000_000, Ask("CS_FRIEND_ACCEPT_v2", ("accept", true), ("user_id", 8)).Chip);
        Assert.Equal(1_000_000, other.Chip);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ARequestCanBeTakenBack(bool otherHasAskedToo)
    {
        // His messages are collected by name, since the order and number of what he hears is the
        // point here.
        var seen = new List<string>();
        var other = new Player { UserID = 8, Link = (name, _) => seen.Add(name) };
        _world.State.Players.Add(other);
        Ask("CS_FRIEND_INVITE", ("user_id", 8));
        if (otherHasAskedToo)
            _world.Answer(other, "CS_FRIEND_INVITE", new Fields(("user_id", 7L)));
        // Only what the taking back brings is to be counted.
        seen.Clear();
        // A no to one whom he has asked himself takes his own request back. If both had asked, it
        // clears the two at once, so neither list keeps anything.
        Ask("CS_FRIEND_ACCEPT_v2", ("accept", false), ("user_id", 8));
        Assert.Empty(other.Social.Requests);
        // The other gets just his new list, and no word about a refusal.
        Assert.Equal(["SC_FRIEND_REQUEST_LIST"], seen);
        Assert.Empty(Rows("SC_FRIEND_REQUEST_LIST", "sent"));
        Assert.Empty(Rows("SC_FRIEND_REQUEST_LIST", "received"));
    }

    [Fact]
    public void AnAnswerIsForWhomTheDialogWasAbout()
    {
        // Both ask, and the dialog that he sees last is about 9, while 8 waits in the list behind
        // it.
        foreach (var id in new[] { 8, 9 })
        {
            var other = new Player { UserID = id, UserName = $"u{id}" };
            _world.State.Players.Add(other);
            _world.Answer(other, "CS_FRIEND_INVITE", new Fields(("user_id", 7L)));
        }
        Assert.Equal("u9", Last("SC_FRIEND_REQUEST").Text("username"));

        // 9 takes it back: neither a yes nor a no is for 8.
        _world.Answer(_world.Find(9)!, "CS_FRIEND_ACCEPT_v2", new Fields(("accept", false), ("user_id", 7L)));
        // This older message names nobody, so the server has to know whom the dialog was about.
        // That request is gone, and neither answer may fall to 8 instead.
        Ask("CS_FRIEND_ACCEPT", ("accept", true));
        Ask("CS_FRIEND_ACCEPT", ("accept", false));
        Assert.Empty(_me.Social.Friends);
        Assert.Equal([8], _me.Social.Requests);

        // Who was refused stands in the list when he asks again; the next day he is told of again.
        Ask("CS_FRIEND_ACCEPT_v2", ("accept", false), ("user_id", 8));
        // His request enters the list again, but no dialog opens on the day of the refusal.
        Assert.False(AsksAgain());
        _clock.Now = _clock.Now.AddDays(1);
        Assert.True(AsksAgain());

        bool AsksAgain()
        {
            // Cleared so that the dialog of an earlier request is not taken for a new one.
            _seen.Clear();
            _world.Answer(_world.Find(8)!, "CS_FRIEND_INVITE", new Fields(("user_id", 7L)));
            Assert.Equal([8], _me.Social.Requests);
            return _seen.Exists(static seen => seen.Name == "SC_FRIEND_REQUEST");
        }
    }

    [Fact]
    public void AClosedTalkKeepsItsLinesAndEachLineKnowsWhetherItWasRead()
    {
        var friend = _world.Contents.People[0].Player;
        // Long lines on purpose: a Thai letter takes three bytes in UTF-8, so 380 of them are over
        // a thousand bytes.
        Ask("CS_SEND_MESSAGE_USER", ("user_id", friend.UserID), ("text", new string('ก', 380)));
        Assert.False(Last("SC_MESSAGE_ADD_USER").Flag("Unread"));
        _world.Advance(TimeSpan.FromSeconds(3));
        // His own line counts as read from the start, and the friend's reply, which came within
        // three seconds, does not until he opens the talk.
        Assert.Equal([false, true], Flags());
        Ask("CS_READ_MESSAGE_USER", ("user_id", friend.UserID));
        Assert.Equal([false, false], Flags());

        // This takes the talk out of the list but keeps its lines: after it is added again both
        // are there.
        Ask("CS_REMOVE_MESSAGE_USER_LIST", ("user_id", friend.UserID));
        Ask("CS_REQUEST_MESSAGE_USER_LIST");
        Assert.Empty(Rows("SC_MESSAGE_USER_LIST", "UserList"));
        Ask("CS_ADD_MESSAGE_USER_LIST", ("user_id", friend.UserID));
        Ask("CS_REQUEST_MESSAGE_USER_LIST");
        Assert.Single(Rows("SC_MESSAGE_USER_LIST", "UserList"));
        Assert.Equal(2, Flags().Length);

        // The fullest talk fits into one message.
        for (var i = 0; i < 60; i++)
            Ask("CS_SEND_MESSAGE_USER", ("user_id", friend.UserID), ("text", new string('ก', 380)));
        // Of more than sixty lines the last fifty at most are sent. Note packs the answer as for
        // the client, so the longest lines must fit too.
        Assert.Equal(50, Flags().Length);

        bool[] Flags()
        {
            Ask("CS_REQUEST_MESSAGE_USER", ("user_id", friend.UserID));
            return [.. Rows("SC_MESSAGE_RESPONE_USER", "UserMsg").Select(static line => line.Flag("Unread"))];
        }
    }

    [Fact]
    public void AnInvitedFriendAnswersAndComesToTheTable()
    {
        // Must be one who is online, since he is to answer and come at once.
        var friend = _world.Contents.People.First(static person => person.Online).Player;
        _me.Social.Friends.Add(friend.UserID);
        Ask("CS_FRIEND_INVITE_PLAY", ("user_id", friend.UserID));
        _world.Advance(TimeSpan.FromSeconds(3));
        Assert.Equal(friend.UserID, Last("SC_MESSAGE_ADD_USER").Int("From_id"));
        Ask("CS_USER_QUICK_JOIN_GAME", ("cost_index", 1), ("basic_mode", 0), ("AutoSit", true), ("game", 0));
        // He needs some time to arrive. The limit of a hundred seconds ends the loop if he does
        // not, and the check after it fails.
        for (var i = 0; i < 100 && friend.Room != _me.Room; i++)
            _world.Advance(TimeSpan.FromSeconds(1));
        Assert.NotNull(((TableRoom)_me.Room!).SeatOf(friend));
    }

    [Fact]
    public void AMailTellsHowItWentAtTheTable()
    {
        var before = _me.Chip;
        Ask("CS_USER_QUICK_JOIN_GAME", ("cost_index", 1), ("basic_mode", 0), ("AutoSit", true), ("game", 0));
        var room = (TableRoom)_me.Room!;
        // Two games at least, and none still running when he leaves, so that no bet is open and
        // the mail can name the full result.
        for (var second = 0; second < 600 && (_me.PlayCount < 2 || room.GameRunning); second++)
            _world.Advance(TimeSpan.FromSeconds(1));
        Ask("CS_USER_LEAVE_ROOM");
        var mail = Last("SC_MESSAGE_ADD_SYSTEM_V2");
        Assert.Equal(("game_result", "ninek", _me.Chip - before), (mail.Text("Type"), mail.Text("Source"), mail.Long("Chip")));
        // Without a win or loss the mail would agree even if it named 0 each time.
        Assert.NotEqual(before, _me.Chip);
    }

    [Fact]
    public void AnEveningOfOtherPeoplesLives()
    {
        Friends.Introduce(_world, _me);
        _clock.Now = _clock.Now.AddDays(1);
        Lives.Begin(_world);
        _seen.Clear();
        // Five hours in steps of a minute. The time of day moves first, so that what happens in
        // the step sees the new time.
        for (var minute = 0; minute < 300; minute++)
        {
            _clock.Now = _clock.Now.AddMinutes(1);
            _world.Advance(TimeSpan.FromMinutes(1));
        }
        // In that time friends come and go, send a gift and invite him, and a stranger asks to be
        // his friend.
        Assert.All(["SC_FRIEND_STATUS", "SC_FRIEND_GIFT_LIST", "SC_FRIEND_INVITE_PLAY", "SC_FRIEND_REQUEST"], name => Assert.Contains(name, _seen.Select(static one => one.Name)));
        Assert.True(_world.Contents.People.Count(static person => person.Player.Room is not null) > 2);
        Assert.InRange(_world.Contents.People.Count(static person => person.Online), _world.Contents.People.Count / 2, _world.Contents.People.Count);
    }

    [Fact]
    public void PeopleOfTheHouseLeaveASeatFreeAndMeetNoTwin()
    {
        // Everybody is asked to come at once, more than one table can take.
        foreach (var person in _world.Contents.People)
            Lives.Invite(_world, person.Player, _me);
        var tables = _world.Contents.People.Where(static person => person.Player.Room != null).GroupBy(static person => (TableRoom)person.Player.Room!).ToList();
        Assert.True(tables.Count > 2);
        // A seat must stay free at each table for a person, and no two at one table may have the
        // same face.
        Assert.All(tables, table => Assert.True(table.Key.Free > 0 && table.DistinctBy(static person => person.Face).Count() == table.Count()));
    }

    [Fact]
    public void AServerThatStoodStillHasPlayedNothing()
    {
        Ask("CS_USER_QUICK_JOIN_GAME", ("cost_index", 1), ("basic_mode", 0), ("AutoSit", true), ("game", 0));
        Shop.Grant(_world, _me, 1001, 1, rentDays: 1);
        Ask("CS_USER_USE_ITEM", ("item", 1001));
        var room = _me.Room!;
        // Small steps count in full: a hundred of 0.1 seconds move the room by 10.
        for (var ticks = 0; ticks < 100; ticks++)
            _world.Pass(TimeSpan.FromSeconds(0.1));
        Assert.Equal(10, room.Clock.Now.TotalSeconds, 3);
        var told = Said(() =>
        {
            // The time of day jumps by three days, but the table moves only by the last 0.1, so
            // nothing is played for the time in which the server stood still. What was rented has
            // ended all the same, since that goes by the time of day.
            _clock.Now = _clock.Now.AddDays(3);
            _world.Pass(TimeSpan.FromDays(3));
            _world.Pass(TimeSpan.FromSeconds(0.1));
        });
        Assert.Equal((10.1, true), (Math.Round(room.Clock.Now.TotalSeconds, 3), told.Contains("SC_USER_REMOVE_EQUIPMENT")));
    }

    [Fact]
    public void TwoPlayersBecomeFriendsAndWrite()
    {
        var seen = new List<string>();
        // Packing each message makes the test fail if the values do not fit what the client
        // expects. Note does the same for the first player.
        var other = new Player { UserID = 8, Link = (name, values) => { Packer.Pack(Messages.Named(name), values); seen.Add(name); } };
        _world.State.Players.Add(other);
        Ask("CS_FRIEND_INVITE", ("user_id", 8));
        Assert.Equal(["SC_FRIEND_REQUEST", "SC_FRIEND_REQUEST_LIST"], seen);
        // Names nobody: the dialog that the other has just been shown decides whom he accepts.
        _world.Answer(other, "CS_FRIEND_ACCEPT", new Fields(("accept", true)));
        Assert.Contains("SC_FRIEND_ADD", seen);
        Assert.Equal(8, Last("SC_FRIEND_ADD").Long("user_id"));

        Ask("CS_SEND_MESSAGE_USER", ("user_id", 8), ("text", "สวัสดี"));
        Assert.Equal("SC_MESSAGE_ADD_USER", seen[^1]);
        Assert.Equal("สวัสดี", Last("SC_MESSAGE_ADD_USER").Text("Text"));
        _world.Answer(other, "CS_USER_FIRST_NAME_CHANGE", new Fields(("new_name", "Nok")));
        Assert.Equal("Nok", Rows("SC_FRIEND_LIST", "friends").Single().Text("first_name"));
        // only the first new name is free
        Assert.Equal([0, -10], new[] { "Som", "Mali" }.Select(name => Ask("CS_USER_FIRST_NAME_CHANGE", ("new_name", name)).Gold));
        Ask("CS_USER_MUTE", ("user_id", 8));
        _world.Answer(other, "CS_SEND_MESSAGE_USER", new Fields(("user_id", 7L), ("text", "ว่าไง")));
        // The line of a muted friend does not arrive, so only the first one is in the talk.
        Assert.Single(_me.Social.Talks[8].Lines);

        // Whoever is blocked asks for nothing any more.
        Friends.Ask(_world, _world.Contents.People[0].Player, _me);
        // Muting also removes the request that lay there.
        Ask("CS_USER_MUTE", ("user_id", _me.Social.Requests.Single()));
        Assert.Empty(Rows("SC_FRIEND_REQUEST_LIST", "received"));

        // Tomorrow another computer player has this number.
        Ask("CS_USER_QUICK_JOIN_GAME", ("cost_index", 1), ("basic_mode", 0), ("AutoSit", true), ("game", 0));
        var bot = _me.Room!.Company.First(static player => player.BotIdx > 0);
        Ask("CS_USER_MUTE", ("user_id", bot.UserID));
        Assert.Equal(3, _me.Social.Muted.Count);
        // Signing in clears out muted computer players, whose numbers go to others. The friend and
        // the person of the house stay muted, so two of three remain.
        SignIn.Welcome(_world, _me, reconnect: false);
        Assert.Equal(2, _me.Social.Muted.Count);
    }

    /// <summary>At a table and in an arena.</summary>
    [Theory]
    [InlineData("CS_USER_QUICK_JOIN_GAME", "CS_PLAYER_INFO")]
    [InlineData("CS_USER_QUICK_JOIN_ROOM_BOXING", "CS_PLAYER_INFO_BOXING")]
    public void ComputerPlayersHaveRecordsThatCanBeAndGoOn(string join, string ask)
    {
        Ask(join, ("cost_index", 1), ("basic_mode", 0), ("AutoSit", false), ("game", 0));
        // The counts are taken before the time passes, to see afterwards that somebody has really
        // played on.
        var others = Others().ToDictionary(static other => other, static other => other.PlayCount);
        Assert.All(others.Keys, Check);
        for (var second = 0; second < 300; second++)
            _world.Advance(TimeSpan.FromSeconds(1));
        Assert.Contains(others, static other => other.Key.PlayCount > other.Value);
        Assert.All(Others(), Check);

        List<Player> Others() => [.. _me.Room!.Company.Where(static player => player.IsComputer)];

        void Check(Player other)
        {
            // In an arena there are no seats of a table, so 0 is sent and the user id has to tell
            // who is meant.
            Ask(ask, ("other_seat", (_me.Room as TableRoom)?.SeatOf(other)!.Number ?? 0), ("user_id", other.UserID));
            var record = Last("SC_PLAYER_INFO");
            var (played, won) = (record.Int("PlayCount"), record.Int("GameWin"));
            Assert.Equal((other.UserID, Rankings.PlaceOf(_world, other)), (record.Int("UserID"), record.Int("Rank")));
            // The highest win can't be more than the most chips he ever had.
            Assert.InRange(record.Long("HighWinChip"), 1, record.Long("HighChip"));
            // somebody who has played as much from the first level on is where he is
            var newcomer = new Player();
            // A win is worth 10 and any other game 5. Replaying the record on a new player must
            // lead to the same level or one below, since part of the next level may be reached
            // already.
            for (var game = 0; game < played; game++)
                newcomer.AddExperience(game < won ? 10 : 5);
            Assert.InRange(newcomer.Level, other.Level - 1, other.Level);
        }
    }

    [Fact]
    public void AVisitorMeetsDifferentPeopleAndCanFollowThem()
    {
        Ask("CS_USER_QUICK_JOIN_GAME", ("cost_index", 1), ("basic_mode", 0), ("AutoSit", true), ("game", 0));
        var others = ((TableRoom)_me.Room!).Seats.Values.Where(seat => seat.IsBot).Select(seat => seat.Player).ToList();
        Assert.Equal(others.Count, others.DistinctBy(player => player.Name).Count());
        // Only people of the house can be followed later; other computer players are not kept as
        // friends.
        var friend = others.First(player => player.IsHouse);

        Ask("CS_USER_LEAVE_ROOM");
        // Not friends yet, so he is not let in behind him.
        Ask("CS_FRIEND_FOLLOW", ("user_id", friend.UserID));
        Assert.Null(_me.Room);
        _me.Social.Friends.Add(friend.UserID);
        var full = (TableRoom)friend.Room!;
        // Fills the table, so that following works only if somebody gives up a seat.
        while (full.Seats.Count < full.Places.Count())
            full.SeatBot();
        Ask("CS_FRIEND_FOLLOW", ("user_id", friend.UserID));
        Assert.NotNull(((TableRoom)_me.Room!).SeatOf(friend));
        // One of the others has made room.
        Assert.True(full.Seats.Count < full.Places.Count() || full.Seats.Values.Any(static seat => seat.Leaves));
        // The friend stays, while others come and go.
        friend.Chip = 1_000_000_000;
        // Half an hour of play, in which seats change. His chips are plenty, so he does not go for
        // want of money.
        full.Clock.Advance(1800);
        Assert.NotNull(full.SeatOf(friend));
        // Who is there already stays in his seat.
        Ask("CS_PLAYER_SIT", ("seat", -1), ("buyin", 5_000), ("auto_chipin", false));
        Assert.NotNull(full.SeatOf(_me));
        // Following a friend to the table at which one sits already must not take the seat away.
        Ask("CS_FRIEND_FOLLOW", ("user_id", friend.UserID));
        Assert.NotNull(full.SeatOf(_me));
    }

    [Fact]
    public void ADeletedAccountLeavesNothingBehind()
    {
        var friend = new Player { UserID = 8, Social = { Friends = [7] } };
        _world.State.Players.Add(friend);
        _me.Social.Friends.Add(8);
        _me.Logins.Add("g2:a@b.c");
        _world.State.Passwords["a@b.c"] = "";
        var token = _world.Tokens.Issue("g2", "a@b.c");
        Ask("CS_DELETE_ACCOUNT");
        // What names him goes with him: his place in the friend's list, the password and the proof
        // of his login, so the token issued before is worth nothing.
        Assert.Equal([friend], _world.State.Players);
        Assert.Empty(friend.Social.Friends);
        Assert.Empty(_world.State.Passwords);
        Assert.False(_world.Tokens.Proves(token, "g2", "a@b.c"));
    }

    /// <summary>What is written, but can't be set by who reads it, is gone with the next start.</summary>
    [Theory]
    [InlineData(typeof(State))]
    [InlineData(typeof(List<Notices.Notice>))]
    public void WhatIsKeptIsReadAgain(Type kept)
    {
        var types = new List<Type> { kept };
        var lost = new List<string>();
        // The list grows while it is gone through: each type adds the types of its properties and
        // elements, until no new one turns up.
        for (var i = 0; i < types.Count; i++)
        {
            var type = JsonSerializerOptions.Default.GetTypeInfo(types[i]);
            var written = type.Properties.Where(static property => property.Get != null).ToList();
            // JSON writes such a property, but with neither a setter nor a constructor parameter
            // it can't be filled when read.
            lost.AddRange(written.Where(static property => property is { Set: null, AssociatedParameter: null }).Select(property => $"{type.Type.Name}.{property.Name}"));
            if (type.Kind == JsonTypeInfoKind.Object && written.Count == 0)
                lost.Add(type.Type.Name);   // such as a tuple, whose fields are not written
            // Types seen already are left out, or one that leads back to itself would keep the
            // loop going for ever.
            types.AddRange(written.Select(static property => property.PropertyType).Append(type.ElementType).OfType<Type>().Except(types).ToList());
        }
        Assert.Empty(lost);
    }

    [Fact]
    public void ADamagedStateIsSetAsideAndTheOneBeforeIsUsed()
    {
        var folder = Directory.CreateTempSubdirectory("velmora-state").FullName;
        (_me.ChipAtTable, _me.ChipInGame) = (300, 100);
        State.Save(folder, _world.State.ToBytes());
        // The second save makes the first one the older file, so there is a good state behind the
        // damaged one.
        State.Save(folder, [1, 2, 3]);

        var log = new List<string>();
        // The 300 at the table and the 100 in the game go back to his chips on loading, since no
        // table lives on after a restart: 5,000,000 + 400.
        Assert.Equal(5_000_400, State.Load(folder, log.Add).Players.Single().Chip);
        Assert.Single(log);
        Assert.Single(Directory.GetFiles(folder, "*.damaged-*"));

        // a file that leads to itself can be read as little as one on a bad disk
        File.CreateSymbolicLink(State.FileOf(folder), State.FileOf(folder));
        // The older file was used before and must still be there for a second time.
        Assert.Equal(5_000_400, State.Load(folder, log.Add).Players.Single().Chip);
        Assert.Equal(2, log.Count);
        Directory.Delete(folder, true);
    }

    [Fact]
    public async Task ASaveWaitsForWhoeverHoldsTheFilesForAMoment()
    {
        var folder = Directory.CreateTempSubdirectory("velmora-state").FullName;
        State.Save(folder, [1]);
        // A folder with the name of the older file stands in the way of the save, as another
        // program's lock would.
        var inTheWay = Directory.CreateDirectory(Path.Combine(folder, "state.old.json"));
        var saving = Task.Run(() => State.Save(folder, [2]));
        await Task.Delay(100);
        // Within the time in which the save still tries, so it ends well and writes the new bytes.
        inTheWay.Delete();
        await saving;
        Assert.Equal([2], File.ReadAllBytes(State.FileOf(folder)));

        File.Delete(inTheWay.FullName);
        inTheWay.Create();
        // This time the folder stays and the save gives up with an error. IOException and
        // UnauthorizedAccessException, which differ by system, both come from SystemException.
        Assert.ThrowsAny<SystemException>(() => State.Save(folder, [3]));
        Directory.Delete(folder, true);
    }

    [Fact]
    public async Task NobodyWaitsForADiskThatIsKnownToTakeNothing()
    {
        var folder = Directory.CreateTempSubdirectory("velmora-state").FullName;
        var old = Path.Combine(folder, "state.old.json");
        var keeper = new Keeper(folder, _world.State, _world.Gate, _world.Clock, static _ => { });
        // A first good save, so that there is a file to load if later ones fail.
        await keeper.Save();
        Block();
        // This one fails after its tries, and the keeper remembers it.
        await keeper.Save();
        // After a failure the next save gives up at once, so clearing the way during it comes too
        // late.
        Assert.False(await TriesAgain());
        Block();
        // The last save before the end is worth the waiting, also after a failure. Its success
        // makes the keeper patient again, which the next ordinary save shows.
        Assert.True(await TriesAgain(isLast: true));
        Block();
        Assert.True(await TriesAgain());
        Directory.Delete(folder, true);

        void Block()
        {
            // Deletes a file left by a good save and does nothing if there is none. The extra chip
            // makes the state differ from the one on disk.
            File.Delete(old);
            Directory.CreateDirectory(old);
            _me.Chip++;
        }

        async Task<bool> TriesAgain(bool isLast = false)
        {
            var saving = Task.CompletedTask;
            // The way is cleared only once the save has run into it, so it succeeds only if it
            // tries a second time.
            InTheWay.UntilAsked(() => Directory.Delete(old), () => saving = keeper.Save(isLast: isLast));
            await saving;
            // The file holds the newest chips only if this save went through.
            return State.Load(folder, Assert.Fail).Players.Single().Chip == _me.Chip;
        }
    }

    List<string> Said(Action what)
    {
        // Earlier messages are forgotten, so a Last after this call finds only what the action has
        // brought.
        _seen.Clear();
        what();
        return [.. _seen.Select(static seen => seen.Name)];
    }

    void Pass(double seconds)
    {
        // The time of day first: a timer that falls due on the way then reads the end of the step
        // and not its beginning.
        _clock.Now = _clock.Now.AddSeconds(seconds);
        _world.Clock.Advance(seconds);
    }

    [Fact]
    public void WhatIsRentedIsTakenOffWhenItEndsAndStaysInTheBag()
    {
        // From noon, one day and the rest of today are 36 hours, and the second rental makes them
        // 60. After 1 + 24 hours nothing happens; after 36 more, 61 in all, it is taken off.
        Shop.Grant(_world, _me, 1001, 1, rentDays: 1);
        Ask("CS_USER_USE_ITEM", ("item", 1001));
        Assert.Equal(1, Last("SC_USER_UPDATE_EQUIPMENT").Int("slot"));
        Pass(3600);
        Shop.Grant(_world, _me, 1001, 1, rentDays: 1);   // rented for longer
        Assert.Empty(Said(() => Pass(24 * 3600)));
        Assert.Equal(["SC_USER_REMOVE_EQUIPMENT"], Said(() => Pass(36 * 3600)));   // the rest of the first day comes on top
        Assert.Single(_me.Items);
        Assert.Equal(["SC_DIALOG"], Said(() => Ask("CS_USER_USE_ITEM", ("item", 1001))));   // says so; the code, which asks to buy, is for toys
        Assert.Equal(["SC_DIALOG_CODE"], Said(() => Ask("CS_USER_USE_ITEM", ("item", 101))));
        // Only this removes what has ended from the bag; until then it lies there unused.
        Shop.DropExpired(_world, _me);
        Assert.Empty(_me.Items);
    }

    [Fact]
    public void ATimerThatComesEarlyTakesItOffAllTheSame()
    {
        Shop.Grant(_world, _me, 1001, 1, rentDays: 1);
        Ask("CS_USER_USE_ITEM", ("item", 1001));
        _clock.Now = _me.Items.Single().Until!.Value.AddSeconds(-0.2);
        // The timer runs out while by the time of day 0.2 seconds are left. It must leave the
        // thing on and set itself again, or it would stay on for ever.
        _world.Clock.Advance(3 * 24 * 3600);
        Assert.Equal([1001], _me.Equipped);
        Assert.Equal(["SC_USER_REMOVE_EQUIPMENT"], Said(() => Pass(1)));
    }

    [Theory]
    [InlineData("buy rent", 0)]
    [InlineData("rent rent", 15)]
    [InlineData("rent buy", 0)]
    [InlineData("rent buy rent", 0)]
    public void WhatWasBoughtStaysAndDaysAreAddedToDays(string order, int days)
    {
        var told = Said(() =>
        {
            foreach (var way in order.Split(' '))
                Shop.Grant(_world, _me, 1001, 1, way == "rent" ? 7 : 0);
        });
        var until = _me.Items.Single().Until;
        // Two rentals make fourteen days. They end at the midnight after the last one, which
        // belongs to the fifteenth day from today. Bought things have no end, whatever comes
        // before or after, and are told as 0 seconds.
        Assert.Equal(days, until is null ? 0 : World.DayOf(until.Value).DayNumber - _world.Today.DayNumber);
        Assert.Equal(until is null, Last("SC_USER_UPDATE_INVENTORY").Int("seconds") == 0);
        // Only so does the client's bag believe it.
        Assert.Equal(order.Contains("rent buy"), told.Count > order.Split(' ').Length);
    }

    [Theory]
    [InlineData(1, "hotdeal_t20", "0 1 0")]
    [InlineData(2, "hotdeal_t24", "0 0 1")]
    public void APaymentBringsTheDealsAnew(int form, string product, string bought)
    {
        _clock.Now = World.Midnight(_world.Today.AddDays(1)).AddSeconds(-20);   // it may end tomorrow
        Deals.Open(_world, _me, form, 100);
        _world.State.Purchases.Add(new() { UserID = 7, Product = "x." + product, Bought = _clock.Now });
        // Bought a day before these deals were opened, so it must not count as one of them.
        _world.State.Purchases.Add(new() { UserID = 7, Product = "x." + product, Bought = _clock.Now.AddDays(-1) });
        // Twenty seconds past midnight now: the new day must not end the deals, of whose 100
        // seconds 60 are left.
        Pass(40);
        Assert.Empty(Said(() => Ask("CS_HOT_CHIP_DEAL", ("index", 1), ("set", 2))));
        Deals.Tell(_world, _me);
        var offer = Last(form == 1 ? "SC_SHOW_HOT_CHIP" : "SC_SHOW_HOT_CHIP_V2");
        // The product decides which of the three deals is marked as bought, and the others can
        // still be had.
        Assert.Equal((bought, 60), ($"{offer.Int("deal1")} {offer.Int("deal2")} {offer.Int("deal3")}", offer.Int("time")));
        Pass(61);
        Assert.Empty(Said(() => Deals.Tell(_world, _me)));
    }

    [Fact]
    public void ThePigFillsAndTellsWhatCameIn()
    {
        Assert.Equal(["SC_PIGGY_DATA", "SC_PIGGY_BREAK_PROMO"], Said(() => Pig.Enter(_world, _me)));
        Pass(24 * 3600);
        Assert.Contains("SC_PIGGY_DAILY_RECEIVED", Said(() => Pig.Enter(_world, _me)));
        // It fills by 2000 chips a second, 172,800,000 a day. What came in is told once; entering
        // again says nothing.
        Assert.Equal(24L * 3600 * 2000, Last("SC_PIGGY_DAILY_RECEIVED").Long("daily_chip"));
        Assert.DoesNotContain("SC_PIGGY_DAILY_RECEIVED", Said(() => Pig.Enter(_world, _me)));
        _me.PlayCount = 3;
        Pig.Enter(_world, _me);
        Assert.Equal(["SC_PIGGY_UPDATE"], Said(() => Pass(6)));
        // Three games have added a million each to the 2000 for each second.
        Assert.Equal((24L * 3600 + 6) * 2000 + 3_000_000, Last("SC_PIGGY_UPDATE").Long("cur_chip"));
        var chips = _me.Chip;
        Pass(5.9 * 24 * 3600);
        Pig.Break(_world, _me, Pig.Sell(_world, _me));
        // By the rate it would hold more than 1,190,000,000 by now, so this is the amount at which
        // it is full.
        Assert.Equal(1_129_000_000, _me.Chip - chips);
        Assert.Equal(0, Last("SC_PIGGY_DATA").Long("cur_chip"));
        // nobody breaks the next one in time
        _clock.Now = _clock.Now.AddDays(7);
        // No time has to pass in the world: the time of day alone shows that the week is over, and
        // an empty pig takes the old one's place.
        Assert.Equal(["SC_PIGGY_DATA", "SC_PIGGY_BREAK_PROMO"], Said(() => _world.Advance(default)));
        Assert.Equal(0, Last("SC_PIGGY_DATA").Long("cur_chip"));
    }

    /// <summary>The player went to the store with a pig before him, and the store took its time.</summary>
    [Theory]
    [InlineData(0, 60, 60)]
    [InlineData(0, 60, 30 * 3600)]
    [InlineData(7 * 24 * 3600 - 30, 60, 60)]         // its week ends meanwhile
    [InlineData(7 * 24 * 3600 - 30, 60, 30 * 3600)]
    [InlineData(7 * 24 * 3600 - 30, 3600, 60)]       // he stays there for long
    public void APigPaysWhatWasInItWhenItWasBought(int age, int sells, int delivers)
    {
        Pig.Enter(_world, _me);
        Pass(age);
        // Pressing the button fixes the amount that he is shown. What comes in afterwards is not
        // paid with it.
        Ask("CS_PIGGY_CHECK_BREAK_CHIP", ("chip", 5));
        var (shown, before) = (Last("SC_PIGGY_DATA").Long("cur_chip"), _me.Chip);
        Pass(sells);
        // The sale sets the amount, and Break pays it only when the store has delivered, up to
        // thirty hours later here.
        var sold = Pig.Sell(_world, _me);
        Pass(delivers);
        Pig.Break(_world, _me, sold);
        Assert.Equal(shown, _me.Chip - before);
        // What has come in since he went there is in the next one, or since the old one was over.
        var next = 2000L * (age == 0 ? sells + delivers : delivers);
        Assert.Equal(next, Last("SC_PIGGY_DATA").Long("cur_chip"));
        Assert.Equal(next, Pig.Sell(_world, _me));
    }

    /// <summary>The client's clock is a moment behind: he has seen the old one full.</summary>
    [Theory]
    [InlineData(2, 1_129_000_000)]
    [InlineData(20, 40_000)]
    public void WhoIsAMomentLateStillBuysThePigThatHeSaw(int late, long pays)
    {
        Pig.Enter(_world, _me);
        Pass(7 * 24 * 3600);
        // Makes the server begin the new pig, while the client may still show the old one.
        Ask("CS_PIGGY_REQUEST_DATA");
        Pass(late);
        Ask("CS_PIGGY_CHECK_BREAK_CHIP", ("chip", 5));
        // Two seconds late he still gets the full one. After twenty he has the new one, with 20 x
        // 2000 = 40,000.
        Assert.Equal(pays, Pig.Sell(_world, _me));
        // The old one can be sold only once; a second sale finds at most what the new one has
        // gathered.
        Assert.InRange(Pig.Sell(_world, _me), 0, 2000 * late);
    }

    /// <summary>What seems to have begun in the future has begun now, and lasts no longer than ever.</summary>
    [Fact]
    public void AClockThatWasSetBackLocksNobodyOut()
    {
        SignIn.Welcome(_world, _me, reconnect: false);
        Assert.True(Ask("CS_LOGIN_BONUS_RECEIVE").Chip > 0);
        Ask("CS_REQUEST_LOTTO_STOCK_HISTORY");
        _clock.Now = _clock.Now.AddDays(-400);
        Ask("CS_REQUEST_LOTTO_STOCK_HISTORY");
        // Draws from what is now the future must not be listed any more.
        Assert.All(((List<object>)Last("SC_SEND_LOTTO_STOCK_REWARD")["history"]!).Cast<Fields>(), draw => Assert.True(draw.Long("round_") <= _clock.Now.ToUnixTimeSeconds()));
        Days.Begin(_world, _me);
        SignIn.Welcome(_world, _me, reconnect: false);
        // The pig begins anew with nothing in it and a full week, 7 x 86,400 seconds, rather than
        // 400 days more.
        Assert.Equal((0, 604_800m), (Last("SC_PIGGY_DATA").Long("cur_chip"), Last("SC_PIGGY_DATA")["time_"]));
        Assert.Equal(45 * 60, Last("SC_SHOW_HOT_CHIP_V3").Int("time"));
        // The present already taken is not given a second time on the earlier date. A day later
        // the second one comes as usual.
        Assert.False(Last("SC_LOGIN_BONUS_DATA").Flag("LoginBonusRecieve"));
        Pass(24 * 3600);
        SignIn.Welcome(_world, _me, reconnect: false);
        Assert.Equal((2, true), (Last("SC_LOGIN_BONUS_DATA").Int("LoginBonusDate"), Last("SC_LOGIN_BONUS_DATA").Flag("LoginBonusRecieve")));
    }

    [Fact]
    public void HelpIsForWhoHasNothingLeft()
    {
        Assert.Equal((0, 0), Ask("CS_USER_BANKRUPT_HELPER"));
        // The text says that he still has chips.
        Assert.Contains("ยังมีชิปอยู่", Last("SC_DIALOG").Text("message"));
        _me.Chip = 0;
        Assert.Equal((10_000, 0), Ask("CS_USER_BANKRUPT_HELPER"));

        // Who looks into the lobby again and again while his last bet is open is offered some once, when it is lost.
        (_me.Chip, _me.ChipInGame) = (0, 50_000);
        for (var visit = 0; visit < 3; visit++)
        {
            Lobby.Enter(_world, _me);
            _world.Advance(TimeSpan.FromSeconds(5));
        }
        Assert.DoesNotContain(_seen, static one => one.Name == "SC_FREE_CHIP_V2");
        _me.ChipInGame = 0;
        // Three visits may have left three timers, but only one offer may come.
        _world.Advance(TimeSpan.FromSeconds(10));
        Assert.Single(_seen, static one => one.Name == "SC_FREE_CHIP_V2");
    }

    [Fact]
    public void WhoHasBetAllMayComeBackToWatch()
    {
        _me.Chip = 50_000;
        Join();
        // He sits and bets all that he has, in an arena that still takes bets.
        var room = (ArenaRoom)_me.Room!;
        Ask("CS_PLAYER_SIT_CHICKEN");
        var open = room.Arenas.First(arena => arena is { IsOpen: true, Round: < 2 });
        Assert.Equal(-50_000, Ask("CS_PLAYER_BET_CHICKEN", ("arena", open.Index), ("chips", 50_000), ("side", 1)).Chip);
        Ask("CS_USER_LEAVE_ROOM");
        Assert.Null(_me.Room);
        // He has no chips left for the 50,000 that the room asks, but his bet lies there, so he is
        // let in to the same room again.
        Join();
        Assert.Equal(room, _me.Room);

        void Join() => Ask("CS_REQUEST_JOIN_ROOM_CHICKEN", ("min_cost", 50_000), ("game", (int)PlayGame.CHICKEN));
    }
}
