/*
 * Shows one arena as a row of the bet sheet and takes the player's choice of a side. Odds, names
 * and own stakes are read afresh from ChickenGameData, while status, round and results come in as
 * arguments. UpdateButtonState decides whether the three SheetSide buttons take bets; a click goes
 * up to UIChickenSheetRecord, which holds the one choice for all rows and answers by calling
 * Select on each. SheetSide keeps four flags and derives its look from them in one method. While
 * shown, the row also listens to its arena's tab for the seconds left.
 */
using SkiaSharp;
using Velmora.Engine;
using static Velmora.Client.ChickenGameData;

namespace Velmora.Client;

/// <summary>One arena in the bet sheet: its pair, how the fight stands, and its three sides.</summary>
public sealed class SheetObj : Component
{
    public static readonly SKColor Blue = new(0x41, 0xe5, 0xfd), Red = new(0xff, 0x3b, 0x44), Green = new(0x41, 0xfd, 0x76);

    /// <summary>
    /// From left to right. Attached pairs this array with _sides by index, so the buttons stand at
    /// 470, 666 and 862.
    /// </summary>
    static readonly Side[] Sides = [Side.Blue, Side.Draw, Side.Red];
    static readonly Surface Plain = new() { Body = new SKColor(0x12, 0x0a, 0x2c, 128), Rim = new SKColor(0x8f, 0x6a, 0xd8, 128), RimWidth = 1.6f, Radius = 20 };
    static readonly Surface Chosen = new() { Body = new SKColor(0x12, 0x0a, 0x2c, 184), Rim = new SKColor(0xff, 0xd7, 0x5e, 230), RimWidth = 1.6f, Radius = 20 };

    readonly UIChickenSheetRecord _sheet;
    readonly int _Index;
    readonly Panel _body = new(Plain), _letter = new(SelectArenaButtonController.RoomStatus[3]);
    readonly Label _Time = new(Look.Text(20, 800, Look.Amount)), _ArenaStatus = new(Look.Text(16, 700) with { AlignX = AlignX.Left });
    readonly DetectTextLang _BlueChickenName = new("รอ"), _RedChickenName = new("รอ"), _Round = new("รอ"), _status = new("รอคู่ใหม่");
    readonly Picture _sign = new(Resources.Icon("clock")) { Tint = Look.Quieter };
    readonly Node _lock = new("Lock", Place.TopLeft(22, 22, 52, 44)) { Active = false };
    readonly TugGauge _HP_Fill = new(28);
    readonly FighterFace _blueFace = new(ChickenComponentList.Bust, blue: true, 29), _redFace = new(ChickenComponentList.Bust, blue: false, 29);
    readonly SheetSide[] _sides;

    public SheetObj(UIChickenSheetRecord sheet, int arena)
    {
        (_sheet, _Index) = (sheet, arena);
        // Each button's action captures its own side, so one handler serves all three.
        _sides = [.. Sides.Select(side => new SheetSide(side, () => SelectPoolBet(side)))];
    }

    public ButtonStatus buttonStatus { get; private set; } = ButtonStatus.Close;

    /// <summary>
    /// Looked up at each use instead of being kept, so the row follows when the entry in ArenaData
    /// is replaced.
    /// </summary>
    ChickenArenaData Data => GetInstance().ArenaData[_Index];

