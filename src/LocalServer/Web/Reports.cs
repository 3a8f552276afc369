/*
 * Collects reports that the game posts as JSON and keeps them in memory by kind. Each endpoint
 * passes through Receive, which reads the object, lets the endpoint pick its fields for Add, and
 * answers with an empty object. Of returns a kind's entries, and PushRelay reads its own requests
 * with ReadObject and Text.
 */
using System.Text.Json;
using Microsoft.AspNetCore.Http;

namespace Velmora.LocalServer;

/// <summary>What the game tells its makers about itself: activities, analytics, errors. Kept while the server runs, shown on its page.</summary>
sealed class Reports
{
    public sealed record Entry(DateTimeOffset Time, string What, string Who, string Detail);

    /// <summary>
    /// Counted for each kind separately, so many analytics don't push out errors.
    /// </summary>
    const int Remembered = 500;
    const int LongestText = 20_000;

    readonly Dictionary<string, Queue<Entry>> _entries = [];

    /// <summary>The newest first.</summary>
    public Entry[] Of(string kind)
    {
        // Copied under the lock, so later reports don't disturb whoever reads the result.
        lock (_entries)
            return _entries.TryGetValue(kind, out var entries) ? [.. entries.Reverse()] : [];
    }

    public void Add(string kind, string what, string who, string detail)
    {
        lock (_entries)
        {
            if (!_entries.TryGetValue(kind, out var entries))
                _entries[kind] = entries = [];
            entries.Enqueue(new(DateTimeOffset.Now, Short(what), Short(who), Short(detail)));
            // The 501st entry of a kind pushes out its oldest.
            if (entries.Count > Remembered)
                entries.Dequeue();
        }
    }

    /// <summary>
    /// An empty payload, "{}", is left out of the detail.
    /// </summary>
    public Task Activity(HttpContext context) => Receive(context, record => Add("activity",
        Text(record, "event_name"), Text(record, "user_name"),
        $"{Text(record, "app_name")} {Text(record, "app_version")}, {Text(record, "os_version")} {(Text(record, "payload") is var payload and not "{}" ? payload : "")}"));

    public Task Analytics(HttpContext context) => Receive(context, record => Add("analytics",
        Text(record, "event"), Text(record, "user"), record.TryGetProperty("parameters", out var parameters) ? parameters.GetRawText() : ""));

    /// <summary>The access key in the record is not shown.</summary>
    public Task Exception(HttpContext context) => Receive(context, record => Add("errors",
        Text(record, "message"), Text(record, "username"), $"{Text(record, "version")}\n{Text(record, "device")}"));

    static async Task Receive(HttpContext context, Action<JsonElement> keep)
    {
        if (await ReadObject(context) is not { } record)
            return;
        keep(record);
        await context.Response.WriteAsync("{}");
    }

    /// <summary>The JSON object that was sent; without one the request is refused and the answer null.</summary>
    public static async Task<JsonElement?> ReadObject(HttpContext context)
    {
        try
        {
            using var document = await JsonDocument.ParseAsync(context.Request.Body, cancellationToken: context.RequestAborted);
            // The clone is needed because the document is disposed on return, and its elements
            // can't be read after that.
            if (document.RootElement.ValueKind == JsonValueKind.Object)
                return document.RootElement.Clone();
        }
        catch (JsonException)
        {
        }
        context.Response.StatusCode = 400;
        return null;
    }

    /// <summary>
    /// A missing field and one that isn't a string both give an empty text, so incomplete reports
    /// are still kept.
    /// </summary>
    public static string Text(JsonElement record, string name) =>
        record.TryGetProperty(name, out var value) && value.ValueKind == JsonValueKind.String ? value.GetString()! : "";

    static string Short(string text) => text.Length <= LongestText ? text : text[..LongestText] + " ...";
}
