using System.Text.Json.Serialization;

namespace Velmora.LocalServer;

/// <summary>A player's friends, what passes between them, and who is muted.</summary>
public sealed class Social
{
    public HashSet<int> Friends { get; set; } = [];
    /// <summary>Who asked to be a friend and waits for the answer, the newest last.</summary>
    public List<int> Requests { get; set; } = [];
    public HashSet<int> Muted { get; set; } = [];
    public List<Gift> Gifts { get; set; } = [];
    public int LastGift { get; set; }
    /// <summary>Friends who got chips today.</summary>
    public HashSet<int> SentTo { get; set; } = [];
    /// <summary>The people of the house forget with the server to whom they gave; this does not.</summary>
    public HashSet<int> GotFrom { get; set; } = [];
    /// <summary>Who was refused today can ask again, but no dialog asks for him.</summary>
    public HashSet<int> Refused { get; set; } = [];
    /// <summary>Recommended players who became friends today.</summary>
    public int AddedToday { get; set; }
    /// <summary>Whom the player has asked while they were recommended. Their answer may come when the list is another one.</summary>
    public HashSet<int> Asked { get; set; } = [];
    /// <summary>Friends who have brought their chips: each does so once.</summary>
    public HashSet<int> Brought { get; set; } = [];
    /// <summary>The last day on which the hostess has sent something.</summary>
    public DateOnly Greeted { get; set; }

    public List<Mail> Mails { get; set; } = [];
    public Dictionary<int, Talk> Talks { get; set; } = [];

    /// <summary>For whom the last dialog asked: its answer names nobody.</summary>
    [JsonIgnore] public int AskedFor { get; set; }

    /// <summary>Who was last recommended.</summary>
    [JsonIgnore] public List<int> Recommended { get; set; } = [];
    /// <summary>Something was done in that list: the next look at it shows the same people.</summary>
    [JsonIgnore] public bool KeepsRecommended { get; set; }
}

public sealed class Gift
{
    public int Index { get; set; }
    /// <summary>0 is the hostess, whose gifts wait for ever.</summary>
    public int From { get; set; }
    public DateTimeOffset Sent { get; set; }
    public long Chips { get; set; } = 5_000;
    /// <summary>Won, not given: the next gift of the hostess leaves it there.</summary>
    public bool IsPrize { get; set; }
}

static class Friends
{
    public const int Limit = 50;
    const int MostRecommended = 10;
    /// <summary>Less than a day: the client counts hours.</summary>
    static readonly TimeSpan _giftLasts = TimeSpan.FromHours(20);

    public static readonly Dictionary<string, Answer> Answers = new()
    {
        ["CS_FRIEND_INVITE"] = (world, player, request) => { if (world.Find(request.Long("user_id")) is { } other) Ask(world, player, other); },
        ["CS_FRIEND_ACCEPT"] = (world, player, request) =>
        {
            // He may have taken his request back meanwhile.
            if (player.Social.Requests.Contains(player.Social.AskedFor))
                Reply(world, player, player.Social.AskedFor, request.Flag("accept"));
        },
        ["CS_FRIEND_ACCEPT_v2"] = (world, player, request) => Reply(world, player, request.Int("user_id"), request.Flag("accept")),
        ["CS_FRIEND_DELETE"] = (world, player, request) => Remove(world, player, request.Int("user_id")),
        ["CS_FRIEND_INFO"] = (world, player, request) => { if (world.Find(request.Long("user_id")) is { } other) player.Send("SC_FRIEND_INFO", other.Record()); },
        ["CS_FRIEND_SEND_CHIP"] = SendChip,
        ["CS_FRIEND_FOLLOW"] = Follow,
        ["CS_FRIEND_INVITE_PLAY"] = InvitePlay,
        ["CS_REQUEST_FRIEND_LIST"] = (world, player, _) => TellFriends(world, player),
        ["CS_REQUEST_INVITE_LIST"] = (world, player, _) => TellRequests(world, player),
        ["CS_REQUEST_RECOMMENDED_LIST"] = (world, player, _) =>
        {
            if (!player.Social.KeepsRecommended || player.Social.Recommended.Count == 0)
                Recommend(world, player);
            TellRecommended(world, player);
        },
        ["CS_REQUEST_BLOCK_LIST"] = (world, player, _) => TellBlocked(world, player),
        ["CS_FRIEND_REQUEST_GIFT"] = (world, player, _) => TellGifts(world, player),
        ["CS_FRIEND_RECIEVE_GIFT"] = ReceiveGift,
        ["CS_USER_MUTE"] = (world, player, request) =>
        {
            if (player.Social.Muted.Count < Limit && world.Find(request.Long("user_id")) is { } other && other != player)
            {
                player.Social.Muted.Add(other.UserID);
                if (player.Social.Requests.Contains(other.UserID))
                    Reply(world, player, other.UserID, false);
            }
            TellMuted(player);
        },
        ["CS_USER_UNMUTE"] = (world, player, request) =>
        {
            player.Social.Muted.Remove(request.Int("user_id"));
            TellMuted(player);
            TellBlocked(world, player);
        },
    };

