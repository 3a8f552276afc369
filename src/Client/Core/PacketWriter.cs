using System.Buffers.Binary;
using System.Text;

namespace Velmora.Client;

/// <summary>
/// Appends a message's fields: integers with the lowest byte first, texts as UTF-8 with a 0 byte behind. One writer serves
/// every message of a connection, so that steady traffic allocates nothing.
/// </summary>
public sealed class PacketWriter
{
    byte[] _Buffer = new byte[256];
    int _Length;

    public int GetLength() => _Length;
    public byte[] GetBuffer() => _Buffer;
    public ReadOnlySpan<byte> Written => _Buffer.AsSpan(0, _Length);
    public void Clear() => _Length = 0;

    public void WriteUInt8(int value) => CheckSize(1)[0] = (byte)value;
    public void WriteInt8(int value) => WriteUInt8(value);
    public void WriteBool(bool value) => WriteUInt8(value ? 1 : 0);
    public void WriteUInt16(int value) => BinaryPrimitives.WriteUInt16LittleEndian(CheckSize(2), (ushort)value);
    public void WriteUInt32(int value) => BinaryPrimitives.WriteInt32LittleEndian(CheckSize(4), value);
    public void WriteInt32(int value) => WriteUInt32(value);
    public void WriteUInt64(long value) => BinaryPrimitives.WriteInt64LittleEndian(CheckSize(8), value);
    public void WriteInt64(long value) => WriteUInt64(value);

    /// <summary>A 0 character would end the text early and let its rest pass as the next fields: it is left out.</summary>
    public void WriteString(string text)
    {
        if (text.Contains('\0'))
            text = text.Replace("\0", "");
        var room = CheckSize(0, Encoding.UTF8.GetMaxByteCount(text.Length) + 1);
        var length = Encoding.UTF8.GetBytes(text, room);
        room[length] = 0;
        _Length += length + 1;
    }

    public void WriteData(ReadOnlySpan<byte> bytes) => bytes.CopyTo(CheckSize(bytes.Length));

    /// <summary>Room for the next bytes, which count as written but for the last <paramref name="spare"/>.</summary>
    Span<byte> CheckSize(int length, int spare = 0)
    {
        var start = _Length;
        if (start + length + spare > _Buffer.Length)
            Array.Resize(ref _Buffer, Math.Max(start + length + spare, _Buffer.Length * 2));
        _Length = start + length;
        return _Buffer.AsSpan(start, length + spare);
    }
}
