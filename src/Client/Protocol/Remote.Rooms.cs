using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The list of a game's tables.</summary>
public interface ITableList
{
    void Show(Game.PlayGame game, List<UITableList.TableStat> tables);
}

public sealed partial class Remote
{
    public void DoUserEnterLobby(Packet.LobbyEntry entry)
    {
        Count(Game.RoomCostCardsPlayer3, entry.Cards3);
        Count(Game.RoomCostCardsPlayer2, entry.Cards2);
        Count(Game.RoomCostCardsPlayer3_5, entry.Cards3_5);
        Count(Game.RoomCostCardsPlayer2_5, entry.Cards2_5);
        Count(Game.RoomCostHilo, entry.Hilo);
        Count(Game.RoomCostPokdeng, entry.Pokdeng);
        Count(Game.RoomCostTaoPuPla, entry.TaoPuPla);
        Count(Game.RoomCostKang, entry.Kang);
        (Game.CCU, Game.CCUChicken, Game.CCUBoxing) = (entry.CCU, entry.CCUChicken, entry.CCUBoxing);

        Game.ResetOncePurchase();
        Qel.VideoAds.AskAgain(Game.LoginBonusIsNew);
        // None for somebody who has not played yet.
        if (Enum.IsDefined(entry.PlayGame))
            Game.CurrentGame = entry.PlayGame;
        Game.LeaveTournament();
        Game.IsStandLeaveRoom = false;
        Game.PlayerCountMapper(entry.Tour1, entry.Tour2);
        Game.ChangeGameEnable = entry.ChangeGame;
        Game.GetSceneGame()?.ClearTable();
        if (_CameBack && Scene.Next is null && Scene.Find<ILobbyScreen>() is { } lobby)
        {
            UpdateUIUser();
            lobby.ComeBack();
        }
        else
        {
            Scene.Load("ChangeGame");
        }
        _CameBack = false;

        static void Count(Dictionary<int, int> rooms, List<(int Cost, int Players)> counts)
        {
            foreach (var (cost, players) in counts)
                rooms[cost] = players;
        }
    }

    public void DoRoomData(Packet.RoomEntry room)
    {
        Game.enterGame_RoomIndex = room.RoomIndex;
        Game.CurrentGame = room.PlayGame;
        Game.NewRoom(new()
        {
            PlayerMax = room.PlayerMax, Cost = room.Cost, CostMin = room.CostMin, CostMax = room.CostMax, StartHand = room.StartHand,
        });
    }

    public void DoTableData(Dictionary<int, GamePlayer.GamePlayerData> players)
    {
        Pending.Clear();
        // A table that is still open is the old one: what follows is meant for the new one and has to wait for it.
        Game.SetSceneGame(null);
        if (_CameBack)
            UISocial.GoOnAtTable();
        else
            SceneGameData.Choices = new();
        Arrive();
        Game.LoadGameScene();
        SceneGameData.TablePlayer = players;
    }

    /// <summary>Who is in a room has left the last one, and is on no way to another: the line was lost before the server heard of it.</summary>
    void Arrive()
    {
        _CameBack = false;
        Game.LeaveTournament();
        Game.IsStandLeaveRoom = false;
        SceneLobby.SetLoadedAction(null);
    }

    public void DoUserRoomList(Game.PlayGame game, List<UITableList.TableStat> tables) => Scene.Find<ITableList>()?.Show(game, tables);

    public void DoGameConfig(int[][] cost, int[][] cmd) => (Game.ConstRoomCost, Game.ConstRoomCostCmd) = (cost, cmd);
}