    /// <summary>A new account finds two friends, a request and gifts.</summary>
    public static void Introduce(World world, Player player)
    {
        var people = world.Contents.People.Select(person => person.Player).ToList();
        foreach (var friend in people.Take(2))
        {
            player.Social.Friends.Add(friend.UserID);
            friend.Social.Friends.Add(player.UserID);
            SendChip(world, friend, player);
        }
        if (people.Count > 2)
            player.Social.Requests.Add(people[2].UserID);
    }

    public static bool IsOnline(World world, Player player) => player.Link != null || world.Contents.People.Any(person => person.Player == player && person.Online);

    // ---- friends

    /// <summary>The counter goes first: whoever shows the list reads it.</summary>
    public static void TellFriends(World world, Player player)
    {
        TellState(world, player);
        player.Send("SC_FRIEND_LIST", ("friends", Describe(world, player, player.Social.Friends)));
    }

    public static void TellStatus(World world, Player player, bool online)
    {
        player.SeemsOnline = online;
        foreach (var friend in world.Online.Where(other => other.Social.Friends.Contains(player.UserID)))
            friend.Send("SC_FRIEND_STATUS", ("user_id", player.UserID), ("status", online));
    }

    /// <summary>The other side sees a dialog, and the request in its list. People of the contents file agree after a moment.</summary>
    public static void Ask(World world, Player player, Player other)
    {
        if (other == player || other.BotIdx > 0 || player.Social.Friends.Contains(other.UserID) || other.Social.Muted.Contains(player.UserID))
            return;
        player.Social.KeepsRecommended = true;
        if (player.Social.Recommended.Contains(other.UserID))
            player.Social.Asked.Add(other.UserID);
        other.Social.Requests.Remove(player.UserID);
        other.Social.Requests.Add(player.UserID);
        if (other.Social.Requests.Count > Limit)
            other.Social.Requests.RemoveAt(0);
        Days.Begin(world, other);
        if (!other.Social.Refused.Contains(player.UserID))
        {
            other.Social.AskedFor = player.UserID;
            other.Send("SC_FRIEND_REQUEST", ("username", player.UserName), ("display_name", player.Name));
        }
        TellRequests(world, other);
        if (other.IsHouse)
            world.Clock.After(3, () =>
            {
                world.Keeper.Must();
                Reply(world, other, player.UserID, true);
            });
    }

    /// <summary>To a request of the other's; or the player takes his own back.</summary>
    static void Reply(World world, Player player, int userId, bool accept)
    {
        if (world.Find(userId) is not { } other)
            return;
        if (accept && Math.Max(player.Social.Friends.Count, other.Social.Friends.Count) >= Limit)
        {
            (player.IsHouse ? other : player).Send("SC_DIALOG", ("message", "จำนวนเพื่อนเต็มแล้วค่ะ"));
            return;
        }
        var asked = player.Social.Requests.Remove(userId);
        if (!accept)
        {
            // Where both have asked nobody can tell which request is meant: it ends both.
            other.Social.Requests.Remove(player.UserID);
            if (asked)
                player.Social.Refused.Add(userId);
        }
        else if (asked)
        {
            player.Social.Friends.Add(other.UserID);
            other.Social.Friends.Add(player.UserID);
            other.Social.Requests.Remove(player.UserID);
            player.Send("SC_FRIEND_ADD", Describe(world, player, other).And(("FriendCount", player.Social.Friends.Count)));
            other.Send("SC_FRIEND_ADD", Describe(world, other, player).And(("FriendCount", other.Social.Friends.Count)));
            Welcome(world, other, player);
            Welcome(world, player, other);
        }
        TellRequests(world, player);
        TellRequests(world, other);
    }

