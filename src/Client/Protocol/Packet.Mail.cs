/*
 * Carries mail, private messages and chip donations between client and server. Requests without
 * fields go out through Send; those with fields are written between BeginSend and EndSend.
 * Handlers that take a body read all of it into locals, call VerifyReadEnd, and only then store
 * the result in Game.GameMessage, hand it to _Remote or pass it to the lobby screen, so a read
 * that throws changes none of these. Initialisers run in the order written, which makes the member
 * order in the Read helpers the wire order.
 */
namespace Velmora.Client;

// The mailbox, and chips given away with a note.
public sealed partial class Packet
{
    /// <summary>As many message ids as a frame can hold.</summary>
    const int MostIds = (FrameCutter.LongestBody - 2) / 8;

    public void SendRequestDonateHistory() => Send(PacketId.CS_REQUEST_DONATE_HISTORY);
    public void SendRequestDonateRanking() => Send(PacketId.CS_REQUEST_DONATE_RANKING);

    public void SendDonate(long chip, string msg)
    {
        var w = BeginSend(PacketId.CS_SEND_DONATE);
        w.WriteInt64(chip);
        w.WriteString(msg);
        EndSend();
    }

    public void SendRequestMessageUnread() => Send(PacketId.CS_REQUEST_MESSAGE_UNREAD);
    public void SendRequestMessageSystem() => Send(PacketId.CS_REQUEST_MESSAGE_SYSTEM);
    public void SendRequestMessageUser(int with_user_id) => SendUserId(PacketId.CS_REQUEST_MESSAGE_USER, with_user_id);
    public void SendReadMessage(IReadOnlyList<long> read) => SendIds(PacketId.CS_READ_MESSAGE, read);
    public void SendDeleteMessage(IReadOnlyList<long> delete) => SendIds(PacketId.CS_DELETE_MESSAGE, delete);

    /// <summary>A long list goes in several messages; an empty one goes, too.</summary>
    void SendIds(PacketId packet_id, IReadOnlyList<long> ids)
    {
        // Counts the ids written over all messages, so each pass carries on where the last one
        // stopped. With MostIds + 3 ids the first pass sends MostIds and the second 3. With none,
        // the body runs once, writes a count of 0 and ends, as 0 < 0 is false.
        var sent = 0;
        do
        {
            var count = Math.Min(ids.Count - sent, MostIds);
            var w = BeginSend(packet_id);
            // MostIds sets aside 2 bytes for this count and 8 for each id, so a change of either
            // width here must be made there, too.
            w.WriteUInt16(count);
            // The end is worked out before sent moves; a test against sent + count would move
            // along with it and never stop the loop.
            for (var end = sent + count; sent < end; sent++)
                w.WriteUInt64(ids[sent]);
            EndSend();
        }
        while (sent < ids.Count);
    }

    public void SendUserMessage(int to, string msg)
    {
        var w = BeginSend(PacketId.CS_SEND_MESSAGE_USER);
        w.WriteUInt32(to);
        w.WriteString(msg);
        EndSend();
    }

    public void SendRequestUserMessageList() => Send(PacketId.CS_REQUEST_MESSAGE_USER_LIST);
    public void SendAddUserMessageList(int user_id) => SendUserId(PacketId.CS_ADD_MESSAGE_USER_LIST, user_id);
    public void SendRemoveUserMessageList(int user_id) => SendUserId(PacketId.CS_REMOVE_MESSAGE_USER_LIST, user_id);
    public void SendReadUserMessage(int user_id) => SendUserId(PacketId.CS_READ_MESSAGE_USER, user_id);

    // ---- down: donations

    static User.DonateData ReadDonation(PacketReader r) => new()
    {
        user_id = r.ReadUInt8(), login_type = r.ReadString(), username = r.ReadString(), line_url = r.ReadString(),
        first_name = r.ReadLine(), last_name = r.ReadLine(), chip = r.ReadUInt64(), message = r.ReadLine(), date = r.ReadString(),
    };

    void RecvDonateHistory(PacketReader r)
    {
        // Tuple parts are evaluated from left to right: the count byte, that many donations, then
        // the sum.
        var (data, sum_chip) = (r.ReadList(r.ReadUInt8(), ReadDonation), r.ReadUInt64());
        r.VerifyReadEnd();
        // With no lobby screen in the scene the answer is dropped, and nothing here keeps it for
        // later.
        Engine.Scene.Find<ILobbyScreen>()?.OnReceivedHistory(data, sum_chip);
    }

