using System.Numerics;
using SkiaSharp;

namespace Velmora.Engine;

/// <summary>
/// What is left of a window that closes: its picture, which shrinks and fades while everything else goes on as if the window had never
/// been there.
/// </summary>
public sealed class Afterimage : Drawing
{
    const float Seconds = 0.15f, Smallest = 0.85f;

    /// <summary>Pixels to a unit. In so short a time nobody sees more, and the next frame must not wait.</summary>
    const float Finest = 1.5f;

    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);
    static Node? _last;

    readonly SKPaint _paint = new();
    readonly SKImage _picture;

    Afterimage(SKImage picture) => _picture = picture;

    /// <summary>Called while the window still shows. Where only tests look, or nobody has seen it yet, nothing is left.</summary>
    /// <param name="stays">So many seconds it stands there as it was, for something that comes in its place.</param>
    public static void Leave(Node window, float stays = 0)
    {
        if (!WindowLoop.Expected || Scene.Next is not null || !window.Shown || window.Arrival is { Complete: false })
            return;
        End();
        var scale = MathF.Min(Screen.Scale, Finest);
        var size = Screen.Size * scale;
        using var surface = SKSurface.Create(new SKImageInfo((int)MathF.Round(size.X), (int)MathF.Round(size.Y)));
        Painter.PaintAlone(window, surface.Canvas, new(scale));
        var middle = (window.Find("Window") ?? window).ScreenMiddle / Screen.Size + new Vector2(0.5f);
        _last = new Node("Afterimage") { new Afterimage(surface.Snapshot()), new Leftover() };
        _last.Place = _last.Place.WithPivot(middle.X, middle.Y);
        if (stays > 0)
            _last.Add(new Block());   // what stands behind it is still to be seen
        Scene.Add(_last.OnTop(window.Order));
        _last.Index = window.Index;   // what opens now, or has just opened, lies over it
        _last.ScaleTo(Smallest, Seconds).With(Eases.Linear).After(stays);
        _last.FadeTo(0, Seconds).With(Eases.Linear).After(stays).Then(_last.Remove);
    }

    /// <summary>Something new opens: nothing old lies over it, nor in its picture of what stands behind.</summary>
    public static void End() => _last?.Remove();

    protected internal override SKRect Reach(SKRect box) => box;

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        _paint.Color = SKColors.White.WithAlpha((byte)(opacity * 255 + 0.5f));
        canvas.DrawImage(_picture, box, Smooth, _paint);
    }

    protected internal override void Destroyed()
    {
        _picture.Dispose();
        _paint.Dispose();
    }
}

/// <summary>
/// On a root that is only what something closed has left behind for a moment. It goes at once when another scene is asked for: the window may
/// keep its last picture until that one is there.
/// </summary>
public sealed class Leftover : Component;