    /// <summary>Who was recommended brings chips, once.</summary>
    static void Welcome(World world, Player player, Player friend)
    {
        Days.Begin(world, player);
        player.Social.Recommended.Remove(friend.UserID);
        if (!player.Social.Asked.Remove(friend.UserID) || player.Social.AddedToday >= Limit || !player.Social.Brought.Add(friend.UserID))
            return;
        player.Social.AddedToday++;
        player.AddChip(world.Contents.Presents.NewFriend);
        Mails.Post(world, player, new Mail { Type = "system", Source = "add_friend", Chip = world.Contents.Presents.NewFriend });
        TellState(world, player);
        TellRecommended(world, player);
    }

    public static void Remove(World world, Player player, int friend)
    {
        if (!player.Social.Friends.Remove(friend))
            return;
        player.Send("SC_FRIEND_REMOVE", ("user_id", friend), ("FriendCount", player.Social.Friends.Count));
        if (world.Find(friend) is { } other && other.Social.Friends.Remove(player.UserID))
            other.Send("SC_FRIEND_REMOVE", ("user_id", player.UserID), ("FriendCount", other.Social.Friends.Count));
    }

    // ---- gifts

    /// <summary>The house pays: once a day to each, and to no more people than one can have as friends.</summary>
    static void SendChip(World world, Player player, Fields request)
    {
        player.Social.KeepsRecommended = true;
        if (world.Find(request.Long("user_id")) is { BotIdx: 0 } other && other != player)
            SendChip(world, player, other);
        TellState(world, player);
    }

    public static void SendChip(World world, Player player, Player other)
    {
        Days.Begin(world, player);
        Days.Begin(world, other);
        if (player.Social.SentTo.Count >= Limit || !player.Social.SentTo.Add(other.UserID) || !other.Social.GotFrom.Add(player.UserID))
            return;
        AddGift(world, player, other);
        TellGifts(world, other);
    }

    /// <summary>From nobody it is the hostess's, who sends one for each day on which the player comes.</summary>
    static void AddGift(World world, Player? from, Player to)
    {
        var presents = world.Contents.Presents;
        to.Social.Gifts.Add(new Gift
        {
            Index = to.Social.LastGift = to.Social.LastGift % 60_000 + 1, From = from?.UserID ?? 0, Sent = world.Now,
            Chips = from == null ? presents.Hostess : presents.Friend[0] + world.Random.Next((int)((presents.Friend[1] - presents.Friend[0]) / 10_000) + 1) * 10_000,
        });
    }

    /// <summary>Something that was won lies among the gifts, until it is taken.</summary>
    public static void Award(World world, Player player, long chips)
    {
        player.Social.Gifts.Add(new Gift { Index = player.Social.LastGift = player.Social.LastGift % 60_000 + 1, Sent = world.Now, Chips = chips, IsPrize = true });
        TellGifts(world, player);
    }

    public static void Greet(World world, Player player)
    {
        if (player.Social.Greeted == world.Today)
            return;
        player.Social.Greeted = world.Today;
        player.Social.Gifts.RemoveAll(static gift => gift is { From: 0, IsPrize: false });
        AddGift(world, null, player);
    }

    static bool IsThere(World world, Gift gift) => gift.From == 0 || gift.Sent + _giftLasts > world.Now && world.Find(gift.From) != null;

    static void ReceiveGift(World world, Player player, Fields request)
    {
        if (player.Social.Gifts.Find(gift => gift.Index == request.Int("index") && IsThere(world, gift)) is { } gift)
        {
            player.Social.Gifts.Remove(gift);
            // of a prize a mail has told already
            if (gift.IsPrize)
                player.AddChip(gift.Chips);
            else
                Mails.Tell(world, player, "system", "gift_friend", () => player.AddChip(gift.Chips));
        }
        TellGifts(world, player);
    }

    internal static void TellGifts(World world, Player player)
    {
        player.Social.Gifts.RemoveAll(gift => !IsThere(world, gift));
        player.Send("SC_FRIEND_GIFT_LIST", ("list", player.Social.Gifts.Select(gift =>
            (gift.From == 0 ? Nobody : Describe(world, player, world.Find(gift.From)!)).And(
                ("index", gift.Index), ("recieve_chip", gift.Chips), ("send_date", Date(gift.Sent)), ("expire_date", Date(gift.Sent + _giftLasts))))));
    }

