/*
 * Shows one arena as a tab with its countdown, and hands a touch on to the room controller as the
 * choice of that arena. StartTimer runs a routine that keeps the whole seconds left in _Time and
 * calls _OnTimeChange when they change; the arena's row in the bet sheet listens there while it is
 * shown and reads GetTime. The setters for icon, status, round and gauge only change what is
 * drawn. ShowResult closes a fight: it hangs a popup at the tab and passes winner and chips on to
 * the bet sheet.
 */
using SkiaSharp;
using Velmora.Engine;
using static Velmora.Client.ChickenGameData;

namespace Velmora.Client;

/// <summary>One arena among the tabs: its letter says whether it takes bets, its sign what happens there. A touch brings it to the screen.</summary>
public sealed class SelectArenaButtonController : Component
{
    /// <summary>
    /// Indexed by the number of a ButtonIcon, so the order here has to follow that enum.
    /// </summary>
    static readonly string[] Signs = ["clock", "clash", "tournament"];
    static readonly SKColor Brown = new(0x6b, 0x35, 0x06), Grey = new(0x56, 0x4a, 0x80), Ink = new(0x1a, 0x0b, 0x38);

    static readonly Surface On = new() { Body = Look.Gold, Rim = new SKColor(0xff, 0xfb, 0xe0, 204), RimWidth = 1.4f, Radius = 14, Glow = new SKColor(0xff, 0xd7, 0x5e, 200) };
    static readonly Surface Off = new() { Body = Look.PanelBody, Rim = new SKColor(0xa9, 0x8b, 0xe8, 191), RimWidth = 1.4f, Radius = 14, Shadow = 5 };

    /// <summary>By <see cref="ButtonStatus"/>: takes bets, closed, result, not yet open.</summary>
    public static readonly Surface[] RoomStatus =
    [
        new() { Body = Look.Green, Radius = 10.5f, Gloss = 0.75f }, new() { Body = Grey, Radius = 10.5f }, new() { Body = Look.Gold, Radius = 10.5f, Gloss = 0.75f }, new() { Body = Grey, Radius = 10.5f },
    ];

    readonly ChickenGameController _room;
    readonly Panel _body = new(Off), _ButtonBackground = new(RoomStatus[3]);
    readonly Label _RoomNumber, _RoomTimer = new(Look.Text(20, 800, Look.Amount) with { AlignX = AlignX.Left, EvenDigits = true }, LangDB._T("รอ"));
    readonly Label _RoomRound = new(Look.Text(13.5f, 700, Look.Quieter) with { AlignX = AlignX.Left });
    readonly DetectTextLang _round = new("รอ");
    readonly Picture _icon = new(Resources.Icon("clock"));
    readonly TugGauge _gauge = new(11);
    readonly Button _button;
    readonly Node _lock = new("Lock", Place.Centre(16, 16, -31, -16)) { Active = false };
    Node? _popup;
    Routine? _counts;
    /// <summary>
    /// Starts at 0, so a countdown that begins below one second raises no change.
    /// </summary>
    int _Time;

    public SelectArenaButtonController(ChickenGameController room, int arena)
    {
        (_room, ButtonId) = (room, arena);
        _RoomNumber = new(Look.Outlined(23, 3), LetterOf(arena));
        _button = new(SelectArena);
    }

    public int ButtonId { get; }

    /// <summary>The whole seconds left have changed.</summary>
    public Action? _OnTimeChange { get; set; }

    /// <summary>
    /// Counts from arena 0, so 0 gives A and 2 gives C; past 25 the result is no longer a letter.
    /// </summary>
    public static string LetterOf(int arena) => ((char)('A' + arena)).ToString();
    public int GetTime() => _Time;
    public bool Enabled { set => _button.Enabled = value; }

    /// <summary>
    /// Tabs are 128 wide and 134 apart, which leaves a gap of 6: arena 0 lies at -390, arena 1 at
    /// -256.
    /// </summary>
    public static Place PlaceOf(int arena) => Place.Centre(128, 50, -390 + 134 * arena, 247);

    protected override void Attached()
    {
        Node.Add(_body);
        Node.Add(new Node("Letter", Place.Left(34, 42, 4)) { _ButtonBackground, _RoomNumber });
        _lock.Add(new Panel(new Surface { Body = Ink, Rim = new SKColor(0xa9, 0x8b, 0xe8), RimWidth = 1, Radius = -0.5f }));
        _lock.Add(new Node("Sign", Place.Inset(3, 3, 3, 3)) { new Picture(Resources.Icon("lock")) });
        Node.Add(_lock);
        Node.Add(new Node("Time", Place.TopLeft(32, 28, 44, 4)) { _RoomTimer });
        Node.Add(new Node("Round", Place.TopLeft(32, 24, 73, 6)) { _RoomRound, _round });
        Node.Add(new Node("Icon", Place.TopRight(17, 17, 5, 10)) { _icon });
        Node.Add(new Node("Gauge", Place.BottomLeft(72, 7, 46, 8)) { _gauge });
        Node.Add(_button);
    }

