/*
 * Builds the bet sheet window with one row per arena and, on its other face, the record of fights
 * with their gains and losses. It holds the single choice of arena and side for all rows: a
 * SheetObj reports a click to SelectPoolBet, which marks the rows and brings in the room's bet
 * controls, and DoBet sends the amount for that choice. A row that closes drops the choice through
 * DisablePoolBet. Bet counts and records come in through UpdateBetCount and InsertRecord, and both
 * renew the totals.
 */
using SkiaSharp;
using Velmora.Engine;
using static Velmora.Client.ChickenGameData;

namespace Velmora.Client;

/// <summary>
/// All arenas at a glance, with their sides to bet on; and turned over, the fights of this visit that the player has won or lost chips on.
/// </summary>
public sealed class UIChickenSheetRecord : Component
{
    const float RowHeight = 84;

    readonly ChickenGameController _room;
    readonly SheetObj[] _SheetObject;
    readonly GoldButton _Toogle;
    readonly Node _Sheet = new("Sheet"), _Record = new("Record", Place.Inset(24, 92, 24, 14)) { Active = false }, _empty;
    readonly Node _RecordContents = new("Contents", Place.Centre(100, 2)) { new Rows { Gap = 8, Margin = (4, 4, 4, 4) } };
    readonly DetectTextLang _MinBet = new(), _Total = new();
    /// <summary>
    /// Holds the values for the sum, and its count tells whether the note for an empty list shows.
    /// </summary>
    readonly List<(Node Row, long Value)> _RecordList = [];
    /// <summary>
    /// -1 means no choice, and _SelectedColor counts only while this is 0 or more. _BetCount counts
    /// fights, not single bets.
    /// </summary>
    int _SelectedIndex = -1, _BetCount;
    Side _SelectedColor;
    /// <summary>
    /// Turns false at the first choice of a side and is not set again, so the rows of this sheet
    /// stop inviting for good.
    /// </summary>
    bool _IsFirstOpen = true, _showsRecord;

    UIChickenSheetRecord(ChickenGameController room)
    {
        _room = room;
        // The index in ArenaData becomes the arena number of the row, its tab and its bets, so the
        // order must stay the same throughout.
        _SheetObject = [.. GetInstance().ArenaData.Select((_, arena) => new SheetObj(this, arena))];
        _Toogle = new("บันทึกเดิมพัน", Look.Violet, OnToggleChange, 17) { Rests = true };
        _empty = EmptyList.Make("history", "ยังไม่มีคู่ที่ได้หรือเสียชิปค่ะ");
    }

    public static Node Template()
    {
        // The rows need the room for their tabs and the bet controls, so without one only an empty
        // node of the same name is returned.
        if (Scene.Find<ChickenGameController>() is not { } room)
            return new("CanvasChickenRecord");
        var sheet = new UIChickenSheetRecord(room);
        return new Node("CanvasChickenRecord") { sheet, new Node("Window", Place.Centre(1112, 440, 0, 90)) { new WindowFrame("โพยไก่ชน", titleWidth: 230, closes: true), new Node("Content") { sheet.LayOut() } } };
    }

    Node LayOut()
    {
        // Rows are 104 high and 112 apart, leaving 8 between them: arenas 0, 1 and 2 start at 92,
        // 204 and 316.
        for (var i = 0; i < _SheetObject.Length; i++)
            _Sheet.Add(new Node("Arena" + i, Place.TopBar(104, 92 + i * 112, 24)) { _SheetObject[i] });
        _Record.Add(ScrollList.Make(_RecordContents, 4));
        _Record.Add(_empty);
        return new("Views")
        {
            new Node("Min", Place.TopLeft(440, 30, 32, 42)) { new Label(Look.Text(17, 700, Look.Quiet) with { AlignX = AlignX.Left }), _MinBet },
            new Node("Total", Place.TopLeft(340, 50, 540, 31)) { new Label(Look.Outlined(15, 3, Look.Quiet) with { AlignX = AlignX.Right }) { Rich = true, Wraps = true }, _Total },
            new Node("Toggle", Place.TopRight(156, 40, 54, 38)) { _Toogle },
            _Sheet,
            _Record,
        };
    }

