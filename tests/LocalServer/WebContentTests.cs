/*
 * Checks how the server hands out bundles and news over HTTP, and how it misbehaves on command.
 * The tests put small files into the content folder with Write, follow the addresses that the
 * server itself gives out, and compare what comes back. The first test starts a second server on
 * the same folder, after the unmade sources have been put there.
 */
using System.Net;
using System.Text.Json;
using Velmora.LocalServer;

namespace Velmora.Tests.LocalServer;

/// <summary>Where content comes from, and the ways in which it may not come.</summary>
public sealed class WebContentTests : WebTest
{
    [Fact]
    public async Task What_the_build_left_for_later_is_made_while_somebody_waits_for_it()
    {
        Write("sources/lobby_th/sign.yaml", "place: 3");
        Write("sources/game_hilo/board.yaml", "place: 4");
        Write(Velmora.Content.ContentBuild.Unmade, Path.Combine(Content, "sources"));
        // The first try fails, as on a full disk.
        Write("bundles/android", "in the way");
        await using var server = new GameServer(new Settings { Ports = [0], WebPort = 0, Content = Content });
        await server.Start();
        var store = $"http://127.0.0.1:{server.WebPort}/bundles/android/";
        // The answer doesn't matter: this request only has to meet the file that stands where the
        // folder android belongs. Once that is deleted, the next request must try again and not
        // remember the failure.
        await Http.GetAsync(store + "game_hilo");
        File.Delete(Path.Combine(Content, "bundles", "android"));
        // lobby_th has to come first, so the list doesn't simply follow the alphabet.
        Assert.Matches("- Name: lobby_th\n(.+\n)+- Name: game_hilo\n", await Http.GetStringAsync(store + "config.yaml"));
        Assert.Contains("place: 3", await Http.GetStringAsync(store + "lobby_th"));
        Assert.Contains("place: 4", await Http.GetStringAsync(store + "game_hilo"));
        Assert.False(File.Exists(Path.Combine(Content, Velmora.Content.ContentBuild.Unmade)));
    }

    [Fact]
    public async Task TheEntryPointLeadsToTheBundlesAndNowhereElse()
    {
        Write("bundles/android/config.yaml", "Content:");
        Write("bundles/android/bgm", "music");
        Write("secret", "mine");
        var entry = await Http.GetStringAsync("/parlux/bundle/entrypoint-16.yaml");
        // The entry point is the single line "android: " and an address; the range cuts off the
        // prefix.
        var store = entry.Trim()["android: ".Length..] + "/android/";
        Assert.Equal("Content:", await Http.GetStringAsync(store + "config.yaml"));
        Assert.Equal("music", await Http.GetStringAsync(store + "bgm"));
        // Two steps up from bundles/android lies the file secret, so a decoded slash or backslash
        // would reach it if the name were used as a path.
        foreach (var name in new[] { "sound", "..%2f..%2fsecret", "%2e%2e", "..%5c..%5csecret" })
            Assert.Equal(HttpStatusCode.NotFound, (await Http.GetAsync(store + name)).StatusCode);
    }

    [Fact]
    public async Task TheNewsPointAtThemselves()
    {
        Write("news/config.yaml", "content: [{ page: [{ button: { action: [{ open_url: '{news}/a.html' }] } }] }]");
        Write("news/a.html", "hello");
        var version = JsonDocument.Parse(await Http.GetStringAsync("/parlux/news/news-rel.json")).RootElement;
        var pages = await Http.GetStringAsync(version.GetProperty("android").GetString() + "/config.yaml");
        // The first quoted text in the page is the open_url, in which the server must have put a
        // real address for {news}.
        Assert.Equal("hello", await Http.GetStringAsync(pages.Split('\'')[1]));
    }

    [Fact]
    public async Task AServiceMisbehavesAsOftenAsItWasTold()
    {
        Write("bundles/android/bgm", "music");
        async Task<string> Get()
        {
            var answer = await Http.GetAsync("/bundles/android/bgm");
            return answer.IsSuccessStatusCode ? await answer.Content.ReadAsStringAsync() : $"{(int)answer.StatusCode}";
        }
        // With a number the fault lasts for that many requests, without one until the next
        // command.
        Assert.Equal("ok", Server.Command("web bundles broken 2"));
        Assert.NotEqual("music", await Get());
        Assert.NotEqual("music", await Get());
        Assert.Equal("music", await Get());
        Server.Command("web bundles missing 1");
        Assert.Equal("404", await Get());
        Server.Command("web bundles fails");
        Assert.Equal(["500", "500"], [await Get(), await Get()]);

        Server.Command("web bundles deaf");
        using var patience = new CancellationTokenSource(200);
        await Assert.ThrowsAnyAsync<OperationCanceledException>(() => Http.GetAsync("/bundles/android/bgm", patience.Token));
        Server.Command("web bundles ok");
        Assert.Equal("music", await Get());
    }
}
