/*
 * Plays sixty days of random actions against one world and keeps its own account, in local
 * variables, of what should be true. Each round moves the clock, delivers due orders, lets the
 * account pass midnight or the month's end, does one thing and compares. Answers land in _told,
 * from which the test removes a message to see whether a new one comes. Balance changes go through
 * Brings, which also notices chips that came or went unannounced.
 */
using System.Text.Json;
using Microsoft.AspNetCore.Http;
using Velmora.LocalServer;

namespace Velmora.Tests.LocalServer;

/// <summary>
/// A player lives through two months, and each day is what a calendar on the wall says: presents, the wheel's month, what was rented,
/// and a balance that only changes by what was told.
/// </summary>
public class TwoMonths
{
    /// <summary>
    /// Days and months are counted at seven hours ahead of UTC, while the server is given UTC. At
    /// 00:30 on the 21st here it is still 17:30 on the 20th there, so a server counting in UTC
    /// would be caught.
    /// </summary>
    sealed class Wall : TimeProvider
    {
        public DateTimeOffset Now = new(2026, 1, 20, 8, 0, 0, TimeSpan.FromHours(7));
        public override DateTimeOffset GetUtcNow() => Now.ToUniversalTime();
        public DateOnly Today => DateOnly.FromDateTime(Now.DateTime);
        public int Month => Now.Month;
    }

    const int Rented = 1001, Owned = 2001;
    const string Package = "com.lorvanta.dorel.";

    /// <summary>
    /// Chips of the wheel by tier. Tiers start at 1, so the first entry is a filler.
    /// </summary>
    static readonly long[] _tiers = [0, 1_000_000, 12_000_000, 70_000_000, 375_000_000, 2_000_000_000, 7_120_000_000];
    /// <summary>
    /// What must have been paid in the month to spin a tier, and the factor for each result. Tier 2
    /// with result 3 brings 12,000,000 * 6 = 72,000,000.
    /// </summary>
    static readonly int[] _opens = [0, 50, 300, 700, 1500, 4000, 8900], _times = [0, 2, 4, 6, 8, 2, 4, 6, 10];

    readonly Wall _wall = new();
    readonly World _world;
    readonly Store _store;
    readonly Player _me = new() { UserID = 7, Chip = 50_000_000, Gold = 1_000_000, VIPLevel = 15, Logins = ["g2:me"], Created = new(2026, 1, 1, 0, 0, 0, TimeSpan.Zero) };
    /// <summary>
    /// Holds the last message of each name.
    /// </summary>
    readonly Dictionary<string, Fields> _told = [];
    /// <summary>
    /// What the balance should be. Brings alone changes it after the start.
    /// </summary>
    long _balance;

    public TwoMonths()
    {
        _world = new World(new Settings(), Contents.Load(), new State(), _ => { }, _wall, new Random(3));
        _world.State.Players.Add(_me);
        // One tab: index 0 rents for 7 days, 1 lends for 3, and 2 sells the same item as 1 for
        // good. At one chip each, a purchase shows in the balance without draining it.
        _world.Contents.Shop = [[new() { Item = Rented, Chip = 1, Rent = 7 }, new() { Item = Owned, Chip = 1, Rent = 3 }, new() { Item = Owned, Chip = 1 }]];
        _store = new Store(_world, new Reports());
        _balance = _me.Chip;
    }

    // ---- what the player does

    /// <summary>The server may have been started anew meanwhile.</summary>
    void SignsIn()
    {
        _me.Link = null;
        // Sent through JSON, so that bonuses kept outside the saved form would be lost here.
        _me.Bonuses = JsonSerializer.Deserialize<Bonuses>(JsonSerializer.Serialize(_me.Bonuses))!;
        Assert.Equal(_me, SignIn.Open(_world, new Fields(("LoginType", "g2"), ("Id", "me"), ("Pwd", _world.Tokens.Issue("g2", "me")), ("LineUrl", ""), ("lang_code", 0L), ("FirstName", "")), out _));
        _me.Link = (name, values) => _told[name] = Packer.Unpack(Messages.Named(name), Packer.Pack(Messages.Named(name), values).AsSpan(4));
        SignIn.Welcome(_world, _me, reconnect: false);
    }

    void Asks(string message, params ReadOnlySpan<(string, object?)> values)
    {
        var named = Messages.Named(message);
        _world.Answer(_me, message, Packer.Unpack(named, Packer.Pack(named, new Fields(values)).AsSpan(4)));
    }

    /// <summary>By how much the balance changes, which is otherwise the same as ever.</summary>
    void Brings(long chips, Action what)
    {
        // Checked before as well, so that a change since the last call is found here and not
        // mistaken for part of this one.
        Assert.Equal(_balance, _me.Chip);
        what();
        Assert.Equal(_balance += chips, _me.Chip);
    }

    internal static HttpContext Form(params (string Name, string Value)[] fields)
    {
        var context = new DefaultHttpContext();
        context.Request.Form = new FormCollection(fields.ToDictionary(static field => field.Name, static field => new Microsoft.Extensions.Primitives.StringValues(field.Value)));
        return context;
    }

