/*
 * Turns a mono signal into the echo of a room. Echo holds the signal back by 20 ms, takes out the
 * rumble, smears it through four short delay lines in a row and lets it circle in eight longer
 * ones, whose outputs make the channels. All changing state lives in the locals of one call.
 */
using System.Runtime.CompilerServices;

namespace Velmora.Content;

/// <summary>A room's echo: eight delay lines that feed each other through a mirror, duller with every round.</summary>
static class Room
{
    static readonly int[] _lengths = [1433, 1601, 1867, 2053, 2251, 2399, 2617, 2797];
    static readonly int[] _spread = [142, 379, 107, 277];

    /// <summary>The echo alone, in two channels. Seconds: until it has fallen by 60 dB.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static Sound Echo(float[] send, double seconds, double brightness, bool loop, int channels = 2)
    {
        var echo = new Sound(channels, send.Length, loop);
        var lines = new float[8][];
        var feed = new float[8];
        var at = new int[8];
        for (var k = 0; k < 8; k++)
        {
            lines[k] = new float[_lengths[k]];
            // A line of n samples comes round Rate * seconds / n times in the given time, so these
            // factors multiply up to 10^-3, which is -60 dB. With 1.8 seconds the line of 2797
            // samples gets about 0.80 a round, that of 1433 about 0.89.
            feed[k] = (float)Math.Pow(10, -3.0 * _lengths[k] / Sound.Rate / seconds);
        }
        var spread = _spread.Select(n => new float[n]).ToArray();
        var spreadAt = new int[4];
        var before = new float[Sound.Rate / 50];
        var beforeAt = 0;
        var dull = new float[8];
        var bright = (float)brightness;
        var low = 0f;
        Span<float> outs = stackalloc float[8];

        // a loop hears its own end first
        for (var i = loop ? -Math.Min(send.Length, (int)(seconds * Sound.Rate)) : 0; i < send.Length; i++)
        {
            var x = before[beforeAt];
            before[beforeAt] = send[i < 0 ? i + send.Length : i];
            if (++beforeAt == before.Length)
                beforeAt = 0;
            low += 0.02f * (x - low); // no rumble in the room
            x -= low;
            for (var k = 0; k < 4; k++)
            {
                var line = spread[k];
                var delayed = line[spreadAt[k]];
                var v = x - 0.6f * delayed;
                line[spreadAt[k]] = v;
                x = delayed + 0.6f * v;
                if (++spreadAt[k] == line.Length)
                    spreadAt[k] = 0;
            }
            var sum = 0f;
            for (var k = 0; k < 8; k++)
            {
                dull[k] += bright * (lines[k][at[k]] - dull[k]);
                outs[k] = dull[k] * feed[k];
                sum += outs[k];
            }
            // A quarter is 2 / 8: taking that share of the sum from each line mirrors the eight
            // values without changing their energy, so that only feed and dull make the echo fade.
            // Another number of lines needs 2 / that number.
            sum *= 0.25f;
            for (var k = 0; k < 8; k++)
            {
                lines[k][at[k]] = x + outs[k] - sum;
                if (++at[k] == lines[k].Length)
                    at[k] = 0;
            }
            if (i < 0)
                continue;
            echo.Channels[0][i] = 0.3f * (outs[0] - outs[2] + outs[4] - outs[6]);
            if (channels == 2)
                echo.Channels[1][i] = 0.3f * (outs[1] - outs[3] + outs[5] - outs[7]);
        }
        return echo;
    }
}
