namespace Velmora.Client;

// The windows that all tables share.
public abstract partial class SceneGame
{
    public virtual void FreeChip(int count, int max) { }
    public virtual void RefreshFirstPurchasePackage() { }
    public virtual void ChatText(int user_id, string name, int channel, string message, UIChat.ChatType type) { }
    public virtual void RecvLostChipStatus(bool on) { }
}
