/*
 * Builds the sound of a blow as raw samples, with no recordings involved. An entry of All
 * describes an instrument; Strike adds one Tone per ratio into a silent buffer, then filtered
 * noise for the knock, and last shapes loudness, onset and end. Strings computes the three lists
 * for plucked and hammered strings instead of having them written out. When the type is first
 * used, the static constructor strikes each entry once and stores a Gain that evens out their
 * loudness, so Strike works with Gain 1 then and with the measured one later.
 */
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Velmora.Content;

/// <summary>
/// Whatever rings after a blow or a pluck: bars, strings, gongs, skins, clay, glass. A list of tones, each a multiple of
/// the lowest one with a level and the seconds until it has fallen by 60 dB, and the knock of the stick.
/// </summary>
sealed record Struck(double[] Ratios, double[] Levels, double[] Falls)
{
    /// <summary>The pitch for which <see cref="Falls"/> hold: higher notes fall faster.</summary>
    public double At { get; init; } = 440;
    /// <summary>Noise of the blow: level, middle in Hz, seconds, narrowness.</summary>
    public (double Level, double Hz, double Fall, double Q) Knock { get; init; }
    /// <summary>How far the pitch starts above its end, as a share: a skin, a slack string.</summary>
    public double Bend { get; init; }
    /// <summary>Two strings or bars a little apart, in cents.</summary>
    public double Apart { get; init; }
    /// <summary>Seconds until the blow is fully there: a soft stick.</summary>
    public double Rise { get; init; } = 0.0008;
    /// <summary>Stops when its note ends.</summary>
    public bool Damped { get; init; }
    /// <summary>Makes all instruments equally loud, so that a level in a score or recipe is what the ear hears.</summary>
    public double Gain { get; private init; } = 1;
    /// <summary>The pitch when a recipe or a drum stroke names none.</summary>
    public double Hz { get; init; } = 440;

    /// <summary>
    /// Must stand above All: static fields are filled in the order of the text, and the entries
    /// with a single tone would otherwise receive null.
    /// </summary>
    static readonly double[] _one = [1];

