using System.Text.Json.Serialization;

namespace Velmora.LocalServer;

/// <summary>
/// Somebody with a balance: a person's account as the state file keeps it, or a computer player, which is nobody's account.
/// </summary>
public sealed class Player
{
    public int UserID { get; set; }
    /// <summary>The sign-ins that lead here, "g2:mail@example.com" and the like.</summary>
    public List<string> Logins { get; set; } = [];
    public string LoginType { get; set; } = "";
    public string UserName { get; set; } = "";
    public string FirstName { get; set; } = "";
    public string MiddleName { get; set; } = "";
    public string LastName { get; set; } = "";
    public string LineUrl { get; set; } = "";

    public long Chip { get; set; }
    /// <summary>Chips in front of the player at a table, as far as they return to the balance if the server ends meanwhile.</summary>
    public long ChipAtTable { get; set; }
    /// <summary>Chips that lie in running games and can still win, also where the player has left meanwhile. They return in the same way.</summary>
    public long ChipInGame { get; set; }
    public long Gold { get; set; }
    public int Level { get; set; } = 1;
    public long EXP { get; set; }
    public int VIPLevel { get; set; }
    public long VIPExp { get; set; }
    public long HighChip { get; set; }
    public long HighWinChip { get; set; }
    public int GameWin { get; set; }
    public int PlayCount { get; set; }
    /// <summary>What all games together have brought, and how many they were; those of tournaments apart. By them a client finds out that it has missed an end.</summary>
    public long Won { get; set; }
    public int Games { get; set; }
    public int FirstNameChange { get; set; }
    public long AccumulatePay { get; set; }
    public DateTimeOffset Created { get; set; }
    /// <summary>The last day that has begun for him: what he has had "today" was on it.</summary>
    public DateOnly Day { get; set; }
    public int Language { get; set; } = -1;
    public PlayGame LastGame { get; set; }
    public List<Item> Items { get; set; } = [];
    public List<int> Equipped { get; set; } = [];

    public Social Social { get; set; } = new();
    public Bonuses Bonuses { get; set; } = new();
    public Merits Merits { get; set; } = new();
    /// <summary>How far he is on the ladders, by their numbers.</summary>
    public Dictionary<int, Run> Runs { get; set; } = [];

    /// <summary>1 to 6 for a computer player, whose name and picture the client knows; 0 for a person.</summary>
    [JsonIgnore] public int BotIdx { get; init; }
    /// <summary>One of the people of contents.yaml: played by the computer, but with a face and an account like anybody's.</summary>
    [JsonIgnore] public bool IsHouse { get; init; }
    /// <summary>How his record stood when his game was last told of it; none before the sign-in.</summary>
    [JsonIgnore] public (int Rank, long HighChip, int Games, int Honour, int Level, long EXP)? Told { get; set; }
    /// <summary>Among all players; worked out when he is told.</summary>
    [JsonIgnore] public int Rank => Told?.Rank ?? 0;
    /// <summary>Nobody sits before a screen.</summary>
    [JsonIgnore] public bool IsComputer => BotIdx > 0 || IsHouse;
    /// <summary>All that are his, and what the disk knows of them.</summary>
    [JsonIgnore] public long Chips => Chip + ChipAtTable + ChipInGame;
    [JsonIgnore] public long KeptChips { get; set; }
    [JsonIgnore] public string Gender { get; init; } = "male";
    [JsonIgnore] public Room? Room { get; set; }
    /// <summary>Where messages to this player go while somebody is connected.</summary>
    [JsonIgnore] public Action<string, Fields>? Link { get; set; }

    /// <summary>Ends the connection behind what was sent.</summary>
    [JsonIgnore] public Action? Hangup { get; set; }
    [JsonIgnore] public DateTimeOffset CameAt { get; set; }
    /// <summary>What his friends were last told: a line that was lost a moment ago may be back before they hear of it.</summary>
    [JsonIgnore] public bool SeemsOnline { get; set; }
    /// <summary>Gives up the seat of a player whose line was lost.</summary>
    [JsonIgnore] public Clock.Due? Leaving { get; set; }
    /// <summary>Soon he is offered free chips, if he has nothing left then.</summary>
    [JsonIgnore] public Clock.Due? Helping { get; set; }
    /// <summary>Opponents for his next match on a ladder are being looked for.</summary>
    [JsonIgnore] public Clock.Due? Matching { get; set; }
    /// <summary>The account was made by this sign-in.</summary>
    [JsonIgnore] public bool IsNew { get; set; }
    /// <summary>A game master's wish, to see what losing looks like. The games may grant it.</summary>
    [JsonIgnore] public bool LosesAlways { get; set; }

