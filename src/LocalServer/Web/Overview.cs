/*
 * Builds the server's HTML page and handles the form on it that changes how a web service behaves.
 * Show collects rows from the world, the push relay, the reports and the message log, and Table
 * writes each set as a section. Choice puts a small form into each row of the services; it posts
 * to Switch, which applies the chosen fault and sends the browser back to the page. What belongs
 * to the world is read and changed under world.Gate.
 */
using System.Net;
using System.Text;
using Microsoft.AspNetCore.Http;

namespace Velmora.LocalServer;

/// <summary>The server's own page for whoever works on the game: what was reported, who is on, and how each service behaves.</summary>
sealed class Overview(World world, FrameLog frames, Reports reports, PushRelay relay, WebServices.Service[] services)
{
    /// <summary>
    /// Opens the document and holds its styles; Show appends the body straight after it. The
    /// classes "scroll", "bad" and "none" are used by Table and Choice, so they must be renamed
    /// together.
    /// </summary>
    const string Head = """
        <!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>Velmora local server</title>
        <style>
        body { margin: 2rem auto; max-width: 70rem; padding: 0 1rem; font: 15px/1.5 system-ui, sans-serif; color: #2b1d3a; background: #faf7f2 }
        h1 { font-size: 1.6rem } h2 { font-size: 1.1rem; margin: 2.2rem 0 .4rem } nav a { margin-right: 1rem } a { color: #7a2f8f }
        table { border-collapse: collapse; width: 100% } th, td { text-align: left; vertical-align: top; padding: .25rem .8rem .25rem 0; border-bottom: 1px solid #e6ddd0; overflow-wrap: anywhere }
        th { font-weight: 600; color: #7c6c86 } td:first-child { white-space: nowrap; width: 6rem } pre { white-space: pre-wrap; margin: 0; font-size: 13px }
        .scroll { max-height: 24rem; overflow: auto } .bad { color: #b3261e; font-weight: 600 } .none { color: #7c6c86 } form { display: inline }
        </style>
        """;

    public Task Show(HttpContext context)
    {
        var page = new StringBuilder(Head);
        page.Append("""
            <h1>Velmora local server</h1>
            <nav><a href="#players">Players</a><a href="#activity">Activities</a><a href="#analytics">Analytics</a><a href="#errors">Errors</a><a href="#payments">Payments</a><a href="#videos">Videos</a><a href="#messages">Messages</a><a href="#services">Services</a></nav>
            <p>Content: <a href="/parlux/bundle/entrypoint-16.yaml">entry point</a>, <a href="/bundles/android/config.yaml">bundles</a>,
            <a href="/parlux/news/config.yaml">news</a>, <a href="/store/products">products</a>; pictures: <a href="/pictures/face01.png">PNG</a>,
            <a href="/pictures/face01.jpg">JPEG</a>, <a href="/pictures/pixel.png">one pixel</a>, <a href="/pictures/text.png">none at all</a></p>
            """);

        // The query over the online players is lazy, but Table runs it to its end before it
        // returns, so the players are read while the lock is held.
        lock (world.Gate)
            Table(page, "players", "Players", ["Number", "Name", "Chips", "Gold", "Where"], world.Online.Select(player => new[]
            {
                Text($"{player.UserID}"), Text(player.Name), Text($"{player.Chip:n0}"), Text($"{player.Gold:n0}"), player.Room == null ? "lobby" : "table",
            }));
        Table(page, "devices", "Push messages reach", ["Player"], relay.Devices.Select(device => new[] { Text(device.User) }));
        // The kind serves twice: as the key under which Reports keeps the entries and as the
        // section's id, which the links at the top of the page point to.
        foreach (var (kind, title) in new[] { ("activity", "Activities"), ("analytics", "Analytics"), ("errors", "Errors"), ("payments", "Payments"), ("videos", "Videos") })
            Table(page, kind, title, ["Time", "What", "Who", "More"], reports.Of(kind).Select(entry => new[]
            {
                Text($"{entry.Time:HH:mm:ss}"), $"<pre>{Text(entry.What)}</pre>", Text(entry.Who), $"<pre>{Text(entry.Detail)}</pre>",
            }));
        Table(page, "messages", "Messages of the game", ["Time", "", "Message", "Bytes"], frames.Last.Reverse().Select(frame => new[]
        {
            Text($"{frame.Time:HH:mm:ss.fff}"), frame.Up ? "from the game" : "to the game", Text(frame.Name), Text($"{frame.Length}"),
        }));
        // A service may have several addresses. They are grouped by name into one row, since a
        // fault is set for the service as a whole.
        lock (world.Gate)
            Table(page, "services", "Services", ["Service", "Addresses", "Behaves"], services.GroupBy(service => service.Name).Select(service => new[]
            {
                Text(service.Key), string.Join("<br>", service.Select(address => Text($"{address.Method} {address.Path}"))), Choice(service.Key),
            }));
        context.Response.ContentType = "text/html; charset=utf-8";
        return context.Response.WriteAsync(page.ToString());
    }

    /// <summary>Only this page may send it: any other that is open in the browser could otherwise switch the services.</summary>
    public async Task Switch(HttpContext context)
    {
        if (!context.Request.HasFormContentType)
        {
            context.Response.StatusCode = 403;
            return;
        }
        var form = await context.Request.ReadFormAsync(context.RequestAborted);
        // The form's values are passed on as the words of a command: "web", the service, the
        // fault.
        lock (world.Gate)
            WebServices.Switch(world, ["web", form["service"].ToString(), form["fault"].ToString()]);
        // The redirect makes the browser load the page anew with GET, so reloading it doesn't send
        // the form again, and the fragment brings it back to the services.
        context.Response.Redirect("/#services");
    }

    string Choice(string service)
    {
        // The current fault is preselected and the box is marked when it isn't Ok. Options carry
        // the enum names in lower case, and a new member of WebFault appears by itself. Choosing
        // one submits the form at once, so there is no button.
        var now = world.Faults.Web.GetValueOrDefault(service).Kind;
        var options = string.Concat(Enum.GetValues<WebFault>().Select(fault => $"<option{(fault == now ? " selected" : "")}>{fault.ToString().ToLowerInvariant()}</option>"));
        return $"""<form method="post" action="/faults"><input type="hidden" name="service" value="{service}"><select name="fault" onchange="this.form.submit()"{(now == WebFault.Ok ? "" : " class=\"bad\"")}>{options}</select></form>""";
    }

    /// <summary>The cells are HTML.</summary>
    static void Table(StringBuilder page, string id, string title, string[] heads, IEnumerable<string[]> rows)
    {
        page.Append($"<h2 id=\"{id}\">{title}</h2>");
        // Runs the query once, here, because both the count and the loop need the rows. Callers
        // that hold world.Gate rely on this.
        var all = rows.ToList();
        if (all.Count == 0)
        {
            // The heading is written even without rows, so the links at the top still find their
            // section.
            page.Append("<p class=\"none\">Nothing yet.</p>");
            return;
        }
        page.Append($"<div class=\"scroll\"><table><tr>{string.Concat(heads.Select(head => $"<th>{head}</th>"))}</tr>");
        foreach (var row in all)
            page.Append($"<tr>{string.Concat(row.Select(cell => $"<td>{cell}</td>"))}</tr>");
        page.Append("</table></div>");
    }

    /// <summary>
    /// Table writes cells as they stand, so names, reports and other text from outside must pass
    /// through here first; otherwise a less-than sign in a player's name would start a tag.
    /// </summary>
    static string Text(string text) => WebUtility.HtmlEncode(text);
}
