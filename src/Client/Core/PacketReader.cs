using System.Buffers.Binary;
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// Walks through one received body. A field that is not there whole reads as 0, or as the text "null", and leaves the
/// cursor where it was; bytes that nobody reads are no fault.
/// </summary>
public sealed partial class PacketReader
{
    byte[] _Content;
    int _Length, _Cursor;

    public PacketReader() => _Content = [];
    public PacketReader(byte[] body) => (_Content, _Length) = (body, body.Length);

    public void Init(byte[] body, int length) => (_Content, _Length, _Cursor, RanShort) = (body, length, 0, false);

    /// <summary>Bytes not read yet.</summary>
    public int Left => _Length - _Cursor;

    /// <summary>A field was missing.</summary>
    public bool RanShort { get; private set; }

    public int ReadUInt8() => Has(1) ? _Content[_Cursor++] : 0;
    public int ReadInt8() => Has(1, signed: true) ? (sbyte)_Content[_Cursor++] : 0;
    public int ReadUInt16() => Has(2) ? BinaryPrimitives.ReadUInt16LittleEndian(Next(2)) : 0;
    public int ReadInt16() => Has(2, signed: true) ? BinaryPrimitives.ReadInt16LittleEndian(Next(2)) : 0;

    /// <summary>From 2^31 on it comes out negative.</summary>
    public int ReadUInt32() => Has(4) ? BinaryPrimitives.ReadInt32LittleEndian(Next(4)) : 0;
    public int ReadInt32() => Has(4, signed: true) ? BinaryPrimitives.ReadInt32LittleEndian(Next(4)) : 0;

    /// <summary>An amount. Nobody has 2^63 chips: such a message is damaged.</summary>
    public long ReadUInt64()
    {
        var amount = Has(8) ? BinaryPrimitives.ReadInt64LittleEndian(Next(8)) : 0;
        return amount >= 0 ? amount : throw new MalformedMessage($"{(ulong)amount} is no amount");
    }

    public long ReadInt64() => Has(8, signed: true) ? BinaryPrimitives.ReadInt64LittleEndian(Next(8)) : 0;

    /// <summary>True only for exactly 1.</summary>
    public bool ReadBool() => ReadUInt8() == 1;

    /// <summary>What travels as value + 1, so that 0 can say none.</summary>
    public int ReadIndex() => ReadUInt8() - 1;

    public string ReadString()
    {
        var rest = _Content.AsSpan(_Cursor, _Length - _Cursor);
        var end = rest.IndexOf((byte)0);
        if (end < 0)
        {
            Short("ReadString null-terminate character not found");
            return "null";
        }
        _Cursor += end + 1;
        return end == 0 ? "" : Encoding.UTF8.GetString(rest[..end]);
    }

    /// <summary>
    /// What a player has typed, a name or a sentence: one line, with at most two marks on a letter, so that nothing runs over what
    /// stands around it.
    /// </summary>
    public string ReadLine()
    {
        var text = ReadString();
        return IsLine(text) ? text : Piled().Replace(Unseen().Replace(Breaks().Replace(text, " "), ""), "");
    }

    /// <summary>Nearly every text is, and the patterns take longer than the whole rest of a message.</summary>
    static bool IsLine(string text)
    {
        var marks = 0;
        foreach (var letter in text)
            switch (letter is >= ' ' and <= '~' ? UnicodeCategory.OtherLetter : char.GetUnicodeCategory(letter))
            {
                case UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark:
                    if (++marks > 2)
                        return false;
                    break;
                case UnicodeCategory.Control or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator:
                case UnicodeCategory.Format when letter is not ('\u200c' or '\u200d'):
                    return false;
                default:
                    marks = 0;
                    break;
            }
        return true;
    }

    [GeneratedRegex(@"[\p{Cc}\p{Zl}\p{Zp}]+")] private static partial Regex Breaks();

    /// <summary>Turns of the direction of writing, for one; the joiners of emojis stay.</summary>
    [GeneratedRegex(@"[\p{Cf}-[\u200c\u200d]]+")] private static partial Regex Unseen();

    /// <summary>Thai needs a vowel and a tone.</summary>
    [GeneratedRegex(@"(?<=[\p{Mn}\p{Me}]{2})[\p{Mn}\p{Me}]+")] private static partial Regex Piled();

    /// <summary>
    /// So many entries, or as many as are there whole. The count is whatever the sender wrote: nothing is made from it.
    /// </summary>
    public List<T> ReadList<T>(int count, Func<PacketReader, T> entry)
    {
        var list = new List<T>(Math.Clamp(count, 0, Left));
        for (; count > 0 && !RanShort; count--)
        {
            var next = entry(this);
            if (!RanShort)
                list.Add(next);
        }
        return list;
    }

    /// <summary>A list whose entries have a key each. With <paramref name="once"/> a key that comes twice spoils the message.</summary>
    public Dictionary<int, T> ReadMap<T>(int count, Func<PacketReader, int> key, Func<PacketReader, T> value, bool once = true)
    {
        var map = new Dictionary<int, T>();
        for (; count > 0 && !RanShort; count--)
        {
            var (k, v) = (key(this), value(this));
            if (RanShort)
                break;
            if (!map.TryAdd(k, v))
            {
                if (once)
                    throw new MalformedMessage($"{k} comes twice");
                map[k] = v;
            }
        }
        return map;
    }

    /// <summary>Every message reader ends with it. Only a fault in here could bring the cursor that far.</summary>
    public void VerifyReadEnd()
    {
        if (_Cursor > _Length)
            Log.Error("_Cursor > _Length");
    }

    ReadOnlySpan<byte> Next(int length)
    {
        var next = _Content.AsSpan(_Cursor, length);
        _Cursor += length;
        return next;
    }

    bool Has(int length, bool signed = false)
    {
        if (_Cursor + length <= _Length)
            return true;
        Short(length, signed);
        return false;
    }

    void Short(int length, bool signed) =>
        Short($"Read{(signed ? "" : "Unsigned")}{(length == 8 ? "Long" : "Int")} [_Cursor + l > _Length] Read Over {_Cursor + length - _Length} bytes");

    /// <summary>Only the first missing field is worth a line: all after it are missing, too.</summary>
    void Short(string what)
    {
        if (!RanShort)
            Log.Error(what);
        RanShort = true;
    }
}

/// <summary>A message that contradicts itself. It is dropped as a whole, and the next one is read.</summary>
public sealed class MalformedMessage(string what) : Exception(what);
