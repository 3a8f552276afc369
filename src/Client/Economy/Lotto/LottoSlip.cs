/*
 * Lays one large ticket over the screen, which two dialogs fill in their own way. LottoSlip builds
 * it once in Attached and leaves it inactive; Show writes its contents for a Kind, activates the
 * node and starts the drop. LottoConfirm asks before a purchase, while LottoRecord shows own
 * tickets or lets a prize be claimed. Both call base.Attached before they add their buttons, and
 * both store what the button will send before calling Show. The answer goes out through
 * GameNetwork.Line, after the slip is hidden.
 */
using System.Numerics;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A large ticket over everything else: its number at the left, how many there are and their chips at the right.</summary>
abstract class LottoSlip : Component
{
    /// <summary>
    /// The names are part of the picture paths: Show puts them in lower case, so Won loads
    /// lotto/slip_won. Renaming one needs a picture of that name.
    /// </summary>
    protected enum Kind { Buy, Won, Bought }

    static readonly SKColor Brown = new(0x7a, 0x5a, 0x34);
    static readonly Surface Dark = new() { Body = new SKColor(0x0a, 0x05, 0x20, 184), Radius = 0 };

    readonly Picture _Background = new();
    readonly Picture[] _Number = [new(), new()];
    readonly Label _Title = new(Look.Outlined(26, 3.4f, new(0xff, 0xf6, 0xd8))), TotalChipTxt = new(Look.Text(18, 700, Brown)), _date = new(Look.Text(20, 700, Brown));
    readonly Label _Amount = new(Look.Text(37, 800)), _Chip = new(Look.Text(34, 800));
    readonly Node _rays = new("Rays", Place.Centre(980, 980, 0, 20)) { Opacity = 0.6f };
    readonly Node _ticket = new("Ticket", Place.Centre(720, 330, 0, 20)), _RecievedStamp = new("Stamp", Place.Centre(276, 98, -40, 0)), _coins = new("Coins", Place.Centre(0, 0, 0, 190));

    protected override void Attached()
    {
        // Inactive from the start, so IsOpen is false until the first Show.
        Node.Active = false;
        Node.Add(new Panel(Dark));
        Node.Add(new Block());
        Node.Add(_rays.Holding(new SunRays(turning: 18)));
        _ticket.Add(new Node("Paper", Place.Centre(768, 390, 0, -10)) { _Background });
        _ticket.Add(new Node("Title", Place.TopLeft(432, 56, 12, 3)) { _Title });
        for (var i = 0; i < 2; i++)
            _ticket.Add(new Node("Digit", Place.TopLeft(112, 140, 110 + i * 124, 108)) { new Picture(LobbyArt.Get("lotto/field")), new Node("Number", Place.Centre(90, 101, 0, 4)) { _Number[i] } });
        _ticket.Add(new Node("Date", Place.TopLeft(432, 34, 12, 270)) { _date });
        _ticket.Add(new Node("Tickets", Place.TopRight(240, 30, 10, 90)) { new Label(Look.Text(18, 700, Brown)), new DetectTextLang("จำนวน") });
        _ticket.Add(new Node("Amount", Place.TopRight(240, 56, 10, 112)) { _Amount });
        _ticket.Add(new Node("Price", Place.TopRight(240, 30, 10, 190)) { TotalChipTxt });
        _ticket.Add(new Node("Chips", Place.TopRight(222, 56, 19, 214)) { _Chip });
        _RecievedStamp.Rotation = 14;
        _RecievedStamp.Add(new Picture(LobbyArt.Get("lotto/stamp")));
        _RecievedStamp.Add(new Node("Text", Place.Inset(20, 0, 20, 4)) { new Label(Look.Outlined(50, 8, new(0xc4, 0x1e, 0x2a)) with { OutlineColour = new(0xe6, 0xfb, 0xdf) }), new DetectTextLang("รับแล้ว") });
        _ticket.Add(_RecievedStamp);
        Node.Add(_coins);
        Node.Add(_ticket);
    }

    /// <summary>
    /// The same slip serves one ticket after another, so everything that differs between tickets is
    /// written on each call, the stamp and the rays included.
    /// </summary>
    protected void Show(Kind kind, string title, int number, int amount, long chip, int round, bool stamped = false)
    {
        var ink = kind switch { Kind.Won => new SKColor(0x0f, 0x82, 0x38), Kind.Bought => new(0x1c, 0x30, 0x73), _ => new(0xb3, 0x26, 0x1e) };
        _Background.Sprite = LobbyArt.Get($"lotto/slip_{kind.ToString().ToLowerInvariant()}");
        _rays.Active = kind == Kind.Won;
        _Title.Text = LangDB._T(title);
        TotalChipTxt.Text = LangDB._T(kind == Kind.Won ? "รางวัลที่ได้รับ" : "ราคาที่ซื้อทั้งหมด");
        (_Amount.Text, _Chip.Text) = ($"{amount:n0} {LangDB._T("ใบ")}", $"{chip:n0} {LangDB._T("ชิป")}");
        _Amount.Colour = _Chip.Colour = ink;
        _date.Text = UILotto.TitleOf(round);
        // Two digits for two pictures: 7 becomes "07" and loads digit0 and digit7. The number has
        // to lie between 0 and 99; of a longer one only the first two digits would show.
        var digits = $"{number:00}";
        for (var i = 0; i < 2; i++)
            _Number[i].Sprite = LobbyArt.Get($"lotto/digit{digits[i]}");
        _RecievedStamp.Active = stamped;
        Node.Active = true;
        DropIn(kind);
    }

