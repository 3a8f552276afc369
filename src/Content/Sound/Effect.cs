/*
 * Turns the text of a recipe into one finished mono sound. Make reads each line either as a
 * setting for the whole effect or, through Read, as a layer; Lay then adds each layer's repeats to
 * the sound, and Once renders a single one of them. Echo and filters work on the sum, so they come
 * after all layers. Chance is seeded from the effect's name and the layer's place in the list, so
 * renaming an effect or moving a layer changes its random details.
 */
using System.Globalization;

namespace Velmora.Content;

/// <summary>Makes an effect out of its recipe: a list of layers. How one is written stands in content/sound/README.md.</summary>
static class Effect
{
    sealed class Layer
    {
        /// <summary>
        /// Times are in seconds and Gain is a factor, already converted from the recipe's dB. Step,
        /// Vary and Wobble act on pitch in semitones or octaves, Swell on loudness in dB.
        /// </summary>
        public double At, Hz, ToHz, Gain = 1, Ring = 1, Force = 0.8, Rise = 0.004, Hold, Fall = 0.1, Q = 0.9, Over, Vary, Curve = 1, Step, Swell, Wobble, WobbleHz = 6, Pace = 1;
        public int Times = 1;
        public bool Even;
        public string Source = "", Wave = "sine", Say = "";
    }

    public static Sound Make(string recipe, string name)
    {
        var layers = new List<Layer>();
        double room = 0, echo = 0, loop = 0, length = 0, low = 0, high = 0;
        // Lines count from 1 for the error message, and trimming also removes the carriage return
        // of Windows line ends.
        foreach (var (line, number) in recipe.Split('\n').Select((l, i) => (l.Trim(), i + 1)))
        {
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || line[0] == '#')
                continue;
            try
            {
                switch (words[0])
                {
                    // The echo is written in percent: "room 1.2 30" adds it with a factor of 0.3.
                    case "room": (room, echo) = (Number(words[1]), Number(words[2]) / 100); break;
                    case "loop": loop = Number(words[1]); break;
                    case "length": length = Number(words[1]); break;
                    case "low": low = Number(words[1]); break;
                    case "high": high = Number(words[1]); break;
                    default: layers.Add(Read(words)); break;
                }
            }
            catch (Exception e)
            {
                // A missing word fails as an index out of range, and this gives that error its
                // line too.
                throw new FormatException($"line {number}: {e.Message}", e);
            }
        }

