using System.Text.Json;
using Velmora.Engine;

namespace Velmora.Client.Qel;

/// <summary>
/// Small records as one line of text for the preferences. Only the kinds listed here can be read back: a stored text must
/// not choose what is built from it.
/// </summary>
public static class Serialize
{
    const int LongestRecord = 1 << 20;

    static readonly Dictionary<string, Type> Kinds = new()
    {
        ["login"] = typeof(Auth.Lorvanta.ZADEDAZIZA.LoginResult),
        ["text"] = typeof(string),
        ["texts"] = typeof(string[]),
    };

    /// <summary>JSON, shortened where asked for, in Base64.</summary>
    public static string Encode(object root, bool compression)
    {
        var kind = Kinds.First(k => k.Value == root.GetType()).Key;
        var bytes = JsonSerializer.SerializeToUtf8Bytes(new Dictionary<string, object> { [kind] = root });
        return Convert.ToBase64String(compression ? Lzf.Compress(bytes) : bytes);
    }

    /// <summary>The record that was encoded with the same switch; none when the text is anything else.</summary>
    public static object? Decode(string data, bool compression)
    {
        try
        {
            var bytes = Convert.FromBase64String(data);
            using var json = JsonDocument.Parse(compression ? Lzf.Decompress(bytes, LongestRecord) : bytes);
            foreach (var member in json.RootElement.EnumerateObject())
                if (Kinds.TryGetValue(member.Name, out var type))
                    return member.Value.Deserialize(type);
        }
        catch (Exception e) when (e is FormatException or JsonException or InvalidOperationException or InvalidDataException)
        {
            Log.Info($"A stored record can't be read: {e.Message}");
        }
        return null;
    }
}
