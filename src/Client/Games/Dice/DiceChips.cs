using System.Numerics;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The eight chips of the dice boards, and how an amount is made of them.</summary>
public static class DiceChips
{
    /// <summary>A bet of more chips flies as one pile.</summary>
    const int LIMIT_CHIPS_PER_CREATE = 20;

    /// <summary>Each with the number of its picture.</summary>
    static readonly (long Worth, int Picture)[] All = [(5_000_000, 500), (1_000_000, 50), (500_000, 100), (100_000, 20), (50_000, 10), (10_000, 5), (5_000, 2), (2_000, 1)];

    /// <summary>Bets that are no chip are made of these.</summary>
    static readonly long[] Steps = [50_000, 10_000, 5_000, 1_000, 500, 100, 50, 20];

    static int NumberOf(long worth) => Array.Find(All, chip => chip.Worth == worth) is { Picture: > 0 and var picture } ? picture : 1;

    public static Sprite? Picture(long worth) => Resources.Sprite($"UI/chips/chip{NumberOf(worth)}");

    /// <summary>The large one, to choose from.</summary>
    public static Sprite? Large(long worth) => Resources.Sprite($"UI/chips/stake{NumberOf(worth)}");

    public static Sprite? Pile => Resources.Sprite("UI/chips/heap");

    /// <summary>What a bet is drawn as; null for a pile. A rest below 20 is not drawn.</summary>
    public static List<long>? OfBet(long amount) =>
        Array.Exists(All, chip => chip.Worth == amount) ? [amount] : Split(amount, Steps, LIMIT_CHIPS_PER_CREATE);

    /// <summary>What winnings are drawn as; null for a pile. A rest below 2,000 is not drawn.</summary>
    public static List<long>? OfWin(long amount) => Split(amount, All.Select(static chip => chip.Worth), LIMIT_CHIPS_PER_CREATE + 1);

    static List<long>? Split(long amount, IEnumerable<long> steps, int most)
    {
        var chips = new List<long>();
        foreach (var step in steps)
        {
            if (amount / step > most - chips.Count)
                return null;
            chips.AddRange(Enumerable.Repeat(step, (int)(amount / step)));
            amount %= step;
        }
        return chips;
    }
}

/// <summary>A trail of light along which chips fly.</summary>
public sealed class ChipTrail(Vector2 from, Vector2 to, float arc) : Drawing
{
    const float Width = 22;

    readonly SKPaint _paint = new() { IsAntialias = true, IsStroke = true, StrokeCap = SKStrokeCap.Round };
    readonly SKPath _way = Way(from, to, arc);

    /// <param name="arc">How high the chips rise on their way.</param>
    public static Node Make(Vector2 from, Vector2 to, float arc, float seconds)
    {
        var trail = new Node("Trail") { new ChipTrail(from, to, arc) };
        trail.Opacity = 0;
        trail.FadeTo(1, 0.2f).With(Eases.Linear);
        trail.FadeTo(0, seconds - 0.3f).With(Eases.InQuad).After(0.3f);
        trail.Remove(seconds);
        return trail;
    }

    static SKPath Way(Vector2 from, Vector2 to, float arc)
    {
        using var way = new SKPathBuilder();
        var top = (from + to) / 2 + new Vector2(0, 2 * arc);
        way.MoveTo(from.X, -from.Y);
        way.QuadTo(top.X, -top.Y, to.X, -to.Y);
        return way.Detach();
    }

    protected override SKRect Reach(SKRect box) => SKRect.Inflate(_way.TightBounds, Width / 2, Width / 2);

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        foreach (var (width, strength) in ((float, int)[])[(Width, 34), (Width / 2, 48)])
        {
            _paint.StrokeWidth = width;
            _paint.Color = new(0xff, 0xe0, 0x8a, (byte)(strength * opacity));
            canvas.DrawPath(_way, _paint);
        }
    }

    protected override void Destroyed()
    {
        _way.Dispose();
        _paint.Dispose();
    }
}
