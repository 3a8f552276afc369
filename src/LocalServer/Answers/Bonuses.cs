using System.Text.Json.Serialization;

namespace Velmora.LocalServer;

/// <summary>What a player has had of the house's presents.</summary>
public sealed class Bonuses
{
    /// <summary>The number in the login calendar that was last told, and when; it stays for that day.</summary>
    public int LoginDay { get; set; }
    public DateOnly LoginTold { get; set; }
    public DateOnly LoginReceived { get; set; }
    public int HelpsToday { get; set; }
    public Deal Deal { get; set; } = new();
    public int VideosToday { get; set; }
    /// <summary>The video of the card game, which pays more, was watched today.</summary>
    public bool DailyVideoSeen { get; set; }
    public DateOnly CardsPlayed { get; set; }
    public DateOnly CardsMade { get; set; }
    /// <summary>The digits of the day's card game: four chosen, two left over. The server has decided before it begins.</summary>
    public string Cards { get; set; } = "";
    /// <summary>The player's other apps of the maker, as the game told when it began.</summary>
    public int Siblings { get; set; }
    public DateOnly SuperChipBought { get; set; }
    public long SuperChipPaid { get; set; }
    public Pig Pig { get; set; } = new();
    /// <summary>Ever, not only this month.</summary>
    public bool HasPaid { get; set; }
    public bool NewbieBought { get; set; }
    /// <summary>Those that have been redeemed.</summary>
    public HashSet<string> Codes { get; set; } = [];

    /// <summary>The month in which money is counted: twelve for each year.</summary>
    public int WheelPeriod { get; set; }
    public int WheelTier { get; set; } = 1;
    public int WheelSpins { get; set; }
    public int WheelResult { get; set; }
    /// <summary>The prize that waits was won in an earlier month: the tiers begin anew behind it.</summary>
    public bool WheelIsOver { get; set; }
    public List<Ticket> Tickets { get; set; } = [];
    public bool LottoNews { get; set; } = true;
    /// <summary>The draw for which the last question before buying was asked: the answer names none.</summary>
    [JsonIgnore] public long LottoAsked { get; set; }

    const double SiblingRate = 0.05;
    const int SuperChip = 2000, VideoChips = 200, HighestVip = 15;

    static readonly float[] _vipDailyRate = [0, 0.02f, 0.02f, 0.03f, 0.03f, 0.05f, 0.05f, 0.1f, 0.1f, 0.15f, 0.15f, 0.2f, 0.25f, 0.3f, 0.35f, 0.5f];

    /// <summary>What the VIP level adds to an amount.</summary>
    internal static long VipShare(Player player, long chips) => (long)(chips * (decimal)_vipDailyRate[player.VIPLevel]);

    internal static readonly Dictionary<string, Answer> Answers = new()
    {
        ["CS_LOGIN_BONUS_RECEIVE"] = ReceiveLoginBonus,
        ["CS_USER_FREE_CHIP"] = (world, player, _) => OfferHelp(world, player),
        ["CS_USER_BANKRUPT_HELPER"] = Help,
        ["CS_USER_CROSS_GAME_BONUS"] = (_, player, request) => player.Bonuses.Siblings = Math.Min(request.Int("count"), 2),
        ["CS_DAILY_BONUS_RECEIVE_EX"] = ReceiveCards,
        ["CS_EVENT_CODE"] = (world, player, request) =>
            player.Send("SC_DIALOG", ("message", Redeem(world, player, request.Text("code")) is > 0 and var chips
                ? $"คุณได้รับ {chips:n0} ชิปค่ะ" : "ไม่พบโค้ดนี้ หรือโค้ดถูกใช้ไปแล้วค่ะ")),
        ["CS_FB_SHARE_GET_TOKEN"] = (_, player, _) => player.Send("SC_FB_SHARE_TOKEN", ("token", Guid.NewGuid().ToString("N")), ("chips", 0)),
        ["CS_FB_RESULT_GET_TOKEN"] = (_, player, _) => player.Send("SC_FB_RESULT_TOKEN"),
        ["CS_FB_TOUR_RESULT_GET_TOKEN"] = (_, player, _) => player.Send("SC_FB_TOUR_RESULT_TOKEN"),
        ["CS_FB_SHARE_VERIFY"] = (world, player, request) => Redeem(world, player, request.Text("token")),
        ["CS_FIRST_PURCHASE_REQUEST_DATA"] = (_, player, _) => player.Send("SC_FIRST_PURCHASE_PROMO", ("multiply", 1)),
        ["CS_NEWBIE_REQUEST_DATA"] = (_, player, _) => player.Send("SC_NEWBIE_PROMO", ("multiply", 1)),
    };

