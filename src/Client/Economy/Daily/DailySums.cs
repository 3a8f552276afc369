/*
 * Fills the two side panels of the daily game. DailySums lists the day's chips line by line above
 * a total: Show builds the lines once, then ShowVip rewrites the VIP line and the total whenever
 * the level changes, so Show has to come first. DailySteps marks which part of the show is on, and
 * Next moves it from the cards to the offers.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The day's chips, and what comes on top: a touch on a line explains it, one on an app's picture leads to the app.</summary>
sealed class DailySums(Action<string, string> help, Action<Const.CrossedGameName> store) : Component
{
    /// <summary>
    /// Lines are 38 high and begin 45 apart, which leaves a gap of 7; place 2 begins at 43 + 2 * 45
    /// = 133.
    /// </summary>
    const float First = 43, Step = 45;

    static readonly Surface Line = new() { Body = new SKColor(0x3a, 0x24, 0x76, 191), Radius = 13 };
    static readonly Surface Sum = new() { Body = new SKColor(0x08, 0x03, 0x16), Rim = Look.Gold, RimWidth = 2, Radius = 16 };
    static readonly SKColor Grey = new(0x80, 0x80, 0x80);

    readonly Amount _total = new(Look.Text(31, 800, Look.Amount) with { EvenDigits = true }, static chips => $"{chips:n0}");
    Node _vip = null!;

    protected override void Attached()
    {
        Node.Add(new Node("Title", Place.TopBar(28, 9, 10)) { new Label(Look.Text(18, 700, Look.Quiet)), new DetectTextLang("ชิปของวันนี้") });
        Node.Add(new Node("Total", Place.BottomBar(58, 10, 10))
        {
            new Panel(Sum), new Node("Chip", Place.Left(38, 38, 11)) { new Picture(Resources.Sprite("UI/chips/chip5")) }, new Node("Text", Place.Inset(52, 0, 12, 0)) { _total },
        });
    }

    /// <summary>Without the VIP level's share, which <see cref="ShowVip"/> adds.</summary>
    public void Show(long chips, long appBonus, IReadOnlyList<Const.CrossedGameName> installed)
    {
        // Each call adds new lines, so a second one would lay them over the first.
        Add(0, "โบนัสวันนี้", "UI/Item/Other/egg_chip05", chips);
        // The zero only holds the place until ShowVip writes the bonus; the line is kept in _vip
        // for that.
        _vip = Add(1, "โบนัสวีไอพี", "UI/Item/Other/vip", 0,
            () => help(LangDB._T("โบนัสวีไอพี"), LangDB._T("ยิ่งระดับวีไอพีสูง ชิปโบนัสประจำวันก็ยิ่งมากขึ้น สูงสุด 50% ค่ะ")));
        AddApp(Const.CrossedGameName.PERVALOTH, "Pervaloth");
        AddApp(Const.CrossedGameName.TASKORNTH, "Taskornth");
        _total.Show(chips);

        void AddApp(Const.CrossedGameName app, string name)
        {
            var has = installed.Contains(app);
            // The number of the app in the enum picks its line, after the two fixed ones: value 0
            // lands on place 2. An app that isn't installed brings 0 and is greyed, but both its
            // buttons still work.
            var row = Add(2 + (int)app, name, $"UI/app/{name.ToLowerInvariant()}", has ? appBonus : 0,
                () => help(name, string.Format(LangDB._T("เล่นบนมือถือที่มีแอป {0} รับชิปโบนัสประจำวันเพิ่มอีก 5% ค่ะ"), name)), has);
            row.Find("Icon")!.Add(new Button(() => store(app)));
        }
    }

    /// <summary>Once more when the level has changed.</summary>
    public void ShowVip(float rate, long bonus, long total)
    {
        // Only the display is rounded, with halves going to the even number: 0.125 shows as 12%,
        // while the bonus was counted with the exact rate.
        _vip.Find("Text")!.Get<Label>()!.Text = string.Format(LangDB._T("ชิปโบนัส +{0}%"), MathF.Round(rate * 100));
        _vip.Find("Chips")!.Get<Label>()!.Text = Helper.ChipText(bonus);
        _total.Show(total);
    }

    /// <summary>
    /// The names "Icon", "Text" and "Chips" are looked up by Show and ShowVip, so they must change
    /// together. The line's own node has the untranslated name; only its label is translated.
    /// </summary>
    Node Add(int place, string name, string icon, long chips, Action? clicked = null, bool on = true)
    {
        var row = new Node(name, Place.TopBar(38, First + place * Step, 10))
        {
            new Panel(Line),
            new Node("Icon", Place.Left(32, 32, 7)) { new Picture(Resources.Sprite(icon)) { Tint = on ? SKColors.White : Grey } },
            new Node("Text", Place.Inset(46, 0, 78, 0)) { new Label(Look.Text(15, 700) with { AlignX = AlignX.Left }, LangDB._T(name)) },
            new Node("Chips", Place.Inset(160, 0, 10, 0)) { new Label(Look.Text(18, 800, Look.Amount) with { AlignX = AlignX.Right }, Helper.ChipText(chips)) },
        };
        if (clicked is not null)
            row.Add(new Button(clicked));
        row.Opacity = on ? 1 : 0.5f;
        Node.Add(row);
        return row;
    }
}

/// <summary>The two parts of the show: the current one is lit, the first one ticked when it is over.</summary>
sealed class DailySteps : Component
{
    static readonly Surface Here = new() { Body = Look.Red, Rim = Look.Gold, RimWidth = 3.6f, Radius = -0.5f, Glow = Look.GoldLight };
    static readonly Surface There = new() { Body = new SKColor(0x2a, 0x1c, 0x58), Rim = new SKColor(0x4a, 0x3a, 0x80), RimWidth = 3.6f, Radius = -0.5f };

    readonly Panel[] _rounds = [new(Here), new(There)];
    readonly Label[] _names = [new(Look.Text(18, 800) with { AlignX = AlignX.Left }), new(Look.Text(18, 800, Look.Quieter) with { AlignX = AlignX.Left })];
    readonly Label _price = new(Look.Text(16, 800, Look.Amount) with { AlignX = AlignX.Left });
    /// <summary>
    /// Hidden until Next shows it.
    /// </summary>
    readonly Node _done = new("Mark", Place.Centre(24, 24, 20, -18)) { Active = false };

    /// <summary>
    /// Stays empty until the store is ready and knows the product.
    /// </summary>
    public string Price { set => _price.Text = value; }

    protected override void Attached()
    {
        // The dots join the two rounds: 41.5 plus half their size is 44, the middle of a round 56
        // wide that begins at 16. The last one, from 101 to 106, reaches into the second round at
        // 102, so the dots are added first and lie under it.
        for (var i = 0; i < 3; i++)
            Node.Add(new Node("Dot", Place.TopLeft(5, 5, 41.5f, 81 + i * 10)) { new Panel(new Surface { Body = new SKColor(0x8a, 0x74, 0xc8), Radius = -0.5f }) });
        Add(0, "เปิดป้าย", "UI/cards/card52", 34);
        Add(1, "ซูเปอร์ชิป", "UI/Item/Other/chip_8", 40);
        _done.Add(new Panel(new Surface { Body = Look.Green, Rim = SKColors.White, RimWidth = 1.6f, Radius = -0.5f }));
        _done.Add(new Node("Tick", Place.Inset(4, 4, 4, 4)) { new Picture(Resources.Icon("check")) });
    }

    void Add(int step, string name, string picture, float size)
    {
        var round = new Node("Progress", Place.TopLeft(56, 56, 16, 18 + step * 84)) { _rounds[step], new Node("Picture", Place.Centre(size, size)) { new Picture(Resources.Sprite(picture)) } };
        if (step == 0)
            round.Add(_done);
        Node.Add(round);
        // The first name is level with the middle of its round, at 46. The second has its middle
        // at 120, ten above that of its round, to leave room for the price from 131 on.
        Node.Add(new Node("Name", Place.TopLeft(108, 28, 82, 32 + step * 74)) { _names[step], new DetectTextLang(name) });
        if (step == 1)
            Node.Add(new Node("Price", Place.TopLeft(108, 24, 82, 131)) { _price });
    }

    /// <summary>
    /// Goes one way, from the first part to the second; a further call would change nothing.
    /// </summary>
    public void Next()
    {
        (_rounds[0].Material, _rounds[1].Material) = (There, Here);
        (_names[0].Colour, _names[1].Colour) = (Look.Quieter, SKColors.White);
        _done.Active = true;
    }
}
