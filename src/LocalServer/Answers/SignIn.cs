namespace Velmora.LocalServer;

/// <summary>Letting a player in, and what belongs to the account: names, language, bound sign-ins, deletion.</summary>
static class SignIn
{
    /// <summary>They change nothing.</summary>
    public static readonly Dictionary<string, Answer> Questions = new()
    {
        ["CS_PING_TIME"] = (_, player, _) => player.Send("SC_PING_TIME"),
        ["CS_USER_INFO"] = (world, player, _) => TellRecord(world, player),
    };

    public static readonly Dictionary<string, Answer> Answers = new()
    {
        ["CS_USER_LANG"] = (_, player, request) => player.Language = request.Int("lang_code"),
        ["CS_USER_FIRST_NAME_CHANGE"] = Rename,
        ["CS_BIND_ACCOUNT"] = Bind,
        ["CS_DELETE_ACCOUNT"] = Delete,
    };

    /// <summary>The account that a login message opens, made if there is none; or the reason for a refusal.</summary>
    public static Player? Open(World world, Fields login, out string refusal)
    {
        refusal = "";
        var (type, id) = (login.Text("LoginType"), login.Text("Id"));
        if (type is not ("g2" or "fb" or "ln" or "ap") || id == "")
            refusal = "ไม่รู้จักช่องทางเข้าสู่ระบบนี้";
        else if (!world.Tokens.Proves(login.Text("Pwd"), type, id))
            refusal = "การเข้าสู่ระบบหมดอายุแล้ว กรุณาเข้าสู่ระบบใหม่อีกครั้งค่ะ";
        if (refusal != "")
            return null;

        var key = Tokens.Key(type, id);
        var player = world.State.Players.FirstOrDefault(player => player.Logins.Contains(key)) ?? Create(world, key);
        player.LoginType = type;
        player.UserName = type == "fb" ? Short(id, 40) : $"u{player.UserID}";
        player.LineUrl = Short(login.Text("LineUrl"), 200);
        player.Language = login.Int("lang_code");
        // a sign-in that was bound later knows him by another name
        if (player.FirstNameChange == 0 && player.Logins[0] == key && login.Text("FirstName") is { Length: > 0 } name)
            (player.FirstName, player.MiddleName, player.LastName) = (Typed.Line(name, 40), Typed.Line(login.Text("MiddleName"), 40), Typed.Line(login.Text("LastName"), 40));
        Days.Begin(world, player);
        return player;
    }

    /// <summary>
    /// Everything behind an accepted login, in the order the client needs: the record first, since it starts afresh with each,
    /// then what the lobby reads when it opens, then the lobby or the table where the player still sits.
    /// </summary>
    public static void Welcome(World world, Player player, bool reconnect)
    {
        var contents = world.Contents;
        Shop.DropExpired(world, player);
        player.Send("SC_PING_CONFIG", ("sec", 5), ("max", 10), ("time_out", 15));
        player.Told = Reached(world, player);
        player.Send("SC_USER_DATA", player.Record().And(
            ("Inv", player.Items.Select(item => new Fields(("ItemID", item.ItemID), ("Quantity", item.Quantity), ("ExpireTime", item.SecondsLeft(world))))),
            ("Equ", player.Equipped.Select(item => new Fields(("ItemID", item), ("Slot", Shop.LuckySlot)))),
            ("FriendMax", Friends.Limit), ("FriendCount", player.Social.Friends.Count)));
        if (player.IsNew)
            player.Send("SC_USER_FIRST_LOGIN");
        player.IsNew = false;
        TellBindings(player);
        Bonuses.TellVip(player);
        Wheel.TellPaid(world, player);
        Friends.Greet(world, player);
        // Computer players are others each time, and who has deleted his account is nobody.
        if (!reconnect)
            player.Social.Muted.RemoveWhere(id => world.Find(id) is not { BotIdx: 0 });
        Friends.TellMuted(player);
        Friends.TellFriends(world, player);
        Bonuses.TellCalendar(world, player);
        Shop.TellRows(world, player);
        Deals.BeginDay(world, player);
        Ladder.Tell(world, player);
        Tournaments.Tell(world, player);

        player.Send("SC_GAME_CONFIG",
            ("ConstRoomCost", Enum.GetValues<PlayGame>().Select(game => contents.Stakes[game])),
            ("ConstRoomCostCmd", Enum.GetValues<PlayGame>().Select(game => contents.BetSteps.GetValueOrDefault(game, []))));
        player.Send("SC_VALID_ROOM",
            ("RoomCostCardsPlayer", contents.Stakes[PlayGame.NINEK]), ("RoomCostHilo", contents.Stakes[PlayGame.HILO]),
            ("RoomCostPokdeng", contents.Stakes[PlayGame.POKDENG]), ("RoomCostTaoPuPla", contents.Stakes[PlayGame.TAOPUPLA]),
            ("RoomCostKang", contents.Stakes[PlayGame.KANG]));
        foreach (var (game, tax) in contents.Tax)
            player.Send("SC_UPDATE_TAX", ("game", (int)game), ("tax", tax));
        player.Send("SC_AUTOSHARE_CONFIG", ("AutoShareFirstLogin", false), ("AutoShareLevelUp", false), ("AutoShareGoodCard", false));
        player.Send("SC_NEW_VERSION", ("new_version", contents.Version));

        if (!reconnect && player.Room is { HoldsOn: false })
            player.Room.Leave(player);
        if (player.Room is { } room)
        {
            room.Enter(player, autoSit: false);
            // behind all that it tells of the games there
            player.TellGames();
        }
        else
            Lobby.Enter(world, player);
        Friends.TellStatus(world, player, online: true);
    }

