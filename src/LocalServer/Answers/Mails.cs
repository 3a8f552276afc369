/*
 * Keeps two kinds of post for each player, mails of the house and conversations with other
 * players, and answers the client's requests about both. House mails are stored and sent by Post;
 * Tell makes one by comparing what the player owns before and after an action. A player's line
 * goes through Write, which has Keep file it on each side. Both kinds take their ids from the one
 * counter world.State.LastMail, and the read marks of conversations rely on these ids rising.
 */
using System.Globalization;

namespace Velmora.LocalServer;

/// <summary>A message of the house. What it tells of has been credited already, or lies among the gifts.</summary>
public sealed class Mail
{
    /// <summary>
    /// Given by Post, as is Time; what a caller sets here is overwritten.
    /// </summary>
    public long Msg_id { get; set; }
    public DateTimeOffset Time { get; set; }
    /// <summary>game_result, auto_buyin, system, iap or normal: the client builds its text from the type.</summary>
    public string Type { get; set; } = "normal";
    public string Source { get; set; } = "";
    public string Text { get; set; } = "";
    public long Chip { get; set; }
    public int Gold { get; set; }
    public int Vip_Exp { get; set; }
    public bool Unread { get; set; } = true;
    /// <summary>
    /// Item id to the quantity gained, not the quantity owned.
    /// </summary>
    public Dictionary<int, int> Items { get; set; } = [];
}

/// <summary>One side's copy of what two players wrote to each other.</summary>
public sealed class Talk
{
    /// <summary>The newest line that the player has read.</summary>
    public long Read { get; set; }
    /// <summary>He has closed it. The lines stay, and the next one opens it again.</summary>
    public bool Closed { get; set; }
    /// <summary>
    /// Oldest first: Keep adds at the end and removes at the front, and the read mark takes the
    /// last one as the newest.
    /// </summary>
    public List<Line> Lines { get; set; } = [];

    public sealed class Line
    {
        public long Msg_id { get; set; }
        public DateTimeOffset Time { get; set; }
        public string Text { get; set; } = "";
        public int From { get; set; }
        public int To { get; set; }
    }
}

static class Mails
{
    // a whole mailbox or conversation has to fit into one message
    const int Kept = 60, LinesKept = 50;
    /// <summary>
    /// Post cuts a house mail to this length, while a player's longer text is refused.
    /// </summary>
    const int LongestText = 380;

    /// <summary>What these messages bring to a player is told by a mail: its type, and its source.</summary>
    static readonly Dictionary<string, (string Type, string Source)> _brings = new()
    {
        ["CS_LOGIN_BONUS_RECEIVE"] = ("system", "login_bonus"),
        ["CS_DAILY_BONUS_RECEIVE_EX"] = ("system", "daily_normal"),
        ["CS_USER_BANKRUPT_HELPER"] = ("system", "bankrupt"),
        ["CS_PIAP_ACCEPT_CHIP"] = ("system", "progressive_iap"),
        ["CS_CONFIRM_RECIVE_LOTTO_STOCK_REWARD"] = ("system", "lotto_stock_reward"),
        ["CS_EVENT_CODE"] = ("system", ""),
        ["CS_USER_BUY_ITEM"] = ("iap", "shop"),
    };

