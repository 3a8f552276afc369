// ./look                  all trials in a window: arrow keys change, R begins again
// ./look dialog           those whose name holds the word
// ./look --shot DIR       a picture of each, without a window
// ./look --size 1440x720  with --shot: in a window of another shape
using SkiaSharp;
using Velmora.Client;
using Velmora.Engine;
using Velmora.Trials;

var size = new SKSizeI((int)Screen.ReferenceWidth, (int)Screen.ReferenceHeight);
// Only a value with exactly two parts around an "x" counts; otherwise the option stays in args and
// is taken for a search word. Parts that are no numbers throw.
if (Array.IndexOf(args, "--size") is >= 0 and var sized && sized + 1 < args.Length && args[sized + 1].Split('x') is [var width, var height])
{
    size = new(int.Parse(width), int.Parse(height));
    args = [.. args[..sized], .. args[(sized + 2)..]];
}
var shot = Array.IndexOf(args, "--shot");
var folder = shot >= 0 && shot + 1 < args.Length ? args[shot + 1] : null;
// Leaves out --shot and the folder after it. Without --shot its index is -1 and i != shot + 1
// would drop the first word, hence the last condition.
var words = args.Where((a, i) => i != shot && i != shot + 1 || shot < 0).ToArray();
// Each word must be in the name, in any case; without words all trials remain.
var trials = Trial.All.Where(t => words.All(w => t.Name.Contains(w, StringComparison.OrdinalIgnoreCase))).ToArray();
if (trials.Length == 0)
{
    Console.Error.WriteLine("There is no such trial. These are: " + string.Join(", ", Trial.All.Select(t => t.Name)));
    return 1;
}

if (shot >= 0)
{
    folder ??= "artifacts/look";
    Directory.CreateDirectory(folder);
    using var canvas = new OffscreenCanvas(size.Width, size.Height);
    Screen.Fit(size.Width, size.Height);
    foreach (var trial in trials)
    {
        trial.Open();
        Loop.Redraw();
        Loop.Draw(canvas.Canvas);
        // "panel/raise more" becomes panel-raise_more.png.
        var file = Path.Combine(folder, trial.Name.Replace('/', '-').Replace(' ', '_') + ".png");
        canvas.Save(file);
        Console.WriteLine(file);
        // A seam is reported, but the exit code stays 0.
        if (Seams.Find(canvas) is { } seam)
            Console.Error.WriteLine($"{trial.Name}: {seam}");
    }
    return 0;
}

using var speaker = AudioDevice.Open();
AudioSource.Device = speaker;
SoundManager.LoadClips(new LocalBundles());
var at = 0;
WindowLoop.Expected = true;
trials[at].Open();
WindowLoop.Run(new("Velmora: " + trials[at].Name), () =>
{
    var step = Input.Pressed(Key.Right) || Input.Pressed(Key.Down) ? 1 : Input.Pressed(Key.Left) || Input.Pressed(Key.Up) ? -1 : 0;
    if (step == 0 && !Input.Pressed(Key.R))
        return;
    // Adding the length keeps the index from going below 0: from the first of five, one step back
    // gives 4. With R the step is 0 and the same trial begins again.
    at = (at + step + trials.Length) % trials.Length;
    trials[at].Begin();
    Console.WriteLine(trials[at].Name);
});
return 0;
