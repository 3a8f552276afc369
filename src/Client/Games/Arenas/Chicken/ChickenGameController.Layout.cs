/*
 * Builds the node tree of the chicken room and handles its seat, windows and beginners' hints.
 * Template creates the controller, hangs its arenas, tabs and buttons into the scene and returns
 * the top nodes. The window handlers and the bet panel depend on each other: SheetIsOpen tells the
 * panel whether it bets for the sheet or for the ring, so the panel is put out whenever the sheet
 * is opened or closed. Hints are driven by the bets, and a stored flag ends the one for the sheet.
 */
using Velmora.Engine;

namespace Velmora.Client;

// What only this room has: lamps, tabs and buttons, hints, and its windows.
public sealed partial class ChickenGameController
{
    const string Bundle = "game_chicken_fight";

    /// <summary>Left of the bet bar: arenas that slide go under the own player, not through him.</summary>
    readonly Node _ownGround = new("OwnGround", new(default, new(0.5f, 0), default, default, new(-370, FootHeight - 2.5f))) { Active = false };

    readonly GoldButton _BTNChickenRecord = new("โพย", Look.Violet, size: 17, icon: Resources.Icon("sheet"));
    readonly Node _HowToTutorial = Hint("ลงเดิมพันแล้ว! ชิปจะจ่ายเมื่อจบคู่นี้", Place.Centre(420, 48, 0, -110).AtFoot()), _TutorialSheetRecord = Hint("ดูและลงเดิมพันทุกสังเวียนได้ที่โพย", Place.Centre(420, 48, 254, 200).AtTop());

    public static IEnumerable<Node> Template()
    {
        var room = new ChickenGameController();
        var (fights, arenas, tabs) = (new Node("Fights"), new Node("Arenas"), new Node("Tabs", ArenaLook.Top));
        // Each arena hangs in two places, its ring under Fights and its controls under Arenas, so
        // that other layers fit between them. The arena gives both the same X when it slides.
        foreach (var arena in room._ArenaUI)
        {
            fights.Add(arena.Fight);
            arenas.Add(new Node("Arena" + arena._ArenaId) { arena });
        }
        foreach (var tab in room._SelectArenaButton)
            tabs.Add(new Node("Tab" + tab.ButtonId, SelectArenaButtonController.PlaceOf(tab.ButtonId)) { tab });
        room._ownGround.Add(new Panel(FootGround));
        room._BTNChickenRecord.Clicked += room.ChickenRecordButton;
        return
        [
            new Node("CanvasMain")
            {
                // The order here is the order of depth: Near follows the fights so that its people
                // stand before the ring, and the own ground follows the arenas so that they slide
                // under it.
                room.Hall(Bundle),
                new Node("Lamps") { new GrowsAlong(), Lamp(-404, 255, 0.9f), Lamp(404, 255, 0.9f), Lamp(-202, 276, 0.8f), Lamp(202, 276, 0.8f) },
                new Node("Ring") { Ring(Bundle) },
                fights,
                new Node("Near") { Near(Bundle) },
                Head(),
                Foot(),
                room.Results,
                arenas,
                room._ownGround,
                tabs,
                new Node("Tools", ArenaLook.Top)
                {
                    new Node("Compare", Place.Centre(128, 44, 120, 247)) { new GoldButton("เปรียบไก่", Look.Violet, room.ChickenCompareButton, 17, Resources.Icon("compare")) },
                    new Node("Sheet", Place.Centre(128, 44, 254, 247)) { room._BTNChickenRecord },
                    new Node("Players", Place.Centre(128, 44, 388, 247)) { new GoldButton("ผู้เล่น", Look.Violet, Popups.Opens("CanvasUIPlayer"), 17, Resources.Icon("friends")) },
                },
                room._ChickenBetCmd.TabNotification,
                room._TutorialSheetRecord,
                room.Corners(),
                room,
            },
            room.Own(room._HowToTutorial),
            room.Flights(),
        ];
    }