    protected override void Attached()
    {
        Node.Add(_body);
        Node.Add(new Node("Letter", Place.TopLeft(50, 46, 19, 15)) { new Panel(new Surface { Body = Look.Gold, Radius = 14, Shadow = 5 }), new Node("Field", Place.Inset(3, 3, 3, 3)) { _letter, new Label(Look.Outlined(28, 3.4f), SelectArenaButtonController.LetterOf(_Index)) } });
        _lock.Add(new Panel(new Surface { Body = new SKColor(0x1a, 0x0b, 0x38), Rim = new SKColor(0xa9, 0x8b, 0xe8), RimWidth = 1.2f, Radius = -0.5f }));
        _lock.Add(new Node("Sign", Place.Inset(4, 4, 4, 4)) { new Picture(Resources.Icon("lock")) });
        Node.Add(_lock);
        Node.Add(new Node("Time", Place.TopLeft(80, 30, 4, 66)) { _Time });
        Node.Add(new Node("BlueName", Place.TopLeft(126, 26, 142, 8)) { new Label(Look.Outlined(16, 3, Blue) with { AlignX = AlignX.Left }) { MinSize = 11 }, _BlueChickenName });
        Node.Add(new Node("RedName", Place.TopLeft(126, 26, 274, 8)) { new Label(Look.Outlined(16, 3, Red) with { AlignX = AlignX.Right }) { MinSize = 11 }, _RedChickenName });
        Node.Add(new Node("Gauge", Place.TopLeft(276, 17, 133, 42)) { _HP_Fill });
        Node.Add(new Node("Blue", Place.TopLeft(58, 58, 84, 21)) { _blueFace });
        Node.Add(new Node("Red", Place.TopLeft(58, 58, 400, 21)) { _redFace });
        Node.Add(new Node("Round", Place.TopLeft(90, 26, 163, 69)) { new Label(Look.Text(16, 800, Look.Amount) with { AlignX = AlignX.Right }), _Round });
        Node.Add(new Node("Sign", Place.TopLeft(19, 19, 262, 73)) { _sign });
        Node.Add(new Node("Status", Place.TopLeft(170, 26, 289, 69)) { _ArenaStatus, _status });
        for (var i = 0; i < _sides.Length; i++)
            Node.Add(new Node(Sides[i].ToString(), Place.TopLeft(186, 82, 470 + 196 * i, 11)) { _sides[i] });
    }

    /// <summary>
    /// Catches up on what may have changed while the row was hidden, then follows the tab's
    /// seconds. The tab has a single slot for a listener, and this assignment replaces whatever was
    /// in it.
    /// </summary>
    protected override void Shown()
    {
        UpdateRate();
        UpdateName();
        UpdateBetChip();
        UpdateTime();
        _sheet.TabOf(_Index)._OnTimeChange = UpdateTime;
    }

    /// <summary>
    /// Empties the slot, so that the countdown no longer writes to a hidden row.
    /// </summary>
    protected override void Hidden() => _sheet.TabOf(_Index)._OnTimeChange = null;

    // ---- what the server and the arena tell

    public void UpdateRate()
    {
        // Rates from 0 to 0.0001 count as not known yet and show a dash, as does a value that is
        // not a number; larger and negative rates are shown. A rate of 1.95 goes to
        // ArenaText.Odds, a rate of 0 does not.
        foreach (var side in _sides)
            side.ShowOdds(Data.Rate(side.Side) is var rate && rate is > 0.0001f or < 0 ? ArenaText.Odds(side.Side, rate) : "-");
    }

    public void UpdateName()
    {
        Name(_BlueChickenName, Data.BlueChickenDescription);
        Name(_RedChickenName, Data.RedChickenDescription);
        ChickenComponentList.GetInstance().Portray(_blueFace, Data.BlueChickenComponent);
        ChickenComponentList.GetInstance().Portray(_redFace, Data.RedChickenComponent);

        void Name(DetectTextLang label, ChickenDescription? who)
        {
            // Both names wait until both descriptions are there: with only the blue one known,
            // both labels still say that they are waiting. The portraits above do not wait for
            // this.
            if (who is null || Data.BlueChickenDescription is null || Data.RedChickenDescription is null)
                label.Setarg("รอ");
            else
                label.Setarg("{0}{1} {2}", who.Prefix, who.FirstName, who.LastName);
        }
    }

    public void UpdateBetChip()
    {
        foreach (var side in _sides)
            side.ShowBet(Data.OwnBet(side.Side));
    }

