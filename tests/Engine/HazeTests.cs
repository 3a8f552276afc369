/*
 * Tests what is seen behind windows while they open, stay and close: the haze, the veil and the
 * fading picture that a closed window leaves. Frames are drawn on an offscreen canvas and single
 * pixels read back, while a counting drawing tells how often the ground was really painted.
 * Loop.Frame without a canvas only moves things on, so it adds nothing to that count.
 * WindowLoop.Expected is static and is switched on just around the call that closes a window, then
 * off again.
 */
using SkiaSharp;
using Velmora.Client;
using Velmora.Engine;
using Velmora.Trials;

namespace Velmora.Tests;

/// <summary>What stands behind an open window.</summary>
public sealed class HazeTests : ScreenTest
{
    sealed class Counter : Drawing
    {
        public int Drawn;

        public override void Draw(SKCanvas canvas, SKRect box, float opacity)
        {
            Drawn++;
            using var paint = new SKPaint { Color = SKColors.Red };
            canvas.DrawRect(box, paint);
        }

        /// <summary>
        /// Reports a change without making one: the box stays the same red, so only the count can
        /// tell that it was painted again.
        /// </summary>
        public void Touch() => Changed();
    }

    /// <summary>
    /// Black at 128 of 255 leaves about half of what lies below: 255 becomes 127, hence the range
    /// of 125 to 130 in the first test.
    /// </summary>
    sealed class Half : Material
    {
        public override void Paint(SKCanvas canvas, SKRect box) => canvas.DrawColor(SKColors.Black.WithAlpha(128), SKBlendMode.SrcOver);
    }

    readonly OffscreenCanvas _canvas = new(1280, 720);
    readonly Counter _behind = new();

    int Red(int x) => At(x, 360).Red;

    /// <summary>
    /// Counts pixels from the top left corner, so the middle is (640, 360). The snapshot is taken
    /// anew with each call and shows what the last drawn frame left.
    /// </summary>
    SKColor At(int x, int y)
    {
        using var image = _canvas.Snapshot();
        using var pixels = SKBitmap.FromImage(image);
        return pixels.GetPixel(x, y);
    }

    [Fact]
    public void It_is_drawn_once_and_softly_and_again_when_the_window_has_gone()
    {
        Scene.Add(new Node("behind", Place.Centre(400, 400)) { _behind });
        var window = Scene.Add(new Node("window") { new Haze(new Half()) }.OnTop(1));
        Loop.Frame(canvas: _canvas.Canvas);
        Assert.InRange(Red(640), 125, 130);
        // The square reaches from 440 to 840. A hard edge would give 127 or 0 here, so a value
        // between them shows the blur; 20 pixels further out nothing of it may be left.
        Assert.InRange(Red(440), 40, 90);
        Assert.Equal(0, Red(420));

        var drawn = _behind.Drawn;
        for (var i = 0; i < 3; i++)
        {
            // Without the haze, a touch before each frame would have the square painted three more
            // times.
            _behind.Touch();
            Loop.Frame(canvas: _canvas.Canvas);
        }
        Assert.Equal(drawn, _behind.Drawn);
        window.Remove();
        // Remove takes effect with a frame, so this one lets the window go before the next is
        // drawn.
        Loop.Frame();
        Loop.Frame(canvas: _canvas.Canvas);
        Assert.Equal((drawn + 1, 255), (_behind.Drawn, Red(640)));
    }

    [Fact]
    public void A_window_that_outlasts_the_lobby_leaves_the_game_behind_it_in_sight()
    {
        Trial.All.First(static trial => trial.Name.StartsWith("lobby/fullest")).Open();
        UIQuickTourPackageA.Open();
        Loop.Pass(0.5);
        Loop.Frame(canvas: _canvas.Canvas);
        Loop.Frame(canvas: _canvas.Canvas);
        Scene.Define("A game", () => new Node("A game") { _behind });
        Scene.Load("A game");
        Loop.Frame();
        Loop.Frame(canvas: _canvas.Canvas);
        _behind.Touch();
        Loop.Frame(canvas: _canvas.Canvas);
        // Both drawn frames must have painted the game. Had the lobby's haze stayed in front, the
        // touch would not have led to a second painting.
        Assert.Equal(2, _behind.Drawn);
    }

    [Fact]
    public void A_window_that_opens_while_the_lobby_comes_has_all_of_it_behind()
    {
        Trial.All.First(static trial => trial.Name.StartsWith("lobby/normal")).Begin();
        // The case under test: if the lobby had already come in, the rest would prove nothing.
        Assert.True(Scene.Find<UILobby>()!.Enters);
        UIQuickTourPackageA.Open();
        for (var frame = 0; frame < 60; frame++)
            Loop.Frame(canvas: _canvas.Canvas);
        var tile = At(80, 300);
        // Renew makes the veil take up what is behind it now. If the pixel stays the same, the
        // veil already showed the finished lobby.
        Scene.Find<Veil>()!.Renew();
        Loop.Frame(canvas: _canvas.Canvas);
        Assert.Equal(At(80, 300), tile);
    }

