/*
 * Reads a skeleton and its timelines from the content bundles once per kind and shares them
 * through static properties. Figure makes a new figure on the shared skeleton at each call, and
 * its pictures are looked up by path in the bundle kept in _pictures.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A figure with its pictures and timelines, as the content bundles have them.</summary>
public sealed class Motions
{
    static Motions? _cocks, _boxers, _sparks;

    readonly string _pictures;

    Motions(string figures, string skeleton, string timelines, string list)
    {
        _pictures = figures;
        Skeleton = Skeleton.Read(Text(figures, skeleton));
        Timelines = Timeline.ReadAll(Text(timelines, list));
    }

    /// <summary>
    /// Read on first use and then kept. If reading throws, the field stays null and the next access
    /// tries again.
    /// </summary>
    public static Motions Cocks => _cocks ??= new("chicken_component", "cock", "chicken_timeline", "cocks");
    public static Motions Boxers => _boxers ??= new("boxing_timeline", "boxer", "boxing_timeline", "boxing");

    /// <summary>What flies around in both arenas.</summary>
    public static Motions Sparks => _sparks ??= new("chicken_effect", "spark", "chicken_effect", "sparks");

    /// <summary>What an arena's panels play.</summary>
    public static IReadOnlyDictionary<string, Timeline> Panels(string bundle, string list) => Timeline.ReadAll(Text(bundle, list));

    public Skeleton Skeleton { get; }
    public IReadOnlyDictionary<string, Timeline> Timelines { get; }

    public Figure Figure() => new(Skeleton, path => Game._BundleLoader?.Load<Sprite>(_pictures, path));

    /// <summary>
    /// A missing loader or text throws here, whereas a picture without a loader is just null.
    /// </summary>
    static string Text(string bundle, string name) =>
        Game._BundleLoader?.Load<string>(bundle, name) ?? throw new InvalidDataException($"{bundle} has no {name}");
}