    /// <summary>
    /// The three lists of an entry belong together by index: Strike walks over Ratios and reads
    /// Levels and Falls at the same place, so a shorter list there would throw.
    /// </summary>
    public static readonly Dictionary<string, Struck> All = new()
    {
        // Thai instruments
        ["ranat"] = new([1, 2.03, 2.96, 4.3, 6.05, 9.7], [1, 0.09, 0.42, 0.1, 0.24, 0.1], [0.95, 0.4, 0.36, 0.16, 0.15, 0.07])
            { At = 500, Knock = (0.45, 1900, 0.014, 0.7), Rise = 0.001 },
        ["thum"] = new([1, 2.02, 2.9, 4.3, 5.6, 8.4], [1, 0.1, 0.42, 0.12, 0.24, 0.1], [1.1, 0.5, 0.42, 0.2, 0.16, 0.08])
            { At = 250, Knock = (0.6, 1300, 0.016, 0.7), Rise = 0.002 },
        ["khong"] = new([1, 1.503, 2.01, 2.74, 3.02, 4.15], [1, 0.1, 0.42, 0.1, 0.16, 0.05], [2.4, 1.2, 1.3, 0.6, 0.7, 0.3])
            { At = 330, Apart = 3, Knock = (0.15, 900, 0.015, 0.8), Rise = 0.003 },
        ["khim"] = Strings(16, 0.118, 1.15, 3.2, 0.045) with
            { At = 330, Apart = 4, Knock = (0.22, 2600, 0.01, 0.9) },
        ["jakhe"] = Strings(18, 0.09, 0.95, 2.2, 0.05) with
            { At = 220, Knock = (0.25, 3200, 0.008, 0.9), Bend = 0.006 },
        ["angklung"] = new([1, 2.0, 3.9, 5.1], [1, 0.55, 0.14, 0.08], [0.5, 0.35, 0.1, 0.06])
            { At = 600, Knock = (0.25, 3000, 0.01, 0.8) },
        ["gong"] = new([1, 1.47, 1.98, 2.03, 2.56, 3.07, 3.9, 4.8], [1, 0.25, 0.5, 0.35, 0.22, 0.16, 0.09, 0.05],
            [6, 3.5, 3.2, 3, 2, 1.6, 1, 0.7]) { At = 100, Hz = 98, Knock = (0.2, 300, 0.03, 0.7), Rise = 0.008, Bend = -0.006 },
        ["ching"] = new([1, 1.006, 1.49, 2.09, 2.63, 2.65, 3.41, 4.12], [0.8, 0.6, 0.12, 0.16, 0.28, 0.2, 0.14, 0.1],
            [1.5, 1.3, 0.7, 0.6, 0.8, 0.7, 0.45, 0.3])
            { At = 2700, Hz = 2700, Knock = (0.4, 7000, 0.02, 0.7) },
        ["chap"] = new([1, 1.35, 2.63, 3.1, 4.72], [0.6, 0.5, 0.7, 0.5, 0.4], [0.07, 0.06, 0.06, 0.05, 0.04])
            { At = 2700, Hz = 2700, Knock = (0.9, 6500, 0.05, 0.6) },
        ["krap"] = new([1, 1.62, 2.7, 3.9], [1, 0.7, 0.4, 0.2], [0.1, 0.08, 0.05, 0.03])
            { At = 1150, Hz = 1150, Knock = (0.8, 2600, 0.01, 0.8) },
        ["thon"] = new([1, 1.98, 2.95, 4.1], [1, 0.35, 0.2, 0.08], [0.45, 0.25, 0.12, 0.06])
            { At = 100, Hz = 96, Bend = 0.22, Knock = (0.25, 500, 0.012, 0.7), Rise = 0.002 },
        ["ting"] = new([1, 2.02, 3.03, 4.05], [0.9, 0.8, 0.35, 0.15], [0.22, 0.22, 0.12, 0.06])
            { At = 300, Hz = 310, Bend = 0.02, Knock = (0.4, 1500, 0.01, 0.7) },
        ["slap"] = new([1, 1.59, 2.14, 2.9, 3.6], [0.9, 0.7, 0.5, 0.4, 0.25], [0.07, 0.07, 0.05, 0.04, 0.03])
            { At = 240, Hz = 240, Bend = 0.1, Knock = (1.1, 1700, 0.025, 0.6) },
        ["ramana"] = new([1, 1.59, 2.14, 2.65], [1, 0.4, 0.25, 0.12], [0.28, 0.18, 0.1, 0.08])
            { At = 150, Hz = 150, Bend = 0.12, Knock = (0.5, 900, 0.015, 0.7), Rise = 0.0015 },
        ["klongkhaek"] = new([1, 1.7, 2.4, 3.2], [1, 0.55, 0.35, 0.2], [0.24, 0.16, 0.1, 0.07])
            { At = 200, Hz = 200, Bend = 0.08, Knock = (0.9, 1300, 0.02, 0.7) },
        ["taphon"] = new([1, 1.5, 2.1, 2.8], [1, 0.35, 0.2, 0.1], [0.8, 0.4, 0.2, 0.12])
            { At = 70, Hz = 66, Bend = 0.3, Knock = (0.3, 350, 0.02, 0.7), Rise = 0.003 },

        // their company
        ["bass"] = Strings(9, 0.2, 1.7, 2.2, 0.22) with
            { At = 70, Knock = (0.12, 700, 0.012, 0.8), Rise = 0.004, Damped = true },
        ["harp"] = Strings(12, 0.3, 1.5, 2.6, 0.09) with { At = 330, Apart = 1.5, Rise = 0.0015 },
        ["glocken"] = new([1, 2.0, 2.76, 5.4], [1, 0.12, 0.28, 0.12], [2.2, 1.2, 0.7, 0.25])
            { At = 1000, Apart = 1.5, Knock = (0.12, 5000, 0.006, 0.8) },
        ["vibes"] = new([1, 4.0, 9.9], [1, 0.16, 0.04], [3.2, 0.8, 0.15]) { At = 330, Rise = 0.003, Apart = 2 },
        ["kick"] = new([1, 1.6], [1, 0.1], [0.32, 0.1]) { At = 52, Hz = 52, Bend = 1.3, Knock = (0.12, 1400, 0.006, 0.7), Rise = 0.0015 },
        ["tom"] = new([1, 1.59, 2.2], [1, 0.3, 0.12], [0.55, 0.25, 0.12])
            { At = 90, Hz = 90, Bend = 0.25, Knock = (0.35, 700, 0.015, 0.7), Rise = 0.0015 },
        ["brush"] = new(_one, [0], [0.01]) { Knock = (1, 4200, 0.11, 0.5), Rise = 0.012 },
        ["shaker"] = new(_one, [0], [0.01]) { Knock = (1, 7800, 0.05, 0.8), Rise = 0.012 },
        ["cymbal"] = new([1, 1.34, 1.79, 2.41, 3.3, 4.3], [0.12, 0.12, 0.14, 0.15, 0.15, 0.1], [2.2, 2, 1.8, 1.5, 1.1, 0.8])
            { At = 1800, Hz = 1800, Knock = (1, 7500, 1.5, 0.35), Rise = 0.002 },

        // materials of the table
        ["clay"] = new([1, 1.47, 2.09, 2.94, 3.8], [1, 0.7, 0.55, 0.3, 0.16], [0.05, 0.045, 0.035, 0.025, 0.016])
            { At = 2400, Hz = 2400, Knock = (0.7, 4200, 0.006, 0.7), Rise = 0.0003 },
        ["wood"] = new([1, 1.58, 2.62, 3.7], [1, 0.55, 0.3, 0.15], [0.13, 0.09, 0.05, 0.03])
            { At = 300, Hz = 300, Knock = (0.6, 1500, 0.01, 0.6), Bend = 0.03 },
        ["glass"] = new([1, 2.32, 4.25, 6.6], [1, 0.6, 0.35, 0.2], [0.6, 0.35, 0.2, 0.1])
            { At = 1800, Hz = 1800, Knock = (0.3, 8000, 0.005, 0.7), Rise = 0.0004 },
        ["coin"] = new([1, 1.51, 2.29, 2.87, 3.9], [1, 0.6, 0.8, 0.4, 0.3], [0.5, 0.4, 0.35, 0.25, 0.15])
            { At = 3200, Hz = 3200, Knock = (0.4, 8000, 0.005, 0.7), Rise = 0.0004 },
        ["bell"] = new([0.5, 1, 1.19, 1.5, 2.0, 2.52, 3.01, 4.1, 5.3], [0.25, 0.9, 0.35, 0.25, 0.8, 0.3, 0.35, 0.25, 0.15],
            [3.5, 3.2, 2.2, 1.8, 2.4, 1.3, 1.2, 0.8, 0.5]) { At = 800, Hz = 800, Apart = 2, Knock = (0.5, 4500, 0.012, 0.6) },
        ["thud"] = new([1, 1.7], [1, 0.2], [0.1, 0.05]) { At = 90, Hz = 90, Bend = 0.5, Knock = (0.25, 400, 0.02, 0.7), Rise = 0.001 },
        ["drop"] = new(_one, [1], [0.12]) { At = 700, Hz = 700, Bend = -0.45, Rise = 0.002 },
    };

