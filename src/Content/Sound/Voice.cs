/*
 * Turns a line of spelled syllables into samples. Say reads a recipe and adds an echo, while
 * Someone makes up a speaker for a crowd; both go through Speak. Speak looks the syllables up in
 * the tables and lays out one Moment per millisecond, first with voice and mouth, then with the
 * pitch over the whole syllable. Sing smooths these moments and runs a buzz and noise through
 * filters that follow them. The syllable pattern and the tables depend on each other: a sound the
 * pattern admits needs its entry.
 */
using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Velmora.Content;

/// <summary>
/// A warm voice that follows the syllables and tones of a Thai line. A buzz from the throat goes through the resonances of
/// a mouth that moves; its consonants are soft, so that the melody of the sentence comes first.
/// </summary>
static partial class Voice
{
    /// <summary>Pitch in Hz, size of the mouth (1 a man's; smaller mouths ring higher), breath in the tone, pace, sharpness of the buzz, resonances' damping.</summary>
    record struct Speaker(double Hz, double Mouth, double Breath, double Pace, double Edge, double Damping);

    /// <summary>
    /// Say looks speakers up by name and throws on one that is not listed.
    /// </summary>
    static readonly Dictionary<string, Speaker> _speakers = new()
    {
        ["male"] = new(112, 1.03, 0.05, 1.5, 0.65, 0.75),
        ["female"] = new(232, 1.18, 0.07, 1.5, 0.5, 1.1),
        ["dealer"] = new(176, 1.1, 0.14, 1.25, 0.3, 1),
    };

    /// <summary>The lowest three resonances of a man's mouth.</summary>
    static readonly Dictionary<string, double[]> _vowels = new()
    {
        ["a"] = [765, 1300, 2500], ["i"] = [280, 2360, 3000], ["u"] = [305, 740, 2350], ["e"] = [425, 2030, 2650],
        ["ae"] = [640, 1750, 2500], ["o"] = [435, 780, 2450], ["aw"] = [600, 1000, 2500], ["er"] = [480, 1350, 2450], ["eu"] = [340, 1350, 2350],
    };

    /// <summary>Where a vowel begins, where it ends, its length in seconds.</summary>
    static readonly (string Name, string From, string To, double Seconds)[] _rhymes =
    [
        ("eua", "eu", "a", 0.27), ("oei", "er", "i", 0.27), ("aai", "a", "i", 0.28), ("aao", "a", "u", 0.28), ("oi", "aw", "i", 0.26),
        ("ia", "i", "a", 0.27), ("ua", "u", "a", 0.27), ("ai", "a", "i", 0.2), ("ao", "a", "u", 0.2),
        ("aa", "a", "a", 0.26), ("ii", "i", "i", 0.25), ("uu", "u", "u", 0.25), ("ee", "e", "e", 0.25), ("oo", "o", "o", 0.25),
        ("ae", "ae", "ae", 0.25), ("aw", "aw", "aw", 0.25), ("er", "er", "er", 0.25), ("eu", "eu", "eu", 0.22),
        ("a", "a", "a", 0.13), ("i", "i", "i", 0.13), ("u", "u", "u", 0.13), ("e", "e", "e", 0.13), ("o", "o", "o", 0.13),
    ];

    /// <summary>
    /// Consonants: resonances while it lasts, seconds, level of the voice, of breath, of hiss with its pitch.
    /// </summary>
    record struct Sounding(double[] Mouth, double Seconds, double Voice, double Air = 0, double Hiss = 0, double HissHz = 0, double Release = 0);

