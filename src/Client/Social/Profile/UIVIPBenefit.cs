/*
 * Shows the player's VIP progress and a card for each level, spread over pages. Layout builds the
 * fixed parts once per Template call; Shown rebuilds the cards for the current player, fills the
 * head and opens the page that holds the player's level. Tabs, arrow buttons and swipes all end in
 * Turn, which stores the page in index, lets ShowVipBenefit switch the cards and slides them in.
 * The state they share is index, counted from 1, and _cards, which is in order of level.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>How far the player's VIP level is, and what each level brings, five to a page.</summary>
public sealed class UIVIPBenefit : Component
{
    /// <summary>
    /// Whole division: Highest has to be a multiple of Pages, or the last levels would fall on a
    /// page that has no tab.
    /// </summary>
    const int Pages = 3, PerPage = VIPBenefit.Highest / Pages;
    /// <summary>
    /// A step of 189 for a card of 180 leaves 9 between cards.
    /// </summary>
    const float CardWidth = 180, CardHeight = 346, Step = 189, Left = 73;

    static readonly Surface Way = new() { Body = new SKColor(0x05, 0x02, 0x0f), Rim = Look.Gold, RimWidth = 2, Radius = -0.5f };
    static readonly Surface Gained = new() { Body = Look.Gold, Radius = -0.5f, Gloss = 0.8f };
    static readonly Surface Box = new() { Body = new SKColor(0x0e, 0x07, 0x26, 153), Radius = 14 };
    static readonly Surface Ribbon = new() { Body = Look.Red, Rim = Look.Gold, RimWidth = 2, Radius = 6, Shadow = 3 };
    static readonly Surface Line = new() { Body = new SKColor(0xff, 0xd7, 0x5e, 77), Radius = 0 };

    readonly Picture _VIPCurImg = new(), _VIPNextLevelImg = new();
    readonly Node _TopText = new("Next", Place.TopLeft(104, 128, 684, 46)), _require = new("Require", Place.TopLeft(300, 36, 362, 63));
    readonly LevelBar _EXPProgrss = new(Way, Gained, 4, 0.08f);
    readonly Label _EXPText = new(Look.Outlined(22, 4)), _RequireEXPText = new(Look.Text(19, 600, Look.Quiet) with { AlignX = AlignX.Right }) { Rich = true };
    readonly Label _WinText = Count(), _AdsText = Count();
    /// <summary>
    /// As wide as five steps, 945, so another number of cards per page needs another width. The 30
    /// of extra height hold the ribbon: cards start at 18 in here, and the ribbon reaches 17 above
    /// its card.
    /// </summary>
    readonly Node _VipBenefitContent = new("Levels", Place.TopLeft(5 * Step, CardHeight + 30, Left, 224));
    readonly List<Node> _cards = [];
    readonly Tab[] _Toggle = new Tab[Pages];
    /// <summary>
    /// The page in view, from 1 to Pages; _Toggle counts from 0, hence the index - 1 where it is
    /// used.
    /// </summary>
    int index = 1;

    static Label Count() => new(Look.Text(18, 800, Look.Amount) with { AlignX = AlignX.Right });

    public static Node Template()
    {
        var benefits = new UIVIPBenefit();
        return new("CanvasVIPBenefit") { benefits, benefits.Layout() };
    }

    // ---- what it looks like

    Node Layout()
    {
        _TopText.Add(new Node("Text", Place.Top(104, 24, 0, 10)) { new Label(Look.Text(16, 700, Look.OnFelt)), new DetectTextLang("ระดับถัดไป") });
        _TopText.Add(new Node("Emblem", Place.Top(98, 98, 0, 26)) { _VIPNextLevelImg });
        _TopText.Add(new Node("Arrow", Place.TopLeft(26, 26, -12, 50)) { new Picture(Resources.Icon("next")) { Tint = Look.GoldLight } });
        _require.Add(_RequireEXPText);
        var window = new Node("Window", Place.Centre(1080, 616, 0, -40))
        {
            new WindowFrame("สิทธิพิเศษ VIP", closes: true, titleWidth: 280),
            new Node("Chips", RimBalance.On(46)) { new RimBalance(gold: false) },
            new Node("Gold", RimBalance.On(-60)) { new RimBalance(gold: true) },
            new Node("Head", Place.TopLeft(1020, 128, 30, 46)) { new Panel(Look.Row) },
            new Node("Level", Place.TopLeft(122, 122, 45, 49)) { _VIPCurImg },
            new Node("Title", Place.TopLeft(260, 36, 192, 63)) { new Label(Look.Text(19, 700, Look.Quiet) with { AlignX = AlignX.Left }), new DetectTextLang("แต้ม VIP ของคุณ") },
            _require,
            new Node("Points", Place.TopLeft(470, 42, 192, 100)) { _EXPProgrss, new Node("Text", Place.Inset(14, 0, 14, 0)) { _EXPText } },
            _TopText,
            new Node("Line", Place.TopLeft(1.6f, 100, 798, 60)) { new Panel(Line) },
            Today("Win", "เกมที่ชนะ", "star", _WinText, 0),
            Today("Ads", "วิดีโอวันนี้", "video", _AdsText, 1),
            new Node("Swipe", Place.TopLeft(5 * Step, CardHeight, Left, 242)) { new SwipeVipBenefit(this) },
            _VipBenefitContent,
            new Node("Help", Place.TopLeft(44, 44, 1004, 185)) { new IconButton(Resources.Icon("help"), OpenFAQ, margin: 8) },
            new Node("Previous", Place.TopLeft(46, 46, 23, 392)) { new IconButton(Resources.Icon("previous"), OnSwipeLeft, margin: 9) },
            new Node("Following", Place.TopLeft(46, 46, 1011, 392)) { new IconButton(Resources.Icon("next"), OnSwipeRight, margin: 9) },
        };
        var group = new ToggleGroup();
        for (var page = 1; page <= Pages; page++)
        {
            // The callback needs its own copy. A for loop has one variable for all rounds, so
            // captured directly it would read Pages + 1 in each tab once the loop is over.
            var number = page;
            _Toggle[page - 1] = new($"VIP {(page - 1) * PerPage + 1}-{page * PerPage}", group, on =>
            {
                if (on)
                    OnToggle(number);
            }, size: 20);
            window.Add(new Node($"{page}", Place.TopLeft(188, 42, 250 + (page - 1) * 196, 186)) { _Toggle[page - 1] });
        }
        return window;
    }

    /// <summary>
    /// The place is the row: 0 starts at 58 and 1 at 112, which leaves 6 between the boxes.
    /// </summary>
    static Node Today(string name, string label, string icon, Label amount, int place) => new(name, Place.TopLeft(222, 48, 812, 58 + place * 54))
    {
        new Panel(Box), new Node("Icon", Place.Left(34, 34, 7)) { new Picture(Resources.Icon("colour/" + icon)) },
        new Node("Name", Place.Left(90, 30, 48)) { new Label(Look.Text(16, 600, Look.Quieter) with { AlignX = AlignX.Left }), new DetectTextLang(label) },
        new Node("Amount", Place.Right(90, 30, 12)) { amount },
    };

    /// <summary>What one level brings: the ornament at the table, the bonus of each day, and the emotes that it unlocks.</summary>
    static Node Card(int level, bool own)
    {
        // The slot repeats with each page: with five per page, level 8 gets (8 - 1) % 5 = 2 and x
        // = 378, the same as level 3. Cards of different pages therefore lie on one another, and
        // ShowVipBenefit must keep just one page active. The level also indexes the bonus table
        // directly, so that needs an entry for each level up to Highest; a share of 0.25 reads
        // +25%.
        var card = new Node($"{level}", Place.TopLeft(CardWidth, CardHeight, (level - 1) % PerPage * Step, 18))
        {
            new Panel(own ? new WareGround(Look.Amethyst, 0.34f, glows: true) : Look.Row),
            new Node("Light", Place.Top(CardWidth, 230)) { new Panel(new SoftLight(new(0xff, 0xe9, 0xc0), own ? 0.3f : 0.2f)) },
            new Node("Name", Place.Top(10, 44, 0, 15)) { new Pair(Look.Outlined(25, 4), 44, Resources.Sprite($"UI/vip/level{level:00}"), 8) { Text = { Text = $"VIP {level}" } } },
            new Node("Ornament", Place.Top(160, 160, 0, 43)) { new Picture(Resources.Sprite($"UI/seat/vip{level:00}")) },
            new Node("Face", Place.Top(90, 90, 0, 78)) { new Face(4) },
            new Node("Frame", Place.Top(170, 22, 0, 184)) { new Label(Look.Text(14, 600, Look.Quiet)), new DetectTextLang("กรอบรูปที่โต๊ะ") },
            new Node("Daily", Place.Top(156, 52, 0, 208))
            {
                new Panel(Box), new Node("Icon", Place.Left(34, 34, 7)) { new Picture(Resources.Icon("colour/gift")) },
                new Node("Text", Place.TopLeft(106, 24, 46, 3)) { new Label(Look.Text(14, 600, Look.Quiet) with { AlignX = AlignX.Left }), new DetectTextLang("โบนัสรายวัน") },
                new Node("Share", Place.TopLeft(106, 28, 46, 22)) { new Label(Look.Text(21, 800, new(0x8f, 0xf0, 0x9a)) with { AlignX = AlignX.Left }, $"+{VIPBenefit.VIP_DAILY_BONUS[level] * 100:0}%") },
            },
        };
        var emotes = UIPlayerInfo.EmotesFrom(level);
        var box = new Node("Emotes", Place.Top(156, 68, 0, 266))
        {
            new Panel(Box), new Node("Text", Place.Top(140, 24, 0, 4)) { new Label(Look.Text(14, 600, Look.Quiet)), new DetectTextLang(emotes.Count > 0 ? "ของเล่นใหม่" : "ของเล่นครบทุกแบบ") },
        };
        // Centres the row whatever its length: two emotes stand at -23 and 23, three at -46, 0 and
        // 46. The 2f keeps the half that whole division would drop.
        for (var i = 0; i < emotes.Count; i++)
            box.Add(new Node($"Emote{emotes[i]}", Place.Centre(40, 40, (i - (emotes.Count - 1) / 2f) * 46, -11)) { new Picture(Resources.Sprite($"UI/emote/fly{emotes[i]:00}")) });
        card.Add(box);
        if (own)
            card.Add(new Node("Own", Place.Top(124, 28, 0, -17)) { new Panel(Ribbon), new Label(Look.Text(15, 800)), new DetectTextLang("ระดับของคุณ") });
        return card;
    }

    // ---- what it does

    protected override void Shown()
    {
        var me = Game.Me;
        // The cards depend on the player's level and picture, so they are made anew at each
        // showing. The list is cleared along with the nodes: old entries in it would shift the
        // page that ShowVipBenefit works out from the position.
        _VipBenefitContent.RemoveChildrenNow();
        _cards.Clear();
        for (var level = 1; level <= VIPBenefit.Highest; level++)
        {
            _cards.Add(Card(level, level == me.VIPLevel));
            _VipBenefitContent.Add(_cards[^1]);
            // Card has to keep a node named Face with a Face in it, or this throws.
            _cards[^1].Find("Face")!.Get<Face>()!.Show(me.Image ?? Game.DefaultImage);
        }
        ShowProgress(me);
        _AdsText.Text = $"{Qel.VideoAds.DisplayCurrent} / {Qel.VideoAds.DisplayMax}";
        // Rounds up to the page of the level: with five per page, 5 gives 1, 6 gives 2 and 15
        // gives 3. Level 0 would give 0 and is raised to the first page.
        index = Math.Clamp((me.VIPLevel + PerPage - 1) / PerPage, 1, Pages);
        ShowVipBenefit();
    }

    /// <summary>How many points the next level takes may not be known yet: then the bar is empty.</summary>
    void ShowProgress(User.UserEntry me)
    {
        // A next level of 0 points means not yet known, except at the highest level, where none is
        // to come.
        var known = me.VIPExpNextLevel > 0 || me.VIPLevel >= VIPBenefit.Highest;
        var complete = known && me.VIPExp >= me.VIPExpNextLevel && me.VIPLevel > 0;
        // Level 3 with 450 of 600 points gives 0.75. Level 0 with 0 of 0 is not known and gives 0,
        // while the highest level with 0 to go counts as complete and gives 1. The test for more
        // than 0 also keeps the division from a zero.
        var part = complete ? 1 : me.VIPExpNextLevel > 0 ? Math.Clamp((float)me.VIPExp / me.VIPExpNextLevel, 0, 1) : 0;
        _VIPCurImg.Sprite = Resources.Sprite($"UI/vip/level{VIPBenefit.Row(me.VIPLevel):00}");
        // Hidden at the highest level, so the emblem below is never looked up for a level beyond
        // it.
        _TopText.Active = !complete && me.VIPLevel < VIPBenefit.Highest;
        if (_TopText.Active)
            _VIPNextLevelImg.Sprite = Resources.Sprite($"UI/vip/level{VIPBenefit.Row(me.VIPLevel + 1):00}");
        _EXPText.Text = complete ? LangDB._T("คุณอยู่ในระดับวีไอพีสูงสุดแล้ว") : $"{me.VIPExp} / {me.VIPExpNextLevel}";
        _require.Active = !complete;
        // The tags need the label's Rich setting. A surplus of points is shown as 0, not as a
        // negative number.
        _RequireEXPText.Text = string.Format(LangDB._T("สะสมอีก {0} แต้ม"), $"<color=#ffd75e><b>{Math.Max(0, me.VIPExpNextLevel - me.VIPExp)}</b></color>");
        _WinText.Text = $"{me.VIPWinExp} / {me.VIPWinExpMax}";
        // The bar runs up from empty to its part in 0.6 seconds at each showing.
        Tween.Value(this, 0, part, 0.6f, filled => _EXPProgrss.Part = filled);
    }

    void ShowVipBenefit()
    {
        // Set silently because OnToggle leads back here through Turn.
        _Toggle[index - 1].SetSilently(true);
        // The position in the list is the level less 1: i = 7 is level 8, and 7 / 5 = 1 puts it on
        // page 2.
        for (var i = 0; i < _cards.Count; i++)
            _cards[i].Active = i / PerPage == index - 1;
    }

    /// <summary>
    /// The sign of from is the side the cards come in from: 1 starts them at 73 + 60 = 133, -1 at
    /// 13, and both end at 73. The page is stored first because ShowVipBenefit reads it.
    /// </summary>
    void Turn(int page, int from)
    {
        index = page;
        ShowVipBenefit();
        _VipBenefitContent.Opacity = 0;
        // A slide still under way from a quick second turn has to end before X is set, or it would
        // go on moving the cards.
        _VipBenefitContent.StopMotion();
        _VipBenefitContent.X = Left + from * 60;
        _VipBenefitContent.FadeTo(1, 0.25f);
        _VipBenefitContent.MoveTo(Left, _VipBenefitContent.Y, 0.25f);
    }

    /// <summary>
    /// The comparison sees the old index, since Turn stores the new one only after its arguments
    /// are worked out.
    /// </summary>
    void OnToggle(int page) => Turn(page, page > index ? 1 : -1);
    /// <summary>
    /// Wraps from the first page to the last. The side stays -1 even then, so the motion follows
    /// the direction asked for, not the page numbers; OnSwipeRight mirrors this from the last page
    /// to the first.
    /// </summary>
    public void OnSwipeLeft() => Turn(index >= 2 ? index - 1 : Pages, -1);
    public void OnSwipeRight() => Turn(index < Pages ? index + 1 : 1, 1);

    public void OpenFAQ()
    {
        SoundManager.Click();
        DialogBuilder.NewDialogNotice(LangDB._T("แต้ม VIP"), LangDB._T("ซื้อสินค้าในร้านค้า 1 บาท ได้ 50 แต้ม\nระดับยิ่งสูง โบนัสรายวันยิ่งมาก\nและมีของเล่นใหม่ให้ใช้ที่โต๊ะ"), LangDB._T("ตกลง"), null, 40);
    }

    /// <summary>The pages follow a finger that moved far enough.</summary>
    sealed class SwipeVipBenefit(UIVIPBenefit benefits) : Touchable
    {
        const int Sensitive = 10;

        protected override void Release(Pointer pointer, bool inside)
        {
            // The distance between press and release decides, wherever the release happens, as
            // inside is not asked. A finger moved right by more than 10 pulls in the page before,
            // hence OnSwipeLeft; from -10 to 10 nothing turns.
            var way = pointer.Position.X - pointer.Start.X;
            if (way > Sensitive)
                benefits.OnSwipeLeft();
            else if (way < -Sensitive)
                benefits.OnSwipeRight();
        }
    }
}
