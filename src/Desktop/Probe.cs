using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using Velmora.Client;
using Velmora.Engine;
using Velmora.LocalServer;
using Clock = Velmora.Engine.Clock;

namespace Velmora.Desktop;

/// <summary>
/// Tells another program what stands on the screen, so that it can play with the real mouse and keyboard. Questions are lines
/// of the standard input, each answered by one line that begins with "= ":
/// <code>
/// scene                 the open scene
/// place WORD > WORD     the pixel to press, or in words why a press would not get there
/// pressed               whether the next press of the mouse got to what stood at the last place: "yes", "no", "not yet"
/// text WORD > WORD      what is written there; of a switch, "on" or "off"
/// count WORD > WORD     how many of them there are
/// press WORD > WORD     presses it without a mouse, and answers like "place"
/// typed                 what the field with the focus holds
/// buttons               all that can be pressed now
/// memory                megabytes that the program takes, once the collector has been here
/// enter ADDRESS TOKEN   signs in with this address, past the title screen; without a token it gets one from the server behind the game
/// token ADDRESS         one for another program that plays at this server
/// server LINE           a game master's command for who signed in last
/// </code>
/// A word is the name of a node or a text that it shows; each further one is looked for below the one before.
/// </summary>
static class Probe
{
    static readonly ConcurrentQueue<string> Questions = [];
    static HomeServer? _server;

    /// <summary>What was found at the last place, what the mouse has pressed since, and whether that was it.</summary>
    static Node? _aim;
    static Touchable? _held;
    static string _pressed = "not yet";

    public static void Listen(HomeServer? server)
    {
        _server = server;
        Input.TouchBegan += static pointer => _held = pointer.Pressed;
        Input.TouchEnded += static pointer =>
            _pressed = _held is { Gone: false } and not Button { Enabled: false } && _aim is not null && AreOne(_held.Node, _aim) && Input.Hit(pointer.Position) == _held ? "yes" : "no";
        new Thread(static () =>
        {
            while (Console.ReadLine() is { } line)
                Questions.Enqueue(line);
        }) { IsBackground = true }.Start();
    }

    /// <summary>Call it once a frame.</summary>
    public static void Answer()
    {
        while (Questions.TryDequeue(out var line))
        {
            var (question, rest) = line.Split(' ', 2) is [var word, var words] ? (word, words) : (line, "");
            var path = rest == "" ? [] : rest.Split(" > ");
            var answer = question switch
            {
                "scene" => Scene.Name,
                "place" => Place(path),
                "press" => Press(path),
                "pressed" => _pressed,
                "text" => Found(path).Select(Text).FirstOrDefault(static text => text != "", ""),
                "count" => $"{Found(path).Count()}",
                "typed" => Input.Focus is WritingField field ? Typed(field) : "nothing has the focus",
                "buttons" => string.Join(" | ", Everything().Where(static node => node.Get<Button>() is { Enabled: true } && Covering(node) is null).Select(Name).Distinct()),
                "memory" => Memory(),
                "enter" => Enter(_server, rest.Split(' ')) ? "enters" : "there is no server",
                "token" => _server?.Own?.IssueToken("g2", rest) ?? "there is no server",
                "server" => _server?.Own?.Command(rest) ?? "there is none",
                _ => "?",
            };
            Console.WriteLine($"= {answer.ReplaceLineEndings(" ")}");
        }
    }

    static string Memory()
    {
        GC.Collect(2, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        GC.WaitForPendingFinalizers();
        return (Environment.WorkingSet / 1048576.0).ToString("0.0", CultureInfo.InvariantCulture);
    }

    /// <summary>Signs in with an address and its token. False: nobody is here to give it one.</summary>
    public static bool Enter(HomeServer? server, params string[] words)
    {
        var address = words[0];
        if ((words.ElementAtOrDefault(1) ?? server?.Own?.IssueToken("g2", address)) is not { } token)
            return false;
        var data = Game._LoginData;
        data.Reset();
        (data.Id, data.Pwd, data.FirstName) = (address, token, address.Split('@')[0]);
        Game.DoLogin("g2");
        return true;
    }

    static string Place(string[] path)
    {
        var answer = "missing";
        (_aim, _pressed) = (null, "not yet");
        foreach (var node in Found(path))
        {
            if (Covering(node) is { } other)
                answer = $"covered by {other}";
            else if (Input.Hit(node.ScreenMiddle) is Button { Enabled: false })
                answer = "disabled";
            else if (!Input.First.Series.IsMeant(Input.Hit(node.ScreenMiddle), node.ScreenMiddle))
                answer = "it has only just come";
            else
            {
                _aim = node;
                var at = (node.ScreenMiddle * new Vector2(1, -1) + Screen.Size / 2) * Screen.Scale;
                return string.Create(CultureInfo.InvariantCulture, $"{at.X:0} {at.Y:0}");
            }
        }
        return answer;
    }

    static string Press(string[] path)
    {
        var place = Place(path);
        if (place.Split(' ') is [var x, var y] && float.TryParse(x, out var across) && float.TryParse(y, out var down))
        {
            var at = Screen.FromPixel(across, down);
            Input.PointerDown(at.X, at.Y);
            Input.PointerUp(at.X, at.Y);
        }
        return place;
    }

    /// <summary>What would get a press in the middle of this node in its place.</summary>
    static string? Covering(Node node) => Input.Hit(node.ScreenMiddle)?.Node is not { } hit ? "nothing that can be pressed"
        : AreOne(hit, node) && !IsCutOff(node.Parent, node.ScreenMiddle) ? null : Name(hit);

    /// <summary>A list has scrolled it out of sight: a press there would get to the window around the list.</summary>
    static bool IsCutOff(Node? above, Vector2 at) => above is not null && (above.Clips && !above.Contains(at) || IsCutOff(above.Parent, at));

    /// <summary>A press on the one is a press on the other.</summary>
    static bool AreOne(Node one, Node other) => IsBelow(one, other) || IsBelow(other, one);

    static bool IsBelow(Node? node, Node top)
    {
        while (node is not null && node != top)
            node = node.Parent;
        return node is not null;
    }

    static string Name(Node node)
    {
        var name = string.Join(" > ", new[] { node.Root.Name, node.Parent?.Name, node.Name }.Distinct().Where(static part => part is not (null or "")));
        return Text(node) is { Length: > 0 } text ? $"{name} ({text})" : name;
    }

    static string Text(Node node) => node.Get<Toggle>() is { } toggle ? toggle.On ? "on" : "off" : node.GetBelow<Label>()?.Text ?? "";

    static string Typed(WritingField field) => field.Masked ? new('*', field.Text.Length) : field.Text;

    static IEnumerable<Node> Everything() => Found([]);

    /// <summary>The topmost first.</summary>
    static IEnumerable<Node> Found(string[] path) =>
        Scene.Next is null ? Scene.Roots.Reverse().SelectMany(root => Found(root, path)) : [];

    static IEnumerable<Node> Found(Node node, string[] path)
    {
        if (!node.Shown || node.Gone)
            yield break;
        var fits = path.Length == 0 || node.Name == path[0] || node.Get<Label>()?.Text == path[0];
        if (fits && path.Length < 2)
            yield return node;
        foreach (var child in node.Children.Reverse())
            foreach (var found in Found(child, fits && path.Length > 1 ? path[1..] : path))
                yield return found;
    }
}
