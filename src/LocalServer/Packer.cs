/*
 * Converts between Fields and the bytes of a message, with the field list of a Message as the only
 * guide. Pack and Unpack go through the fields in the order of the layout; Write and Read branch
 * into lists and records and come back to WriteValue and ReadValue for the single values. Reading
 * moves one span forward by reference, so each step starts where the last one ended. Faults start
 * with the name of the field, and the two entry points put the message's name before it.
 */
using System.Buffers.Binary;
using System.Collections;
using System.Text;

namespace Velmora.LocalServer;

/// <summary>
/// Turns named values into a frame and a body back into named values, by walking the layouts of messages.txt.
/// Strict in both directions: whatever does not fit is a MessageFault that names the message and the field.
/// </summary>
public static class Packer
{
    const int HeadSize = 4;

    /// <summary>A whole frame: body length, id, body.</summary>
    public static byte[] Pack(Message message, Fields values)
    {
        // The two zeros hold the place of the length, which is known only at the end. The id
        // follows with its low byte first: 1025 becomes 1, 4.
        var bytes = new List<byte>(64) { 0, 0, (byte)message.Id, (byte)(message.Id >> 8) };
        try
        {
            foreach (var field in message.Fields)
                Write(bytes, field, values, field.Name);
        }
        catch (MessageFault fault)
        {
            // Only a MessageFault gets the message's name. A value of the wrong type, such as a
            // number for a text, leaves as an InvalidCastException.
            throw fault.In(message);
        }
        var length = bytes.Count - HeadSize;
        if (length > ushort.MaxValue)
            throw new MessageFault(message.Name, $"a body of {length} bytes is too long");
        // Low byte first, and without the head: a body of 300 bytes gives 44, 1.
        bytes[0] = (byte)length;
        bytes[1] = (byte)(length >> 8);
        return bytes.ToArray();
    }

    /// <summary>
    /// The body comes without the four bytes of the head.
    /// </summary>
    public static Fields Unpack(Message message, ReadOnlySpan<byte> body)
    {
        var values = new Fields();
        var rest = body;
        try
        {
            // The values read so far are passed along, because an "=name" list takes its count
            // from them; the list it names must therefore stand earlier in the layout.
            foreach (var field in message.Fields)
                values[field.Name] = Read(ref rest, field, values, field.Name);
        }
        catch (MessageFault fault)
        {
            throw fault.In(message);
        }
        // Bytes left over mean that sender and layout disagree, even if all fields could be read.
        if (rest.Length > 0)
            throw new MessageFault(message.Name, $"{rest.Length} bytes too many");
        return values;
    }

    // label names the field in a fault; the entries of a plain list have no name of their own

    static void Write(List<byte> bytes, Field field, Fields values, string label)
    {
        if (!values.TryGetValue(field.Name, out var value) || value == null)
        {
            // Only a "?" list may be missing or null; it is then written as an empty one, which
            // comes to a flag of 0.
            if (field.Count != "?")
                throw new MessageFault(label, "has no value");
            value = Array.Empty<object>();
        }
        if (field.Kind == Kind.List)
            WriteList(bytes, field, (IEnumerable)value, values, label);
        else if (field.Kind == Kind.Record)
            foreach (var item in field.Items)
                Write(bytes, item, (Fields)value, item.Name);
        else
            WriteValue(bytes, field, value, label);
    }

    static void WriteList(List<byte> bytes, Field field, IEnumerable value, Fields siblings, string label)
    {
        // Copied once, since the entries are counted and then walked, and a lazy query would run
        // again each time.
        var entries = value.Cast<object>().ToList();
        // The count goes ahead of the entries. An "=name" list sends none, so its length is
        // compared with that of the other list, on which the reader will rely.
        if (field.CountField is { } count)
            WriteValue(bytes, count, field.Count == "?" ? entries.Count == 1 : entries.Count, label);
        else if (((IEnumerable)siblings[field.Count[1..]]!).Cast<object>().Count() != entries.Count)
            throw new MessageFault(label, $"needs as many entries as {field.Count[1..]}");
        // The only field of a plain list has an empty name, so the bare entry is wrapped under
        // that name for Write to find it.
        foreach (var entry in entries)
            foreach (var item in field.Items)
                Write(bytes, item, field.Plain ? new Fields { [""] = entry } : (Fields)entry, field.Plain ? label : item.Name);
    }

    static void WriteValue(List<byte> bytes, Field field, object value, string label)
    {
        switch (field.Kind)
        {
            case Kind.Text:
                // A zero byte ends the text for the reader, so those inside are taken out;
                // otherwise the following fields would be read from the wrong place.
                bytes.AddRange(Encoding.UTF8.GetBytes(((string)value).Replace("\0", "")));
                bytes.Add(0);
                break;
            case Kind.Choice:
                bytes.AddRange(Encoding.UTF8.GetBytes((bool)value ? field.Yes : field.No));
                bytes.Add(0);
                break;
            case Kind.Flag:
                bytes.Add((bool)value ? (byte)1 : (byte)0);
                break;
            case Kind.Integer:
                // Decimal arithmetic keeps the scaling exact, and halves go away from zero: 12.345
                // with scale 100 is 1234.5 and becomes 1235.
                var number = field.Scale == 1 ? Convert.ToInt64(value)
                    : (long)Math.Round(Convert.ToDecimal(value) * field.Scale, MidpointRounding.AwayFromZero);
                // Before the comparison, because Lowest and Highest already include the one.
                number += field.PlusOne;
                if (number < field.Lowest || number > field.Highest)
                    throw new MessageFault(label, $"{value} does not fit");
                // Low byte first. A negative number simply loses its upper bytes: -2 in two bytes
                // is 254, 255.
                for (var i = 0; i < field.Width; i++)
                    bytes.Add((byte)(number >> (8 * i)));
                break;
        }
    }

