/*
 * Shows the lines of LogManager in a window and passes typed commands to CommandDispatcherStatic.
 * Open builds the console once; Created then restores the switch, and Update looks in each frame
 * for lines beyond _seen, adding them to an open window or opening a closed one if LogOption's
 * filters ask for it. Lines exist as nodes only while the window is open: DoClose removes them and
 * DoOpen reads them anew from LogManager. Select keeps track of the one line that is unfolded.
 */
using System.Numerics;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client.Qel;

/// <summary>
/// The debug log on the screen, for who has switched it on: a button that can be moved about, and a window that opens by
/// itself when something goes wrong. A line shows its stack when it is pressed; held, or with the right button, it is copied.
/// </summary>
public sealed class LogController : Component, IUpdate
{
    const string LOG_CONTROLLER_ENABLED = "LOG_CONTROLLER_ENABLED";
    const int LINE_LIMIT = 100;

    /// <summary>What is left of the window when it is made small.</summary>
    const float Small = 250;

    static readonly Surface Back = new() { Body = new SKColor(0x08, 0x05, 0x18, 236), Rim = new SKColor(0x8f, 0x6a, 0xd8), RimWidth = 1.5f, Radius = 14 };
    static readonly Surface Blue = new() { Body = new SKColor(0x1c, 0x2e, 0x8a, 120), Radius = 6 }, Black = new() { Body = new SKColor(0, 0, 0, 120), Radius = 6 };

    /// <summary>
    /// Null until DoEnabled has run for the first time, which IsEnabled reports as off.
    /// </summary>
    static bool? _enabled;

    readonly Node _Window = new("Window") { Active = false }, _Lines = new("Lines") { new Rows { Gap = 2 } };
    readonly Node _Button = new("Button", Place.Left(64, 64, 10, 60));
    readonly LogOption _Option = new();
    readonly TextField _Input = new(Look.Text(18), "gm help");
    ScrollArea _scroll = null!;
    TextObject? _SelectedObject;
    /// <summary>
    /// _seen is the position in the log up to which lines were fetched, compared with
    /// LogManager.Written. _count only alternates the lines' backgrounds and runs on when the
    /// window is closed.
    /// </summary>
    int _ToggleCounter, _seen, _count;

    /// <summary>Kept between runs. Asked on any thread.</summary>
    public static bool IsEnabled() => _enabled == true;

    public bool IsShowWindow => _Window.Active;

    /// <summary>There is one in a run; it outlives all scenes.</summary>
    public static void Open()
    {
        if (Scene.Find("UILog") is not null)
            return;
        var console = new LogController();
        console.Layout();
        Scene.Add(new Node("UILog") { console, console._Button, console._Window }.OnTop(Layer.Console)).Stay = true;
    }

    protected override void Created()
    {
        Command.Register();
        // Lines written before the console existed are skipped here, so an old error doesn't open
        // the window; DoOpen still fetches them.
        _seen = LogManager.Written;
        DoEnabled(Preferences.Has(LOG_CONTROLLER_ENABLED));
    }

    public void DoEnabled(bool enabled)
    {
        // The key's presence is the switch, not its value: Created asks only whether it exists, so
        // turning off has to delete it. A window that is open stays open.
        _enabled = _Button.Active = enabled;
        if (enabled)
            Preferences.Set(LOG_CONTROLLER_ENABLED, 1);
        else
            Preferences.Delete(LOG_CONTROLLER_ENABLED);
    }

    // ---- the window

