namespace Velmora.Client;

/// <summary>The player's friends by user id.</summary>
public sealed class Friend
{
    public enum Status { OFFLINE, ONLINE }

    public sealed class Data
    {
        public string login_type = "";
        public int user_id;
        public string username = "", line_url = "", first_name = "", middle_name = "", last_name = "";
        public long chip;
        public int level;
        public Status status;

        /// <summary>The player has sent this friend chips today.</summary>
        public bool sended_chip;
    }

    public Dictionary<int, Data> List { get; private set; } = [];

    /// <summary>The list has arrived at least once in this run.</summary>
    public static bool IsReady { get; private set; }

    /// <summary>Somebody came, went, or changed.</summary>
    public static event Action? OnFriendList;

    public void Init(Dictionary<int, Data> friends)
    {
        List = friends;
        IsReady = true;
        OnFriendList?.Invoke();
    }

    public void OnFriendAdd(Data friend)
    {
        List[friend.user_id] = friend;
        OnFriendList?.Invoke();
    }

    public void OnFriendRemove(int user_id)
    {
        List.Remove(user_id);
        OnFriendList?.Invoke();
    }

    public void OnFriendUpdate(int user_id, Status status)
    {
        if (List.TryGetValue(user_id, out var friend))
            friend.status = status;
        OnFriendList?.Invoke();
    }
}
