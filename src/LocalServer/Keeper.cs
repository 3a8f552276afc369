namespace Velmora.LocalServer;

/// <summary>
/// Brings the state to the disk: every few seconds, and at once where a player is about to be told of something that must not be
/// forgotten. Whoever tells him awaits Done first.
/// </summary>
public sealed class Keeper(string? folder, State state, Lock gate, Clock clock, Action<string> log)
{
    const double TellEvery = 60;

    readonly SemaphoreSlim _door = new(1);
    byte[] _saved = [];
    volatile bool _due;
    /// <summary>Set while the disk takes nothing.</summary>
    Clock.Due? _warning;

    /// <summary>For a sign-in, a present, a purchase: to be called under the gate, together with the change.</summary>
    public void Must() => _due = folder != null;

    /// <summary>The same before he is told anything, if he has other chips than the disk knows of.</summary>
    public void Must(Player player)
    {
        if (player.Chips != player.KeptChips)
            Must();
    }

    public ValueTask Done() => _due || _door.CurrentCount == 0 ? new(Save(onlyDue: true)) : default;

    /// <param name="isLast">Nobody plays any more, and no other save will follow.</param>
    public async Task Save(bool onlyDue = false, bool isLast = false)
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
            // all games wait for it, so a disk that takes nothing is not waited for each time
            if (!bytes.AsSpan().SequenceEqual(_saved))
                State.Save(folder, bytes, isPatient: isLast || _warning == null);
            _saved = bytes;
            lock (gate)
            {
                _warning?.Cancel();
                _warning = null;
            }
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            // the game goes on, and the next save tries again
            if (_warning != null)
                return;
            log($"The accounts could not be saved: {fault.Message}");
            lock (gate)
                _warning = clock.After(TellEvery, Warn);
        }
        finally
        {
            _door.Release();
        }
    }

    void Warn()
    {
        foreach (var player in state.Players)
            player.Send("SC_ANNOUNCE", ("message", "บันทึกเกมไม่ได้ค่ะ กรุณาเพิ่มที่ว่างในดิสก์ก่อนปิดเกม"), ("channel", 0));
        _warning = clock.After(TellEvery, Warn);
    }
}
