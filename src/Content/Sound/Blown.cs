using System.Collections.Concurrent;
using System.Runtime.CompilerServices;

namespace Velmora.Content;

/// <summary>One note of a line. Seconds; force 0 to 1.</summary>
record struct Note(double At, double Length, double Hz, double Force);

/// <summary>
/// Whatever sounds as long as it is blown or bowed. Notes that touch are one breath: the pitch slides from one into the
/// next and the tone does not start anew.
/// </summary>
sealed record Blown(double[] Harmonics)
{
    /// <summary>Seconds of a breath's beginning and end.</summary>
    public double Rise { get; init; } = 0.06;
    public double Fall { get; init; } = 0.12;
    /// <summary>Seconds that a slide takes.</summary>
    public double Slide { get; init; } = 0.035;
    /// <summary>Vibrato in cents and times a second; it comes when a note is held.</summary>
    public double Vibrato { get; init; } = 18;
    public double VibratoHz { get; init; } = 5.2;
    /// <summary>Breath or bow noise around the note.</summary>
    public double Air { get; init; }
    /// <summary>Fixed resonances of the body: Hz, narrowness, dB.</summary>
    public (double Hz, double Q, double Db)[] Body { get; init; } = [];
    /// <summary>Voices side by side, this many cents apart: an ensemble. Its notes overlap instead of sliding.</summary>
    public double Apart { get; init; }

    /// <summary>Makes all instruments equally loud.</summary>
    public double Gain { get; private init; } = 1;

    const int Table = 2048;

    public static readonly Dictionary<string, Blown> All = new()
    {
        ["khlui"] = new([1, 0.34, 0.16, 0.05, 0.03, 0.012])
            { Air = 0.06, Rise = 0.05, Vibrato = 22, Body = [(2300, 1.2, 3)] },
        ["saw"] = new([1, 0.62, 0.5, 0.34, 0.27, 0.2, 0.14, 0.11, 0.08, 0.06, 0.045, 0.03])
            { Air = 0.018, Rise = 0.09, Slide = 0.06, Vibrato = 24, VibratoHz = 5.6, Body = [(480, 2, 5), (1250, 2.2, 4), (3000, 1.5, -5)] },
        ["pi"] = new([0.5, 0.85, 1, 0.85, 0.66, 0.5, 0.36, 0.28, 0.2, 0.14, 0.1, 0.07, 0.05, 0.035])
            { Air = 0.012, Rise = 0.03, Slide = 0.045, Vibrato = 30, VibratoHz = 6, Body = [(1150, 2.5, 5), (2700, 2.5, 4)] },
        ["pad"] = new([1, 0.46, 0.27, 0.17, 0.1, 0.065, 0.04, 0.025, 0.015])
            { Rise = 0.7, Fall = 1.1, Slide = 0.001, Vibrato = 5, VibratoHz = 4.3, Apart = 11 },
        ["strings"] = new([1, 0.55, 0.4, 0.3, 0.23, 0.18, 0.13, 0.1, 0.07, 0.05, 0.035, 0.025, 0.018])
            { Rise = 0.14, Fall = 0.3, Slide = 0.001, Vibrato = 9, Apart = 13, Air = 0.008 },
        ["brass"] = new([0.8, 1, 0.85, 0.62, 0.45, 0.31, 0.21, 0.14, 0.09, 0.06, 0.04, 0.025])
            { Rise = 0.045, Fall = 0.1, Slide = 0.012, Vibrato = 8, Apart = 8, Body = [(1500, 1.5, 3)] },
    };

    static Blown()
    {
        foreach (var (name, blown) in All)
            All[name] = blown with { Gain = Mastering.Even(blown.Play([new(0, blown.Rise + 0.3, 440, 0.75)], 1)) };
    }

    /// <summary>Plays a line from second 0 on; the notes do not overlap and stand in order.</summary>
    public float[] Play(IReadOnlyList<Note> notes, uint seed)
    {
        var sound = Sound.Silence((int)((notes[^1].At + notes[^1].Length + Fall) * Sound.Rate) + 1);
        var voices = Apart > 0 ? 3 : 1;
        for (var v = 0; v < voices; v++)
            Voice(sound, notes, Math.Pow(2, (v - (voices - 1) / 2.0) * Apart / 1200), Gain / Math.Sqrt(voices), seed + (uint)v * 77);
        var body = Body.Select(b => Filter.Bell(b.Hz, b.Q, b.Db)).ToArray();
        for (var b = 0; b < body.Length; b++)
            for (var i = 0; i < sound.Length; i++)
                sound[i] = (float)body[b].Next(sound[i]);
        return sound;
    }