    static Struck()
    {
        // Struck at its own At, an entry rings exactly as long as its Falls say, which makes the
        // measurements comparable. Gain is still 1 here, so the raw loudness is measured. Giving
        // an existing key a new value does not disturb the enumeration; adding a key in this loop
        // would.
        foreach (var (name, struck) in All)
            All[name] = struck with { Gain = Mastering.Even(struck.Strike(struck.At, 0.75, 1)) };
    }

    /// <summary>A string: whole multiples, slightly stretched, missing where it is struck.</summary>
    static Struck Strings(int count, double place, double slope, double fall, double damping)
    {
        var n = Enumerable.Range(1, count).ToArray();
        // Tone k lies at k times the square root of 1 + 0.00012 k², so the 16th sits at about
        // 16.24. Its level follows the sine of k times the place of the blow, divided by the first
        // tone's so that this one is 1: struck at 0.2, the 5th tone vanishes. Falls shrink with k
        // and k²: the bass has 2.2 / 1.33 = 1.65 s for its first tone and 2.2 / 11.89 = 0.19 s for
        // its ninth.
        return new([.. n.Select(k => k * Math.Sqrt(1 + 0.00012 * k * k))],
            [.. n.Select(k => Math.Abs(Math.Sin(Math.PI * k * place)) / Math.Sin(Math.PI * place) / Math.Pow(k, slope))],
            [.. n.Select(k => fall / (1 + damping * k * k * 0.5 + damping * k))]);
    }

