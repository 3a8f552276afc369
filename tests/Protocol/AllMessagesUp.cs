/*
 * Calls the public Send and Request methods of Packet by reflection over a signed-in test line,
 * and unpacks what went out with the server's layout for that id. A first call with plain values
 * only finds the layout; two more with numbered values are compared field by field. Argument makes
 * a value and enters it in the expected table, so the arguments must be built before the
 * comparison. The calls share one line, whose list of sent messages is emptied before each.
 */
using System.Collections;
using System.Reflection;
using Velmora.Client;
using Velmora.LocalServer;

namespace Velmora.Tests;

/// <summary>
/// Every writer of the client against the server's layouts: each argument must arrive in the field of its name, with a value
/// that occurs nowhere else, and the body must end with the last field.
/// </summary>
public class AllMessagesUp : ClientTest
{
    /// <summary>Where the two ends call a thing by different names: the writer's argument, the layout's field.</summary>
    static readonly ILookup<string, string> Names = new[]
    {
        ("bonus", "count"), ("cross_game", "names"), ("item", "item_id"), ("item_id", "item"), ("idx", "index"), ("isOn", "noti"), ("chips", "chip"),
        ("friends", "ids"), ("read", "ids"), ("delete", "ids"), ("recipe_id", "recipient"), ("msg", "message"), ("msg", "text"),
        ("with_user_id", "user_id"), ("to", "user_id"), ("tournament", "tour_index"), ("arena", "field"), ("id", "tour_id"),
    }.ToLookup(n => n.Item1, n => n.Item2);

    readonly TestLine _line;
    readonly Packet _packet;
    /// <summary>
    /// Rises with each number or text made, so that two arguments in the wrong order show.
    /// </summary>
    int _next;

    public AllMessagesUp()
    {
        _line = SignIn();
        _packet = GameNetwork.GetRemote()!.Packet;
    }

    [Fact]
    public void Every_writer_fills_its_layout()
    {
        var written = new HashSet<string>();
        foreach (var writer in typeof(Packet).GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
            .Where(m => m.Name.StartsWith("Send") || m.Name.StartsWith("Request")))
        {
            // The layout is known only by the id that goes out, and Argument needs it to size its
            // values, so this call carries empty ones.
            var layout = Write(writer, writer.GetParameters().Select(p => Plain(p.ParameterType)).ToArray(), out _);
            // The flag is true, then false: a bool sent as a constant would fail in one of the
            // two.
            for (var pass = 0; pass < 2; pass++)
                Check(writer, layout, pass == 0);
            Assert.True(written.Add(layout.Name), $"{layout.Name} has two writers");
        }
        // Fails on a message upwards that no writer sends. The count below has to change with each
        // new one.
        Assert.Equal(Messages.All.Where(m => m.Up).Select(m => m.Name).Order(), written.Order());
        Assert.Equal(121, written.Count);
    }

    void Check(MethodInfo writer, Message layout, bool flag)
    {
        // AutoSit comes out of the storage and not from an argument, so it is expected from the
        // start.
        Storage.GetInstance().AutoSit = flag;
        var expected = new Dictionary<string, object?> { ["AutoSit"] = flag };
        var arguments = writer.GetParameters().Select(p => Argument(p.Name!, p.ParameterType)).ToArray();
        Write(writer, arguments, out var sent);
        foreach (var field in layout.Fields.Where(f => !f.Unread))
        {
            Assert.True(expected.TryGetValue(field.Name, out var value), $"{layout.Name}: no argument for {field.Name}");
            Assert.True(Same(value, sent[field.Name]), $"{layout.Name}.{field.Name}: {value} arrives as {sent[field.Name]}");
        }

        object? Argument(string name, Type type)
        {
            if (type == typeof(Game.LoginData))
            {
                var data = new Game.LoginData();
                foreach (var member in type.GetFields().Where(m => layout.Fields.Any(f => f.Name == m.Name)))
                    member.SetValue(data, Argument(member.Name, member.FieldType));
                return data;
            }
            // The same name wins over an alias. An unknown name gives an empty lookup, so the
            // assertion below reports it.
            var field = layout.Fields.FirstOrDefault(f => f.Name == name) ?? layout.Fields.FirstOrDefault(f => Names[name].Contains(f.Name));
            Assert.True(field is not null, $"{layout.Name}: no field for {name}");
            var value = type == typeof(string) ? $"text {++_next}"
                : type == typeof(bool) ? flag
                : type == typeof(IReadOnlyCollection<string>) ? new[] { $"text {++_next}", $"text {++_next}" }
                : type == typeof(IReadOnlyList<int>) ? new[] { 2, 0, 1 }
                : type == typeof(IReadOnlyList<long>) ? new[] { 1L << 40, 5 }
                : type.IsEnum ? Enum.ToObject(type, Number(field!))
                : Convert.ChangeType(Number(field!), type);
            return expected[field!.Name] = value;
        }
    }

    /// <summary>Fits the field, and uses its whole width where that is free.</summary>
    long Number(Field field)
    {
        var highest = field.Highest - field.PlusOne;
        var number = 0x0123456789ABCDEF ^ (++_next * 37L);
        // A small range wraps: with highest 254, _next 300 gives 45. Otherwise the AND keeps the
        // number within highest and positive as an int: with highest 65535, _next 1 gives 0xCDCA.
        // Bit 40 shows whether an eight-byte field was cut to 32 bits.
        return highest < 256 ? _next % (highest + 1) : number & highest & int.MaxValue | (field.Width == 8 ? 1L << 40 : 0);
    }

    Message Write(MethodInfo writer, object?[] arguments, out Fields sent)
    {
        _line.Sent.Clear();
        writer.Invoke(_packet, arguments);
        var (id, body) = Assert.Single(_line.Sent);
        var layout = Messages.FromClient(id);
        Assert.True(layout is not null, $"{writer.Name} sends {id}, which no layout has");
        Assert.Equal(layout!.Id, (int)Enum.Parse<Packet.PacketId>(layout.Name));
        sent = Packer.Unpack(layout, body);
        return layout;
    }

    /// <summary>
    /// A new parameter type without an empty constructor needs its own branch here, or
    /// CreateInstance throws.
    /// </summary>
    static object? Plain(Type type) =>
        type == typeof(string) ? "" : type == typeof(IReadOnlyCollection<string>) ? Array.Empty<string>()
        : type == typeof(IReadOnlyList<int>) ? Array.Empty<int>() : type == typeof(IReadOnlyList<long>) ? Array.Empty<long>()
        : type == typeof(Game.LoginData) ? new Game.LoginData() : Activator.CreateInstance(type);

    /// <summary>
    /// Text comes first because a string is enumerable too. Zip stops at the shorter list, hence
    /// the counts. Numbers and enums meet as Int64, whatever their widths.
    /// </summary>
    static bool Same(object? sent, object? arrived) => (sent, arrived) switch
    {
        (string or bool, _) => sent.Equals(arrived),
        (IEnumerable a, IEnumerable b) => a.Cast<object>().Zip(b.Cast<object>()).All(p => Same(p.First, p.Second)) && a.Cast<object>().Count() == b.Cast<object>().Count(),
        _ => Convert.ToInt64(sent) == Convert.ToInt64(arrived),
    };
}