    /// <summary>
    /// Hiss of a sound up to 0.065 s long comes only as a burst at its end, that of a longer one
    /// lasts throughout. So b and d with 0.064 are closed and then burst; a little more length
    /// would turn them into hissing sounds. The empty mouth of h means that it takes the vowel's.
    /// </summary>
    static readonly Dictionary<string, Sounding> _consonants = new()
    {
        ["m"] = new([260, 800, 2100], 0.07, 0.4), ["n"] = new([270, 1650, 2650], 0.06, 0.4), ["ng"] = new([280, 2250, 2500], 0.07, 0.38),
        ["l"] = new([340, 1250, 2700], 0.055, 0.55), ["r"] = new([370, 1350, 2000], 0.035, 0.45), ["w"] = new([310, 720, 2200], 0.06, 0.85),
        ["y"] = new([290, 2150, 2900], 0.06, 0.55), ["b"] = new([250, 850, 2200], 0.064, 0.07, 0, 0.7, 1000), ["d"] = new([250, 1650, 2600], 0.064, 0.07, 0, 0.9, 3600),
        ["p"] = new([350, 750, 2100], 0.05, 0, 0, 0.9, 900), ["t"] = new([350, 1700, 2700], 0.045, 0, 0, 1.44, 3800),
        ["k"] = new([350, 2050, 2300], 0.05, 0, 0, 1.26, 1900), ["j"] = new([300, 2050, 2800], 0.08, 0, 0, 1.3, 3300),
        ["ph"] = new([400, 900, 2300], 0.04, 0, 0, 0.9, 1000, 0.045), ["th"] = new([400, 1700, 2600], 0.035, 0, 0, 1.44, 3800, 0.045),
        ["kh"] = new([420, 1800, 2400], 0.035, 0, 0, 1.26, 1800, 0.05), ["ch"] = new([320, 2000, 2800], 0.03, 0, 0, 1.89, 3400, 0.055),
        ["s"] = new([350, 1700, 2600], 0.085, 0, 0, 0.9, 6800), ["f"] = new([350, 1000, 2300], 0.07, 0, 0, 0.54, 4200), ["h"] = new([], 0.055, 0.05, 0.3),
    };

    /// <summary>Semitones above the speaker's middle at the beginning, halfway and the end of a syllable.</summary>
    static readonly Dictionary<string, double[]> _tones = new()
    {
        ["mid"] = [0.3, 0, -0.6], ["low"] = [-1.5, -3.6, -4.6], ["fall"] = [3.6, 4.2, -3.2], ["high"] = [1.2, 2.8, 4.4], ["rise"] = [-2.2, -3.6, 3.6],
    };

    /// <summary>
    /// Onset, a second onset, vowel, final consonant, tone, marks for length: "khrap:high" gives
    /// kh, r, a, p, high and no marks. Two-letter names stand before single letters, so "aw" is
    /// read as the vowel aw and not as a with a final w.
    /// </summary>
    [GeneratedRegex("^(ng|kh|ph|th|ch|[mnlrwybdptkjsfh])?([lrw])?(eua|oei|aai|aao|ia|ua|oi|ai|ao|aa|ii|uu|ee|oo|ae|aw|er|eu|[aiueo])(ng|[mnwyptk])?:(mid|low|fall|high|rise)([<>]*)$")]
    private static partial Regex Syllable();

    /// <summary>How a line is said.</summary>
    record struct Mood(double Pitch, double Range, double Pace, double Breath, double Edge, double End, double Swell)
    {
        /// <summary>
        /// Range and Pace are factors and so start at 1; the others are added or scale an extra. A
        /// Mood left at default would have Pace 0, and Speak divides by it.
        /// </summary>
        public static readonly Mood Plain = new(0, 1, 1, 0, 0, 0, 0);
    }

    /// <summary>What throat and mouth do in one millisecond.</summary>
    struct Moment
    {
        /// <summary>
        /// Pitch is in semitones from the speaker's own, HissHz and the three F in Hz, the rest are
        /// levels. A field not set is 0.
        /// </summary>
        public double Pitch, Voice, Air, Hiss, HissHz, F1, F2, F3;
    }