    /// <summary>What is bet on from here, -1 for none.</summary>
    public int SelectedArena => _SelectedIndex;

    public SheetObj GetSheetObject(int index) => _SheetObject[index];
    public SelectArenaButtonController TabOf(int arena) => _room.GetSelectArenaButton(arena);

    protected override void Created()
    {
        _MinBet.Setarg("สนามไก่ชนVelmora : ห้องเดิมพันขั้นต่ำ {0}", Helper.ChipText(GetInstance().RoomCostMin));
        UpdateTotal();
    }

    protected override void Shown()
    {
        // A choice made before the window was closed is still held unless its arena has stopped
        // taking bets, and SetUI then brings the bet controls back for it.
        SetUI();
        _room.SheetOpened(Node.Root);
    }

    protected override void Hidden() => _room.SheetClosed();

    // ---- sheet or record

    public void OnToggleChange()
    {
        SoundManager.Click();
        _showsRecord = !_showsRecord;
        SetUI();
    }

    /// <summary>
    /// Brings both faces in line with the fields, and may be called at any time. The record sends
    /// the bet controls away; the sheet calls them in only when a side is chosen, and otherwise
    /// leaves them as they are.
    /// </summary>
    void SetUI()
    {
        _Toogle.Text.Text = LangDB._T(_showsRecord ? "กลับหน้าโพย" : "บันทึกเดิมพัน");
        (_Sheet.Active, _Record.Active) = (!_showsRecord, _showsRecord);
        _empty.Active = _RecordList.Count == 0;
        if (_showsRecord)
            _room.GetBetCMD().PlayOut();
        else if (_SelectedIndex >= 0)
            _room.GetBetCMD().PlayIn(_SelectedColor);
        SetActiveFirstHilight();
    }

    // ---- betting

    public void SelectPoolBet(int index, Side color)
    {
        SoundManager.Click();
        (_SelectedIndex, _SelectedColor, _IsFirstOpen) = (index, color, false);
        // Only one row can hold a choice, so all others are cleared in the same pass.
        for (var i = 0; i < _SheetObject.Length; i++)
            _SheetObject[i].Select(i == index ? color : Side.None);
        // Calls in the bet controls in the new side's colour and, as _IsFirstOpen is now false,
        // ends the invitation on all rows.
        SetUI();
    }

    /// <summary>
    /// Only sends the wish to the server; nothing is counted or shown as bet here. Without a
    /// choice, an amount above 0 or a connection, nothing happens.
    /// </summary>
    public void DoBet(long betAmount)
    {
        if (_SelectedIndex >= 0 && betAmount > 0 && GameNetwork.Line is { } line)
            line.SendPlayerBetChicken(_SelectedIndex, betAmount, _SelectedColor);
    }

    /// <summary>The chosen arena takes no more bets.</summary>
    public void DisablePoolBet(int index)
    {
        // Another arena's closing must leave the player's choice alone. Repeated calls for the
        // same arena also end here, since the first one sets the index to -1.
        if (index != _SelectedIndex)
            return;
        (_SelectedIndex, _SelectedColor) = (-1, Side.None);
        _SheetObject[index].Select(Side.None);
        // The choice is dropped even when the sheet is closed, but the controls are sent away only
        // while it is open.
        if (_room.SheetIsOpen)
            _room.GetBetCMD().PlayOut();
    }

    public void SetActiveFirstHilight()
    {
        // Must run again after a change of _IsFirstOpen or of any row's status, since the flag on
        // the rows is only a copy of that result.
        foreach (var row in _SheetObject)
            row.Invites = _IsFirstOpen && row.buttonStatus == ButtonStatus.Enable;
    }

    // ---- results

    public void ShowResultHilight(int index, Side color) => _SheetObject[index].Won(color);
    public void HideResultHilight(int index) => _SheetObject[index].Won(Side.None);

