/*
 * Gives each test a running server, two temporary folders, a log and a clock. InitializeAsync runs
 * before the test and starts the server; only then does Server exist and Http have a base address.
 * Port 0 lets the system pick a free one, so the real port is read after Start. DisposeAsync takes
 * it all down.
 */
using Velmora.LocalServer;

namespace Velmora.Tests.LocalServer;

/// <summary>A server of its own on free ports, with a small content folder, asked over HTTP.</summary>
public abstract class WebTest : IAsyncLifetime
{
    protected readonly List<string> Log = [];
    protected readonly string Content = Directory.CreateTempSubdirectory("velmora-web").FullName;
    protected readonly string Home = Directory.CreateTempSubdirectory("velmora-home").FullName;
    protected readonly HttpClient Http = new() { Timeout = TimeSpan.FromSeconds(60) };
    /// <summary>
    /// Starts at the real time and then stands still until a test moves it.
    /// </summary>
    protected readonly Wall Wall = new() { Now = DateTimeOffset.UtcNow };
    protected GameServer Server = null!;

    public async ValueTask InitializeAsync()
    {
        Server = new GameServer(new Settings { Ports = [0], WebPort = 0, Content = Content, Folder = Home }, line =>
        {
            lock (Log)
                Log.Add(line);
        }, Wall);
        await Server.Start();
        Http.BaseAddress = new Uri($"http://127.0.0.1:{Server.WebPort}");
    }

    public async ValueTask DisposeAsync()
    {
        Http.Dispose();
        // The server goes first, because it works in the folders that are deleted next.
        await Server.DisposeAsync();
        Directory.Delete(Content, true);
        Directory.Delete(Home, true);
    }

    protected void Write(string file, string text)
    {
        var path = Path.Combine(Content, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    protected Task<HttpResponseMessage> Post(string path, params (string Name, string Value)[] form) =>
        Http.PostAsync(path, new FormUrlEncodedContent(form.Select(field => KeyValuePair.Create(field.Name, field.Value))));
}
