/*
 * Turns each chosen clip and speaker into a few figures and hands them to the caller's say as
 * text. Run sends clips through Describe, which plays, masters and measures a recipe, and speakers
 * through Speech, which sets their lines against an average spectrum and test syllables against
 * each other. The spectral figures share one chain: Power windows a stretch of samples, Transform
 * finds its frequencies, Share adds up a band. Nothing is kept between calls but constants and two
 * tables.
 */
using System.Numerics;

namespace Velmora.Content;

/// <summary>
/// Says in figures how the clips sound, for whoever changes a recipe, a score or the synthesiser. What the figures should
/// be stands in content/sound/README.md.
/// </summary>
static class Measure
{
    /// <summary>
    /// A power of two, as Transform needs.
    /// </summary>
    const int Window = 4096;

    /// <summary>
    /// A clip is matched by "bundle/file.txt" and a speaker by "voice_NAME", so an empty word
    /// chooses everything and "male" brings "voice_female" too. Clips are described in parallel,
    /// but AsOrdered keeps their lines in the order of the names.
    /// </summary>
    public static void Run(string content, string word, Action<string> say)
    {
        foreach (var bundle in SoundBuilder.Bundles)
            foreach (var line in Directory.GetFiles(Path.Combine(content, bundle), "*.txt").Order(StringComparer.Ordinal)
                .Where(f => $"{bundle}/{Path.GetFileName(f)}".Contains(word)).AsParallel().AsOrdered().Select(f => Describe(bundle, f)))
                say(line);
        foreach (var speaker in new[] { "male", "female", "dealer" }.Where(s => $"voice_{s}".Contains(word)))
            say(Speech(content, speaker));
    }

    static string Describe(string bundle, string file)
    {
        var (name, recipe) = (Path.GetFileNameWithoutExtension(file), File.ReadAllText(file));
        var sound = SoundBuilder.Play(name, recipe);
        // Works on the sound in place, so it has to come before the figures below.
        Mastering.Finish(sound, name);
        var (group, window, _) = Mastering.GroupOf(name);
        var spectrum = Spectrum(sound.Channels);
        var text = $"{bundle}/{name}: {(double)sound.Length / Sound.Rate:0.00} s, {group} {Mastering.Loudness(sound.Channels, window):0.0}";
        if (!recipe.Contains("\ntrack "))
        {
            var loudest = sound.Channels[0].Max(Math.Abs);
            // The first sample above a tenth of the peak, in whole milliseconds: at 48000 samples
            // a second, sample 2400 gives 50.
            var first = Array.FindIndex(sound.Channels[0], s => Math.Abs(s) > loudest / 10) * 1000 / Sound.Rate;
            return text + $", heard after {first} ms, {100 * Share(spectrum, 2000, 5000) / Share(spectrum, 20, 20000):0} % where ears tire";
        }

        var whole = Loud(sound);
        text += $", a laptop loses {whole - Loud(sound, 200):0.0}\n    octaves from 63 Hz, beside the usual slope:";
        // music falls by about 2 dB from octave to octave
        var octaves = Enumerable.Range(0, 8).Select(o => 10 * Math.Log10(Share(spectrum, 44.2 * Math.Pow(2, o), 88.4 * Math.Pow(2, o))) + 2 * o).ToArray();
        // Shown against the average of the first seven octaves; the eighth, from about 5.7 kHz, is
        // printed but doesn't shift the others.
        text += string.Concat(octaves.Select(o => $" {o - octaves[..7].Average():+0;-0;0}")) + "\n   ";
        var tracks = recipe.Split('\n').Where(l => l.StartsWith("track ")).Select(l => l.Split(' ')[1]).ToArray();
        // alone, but as loud as in the mix: without what mastering did to the whole
        var raw = Loud(Score.Play(recipe, name));
        return text + string.Concat(tracks.AsParallel().AsOrdered().Select(t => $" {t} {Loud(Score.Play(recipe, name, t)) - raw:0.0}"));
    }

