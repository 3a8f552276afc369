/*
 * Reads a score's text into tracks of timed notes and hands them to Render. The constructor first
 * takes in all lines: settings, tracks and parts, whose bars stay plain text. Only then does it
 * follow the form and write part after part, turning bars into notes by way of Chord and Voiced,
 * while _written moves on by each part's beats. A setting therefore holds for the whole piece
 * wherever it stands, and the last one wins. Tracks must stand before their bars, and a part
 * before one that builds on it.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Velmora.Content;

/// <summary>Reads a written score into notes, then plays them. How one is written stands in content/bgm/README.md.</summary>
sealed partial class Score
{
    /// <summary>One instrument's place in the mix.</summary>
    sealed class Track
    {
        public required string Name, Instrument;
        public double Gain = 1, Pan, Width, Room = 0.2, Echo, Ring = 1, Loose = 0.005, Low, High;
        public int Octave;
        public bool Octaves, Chords, Roots;
        public double From = 48;
        public readonly List<Played> Notes = [];
        /// <summary>What a chord track holds, and over which chord: when that changes, it changes with it.</summary>
        public (string Atom, int[]? Chord) Held;
    }

    /// <summary>What a track plays: beats from the start, pitch as a MIDI number, or a drum's stroke.</summary>
    record struct Played(double At, double Length, double Pitch, char Stroke, double Force, bool Roll);

    sealed class Part
    {
        public readonly Dictionary<string, List<string>> Lines = [];
        /// <summary>
        /// The longest line sets the length. A part needs at least one line, since Max throws on
        /// none.
        /// </summary>
        public int Bars => Lines.Values.Max(l => l.Count);
    }

    static readonly int[] _scale = [0, 2, 4, 5, 7, 9, 11];

    /// <summary>
    /// A step or several joined by +, a hold, a rest or a drum's letter, the sounding ones with
    /// their marks. Atoms need no space between them: "1+5'!-" is "1+5'!" and then "-".
    /// </summary>
    [GeneratedRegex(@"[1-7][#b]?[',]*(?:\+[1-7][#b]?[',]*)*[!?~]*|-|\.|[A-Za-z][!?~]*")]
    private static partial Regex Atoms();

    /// <summary>
    /// Swing is the share of a beat that its first half takes, so 0.5 is straight. The tail is in
    /// seconds and the pitches are MIDI numbers.
    /// </summary>
    double _tempo = 90, _swing = 0.5, _do = 60, _home = 60, _room = 1.8, _bright = 0.6, _tail;
    int _beats = 4;
    bool _loop = true;
    readonly List<Track> _tracks = [];
    readonly List<(double Hz, double Decibels)> _tones = [];
    double _written;
    readonly uint _seed;

    /// <summary>All tracks, or one of them alone.</summary>
    public static Sound Play(string text, string name, string? only = null) => new Score(text, name).Render(only);

    Score(string text, string name)
    {
        _seed = Chance.Seed(name);
        var parts = new Dictionary<string, Part>();
        string[] form = [];
        Part? part = null;
        var own = new HashSet<string>();
        foreach (var (line, number) in text.Split('\n').Select((l, i) => (l.Trim(), i + 1)))
        {
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || line[0] == '#')
                continue;
            try
            {
                if (line.Contains('|'))
                {
                    var into = part!.Lines;
                    if (words[0] != "chords" && _tracks.All(t => t.Name != words[0]))
                        throw new FormatException("no such track");
                    // A part made with "=" shares its lists with the part it came from. The first
                    // line it writes for a track itself must therefore start a new list, or the
                    // bars would land in the other part too; further lines add to that list.
                    if (own.Add(words[0]))
                        into[words[0]] = [];
                    // "| 1 2 | % |" gives "1 2" twice. The bar repeated may stand on an earlier
                    // line of the same part, but a track's first bar can't be "%", as there is
                    // nothing before it.
                    foreach (var bar in line[words[0].Length..].Trim().Trim('|').Split('|').Select(b => b.Trim()))
                        into[words[0]].Add(bar == "%" ? into[words[0]][^1] : bar);
                    continue;
                }
                switch (words[0])
                {
                    case "tempo": _tempo = Number(words[1]); break;
                    case "beats": _beats = int.Parse(words[1]); break;
                    case "swing": _swing = Number(words[1]); break;
                    case "key":
                        // "key A3 6" puts do at 57 and home at 57 + 9 = 66. Notes count from do;
                        // home only tunes the drums.
                        _do = Pitch(words[1]);
                        _home = _do + _scale[words.Length > 2 ? words[2][0] - '1' : 0];
                        break;
                    case "room": (_room, _bright) = (Number(words[1]), Number(words[2])); break;
                    case "tone": _tones.Add((Number(words[1]), Number(words[2]))); break;
                    case "once": (_loop, _tail) = (false, Number(words[1])); break;
                    case "track": _tracks.Add(ReadTrack(words)); break;
                    case "form": form = words[1..]; break;
                    case "part":
                        parts[words[1]] = part = new Part();
                        own.Clear();
                        if (words.Length == 4 && words[2] == "=")
                            foreach (var (track, bars) in parts[words[3]].Lines)
                                part.Lines[track] = bars;
                        break;
                    default: throw new FormatException($"what is {words[0]}?");
                }
            }
            catch (Exception e)
            {
                // Missing words and bad numbers throw exceptions of other kinds; here they all
                // become a FormatException with the line's number, the kind to which
                // SoundBuilder.Make adds the clip's name.
                throw new FormatException($"line {number}: {e.Message}", e);
            }
        }
        // A part named several times is written anew each time. Without a form no track gets
        // notes, and Render then refuses the first it comes to.
        foreach (var next in form)
            Write(parts.TryGetValue(next, out var p) ? p : throw new FormatException($"no part {next}"));
    }

    static double Number(string word) => double.Parse(word, CultureInfo.InvariantCulture);

    /// <summary>"A4" is 69, "F#3" is 54.</summary>
    public static double Pitch(string note) =>
        _scale["CDEFGAB".IndexOf(note[0])] + (note[1] == '#' ? 1 : note[1] == 'b' ? -1 : 0) + 12 * (note[^1] - '0' + 1);

    public static double Hz(double pitch) => 440 * Math.Pow(2, (pitch - 69) / 12);

    static Track ReadTrack(string[] words)
    {
        var track = new Track { Name = words[1], Instrument = words[2] };
        if (track.Instrument != "drums" && !Struck.All.ContainsKey(track.Instrument) && !Blown.All.ContainsKey(track.Instrument))
            throw new FormatException($"no instrument {track.Instrument}");
        // Each option that has a value takes the next word by moving i on. Decibels become a
        // factor (-6 is about 0.5), percent a fraction and milliseconds seconds.
        for (var i = 3; i < words.Length; i++)
            switch (words[i])
            {
                case "level": track.Gain = Math.Pow(10, Number(words[++i]) / 20); break;
                case "pan": track.Pan = Number(words[++i]) / 100; break;
                case "width": track.Width = Number(words[++i]) / 100; break;
                case "room": track.Room = Number(words[++i]) / 100; break;
                case "echo": track.Echo = Number(words[++i]) / 100; break;
                case "ring": track.Ring = Number(words[++i]); break;
                case "loose": track.Loose = Number(words[++i]) / 1000; break;
                case "low": track.Low = Number(words[++i]); break;
                case "high": track.High = Number(words[++i]); break;
                case "octave": track.Octave = int.Parse(words[++i]); break;
                case "octaves": track.Octaves = true; break;
                case "chords": (track.Chords, track.From) = (true, Pitch(words[++i])); break;
                case "roots": (track.Roots, track.From) = (true, Pitch(words[++i])); break;
                default: throw new FormatException($"what is {words[i]}?");
            }
        return track;
    }

    /// <summary>Puts a part behind what is already written; a line shorter than the part starts over.</summary>
    void Write(Part part)
    {
        var bars = part.Bars;
        var chords = new List<(double At, int[] Tones)>();
        if (part.Lines.TryGetValue("chords", out var names))
            for (var bar = 0; bar < bars; bar++)
            {
                var words = names[bar % names.Count].Split(' ', StringSplitOptions.RemoveEmptyEntries);
                // The words share the bar evenly: with 4 beats, the "5" of "1 5" in the second bar
                // starts at (1 + 0.5) * 4 = 6. A "-" adds no entry, so the chord before goes on.
                for (var i = 0; i < words.Length; i++)
                    if (words[i] != "-")
                        chords.Add(((bar + (double)i / words.Length) * _beats, Chord(words[i])));
            }
        foreach (var track in _tracks)
        {
            if (!part.Lines.TryGetValue(track.Name, out var line))
                continue;
            for (var bar = 0; bar < bars; bar++)
            {
                var words = line[bar % line.Count].Split(' ', StringSplitOptions.RemoveEmptyEntries);
                for (var w = 0; w < words.Length; w++)
                {
                    var atoms = Atoms().Matches(words[w]);
                    // Matches skips what it can't read, so the lengths fall short: in "1x8" only
                    // two of three characters match.
                    if (atoms.Sum(a => a.Length) != words[w].Length)
                        throw new FormatException($"{track.Name}: cannot read {words[w]}");
                    for (var a = 0; a < atoms.Count; a++)
                    {
                        // Words share the bar and atoms share their word: in "1 23 - 5" with 4
                        // beats, the 2 starts at beat 1 and the 3 at 1.5, each half a beat long.
                        var at = (bar + (w + (double)a / atoms.Count) / words.Length) * _beats;
                        var length = (double)_beats / words.Length / atoms.Count;
                        // The list is in order of time, so the last chord begun by now is the one
                        // that sounds; before the first chord this gives null.
                        Write(track, atoms[a].Value, at, length, chords.LastOrDefault(c => c.At <= at + 0.001).Tones);
                    }
                }
            }
        }
        _written += bars * _beats;
    }

    void Write(Track track, string atom, double at, double length, int[]? chord)
    {
        var notes = track.Notes;
        // On a track that follows chords, a hold under a new chord strikes the held atom again.
        // The arrays are compared by reference, and Chord makes a new one for each name written,
        // so the same chord named twice is struck twice, while "-" in the chords line lets it
        // ring. A rest clears what is held.
        if (atom == "-" && (track.Chords || track.Roots) && track.Held.Atom != null && track.Held.Chord != chord)
            atom = track.Held.Atom;
        else if (atom != "-")
            track.Held = default;
        if (atom == ".")
            return;
        // Walks back over all notes that end right here, so that each tone of "1+5" grows. Times
        // include _written, so a hold can also lengthen a note from the part before.
        if (atom == "-")
        {
            // goes on with what sounds; after a rest there is nothing to go on with
            for (var i = notes.Count - 1; i >= 0 && Math.Abs(notes[i].At + notes[i].Length - _written - at) < 0.001; i--)
                notes[i] = notes[i] with { Length = notes[i].Length + length };
            return;
        }
        var beat = at % _beats;
        // The bar's first beat gets 0.08 more, other whole beats 0.03, and a slow wave over four
        // bars up to 0.05 either way. A part's first beat has 0.68 + 0.08 - 0.036, about 0.72.
        var force = 0.68 + (beat < 0.001 ? 0.08 : beat % 1 < 0.001 ? 0.03 : 0) + 0.05 * Math.Sin(Math.PI * 2 * at / (4 * _beats) - 0.8);
        if (atom.Contains('!'))
            force = 0.95;
        if (atom.Contains('?'))
            force *= 0.6;
        var roll = atom.Contains('~');
        var bare = atom.TrimEnd('!', '?', '~');
        if (track.Instrument == "drums")
        {
            notes.Add(new(_written + at, length, 0, bare[0], force, roll));
            return;
        }
        // a tune breathes: every two bars it swells and gives way
        var written = !track.Chords && !track.Roots;
        // The factor is 0.72 where the two bars begin, 1.12 at the bar line between them and 0.72
        // again at their end.
        if (written && !atom.Contains('!'))
            force *= 0.72 + 0.4 * Math.Sin(Math.PI / 2 * (at / _beats % 2));
        foreach (var tone in bare.Split('+'))
        {
            // Steps count from 0 here. With do at 60 and the track's octave at 0, "5#'" is 60 + 7
            // + 12 + 1 = 80. Tracks that follow chords take the step as a place in the chord and
            // ignore # and b.
            var degree = tone[0] - '1';
            var octave = track.Octave + tone.Count(c => c == '\'') - tone.Count(c => c == ',');
            double pitch;
            if (track.Chords || track.Roots)
            {
                if (chord == null)
                    throw new FormatException($"{track.Name} follows chords, but there are none");
                pitch = Voiced(track, chord, degree) + 12 * octave;
                track.Held = (atom, chord);
            }
            else
                pitch = _do + _scale[degree] + 12 * octave + (tone.Contains('#') ? 1 : tone.Contains('b') ? -1 : 0);
            // high notes need more strength
            var high = written ? 0.008 * (pitch - _do - 12 * track.Octave - 7) : 0;
            // In a tune, each semitone above the fifth over do adds 0.008 and each below takes as
            // much away, so an octave above do gets 0.04 more. The clamp is needed since "!"
            // already starts at 0.95.
            notes.Add(new(_written + at, length, pitch, ' ', Math.Clamp(force + high, 0.15, 1), roll));
        }
    }

    /// <summary>
    /// A chord's tones above do. "6" is the triad on the sixth step; "6n" adds its ninth, "67" its seventh, "5s" hangs
    /// its third up to the fourth, "5o" leaves the third out, "3M" makes it major.
    /// </summary>
    static int[] Chord(string name)
    {
        // Steps past the seventh wrap into the next octave: "6" gives 9, 12 and 16, and "67" adds
        // 19. The order of adding matters, as Voiced counts a "roots" track's tones by it.
        var step = name[0] - '1';
        int Tone(int up) => _scale[(step + up) % 7] + 12 * ((step + up) / 7);
        var tones = new List<int> { Tone(0) };
        if (!name.Contains('o'))
            tones.Add(name.Contains('s') ? tones[0] + 5 : name.Contains('M') ? tones[0] + 4 : Tone(2));
        tones.Add(Tone(4));
        if (name.Contains('n'))
            tones.Add(Tone(1));
        // The first character is left out, so that "7" stays the plain triad on the seventh step.
        if (name.Length > 1 && name[1..].Contains('7'))
            tones.Add(Tone(6));
        return [.. tones];
    }

    /// <summary>
    /// The n-th tone of the chord. "roots" counts from its root, "chords" from its lowest tone above the track's bottom
    /// note, so that neighbouring chords lie close together.
    /// </summary>
    double Voiced(Track track, int[] chord, int n)
    {
        // Brings a tone into the octave that starts at From; the second % is for tones below it,
        // where the first gives a negative rest. From 55 with do at 60, chord "6" becomes 57, 60
        // and 64, and the fourth tone is 57 again an octave up, 69.
        double Up(int tone) => track.From + ((_do + tone - track.From) % 12 + 12) % 12;
        if (!track.Roots)
        {
            var tones = chord.Select(Up).Order().ToArray();
            return tones[n % tones.Length] + 12 * (n / tones.Length);
        }
        // Only the root is moved; the others keep their distance above it. From 36 with do at 60,
        // the root of "6" is 45 and its third tone 45 + 16 - 9 = 52.
        var root = Up(chord[0]);
        return root + chord[n % chord.Length] - chord[0] + 12 * (n / chord.Length);
    }
}
