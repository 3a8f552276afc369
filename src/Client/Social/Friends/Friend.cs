namespace Velmora.Client;

/// <summary>The player's friends by user id.</summary>
public sealed class Friend
{
    public enum Status { OFFLINE, ONLINE }

    /// <summary>A player in any of the friend lists.</summary>
    public class Data
    {
        public int user_id;
        public string username = "", line_url = "", first_name = "", middle_name = "", last_name = "", login_type = "";
        public Status status;
        public long chip;
        public int level;

        /// <summary>The player has sent this friend chips today.</summary>
        public bool sended_chip;

        /// <summary>This friend wants to play with the player.</summary>
        public bool inviting;
    }

    public Dictionary<int, Data> _Friends { get; private set; } = [];

    /// <summary>The list has come since the last sign-in.</summary>
    public static bool IsReady { get; private set; }
    public static bool GetIsReady() => IsReady;

    /// <summary>Somebody came, went, or changed.</summary>
    public static event Action<Dictionary<int, Data>>? OnUpdateFriendList;

    /// <summary>Each list brings new records; who has invited the player still does, unless he has gone.</summary>
    public void Init(Dictionary<int, Data> friends)
    {
        foreach (var friend in friends.Values)
            friend.inviting = friend.status == Status.ONLINE && (friend.inviting || Get(friend.user_id)?.inviting == true);
        _Friends = friends;
        IsReady = true;
        OnUpdateFriendList?.Invoke(_Friends);
    }

    public static void Forget() => IsReady = false;

    public Data? Get(int user_id) => _Friends.GetValueOrDefault(user_id);

    public bool IsFriend(int user_id) => _Friends.ContainsKey(user_id);

    // These only ask: the list changes when the server says so.
    public void DoRequest(int user_id) => GameNetwork.Line?.SendFriendInvite(user_id);
    public void DoRemove(int user_id) => GameNetwork.Line?.SendFriendDelete(user_id);

    public void OnFriendAdd(Data friend)
    {
        _Friends[friend.user_id] = friend;
        OnUpdateFriendList?.Invoke(_Friends);
    }

    public void OnFriendRemove(int user_id)
    {
        _Friends.Remove(user_id);
        OnUpdateFriendList?.Invoke(_Friends);
    }

    public void OnFriendUpdate(int user_id, Status status)
    {
        if (Get(user_id) is not { } friend)
            return;
        friend.status = status;
        friend.inviting &= status == Status.ONLINE;
        OnUpdateFriendList?.Invoke(_Friends);
    }
}
