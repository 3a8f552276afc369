namespace Velmora.Content;

/// <summary>Brings each clip to the level of its group, with its peaks below full scale.</summary>
public static class Mastering
{
    /// <summary>Highest sample, as a share of full scale; the codec adds a little on top.</summary>
    const double Ceiling = 0.79;

    /// <summary>
    /// Clips whose names begin alike belong together. The ear adds up over about an eighth of a second, so that is how
    /// effects are measured; voices by the word, music by its loudest ten seconds.
    /// </summary>
    public static readonly (string Group, string[] Names, double Window, double Level)[] Groups =
    [
        ("music", ["bgm_lobby", "bgm_room", "bgm_title", "bgm_bonus", "bgm_battle"], 10, -20),
        ("fanfares", ["bgm_title_jingle", "bgm_bonus_reward", "sfx_openning_boxing"], 0.4, -15),
        ("crowds", ["crowd_", "sfx_cheer_"], 3, -25),
        ("roars", ["cheer_hard"], 0.4, -17),
        ("murmurs", ["cheer_soft"], 0.4, -21),
        ("buttons", ["btn_", "ui_", "chip_step_", "chip_lay", "show_wheel_tick"], 0.125, -24),
        ("cards", ["card_", "board_"], 0.125, -22),
        ("chips", ["chip_"], 0.125, -20),
        ("seats", ["seat_"], 0.125, -18),
        ("table", ["dice_", "room_knock", "sfx_"], 0.125, -17),
        ("emotes", ["emote_"], 0.125, -17),
        ("arenas", ["arena_"], 0.125, -18),
        ("shows", ["show_"], 0.125, -18),
        ("checks", ["cmd-check"], 0.4, -21), // said hundreds of times an hour
        ("bets", ["cmd-call", "cmd-raise", "cmd-allin"], 0.4, -15), // over the chips that they come with
        ("voices", [""], 0.4, -18),
    ];

    public static (string Group, double Window, double Level) GroupOf(string name)
    {
        // the longest beginning that fits: bgm_bonus_reward is a fanfare, bgm_bonus is music
        var (group, _, window, level) = Groups.MaxBy(g => g.Names.Where(name.StartsWith).Select(n => n.Length).DefaultIfEmpty(-1).Max());
        return (group, window, level);
    }

    internal static void Finish(Sound sound, string name)
    {
        var (_, window, level) = GroupOf(name);
        sound.Run(0.3, Filter.High(28));
        if (!sound.Channels.All(c => c.All(float.IsFinite) && c.Any(s => s != 0)))
            throw new FormatException("makes no sound");
        // taking peaks away takes loudness away, so it needs a few rounds
        for (var round = 0; round < 4; round++)
        {
            var off = level - Loudness(sound.Channels, window);
            if (round > 0 && off < 0.2)
                break;
            var gain = (float)Math.Pow(10, off / 20);
            foreach (var channel in sound.Channels)
                for (var i = 0; i < channel.Length; i++)
                    channel[i] *= gain;
            Limit(sound, window > 1 ? 40 : 2);
        }
    }

    /// <summary>What a single sound must be multiplied with to be as loud as any other.</summary>
    internal static double Even(float[] sound) => Math.Pow(10, (-16 - Loudness([sound], 0.125)) / 20);

    /// <summary>
    /// The loudest stretch of the given length in dB, weighted as broadcasters do it: the head lifts treble, and rumble
    /// does not count.
    /// </summary>
    public static double Loudness(float[][] channels, double window)
    {
        const int block = Sound.Rate / 80;
        var energy = new double[channels[0].Length / block + 1];
        foreach (var channel in channels)
        {
            var head = Filter.Raw(1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241, 0.73248077421585);
            var rumble = Filter.Raw(1, -2, 1, -1.99004745483398, 0.99007225036621);
            for (var i = 0; i < channel.Length; i++)
            {
                var y = rumble.Next(head.Next(channel[i]));
                energy[i / block] += y * y;
            }
        }
        var count = (int)Math.Round(window * Sound.Rate / block);
        double sum = 0, most = 1e-12;
        for (var i = 0; i < energy.Length; i++)
        {
            sum += energy[i] - (i >= count ? energy[i - count] : 0);
            most = Math.Max(most, sum);
        }
        return -0.691 + 10 * Math.Log10(most / ((double)count * block));
    }

    /// <summary>Turns the sound down around each peak, in time before it and slowly enough not to be heard.</summary>
    static void Limit(Sound sound, int around)
    {
        const int block = 64;
        var count = (sound.Length + block - 1) / block;
        var needed = new double[count];
        for (var k = 0; k < count; k++)
        {
            var peak = sound.Channels.Max(c => Peak(c, k * block, Math.Min(c.Length, (k + 1) * block)));
            needed[k] = Math.Min(1, Ceiling / Math.Max(peak, 1e-9));
        }
        if (needed.All(n => n == 1))
            return;
        needed = Around(around + 1, values => values.Min());
        var gain = Around(around, values => values.Average());
        foreach (var channel in sound.Channels)
            for (var i = 0; i < channel.Length; i++)
            {
                var at = (i + 0.5) / block - 0.5;
                var k = (int)Math.Floor(at);
                channel[i] *= (float)(gain[Index(k)] + (gain[Index(k + 1)] - gain[Index(k)]) * (at - k));
            }

        int Index(int k) => sound.Loop ? (k % count + count) % count : Math.Clamp(k, 0, count - 1);

        double[] Around(int reach, Func<IEnumerable<double>, double> pick)
        {
            var values = new double[reach * 2 + 1];
            return [.. Enumerable.Range(0, count).Select(k =>
            {
                for (var j = 0; j < values.Length; j++)
                    values[j] = needed[Index(k + j - reach)];
                return pick(values);
            })];
        }
    }

    static float Peak(float[] samples, int from, int to)
    {
        var peak = 0f;
        for (var i = from; i < to; i++)
            peak = Math.Max(peak, Math.Abs(samples[i]));
        return peak;
    }
}
