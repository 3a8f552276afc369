// The game in a window, with its server behind it.
//   --link ADDRESS   as if the game had been opened by this link; its token goes to the server after a Facebook sign-in
//   --log            tells in the terminal all that happens, not only what goes wrong
//   --time           prints how long the start took until the first picture and until the login screen, and the sign-in until the lobby; ends there.
//                    Signs in as a player of its own, so it needs VELMORA_HOME
//   --memory         draws without the graphics card
//   --size 1920x1080 how large the window opens, as far as the screen has room
//   --probe          answers another program's questions about what stands on the screen
using System.Net;
using System.Runtime.InteropServices;
using Velmora.Client;
using Velmora.Client.Qel.Auth.Lorvanta;
using Velmora.Desktop;
using Velmora.Engine;
using Velmora.LocalServer;
using Clock = Velmora.Engine.Clock;
using WebRequest = Velmora.Client.WebRequest;

var timed = args.Contains("--time");
if (timed && Environment.GetEnvironmentVariable("VELMORA_HOME") is null or "")
{
    Console.Error.WriteLine("--time signs in as a player of its own: set VELMORA_HOME to another folder than yours.");
    return 1;
}
_ = Fonts.Prepare();
Log.Terminal = args.Contains("--log") ? LogLevel.Info : LogLevel.Warning;
var folder = Velmora.LocalServer.Settings.StandardFolder;
var ports = HomePorts.Find(folder);
// Everything that follows reads its addresses there.
Velmora.Client.Settings.MovePorts(ports);

// It takes longest to get ready, so all else follows.
HomeServer? server = null;
var host = Game.GetServerConfig(Game.ServerSelect).Host;
var here = host == "localhost" || IPAddress.TryParse(host, out var address) && IPAddress.IsLoopback(address);
if (here)
{
    // Without any network this machine still reaches itself.
    Device.IsOnline = static () => true;
    server = new(folder, ports, line => Log.Print(timed ? Console.Error : Console.Out, line));
    Home.Needed = GameServer.Needed(folder);
    ZADEDAZIZA.Opened += window => MailNotice.Watch(window, reference => MailCodes.Find(folder, reference, Clock.Utc));
    WebRequest.Ready = server.Ready.ContinueWith(_ => Clock.SetDate(DateTime.UtcNow.AddHours(server.HoursAhead)));
}

Scenes.Define();
StandIns.PlugIn();
if (Array.IndexOf(args, "--link") is >= 0 and var link && link + 1 < args.Length)
    FacebookKit.AppLink = args[link + 1];

// Who watches a game touches nothing for a while.
Scene.Loaded += static scene =>
{
    if (WindowLoop.Window is { } window)
        window.StaysAwake = scene.StartsWith("Game");
};
// Its pictures are made while the window opens.
WindowLoop.Expected = true;
Scene.Load("Init");
Loop.End();
Main.Start();
Main.Quitting += WindowLoop.Quit;
if (server is not null)
    Routine.Start(ServerTroubles.Tell(server));
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Quit);
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Quit);
var options = new WindowOptions(Game.ProductName)
{
    Icon = Path.Combine(Resources.Folder, "UI/app/velmora.png"),
    Ground = Look.Outline,
    DrawWith = timed || args.Contains("--memory") ? DrawWith.Memory : DrawWith.Best,
};
if (Array.IndexOf(args, "--size") is >= 0 and var size && args.ElementAtOrDefault(size + 1)?.Split('x') is [var width, var height])
    options = options with { Width = int.Parse(width), Height = int.Parse(height) };
if (timed)
    StartTimes.Print(server);
if (args.Contains("--probe"))
    Probe.Listen(server);
try
{
    WindowLoop.Run(options, () =>
    {
        Clock.Speed = server?.Speed ?? 1;
        AudioSource.Device ??= AudioDevice.Open();
        Probe.Answer();
    });
}
catch (NoDisplayException e)
{
    Console.Error.WriteLine(e.Message);
    LastWords.Say(e);
    return 1;
}
finally
{
    Main.Quit();
    Preferences.Save();
    AudioSource.Device?.Dispose();
    if (server is not null)
        await server.DisposeAsync();
}
return timed && !StartTimes.Complete ? 1 : 0;

// Ctrl+C in the terminal closes the game in order, as the window's own button does.
static void Quit(PosixSignalContext signal)
{
    signal.Cancel = true;
    WindowLoop.Quit();
}
