using Velmora.Engine;

namespace Velmora.Client.Qel;

/// <summary>The words of a command line that nobody has taken yet.</summary>
public sealed class CommandParser(string? cmd)
{
    readonly List<string> _CMD = [.. (cmd ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries)];

    /// <summary>The next word; none when all are taken.</summary>
    public string? GetOne()
    {
        if (_CMD.Count == 0)
            return null;
        var word = _CMD[0];
        Detach(0, 1);
        return word;
    }

    /// <summary>All that are left, with single blanks between them.</summary>
    public string? GetAll()
    {
        var all = _CMD.Count > 0 ? string.Join(' ', _CMD) : null;
        _CMD.Clear();
        return all;
    }

    /// <summary>Takes words out of the middle.</summary>
    public void Detach(int idx, int count) => _CMD.RemoveRange(idx, count);
}

/// <summary>Finds the handler of a command line by its first word.</summary>
public sealed class CommandDispatcher
{
    /// <summary>For each word a handler, or the dispatcher of the words that may follow it.</summary>
    readonly Dictionary<string, object> dic = [];

    public void Add(string name, Action<CommandParser> function) => Put(name, function);
    public void Add(string name, CommandDispatcher commands) => Put(name, commands);

    void Put(string name, object entry)
    {
        if (!dic.TryAdd(name, entry))
            Log.Error("Command: duplicate function");
    }

    public object? Get(string name) => dic.GetValueOrDefault(name);

    /// <summary>False: nobody knows the command.</summary>
    public bool Do(string? message, bool showerror)
    {
        var parser = new CommandParser(message);
        if (parser.GetOne() is not { } word)
            return false;
        switch (Get(word))
        {
            case Action<CommandParser> function:
                function(parser);
                return true;
            case CommandDispatcher commands:
                return commands.Do(parser.GetAll(), true);
        }
        if (showerror)
            Log.Info("invalid command");
        return false;
    }
}

/// <summary>The commands of the log console.</summary>
public static class CommandDispatcherStatic
{
    static readonly CommandDispatcher commandDispatcher = new();

    public static void Add(string name, Action<CommandParser> function) => commandDispatcher.Add(name, function);
    public static bool Do(string message) => commandDispatcher.Do(message, true);
}
