using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client.Qel;

/// <summary>Makes its node a canvas over the whole window that has room for the size for which a page file was drawn.</summary>
public sealed class PageCanvas(Vector2 screen_size) : Component
{
    protected override void Created()
    {
        Screen.Resized += Fit;
        Fit();
    }

    protected override void Destroyed() => Screen.Resized -= Fit;

    void Fit()
    {
        var fit = Screen.Size / screen_size;
        // A file may name no size.
        var scale = MathF.Min(fit.X, fit.Y) is var smaller && float.IsFinite(smaller) ? smaller : 1;
        Node.Scale = new(scale);
        Node.Place = Place.Centre(Screen.Width / scale, Screen.Height / scale);
    }

    /// <summary>The page grows out of nothing.</summary>
    public static void ScaleToOpen(Node page)
    {
        page.Scale = Vector2.Zero;
        page.Active = true;
        page.ScaleTo(1, 0.5f);
    }
}
