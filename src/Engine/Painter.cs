using SkiaSharp;

namespace Velmora.Engine;

/// <summary>Draws the tree: from the back to the front, each component under its node's matrix.</summary>
static class Painter
{
    static SKMatrix _canvas;
    static readonly SKPaint Layer = new();

    /// <summary>How far shadows, glows and letters may reach beyond their boxes when a group fades. A layer costs by its size.</summary>
    const float Beyond = 48;

    public static void Paint(SKCanvas canvas, float aside)
    {
        // The canvas' origin lies in the middle of the window.
        _canvas = new(Screen.Scale, 0, (Screen.Width / 2 + aside) * Screen.Scale, 0, Screen.Scale, Screen.Height / 2 * Screen.Scale, 0, 0, 1);
        var roots = Scene.Roots;
        for (var i = 0; i < roots.Count; i++)
            Paint(canvas, roots[i], 1);
        canvas.ResetMatrix();
    }

    static void Paint(SKCanvas canvas, Node node, float opacity)
    {
        if (!node.Shown || node.Gone)
            return;
        opacity *= MathF.Min(node.Opacity, 1);   // fades may overshoot
        if (opacity < 0.004f)
            return;

        var saved = -1;
        if (node.Clips)
        {
            saved = canvas.Save();
            canvas.SetMatrix(Place(node));
            if (node.ClipRadius > 0)
            {
                using var round = new SKRoundRect(node.Box, node.ClipRadius);
                canvas.ClipRoundRect(round, SKClipOperation.Intersect, true);
            }
            else
            {
                canvas.ClipRect(node.Box, SKClipOperation.Intersect, true);
            }
        }
        // Two things on top of each other must fade as one, or the lower one shines through.
        if (opacity < 0.996f && CountDrawn(node, 0) > 1)
        {
            Layer.Color = new SKColor(255, 255, 255, (byte)(opacity * 255 + 0.5f));
            canvas.SetMatrix(_canvas);
            var bounds = SKRect.Empty;
            Cover(node, ref bounds);
            bounds.Inflate(Beyond, Beyond);
            var layer = canvas.SaveLayer(bounds, Layer);
            if (saved < 0)
                saved = layer;
            opacity = 1;
        }

        var components = node.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is Drawing { Failed: false } drawing)
            {
                canvas.SetMatrix(Place(node));
                Draw(canvas, drawing, node.Box, opacity);
            }
        var children = node.Children;
        for (var i = 0; i < children.Count; i++)
            Paint(canvas, children[i], opacity);

        if (saved >= 0)
            canvas.RestoreToCount(saved);
    }

    /// <summary>A fault costs this one drawing, not the frame; it is not tried again.</summary>
    static void Draw(SKCanvas canvas, Drawing drawing, SKRect box, float opacity)
    {
        var saved = canvas.SaveCount;
        try
        {
            drawing.Draw(canvas, box, opacity);
        }
        catch (Exception e)
        {
            canvas.RestoreToCount(saved);
            drawing.Failed = true;
            Loop.Fault($"{drawing} can't be drawn", e);
        }
    }

    /// <summary>Grows the box, in units of the canvas, until everything that is drawn here and below lies in it.</summary>
    static void Cover(Node node, ref SKRect bounds)
    {
        var components = node.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is Drawing)
            {
                var box = node.Matrix.MapRect(node.Box);
                bounds = bounds.IsEmpty ? box : SKRect.Union(bounds, box);
                break;
            }
        var children = node.Children;
        for (var i = 0; i < children.Count; i++)
            if (children[i].Shown)
                Cover(children[i], ref bounds);
    }

    static int CountDrawn(Node node, int count)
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
}
