using System.Diagnostics;
using SkiaSharp;

namespace Velmora.Engine;

/// <summary>
/// What a root needs when it comes into sight: up to a hundred pictures in sizes that nobody has made yet. Drawing it onto nothing tells
/// which. They are made side by side on other threads, and it is seen as soon as they are there; meanwhile everything else goes on.
/// </summary>
sealed class Arrival
{
    /// <summary>A root is seen at once when they are there so many milliseconds after the frame's drawing began.</summary>
    const int Patience = 10;

    /// <summary>The same for the first frame of one that takes another's place: without it both would be missing.</summary>
    const int Longest = 100;

    /// <summary>While a root is drawn onto nothing, how each picture is made, and what then puts it to its place.</summary>
    static Dictionary<object, Func<Action>>? _asked;

    /// <summary>Stands for a picture that was asked for.</summary>
    static readonly SKImage Nothing = SKImage.Create(new SKImageInfo(1, 1));

    readonly Task<Action?>[] _making;
    int _patience;

    /// <summary>All pictures are there.</summary>
    public bool Complete { get; private set; }

    Arrival(Node root)
    {
        _patience = root.TakesOver ? Longest : Patience;
        var size = Screen.Size * Screen.Scale;
        using var nothing = new SKNoDrawCanvas((int)MathF.Ceiling(size.X), (int)MathF.Ceiling(size.Y));
        var asked = _asked = [];
        try
        {
            Painter.PaintAlone(root, nothing, new(Screen.Scale));
        }
        finally
        {
            _asked = null;
        }
        _making = [.. asked.Values.Select(static make => Task.Run(() => Try(make)))];
    }

    /// <summary>For the roots that were shown since the last drawing, or for all.</summary>
    public static void Begin(IReadOnlyList<Node> roots, bool anew = false)
    {
        // Without a window nobody waits for it.
        if (!WindowLoop.Expected)
            return;
        for (var i = 0; i < roots.Count; i++)
            if (roots[i] is { Shown: true } root && (anew || root.Arrival is null) && Painter.CountDrawn(root, 0) > 0)
                root.Arrival = new(root);
    }

    /// <summary>The same, until all pictures are there.</summary>
    public static void Await(IReadOnlyList<Node> roots, bool anew)
    {
        Begin(roots, anew);
        for (var i = 0; i < roots.Count; i++)
            roots[i].Arrival?.Take(Timeout.Infinite);
    }

    /// <summary>Whether the root can be seen in this frame.</summary>
    /// <param name="began">When its drawing did.</param>
    public bool IsSeen(long began)
    {
        var patience = _patience;
        _patience = Patience;
        return Complete || Take(Math.Max(0, patience - (int)Stopwatch.GetElapsedTime(began).TotalMilliseconds));
    }

    bool Take(int patience)
    {
        if (Complete || !Task.WaitAll(_making, patience))
            return Complete;
        foreach (var made in _making)
            made.Result?.Invoke();
        return Complete = true;
    }

    /// <summary>What fails here fails again when it is really drawn, and is told then.</summary>
    static Action? Try(Func<Action> make)
    {
        try
        {
            return make();
        }
        catch (Exception)
        {
            return null;
        }
    }

    // ---- for those who keep pictures

    /// <summary>Pictures are asked for now, not drawn.</summary>
    public static bool Asks => _asked is not null;

    /// <param name="picture">What it is known by: it is made once.</param>
    /// <param name="make">Runs on another thread.</param>
    /// <param name="keep">Puts it to its place.</param>
    public static SKImage Ask<T>(object picture, Func<T> make, Action<T> keep)
    {
        _asked!.TryAdd(picture, () =>
        {
            var made = make();
            return () => keep(made);
        });
        return Nothing;
    }
}
