using System.Collections.Concurrent;

namespace Velmora.LocalServer;

/// <summary>Every frame with its time. Bodies that hold a token or an address are left out.</summary>
public sealed class FrameLog : IDisposable
{
    public readonly record struct Entry(DateTimeOffset Time, int Session, bool Up, string Name, int Length, string Body);

    const int Remembered = 300;
    const long LongestFile = 20_000_000;

    readonly ConcurrentQueue<Entry> _last = new();
    StreamWriter? _file;

    /// <summary>Starts a new file; the one before stays beside it.</summary>
    public void Open(string? folder)
    {
        if (folder == null)
            return;
        var file = Path.Combine(folder, "frames.log");
        if (File.Exists(file))
            File.Move(file, Path.Combine(folder, "frames.old.log"), overwrite: true);
        _file = new StreamWriter(file);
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
        if (_file == null)
            return;
        lock (_file)
            if (_file.BaseStream.Position < LongestFile)
                _file.WriteLine($"{entry.Time:HH:mm:ss.fff} {session,4} {(up ? "<-" : "->")} {name} {body.Length} {shown}");
    }

    public void Flush()
    {
        if (_file == null)
            return;
        lock (_file)
            _file.Flush();
    }

    public void Dispose() => _file?.Dispose();
}
