/*
 * Rebuilds messages from pieces of any size. Take fills the header, then the body, hands the
 * message on and starts again until the bytes run out; a half-filled header or body waits in the
 * fields for the next call. Nothing locks them, so calls must come one at a time, in stream order.
 */
using System.Buffers.Binary;

namespace Velmora.Client;

/// <summary>
/// Cuts a stream of bytes, however it arrives, into messages: 16 bits of body length, 16 bits of id, the body; the lowest
/// byte comes first.
/// </summary>
public sealed class FrameCutter(Action<int, byte[]> frame)
{
    public const int HeaderSize = 4, LongestBody = ushort.MaxValue;

    readonly byte[] _RecvHeadBuff = new byte[HeaderSize];
    int _RecvHeadSize, _PacketSize;
    byte[]? _PacketBuff;

    public void Take(ReadOnlySpan<byte> bytes)
    {
        while (true)
        {
            if (_PacketBuff is null)
            {
                _RecvHeadSize += Move(ref bytes, _RecvHeadBuff.AsSpan(_RecvHeadSize));
                if (_RecvHeadSize < HeaderSize)
                    return;
                var length = BinaryPrimitives.ReadUInt16LittleEndian(_RecvHeadBuff);
                _PacketBuff = length == 0 ? [] : GC.AllocateUninitializedArray<byte>(length);
                _PacketSize = 0;
            }
            // An empty body needs no more bytes, so its message goes out at once.
            _PacketSize += Move(ref bytes, _PacketBuff.AsSpan(_PacketSize));
            if (_PacketSize < _PacketBuff.Length)
                return;
            // Resetting before the callback leaves the cutter ready for a new header even if the
            // callback throws. The id is still readable, as only the count is cleared.
            var body = _PacketBuff;
            _PacketBuff = null;
            _RecvHeadSize = 0;
            frame(BinaryPrimitives.ReadUInt16LittleEndian(_RecvHeadBuff.AsSpan(2)), body);
        }
    }

    static int Move(ref ReadOnlySpan<byte> from, Span<byte> to)
    {
        var count = Math.Min(from.Length, to.Length);
        from[..count].CopyTo(to);
        from = from[count..];
        return count;
    }
}
