/*
 * Turns the part of a motion's time that has gone into the part of the way covered. The curves
 * keep no state and stand in public static fields, which code uses directly or finds through Named
 * by reflection. That lookup needs the field's exact name, case included, so renaming a field
 * makes motion files that mention it fail with a FormatException.
 */
namespace Velmora.Engine;

/// <summary>The curve of a motion: from the part of the time that has gone to the part of the way.</summary>
public delegate float Ease(float t);

public static class Eases
{
    public static readonly Ease Linear = static t => t;
    public static readonly Ease InQuad = static t => t * t;
    public static readonly Ease OutQuad = static t => 1 - (1 - t) * (1 - t);
    /// <summary>
    /// Both halves meet at 0.5, where each gives 0.5.
    /// </summary>
    public static readonly Ease InOutQuad = static t => t < 0.5f ? 2 * t * t : 1 - 2 * (1 - t) * (1 - t);
    public static readonly Ease InCubic = static t => t * t * t;
    public static readonly Ease OutCubic = static t => 1 - MathF.Pow(1 - t, 3);
    public static readonly Ease InOutCubic = static t => t < 0.5f ? 4 * t * t * t : 1 - 4 * MathF.Pow(1 - t, 3);
    public static readonly Ease InQuart = static t => t * t * t * t;
    public static readonly Ease OutQuart = static t => 1 - MathF.Pow(1 - t, 4);
    public static readonly Ease InSine = static t => 1 - MathF.Cos(t * MathF.PI / 2);
    public static readonly Ease OutSine = static t => MathF.Sin(t * MathF.PI / 2);
    public static readonly Ease InOutSine = static t => (1 - MathF.Cos(t * MathF.PI)) / 2;
    public static readonly Ease InExpo = static t => t <= 0 ? 0 : MathF.Pow(2, 10 * (t - 1));
    /// <summary>
    /// Without the test the end would miss 1 by 2^-10, about 0.001.
    /// </summary>
    public static readonly Ease OutExpo = static t => t >= 1 ? 1 : 1 - MathF.Pow(2, -10 * t);
    public static readonly Ease InOutExpo = static t =>
        t <= 0 ? 0 : t >= 1 ? 1 : t < 0.5f ? MathF.Pow(2, 20 * t - 10) / 2 : 1 - MathF.Pow(2, 10 - 20 * t) / 2;
    /// <summary>
    /// Goes below 0 first, to about -0.1 near t = 0.42, and crosses 0 again near 0.63.
    /// </summary>
    public static readonly Ease InBack = static t => t * t * (2.70158f * t - 1.70158f);
    public static readonly Ease OutBack = static t => 1 + 2.70158f * MathF.Pow(t - 1, 3) + 1.70158f * MathF.Pow(t - 1, 2);
    public static readonly Ease OutElastic = static t =>
        t <= 0 ? 0 : t >= 1 ? 1 : MathF.Pow(2, -10 * t) * MathF.Sin((t * 10 - 0.75f) * (2 * MathF.PI / 3)) + 1;
    public static readonly Ease OutBounce = Bounce;
    /// <summary>
    /// Needs t of at most 1: beyond it, Pow gets a negative base with a broken exponent and gives
    /// NaN.
    /// </summary>
    public static readonly Ease Spring = static t =>
        (MathF.Sin(t * MathF.PI * (0.2f + 2.5f * t * t * t)) * MathF.Pow(1 - t, 2.2f) + t) * (1 + 1.2f * (1 - t));

    /// <summary>The curve of that name, for motion that is written in a file.</summary>
    public static Ease Named(string name) =>
        typeof(Eases).GetField(name)?.GetValue(null) as Ease ?? throw new FormatException($"there is no motion {name}");

    static float Bounce(float t)
    {
        const float n = 7.5625f, d = 2.75f;
        // The assignment shifts t before the second factor reads it, so the shifted value is
        // squared: t = 0.5 becomes about -0.045, giving 0.0156 + 0.75 = 0.7656.
        return t < 1 / d ? n * t * t
            : t < 2 / d ? n * (t -= 1.5f / d) * t + 0.75f
            : t < 2.5f / d ? n * (t -= 2.25f / d) * t + 0.9375f
            : n * (t -= 2.625f / d) * t + 0.984375f;
    }
}
