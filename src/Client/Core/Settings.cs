using System.Text.Json;
using System.Text.RegularExpressions;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// Addresses and keys of this installation: the build's "settings.json", line by line overridden by a file of the same
/// name beside the player's preferences.
/// </summary>
public static partial class Settings
{
    static Dictionary<string, string>? _values;

    public static string SupportPage => Get("support_page");
    public static string StorePage => Get("store_page");

    /// <summary>Of a line that the build has; a missing one is a fault of ours.</summary>
    public static string Get(string key) => (_values ??= Read())[key];

    public static string Get(string key, string standard) => (_values ??= Read()).GetValueOrDefault(key) is { Length: > 0 } value ? value : standard;

    public static int Get(string key, int standard) => int.TryParse(Get(key, ""), out var value) ? value : standard;

    /// <summary>For tests and command-line switches: counts for this run.</summary>
    public static void Set(string key, string value) => (_values ??= Read())[key] = value;

    /// <summary>The server of this machine has other ports than the settings name: it counts for this run.</summary>
    public static void MovePorts(IReadOnlyDictionary<int, int> ports)
    {
        _values ??= Read();
        foreach (var (key, value) in _values.ToArray())
            _values[key] = LocalPort().Replace(value, port => ports.TryGetValue(int.Parse(port.Value), out var other) ? $"{other}" : port.Value);
    }

    [GeneratedRegex(@"(?<=\b127\.0\.0\.1:)\d+")]
    private static partial Regex LocalPort();

    internal static Dictionary<string, string> Read()
    {
        using var build = typeof(Settings).Assembly.GetManifestResourceStream("settings.json")!;
        using var text = new MemoryStream();
        build.CopyTo(text);
        var values = Parse(text.ToArray());
        var own = Path.Combine(Home.Data, "settings.json");
        try
        {
            if (File.Exists(own))
                foreach (var (key, value) in Parse(Home.ReadSafely(own)))
                    values[key] = value;
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or IOException or UnauthorizedAccessException)
        {
            Log.Error($"{own} can't be read, so the standard settings hold: {e.Message}");
        }
        return values;
    }

    static Dictionary<string, string> Parse(byte[] text)
    {
        using var json = JsonDocument.Parse(text, new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true, AllowDuplicateProperties = false });
        return json.RootElement.EnumerateObject().ToDictionary(line => line.Name, line => line.Value.ToString());
    }
}
