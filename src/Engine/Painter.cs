using System.Diagnostics;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Velmora.Engine;

/// <summary>
/// Draws the tree: from the back to the front, each component under its node's matrix. What shows is first written down as a list
/// of steps. Compared with the list before, it tells which parts of the canvas have changed, and only these (dirty rectangles) are drawn again.
/// </summary>
static class Painter
{
    /// <summary>All that decides how a drawing comes out, besides itself.</summary>
    /// <param name="Opacity">What it has to apply itself; with the layers around it, it is <paramref name="Shown"/>.</param>
    /// <param name="Cut">Stands for everything that cuts it off.</param>
    /// <param name="Area">Where it draws, in pixels.</param>
    readonly record struct Look(SKMatrix Matrix, SKRect Box, float Opacity, float Shown, int Cut, SKRectI Area);

    /// <summary>A drawing; or a node that clips, or a layer, for all steps up to <see cref="End"/>.</summary>
    struct Step
    {
        public Drawing? Drawing;
        public Node? Clip;
        public Look Look;
        public int End;
    }

    /// <summary>What moves with <see cref="Clock.Slow"/> does so in every third frame.</summary>
    const int RestFrames = 4;

    /// <summary>In seconds.</summary>
    const double TidyEvery = 10;

    static readonly SKPaint Layer = new();
    static readonly Parts Changed = new();
    static Step[] _steps = new Step[256], _before = new Step[256];
    static int _count, _countBefore, _pass;
    static SKCanvas? _last;
    static SKMatrix _canvas;
    static SKMatrix _here;
    static double _tidied;
    static float _scale;

    /// <summary>From the node whose drawing is at work to the canvas.</summary>
    public static ref readonly SKMatrix Here => ref _here;

    /// <summary>Pictures may be moved to whole pixels. A graphics card smooths them for nothing.</summary>
    public static bool OnPixels => WindowLoop.Window is not { OnCard: true };

    /// <summary>Else Skia does without what processors have learnt since their first 64 bits.</summary>
    [ModuleInitializer]
    [SuppressMessage("Usage", "CA2255", Justification = "It must be said before the first picture.")]
    internal static void Begin() => SKGraphics.Init();

    /// <summary>The next drawing begins afresh.</summary>
    public static void Forget()
    {
        _last = null;
        _pass++;
        Array.Clear(_steps, 0, _count);
        _count = 0;
    }

    /// <summary>Brings the canvas up to date, and gives the parts of it that were drawn, in pixels.</summary>
    public static ReadOnlySpan<SKRectI> Paint(SKCanvas canvas, float aside)
    {
        var whole = canvas.DeviceClipBounds;
        // The canvas' origin lies in the middle of the window.
        _canvas = new(Screen.Scale, 0, (Screen.Width / 2 + aside) * Screen.Scale, 0, Screen.Scale, Screen.Height / 2 * Screen.Scale, 0, 0, 1);
        var (roots, began) = (Scene.Roots, Stopwatch.GetTimestamp());
        // The window keeps its last picture until a new scene, or all that it shows at another size, can be seen whole.
        if (Scene.Opens || _scale != Screen.Scale)
            Arrival.Await(roots, anew: _scale != Screen.Scale);
        (Scene.Opens, _scale) = (false, Screen.Scale);
        Haze.TakeAll();
        Arrival.Begin(roots);
        (_steps, _before, _countBefore, _count) = (_before, _steps, _count, 0);
        var first = Covering(roots, roots.Count);
        if (Math.Abs(Clock.Now - _tidied) > TidyEvery)
            Tidy(roots, whole);
        for (var i = first; i < roots.Count; i++)
            if (roots[i].Arrival is not { } arrival || arrival.IsSeen(began))
                Write(roots[i], 1, 1, 0, whole);
            else
                Loop.Changed();

        Changed.Clear();
        if (_last == canvas)
            Compare();
        Remember();
        if (_last != canvas || Changed.Size > 0.8 * whole.Width * whole.Height)
        {
            Changed.Clear();
            Changed.Add(whole);
        }
        _last = canvas;
        foreach (var part in Changed.All)
        {
            var saved = canvas.Save();
            canvas.ResetMatrix();
            canvas.ClipRect(part);
            canvas.Clear(SKColors.Black);
            Paint(canvas, 0, _count, part);
            canvas.RestoreToCount(saved);
        }
        if (aside != 0)
            FillSide(canvas, whole, aside * Screen.Scale);
        return Changed.All;
    }