    void Layout()
    {
        // The dragging sits on the outer node and the press on its child, so the visible button
        // moves along with its parent.
        _Button.Add(new Draggable());
        _Button.Add(new Node("Open") { new RoundButton(Resources.Icon("report"), Look.Violet, DoOpen, 14) });

        var list = ScrollList.Make(_Lines, 0);
        // Leaves room for the buttons above, which end at 9 + 46 = 55, and for the input row
        // below, which ends at 12 + 50 = 62.
        list.Place = Place.Inset(14, 62, 14, 72);
        _scroll = list.GetBelow<ScrollArea>()!;
        var send = new Node("Send", Place.BottomRight(112, 50, 14, 12)) { new GoldButton("ส่ง", Look.Green, size: 18) };
        send.ToPubSubButton().Subscribe(_ => SendMessage());
        _Input.Submitted += SendMessage;
        _Window.Place = Whole;
        _Window.Add(new Panel(Back));
        _Window.Add(new Block());
        _Window.Add(new Node("Title", Place.TopLeft(300, 44, 22, 10)) { new Label(Look.Text(20, 800, Look.GoldLight) with { AlignX = AlignX.Left }, "Log Console") });
        _Window.Add(new Node("Option", Place.TopRight(46, 46, 122, 9)) { new IconButton(Resources.Icon("settings"), DoOption) });
        _Window.Add(new Node("Minimize", Place.TopRight(46, 46, 66, 9)) { new IconButton(Resources.Icon("minus"), DoMinimize) });
        _Window.Add(new Node("Close", Place.TopRight(46, 46, 10, 9)) { new IconButton(Resources.Icon("cross"), DoClose, Look.Red) });
        _Window.Add(list);
        _Window.Add(new Node("Input", new(Vector2.Zero, new(1, 0), new(0.5f, 0), new(-62, 12), new(-152, 50))) { _Input });
        _Window.Add(send);
        _Window.Add(new Node("Filter", Place.TopRight(270, 272, 66, 62)) { _Option });
        // Possible only now: the option panel has a node to hide once it was added to "Filter".
        _Option.Node.Active = false;
    }

    static Place Whole => Place.Inset(16, 12, 16, 12);

    /// <summary>The button's press: opens, and closes again.</summary>
    public void DoOpen()
    {
        if (_Window.Active)
        {
            DoClose();
            return;
        }
        // Back to the start of the log, as DoClose has thrown the lines away and Update has moved
        // _seen on meanwhile.
        _seen = 0;
        foreach (var line in LogManager.After(ref _seen))
            AddLog(line);
        _Window.Active = true;
        Run(ToEnd());
    }

    public void DoClose()
    {
        if (!_Window.Active)
            return;
        _Lines.RemoveChildren();
        // Its line has just been removed; the next opening starts with none unfolded.
        _SelectedObject = null;
        _Window.Active = _Option.Node.Active = false;
    }

    public void DoOption()
    {
        if (_Window.Active)
            _Option.Node.Active = !_Option.Node.Active;
    }

    /// <summary>To the upper part of the screen, to the lower one, and back.</summary>
    public void DoMinimize()
    {
        if (!_Window.Active)
            return;
        // 1 is the upper bar, 2 the lower and 0 the whole window. The counter outlasts closing, so
        // the window opens again where it was.
        _ToggleCounter = (_ToggleCounter + 1) % 3;
        _Window.Place = _ToggleCounter switch { 1 => Place.TopBar(Small, 12, 16), 2 => Place.BottomBar(Small, 12, 16), _ => Whole };
    }

    void SendMessage()
    {
        if (_Input.Text == "")
            return;
        // For "gm help" the dispatcher takes "gm" off and its handler sends "/gm help" to the game
        // server. The field is emptied even when the command is unknown.
        CommandDispatcherStatic.Do(_Input.Text);
        _Input.Text = "";
    }

    // ---- the lines

    public void Update()
    {
        if (LogManager.Written == _seen)
            return;
        var news = LogManager.After(ref _seen);
        if (_Window.Active)
        {
            // Measured before the new lines lengthen the list. Only a reader within 4 units of the
            // end is taken along; who has scrolled up keeps the place.
            var atEnd = _scroll.Range - _scroll.Offset < 4;
            foreach (var line in news)
                AddLog(line);
            if (atEnd)
                Run(ToEnd());
        }
        else if (IsEnabled() && news.Any(static line => LogManager.GetFilter(line.type)))
        {
            // Needs the console switched on and at least one new line of a kind whose filter is
            // on. Other lines count as seen and show up at the next opening.
            DoOpen();
        }
    }

