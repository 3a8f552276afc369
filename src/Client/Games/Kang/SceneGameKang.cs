/*
 * Passes the server's messages for a Kang table on to its model and its drawing. Moves and the
 * game's end go to TableKang, which keeps the state and calls the view itself; the dealer, the
 * deck count and the open discard are handled here. Without a model, messages meant for it are
 * dropped.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The scene "GameKang": a Kang table.</summary>
public sealed class SceneGameKang : CardScene, ISceneGameKang
{
    public static Node Template() => new SceneGameKang().Build("game_kang", new UIGamePlayerParentKang());

    public new TableKang? Model => (TableKang?)_Table;

    ITableKangView? View => Node.GetBelow<ITableKangView>();

    /// <summary>
    /// The view is looked up in the node tree, so the table's drawing must be in place before this
    /// runs.
    /// </summary>
    protected override CardTable NewTable() => new TableKang(this, new(TableKang.Seats), View);

    /// <summary>Cards are open when they land.</summary>
    public override bool Squeezes => false;

    // ---- what the server tells

    public int Dealer
    {
        set
        {
            if (Model is not { } table)
                return;
            // Set before EnterRoom, so that the view finds the new dealer in the data.
            table.Data.Dealer = value;
            View?.EnterRoom();
        }
    }

    /// <summary>
    /// Goes straight to the view; the model keeps no count of the deck.
    /// </summary>
    public int CardCount { set => View?.SetCardCount(value); }

    public void SetTableLaiInfo(TableKang.LaiInfo info)
    {
        if (Model is not { } table)
            return;
        // Must come before Claimable is read, which is worked out from Lai: it is 0 for card 0,
        // and also for a rank whose paying seat is no longer playing.
        table.Lai = info;
        if (table.Claimable == 0)
            View?.CloseDiscard();
    }

    public void MakeHandSeat(int seat, int count) => Model?.DoHandSeat(seat, count);
    public void TablePlayerHit(int seat) => Model?.PlayerHit(seat);
    /// <summary>
    /// The flag is not passed on: the model takes the rank from the first card.
    /// </summary>
    public void TablePlayerDiscard(int seat, List<int> cards, int flag) => Model?.PlayerDiscard(seat, cards);
    public void TablePlayerShowLai(int seat, int hua_seat, int chip) => Model?.PlayerShowLai(seat, hua_seat, chip);

    public void TableGameEnd(Dictionary<int, Game.CardInfo> cards, List<Game.RewardInfo> rewards, int kang_seat, int end_state) =>
        Model?.GameEnd(cards, rewards, kang_seat, end_state);

    // ---- what cards count, and how a game ends

    public override IReadOnlyList<UIHelp.Tip> Tips { get; } =
    [
        new("แต้ม", "A นับ 1 ไพ่หน้าคนนับ 10 แต้มน้อยชนะ", 0, 33, 50),
        new("แคง", "แต้มต่ำกว่าทุกคนชนะ ไม่งั้นจ่ายทุกคน", 1, 4, 3),
        new("ไหล", "ลงเลขเดียวกับที่ทิ้ง คนทิ้งจ่าย", 24, 26, 27),
        new("น็อก", "ทิ้งไพ่จนหมดมือ ได้ชิปทุกคน", 37, 38, 39),
        new("ดูด", "ไหลจนหมดมือ คนทิ้งจ่ายแทนทุกคน", 16, 17, 19),
        new("ไพ่พิเศษ", "ดอกเดียวห้าใบ หรือเลขเดียวสี่ใบ", 44, 45, 46, 47),
    ];

    public override int TipFor(Game.CardInfo hand) => -1;
}