    public void UpdateArenaStatus(string status, bool playing) => Say(Look.White, playing, status);

    /// <summary>
    /// The one way to the status line, for phases as well as results, so text, colour and sign
    /// change together. It refreshes the own stakes too, which keeps them in step with each change
    /// of status.
    /// </summary>
    void Say(SKColor colour, bool playing, string key, params string[] args)
    {
        _status.Setarg(key, args);
        _ArenaStatus.Colour = colour;
        _sign.Sprite = Resources.Icon(playing ? "clash" : "clock");
        UpdateBetChip();
    }

    /// <summary>
    /// The colon stands before either form: 12 seconds left give ":12", and 0 gives the colon with
    /// the word for waiting. As the tab cuts off fractions, that word already appears during the
    /// last second.
    /// </summary>
    void UpdateTime() => _Time.Text = ":" + (_sheet.TabOf(_Index).GetTime() is > 0 and var left ? left.ToString() : LangDB._T("รอ"));

    /// <summary>
    /// A round of 0 or less means that none is known. Round 2 shows as the word for round, a colon
    /// and 2.
    /// </summary>
    public void SetRoomRound(int round)
    {
        if (round <= 0)
            _Round.Setarg("รอ");
        else
            _Round.Setarg("{0}:{1}", "ยก", round.ToString());
    }

    /// <summary>
    /// Takes the share from the stored health of both birds; the overload below takes a share that
    /// the caller has already worked out.
    /// </summary>
    public void UpdateHP() => UpdateHP(ShareOf(Data.BlueHP, Data.RedHP));
    public void UpdateHP(float fill) => _HP_Fill.Show(fill);

    public void WinResult(Side result)
    {
        var (colour, text) = result switch { Side.Blue => (Blue, "ฝ่ายน้ำเงินชนะ"), Side.Red => (Red, "ฝ่ายแดงชนะ"), Side.Draw => (Green, "เสมอกัน"), _ => (Look.White, "") };
        Say(colour, true, text);
    }

    /// <summary>
    /// The sign and colour follow the chips, not the winner: 500 shows in green with a plus, a loss
    /// in red without an added sign, and exactly 0 gets its own sentence in white.
    /// </summary>
    public void ChipResult(long chip)
    {
        if (chip == 0)
            Say(Look.White, true, "ไม่ได้ไม่เสีย");
        else
            Say(chip > 0 ? Green : Red, true, "{0}", (chip > 0 ? "+" : "") + Helper.ChipText(chip));
    }

    // ---- choosing

    public void UpdateButtonState(ButtonStatus state)
    {
        // Stored first, because SetActiveFirstHilight at the end reads the status of all rows to
        // decide which of them invite.
        buttonStatus = state;
        _letter.Material = SelectArenaButtonController.RoomStatus[(int)state];
        _lock.Active = state == ButtonStatus.Disable;
        foreach (var side in _sides)
            side.Open = state == ButtonStatus.Enable;
        // A choice on an arena that stops taking bets must not survive, or the bet controls would
        // still aim at it. For a row that is not chosen the call does nothing.
        if (state != ButtonStatus.Enable)
            _sheet.DisablePoolBet(_Index);
        _sheet.SetActiveFirstHilight();
    }

    void SelectPoolBet(Side side)
    {
        // Checked here as well, because SheetSide sets its Enabled only when one of its flags
        // changes, not when it is made.
        if (buttonStatus == ButtonStatus.Enable)
            _sheet.SelectPoolBet(_Index, side);
    }

    /// <summary>The chosen side glows, and its row has a gold line.</summary>
    public void Select(Side side)
    {
        // Side.None clears the row: the body turns plain, and since no button carries None, none
        // of them stays selected.
        _body.Material = side != Side.None ? Chosen : Plain;
        foreach (var one in _sides)
            one.Selected = one.Side == side;
    }

