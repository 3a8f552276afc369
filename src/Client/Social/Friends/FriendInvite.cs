/*
 * Shows friend requests in both directions as one list with a heading over each group, and lets
 * the player answer or withdraw them. Opening the page draws the two static dictionaries as they
 * stand and then asks the server; OnUpdateList swaps both and raises the event that draws them
 * again. A row doesn't change the dictionaries itself: after a confirming dialog it only sends the
 * answer.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Who wants to be a friend, and whom the player has asked.</summary>
public sealed partial class FriendInvite : FriendPage
{
    /// <summary>The headings of the two groups are entries with no player.</summary>
    static readonly Friend.Data Received = new() { first_name = "คำขอที่ได้รับ" }, Sent = new() { first_name = "คำขอที่ส่งไป" };

    /// <summary>
    /// Headings leave user_id at 0, so by number the two would share one key; their text serves as
    /// the key instead.
    /// </summary>
    readonly LiveList<Friend.Data> _list = new(static entry => IsHeading(entry) ? entry.first_name : entry.user_id,
        static entry => IsHeading(entry) ? new Heading() : new FriendInviteObject())
    {
        Empty = EmptyList.Make("friends", "ไม่มีคำขอเป็นเพื่อนค่ะ"),
    };

    public FriendInvite() : base(greeting: false) { }

    static bool IsHeading(Friend.Data entry) => entry == Received || entry == Sent;

    protected override void Attached() => AddList(_list);

    protected override void Shown()
    {
        // The event is static and would go on holding and calling a closed page, so each
        // subscription here needs its removal in Hidden.
        OnUpdateInviteList += UpdateObject;
        UpdateObject();
        GameNetwork.Line?.SendRequestInviteList();
    }

    protected override void Hidden() => OnUpdateInviteList -= UpdateObject;

    void UpdateObject() => _list.Show([.. Group(Received, _RequestList), .. Group(Sent, _AddList)]);

    /// <summary>
    /// An empty group loses its heading too. With 0 received and 2 sent the list has 3 entries;
    /// with none in either it has 0.
    /// </summary>
    static IEnumerable<Friend.Data> Group(Friend.Data heading, Dictionary<int, Friend.Data> players) => players.Count == 0 ? [] : players.Values.Prepend(heading);

    sealed class Heading : ListRow<Friend.Data>
    {
        readonly Label _text = new(Look.Text(18, 700, Look.Quieter) with { AlignX = AlignX.Left });

        protected override void Attached()
        {
            Node.Height = 32;
            Node.Add(new Node("Text", Place.Inset(10, 0, 10, 0)) { _text });
        }

        public override void Setup(Friend.Data data) => _text.Text = LangDB._T(data.first_name);
    }
}

/// <summary>One request. Only a received one can be accepted.</summary>
public sealed class FriendInviteObject : FriendRow
{
    readonly Node _Accept = new("Accept", Place.Right(132, 50, 156)), _decline = new("Decline", Place.Right(132, 50, 14));
    readonly GoldButton _declineButton;

    public FriendInviteObject() => _declineButton = new("ปฏิเสธ", Look.Violet, Click(Decline), 20);

    protected override void Attached()
    {
        base.Attached();
        _Accept.Add(new GoldButton("ยอมรับ", Look.Green, Click(Accept), 20));
        _decline.Add(_declineButton);
        Node.Add(_Accept);
        Node.Add(_decline);
    }

    public override void Setup(Friend.Data data)
    {
        base.Setup(data);
        // The row is a received request only if the received dictionary holds this very entry
        // under the player's number. A missing number gives null, which doesn't match, so the row
        // counts as sent.
        _Accept.Active = FriendInvite._RequestList.GetValueOrDefault(data.user_id) == data;
        _declineButton.Text.Text = LangDB._T(_Accept.Active ? "ปฏิเสธ" : "ยกเลิก");
    }

    void Accept()
    {
        Qel.FirebaseAT.LogEvent("Social_Friend_Accept_Friend");
        Ask("คุณต้องการเพิ่ม {0} เป็นเพื่อนหรือไม่?", Answer(true, "Social_Friend_Accept_Friend_OK"));
    }

    void Decline()
    {
        Qel.FirebaseAT.LogEvent("Social_Friend_Decline_Friend");
        Ask(_Accept.Active ? "คุณต้องการปฏิเสธ {0} หรือไม่?" : "คุณต้องการยกเลิกคำขอเป็นเพื่อนของ {0} หรือไม่?", Answer(false, "Social_Friend_Decline_Friend_OK"));
    }

    Action Answer(bool accept, string name)
    {
        // The number is taken when the question is asked, because Setup may give the row another
        // player before the dialog is answered.
        var player = _Data.user_id;
        return () =>
        {
            Qel.FirebaseAT.LogEvent(name);
            GameNetwork.Line?.SendFriendAcceptV2(accept, player);
        };
    }
}