    /// <summary>One turn of the tone, its upper harmonics tilted. Above those that are listed it goes on, ever softer.</summary>
    float[] Wave(double highest, double tilt) => _waves.GetOrAdd((Math.Clamp((int)(18000 / highest), 1, 40), tilt), wanted =>
    {
        var levels = Enumerable.Range(1, wanted.Count)
            .Select(h => (h <= Harmonics.Length ? Harmonics[h - 1] : Harmonics[^1] * Math.Pow((double)h / Harmonics.Length, -2.5)) * Math.Pow(h, tilt)).ToArray();
        var size = 0.7 / Math.Sqrt(levels.Sum(l => l * l));
        var wave = new float[Table + 1];
        for (var h = 0; h < levels.Length; h++)
            for (var i = 0; i <= Table; i++)
                wave[i] += (float)(size * levels[h] * Math.Sin(2 * Math.PI * (h + 1) * i / Table + h * 0.7));
        return wave;
    });

    readonly ConcurrentDictionary<(int Count, double Tilt), float[]> _waves = new();

    /// <summary>How the air of a note's beginning passes; after a second and a half nothing is left of it.</summary>
    static readonly double[] _puff = [.. Enumerable.Range(0, 3 * Sound.Rate / 2).Select(i => Math.Exp(-i / 1800.0))];

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void Voice(float[] sound, IReadOnlyList<Note> notes, double detune, double level, uint seed)
    {
        var chance = new Chance(seed);
        // the harder it is blown, the brighter it sounds
        var highest = notes.Max(n => n.Hz);
        var (dark, bright) = (Wave(highest, -0.6), Wave(highest, 0.35));

        var phase = chance.Between(0, 1);
        var wobble = chance.Between(0, 6);
        var pitch = Math.Log2(notes[0].Hz * 0.985);
        double loud = 0, air1 = 0, air2 = 0, drift = 0;
        for (var n = 0; n < notes.Count; n++)
        {
            var note = notes[n];
            var tied = n + 1 < notes.Count && notes[n + 1].At - note.At - note.Length < 0.02;
            var fresh = n == 0 || note.At - notes[n - 1].At - notes[n - 1].Length >= 0.02;
            var start = (int)(note.At * Sound.Rate);
            var end = tied ? (int)(notes[n + 1].At * Sound.Rate) : Math.Min(sound.Length, (int)((note.At + note.Length + Fall) * Sound.Rate));
            if (!tied && n + 1 < notes.Count)
                end = Math.Min(end, (int)(notes[n + 1].At * Sound.Rate));
            var off = tied ? int.MaxValue : (int)((note.At + note.Length) * Sound.Rate);
            var goal = Math.Log2(note.Hz);
            if (fresh && loud < 0.05)
                pitch = goal - 0.012;
            var glide = 1 - Math.Exp(-3 / (Slide * Sound.Rate));
            var (rise, fall) = (1 - Math.Exp(-3 / (Rise * Sound.Rate)), 1 - Math.Exp(-7 / (Fall * Sound.Rate)));
            double step = 0, band = 0, strength = 0, swell = 1;
            for (var i = start; i < end; i++)
            {
                if ((i & 15) == 0 || i == start)
                {
                    var held = Math.Clamp(((i - start) / (double)Sound.Rate - 0.18) / 0.35, 0, 1);
                    wobble += 2 * Math.PI * VibratoHz * 16 / Sound.Rate;
                    drift += 0.002 * (chance.Next() - drift);
                    var turn = Math.Sin(wobble) * held;
                    // a long note grows and gives way
                    if (note.Length > 0.5 && Apart == 0)
                        swell = 0.8 + 0.32 * Math.Sin(Math.PI * Math.Min(1, (i - start) / (note.Length * Sound.Rate)));
                    strength = note.Force * (1 + 0.08 * turn) * swell;
                    step = Math.Pow(2, pitch + (turn * Vibrato + drift * 60) / 1200) * detune / Sound.Rate;
                    band = Math.Min(0.9, 2 * Math.PI * step * 2);
                }
                pitch += glide * (goal - pitch);
                var want = i >= off ? 0 : strength;
                // a new note in the same breath gets a touch of the tongue
                if (!fresh && i - start < 900)
                    want *= 0.72;
                loud += (i >= off ? fall : rise) * (want - loud);
                phase += step;
                if (phase >= 1)
                    phase -= 1;
                var at = phase * Table;
                var slot = (int)at;
                var part = (float)(at - slot);
                var low = dark[slot] + (dark[slot + 1] - dark[slot]) * part;
                var tone = low + (bright[slot] + (bright[slot + 1] - bright[slot]) * part - low) * (float)Math.Clamp(loud * 1.4 - 0.5, 0, 1);
                var noise = 0.0;
                if (Air > 0)
                {
                    // noise that follows the pitch: a resonance at twice the note
                    air1 += band * (chance.Next() - air1 * 0.35 - air2);
                    air2 += band * air1;
                    noise = air1 * Air * (1 + (i - start < _puff.Length ? 2.5 * _puff[i - start] * (fresh ? 1 : 0.3) : 0));
                }
                sound[i] += (float)(level * loud * (tone * (0.75 + 0.25 * loud) + noise));
            }
        }
    }
}
