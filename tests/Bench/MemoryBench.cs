using System.Diagnostics;
using Velmora.Engine;
using Velmora.Trials;

namespace Velmora.Bench;

/// <summary>What the program takes up at a full table, and how much more after the table was opened again and again.</summary>
static class MemoryBench
{
    const int First = 5, Last = 25;

    public static IEnumerable<(string, double)> Run()
    {
        using var canvas = new OffscreenCanvas(1280, 720);
        var early = 0.0;
        Scene.Define("Between", static () => new Node("Between"));
        for (var opening = 1; opening <= Last; opening++)
        {
            // Pictures go with their scene.
            Scene.Load("Between");
            Loop.Pass(0.1);
            TableTrials.FullInMotion();
            for (var i = 0; i < 60; i++)
                Loop.Frame(1 / 60.0, canvas.Canvas);
            if (opening == First)
                yield return ("memory.table.mb", early = WorkingSet());
        }
        yield return ("memory.growth.mb", WorkingSet() - early);
    }

    /// <summary>Without what the collector has not fetched, or not handed back to the system yet.</summary>
    static double WorkingSet()
    {
        for (var i = 0; i < 3; i++)
        {
            GC.Collect(2, GCCollectionMode.Aggressive, blocking: true, compacting: true);
            GC.WaitForPendingFinalizers();
        }
        using var own = Process.GetCurrentProcess();
        return own.WorkingSet64 / 1048576.0;
    }
}