    /// <summary>Reads a recipe: who speaks, in which mood, and the line as syllables with their tones.</summary>
    public static Sound Say(string recipe, string name)
    {
        // A copy, since Mood is a struct: the settings below do not reach Plain.
        var mood = Mood.Plain;
        string speaker = "male", line = "";
        foreach (var text in recipe.Split('\n').Select(l => l.Trim()).Where(l => l != "" && l[0] != '#'))
        {
            var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            // Words come in pairs of name and value, several to a line if wanted. A name without
            // its value throws.
            for (var i = 0; i < words.Length; i += 2)
                switch (words[i])
                {
                    case "speaker": speaker = words[i + 1]; break;
                    case "pitch": mood.Pitch = Number(words[i + 1]); break;
                    case "range": mood.Range = Number(words[i + 1]); break;
                    case "pace": mood.Pace = Number(words[i + 1]); break;
                    case "breath": mood.Breath = Number(words[i + 1]); break;
                    case "edge": mood.Edge = Number(words[i + 1]); break;
                    case "end": mood.End = Number(words[i + 1]); break;
                    case "swell": mood.Swell = Number(words[i + 1]); break;
                    // Takes everything after the first word, so it has to open its line; a later
                    // one replaces the line before. The break leaves only the switch, so i is
                    // moved to the end to stop the loop.
                    case "say": line = string.Join(' ', words[1..]); i = words.Length; break;
                    default: throw new FormatException($"what is {words[i]}?");
                }
        }
        var voice = Speak(_speakers[speaker], mood, line, Chance.Seed(speaker + name));
        // A quarter of a second more than the voice, as room for the echo.
        var sound = new Sound(1, voice.Length + Sound.Rate / 4, false);
        sound.Add(voice, 0, 1);
        // The echo is made from the channel that has just received the voice, so the order of the
        // two calls matters.
        sound.Add(Room.Echo(sound.Channels[0], 0.35, 0.4, false, 1).Channels[0], 0, speaker == "dealer" ? 0.3 : 0.16);
        sound.Trim();
        return sound;

        // Recipes write a point for decimals, whatever the language of the machine.
        static double Number(string word) => double.Parse(word, CultureInfo.InvariantCulture);
    }

    /// <summary>One of many in a crowd.</summary>
    public static float[] Someone(string line, double hz, uint seed, double pace, double edge) =>
        Speak(new(hz, (hz > 170 ? 1.14 : 0.98) * new Chance(seed).Between(0.86, 1.14), 0.12, pace, edge, 1.2), Mood.Plain with { Range = 1.3 }, line, seed);

