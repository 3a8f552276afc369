/*
 * Builds the lotto's node tree and keeps, in fields, the controls that the rest of the class reads
 * and fills. Template creates the component, then MakeNumber lays out the left half (reels, drum,
 * buy buttons) and MakeTickets the right half (tabs, lists, past draws). Presses run back into the
 * class: RandomNumber and Step turn the reels, BuyLotto reads them. Places are fixed numbers
 * within a window of 1180 by 628, so moving one part usually means moving its neighbours.
 */
using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

// How the lotto looks: the number at the left, the own tickets or the winners at the right, past draws below them.
public sealed partial class UILotto
{
    /// <summary>How many tickets can be bought at once.</summary>
    static readonly int[] Quantities = [1, 10, 50, 100];

    readonly LottoDrum _drum = new();
    /// <summary>
    /// Index 0 holds the tens and index 1 the units: BuyLotto adds Digit * 10 of the first to Digit
    /// of the second, so reels at 0 and 7 buy number 7.
    /// </summary>
    readonly LottoReel[] _Number = [new(Random.Shared.Next(10)), new(Random.Shared.Next(10))];
    readonly Label _LottoDay = new(Look.Text(21, 700)), _BuyCountTxt = new(Look.Text(18, 700) with { AlignX = AlignX.Left }) { Rich = true };
    /// <summary>
    /// Keyed by the draw's round, since Rounds groups the tickets by it: one entry stands for a
    /// draw, with its tickets inside.
    /// </summary>
    readonly LiveList<IGrouping<int, LottoBuyHistory>> _HistoryContent = new(static draw => draw.Key, static _ => new LottoBuyHistoryObject())
    {
        Empty = EmptyList.Make("history", "ยังไม่มีหวยเลย ลองเลือกเลขเด็ดสักใบไหมคะ"),
    };
    readonly Node _RewardContent = new("Draws") { new Rows { Columns = 0, Gap = 4, Margin = (2, 0, 2, 0) } };
    /// <summary>
    /// The winners start inactive because the tab of the own tickets starts on; the two must agree.
    /// </summary>
    readonly Node _ShowBuy = new("Buy"), _ShowTopPlayer = new("TopPlayer") { Active = false }, _FAQ;
    readonly Switch _Recv_Noti = new(on: true);
    readonly LottoConfirm _LottoConfirm = new();
    readonly LottoRecord _LottoRecord = new();
    readonly PrizeShow _Result = new();

    UILotto()
    {
        // The order of these lines counts: OpenFAQ looks up Line2, which counted from zero is the
        // calendar line, and puts the closing and drawing times there once a round is known.
        _FAQ = HelpPage.Make("เล่นล็อตโต้อย่างไร", CloseFAQ,
            ("UI/icon/colour/lotto", "เลือกเลขสองตัว ตั้งแต่ 00 ถึง 99 หรือให้ระบบสุ่มให้"), ("UI/chips/chip5", "หวยหนึ่งใบราคา 1M ชิป ซื้อกี่ใบก็ได้"),
            ("UI/icon/colour/calendar", "ออกรางวัลวันละครั้ง"), ("UI/icon/colour/horn", "ดูเลขที่ออกได้ที่มุมขวาล่าง"),
            ("UI/icon/colour/gift", "ถูกรางวัลรับใบละ 60M ชิป แตะใบที่ถูกเพื่อรับรางวัล"));
        // A change by the player goes through ToggleNoti to the server; OnUpdateRewardHistory uses
        // SetSilently instead, as it only shows the stored choice.
        _Recv_Noti.Changed += ToggleNoti;
    }

    public static Node Template()
    {
        var lotto = new UILotto();
        var window = new Node("Window", Place.Centre(1180, 628, 0, -28))
        {
            new WindowFrame("ล็อตโต้", titleWidth: 230, closes: true) { Ground = new WindowLight(new(0xff, 0x9a, 0x4a), 400, 270, -422, 88).Make() },
            new Node("Chips", RimBalance.On(100)) { new RimBalance(gold: false) },
            new Node("Gold", RimBalance.On(-122)) { new RimBalance(gold: true) },
        };
        lotto.MakeNumber(window);
        lotto.MakeTickets(window);
        window.Add(lotto._FAQ);
        // The help page was added last and would cover these four. Raising them keeps the balances
        // in view and the cross within reach, and Closing then shuts the help page before the
        // window. Each name must exist in the window, or Find gives null and the call throws.
        foreach (var part in new[] { "Chips", "Gold", "Plaque", "Close" })
            window.Find(part)!.ToFront();
        return new Node("CanvasLottoStock")
        {
            lotto, window, new Node("Confirm") { lotto._LottoConfirm }, new Node("Record") { lotto._LottoRecord }, new Node("Result") { lotto._Result },
        };
    }

