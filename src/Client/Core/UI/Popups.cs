using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A window that has something to do, or to say, when the player closes it.</summary>
public interface IClosing
{
    /// <summary>By its cross, by Escape or by a touch beside it. False: it stays open.</summary>
    bool Closing();
}

/// <summary>Something other than a window that Escape means while it is in front.</summary>
public interface IBack
{
    /// <summary>False: there is nothing to close just now.</summary>
    bool Back();
}

/// <summary>
/// The windows of a scene. Each is made from the template "Prefabs/" and its name when it is first needed, and kept. One that
/// opens while another is open stands over it; the veil lies right behind the one in front. What is special about a window is
/// a line in the list of this class's other file.
/// </summary>
public sealed partial class Popups : Component, ISwipes
{
    readonly Node _block = new("Block") { Active = false }, _beside = new("Beside");
    readonly Veil _veil = new(window: true);
    readonly Block _closes = new();
    readonly Dictionary<string, Node> _made = [];

    /// <summary>From the back to the front.</summary>
    readonly List<Node> _open = [];

    /// <summary>Those of the scene that is open.</summary>
    public static Popups? Here => Scene.Find<Popups>();

    /// <summary>Without a template there is no such window, and nothing opens.</summary>
    public static bool Exists(string name) => Templates.Knows("Prefabs/" + name);

    /// <summary>What a button for this window does; null when there is no such window, and the button is off.</summary>
    public static Action? Opens(string name) => Exists(name) ? () => Here?.Open(name) : null;

    protected override void Created()
    {
        _block.Add(_veil);
        _closes.Clicked = TouchedBeside;
        _beside.Add(_closes);
        _block.Add(_beside);
        Scene.Add(_block);
    }

    // ---- opening

    /// <summary>The player has asked for it.</summary>
    public void Open(string name)
    {
        if (!Exists(name))
            return;
        var line = LineOf(name);
        if (!line.Quiet)
            Play(SoundManager.SoundType.CLICK);
        Log(line.Opened);
        Show(name);
    }

    /// <summary>It opens by itself: no click, no event.</summary>
    public Node? Show(string name)
    {
        if (Make(name) is not { } window)
            return null;
        var wasOpen = _open.Remove(window);
        _open.Add(window);
        _closes.PressableAfter = Input.SlowDoubleClick;
        Arrange();
        if (wasOpen)
            return window;
        Play(SoundManager.SoundType.UI_MOVE);
        window.Active = true;
        LangDB.UpdateLang();
        return window;
    }

    // ---- closing

    /// <summary>The player closes it. It is given by any node of it.</summary>
    public void Close(Node part)
    {
        var window = part.Root;
        if (!_open.Contains(window) || window.GetBelow<IClosing>()?.Closing() == false)
            return;
        var line = LineOf(window.Name);
        if (line.CloseSound is { } sound)
            Play(sound);
        Log(line.Closed);
        if (line.AdInLobby && Scene.Name == "Lobby")
            Qel.AdMobInterstitial.Show();
        Hide(window);
    }

    /// <summary>Who closes one window after the other needn't wait: the next one was open before.</summary>
    void TouchedBeside()
    {
        _closes.PressableAfter = 0;
        Close(_open[^1]);
    }

    /// <summary>It is done: no sound, no event.</summary>
    public void Hide(Node part)
    {
        var window = part.Root;
        if (!_open.Remove(window))
            return;
        Afterimage.Leave(window);
        window.Active = false;
        Arrange();
    }

    public void Hide(string name)
    {
        if (_made.TryGetValue(name, out var window))
            Hide(window);
    }

    /// <summary>Escape: closes what is in front. False: nothing is open.</summary>
    public bool Back()
    {
        for (var i = Scene.Roots.Count - 1; i >= 0; i--)
        {
            var root = Scene.Roots[i];
            if (_open.Contains(root))
            {
                Close(root);
                return true;
            }
            if (root is { Shown: true, Gone: false } && root.Get<IBack>() is { } other && other.Back())
                return true;
        }
        return false;
    }

    void ISwipes.SwipeUp()
    {
        if (IsOpen("CanvasFreeChip"))
            Close(_made["CanvasFreeChip"]);
    }

    // ---- asking

    public bool AnyOpen => _open.Count > 0;

    public bool IsOpen(string name) => _made.TryGetValue(name, out var window) && _open.Contains(window);

    /// <summary>What a window can be asked for, open or not.</summary>
    public T? Get<T>(string name) where T : class => Make(name)?.GetBelow<T>();

    // ----

    Node? Make(string name)
    {
        if (_made.TryGetValue(name, out var known) && !known.Gone)
            return known;
        if (Templates.Make("Prefabs/" + name) is not { } window)
            return null;
        (window.Name, window.Active) = (name, false);
        return _made[name] = Scene.Add(window);
    }

    void Arrange()
    {
        _open.RemoveAll(static window => window.Gone);
        for (var i = 0; i < _open.Count; i++)
            _open[i].Order = Layer.Windows + 2 * i;
        if (_open.Count > 0)
        {
            // In front of what a window behind has laid over itself, too.
            _block.Order = _open[^1].Order - 1;
            _block.ToFront();
        }
        _block.Active = _open.Count > 0;
        // What lies beside one window is new to the finger that has closed another.
        _beside.Active = false;
        _beside.Active = true;
        _veil.Renew();
    }

    static void Play(SoundManager.SoundType sound) => Game.GetSoundManager().playAudioClip(sound);

    static void Log(string? name)
    {
        if (name is not null)
            Qel.FirebaseAT.LogEvent(name);
    }
}