    [Fact]
    public void A_window_that_closes_is_seen_to_go_though_it_has_gone()
    {
        Templates.Register("Prefabs/Red", () => new("?") { new Node("Window", Place.Centre(400, 400)) { _behind, new Block() } });
        var windows = new Popups();
        Scene.Add(new Node("Scene") { windows });
        windows.Show("Red");
        Loop.Pass(1);
        WindowLoop.Expected = true;
        windows.Hide("Red");
        WindowLoop.Expected = false;
        // The window itself goes at once and its Block catches no more touches; only a picture of
        // it is left to fade.
        Assert.Equal((null, null), (Scene.Find("Red"), Input.Hit(default)));
        // Each step must be darker than the one before but not yet black: four times 0.03 seconds
        // make 0.12. After 0.05 more, at 0.17, the picture and its node must be gone.
        for (var (frame, before) = (0, 255); frame < 4; frame++)
        {
            Loop.Pass(0.03);
            Loop.Frame(canvas: _canvas.Canvas);
            Assert.InRange(Red(640), 1, before - 1);
            before = Red(640);
        }
        Loop.Pass(0.05);
        Loop.Frame(canvas: _canvas.Canvas);
        Assert.Equal((0, null), (Red(640), Scene.Find("Afterimage")));
    }

    [Fact]
    public void The_last_picture_before_another_scene_shows_nothing_half_faded()
    {
        Scene.Define("Next", static () => new Node("Next"));
        Templates.Register("Prefabs/Red", () => new("?") { new Node("Window", Place.Centre(400, 400)) { _behind, new Block() } });
        var windows = new Popups();
        Scene.Add(new Node("Scene") { new Panel(new Surface { Body = SKColors.Lime }), windows });
        windows.Show("Red");
        Loop.Pass(1);
        WindowLoop.Expected = true;
        windows.Hide("Red");
        WindowLoop.Expected = false;
        Loop.Frame(canvas: _canvas.Canvas);
        // Half way through the fade neither pixel is plain: the middle still has some of the
        // window, the side some of the veil.
        Assert.NotEqual(SKColors.Lime, At(640, 360));
        Assert.NotEqual(SKColors.Lime, At(20, 360));
        Scene.Load("Next");
        // The next scene is empty, so lime in both places shows that this is still the old scene,
        // with fade and veil left out.
        Loop.Frame(canvas: _canvas.Canvas);
        Assert.Equal((SKColors.Lime, SKColors.Lime), (At(640, 360), At(20, 360)));
    }

    [Fact]
    public void A_veil_is_there_from_a_scenes_first_picture_on_and_later_ones_fade_in()
    {
        Templates.Register("Prefabs/Red", static () => new("?"));
        var windows = new Popups();
        Scene.Define("Scene", () => new Node("Scene") { windows });
        Scene.Load("Scene");
        // No canvas here: the scene has not been drawn yet when the window opens, so its veil must
        // be whole at once. The second window comes after a drawn frame and has to begin at 0.2 or
        // less.
        Loop.Frame();
        windows.Show("Red");
        Assert.Equal(1, Scene.Find<Veil>()!.Node.Opacity);
        Loop.Frame(canvas: _canvas.Canvas);
        windows.Hide("Red");
        Loop.Pass(1);
        windows.Show("Red");
        Loop.Frame();
        Assert.InRange(Scene.Find<Veil>()!.Node.Opacity, 0, 0.2f);
    }

    /// <summary>
    /// Sixty frames last one second in the first case and 18 in the second, where a single frame
    /// may leap over a whole fade.
    /// </summary>
    [Theory, InlineData(1 / 60.0), InlineData(0.3)]
    public void A_window_that_opens_while_the_greeting_goes_has_the_lobby_behind(double frame)
    {
        Trial.All.First(static trial => trial.Name.StartsWith("lobby/normal")).Open();
        UISocialLoginController.Reset();
        UISocialLoginController.DoOpen();
        Loop.Pass(1.5);
        Game.FirstPurchasePackage = true;
        Click(Scene.Find("CanvasSocialLogin")!.FindBelow("Skip")!);
        for (var frames = 0; frames < 60; frames++)
            Loop.Frame(frame, _canvas.Canvas);
        var tile = At(80, 300);
        Scene.Find<Veil>()!.Renew();
        Loop.Frame(canvas: _canvas.Canvas);
        Assert.Equal(At(80, 300), tile);
    }

    [Fact]
    public void The_last_picture_of_a_dialog_lies_over_its_veil_and_behind_what_it_has_opened()
    {
        Ask(static () => Ask(static () => { }));
        Answer();
        Assert.Equal(["Afterimage", "DialogChoice"], Front());
        Answer();
        Assert.Equal(["Veil", "Afterimage"], Front());

        // The answer first opens what follows and then closes its own dialog, so the picture left
        // behind has to go below a dialog that is already there.
        static void Ask(Action then) => DialogBuilder.NewDialogChoice(new("title", "text", "yes", dialog =>
        {
            then();
            dialog.DoClose();
        }, "no", null), 3, true);

        static void Answer()
        {
            Loop.Pass(1);
            WindowLoop.Expected = true;
            Click("Confirm");
            WindowLoop.Expected = false;
            Loop.Frame();
        }

        // Roots are listed from back to front, so these are the two topmost.
        static IEnumerable<string> Front() => Scene.Roots.TakeLast(2).Select(static root => root.Name);
    }

    [Fact]
    public void A_veil_that_takes_over_is_as_thick_as_any()
    {
        Game.ShowDialog("first");
        Loop.Pass(1);
        Game.ShowDialog("second");
        // The first dialog is closed only a tenth of a second after the second has come, when the
        // veil may still be fading; it must not stay half thick.
        Loop.Pass(0.1);
        Scene.Find<UIDialog>()!.Close();
        Loop.Pass(1);
        Assert.Equal(1, Scene.Find<Veil>()!.Node.Opacity, 0.01);
    }
}
