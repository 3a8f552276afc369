/*
 * Lists the blocked players and lets each be unblocked after a question. The page draws _BlockList
 * when shown, asks the server for the current list and draws again at each OnUpdateBlockList.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Whom the player wants to hear nothing from.</summary>
public sealed partial class FriendBlock : FriendPage
{
    readonly LiveList<Friend.Data> _list = new(static player => player.user_id, static _ => new FriendBlockObject())
    {
        Empty = EmptyList.Make("friends", "ไม่มีผู้เล่นที่บล็อกค่ะ"),
    };

    public FriendBlock() : base(greeting: false) { }

    protected override void Attached() => AddList(_list);

    protected override void Shown()
    {
        OnUpdateBlockList += UpdateObject;
        // What is already known appears at once, without waiting for the reply.
        UpdateObject();
        GameNetwork.Line?.SendRequestBlockList();
    }

    protected override void Hidden() => OnUpdateBlockList -= UpdateObject;

    void UpdateObject() => _list.Show(_BlockList.Values);
}

public sealed class FriendBlockObject : FriendRow
{
    protected override void Attached()
    {
        base.Attached();
        AddButton("UnBlock", new GoldButton("ปลดบล็อก", Look.Violet, Click(UnBlockFromUI), 20), 88, 148, 50);
    }

    void UnBlockFromUI()
    {
        Qel.FirebaseAT.LogEvent("Social_Friend_Unblock");
        // Taken before the question, as the row may hold another player when the answer comes.
        var player = _Data.user_id;
        Ask("คุณต้องการปลดบล็อก {0}?", () =>
        {
            Qel.FirebaseAT.LogEvent("Social_Friend_Unblock_OK");
            // This only sends the request; _BlockList is not touched here, so the row stays for
            // now.
            GameNetwork.Line?.SendUnMute(player);
        });
    }
}
