namespace Velmora.LocalServer;

/// <summary>Ways in which a line or a server can be bad, to be switched on by a test or a game master.</summary>
public sealed class Faults
{
    /// <summary>Writes go out in pieces of so many bytes, each on its own. 0 = whole.</summary>
    public int CutEvery;
    /// <summary>Frames are gathered for so long and go out in one write.</summary>
    public TimeSpan JoinFor;
    /// <summary>Nothing is sent any more; the link stays up.</summary>
    public bool Silent;
    /// <summary>Messages from the client that get no answer.</summary>
    public readonly HashSet<string> Unanswered = [];
    /// <summary>The link is dropped behind this message.</summary>
    public string? DropAfter;
    public bool CloseOnAccept;
    /// <summary>A text that every login gets in place of the lobby.</summary>
    public string? RefuseLogin;
    public (string Text, string Link)? NewVersion;
    public bool NoOtherRoom;

    /// <summary>In tournaments the others play badly, and have no luck.</summary>
    public bool WeakOpponents;

    /// <summary>The arenas' results come so many seconds after the last blow's end, or not at all. Null is as it should be.</summary>
    public double? ResultAfter;
    public bool NoResult;
    /// <summary>The arenas' phases are a tenth of a second shorter than what the client has to show in them.</summary>
    public bool ShortPhases;

    /// <summary>Web services by name, each with how often it still misbehaves.</summary>
    public readonly Dictionary<string, (WebFault Kind, int Times)> Web = [];

    internal WebFault TakeWeb(string service)
    {
        var (kind, times) = Web.GetValueOrDefault(service);
        if (times > 1)
            Web[service] = (kind, times - 1);
        else
            Web.Remove(service);
        return kind;
    }

    /// <summary>Nobody listens at the ports for a while.</summary>
    internal Action<TimeSpan>? Refuse;
    /// <summary>Any bytes to every client: unknown ids, bodies too short or as long as they can be.</summary>
    internal Action<int, byte[]>? Send;
}
