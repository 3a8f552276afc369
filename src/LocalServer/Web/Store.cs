using System.Globalization;
using System.Security.Cryptography;
using System.Text.Json;
using Microsoft.AspNetCore.Http;

namespace Velmora.LocalServer;

/// <summary>Something bought at the store. It counts once, for the player who bought it, whoever proves it.</summary>
public sealed class Purchase
{
    public string Product { get; set; } = "";
    public string Token { get; set; } = "";
    public string Transaction { get; set; } = "";
    public string Signature { get; set; } = "";
    public DateTimeOffset Bought { get; set; }
    /// <summary>Who bought it; 0 if the store was not told.</summary>
    public int Buyer { get; set; }
    /// <summary>What the buyer was shown for a super chip, or what was in his pig; 0 for everything else, and where nobody knows.</summary>
    public long Chips { get; set; }
    /// <summary>Who was paid.</summary>
    public int UserID { get; set; }
    /// <summary>Until then the store lists it among what is owned, and does not sell it again.</summary>
    public bool Consumed { get; set; }
}

/// <summary>
/// A phone's store, where nothing really costs money, and the payment service to which the game takes each purchase. Only what
/// is proved there reaches the player's account.
/// </summary>
sealed class Store(World world, Reports reports)
{
    const string Package = "com.lorvanta.dorel.";
    const string SuperChip = "logindeal_t3", Piggy = "piggybank_t3";
    const string Game = "20";
    const int Remembered = 1_000;

    public Task Products(HttpContext context) => context.Response.WriteAsJsonAsync(world.Contents.Products.Select(product => new
    {
        productId = Package + product.Key,
        title = product.Value.Name,
        description = product.Value.Name,
        price = $"฿{product.Value.Baht.ToString("n2", CultureInfo.InvariantCulture)}",
        priceAmount = product.Value.Baht,
        currencyCode = "THB",
    }));

    /// <summary>"product" is a full id, "user" who buys. The answer is what a phone's store gives the game: a record with its proof.</summary>
    public async Task Buy(HttpContext context)
    {
        var form = await WebServices.Form(context);
        var product = form["product"].ToString();
        var known = product.StartsWith(Package) && world.Contents.Products.ContainsKey(product[Package.Length..]);
        Purchase? purchase = null;
        lock (world.Gate)
            if (known && !world.State.Purchases.Exists(old => !old.Consumed && old.Product == product))
            {
                var buyer = world.FindLogin(form["user"].ToString());
                var token = RandomNumberGenerator.GetHexString(32, lowercase: true);
                purchase = new Purchase
                {
                    Product = product,
                    Token = token,
                    Transaction = JsonSerializer.Serialize(new { productId = product, purchaseToken = token, purchaseTime = world.Time.GetUtcNow().ToUnixTimeMilliseconds() }),
                    Signature = Convert.ToBase64String(RandomNumberGenerator.GetBytes(32)),
                    Bought = world.Time.GetUtcNow(),
                    Buyer = buyer?.UserID ?? 0,
                    Chips = buyer == null ? 0 : product[Package.Length..] switch
                    {
                        SuperChip => Bonuses.SuperChipOf(world, buyer),
                        Piggy => Pig.Sell(world, buyer),
                        _ => 0,
                    },
                };
                world.Keeper.Must();
                if (world.State.Purchases.Count >= Remembered)
                    world.State.Purchases.RemoveAt(0);
                world.State.Purchases.Add(purchase);
            }
        if (purchase != null)
        {
            await context.Response.WriteAsJsonAsync(Record(purchase));
            return;
        }
        // the codes of a phone's store: no such item, or it is owned already
        context.Response.StatusCode = 400;
        await context.Response.WriteAsJsonAsync(new { code = known ? 7 : 4, productId = product, error = known ? "already owned" : "no such product" });
    }

    /// <summary>What was bought and not consumed yet, for a game that starts again.</summary>
    public Task Owned(HttpContext context)
    {
        object[] owned;
        lock (world.Gate)
            owned = [.. world.State.Purchases.Where(purchase => !purchase.Consumed).Select(Record)];
        return context.Response.WriteAsJsonAsync(owned);
    }

    public async Task Consume(HttpContext context)
    {
        var product = (await WebServices.Form(context))["product"].ToString();
        lock (world.Gate)
        {
            world.Keeper.Must();
            foreach (var purchase in world.State.Purchases.Where(purchase => purchase.Product == product && purchase.UserID != 0))
                purchase.Consumed = true;
        }
        await context.Response.WriteAsync("{}");
    }

    /// <summary>The payment service: "t" with its signature "s" is a purchase, "u" who asks. Asked twice, it says "ok" twice and pays once.</summary>
    public async Task Verify(HttpContext context)
    {
        var form = await WebServices.Form(context);
        var user = form["u"].ToString();
        string status, product;
        lock (world.Gate)
            (status, product) = Accept(user, form["g"].ToString(), form["t"].ToString(), form["s"].ToString());
        reports.Add("payments", status, user, product);
        await context.Response.WriteAsJsonAsync(new { status });
    }

    (string Status, string Product) Accept(string user, string game, string transaction, string signature)
    {
        var purchase = world.State.Purchases.Find(purchase => purchase.Transaction == transaction && purchase.Signature == signature);
        if (game != Game || purchase == null || !world.Contents.Products.TryGetValue(purchase.Product[Package.Length..], out var product))
            return ("invalid", "");
        // the buyer may have deleted his account, and the store would never sell that product again
        if ((world.State.Players.Find(player => player.UserID == purchase.Buyer) ?? world.FindLogin(user)) is not { } player)
            return ("unknown user", purchase.Product);
        if (purchase.UserID != 0)
            return ("ok", purchase.Product);
        world.Keeper.Must();
        purchase.UserID = player.UserID;
        Mails.Tell(world, player, "iap", SourceOf(purchase), () => Deliver(player, purchase, product));
        Deals.Tell(world, player);
        return ("ok", purchase.Product);
    }

    /// <summary>As the mail about it names it.</summary>
    static string SourceOf(Purchase purchase) => purchase.Product[Package.Length..] switch
    {
        Piggy => "piggy_break",
        SuperChip => "daily_iap",
        "newbie_t4" => "newbie_package",
        "buyonce_t8" => "first_purchase_package",
        "bankrupt_t3" => "bankrupt",
        _ => "shop",
    };

    void Deliver(Player player, Purchase purchase, Contents.Product product)
    {
        switch (purchase.Product[Package.Length..])
        {
            case Piggy: Pig.Break(world, player, purchase.Chips > 0 ? purchase.Chips : Pig.Sell(world, player)); break;
            case SuperChip: Bonuses.PaySuperChip(world, player, purchase.Bought, purchase.Chips); break;
            // as the last-dance window promises
            case "bankrupt_t3": player.AddChip(Bonuses.VipShare(player, product.Chips)); break;
            case "newbie_t4":
                player.Bonuses.NewbieBought = true;
                // His game knows only of what the store has told it at once.
                player.Send("SC_USER_NEWBIE_PACKAGE", ("NewbiePackageTimeLeft", 0));
                break;
        }
        if (product.Gold > 0)
            player.AddGold(product.Gold);
        if (product.Chips > 0)
            player.AddChip(product.Chips);
        Shop.Paid(world, player, product.Baht);
    }

    static object Record(Purchase purchase) => new
    {
        productId = purchase.Product,
        transactionId = purchase.Token,
        token = purchase.Token,
        transaction = purchase.Transaction,
        signature = purchase.Signature,
        acknowledged = false,
    };
}