    static Fields Nobody => new(("login_type", ""), ("user_id", 0), ("username", ""), ("line_url", ""), ("first_name", ""), ("middle_name", ""), ("last_name", ""),
        ("chip", 0), ("level", 0), ("status", true), ("sended_chip", false));

    /// <summary>On the machine's own clock, by which the client counts.</summary>
    public static string Date(DateTimeOffset moment) => moment.ToLocalTime().ToString("yyyy-MM-dd HH:mm:ss");

    // ---- playing together

    static void Follow(World world, Player player, Fields request)
    {
        if (player.Social.Friends.Contains(request.Int("user_id")) && world.Find(request.Long("user_id")) is { Room: { } room } friend)
        {
            // his own hand and seat are there
            if (room == player.Room)
                return;
            (room as TableRoom)?.MakeRoom(friend);
            Lobby.Join(world, player, room);
        }
        else
            player.Send("SC_DIALOG", ("message", "เพื่อนของคุณไม่ได้อยู่ในห้องค่ะ"));
    }

    static void InvitePlay(World world, Player player, Fields request)
    {
        if (!player.Social.Friends.Contains(request.Int("user_id")) || world.Find(request.Long("user_id")) is not { } friend)
            return;
        if (!IsOnline(world, friend))
            player.Send("SC_DIALOG", ("message", "เพื่อนของคุณไม่ได้ออนไลน์อยู่ค่ะ"));
        else if (friend.IsHouse)
            Lives.Accept(world, friend, player);
        else if (!friend.Social.Muted.Contains(player.UserID))
            friend.Send("SC_FRIEND_INVITE_PLAY", ("user_id", player.UserID));
    }

    // ---- lists

    public static void TellMuted(Player player) => player.Send("SC_USER_UPDATE_MUTED_USER", ("MutedUser", player.Social.Muted));

    static void TellBlocked(World world, Player player) => player.Send("SC_FRIEND_BLOCK_LIST", ("list", Describe(world, player, player.Social.Muted)));

    internal static void TellRequests(World world, Player player)
    {
        if (player.Link != null)
            player.Send("SC_FRIEND_REQUEST_LIST",
                ("sent", Describe(world, player, world.Everybody.Where(other => other.Social.Requests.Contains(player.UserID)).Select(other => other.UserID).Take(Limit))),
                ("received", Describe(world, player, player.Social.Requests)));
    }

    static void Recommend(World world, Player player) => player.Social.Recommended = [.. world.Everybody
        .Where(other => other != player && !player.Social.Friends.Contains(other.UserID) && !player.Social.Brought.Contains(other.UserID) && !player.Social.Muted.Contains(other.UserID) && !other.Social.Requests.Contains(player.UserID))
        .Select(other => other.UserID).OrderBy(_ => world.Random.Next(1000)).Take(MostRecommended)];

    static void TellRecommended(World world, Player player)
    {
        player.Social.KeepsRecommended = false;
        player.Send("SC_FRIEND_RECOMMENDED_LIST", ("list", Describe(world, player, player.Social.Recommended)));
    }

    static void TellState(World world, Player player)
    {
        Days.Begin(world, player);
        player.Send("SC_FRIEND_STATE", ("sent_today", player.Social.SentTo.Count), ("added_today", player.Social.AddedToday));
    }

    static IEnumerable<Fields> Describe(World world, Player viewer, IEnumerable<int> ids) =>
        ids.Select(id => world.Find(id)).OfType<Player>().Select(other => Describe(world, viewer, other)).ToList();

    static Fields Describe(World world, Player viewer, Player other) => new(
        ("login_type", other.LoginType), ("user_id", other.UserID), ("username", other.UserName), ("line_url", other.LineUrl),
        ("first_name", other.FirstName), ("middle_name", other.MiddleName), ("last_name", other.LastName),
        ("chip", other.Chip), ("level", other.Level), ("status", other.SeemsOnline || IsOnline(world, other)),
        ("sended_chip", viewer.Day == world.Today && viewer.Social.SentTo.Contains(other.UserID)));
}