    /// <summary>
    /// Lengths here are divided by pace, so a higher one speaks faster; only the breath after ph,
    /// th, kh and ch and the silence at both ends keep their length.
    /// </summary>
    static float[] Speak(Speaker speaker, Mood mood, string line, uint seed)
    {
        var moments = new List<Moment>();
        var syllables = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var pace = speaker.Pace * mood.Pace;
        // Silence that keeps the last pitch and mouth. Zeros there would be smoothed into the
        // neighbouring sounds and drag their resonances down. Before the first sound a neutral
        // mouth stands in.
        void Pause(double seconds)
        {
            var last = moments.Count > 0 ? moments[^1] : new Moment { F1 = 500, F2 = 1400, F3 = 2500 };
            for (var i = 0; i < seconds * 1000; i++)
                moments.Add(last with { Voice = 0, Air = 0, Hiss = 0 });
        }
        Pause(0.012);
        for (var s = 0; s < syllables.Length; s++)
        {
            // A comma is a word of its own with spaces around it; attached to a syllable it would
            // fail the pattern. It also counts as a place in the line when the pitch sinks.
            if (syllables[s] == ",")
            {
                Pause(0.13 / pace);
                continue;
            }
            var parts = Syllable().Match(syllables[s]);
            if (!parts.Success)
                throw new FormatException($"cannot say {syllables[s]}");
            var rhyme = _rhymes.First(r => r.Name == parts.Groups[3].Value);
            var (from, to) = (_vowels[rhyme.From], _vowels[rhyme.To]);
            var last = s == syllables.Length - 1;
            // The test for last comes first and keeps the index inside the array.
            var pause = last || syllables[s + 1] == ",";
            // A syllable before a pause is drawn out, the others alternate a little. Each >
            // lengthens by 1.3 and each < shortens by as much. A final "aa" with one > from the
            // male speaker has 1.35 × 1.3 / 1.5 = 1.17, so 0.26 s become 304 ms.
            var stretch = (pause ? 1.35 : s % 2 == 0 ? 0.92 : 1) * Math.Pow(1.3, parts.Groups[6].Value.Sum(c => c == '>' ? 1 : -1)) / pace;
            // Marked before the onsets, so that tone and loudness below cover the consonants too.
            var begin = moments.Count;

            string[] onsets = [.. new[] { parts.Groups[1].Value, parts.Groups[2].Value }.Where(c => c != "")];
            var coda = parts.Groups[4].Value;
            foreach (var onset in onsets)
                Consonant(onset, from, 1);
            // the mouth comes from one consonant and is on its way to the next: a final p, t or k is nothing but that way
            var before = onsets.Length > 0 ? _consonants[onsets[^1]].Mouth : [];
            var after = coda != "" ? _consonants[coda].Mouth : [];
            var length = (int)(rhyme.Seconds * stretch * 1000);
            // The mouth starts closing 130 ms before the end, but never takes more than 60 % of
            // the vowel, so that a short one is still heard as itself.
            var closes = Math.Min(130, length * 0.6);
            for (var i = 0; i < length; i++)
            {
                // The first quarter holds the starting vowel, the last quarter the final one, and
                // the glide takes the half between.
                var way = Math.Clamp((i / (double)length - 0.25) / 0.5, 0, 1);
                // Begins 70 % of the way back at the consonant and is gone after 50 ms. After m,
                // an a starts with 765 − 0.7 × 505 = 411.5 Hz instead of 765.
                var leaving = before.Length == 0 ? 0 : 0.7 * Math.Max(0, 1 - i / 50.0);
                var closing = after.Length == 0 ? 0 : Math.Max(0, 1 - (length - i) / closes);
                double Tone(int k)
                {
                    var tone = from[k] + way * (to[k] - from[k]);
                    if (leaving > 0)
                        tone += leaving * (before[k] - tone);
                    return closing > 0 ? tone + closing * (after[k] - tone) : tone;
                }
                moments.Add(new() { Voice = 1, F1 = Tone(0), F2 = Tone(1), F3 = Tone(2) });
            }
            // The outer test is needed: a string contains the empty string, so without it an open
            // syllable would get the pause of a final p, t or k.
            if (coda != "")
                if ("ptk".Contains(coda))
                    Pause(0.05 / pace);
                else
                    Consonant(coda, to, last ? 1.7 : 1.2);

            // the tone goes over everything of the syllable that sounds; the sentence sinks a little towards its end
            var (tone, count) = (_tones[parts.Groups[5].Value], moments.Count - begin);
            for (var i = 0; i < count; i++)
            {
                var way = i / (double)count;
                // Two straight lines through three points. For "fall" a quarter of the way gives
                // 3.9 semitones, half 4.2, three quarters 0.5.
                var semitones = way < 0.5 ? tone[0] + (tone[1] - tone[0]) * way * 2 : tone[1] + (tone[2] - tone[1]) * (way * 2 - 1);
                var whole = (s + way) / syllables.Length;
                var moment = moments[begin + i];
                // The line starts 1.2 semitones up and ends 1.2 down. The mood's End grows with
                // the square of the way, so it bends mainly the end of the last syllable.
                moment.Pitch = mood.Pitch + semitones * mood.Range * 0.9 + 1.2 - 2.4 * whole + (last ? mood.End * way * way : 0);
                // Swell tilts the loudness around the middle of the line: 0.4 goes from 0.8 to
                // 1.2. Before a pause the voice fades, by only 5 % halfway but by 75 % at the very
                // end.
                moment.Voice *= 1 + mood.Swell * (whole - 0.5) - (pause ? 0.75 * Math.Pow(way, 4) : 0);
                // Moment is a struct and the list handed out a copy, so it has to be put back.
                moments[begin + i] = moment;
            }

            void Consonant(string sound, double[] vowel, double longer)
            {
                var c = _consonants[sound];
                var mouth = c.Mouth.Length == 0 ? vowel : c.Mouth;
                var m = new Moment { F1 = mouth[0], F2 = mouth[1], F3 = mouth[2], Voice = c.Voice, Air = c.Air, HissHz = c.HissHz };
                var ms = (int)(c.Seconds * longer * 1000 / pace);
                // Short sounds hiss only in their last 11 ms. A t from the male speaker lasts 30
                // ms: 19 of silence, then the burst.
                for (var i = 0; i < ms; i++)
                    moments.Add(m with { Hiss = c.Seconds > 0.065 || i > ms - 12 ? c.Hiss : 0 });
                // The breath after ph, th, kh and ch, voiceless and with the mouth already at the
                // vowel.
                for (var i = 0; i < c.Release * 1000; i++)
                    moments.Add(m with { Air = 0.2, Hiss = c.Hiss * 0.3, F1 = vowel[0], F2 = vowel[1], F3 = vowel[2] });
            }
        }
        // Room for the last sound to fade, both in the smoothing and in the ringing resonances.
        Pause(0.09);
        return Sing(speaker, mood, [.. moments], seed);
    }