    /// <summary>A picture that lies aside leaves a strip of the window bare: its outermost pixels are drawn out over it.</summary>
    static void FillSide(SKCanvas canvas, SKRectI whole, float aside)
    {
        var wide = (int)MathF.Ceiling(MathF.Abs(aside));
        var (bare, edge) = aside > 0 ? (0, wide) : (whole.Right - wide, whole.Right - wide - 1);
        using var pixels = canvas.Surface?.Snapshot(SKRectI.Create(edge, 0, 1, whole.Height));
        if (pixels is not null)
            canvas.DrawImage(pixels, SKRect.Create(bare, 0, wide, whole.Height), SKSamplingOptions.Default);
    }

    /// <summary>The foremost of the first roots that nothing shows through.</summary>
    static int Covering(IReadOnlyList<Node> roots, int count)
    {
        for (var i = count - 1; i > 0; i--)
            if (roots[i] is { Covers: true, Shown: true, Gone: false, Opacity: >= 0.996f, Arrival: null or { Complete: true } })
                return i;
        return 0;
    }

    /// <summary>Lets pictures go that nobody has seen for long. What is only covered will be seen again.</summary>
    static void Tidy(IReadOnlyList<Node> roots, SKRectI whole)
    {
        _tidied = Clock.Now;
        for (var i = 0; i < roots.Count; i++)
            Write(roots[i], 1, 1, 0, whole);
        Array.Clear(_steps, 0, _count);
        _count = 0;
        Sprite.Tidy();
        Stills.Tidy();
    }

    /// <summary>Draws all that stands behind a root on a canvas of its own, with so many pixels to a unit.</summary>
    public static void PaintBehind(Node root, SKCanvas canvas, Vector2 scale)
    {
        var end = Scene.IndexOf(root);
        canvas.Clear(SKColors.Black);
        PaintAside(Covering(Scene.Roots, end), end, canvas, scale);
    }

    /// <summary>Draws one root, and nothing around it.</summary>
    public static void PaintAlone(Node root, SKCanvas canvas, Vector2 scale) =>
        PaintAside(Scene.IndexOf(root), Scene.IndexOf(root) + 1, canvas, scale);

    static void PaintAside(int first, int end, SKCanvas canvas, Vector2 scale)
    {
        var (steps, count, place) = (_steps, _count, _canvas);
        (_steps, _count) = (new Step[256], 0);
        _canvas = new(scale.X, 0, Screen.Width / 2 * scale.X, 0, scale.Y, Screen.Height / 2 * scale.Y, 0, 0, 1);
        var whole = canvas.DeviceClipBounds;
        for (var i = first; i < end; i++)
            Write(Scene.Roots[i], 1, 1, 0, whole);
        Paint(canvas, 0, _count, whole);
        (_steps, _count, _canvas) = (steps, count, place);
    }

    // ---- what shows

    static void Write(Node node, float opacity, float shown, int cut, SKRectI seen)
    {
        if (!node.Shown || node.Gone)
            return;
        var own = MathF.Min(node.Opacity, 1);   // fades may overshoot
        opacity *= own;
        shown *= own;
        if (opacity < 0.004f && !Arrival.Asks)
            return;

        var (clip, layer) = (-1, -1);
        if (node.Clips)
        {
            var look = new Look(Place(node), node.Box, 1, 1, cut, default);
            seen.Intersect(Pixels(look.Matrix, look.Box));
            if (seen.IsEmpty)
                return;
            cut = HashCode.Combine(look, node.ClipRadius);
            clip = Add(new() { Clip = node, Look = look });
        }
        // Two things on top of each other must fade as one, or the lower one shines through.
        if (opacity < 0.996f && CountDrawn(node, 0) > 1)
        {
            layer = Add(new() { Look = new(default, default, opacity, shown, cut, default) });
            opacity = 1;
        }

        var components = node.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is Drawing { Failed: false } drawing)
            {
                var (matrix, box) = (Place(node), node.Box);
                var area = Pixels(matrix, drawing.Reach(box));
                area.Intersect(seen);
                if (!area.IsEmpty)
                    Add(new() { Drawing = drawing, Look = new(matrix, box, opacity, shown, cut, area), End = _count + 1 });
            }
        var children = node.Children;
        for (var i = 0; i < children.Count; i++)
            Write(children[i], opacity, shown, cut, seen);

