/*
 * Checks the services around the game over HTTP: the page that shows reports, the faults that can
 * be switched on, rewards for videos, the store, and the other sign-ins. Most tests put a player
 * into the server's state with Somebody, send what the client would send, and then read the result
 * from the same player object. A purchase takes two steps: /store/buy gives a transaction with its
 * signature, and /android.php pays once both are brought back. Buy does both, while tests that
 * change something in between call Prove themselves.
 */
using System.Net;
using System.Net.Http.Json;
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;
using Velmora.LocalServer;

namespace Velmora.Tests.LocalServer;

/// <summary>What surrounds the game: reports, ads, purchases, other sign-ins.</summary>
public sealed class WebServiceTests : WebTest
{
    static async Task<JsonElement> Read(HttpResponseMessage answer) => JsonDocument.Parse(await answer.Content.ReadAsStringAsync()).RootElement;

    Player Somebody()
    {
        var player = new Player { UserID = 7, Logins = ["g2:a@b.c"], Chip = 1000, Gold = 5 };
        lock (Server.World.Gate)
            Server.World.State.Players.Add(player);
        return player;
    }

    [Fact]
    public async Task ReportsAreShownAndNothingInThemIsRun()
    {
        await Http.PostAsJsonAsync("/api/v1/entrypoint/activity", new { event_name = "first_open", user_name = "<script>x</script>", payload = "{}" });
        await Http.PostAsJsonAsync("/submit/20", new { key = "the-access-key", message = "It broke\nat Here", username = "g2@a@b.c" });
        await Http.PostAsJsonAsync("/analytics", new { @event = "login", user = "u", parameters = new { method = "g2" } });
        Assert.Equal(HttpStatusCode.BadRequest, (await Http.PostAsync("/api/v1/entrypoint/activity", new StringContent("[1"))).StatusCode);

        var page = await Http.GetStringAsync("/");
        // The reported name may only show up escaped, and the access key of the report not at all.
        foreach (var part in new[] { "first_open", "&lt;script&gt;", "at Here", "login", "/android.php" })
            Assert.Contains(part, page);
        Assert.DoesNotContain("<script>x", page);
        Assert.DoesNotContain("the-access-key", page);
    }

    [Fact]
    public async Task OnlyThePageItselfSwitchesServices()
    {
        async Task<HttpStatusCode> Switch(string origin)
        {
            using var request = new HttpRequestMessage(HttpMethod.Post, "/faults") { Content = new FormUrlEncodedContent([new("service", "push"), new("fault", "fails")]) };
            request.Headers.Add("Origin", origin);
            return (await Http.SendAsync(request)).StatusCode;
        }
        async Task<HttpStatusCode> Register() => (await Http.PostAsJsonAsync("/v1/register/9/android", new { token = "t", u = "g2@a@b.c", d = "device" })).StatusCode;
        Assert.Equal(HttpStatusCode.Forbidden, await Switch("http://elsewhere.test"));
        Assert.Equal(HttpStatusCode.OK, await Register());
        // The answer to this one isn't looked at; that the push service fails from now on is proof
        // enough that the switch was accepted.
        await Switch($"http://127.0.0.1:{Server.WebPort}");
        Assert.Equal(HttpStatusCode.InternalServerError, await Register());
    }

