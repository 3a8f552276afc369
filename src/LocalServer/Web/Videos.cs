/*
 * Tells a player's count of rewarded videos against the daily limit, and pays for a finished one.
 * Reward decodes the two payloads, lets Credit check and pay, and reports the outcome either way.
 * Quota and Credit both count through SeenToday while holding world.Gate, so they agree on what is
 * left.
 */
using System.Text.Json;
using Microsoft.AspNetCore.Http;

namespace Velmora.LocalServer;

/// <summary>Rewarded videos: how many a player may watch in a day, and the chips for one that was watched to its end.</summary>
sealed class Videos(World world, Reports reports)
{
    const string Game = "20";
    static readonly string[] _placements = ["lobby", "game", "daily", "none"];

    /// <summary>Somebody who has not played yet has watched nothing.</summary>
    public async Task Quota(HttpContext context)
    {
        var form = await WebServices.Form(context);
        int current;
        lock (world.Gate)
            current = world.FindLogin(form["User"].ToString()) is { } player ? SeenToday(player) : 0;
        await context.Response.WriteAsJsonAsync(new { max_view_daily = world.Contents.Videos.PerDay, current });
    }

    /// <summary>The video's player passes on what the game gave it: "user_id" and "custom_data", each JSON in Base64, URL-escaped.</summary>
    public async Task Reward(HttpContext context)
    {
        var form = await WebServices.Form(context);
        var (user, data) = (Open(form["user_id"].ToString()), Open(form["custom_data"].ToString()));
        // Null means paid; otherwise it is the reason, which goes into the report and the answer
        // alike.
        var refusal = Credit(Reports.Text(user, "u"), data);
        reports.Add("videos", refusal ?? "credited", Reports.Text(user, "u"), Reports.Text(data, "r"));
        context.Response.StatusCode = refusal == null ? 200 : 400;
        await context.Response.WriteAsJsonAsync(new { status = refusal == null ? "ok" : "error", message = refusal ?? "" });
    }

    string? Credit(string user, JsonElement data)
    {
        if (Reports.Text(data, "g") != Game)
            return "unknown game";
        if (!_placements.Contains(Reports.Text(data, "r")))
            return "unknown placement";
        if (!data.TryGetProperty("s", out var server) || !server.TryGetInt32(out var row) || row is < 0 or > 3)
            return "unknown server";
        lock (world.Gate)
        {
            if (world.FindLogin(user) is not { } player)
                return "unknown player";
            // Check and count share one lock, so two requests at once cannot both take the last
            // video. With a limit of 5, a count of 4 still pays and becomes 5; the next is
            // refused.
            if (SeenToday(player) >= world.Contents.Videos.PerDay)
                return "no videos left today";
            world.Keeper.Must();
            player.Bonuses.VideosToday++;
            // The "daily" placement pays what DailyVideo gives if that is above 0; otherwise, as
            // for the other placements, the usual chips are paid.
            Mails.Tell(world, player, "system", "ads_admob", () => player.AddChip(Reports.Text(data, "r") == "daily" && Bonuses.DailyVideo(player) is > 0 and var chips ? chips : world.Contents.Videos.Chips));
        }
        return null;
    }

    int SeenToday(Player player)
    {
        // Has to come before the count is read, so that both callers see it for the day that has
        // begun.
        Days.Begin(world, player);
        return player.Bonuses.VideosToday;
    }

    /// <summary>An empty object when it cannot be read.</summary>
    static JsonElement Open(string payload)
    {
        try
        {
            // Unescaping comes first, since "%" is no Base64 character: "e30%3D" becomes "e30=",
            // which is "{}".
            using var document = JsonDocument.Parse(Convert.FromBase64String(Uri.UnescapeDataString(payload)));
            // Credit looks up properties, which throws on anything but an object. The clone
            // outlives the document, which is disposed on return.
            if (document.RootElement.ValueKind == JsonValueKind.Object)
                return document.RootElement.Clone();
        }
        catch (Exception fault) when (fault is FormatException or JsonException)
        {
        }
        return JsonElement.Parse("{}"u8);
    }
}
