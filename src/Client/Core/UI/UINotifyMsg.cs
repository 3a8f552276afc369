using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// A bar that slides into view and shows one line after the other; a line that is too long scrolls by. It goes when
/// there is nothing more to say.
/// </summary>
public sealed class UINotifyMsg : Component, IUpdate
{
    const float SlideSpeed = 100, ScrollSpeed = 200, Narrowest = 240, Widest = 720, Edge = 24;

    readonly Label _Message = new(Look.ToastText with { AlignX = AlignX.Centre }) { BestFit = false };
    readonly Node _Line = new("Message", Place.Centre(10, 40));
    readonly Node _BackGround = new("BackGround", Place.Top(Widest, 56).WithPivot(0.5f, 0));
    readonly Node _Mask = new("Mask", Place.Inset(Edge, 10, Edge, 0)) { Clips = true };
    readonly List<(string Line, bool Passing)> _QueueShowText = [];
    readonly int _OffsetX = 25;
    bool _MoveHorizontal, _MoveVertical = true, _passing;
    float _NextMsgTime, _FreezeTime;
    string _scene = "";

    public static Node Template()
    {
        var toast = new UINotifyMsg();
        toast._Line.Add(toast._Message);
        toast._Mask.Add(toast._Line);
        // It stands on the window's upper edge, out of sight, and comes down by its own height.
        toast._BackGround.Add(new Node("Bar", Place.Inset(0, 10, 0, 0)) { new Panel(Look.Toast) });
        toast._BackGround.Add(toast._Mask);
        return new Node("UINotifyMsg") { toast, toast._BackGround }.OnTop(Layer.Toasts);
    }

    /// <summary>Shows a line, after those that wait. What was just said is not said again; a passing line waits for nobody to read it.</summary>
    public static void DoNotify(string message, bool passing = false)
    {
        var toast = Scene.Find<UINotifyMsg>();
        var first = toast is null;
        toast ??= Game.OpenStaying("Prefabs/CanvasNotifyMsg")?.Get<UINotifyMsg>();
        toast?.Initiate(message, first, passing);
    }

    public void Initiate(string message, bool first, bool passing = false)
    {
        message = message.Replace('\t', ' ').Replace('\r', ' ').Replace('\n', ' ');
        if (!first && message == (_QueueShowText.Count > 0 ? _QueueShowText[^1].Line : _Message.Text))
            return;
        _QueueShowText.RemoveAll(static waiting => waiting.Passing);
        if (!first && !(_passing && _QueueShowText.Count == 0))
        {
            _QueueShowText.Add((message, passing));
            return;
        }
        StopAll();
        Show(message, passing);
    }

    protected override void Shown()
    {
        LangDB.Setup(_Message);
        _Message.BestFit = false;   // it is measured in full; what is too long scrolls
    }

    /// <summary>
    /// The lobby has the balance at its upper edge: there the line stands over the running news. What opens over the lobby has nothing
    /// but its title at that edge. What only fades away is none of it.
    /// </summary>
    static float Drop => Scene.Name == "Lobby" && !Scene.Roots.Any(static root => root is { Shown: true, Touchable: true, Order: >= Layer.Pages and < Layer.Above }) ? 70 : 0;

    public void Update()
    {
        // How the connecting went is no news any more in the next scene, and would cover what greets the player there.
        if (_passing && Scene.Name != _scene)
        {
            StopAll();
            Next();
            return;
        }
        // It doesn't slide over the balance either.
        if (_MoveVertical && Drop > 0)
            (_MoveVertical, _FreezeTime) = (false, 1);
        if (_MoveVertical)
        {
            _BackGround.Y -= SlideSpeed * Clock.Delta;
            if (_BackGround.Y + _BackGround.Size.Y <= -Drop)
            {
                _FreezeTime = 1;
                _MoveVertical = false;
            }
            return;
        }
        _BackGround.Y = -Drop - _BackGround.Size.Y;
        if (_FreezeTime > 0)
            _FreezeTime -= Clock.Delta;
        if (_FreezeTime > 0 || !_MoveHorizontal)
            return;
        _Line.X -= ScrollSpeed * Clock.Delta;
        if ((_Mask.Size.X - _Line.Size.X) * 0.5f >= _Line.X + _OffsetX)
        {
            _MoveHorizontal = false;
            _NextMsgTime = 3;
            _FreezeTime = 2;
            Run(Hold());
        }
    }

    void Show(string line, bool passing)
    {
        (_Message.Text, _passing, _scene) = (line, passing, Scene.Name);
        Run(Settle());
    }

    IEnumerable<Wait> Settle()
    {
        _Line.Resize(new(_Message.TextWidth, _Line.Size.Y));
        _BackGround.Width = Math.Clamp(_Message.TextWidth + 2 * (Edge + _OffsetX) + 1, Narrowest, Widest);
        yield return Wait.Frame;
        var (mask, line) = (_Mask.Size.X, _Line.Size.X);
        if (mask < line + 2 * _OffsetX)
        {
            _Line.X = (line - mask) * 0.5f + _OffsetX;
            _FreezeTime = 1;
            _MoveHorizontal = true;
            yield break;
        }
        _Line.X = 0;
        _MoveHorizontal = false;
        _NextMsgTime = 5;
        _FreezeTime = 0;
        Run(Hold());
    }

    IEnumerable<Wait> Hold()
    {
        yield return Wait.Seconds(_NextMsgTime);
        Next();
    }

    void Next()
    {
        if (_QueueShowText.Count == 0)
        {
            Node.Remove();
            return;
        }
        var (line, passing) = _QueueShowText[0];
        _QueueShowText.RemoveAt(0);
        Show(line, passing);
    }
}

/// <summary>A line that runs through a bar for ever; all of them show the same text.</summary>
public sealed class MovingAnnounce : Component, IUpdate
{
    public const float SPEED = 100;

    static string currentText = "";

    readonly Label _Text = new(Look.Text(17, 600, Look.Quiet) with { AlignX = AlignX.Left }) { BestFit = false };
    readonly Node _Line = new("Text", Place.Left(10, 30).WithPivot(0, 0.5f));

    public static void SetText(string text) => currentText = text;

    /// <summary>What runs while the server has said nothing.</summary>
    public string Standard { get; init; } = "";

    protected override void Attached()
    {
        Node.Clips = true;
        _Line.Add(_Text);
        Node.Add(_Line);
    }

    public void Update()
    {
        var text = currentText.Length > 0 ? currentText : LangDB._T(Standard);
        if (_Text.Text != text)
        {
            _Text.Text = text;
            _Line.Resize(new(_Text.TextWidth + 4, _Line.Size.Y));
        }
        if (text.Length == 0 || WindowLoop.Resting)
            return;
        _Line.X -= SPEED * Clock.Delta;
        if (_Line.X < -_Line.Size.X)
            _Line.X = Node.Size.X;
    }
}
