/*
 * Answers the client's requests about friends, gifts of chips and muting, and keeps each player's
 * side of them in a Social record. Friendship is stored on both sides, so Reply, Remove and
 * Introduce change both records. Ask puts a request into the other's list and Reply takes it out
 * again. SendChip leaves a Gift that ReceiveGift turns into chips; both call Today first, because
 * the daily counts are reset only when they are next needed. The Tell methods send the resulting
 * lists and counts.
 */
namespace Velmora.LocalServer;

/// <summary>A player's friends, what passes between them, and who is muted.</summary>
public sealed class Social
{
    public HashSet<int> Friends { get; set; } = [];
    /// <summary>Who asked to be a friend and waits for the answer, the newest last.</summary>
    public List<int> Requests { get; set; } = [];
    /// <summary>
    /// Ids whose friend requests and invitations to play do not reach this player; muting somebody
    /// does not end a friendship.
    /// </summary>
    public HashSet<int> Muted { get; set; } = [];
    public List<Gift> Gifts { get; set; } = [];
    public int LastGift { get; set; }
    /// <summary>
    /// The day that SentTo and ReceivedToday belong to; on another day both are out of date until
    /// Today has run.
    /// </summary>
    public DateOnly Day { get; set; }
    /// <summary>Friends who got chips today.</summary>
    public HashSet<int> SentTo { get; set; } = [];
    public int ReceivedToday { get; set; }

    public List<Mail> Mails { get; set; } = [];
    public Dictionary<int, Talk> Talks { get; set; } = [];
}

public sealed class Gift
{
    public int Index { get; set; }
    public int From { get; set; }
    public DateTimeOffset Sent { get; set; }
}

static class Friends
{
    /// <summary>
    /// One bound for several things: friends, muted players, waiting requests, and gifts sent or
    /// picked up in a day.
    /// </summary>
    public const int Limit = 50;
    /// <summary>
    /// Paid at pick-up and not stored in the gift, so a new value also holds for gifts already
    /// waiting.
    /// </summary>
    const int GiftChips = 5_000;
    static readonly TimeSpan _giftLasts = TimeSpan.FromDays(7);

    /// <summary>
    /// CS_FRIEND_ACCEPT names nobody and so answers the newest request; with none waiting the id is
    /// 0, which Reply does not find in the list. The v2 form names the person.
    /// </summary>
    public static readonly Dictionary<string, Answer> Answers = new()
    {
        ["CS_FRIEND_INVITE"] = (world, player, request) => { if (world.Find(request.Long("user_id")) is { } other) Ask(world, player, other); },
        ["CS_FRIEND_ACCEPT"] = (world, player, request) => Reply(world, player, player.Social.Requests.LastOrDefault(), request.Flag("accept")),
        ["CS_FRIEND_ACCEPT_v2"] = (world, player, request) => Reply(world, player, request.Long("user_id"), request.Flag("accept")),
        ["CS_FRIEND_DELETE"] = (world, player, request) => Remove(world, player, request.Int("user_id")),
        ["CS_FRIEND_INFO"] = (world, player, request) => { if (world.Find(request.Long("user_id")) is { } other) player.Send("SC_FRIEND_INFO", other.Record()); },
        ["CS_FRIEND_SEND_CHIP"] = SendChip,
        ["CS_FRIEND_FOLLOW"] = Follow,
        ["CS_FRIEND_INVITE_PLAY"] = InvitePlay,
        ["CS_REQUEST_FRIEND_LIST"] = (world, player, _) => { TellFriends(world, player); TellState(world, player); },
        ["CS_REQUEST_INVITE_LIST"] = (world, player, _) => TellRequests(world, player),
        ["CS_REQUEST_RECOMMENDED_LIST"] = TellRecommended,
        ["CS_REQUEST_BLOCK_LIST"] = (world, player, _) => player.Send("SC_FRIEND_BLOCK_LIST", ("list", Describe(world, player, player.Social.Muted))),
        ["CS_FRIEND_REQUEST_GIFT"] = (world, player, _) => TellGifts(world, player),
        ["CS_FRIEND_RECIEVE_GIFT"] = ReceiveGift,
        ["CS_USER_MUTE"] = (world, player, request) =>
        {
            if (player.Social.Muted.Count < Limit && world.Find(request.Long("user_id")) is { } other && other != player)
                player.Social.Muted.Add(other.UserID);
            TellMuted(player);
        },
        ["CS_USER_UNMUTE"] = (_, player, request) =>
        {
            player.Social.Muted.Remove(request.Int("user_id"));
            TellMuted(player);
        },
    };