    static object Read(ref ReadOnlySpan<byte> rest, Field field, Fields siblings, string label)
    {
        if (field.Kind == Kind.Record)
            return ReadRecord(ref rest, field);
        if (field.Kind != Kind.List)
            return ReadValue(ref rest, field, label);

        // A "?" count is read as a bool, which ToInt64 turns into 1 or 0 entries.
        var count = field.CountField is { } width ? Convert.ToInt64(ReadValue(ref rest, width, label))
            : ((List<object>)siblings[field.Count[1..]]!).Count;
        var entries = new List<object>();
        // The list grows with what is really read: where the count promises more than the body
        // holds, ReadValue throws at the first value that is missing.
        for (var i = 0L; i < count; i++)
            entries.Add(field.Plain ? Read(ref rest, field.Items[0], siblings, label) : ReadRecord(ref rest, field));
        return entries;
    }

    /// <summary>
    /// A record has values of its own, so an "=name" list inside it refers to a list of the same
    /// record, not to one outside.
    /// </summary>
    static Fields ReadRecord(ref ReadOnlySpan<byte> rest, Field field)
    {
        var values = new Fields();
        foreach (var item in field.Items)
            values[item.Name] = Read(ref rest, item, values, item.Name);
        return values;
    }

    static object ReadValue(ref ReadOnlySpan<byte> rest, Field field, string label)
    {
        if (field.Kind is Kind.Text or Kind.Choice)
        {
            var end = rest.IndexOf((byte)0);
            if (end < 0)
                throw new MessageFault(label, "the text has no end");
            var text = Encoding.UTF8.GetString(rest[..end]);
            // Steps over the zero as well, or the next field would begin with it.
            rest = rest[(end + 1)..];
            if (field.Kind == Kind.Text)
                return text;
            // Has to match one of the two texts exactly, upper and lower case included.
            return text == field.Yes || (text == field.No ? false : throw new MessageFault(label, $"neither {field.Yes} nor {field.No}"));
        }
        if (rest.Length < field.Width)
            throw new MessageFault(label, $"{field.Width - rest.Length} bytes are missing");
        Span<byte> bytes = stackalloc byte[8];
        // Eight bytes are needed whatever the width, and the filling keeps the sign: the last byte
        // that travels is the highest. 254, 255 is -2 in an i16 but 65534 in a u16, whose Lowest
        // is 0.
        bytes.Fill(field.Lowest < 0 && rest[field.Width - 1] > 127 ? (byte)255 : (byte)0);
        rest[..field.Width].CopyTo(bytes);
        rest = rest[field.Width..];
        var number = BinaryPrimitives.ReadInt64LittleEndian(bytes);
        // Compared as it travelled, before the one is taken off. This also limits a flag to 0 and
        // 1.
        if (number < field.Lowest || number > field.Highest)
            throw new MessageFault(label, $"{number} is not between {field.Lowest} and {field.Highest}");
        if (field.Kind == Kind.Flag)
            return number == 1;
        number -= field.PlusOne;
        // The cast to object keeps an unscaled number a long. Without it both branches would
        // become decimal, and Fields.Long could not unbox the value.
        return field.Scale == 1 ? number : (object)((decimal)number / field.Scale);
    }
}

/// <summary>Values by field name: integers as long, scaled ones as decimal, bool, string, lists, and Fields for records.</summary>
public sealed class Fields : Dictionary<string, object?>
{
    public Fields(params ReadOnlySpan<(string Name, object? Value)> values)
    {
        foreach (var (name, value) in values)
            this[name] = value;
    }

    /// <summary>
    /// This and the next ones unbox, so the value must have exactly the type that Unpack gives: an
    /// int put in by hand throws here, although Pack would take it.
    /// </summary>
    public long Long(string name) => (long)this[name]!;
    /// <summary>
    /// By way of long, since a boxed long can't be unboxed as an int.
    /// </summary>
    public int Int(string name) => (int)(long)this[name]!;
    public bool Flag(string name) => (bool)this[name]!;
    public string Text(string name) => (string)this[name]!;
    /// <summary>
    /// For plain lists of unscaled integers. An entry of another type throws only when the result
    /// is walked.
    /// </summary>
    public IEnumerable<long> Longs(string name) => ((List<object>)this[name]!).Cast<long>();

    /// <summary>These values and more; the later ones win.</summary>
    public Fields And(params ReadOnlySpan<(string Name, object? Value)> more)
    {
        // A new set, so the one it is called on stays as it was.
        var all = new Fields();
        foreach (var (name, value) in this)
            all[name] = value;
        foreach (var (name, value) in more)
            all[name] = value;
        return all;
    }
}

/// <summary>A message that does not fit its layout. The text names message, field and fault.</summary>
public sealed class MessageFault(string where, string fault) : Exception($"{where}: {fault}")
{
    /// <summary>
    /// Puts the message's name in front and leaves the fault as it was: "ids: has no value" becomes
    /// "CS_READ_MESSAGE.ids: has no value".
    /// </summary>
    public MessageFault In(Message message) => new($"{message.Name}.{where}", fault);
}
