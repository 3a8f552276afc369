using System.Globalization;
using System.Text.Json;

namespace Velmora.Engine;

/// <summary>
/// Whole numbers, decimals and texts under a key, kept between runs. A change is on disk at the latest at the end of its
/// frame, and a kill in the middle of a write loses at most that change. Main thread only.
/// </summary>
public static class Preferences
{
    static Dictionary<string, object>? _values;
    static string _path = "";
    static bool _changed;

    public static int GetInt(string key, int absent = 0) => Values.TryGetValue(key, out var value) && value is int number ? number : absent;
    public static float GetFloat(string key, float absent = 0) => Values.TryGetValue(key, out var value) && value is float number ? number : absent;
    public static string GetString(string key, string absent = "") => Values.TryGetValue(key, out var value) && value is string text ? text : absent;
    public static bool Has(string key) => Values.ContainsKey(key);

    public static void Set(string key, int value) => Put(key, value);
    public static void Set(string key, float value) => Put(key, value);
    public static void Set(string key, string value) => Put(key, value);

    public static void Delete(string key)
    {
        if (Values.Remove(key))
            Change();
    }

    public static void DeleteAll()
    {
        Values.Clear();
        Change();
    }

    /// <summary>Writes now what the end of the frame would write.</summary>
    public static void Save()
    {
        if (!_changed)
            return;
        _changed = false;
        using var text = new MemoryStream();
        using (var json = new Utf8JsonWriter(text, new() { Indented = true, Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping }))
        {
            json.WriteStartObject();
            foreach (var (key, value) in Values)
                switch (value)
                {
                    case int number:
                        json.WriteNumber(key, number);
                        break;
                    case float number:
                        // A decimal always shows its point or exponent, so that it is read back as one.
                        var written = number.ToString("R", CultureInfo.InvariantCulture);
                        json.WritePropertyName(key);
                        if (float.IsFinite(number))
                            json.WriteRawValue(written.AsSpan().IndexOfAny('.', 'E') >= 0 ? written : written + ".0");
                        else
                            json.WriteNumberValue(0.0);
                        break;
                    default:
                        json.WriteString(key, (string)value);
                        break;
                }
            json.WriteEndObject();
        }
        try
        {
            Home.WriteSafely(_path, text.GetBuffer().AsSpan(0, (int)text.Length));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error("The settings can't be stored", e);
        }
    }

    /// <summary>Forgets what was read, so that the next question reads the file again.</summary>
    public static void Reload()
    {
        Save();
        _values = null;
    }

    static Dictionary<string, object> Values => _values ??= Read();

    static void Put(string key, object value)
    {
        if (Values.TryGetValue(key, out var old) && old.Equals(value))
            return;
        Values[key] = value;
        Change();
    }

    static void Change()
    {
        if (_changed)
            return;
        _changed = true;
        Routine.Start(WriteAtFrameEnd());

        static IEnumerable<Wait> WriteAtFrameEnd()
        {
            yield return Wait.FrameEnd;
            Save();
        }
    }

    static Dictionary<string, object> Read()
    {
        _path = Path.Combine(Home.Data, "preferences.json");
        var values = new Dictionary<string, object>();
        if (!File.Exists(_path))
            return values;
        try
        {
            using var json = JsonDocument.Parse(File.ReadAllBytes(_path));
            foreach (var member in json.RootElement.EnumerateObject())
                values[member.Name] = member.Value.ValueKind switch
                {
                    JsonValueKind.String => member.Value.GetString()!,
                    JsonValueKind.Number when member.Value.TryGetInt32(out var number) && !member.Value.GetRawText().Contains('.') => number,
                    JsonValueKind.Number => member.Value.GetSingle(),
                    _ => throw new JsonException($"{member.Name} is no number and no text"),
                };
            return values;
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or FormatException)
        {
            var aside = Path.Combine(Home.Data, $"preferences-damaged-{DateTime.Now:yyyyMMdd-HHmmss}.json");
            File.Move(_path, aside, overwrite: true);
            Log.Warning($"The settings could not be read and start afresh; the old file is {aside} ({e.Message})");
            return [];
        }
    }
}
