// Prints the speed figures, one a line: name value. Words choose among them by the beginnings of their names.
using System.Globalization;
using Velmora.Bench;
using Velmora.Engine;

Log.ToTerminal = false;
(string Name, Func<IEnumerable<(string, double)>> Measure)[] all =
[
    // First, while nothing else has been loaded.
    ("memory", MemoryBench.Run),
    ("frame", FrameBench.Run),
    ("board", BoardBench.Run),
    ("arena", FrameBench.Arena),
    ("start", StartBench.Run),
    ("title", ProgramBench.Run),
    ("arena.cpu", ProgramBench.Arena),
    ("lobby", ProgramBench.Lobby),
    ("memory.hour", ProgramBench.Hour),
    ("wire", WireBench.Run),
];
try
{
    foreach (var (name, measure) in all)
        if (args.Length == 0 || args.Any(a => a.StartsWith(name) || name.StartsWith(a)))
            foreach (var (figure, value) in measure())
                Console.WriteLine($"{figure} {value.ToString("0.###", CultureInfo.InvariantCulture)}");
    return 0;
}
catch (UnmeasuredException e)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}