    /// <summary>A new account finds two friends, a request and a gift.</summary>
    public static void Introduce(World world, Player player)
    {
        var people = world.Contents.People.Select(person => person.Player).ToList();
        foreach (var friend in people.Take(2))
        {
            // Written straight into both records, without Reply's test of Limit and without a
            // message; each of the two also leaves a gift.
            player.Social.Friends.Add(friend.UserID);
            friend.Social.Friends.Add(player.UserID);
            AddGift(world, friend, player);
        }
        if (people.Count > 2)
            player.Social.Requests.Add(people[2].UserID);
    }

    public static bool IsOnline(World world, Player player) => player.Link != null || world.Contents.People.Any(person => person.Player == player && person.Online);

    public static void TellFriends(World world, Player player) =>
        player.Send("SC_FRIEND_LIST", ("friends", Describe(world, player, player.Social.Friends)));

    public static void TellStatus(World world, Player player, bool online)
    {
        foreach (var friend in world.Online.Where(other => other.Social.Friends.Contains(player.UserID)))
            friend.Send("SC_FRIEND_STATUS", ("user_id", player.UserID), ("status", online));
    }

    /// <summary>The other side sees a dialog, and the request in its list. People of the contents file agree after a moment.</summary>
    public static void Ask(World world, Player player, Player other)
    {
        // Requests to oneself, to a player with a BotIdx above 0, to a friend or to somebody who
        // has muted the asker are dropped without a reply.
        if (other == player || other.BotIdx > 0 || player.Social.Friends.Contains(other.UserID) || other.Social.Muted.Contains(player.UserID))
            return;
        // Taking the id out first keeps the list free of duplicates and moves a repeated request
        // to the end, where CS_FRIEND_ACCEPT looks. Beyond Limit the oldest request goes.
        other.Social.Requests.Remove(player.UserID);
        other.Social.Requests.Add(player.UserID);
        if (other.Social.Requests.Count > Limit)
            other.Social.Requests.RemoveAt(0);
        other.Send("SC_FRIEND_REQUEST", ("username", player.UserName), ("display_name", player.Name));
        TellRequests(world, other);
        // If the request is no longer waiting by then, Reply does nothing.
        if (other.IsHouse)
            world.Clock.After(3, () => Reply(world, other, player.UserID, true));
    }

    static void Reply(World world, Player player, long userId, bool accept)
    {
        // Remove is also the test: an id that is not waiting ends here. The request is used up
        // even if the asker is not found or one side has no room for another friend.
        if (!player.Social.Requests.Remove((int)userId) || world.Find(userId) is not { } other)
            return;
        if (accept && player.Social.Friends.Count < Limit && other.Social.Friends.Count < Limit)
        {
            player.Social.Friends.Add(other.UserID);
            other.Social.Friends.Add(player.UserID);
            other.Social.Requests.Remove(player.UserID);
            player.Send("SC_FRIEND_ADD", Describe(world, player, other).And(("FriendCount", player.Social.Friends.Count)));
            other.Send("SC_FRIEND_ADD", Describe(world, other, player).And(("FriendCount", other.Social.Friends.Count)));
        }
        // Sent after a refusal too; the asker is told nothing of that.
        TellRequests(world, player);
    }

    public static void Remove(World world, Player player, int friend)
    {
        if (!player.Social.Friends.Remove(friend))
            return;
        player.Send("SC_FRIEND_REMOVE", ("user_id", friend), ("FriendCount", player.Social.Friends.Count));
        if (world.Find(friend) is { } other && other.Social.Friends.Remove(player.UserID))
            other.Send("SC_FRIEND_REMOVE", ("user_id", player.UserID), ("FriendCount", other.Social.Friends.Count));
    }

    /// <summary>The house pays: once a day to each, and to no more people than one can have as friends.</summary>
    static void SendChip(World world, Player player, Fields request)
    {
        Today(world, player);
        // SentTo.Add must stay last: it tests and marks at once, and placed earlier it would use
        // up the day's gift to somebody whom a later test refuses.
        if (world.Find(request.Long("user_id")) is { BotIdx: 0 } other && other != player
            && player.Social.SentTo.Count < Limit && player.Social.SentTo.Add(other.UserID))
        {
            AddGift(world, player, other);
            TellGifts(world, other);
        }
        TellState(world, player);
    }

    /// <summary>
    /// Indexes run from 1 to 60,000 and then begin again: a LastGift of 0 gives 1, 59,999 gives
    /// 60,000, and 60,000 gives 1.
    /// </summary>
    static void AddGift(World world, Player from, Player to) =>
        to.Social.Gifts.Add(new Gift { Index = to.Social.LastGift = to.Social.LastGift % 60_000 + 1, From = from.UserID, Sent = world.Now });

