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

    public bool GetNewUnreadUserMsg() => UserList.ContainsValue(true);

    public void Reset()
    {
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
