/*
 * Lists suggested players, to whom the player can send a friend request or chips, singly or, for
 * requests, all at once. The page draws from the static _RecommendedList and the counters in
 * UIFriend, and redraws when either raises its event. The same page and rows serve the greeting,
 * where the foot bar and the chip button are left out and AddAll is reached through the
 * controller's OnAllButtonPress.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>People whom the player may like to know.</summary>
public sealed partial class FriendRecommended : FriendPage
{
    readonly LiveList<Friend.Data> _list;
    readonly DetectTextLang _TotalSend = new(), _TotalRecieve = new();
    readonly SignButton _all;

    /// <summary>All of them were asked.</summary>
    public static event Action? OnAddFriendAll;

    public FriendRecommended(bool greeting = false) : base(greeting)
    {
        _all = new("เพิ่มทุกคน", Look.Green, Resources.Icon("friends"), () => { SoundManager.Click(); AddAll(); }, 22, 34);
        _list = new(static player => player.user_id, _ => new FriendRecommendedObject(greeting)) { Empty = EmptyList.Make("friends", "ตอนนี้ยังไม่มีเพื่อนแนะนำค่ะ") };
    }

    protected override void Attached() => AddList(_list, _all, 244,
        Counter(_TotalSend, 18, 112), Counter(_TotalRecieve, 142, 230),
        new Node("Refresh", Place.Left(50, 50, 380)) { new IconButton(Resources.Icon("refresh"), () => { SoundManager.Click(); Refresh(); }, margin: 8) });

    protected override void Shown()
    {
        OnUpdateRecommendedList += UpdateObject;
        UIFriend.OnUpdateFriendState += UppdateState;
        UISocialLoginController.OnAllButtonPress += AddAll;
        // Players left from an earlier visit are shown at once. With none, the flag goes back to
        // false and UpdateObject passes null instead of an empty list, until OnUpdateList sets it,
        // even for a reply with 0 players.
        IsReady = _RecommendedList.Count > 0;
        UppdateState();
        UpdateObject();
        GameNetwork.Line?.SendRequestRecommendedList();
    }

    protected override void Hidden()
    {
        OnUpdateRecommendedList -= UpdateObject;
        UIFriend.OnUpdateFriendState -= UppdateState;
        UISocialLoginController.OnAllButtonPress -= AddAll;
    }

    void UpdateObject()
    {
        // Mark has to come before Show, since it sets sended_chip on the entries and the rows read
        // that in Setup to switch their chip buttons.
        SendChipButton.Mark(_RecommendedList.Values);
        _list.Show(IsReady ? _RecommendedList.Values : null);
        _all.Enabled = _RecommendedList.Count > 0;
    }

    void UppdateState()
    {
        Count(_TotalSend, "ส่งชิป {0}/{1}", UIFriend._FriendState.send_chip_count, Game.Me.FriendMax);
        Count(_TotalRecieve, "เพิ่มเพื่อนแนะนำแล้ว {0}/{1}", UIFriend._FriendState.received_free_chip, Game.Me.FriendMax);
    }

    public void AddAll()
    {
        // The numbers are copied first, so that a change to the dictionary during a request can't
        // upset the loop.
        foreach (var player in _RecommendedList.Keys.ToArray())
            Game.GetUser()?.Friend.DoRequest(player);
        _all.Enabled = false;
        OnAddFriendAll?.Invoke();
    }

    static void Refresh()
    {
        Qel.FirebaseAT.LogEvent("Social_Friend_Recommended_Refresh");
        GameNetwork.Line?.SendRequestRecommendedList();
    }
}

/// <summary>One of them. A new friend brings a million chips.</summary>
public sealed class FriendRecommendedObject(bool greeting = false) : FriendRow(greeting)
{
    SendChipButton _SendBtn = null!;
    AmountButton _AddBtn = null!;

    /// <summary>One of them was asked.</summary>
    public static event Action? OnAddFriend;

    /// <summary>
    /// Outside the greeting the add button covers 14 to 182 from the right edge (middle 98, width
    /// 168) and the chip button 192 to 324, so the text stops at 334, 10 short of them. In the
    /// greeting the one button ends at 186.
    /// </summary>
    protected override float TextRight => Greeting ? 200 : 334;

    protected override void Attached()
    {
        base.Attached();
        _SendBtn = new(Look.Violet, Click(SendChip));
        _AddBtn = new("เพิ่มเพื่อน", Greeting ? Look.Violet : Look.Green, Resources.Icon("friends"), Click(AddFriend), "+1M", Resources.Sprite(Chip));
        AddButton("Add", _AddBtn, Greeting ? 100 : 98, Greeting ? 172 : 168, Greeting ? 62 : 60);
        if (!Greeting)
            Node.Add(new Node("Send", Place.Right(132, 50, 192)) { _SendBtn });
    }

    public override void Setup(Friend.Data data)
    {
        base.Setup(data);
        // Both buttons are made in Attached, which must therefore run before Setup. In the
        // greeting the chip button isn't added to the row, but it still exists for this line.
        _SendBtn.Enabled = !data.sended_chip;
        _AddBtn.Enabled = true;
    }

    void AddFriend()
    {
        var player = _Data.user_id;
        _AddBtn.Enabled = false;
        OnAddFriend?.Invoke();
        Game.GetUser()?.Friend.DoRequest(player);
    }

    void SendChip()
    {
        Qel.FirebaseAT.LogEvent("Social_Friend_Recommended_Send_Chip");
        // Without a connection it leaves before the button is switched off, so the player can
        // press again later.
        if (GameNetwork.Line is not { } line)
            return;
        _SendBtn.Enabled = false;
        line.SendFriendSendChip(_Data.user_id);
        // Asked for after the gift, so that the reply can bring the entries anew and Setup can set
        // the button from them.
        line.SendRequestRecommendedList();
    }
}
