using System.Text.Json.Serialization;

namespace Velmora.LocalServer;

/// <summary>What a player has reached: great hands, cups, and the chips won at each game in this week and the last.</summary>
public sealed class Merits
{
    /// <summary>Three of a kind, straight flush, three pictures, straight, flush.</summary>
    public int[] Hands { get; set; } = new int[5];
    public int SilverCups { get; set; }
    public int GoldCups { get; set; }

    /// <summary>The Monday from which the wins count.</summary>
    public DateOnly Week { get; set; }
    public Dictionary<PlayGame, long> Won { get; set; } = [];
    public Dictionary<PlayGame, long> WonBefore { get; set; } = [];

    [JsonIgnore] public int Honour => Hands[0] * 5 + Hands[1] * 3 + Hands[2] * 2 + Hands[3] + Hands[4] + 20 * SilverCups + 50 * GoldCups;

    public void Win(DateOnly week, PlayGame game, long chips)
    {
        Turn(week);
        Won[game] = Won.GetValueOrDefault(game) + chips;
    }

    /// <summary>A new week begins: what was won becomes that of the last one, or is older still.</summary>
    public void Turn(DateOnly week)
    {
        if (week == Week)
            return;
        (Week, WonBefore, Won) = (week, Week == week.AddDays(-7) ? Won : [], []);
    }
}