        // A loop's length goes before a plain one; with neither there are 12 seconds to fill,
        // trimmed at the end.
        var sound = new Sound(1, (int)((loop > 0 ? loop : length > 0 ? length : 12) * Sound.Rate), loop > 0);
        for (var i = 0; i < layers.Count; i++)
            Lay(sound, layers[i], Chance.Seed(name) + (uint)i * 7919);
        if (loop == 0)
            sound.End(room + 0.2);
        // The echo is made from the dry sum and laid over it from second 0, before the filters, so
        // that they shape both.
        if (echo > 0)
            sound.Add(Room.Echo(sound.Channels[0], room, 0.5, loop > 0, 1).Channels[0], 0, echo);
        if (low > 0)
            sound.Run(0.2, Filter.High(low));
        if (high > 0)
            sound.Run(0.2, Filter.Low(high));
        if (loop == 0)
            sound.Trim();
        return sound;
    }

    /// <summary>
    /// With the invariant culture 0.5 reads the same on machines that write a decimal comma.
    /// </summary>
    static double Number(string word) => double.Parse(word, CultureInfo.InvariantCulture);

    /// <summary>Hz, or a note's name.</summary>
    static double Pitch(string word) => char.IsLetter(word[0]) ? Score.Hz(Score.Pitch(word)) : Number(word);

    static Layer Read(string[] words)
    {
        var layer = new Layer { At = Number(words[0]), Source = words[1] };
        var i = 2;
        if (Struck.All.TryGetValue(layer.Source, out var struck))
            layer.Hz = struck.Hz;
        else if (!Blown.All.ContainsKey(layer.Source) && layer.Source is not ("noise" or "tone" or "someone"))
            throw new FormatException($"what is {layer.Source}?");
        // The pitch may be left out. Keywords begin with a small letter, so a digit or a capital
        // here can only be a pitch.
        if (i < words.Length && (char.IsDigit(words[i][0]) || char.IsUpper(words[i][0])))
            layer.Hz = Pitch(words[i++]);
        // Without "to" both ends are equal and nothing slides; this has to follow the pitch and
        // precede the keywords.
        layer.ToHz = layer.Hz;
        for (; i < words.Length; i++)
            switch (words[i])
            {
                case "to": layer.ToHz = Pitch(words[++i]); break;
                // From dB to a factor: -6 gives about 0.5.
                case "level": layer.Gain = Math.Pow(10, Number(words[++i]) / 20); break;
                case "ring": layer.Ring = Number(words[++i]); break;
                case "force": layer.Force = Number(words[++i]); break;
                case "rise": layer.Rise = Number(words[++i]); break;
                case "hold": layer.Hold = Number(words[++i]); break;
                case "fall": layer.Fall = Number(words[++i]); break;
                case "q": layer.Q = Number(words[++i]); break;
                case "wave": layer.Wave = words[++i]; break;
                case "wobble": (layer.Wobble, layer.WobbleHz) = (Number(words[++i]), Number(words[++i])); break;
                case "times": layer.Times = int.Parse(words[++i]); break;
                case "over": layer.Over = Number(words[++i]); break;
                case "even": layer.Even = true; break;
                case "curve": (layer.Even, layer.Curve) = (true, Number(words[++i])); break;
                case "vary": layer.Vary = Number(words[++i]); break;
                case "step": layer.Step = Number(words[++i]); break;
                case "swell": layer.Swell = Number(words[++i]); break;
                case "pace": layer.Pace = Number(words[++i]); break;
                // Takes the rest of the line as speech, so it has to be the last keyword.
                case "say": layer.Say = string.Join(' ', words[(i + 1)..]); i = words.Length; break;
                default: throw new FormatException($"what is {words[i]}?");
            }
        return layer;
    }

    static void Lay(Sound sound, Layer layer, uint seed)
    {
        var chance = new Chance(seed);
        // The unstretched sound is measured once and its correction serves all repeats, which
        // keeps the differences between them.
        var plain = Once(layer, 1, seed);
        var even = Mastering.Even(plain);
        var made = new List<float[]>(); // no one hears in a crowd that somebody speaks again
        // A single sound has way 0, which also avoids dividing by zero. Five in order with curve
        // 0.5 stand at 0, 0.5, 0.71, 0.87 and 1 of the time in Over.
        for (var n = 0; n < layer.Times; n++)
        {
            // scattered like grains, or in order; a curve below 1 brings them ever closer, one above 1 slows them down
            var way = layer.Times == 1 ? 0 : layer.Even ? Math.Pow((double)n / (layer.Times - 1), layer.Curve) : chance.Between(0, 1);
            // Step adds up from repeat to repeat: with step 2 and no variation, the fourth is 6
            // semitones higher, a factor of 1.41.
            var stretch = Math.Pow(2, (layer.Step * n + 12 * layer.Vary * chance.Next()) / 12);
            // Swell is reached in full at way 1; variation only makes repeats softer, by up to 8
            // dB at vary 1.
            var gain = layer.Gain * Math.Pow(10, (layer.Swell * way - (layer.Times > 1 ? 4 * layer.Vary * chance.Between(0, 2) : 0)) / 20);
            // Without a step, 16 renderings are enough and repeat 17 takes the first again, at its
            // own time and gain. With a step each repeat needs its own pitch, so none is reused.
            if (n < 16 || layer.Step != 0)
                made.Add(n == 0 && stretch == 1 ? plain : Once(layer, stretch, seed + (uint)n * 31));
            sound.Add(made[n % made.Count], layer.At + layer.Over * way, gain * even);
        }
    }

    static float[] Once(Layer layer, double stretch, uint seed)
    {
        if (Struck.All.TryGetValue(layer.Source, out var struck))
            return struck.Strike(layer.Hz * stretch, layer.Force, seed, layer.Ring);
        // A slide is two notes of half the length that touch, which Blown plays as one breath.
        if (Blown.All.TryGetValue(layer.Source, out var blown))
            return blown.Play(layer.ToHz == layer.Hz
                ? [new(0, layer.Hold, layer.Hz * stretch, layer.Force)]
                : [new(0, layer.Hold / 2, layer.Hz * stretch, layer.Force), new(layer.Hold / 2, layer.Hold / 2, layer.ToHz * stretch, layer.Force)], seed);
        if (layer.Source == "someone")
            return Voice.Someone(layer.Say, layer.Hz * stretch, seed, layer.Pace * Math.Pow(stretch, 0.5), 0.6);

        // noise or a tone that slides from one pitch to another
        var chance = new Chance(seed);
        // The extra sample keeps the rise above zero, as it is divided by below.
        var (rise, hold, fall) = ((int)(layer.Rise * Sound.Rate) + 1, (int)(layer.Hold * Sound.Rate), (int)(layer.Fall * Sound.Rate));
        var sound = new float[rise + hold + fall];
        var band = Filter.Band(layer.Hz, layer.Q);
        var phase = 0.0;
        for (var i = 0; i < sound.Length; i++)
        {
            var way = (double)i / sound.Length;
            // Slides by equal intervals in equal times: from 200 to 800 Hz it passes 400 halfway,
            // not 500.
            var hz = layer.Hz * Math.Pow(layer.ToHz / layer.Hz, way) * stretch;
            if (layer.Wobble > 0)
                hz *= Math.Pow(2, layer.Wobble * Math.Sin(2 * Math.PI * layer.WobbleHz * i / Sound.Rate) / 12);
            double x;
            if (layer.Source == "noise")
            {
                // Noise gets its new pitch every 16 samples, while a tone follows at each one.
                if (i % 16 == 0)
                    band.Become(Filter.Band(hz, layer.Q));
                x = band.Next(chance.Next());
            }
            else
            {
                // Adding up the phase keeps the wave unbroken while the pitch moves; only its
                // fraction is kept.
                phase += hz / Sound.Rate;
                phase -= Math.Floor(phase);
                // The buzz leaves out harmonics from 16000 Hz on: at 2000 Hz seven of the twelve
                // remain.
                x = layer.Wave switch
                {
                    "sine" => Math.Sin(2 * Math.PI * phase),
                    "soft" => Math.Sin(2 * Math.PI * phase) + 0.3 * Math.Sin(4 * Math.PI * phase) + 0.1 * Math.Sin(6 * Math.PI * phase),
                    "buzz" => Enumerable.Range(1, 12).Where(h => h * hz < 16000).Sum(h => Math.Sin(2 * Math.PI * h * phase) / h) * 0.7,
                    _ => throw new FormatException($"no wave {layer.Wave}"),
                };
            }
            // A half cosine up, then level, then an exponential fall to under 1 percent, which the
            // last 200 samples draw towards zero so that the end does not click.
            var loud = i < rise ? 0.5 - 0.5 * Math.Cos(Math.PI * i / rise)
                : i < rise + hold ? 1
                : Math.Exp(-5.0 * (i - rise - hold) / fall) * Math.Min(1, (sound.Length - i) / 200.0);
            sound[i] = (float)(x * loud);
        }
        return sound;
    }
}
