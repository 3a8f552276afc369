namespace Velmora.Client;

// Signing in, the ping, and what the server says outside of any game.
public sealed partial class Packet
{
    /// <summary>Carries the access token: never log this message.</summary>
    public void SendLogin(Game.LoginData loginData, GameNetwork.ConnectStatus status, LangCode lang_code)
    {
        var w = BeginSend(PacketId.CS_LOGIN);
        w.WriteUInt8(Const.PROTOCOL_VERSION);
        w.WriteString(loginData.LoginType);
        w.WriteString(loginData.Platform);
        w.WriteString(loginData.Id);
        w.WriteString(loginData.Pwd);
        w.WriteString(loginData.FirstName);
        w.WriteString(loginData.MiddleName);
        w.WriteString(loginData.LastName);
        w.WriteUInt8((int)status);
        w.WriteString(Game.BundleVersion);
        w.WriteString(loginData.Gender);
        w.WriteUInt8(loginData.ServerSelect);
        w.WriteString(loginData.LineUrl);
        w.WriteString(loginData.ClientId);
        w.WriteInt8((int)lang_code + 1);
        w.WriteUInt32(loginData.ReferralId);
        EndSend();
    }

    public void SendPingTime() => Send(PacketId.CS_PING_TIME);

    public void SendLang(LangCode lang_code)
    {
        BeginSend(PacketId.CS_USER_LANG).WriteInt8((int)lang_code + 1);
        EndSend();
    }

    public void SendDeleteAccount() => Send(PacketId.CS_DELETE_ACCOUNT);

    public void SendBindAccount(string platform, string id)
    {
        var w = BeginSend(PacketId.CS_BIND_ACCOUNT);
        w.WriteString(platform);
        w.WriteString(id);
        EndSend();
    }

    // ---- down

    void RecvDialog(PacketReader r)
    {
        var message = r.ReadString();
        r.VerifyReadEnd();
        _Remote.DoDialog(message);
    }

    void RecvDialogCode(PacketReader r)
    {
        var code = r.ReadUInt8();
        r.VerifyReadEnd();
        _Remote.DoDialogCode(code);
    }

    void RecvError(PacketReader r) => ReadAndDrop(r.ReadString(), r);
    void RecvErrorCode(PacketReader r) => ReadAndDrop(r.ReadUInt8(), r);
    void RecvLUAResult(PacketReader r) => ReadAndDrop(r.ReadString(), r);
    void RecvLUAError(PacketReader r) => ReadAndDrop(r.ReadString(), r);

    void RecvAnnounce(PacketReader r)
    {
        var message = r.ReadString();
        // The channel is not used, and not every server sends it.
        if (r.Left > 0)
            r.ReadUInt8();
        r.VerifyReadEnd();
        _Remote.DoAnnounce(message);
    }

    void RecvDialogError(PacketReader r)
    {
        var message = r.ReadString();
        r.VerifyReadEnd();
        _Remote.DoDialogError(message);
    }

    void RecvForceUpdate(PacketReader r)
    {
        var (message, link) = (r.ReadString(), r.ReadString());
        r.VerifyReadEnd();
        _Remote.DoDialogForceUpdate(message, link);
    }

    void RecvPingConfig(PacketReader r)
    {
        var (sec, max, time_out) = (r.ReadUInt16(), r.ReadUInt16(), r.ReadInt16());
        r.VerifyReadEnd();
        _Remote.DoPingConfig(sec, max, time_out);
    }

    /// <summary>That it came is all it says.</summary>
    void RecvPingTime(PacketReader r) => r.VerifyReadEnd();

    void RecvAutoShareConfig(PacketReader r)
    {
        var (first_login, level_up, good_card) = (r.ReadUInt8() != 0, r.ReadUInt8() != 0, r.ReadUInt8() != 0);
        r.VerifyReadEnd();
        _Remote.DoAutoShareConfig(first_login, level_up, good_card);
    }

    void RecvNewVersion(PacketReader r)
    {
        var version = r.ReadString();
        r.VerifyReadEnd();
        _Remote.DoNewVersion(version);
    }

    void RecvLastDance(PacketReader r) => ReadAndDrop((r.ReadString(), r.ReadString()), r);

    void RecvBindStatus(PacketReader r)
    {
        var (lorvanta, apple, line) = (r.ReadString() == "t", r.ReadString() == "t", r.ReadString() == "t");
        r.VerifyReadEnd();
        Game.GetUser()?.Data.SetBindStatus(lorvanta, apple, line);
    }

    void RecvBindAccountComplete(PacketReader r)
    {
        var (result, platform) = (r.ReadString() == "t", r.ReadString());
        r.VerifyReadEnd();
        _Remote.DoBindAccountComplete(result, platform);
    }

    void RecvMovingAnnounce(PacketReader r)
    {
        var text = r.ReadString();
        r.VerifyReadEnd();
        MovingAnnounce.SetText(text);
    }

    /// <summary>For messages that this client has no use for.</summary>
    static void ReadAndDrop<T>(T _, PacketReader r) => r.VerifyReadEnd();
}
