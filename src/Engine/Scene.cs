using SkiaSharp;

namespace Velmora.Engine;

/// <summary>
/// What is on the screen: one scene at a time, loaded by name, and the nodes that stay for the whole run. From the moment
/// a load is asked for, the old scene is not found any more; at the end of that frame the new one takes its place.
/// </summary>
public static class Scene
{
    static readonly Dictionary<string, Func<IEnumerable<Node>>> Known = [];
    static readonly List<Node> _roots = [];

    /// <summary>The open scene; empty while another one is being loaded.</summary>
    public static string Name { get; private set; } = "";

    /// <summary>The scene that takes over at the end of this frame.</summary>
    public static string? Next { get; private set; }

    /// <summary>Its first picture is still to be drawn.</summary>
    public static bool Opens { get; internal set; }

    /// <summary>The nodes without a parent, in drawing order.</summary>
    public static IReadOnlyList<Node> Roots => _roots;

    /// <summary>Raised when a new scene stands, before its components start.</summary>
    public static event Action<string>? Loaded;

    public static void Define(string name, Func<IEnumerable<Node>> build) => Known[name] = build;
    public static void Define(string name, Func<Node> build) => Known[name] = () => [build()];
    public static bool Knows(string name) => Known.ContainsKey(name);

    public static void Load(string name)
    {
        if (!Known.ContainsKey(name))
        {
            Log.Error($"There is no scene {name}");
            return;
        }
        Next = name;
        Name = "";
        foreach (var root in _roots)
            if (root.Get<Leftover>() is not null)
                root.Remove();
        Loop.Changed();
    }

    /// <summary>Puts a node into the open scene, on top of its equals.</summary>
    public static Node Add(Node root)
    {
        if (!root.Gone && root.Parent is null && !_roots.Contains(root))
        {
            AddRoot(root);
            root.Show();
            Loop.Changed();
        }
        return root;
    }

    // ---- finding: only what is shown, and nothing of a scene that is about to close

    /// <summary>The first component of this kind, for those that exist once.</summary>
    public static T? Find<T>() where T : class
    {
        for (var i = 0; i < _roots.Count; i++)
            if (IsOpen(_roots[i]) && FindIn<T>(_roots[i]) is { } found)
                return found;
        return null;
    }

    public static List<T> FindAll<T>() where T : class
    {
        var found = new List<T>();
        foreach (var root in _roots.ToArray())
            if (IsOpen(root))
                Collect(root, found);
        return found;
    }

    /// <summary>The first node of that name, or at a path that begins with a root, like "CanvasMain/root/lobby".</summary>
    public static Node? Find(string name)
    {
        var slash = name.IndexOf('/');
        var first = slash < 0 ? name : name[..slash];
        for (var i = 0; i < _roots.Count; i++)
        {
            var root = _roots[i];
            if (!IsOpen(root))
                continue;
            if ((slash < 0 ? FindIn(root, name) : root.Name == first ? root.Find(name[(slash + 1)..]) : null) is { Shown: true } found)
                return found;
        }
        return null;
    }

    public static List<Node> FindTag(string tag)
    {
        var found = new List<Node>();
        foreach (var root in _roots)
            if (IsOpen(root))
                Collect(root, tag, found);
        return found;
    }

    /// <summary>Calls everything shown that takes part, from the back to the front. One that fails does not keep it from the others.</summary>
    public static void Broadcast<T>(Action<T> call) where T : class
    {
        foreach (var one in FindAll<T>())
            if (one is not Component { Gone: true })
                Loop.Guard((call, one), static what => what.call(what.one));
    }

    static bool IsOpen(Node root) => root.Shown && !root.Gone && (Next is null || root.Stay);

    static T? FindIn<T>(Node node) where T : class
    {
        if (!node.Shown || node.Gone)
            return null;
        if (node.Get<T>() is { } own)
            return own;
        var children = node.Children;
        for (var i = 0; i < children.Count; i++)
            if (FindIn<T>(children[i]) is { } found)
                return found;
        return null;
    }

    static Node? FindIn(Node node, string name)
    {
        if (!node.Shown || node.Gone)
            return null;
        if (node.Name == name)
            return node;
        var children = node.Children;
        for (var i = 0; i < children.Count; i++)
            if (FindIn(children[i], name) is { } found)
                return found;
        return null;
    }

    static void Collect<T>(Node node, List<T> found) where T : class
    {
        if (!node.Shown || node.Gone)
            return;
        foreach (var component in node.Components)
            if (component is T wanted)
                found.Add(wanted);
        foreach (var child in node.Children)
            Collect(child, found);
    }

    static void Collect(Node node, string tag, List<Node> found)
    {
        if (!node.Shown || node.Gone)
            return;
        if (node.Tag == tag)
            found.Add(node);
        foreach (var child in node.Children)
            Collect(child, tag, found);
    }

    // ---- for the engine

    internal static bool IsRoot(Node node) => _roots.Contains(node);
    internal static int IndexOf(Node node) => _roots.IndexOf(node);
    internal static void RemoveRoot(Node node) => _roots.Remove(node);

    internal static void AddRoot(Node node)
    {
        var at = _roots.Count;
        while (at > 0 && _roots[at - 1].Order > node.Order)
            at--;
        _roots.Insert(at, node);
    }

    internal static void MoveRoot(Node node, int index)
    {
        if (!_roots.Remove(node))
            return;
        _roots.Insert(Math.Clamp(index, 0, _roots.Count), node);
        SortRoots();
    }

    internal static void SortRoots()
    {
        var sorted = _roots.OrderBy(static r => r.Order).ToList();   // stable: equals keep their order
        _roots.Clear();
        _roots.AddRange(sorted);
    }

    internal static void Displace()
    {
        foreach (var root in _roots)
            root.Displace();
    }

    internal static void Change()
    {
        while (Next is { } name)
        {
            foreach (var root in _roots.ToArray())
                if (!root.Stay)
                    root.RemoveNow();
            Tween.Tidy();
            Loop.Tidy();
            Painter.Forget();
            Opens = true;
            WindowLoop.Hold(0);
            Stills.Forget();
            Sprite.Forget();
            SKGraphics.PurgeResourceCache();
            // Pictures are memory that the collector does not see: the change of scene is the moment to let them go.
            GC.Collect(2, GCCollectionMode.Optimized, false);
            LargeBlocks.Trim();
            Next = null;
            Name = name;
            try
            {
                foreach (var root in Known[name]())
                    Add(root);
            }
            catch (Exception e)
            {
                Loop.Fault($"The scene {name} does not open", e);
            }
            Loop.Guard(name, static n => Loaded?.Invoke(n));
        }
    }

    /// <summary>An empty screen, for a test that starts afresh. What scenes there are stays known.</summary>
    public static void Clear()
    {
        Routine.Clear();
        Tween.Clear();
        while (_roots.Find(static root => !root.Gone) is { } root)   // one may leave another behind
            root.RemoveNow();
        Next = null;
        Name = "";
        Opens = false;
    }
}
