/*
 * Gives the shared dice scene what is Hilo's own: its table, die pictures, help tips, last sums
 * and verdict. Bets and rolls are kept by the TableHilo made here, so these members only turn what
 * they are given into pictures and words. The help window reads Tips and FaceOf.
 */
using SkiaSharp;
using Velmora.Engine;
using static Velmora.Client.TableHilo.DICETYPE;

namespace Velmora.Client;

/// <summary>The scene "GameHilo".</summary>
public sealed class SceneGameHilo : DiceScene, ISceneGameHilo
{
    static readonly Gradient Low = Gradient.Down((0, "#3f9bf0"), (0.5f, "#1c61bd"), (1, "#123a80")), Eleven = Gradient.Down((0, "#ffe37a"), (0.5f, "#eeb02a"), (1, "#a8690f")),
        High = Gradient.Down((0, "#ff7fb8"), (0.5f, "#d63a86"), (1, "#841a52"));

    public static Node Template() => new SceneGameHilo().Build("game_hilo", new());

    public override string EventName => "hilo";
    protected override string OtherPlayers => "OtherPlayerGameHilo";
    protected override TableHilo NewTable(IDiceTableView? view) => new(this, view);
    public override Sprite? FaceOf(int face) => Resources.Sprite($"UI/dice/face{face}");

    /// <summary>
    /// The first dice of a tip are just its example. Each pair behind them names a field and the
    /// dice to price it with; the payout is not written here, since UIDiceHelp asks the board for
    /// it.
    /// </summary>
    public override IReadOnlyList<UIDiceHelp.Tip> Tips { get; } =
    [
        new("สูง", "แต้มรวม 12 ถึง 18", [5, 6, 4], ((int)HI, [5, 6, 4])),
        new("ต่ำ", "แต้มรวม 3 ถึง 10", [1, 2, 4], ((int)LO, [1, 2, 4])),
        new("11 ไฮโล", "แต้มรวม 11 พอดี", [3, 2, 6], ((int)POINT11, [3, 2, 6])),
        new("เลขเดียว", "", [4], ((int)FACES4, [4]), ((int)FACES4, [4, 4]), ((int)FACES4, [4, 4, 4])),
        new("คู่เลข", "ออกครบทั้งสองเลข", [2, 5], ((int)FACES25, [2, 5])),
        new("123 หรือ 456", "", [1, 2, 3], ((int)FACES123, [1, 2]), ((int)FACES123, [1, 2, 3])),
        new("ต่ำ มีเลข", "", [1, 2, 4], ((int)LO1, [1]), ((int)LO3, [3]), ((int)LO5, [5]), ((int)LO6, [6])),
        new("สูง มีเลข", "", [5, 6, 4], ((int)HI4, [4]), ((int)HI6, [6])),
    ];

    /// <summary>The sums of the last five.</summary>
    protected override IEnumerable<Node> LastRolls(IReadOnlyList<int[]> rolls) => rolls.Take(5).Select(static (roll, i) =>
    {
        // Rolls come newest first, so index 0 marks the latest one.
        var disc = DiceSums.Make(roll.Sum(), i == 0);
        disc.Place = Place.Left(30, 30, 8 + 32 * i);
        return disc;
    });

    public override DiceVerdict? VerdictOf(int[] dice)
    {
        var sum = dice.Sum();
        // 10 is still low and 12 already high; 11 belongs to neither.
        var (name, colour, body) = sum < 11 ? ("ต่ำ", new SKColor(52, 193, 253), Low) : sum == 11 ? ("11 ไฮโล", new(255, 235, 0), Eleven) : ("สูง", new(255, 66, 213), High);
        name = LangDB._T(name);
        // The name for 11 already holds the number, so no sum goes before it; 5, 6 and 4 give 15
        // and the name for high.
        return new(name, sum == 11 ? name : $"{sum} {name}", colour, body);
    }
}
