using Velmora.Engine;

namespace Velmora.Client.Qel;

/// <summary>The words of a command line that nobody has taken yet.</summary>
public sealed class CommandParser(string? cmd)
{
    readonly Queue<string> _CMD = new((cmd ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries));

    /// <summary>The next word; none when all are taken.</summary>
    public string? GetOne() => _CMD.TryDequeue(out var word) ? word : null;

    /// <summary>All that are left, with single blanks between them.</summary>
    public string? GetAll()
    {
        var all = _CMD.Count > 0 ? string.Join(' ', _CMD) : null;
        _CMD.Clear();
        return all;
    }
}

/// <summary>Finds the handler of a command line by its first word.</summary>
public sealed class CommandDispatcher
{
    readonly Dictionary<string, Action<CommandParser>> dic = [];

    public void Add(string name, Action<CommandParser> function)
    {
        if (!dic.TryAdd(name, function))
            Log.Error("Command: duplicate function");
    }

    /// <summary>False: nobody knows the command.</summary>
    public bool Do(string? message, bool showerror)
    {
        var parser = new CommandParser(message);
        if (parser.GetOne() is not { } word)
            return false;
        if (dic.TryGetValue(word, out var function))
        {
            function(parser);
            return true;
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
