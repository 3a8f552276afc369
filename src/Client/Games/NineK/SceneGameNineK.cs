namespace Velmora.Client;

/// <summary>The scene "Game": a NineK table.</summary>
public sealed partial class SceneGameNineK : CardScene, ISceneGameNineK
{
    /// <summary>The model, for the table's panels: bets, dealer, pot, last games, and what the player does.</summary>
    public TableNineK? Model => (TableNineK?)_Table;

    protected override void OnStart()
    {
        Qel.FirebaseAT.LogEvent("ninek_game_view");
        var view = Node.GetBelow<ITableNineKView>();
        view?.SetRoomSeat(Game.GetRoom()?.Data.PlayerMax ?? TableNineK.Seats);
        var table = new TableNineK(this, new(TableNineK.Seats), view);
        _Table = table;
        table.Open(SceneGameData.TablePlayer);
        UpdateRoomTongText();
        Node.GetBelow<Dealer>()?.Pose("greet", 2);
        Begin();
    }

    public void UpdateTableData(Dictionary<int, int> player_k, int dealer, long max_k) => Model?.UpdateTableData(player_k, dealer, max_k);
    public void TableEndFirstRound(List<long> chips, long maxk) => Model?.EndFirstRound(chips, maxk);
    public void TableGameEnd(Dictionary<int, Game.CardInfo> cards, List<Game.RewardInfo> rewards) => Model?.GameEnd(cards, rewards);
    public void TablePlayerTalk(string cmd, string gender, bool allin) => Model?.PlayerTalk(cmd, gender, allin);
}
