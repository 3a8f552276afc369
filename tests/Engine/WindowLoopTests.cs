/*
 * Runs the real window loop and pushes SDL events into its queue, to see which of them reach a
 * scene and whether the clock goes on while the window's thread stands still. The callback given
 * to RunInWindow is the script of each test: it looks at the scene's state in each frame, acts on
 * it and ends the loop with Quit. In the first test, presses are made at four moments around a
 * change of scene, and the last one alone may be felt.
 */
using SDL;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Tests;

/// <summary>What the window does around the game.</summary>
public sealed unsafe class WindowLoopTests : ScreenTest
{
    /// <summary>While its first picture is being drawn somebody presses.</summary>
    sealed class Stage(Action drawn) : Drawing
    {
        bool _drawn;

        public override void Draw(SKCanvas canvas, SKRect box, float opacity)
        {
            if (!_drawn)
                drawn();
            // Drawing repeats the press until a picture is drawn when the scene no longer opens,
            // so the whole opening is covered.
            _drawn = !Scene.Opens;
        }
    }

    [Fact]
    public void What_is_pressed_before_a_scene_is_seen_is_not_for_it()
    {
        var (felt, last, presses, releases, frames) = (new List<string>(), "", 0, 0, 0);
        Scene.Define("First", static () => new Node("First"));
        Scene.Define("Next", () =>
        {
            Press("while it is built");
            // Building takes time, so that the press made just before lies waiting when the scene
            // is ready.
            WindowLoop.Hold(0.1);
            return new Node("Next") { new Stage(() => Press("while it is drawn")), new Button(() => felt.Add("finger " + last)) };
        });
        Scene.Load("First");
        Loop.Frame();
        Input.TouchEnded += Count;
        try
        {
            RunInWindow(() =>
            {
                if (Input.Pressed(Key.A))
                    felt.Add("key " + last);
                if (Scene.Name == "First" && WindowLoop.HasBegun)
                    Scene.Load("Next");
                else if (Scene.Name == "Next" && Scene.Opens)
                    Press("while the last one is still seen");
                else if (Scene.Name == "Next" && ++frames == 1)
                    Press("in time");
                else if (frames == 4)
                    WindowLoop.Quit();
            });
        }
        finally
        {
            Input.TouchEnded -= Count;
        }
        Assert.Equal(["finger in time", "key in time"], felt);
        // Presses that the scene does not feel must still end as touches, or a finger would seem
        // to stay down.
        Assert.Equal(presses, releases);

        void Count(Pointer pointer) => releases++;

        void Press(string when)
        {
            (last, presses) = (when, presses + 1);
            Push(new() { tfinger = new() { type = SDL_EventType.SDL_EVENT_FINGER_DOWN, fingerID = (SDL_FingerID)77, x = 0.5f, y = 0.5f } });
            Push(new() { tfinger = new() { type = SDL_EventType.SDL_EVENT_FINGER_UP, fingerID = (SDL_FingerID)77, x = 0.5f, y = 0.5f } });
            Push(new() { key = new() { type = SDL_EventType.SDL_EVENT_KEY_DOWN, key = SDL_Keycode.SDLK_A, down = true } });
        }
    }

    /// <summary>A server plays on while somebody holds the window by its frame, which stops its thread.</summary>
    [Fact]
    public void Countdowns_go_on_while_the_window_is_held()
    {
        var (awake, held) = (0.0, false);
        RunInWindow(() =>
        {
            if (held)
            {
                WindowLoop.Quit();
            }
            else if (WindowLoop.HasBegun)
            {
                (awake, held) = (Clock.Awake, true);
                // Sleeping in the callback stops the thread, as a held window frame does. The
                // clock must have gained these 3.2 s by the next frame.
                Thread.Sleep(3200);
            }
        });
        Assert.InRange(Clock.Awake - awake, 3.2, 60);
    }

    /// <summary>
    /// SDL copies the event into its queue, so a pointer to the parameter is enough.
    /// </summary>
    static void Push(SDL_Event e) => SDL3.SDL_PushEvent(&e);
}
