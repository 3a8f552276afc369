namespace Velmora.Engine;

public enum LogLevel { Info, Warning, Error }

/// <summary>The debug log: lines go to whoever listens, by default the terminal's error stream.</summary>
public static class Log
{
    /// <summary>Called on the thread that wrote the line.</summary>
    public static event Action<LogLevel, string>? Written;

    public static bool ToTerminal { get; set; } = true;

    /// <summary>Lines below this level are not written to the terminal.</summary>
    public static LogLevel Terminal { get; set; }

    public static void Info(string line) => Write(LogLevel.Info, line);
    public static void Warning(string line) => Write(LogLevel.Warning, line);
    public static void Error(string line) => Write(LogLevel.Error, line);

    /// <summary>A warning that would come again and again.</summary>
    public static void Once(string line)
    {
        lock (Known)
            if (!Known.Add(line))
                return;
        Warning(line);
    }

    static readonly HashSet<string> Known = [];

    /// <summary>A fault that was caught where nothing more could be done about it.</summary>
    public static void Error(string what, Exception e) => Write(LogLevel.Error, $"{what}: {e}");

    static void Write(LogLevel level, string line)
    {
        if (ToTerminal && level >= Terminal)
            Print(Console.Error, level == LogLevel.Info ? line : $"{level}: {line}");
        Written?.Invoke(level, line);
    }

    /// <summary>The terminal may lead into a file on a full disk. That costs the line, nothing else.</summary>
    public static void Print(TextWriter terminal, string line)
    {
        try
        {
            terminal.WriteLine(line);
        }
        catch (IOException)
        {
        }
    }
}
