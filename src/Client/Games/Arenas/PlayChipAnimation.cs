using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// Chips that fly between the places of an arena: players, sides, the middle. A flight shows a few chips and counts all of them. A place
/// is a node; what lies there is the <see cref="ChipContainer"/> on its child "container".
/// </summary>
public sealed class PlayChipAnimation : Component
{
    const int CHIP_OBJECT_LIMIT = 20;
    const float ChipSize = 34, Arc = 34;

    static PlayChipAnimation? _Instance;

    /// <summary>What the eight chips are worth.</summary>
    public static IReadOnlyList<long> Worth => _worth;
    static long[] _worth = Standard();

    long _SmallScale, _MediumScale, _BigScale;

    static long[] Standard() => [2_000, 5_000, 10_000, 50_000, 100_000, 500_000, 1_000_000, 5_000_000];

    protected override void Attached()
    {
        (_Instance, _worth) = (this, Standard());
        SetThresholds(_worth[^1]);
    }

    public static PlayChipAnimation? GetInstance() => _Instance is { Gone: false } open ? open : null;

    /// <summary>In rooms with high stakes the same chips are worth more.</summary>
    public void SetChipScale(long roomMax)
    {
        SetThresholds(roomMax);
        if (roomMax <= 2 * _worth[^1])
            return;
        var worth = roomMax;
        for (var kind = _worth.Length - 1; kind >= 0; kind--)
        {
            _worth[kind] = worth;
            worth /= kind % 2 == 1 ? 5 : 2;
        }
    }

    void SetThresholds(long unit) => (_SmallScale, _MediumScale, _BigScale) = (3 * unit, 6 * unit, 10 * unit);

    /// <summary>From 0 to 2, or -1 for an amount that lies there as single chips.</summary>
    public int PileOf(long amount) => amount >= _BigScale ? 2 : amount >= _MediumScale ? 1 : amount >= _SmallScale ? 0 : -1;

    /// <summary>The chips of an amount, the largest first. What is less than the smallest chip gets none.</summary>
    public static List<(int Kind, int Count)> Split(long amount)
    {
        var chips = new List<(int, int)>();
        for (var kind = _worth.Length - 1; kind >= 0; kind--)
        {
            if (amount >= _worth[kind])
                chips.Add((kind, (int)Math.Min(int.MaxValue, amount / _worth[kind])));
            amount %= _worth[kind];
        }
        return chips;
    }

    /// <param name="time">The seconds in which all chips leave, and which each of them flies.</param>
    public void MoveChip(Node start, Node destination, long amount, float time)
    {
        if (Gone || start.Gone || destination.Gone || amount <= 0)
            return;
        var chips = Split(amount);
        if (PileAt(destination) is { } pile)
            pile.Expect(amount);
        Run(Fly(start, destination, amount, chips, time));
    }

    static ChipContainer? PileAt(Node place) => place.Find("container")?.Get<ChipContainer>();

    IEnumerable<Wait> Fly(Node start, Node destination, long amount, List<(int Kind, int Count)> chips, float time)
    {
        var (from, to) = (PileAt(start), PileAt(destination));
        var filling = to?.Filling ?? 0;
        var interval = time / Math.Max(1, chips.Sum(static c => (long)c.Count));
        var made = 0;
        foreach (var (kind, count) in chips)
            for (var i = 0; i < count; i++)
            {
                if (start.Gone || destination.Gone)
                    yield break;
                if (from is not null)
                    from.TotalChip = kind == chips[^1].Kind ? 0 : from.TotalChip - _worth[kind];
                var worth = _worth[kind];
                if (made <= CHIP_OBJECT_LIMIT)
                {
                    made++;
                    amount -= worth;
                    Launch(kind, start, destination, time, () => to?.Land(worth, filling));
                }
                else if (from is null || from.TotalChip == 0)
                {
                    break;      // nothing more to see or to count
                }
                yield return interval > 0.05f ? Wait.Seconds(interval) : Wait.Frame;
            }
        // Small change, and what had no picture of its own, arrives with the last chip.
        yield return Wait.Seconds(time);
        to?.Land(amount, filling);
    }

    void Launch(int kind, Node start, Node destination, float time, Action landed)
    {
        var chip = Make(kind, start);
        var target = destination.Find("container") ?? destination;
        chip.RotateBy(180 + 90 * Random.Shared.NextSingle(), time).With(Eases.OutQuad);
        var own = IsOwn(start) || IsOwn(destination);
        chip.FlyTo(target.ScreenPosition, time).With(Eases.InOutQuad).Arc(Arc).Then(() =>
        {
            Take(chip, own);
            landed();
        });
    }

    /// <summary>One chip that lies at a place, ready to fly.</summary>
    Node Make(int kind, Node at)
    {
        var chip = new Node("chip", Place.Centre(ChipSize, ChipSize)) { new Picture(ChipContainer.Face(kind)) };
        chip.Touchable = false;
        Node.Add(chip);
        chip.ScreenPosition = at.ScreenPosition;
        return chip;
    }

    /// <summary>Whether the player's own chips leave or arrive there.</summary>
    static bool IsOwn(Node? place) => place?.Parent?.Get<UIGamePlayerFighting>() is not null;

    /// <summary>Arenas that nobody looks at are not heard either.</summary>
    static void Take(Node chip, bool own)
    {
        var sounds = Game.GetSoundManager();
        if (MathF.Abs(chip.ScreenPosition.X) < Screen.Width / 2f)
            sounds.playAudioClip(SoundManager.SoundType.CHIP_TAKE, sounds.ChipsVolume(own));
        chip.Remove();
    }

    // ---- handfuls, for the boxing ring, whose places are filled by the server's totals alone

    const int Most = 10;
    const float Flies = 0.5f, Between = 0.05f, Rests = 0.5f, Spread = 50;

    static readonly Vector2 Middle = new(0, -40), OffTheTop = new(0, 500);

    /// <summary>The largest first, at most ten of each; what is less than the smallest is one more of those.</summary>
    public static IEnumerable<int> Handful(long amount)
    {
        foreach (var (kind, count) in Split(amount))
        {
            amount -= count * _worth[kind];
            for (var i = 0; i < Math.Min(count, Most); i++)
                yield return kind;
        }
        if (amount > 0)
            yield return 0;
    }

    public void Bet(Node from, Node to, long amount) => Run(BetChips(from, to, amount));

    IEnumerable<Wait> BetChips(Node from, Node to, long amount)
    {
        foreach (var kind in Handful(amount))
        {
            var chip = Make(kind, from);
            Throw(chip, to.ScreenPosition).Then(() => Take(chip, IsOwn(from)));
            yield return Wait.Seconds(Between);
        }
    }

    /// <summary>From a side to the middle, and on to whoever gets them; off the top for nobody.</summary>
    public void Pay(Node from, Node? to, long amount) => Run(PayChips(from, to, amount));

    IEnumerable<Wait> PayChips(Node from, Node? to, long amount)
    {
        var chips = Handful(amount).Select(kind => Make(kind, from)).ToList();
        foreach (var chip in chips)
            Throw(chip, Node.ToScreen(Middle + new Vector2(Random.Shared.NextSingle() - 0.5f, Random.Shared.NextSingle() - 0.5f) * 2 * Spread));
        yield return Wait.Seconds(Flies + Rests);
        foreach (var chip in chips)
            Throw(chip, to?.ScreenPosition ?? Node.ToScreen(OffTheTop)).Then(() => Take(chip, IsOwn(to)));
    }

    static Tween Throw(Node chip, Vector2 to) => chip.FlyTo(to, Flies).With(Eases.InQuart);
}
