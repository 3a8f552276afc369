using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Velmora.Content;

/// <summary>A sound in the making: one or two channels at 48 kHz. What is laid over the end of a loop comes in at its beginning.</summary>
sealed class Sound(int channels, int length, bool loop)
{
    public const int Rate = 48000;

    public float[][] Channels { get; private set; } = [.. Enumerable.Range(0, channels).Select(_ => Silence(length))];
    public bool Loop => loop;
    public int Length => Channels[0].Length;

    /// <summary>
    /// To add something to. Zeros are written to fresh memory at once: else each page of it is first read, then written,
    /// and at the change all processors have to be told.
    /// </summary>
    public static float[] Silence(int length)
    {
        var silence = GC.AllocateUninitializedArray<float>(length);
        Array.Clear(silence);
        return silence;
    }

    /// <summary>Lays a mono sound over this one. Pan: -1 left, 1 right; the far ear hears it softer and a moment later.</summary>
    public void Add(float[] layer, double seconds, double gain, double pan = 0)
    {
        for (var c = 0; c < Channels.Length; c++)
        {
            var far = Channels.Length == 1 ? 0 : Math.Max(0, c == 0 ? pan : -pan);
            var start = (int)Math.Round(seconds * Rate + far * 20);
            var side = Channels.Length == 1 ? 1 : Math.Sqrt(1 + (c == 0 ? -pan : pan));
            var (into, g) = (Channels[c], (float)(gain * side));
            if (!loop)
            {
                var from = Math.Max(0, -start);
                Add(into.AsSpan(Math.Clamp(start, 0, into.Length)), layer.AsSpan(Math.Min(from, layer.Length)), g);
                continue;
            }
            var at = (start % into.Length + into.Length) % into.Length;
            for (var done = 0; done < layer.Length; at = 0)
                done += Add(into.AsSpan(at), layer.AsSpan(done), g);
        }
    }

    static int Add(Span<float> into, ReadOnlySpan<float> layer, float gain)
    {
        var count = Math.Min(into.Length, layer.Length);
        var a = MemoryMarshal.Cast<float, Vector<float>>(into[..count]);
        var b = MemoryMarshal.Cast<float, Vector<float>>(layer[..count]);
        for (var i = 0; i < a.Length; i++)
            a[i] += b[i] * gain;
        for (var i = a.Length * Vector<float>.Count; i < count; i++)
            into[i] += layer[i] * gain;
        return count;
    }

    /// <summary>Runs each channel through filters, one behind the other. A loop is run up with its own end, so that it closes.</summary>
    public void Run(double memory, params Filter[] filters)
    {
        foreach (var channel in Channels)
        {
            Filter[] own = [.. filters];
            for (var i = loop ? -Math.Min(Length, (int)(memory * Rate)) : 0; i < channel.Length; i++)
            {
                var x = channel[i < 0 ? i + channel.Length : i];
                for (var f = 0; f < own.Length; f++)
                    x = (float)own[f].Next(x);
                if (i >= 0)
                    channel[i] = x;
            }
        }
    }

    /// <summary>Leaves only so many seconds behind the last sample that isn't silent.</summary>
    public void End(double seconds)
    {
        var length = Math.Min(Length, Channels.Max(c => c.AsSpan().LastIndexOfAnyExcept(0)) + (int)(seconds * Rate));
        Channels = [.. Channels.Select(c => c[..length])];
    }

    /// <summary>Cuts the silence behind the last audible sample and rounds the cut off.</summary>
    public void Trim()
    {
        var loudest = Channels.Max(c => c.Max(Math.Abs));
        var length = Channels.Max(c => Array.FindLastIndex(c, s => Math.Abs(s) > loudest * 0.001f)) + 1;
        var fade = Math.Min(length, Rate / 100);
        Channels = [.. Channels.Select(c => c[..length])];
        foreach (var channel in Channels)
            for (var i = 0; i < fade; i++)
                channel[length - 1 - i] *= (float)i / fade;
    }
}

/// <summary>Chance that falls the same way at every build.</summary>
struct Chance(uint seed)
{
    uint _state = seed * 2654435761u + 88172645u;

    public static uint Seed(string text)
    {
        var hash = 2166136261u;
        foreach (var c in text)
            hash = (hash ^ c) * 16777619u;
        return hash;
    }

    /// <summary>-1 to 1</summary>
    public float Next()
    {
        _state ^= _state << 13;
        _state ^= _state >> 17;
        _state ^= _state << 5;
        return (int)_state * (1f / int.MaxValue);
    }

    public double Between(double low, double high) => low + (high - low) * (Next() * 0.5 + 0.5);
}

/// <summary>A filter of the second order.</summary>
struct Filter
{
    double _b0, _b1, _b2, _a1, _a2, _x1, _x2, _y1, _y2;

    static Filter Make(double b0, double b1, double b2, double a0, double a1, double a2) =>
        new() { _b0 = b0 / a0, _b1 = b1 / a0, _b2 = b2 / a0, _a1 = a1 / a0, _a2 = a2 / a0 };

    static (double Cos, double Alpha) Angle(double hz, double q)
    {
        var w = 2 * Math.PI * Math.Min(hz, Sound.Rate * 0.47) / Sound.Rate;
        return (Math.Cos(w), Math.Sin(w) / (2 * q));
    }

    public static Filter Low(double hz, double q = 0.707)
    {
        var (cos, a) = Angle(hz, q);
        return Make((1 - cos) / 2, 1 - cos, (1 - cos) / 2, 1 + a, -2 * cos, 1 - a);
    }

    public static Filter High(double hz, double q = 0.707)
    {
        var (cos, a) = Angle(hz, q);
        return Make((1 + cos) / 2, -1 - cos, (1 + cos) / 2, 1 + a, -2 * cos, 1 - a);
    }

    /// <summary>Lets a band through; its middle keeps its level.</summary>
    public static Filter Band(double hz, double q)
    {
        var (cos, a) = Angle(hz, q);
        return Make(a, 0, -a, 1 + a, -2 * cos, 1 - a);
    }

    /// <summary>Lifts or lowers a band.</summary>
    public static Filter Bell(double hz, double q, double decibels)
    {
        var (cos, a) = Angle(hz, q);
        var g = Math.Pow(10, decibels / 40);
        return Make(1 + a * g, -2 * cos, 1 - a * g, 1 + a / g, -2 * cos, 1 - a / g);
    }

    /// <summary>By its own numbers.</summary>
    public static Filter Raw(double b0, double b1, double b2, double a1, double a2) => Make(b0, b1, b2, 1, a1, a2);

    /// <summary>The same filter at another place, with its memory kept: for bands that move.</summary>
    public void Become(Filter other) => (_b0, _b1, _b2, _a1, _a2) = (other._b0, other._b1, other._b2, other._a1, other._a2);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public double Next(double x)
    {
        var y = _b0 * x + _b1 * _x1 + _b2 * _x2 - _a1 * _y1 - _a2 * _y2;
        (_x2, _x1, _y2, _y1) = (_x1, x, _y1, y);
        return y;
    }
}