    /// <summary>
    /// Works through the moments one by one and makes the samples of a millisecond from each.
    /// Smoothing overwrites the array it is given, so the caller hands over one of its own.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static float[] Sing(Speaker speaker, Mood mood, Moment[] moments, uint seed)
    {
        // nothing in a mouth jumps
        Smooth(m => m.Pitch, (ref Moment m, double v) => m.Pitch = v, 26);
        Smooth(m => m.Voice, (ref Moment m, double v) => m.Voice = v, 18);
        Smooth(m => m.Air, (ref Moment m, double v) => m.Air = v, 14);
        // The shortest window, since a burst lasts only 11 ms and would be flattened by a wide
        // one.
        Smooth(m => m.Hiss, (ref Moment m, double v) => m.Hiss = v, 6);
        Smooth(m => m.F1, (ref Moment m, double v) => m.F1 = v, 22);
        Smooth(m => m.F2, (ref Moment m, double v) => m.F2 = v, 32);
        Smooth(m => m.F3, (ref Moment m, double v) => m.F3 = v, 32);

        // Samples per millisecond as a whole number; a Rate that is no multiple of 1000 would lose
        // its remainder and shorten the voice.
        const int ms = Sound.Rate / 1000;
        var chance = new Chance(seed);
        var sound = new float[moments.Length * ms];
        var breath = speaker.Breath + mood.Breath;
        // the lowest three follow what is said
        double[] at = [0, 0, 0, 3450, 4300, 5300, 6300, 7300, 8300], wide = [70, 95, 140, 220, 300, 450, 600, 800, 1000];
        var mouth = new Resonance[9];
        // Lasting only for the upper six; the lowest three are tuned again each millisecond before
        // they are used.
        for (var k = 0; k < mouth.Length; k++)
            mouth[k].Become(at[k] * speaker.Mouth, wide[k] * speaker.Damping * (1 + breath));
        // the resonances above the last one would still lift the treble, and cheeks are soft
        var (above, cheeks) = (Filter.Bell(10500, 1, 24), Filter.Bell(1000, 0.7, -5));
        // twice through the same band: k, ch, t and s differ by nothing else
        var (hiss, narrow) = (Filter.Band(4000, 1), Filter.Band(4000, 1));
        // a soft voice lacks treble, a pressed one has it
        var soft = Math.Exp(-2 * Math.PI * (3500 + 9000 * Math.Pow(Math.Clamp(speaker.Edge + mood.Edge, 0, 1), 1.5)) / Sound.Rate);
        // The weight 1 − soft leaves low tones at their level. An edge of 0.5 puts the corner near
        // 6700 Hz, 0 puts it at 3500 and 1 at 12500.
        var tilt = Filter.Raw(1 - soft, 0, 0, -soft, 0);
        var lips = Filter.Raw(1, -0.95, 0, 0, 0); // breath comes out brighter than it was inside; the buzz has that already
        // Phase counts turns of the throat from 0 to 1, step is its advance per sample, wobble is
        // an angle with a random start so that voices of a crowd do not waver together.
        double phase = 0, step = 0, jitter = 0, shimmer = 1, wobble = chance.Between(0, 6);
        for (var t = 0; t < moments.Length; t++)
        {
            var m = moments[t];
            // A slow waver, 5.1 times a second and 0.13 semitones up and down.
            wobble += 2 * Math.PI * 5.1 / 1000;
            step = speaker.Hz * Math.Pow(2, (m.Pitch + 0.13 * Math.Sin(wobble)) / 12) / Sound.Rate;
            (at[0], at[1], at[2]) = (m.F1, m.F2, m.F3);
            for (var k = 0; k < 3; k++)
                mouth[k].Become(at[k] * speaker.Mouth, wide[k] * speaker.Damping * (1 + breath));
            // Where there is no hiss the filters keep their last band, so the smoothed tail of a
            // consonant still sounds at its own pitch.
            if (m.HissHz > 0)
            {
                var band = Filter.Band(m.HissHz * Math.Sqrt(speaker.Mouth), 0.8);
                hiss.Become(band);
                narrow.Become(band);
            }
            for (var i = 0; i < ms; i++)
            {
                phase += step * (1 + jitter);
                // Irregularity is drawn once per turn and held through it; drawn for each sample
                // it would be plain noise.
                if (phase >= 1)
                {
                    phase -= 1;
                    jitter = 0.006 * chance.Next();
                    shimmer = 1 + 0.05 * chance.Next();
                }
                var noise = chance.Next();
                // Breath flows freely in the first 0.6 of a turn, the part in which the table of
                // the flow is not zero, and weakly after it.
                var open = phase < 0.6 ? 1 : 0.35;
                // The mean of four points spread over one sample softens the sudden closing, which
                // would otherwise fold back as false tones.
                var buzz = 0.25 * (Flow(phase) + Flow(phase - step / 4) + Flow(phase - step / 2) + Flow(phase - step * 3 / 4));
                var x = tilt.Next(buzz * m.Voice * shimmer) + lips.Next(noise * open * 3.5 * (m.Voice * breath + m.Air * (0.5 + breath)));
                // The resonances follow one another, each fed by the one before. They are called
                // in the array itself, because a copy of the struct would lose its memory.
                for (var k = 0; k < mouth.Length; k++)
                    x = mouth[k].Next(x);
                // Hiss goes past the mouth's resonances and has only its own band.
                sound[t * ms + i] = (float)(above.Next(cheeks.Next(x)) + 1.25 * m.Hiss * narrow.Next(hiss.Next(noise)));
            }
        }
        return sound;

        // Two rounds of a plain mean weigh near neighbours more than far ones. The values are
        // copied before each round, so that no mean is built on results of the same round. Beyond
        // the ends the first and last value are repeated.
        void Smooth(Func<Moment, double> get, Set set, int window)
        {
            for (var round = 0; round < 2; round++)
            {
                var values = moments.Select(get).ToArray();
                for (var i = 0; i < values.Length; i++)
                {
                    double sum = 0;
                    for (var j = i - window / 2; j <= i + window / 2; j++)
                        sum += values[Math.Clamp(j, 0, values.Length - 1)];
                    set(ref moments[i], sum / (window / 2 * 2 + 1));
                }
            }
        }
    }

