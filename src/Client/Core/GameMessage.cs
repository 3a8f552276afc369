namespace Velmora.Client;

/// <summary>The mailbox: system messages, and conversations by the other player's id.</summary>
public sealed class GameMessage
{
    public const int UNREAD_DEFAULT = -1;

    /// <summary>Unread system messages; -1 until the server has told.</summary>
    public int unread = UNREAD_DEFAULT;

    /// <summary>None until the server has sent them.</summary>
    public List<MsgEntry>? SysMsg;

    /// <summary>Who the player has conversations with; true while something in there is unread.</summary>
    public Dictionary<int, bool> UserList = [];
    public Dictionary<int, List<UserMsgEntry>> UserMsg = [];

    public MsgEntry? GetSysMsgFromID(long msg_id) => SysMsg?.Find(m => m.Msg_id == msg_id);

    /// <summary>Something new from a friend. Others have no place where it could be read.</summary>
    public bool GetNewUnreadUserMsg()
    {
        foreach (var (user_id, unread) in UserList)
            if (unread && Game.GetUser()?.Friend.IsFriend(user_id) == true)
                return true;
        return false;
    }

    bool _asked;

    /// <summary>Asks for the count and the talks, once for each sign-in: it has emptied the box. A mail that came since has asked for the count.</summary>
    public void Ask()
    {
        if (_asked || GameNetwork.Line is not { } line)
            return;
        _asked = true;
        if (unread == UNREAD_DEFAULT)
            line.SendRequestMessageUnread();
        line.SendRequestUserMessageList();
    }

    public void Reset()
    {
        _asked = false;
        SysMsg = null;
        unread = UNREAD_DEFAULT;
        UserList = [];
        UserMsg = [];
    }
}

/// <summary>A message from the system, with what is attached to it.</summary>
public sealed class MsgEntry
{
    public long Msg_id;
    public int From_id;
    public string Type = "", Source = "", Text = "";
    public long Chip;
    public int Gold, Vip_Exp, Emotion;
    public string Time = "";
    public bool Unread;

    /// <summary>Item id to amount.</summary>
    public Dictionary<int, int> items = [];
}

/// <summary>A message between two players.</summary>
public sealed class UserMsgEntry
{
    public long Msg_id;
    public int From_id, To_id;
    public string Text = "", Time = "";
    public bool Unread;
}