    /// <summary>All sides invite, until the first one is chosen.</summary>
    public bool Invites
    {
        set
        {
            foreach (var side in _sides)
                side.Invites = value;
        }
    }

    /// <summary>The winner's side glows; none ends it.</summary>
    public void Won(Side side)
    {
        // This flag is apart from Selected and Open, so the glow lasts through closing and
        // deselecting until this is called with None.
        foreach (var one in _sides)
            one.Won = one.Side == side;
    }
}

/// <summary>One side in a row of the sheet.</summary>
sealed class SheetSide : Button
{
    static readonly SKColor Pale = new(0xb9, 0xae, 0xe0), GlowColour = new(0xff, 0xd7, 0x5e, 200);

    readonly Surface _open, _glows, _won, _closed = ArenaLook.Closed(17);
    readonly Panel _panel;
    readonly Label _name, _odds, _mine = new(Look.Text(14.5f, 700, Look.Quiet));
    bool _isOpen, _selected, _invites, _hasWon;

    public SheetSide(Side side, Action clicked) : base(clicked)
    {
        Side = side;
        _open = new() { Body = ArenaLook.Colour(side), Rim = Look.Gold, RimWidth = 3, Radius = 17, Gloss = 0.72f, GlossHeight = 0.33f, Shadow = 5 };
        (_glows, _won) = (_open.With(glow: GlowColour), _open.With(glow: ArenaLook.Colour(side).Stops[0].Colour));
        _panel = new(_closed);
        var letters = Look.Outlined(21, 3.2f) with { OutlineColour = ArenaLook.Ink(side).WithAlpha(178) };
        (_name, _odds) = (new(letters with { AlignX = AlignX.Left }), new(letters with { AlignX = AlignX.Right }));
        // Hovering is part of the look, so the panel has to be chosen again when the button
        // reports a change.
        LookChanged += _ => Refresh();
    }

    public Side Side { get; }
    public bool Open { set => Set(ref _isOpen, value); }
    public bool Selected { set => Set(ref _selected, value); }
    public bool Invites { set => Set(ref _invites, value); }
    public bool Won { set => Set(ref _hasWon, value); }

    protected override void Attached()
    {
        Node.Add(_panel);
        Node.Add(new Node("Name", Place.TopLeft(90, 36, 14, 8)) { _name, new DetectTextLang(ArenaLook.Name(Side)) });
        Node.Add(new Node("Odds", Place.TopRight(80, 36, 14, 8)) { _odds });
        Node.Add(new Node("Mine", Place.BottomBar(25, 9, 10)) { new Panel(ArenaLook.Pit), new Node("Text", Place.Inset(8, 0, 8, 0)) { _mine } });
        // Set refreshes only on a change, so the first colours must be applied here; otherwise a
        // side that starts closed would not get its pale letters.
        Refresh();
    }

    public void ShowOdds(string odds) => _odds.Text = odds;

    public void ShowBet(long own)
    {
        _mine.Text = $"{LangDB._T("ของคุณ")} {Helper.ChipText(own)}";
        _mine.Colour = own > 0 ? Look.Amount : Look.Quiet;
    }

    /// <summary>
    /// All four flags pass through here. An unchanged value returns early, so the sheet can set
    /// flags on all rows freely without redrawing. Enabled follows _isOpen alone, whichever flag
    /// has changed.
    /// </summary>
    void Set(ref bool held, bool value)
    {
        if (held == value)
            return;
        held = value;
        Enabled = _isOpen;
        Refresh();
    }

    void Refresh()
    {
        // The order decides. Winning comes before closed, because a fight's result may come when
        // its bets are closed and the winner should still glow. Choice, invitation and hovering
        // matter only on an open side.
        _panel.Material = _hasWon ? _won : !_isOpen ? _closed : _selected || _invites || Hovered ? _glows : _open;
        _name.Colour = _odds.Colour = _isOpen || _hasWon ? Look.White : Pale;
    }
}
