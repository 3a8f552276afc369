/*
 * Lists the player's friends, one row each, with a button that sends chips to all who can still
 * get some. While shown, the page follows the friend list, the friend state and the all-button of
 * UISocialLoginController; it draws what is known first and then asks the server for a new list.
 * Rows only send requests and leave the friend records alone: a record's change reaches the page
 * through Friend.OnUpdateFriendList. The greeting flag picks a reduced form whose rows have the
 * send button as their only action.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>All friends, and what can be done with each.</summary>
public sealed class FriendAll : FriendPage
{
    /// <summary>
    /// Keyed by user id, which is also how SendAll finds the row a chip should fly to.
    /// </summary>
    readonly LiveList<Friend.Data> _list;
    readonly DetectTextLang _TotalFriend = new(), _TotalSend = new();
    readonly SignButton _all;

    /// <summary>Everybody was sent chips, as far as the day's count allows.</summary>
    public static event Action? OnSendAll;

    public FriendAll(bool greeting = false) : base(greeting)
    {
        _all = new("ส่งชิปให้ทุกคน", Look.Green, Resources.Sprite("UI/chips/chip5"), () => { SoundManager.Click(); SendAll(); }, 22, 30);
        // The way to new friends is offered only outside the greeting. The Node there is read at
        // the click, when the page already stands in its tree.
        _list = new(static friend => friend.user_id, _ => new FriendAllObject(greeting))
        {
            Empty = EmptyList.Make("friends", "ยังไม่มีเพื่อนเลย มาหาเพื่อนใหม่กันนะคะ",
                greeting ? null : new GoldButton("หาเพื่อนใหม่", Look.Green, () => Node.GetAbove<UIFriend>()?.ShowRecommended())),
        };
    }

    protected override void Attached() => AddList(_list, _all, 244, Counter(_TotalSend, 18, 180, "UI/chips/chip5"), Counter(_TotalFriend, 204, 320, "UI/icon/friends"));

    protected override void Shown()
    {
        // These events outlive the page, so Hidden has to remove exactly what is added here. A
        // handler left behind would run twice after the next showing, and one press would start
        // SendAll twice.
        Friend.OnUpdateFriendList += UpdateObject;
        UIFriend.OnUpdateFriendState += UppdateState;
        UISocialLoginController.OnAllButtonPress += SendAll;
        UppdateState();
        UpdateObject(Game.GetUser()?.Friend._Friends ?? []);
        GameNetwork.Line?.SendRequestFriendList();
    }

    protected override void Hidden()
    {
        Friend.OnUpdateFriendList -= UpdateObject;
        UIFriend.OnUpdateFriendState -= UppdateState;
        UISocialLoginController.OnAllButtonPress -= SendAll;
    }

    void UpdateObject(Dictionary<int, Friend.Data> friends)
    {
        SendChipButton.Mark(friends.Values);
        // Null keeps the list waiting while nothing has come since the sign-in and no friend is
        // known. Once the list has come, an empty one shows the notice instead.
        _list.Show(Friend.IsReady || friends.Count > 0 ? friends.Values : null);
        // Off when everybody has had chips today, and also without friends, as Any is false for an
        // empty list.
        _all.Enabled = friends.Values.Any(static friend => !friend.sended_chip);
        Count(_TotalFriend, "มีเพื่อนแล้ว {0}/{1} คน", friends.Count, Game.Me.FriendMax);
    }

    /// <summary>
    /// FriendMax is the limit for the day's sendings as well as for the number of friends.
    /// </summary>
    void UppdateState() => Count(_TotalSend, "ส่งชิป {0}/{1}", UIFriend._FriendState.send_chip_count, Game.Me.FriendMax);

    /// <summary>To all who can get some today. Rows and counters change when the server's lists come.</summary>
    public void SendAll()
    {
        if (GameNetwork.Line is { } line && Game.GetUser() is { } me)
        {
            // With a limit of 50 and 47 already sent, three more friends are served. A count above
            // the limit would give a negative number, which is raised to 0 below.
            var left = me.Data.FriendMax - UIFriend._FriendState.send_chip_count;
            var flying = 0;
            // ToArray settles who gets chips before the first request goes out, so the loop does
            // not run over the live dictionary.
            foreach (var friend in me.Friend._Friends.Values.Where(static friend => !friend.sended_chip).Take(Math.Max(0, left)).ToArray())
            {
                line.SendFriendSendChip(friend.user_id);
                // Only chips that really fly are counted, so the visible ones start 0, 0.04 and
                // 0.08 seconds in, without gaps for rows out of sight.
                if (!Greeting && _list.Find(friend.user_id) is FriendAllObject row && row.Fly(_all.Node, flying * 0.04f))
                    flying++;
            }
            line.SendRequestFriendList();
        }
        // Raised in every case, even without a connection or with nobody left to send to.
        OnSendAll?.Invoke();
    }
}

/// <summary>One friend.</summary>
public sealed class FriendAllObject(bool greeting = false) : FriendRow(greeting)
{
    /// <summary>
    /// Made in Attached, so Setup can only run after it.
    /// </summary>
    SendChipButton _SendBtn = null!;

    /// <summary>A friend was sent chips.</summary>
    public static event Action? OnSend;

    protected override float TextRight => Greeting ? 210 : 430;

    protected override void Attached()
    {
        base.Attached();
        _SendBtn = new(Greeting ? Look.Violet : Look.Green, Click(SendChipToFriend), told: Greeting);
        if (Greeting)
        {
            Node.Add(new Node("Send", Place.Right(172, 58, 14)) { _SendBtn });
            return;
        }
        // Before the buttons, so that these are touched first.
        Node.Add(new Node("Info", new(default, new(0, 1), new(0, 0.5f), default, new(330, 0))) { new Button(Click(RequestFriendInfo)) });
        Action("Chat", "chat", "แชท", Look.Blue, 0, Chat);
        Action("Invite", "table", "ชวนเล่น", Look.Violet, 1, InviteFriend);
        Action("Follow", "seat", "ตามไปเล่น", Look.Violet, 2, FollowFriend);
        Node.Add(new Node("Send", Place.Right(132, 50, 53)) { _SendBtn });
        Node.Add(new Node("Remove", Place.Right(44, 44, 4)) { new Button(Click(RemoveFriendFromUI)), new Node("Icon", Place.Centre(28, 28)) { new Picture(Resources.Icon("trash")) { Tint = Look.Quieter } } });

        void Action(string name, string icon, string caption, Gradient colour, int place, Action clicked)
        {
            // Places 0, 1 and 2 give -413, -341 and -269: columns 72 apart, as wide as their
            // captions, measured from the right edge.
            var x = -413 + place * 72;
            var text = new Node("Caption", Place.At(1, 1, 72, 20, x, -66)) { new Label(Look.Text(13, 600, Look.Quiet)), new DetectTextLang(caption) };
            Node.Add(new Node(name, Place.At(1, 1, 44, 44, x, -31)) { new IconButton(Resources.Icon(icon), Click(clicked), colour, 7) { Caption = text, Rests = true } });
            Node.Add(text);
        }
    }

    public override void Setup(Friend.Data data)
    {
        base.Setup(data);
        // Set at each Setup, because the button may still be off from an earlier press or an
        // earlier friend.
        _SendBtn.Enabled = !data.sended_chip;
    }

    void SendChipToFriend()
    {
        OnSend?.Invoke();
        if (GameNetwork.Line is not { } line)
            return;
        // Switched off at once, so that a second press cannot send again before the reply. The
        // next Setup sets it by the record.
        _SendBtn.Enabled = false;
        line.SendFriendSendChip(_Data.user_id);
        line.SendRequestFriendList();
    }

    /// <summary>A chip flies from the button for all to this friend's face. Who is out of sight gets his unseen.</summary>
    public bool Fly(Node from, float delay)
    {
        var face = Node.Find("Profile")!;
        // No flight when the row is not shown, stands in no ScrollArea, or has its face outside
        // the visible list.
        if (!Node.Shown || Node.GetAbove<ScrollArea>() is not { } list || !list.Node.Contains(face.ScreenPosition + new System.Numerics.Vector2(face.Size.X / 2, 0)))
            return false;
        var chip = new Node("Chip", Place.Centre(30, 30)) { new Picture(Resources.Sprite(Chip)) };
        chip.Touchable = false;
        // The chip hangs on the root, not on the row, since it starts at a button outside the row.
        // It is untouchable, to leave clicks to what lies beneath, and removes itself on arrival.
        Node.Root.Add(chip);
        chip.ScreenPosition = from.ScreenMiddle;
        chip.FlyTo(face.ScreenMiddle, 0.45f).After(delay).Then(chip.Remove);
        return true;
    }

    void RequestFriendInfo() => GameNetwork.Line?.SendFriendInfo(_Data.user_id);

    void FollowFriend()
    {
        Qel.FirebaseAT.LogEvent("Social_Friend_Follow_Friend");
        Game.FollowFriend(_Data.user_id);
    }

    void InviteFriend()
    {
        Qel.FirebaseAT.LogEvent("Social_Friend_Invite_Friend");
        if (GameNetwork.Line is not { } line)
            return;
        line.SendFriendInvitePlay(_Data.user_id);
        // Of somebody who is away the server tells.
        if (_Data.status == Friend.Status.ONLINE)
            Game.ShowNotify(LangDB._T("ส่งคำชวนเล่นแล้วค่ะ"), passing: true);
    }

    void Chat()
    {
        Qel.FirebaseAT.LogEvent("Social_Friend_Chat");
        Node.GetAbove<UISocial>()?.Chat(_Data.user_id);
    }

    void RemoveFriendFromUI()
    {
        Qel.FirebaseAT.LogEvent("Social_Friend_Remove_Friend");
        // The id is kept apart from _Data, which Setup can replace with another friend while the
        // question is still open.
        var friend = _Data.user_id;
        Ask("คุณต้องการลบ {0}?", () =>
        {
            Qel.FirebaseAT.LogEvent("Social_Friend_Remove_Friend_OK");
            Game.GetUser()?.Friend.DoRemove(friend);
        });
    }
}
