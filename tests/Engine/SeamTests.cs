/*
 * Draws screens to an off-screen canvas and has Seams.Find look for places where a picture drawn
 * in parts differs from the same picture drawn whole. Find gives null when there is no difference
 * and otherwise a text naming the drawing behind it, so both tests rest on that one result.
 */
using SkiaSharp;
using Velmora.Engine;
using Velmora.Trials;

namespace Velmora.Tests;

public sealed class SeamTests : ScreenTest
{
    /// <summary>./look --shot does the same with all trials.</summary>
    [Theory]
    [InlineData("table/in motion")]
    [InlineData("table/winner")]
    [InlineData("lobby/fullest")]
    [InlineData("login/ways in")]
    [InlineData("panel/squeeze")]
    public void Drawn_in_parts_a_picture_is_the_same(string trial)
    {
        Trial.All.First(t => t.Name.StartsWith(trial)).Open();
        using var canvas = new OffscreenCanvas(1280, 720);
        var seam = Seams.Find(canvas, 200);
        Assert.True(seam is null, seam);
    }

    [Fact]
    public void A_drawing_that_changes_unsaid_is_named()
    {
        Scene.Add(new Node("secret") { new Secretive() });
        using var canvas = new OffscreenCanvas(1280, 720);
        Assert.Contains("Secretive", Seams.Find(canvas));
    }

    /// <summary>
    /// Moves its square on every update without telling the engine that the drawing has changed,
    /// which is just what Find has to notice.
    /// </summary>
    sealed class Secretive : Drawing, IUpdate
    {
        float _x;

        public void Update() => _x++;

        public override void Draw(SKCanvas canvas, SKRect box, float opacity)
        {
            using var paint = new SKPaint { Color = SKColors.White };
            canvas.DrawRect(_x, 0, 50, 50, paint);
        }
    }
}
