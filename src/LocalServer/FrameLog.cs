using System.Collections.Concurrent;
using System.Text;

namespace Velmora.LocalServer;

/// <summary>
/// Every frame with its time. Bodies that hold a token or an address are left out. A disk that takes no lines costs lines, nothing else.
/// </summary>
public sealed class FrameLog
{
    public readonly record struct Entry(DateTimeOffset Time, int Session, bool Up, string Name, int Length, string Body);

    const int Remembered = 300;
    const long LongestFile = 20_000_000;

    readonly ConcurrentQueue<Entry> _last = new();
    readonly StringBuilder _lines = new();
    string? _file;
    long _length;

    /// <summary>Starts a new file; the one before stays beside it.</summary>
    public void Open(string? folder)
    {
        if (folder == null)
            return;
        _file = Path.Combine(folder, "frames.log");
        Try(() =>
        {
            if (File.Exists(_file))
                File.Move(_file, Path.Combine(folder, "frames.old.log"), overwrite: true);
            State.Create(_file).Dispose();
        });
    }

    /// <summary>The newest frames, oldest first.</summary>
    public IReadOnlyList<Entry> Last => [.. _last];

    public void Add(int session, bool up, string name, ReadOnlySpan<byte> body)
    {
        var shown = name is "CS_LOGIN" or "CS_BIND_ACCOUNT" or "CS_FB_SHARE_VERIFY" ? "" : Convert.ToHexString(body[..Math.Min(body.Length, 64)]);
        var entry = new Entry(DateTimeOffset.Now, session, up, name, body.Length, shown);
        _last.Enqueue(entry);
        if (_last.Count > Remembered)
            _last.TryDequeue(out _);
        if (_file == null || _length > LongestFile)
            return;
        lock (_lines)
            _lines.AppendLine($"{entry.Time:HH:mm:ss.fff} {session,4} {(up ? "<-" : "->")} {name} {body.Length} {shown}");
    }

    public void Flush()
    {
        if (_file == null)
            return;
        string lines;
        lock (_lines)
        {
            lines = _lines.ToString();
            _lines.Clear();
        }
        _length += lines.Length;
        Try(() => File.AppendAllText(_file, lines));
    }

    static void Try(Action write)
    {
        try
        {
            write();
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
        }
    }
}
