namespace Velmora.Client;

public sealed partial class BoxerRanking
{
    public record struct BoxerStat(int id, string name, long chip);

    /// <summary>The boxers by chips won, as sent last.</summary>
    public static List<BoxerStat> _BoxerStat = [];
}
