namespace Velmora.Engine;

/// <summary>Sound as the device plays it: 16-bit samples at 48 kHz, one or two channels, interleaved.</summary>
public sealed record Pcm(short[] Samples, int Channels)
{
    public const int Rate = 48_000;

    /// <summary>Length in seconds.</summary>
    public double Length => (double)Samples.Length / Channels / Rate;
}
