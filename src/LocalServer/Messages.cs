/*
 * Reads the layouts of the messages from the embedded messages.txt when the class is first used,
 * and hands them out by name or by the client's id. Load takes the text line by line, Read turns
 * the words of a line into fields and calls itself for lists in brackets, and Scalar interprets a
 * single type. Packer walks the fields that come out, so the widths, bounds and counts set here
 * decide what it accepts.
 */
using System.Text.RegularExpressions;

namespace Velmora.LocalServer;

public enum Kind { Integer, Flag, Text, Choice, List, Record }

/// <summary>One message of messages.txt. Up is client to server.</summary>
public sealed record Message(bool Up, int Id, string Name, IReadOnlyList<Field> Fields);

/// <summary>One field of a message. The head of messages.txt explains what can stand there.</summary>
public sealed record Field(string Name, Kind Kind)
{
    /// <summary>The client reads the field and has no use for it.</summary>
    public bool Unread { get; init; }

    // integers and flags
    public int Width { get; init; }
    /// <summary>As it travels.</summary>
    public long Lowest { get; init; }
    public long Highest { get; init; } = long.MaxValue;
    /// <summary>
    /// Either 0 or 1. It is added before a number is written and taken off after reading, so that
    /// -1 can travel as 0 in an unsigned field.
    /// </summary>
    public int PlusOne { get; init; }
    public int Scale { get; init; } = 1;

    // yes or no as a text
    public string Yes { get; init; } = "";
    public string No { get; init; } = "";

    // lists and records
    public IReadOnlyList<Field> Items { get; init; } = [];
    /// <summary>
    /// The word as the layout has it: "?" for a flag that says whether there is an entry, "=name"
    /// for as many entries as that list has, otherwise the type of the number in front.
    /// </summary>
    public string Count { get; init; } = "";
    /// <summary>How the count travels; null when another list gives it.</summary>
    public Field? CountField { get; init; }
    /// <summary>The list holds values, not records.</summary>
    public bool Plain => Items is [{ Name: "" }];
}

/// <summary>All messages, read from messages.txt.</summary>
public static partial class Messages
{
    /// <summary>
    /// Has to stand above the two dictionaries: static fields are initialized in the order of the
    /// text, and both are built from it.
    /// </summary>
    public static readonly IReadOnlyList<Message> All = Load();

    /// <summary>
    /// Ids need to be unique only among the client's messages; a message to the client may have the
    /// same one. Names must be unique across both directions, or building _byName throws.
    /// </summary>
    static readonly Dictionary<int, Message> _up = All.Where(m => m.Up).ToDictionary(m => m.Id);
    static readonly Dictionary<string, Message> _byName = All.ToDictionary(m => m.Name);

    public static Message Named(string name) =>
        _byName.TryGetValue(name, out var message) ? message : throw new MessageFault(name, "is no message");

    public static Message? FromClient(int id) => _up.GetValueOrDefault(id);

    static List<Message> Load()
    {
        using var file = typeof(Messages).Assembly.GetManifestResourceStream("messages.txt")!;
        using var reader = new StreamReader(file);
        var records = new Dictionary<string, List<Field>>();
        var messages = new List<Message>();
        while (reader.ReadLine() is { } line)
        {
            // The spaces make every bracket a word of its own, which Read relies on to find where
            // a list begins and ends.
            var words = new Queue<string>(line.Replace("[", " [ ").Replace("]", " ] ")
                .Split(' ', StringSplitOptions.RemoveEmptyEntries));
            if (words.Count == 0 || words.Peek().StartsWith('#'))
                continue;
            var first = words.Dequeue();
            // A record has to stand above the lines that use it, since Read looks it up at once.
            // Any first word but "record" and "up" makes a message to the client.
            if (first == "record")
                records[words.Dequeue()] = Read(words, records);
            else
                messages.Add(new Message(first == "up", int.Parse(words.Dequeue()), words.Dequeue(), Read(words, records)));
        }
        return messages;
    }

    /// <summary>
    /// The nested calls share one queue: the call for a list takes the words up to its "]", and the
    /// caller goes on behind it. "-items:[u8 key:u16]" becomes an unread list named items, with a
    /// u8 as count and one field, key.
    /// </summary>
    static List<Field> Read(Queue<string> words, Dictionary<string, List<Field>> records)
    {
        var fields = new List<Field>();
        while (words.TryDequeue(out var word) && word != "]")
        {
            // Without a colon this is -1, which leaves the name empty and the whole word as type.
            // Such a record name puts the record's fields straight into the list, and a single
            // nameless type makes a list plain.
            var colon = word.IndexOf(':');
            var name = word[..Math.Max(colon, 0)].TrimStart('-');
            var type = word[(colon + 1)..];
            if (type is "" or "[")
            {
                // "name:" has its bracket still in the queue, while in a list without a name the
                // word was the bracket itself.
                if (type == "")
                    words.Dequeue();
                var count = words.Dequeue();
                fields.Add(new Field(name, Kind.List)
                {
                    Count = count,
                    CountField = count[0] == '=' ? null : Scalar("", count == "?" ? "flag" : count),
                    Items = Read(words, records),
                    Unread = word[0] == '-',
                });
            }
            else if (records.TryGetValue(type, out var record) && name == "")
                fields.AddRange(record);
            else if (record != null)
                fields.Add(new Field(name, Kind.Record) { Items = record });
            else
                fields.Add(Scalar(name, type) with { Unread = word[0] == '-' });
        }
        return fields;
    }

    internal static Field Scalar(string name, string type)
    {
        if (type == "s")
            return new Field(name, Kind.Text);
        if (type == "flag")
            return new Field(name, Kind.Flag) { Width = 1, Highest = 1 };
        if (type.Split('/') is [var yes, var no])
            return new Field(name, Kind.Choice) { Yes = yes, No = no };
        var parts = IntegerType().Match(type);
        // While messages.txt is loading, this comes out wrapped in a TypeInitializationException,
        // at the first use of Messages.
        if (!parts.Success)
            throw new MessageFault(name, $"{type} is no type");
        var bits = int.Parse(parts.Groups["bits"].Value);
        var signed = parts.Groups["sign"].Value == "i";
        var plusOne = parts.Groups["plus"].Length > 0 ? 1 : 0;
        // Bounds are those of the number that travels. "u16+1*10(0..500)" gives 1 to 501, and 12.5
        // travels as 12.5 * 10 + 1 = 126. Without a range the width decides: i16 has -32768 to
        // 32767, u16 has 0 to 65535. A u64 ends at long.MaxValue, since 1L << 64 would shift by
        // nothing.
        return new Field(name, Kind.Integer)
        {
            Width = bits / 8,
            Lowest = parts.Groups["least"] is { Length: > 0 } least ? long.Parse(least.Value) + plusOne : signed ? long.MinValue >> (64 - bits) : 0,
            Highest = parts.Groups["most"] is { Length: > 0 } most ? long.Parse(most.Value) + plusOne
                : signed || bits == 64 ? long.MaxValue >> (64 - bits) : (1L << bits) - 1,
            PlusOne = plusOne,
            Scale = parts.Groups["scale"] is { Length: > 0 } scale ? int.Parse(scale.Value) : 1,
        };
    }

    /// <summary>
    /// The order is fixed: sign and bits, then +1, scale and range. Only the lower bound can be
    /// negative.
    /// </summary>
    [GeneratedRegex(@"^(?<sign>[ui])(?<bits>8|16|32|64)(?<plus>\+1)?(\*(?<scale>\d+))?(\((?<least>-?\d+)\.\.(?<most>\d+)\))?$")]
    private static partial Regex IntegerType();
}