    void MakeNumber(Node window)
    {
        window.Add(new Node("Help", Place.TopLeft(46, 46, 33, 39)) { new IconButton(Resources.Icon("help"), OpenFAQ) });
        window.Add(new Node("Day", Place.TopLeft(380, 40, 100, 41)) { _LottoDay });
        window.Add(new Node("Notify", Place.TopLeft(92, 42, 500, 41)) { new Node("Bell", Place.Left(24, 24, 16)) { new Picture(Resources.Icon("bell")) }, _Recv_Noti });
        window.Add(new Node("Drum", Place.TopLeft(240, 240, 48, 105)) { _drum });
        window.Add(new Node("Random", Place.TopLeft(210, 56, 63, 346)) { new GoldButton("สุ่มเลข", Look.Violet, RandomNumber, 26) });
        for (var i = 0; i < _Number.Length; i++)
        {
            // The buttons' lambdas need their own copy: a for loop shares i, which would be 2 by
            // the time of a press, past the last reel. The reels stand at 308 and 452; 37 centres
            // a button of 54 under a reel of 128.
            var (index, x) = (i, 308 + i * 144);
            window.Add(new Node($"Digit{i}", Place.TopLeft(128, 150, x, 171)) { _Number[i] });
            window.Add(new Node($"Plus{i}", Place.TopLeft(54, 54, x + 37, 110)) { new IconButton(Resources.Icon("plus"), () => PlusBtn(index)) });
            window.Add(new Node($"Minus{i}", Place.TopLeft(54, 54, x + 37, 328)) { new IconButton(Resources.Icon("minus"), () => NegativeBtn(index)) });
        }
        window.Add(new Node("Current", Place.TopLeft(200, 62, 32, 416)) { new CurrentNumber() });
        window.Add(new Node("Popular", Place.TopLeft(348, 62, 244, 416)) { new PopularNumber() });
        // The prize is written out here and in the last help line, so a change has to reach both.
        window.Add(new Node("Prize", Place.TopLeft(560, 30, 32, 483)) { new Label(Look.Text(18, 700)) { Rich = true }, new DetectTextLang("ถูกรางวัล รับใบละ <color=#FFD75E>60M</color> ชิป") });
        for (var i = 0; i < Quantities.Length; i++)
        {
            var amount = Quantities[i];
            // The single ticket gets the wide button, from 32 to 268. The others start at 280, 386
            // and 492, and the last ends at 592, level with the prize line above.
            var place = i == 0 ? Place.TopLeft(236, 82, 32, 517) : Place.TopLeft(100, 82, 174 + i * 106, 517);
            window.Add(new Node($"Buy{amount}", place) { new BuyButton(amount, () => BuyLotto(amount)) });
        }
    }

    void MakeTickets(Node window)
    {
        // Sharing one group ties the two tabs together; each tab's callback switches just its own
        // page on or off.
        var group = new ToggleGroup();
        window.Add(new Node("Mine", Place.TopLeft(259, 46, 618, 40)) { new Tab("หวยของฉัน", group, on => _ShowBuy.Active = on, on: true, size: 21) });
        window.Add(new Node("Winners", Place.TopLeft(259, 46, 889, 40)) { new Tab("ผู้โชคดี", group, on => _ShowTopPlayer.Active = on, size: 21) });
        _ShowBuy.Add(new Node("Count", Place.TopBar(34, 10, 22)) { _BuyCountTxt });
        _ShowBuy.Add(new Node("List", Place.Inset(12, 44, 12, 8)) { _HistoryContent });
        _ShowTopPlayer.Add(new LottoTopUserObject());
        window.Add(new Node("Well", Place.TopLeft(530, 350, 618, 98)) { new Panel(Look.Well), _ShowBuy, _ShowTopPlayer });

        // Tied to the left edge, so that the row grows to the right as draws are added and the
        // sideways scroll can move it.
        _RewardContent.Place = new(Vector2.Zero, Vector2.UnitY, new(0, 0.5f), default, default);
        window.Add(new Node("Drawn", Place.TopLeft(530, 140, 618, 460))
        {
            new Panel(Look.Well),
            new Node("Text", Place.TopLeft(200, 30, 22, 6)) { new Label(Look.Text(17, 700) with { AlignX = AlignX.Left }), new DetectTextLang("เลขที่ออก") },
            new Node("Scroll", Place.Inset(8, 42, 8, 8)) { _RewardContent, new ScrollArea { Sideways = true } },
        });
    }

    /// <summary>So many tickets, and what they cost.</summary>
    sealed class BuyButton : GlossyButton
    {
        public BuyButton(int amount, Action clicked) : base(Look.Button(amount == 1 ? Look.Green : Look.Violet), clicked)
        {
            var price = new Pair(Look.Outlined(18, 3, new(0xff, 0xe2, 0x7a)), 22, Resources.Sprite("UI/chips/chip5"), 3);
            // Reckoned here for display only; the sum the player confirms is the one that comes
            // with ShowConfirmBuy.
            price.Text.Text = Helper.ChipText(amount * LottoRecord.LOTTO_PRICE);
            Face.Add(new Node("Text", Place.TopBar(44, 10, 8)) { new Label(Look.ButtonText(amount == 1 ? 30 : 21), string.Format(LangDB._T(amount == 1 ? "ซื้อ {0} ใบ" : "{0} ใบ"), amount)) });
            Face.Add(new Node("Price", Place.Bottom(10, 26, 0, 7)) { price });
        }
    }
}
