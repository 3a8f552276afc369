using System.Text.Json;
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Desktop;

/// <summary>
/// Notices at a later time, kept in a file. They call somebody who is elsewhere: of those that fall due while the game is behind other
/// windows it shows the last one when he is back, and whoever is playing is left in peace.
/// </summary>
sealed class Notices : INotices
{
    internal sealed record Notice(int Id, string Title, string Text, DateTime At);

    readonly string _file = Path.Combine(Home.Data, "notices.json");
    readonly Task<List<Notice>> _reading;
    bool _changed;

    public Notices()
    {
        // It takes a twentieth of a second, and nobody asks for them before the window is open.
        _reading = Task.Run(Read);
        Routine.Start(Watch());
    }

    List<Notice> All => _reading.GetAwaiter().GetResult();

    public void Schedule(int id, string title, string text, DateTime local)
    {
        Cancel(id);
        All.Add(new(id, title, text, local));
        _changed = true;
    }

    public void Cancel(int id) => _changed |= All.RemoveAll(n => n.Id == id) > 0;

    IEnumerable<Wait> Watch()
    {
        yield return Wait.Until(() => _reading.IsCompleted);
        // What fell due while nobody played would have called the player back: here he is.
        _changed |= All.RemoveAll(n => n.At <= Clock.Local) > 0;
        string? waiting = null;
        while (true)
        {
            foreach (var due in All.Where(n => n.At <= Clock.Local).OrderBy(n => n.At).ToArray())
            {
                Cancel(due.Id);
                if (Reminders.Misses(due.Id) || WindowLoop.Window is not { Focused: false } window)
                    continue;
                window.RequestAttention();
                waiting = due.Title == Game.ProductName ? due.Text : $"{due.Title}: {due.Text}";
            }
            if (waiting is not null && WindowLoop.Window is { Focused: true })
            {
                Game.ShowNotify(waiting);
                waiting = null;
            }
            if (_changed)
                Write();
            yield return Wait.Seconds(1);
        }
    }

    List<Notice> Read()
    {
        try
        {
            return File.Exists(_file) ? JsonSerializer.Deserialize<List<Notice>>(File.ReadAllBytes(_file)) ?? [] : [];
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The notices can't be read and start afresh: {e.Message}");
            return [];
        }
    }

    void Write()
    {
        _changed = false;
        try
        {
            Home.WriteSafely(_file, JsonSerializer.SerializeToUtf8Bytes(All));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The notices can't be stored: {e.Message}");
        }
    }
}