    public static readonly Dictionary<string, Answer> Answers = new()
    {
        ["CS_REQUEST_MESSAGE_UNREAD"] = (_, player, _) => player.Send("SC_MESSAGE_RESPONE_UNREAD", ("unread", player.Social.Mails.Count(mail => mail.Unread))),
        ["CS_REQUEST_MESSAGE_SYSTEM"] = (_, player, _) => player.Send("SC_MESSAGE_RESPONE_SYSTEM_V2", ("SysMsg", player.Social.Mails.Select(Describe))),
        ["CS_READ_MESSAGE"] = (_, player, request) =>
        {
            // Ids that match no mail are ignored, and no reply is sent.
            var read = request.Longs("ids").ToHashSet();
            player.Social.Mails.FindAll(mail => read.Contains(mail.Msg_id)).ForEach(mail => mail.Unread = false);
        },
        ["CS_DELETE_MESSAGE"] = (_, player, request) =>
        {
            var deleted = request.Longs("ids").ToHashSet();
            player.Social.Mails.RemoveAll(mail => deleted.Contains(mail.Msg_id));
        },
        ["CS_REQUEST_MESSAGE_USER_LIST"] = (_, player, _) => player.Send("SC_MESSAGE_USER_LIST", ("UserList",
            player.Social.Talks.Where(talk => !talk.Value.Closed).Select(talk =>
                new Fields(("user_id", talk.Key), ("unread", talk.Value.Lines.Exists(line => IsUnread(player, talk.Value, line))))))),
        ["CS_REQUEST_MESSAGE_USER"] = (_, player, request) => player.Send("SC_MESSAGE_RESPONE_USER", ("user_id", request.Long("user_id")),
            ("UserMsg", player.Social.Talks.TryGetValue(request.Int("user_id"), out var talk) ? talk.Lines.Select(line => Describe(line, IsUnread(player, talk, line))) : [])),
        ["CS_ADD_MESSAGE_USER_LIST"] = (world, player, request) =>
        {
            // Only someone with BotIdx 0 can be added; for others, or an unknown id, nothing
            // happens.
            if (world.Find(request.Long("user_id")) is { BotIdx: 0 } other)
                Open(player, other.UserID);
        },
        ["CS_REMOVE_MESSAGE_USER_LIST"] = (_, player, request) =>
        {
            // Closing only hides the talk from the user list; its lines can still be requested.
            if (player.Social.Talks.TryGetValue(request.Int("user_id"), out var talk))
                talk.Closed = true;
        },
        ["CS_READ_MESSAGE_USER"] = (_, player, request) =>
        {
            // Marks everything up to the newest line: with ids 11, 14 and 17 Read becomes 17, and
            // a later 20 is unread. An empty talk gives 0.
            if (player.Social.Talks.TryGetValue(request.Int("user_id"), out var talk))
                talk.Read = talk.Lines.LastOrDefault()?.Msg_id ?? 0;
        },
        ["CS_SEND_MESSAGE_USER"] = (world, player, request) =>
        {
            // The limit passed is one above the longest text allowed, so a result of 381
            // characters shows that the text was too long, and it is refused rather than sent
            // shortened. Writing to oneself is refused too.
            if (world.Find(request.Long("user_id")) is { BotIdx: 0 } other && other != player && Typed.Line(request.Text("text"), LongestText + 1) is { Length: > 0 and <= LongestText } text)
                Write(world, player, other, text);
        },
    };

    public static void Introduce(World world, Player player)
    {
        foreach (var text in world.Contents.Mails)
            Post(world, player, new Mail { Type = "normal", Text = text });
    }

    /// <summary>Does something that may make the player richer, and tells him of it.</summary>
    public static void Tell(World world, Player player, string message, Action what)
    {
        // A message that is not in the table still has its action run, only without a mail.
        if (_brings.TryGetValue(message, out var kind))
            Tell(world, player, kind.Type, kind.Source, what);
        else
            what();
    }

    /// <summary>
    /// Runs the action exactly once, between two looks at the player's belongings. What a timer
    /// brings later is not seen, and if the action throws, no mail is written.
    /// </summary>
    public static void Tell(World world, Player player, string type, string source, Action what)
    {
        var (chip, gold, vip) = (player.Chip, player.Gold, player.VIPExp);
        // Copies the quantities, since the action may change the items themselves. Each ItemID may
        // occur only once among the player's items, or ToDictionary throws.
        var items = player.Items.ToDictionary(item => item.ItemID, item => item.Quantity);
        what();
        // Each kind is compared by itself, and a loss counts as zero: gold from 50 to 30 and chips
        // from 1,000 to 6,000 give Chip 5,000 and Gold 0. An item that was not there before counts
        // from zero, one that went from 2 to 5 gives 3.
        var mail = new Mail
        {
            Type = type, Source = source,
            Chip = Math.Max(0, player.Chip - chip), Gold = (int)Math.Clamp(player.Gold - gold, 0, int.MaxValue), Vip_Exp = (int)Math.Max(0, player.VIPExp - vip),
            Items = player.Items.Select(item => (item.ItemID, More: item.Quantity - items.GetValueOrDefault(item.ItemID))).Where(item => item.More > 0).ToDictionary(item => item.ItemID, item => item.More),
        };
        // An action that brought nothing, such as a refused one, leaves no mail.
        if (mail.Chip > 0 || mail.Gold > 0 || mail.Vip_Exp > 0 || mail.Items.Count > 0)
            Post(world, player, mail);
    }

