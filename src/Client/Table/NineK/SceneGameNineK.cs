namespace Velmora.Client;

/// <summary>The scene "Game": a NineK table.</summary>
public sealed partial class SceneGameNineK : CardScene, ISceneGameNineK
{
    ITableNineKView? _GamePlayerParent;

    /// <summary>The model, for the table's panels: bets, dealer, pot, last games, and what the player does.</summary>
    public TableNineK? Model => (TableNineK?)_Table;

    // ---- what the drawing adds

    partial void OpenTable();
    partial void ShowChip(long chip);
    partial void ShowGold(int gold);
    partial void ShowTax(float percent);

    protected override void OnStart()
    {
        Qel.FirebaseAT.LogEvent("ninek_game_view");
        _GamePlayerParent = Node.GetBelow<ITableNineKView>();
        _GamePlayerParent?.SetRoomSeat(Game.GetRoom()?.Data.PlayerMax ?? TableNineK.Seats);
        var table = new TableNineK(this, new(TableNineK.Seats), _GamePlayerParent);
        _Table = table;
        table.Open(SceneGameData.TablePlayer);
        OpenTable();
        Begin();
    }

    public override void UpdateUserChip() => ShowChip(Game.Me.Chip);
    public override void UpdateUserGold() => ShowGold(Game.Me.Gold);
    public override void UpdateTax() => ShowTax(Room.GetTaxGame(Game.PlayGame.NINEK));

    public void UpdateTableData(Dictionary<int, int> player_k, int dealer, long max_k) => Model?.UpdateTableData(player_k, dealer, max_k);
    public void TableEndFirstRound(List<long> chips, long maxk) => Model?.EndFirstRound(chips, maxk);
    public void TableGameEnd(Dictionary<int, Game.CardInfo> cards, List<Game.RewardInfo> rewards) => Model?.GameEnd(cards, rewards);
    public void TablePlayerTalk(string cmd, string gender, bool allin) => Model?.PlayerTalk(cmd, gender, allin);
}