        End(layer);
        End(clip);
    }

    static int Add(in Step step)
    {
        if (_count == _steps.Length)
            Array.Resize(ref _steps, 2 * _count);
        _steps[_count] = step;
        return _count++;
    }

    /// <summary>A clip or a layer reaches as far as what is in it.</summary>
    static void End(int begin)
    {
        if (begin < 0)
            return;
        var area = SKRectI.Empty;
        for (var i = begin + 1; i < _count; i = _steps[i].End)
            area = area.IsEmpty ? _steps[i].Look.Area : SKRectI.Union(area, _steps[i].Look.Area);
        if (area.IsEmpty)
            _count = begin;
        else
            (_steps[begin].Look, _steps[begin].End) = (_steps[begin].Look with { Area = area }, _count);
    }

    public static int CountDrawn(Node node, int count)
    {
        var components = node.Components;
        for (var i = 0; i < components.Count && count < 2; i++)
            if (components[i] is Drawing)
                count++;
        var children = node.Children;
        for (var i = 0; i < children.Count && count < 2; i++)
            if (children[i].Shown)
                count = CountDrawn(children[i], count);
        return count;
    }

    static SKMatrix Place(Node node)
    {
        ref readonly var m = ref node.Matrix;
        return new(
            _canvas.ScaleX * m.ScaleX + _canvas.SkewX * m.SkewY, _canvas.ScaleX * m.SkewX + _canvas.SkewX * m.ScaleY,
            _canvas.ScaleX * m.TransX + _canvas.SkewX * m.TransY + _canvas.TransX,
            _canvas.SkewY * m.ScaleX + _canvas.ScaleY * m.SkewY, _canvas.SkewY * m.SkewX + _canvas.ScaleY * m.ScaleY,
            _canvas.SkewY * m.TransX + _canvas.ScaleY * m.TransY + _canvas.TransY, 0, 0, 1);
    }

    /// <summary>The pixels that are touched by a box, soft edges included.</summary>
    static SKRectI Pixels(in SKMatrix m, SKRect box)
    {
        if (!(box.Width > 0 && box.Height > 0))
            return default;
        var (x, y) = (m.ScaleX * box.MidX + m.SkewX * box.MidY + m.TransX, m.SkewY * box.MidX + m.ScaleY * box.MidY + m.TransY);
        var width = (MathF.Abs(m.ScaleX) * box.Width + MathF.Abs(m.SkewX) * box.Height) / 2 + 1;
        var height = (MathF.Abs(m.SkewY) * box.Width + MathF.Abs(m.ScaleY) * box.Height) / 2 + 1;
        return new(Whole(MathF.Floor(x - width)), Whole(MathF.Floor(y - height)), Whole(MathF.Ceiling(x + width)), Whole(MathF.Ceiling(y + height)));

        static int Whole(float value) => (int)Math.Clamp(value, -1e6f, 1e6f);
    }

    // ---- what has changed

    static void Compare()
    {
        var front = -1;
        for (var i = 0; i < _count; i++)
        {
            if (_steps[i].Drawing is not { } drawing)
                continue;
            ref var now = ref _steps[i].Look;
            if (drawing.Pass != _pass)
            {
                Changed.Add(now.Area);
                continue;
            }
            ref var before = ref _before[drawing.Place].Look;
            // Who lay above something and lies below it now has changed as well.
            if (drawing.IsChanged || drawing.Place < front || now != before | Settle(drawing, now.Matrix, before.Matrix))
            {
                Changed.Add(before.Area);
                Changed.Add(now.Area);
            }
            front = Math.Max(front, drawing.Place);
            _before[drawing.Place].Drawing = null;
        }
        for (var i = 0; i < _countBefore; i++)
            if (_before[i].Drawing is not null)
                Changed.Add(_before[i].Look.Area);   // it is gone
    }

    /// <summary>Sees whether it drifts: less than two pixels at a time, and not from one whole one to another. True when that has changed.</summary>
    static bool Settle(Drawing drawing, in SKMatrix now, in SKMatrix before)
    {
        var (x, y) = (MathF.Abs(now.TransX - before.TransX), MathF.Abs(now.TransY - before.TransY));
        var drifted = drawing.Drifts;
        if (MathF.Abs(x - MathF.Round(x)) > 0.01f || MathF.Abs(y - MathF.Round(y)) > 0.01f)
            (drawing.Drifts, drawing.Drifted) = (x < 2 && y < 2, Clock.Frame);
        else if (drifted)
            drawing.Drifts = Clock.Frame - drawing.Drifted <= RestFrames;
        return drawing.Drifts != drifted;
    }

    static void Remember()
    {
        _pass++;
        for (var i = 0; i < _count; i++)
            if (_steps[i].Drawing is { } drawing)
                (drawing.Pass, drawing.Place, drawing.IsChanged) = (_pass, i, false);
        Array.Clear(_before, 0, _countBefore);
    }

    // ---- drawing it

    static void Paint(SKCanvas canvas, int from, int to, SKRectI part)
    {
        for (var i = from; i < to; i = _steps[i].End)
        {
            ref var step = ref _steps[i];
            ref var look = ref step.Look;
            if (!part.IntersectsWith(look.Area))
                continue;
            if (step.Drawing is { } drawing)
            {
                canvas.SetMatrix(_here = look.Matrix);
                Draw(canvas, drawing, look.Box, look.Opacity);
                continue;
            }
            var saved = canvas.Save();
            if (step.Clip is { } clip)
            {
                canvas.SetMatrix(look.Matrix);
                if (clip.ClipRadius > 0 && TouchesCorner(look, clip.ClipRadius))
                {
                    using var round = new SKRoundRect(look.Box, clip.ClipRadius);
                    canvas.ClipRoundRect(round, SKClipOperation.Intersect, true);
                }
                else
                {
                    // Soft edges would slow down everything inside.
                    canvas.ClipRect(look.Box, SKClipOperation.Intersect, look.Matrix.SkewX != 0);
                }
            }
            else
            {
                Layer.Color = new SKColor(255, 255, 255, (byte)(look.Opacity * 255 + 0.5f));
                canvas.ResetMatrix();
                canvas.SaveLayer(look.Area, Layer);
            }
            Paint(canvas, i + 1, step.End, part);
            canvas.RestoreToCount(saved);
        }
    }

    /// <summary>What lies between the corners of a rounded box needs only its straight edges.</summary>
    static bool TouchesCorner(in Look clip, float radius)
    {
        var (m, box, area) = (clip.Matrix, clip.Box, clip.Area);
        if (m.SkewX != 0 || m.ScaleX <= 0 || m.ScaleY <= 0)
            return true;
        var (left, right) = (m.TransX + m.ScaleX * (box.Left + radius), m.TransX + m.ScaleX * (box.Right - radius));
        var (top, bottom) = (m.TransY + m.ScaleY * (box.Top + radius), m.TransY + m.ScaleY * (box.Bottom - radius));
        return (area.Left < left || area.Right > right) && (area.Top < top || area.Bottom > bottom);
    }

    /// <summary>A fault costs this one drawing, not the frame; it is not tried again.</summary>
    static void Draw(SKCanvas canvas, Drawing drawing, SKRect box, float opacity)
    {
        if (drawing.Failed)
            return;
        var saved = canvas.SaveCount;
        try
        {
            drawing.Draw(canvas, box, opacity);
        }
        catch (Exception e)
        {
            canvas.RestoreToCount(saved);
            drawing.Failed = true;
            Loop.Changed();
            Loop.Fault($"{drawing} can't be drawn", e);
        }
    }

    /// <summary>A few rectangles that cover all that was put into them.</summary>
    sealed class Parts
    {
        const int Most = 12;

        /// <summary>So many pixels are drawn in the time that one rectangle more takes.</summary>
        const int Worth = 4000;

        readonly SKRectI[] _all = new SKRectI[Most];
        int _count;

        public ReadOnlySpan<SKRectI> All => _all.AsSpan(0, _count);

        public long Size
        {
            get
            {
                var size = 0L;
                foreach (var part in All)
                    size += SizeOf(part);
                return size;
            }
        }

        public void Clear() => _count = 0;

        public void Add(SKRectI area)
        {
            if (area.IsEmpty)
                return;
            // One that has grown may take in others.
            while (Nearest(area) is var (near, more) && near >= 0 && (more <= Worth || _count == Most))
            {
                area = SKRectI.Union(_all[near], area);
                _all[near] = _all[--_count];
            }
            _all[_count++] = area;
        }

        /// <summary>The one with which it covers the fewest pixels more than both alone.</summary>
        (int, long) Nearest(SKRectI area)
        {
            var (near, least) = (-1, long.MaxValue);
            for (var i = 0; i < _count; i++)
            {
                var more = SizeOf(SKRectI.Union(_all[i], area)) - SizeOf(_all[i]) - SizeOf(area);
                if (more < least)
                    (near, least) = (i, more);
            }
            return (near, least);
        }

        static long SizeOf(SKRectI area) => (long)area.Width * area.Height;
    }
}