    /// <summary>Loudness over the whole length, without its pauses.</summary>
    static double Loud(Sound sound, double low = 0)
    {
        // Copies, because the filters below write over their samples and the caller's sound must
        // stay whole.
        var channels = sound.Channels.Select(c => c.ToArray()).ToArray();
        if (low > 0)
            foreach (var channel in channels)
            {
                var (one, two) = (Filter.High(low, 0.54), Filter.High(low, 1.31));
                for (var i = 0; i < channel.Length; i++)
                    channel[i] = (float)two.Next(one.Next(channel[i]));
            }
        // 0.4 s. What is left over at the end is dropped, so a sound has to last at least that
        // long.
        const int part = Sound.Rate * 2 / 5;
        var parts = Enumerable.Range(0, channels[0].Length / part)
            .Select(p => Math.Pow(10, Mastering.Loudness([.. channels.Select(c => c[(p * part)..((p + 1) * part)])], 0.4) / 10)).ToArray();
        // Parts more than 10 dB below the average power count as pauses. Powers 1, 1 and 0.01
        // average 0.67, the gate is 0.067, and the result is 0 dB instead of -1.7.
        var gate = parts.Average() / 10;
        return 10 * Math.Log10(parts.Where(p => p > gate).Average());
    }

    /// <summary>The average power of each frequency, in steps of Rate / Window.</summary>
    static double[] Spectrum(float[][] channels)
    {
        // A sum over all windows and channels, so it grows with the length: only ratios, or
        // decibels beside their own average, mean anything. Windows overlap by half and begin
        // before the first sample, so that the fading at their edges evens out.
        var sum = new double[Window / 2];
        foreach (var channel in channels)
            for (var at = -Window / 2; at < channel.Length; at += Window / 2)
                foreach (var (i, power) in Power(channel, at, Window).Index())
                    sum[i] += power;
        return sum;
    }

    /// <summary>
    /// Samples beyond either end count as zero, so a window may hang over. Entry i belongs to the
    /// frequency i * Rate / window.
    /// </summary>
    static double[] Power(float[] samples, int at, int window)
    {
        var x = new Complex[window];
        for (var i = 0; i < window; i++)
            if (at + i >= 0 && at + i < samples.Length)
                x[i] = samples[at + i] * (0.5 - 0.5 * Math.Cos(2 * Math.PI * i / window));
        Transform(x);
        return [.. x[..(window / 2)].Select(c => c.Real * c.Real + c.Imaginary * c.Imaginary)];
    }

    /// <summary>
    /// A Fourier transform in place, by halves: the length must be a power of two, or the odd half
    /// runs short.
    /// </summary>
    static void Transform(Complex[] x)
    {
        if (x.Length == 1)
            return;
        Complex[] even = [.. x.Where((_, i) => i % 2 == 0)], odd = [.. x.Where((_, i) => i % 2 == 1)];
        Transform(even);
        Transform(odd);
        for (var i = 0; i < even.Length; i++)
        {
            var turned = odd[i] * Complex.FromPolarCoordinates(1, -2 * Math.PI * i / x.Length);
            (x[i], x[i + even.Length]) = (even[i] + turned, even[i] - turned);
        }
    }

    /// <summary>
    /// The lower edge belongs to the band and the upper doesn't, so neighbours never count a
    /// frequency twice. The tiny addend keeps the logarithm of an empty band finite.
    /// </summary>
    static double Share(double[] spectrum, double from, double to)
    {
        var step = Sound.Rate / 2.0 / spectrum.Length;
        return spectrum.Where((_, i) => i * step >= from && i * step < to).Sum() + 1e-12;
    }

    // ---- voices

    /// <summary>The average speech of many people and languages, in thirds of an octave from 125 Hz to 8 kHz.</summary>
    static readonly double[] _men = [57.7, 56.8, 60.2, 60.3, 59.0, 62.1, 62.1, 60.5, 56.8, 53.7, 53.0, 52.0, 48.7, 48.1, 46.8, 45.6, 44.5, 44.3, 43.7];
    static readonly double[] _women = [40.1, 53.4, 62.2, 60.9, 58.1, 61.7, 61.7, 60.4, 58.0, 54.3, 52.3, 51.7, 48.8, 47.3, 46.7, 45.3, 44.6, 45.2, 44.9];

