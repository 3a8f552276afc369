using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The chips that fly over the boxing ring: to a side with each bet, and after the fight over the middle to the winners.</summary>
public sealed class BoxingChips : Component
{
    const int Most = 10;
    const float Flies = 0.5f, Between = 0.05f, Rests = 0.5f, Spread = 50;

    static readonly Vector2 Middle = new(0, -40), OffTheTop = new(0, 500);

    /// <summary>The largest first, at most ten of each; what is less than the smallest is one more of those.</summary>
    public static IEnumerable<int> Split(long amount)
    {
        foreach (var (kind, count) in PlayChipAnimation.Split(amount))
        {
            amount -= count * PlayChipAnimation.Worth[kind];
            for (var i = 0; i < Math.Min(count, Most); i++)
                yield return kind;
        }
        if (amount > 0)
            yield return 0;
    }

    public void Bet(Node from, Node to, long amount) => Run(BetChips(from, to, amount));

    IEnumerable<Wait> BetChips(Node from, Node to, long amount)
    {
        foreach (var kind in Split(amount))
        {
            Fly(PlayChipAnimation.Make(Node, kind, from), to.ScreenPosition, last: true);
            yield return Wait.Seconds(Between);
        }
    }

    /// <summary>From a side to the middle, and on to whoever gets them; off the top for nobody.</summary>
    public void Pay(Node from, Node? to, long amount) => Run(PayChips(from, to, amount));

    IEnumerable<Wait> PayChips(Node from, Node? to, long amount)
    {
        var chips = Split(amount).Select(kind => PlayChipAnimation.Make(Node, kind, from)).ToList();
        foreach (var chip in chips)
            Fly(chip, Node.ToScreen(Middle + new Vector2(Random.Shared.NextSingle() - 0.5f, Random.Shared.NextSingle() - 0.5f) * 2 * Spread), last: false);
        yield return Wait.Seconds(Flies + Rests);
        foreach (var chip in chips)
            Fly(chip, to?.ScreenPosition ?? Node.ToScreen(OffTheTop), last: true);
    }

    static void Fly(Node chip, Vector2 to, bool last)
    {
        var flight = chip.FlyTo(to, Flies).With(Eases.InQuart);
        if (last)
            flight.Then(() =>
            {
                Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CHIP_TAKE);
                chip.Remove();
            });
    }
}
