using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The window keeps the picture of the scene before until all backdrops that are seen stand.</summary>
/// <param name="longer">And for so many seconds more, where most players would only see the scene flash by.</param>
sealed class LastPicture(float longer = 0) : Component
{
    /// <summary>After so many seconds an empty sky is better than a window that stands still. A busy machine takes two for the pictures.</summary>
    internal static float Longest { get; set; } = 3;

    // Who only passes through may be on the way to the next scene before this one starts.
    protected override void Created() => WindowLoop.Hold(Longest);

    protected override void Started() => Run(Hold());

    IEnumerable<Wait> Hold()
    {
        var seen = Scene.FindAll<Backdrop>().FindAll(static scenery => scenery.Node.Opacity > 0);
        var end = Clock.Time + Longest;
        WindowLoop.Hold(Longest);
        yield return Wait.Until(() => Clock.Time >= end || seen.TrueForAll(static scenery => scenery.Stands));
        WindowLoop.Hold(longer);
    }
}
