using System.Globalization;
using System.Text.Json;

namespace Velmora.Engine;

/// <summary>
/// Whole numbers, decimals and texts under a key, kept between runs. A change is written at the end of its frame, on another
/// thread, since a disk may take its time; a kill in the middle of a write loses at most that change. Nothing else in the file is touched:
/// another window of the game may have written it. Main thread only.
/// </summary>
public static class Preferences
{
    static Dictionary<string, object>? _values;
    static string _path = "";
    static readonly Lock _gate = new();
    /// <summary>What the file doesn't know yet; null for what is deleted.</summary>
    static Dictionary<string, object?> _changes = [];
    static bool _writesSoon;
    static Task _writing = Task.CompletedTask;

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
            Change(key, null);
    }

    public static void DeleteAll()
    {
        foreach (var key in Values.Keys.ToArray())
            Delete(key);
    }

    /// <summary>All changes are on the disk when it returns.</summary>
    public static void Save()
    {
        Write();
        _writing.Wait();
    }

    static void Write()
    {
        _writesSoon = false;
        _writing = _writing.ContinueWith(static (_, path) => WriteChanges((string)path!), _path, TaskScheduler.Default);
    }

    static void WriteChanges(string path)
    {
        Dictionary<string, object?> changes;
        lock (_gate)
            (changes, _changes) = (_changes, []);
        if (changes.Count == 0)
            return;
        try
        {
            using var turn = Turn(path);
            var values = Read(path);
            foreach (var (key, value) in changes)
                if (value is null)
                    values.Remove(key);
                else
                    values[key] = value;
            Home.WriteSafely(path, ToBytes(values));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The next change, or the end of the run, tries again.
            lock (_gate)
                foreach (var (key, value) in changes)
                    _changes.TryAdd(key, value);
            Log.Error("The settings can't be stored", e);
        }
    }

    /// <summary>Another window that writes in this moment is done in the next one.</summary>
    static FileStream Turn(string path)
    {
        for (var tries = 0; ; tries++)
            try
            {
                return new FileStream(Path.ChangeExtension(path, "lock"), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
            }
            catch (IOException) when (tries < 100)
            {
                Thread.Sleep(10);
            }
    }

    static byte[] ToBytes(Dictionary<string, object> values)
    {
        using var text = new MemoryStream();
        using (var json = new Utf8JsonWriter(text, new() { Indented = true, Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping }))
        {
            json.WriteStartObject();
            foreach (var (key, value) in values)
                switch (value)
                {
                    case int number:
                        json.WriteNumber(key, number);
                        break;
                    case float number:
                        // A decimal always shows its point or exponent, so that it is read back as one.
                        var written = float.IsFinite(number) ? number.ToString("R", CultureInfo.InvariantCulture) : "0.0";
                        json.WritePropertyName(key);
                        json.WriteRawValue(written.AsSpan().IndexOfAny('.', 'E') >= 0 ? written : written + ".0");
                        break;
                    default:
                        json.WriteString(key, (string)value);
                        break;
                }
            json.WriteEndObject();
        }
        return text.ToArray();
    }

    /// <summary>Forgets what was read, so that the next question reads the file again.</summary>
    public static void Reload()
    {
        Save();
        _values = null;
    }

    static Dictionary<string, object> Values => _values ??= Read(_path = Path.Combine(Home.Data, "preferences.json"));

    static void Put(string key, object value)
    {
        if (Values.TryGetValue(key, out var old) && old.Equals(value))
            return;
        Values[key] = value;
        Change(key, value);
    }

    static void Change(string key, object? value)
    {
        lock (_gate)
            _changes[key] = value;
        if (_writesSoon)
            return;
        _writesSoon = true;
        Routine.Start(WriteAtFrameEnd());

        static IEnumerable<Wait> WriteAtFrameEnd()
        {
            yield return Wait.FrameEnd;
            Write();
        }
    }

    static Dictionary<string, object> Read(string path)
    {
        var values = new Dictionary<string, object>();
        if (!File.Exists(path))
            return values;
        try
        {
            using var json = JsonDocument.Parse(Home.ReadSafely(path));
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
            var aside = Path.ChangeExtension(path, null) + $"-damaged-{DateTime.Now:yyyyMMdd-HHmmss}.json";
            File.Move(path, aside, overwrite: true);
            Log.Warning($"The settings could not be read and start afresh; the old file is {aside} ({e.Message})");
            return [];
        }
    }
}