    /// <summary>With a slight turn.</summary>
    void DropIn(Kind kind)
    {
        // The start values are set each time because the last drop left the slip opaque and the
        // ticket at rest. The ticket goes from 420 to 20, the place it was built at, while its
        // turn of -9 goes to 0.
        Node.Opacity = 0;
        Node.FadeTo(1, 0.15f);
        (_ticket.Position, _ticket.Rotation) = (new Vector2(0, 420), -9);
        _ticket.MoveTo(0, 20, 0.5f).With(Eases.OutBack);
        _ticket.RotateTo(0, 0.5f).With(Eases.OutBack);
        Game.GetSoundManager().playAudioClip(kind == Kind.Won ? SoundManager.SoundType.SEAT_REWARD : SoundManager.SoundType.BOARD_PLACE);
        if (kind == Kind.Won)
            WinnerEffect.Burst(_coins, 24);
    }

    public bool IsOpen => Node.Active;

    public void Close()
    {
        // Closing a slip that is not open does nothing, not even the sound, so a caller need not
        // ask IsOpen first.
        if (!Node.Active)
            return;
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CLICK_BACK);
        Hide();
    }

    /// <summary>
    /// Closes without a sound; the confirming buttons use it, having played their own click
    /// already.
    /// </summary>
    public void Hide() => Node.Active = false;
}

/// <summary>The last question before tickets are bought, with the server's price.</summary>
sealed class LottoConfirm : LottoSlip
{
    int _LottoNumber, _LottoAmount;

    protected override void Attached()
    {
        base.Attached();
        Node.Add(new Node("Cancel", Place.Centre(230, 78, -156, -212)) { new GoldButton("ยกเลิก", Look.Violet, Close, 29) });
        Node.Add(new Node("OK", Place.Centre(300, 84, 122, -212)) { new GoldButton("ยืนยัน", Look.Green, ConfirmBuy, 37) { PressableAfter = Input.SlowDoubleClick }, new ReturnKey() });
    }

    /// <summary>
    /// The price and the date are only for the eye: ConfirmBuy sends number and amount, and neither
    /// the chips nor the round.
    /// </summary>
    public void Setup(int number, int amount, long chip)
    {
        (_LottoNumber, _LottoAmount) = (number, amount);
        Show(Kind.Buy, "ซื้อเลขนี้ใช่ไหมคะ", number, amount, chip, UILotto.currentRound);
    }

    /// <summary>Without a connection the question stays.</summary>
    void ConfirmBuy()
    {
        SoundManager.Click();
        if (GameNetwork.Line is not { } line)
            return;
        Hide();
        line.SendConfirmBuyLottoStock(_LottoNumber, _LottoAmount);
    }
}

/// <summary>A look at own tickets, and the claim of a prize.</summary>
sealed class LottoRecord : LottoSlip
{
    /// <summary>
    /// Chips paid for one ticket, and how many times that price a winning one brings: 3 tickets
    /// cost 3,000,000 and win 180,000,000. They are long so that Setup multiplies in long; 3000
    /// tickets already cost 3,000,000,000, more than an int can hold.
    /// </summary>
    public const long LOTTO_PRICE = 1_000_000, LOTTO_RATE = 60;

    readonly Node _RecieveBtn = new("Recieve", Place.Centre(340, 88, 0, -220)), _CloseBtn = new("Close", Place.Centre(240, 78, 0, -214));
    int _LottoNumber, _Round;

    protected override void Attached()
    {
        base.Attached();
        _RecieveBtn.Add(new GoldButton("รับรางวัล", Look.Green, Recieve, 40));
        _CloseBtn.Add(new GoldButton("ปิด", Look.Violet, Close, 29));
        // Sits in the node of the claim button, which Open switches off when there is nothing to
        // claim.
        _RecieveBtn.Add(new ReturnKey());
        Node.Add(_RecieveBtn);
        Node.Add(_CloseBtn);
    }

    /// <summary>Tickets that have won come here only when their prize was collected.</summary>
    public void Setup(int number, int amount, int round, bool win) =>
        Open(claim: false, win, number, amount, amount * LOTTO_PRICE * (win ? LOTTO_RATE : 1), round);

    /// <summary>
    /// The chips are shown as the caller gives them and not worked out from LOTTO_RATE, as Setup
    /// does.
    /// </summary>
    public void ConfirmRecieve(int number, int amount, long chip, int round) => Open(claim: true, win: true, number, amount, chip, round);

    /// <summary>
    /// Exactly one of the two buttons is active. Three cases arise: a claim shows the winning slip
    /// without a stamp, a collected prize the same slip with the stamp, and a ticket without a win
    /// the plain one, also unstamped.
    /// </summary>
    void Open(bool claim, bool win, int number, int amount, long chip, int round)
    {
        (_LottoNumber, _Round, _RecieveBtn.Active, _CloseBtn.Active) = (number, round, claim, !claim);
        Show(win ? Kind.Won : Kind.Bought, win ? "ยินดีด้วยค่ะ คุณถูกหวยหุ้น" : "บันทึกการซื้อหวย", number, amount, chip, round, stamped: win && !claim);
    }

    /// <summary>Without a connection the prize waits.</summary>
    void Recieve()
    {
        SoundManager.Click();
        if (GameNetwork.Line is not { } line)
            return;
        Hide();
        // Number and round are enough to name the prize; amount and chips are not sent.
        line.SendConfirmReciveLottoStockReward(_LottoNumber, _Round);
    }
}
