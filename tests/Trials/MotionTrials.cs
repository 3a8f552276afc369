/*
 * Makes one trial for each timeline named in the bundles and plays it on two fighters or a single
 * spark. Fight and Effect build the figures, start the motion and hand Open three functions: start
 * it, show a given moment, and tell the present one. Open puts the slider and buttons around them,
 * and Slowly decides on each update who moves the time on: the figure's own playhead, or Slowly
 * itself.
 */
using System.Numerics;
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Trials;

/// <summary>Every motion of the arenas alone. Pull the slider to hold a moment; the button lets it run, in full or a quarter of the speed.</summary>
public static class MotionTrials
{
    /// <summary>
    /// The names are read from the bundles when this class is first used; the figures are built
    /// only when a trial runs.
    /// </summary>
    public static readonly Trial[] All =
    [
        .. Names("chicken_timeline", "cocks").Select(name => new Trial("motion/cocks " + name, () => Fight(Cocks(), Motions.Cocks.Timelines[name]), 0.1f)),
        .. Names("boxing_timeline", "boxing").Select(name => new Trial("motion/boxing " + name, () => Fight(Boxers(), Motions.Boxers.Timelines[name]), 0.1f)),
        .. Names("chicken_effect", "sparks").Select(name => new Trial("motion/sparks " + name, () => Effect(Motions.Sparks.Timelines[name]), 0.1f)),
    ];

    /// <summary>
    /// Uses a loader of its own, as the game's may not be set yet when the list is made.
    /// </summary>
    static IEnumerable<string> Names(string bundle, string list) => Timeline.ReadAll(new LocalBundles().Load<string>(bundle, list)!).Keys;

    public static FightRing Cocks()
    {
        // Keeps a loader that is already set and only fills in a missing one.
        Game._BundleLoader ??= new LocalBundles();
        var ring = new FightRing(Motions.Cocks, apart: 300);
        ring.Blue.Wear("breed", "gold");
        ring.Red.Wear("breed", "fire");
        return ring;
    }

    public static FightRing Boxers()
    {
        Game._BundleLoader ??= new LocalBundles();
        var ring = new FightRing(Motions.Boxers, apart: 280);
        ring.Blue.Wear("skin", "tan");
        ring.Red.Wear("skin", "brown");
        ring.Red.Wear("hair", "hairs/knot");
        return ring;
    }

    static void Fight(FightRing ring, Timeline line)
    {
        var fromRight = false;
        var stage = new Node("Ring", Place.Centre(0, 0, 0, -180)) { ring };
        // The motion starts before Open, which may hold it at a moment right away.
        Play();
        // The time is read from Blue, even when Red is the one attacking.
        Open(stage, line, Play, ring.Show, () => ring.Blue.Playhead.Time,
            new Node("Side", Place.Centre(190, 56, 480, 290)) { new GoldButton("จากอีกฝั่ง", Look.Violet, () => { fromRight = !fromRight; Play(); }) });

        void Play()
        {
            // A motion for two is one fighter's attack on the other, from the side last chosen;
            // any other is played by both at once.
            if (line.ForTwo)
            {
                ring.Attack(fromRight ? ring.Red : ring.Blue, line);
                return;
            }
            ring.Play(ring.Blue, line);
            ring.Play(ring.Red, line);
        }
    }

    static void Effect(Timeline line)
    {
        Game._BundleLoader ??= new LocalBundles();
        var figure = Motions.Sparks.Figure();
        Play();
        // The playhead is stopped first, or the spark would run on from the moment that is held.
        Open(new("Spark", Place.Centre(300, 300)) { figure }, line, Play, time => { figure.Playhead.Running = false; figure.Show(time); }, () => figure.Playhead.Time);

        void Play() => figure.Play(line);
    }

    /// <summary>The slider, and a button for each speed.</summary>
    static void Open(Node what, Timeline line, Action play, Action<float> show, Func<float> now, params Node[] more)
    {
        ToolkitTrials.Ground();
        var label = new Label(Look.Counter, "");
        var slider = new SliderLook();
        // Set silently, since a change of the slider calls Hold: telling the time would otherwise
        // stop the motion it reports.
        var slowly = new Slowly(play, show, now, time => { slider.Slider.SetSilently(time / line.Length); label.Text = $"{line.Name}  {time:0.00} / {line.Length:0.0}"; }, line);
        // The slider gives a part of the whole: 0.5 of a motion of 3 seconds holds 1.5.
        slider.Slider.Changed += part => slowly.Hold(part * line.Length);
        var panel = new Node("Motion")
        {
            what, slowly,
            new Node("Time", Place.Centre(500, 50, 0, 290)) { label },
            new Node("Slider", Place.Centre(900, 24, 0, -270)) { slider },
            new Node("Play", Place.Centre(170, 56, -530, 290)) { new GoldButton("เล่น", Look.Green, () => slowly.Run(1)) },
            new Node("Slow", Place.Centre(170, 56, -340, 290)) { new GoldButton("ช้า", Look.Blue, () => slowly.Run(0.25f)) },
        };
        foreach (var node in more)
            panel.Add(node);
        Scene.Add(panel);
        // a picture of it shows the blow, or the middle
        if (WindowLoop.Window is null)
            slowly.Hold(line.Cues.Where(c => c.Blow).Select(c => c.At).DefaultIfEmpty(line.Length / 2).Last());
    }

    /// <summary>
    /// Has three states. With _held below 0 the motion runs by itself and is only reported; with
    /// _held from 0 and a speed above 0 this class moves it on; with speed 0 it stands still.
    /// </summary>
    sealed class Slowly(Action play, Action<float> show, Func<float> now, Action<float> tell, Timeline line) : Component, IUpdate
    {
        float _speed = 1, _held = -1;

        public void Hold(float time)
        {
            (_speed, _held) = (0, time);
            show(time);
            tell(time);
        }

        public void Run(float speed)
        {
            (_speed, _held) = (speed, speed < 1 ? 0 : -1);
            // Starts the motion at a slow speed too, so the figures are in it before Update shows
            // them its moments one by one.
            play();
        }

        public void Update()
        {
            if (_held < 0)
                tell(now());
            else if (_speed > 0)
            {
                // Starts over at the end: in a motion of 2 seconds, 1.99 and a step of 0.02 give
                // 0.01.
                _held = (_held + _speed * Clock.Delta) % line.Length;
                show(_held);
                tell(_held);
            }
        }
    }
}
