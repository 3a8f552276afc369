/*
 * Shows the own profile as three pages behind tabs: the statistics built here, and the gifts and
 * items whose nodes come from a UIInventory. Template makes the bag first, since the constructor
 * takes its two lists as pages. History and Cups register their labels in _texts and the trophies
 * in _cups, and UpdateUserInfo later fills them by name. Shown goes back to the first page, fills
 * the figures and follows chip updates until Hidden. OpenBag opens the same popup but picks one of
 * the two lists.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The own profile: who one is at the left, at the right what one has reached, and the two lists of the bag.</summary>
public sealed class UIUserProfile : Component, IUserStatistics
{
    const float PageX = 336, PageWidth = 714, Gap = 10;

    /// <summary>
    /// The name serves three times: as node name, as label text and as key in _texts.
    /// UpdateUserInfo spells the same keys, so a change here has to be made there too.
    /// </summary>
    static readonly (string Name, int[] Cards)[] Hands =
    [
        ("ตอง", [51, 50, 49]), ("เรียงสี", [26, 30, 34]), ("เซียน", [40, 45, 50]), ("เรียง", [15, 17, 20]), ("สี", [7, 23, 43]),
    ];

    readonly ToggleGroup _group = new();
    readonly Tab[] _tabs;
    readonly Node[] _pages;
    /// <summary>
    /// Filled by Text while the page is built, read by UpdateUserInfo.
    /// </summary>
    readonly Dictionary<string, Label> _texts = [];
    readonly Node[] _cups = new Node[2];

    UIUserProfile(UIInventory bag)
    {
        // The order is the page number that the tabs, Choose and Show use: 0 history, 1 gifts, 2
        // items. History also fills _texts and _cups, so it has to run before UpdateUserInfo.
        _pages = [History(), bag.Gifts, bag.Items];
        _tabs = [Page(0, "ประวัติ", "podium"), Page(1, "ของขวัญ", "gift"), Page(2, "ไอเทม", "bag")];
    }

    public static Node Template()
    {
        var bag = new UIInventory();
        var profile = new UIUserProfile(bag);
        var window = new Node("Window", Place.Centre(1080, 616, 0, -40))
        {
            new WindowFrame("โปรไฟล์", closes: true, titleWidth: 230),
            new Node("UserProfile", Place.TopLeft(290, 540, 30, 48)) { new UIUser() },
            profile._pages[0],
            new Node("Gifts", UIInventory.At(PageX, 114)) { bag.Gifts },
            new Node("Items", UIInventory.At(PageX, 114)) { bag.Items },
        };
        // Three tabs and two gaps fill the page width: (714 - 20) / 3 is about 231.3 each.
        var width = (PageWidth - 2 * Gap) / 3;
        for (var i = 0; i < 3; i++)
            window.Add(new Node($"Tab{i}", Place.TopLeft(width, 50, PageX + i * (width + Gap), 48)) { profile._tabs[i] });
        return new("CanvasProfile") { profile, bag, window };
    }

    Tab Page(int page, string name, string icon) => new(name, _group, on =>
    {
        if (on)
            Show(page);
    }, size: 23, icon: Resources.Icon("colour/" + icon));

    protected override void Shown()
    {
        ResetState();
        UpdateUserInfo();
        // One chip update writes all the figures of the page anew, not only those about chips.
        Remote.OnUpdateUserChip += UpdateUserInfo;
    }

    protected override void Hidden() => Remote.OnUpdateUserChip -= UpdateUserInfo;

    /// <summary>Back to the first page.</summary>
    public void ResetState() => Choose(0);

    /// <summary>The lobby's bag: the items, or the gifts of who has nothing else.</summary>
    public static void OpenBag()
    {
        Popups.Here?.Open("CanvasProfile");
        // Choose has to come after Shown, whose ResetState would otherwise turn back to page 0.
        // The pattern asks for at least one thing because TrueForAll is true for an empty list: an
        // empty or missing bag opens the items (2), one with gifts only opens the gifts (1), a
        // mixed one the items.
        Scene.Find<UIUserProfile>()?.Choose(Game.Me.Inv is [_, ..] things && things.TrueForAll(static thing => ItemsDB.IsGift(thing.ItemID)) ? 1 : 2);
    }

    void Choose(int page)
    {
        // The tab is set without relying on its callback, so the page is switched by the call
        // below.
        _tabs[page].SetSilently(true);
        Show(page);
    }

    void Show(int page)
    {
        for (var i = 0; i < _pages.Length; i++)
            _pages[i].Active = i == page;
        LangDB.UpdateLang();
    }

    // ---- what one has reached

    Node History()
    {
        // Two columns of 176 and their gaps leave 714 - 372 = 342 for the cups. Three rows are 3 *
        // 82 + 20 = 266 high; the hands start at 280 and, being 196 high, end at the page's 476.
        const float Width = 176, Height = 82;
        var page = new Node("History", Place.TopLeft(PageWidth, 476, PageX, 112));
        var places = new (string Name, string Label, Sprite? Icon)[]
        {
            ("Rank", "อันดับ", Resources.Icon("colour/podium")), ("Honor", "เกียรติยศ", Resources.Icon("colour/star")),
            ("GameWin", "จำนวนที่ชนะ", Resources.Icon("colour/vip")), ("PlayCount", "จำนวนที่เล่น", Resources.Sprite("UI/cards/card52")),
            ("HighChip", "ชิปสูงสุด", Resources.Sprite("UI/Item/Other/chip_8")), ("HighWinChip", "ชนะสูงสุด", Resources.Sprite("UI/Item/Other/chip_4")),
        };
        for (var i = 0; i < places.Length; i++)
        {
            var (name, label, icon) = places[i];
            // The remainder gives the column and the quotient the row: i = 3 is column 1, row 1,
            // thus x = 186 and y = 92.
            page.Add(new Node(name, Place.TopLeft(Width, Height, i % 2 * (Width + Gap), i / 2 * (Height + Gap)))
            {
                new Panel(Look.Row), new Node("Icon", Place.Left(44, 44, 10)) { new Picture(icon) },
                new Node("Label", Place.TopLeft(108, 26, 62, 13)) { new Label(Look.Text(15, 600, Look.Quieter) with { AlignX = AlignX.Left }), new DetectTextLang(label) },
                new Node("Amount", Place.TopLeft(108, 34, 62, 37)) { Text(name, Look.Text(24, 800, Look.Amount) with { AlignX = AlignX.Left }) },
            });
        }
        page.Add(Cups(new(PageWidth - 2 * (Width + Gap), 3 * Height + 2 * Gap)));
        var width = (PageWidth - 4 * Gap) / 5;
        for (var i = 0; i < Hands.Length; i++)
            page.Add(new Node(Hands[i].Name, Place.TopLeft(width, 196, i * (width + Gap), 280))
            {
                new Panel(Look.Row), new Node("Light") { new Panel(new SoftLight(new(0xb5, 0x8c, 0xff), 0.4f, 0.36f)) }, Fan(Hands[i].Cards),
                new Node("Label", Place.BottomBar(30, 36, 6)) { new Label(Look.Text(18, 700, Look.Quiet)), new DetectTextLang(Hands[i].Name) },
                new Node("Amount", Place.BottomBar(34, 6, 6)) { Text(Hands[i].Name, Look.Text(24, 800, Look.Amount)) },
            });
        return page;
    }

    /// <summary>
    /// Names must be unique: a second label under the same name would take the entry, and the first
    /// would no longer be filled.
    /// </summary>
    Label Text(string name, TextStyle style) => _texts[name] = new(style);

    /// <summary>
    /// Laid out for three cards around the middle one: x is -24, 0, 24, y is -4, 0, -4 and the
    /// rotation 13, 0, -13. Another number of cards would sit off centre.
    /// </summary>
    static Node Fan(int[] cards)
    {
        var fan = new Node("Cards", Place.Top(110, 80, 0, 34));
        for (var i = 0; i < cards.Length; i++)
            fan.Add(new Node($"Card{i}", Place.Centre(51, 71, (i - 1) * 24, -Math.Abs(i - 1) * 4)) { Rotation = (1 - i) * 13 }.Holding(new Picture(Resources.Sprite($"UI/cards/card{cards[i]:00}"))));
        return fan;
    }

    /// <summary>Those of the ladder tournaments, on their shelf.</summary>
    Node Cups(System.Numerics.Vector2 size)
    {
        var shelf = new Node("Cups", Place.TopRight(size.X, size.Y)) { new Panel(new WareGround(Look.Amethyst)), new Node("Board", Place.Inset(3, size.Y - 67, 3, 3)) { new Panel(Wood) } };
        var places = new[] { ("gold", "ถ้วยทอง", "TrophyGold"), ("silver", "ถ้วยเงิน", "TrophySilver") };
        for (var i = 0; i < 2; i++)
        {
            var (cup, label, name) = places[i];
            // The factor is -1 for gold and 1 for silver, so with a width of 342 the cups stand
            // about 79 to either side of the middle.
            var x = (i * 2 - 1) * size.X * 0.23f;
            shelf.Add(_cups[i] = new Node(cup, Place.Bottom(153, 181, x, 58)) { new Picture(Resources.Sprite("UI/cup/" + cup)) });
            shelf.Add(new Node(name, Place.Bottom(150, 36, x, 14))
            {
                new Node("Label", Place.Left(96, 30)) { new Label(Look.Text(17, 600, Look.OnFelt) with { AlignX = AlignX.Right }), new DetectTextLang(label) },
                new Node("Amount", Place.Left(46, 34, 104)) { Text(name, Look.Text(23, 800, Look.Amount) with { AlignX = AlignX.Left }) },
            });
        }
        return shelf;
    }

    static readonly Surface Wood = new() { Body = Gradient.Down((0, "#f2c14e"), (0.06f, "#c8861d"), (0.07f, "#5a2f22"), (0.5f, "#3a1a14"), (1, "#1f0c0a")), Radius = 0 };

    /// <summary>
    /// Each name must have been registered through Text before, or the lookup throws. Needs no
    /// popup state, so it serves the first filling and the chip updates alike.
    /// </summary>
    public void UpdateUserInfo()
    {
        var me = Game.Me;
        foreach (var (name, amount) in new (string, long)[]
        {
            ("Rank", me.Rank), ("GameWin", me.GameWin), ("PlayCount", me.PlayCount), ("HighChip", me.HighChip), ("HighWinChip", me.HighWinChip),
            ("ตอง", me.ScoreTong), ("เรียงสี", me.ScoreStraightFlush), ("เซียน", me.ScoreXian), ("เรียง", me.ScoreStraight), ("สี", me.ScoreFlush),
            ("TrophyGold", me.TrophyGold), ("TrophySilver", me.TrophySilver),
        })
            _texts[name].Text = $"{amount:n0}";
        // Up to 9,999,999 the number is written out; from 10,000,000 on Helper.ChipText writes it.
        _texts["Honor"].Text = me.Honor > 9_999_999 ? Helper.ChipText(me.Honor) : $"{me.Honor:n0}";
        // A cup not yet won stays on the shelf, but faint. Index 0 is gold and 1 silver, as Cups
        // placed them.
        _cups[0].Opacity = me.TrophyGold > 0 ? 1 : 0.35f;
        _cups[1].Opacity = me.TrophySilver > 0 ? 1 : 0.35f;
    }
}
