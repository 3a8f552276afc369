/*
 * Lists the chips friends have sent, each with its time limit, to be collected one by one or all
 * together. Shown draws the gifts already known and asks the server for the current ones;
 * OnUpdateGiftList then draws them again. Each row counts its own time down and, when it runs out,
 * calls back into the page, which redraws without that gift. Collecting sends the gift's index to
 * the server.
 */
using System.Globalization;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Chips that friends have sent. Most wait for less than a day.</summary>
public sealed partial class FriendGift : FriendPage
{
    readonly LiveList<Data> _list;
    readonly SignButton _all;

    /// <summary>All were collected.</summary>
    public static event Action? OnRecieveAll;

    public FriendGift(bool greeting = false) : base(greeting)
    {
        _all = new("รับทั้งหมด", Look.Green, Resources.Icon("colour/gift"), () => { SoundManager.Click(); RecieveAll(); }, 23, 34);
        // Each row is given UpdateObject as its expired callback, so a gift that runs out while in
        // view leaves the list.
        _list = new(static gift => gift.index, _ => new FriendGiftObject(greeting, UpdateObject)) { Empty = EmptyList.Make("items", "ยังไม่มีของขวัญค่ะ") };
    }

    protected override void Attached() => AddList(_list, _all, 228,
        new Node("Icon", Place.Left(40, 40, 14)) { new Picture(Resources.Icon("colour/gift")) },
        new Node("Text", Place.Inset(64, 0, 260, 0)) { new Label(Look.Text(18, 600, Look.Quiet) with { AlignX = AlignX.Left }), new DetectTextLang("รับของขวัญก่อนหมดเวลานะคะ") });

    protected override void Shown()
    {
        UISocialLoginController.OnAllButtonPress += RecieveAll;
        OnUpdateGiftList += UpdateObject;
        // Gifts known from before are shown at once. With none, the list waits for the reply
        // instead of claiming that there are no gifts.
        IsReady = _GiftList.Count > 0;
        UpdateObject();
        GameNetwork.Line?.SendFriendRequestGift();
    }

    protected override void Hidden()
    {
        UISocialLoginController.OnAllButtonPress -= RecieveAll;
        OnUpdateGiftList -= UpdateObject;
    }

    void UpdateObject()
    {
        // The pattern drops only negative times: a gift with 0 seconds left stays, and so does one
        // whose TimeLeft is null because it has no end.
        _list.Show(IsReady ? _GiftList.Values.Where(static gift => gift.TimeLeft is not < 0) : null);
        _all.Enabled = _GiftList.Count > 0;
    }

    /// <summary>The list is empty at once; what could not be collected is in the server's next one.</summary>
    public void RecieveAll()
    {
        OnRecieveAll?.Invoke();
        foreach (var gift in _GiftList.Keys)
            GameNetwork.Line?.SendFriendRecieveGift(gift);
        // A new dictionary replaces the old after the loop over its keys, so the loop itself is
        // not disturbed.
        _GiftList = [];
        UpdateObject();
    }
}

/// <summary>One gift, and the time until it is gone. The house's own has no end.</summary>
public sealed class FriendGiftObject(bool greeting, Action expired) : PersonRow<FriendGift.Data>(greeting), IUpdate
{
    static readonly SKColor Calm = new(0x9f, 0xe0, 0xff), Soon = new(0xff, 0x9c, 0x8e);

    readonly Label _SendDate = new(Look.Text(16, 600, new(0xc9, 0xb8, 0xf2)) with { AlignX = AlignX.Left });
    readonly Pair _ExpiredDate = new(Look.Text(17, 800) with { EvenDigits = true }, 24, Resources.Icon("clock")) { Tint = Calm };
    readonly Node _time = new("Time", Place.Right(216, 36, 230));
    AmountButton _ChipText = null!;
    /// <summary>
    /// The whole second now on display; it spares Update from writing the same text again.
    /// </summary>
    int _second;

    /// <summary>A gift was collected.</summary>
    public static event Action? OnRecieve;

    protected override float Height => 92;
    protected override float TextRight => Greeting ? 200 : 460;

    protected override void Attached()
    {
        base.Attached();
        _ChipText = new("รับเลย", Greeting ? Look.Violet : Look.Green, Resources.Sprite(Chip), Click(Recieve));
        Node.Add(new Node("SendDate", Place.Inset(TextLeft, 48, TextRight - 20, 16)) { _SendDate });
        AddButton("Recieve", _ChipText, 100, 172, Greeting ? 62 : 66);
        // In the greeting the countdown is not added to the row, though Setup and Update still
        // run.
        if (Greeting)
            return;
        _time.Add(new Panel(new Surface { Body = new SKColor(0x0e, 0x07, 0x26, 166), Radius = -0.5f }));
        _time.Add(new Node("Text", Place.Centre(10, 30)) { _ExpiredDate });
        Node.Add(_time);
    }

    public override void Setup(FriendGift.Data data)
    {
        base.Setup(data);
        _SendDate.Text = LangDB._T("ส่งของขวัญให้คุณ เมื่อ ") + data.send_date?.ToString("dd/MM/yyyy HH:mm:ss", CultureInfo.InvariantCulture);
        _ChipText.Amount = Helper.ChipText(data.recieve_chip);
        _time.Active = data.TimeLeft is not null;
        // No countdown second equals -1, so the Update that follows writes the text even if the
        // row's last gift stood at the same second.
        _second = -1;
        Update();
    }

    /// <summary>
    /// User id 0 marks a gift that comes from no player; it gets a fixed name here and a fixed
    /// picture in ShowPicture.
    /// </summary>
    protected override string NameOf(FriendGift.Data data) => data.user_id == 0 ? "Tarla" : base.NameOf(data);

    protected override void ShowPicture(Face face)
    {
        if (_Data.user_id == 0)
            face.Show(Resources.Sprite("UI/Char/tarla"));
        else
            base.ShowPicture(face);
    }

    public void Update()
    {
        // Stops here before the first Setup, when there is no data, and for gifts without an end.
        if (_Data?.TimeLeft is not { } left)
            return;
        if (left < 0)
        {
            expired();
            return;
        }
        if ((int)left == _second)
            return;
        // At 3599 seconds the text reads 00:59:59 in the Soon colour; at 3600 it is 01:00:00 and
        // still Calm.
        _second = (int)left;
        var time = TimeSpan.FromSeconds(_second);
        _ExpiredDate.Text.Text = string.Format(LangDB._T("จำกัดเวลา {0:00}:{1:00}:{2:00}"), time.Hours, time.Minutes, time.Seconds);
        _ExpiredDate.Text.Colour = left < 3600 ? Soon : Calm;
    }

    /// <summary>
    /// Announces and asks only: the gift stays in _GiftList, unlike in RecieveAll, which empties
    /// the list itself.
    /// </summary>
    void Recieve()
    {
        OnRecieve?.Invoke();
        GameNetwork.Line?.SendFriendRecieveGift(_Data.index);
    }
}