    public void SelectArena()
    {
        SoundManager.Click();
        _room.SelectArena(ButtonId);
        // The log counts arenas from 1, while ButtonId counts from 0.
        Qel.FirebaseAT.LogEvent($"SelectArena_Arena : {ButtonId + 1}");
    }

    /// <summary>The one on the screen is gold.</summary>
    public void Hilight(bool on)
    {
        _body.Material = on ? On : Off;
        (_RoomTimer.Colour, _RoomRound.Colour, _icon.Tint) = on ? (Look.OnGold, Brown, Look.OnGold) : (Look.Amount, Look.Quieter, Look.Quieter);
    }

    // ---- what happens there

    public void SelectIcon(ButtonIcon icon) => _icon.Sprite = Resources.Icon(Signs[(int)icon]);

    /// <summary>
    /// The status number picks the surface, so RoomStatus needs an entry for each ButtonStatus. The
    /// lock shows for Disable alone, not for the other statuses that look grey.
    /// </summary>
    public void SelectBackground(ButtonStatus status)
    {
        _ButtonBackground.Material = RoomStatus[(int)status];
        _lock.Active = status == ButtonStatus.Disable;
    }

    public void SetRoomRound(int round) => ArenaText.Round(_round, round);

    /// <summary>A new countdown takes the place of the old one.</summary>
    public void StartTimer(float time)
    {
        // Without this the old routine would go on, and two countdowns would write to the same
        // label in turn.
        _counts?.Stop();
        _counts = Run(Count());

        IEnumerable<Wait> Count()
        {
            var began = Clock.Awake;
            // The rest is worked out anew from the starting moment, not by taking off frame times,
            // so slow frames add no drift. A time of 0 or less skips the loop and goes straight to
            // Tell(0).
            for (var left = time; left > 0.001f; left = time - (float)(Clock.Awake - began))
            {
                // The cast cuts off the fraction: 3.9 seconds left show as 3, and the last second
                // shows as 0.
                Tell((int)left);
                yield return Wait.Frame;
            }
            Tell(0);
        }
    }

    void Tell(int seconds)
    {
        _RoomTimer.Text = seconds.ToString();
        // Called each frame, but listeners hear of it about once a second. _Time is stored before
        // the call because the listener reads it back through GetTime.
        if (seconds == _Time)
            return;
        _Time = seconds;
        _OnTimeChange?.Invoke();
    }

    public void SetGaugePositionToCurrentHP(int blueHp, int redHp) => _gauge.Show(ShareOf(blueHp, redHp));
    public void DoGaugeActionToIndexHp(float blueShare) => _gauge.Show(blueShare);

    // ---- the end of a fight

    /// <summary>Tells the winner below the tab and in the sheet, then what the bets have brought.</summary>
    public void ShowResult(int arena, Side result, long chip)
    {
        var text = result switch { Side.Blue => "ฝ่ายน้ำเงินชนะ", Side.Red => "ฝ่ายแดงชนะ", Side.Draw => "เสมอ", _ => "" };
        Hang($"{LangDB._T("จบสังเวียน")} : {LetterOf(arena)}", text, "ผลการเดิมพัน", Helper.ChipText(chip));
        _room.GetSheetRecord().ShowResultHilight(arena, result);
        // The row in the sheet names the winner at once and the chips 2 seconds later, ahead of
        // the popup, which turns to the chips after 4.5 seconds.
        var row = _room.GetSheetObject(arena);
        row.WinResult(result);
        After(2, () => row.ChipResult(chip));
    }

    void Hang(string head, string text, string laterHead, string laterText)
    {
        // Seconds for each of the two messages. The popup lives 9 seconds in all and begins to
        // fade at 8.7, so that the fade ends with its removal.
        const float each = 4.5f;
        // Only one popup hangs at a tab. The delayed change of text below holds its own two
        // labels, so an older one cannot write into a newer popup.
        _popup?.Remove();
        var (top, line) = (new DetectTextLang("{0}", head), new DetectTextLang("{0}", text));
        // Placed by the tab's own position but added to the room's Results node, so both must
        // measure from the same centre. It starts 24 from the tab's centre and slides another 24,
        // ending 48 away.
        var popup = _popup = new Node("Result", Place.Centre(148, 48, Node.X, Node.Y - 24))
        {
            new Panel(new Surface { Body = new SKColor(0x16, 0x0b, 0x34), Rim = Look.Gold, RimWidth = 2.4f, Radius = 16, Shadow = 5 }),
            new Node("Head", Place.BottomBar(22, 23, 8)) { new Label(Look.Text(14, 700, Look.Quiet)), top },
            new Node("Text", Place.BottomBar(22, 4, 8)) { new Label(Look.Text(16, 800, new SKColor(0xff, 0xff, 0))), line },
        };
        _room.Results.Add(popup);
        popup.MoveBy(0, -24, 0.3f).With(Eases.OutBack);
        After(each, () =>
        {
            top.Setarg(laterHead);
            line.Setarg("{0}", laterText);
        });
        popup.FadeTo(0, 0.3f).After(2 * each - 0.3f);
        popup.Remove(2 * each);
    }
}
