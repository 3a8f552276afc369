using Velmora.Engine;

namespace Velmora.Client;

// The room around the fights: hall and crowd, tabs and buttons, the own panel, and the windows that only this room has.
public sealed partial class ChickenGameController
{
    /// <summary>Own panel and bet panel stand over the sheet while that is open.</summary>
    const int OwnOrder = 5;
    const string Bundle = "game_chicken_fight";
    const float AnswerTime = 4;

    static readonly Surface Foot = new() { Body = new SkiaSharp.SKColor(0x12, 0x0a, 0x2c, 242), Radius = 0 }, Line_ = new() { Body = new SkiaSharp.SKColor(0xe0, 0xa8, 0x3c), Radius = 0 };
    static readonly Surface HeadShade = new() { Body = Gradient.Down((0, "#f00c0520"), (0.6f, "#a80c0520"), (1, "#000c0520")), Radius = 0 };

    /// <summary>From the ring's lower edge to that of the window, however high it is.</summary>
    static readonly Place FootPlace = new(default, new(1, 0.5f), new(0.5f, 1), new(0, -230), new(0, -230));

    readonly Node _crowd = new("Crowd"), _own = new Node("CanvasOwn").OnTop(OwnOrder);
    readonly GoldButton _BTNChickenRecord = new("โพย", Look.Violet, size: 17, icon: Resources.Icon("sheet")), _sit = new("นั่ง", Look.Green, size: 40, icon: Resources.Icon("seat"));
    readonly Node _HowToTutorial = Hint("ลงเดิมพันแล้ว! ชิปจะจ่ายเมื่อจบคู่นี้", 0, -110), _TutorialSheetRecord = Hint("ดูและลงเดิมพันทุกสังเวียนได้ที่โพย", 254, 200);
    readonly Node _sitNode = new("Sit", Place.Centre(238, 82, -501, -297));

    public static IEnumerable<Node> Template()
    {
        var room = new ChickenGameController();
        var (fights, arenas, tabs) = (new Node("Fights"), new Node("Arenas"), new Node("Tabs"));
        foreach (var arena in room._ArenaUI)
        {
            fights.Add(arena.Fight);
            arenas.Add(new Node("Arena" + arena._ArenaId) { arena });
        }
        foreach (var tab in room._SelectArenaButton)
            tabs.Add(new Node("Tab" + tab.ButtonId, SelectArenaButtonController.PlaceOf(tab.ButtonId)) { tab });
        for (var row = 1; row <= 3; row++)
            room._crowd.Add(new Node("Row" + row, Place.Centre(1600, 320, 0, 30)) { new Backdrop(Picture(Bundle, "crowd" + row)) });

        room._own.Add(new Node("Bet", ArenaBetPanel.Place) { room._ChickenBetCmd });
        room._own.Add(new Node("Player", UIGamePlayerFighting.Place) { room._GamePlayerChicken });
        room._own.Add(room._sitNode);
        room._own.Add(room._HowToTutorial);
        room._own.Add(new Node("Chips") { Touchable = false }.Holding(new PlayChipAnimation()));
        room._own.Add(room._above);
        room._sitNode.Add(room._sit);
        room._sit.Clicked += room.SendSit;
        room._BTNChickenRecord.Clicked += room.ChickenRecordButton;
        return
        [
            new Node("CanvasMain")
            {
                new Node("Hall") { Far(Bundle) },
                room._crowd,
                new Node("Lamps") { Lamp(-404, 255, 0.9f), Lamp(404, 255, 0.9f), Lamp(-202, 276, 0.8f), Lamp(202, 276, 0.8f) },
                new Node("Ring") { Ring(Bundle) },
                fights,
                new Node("Near") { Near(Bundle) },
                new Node("Head", Place.TopBar(160)) { new Panel(HeadShade) },
                new Node("Foot", FootPlace) { new Panel(Foot), new Node("Line", Place.TopBar(2.5f)) { new Panel(Line_) } },
                arenas,
                tabs,
                new Node("Tools")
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
            room._own,
        ];
    }

    /// <summary>It hangs from the roof and sways.</summary>
    static Node Lamp(float x, float y, float size)
    {
        var lamp = new Node("Lamp", Place.Centre(240, 212, x, y).WithPivot(0.5f, 210 / 212f)) { new Picture(Picture(Bundle, "lamp")), new Life((node, time) => node.Rotation = 2.2f * MathF.Sin(time * 1.1f + x)) };
        lamp.Scale = new(size);
        return lamp;
    }

    static Node Hint(string text, float x, float y)
    {
        var hint = new Node("Hint", Place.Centre(420, 48, x, y)) { Active = false };
        hint.Add(new Panel(Look.Toast));
        hint.Add(new Node("Text", Place.Inset(18, 0, 18, 0)) { new Label(Look.Text(18, 700, Look.Amount)), new DetectTextLang(text) });
        return hint;
    }

    // ---- the crowd

    /// <summary>A roar or a murmur, and people jump up.</summary>
    public void Cheer(int group, int clip)
    {
        ArenaSound.Cheer(group, clip);
        var high = group == 0 ? 9 : 3;
        for (var row = 0; row < _crowd.Children.Count; row++)
        {
            _crowd.Children[row].MoveBy(0, high, 0.12f).With(Eases.OutQuad).After(row * 0.05f);
            _crowd.Children[row].MoveBy(0, -high, 0.22f).With(Eases.OutBounce).After(row * 0.05f + 0.12f);
        }
    }

    // ---- sitting

    void SendSit()
    {
        _sit.Enabled = false;
        Line?.SendPlayerSitChicken();
        // The server may not answer.
        After(AnswerTime, () => _sit.Enabled = true);
    }

    void ShowSeat(bool sits)
    {
        Data.IsPlayerStand = !sits;
        (_sitNode.Active, _GamePlayerChicken.Node.Active) = (!sits, sits);
        _sit.Enabled = true;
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
        if (Data.ArenaData[_SelectedIndex].ArenaState == (int)ChickenGameData.State.None)
            return;
        SetChickenProperties(_SelectedIndex);
        _windows.Open("CanvasChickenCompare");
    }

    /// <summary>Fills the comparison, open or not.</summary>
    public void SetChickenProperties(int arena)
    {
        if (_windows.Get<ChickenPropertiesObject>("CanvasChickenCompare") is not { } card)
            return;
        card.SetupNormal(Data.ArenaData[arena]);
        card.SetupAddOn(Data.ArenaData[arena]);
    }

    public void ChickenRecordButton()
    {
        DisableTutorialSheetRecord();
        _ChickenBetCmd.PlayOut();
        _windows.Open("CanvasChickenRecord");
    }

    public bool SheetIsOpen => _windows.IsOpen("CanvasChickenRecord");

    /// <summary>The own balance and the bet panel stay in front of the sheet.</summary>
    public void SheetOpened(Node sheet) => _own.Order = sheet.Order + 1;

    public void SheetClosed()
    {
        if (_own.Gone)
            return;
        _own.Order = OwnOrder;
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
        if (++playCount <= 5 || Storage.GetInstance().ChickenSheetTutorial)
            return;
        _TutorialSheetRecord.Active = !SheetIsOpen;
        After(10, DisableTutorialSheetRecord);
    }

    /// <summary>Who has opened the sheet once needs no hint.</summary>
    void DisableTutorialSheetRecord()
    {
        _TutorialSheetRecord.Active = false;
        if (!Storage.GetInstance().ChickenSheetTutorial)
            Storage.GetInstance().ChickenSheetTutorial = true;
    }
}