    /// <summary>Called before an own bet counts: the first one on a fight is a fight more.</summary>
    public void UpdateBetCount(int index)
    {
        // The pools must not yet hold the new bet, or the first one would look like a later one
        // and go uncounted. With 100 on blue and then 50 on red in the same fight, only the first
        // adds to the count.
        var data = GetInstance().ArenaData[index];
        if (data.PlayerBetPoolBlue != 0 || data.PlayerBetPoolDraw != 0 || data.PlayerBetPoolRed != 0)
            return;
        _BetCount++;
        UpdateTotal();
    }

    /// <summary>The newest fight stands on top.</summary>
    public void InsertRecord(RecordData rd)
    {
        var row = RecordObj.Make(rd);
        row.Place = Place.Centre(1010, RowHeight);
        _RecordContents.Add(row);
        // Added rows come last; this moves the new one before the older ones.
        row.ToBack();
        _RecordList.Add((row, rd.value));
        // The record may be on the screen right now, and SetUI would hide the note only at the
        // next turn or opening.
        _empty.Active = false;
        UpdateTotal();
    }

    void UpdateTotal()
    {
        // Not Sum: it fails at damaged values.
        var sum = _RecordList.Aggregate(0L, static (sum, r) => sum + r.Value);
        // The two figures cover different things: the first counts all fights bet on, the second
        // adds up only those already recorded. Records of 500 and -800 give -300 in red; a sum of
        // 0 is green.
        _Total.Setarg("ลงเดิมพันทั้งหมด : <color={0}>{1}</color> คู่\nผลรวมการเดิมพัน : <color={2}>{3}</color> ชิป",
            "#F1FF00FF", _BetCount.ToString(), sum < 0 ? "#ff3b44" : "#41fd76", Helper.ChipText(sum));
    }
}

/// <summary>A fight of this visit that has brought or cost chips.</summary>
static class RecordObj
{
    /// <summary>
    /// Title and bar take the winner's colour, the value that of the player's own gain or loss, so
    /// a blue win can stand beside a red amount. Nothing is kept of the record, so a later change
    /// to it would not show.
    /// </summary>
    public static Node Make(RecordData rd)
    {
        var (colour, winner) = rd.winColor switch { Side.Blue => (SheetObj.Blue, "น้ำเงินชนะ"), Side.Red => (SheetObj.Red, "แดงชนะ"), Side.Draw => (SheetObj.Green, "เสมอ"), _ => (Look.White, "") };
        return new("Record")
        {
            new Panel(Look.Row),
            new Node("Bar", Place.Left(8, 60, 6)) { new Panel(new Surface { Body = colour, Radius = -0.5f }) },
            Text("Title", 26, 8, 190, 40, Look.Text(24, 800, colour) with { AlignX = AlignX.Left }, winner),
            Text("Arena", 26, 46, 190, 28, Look.Text(16, 700, Look.Quiet) with { AlignX = AlignX.Left }, "{0} {1}", "สังเวียน :", SelectArenaButtonController.LetterOf(rd.fieldID)),
            Text("Blue", 220, 10, 230, 34, Look.Outlined(18, 3, SheetObj.Blue) with { AlignX = AlignX.Right }, "{0}", rd.blueName),
            Text("VS", 454, 10, 44, 34, Look.Text(17, 800), "VS"),
            Text("Red", 502, 10, 230, 34, Look.Outlined(18, 3, SheetObj.Red) with { AlignX = AlignX.Left }, "{0}", rd.redName),
            Text("Time", 220, 46, 512, 28, Look.Text(15, 600, Look.Quieter), "{0}", rd.date),
            Text("Value", 760, 16, 230, 52, Look.Text(28, 800, rd.value < 0 ? SheetObj.Red : SheetObj.Green) with { AlignX = AlignX.Right }, "{0}", (rd.value < 0 ? "" : "+") + Helper.ChipText(rd.value)),
        };
    }

    /// <summary>
    /// Takes the position before the size, while Place.TopLeft wants the size first. Names and
    /// dates come as arguments to "{0}" and not as the key, so they are filled in as they are.
    /// </summary>
    static Node Text(string name, float x, float y, float width, float height, TextStyle style, string key, params string[] args) =>
        new(name, Place.TopLeft(width, height, x, y)) { new Label(style), new DetectTextLang(key, args) };
}
