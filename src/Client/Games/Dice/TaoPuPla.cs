using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

// Gourd, crab and fish: Hilo's board with other fields and other dice. Here is all that differs.

/// <summary>The scene "GameTaopupla".</summary>
public sealed class SceneGameTaoPuPla : DiceScene, ISceneGameTaoPuPla
{
    public static Node Template() => new SceneGameTaoPuPla().Build("game_taopupla", new UIGamePlayerParentTaoPuPla());

    public override string EventName => "taopupla";
    protected override string OtherPlayers => "OtherPlayerGameToapupla";
    protected override TableHilo NewTable(IDiceTableView? view) => new TableTaoPuPla(this, view);
    public override Sprite? FaceOf(int face) => Resources.Sprite($"UI/dice/taoface{face}");

    /// <summary>The six pictures, and one pair for all.</summary>
    public override IReadOnlyList<UIDiceHelp.Tip> Tips { get; } =
    [
        .. new[] { "ปู", "ปลา", "น้ำเต้า", "เสือ", "ไก่", "กุ้ง" }
            .Select(static (name, i) => new UIDiceHelp.Tip(name, "", [i + 1], (i, [i + 1]), (i, [i + 1, i + 1]), (i, [i + 1, i + 1, i + 1]))),
        new("แทงคู่", "ออกครบทั้งสองรูป", [4, 5], ((int)TableTaoPuPla.DICETYPE.TAGER_KAI, [4, 5])),
    ];

    /// <summary>The three faces of the last one.</summary>
    protected override IEnumerable<Node> LastRolls(IReadOnlyList<int[]> rolls) =>
        rolls[0].Select((face, i) => new Node("Face", Place.Left(31, 31, 12 + 35 * i)) { new Picture(FaceOf(face)) });
}

public sealed class TableTaoPuPla(DiceScene scene, IDiceTableView? view) : TableHilo(scene, view, (int)DICETYPE.MAX)
{
    /// <summary>The six pictures, whose dice show them as 1 to 6, and their pairs.</summary>
    public new enum DICETYPE
    {
        PU, PLA, TAO, TIGER, KAI, KUNG,
        PU_PLA, PLA_TAO, PU_TIGER, PLA_KAI, TAO_KUNG, TAGER_KAI, KAI_KUNG, PU_TAO, TIGER_KUNG, TAO_KAI, KUNG_PLA, PU_KAI, TIGER_PLA, TAO_TIGER, KUNG_PU, MAX,
    }
}

public sealed class UIGamePlayerParentTaoPuPla() : UIGamePlayerParentHilo("game_taopupla", "tao", "#0a1440")
{
    protected override Vector2 OwnPoint => ChosenChip;
    protected override Vector2 Collects => DealerSeat;
    protected override int Matches(int type, int[] dice) => dice.Count(die => die == type + 1);
}