    static void ReceiveGift(World world, Player player, Fields request)
    {
        Today(world, player);
        // A gift exactly seven days old counts as expired, here as in TellGifts.
        var gift = player.Social.Gifts.Find(gift => gift.Index == request.Int("index") && gift.Sent + _giftLasts > world.Now);
        // At the limit, 50 gifts or 250,000 chips a day, the gift stays in the list and can be
        // picked up on another day while it lasts.
        if (gift != null && player.Social.ReceivedToday < Limit)
        {
            player.Social.Gifts.Remove(gift);
            player.Social.ReceivedToday++;
            player.AddChip(GiftChips);
        }
        TellState(world, player);
    }

    static void TellGifts(World world, Player player)
    {
        // Expired gifts are deleted here; those whose sender is not found are left out of the
        // message but stay stored.
        player.Social.Gifts.RemoveAll(gift => gift.Sent + _giftLasts <= world.Now);
        player.Send("SC_FRIEND_GIFT_LIST", ("list", player.Social.Gifts
            .Select(gift => (Gift: gift, From: world.Find(gift.From))).Where(gift => gift.From != null)
            .Select(gift => Describe(world, player, gift.From!).And(
                ("index", gift.Gift.Index), ("recieve_chip", GiftChips),
                ("send_date", Date(gift.Gift.Sent)), ("expire_date", Date(gift.Gift.Sent + _giftLasts))))));
    }

    public static string Date(DateTimeOffset moment) => moment.ToString("yyyy-MM-dd HH:mm:ss");

    static void Follow(World world, Player player, Fields request)
    {
        // A person who is no friend and a friend who is in no room lead to the same dialog.
        if (player.Social.Friends.Contains(request.Int("user_id")) && world.Find(request.Long("user_id"))?.Room is { } room)
            Lobby.Join(world, player, room);
        else
            player.Send("SC_DIALOG", ("message", "เพื่อนของคุณไม่ได้อยู่ในห้องค่ะ"));
    }

    static void InvitePlay(World world, Player player, Fields request)
    {
        // The inviter gets no reply, whether the invitation passes or not.
        if (player.Social.Friends.Contains(request.Int("user_id")) && world.Find(request.Long("user_id")) is { } friend && !friend.Social.Muted.Contains(player.UserID))
            friend.Send("SC_FRIEND_INVITE_PLAY", ("user_id", player.UserID));
    }

    public static void TellMuted(Player player) => player.Send("SC_USER_UPDATE_MUTED_USER", ("MutedUser", player.Social.Muted));

    /// <summary>
    /// Sent requests are not stored with the sender; they are found by searching everybody's
    /// Requests for this player's id.
    /// </summary>
    static void TellRequests(World world, Player player) => player.Send("SC_FRIEND_REQUEST_LIST",
        ("sent", Describe(world, player, world.Everybody.Where(other => other.Social.Requests.Contains(player.UserID)).Select(other => other.UserID).Take(Limit))),
        ("received", Describe(world, player, player.Social.Requests)));

    /// <summary>
    /// A random sort key for each candidate shuffles them before ten are taken.
    /// </summary>
    static void TellRecommended(World world, Player player, Fields request) => player.Send("SC_FRIEND_RECOMMENDED_LIST",
        ("list", Describe(world, player, world.Everybody
            .Where(other => other != player && !player.Social.Friends.Contains(other.UserID))
            .Select(other => other.UserID).OrderBy(_ => world.Random.Next(1000)).Take(10))));

    static void TellState(World world, Player player)
    {
        Today(world, player);
        player.Send("SC_FRIEND_STATE", ("sent_today", player.Social.SentTo.Count), ("received_today", player.Social.ReceivedToday));
    }

    /// <summary>
    /// Call this before reading or changing SentTo or ReceivedToday; no timer clears them at
    /// midnight.
    /// </summary>
    static void Today(World world, Player player)
    {
        if (player.Social.Day == world.Today)
            return;
        player.Social.Day = world.Today;
        player.Social.SentTo.Clear();
        player.Social.ReceivedToday = 0;
    }

    /// <summary>
    /// Ids that lead to no player are dropped. ToList builds the rows at once, so later changes to
    /// the set do not reach them.
    /// </summary>
    static IEnumerable<Fields> Describe(World world, Player viewer, IEnumerable<int> ids) =>
        ids.Select(id => world.Find(id)).OfType<Player>().Select(other => Describe(world, viewer, other)).ToList();

    /// <summary>
    /// For sended_chip the day is compared here instead of calling Today, so describing changes
    /// nothing and yesterday's gifts count as not sent.
    /// </summary>
    static Fields Describe(World world, Player viewer, Player other) => new(
        ("login_type", other.LoginType), ("user_id", other.UserID), ("username", other.UserName), ("line_url", other.LineUrl),
        ("first_name", other.FirstName), ("middle_name", other.MiddleName), ("last_name", other.LastName),
        ("chip", other.Chip), ("level", other.Level), ("status", IsOnline(world, other)),
        ("sended_chip", viewer.Social.Day == world.Today && viewer.Social.SentTo.Contains(other.UserID)));
}