    /// <summary>
    /// An own delegate, because Action cannot hand over a struct by reference, and the change must
    /// reach the array.
    /// </summary>
    delegate void Set(ref Moment moment, double value);

    /// <summary>The change of the air's flow through the throat in one turn: it opens softly and closes at once.</summary>
    static readonly float[] _flow = [.. Enumerable.Range(0, 4096).Select(i => (float)((i / 4096.0) switch
    {
        < 0.42 and var open => 0.6 * Math.Sin(Math.PI * open / 0.42),
        < 0.6 and var closing => -1.4 * Math.Sin(Math.PI / 2 * (closing - 0.42) / 0.18),
        _ => 0,
    }))];

    /// <summary>
    /// Adding 1 allows a phase a little below 0, as after a new turn; the mask then wraps it: −0.01
    /// reads place 4055. The opening and closing parts of the table cancel out, 0.6 × 0.42 = 1.4 ×
    /// 0.18, so the buzz has no constant offset.
    /// </summary>
    static float Flow(double phase) => _flow[(int)((phase + 1) * 4096) & 4095];

    /// <summary>A resonance that leaves low tones as they are.</summary>
    struct Resonance
    {
        double _in, _y1, _y2, _f1, _f2;

        /// <summary>
        /// Changes the factors and leaves the past outputs alone, so it can be retuned while
        /// sounding. A larger width makes r smaller and the ringing shorter; any width above zero
        /// keeps r below 1 and the ringing fading.
        /// </summary>
        public void Become(double hz, double width)
        {
            var r = Math.Exp(-Math.PI * width / Sound.Rate);
            (_f1, _f2) = (2 * r * Math.Cos(2 * Math.PI * Math.Min(hz, 11000) / Sound.Rate), -r * r);
            // Makes the gain 1 for the lowest frequencies, so nine in a row do not shift the
            // level.
            _in = 1 - _f1 - _f2;
        }

        public double Next(double x)
        {
            var y = _in * x + _f1 * _y1 + _f2 * _y2;
            (_y2, _y1) = (_y1, y);
            return y;
        }
    }
}
