using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;

namespace Velmora.LocalServer;

/// <summary>
/// The services that the client reaches over HTTP, on the web port of the same host. What they know outlives the host,
/// which is made anew after each refusal.
/// </summary>
sealed class WebServices
{
    /// <param name="Name">What faults are switched on for; several addresses may share it.</param>
    public readonly record struct Service(string Name, string Method, string Path, RequestDelegate Answer);

    public readonly Service[] All;
    readonly World _World;

    public WebServices(World world)
    {
        _World = world;
        var accounts = new MailAccounts(world);
        All =
        [
            new("entrypoint", "GET", "/parlux/bundle/{name}.yaml", context => context.Response.WriteAsync($"android: {Base(context)}/bundles\n")),
            new("manifest", "GET", "/bundles/android/config.yaml", context => Send(context, Bundles, "config.yaml")),
            new("bundles", "GET", "/bundles/android/{name}", context => Send(context, Bundles, Part(context, "name"))),

            new("account", "POST", "/lorvanta/register/email/otp-request", accounts.AskToRegister),
            new("account", "POST", "/lorvanta/register/email/otp-confirm", accounts.Register),
            new("account", "POST", "/lorvanta/login/email/otp-request", accounts.AskToLogin),
            new("account", "POST", "/lorvanta/login/email/otp-confirm", accounts.Login),
            new("account", "POST", "/lorvanta/login/email/password", accounts.LoginWithPassword),
            new("account", "POST", "/lorvanta/reset-password/email/otp-request", accounts.AskToReset),
            new("account", "POST", "/lorvanta/reset-password/email/otp-confirm", accounts.Reset),
        ];
    }

    string Bundles => Path.Combine(_World.Settings.Content, "bundles", "android");

    public void Map(WebApplication app)
    {
        app.MapGet("/", () => "Velmora local server");
        foreach (var service in All)
            app.MapMethods(service.Path, [service.Method], context => Answer(service, context));
    }

    /// <summary>"web bundles broken 3": the next three are. "web bundles ok" ends it, "web" alone tells what is wrong where.</summary>
    public static string Switch(World world, IReadOnlyList<string> words)
    {
        var faults = world.Faults.Web;
        if (words.Count < 3)
            return faults.Count == 0 ? "All services are well." : string.Join(", ", faults.Select(fault => $"{fault.Key} {fault.Value.Kind}"));
        if (!Enum.TryParse<WebFault>(words[2], ignoreCase: true, out var kind) || !Enum.IsDefined(kind))
            return $"One of: {string.Join(", ", Enum.GetNames<WebFault>())}".ToLowerInvariant();
        faults.Remove(words[1]);
        if (kind != WebFault.Ok)
            faults[words[1]] = (kind, int.TryParse(words.ElementAtOrDefault(3), out var times) ? times : int.MaxValue);
        return "ok";
    }

    async Task Answer(Service service, HttpContext context)
    {
        WebFault fault;
        lock (_World.Gate)
            fault = _World.Faults.TakeWeb(service.Name);
        try
        {
            switch (fault)
            {
                case WebFault.Deaf:
                    await Task.Delay(Timeout.Infinite, context.RequestAborted);
                    break;
                case WebFault.Fails:
                    context.Response.StatusCode = 500;
                    break;
                case WebFault.Missing:
                    context.Response.StatusCode = 404;
                    break;
                case WebFault.Broken:
                    await context.Response.WriteAsync("this is: [not what you asked for");
                    break;
                case WebFault.Slow:
                    await AnswerSlowly(service, context);
                    break;
                default:
                    await service.Answer(context);
                    break;
            }
        }
        catch (OperationCanceledException) when (context.RequestAborted.IsCancellationRequested)
        {
        }
    }

    /// <summary>Four seconds for any answer, in even pieces.</summary>
    static async Task AnswerSlowly(Service service, HttpContext context)
    {
        var body = context.Response.Body;
        var whole = new MemoryStream();
        context.Response.Body = whole;
        await service.Answer(context);
        context.Response.Body = body;
        foreach (var piece in whole.ToArray().Chunk(Math.Max(1, (int)whole.Length / 40)))
        {
            await Task.Delay(100, context.RequestAborted);
            await body.WriteAsync(piece, context.RequestAborted);
            await body.FlushAsync(context.RequestAborted);
        }
    }

    /// <summary>The address under which the client has reached this server, whatever it calls it.</summary>
    static string Base(HttpContext context) => $"http://127.0.0.1:{context.Connection.LocalPort}";

    static string Part(HttpContext context, string name) => context.Request.RouteValues[name] as string ?? "";

    /// <summary>A file out of a folder. The name that was asked for is only compared, never made into a path.</summary>
    static async Task Send(HttpContext context, string folder, string name)
    {
        var file = Directory.Exists(folder) ? new DirectoryInfo(folder).EnumerateFiles().FirstOrDefault(file => file.Name == name) : null;
        if (file == null)
        {
            context.Response.StatusCode = 404;
            return;
        }
        context.Response.ContentLength = file.Length;
        await context.Response.SendFileAsync(file.FullName, context.RequestAborted);
    }
}

/// <summary>How a web service may behave.</summary>
public enum WebFault { Ok, Deaf, Fails, Missing, Broken, Slow }
