using System.Buffers.Binary;
using System.Diagnostics.CodeAnalysis;
using Concentus;

namespace Velmora.Engine;

/// <summary>
/// Reads a compressed sound clip: all of it with <see cref="Decode"/>, or piece by piece with <see cref="Read"/>, which
/// keeps two minutes of music from taking 23 MB.
///
/// The file, little-endian: "VCLP", byte 1 (the format), byte loop (0 or 1), byte channels (1 or 2), byte 0,
/// int32 length in frames, int32 frames to drop at the start; then Opus packets of 20 ms, each behind its uint16 size.
/// A looping clip is compressed with its own end in front, which is dropped too; the last 5 ms fade over into it, so that
/// the seam is as smooth as any other place.
/// </summary>
public sealed class ClipFile
{
    public const int Rate = 48000;
    const int Header = 16, Packet = Rate / 50;

    readonly byte[] _bytes;
    readonly int _skip;
    IOpusDecoder? _decoder;
    short[] _packet = [], _seam = [];
    int _next, _from, _to, _left;

    /// <summary>Length in frames: one sample for each channel.</summary>
    public int Length { get; }
    public int Channels { get; }
    public bool Loop { get; }
    public double Seconds => (double)Length / Rate;

    static ClipFile() => OpusCodecFactory.AttemptToUseNativeLibrary = false;

    /// <summary>Reads only how the clip begins. What unpacks it is made with the first samples, or by <see cref="Rewind"/>.</summary>
    public ClipFile(byte[] bytes)
    {
        if (bytes.Length < Header || !bytes.AsSpan(0, 5).SequenceEqual("VCLP\x01"u8) || bytes[6] is not (1 or 2))
            throw new InvalidDataException("not a sound clip");
        _bytes = bytes;
        Loop = bytes[5] != 0;
        Channels = bytes[6];
        Length = BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(8));
        _skip = BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(12));
        // a packet is never shorter than its size and one byte, which bounds what a damaged length could ask for
        if (Length <= 0 || _skip < 0 || (long)Length + _skip > (bytes.Length - Header) / 3L * Packet)
            throw new InvalidDataException("a sound clip with a wrong length");
    }

    /// <summary>The whole clip at once, channels interleaved.</summary>
    public static (short[] Samples, ClipFile Clip) Decode(byte[] bytes)
    {
        var clip = new ClipFile(bytes);
        var samples = new short[clip.Length * clip.Channels];
        clip.ReadOnce(samples);
        clip.Rewind();
        return (samples, clip);
    }

    /// <summary>The next samples, interleaved. A looping clip goes on for ever; another gives fewer at its end, then 0.</summary>
    public int Read(Span<short> samples)
    {
        var done = ReadOnce(samples);
        while (Loop && done < samples.Length)
        {
            Rewind();
            done += ReadOnce(samples[done..]);
        }
        return done;
    }

    [MemberNotNull(nameof(_decoder))]
    public void Rewind()
    {
        if (_decoder is null)
            (_decoder, _packet) = (OpusCodecFactory.CreateDecoder(Rate, Channels), new short[Packet * Channels]);
        else
            _decoder.ResetState();
        _next = Header;
        _left = Length * Channels;
        _from = _to = 0;
        for (var skip = _skip * Channels; skip > 0; skip -= _to - _from)
        {
            Unpack();
            if (skip < _to)
            {
                _from = skip;
                if (Loop && _seam.Length == 0)
                    _seam = _packet[Math.Max(0, skip - Rate / 200 * Channels)..skip];
                break;
            }
            _from = 0;
        }
    }

    int ReadOnce(Span<short> samples)
    {
        if (_decoder is null)
            Rewind();
        var done = 0;
        while (done < samples.Length && _left > 0)
        {
            if (_from == _to)
                Unpack();
            var count = Math.Min(Math.Min(_to - _from, _left), samples.Length - done);
            _packet.AsSpan(_from, count).CopyTo(samples[done..]);
            for (var i = Math.Max(0, _left - _seam.Length); i < count; i++)
            {
                var at = _seam.Length - _left + i;
                ref var sample = ref samples[done + i];
                sample += (short)((_seam[at] - sample) * (at + 1) / (_seam.Length + 1));
            }
            _from += count;
            _left -= count;
            done += count;
        }
        return done;
    }

    void Unpack()
    {
        if (_next + 2 > _bytes.Length)
            throw new InvalidDataException("a sound clip that ends too early");
        var size = BinaryPrimitives.ReadUInt16LittleEndian(_bytes.AsSpan(_next));
        if (size == 0 || _next + 2 + size > _bytes.Length)
            throw new InvalidDataException("a sound clip that ends too early");
        _from = 0;
        _to = Channels * _decoder!.Decode(_bytes.AsSpan(_next + 2, size), _packet.AsSpan(), Packet, false);
        _next += 2 + size;
    }
}
