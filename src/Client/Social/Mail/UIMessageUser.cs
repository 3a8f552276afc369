/*
 * Shows the talk with one friend, sends what the player writes, and blocks him or follows his
 * invitation. While the page is shown, Follow looks every half second at Game.GameMessage.UserMsg,
 * requests the talk if it is missing and shows it again when the list or the invitation has
 * changed; AddMsg does so at once for a new message. An invitation is an extra row among the
 * messages, placed by _invited and kept alive by the friend's inviting flag. DoFriendInvite is the
 * way in: it sets that flag and then tells the threads through a static event. Whether he is
 * blocked is read from Game.Me.MutedUser, never set here.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A talk with one friend.</summary>
public sealed class UIMessageUser : Component, IUpdate
{
    const int MAXTEXTLENGTH = 380;
    const float Again = 0.5f;

    static readonly Surface Head = new() { Body = new SKColor(0x3a, 0x25, 0x78, 204), Radius = 17 };
    static readonly Surface Line = new() { Body = new SKColor(0xf2, 0xc1, 0x4e, 153), Radius = 0 };
    static readonly SKColor Off = new(128, 128, 128), Hint = new(204, 173, 204);

    /// <summary>A friend wants to play with the player.</summary>
    public static event Action<int>? OnFriendInvite;

    readonly int _user_id;
    readonly LiveList<UserMsgEntry> _list;
    readonly Face _Profile = new();
    readonly Label _Name = new(Look.Text(21, 700) with { AlignX = AlignX.Left });
    readonly SignButton _Mute, _close;
    readonly TalkField _InputText = new(Look.Text(18, 600)) { Margin = 24, Edit = { MaxLength = MAXTEXTLENGTH } };
    readonly DetectTextLang _placeholder = new("พิมพ์ข้อความของคุณที่นี่");
    readonly IconButton _SendBTN;

    /// <summary>
    /// The talk shown last, compared by reference. Messages added to the same list don't count as
    /// new, which is why AddMsg updates the rows itself.
    /// </summary>
    List<UserMsgEntry>? _shown;
    /// <summary>
    /// For whom the talk was requested last; a new user object after a sign-in allows one more
    /// request.
    /// </summary>
    User? _asked;

    /// <summary>The invitation is a row, too; it stands behind so many messages.</summary>
    readonly UserMsgEntry _InviteObject = new();
    /// <summary>
    /// The number of messages above the invitation, or null without one.
    /// </summary>
    int? _invited;

    public UIMessageUser(int user_id, Action close)
    {
        _user_id = user_id;
        _Mute = new("บล็อก", Look.Violet, Resources.Icon("mute"), MuteBTN, 17, 26);
        _close = new("ปิดแชท", Look.Violet, Resources.Icon("cross"), close, 17, 26);
        _SendBTN = new(Resources.Icon("send"), SendUserMessage, Look.Green, 10);
        // The invitation has a text as its key, so it can't be taken for a message with the same
        // id.
        _list = new(message => message == _InviteObject ? "Invite" : message.Msg_id,
            message => message == _InviteObject ? new UIMessageInviting(user_id, Follow) : new UserMessageRow(user_id), gap: 9)
        {
            Ground = null, WaitText = "รอสักครู่นะคะ", Empty = EmptyList.Make("mail", "ทักทายเพื่อนกันเลยค่ะ"),
        };
        _InputText.Submitted += SendUserMessagePC;
    }

    protected override void Attached()
    {
        Node.Add(new Panel(Look.Well));
        Node.Add(new Node("Head", Place.TopBar(66, 1, 1))
        {
            new Panel(Head),
            new Node("Line", Place.BottomBar(1.6f)) { new Panel(Line) },
            new Node("Profile", Place.Left(54, 54, 12)) { _Profile },
            new Node("Name", Place.Inset(77, 0, 276, 0)) { _Name },
            new Node("Mute", Place.Right(124, 42, 145)) { _Mute },
            new Node("Close", Place.Right(124, 42, 13)) { _close },
        });
        Node.Add(new Node("List", Place.Inset(12, 76, 10, 74)) { _list });
        Node.Add(new Node("Input", Place.BottomBar(50, 12).WithPivot(0, 0) with { Position = new(12, 12), Size = new(-104, 50) }) { _InputText });
        Node.Add(new Node("Send", Place.BottomRight(54, 54, 21, 10)) { _SendBTN });
        _InputText.Placeholder.Node.Add(_placeholder);
        // Needed once at the start: Update acts only on a change, and a friend who isn't blocked
        // would match the false that _muted begins with.
        OnUpdateMuteList();
    }

    // ---- what was said

    protected override void Created() => OnFriendInvite += OnInvite;
    /// <summary>
    /// The event is static and would keep a closed thread alive and called. It is held from
    /// creation to the end, not just while shown, so a hidden thread also notes where an invitation
    /// belongs.
    /// </summary>
    protected override void Destroyed() => OnFriendInvite -= OnInvite;

    protected override void Shown()
    {
        // Makes the first pass of Follow take the talk as new, which brings in whatever came while
        // the page was hidden.
        _shown = null;
        Run(Follow());
        Run(ToLastMsg());
        _InputText.Focus();
    }

    IEnumerable<Wait> ToLastMsg()
    {
        // Done again a frame later, so that rows which got their height in between are counted as
        // well.
        _list.ToEnd();
        yield return Wait.Frame;
        _list.ToEnd();
    }

    /// <summary>Each sign-in, also one after a lost line, forgets the talks, and this one is asked for again. What is shown stays until it comes.</summary>
    IEnumerable<Wait> Follow()
    {
        for (; ; )
        {
            ShowPartner();
            var history = Game.GameMessage.UserMsg.GetValueOrDefault(_user_id);
            if (history is null && _asked != Game.GetUser() && GameNetwork.Line is { } line)
            {
                // Marked only when the request can go out; without a line the next pass tries
                // again.
                _asked = Game.GetUser();
                line.SendRequestMessageUser(_user_id);
            }
            // The last condition compares whether the row is there with whether it should be. When
            // Arrive clears the flag, _invited is still set, so the list is made once more without
            // the row.
            if (history is null || history != _shown || _invited is not null != (Partner(_user_id)?.inviting == true))
                UpdateObject(history);
            // Not for a changed invitation alone: someone who reads further up stays where he is.
            if (history is not null && history != _shown)
                Run(ToLastMsg());
            _shown = history;
            yield return Wait.Seconds(Again);
        }
    }

    static Friend.Data? Partner(int user_id) => Game.GetUser()?.Friend.Get(user_id);

    /// <summary>He may take another name or picture at any time.</summary>
    void ShowPartner()
    {
        if (Partner(_user_id) is not { } partner)
            return;
        _Name.Text = $"{partner.first_name} {partner.last_name}";
        _Profile.Show(partner);
    }

    void UpdateObject(List<UserMsgEntry>? history)
    {
        // Once set, the place stays: invited after 12 messages, the row remains behind the 12th
        // when more arrive. With no talk loaded the count is null, and the place is found when it
        // comes.
        if (Partner(_user_id) is { } partner)
            _invited = partner.inviting ? _invited ?? history?.Count : null;
        // Take and Skip with the same number split the talk around the invitation without changing
        // the stored list.
        _list.Show(history is not null && _invited is { } place ? history.Take(place).Append(_InviteObject).Concat(history.Skip(place)) : history);
    }

    public void AddMsg(UserMsgEntry message)
    {
        // The field hears of the player's own words even when the page is hidden; the rows can
        // wait, as Follow brings them in when it is shown again.
        if (message.From_id == Game.Me.UserID)
            _InputText.CameBack(message.Text);
        if (!Node.Shown)
            return;
        // The rows come from the stored talk, so the message has to be in it before this call.
        UpdateObject(Game.GameMessage.UserMsg.GetValueOrDefault(_user_id));
        Run(ToLastMsg());
    }

    // ---- writing

    /// <summary>The words appear when they come back from the server.</summary>
    void SendUserMessage()
    {
        if (string.IsNullOrWhiteSpace(_InputText.Text))
            return;
        SoundManager.Click();
        // The order matters: without a line NextLine isn't called, so nothing is taken from the
        // field that couldn't be sent.
        if (GameNetwork.Line is { } line && _InputText.NextLine() is { Length: > 0 } text)
            line.SendUserMessage(_user_id, text);
    }

    /// <summary>Return sends as the button does.</summary>
    public void SendUserMessagePC() => SendUserMessage();

    /// <summary>What was said stays: only the talk as a whole can be closed.</summary>
    public void DeleteChat() { }

    // ---- peace

    bool _muted;

    public void Update()
    {
        // MuteBTN only sends a request. The button and the field change here, as soon as the list
        // of blocked players does.
        if (_muted != Game.Me.MutedUser.ContainsKey(_user_id))
            OnUpdateMuteList();
    }

    void OnUpdateMuteList()
    {
        _muted = Game.Me.MutedUser.ContainsKey(_user_id);
        _Mute.Text.Text = LangDB._T(_muted ? "ปลดบล็อก" : "บล็อก");
        _Mute.Icon = Resources.Icon(_muted ? "unmute" : "mute");
        // While he is blocked, nothing can be written to him either.
        _SendBTN.Enabled = _InputText.Enabled = !_muted;
        _InputText.Placeholder.Colour = _muted ? Off : Hint;
        _placeholder.key_name = _muted ? "บล็อก" : "พิมพ์ข้อความของคุณที่นี่";
    }

    void MuteBTN()
    {
        // _muted still holds the state before the press, so it chooses both the words and the
        // request.
        Game.ShowDialog(_muted ? "ยกเลิกการบล็อกผู้เล่น" : "คุณจะไม่เห็นข้อความ\nจากผู้เล่นคนนี้อีกในระหว่างที่บล็อกอยู่");
        if (GameNetwork.Line is not { } line)
            return;
        if (_muted)
            line.SendUnMute(_user_id);
        else
            line.SendMute(_user_id);
    }

    // ---- invitations

    /// <summary>It counts as an unread message. The friend's record keeps it until the player is with him: the talk may be opened later.</summary>
    public static void DoFriendInvite(int user_id)
    {
        var window = Scene.Find<IMessageWindow>();
        // Without a window nobody is reading, so it counts as unread. Set before AddUser, which
        // leaves an existing entry alone.
        if (window?.IsSelect(user_id) != true)
            Game.GameMessage.UserList[user_id] = true;
        window?.AddUser(user_id);
        // Has to come before the event: OnInvite leads to UpdateObject, which drops the invitation
        // of a friend whose flag isn't set.
        if (Partner(user_id) is { } friend)
            friend.inviting = true;
        OnFriendInvite?.Invoke(user_id);
    }

    void OnInvite(int user_id)
    {
        // Each thread hears of every invitation and keeps only its own. If the talk isn't loaded
        // yet, the flag makes Follow place the row later.
        if (user_id != _user_id || Game.GameMessage.UserMsg.GetValueOrDefault(user_id) is not { } history)
            return;
        // Overwrites an earlier place, so a repeated invitation moves to the end.
        _invited = history.Count;
        if (!Node.Shown)
            return;
        UpdateObject(history);
        Run(ToLastMsg());
    }

    void Follow(int user_id)
    {
        Qel.FirebaseAT.LogEvent("Social_Friend_Invite_Friend_Received");
        // Started through Routine and static, so that it doesn't depend on this page, which may be
        // gone when the scene changes.
        Game.FollowFriend(user_id, () => Routine.Start(Arrive(user_id, Scene.Name)));
    }

    /// <summary>Who doesn't sit anywhere yet can be followed later: then the server only says so.</summary>
    static IEnumerable<Wait> Arrive(int user_id, string from)
    {
        yield return Wait.Frame;
        // Either outcome ends the wait: another scene means that the player went along, a dialog
        // that he didn't. Only the first clears the flag; after a dialog the invitation stays and
        // can be tried again.
        yield return Wait.Until(() => Scene.Name != from || Scene.Find("CanvasDialog") is not null);
        if (Scene.Name != from && Partner(user_id) is { } friend)
            friend.inviting = false;
    }
}

/// <summary>One message: the partner's at the left with his picture, the player's own at the right.</summary>
sealed class UserMessageRow(int partner) : ListRow<UserMsgEntry>
{
    const float MAXWIDTH = 564;

    bool _made;

    public override void Setup(UserMsgEntry message)
    {
        // The row is built once; a second Say would write over the first.
        if (_made)
            return;
        _made = true;
        var own = message.From_id == Game.Me.UserID;
        var bubble = new Bubble(MAXWIDTH, own);
        // A friend's bubble begins at 70, so its tail ends at 58, beside the picture, which
        // reaches from 5 to 52.
        var words = new Node("Bubble", own ? Place.TopRight(MAXWIDTH, 60, 20) : Place.TopLeft(MAXWIDTH, 60, 70)) { bubble };
        bubble.Say([new(message.Text)], message.Time);
        Node.Add(words);
        Node.Height = words.Size.Y;
        // Someone who is no longer a friend has no picture; his words keep their place.
        if (!own && Game.GetUser()?.Friend.Get(partner) is { } friend)
        {
            var face = new Face(2.6f);
            Node.Add(new Node("Profile", Place.TopLeft(47, 47, 5, 1)) { face });
            face.Show(friend);
        }
    }
}

/// <summary>The friend sits at a table and waits; the button leads there.</summary>
sealed class UIMessageInviting(int partner, Action<int> follow) : ListRow<UserMsgEntry>
{
    static readonly Surface Body = new() { Body = new SKColor(0xff, 0xd7, 0x5e, 41), Rim = Look.Gold, RimWidth = 2, Radius = 16 };

    readonly Label _Text = new(Look.Text(18, 700, Look.OnFelt));
    readonly Node _words = new("bg", Place.TopLeft(564, 50, 70)), _button = new("Follow", Place.TopLeft(136, 48, 0, 1));

    protected override void Attached()
    {
        var face = new Face(2.6f);
        Node.Height = 58;
        Node.Add(new Node("Profile", Place.TopLeft(47, 47, 5, 1)) { face });
        _words.Add(new Panel(Body));
        _words.Add(new Node("Text", Place.Inset(15, 0, 15, 0)) { _Text });
        Node.Add(_words);
        _button.Add(new SignButton("ไปเล่น", Look.Green, Resources.Icon("seat"), () => follow(partner), 20));
        Node.Add(_button);
        if (Game.GetUser()?.Friend.Get(partner) is not { } friend)
            return;
        face.Show(friend);
        _Text.Text = $"คุณ {friend.first_name} ชวนคุณเล่นเกม";
        // Measured after the text is set. A text 200 wide gives 230 and puts the button at 70 +
        // 230 + 12 = 312; the limit of 470 keeps it at 552 or less, however long the name.
        _words.Width = MathF.Min(_Text.TextWidth + 30, 470);
        _button.X = 70 + _words.Size.X + 12;
    }

    /// <summary>
    /// Nothing to take over: the entry only marks the place, and the row is filled from the partner
    /// in Attached.
    /// </summary>
    public override void Setup(UserMsgEntry data) { }

    /// <summary>It comes in from the left.</summary>
    protected override void Shown()
    {
        // 30 and the way of 40 end at 70, where the constructor put it and from where the button's
        // place was reckoned. Set anew each time, or every showing would push it further right.
        _words.X = 30;
        _words.MoveBy(40, 0, 0.3f);
        _button.Scale = new(0.8f);
        _button.ScaleTo(1, 0.4f).With(Eases.OutBack).After(0.2f);
    }
}
