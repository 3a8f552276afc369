namespace Velmora.Client;

public sealed partial class Packet
{
    public void SendUserFreeChip() => Send(PacketId.CS_USER_FREE_CHIP);
}
