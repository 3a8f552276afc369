/*
 * Steps the engine's loop by hand to check what depends on time: tasks, motions, clocks,
 * countdowns, rest between frames and stored preferences. Loop.Pass lets time go by, Loop.Frame
 * runs a single frame of a given length, and what happened is read from _lines, the clocks or the
 * scene. Tasks run on _host, which the constructor puts into the scene, so they end with it. The
 * tests of Preferences work on the real file in Home.Data.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Velmora.Engine;

namespace Velmora.Tests;

public class TimeTests : ScreenTest
{
    sealed class Host : Component;

    readonly Host _host = new();
    readonly List<string> _lines = [];

    public TimeTests() => Scene.Add(new Node("host") { _host });

    /// <summary>
    /// Writes a line at its start, after each wait and at its end. The last one stands in a finally
    /// block, so it is written both when the task runs out and when it is stopped halfway.
    /// </summary>
    IEnumerable<Wait> Say(string name, params Wait[] waits)
    {
        try
        {
            _lines.Add(name + 0);
            for (var i = 0; i < waits.Length; i++)
            {
                yield return waits[i];
                _lines.Add(name + (i + 1));
            }
        }
        finally
        {
            _lines.Add(name + " ends");
        }
    }

    [Fact]
    public void A_task_begins_at_once_and_tasks_due_together_keep_their_order()
    {
        _host.Run(Say("a", Wait.Seconds(1)));
        // Two waits of half a second fall due together with the other task's one second. That task
        // was started first and so goes first.
        _host.Run(Say("b", Wait.Seconds(0.5f), Wait.Seconds(0.5f)));
        Assert.Equal(["a0", "b0"], _lines);
        Loop.Pass(0.99);
        Assert.Equal(["a0", "b0", "b1"], _lines);
        Loop.Pass(0.05);
        Assert.Equal(["a0", "b0", "b1", "a1", "a ends", "b2", "b ends"], _lines);
    }

    [Fact]
    public void A_task_ends_with_its_owner_and_a_failing_one_alone()
    {
        _host.Run(Say("a", Wait.Seconds(1)));
        _host.Run(Fail());
        // Started without an owner. Both its waits are over within one frame, the second at its
        // end, so the task that waits for it goes on only in the next.
        var other = Routine.Start(Say("b", Wait.Frame, Wait.FrameEnd));
        _host.Run(Say("c", other));
        Loop.Frame();
        // The exception is reported and doesn't come out of Loop.Frame; the other tasks of the
        // same host and frame still run.
        Expect<DivideByZeroException>();
        Assert.Equal(["a0", "b0", "c0", "b1", "b2", "b ends"], _lines);
        Loop.Frame();
        Assert.Equal(["c1", "c ends"], _lines[6..]);
        // Stops the task at once, in the middle of its wait: "a ends" is written without an "a1",
        // and nothing follows when the second is over.
        _host.Node.Active = false;
        Assert.Equal("a ends", _lines[^1]);
        Loop.Pass(2);
        Assert.Equal("a ends", _lines[^1]);

        static IEnumerable<Wait> Fail()
        {
            yield return Wait.Frame;
            throw new DivideByZeroException();
        }
    }

    [Fact]
    public void Motions_by_an_amount_add_up_and_the_later_target_wins()
    {
        var node = Scene.Add(new Node("n", Place.Centre(10, 10)));
        node.MoveTo(100, 0, 1).With(Eases.Linear);
        node.MoveBy(0, 50, 1).With(Eases.Linear);
        Loop.Pass(0.5);
        // Halfway, the motion to a target gives 50 across and the one by an amount 25 down. The
        // margin of 2 allows for time passing in whole frames.
        Assert.True(Vector2.Distance(new(50, 25), node.Position) < 2, $"{node.Position}");
        var done = 0;
        // Takes over from the first motion, which would otherwise still pull towards 100.
        node.MoveTo(0, 0, 0.5f).Then(() => done++);
        Loop.Pass(1);
        Assert.Equal(1, done);
        Assert.True(Math.Abs(node.X) < 0.01f, $"{node.Position}");

        node.Shake(20, 20, 0.3f);
        node.FadeTo(0, 1).Then(() => done++);
        // Ends the running motions without calling what was to follow them, so done stays at 1.
        node.Remove();
        Loop.Pass(1.5);
        Assert.Equal(1, done);
    }

    [Fact]
    public void A_long_frame_counts_in_full_for_countdowns_only()
    {
        var (now, time) = (Clock.Now, Clock.Time);
        Loop.Frame(5);
        Assert.Equal(5, Clock.Now - now, 3);
        // Time for motions moves by at most 0.33 seconds a frame, so that they don't leap to their
        // end after a stall, while Now takes all five.
        Assert.Equal(0.33, Clock.Time - time, 3);
    }

    /// <summary>Somebody holds the window by its frame for five seconds; then the machine sleeps for five.</summary>
    [Fact]
    public void The_program_runs_while_any_of_its_threads_does()
    {
        var pulse = new Pulse();
        Assert.Equal(1, pulse.Beat(1));
        // Stands for the other thread, which keeps beating every quarter of a second up to 6.
        // After that, 5.9 gives 6, as time doesn't run back; the five seconds up to 11.1 count as
        // sleep and add nothing; the one second up to 12.1 counts in full.
        for (var beside = 1.25; beside <= 6; beside += 0.25)
            pulse.Beat(beside);
        // It has looked at the clock before the other thread, and comes after it.
        foreach (var (now, awake) in new[] { (5.9, 6), (6.1, 6.1), (11.1, 6.1), (12.1, 7.1) })
            Assert.Equal(awake, pulse.Beat(now), 3);
    }

    /// <summary>On an old computer three seconds go by, and then it sleeps for five. The server's games stand still meanwhile, its calendar doesn't.</summary>
    [Theory]
    [InlineData("table/turn", "Slot3", "player/Seconds/Text", -3)]
    [InlineData("kang/others' turn", "Slot4", "player/Seconds/Text", -3)]
    [InlineData("hilo/bets", "Rim", "Clock/Text", -3)]
    [InlineData("arena/fight", "Arena0", "Clock/Seconds", -3)]
    [InlineData("arena/fight", "Tab0", "Time", -3)]
    [InlineData("boxing/round", "Progress", "Clock/Seconds", -3)]
    [InlineData("boxing/break", "Progress", "Clock/Seconds", -3)]
    [InlineData("ladder/matching", "Matching", "Timer", 3)]
    [InlineData("race/at a table", "BtnQuickTournament", "Face/Time", -8)]
    public void Long_frames_make_no_countdown_late(string trial, string place, string label, int passes)
    {
        Trials.Trial.Named(trial).Open();
        var before = Seconds();
        // Six frames of 0.2 and one of 1.8 make the three seconds, the long one being more than a
        // motion would be given.
        foreach (var frame in new[] { 0.2, 0.2, 0.2, 1.8, 0.2, 0.2, 0.2 })
            Loop.Frame(frame);
        // Five seconds pass of which the program was awake for none. Countdowns of games lose 3,
        // the time spent matching gains 3, and the calendar's countdown loses 3 + 5 = 8.
        Loop.Step(5, awake: 0);
        Loop.End();
        Assert.Equal(passes, Seconds() - before);

        // Reads only what follows the last colon, so a case must not cross a full minute between
        // the two readings.
        int Seconds() => int.Parse(Scene.Find(place)!.Find(label)!.Get<Label>()!.Text.Split(':')[^1]);
    }

    [Fact]
    public void A_frame_in_which_nothing_happens_allocates_nothing()
    {
        for (var i = 0; i < 100; i++)
            Scene.Add(new Node("n" + i) { new Host() });
        Loop.Pass(0.5);
        Assert.True(Loop.NeedsDrawing);
        using var canvas = new OffscreenCanvas(64, 36);
        // Drawing once settles what was open. In the hundred frames measured after it, nothing may
        // ask for drawing or take memory.
        Loop.Draw(canvas.Canvas);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
            Loop.Frame(1 / 60.0, canvas.Canvas);
        Assert.False(Loop.NeedsDrawing);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    /// <summary>One motion that does not rest keeps the whole program busy.</summary>
    [Theory]
    [InlineData("login/ways in")]
    [InlineData("lobby/normal")]
    [InlineData("table/standing")]
    public void Screens_rest_while_nobody_looks(string trial)
    {
        // An offer that another test has made would be counted down in the lobby.
        Client.Game.Forget();
        Trials.Trial.Named(trial).Open();
        Loop.Frame(100);
        // Gives the motions that open a screen time to finish. The drawing after it clears the
        // flag, so that only the last second counts.
        Loop.Pass(8);
        using var canvas = new OffscreenCanvas(64, 36);
        Loop.Draw(canvas.Canvas);
        Loop.Pass(1);
        Assert.False(Loop.NeedsDrawing);
    }

    [Theory]
    [InlineData("login/ways in")]
    [InlineData("lobby/normal")]
    [InlineData("table/seated")]
    public void A_closed_scene_is_let_go(string trial)
    {
        var scene = OpenAndClose(Trials.Trial.Named(trial));
        Loop.Frame();
        GC.Collect();
        Assert.False(scene.IsAlive);
    }

    /// <summary>
    /// Kept out of the caller, whose stack could otherwise still hold the scene and keep it alive
    /// through the collection.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static WeakReference OpenAndClose(Trials.Trial trial)
    {
        trial.Open();
        var scene = new WeakReference(Scene.Find("CanvasMain"));
        Scene.Clear();
        return scene;
    }

    [Fact]
    public void Preferences_survive_and_a_damaged_file_is_set_aside()
    {
        Preferences.Set("number", 5);
        // Written without decimals, 2 looks like a whole number in the file and must still be read
        // as a float.
        Preferences.Set("whole decimal", 2f);
        Preferences.Set("text", "สวัสดี");
        Preferences.Set("gone", 1);
        Preferences.Delete("gone");
        // The frame stores what was set, without a call to Save.
        Loop.Frame();
        Preferences.Reload();
        Assert.Equal((5, 2f, "สวัสดี", false), (Preferences.GetInt("number"), Preferences.GetFloat("whole decimal"), Preferences.GetString("text"), Preferences.Has("gone")));

        var file = Path.Combine(Home.Data, "preferences.json");
        using (var scanned = InTheWay.Hold(file))
        {
            // Reload itself doesn't fail; the first value asked for does. A file that can't be
            // opened must not pass for an empty one, or its values would seem to be lost. Once it
            // is let go while being asked for, the read succeeds.
            Preferences.Reload();
            Assert.Throws<IOException>(() => Preferences.GetInt("number"));
            InTheWay.UntilAsked(scanned.Dispose, () => Assert.Equal(5, Preferences.GetInt("number")));
        }

        // Cut after 20 characters it is no longer valid JSON. Values then fall back to their
        // defaults, and the damaged file is kept under another name.
        File.WriteAllText(file, File.ReadAllText(file)[..20]);
        Preferences.Reload();
        Assert.Equal(0, Preferences.GetInt("number"));
        Assert.Single(Directory.GetFiles(Home.Data, "preferences-damaged-*"));
    }

    [Fact]
    public void What_another_window_has_changed_stays_changed()
    {
        Preferences.Set("signed in", "me");
        Preferences.Set("language", "th");
        Preferences.Save();
        var file = Path.Combine(Home.Data, "preferences.json");
        File.WriteAllText(file, """{ "language": "th", "sound": 1 }""");
        Preferences.Set("language", "en");
        // The change to "language" is still unsaved here and must reach the file. Only that key is
        // written over what the other window left, so "signed in" stays gone and "sound" stays.
        Preferences.Reload();
        Assert.Equal((false, 1, "en"), (Preferences.Has("signed in"), Preferences.GetInt("sound"), Preferences.GetString("language")));
    }

    [Fact]
    public void Preferences_that_could_not_be_stored_are_stored_later()
    {
        Preferences.Save();
        // A folder bearing the name of the temporary file makes the next Save fail. That mustn't
        // throw or forget the change, as the Save after the folder is gone has to store it.
        var inTheWay = Directory.CreateDirectory(Path.Combine(Home.Data, $"preferences.json.{Environment.ProcessId}.new"));
        Preferences.Set("late", 7);
        Preferences.Save();
        inTheWay.Delete();
        Preferences.Save();
        Preferences.Reload();
        Assert.Equal(7, Preferences.GetInt("late"));
    }
}