    /// <summary>
    /// Only the shape of the spectrum counts: the average deviation is taken off first, so speech
    /// that is 3 dB louder throughout still scores 0.
    /// </summary>
    static string Speech(string content, string speaker)
    {
        var lines = Directory.GetFiles(Path.Combine(content, "voice_" + speaker), "*.txt").Select(File.ReadAllText).ToArray();
        var sounds = lines.AsParallel().AsOrdered().Select((l, i) => Spoken(Voice.Say(l, $"{i}"))).ToArray();
        var spectrum = Spectrum(sounds);
        var usual = speaker == "male" ? _men : _women;
        // a woman has nothing at 125 Hz
        var off = Enumerable.Range(speaker == "male" ? 0 : 2, speaker == "male" ? 19 : 17)
            .Select(t => 10 * Math.Log10(Share(spectrum, 111.4 * Math.Pow(2, t / 3.0), 140.3 * Math.Pow(2, t / 3.0))) - usual[t]).ToArray();
        // Counts words with a colon inside, like "paa:mid", but not "word:".
        var syllables = lines.Sum(l => l.Split(' ', '\n').Count(w => w.Contains(':') && !w.EndsWith(':') && !w.StartsWith('#')));
        var rms = Math.Sqrt(off.Average(o => Math.Pow(o - off.Average(), 2)));
        return $"{speaker}: {rms:0.0} dB off the spectrum of speech ({string.Join(' ', off.Select(o => $"{o - off.Average():+0;-0;0}"))}), "
            + $"{syllables / sounds.Sum(s => s.Length / (double)Sound.Rate):0.0} syllables a second\n"
            + $"    apart: final p t k {Apart("mawp", "mawt", "mawk"):0.0} dB, final m n ng {Apart("mawm", "mawn", "mawng"):0.0}, "
            + $"first p t k j {Apart("paa", "taa", "kaa", "jaa"):0.0}, first m b w {Apart("maa", "baa", "waa"):0.0}, first n d {Apart("naa", "daa"):0.0}, vowels {Apart("maa", "mii", "muu", "mee", "moo"):0.0}";

        // The mean difference in dB over all pairs of words, frame by frame and band by band; more
        // means easier to tell apart. Zip stops at the shorter word, so a longer one's tail isn't
        // compared.
        double Apart(params string[] words)
        {
            var heard = words.Select((w, i) => Ears(Spoken(Voice.Say($"speaker {speaker}\nsay {w}:mid", $"{i}")))).ToArray();
            return heard.SelectMany((a, i) => heard[..i].Select(b => a.Zip(b, (x, y) => x.Zip(y, (p, q) => Math.Abs(p - q)).Average()).Average())).Average();
        }
    }

    /// <summary>From the first sound to the last, without the room.</summary>
    static float[] Spoken(Sound sound)
    {
        // Cuts where the first channel passes a twentieth of its peak. Apart relies on this, since
        // it compares frames by their number.
        var samples = sound.Channels[0];
        var loud = samples.Max(Math.Abs) / 20;
        return samples[Array.FindIndex(samples, s => Math.Abs(s) > loud)..Array.FindLastIndex(samples, s => Math.Abs(s) > loud)];
    }

    /// <summary>Loudness in 24 bands as wide as the ear's, every 10 ms; what is 50 dB below the loudest is not heard.</summary>
    static double[][] Ears(float[] sound)
    {
        static double Hz(double mel) => 700 * (Math.Pow(10, mel / 2595) - 1);
        // Each window is centred on its frame. At 48000 samples a second the lowest band, about
        // 100 to 186 Hz, holds one entry of the spectrum; half the window would leave it none.
        var frames = Enumerable.Range(0, sound.Length / 480).Select(f => Power(sound, f * 480 - 512, 1024))
            .Select(p => Enumerable.Range(0, 24).Select(b => 10 * Math.Log10(Share(p, Hz(150 + b * 115), Hz(150 + (b + 1) * 115)))).ToArray()).ToArray();
        // Without this floor, differences between near silences would outweigh those that are
        // heard.
        var floor = frames.Max(f => f.Max()) - 50;
        return [.. frames.Select(f => f.Select(b => Math.Max(b, floor)).ToArray())];
    }
}
