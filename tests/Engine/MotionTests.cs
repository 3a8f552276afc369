/*
 * Tests timelines at three levels: a pose computed for one moment, a figure whose playhead runs
 * with the loop and tells cues, and a PanelMotion that moves the nodes beside it. The expected
 * numbers belong to the motion data, so a change there can break a test though the code is right.
 * Poses are set directly and need no scene; figures and panels have to be in the scene, for
 * Loop.Pass moves them on.
 */
using Velmora.Client;
using Velmora.Engine;
using Velmora.Trials;

namespace Velmora.Tests;

public class MotionTests : ScreenTest
{
    /// <summary>
    /// Runs before each test, so the local bundles are in place by the time a test reads from
    /// Motions.
    /// </summary>
    public MotionTests() => Game._BundleLoader = new LocalBundles();

    static Motions Of(string name) => name switch { "cocks" => Motions.Cocks, "boxing" => Motions.Boxers, _ => Motions.Sparks };

    /// <summary>The same figures as art/motion.py draws, which its strips were judged by.</summary>
    [Theory]
    [InlineData("cocks", "leap", "attacker", 0.8f, "foot_right", 224.0f, 186.0f, 80.0f)]
    [InlineData("cocks", "leap", "attacker", 0.8f, "tail", 55.9f, 161.5f, 41.6f)]
    [InlineData("cocks", "leap", "victim", 1.3f, "ends", -54.6f, 165.2f, 13.5f)]
    [InlineData("cocks", "walk", "self", 0.5f, "shank_left", -133.8f, 85.1f, 44.1f)]
    [InlineData("cocks", "charge", "victim", 1.0f, "band", 58.7f, 222.2f, 170.2f)]
    [InlineData("boxing", "combo", "attacker", 1.9f, "fist_right", -2.4f, 114.7f, -6.0f)]
    [InlineData("boxing", "knee", "victim", 1.2f, "sock_left", 42.4f, 116.6f, -0.2f)]
    [InlineData("sparks", "stars", "self", 0.75f, "bit2", 46.7f, -12.0f, 45.0f)]
    public void A_figure_stands_where_its_timeline_says(string name, string line, string who, float time, string part, float x, float y, float turn)
    {
        var motions = Of(name);
        var pose = new Pose(motions.Skeleton);
        pose.Set(motions.Timelines[line].For(who, motions.Skeleton), time);
        Assert.Equal(x, pose[part].At.X, 0.1f);
        Assert.Equal(y, pose[part].At.Y, 0.1f);
        Assert.Equal(turn, pose[part].Turn, 0.1f);
    }

    [Fact]
    public void A_timeline_tells_its_cues_once_holds_its_last_frame_and_goes_round_if_it_should()
    {
        var (leap, stand) = (Motions.Cocks.Timelines["leap"], Motions.Cocks.Timelines["stand"]);
        var figure = Motions.Cocks.Figure();
        var cues = new List<string>();
        // A cue is noted by its sound, else its effect, else as "blow", with the seconds by which
        // it came late.
        figure.Playhead.Cued = (cue, late) => cues.Add($"{cue.Sound ?? cue.Effect ?? "blow"} {late:0.0}");
        Scene.Add(new Node("Cock") { figure });

        figure.Play(leap, "attacker");
        Loop.Pass(1);
        Assert.Equal(["flap 0.0", "dust 0.0", "blow 0.0", "blow 0.0", "squawk 0.0"], cues);
        Loop.Pass(2);
        Assert.True(figure.Playhead.Ended);
        // Three seconds have passed, but the time stays at the length of 2.0; the sixth cue came
        // after the first second.
        Assert.Equal((2.0f, 6), (figure.Playhead.Time, cues.Count));

        cues.Clear();
        figure.Play(leap, "victim");
        Loop.Pass(2);
        Assert.Empty(cues);

        figure.Play(leap, "attacker", from: 0.7f);
        // Starting at 0.7 tells at once, within Play, what was due before: the flap of about 0.5
        // and the dust of about 0.6.
        Assert.Equal(["flap 0.2", "dust 0.1"], cues);

        figure.Play(stand);
        Loop.Pass(stand.Length + 0.5);
        // What goes round moves by the slow clock.
        Assert.False(figure.Playhead.Ended);
        // One round and half a second more leave the playhead near 0.5 again.
        Assert.InRange(figure.Playhead.Time, 0.44f, 0.51f);
    }

    [Fact]
    public void Panels_move_from_where_they_stand_and_stay_at_the_end()
    {
        var line = Timeline.ReadAll("in: { length: 1, self: [ { at: 0, banner: { y: 100, fade: 0 } }, { at: 1, ease: Linear, banner: { y: 0, fade: 1 } } ] }")["in"];
        var banner = new Node("banner", Place.Centre(10, 10, 5, 7));
        var motion = new PanelMotion();
        Scene.Add(new Node("Panels") { motion, banner });
        motion.Play(line);
        // The line's offsets are added to the node's own place: 7 + 100 at the start, 7 + 50 half
        // way and 7 at the end.
        Assert.Equal((107f, 0f), (banner.Y, banner.Opacity));
        Loop.Pass(0.5);
        Assert.Equal(57, banner.Y, 0.01f);
        motion.PlayAtEnd(line);
        Assert.Equal((7f, 1f), (banner.Y, banner.Opacity));
        motion.Stop();
        Loop.Pass(1);
        // After Stop the banner stands as at the start of the line, not where it was last.
        Assert.Equal(107, banner.Y);

        // What another motion replaces is finished, not forgotten half way.
        motion.Play(line);
        Loop.Pass(0.5);
        motion.Play(Timeline.ReadAll("other: { length: 1, self: [ { at: 1, sign: { y: 10 } } ] }")["other"]);
        // The new line names only "sign", which is no node here and does no harm. The banner jumps
        // from 57 to its end at 7.
        Assert.Equal((7f, 1f), (banner.Y, banner.Opacity));
    }
}
