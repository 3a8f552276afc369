using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Where the lines of a talk are written. Each stays there until the server has sent it back: on a bad line it can be sent again.</summary>
public sealed class TalkField : TextField
{
    /// <summary>Lines on their way, the oldest first. The text begins with them.</summary>
    readonly List<string> _sent = [];

    /// <summary>When the last one was sent, anew or again.</summary>
    double _sentAt = double.NegativeInfinity;

    public TalkField(TextStyle style, string placeholder = "") : base(style, placeholder)
    {
        // Who changes a line that is on its way writes a new one.
        Changed += text =>
        {
            while (!text.StartsWith(string.Concat(_sent), StringComparison.Ordinal))
                _sent.RemoveAt(_sent.Count - 1);
            Edit.LimitsFrom = string.Concat(_sent).Length;
        };
    }

    /// <summary>
    /// The line to send now: what was typed behind those on their way or, with nothing there, the first of them again. The second press of a
    /// double one sends nothing.
    /// </summary>
    public string NextLine()
    {
        var next = Text[string.Concat(_sent).Length..];
        var isNew = !string.IsNullOrWhiteSpace(next);
        if (!isNew && (_sent.Count == 0 || Clock.FrameBegan - _sentAt < Input.SlowDoubleClick))
            return "";
        _sentAt = Clock.Time;
        if (!isNew)
            return _sent[0];
        _sent.Add(next);
        Edit.LimitsFrom = Text.Length;
        return next;
    }

    /// <summary>
    /// One that is not known is the first: the server may have changed its words. The player can write the next one at once, but for when
    /// he does something else by now.
    /// </summary>
    public void CameBack(string line)
    {
        if (_sent.Count > 0)
        {
            var back = Math.Max(0, _sent.FindIndex(sent => sent.Trim() == line.Trim()));
            var (start, length) = (string.Concat(_sent.Take(back)).Length, _sent[back].Length);
            _sent.RemoveAt(back);
            Edit.TakeOut(start, length);
        }
        if (Input.Focus is null && Node.Shown && Input.Hit(Node.ScreenMiddle) == this)
            Focus();
    }
}
