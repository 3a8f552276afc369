using System.Diagnostics;
using Velmora.Engine;
using Velmora.Trials;

namespace Velmora.Bench;

/// <summary>What chips cost that lie on a dice board: the fullest board with 100 chips in the air, against the same with an empty one.</summary>
static class BoardBench
{
    const int Pairs = 101, PerSample = 3;

    public static IEnumerable<(string, double)> Run()
    {
        using var canvas = new OffscreenCanvas(1280, 720);
        var ratios = new List<double>();
        DiceTrials.FullInMotion();
        Loop.Pass(1);
        for (var i = 0; i < Pairs; i++)
        {
            DiceTrials.Cover(false);
            var empty = Time();
            DiceTrials.Cover(true);
            ratios.Add(Time() / empty);
        }
        ratios.Sort();
        yield return ("board.ratio", ratios[Pairs / 2]);

        double Time()
        {
            // What has just changed is drawn anew once; the figure is about the frames behind it.
            Loop.Frame(0, canvas.Canvas);
            var start = Stopwatch.GetTimestamp();
            for (var i = 0; i < PerSample; i++)
                Loop.Frame(1 / 60.0 / PerSample, canvas.Canvas);
            return Stopwatch.GetElapsedTime(start).TotalSeconds;
        }
    }
}