    [JsonIgnore] public long EXPMax => EXPOf(Level);
    [JsonIgnore] public string Name => $"{FirstName} {LastName}".Trim();

    public void Send(string message, params ReadOnlySpan<(string, object?)> values)
    {
        if (Link != null)
            Link(message, new Fields(values));
    }

    public void Send(string message, Fields values) => Link?.Invoke(message, values);

    /// <summary>Adds to the balance (or takes from it) and tells the player.</summary>
    public void AddChip(long chips)
    {
        Gain(chips);
        TellChip();
        Room?.TellBalance(this);
    }

    /// <summary>Without a word.</summary>
    public void Gain(long chips)
    {
        Chip += chips;
        HighChip = Math.Max(HighChip, Chip);
    }

    /// <param name="lost">In a hand that he has just left.</param>
    public void TellGames(long lost = 0) => Send("SC_USER_GAMES", ("won", Won - lost), ("games", Games + (lost > 0 ? 1 : 0)));

    public void TellChip() => Send("SC_USER_UPDATE_CHIP", ("Chip", Chip));

    public void AddGold(long gold)
    {
        Gold += gold;
        Send("SC_USER_UPDATE_GOLD", ("Gold", Gold));
    }

    /// <summary>What leads from a level to the next. The first games count most: one lifts a newcomer to level 2, five to level 4, where the rooms open.</summary>
    public static long EXPOf(int level) => level switch { 1 => 5, 2 or 3 => 10, _ => 20L * level * level };

    public void AddExperience(int gained)
    {
        EXP += gained;
        Send("SC_USER_UPDATE_EXP", ("sum_exp", EXP), ("exp", gained));
        if (EXP < EXPMax || Level >= 200)
            return;
        EXP -= EXPMax;
        Level++;
        Send("SC_USER_UPDATE_LEVEL", ("level", Level));
        Send("SC_USER_UPDATE_EXP_MAX", ("exp", EXPMax));
        Send("SC_USER_UPDATE_EXP", ("sum_exp", EXP), ("exp", 0));
    }

    /// <summary>Everything that any message tells about a player, under the names of messages.txt.</summary>
    public Fields Record() => new(
        ("LoginType", LoginType), ("UserID", UserID), ("UserName", UserName),
        ("FirstName", FirstName), ("MiddleName", MiddleName), ("LastName", LastName),
        ("LineUrl", LineUrl), ("line_url", LineUrl), ("BotIdx", BotIdx),
        ("Chip", Chip), ("Gold", Gold), ("Level", Level), ("EXP", EXP), ("EXPMax", EXPMax),
        ("Rank", Rank), ("Honor", GameWin + Merits.Honour), ("GameWin", GameWin),
        ("ScoreTong", Merits.Hands[0]), ("ScoreStraightFlush", Merits.Hands[1]), ("ScoreXian", Merits.Hands[2]), ("ScoreStraight", Merits.Hands[3]), ("ScoreFlush", Merits.Hands[4]),
        ("HighChip", HighChip), ("HighWinChip", HighWinChip), ("PlayCount", PlayCount),
        ("TrophySilver", Merits.SilverCups), ("TrophyGold", Merits.GoldCups),
        ("VIPLevel", VIPLevel), ("Vip", VIPLevel), ("VIPExp", VIPExp),
        ("FirstNameChange", FirstNameChange), ("AccumulatePay", AccumulatePay),
        ("ListEquip", Equipped.Select(item => new Fields(("ItemID", item), ("Slot", Shop.LuckySlot)))));
}

/// <summary>Something owned. Without an end it is owned for good.</summary>
public sealed class Item
{
    public int ItemID { get; set; }
    public int Quantity { get; set; }
    public DateTimeOffset? Until { get; set; }
    public int SecondsLeft(World world) => Until is { } until ? Math.Max(1, (int)(until - world.Now).TotalSeconds) : 0;
}
