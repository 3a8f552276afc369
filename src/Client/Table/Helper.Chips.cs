using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>How a pile of chips moves once it is made.</summary>
public enum ChipFlight
{
    /// <summary>It stays where it is.</summary>
    Rest = 0,
    /// <summary>Each chip flies to a place of its own in the pot.</summary>
    ToPot = 2,
    /// <summary>It waits, then its chips leave for the winner, the topmost first.</summary>
    Payout = 3,
    /// <summary>Its chips lie about in the pot at once.</summary>
    InPot = 4,
    /// <summary>To the dealer, who takes it.</summary>
    Tip = 5,
    /// <summary>A part of the pot after the first round of betting.</summary>
    FirstRound = 6,
    /// <summary>It swells and slides to the table.</summary>
    Bet = 11,
    FromDealer = 21,
}

// Chips are drawn, not counted: a pile shows an amount.
public static partial class Helper
{
    // The tags of piles. Those of the first round of betting are gathered at the end of the game.
    public const string FlyingChips = "TweenChip";
    public const string FirstRoundChips = "FirstRoundChip";

    /// <summary>Where the lowest stacks of a pile stand, from its place.</summary>
    const float PileFoot = -17;
    const float StackWidth = 28;

    /// <summary>From a pile's first row to its fourth. More rows stand closer, or they would hide other players' amounts and the pot's.</summary>
    const float PileDepth = 39;

    /// <summary>What stands on a stack stands so much higher.</summary>
    public const float StackHeight = 14;

    /// <summary>The pot's chips are larger: it is what everybody looks at.</summary>
    public const float InPot = 1.16f;

    static readonly int[] Denominations = [50, 20, 10, 5, 2, 1];
    static readonly Place StackPlace = Place.Centre(StackWidth, StackWidth * 54 / 40).WithPivot(0.5f, 22 / 54f);

    /// <summary>The chips of an amount, the lowest first: each two digits are paid with as few as possible, whatever they stand for.</summary>
    public static List<int> ChipsOf(long amount)
    {
        var pile = new List<int>();
        for (; amount > 0; amount /= 100)
        {
            var rest = (int)(amount % 100);
            var begin = pile.Count;
            foreach (var worth in Denominations)
                for (; rest >= worth; rest -= worth)
                    pile.Add(worth);
            pile.Reverse(begin, pile.Count - begin);
        }
        return pile;
    }

    /// <summary>What each chip of a pile is drawn as: a small stack of its colour.</summary>
    public static Sprite? ChipStackMapper(int chip) => Resources.Sprite($"UI/chips/small{(chip is 2 or 5 or 10 or 20 or 50 ? chip : 1)}");

    /// <summary>
    /// Makes a pile and sends it on its way; places are those on the canvas. Who makes it takes it away. A payout leaves after so
    /// many seconds, and takes so many times as long as usual.
    /// </summary>
    public static Node MakeChipStack(long chip, ChipFlight flight, Node parent, Vector2 pos_start, Vector2 pos_end, float waits = 0, float slower = 1)
    {
        var img = new Node("img", Place.Centre(0, 0));
        var pile = new Node("ChipStack", Place.Centre(0, 0)) { img };
        pile.Tag = flight == ChipFlight.FirstRound ? FirstRoundChips : FlyingChips;
        if (flight is ChipFlight.Payout or ChipFlight.FirstRound)
            pile.Add(UIChip.Make("chip", ChipText(chip), 0, -42));
        parent.Add(pile);
        pile.ScreenPosition = pos_start;

        var chips = ChipsOf(chip);
        var pot = flight is ChipFlight.ToPot or ChipFlight.InPot ? Scene.Find<ChipHeap>() : null;
        for (var i = 0; i < chips.Count; i++)
        {
            var one = new Node("OneChip", StackPlace with { Position = PlaceInPile(i, chips.Count) }) { new Picture(ChipStackMapper(chips[i])) };
            img.Add(one);
            switch (flight)
            {
                case ChipFlight.ToPot:
                    pot?.Take(one, 0.8f);
                    one.ScaleTo(InPot, 0.8f);
                    break;
                case ChipFlight.InPot:
                    pot?.Take(one, 0);
                    one.Scale = new(InPot);
                    break;
                case ChipFlight.Payout:
                    var delay = (chips.Count - i) * 0.07f + waits;
                    // Paled by time alone, the chips would be gone before they arrive.
                    one.FadeTo(0, 0.6f * slower).With(Eases.InCubic).After(delay);
                    one.FlyTo(pos_end, 0.8f * slower).Arc(40).After(delay);
                    break;
            }
        }
        Start(pile, img, flight, pos_start, pos_end);
        return pile;
    }