    /// <summary>Who was here at midnight finds the new day's presents in the lobby.</summary>
    internal static void BeginDay(World world, Player player)
    {
        if (player.Bonuses.LoginTold == world.Today)
            return;
        Friends.Greet(world, player);
        Friends.TellGifts(world, player);
        TellCalendar(world, player);
        Deals.BeginDay(world, player);
    }

    /// <summary>The login calendar and the daily card game: the lobby looks at both when it opens.</summary>
    internal static void TellCalendar(World world, Player player)
    {
        var bonuses = player.Bonuses;
        var days = world.Contents.LoginBonus;
        var received = bonuses.LoginReceived == world.Today;
        if (!received && bonuses.LoginTold != world.Today)
            bonuses.LoginDay = bonuses.LoginReceived == world.Today.AddDays(-1) ? bonuses.LoginDay % days.Count + 1 : 1;
        bonuses.LoginTold = world.Today;
        player.Send("SC_LOGIN_BONUS_DATA",
            ("LoginBonusData", days.Select(day => day.Select(reward => new Fields(("ItemID", reward.Item), ("Quantity", reward.Quantity), ("Rent", reward.Rent))))),
            ("LoginBonusDate", bonuses.LoginDay), ("LoginBonusRecieve", !received));

        var due = bonuses.CardsPlayed != world.Today;
        if (due && (bonuses.Cards == "" || bonuses.CardsPlayed >= bonuses.CardsMade))
            (bonuses.Cards, bonuses.CardsMade) = (string.Concat(Enumerable.Range(0, 6).Select(_ => world.Random.Next(10))), world.Today);
        var bought = due && bonuses.SuperChipBought == world.Today;
        player.Send("SC_DAILY_BONUS_DATA", ("reward", due ? bonuses.Cards[..4] : ""), ("unselect", due ? bonuses.Cards[4..] : ""),
            ("totalReward", bought ? bonuses.SuperChipPaid : due ? CardChips(world, bonuses) : 0), ("adsBonus", bonuses.DailyVideoSeen), ("superchipBonus", bought));
    }

    internal static void AddVip(Player player, int points)
    {
        player.VIPExp += points;
        while (player.VIPLevel < HighestVip && player.VIPExp >= NextVip(player))
            player.VIPLevel++;
        TellVip(player);
    }

    internal static void TellVip(Player player) => player.Send("SC_USER_UPDATE_VIP_V2", ("VIPLevel", player.VIPLevel),
        ("VIPExp", player.VIPExp), ("VIPExpNextLevel", NextVip(player)), ("VIPWinExp", Math.Min(player.GameWin, 100)), ("VIPWinExpMax", 100));

    /// <summary>Nothing more is asked for at the highest level.</summary>
    static long NextVip(Player player) => player.VIPLevel >= HighestVip ? 0 : 5000L * (player.VIPLevel + 1) * (player.VIPLevel + 1);

    /// <summary>Only to who has next to nothing left, at the tables too.</summary>
    internal static void OfferHelp(World world, Player player)
    {
        Days.Begin(world, player);
        if (IsBankrupt(world, player))
            player.Send("SC_FREE_CHIP_V2", ("count", player.Bonuses.HelpsToday), ("max", world.Contents.Help.PerDay));
    }