    /// <summary>
    /// Each case sets one header. An origin must be the server's own, so another port on the same
    /// address is foreign, and so is the "null" that browsers send for pages without an origin of
    /// their own. Of the two hosts, localhost with the right port is answered.
    /// </summary>
    [Theory]
    [InlineData("http://elsewhere.test", null, false)]
    [InlineData("null", null, false)]
    [InlineData("http://127.0.0.1:1", null, false)]
    [InlineData(null, "rebound.test", false)]
    [InlineData(null, "localhost", true)]
    public async Task PagesFromElsewhereReachNothing(string? origin, string? host, bool answered)
    {
        Somebody();
        foreach (var (method, path) in new[] { (HttpMethod.Post, "/store/buy"), (HttpMethod.Get, "/store/products"), (HttpMethod.Get, "/") })
        {
            using var request = new HttpRequestMessage(method, path);
            if (method == HttpMethod.Post)
                request.Content = new FormUrlEncodedContent([new("product", "com.lorvanta.dorel.gold_t4")]);
            if (origin != null)
                request.Headers.Add("Origin", origin);
            request.Headers.Host = host == null ? null : $"{host}:{Server.WebPort}";
            Assert.Equal(answered ? HttpStatusCode.OK : HttpStatusCode.Forbidden, (await Http.SendAsync(request)).StatusCode);
        }
        // Of the three requests only the one to /store/buy adds a purchase, so a refused one must
        // leave the list empty.
        Assert.Equal(answered ? 1 : 0, Server.World.State.Purchases.Count);
    }

    [Fact]
    public async Task AWatchedVideoIsPaidUntilTheDayIsUsedUp()
    {
        var player = Somebody();
        var chips = player.Chip;
        // The JSON goes out as Base64 and is escaped once here and once more by the form, so the
        // server has to undo both layers.
        static string Payload(string json) => Uri.EscapeDataString(Convert.ToBase64String(Encoding.UTF8.GetBytes(json)));
        async Task<HttpStatusCode> Watch(string user, string game) => (await Post("/reward", ("user_id", Payload($$"""{"u":"{{user}}"}""")),
            ("custom_data", Payload($$"""{"s":0,"v":"3.4","r":"lobby","g":"{{game}}"}""")))).StatusCode;

        // An unknown player, another game and unreadable payloads are refused, and as the sum
        // below shows, none of them uses up one of the five videos of the day.
        Assert.Equal(HttpStatusCode.BadRequest, await Watch("g2@nobody@b.c", "20"));
        Assert.Equal(HttpStatusCode.BadRequest, await Watch("g2@a@b.c", "21"));
        Assert.Equal(HttpStatusCode.BadRequest, (await Post("/reward", ("user_id", "%%"), ("custom_data", "x"))).StatusCode);
        for (var i = 0; i < 5; i++)
            Assert.Equal(HttpStatusCode.OK, await Watch("g2@a@b.c", "20"));
        Assert.Equal(HttpStatusCode.BadRequest, await Watch("g2@a@b.c", "20"));
        Assert.Equal(chips + 5 * Server.World.Contents.Videos.Chips, player.Chip);
        var quota = await Read(await Post("/user.php", ("User", "g2@a@b.c"), ("ServerId", "0"), ("GameId", "20")));
        Assert.Equal((5, 5), (quota.GetProperty("max_view_daily").GetInt32(), quota.GetProperty("current").GetInt32()));
        Wall.Now += TimeSpan.FromDays(1);
        Assert.Equal(HttpStatusCode.OK, await Watch("g2@a@b.c", "20"));
    }

    [Fact]
    public async Task APurchaseIsPaidOutOnceAndOnlyWithItsProof()
    {
        var player = Somebody();
        var gold = player.Gold;
        const string product = "com.lorvanta.dorel.gold_t4";
        var bought = await Read(await Post("/store/buy", ("product", product)));
        async Task<string> Verify(string signature) => (await Read(await Post("/android.php", ("g", "20"), ("c", "0"), ("u", "g2@a@b.c"),
            ("t", bought.GetProperty("transaction").GetString()!), ("s", signature)))).GetProperty("status").GetString()!;

        Assert.NotEqual("ok", await Verify("forged"));
        Assert.Equal((gold, 0), (player.Gold, player.AccumulatePay));
        // The same proof may come twice. It is answered "ok" both times but paid once: gold goes
        // from 5 to 1395.
        Assert.Equal(["ok", "ok"], [await Verify(bought.GetProperty("signature").GetString()!), await Verify(bought.GetProperty("signature").GetString()!)]);
        Assert.Equal((gold + 1390, 139), (player.Gold, player.AccumulatePay));

        // Until it is consumed, a product counts as owned and can't be bought again.
        Assert.Equal(HttpStatusCode.BadRequest, (await Post("/store/buy", ("product", product))).StatusCode);
        Assert.Equal(1, (await Read(await Http.GetAsync("/store/owned"))).GetArrayLength());
        await Post("/store/consume", ("product", product));
        Assert.Equal(HttpStatusCode.OK, (await Post("/store/buy", ("product", product))).StatusCode);
        // Another window may say it once more: the next one isn't paid out yet.
        await Post("/store/consume", ("product", product));
        Assert.Equal(1, (await Read(await Http.GetAsync("/store/owned"))).GetArrayLength());
    }