    /// <summary>It hangs from the roof and sways.</summary>
    static Node Lamp(float x, float y, float size)
    {
        // The pivot is 210 of 212 units up, so the lamp turns about its upper end, by 2.2 at most
        // to either side. Adding x to the phase makes lamps at different places swing out of step.
        var lamp = new Node("Lamp", Place.Centre(240, 212, x, y).WithPivot(0.5f, 210 / 212f)) { new Picture(Picture(Bundle, "lamp")), new Life((node, time) => node.Rotation = 2.2f * MathF.Sin(time * 1.1f + x)) };
        lamp.Scale = new(size);
        return lamp;
    }

    static Node Hint(string text, Place place)
    {
        var hint = new Node("Hint", place) { Active = false };
        hint.Add(new Panel(Look.Toast));
        hint.Add(new Node("Text", Place.Inset(18, 0, 18, 0)) { new Label(Look.Text(18, 700, Look.Amount)), new DetectTextLang(text) });
        return hint;
    }

    protected override void ShowSeat(bool sits)
    {
        // The stand flag is set before the panel and arenas are touched, because the panel reads
        // it to keep notices hidden from a player who stands. Sitting down stops at the return
        // below; standing up also takes away the notice and the sheet.
        base.ShowSeat(sits);
        Data.IsPlayerStand = !sits;
        _ChickenBetCmd.PlayOut();
        _BTNChickenRecord.Enabled = sits;
        foreach (var arena in _ArenaUI)
            arena.Standing = !sits;
        if (sits)
            return;
        _ChickenBetCmd.CloseTabNotification();
        _windows.Hide("CanvasChickenRecord");
    }

    // ---- the windows of this room

    public void ChickenCompareButton()
    {
        // Without a phase from the server there is no pair to compare, so the window stays shut.
        // Otherwise the card is filled first and then opened.
        if (Data.ArenaData[_SelectedIndex].ArenaState == (int)ChickenGameData.State.None)
            return;
        SetChickenProperties(_SelectedIndex);
        _windows.Open("CanvasChickenCompare");
    }

    /// <summary>Fills the comparison, open or not.</summary>
    public void SetChickenProperties(int arena)
    {
        // Does nothing if the window yields no card, so callers need not check.
        if (_windows.Get<ChickenPropertiesObject>("CanvasChickenCompare") is not { } card)
            return;
        card.SetupNormal(Data.ArenaData[arena]);
        card.SetupAddOn(Data.ArenaData[arena]);
    }

    public void ChickenRecordButton()
    {
        // Opening the sheet also ends its hint for good. The panel leaves before the window opens,
        // since from then on it takes its arena and balance from the sheet.
        DisableTutorialSheetRecord();
        _ChickenBetCmd.PlayOut();
        _windows.Open("CanvasChickenRecord");
    }

    public bool SheetIsOpen => _windows.IsOpen("CanvasChickenRecord");

    /// <summary>The own balance and the bet panel stay in front of the sheet.</summary>
    public void SheetOpened(Node sheet) => _own.Order = sheet.Order + 1;

    public void SheetClosed()
    {
        // Closing can also come when the own node is already gone; then there is no order to
        // restore.
        if (_own.Gone)
            return;
        _own.Order = Layer.Own;
        _ChickenBetCmd.PlayOut();
    }

    // ---- hints for beginners

    public void ShowTutorial()
    {
        _HowToTutorial.Active = true;
        After(5, () => _HowToTutorial.Active = false);
    }

    /// <summary>After some bets the sheet is pointed at, once.</summary>
    public void CountBet()
    {
        // The count goes up with every bet, even when the hint is no longer needed. Bets one to
        // five end here; the sixth is the first that can bring the hint.
        if (++playCount <= 5 || Storage.GetInstance().ChickenSheetTutorial)
            return;
        // With the sheet already open the hint stays hidden, but the ten seconds run all the same
        // and then mark it as done.
        _TutorialSheetRecord.Active = !SheetIsOpen;
        After(10, DisableTutorialSheetRecord);
    }

    /// <summary>Who has opened the sheet once needs no hint.</summary>
    void DisableTutorialSheetRecord()
    {
        _TutorialSheetRecord.Active = false;
        // Written only while unset, so later openings of the sheet leave the storage alone.
        if (!Storage.GetInstance().ChickenSheetTutorial)
            Storage.GetInstance().ChickenSheetTutorial = true;
    }
}
