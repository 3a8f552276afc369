using System.Text.Json;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// Addresses and keys of this installation, from "settings.json" beside the player's preferences; what is not there has
/// the value given here.
/// </summary>
public static class Settings
{
    static Dictionary<string, string>? _values;

    public static string SupportPage => Get("support_page", "https://support.velmora.example/");
    public static string StorePage => Get("store_page", "https://store.velmora.example/");

    public static string Get(string key, string standard) => (_values ??= Read()).GetValueOrDefault(key) is { Length: > 0 } value ? value : standard;

    public static int Get(string key, int standard) => int.TryParse(Get(key, ""), out var value) ? value : standard;

    /// <summary>For tests and command-line switches: counts for this run.</summary>
    public static void Set(string key, string value) => (_values ??= Read())[key] = value;

    static Dictionary<string, string> Read()
    {
        var path = Path.Combine(Home.Data, "settings.json");
        try
        {
            return File.Exists(path) ? JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllBytes(path)) ?? [] : [];
        }
        catch (JsonException e)
        {
            Log.Error($"{path} can't be read, so the standard settings hold: {e.Message}");
            return [];
        }
    }
}