    [Fact]
    public async Task APurchaseIsForWhoBoughtItWhoeverBringsTheProof()
    {
        var (player, other) = (Somebody(), new Player { UserID = 8, Logins = ["ln:other"] });
        lock (Server.World.Gate)
            Server.World.State.Players.Add(other);
        // The purchase carries its buyer, and that name outweighs the one who brings the proof:
        // gold is 5 + 1390 = 1395 for the first and stays 0 for the second.
        var bought = await Read(await Post("/store/buy", ("product", "com.lorvanta.dorel.gold_t4"), ("user", "g2@a@b.c")));
        await Prove(bought, "ln@other");
        Assert.Equal((5 + 1390, 0), (player.Gold, other.Gold));

        // Of who has deleted his account nothing stays that nobody can buy any more.
        bought = await Read(await Post("/store/buy", ("product", "com.lorvanta.dorel.gold_t10"), ("user", "g2@a@b.c")));
        lock (Server.World.Gate)
            Server.World.State.Players.Remove(player);
        // There is nobody left to pay, yet the proof has to be accepted when another player brings
        // it.
        var proved = await Read(await Prove(bought, "ln@other"));
        Assert.Equal("ok", proved.GetProperty("status").GetString());
    }

    [Fact]
    public async Task ADealIsPaidForItsPurchaseAndNotBecauseTheGameSaysSo()
    {
        var player = Somebody();
        var seen = new List<(string Message, Fields Values)>();
        // Link is called with the messages for the player, and here keeps them in order, so that
        // Bought can take the newest list.
        player.Link = (message, values) => seen.Add((message, values));
        void Say(string message)
        {
            lock (Server.World.Gate)
                Server.World.Answer(player, message, new Fields(("index", 3)));
        }
        List<int> Bought() => (List<int>)seen.Last(next => next.Message == "SC_SHOW_HOT_CHIP_V3").Values["purchasedIndex"]!;

        Deals.BeginDay(Server.World, player);
        Say("CS_HOT_CHIP_DEAL_V3");
        // The game's own claim brings one message, with an empty list, and no chips. Only the
        // proved purchase puts 3 into the list and pays.
        Assert.Single(seen);
        Assert.Empty(Bought());
        Assert.Equal(1000, player.Chip);

        await Buy("hotdeal_t8");
        Assert.Equal([3], Bought());
        Assert.Equal(1000 + 558_000_000, player.Chip);

        // worth several VIP levels at once
        await Buy("hotdeal_t45");
        Assert.Equal(4, player.VIPLevel);
    }

    [Fact]
    public async Task TheLastDancePaysWhatItsWindowPromises()
    {
        var player = Somebody();
        player.VIPLevel = 3;
        await Buy("bankrupt_t3");
        Assert.Equal(1000 + Client.VIPBenefit.LASTDANCE[3], player.Chip);
    }

    [Fact]
    public async Task ASuperChipPaysWhatWasShownWhenItWasBoughtAlsoOnTheNextDay()
    {
        var player = Somebody();
        (player.Bonuses.Cards, player.VIPLevel) = ("999912", 3);
        // The cards and the level at the time of buying decide, not those at the time of the
        // proof: 2000 * (122,000 + 3,660) is 251,320,000 chips on top of the 1000.
        var bought = await Read(await Post("/store/buy", ("product", "com.lorvanta.dorel.logindeal_t3"), ("user", "g2@a@b.c")));
        (player.Bonuses.Cards, player.VIPLevel) = ("000012", 4);
        await Prove(bought);
        Assert.Equal(1000 + 2000 * (122_000 + 3_660), player.Chip);
    }

