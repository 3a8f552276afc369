using Velmora.Engine;

namespace Velmora.Client;

// The other friend lists, by user id; each message replaces its list whole, and the open page hears of it.

/// <summary>Requests that the player sent, and those that others sent.</summary>
public partial class FriendInvite
{
    public static Dictionary<int, Friend.Data> _AddList = [], _RequestList = [];
    public static event Action? OnUpdateInviteList;

    public static void OnUpdateList(Dictionary<int, Friend.Data> add, Dictionary<int, Friend.Data> request)
    {
        (_AddList, _RequestList) = (add, request);
        OnUpdateInviteList?.Invoke();
    }

    public static void Forget() => OnUpdateList([], []);
}

public partial class FriendRecommended
{
    public static Dictionary<int, Friend.Data> _RecommendedList = [];
    public static bool IsReady;
    public static event Action? OnUpdateRecommendedList;

    public static void OnUpdateList(Dictionary<int, Friend.Data> recommended)
    {
        (_RecommendedList, IsReady) = (recommended, true);
        OnUpdateRecommendedList?.Invoke();
    }

    public static void Forget() => (_RecommendedList, IsReady) = ([], false);
}

public partial class FriendBlock
{
    public static Dictionary<int, Friend.Data> _BlockList = [];
    public static event Action? OnUpdateBlockList;

    public static void OnUpdateList(Dictionary<int, Friend.Data> blocked)
    {
        _BlockList = blocked;
        OnUpdateBlockList?.Invoke();
    }

    public static void Forget() => OnUpdateList([]);
}

/// <summary>Chips from friends, by the gift's number.</summary>
public partial class FriendGift
{
    public sealed class Data : Friend.Data
    {
        public int index;
        public long recieve_chip;

        /// <summary>None when the server's text could not be read.</summary>
        public DateTime? send_date, expire_date;

        /// <summary>Seconds until it is gone; none for the house's own, which stays.</summary>
        public double? TimeLeft => user_id == 0 ? null : (expire_date - Clock.Local)?.TotalSeconds;
    }

    public static Dictionary<int, Data> _GiftList = [];
    public static Dictionary<int, Data> GetGiftList() => _GiftList;
    public static bool IsReady;
    public static event Action? OnUpdateGiftList;

    public static void OnUpdateList(Dictionary<int, Data> gifts)
    {
        (_GiftList, IsReady) = (gifts, true);
        OnUpdateGiftList?.Invoke();
    }

    public static void Forget() => (_GiftList, IsReady) = ([], false);
}

public partial class UIFriend
{
    public sealed class FriendState
    {
        /// <summary>Friends who got chips today, and recommended players who became friends.</summary>
        public int send_chip_count, received_free_chip;
    }

    public static readonly FriendState _FriendState = new();
    public static event Action? OnUpdateFriendState;

    public static void OnFriendState(int send_chip_count, int received_free_chip)
    {
        (_FriendState.send_chip_count, _FriendState.received_free_chip) = (send_chip_count, received_free_chip);
        OnUpdateFriendState?.Invoke();
    }

    public static void Forget() => OnFriendState(0, 0);
}
