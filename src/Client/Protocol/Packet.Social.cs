using System.Globalization;

namespace Velmora.Client;

// Friends, muting and chat.
public sealed partial class Packet
{
    public void SendMute(int user_id) => SendUserId(PacketId.CS_USER_MUTE, user_id);
    public void SendUnMute(int user_id) => SendUserId(PacketId.CS_USER_UNMUTE, user_id);
    public void SendFriendInvite(int user_id) => SendUserId(PacketId.CS_FRIEND_INVITE, user_id);

    /// <summary>Answers the request that the server told of last.</summary>
    public void SendFriendAccept(bool accept)
    {
        BeginSend(PacketId.CS_FRIEND_ACCEPT).WriteBool(accept);
        EndSend();
    }

    public void SendFriendDelete(int user_id) => SendUserId(PacketId.CS_FRIEND_DELETE, user_id);
    public void SendFriendInfo(int user_id) => SendUserId(PacketId.CS_FRIEND_INFO, user_id);

    public void SendFriendAutoAdd(IReadOnlyCollection<string> friends)
    {
        var w = BeginSend(PacketId.CS_FRIEND_AUTO_ADD);
        w.WriteUInt32(friends.Count);
        foreach (var friend in friends)
            w.WriteString(friend);
        EndSend();
    }

    public void SendFriendSendChip(int user_id) => SendUserId(PacketId.CS_FRIEND_SEND_CHIP, user_id);
    public void SendFriendFollow(int user_id) => SendUserId(PacketId.CS_FRIEND_FOLLOW, user_id);
    public void SendRequestFriendList() => Send(PacketId.CS_REQUEST_FRIEND_LIST);
    public void SendRequestInviteList() => Send(PacketId.CS_REQUEST_INVITE_LIST);
    public void SendRequestRecommendedList() => Send(PacketId.CS_REQUEST_RECOMMENDED_LIST);
    public void SendRequestBlockList() => Send(PacketId.CS_REQUEST_BLOCK_LIST);

    public void SendFriendAcceptV2(bool accept, int user_id)
    {
        var w = BeginSend(PacketId.CS_FRIEND_ACCEPT_v2);
        w.WriteBool(accept);
        w.WriteUInt32(user_id);
        EndSend();
    }

    public void SendFriendRequestGift() => Send(PacketId.CS_FRIEND_REQUEST_GIFT);

    public void SendFriendRecieveGift(int idx)
    {
        BeginSend(PacketId.CS_FRIEND_RECIEVE_GIFT).WriteUInt16(idx);
        EndSend();
    }

    public void SendFriendInvitePlay(int user_id) => SendUserId(PacketId.CS_FRIEND_INVITE_PLAY, user_id);

    public void SendChat(int mode, string text, UIChat.ChatType type, int recipe_id)
    {
        var w = BeginSend(PacketId.CS_SEND_CHAT);
        w.WriteUInt8(mode);
        w.WriteString(text);
        w.WriteUInt8((int)type);
        w.WriteUInt32(recipe_id);
        EndSend();
    }

    // ---- down

    /// <summary>The fields that every kind of friend record begins with.</summary>
    static T ReadFriend<T>(PacketReader r) where T : Friend.Data, new() => new()
    {
        login_type = r.ReadString(), user_id = r.ReadUInt32(), username = r.ReadString(), line_url = r.ReadString(),
        first_name = r.ReadLine(), middle_name = r.ReadLine(), last_name = r.ReadLine(),
        chip = r.ReadUInt64(), level = r.ReadUInt16(), status = ReadStatus(r),
    };

    static Friend.Status ReadStatus(PacketReader r) => r.ReadUInt8() == 0 ? Friend.Status.OFFLINE : Friend.Status.ONLINE;

    static Friend.Data ReadDataFriend(PacketReader r)
    {
        var friend = ReadFriend<Friend.Data>(r);
        friend.sended_chip = r.ReadUInt8() != 0;
        return friend;
    }

    static FriendGift.Data ReadDataFriendGift(PacketReader r)
    {
        var gift = ReadFriend<FriendGift.Data>(r);
        (gift.index, gift.recieve_chip, gift.send_date, gift.expire_date) = (r.ReadUInt16(), r.ReadUInt64(), ReadDate(r), ReadDate(r));
        return gift;

        static DateTime? ReadDate(PacketReader r) =>
            DateTime.TryParse(r.ReadString(), CultureInfo.InvariantCulture, DateTimeStyles.None, out var date) ? date : null;
    }

