/*
 * Keeps the tabs of the message page in step with the player's talks and shows the page of the tab
 * that is on. The system tab and the friends' tabs share one ToggleGroup, and switching one on
 * reaches OnSelect, which makes a friend's thread at its first use and later only shows or hides
 * it. Game.GameMessage.UserList maps each partner to whether something is unread; the tabs read
 * their red sign from it, and the methods here write it. UpdateTabs brings _partners and the rows
 * in line with that list and with the friends.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The hub's messages: a tab for the house's mails, and one for each friend with whom the player talks.</summary>
public sealed class UIMessageController : Component, IMessageWindow, IUpdate
{
    readonly ToggleGroup _group = new();
    readonly SideTab _TabSystem;
    readonly UIMessage _inbox = new();
    readonly Node _Message_Sys = new("Inbox", UISocial.Page) { Active = false };
    readonly LiveList<int> _TabParent;
    /// <summary>
    /// The pages of talks that have been opened, by the friend's id. A friend can have a tab and no
    /// entry here.
    /// </summary>
    readonly Dictionary<int, Node> UserMessageList = [];

    /// <summary>Who has a tab, in their order.</summary>
    readonly List<int> _partners = [];

    /// <summary>
    /// The UserList that was worked in last, compared by reference. An entry added to the same
    /// dictionary isn't noticed by Update, so AddUser calls UpdateTabs itself.
    /// </summary>
    Dictionary<int, bool>? _seen;

    public UIMessageController()
    {
        _TabSystem = new("ระบบ", "news", _group, on => _Message_Sys.Active = on);
        _TabParent = new(static user_id => user_id, user_id => new MessageUserObject(_group, on => OnSelect(user_id, on), () => RemoveChatFromUI(user_id))) { BarGap = 2 };
    }

    public Node Hostess => _inbox.Hostess;

    /// <summary>With whom the player is talking.</summary>
    public int? Partner => Node.Shown && _partners.Find(IsSelect) is > 0 and var partner ? partner : null;

    protected override void Attached()
    {
        _Message_Sys.Add(_inbox);
        Node.Add(new Node("System", Place.TopLeft(UISocial.Side, 56)) { _TabSystem });
        Node.Add(new Node("Partners", new(default, new(0, 1), new(0, 0.5f), new(0, -32), new(UISocial.Side + 14, -64))) { _TabParent });
        Node.Add(_Message_Sys);
    }

    // ---- tabs

    protected override void Shown()
    {
        // Changes of the friends aren't heard while the page is hidden; UpdateTabs makes up for
        // them.
        Friend.OnUpdateFriendList += FriendsChanged;
        UpdateTabs();
        // The page opens on the house's mails each time. Begin has to come after this to end at a
        // friend.
        _TabSystem.On = true;
    }

    protected override void Hidden() => Friend.OnUpdateFriendList -= FriendsChanged;

    void FriendsChanged(Dictionary<int, Friend.Data> friends) => UpdateTabs();

    /// <summary>The list of talks is asked for after each sign-in, and comes as a new one.</summary>
    public void Update()
    {
        Game.GameMessage.Ask();
        if (_seen != Game.GameMessage.UserList)
            UpdateTabs();
    }

    /// <summary>Adds the missing ones. Only friends have a tab.</summary>
    void UpdateTabs()
    {
        _seen = Game.GameMessage.UserList;
        // New partners go to the end, so the others keep their places. A name that is missing from
        // a new UserList keeps its tab.
        _partners.AddRange(_seen.Keys.Except(_partners).ToArray());
        // Copied first, because Drop takes ids out of _partners, and changing a list while it is
        // walked through throws. Without a signed-in user nobody counts as a friend, and all tabs
        // go.
        foreach (var stranger in _partners.Where(static user_id => Game.GetUser()?.Friend.IsFriend(user_id) != true).ToArray())
            Drop(stranger);
        _TabParent.Show(_partners);
    }

    void Drop(int user_id)
    {
        // The system tab takes over while the thread is still known, so the page isn't left empty.
        // The row itself goes only when the caller shows _partners again.
        if (IsSelect(user_id))
            _TabSystem.On = true;
        _partners.Remove(user_id);
        if (UserMessageList.Remove(user_id, out var thread))
            thread.Remove();
    }

    public void AddUser(int user_id)
    {
        if (Game.GetUser()?.Friend.IsFriend(user_id) != true)
            return;
        // TryAdd leaves a friend who is listed already as he is; only a new entry starts as
        // unread.
        Game.GameMessage.UserList.TryAdd(user_id, true);
        UpdateTabs();
    }

    void OnSelect(int user_id, bool on)
    {
        if (!UserMessageList.TryGetValue(user_id, out var thread))
        {
            // Switching off a tab that was never opened must not build its thread.
            if (!on)
                return;
            UserMessageList[user_id] = thread = new($"Thread{user_id}", UISocial.Page) { new UIMessageUser(user_id, () => RemoveChatFromUI(user_id)) };
            Node.Add(thread);
        }
        thread.Active = on;
        if (on)
            SendReadUserMessage(user_id);
    }

    /// <summary>
    /// False as well for somebody without a tab.
    /// </summary>
    public bool IsSelect(int with_user_id) => _TabParent.Find(with_user_id) is MessageUserObject { On: true };

    /// <summary>Marks a talk as unread, unless it is being read.</summary>
    public void UpdateNewMessage(int with_user_id)
    {
        // The indexer also enters a friend who isn't in the list yet.
        if (!IsSelect(with_user_id))
            Game.GameMessage.UserList[with_user_id] = true;
    }

    static void SendReadUserMessage(int user_id)
    {
        // Without this test the indexer would enter a talk that isn't listed, and UpdateTabs would
        // give it a tab.
        if (Game.GameMessage.UserList.ContainsKey(user_id))
            Game.GameMessage.UserList[user_id] = false;
        GameNetwork.Line?.SendReadUserMessage(user_id);
    }

    /// <summary>A talk that is being read has nothing unread, at the next sign-in either.</summary>
    public void AddMsg(int with_user_id, UserMsgEntry message)
    {
        UserMessageList.GetValueOrDefault(with_user_id)?.Get<UIMessageUser>()?.AddMsg(message);
        // The player's own words come through here too, but only the friend's can be unread.
        if (message.From_id == with_user_id && IsSelect(with_user_id))
            SendReadUserMessage(with_user_id);
    }

    // ---- beginning and ending a talk

    /// <summary>From a friend's row.</summary>
    public void Begin(int user_id)
    {
        if (!_partners.Contains(user_id))
        {
            // Entered as read before AddUser is called, whose own TryAdd would mark the talk as
            // unread.
            Game.GameMessage.UserList.TryAdd(user_id, false);
            AddUser(user_id);
            GameNetwork.Line?.SendAddUserMessageList(user_id);
        }
        // Found at once also for a new friend, since AddUser has shown the rows. A stranger got
        // none, and then nothing is switched.
        if (_TabParent.Find(user_id) is MessageUserObject tab)
            tab.On = true;
    }

    /// <summary>
    /// Both the cross on the tab and the button in the thread lead here; neither the server nor the
    /// page learns of it before OK.
    /// </summary>
    void RemoveChatFromUI(int user_id)
    {
        SoundManager.Click();
        Game.ShowDialog("คุณต้องการปิดการสนทนานี้หรือไม่?\n(คุณสามารถเปิดการสนทนานี้ใหม่ได้ในหน้าเพื่อน)", () =>
        {
            GameNetwork.Line?.SendRemoveUserMessageList(user_id);
            RemoveChat(user_id);
        }, static () => { }, UIDialog.Type.OK_CANCEL);
    }

    /// <summary>What was said stays: the talk can be opened again.</summary>
    void RemoveChat(int user_id)
    {
        // Removed first: if it stayed, the next UpdateTabs would bring the tab back.
        Game.GameMessage.UserList.Remove(user_id);
        Drop(user_id);
        _TabParent.Show(_partners);
        // Drop does this only for the talk that was open; here it happens also when another one
        // was.
        _TabSystem.On = true;
    }
}

/// <summary>A friend's tab: picture, name, the sign of something new, and the cross that ends the talk.</summary>
sealed class MessageUserObject(ToggleGroup group, Action<bool> changed, Action close) : ListRow<int>, IUpdate
{
    readonly Toggle _toggle = new(false, changed) { Group = group };
    readonly Panel _panel = new(Look.Field);
    readonly Face _Profile = new(2.6f);
    readonly Label _Name = new(Look.Text(17, 700, Look.Quiet) with { AlignX = AlignX.Left });
    readonly Picture _cross = new(Resources.Icon("cross"));
    readonly Node _New = new("New", Place.TopLeft(17, 17, 43, 6)) { new Panel(Reminder.Red) };
    int _user_id;

    public bool On { get => _toggle.On; set => _toggle.On = value; }

    protected override void Attached()
    {
        Node.Height = 64;
        Node.Add(_panel);
        Node.Add(_toggle);
        Node.Add(new Node("Profile", Place.Left(47, 47, 10)) { _Profile });
        Node.Add(_New);
        Node.Add(new Node("Name", Place.Inset(65, 0, 40, 0)) { _Name });
        Node.Add(new Node("Close", Place.Right(40, 56)) { new Button(close), new Node("Icon", Place.Centre(24, 24)) { _cross } });
        // Repaints when the group switches this tab off, too, not just after a press. The call
        // below gives the first look, before anything has switched.
        _toggle.Switched += _ => Refresh();
        _toggle.Clicked += SoundManager.Click;
        Refresh();
    }

    void Refresh()
    {
        _panel.Material = On ? Look.TabOn : Look.Field;
        _Name.Colour = _cross.Tint = On ? Look.OnGold : Look.Quiet;
    }

    public override void Setup(int user_id)
    {
        // Kept even if the friend isn't found, since Update looks up the unread sign by it.
        _user_id = user_id;
        if (Game.GetUser()?.Friend.Get(user_id) is not { } friend)
            return;
        _Name.Text = $"{friend.first_name} {friend.last_name}";
        _Profile.Show(friend);
        Update();
    }

    /// <summary>
    /// Read anew from the shared list each time, so whoever writes there needn't tell the tab.
    /// Unlisted means nothing new.
    /// </summary>
    public void Update() => _New.Active = Game.GameMessage.UserList.GetValueOrDefault(_user_id);
}
