/*
 * Packs a sound into a 16-byte header followed by Opus packets, each with its size in two bytes
 * before it. The header carries the number of samples to skip, so that a reader can drop the
 * encoder's run-in and then count off the true length.
 */
using System.Buffers.Binary;
using Concentus;
using Concentus.Enums;

namespace Velmora.Content;

/// <summary>Compresses a sound. The format is described where it is read: ClipFile in the engine.</summary>
static class ClipWriter
{
    const int Packet = Sound.Rate / 50;

    static ClipWriter() => OpusCodecFactory.AttemptToUseNativeLibrary = false; // the same bytes on every machine

    public static byte[] Write(Sound sound)
    {
        var channels = sound.Channels.Length;
        var encoder = OpusCodecFactory.CreateEncoder(Sound.Rate, channels, OpusApplication.OPUS_APPLICATION_AUDIO);
        encoder.Bitrate = channels == 2 ? 112_000 : 72_000;
        encoder.UseVBR = true;
        encoder.SignalType = OpusSignal.OPUS_SIGNAL_MUSIC;
        encoder.Complexity = 5;

        // the encoder needs a moment to settle: a loop gets its own end for that
        var before = sound.Loop ? 4 * Packet : 0;
        var skip = before + encoder.Lookahead;
        // Rounded up, so the last sample still gets out after the run-in; what is left of the last
        // packet is silence, or in a loop its beginning again.
        var packets = (skip + sound.Length + Packet - 1) / Packet;
        var header = new byte[16];
        "VCLP\x01"u8.CopyTo(header);
        header[5] = (byte)(sound.Loop ? 1 : 0);
        header[6] = (byte)channels;
        BinaryPrimitives.WriteInt32LittleEndian(header.AsSpan(8), sound.Length);
        BinaryPrimitives.WriteInt32LittleEndian(header.AsSpan(12), skip);

        using var file = new MemoryStream();
        file.Write(header);
        var samples = new float[Packet * channels];
        // Two bytes for the size, then room for the packet: 112,000 bits a second make about 280
        // bytes in each of 50 packets.
        var packed = new byte[2 + 1500];
        for (var packet = 0; packet < packets; packet++)
        {
            for (var i = 0; i < Packet; i++)
            {
                var at = packet * Packet + i - before;
                // The remainder of a negative number is negative in C#, so the length is added
                // before the second one: in a loop of 1000 samples, -1 becomes 999.
                if (sound.Loop)
                    at = (at % sound.Length + sound.Length) % sound.Length;
                for (var c = 0; c < channels; c++)
                    samples[i * channels + c] = at >= 0 && at < sound.Length ? sound.Channels[c][at] : 0;
            }
            var size = encoder.Encode(samples, Packet, packed.AsSpan(2), packed.Length - 2);
            BinaryPrimitives.WriteUInt16LittleEndian(packed, (ushort)size);
            file.Write(packed, 0, 2 + size);
        }
        return file.ToArray();
    }
}
