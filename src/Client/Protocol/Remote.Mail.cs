using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The system's mails on the screen.</summary>
public interface ISystemInbox
{
    void AddMsg(MsgEntry mail);
}

/// <summary>The window with private conversations, one tab for each partner.</summary>
public interface IMessageWindow
{
    void AddMsg(int with_user_id, UserMsgEntry message);

    /// <summary>Adds the partner's tab, once.</summary>
    void AddUser(int user_id);

    /// <summary>The partner's tab is the one being read.</summary>
    bool IsSelect(int user_id);
}

public sealed partial class Remote
{
    public void DoRecvMsgAddSys(MsgEntry mail)
    {
        var box = Game.GameMessage;
        box.SysMsg?.Add(mail);
        if (box.unread == GameMessage.UNREAD_DEFAULT)
            Packet.SendRequestMessageUnread();
        box.unread++;
        Scene.Find<ISystemInbox>()?.AddMsg(mail);
    }

    public void DoRecvMsgAddUser(int with_user_id, UserMsgEntry message)
    {
        var box = Game.GameMessage;
        var window = Scene.Find<IMessageWindow>();
        if (box.UserMsg.TryGetValue(with_user_id, out var messages))
        {
            messages.Add(message);
            window?.AddMsg(with_user_id, message);
        }
        if (box.UserList.TryAdd(with_user_id, message.Unread))
        {
            window?.AddUser(with_user_id);
            Packet.SendAddUserMessageList(with_user_id);
        }
        else if (window?.IsSelect(with_user_id) != true)
        {
            box.UserList[with_user_id] = message.Unread;
        }
    }
}
