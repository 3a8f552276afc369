namespace Velmora.Client;

/// <summary>What the levels of VIP players bring, by level.</summary>
public static class VIPBenefit
{
    public const int Highest = 15;

    /// <summary>The extra share of the daily bonus.</summary>
    public static readonly float[] VIP_DAILY_BONUS = [0, 0.02f, 0.02f, 0.03f, 0.03f, 0.05f, 0.05f, 0.1f, 0.1f, 0.15f, 0.15f, 0.2f, 0.25f, 0.3f, 0.35f, 0.5f];

    /// <summary>The chips of the last-dance offer.</summary>
    public static readonly long[] LASTDANCE =
    [
        199_000_000, 202_980_000, 202_980_000, 204_970_000, 204_970_000, 208_950_000, 208_950_000, 218_900_000,
        218_900_000, 228_850_000, 228_850_000, 238_800_000, 248_750_000, 258_700_000, 268_650_000, 298_500_000,
    ];

    /// <summary>The row for a level, however high the server says it is.</summary>
    public static int Row(int level) => Math.Clamp(level, 0, Highest);
}