    /// <summary>Who bought it, or what was shown, isn't known of each.</summary>
    [Fact]
    public async Task ASuperChipWithoutAnAmountPaysByTheCardsOfTheDay()
    {
        var player = Somebody();
        player.Bonuses.Cards = "000012";
        // Buy names no user to the store, so the cards at the time of the proof count: 2000 *
        // 50,000 = 100,000,000 chips.
        await Buy("logindeal_t3");
        Assert.Equal(1000 + 2000 * 50_000, player.Chip);
    }

    [Fact]
    public async Task ThePackageForNewPlayersIsGoneOnceItIsDelivered()
    {
        var told = new List<object?>();
        // Link is set before the purchase, because the message is sent while that is handled.
        // Other messages are noted as null, so a 0 in the list can only come from the package's
        // time.
        Somebody().Link = (message, values) => told.Add(message == "SC_USER_NEWBIE_PACKAGE" ? values["NewbiePackageTimeLeft"] : null);
        await Buy("newbie_t4");
        Assert.Contains(0, told);
    }

    /// <summary>With its proof.</summary>
    async Task Buy(string product) => await Prove(await Read(await Post("/store/buy", ("product", "com.lorvanta.dorel." + product))));

    Task<HttpResponseMessage> Prove(JsonElement bought, string user = "g2@a@b.c") =>
        Post("/android.php", ("g", "20"), ("u", user), ("t", bought.GetProperty("transaction").GetString()!), ("s", bought.GetProperty("signature").GetString()!));

    [Fact]
    public async Task AnotherSignInGivesAProfileAndAWayIn()
    {
        var login = await Read(await Post("/facebook/login", ("name", "สมชาย ใจดี"), ("picture", "pixel.png")));
        var (id, token) = (login.GetProperty("user_id").GetString()!, login.GetProperty("access_token").GetString()!);
        var me = await Read(await Http.GetAsync($"/me?fields=id,first_name,middle_name,last_name,gender&access_token={token}"));
        // The name is split at the space, and what isn't known, here the middle name and the
        // gender, is left out although asked for. Unescape turns escape sequences into letters,
        // whichever way the JSON was written.
        Assert.Equal($$"""{"id":"{{id}}","first_name":"สมชาย","last_name":"ใจดี"}""", Regex.Unescape(me.GetRawText()));
        Assert.Equal(HttpStatusCode.BadRequest, (await Http.GetAsync("/me?fields=id&access_token=x")).StatusCode);
        Assert.True(Server.World.Tokens.Proves(token, "fb", id));

        var picture = (await Read(await Http.GetAsync($"/{id}/picture?g&width=100&height=100&redirect=false"))).GetProperty("data").GetProperty("url").GetString()!;
        // The address is used exactly as it comes, with its ampersand in the HTML form, and must
        // still lead to a picture: 0x89 is the first byte of a PNG.
        Assert.Contains("&#x26;", picture);
        Assert.Equal(0x89, (await Http.GetByteArrayAsync(picture))[0]);

        // the people of the contents file have faces, too
        Assert.Contains("/face02.png", (await Read(await Http.GetAsync("/u800001/picture?g&redirect=false"))).GetProperty("data").GetProperty("url").GetString());
        Assert.Matches("/face[01][0-9].png", (await Read(await Http.GetAsync("/u700003/picture?g&redirect=false"))).GetProperty("data").GetProperty("url").GetString());

        var line = await Read(await Post("/line/login", ("name", "สมหญิง"), ("picture", "face01.jpg")));
        Assert.True(Server.World.Tokens.Proves(line.GetProperty("accessToken").GetString()!, "ln", line.GetProperty("userId").GetString()!));
        Assert.Equal(HttpStatusCode.BadRequest, (await Post("/line/login", ("name", "x"), ("picture", "../a"))).StatusCode);
    }
}