    /// <summary>What he has reached so far, for his profile.</summary>
    public static void TellRecord(World world, Player player)
    {
        var games = player.Told?.Games;
        player.Told = Reached(world, player);
        player.Send("SC_USER_UPDATE_INFO", player.Record());
        // those that he has won stand beside his VIP points, too
        if (games != player.PlayCount)
            Bonuses.TellVip(player);
    }

    /// <summary>
    /// The lobby asks for nothing: who is there hears of it when his record has changed, by a game that he has left, by whatever has made him
    /// richer than ever, or by somebody who has overtaken him.
    /// </summary>
    public static void TellChange(World world, Player player)
    {
        if (player is { Room: null, Told: { } told } && told != Reached(world, player))
            TellRecord(world, player);
    }

    static (int, long, int, int, int, long) Reached(World world, Player player) =>
        (Rankings.PlaceOf(world, player), player.HighChip, player.PlayCount, player.Merits.Honour, player.Level, player.EXP);

    static Player Create(World world, string key)
    {
        var start = world.Contents.TestAccounts.GetValueOrDefault(key) ?? world.Contents.NewAccount;
        var player = new Player
        {
            UserID = ++world.State.LastUserId,
            Logins = [key],
            Level = start.Level,
            Chip = start.Chip,
            Gold = start.Gold,
            HighChip = start.Chip,
            Created = world.Now,
            IsNew = true,
        };
        player.FirstName = $"ผู้เล่น {player.UserID}";
        world.State.Players.Add(player);
        world.State.Lost = null;
        Friends.Introduce(world, player);
        Mails.Introduce(world, player);
        return player;
    }

    static string Short(string text, int length) => text[..Math.Min(text.Length, length)];

    static void TellBindings(Player player) => player.Send("SC_BIND_STATUS",
        ("isBindLorvanta", Has(player, "g2")), ("isBindApple", Has(player, "ap")), ("isBindLine", Has(player, "ln")));

    static bool Has(Player player, string loginType) => player.Logins.Any(login => login.StartsWith(loginType + ":"));

    /// <summary>The first change is free, each later one costs 10 gold.</summary>
    static void Rename(World world, Player player, Fields request)
    {
        var name = Typed.Line(request.Text("new_name"), 41);
        if (name.Length is 0 or > 40 || name == player.FirstName)
            return;
        var price = player.FirstNameChange == 0 ? 0 : 10;
        if (player.Gold < price)
        {
            player.Send("SC_DIALOG_CODE", ("code", 1));
            return;
        }
        if (price > 0)
            player.AddGold(-price);
        player.FirstName = name;
        player.FirstNameChange = Math.Min(player.FirstNameChange + 1, 255);
        player.Send("SC_USER_FIRST_NAME_CHANGE", player.Record());
        foreach (var friend in player.Social.Friends.Select(id => world.Find(id)).OfType<Player>())
            Friends.TellFriends(world, friend);
    }

    /// <summary>Binds a second sign-in, if its owner has just proved to be there and it opens no other account.</summary>
    static void Bind(World world, Player player, Fields request)
    {
        var (platform, id) = (request.Text("platform"), request.Text("id"));
        var key = Tokens.Key(platform, id);
        var free = platform is "g2" or "ap" or "ln" && !Has(player, platform) && world.Tokens.JustSignedIn(platform, id)
            && world.State.Players.All(other => !other.Logins.Contains(key));
        if (free)
            player.Logins.Add(key);
        player.Send("SC_BIND_ACCOUNT_COMPLETE", ("result", free), ("platform", platform));
    }

    static void Delete(World world, Player player, Fields request)
    {
        player.Room?.Leave(player);
        foreach (var friend in player.Social.Friends.ToList())
            Friends.Remove(world, player, friend);
        var asked = world.Everybody.Where(other => other.Social.Requests.Remove(player.UserID) || player.Social.Requests.Contains(other.UserID)).ToList();
        foreach (var login in player.Logins)
        {
            world.Tokens.Revoke(login);
            world.State.Passwords.Remove(login["g2:".Length..]);
            world.State.Profiles.Remove(login);
        }
        world.State.Players.Remove(player);
        foreach (var other in asked)
            Friends.TellRequests(world, other);
        player.Hangup?.Invoke();
        // whatever else the connection has sent finds nobody
        player.Link = null;
    }
}