    /// <summary>The newest lines show, once the list knows its length.</summary>
    IEnumerable<Wait> ToEnd()
    {
        yield return Wait.Frame;
        // Rows must be placed before the jump, or the end would be reckoned from the old heights.
        _Lines.Get<Rows>()?.Arrange();
        _scroll.Part = 1;
    }

    void AddLog(LogManager.LogData data)
    {
        var line = new TextObject(data, _count++ % 2 == 0 ? Blue : Black);
        line.Clicked += () => Select(line);
        line.SpacialClicked += () =>
        {
            // Copies what the line shows at the moment, so the stack is included only when it is
            // unfolded.
            Native.SetStringToPasteboard(line.Text);
            Game.ShowNotify(LangDB._T("คัดลอกแล้ว"));
        };
        _Lines.Add(new Node("Line", Place.Centre(_Lines.Size.X, 28)) { line });
        // Removed nodes can still be among the children, hence the tests for Gone. One line comes
        // in per call, so taking out the oldest at 101 is enough to keep the limit.
        if (_Lines.Children.Count(static l => !l.Gone) > LINE_LIMIT)
            _Lines.Children.First(static l => !l.Gone).Remove();
    }

    /// <summary>At most one line shows its stack.</summary>
    void Select(TextObject line)
    {
        var old = _SelectedObject;
        // Pressing the unfolded line again leaves none selected. The old one may have been dropped
        // by the limit in AddLog, so it is folded only if it still exists.
        _SelectedObject = old == line ? null : line;
        if (old is { Gone: false })
            old.Show(stack: false);
        _SelectedObject?.Show(stack: true);
    }

    sealed class TextObject(LogManager.LogData data, Surface back) : ButtonEx
    {
        readonly Label _text = new(Look.Text(16, 600, data.type switch
        {
            LogType.Warning => new SKColor(0xff, 0xff, 0x00),
            LogType.Log => SKColors.White,
            _ => new SKColor(0xff, 0x55, 0x55),
        }) with { AlignX = AlignX.Left, AlignY = AlignY.Top }) { Wraps = true, BestFit = false };

        public string Text => _text.Text;

        protected override void Attached()
        {
            Node.Add(new Panel(back));
            Node.Add(new Node("Text", Place.Inset(10, 3, 10, 3)) { _text });
        }

        protected override void Created()
        {
            // The width comes first, since the wrapped text's height, which Show reads, depends on
            // it. The line must already hang in the list to have a parent.
            Node.Width = Node.Parent!.Size.X;
            Show(stack: false);
        }

        public void Show(bool stack)
        {
            _text.Text = $"{data.log_t}: {data.message}" + (stack ? $"\n{data.stack_trace}" : "");
            Node.Height = _text.TextHeight + 8;
        }
    }
}

/// <summary>Which kinds of lines open the console.</summary>
public sealed class LogOption : Component
{
    protected override void Attached()
    {
        Node.Add(new Panel(Look.Window));
        Node.Add(new Block());
        // Rows start at 20, 67, 114 and so on, each 36 high with 11 between. The panel's 272 hold
        // five, the fifth ending at 244.
        var y = 20f;
        foreach (var type in Enum.GetValues<LogType>())
        {
            Node.Add(new Node(type.ToString(), Place.TopLeft(130, 36, 26, y)) { new Label(Look.Text(19, 700) with { AlignX = AlignX.Left }, type.ToString()) });
            // Takes effect from the next new line, as Update asks LogManager each time. It decides
            // only what opens the window; an open one lists all kinds.
            Node.Add(new Node("Switch" + type, Place.TopRight(72, 36, 26, y)) { new Switch(LogManager.GetFilter(type), on => LogManager.SetFilter(type, on)) });
            y += 47;
        }
    }
}
