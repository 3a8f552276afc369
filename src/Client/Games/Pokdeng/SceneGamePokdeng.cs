using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The scene "GamePokdeng": a Pokdeng table.</summary>
public sealed class SceneGamePokdeng : CardScene, ISceneGamePokdeng
{
    /// <summary>How far the dealer steps aside for a king.</summary>
    const float Aside = -80, Glide = 0.4f;

    public static Node Template()
    {
        var main = new SceneGamePokdeng().Build("game_pokdeng", new UIGamePlayerParentPokdeng());
        main.Find("TableControl/RoomTong")!.Y = 21;
        main.Find("HUD")!.Add(new Node("King", Place.TopLeft(132, 38, 82, 79)) { new GoldButton("ชิงเจ้ามือ", Look.Violet, Popups.Opens("CanvasKingList"), 17, Resources.Sprite("UI/effect/win_crown")) });
        return main;
    }

    public new TablePokdeng? Model => (TablePokdeng?)_Table;

    protected override CardTable NewTable()
    {
        var view = Node.GetBelow<ITablePokdengView>();
        view?.SetRoomSeat(Game.GetRoom()?.Data.PlayerMax ?? TablePokdeng.KingsSeat);
        return new TablePokdeng(this, new(TablePokdeng.Seats), view);
    }

    /// <summary>The dealer shares her place behind the table with a king, or has it for herself.</summary>
    public void ShareDealersPlace(bool king, bool atOnce)
    {
        var table = Node.Find("TableControl")!;
        var (dealer, tip, sign) = (table.Find("Dealer")!, table.Find("Tip")!, table.Find("Sign")!);
        var seconds = atOnce ? 0 : Glide;
        dealer.MoveTo(king ? Aside : 0, dealer.Y, seconds).With(Eases.InOutCubic);
        tip.MoveTo(king ? Aside : 119, king ? 114 : 161, seconds).With(Eases.InOutCubic);
        sign.Active = !king;
        sign.Opacity = 0;
        sign.FadeTo(1, 0.2f).After(seconds);
    }

    // ---- what the server tells

    public void UpdateTableData(Dictionary<int, int> hands) => Model?.UpdateTableData(hands);
    public void TableBetTurn(Table.DataGameTurn turn) => Model?.BetTurn(turn);
    public void TableDealCard() => Model?.DealCard();
    public void TablePlayerHit(int seat) => Model?.PlayerHit(seat);
    public void TableGameEnd(Dictionary<int, Game.CardInfo> cards, List<Game.RewardInfo> rewards) => Model?.GameEnd(cards, rewards);

    // ---- what hands are worth

    public override IReadOnlyList<UIHelp.Tip> Tips { get; } =
    [
        new("ป๊อก", "สองใบแรกได้ 8 หรือ 9 แต้ม", 13, 17),
        new("ตอง", "ไพ่เลขเดียวกันสามใบ 5 เด้ง", 24, 25, 26),
        new("เรียงสี", "ไพ่เรียงกัน ดอกเดียวกัน 5 เด้ง", 18, 22, 26),
        new("เรียง", "ไพ่เรียงกันสามใบ 3 เด้ง", 16, 22, 27),
        new("เหลือง", "ไพ่หน้าคนสามใบ 3 เด้ง", 48, 49, 46),
        new("แต้ม", "ดอกเดียวกันหรือไพ่คู่ได้เพิ่ม 2-3 เด้ง", 5, 17),
    ];

    /// <summary>Two eights or nines share a row; the rows stand in the order of their worth.</summary>
    public override int TipFor(Game.CardInfo hand) => hand.CardType switch
    {
        < 0 => -1,
        > 13 => 0,
        >= 10 => 14 - hand.CardType,
        _ => 5,
    };

    public override Func<Game.CardInfo, string> HandText => static hand => Helper.CardScoreMapperPokdeng(hand).Trim();
}