    /// <summary>Who comes twice counts as sent last.</summary>
    static Dictionary<int, Friend.Data> ReadFriends(PacketReader r)
    {
        var friends = new Dictionary<int, Friend.Data>();
        foreach (var friend in r.ReadList(r.ReadUInt16(), ReadDataFriend))
            friends[friend.user_id] = friend;
        return friends;
    }

    void RecvUserUpdateFriendMax(PacketReader r)
    {
        var max = r.ReadUInt16();
        r.VerifyReadEnd();
        Game.GetUser()?.UserUpdateFriendMax(max);
    }

    void RecvUserUpdateMutedUser(PacketReader r)
    {
        var muted = r.ReadList(r.ReadUInt16(), static r => r.ReadUInt32());
        r.VerifyReadEnd();
        _Remote.DoUserUpdateMutedUser(muted);
    }

    void RecvFriendList(PacketReader r)
    {
        var friends = ReadFriends(r);
        r.VerifyReadEnd();
        _Remote.DoFriendList(friends);
    }

    void RecvFriendAdd(PacketReader r)
    {
        var (friend, count) = (ReadDataFriend(r), r.ReadUInt16());
        r.VerifyReadEnd();
        _Remote.DoFriendAdd(friend, count);
    }

    void RecvFriendRemove(PacketReader r)
    {
        var (user_id, count) = (r.ReadUInt32(), r.ReadUInt16());
        r.VerifyReadEnd();
        _Remote.DoFriendRemove(user_id, count);
    }

    void RecvFriendStatus(PacketReader r)
    {
        var (user_id, status) = (r.ReadUInt32(), ReadStatus(r));
        r.VerifyReadEnd();
        Game.GetUser()?.Friend.OnFriendUpdate(user_id, status);
    }

    void RecvFriendRequest(PacketReader r)
    {
        var (username, name) = (r.ReadString(), r.ReadLine());
        r.VerifyReadEnd();
        _Remote.DoFriendRequest(username, name);
    }

    void RecvFriendInfo(PacketReader r)
    {
        var u = ReadPerson(r);
        u.VIPLevel = r.ReadUInt8();
        r.VerifyReadEnd();
        _Remote.DoFriendInfo(u);
    }

    void RecvFriendInviteList(PacketReader r)
    {
        var (add, request) = (ReadFriends(r), ReadFriends(r));
        r.VerifyReadEnd();
        FriendInvite.OnUpdateList(add, request);
    }

    void RecvFriendRecommendedList(PacketReader r)
    {
        var friends = ReadFriends(r);
        r.VerifyReadEnd();
        FriendRecommended.OnUpdateList(friends);
    }

    void RecvFriendBlockList(PacketReader r)
    {
        var friends = ReadFriends(r);
        r.VerifyReadEnd();
        FriendBlock.OnUpdateList(friends);
    }

    void RecvFriendGiftList(PacketReader r)
    {
        var gifts = new Dictionary<int, FriendGift.Data>();
        foreach (var gift in r.ReadList(r.ReadUInt16(), ReadDataFriendGift))
            gifts[gift.index] = gift;
        r.VerifyReadEnd();
        FriendGift.OnUpdateList(gifts);
    }

    void RecvFriendState(PacketReader r)
    {
        var (send_chip_count, received_free_chip) = (r.ReadUInt16(), r.ReadUInt16());
        r.VerifyReadEnd();
        UIFriend.OnFriendState(send_chip_count, received_free_chip);
    }

    void RecvFriendInvitePlay(PacketReader r)
    {
        var user_id = r.ReadUInt32();
        r.VerifyReadEnd();
        UIMessageUser.DoFriendInvite(user_id);
    }

    void RecvChat(PacketReader r)
    {
        var (user_id, name, channel, message, type) = (r.ReadUInt32(), r.ReadLine(), r.ReadUInt8(), r.ReadLine(), (UIChat.ChatType)r.ReadUInt8());
        r.VerifyReadEnd();
        _Remote.DoChat(user_id, name, channel, message, type);
    }
}
