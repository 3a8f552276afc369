namespace Velmora.Engine;

/// <summary>
/// Keys that follow each other quickly. Whose field has gone by itself goes on writing: what he presses then is still meant for it, until he
/// presses Return or Escape, pauses, or touches something.
/// </summary>
sealed class KeySeries
{
    bool _lost;

    /// <summary>The last key, and the last one that wrote something.</summary>
    double _keyAt, _letterAt = double.NegativeInfinity;

    /// <summary>The last Return, and the one before it if that came shortly before.</summary>
    double _returnAt = double.NegativeInfinity, _firstAt = double.PositiveInfinity;

    /// <summary>Somebody still writes, though nothing takes it.</summary>
    public bool GoesOn => _lost && Clock.Time - _keyAt <= 1 && Clock.Time - _letterAt <= 3;

    /// <summary>The field has lost the focus, or another one has it.</summary>
    public void Left(bool byItself) => _lost = byItself;

    /// <summary>Something was written into the field. The next Return is for that.</summary>
    public void Write()
    {
        _keyAt = _letterAt = Clock.Time;
        _returnAt = double.NegativeInfinity;
    }

    /// <summary>Whether the last Return can be meant for what stands there since then.</summary>
    public bool ReturnMeans(double since) => since < _firstAt;

    /// <summary>Takes note of a key. True: it is not meant for the screen.</summary>
    public bool Press(Key key, KeyModifiers modifiers, bool inField)
    {
        if (key == Key.Return && (modifiers & KeyModifiers.Repeat) == 0)
            (_firstAt, _returnAt) = (Clock.FrameBegan - _returnAt < Input.SlowDoubleClick ? _returnAt : double.PositiveInfinity, Clock.Time);
        // Without a field the window reports no text.
        var writes = !inField && _lost && Writes(key, modifiers);
        var stray = writes || !inField && GoesOn;
        _keyAt = Clock.Time;
        if (writes)
            _letterAt = Clock.Time;
        // One that is meant for the screen is the end of the writing; so is its own last one, with or without the field.
        else if (!inField && !stray || key is Key.Return or Key.Escape)
            _letterAt = double.NegativeInfinity;
        return stray;
    }

    /// <summary>Some letters and signs of other keyboards have no name here.</summary>
    static bool Writes(Key key, KeyModifiers modifiers) =>
        key is Key.None or Key.Space or Key.Backspace or >= Key.A and <= Key.Minus && (modifiers & (KeyModifiers.Control | KeyModifiers.Alt)) == 0;
}
