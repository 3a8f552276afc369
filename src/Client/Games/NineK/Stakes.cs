namespace Velmora.Client;

/// <summary>What the own player can do at this moment, in chips that would be added to the own bet.</summary>
/// <param name="Raise">The highest bet of the round.</param>
/// <param name="Bet">The own bet.</param>
/// <param name="Chip">What the player still has at the table.</param>
/// <param name="Max">What a bet may reach.</param>
public readonly record struct Stakes(long Raise, long Bet, long Chip, long Max)
{
    public long CalMinRaise => Raise - Bet + 1;
    public long CalMaxRaise => Math.Min(Chip, Max - Bet);
    public long GetMaxAutoCall => Math.Min(Chip, Raise - Bet);
    public bool CanRaise => CalMaxRaise >= CalMinRaise;

    /// <summary>The raise at a place of the slider from 0 to 1. Its ends are exact, whatever a float can hold.</summary>
    public long RaiseAt(float part)
    {
        var (min, max) = (CalMinRaise, CalMaxRaise);
        return part >= 1 ? max : Math.Clamp((long)MathF.Ceiling(part * (max - min) + min), min, Math.Max(min, max));
    }

    /// <summary>A quick raise: the highest bet and so much of what lies between the smallest and the largest raise.</summary>
    public long CalQuickRaise(float part) => CanRaise ? Raise + (long)MathF.Round((float)(CalMaxRaise - CalMinRaise) * part) : Raise;
}