    /// <summary>One blow. Force 0 to 1: harder is brighter too. Ring: lengthens or shortens it.</summary>
    public float[] Strike(double hz, double force, uint seed, double ring = 1)
    {
        // Levels, phases and noise draw from this one sequence in turn. An extra draw anywhere
        // shifts those after it, and with them the sound of a given seed.
        var chance = new Chance(seed);
        // An octave above At leaves 0.5 to the power of 0.45, about 73 % of the ring; an octave
        // below gives about 137 %. It needs hz above zero.
        var lengthen = ring * Math.Pow(At / hz, 0.45);
        // The longer of the slowest tone and the knock sets the length. Brush and shaker live by
        // the second: their only tone has level 0 and a fall of 0.01 s.
        var fall = Math.Max(Falls.Max() * lengthen, Knock.Fall * ring);
        var sound = Sound.Silence((int)(Sound.Rate * (fall * 1.05 + 0.01)));
        for (var k = 0; k < Ratios.Length; k++)
        {
            // The lowest tone gets the power 0 and so the factor 1. Two octaves up, a blow of 0.5
            // leaves 0.5 to the power of 0.7, about 0.62, on top of the plain factor force below.
            // The floor of 1 keeps a ratio under 1, as in the bell, from growing louder with a
            // weaker blow.
            var bright = Math.Pow(force, 0.35 * Math.Log2(Math.Max(1, Ratios[k])));
            var level = Levels[k] * bright * force * chance.Between(0.93, 1.07);
            if (Apart > 0)
            {
                // Half of Apart up and half down, hence 2400 and not 1200. With 4 cents at 330 Hz
                // the two tones lie 0.76 Hz apart and swell against each other about once in 1.3
                // seconds. Unequal levels and falls keep them from cancelling out completely.
                var cents = Math.Pow(2, Apart / 2400);
                Tone(sound, hz * Ratios[k] * cents, level * 0.55, Falls[k] * lengthen, Bend, chance.Next());
                Tone(sound, hz * Ratios[k] / cents, level * 0.45, Falls[k] * lengthen * 0.9, Bend, chance.Next());
            }
            else
                Tone(sound, hz * Ratios[k], level, Falls[k] * lengthen, Bend, 0);
        }
        if (Knock.Level > 0)
        {
            // The noise moves up with the force: 0.8 of its middle for the faintest blow, the
            // middle itself at 0.5, 1.2 of it at 1.
            var band = Filter.Band(Knock.Hz * (0.8 + 0.4 * force), Knock.Q);
            // The noise loses its 60 dB over twice Knock.Fall, so after Knock.Fall seconds it is
            // 30 dB down. Force counts squared here and once in the lowest tone, so a soft blow
            // has less knock in proportion.
            var (level, step) = (Knock.Level * force * force * 1.6, Math.Pow(0.001, 1 / (Knock.Fall * ring * 2 * Sound.Rate)));
            // The buffer may be shorter than the noise. The brush at its At lasts 0.1255 s while
            // its noise would take 0.22 s; it is cut there about 34 dB down, and the fade at the
            // end hides the cut.
            var count = Math.Min(sound.Length, (int)(Knock.Fall * ring * 2 * Sound.Rate));
            for (var i = 0; i < count; i++, level *= step)
                sound[i] += (float)(band.Next(chance.Next()) * level);
        }
        for (var i = 0; i < sound.Length; i++)
            sound[i] *= (float)Gain;
        // At least 1, since the loop below divides by it.
        var rise = Math.Max(1, (int)(Rise * Sound.Rate));
        // Half a cosine wave from 0 up to 1, over tones and knock alike. The first sample becomes
        // exactly 0, which avoids a click even where a tone starts at another phase.
        for (var i = 0; i < rise && i < sound.Length; i++)
            sound[i] *= (float)(0.5 - 0.5 * Math.Cos(Math.PI * i / rise));
        // The last hundredth of a second goes down in a straight line to 0 at the final sample,
        // because tones and noise may still be faintly there when the buffer ends.
        var end = Math.Min(sound.Length, Sound.Rate / 100);
        for (var i = 0; i < end; i++)
            sound[^(i + 1)] *= (float)i / end;
        return sound;
    }

