/*
 * Shows the house's mails as a list of bubbles, marks them as read and deletes the selected ones.
 * While the window is shown, Follow looks at Game.GameMessage.SysMsg every half second, asks the
 * server for the mails if there are none, and shows and reads a list that is new. Ticks in the
 * rows come back through OnSelectMsg into delete_msg, which decides whether the delete button is
 * seen and what it deletes. The mails must be shown before they are marked as read, because a row
 * takes its look from the flag when it is made.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The inbox with the mails of the house. Looking at it reads them all; what is selected can be deleted.</summary>
public sealed class UIMessage : Component, ISystemInbox
{
    const float Width = 482, Again = 0.5f;

    readonly LiveList<MsgEntry> _list;
    readonly CheckBox _ToggleAll;
    readonly Node _DeleteBTN = new("Delete", Place.Right(182, 50, 9)) { Active = false }, _foot = new("Foot", Place.BottomLeft(Width, 62));

    /// <summary>In the order in which they were selected.</summary>
    List<long> delete_msg = [];

    /// <summary>
    /// The list that was handled last, compared by reference: a new list object counts as new
    /// mails, a change inside the same one doesn't. Who changes it in place calls UpdateObject.
    /// </summary>
    List<MsgEntry>? _shown;
    /// <summary>
    /// The user for whom the mails were requested, so that each sign-in asks once and not twice a
    /// second.
    /// </summary>
    User? _asked;

    public UIMessage()
    {
        _list = new(static mail => mail.Msg_id, _ => new UIMessageList(OnSelectMsg), gap: 10) { Empty = EmptyList.Make("mail", "ยังไม่มีข้อความค่ะ") };
        _ToggleAll = new(OnToggleSelectAll) { At = Place.Left(28, 28, 10) };
    }

    /// <summary>She brings the mail, and stands before the window on the screen's own edge.</summary>
    public Node Hostess { get; } = new("Hostess", Place.Bottom(380, 486, 402))
    {
        new Node("Light", Place.Centre(520, 540, 0, 10)) { new Panel(new WindowLight(new(0xff, 0xd9, 0xa0), 250, 260, strength: 0.35f, rays: 0)) },
        new Node("Body") { new Picture(Resources.Sprite("UI/title/hostess2")) },
        new Node("Eyes", Place.Centre(135, 84, 0, 108)) { new Picture(Resources.Sprite("UI/title/hostess2_blink")), new Blinking() },
    };

    protected override void Attached()
    {
        Hostess.Touchable = Hostess.Active = false;
        _foot.Add(new Panel(Look.Well));
        _foot.Add(new Node("All", Place.Left(210, 48, 10)) { _ToggleAll, new Node("Text", Place.Inset(48, 0, 0, 0)) { new Label(Look.Text(18, 700, Look.Quiet) with { AlignX = AlignX.Left }), new DetectTextLang("เลือกทั้งหมด") } });
        _DeleteBTN.Add(new SignButton("ลบข้อความ", Look.Red, Resources.Icon("trash"), DeleteMessage, 20));
        _foot.Add(_DeleteBTN);
        Node.Add(new Node("List", Place.TopLeft(Width, 404)) { _list });
        Node.Add(_foot);
    }

    protected override void Shown()
    {
        Hostess.Active = true;
        // Forgotten so that the first pass of Follow takes the mails as new and reads what came
        // while the window was hidden.
        _shown = null;
        Run(Follow());
        _list.ToStart();
    }

    protected override void Hidden() => Hostess.Active = false;

    /// <summary>Each sign-in, also one after a lost line, empties the box, and the mails are asked for again. What is shown stays until they come.</summary>
    IEnumerable<Wait> Follow()
    {
        for (; ; )
        {
            var mails = Game.GameMessage.SysMsg;
            if (mails is null && _asked != Game.GetUser() && GameNetwork.Line is { } line)
            {
                // Set only when there is a line; without one, the next pass tries again.
                _asked = Game.GetUser();
                line.SendRequestMessageSystem();
            }
            if (mails is null || mails != _shown)
                UpdateObject();
            if (mails is not null && mails != _shown)
            {
                // Who only passes by, on the way to a friend, has read nothing.
                yield return Wait.Frame;
                // The rows were made before the wait, with the flags as they were. Read earlier,
                // the mails would all appear as old ones.
                ReadAllMsg(mails);
            }
            _shown = mails;
            yield return Wait.Seconds(Again);
        }
    }

    /// <summary>The newest one is on top.</summary>
    void UpdateObject()
    {
        // SysMsg has the oldest mail first. While it is null, Show gets null, which is not the
        // same as an empty list.
        _list.Show(Game.GameMessage.SysMsg?.Where(MailText.Knows).Reverse());
        _foot.Active = _list.Rows.Any();
    }

    void ReadAllMsg(List<MsgEntry> mails)
    {
        // FindAll makes a list at once. A lazy query would find nothing unread any more after the
        // next line, and no ids would be sent.
        var read = mails.FindAll(static mail => mail.Unread);
        read.ForEach(static mail => mail.Unread = false);
        GameNetwork.Line?.SendReadMessage(read.ConvertAll(static mail => mail.Msg_id));
        Game.GameMessage.unread = 0;
    }

    /// <summary>
    /// The mail must stand in SysMsg already, as the rows are made from there. Without a list there
    /// is nothing to do: Follow shows it when it comes.
    /// </summary>
    public void AddMsg(MsgEntry mail)
    {
        if (Game.GameMessage.SysMsg is not { } mails)
            return;
        UpdateObject();
        ReadAllMsg(mails);
    }

    // ---- deleting

    void OnSelectMsg(long msg_id, bool on)
    {
        // Removed first, so an id is never in the list twice.
        delete_msg.Remove(msg_id);
        if (on)
            delete_msg.Add(msg_id);
        ShowDelete();
    }

    void ShowDelete()
    {
        var some = delete_msg.Count > 0;
        // The button pops up with the first tick only, not with each further one.
        if (some && !_DeleteBTN.Active)
        {
            _DeleteBTN.Scale = new(0.7f);
            _DeleteBTN.ScaleTo(1, 0.25f).With(Eases.OutBack);
        }
        _DeleteBTN.Active = some;
    }

    void OnToggleSelectAll(bool on)
    {
        // Setting a box reaches OnSelectMsg through its Changed event; sorted by position, the ids
        // enter delete_msg from top to bottom.
        foreach (var row in _list.Rows.OrderBy(static row => row.Node.Index))
            ((UIMessageList)row).Selected = on;
    }

    void DeleteMessage()
    {
        SoundManager.Click();
        Qel.FirebaseAT.LogEvent("Social_Message_Delete");
        // What gets deleted is settled when OK is pressed, as delete_msg is read only then.
        Game.ShowDialog("คุณต้องการลบข้อความที่เลือกไว้หรือไม่?", SendDeleteMessage, static () => { }, UIDialog.Type.OK_CANCEL);
    }

    void SendDeleteMessage()
    {
        Qel.FirebaseAT.LogEvent("Social_Message_Delete_OK");
        // The rows are unticked below, and each takes its id out of delete_msg. With a new list
        // there, the chosen ids stay whole.
        var chosen = delete_msg;
        delete_msg = [];
        if (GameNetwork.Line is { } line)
        {
            line.SendDeleteMessage(chosen);
            Game.GameMessage.SysMsg?.RemoveAll(mail => chosen.Contains(mail.Msg_id));
            UpdateObject();
        }
        OnToggleSelectAll(false);
        // The rows have been cleared already, so this box changes without calling
        // OnToggleSelectAll again.
        _ToggleAll.SetSilently(false);
        ShowDelete();
    }
}

/// <summary>One mail: its box to select it, where it comes from, and what it says. It keeps the look it came with.</summary>
public sealed class UIMessageList(Action<long, bool> select) : ListRow<MsgEntry>
{
    const float MAXWIDTH = 340;

    readonly CheckBox _toggle = new();
    MsgEntry? _mail;

    public bool Selected { set => _toggle.On = value; }

    public override void Setup(MsgEntry mail)
    {
        // A later Setup must not build the row again: Say would put a second text over the first.
        if (_mail is not null)
            return;
        _mail = mail;
        var bubble = new Bubble(MAXWIDTH);
        // The bubble begins at 122, so its tail ends at 110, right of the sign, which reaches from
        // 44 to 104. The height of 60 only holds until Say.
        var words = new Node("Bubble", Place.TopLeft(MAXWIDTH, 60, 122)) { bubble };
        bubble.Say(MailText.Lines(mail), mail.Time, MailText.Colour(mail), mail.Unread ? Bubble.Unread : Bubble.Read);
        Node.Add(words);
        Node.Height = words.Size.Y;
        Node.Add(new Node("Sign", Place.TopLeft(60, 60, 44, 2)) { new Picture(Resources.Sprite("UI/mail/" + MailText.Sign(mail))) });
        // Without an id it can't be deleted: it gets no box and no handler, so selecting all
        // passes it by as well.
        if (mail.Msg_id == 0)
            return;
        _toggle.Changed += on => select(mail.Msg_id, on);
        Node.Add(new Node("toggle", Place.TopLeft(40, 56, 0, 4)) { _toggle });
    }
}