    public static void Post(World world, Player player, Mail mail)
    {
        if (player.IsComputer)
            return;
        world.Keeper.Must();
        // Raised before use, so no two mails or lines share an id, and the order holds even if the
        // clock is set back.
        mail.Msg_id = world.State.LastMail += 1;
        mail.Time = world.Now;
        // The smaller length is taken because a range past the end of a short text would throw.
        mail.Text = mail.Text[..Math.Min(mail.Text.Length, LongestText)];
        player.Social.Mails.Add(mail);
        // One comes in per call, so removing one is enough. The oldest goes, even if it is unread.
        if (player.Social.Mails.Count > Kept)
            player.Social.Mails.RemoveAt(0);
        player.Send("SC_MESSAGE_ADD_SYSTEM_V2", Describe(mail));
    }

    /// <summary>To both sides: the sender's input empties when his own line comes back.</summary>
    public static void Write(World world, Player from, Player to, string text)
    {
        // Both sides keep this same line, so it holds no unread mark; that is worked out for each
        // reader.
        var line = new Talk.Line { Msg_id = world.State.LastMail += 1, Time = world.Now, Text = text, From = from.UserID, To = to.UserID };
        Keep(from, to.UserID, line);
        // The sender has his copy by now and is not told that he is muted. The other side stores
        // nothing, and no scripted answer follows.
        if (to.Social.Muted.Contains(from.UserID))
            return;
        Keep(to, from.UserID, line);
        // People from the contents answer with one of their own lines, chosen by the id: 17 with
        // five lines gives index 2. The pattern asks for at least one line, as the remainder by
        // zero would throw.
        if (world.Contents.People.Find(person => person.Player == to) is { Lines.Count: > 0 } person)
            Lives.Answer(world, person, from, person.Lines[(int)(line.Msg_id % person.Lines.Count)]);
    }

    /// <summary>
    /// Finds or creates the talk and always reopens it, so a new line brings a closed one back into
    /// the list.
    /// </summary>
    static Talk Open(Player player, int partner)
    {
        if (!player.Social.Talks.TryGetValue(partner, out var talk))
            player.Social.Talks[partner] = talk = new Talk();
        talk.Closed = false;
        return talk;
    }

    static void Keep(Player player, int partner, Talk.Line line)
    {
        var talk = Open(player, partner);
        talk.Lines.Add(line);
        if (talk.Lines.Count > LinesKept)
            talk.Lines.RemoveAt(0);
        // Each side is told the other's id as user_id, whoever wrote the line.
        player.Send("SC_MESSAGE_ADD_USER", Describe(line, IsUnread(player, talk, line)).And(("user_id", partner)));
    }

    static bool IsUnread(Player player, Talk talk, Talk.Line line) => line.From != player.UserID && line.Msg_id > talk.Read;

    /// <summary>As it is shown: on the machine's own clock.</summary>
    static string Date(DateTimeOffset moment) => moment.ToLocalTime().ToString("dd/MM/yyyy HH:mm", CultureInfo.InvariantCulture);

    static Fields Describe(Talk.Line line, bool unread) => new(("Msg_id", line.Msg_id), ("Time", Date(line.Time)), ("Text", line.Text),
        ("From_id", line.From), ("To_id", line.To), ("Unread", unread));

    static Fields Describe(Mail mail) => new(
        ("Msg_id", mail.Msg_id), ("Time", Date(mail.Time)), ("Type", mail.Type), ("Source", mail.Source), ("Text", mail.Text),
        ("Chip", mail.Chip), ("Gold", mail.Gold), ("Vip_Exp", mail.Vip_Exp), ("Unread", mail.Unread),
        ("items", mail.Items.Select(item => new Fields(("key", item.Key), ("value", item.Value)))));
}