    Purchase Buys(string product)
    {
        // The handlers must finish without waiting, as nobody awaits them. The new purchase is
        // read from the end of the list.
        Assert.True(_store.Buy(Form(("product", Package + product))).IsCompletedSuccessfully);
        return _world.State.Purchases[^1];
    }

    /// <summary>
    /// The store's two steps, in this order: the signature is checked, then the product is
    /// consumed. The caller expects the chips within this call.
    /// </summary>
    void Delivers(Purchase purchase)
    {
        Assert.True(_store.Verify(Form(("u", "g2@me"), ("g", "20"), ("t", purchase.Transaction), ("s", purchase.Signature))).IsCompletedSuccessfully);
        Assert.True(_store.Consume(Form(("product", purchase.Product))).IsCompletedSuccessfully);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void EachDayIsWhatTheCalendarOnTheWallSays(int seed)
    {
        // Each seed gives another course of events, which can be repeated when it fails.
        var random = new Random(seed);
        var taken = new Dictionary<DateOnly, int>();
        // What was last told: the date, the calendar's number, whether its present still waits,
        // and the reward of the card game.
        var (day, number, waits, cards) = (default(DateOnly), 0, false, 0L);
        var paid = new Dictionary<int, long>();
        // The wheel's tier, the month it belongs to, and the result not yet accepted, with 0 for
        // none.
        var (tier, wheelOf, prize) = (1, _wall.Month, 0);
        // The first day without the item, or null if he hasn't got it.
        DateOnly? rent = null, lent = null;
        var owned = false;
        var ordered = new List<(Purchase Purchase, long Chips, int Baht, DateTimeOffset Comes)>();
        var days = new HashSet<DateOnly>();

        SignsIn();
        LooksAtTheDay();
        for (var end = _wall.Now.AddDays(60); _wall.Now < end; )
        {
            // Late in the evening more happens, so that midnight finds him at something.
            var seconds = random.Next(_wall.Now.Hour is 23 or 0 ? 600 : 9_000);
            _wall.Now = _wall.Now.AddSeconds(seconds);
            _world.Advance(TimeSpan.FromSeconds(seconds));
            // Copied, because delivered orders are removed from the list inside the loop.
            foreach (var order in ordered.Where(order => order.Comes <= _wall.Now).ToList())
            {
                Brings(order.Chips, () => Delivers(order.Purchase));
                // Counts for the month of delivery, even if it was ordered in the month before.
                paid[_wall.Month] = paid.GetValueOrDefault(_wall.Month) + order.Baht;
                ordered.Remove(order);
            }
            // The game says now and then that it is still there.
            Asks("CS_PING_TIME");
            if (_told.ContainsKey("SC_LOGIN_BONUS_DATA"))
                LooksAtTheDay();
            // A new month starts the wheel again at tier 1, but not while a prize is pending: that
            // one keeps its tier and month until it is accepted.
            if (tier > 1 && prize == 0 && wheelOf != _wall.Month)
                tier = 1;
            if (prize == 0)
                wheelOf = _wall.Month;
            // A comparison with null is false, so this does nothing without a rental.
            if (rent <= _wall.Today)
                rent = null;
            if (lent <= _wall.Today)
                lent = null;

            // When a guard fails, the round passes without an action.
            switch (random.Next(12))
            {
                case 0:
                    SignsIn();
                    Assert.Equal(paid.GetValueOrDefault(_wall.Month), _told["SC_USER_DATA"].Long("AccumulatePay"));
                    LooksAtTheDay();
                    break;
                case 1 or 2:
                    Asks("CS_USER_LEAVE_ROOM");
                    LooksAtTheDay();
                    break;
                // Left on the 7th, 14th, 21st and 28th, which breaks the row of days and sends the
                // calendar back to 1.
                case 3 or 4 when _wall.Today.Day % 7 > 0:   // on some days he leaves it there
                    // As it was last told, whatever the hour.
                    Brings(waits ? _world.Contents.LoginBonus[number - 1].Sum(ware => _world.Contents.ChipPacks.GetValueOrDefault(ware.Item) * ware.Quantity) : 0, () => Asks("CS_LOGIN_BONUS_RECEIVE"));
                    if (waits)
                        taken[_wall.Today] = number;
                    waits = false;
                    break;
                case 5:
                    // Half as much again, rounded down: 1,001 brings 1,501. A second request
                    // brings 0 until new cards are told.
                    Brings(cards + cards / 2, () => Asks("CS_DAILY_BONUS_RECEIVE_EX", ("count", 0)));
                    cards = 0;
                    break;
                case 6:
                    var (product, baht) = random.Next(3) switch { 0 => ("gold_t1", 35), 1 => ("hotdeal_t8", 279), _ => ("gold_t20", 699) };
                    // At most one open order for each product.
                    if (!ordered.Exists(order => order.Purchase.Product == Package + product))
                        ordered.Add((Buys(product), _world.Contents.Products[product].Chips, baht, Later()));
                    break;
                case 7 when !ordered.Exists(static order => order.Purchase.Product.EndsWith("piggybank_t3")):
                    Asks("CS_PIGGY_CHECK_BREAK_CHIP", ("chip", 0));
                    // The amount is fixed at the order, as the bank may hold another one by the
                    // time of delivery.
                    ordered.Add((Buys("piggybank_t3"), _told["SC_PIGGY_DATA"].Long("cur_chip"), 99, Later()));
                    break;
                case 8:
                    // Tier 2 opens at 300 baht, so 279 + 35 are enough and 279 alone are not.
                    // Above tier 6 nothing can be spun.
                    var reached = tier <= 6 && paid.GetValueOrDefault(_wall.Month) >= _opens[tier];
                    _told.Remove("SC_SEND_WHEEL_RESULT");
                    Asks("CS_PIAP_SPIN_WHEEL", ("gold", 1000));
                    Assert.Equal(reached, _told.TryGetValue("SC_SEND_WHEEL_RESULT", out var result));
                    prize = result?.Int("result") ?? prize;
                    break;
                case 9:
                    Asks("CS_PIAP_REQUEST_WHEEL");
                    Assert.Equal((tier, prize, prize > 0 ? "pending" : "ready"),
                        (_told["SC_SEND_WHEEL_DATA"].Int("tier"), _told["SC_SEND_WHEEL_DATA"].Int("result"), _told["SC_SEND_WHEEL_DATA"].Text("state")));
                    if (random.Next(2) == 0)
                        break;
                    Brings(prize > 0 ? _tiers[tier] * _times[prize] : 0, () => Asks("CS_PIAP_ACCEPT_CHIP", ("chip", 0)));
                    // Accepted in its own month, the prize leads to the next tier; accepted in a
                    // later one, to tier 1 of the new month.
                    if (prize > 0)
                        (tier, wheelOf, prize) = (wheelOf == _wall.Month ? tier + 1 : 1, _wall.Month, 0);
                    break;
                case 10:
                    Brings(-1, () => Asks("CS_USER_BUY_ITEM", ("tab", 0), ("index", 0)));
                    // The day of purchase doesn't count: rented on the 20th, it is gone on the
                    // 28th. Renting again adds 7 days to the end.
                    rent = (rent ?? _wall.Today.AddDays(1)).AddDays(7);
                    if (!_me.Equipped.Contains(Rented))
                        Asks("CS_USER_USE_ITEM", ("item", Rented));
                    break;
                case 11:
                    var forGood = random.Next(20) == 0;
                    Brings(-1, () => Asks("CS_USER_BUY_ITEM", ("tab", 0), ("index", forGood ? 2 : 1)));
                    owned |= forGood;
                    // Runs on even when the item is owned, where the check below ignores it.
                    lent = (lent ?? _wall.Today.AddDays(1)).AddDays(3);
                    break;
            }
            // An expired rental must also have been taken off.
            Assert.Equal(rent != null, _me.Equipped.Contains(Rented));
            // Until is empty for an item owned for good, and one that has passed counts as none.
            // Otherwise its date at the wall must be the first day without it.
            Assert.Equal(owned ? null : lent, _me.Items.Find(static item => item.ItemID == Owned)?.Until is { } until && until > _wall.Now ? DateOnly.FromDateTime(until.ToOffset(_wall.Now.Offset).DateTime) : null);
        }
        Assert.Equal([1, 2, 3], paid.Keys.Order());
        // Guards the test itself: enough presents taken, some in a row and some missed, on nearly
        // all days.
        Assert.True(taken.Count is > 30 and < 57 && taken.Values.Max() > 3 && days.Count > 50, $"{taken.Count} presents, up to day {taken.Values.Max()}, {days.Count} days seen");

        // At once, within the hour, or within about 55 hours, so that deliveries also fall behind
        // midnight or the end of a month.
        DateTimeOffset Later() => _wall.Now.AddSeconds(random.Next(3) switch { 0 => 0, 1 => random.Next(3_600), _ => random.Next(200_000) });

        // Whoever has been told today isn't told again, but at a sign-in.
        void LooksAtTheDay()
        {
            days.Add(_wall.Today);
            if (!_told.Remove("SC_LOGIN_BONUS_DATA", out var calendar) || !_told.Remove("SC_DAILY_BONUS_DATA", out var game))
            {
                Assert.Equal(day, _wall.Today);
                return;
            }
            // The number follows yesterday's present, from 18 back to 1, and a missed day leads to
            // 1. If today's is already taken, its number stays.
            if (day != _wall.Today)
                number = taken.TryGetValue(_wall.Today, out var today) ? today : taken.TryGetValue(_wall.Today.AddDays(-1), out var yesterday) ? yesterday % 18 + 1 : 1;
            (day, waits) = (_wall.Today, !taken.ContainsKey(_wall.Today));
            Assert.Equal((number, waits), (calendar.Int("LoginBonusDate"), calendar.Flag("LoginBonusRecieve")));
            // Single also checks that the gifts of earlier days don't pile up.
            Assert.Equal(_wall.Today, World.DayOf(_me.Social.Gifts.Single().Sent));   // the hostess's
            cards = game.Long("totalReward");
        }
    }
}
