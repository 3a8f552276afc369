/*
 * Builds the scene of a NineK table and links the server's game messages to the table model.
 * NewTable makes the TableNineK with the view it finds below the node, and each Table method
 * passes its message on to Model, which drops it while there is no table. The tips and the text
 * for a hand come from here too, both worked out from the hand's CardType.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The scene "Game": a NineK table.</summary>
public sealed class SceneGameNineK : CardScene, ISceneGameNineK
{
    public static Node Template() => new SceneGameNineK().Build("game_ninek", new UIGamePlayerParent());

    /// <summary>The model, for the table's panels: bets, dealer, pot, last games, and what the player does.</summary>
    public new TableNineK? Model => (TableNineK?)_Table;

    protected override CardTable NewTable()
    {
        var view = Node.GetBelow<ITableNineKView>();
        // The view is told the room's own number of seats, or nine where no room is known; the
        // model is given nine entries either way.
        view?.SetRoomSeat(Game.GetRoom()?.Data.PlayerMax ?? TableNineK.Seats);
        return new TableNineK(this, new(TableNineK.Seats), view);
    }

    protected override string TaxFormat => "f2";

    public void UpdateTableData(Dictionary<int, int> player_k, int dealer, long max_k) => Model?.UpdateTableData(player_k, dealer, max_k);
    public void TableEndFirstRound(List<long> chips, long maxk) => Model?.EndFirstRound(chips, maxk);
    public void TableGameEnd(Dictionary<int, Game.CardInfo> cards, List<Game.RewardInfo> rewards) => Model?.GameEnd(cards, rewards);
    public void TablePlayerTalk(string cmd, string gender, bool allin) => Model?.PlayerTalk(cmd, gender, allin);

    // ---- what hands are worth

    public override IReadOnlyList<UIHelp.Tip> Tips { get; } =
    [
        new("ตอง", "ไพ่เลขเดียวกันสามใบ", 8, 9, 10),
        new("เรียงสี", "ไพ่เรียงกัน ดอกเดียวกัน", 47, 51, 3),
        new("เซียน", "ไพ่หน้าคนสามใบ", 41, 43, 50),
        new("เรียง", "ไพ่เรียงกันสามใบ", 16, 22, 27),
        new("สี", "ไพ่ดอกเดียวกันสามใบ", 6, 22, 38),
        new("แต้ม", "นับแต้มรวม 9 สูงสุด", 32, 45, 50),
    ];

    /// <summary>
    /// An index into Tips, so that list must run from the highest type down: three of a kind gives
    /// 0, the type below it 1. All types under Flush are lifted to Flush - 1 and share one tip. A
    /// type above three of a kind has none, hence -1.
    /// </summary>
    public override int TipFor(Game.CardInfo hand) => hand.CardType > Helper.ThreeOfAKind ? -1 : Helper.ThreeOfAKind - Math.Max(hand.CardType, Helper.Flush - 1);
    public override Func<Game.CardInfo, string> HandText => static hand => Helper.CardScoreMapper(hand.CardType) + Helper.CardKickerMapper(hand.CardType, [.. hand.Cards]);
}
