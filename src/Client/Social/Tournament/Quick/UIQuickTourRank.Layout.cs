/*
 * Builds the node tree of the live ranking's sheet and holds the measures that the moving rows
 * share with it. Template makes the ranking first, has MakeBody, MakeEnd, MakePrizes and MakeHelp
 * fill the nodes kept in its fields, and returns them under one canvas; after that the ranking
 * only switches, fills and moves what lies there. A running period and the pause have a face each,
 * _Body and _EndTournament, laid over the same area so that one can stand in for the other.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

// What the sheet looks like: the pool and the time, the first eight and the player, the prizes.
public sealed partial class UIQuickTourRank
{
    /// <summary>With and without the prizes, and how the sheet hangs over the screen's lower edge.</summary>
    const float Wide = 1120, Narrow = 808, SheetHeight = 700, Rest = -66;

    /// <summary>
    /// Measured from the sheet's upper edge. A pitch of 59 with rows of 53 leaves gaps of 6; the
    /// eighth row starts at 48 + 7 * 59 = 461 and ends at 514.
    /// </summary>
    const float Top = 48, RowPitch = 59, RowHeight = 53;

    static readonly Surface PrizeHead = new() { Body = new SKColor(0x4a, 0x2a, 0x9a), Radius = 16 };
    static readonly TextStyle Pool = Look.Title with { Size = 36, Outline = 4, OutlineColour = new(0x3a, 0x1a, 0x05), EvenDigits = true };

    /// <summary>
    /// Starts wide because the prizes start visible; ShowHideRewardList changes both together.
    /// </summary>
    readonly Node _Background = new("Background", Place.Bottom(Wide, SheetHeight, 0, Rest));
    readonly Node _Body = new("Body"), _EndTournament = new("EndTournament") { Active = false }, _Help = new("Help") { Active = false };
    readonly Node _RewardList = new("RewardList", Place.TopLeft(300, 562, 792, Top));
    /// <summary>
    /// The index is the place less one, and stays so: players change rows, while a row leaves its
    /// place only for the time of a glide.
    /// </summary>
    readonly QuickTourRankObject[] _RankObject = [.. Enumerable.Range(0, 8).Select(static _ => new QuickTourRankObject())];
    readonly QuickTourRankObject _MyRankObject = new(own: true);
    readonly LiveList<(int Place, long Chip)> _RewardContent = new(static prize => prize.Place, static _ => new QuickTournamentRewardObject(), 5) { Ground = new SKColor(0x19, 0x0c, 0x3c), BarGap = 6 };
    readonly Label _RewardChip = new(Pool, "0");
    readonly DetectTextLang _PlayerCountTxt = new();

    /// <summary>
    /// The row's Y for a place. It counts upwards and so is negative: -48 for the first, -107 for
    /// the second, -461 for the eighth. It has to agree with the offsets in MakeBody, or a glide
    /// would end beside the row's slot.
    /// </summary>
    static float RowPlace(int rank) => -Top - (rank - 1) * RowPitch;

    public static Node Template()
    {
        var ranking = new UIQuickTourRank();
        var sheet = ranking._Background;
        sheet.Add(new WindowFrame("การแข่งขันแบบจำกัดเวลา", titleWidth: 420, closes: true) { Still = true });
        ranking.MakeBody();
        ranking.MakeEnd();
        sheet.Add(ranking._Body);
        sheet.Add(ranking._EndTournament);
        sheet.Add(UINextTimeTournament.ClockAt(Place.TopLeft(296, 54, 28, 396)));
        sheet.Add(new Node("People", Place.TopLeft(34, 34, 45, 462)) { new Picture(Resources.Icon("friends")) { Tint = Look.Quieter } });
        sheet.Add(new Node("PlayerCount", Place.TopLeft(236, 36, 90, 461)) { new Label(Look.Text(18, 600, Look.Quiet) with { AlignX = AlignX.Left }), ranking._PlayerCountTxt });
        sheet.Add(new Node("OpenHelp", Place.TopLeft(140, 54, 30, 521)) { new SignButton("กติกา", Look.Violet, Resources.Icon("help"), ranking.OpenHelp, 21) });
        sheet.Add(new Node("Prizes", Place.TopLeft(140, 54, 182, 521)) { new SignButton("รางวัล", Look.Blue, Resources.Icon("colour/gift"), ranking.ShowHideRewardList, 21) { Rests = true } });
        sheet.Add(ranking.MakePrizes());
        return new("CanvasQuickTourRank") { ranking, sheet, ranking.MakeHelp() };
    }

    void MakeBody()
    {
        _Body.Add(new Node("Pool", Place.TopLeft(296, 336, 28, Top))
        {
            new Panel(new TreasureGround(Look.Ruby, 68, 148, 156, 170)),
            new Node("Title", Place.TopBar(40, 16, 20)) { new Label(Look.Outlined(24, 5)), new DetectTextLang("ชิปรางวัลรวม") },
            new Node("Chips", Place.Top(206, 206, 0, 53)) { new Picture(Resources.Sprite("UI/large/chip_8")) },
            new Node("Sparkles") { new Sparkles(new(-92, 70, 26), new(98, 40, 20)) },
            new Node("RewardChip", Place.BottomBar(62, 4, 14)) { _RewardChip },
        });
        for (var i = 0; i < _RankObject.Length; i++)
            _Body.Add(new Node($"Rank{i + 1}", Place.TopLeft(436, RowHeight, 340, Top + i * RowPitch)) { _RankObject[i] });
        // Starts at 48 + 8 * 59 + 6 = 526 and ends at 602, level with the rules' well in MakeEnd
        // (48 + 554).
        _Body.Add(new Node("MyRank", Place.TopLeft(436, 76, 340, Top + 8 * RowPitch + 6)) { _MyRankObject });
    }

    /// <summary>Between two periods.</summary>
    void MakeEnd()
    {
        // The same box as the pool's in MakeBody, so nothing seems to shift when ShowBody swaps
        // the two.
        _EndTournament.Add(new Node("Picture", Place.TopLeft(296, 336, 28, Top)) { new Panel(Look.Well), new Node("Ranking", Place.Centre(220, 165)) { new Picture(Resources.Sprite("UI/empty/ranking")) } });
        _EndTournament.Add(new Node("Rules", Place.TopLeft(436, 554, 340, Top)) { new Panel(Look.Well), new Node("Text", Place.Inset(20, 20, 20, 20)) { UpdateEndTourText.Make() } });
    }

    Node MakePrizes()
    {
        _RewardList.Add(new Panel(Look.Well));
        _RewardList.Add(new Node("Head", Place.TopBar(50)) { new Panel(PrizeHead), new Node("Title", Place.Centre(10, 40)) { new Pair(Look.Text(23, 800, Look.OnFelt), 36, Resources.Icon("colour/gift"), 12) { Text = { Text = LangDB._T("ชิปรางวัล") } } } });
        _RewardList.Add(new Node("List", Place.Inset(8, 58, 8, 6)) { _RewardContent });
        return _RewardList;
    }

    Node MakeHelp()
    {
        _Help.Add(new Panel(Look.Veil));
        // It comes before the window and so lies behind it: a press beside the rules closes them.
        _Help.Add(new Block { Clicked = CloseHelp });
        _Help.Add(new Node("Rules", Place.Centre(560, 400, 0, 10))
        {
            new WindowFrame("กติกา", CloseHelp, 150),
            new Node("Text", Place.Inset(30, 50, 30, 110)) { UpdateEndTourText.Make() },
            new Node("OK", Place.Bottom(220, 64, 0, 30)) { new GoldButton("ตกลง", Look.Green, CloseHelp, 27) },
        });
        return _Help;
    }
}

/// <summary>What a place wins.</summary>
public sealed class QuickTournamentRewardObject : ListRow<(int Place, long Chip)>
{
    static readonly Surface Best = new() { Body = new SKColor(0x4a, 0x2a, 0x9a, 191), Radius = 13 }, Other = new() { Body = new SKColor(0xff, 0xff, 0xff, 13), Radius = 13 };

    readonly Panel _ground = new(Other);
    readonly RankingIcon _Rank = new(20);
    readonly Label _Chip = new(Look.Text(20, 800, Look.Amount) with { AlignX = AlignX.Right, EvenDigits = true });

    protected override void Attached()
    {
        Node.Resize(new(Node.Size.X, 44));
        Node.Add(_ground);
        Node.Add(new Node("Rank", Place.Left(40, 44, 10)) { _Rank });
        Node.Add(new Node("Icon", Place.Left(27, 27, 63)) { new Picture(Resources.Sprite("UI/chips/chip5")) });
        Node.Add(new Node("Chip", Place.Inset(96, 0, 14, 0)) { _Chip });
    }

    /// <summary>
    /// The ground is set either way, so nothing remains from an earlier prize. Places 1 to 3 get
    /// the stronger one, 4 and on the faint one. A prize that is not yet known arrives as 0 and is
    /// written as 0.
    /// </summary>
    public override void Setup((int Place, long Chip) prize)
    {
        _Rank.Show(prize.Place);
        _Chip.Text = $"{prize.Chip:n0}";
        _ground.Material = prize.Place <= 3 ? Best : Other;
    }
}

/// <summary>The rules, with the times of the current period.</summary>
public sealed class UpdateEndTourText : Component
{
    readonly Label _Text;

    UpdateEndTourText(Label text) => _Text = text;

    public static Node Make()
    {
        var text = new Label(Look.Text(22, 600, Look.Quiet) with { LineHeight = 1.5f }) { Wraps = true };
        return new("EndTour") { text, new UpdateEndTourText(text) };
    }

    /// <summary>
    /// Written at each showing and not when built, since the period's times may not be known by
    /// then. A change of the data while the text is visible waits for the next showing.
    /// </summary>
    protected override void Shown()
    {
        var data = Tournament.GetData();
        // Translated first, with the placeholders still in it, and filled afterwards; a
        // translation has to keep {0} for the start and {1} for the end.
        _Text.Text = string.Format(LangDB._T("การแข่งขันแบบจำกัดเวลา\nรอบ {0:HH.mm} น. - {1:HH.mm} น.\n\nในช่วงเวลาแข่งขัน แค่เล่นให้ชนะ\nก็สามารถติดอันดับได้"),
            PeriodClock.LocalTime(data.startTime), PeriodClock.LocalTime(data.endTime));
    }
}
