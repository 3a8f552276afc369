using System.Text.Json;
using Velmora.LocalServer;

namespace Velmora.Tests.LocalServer;

/// <summary>Every chip that falls into a pig is paid once, on whatever way it is bought.</summary>
public class PigSales
{
    const string Product = "com.lorvanta.dorel.piggybank_t3";
    const int Step = 100;

    readonly Wall _wall = new();
    World _world;
    Store _store;

    public PigSales() => (_world, _store) = Open(new State { Players = [new Player { UserID = 7, Logins = ["g2:me"], PlayCount = 3 }] });

    Player Me => _world.State.Players.Single();

    (World, Store) Open(State state)
    {
        var world = new World(new Settings(), Contents.Load(), state, static fault => Assert.Fail(fault), _wall, new Random(3));
        return (world, new Store(world, new Reports()));
    }

    void Pass(double seconds)
    {
        _wall.Now += TimeSpan.FromSeconds(seconds);
        _world.Advance(TimeSpan.FromSeconds(seconds));
    }

    /// <summary>"goes" presses the pig's button, "plays" a game, "back" sees its window again, "buys" pays at the store, and "paid" is when the server hears of it.</summary>
    void Do(string step)
    {
        switch (step)
        {
            case "goes": _world.Answer(Me, "CS_PIGGY_CHECK_BREAK_CHIP", new Fields(("chip", 5L))); break;
            case "plays":
                Me.PlayCount++;
                Pig.Enter(_world, Me);
                break;
            case "back": _world.Answer(Me, "CS_PIGGY_REQUEST_DATA", new Fields()); break;
            case "buys" or "buys,unnamed": Assert.True(_store.Buy(TwoMonths.Form(("product", Product), ("user", step == "buys" ? "g2@me" : ""))).IsCompletedSuccessfully); break;
            case "paid":
                var purchase = _world.State.Purchases[^1];
                Assert.True(_store.Verify(TwoMonths.Form(("u", "g2@me"), ("g", "20"), ("t", purchase.Transaction), ("s", purchase.Signature))).IsCompletedSuccessfully);
                break;
            case "used": Assert.True(_store.Consume(TwoMonths.Form(("product", Product))).IsCompletedSuccessfully); break;
            case "restart": (_world, _store) = Open(JsonSerializer.Deserialize<State>(_world.State.ToBytes())!); break;
            case "week": Pass(7 * 24 * 3600 - Step); break;
        }
    }

    long Inside()
    {
        var inside = -1L;
        Me.Link = (name, values) => inside = name == "SC_PIGGY_DATA" ? values.Long("cur_chip") : inside;
        Do("back");
        return inside;
    }

    /// <summary>A step each 100 seconds, in which 200,000 come in, behind three million for games.</summary>
    [Theory]
    [InlineData("goes buys paid", "3.2", 0.4)]
    [InlineData("goes plays buys paid", "3.2", 1.6)]                                            // that game fills the next one
    [InlineData("buys paid", "3.2", 0.2)]                                                       // without a line
    [InlineData("buys,unnamed paid", "3.4", 0)]
    [InlineData("goes back buys paid", "3.6", 0.2)]                                             // the first time he has changed his mind
    [InlineData("goes buys back goes paid used buys paid", "3.2 0.6", 0.8)]                     // and is at the store again when the first one is paid
    [InlineData("goes buys goes restart paid paid used paid buys used paid", "3.2 0.4", 1.6)]   // proved anew, and again
    [InlineData("goes buys buys paid", "3.2", 0.6)]                                             // refused, since he owns one
    [InlineData("goes week back buys paid used buys paid", "3.2 0.8", 0.2)]                     // it has ended meanwhile
    public void APigIsPaidOnceHoweverItIsBought(string steps, string pays, double left)
    {
        Pig.Enter(_world, Me);
        _world.Advance(TimeSpan.FromSeconds(6));
        var paid = new List<long>();
        foreach (var step in steps.Split(' '))
        {
            Pass(Step);
            var before = Me.Chip;
            Do(step);
            if (Me.Chip != before)
                paid.Add(Me.Chip - before);
        }
        Assert.Equal(pays, string.Join(' ', paid.Select(static chips => chips / 1e6)));
        Assert.Equal(left * 1e6, Inside());
    }

    [Fact]
    public void AnOldPigThatHoldsLessThanNothingIsEmpty()
    {
        var since = JsonSerializer.Serialize(_wall.Now);
        Me.Bonuses.Pig = JsonSerializer.Deserialize<Pig>($$"""{"Since":{{since}},"Won":-10000000,"Weighed":[{"At":{{since}},"Chips":5,"Won":5}]}""")!;
        Assert.Equal(0, Inside());
    }
}
