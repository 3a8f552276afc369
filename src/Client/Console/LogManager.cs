using Velmora.Engine;

namespace Velmora.Client.Qel;

public enum LogType { Error, Assert, Warning, Log, Exception }

/// <summary>Keeps the last lines of the debug log, from whatever thread, for the console that shows them.</summary>
public static class LogManager
{
    /// <param name="log_t">When it was written, like "235959".</param>
    public sealed record LogData(string log_t, string message, LogType type, string stack_trace);

    public const int LOG_LIMIT = 100, LOG_MESSAGE_LIMIT = 2000;

    static readonly Queue<LogData> _Logs = [];
    static bool _IsEnabled;
    static int _written;

    /// <summary>A bit for each type that opens the console: all but plain lines.</summary>
    static int logFilter = 23;

    /// <summary>Called with each line on the thread that wrote it.</summary>
    public static event Action<LogData>? on_log;

    /// <summary>Lines written so far, kept or not.</summary>
    public static int Written => Volatile.Read(ref _written);

    /// <summary>From now on, until <see cref="Cleanup"/>.</summary>
    public static void Setup()
    {
        if (_IsEnabled)
            return;
        _IsEnabled = true;
        Log.Written += HandleLog;
    }

    /// <summary>Forgets all lines, and takes the console off the screen.</summary>
    public static void Cleanup()
    {
        _IsEnabled = false;
        Log.Written -= HandleLog;
        lock (_Logs)
            _Logs.Clear();
        Scene.Find("UILog")?.Remove();
    }

    /// <summary>The kept lines, the oldest first.</summary>
    public static LogData[] GetLogs()
    {
        lock (_Logs)
            return [.. _Logs];
    }

    /// <summary>What was written after so many lines, as far as it is kept. Counts on to the last one.</summary>
    public static LogData[] After(ref int seen)
    {
        lock (_Logs)
        {
            var news = _written - seen;
            seen = _written;
            return [.. _Logs.TakeLast(news)];
        }
    }

    public static bool GetFilter(LogType type) => (logFilter >> (int)type & 1) == 1;
    public static void SetFilter(LogType type, bool value) => logFilter = value ? logFilter | 1 << (int)type : logFilter & ~(1 << (int)type);

    static void HandleLog(LogLevel level, string line)
    {
        // A fault's own stack follows its message.
        var at = line.IndexOf("\n   at ", StringComparison.Ordinal);
        var (message, stack) = at < 0 ? (line, "") : (line[..at], line[(at + 1)..]);
        if (stack == "" && LogController.IsEnabled())
            stack = Environment.StackTrace;
        var type = at >= 0 ? LogType.Exception : level switch { LogLevel.Error => LogType.Error, LogLevel.Warning => LogType.Warning, _ => LogType.Log };
        if (message.Length > LOG_MESSAGE_LIMIT)
            message = message[..LOG_MESSAGE_LIMIT];
        var data = new LogData(Clock.Local.ToString("HHmmss"), message, type, stack);
        lock (_Logs)
        {
            _Logs.Enqueue(data);
            if (_Logs.Count > LOG_LIMIT)
                _Logs.Dequeue();
            _written++;
        }
        on_log?.Invoke(data);
    }
}
