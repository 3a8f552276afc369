/*
 * Brings mutes, friends, friend records and chat from the server to the user's data and the open
 * screens. Changes to mutes and friends are dropped while there is no user. Chat is checked
 * against the muted users that DoUserUpdateMutedUser stored, then goes to one screen only.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Where people talk.</summary>
public interface IChatScreen
{
    void ChatText(int user_id, string name, int channel, string message, UIChat.ChatType type);
}

/// <summary>The pop-up with a friend's record.</summary>
public interface IFriendInfo
{
    void Show(User.UserEntry player);
}

public sealed partial class Remote
{
    public void DoUserUpdateMutedUser(List<int> muted)
    {
        if (Game.GetUser() is not { } user)
            return;
        // ToDictionary throws on a repeated key, so doubles are taken out first: 7, 7, 9 becomes
        // the keys 7 and 9.
        user.Data.MutedUser = muted.Distinct().ToDictionary(static id => id, static _ => true);
        user.InvokeOnUpdateMuteList();
    }

    public void DoFriendList(Dictionary<int, Friend.Data> friends) => Game.GetUser()?.Friend.Init(friends);

    public void DoFriendAdd(Friend.Data friend, int count)
    {
        if (Game.GetUser() is not { } user)
            return;
        // The count is stored before the friend is added, so whatever reacts to OnFriendAdd
        // already reads the new number.
        user.Data.FriendCount = count;
        user.Friend.OnFriendAdd(friend);
    }

    public void DoFriendRemove(int user_id, int count)
    {
        if (Game.GetUser() is not { } user)
            return;
        user.Data.FriendCount = count;
        user.Friend.OnFriendRemove(user_id);
    }

    public void DoFriendRequest(string username, string name) => FriendRequest.Come(username, name);

    /// <summary>
    /// An open pop-up is used again; otherwise one is opened, and without Popups.Here the record is
    /// dropped.
    /// </summary>
    public void DoFriendInfo(User.UserEntry player) =>
        (Scene.Find<IFriendInfo>() ?? Popups.Here?.Show("CanvasFriendInfo")?.GetBelow<IFriendInfo>())?.Show(player);

    public void DoChat(int user_id, string name, int channel, string message, UIChat.ChatType type)
    {
        if (Game.GetUser()?.Data.MutedUser.ContainsKey(user_id) == true)
            return;
        IChatScreen? screen = Game.GetSceneGame();
        screen ??= Game.GetChickenGame();
        screen ??= Game.GetBoxingGame();
        if (screen is not null)
        {
            screen.ChatText(user_id, name, channel, message, type);
            return;
        }
        // In the lobby only the server talks: it answers the consoles.
        Log.Info(message);
        Scene.Find<ILobbyScreen>()?.GMCmdText(message);
    }
}
