/*
 * Starts a home server on a temporary folder with damaged files in it and checks what the player
 * is told. Read does the work: it runs ServerTroubles.Tell, collects each dialog's text and
 * presses OK until the routine is done and no dialog is left. What a test writes into the folder,
 * before Read or in its callback, decides what is told.
 */
using System.Net;
using System.Net.Sockets;
using Velmora.Client;
using Velmora.Desktop;
using Velmora.Engine;
using Velmora.LocalServer;

namespace Velmora.Tests;

public class ServerTroubleTests : ScreenTest
{
    readonly string _folder = Directory.CreateTempSubdirectory("velmora-troubles").FullName;

    public ServerTroubleTests()
    {
        // Port 0 lets the system pick a free one. The listener is released at the end of the
        // constructor, so that the server can take the port.
        using var free = new TcpListener(IPAddress.Loopback, 0);
        free.Start();
        File.WriteAllText(Path.Combine(_folder, "settings.yaml"), $"ports: []\nweb_port: {((IPEndPoint)free.LocalEndpoint).Port}\n");
    }

    public override void Dispose()
    {
        Directory.Delete(_folder, true);
        base.Dispose();
    }

    /// <summary>What the player reads at a start, one message after the other, until the server is there and has no more to say.</summary>
    string[] Read(Action<string>? beforeOk = null)
    {
        var home = new HomeServer(_folder, new Dictionary<int, int>(), static _ => { });
        var told = new List<string>();
        var telling = Routine.Start(ServerTroubles.Tell(home));
        while (true)
        {
            Until(() => telling.Done || Scene.Find<UIDialog>() is not null);
            if (Scene.Find<UIDialog>() is not { } message)
                break;
            told.Add(message.Text);
            // Runs while the message is still open, so a file changed here is in place before OK
            // lets the server try again.
            beforeOk?.Invoke(message.Text);
            Loop.Pass(1);
            Click("OK");
        }
        // Disposing runs on a pool thread, so that its continuations do not need the thread
        // blocked by Wait.
        Task.Run(async () => await home.DisposeAsync()).Wait();
        return [.. told];
    }

    [Fact]
    public void WhoGoesOnWithABrokenFileReadsOfItAgainUntilItIsMended()
    {
        var file = Path.Combine(_folder, "contents.yaml");
        File.WriteAllText(file, "people:\n");
        // a try that has begun before he mends it may tell of the old fault once more
        var told = Read(text => File.WriteAllText(file, text.Contains("more belongs") ? "no_more: 5\n" : "")).Distinct().ToArray();
        Assert.Equal(2, told.Length);
        Assert.Contains($"{file}, line 1: more belongs", told[0]);
        Assert.Contains($"{file}, line 1: Property 'no_more'", told[1]);
    }

    [Fact]
    public void WhereLostAccountsLieIsToldUntilSomebodyHasSignedInAnew()
    {
        // Single bytes are no readable state, so the start sets the file aside as damaged.
        foreach (var save in new byte[] { 1, 2 })
            State.Save(_folder, [save]);
        for (var start = 0; start < 2; start++)
        {
            var told = Assert.Single(Read());
            // Single also proves that the second start has not set aside another file.
            Assert.Contains(Directory.GetFiles(_folder, "state.json.damaged-*").Single(), told);
        }
        var world = new World(new Velmora.LocalServer.Settings(), Contents.Load(), State.Load(_folder, Assert.Fail), Assert.Fail);
        Assert.NotNull(SignIn.Open(world, new Fields(("LoginType", "g2"), ("Id", "me"), ("Pwd", world.Tokens.Issue("g2", "me")), ("LineUrl", ""), ("lang_code", 0L), ("FirstName", "")), out _));
        State.Save(_folder, world.State.ToBytes());
        // The sign-in has put an account into the saved state, and with that the message stops.
        Assert.Empty(Read());
    }
}
