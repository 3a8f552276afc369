using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using Velmora.Engine;

namespace Velmora.Client.Qel;

/// <summary>Records the player's way through start-up and sign-in as named events.</summary>
public static class ActivityCollector
{
    static ActivitySubmitter? _ActivitySubmitter;

    static ActivitySubmitter Submitter =>
        _ActivitySubmitter ?? throw new InvalidOperationException("ActivityCollector Not Initial [call Setup() first]");

    /// <summary>The first set-up counts.</summary>
    public static void Setup(string app_name, string app_version, string client_id) => _ActivitySubmitter ??= new(app_name, app_version, client_id);

    public static void SetUsername(string username) => Submitter.user_name = username;

    /// <param name="payload">More about it, as JSON.</param>
    public static void SendUserActivity(string event_name, string payload = "{}") => Routine.Start(Submitter.Submit(event_name, payload));

    /// <param name="payload">Any record; its fields and properties are sent.</param>
    public static void SendUserActivity(string event_name, object payload) => SendUserActivity(event_name, JsonSerializer.Serialize(payload, Json.Plain));
}

sealed class ActivitySubmitter(string app_name, string app_version, string client_id)
{
    readonly string URL = Settings.Get("activity_collector");
    public string user_name = "";

    public IEnumerable<Wait> Submit(string event_name, string payload)
    {
        var request = WebRequest.PostJson(URL, Json.Texts(
            ("app_name", app_name), ("app_version", app_version), ("platform", "android"), ("os_version", RuntimeInformation.OSDescription),
            ("device_id", client_id), ("user_name", user_name), ("event_name", event_name), ("payload", payload)));
        yield return request;
        if (Json.Text(request.Bytes, "message") is { Length: > 0 } message)
            Log.Warning($"Activity Collector: {message}");
    }
}

/// <summary>Reports every error of the log to the maker, each once in a run, with a description of the machine.</summary>
public static class ExceptionCollector
{
    static ExceptionSubmitter? _ExceptionSubmitter;

    static ExceptionSubmitter Submitter =>
        _ExceptionSubmitter ?? throw new InvalidOperationException("ExceptionCollector Not Initial [call Setup() first]");

    /// <summary>The first set-up counts.</summary>
    public static void Setup(int gameId, string version, string accessKey, string clientId)
    {
        if (_ExceptionSubmitter is not null)
            return;
        _ExceptionSubmitter = new(gameId, version, accessKey) { clientId = clientId };
        Log.Written += static (level, line) =>
        {
            if (level == LogLevel.Error && Submitter.MayBeNew(line))
                Submitter.Waiting.Enqueue($"{line}\n{Environment.StackTrace}");
        };
        Loop.Driver += static () => Submitter.SendWaiting();
    }

    public static void SetUsername(string username) => Submitter.username = username;
    public static void SetClientId(string clientId) => Submitter.clientId = clientId;
    internal static void Reset() => Submitter.Forget();
    public static void SendExceptionCollector(string msg) => Submitter.Waiting.Enqueue($"ExceptionCollector: \n{msg}");
}

sealed class ExceptionSubmitter(int gameId, string version, string accessKey)
{
    readonly string url = string.Format(Settings.Get("exception_collector"), gameId);
    readonly HashSet<string> occurredError = [];
    string? device;
    public string username = "", clientId = "";

    /// <summary>Errors come from any thread; the main thread sends them.</summary>
    public readonly ConcurrentQueue<string> Waiting = [];

    const int MostErrors = 200, MostRepeats = 10;
    readonly HashSet<string> seenLines = [];
    int repeats;

    /// <summary>
    /// The same line may come from another place, which only its stack tells. A stack is dear, and a damaged stream of messages logs
    /// without end: a known line is worth a few in each frame, and none for ever.
    /// </summary>
    public bool MayBeNew(string line)
    {
        lock (seenLines)
            return seenLines.Count < MostErrors && (seenLines.Add(line) || repeats++ < MostRepeats);
    }

    /// <summary>For a test: as if nothing had been reported in this run.</summary>
    public void Forget()
    {
        lock (seenLines)
            seenLines.Clear();
        occurredError.Clear();
    }

    public void SendWaiting()
    {
        repeats = 0;
        while (Waiting.TryDequeue(out var message))
            if (occurredError.Count < MostErrors && occurredError.Add(message))
                WebRequest.PostJson(url, Json.Texts(
                    ("key", accessKey), ("version", version), ("platform", "android"), ("device", device ??= getDeviceInfo()),
                    ("clientId", clientId), ("username", username), ("message", message)));
    }

    public static string getDeviceInfo()
    {
        // A desktop has no model, and its name is its owner's business.
        var text = new StringBuilder("Device\nType: Desktop\nOS\n");
        text.Append($"Name: {RuntimeInformation.OSDescription}\n");
        text.Append($"Family: {(OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "MacOSX" : "Linux")}\n");
        text.Append($"System\nCPU: {RuntimeInformation.ProcessArchitecture}\n");
        text.Append($"CPU Count: {Device.Processors}\n");
        text.Append("CPU Frequency: 0 MHz\n");
        text.Append($"Memory: {Device.MemoryMB} MB\n");
        text.Append($"Audio: {AudioSource.Device is { Silent: false }}\nVibration: False\n");
        text.Append($"Graphic\n{Device.Graphics}\n");
        return text.ToString();
    }
}

/// <summary>The small flat records that our own web services exchange.</summary>
static class Json
{
    public static readonly JsonSerializerOptions Plain = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping, IncludeFields = true };

    /// <summary>An object of texts, in this order.</summary>
    public static byte[] Texts(params ReadOnlySpan<(string Name, string Value)> members)
    {
        using var text = new MemoryStream();
        using (var json = new Utf8JsonWriter(text, new() { Encoder = Plain.Encoder }))
        {
            json.WriteStartObject();
            foreach (var (name, value) in members)
                json.WriteString(name, value);
            json.WriteEndObject();
        }
        return text.ToArray();
    }

    /// <summary>One member of an object, as a text; null when there is none.</summary>
    public static string? Text(byte[] json, string name)
    {
        try
        {
            using var parsed = JsonDocument.Parse(json);
            return parsed.RootElement.ValueKind == JsonValueKind.Object && parsed.RootElement.TryGetProperty(name, out var member)
                && member.ValueKind == JsonValueKind.String ? member.GetString() : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
