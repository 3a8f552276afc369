/*
 * Sends three developer requests that consist of a packet id alone, and turns three kinds of
 * incoming frame into calls on _Remote, each made only after the fields are read and VerifyReadEnd
 * has run.
 */
namespace Velmora.Client;

// For testers and game masters, on servers that let them.
public sealed partial class Packet
{
    public void SendRequestOpenGMCmd() => Send(PacketId.CS_REQUEST_OPEN_GM_CMD);
    public void SendLostAll() => Send(PacketId.CS_LOST_ALL);
    public void SendVIPLevelUpByDev() => Send(PacketId.CS_VIP_LEVEL_UP_BY_DEV);

    // ---- down

    void RecvOpenGMCmd(PacketReader r)
    {
        r.VerifyReadEnd();
        _Remote.DoOpenGMCmd();
    }

    void RecvDialogBeta(PacketReader r)
    {
        var message = r.ReadString();
        r.VerifyReadEnd();
        _Remote.DoDialogBeta(message);
    }

    void RecvLostChipEnable(PacketReader r)
    {
        var on = r.ReadBool();
        r.VerifyReadEnd();
        _Remote.DoLostChipStatus(on);
    }
}
