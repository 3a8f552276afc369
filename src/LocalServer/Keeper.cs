namespace Velmora.LocalServer;

/// <summary>
/// Brings the state to the disk: every few seconds, and at once where a player is about to be told of something that must not be
/// forgotten. Whoever tells him awaits Done first.
/// </summary>
public sealed class Keeper(string? folder, State state, Lock gate, Action<string> log)
{
    readonly SemaphoreSlim _door = new(1);
    byte[] _saved = [];
    volatile bool _due;

    /// <summary>For a sign-in, a present, a purchase: to be called under the gate, together with the change.</summary>
    public void Must() => _due = folder != null;

    /// <summary>The same before he is told anything, if he has other chips than the disk knows of.</summary>
    public void Must(Player player)
    {
        if (player.Chips != player.KeptChips)
            Must();
    }

    public ValueTask Done() => _due || _door.CurrentCount == 0 ? new(Save(onlyDue: true)) : default;

    public async Task Save(bool onlyDue = false)
    {
        await _door.WaitAsync();
        try
        {
            if (folder == null || onlyDue && !_due)
                return;
            byte[] bytes;
            lock (gate)
            {
                _due = false;
                bytes = state.ToBytes();
                foreach (var player in state.Players)
                    player.KeptChips = player.Chips;
            }
            if (bytes.AsSpan().SequenceEqual(_saved))
                return;
            State.Save(folder, bytes);
            _saved = bytes;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            log($"The accounts could not be saved: {fault.Message}");
        }
        finally
        {
            _door.Release();
        }
    }
}