    void RecvDonateRanking(PacketReader r)
    {
        var data = r.ReadList(r.ReadUInt8(), ReadDonation);
        r.VerifyReadEnd();
        Engine.Scene.Find<ILobbyScreen>()?.OnReceivedRanking(data);
    }

    // ---- down: mail. Unread is the text "Y", and in the list of conversations the text "true".

    static MsgEntry ReadMail(PacketReader r) => new()
    {
        Msg_id = r.ReadInt64(), Time = r.ReadString(), Type = r.ReadString(), Source = r.ReadString(), Text = r.ReadString(),
        Chip = r.ReadInt64(), Gold = r.ReadInt32(), Vip_Exp = r.ReadInt32(), Emotion = r.ReadInt32(), Unread = r.ReadString() == "Y",
    };

    /// <summary>
    /// Starts like ReadMail, but has no Emotion and ends with a counted map of items. The two can't
    /// stand in for each other: ReadMail would take the start of the unread text for Emotion.
    /// </summary>
    static MsgEntry ReadMailV2(PacketReader r) => new()
    {
        Msg_id = r.ReadInt64(), Time = r.ReadString(), Type = r.ReadString(), Source = r.ReadString(), Text = r.ReadString(),
        Chip = r.ReadInt64(), Gold = r.ReadInt32(), Vip_Exp = r.ReadInt32(), Unread = r.ReadString() == "Y",
        items = r.ReadMap(r.ReadInt32(), static r => r.ReadInt32(), static r => r.ReadInt32(), once: false),
    };

    static UserMsgEntry ReadUserMail(PacketReader r) => new()
    {
        Msg_id = r.ReadInt64(), Time = r.ReadString(), Text = r.ReadLine(), From_id = r.ReadUInt32(), To_id = r.ReadUInt32(), Unread = r.ReadString() == "Y",
    };

    void RecvMsgResUnread(PacketReader r)
    {
        var unread = r.ReadUInt32();
        r.VerifyReadEnd();
        Game.GameMessage.unread = unread;
    }

    void RecvMsgResSys(PacketReader r) => RecvMails(r, ReadMail);
    void RecvMsgResSysV2(PacketReader r) => RecvMails(r, ReadMailV2);

    /// <summary>
    /// The new list replaces SysMsg as a whole and nothing is merged; the read function passed in
    /// decides the layout.
    /// </summary>
    static void RecvMails(PacketReader r, Func<PacketReader, MsgEntry> read)
    {
        var mails = r.ReadList(r.ReadInt32(), read);
        r.VerifyReadEnd();
        Game.GameMessage.SysMsg = mails;
    }

    void RecvMsgResUser(PacketReader r)
    {
        // The messages are read even if this partner has a history already, because the end check
        // comes before TryAdd decides whether to keep them.
        var (with_user_id, messages) = (r.ReadUInt32(), r.ReadList(r.ReadInt32(), ReadUserMail));
        r.VerifyReadEnd();
        // A second history for the same partner is not taken: the first has grown since.
        Game.GameMessage.UserMsg.TryAdd(with_user_id, messages);
    }

    // The client has changed its own lists already when it asked for these.
    void RecvMsgResRead(PacketReader r) { }
    void RecvMsgResDel(PacketReader r) { }

    void RecvMsgAddSys(PacketReader r) => RecvNewMail(r, ReadMail);
    void RecvMsgAddSysV2(PacketReader r) => RecvNewMail(r, ReadMailV2);

    void RecvNewMail(PacketReader r, Func<PacketReader, MsgEntry> read)
    {
        var mail = read(r);
        r.VerifyReadEnd();
        _Remote.DoRecvMsgAddSys(mail);
    }

    void RecvMsgAddUser(PacketReader r)
    {
        var (with_user_id, message) = (r.ReadUInt32(), ReadUserMail(r));
        r.VerifyReadEnd();
        _Remote.DoRecvMsgAddUser(with_user_id, message);
    }

    void RecvMsgUserList(PacketReader r)
    {
        // The comparison is exact, so any other text, "True" included, gives false.
        var users = r.ReadMap(r.ReadInt32(), static r => r.ReadUInt32(), static r => r.ReadString() == "true", once: false);
        r.VerifyReadEnd();
        // The server knows of talks, not of invitations.
        foreach (var friend in Game.GetUser()?.Friend._Friends.Values.Where(static friend => friend.inviting) ?? [])
            users.TryAdd(friend.user_id, true);
        // TryAdd leaves the server's entries alone: if it sent 7 as false, and friends 7 and 9 are
        // inviting, the result is 7 false and 9 true. Without a user the loop has nothing to go
        // over and the server's map is stored as it came.
        Game.GameMessage.UserList = users;
    }
}