    static void Help(World world, Player player, Fields request)
    {
        if (!IsBankrupt(world, player) || player.Bonuses.HelpsToday >= world.Contents.Help.PerDay)
        {
            player.Send("SC_DIALOG", ("message", IsBankrupt(world, player) ? "วันนี้รับชิปฟรีครบแล้วค่ะ\nพรุ่งนี้แวะมารับใหม่นะคะ" : "คุณยังมีชิปอยู่ค่ะ\nชิปฟรีมีไว้สำหรับตอนที่ชิปหมดนะคะ"));
            return;
        }
        player.Bonuses.HelpsToday++;
        player.AddChip(world.Contents.Help.Chips);
    }

    static bool IsBankrupt(World world, Player player) => player.Chips < world.Contents.Help.Below;

    /// <summary>A code of contents.yaml, typed or brought by a link, pays everybody once.</summary>
    static long Redeem(World world, Player player, string code)
    {
        code = code.Trim().ToUpperInvariant();
        if (!world.Contents.Codes.TryGetValue(code, out var chips) || !player.Bonuses.Codes.Add(code))
            return 0;
        player.AddChip(chips);
        return chips;
    }

    /// <summary>As it was last told, also after midnight: it is that new day's then.</summary>
    static void ReceiveLoginBonus(World world, Player player, Fields request)
    {
        var bonuses = player.Bonuses;
        if (bonuses.LoginReceived >= bonuses.LoginTold)
            return;
        bonuses.LoginReceived = world.Today;
        player.Send("SC_LOGIN_BONUS_RECIEVE");
        foreach (var reward in world.Contents.LoginBonus[Math.Min(bonuses.LoginDay, world.Contents.LoginBonus.Count) - 1])
            Shop.Grant(world, player, reward.Item, reward.Quantity, reward.Rent);
    }

    /// <summary>Once for each that was told, in the same way.</summary>
    static void ReceiveCards(World world, Player player, Fields request)
    {
        var bonuses = player.Bonuses;
        if (bonuses.CardsPlayed >= bonuses.CardsMade)
            return;
        bonuses.CardsPlayed = world.Today;
        player.AddChip(WithShares(world, player, Math.Min(request.Int("count"), 2)));
        player.Send("SC_DAILY_BONUS_NOTIFY", ("minutes", (int)(World.Midnight(world.Today.AddDays(1)) - world.Now).TotalMinutes));
    }

    static long CardChips(World world, Bonuses bonuses) => world.Contents.Cards.From + bonuses.Cards[..4].Sum(digit => digit - '0') * world.Contents.Cards.PerPoint;

    /// <summary>The day's total, the VIP level's share and one for each of the other apps, each cut by itself as the screen does it.</summary>
    static long WithShares(World world, Player player, int siblings)
    {
        var chips = CardChips(world, player.Bonuses);
        return chips + (long)(_vipDailyRate[player.VIPLevel] * chips) + siblings * (long)(SiblingRate * chips);
    }

    /// <summary>Many times what the day's card game pays, whether it has been played or not; 0 before the player's first one.</summary>
    internal static long SuperChipOf(World world, Player player) =>
        player.Bonuses.Cards == "" ? 0 : SuperChip * WithShares(world, player, player.Bonuses.Siblings);

    /// <param name="shown">To the buyer, whose cards may be others by now; 0 where nobody has kept it.</param>
    internal static void PaySuperChip(World world, Player player, DateTimeOffset bought, long shown = 0)
    {
        var bonuses = player.Bonuses;
        if (bonuses.Cards == "")
            TellCalendar(world, player);
        (bonuses.SuperChipBought, bonuses.SuperChipPaid) = (World.DayOf(bought), shown > 0 ? shown : SuperChipOf(world, player));
        player.AddChip(bonuses.SuperChipPaid);
    }

    /// <summary>For a video that was watched there: the four cards, read as a number. 0 for each further one of the day.</summary>
    internal static long DailyVideo(Player player)
    {
        if (player.Bonuses is not { Cards: { Length: > 4 } cards, DailyVideoSeen: false } bonuses)
            return 0;
        bonuses.DailyVideoSeen = true;
        return VideoChips * long.Parse(cards[..4]);
    }
}