    /// <summary>A falling tone, turned step by step like a clock's hand; its pitch settles within 60 ms.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Tone(float[] sound, double hz, double level, double fall, double bend, double phase)
    {
        // Tones too high to hear or 100 dB down are not worth the work. This also drops the string
        // tones that the place of the blow has silenced.
        if (hz > 20000 || level < 1e-5)
            return;
        const int block = 64;
        // The factor per sample that multiplies up to 0.001, which is 60 dB, after fall seconds.
        var shrink = Math.Pow(0.001, 1 / (fall * Sound.Rate));
        // The hand's length is the level and its height y is what is heard. Phase 0 starts at y =
        // 0.
        var (x, y) = (level * Math.Cos(phase * 0.4), level * Math.Sin(phase * 0.4));
        // Rounded down to whole blocks of 64, so that the loop below, which writes four samples at
        // a time, ends exactly at count and inside the array. A tone shorter than one block stays
        // silent.
        var count = Math.Min(sound.Length, (int)(fall * 1.05 * Sound.Rate)) / block * block;
        Span<double> xs = stackalloc double[4], ys = stackalloc double[4];
        // A bending tone gets a new pitch every 64 samples for a third of a second. By then the
        // bend has shrunk to about 0.000015 of itself, so the step to the plain pitch is not
        // heard. Without a bend the whole tone is one block.
        var bending = bend == 0 ? 0 : Sound.Rate / 3;
        for (int start = 0, end; start < count; start = end)
        {
            end = start < bending ? start + block : count;
            // The bend falls to 37 % every 30 ms. The kick, 52 Hz with a bend of 1.3, starts at
            // 119.6 Hz, is at 76.9 Hz after 30 ms and at 61.1 Hz after 60 ms.
            var turn = 2 * Math.PI * hz * (1 + bend * Math.Exp(-start / (0.03 * Sound.Rate))) / Sound.Rate;
            if (start >= bending)
                turn = 2 * Math.PI * hz / Sound.Rate;
            // With the shrinking inside the rotation, one multiplication both turns the hand and
            // shortens it.
            var (cos, sin) = (Math.Cos(turn) * shrink, Math.Sin(turn) * shrink);
            // four samples side by side, each turned by four steps at once
            for (var i = 0; i < 4; i++)
            {
                (x, y) = (x * cos - y * sin, x * sin + y * cos);
                (xs[i], ys[i]) = (x, y);
            }
            // Doubling the angle twice gives the turn for four steps. The shrinking is squared
            // along with it and ends up as its fourth power, just right for four samples.
            var (cos2, sin2) = (cos * cos - sin * sin, 2 * cos * sin);
            var (cos4, sin4) = (Vector256.Create(cos2 * cos2 - sin2 * sin2), Vector256.Create(2 * cos2 * sin2));
            var (vx, vy) = (Vector256.Create<double>(xs), Vector256.Create<double>(ys));
            // The hands of the four samples written last. The vectors are already four steps ahead
            // when the loop ends, so the next block has to start from the last of these, or the
            // tone would jump.
            var (lastX, lastY) = (vx, vy);
            for (var i = start; i < end; i += 4)
            {
                // The load and store behind this reference check no bounds; only the index i
                // itself is checked. They rely on count being a multiple of four within the array.
                ref var into = ref sound[i];
                (Vector128.LoadUnsafe(ref into) + Vector128.Narrow(vy.GetLower(), vy.GetUpper())).StoreUnsafe(ref into);
                (lastX, lastY) = (vx, vy);
                (vx, vy) = (vx * cos4 - vy * sin4, vx * sin4 + vy * cos4);
            }
            (x, y) = (lastX[3], lastY[3]);
        }
    }
}
