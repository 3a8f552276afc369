using Velmora.Client.Qel;

namespace Velmora.Client;

/// <summary>Console commands that go to the game server as chat: it knows who may use them.</summary>
static class Command
{
    const int ConsoleMode = 1;
    static bool _Added;

    public static void Register()
    {
        if (_Added)
            return;
        _Added = true;
        CommandDispatcherStatic.Add("gm", static parser => Send("/gm ", parser));
        CommandDispatcherStatic.Add("dev", static parser => Send("/dev ", parser));
    }

    static void Send(string prefix, CommandParser parser) =>
        GameNetwork.Line?.SendChat(ConsoleMode, prefix + parser.GetAll(), UIChat.ChatType.NORMAL, 0);
}
