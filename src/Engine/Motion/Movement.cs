/*
 * Turns a timeline's rows into keys once, in the constructor, then answers for a given time what
 * value a part's property has and which picture it shows. Rest and Move add to the tracks through
 * Add, which builds on the last key there, so the order of the rows counts. Get and Picture only
 * read, and fall back on the skeleton where nothing was recorded.
 */
using System.Globalization;

namespace Velmora.Engine;

/// <summary>The rows of one figure in a timeline, as a track for each part and property that they move.</summary>
public sealed class Movement
{
    /// <summary>
    /// The stride of _tracks: a Property value of this size or more would land in the next part's
    /// slots.
    /// </summary>
    const int Properties = 6;

    readonly record struct Key(float At, float Value, Ease Ease);

    readonly Skeleton _skeleton;
    /// <summary>
    /// Null where nothing moves; otherwise the first key is the rest value at time 0, so a track is
    /// never empty.
    /// </summary>
    readonly List<Key>?[] _tracks;
    readonly List<(float At, string Picture)>?[] _pictures;

    internal Movement(List<Dictionary<string, object>> rows, Skeleton skeleton)
    {
        _skeleton = skeleton;
        _tracks = new List<Key>?[skeleton.Parts.Length * Properties];
        _pictures = new List<(float, string)>?[skeleton.Parts.Length];
        var end = 0f;
        foreach (var row in rows)
        {
            var at = Number(row["at"]);
            // Without "from" a row begins where the last one ended, its hold included: after at 1
            // and hold 0.5, a row at 2 moves from 1.5 to 2.
            var from = row.TryGetValue("from", out var written) ? Number(written) : Math.Min(end, at);
            var ease = row.TryGetValue("ease", out var name) ? Eases.Named((string)name) : Eases.InOutSine;
            if (row.ContainsKey("rest"))
                Rest(from, at, ease, row);
            // Only cells that hold a dictionary name parts; "at", "ease" and the like are passed
            // over.
            foreach (var (part, values) in row)
                if (values is Dictionary<object, object> moved)
                    foreach (var index in skeleton.Named(part))
                        foreach (var (property, value) in moved)
                            Move(index, (string)property, value, from, at, ease);
            end = at + (row.TryGetValue("hold", out var held) ? Number(held) : 0);
        }
    }

    internal float Get(int part, Property property, float time)
    {
        if (_tracks[part * Properties + (int)property] is not { } track)
            return _skeleton.Parts[part].Rest[(int)property];
        var before = track[0];
        foreach (var key in track)
        {
            // With keys 0 at 1 and 10 at 2, time 1.5 gives 10 times Ease(0.5). Of two keys at the
            // same time the later one wins.
            if (key.At > time)
                return before.Value + (key.Value - before.Value) * key.Ease((time - before.At) / (key.At - before.At));
            before = key;
        }
        return before.Value;
    }

    internal string Picture(int part, float time)
    {
        var shown = _skeleton.Parts[part].Picture;
        foreach (var (at, picture) in _pictures[part] ?? [])
            if (at <= time)
                shown = picture;
        return shown;
    }

    /// <summary>Everything that was moved before goes back, unless the row itself says where to.</summary>
    void Rest(float from, float at, Ease ease, Dictionary<string, object> row)
    {
        for (var part = 0; part < _pictures.Length; part++)
        {
            for (var property = 0; property < Properties; property++)
                if (_tracks[part * Properties + property] is { } track && !Says(part, ((Property)property).ToString()))
                    Add(track, from, at, _skeleton.Parts[part].Rest[property], ease);
            // Pictures don't blend: the change comes at the row's beginning.
            if (_pictures[part] is { } pictures && !Says(part, nameof(Picture)))
                pictures.Add((from, _skeleton.Parts[part].Picture));
        }

        bool Says(int part, string property) => row.Any(cell =>
            cell.Value is Dictionary<object, object> moved && moved.ContainsKey(property.ToLowerInvariant()) && _skeleton.Named(cell.Key).Contains(part));
    }

    void Move(int part, string property, object value, float from, float at, Ease ease)
    {
        if (property == "picture")
            (_pictures[part] ??= []).Add((from, (string)value));
        else if (Enum.TryParse<Property>(property, ignoreCase: true, out var known))
            Add(_tracks[part * Properties + (int)known] ??= [new(0, _skeleton.Parts[part].Rest[(int)known], Eases.Linear)], from, at, Number(value), ease);
        else
            throw new FormatException($"nothing can be moved by its {property}");
    }

    /// <summary>Stays where it is until the movement begins.</summary>
    static void Add(List<Key> track, float from, float at, float value, Ease ease)
    {
        // Repeats the last value as a key, never earlier than the last key, so that the easing
        // starts at "from".
        track.Add(new(Math.Max(from, track[^1].At), track[^1].Value, Eases.Linear));
        track.Add(new(at, value, ease));
    }

    static float Number(object written) => float.Parse((string)written, CultureInfo.InvariantCulture);
}
