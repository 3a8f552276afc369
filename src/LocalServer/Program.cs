using Velmora.LocalServer;

// A line typed here is a game master's command for the player who signed in last; "token g2 mail@example.com" lets somebody in.

GameServer server;
var folder = Settings.StandardFolder;
try
{
    server = new GameServer(Settings.Load(folder, HomePorts.Find(folder)), line => Console.WriteLine($"{DateTime.Now:HH:mm:ss} {line}"));
    await server.Start();
}
catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine($"The server cannot start: {fault.Message}");
    return 1;
}
Console.WriteLine($"Velmora local server. Game: {string.Join(", ", server.Ports)}. Web: {server.WebPort}. Accounts: {folder}");

var end = new TaskCompletionSource();
Console.CancelKeyPress += (_, press) =>
{
    press.Cancel = true;
    end.TrySetResult();
};
AppDomain.CurrentDomain.ProcessExit += (_, _) => server.DisposeAsync().AsTask().Wait();
_ = Task.Run(() =>
{
    while (Console.ReadLine() is { } line)
        Console.WriteLine(line.Split(' ') is ["token", var type, var id] ? server.IssueToken(type, id) : server.Command(line));
});
await end.Task;
await server.DisposeAsync();
return 0;
