/*
 * Keeps two kinds of post for a player: messages of the house, which Post adds to his Mails, and
 * conversations, of which each side holds its own Talk. Requests come in through Answers by
 * message name and either send back what is stored or change it. Post and Write take their ids
 * from the same counter in State, store first and then send, and drop the oldest entry beyond
 * Kept. Write can also schedule an answer, which goes through Write again with the sides swapped.
 */
namespace Velmora.LocalServer;

/// <summary>A message of the house. What it tells of has already been credited.</summary>
public sealed class Mail
{
    /// <summary>
    /// Stays 0 until Post gives it the next number; reading and deleting find the mail by it.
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
    public Dictionary<int, int> Items { get; set; } = [];
}

/// <summary>One side's copy of what two players wrote to each other.</summary>
public sealed class Talk
{
    /// <summary>
    /// Stands for the whole conversation; the single lines have no such mark of their own.
    /// </summary>
    public bool Unread { get; set; }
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
    // a whole conversation has to fit into one message
    const int Kept = 60;
    /// <summary>
    /// Sixty typed lines of 300 characters, at up to 3 bytes each in UTF-8, take 54,000 bytes.
    /// Packer allows 65,535 for a body, and the other fields of the lines need the rest, so neither
    /// number can grow much.
    /// </summary>
    const int LongestText = 300;

    public static readonly Dictionary<string, Answer> Answers = new()
    {
        ["CS_REQUEST_MESSAGE_UNREAD"] = (_, player, _) => player.Send("SC_MESSAGE_RESPONE_UNREAD", ("unread", player.Social.Mails.Count(mail => mail.Unread))),
        ["CS_REQUEST_MESSAGE_SYSTEM"] = (_, player, _) => player.Send("SC_MESSAGE_RESPONE_SYSTEM_V2", ("SysMsg", player.Social.Mails.Select(Describe))),
        ["CS_READ_MESSAGE"] = (_, player, request) =>
        {
            // Ids that he has no mail for change nothing.
            var read = request.Longs("ids").ToHashSet();
            player.Social.Mails.FindAll(mail => read.Contains(mail.Msg_id)).ForEach(mail => mail.Unread = false);
        },
        ["CS_DELETE_MESSAGE"] = (_, player, request) =>
        {
            var deleted = request.Longs("ids").ToHashSet();
            player.Social.Mails.RemoveAll(mail => deleted.Contains(mail.Msg_id));
        },
        ["CS_REQUEST_MESSAGE_USER_LIST"] = (_, player, _) => player.Send("SC_MESSAGE_USER_LIST", ("UserList",
            player.Social.Talks.Select(talk => new Fields(("user_id", talk.Key), ("unread", talk.Value.Unread))))),
        ["CS_REQUEST_MESSAGE_USER"] = (_, player, request) => player.Send("SC_MESSAGE_RESPONE_USER", ("user_id", request.Long("user_id")),
            ("UserMsg", player.Social.Talks.TryGetValue(request.Int("user_id"), out var talk) ? talk.Lines.Select(line => Describe(line, false)) : [])),
        ["CS_ADD_MESSAGE_USER_LIST"] = (world, player, request) =>
        {
            // TryAdd leaves a conversation that is already there as it is, with its lines.
            if (world.Find(request.Long("user_id")) is { BotIdx: 0 } other)
                player.Social.Talks.TryAdd(other.UserID, new Talk());
        },
        ["CS_REMOVE_MESSAGE_USER_LIST"] = (_, player, request) => player.Social.Talks.Remove(request.Int("user_id")),
        ["CS_READ_MESSAGE_USER"] = (_, player, request) =>
        {
            if (player.Social.Talks.TryGetValue(request.Int("user_id"), out var talk))
                talk.Unread = false;
        },
        ["CS_SEND_MESSAGE_USER"] = (world, player, request) =>
        {
            // The limit handed over is 301, and a result of that length fails the pattern: a text
            // that is too long is dropped, not shortened. Nothing is sent back then, nor for an
            // unknown receiver or the player himself.
            if (world.Find(request.Long("user_id")) is { BotIdx: 0 } other && other != player && Typed.Line(request.Text("text"), LongestText + 1) is { Length: > 0 and <= LongestText } text)
                Write(world, player, other, text);
        },
    };

    public static void Introduce(World world, Player player)
    {
        foreach (var text in world.Contents.Mails)
            Post(world, player, new Mail { Type = "normal", Text = text });
    }

    /// <summary>
    /// Changes the mail that it is given and stores that same object, so every receiver needs a new
    /// one, as Introduce makes them.
    /// </summary>
    public static void Post(World world, Player player, Mail mail)
    {
        mail.Msg_id = world.State.LastMail += 1;
        mail.Time = world.Now;
        // The smaller of both lengths, because a slice beyond the end of a shorter text would
        // throw.
        mail.Text = mail.Text[..Math.Min(mail.Text.Length, LongestText)];
        player.Social.Mails.Add(mail);
        if (player.Social.Mails.Count > Kept)
            player.Social.Mails.RemoveAt(0);
        player.Send("SC_MESSAGE_ADD_SYSTEM_V2", Describe(mail));
    }

    /// <summary>To both sides: the sender's input empties when his own line comes back, and only lines marked unread are drawn.</summary>
    static void Write(World world, Player from, Player to, string text)
    {
        var line = new Talk.Line { Msg_id = world.State.LastMail += 1, Time = world.Now, Text = text, From = from.UserID, To = to.UserID };
        Keep(from, to.UserID, line, unread: false);
        // The sender already has his copy and sees his line as usual; the other side gets neither
        // line nor unread mark, and no answer is scheduled.
        if (to.Social.Muted.Contains(from.UserID))
            return;
        Keep(to, from.UserID, line, unread: true);
        // The number of the line picks the answer: with 3 lines to choose from, message 7 gets the
        // one at index 1. The pattern asks for at least one line, or the remainder would divide by
        // zero.
        if (world.Contents.People.Find(person => person.Player == to) is { Lines.Count: > 0 } person)
            world.Clock.After(2.5, () => Write(world, to, from, person.Lines[(int)(line.Msg_id % person.Lines.Count)]));
    }

    static void Keep(Player player, int partner, Talk.Line line, bool unread)
    {
        if (!player.Social.Talks.TryGetValue(partner, out var talk))
            player.Social.Talks[partner] = talk = new Talk();
        // Only ever sets the mark: a player's own line, kept with false, doesn't clear what he has
        // yet to read.
        talk.Unread |= unread;
        talk.Lines.Add(line);
        if (talk.Lines.Count > Kept)
            talk.Lines.RemoveAt(0);
        player.Send("SC_MESSAGE_ADD_USER", Describe(line, true).And(("user_id", partner)));
    }

    /// <summary>
    /// The caller decides on unread: Keep passes true for a new line, while the request for a whole
    /// conversation passes false.
    /// </summary>
    static Fields Describe(Talk.Line line, bool unread) => new(("Msg_id", line.Msg_id), ("Time", Friends.Date(line.Time)), ("Text", line.Text),
        ("From_id", line.From), ("To_id", line.To), ("Unread", unread));

    static Fields Describe(Mail mail) => new(
        ("Msg_id", mail.Msg_id), ("Time", Friends.Date(mail.Time)), ("Type", mail.Type), ("Source", mail.Source), ("Text", mail.Text),
        ("Chip", mail.Chip), ("Gold", mail.Gold), ("Vip_Exp", mail.Vip_Exp), ("Unread", mail.Unread),
        ("items", mail.Items.Select(item => new Fields(("key", item.Key), ("value", item.Value)))));
}