    static void Start(Node pile, Node img, ChipFlight flight, Vector2 from, Vector2 to)
    {
        var way = to - from;
        switch (flight)
        {
            case ChipFlight.Tip:
                pile.FlyTo(to, 1.6f).Arc(50);
                img.TurnTo(85, 1).After(0.4f);
                img.MoveBy(0, -20, 0.6f).After(1);
                img.ScaleTo(0.5f, 0.6f).After(1);
                break;
            case ChipFlight.FirstRound:
                pile.ScreenPosition = to;
                break;
            case ChipFlight.FromDealer:
                pile.FlyTo(to, 0.8f).Arc(30);
                break;
            case ChipFlight.Bet:
                pile.ScaleTo(2, 0.4f);
                pile.ScaleTo(1, 0.4f).After(0.3f);
                pile.MoveBy(way.X * 0.75f, way.Y * 0.75f, 0.4f).Arc(26);
                pile.MoveBy(way.X * 0.25f, way.Y * 0.25f, 0.4f).After(0.3f);
                break;
        }
    }

    /// <summary>Stacks stand side by side, in rows of three, or of four for the largest amounts. The farthest row comes first, and may be short.</summary>
    static Vector2 PlaceInPile(int i, int count)
    {
        var wide = count <= 9 ? Math.Min(count, 3) : 4;
        var rows = (count + wide - 1) / wide;
        var missing = rows * wide - count;
        var (row, column) = ((i + missing) / wide, (i + missing) % wide);
        var middle = row == 0 ? (missing + wide - 1) / 2f : (wide - 1) / 2f;
        return new((column - middle) * (StackWidth - 1), PileFoot + PileDepth * (rows - 1 - row) / Math.Max(3, rows - 1));
    }

    /// <summary>How far a bet shakes the table: much when it raises by more than a fifth, a little when it raises at all.</summary>
    /// <param name="raise">The highest bet before it.</param>
    /// <param name="antes">What the first bet of a round is measured by.</param>
    public static float ShakeOf(long chip, long raise, long antes)
    {
        var measure = raise == 0 ? antes : raise;
        return measure < 0 || chip <= measure ? 0 : chip > measure * 1.2f ? 10 : 5;
    }

    /// <summary>Shakes the table as a heavy pile lands on it, in a puff of dust.</summary>
    public static void ShakeTable(float by, Node pile, Vector2 landing, bool own = true)
    {
        const float landsAfter = 0.52f;
        if (by <= 0 || Scene.Find("CanvasMain/TableControl") is not { } table || pile.Parent is not { } parent)
            return;
        table.Shake(by, by, 0.3f).After(landsAfter);
        var smoke = new Node("Smoke", Place.Centre(120, 48).WithPivot(0.5f, 7 / 64f))
        {
            new Picture(), new Flipbook([.. Enumerable.Range(1, 4).Select(i => Resources.Sprite($"UI/effect/smoke{i}"))], 0.09f, landsAfter - 0.1f),
        };
        parent.Add(smoke);
        smoke.Index = 0;
        smoke.ScreenPosition = landing + new Vector2(0, PileFoot);
        Routine.Start(HelperSound(SoundManager.SoundType.CHIP_HIT, 0.32f, own));
    }

    /// <summary>A single chip on its way from one place in its parent to another.</summary>
    public static Node MoveChip(Vector2 from, Vector2 to, float time, bool destroy, Node? obj, Node parent)
    {
        if (obj is null)
        {
            obj = new("TangChip", Place.Centre(28, 28)) { new Picture(Resources.Sprite("UI/chips/chip1")) };
            parent.Add(obj);
        }
        obj.LocalPosition = from;
        var moves = to - from;
        obj.MoveBy(moves.X, moves.Y, time).With(Eases.InQuart);
        if (destroy)
            obj.Remove(time + 0.1f);
        return obj;
    }

    /// <summary>A sound after so many seconds; that of others' chips is softer.</summary>
    public static IEnumerable<Wait> HelperSound(SoundManager.SoundType type, float t, bool own = true)
    {
        yield return Wait.Seconds(t);
        var sounds = Game.GetSoundManager();
        sounds.playAudioClip(type, sounds.ChipsVolume(own));
    }

    // ---- the steps in which a game's bets grow

    static int[] BetSteps => (int)Game.CurrentGame < Game.ConstRoomCostCmd.Length ? Game.ConstRoomCostCmd[(int)Game.CurrentGame] : [];

    /// <summary>Where the room's cost stands in the current game's steps.</summary>
    public static int RoomTangStart(int room_cost) => Math.Max(0, Array.IndexOf(BetSteps, room_cost));

    /// <summary>The step so many places above the room's cost; the cost itself where there is none.</summary>
    public static int TangMapper(int cur_idx, int room_cost)
    {
        var steps = BetSteps;
        var at = Array.IndexOf(steps, room_cost);
        return at >= 0 && at + cur_idx >= 0 && at + cur_idx < steps.Length ? steps[at + cur_idx] : room_cost;
    }
}
