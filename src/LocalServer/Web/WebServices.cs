using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using SkiaSharp;
using Velmora.Content;

namespace Velmora.LocalServer;

/// <summary>
/// The services that the client reaches over HTTP, on the web port of the same host. What they know outlives the host,
/// which is made anew after each refusal.
/// </summary>
sealed class WebServices
{
    /// <param name="Name">What faults are switched on for; several addresses may share it.</param>
    public readonly record struct Service(string Name, string Method, string Path, RequestDelegate Answer);

    static readonly byte[] _pixel = Convert.FromBase64String(
        "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==");

    static readonly TimeSpan _signOfLife = TimeSpan.FromSeconds(0.25), _longestWait = TimeSpan.FromSeconds(20);

    readonly Service[] _all;
    readonly World _world;
    readonly Overview _overview;
    readonly ContentMaker _content;

    public WebServices(World world, FrameLog frames)
    {
        _world = world;
        _content = new(world.Settings.Content, world.Log);
        var accounts = new MailAccounts(world);
        accounts.KeepCodes();
        var reports = new Reports();
        var relay = new PushRelay();
        var people = new SocialSignIns(world);
        var videos = new Videos(world, reports);
        var store = new Store(world, reports);
        _all =
        [
            new("entrypoint", "GET", "/parlux/bundle/{name}.yaml", context => context.Response.WriteAsync($"android: {Base(context)}/bundles\n")),
            new("manifest", "GET", "/bundles/android/config.yaml", Manifest),
            new("bundles", "GET", "/bundles/android/{name}", Bundle),

            new("account", "POST", "/lorvanta/register/email/otp-request", accounts.AskToRegister),
            new("account", "POST", "/lorvanta/register/email/otp-confirm", accounts.Register),
            new("account", "POST", "/lorvanta/login/email/otp-request", accounts.AskToLogin),
            new("account", "POST", "/lorvanta/login/email/otp-confirm", accounts.Login),
            new("account", "POST", "/lorvanta/login/email/password", accounts.LoginWithPassword),
            new("account", "POST", "/lorvanta/reset-password/email/otp-request", accounts.AskToReset),
            new("account", "POST", "/lorvanta/reset-password/email/otp-confirm", accounts.Reset),

            new("activity", "POST", "/api/v1/entrypoint/activity", reports.Activity),
            new("analytics", "POST", "/analytics", reports.Analytics),
            new("exceptions", "POST", "/submit/{game}", reports.Exception),
            new("push", "POST", "/v1/register/{app}/android", relay.Register),
            new("push", "POST", "/v1/unregister/{app}/android", relay.Unregister),

            new("news", "GET", "/parlux/news/news-rel.json", NewsVersion),
            new("news", "GET", "/parlux/news/news-beta.json", NewsVersion),
            new("news", "GET", "/parlux/news/config.yaml", NewsPages),
            new("news", "GET", "/parlux/news/{name}", context => Send(context, Folder("news"), Part(context, "name"))),
            new("pictures", "GET", "/pictures/{name}", Picture),

            new("ads", "POST", "/user.php", videos.Quota),
            new("reward", "POST", "/reward", videos.Reward),
            new("store", "GET", "/store/products", store.Products),
            new("store", "GET", "/store/owned", store.Owned),
            new("store", "POST", "/store/buy", store.Buy),
            new("store", "POST", "/store/consume", store.Consume),
            new("payment", "POST", "/android.php", store.Verify),

            new("facebook", "POST", "/facebook/login", people.LoginToFacebook),
            new("facebook", "GET", "/me", people.Me),
            new("facebook", "GET", "/{id}/picture", people.FacebookPicture),
            new("line", "POST", "/line/login", people.LoginToLine),
            new("line", "GET", "/line/profile", people.LineProfile),
        ];
        _overview = new Overview(world, frames, reports, relay, _all);
    }

    /// <summary>What is still to be made begins now.</summary>
    public void Start(CancellationToken stop) => _content.Start(stop);

    string Folder(params ReadOnlySpan<string> path) => Path.Combine([_world.Settings.Content, .. path]);

    public void Map(WebApplication app)
    {
        app.Use(RefuseStrangers);
        app.MapGet("/", _overview.Show);
        app.MapPost("/faults", _overview.Switch);
        foreach (var service in _all)
            app.MapMethods(service.Path, [service.Method], context => Answer(service, context));
    }

    /// <summary>
    /// A page from elsewhere that is open in somebody's browser can send requests here, too, and reach this machine by a name of its
    /// own. The game names no origin.
    /// </summary>
    static Task RefuseStrangers(HttpContext context, RequestDelegate next)
    {
        var request = context.Request;
        var origin = request.Headers.Origin.ToString();
        if (IsHere(request.Host.Host) && (origin == "" || Uri.TryCreate(origin, UriKind.Absolute, out var page) && IsHere(page.Host) && page.Port == context.Connection.LocalPort))
            return next(context);
        context.Response.StatusCode = 403;
        return Task.CompletedTask;
    }

    static bool IsHere(string host) => host is "127.0.0.1" or "localhost" or "[::1]";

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
        lock (_world.Gate)
            fault = _world.Faults.TakeWeb(service.Name);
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
                    if (service.Method == "GET")
                        await service.Answer(context);
                    else
                        await context.Response.Body.WriteAsync(await Collect(service, context), context.RequestAborted);
                    break;
            }
        }
        catch (OperationCanceledException) when (context.RequestAborted.IsCancellationRequested)
        {
        }
    }

    /// <summary>Four seconds for any answer, in even pieces.</summary>
    async Task AnswerSlowly(Service service, HttpContext context)
    {
        var whole = await Collect(service, context);
        foreach (var piece in whole.Chunk(Math.Max(1, whole.Length / 40)))
        {
            await Task.Delay(100, context.RequestAborted);
            await context.Response.Body.WriteAsync(piece, context.RequestAborted);
            await context.Response.Body.FlushAsync(context.RequestAborted);
        }
    }

    /// <summary>The whole answer, when all that it promises is on the disk.</summary>
    async Task<byte[]> Collect(Service service, HttpContext context)
    {
        var body = context.Response.Body;
        var whole = new MemoryStream();
        context.Response.Body = whole;
        await service.Answer(context);
        context.Response.Body = body;
        await _world.Keeper.Done();
        return whole.ToArray();
    }

    /// <summary>The address under which the client has reached this server, whatever it calls it.</summary>
    public static string Base(HttpContext context) => $"http://127.0.0.1:{context.Connection.LocalPort}";

    /// <summary>
    /// While the bundles are being made a comment says now and then how far that is, for the bar of who waits; and the client gives up on a
    /// line that stands still.
    /// </summary>
    async Task Manifest(HttpContext context)
    {
        var (ready, leaves) = (_content.LobbyReady(), context.RequestAborted);
        while (await Task.WhenAny(ready, Task.Delay(_signOfLife, leaves)) != ready)
        {
            await context.Response.WriteAsync($"# The bundles are being made: {_content.Percent} %\n", leaves);
            await context.Response.Body.FlushAsync(leaves);
        }
        if (Find(Folder("bundles", "android"), "config.yaml") is { } file)
            await context.Response.WriteAsync(await File.ReadAllTextAsync(file.FullName, leaves), leaves);
        else if (!context.Response.HasStarted)
            context.Response.StatusCode = 404;
    }

    /// <summary>The manifest names what is still being made, too: who asks for it waits, and asks again before he would give up.</summary>
    async Task Bundle(HttpContext context)
    {
        var name = Part(context, "name");
        var ready = BundleBuilder.ComesWithTable(name) ? _content.Ready() : Task.CompletedTask;
        if (await Task.WhenAny(ready, Task.Delay(_longestWait, context.RequestAborted)) == ready)
            await Send(context, Folder("bundles", "android"), name);
        else
            context.Response.StatusCode = 503;
    }

    static Task NewsVersion(HttpContext context) => context.Response.WriteAsJsonAsync(new { android = $"{Base(context)}/parlux/news" });

    /// <summary>Its addresses have to be whole ones, whatever the port.</summary>
    async Task NewsPages(HttpContext context)
    {
        await _content.Ready();
        if (Find(Folder("news"), "config.yaml") is { } file)
            await context.Response.WriteAsync((await File.ReadAllTextAsync(file.FullName)).Replace("{news}", $"{Base(context)}/parlux/news"));
        else
            context.Response.StatusCode = 404;
    }

    /// <summary>The game's faces as PNG or JPEG, and two that are trouble: "pixel.png" is one pixel, "text.png" no picture at all.</summary>
    async Task Picture(HttpContext context)
    {
        var name = Part(context, "name");
        if (name == "pixel.png")
            await context.Response.Body.WriteAsync(_pixel);
        else if (name == "text.png")
            await context.Response.WriteAsync("There is no picture here.");
        else if (name.EndsWith(".jpg") && Find(Folder("resources", "UI", "Char"), name[..^4] + ".png") is { } face)
            await context.Response.Body.WriteAsync(Jpeg(face.FullName));
        else
            await Send(context, Folder("resources", "UI", "Char"), name);
    }

    static byte[] Jpeg(string file)
    {
        using var picture = SKImage.FromEncodedData(file);
        using var paper = SKSurface.Create(new SKImageInfo(picture.Width, picture.Height));
        paper.Canvas.Clear(SKColors.White);
        paper.Canvas.DrawImage(picture, 0, 0, SKSamplingOptions.Default);
        using var drawn = paper.Snapshot();
        using var jpeg = drawn.Encode(SKEncodedImageFormat.Jpeg, 90);
        return jpeg.ToArray();
    }

    /// <summary>Empty when none was sent.</summary>
    public static async Task<IFormCollection> Form(HttpContext context) =>
        context.Request.HasFormContentType ? await context.Request.ReadFormAsync(context.RequestAborted) : FormCollection.Empty;

    static string Part(HttpContext context, string name) => context.Request.RouteValues[name] as string ?? "";

    /// <summary>A file out of a folder. The name that was asked for is only compared, never made into a path.</summary>
    static FileInfo? Find(string folder, string name) =>
        Directory.Exists(folder) ? new DirectoryInfo(folder).EnumerateFiles().FirstOrDefault(file => file.Name == name) : null;

    static async Task Send(HttpContext context, string folder, string name)
    {
        if (Find(folder, name) is not { } file)
        {
            context.Response.StatusCode = 404;
            return;
        }
        context.Response.ContentLength = file.Length;
        context.Response.ContentType = file.Extension switch { ".png" => "image/png", ".html" => "text/html; charset=utf-8", ".yaml" => "text/plain; charset=utf-8", _ => null };
        await context.Response.SendFileAsync(file.FullName, context.RequestAborted);
    }
}

/// <summary>How a web service may behave.</summary>
public enum WebFault { Ok, Deaf, Fails, Missing, Broken, Slow }
