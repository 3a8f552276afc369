using Velmora.Engine;

namespace Velmora.Client;

// Between the lobby and the rooms.
public sealed partial class Packet
{
    /// <summary>How many lists of tables are still to come, and until when they are waited for.</summary>
    int _ListsToCome;
    double _ListsUntil;

    static bool AutoSit => Storage.GetInstance().AutoSit;

    public void SendUserQuickJoinRoom(int cost_index, int basic_mode)
    {
        var w = BeginSend(PacketId.CS_USER_QUICK_JOIN_ROOM);
        w.WriteUInt8(cost_index);
        w.WriteUInt8(basic_mode);
        w.WriteBool(AutoSit);
        EndSend();
    }

    public void SendUserLeaveRoom() => Send(PacketId.CS_USER_LEAVE_ROOM);

    public void SendUserQuickJoinRoomFallback()
    {
        BeginSend(PacketId.CS_USER_QUICK_JOIN_ROOM_FALLBACK).WriteBool(AutoSit);
        EndSend();
    }

    public void SendUserChangeRoom() => Send(PacketId.CS_USER_CHANGE_ROOM);

    public void SendUserChangeGame(Game.PlayGame play_game)
    {
        BeginSend(PacketId.CS_USER_CHANGE_GAME).WriteUInt8((int)play_game + 1);
        EndSend();
    }

    /// <summary>Here the game travels as it is, without the + 1.</summary>
    public void SendRequestAllRoom(Game.PlayGame game, int room_index, int mode)
    {
        _ListsToCome = Clock.Now < _ListsUntil ? _ListsToCome + 1 : 1;
        _ListsUntil = Clock.Now + LongestAnswer;
        var w = BeginSend(PacketId.CS_REQUEST_ALL_ROOM);
        w.WriteUInt8((int)game);
        w.WriteUInt8(room_index);
        w.WriteUInt8(mode);
        EndSend();
    }

    /// <summary>Here, too.</summary>
    public void SendJoinRoomByID(Game.PlayGame game, int room_id)
    {
        var w = BeginSend(PacketId.CS_JOIN_ROOM_BY_ID);
        w.WriteUInt8((int)game);
        w.WriteUInt32(room_id);
        EndSend();
    }

    public void SendUserQuickJoinGame(Game.PlayGame game, int cost_index, int basic_mode)
    {
        var w = BeginSend(PacketId.CS_USER_QUICK_JOIN_GAME);
        w.WriteUInt8(cost_index);
        w.WriteUInt8(basic_mode);
        w.WriteBool(AutoSit);
        w.WriteUInt8((int)game + 1);
        EndSend();
    }

    public void SendUserQuickJoinGameFallback(Game.PlayGame game)
    {
        var w = BeginSend(PacketId.CS_USER_QUICK_JOIN_GAME_FALLBACK);
        w.WriteBool(AutoSit);
        w.WriteUInt8((int)game + 1);
        EndSend();
    }

    // ---- down

    /// <summary>What the lobby is told when the player enters it. Rooms are pairs of cost and players.</summary>
    public sealed class LobbyEntry
    {
        public required List<(int Cost, int Players)> Cards3, Cards2, Cards3_5, Cards2_5, Hilo, Pokdeng, TaoPuPla, Kang;
        public required int CCU, CCUChicken, CCUBoxing, Tour1, Tour2;
        public required Game.PlayGame PlayGame;
        public required bool ChangeGame;
    }

    void RecvUserEnterLobby(PacketReader r)
    {
        var entry = ReadDataLobby(r);
        r.VerifyReadEnd();
        _Remote.DoUserEnterLobby(entry);
    }

    public static LobbyEntry ReadDataLobby(PacketReader r)
    {
        var cards3 = ReadPairs(r);
        var cards2 = ReadPairs(r);
        var ccu = r.ReadInt32();
        var cards3_5 = ReadPairs(r);
        var cards2_5 = ReadPairs(r);
        var game = (Game.PlayGame)r.ReadIndex();
        var tournaments = ReadPairs(r);
        return new()
        {
            Cards3 = cards3, Cards2 = cards2, CCU = ccu, Cards3_5 = cards3_5, Cards2_5 = cards2_5, PlayGame = game,
            Tour1 = tournaments.FindLast(static t => t.Cost == 1).Players,
            Tour2 = tournaments.FindLast(static t => t.Cost == 2).Players,
            Hilo = ReadPairs(r), Pokdeng = ReadPairs(r), TaoPuPla = ReadPairs(r),
            ChangeGame = r.ReadBool(),
            Kang = ReadPairs(r),
            CCUChicken = r.ReadUInt32(), CCUBoxing = r.ReadUInt32(),
        };
    }

    static List<(int Cost, int Players)> ReadPairs(PacketReader r) => r.ReadList(r.ReadUInt8(), static r => (r.ReadInt32(), r.ReadInt32()));

    /// <summary>The room that the player has entered, and who sits there.</summary>
    public sealed class RoomEntry
    {
        public required int Cost, PlayerMax, StartHand, RoomIndex;
        public required long CostMin, CostMax;
        public required Game.PlayGame PlayGame;
        public required Dictionary<int, GamePlayer.GamePlayerData> Players;
    }

    void RecvUserEnterRoom(PacketReader r)
    {
        var entry = ReadDataRoom(r);
        r.VerifyReadEnd();
        _Remote.DoRoomData(entry);
        _Remote.DoTableData(entry.Players);
    }

    public static RoomEntry ReadDataRoom(PacketReader r)
    {
        var (cost, min, max) = (r.ReadUInt32(), r.ReadUInt64(), r.ReadUInt64());
        var (seats, hand, seated) = (r.ReadUInt8(), r.ReadUInt8(), r.ReadUInt8());
        var players = r.ReadMap(seated, static r => r.ReadIndex(), static r =>
        {
            var player = ReadDataPlayer(r);
            player.ListEquip = ReadEquipment(r);
            return player;
        });
        var (game, index) = ((Game.PlayGame)r.ReadIndex(), r.ReadIndex());
        if (!Enum.IsDefined(game))
            throw new MalformedMessage($"there is no game {game}");
        foreach (var (seat, vip) in r.ReadList(seated, static r => (r.ReadIndex(), r.ReadInt8())))
            if (players.TryGetValue(seat, out var player))
                player.Vip = vip;
        return new()
        {
            Cost = cost, CostMin = min, CostMax = max, PlayerMax = seats, StartHand = hand, Players = players, PlayGame = game, RoomIndex = index,
        };
    }

    /// <summary>
    /// A list names its game, but neither stake nor kind. Lists come in the order of the questions: while a later one is open, the player
    /// looks at something else already.
    /// </summary>
    void RecvUserRoomList(PacketReader r)
    {
        var game = (Game.PlayGame)r.ReadIndex();
        var list = r.ReadList(r.ReadUInt8(), static r => new UITableList.TableStat { roomID = r.ReadInt32(), seat = r.ReadInt8(), seatMax = r.ReadInt8() });
        r.VerifyReadEnd();
        _ListsToCome = Math.Max(0, _ListsToCome - 1);
        if (_ListsToCome == 0)
            _Remote.DoUserRoomList(game, list);
    }

    void RecvGameConfig(PacketReader r)
    {
        var (cost, cmd) = (ReadTable(r), ReadTable(r));
        r.VerifyReadEnd();
        _Remote.DoGameConfig(cost, cmd);

        static int[][] ReadTable(PacketReader r) => [.. r.ReadList(r.ReadUInt8(), static r => r.ReadList(r.ReadUInt8(), static r => r.ReadUInt32()).ToArray())];
    }

    void RecvValidRoom(PacketReader r)
    {
        var (cards, hilo, pokdeng) = (ReadCosts(r), ReadCosts(r), ReadCosts(r));
        var (taoPuPla, kang) = (ReadCosts(r), ReadCosts(r));
        r.VerifyReadEnd();
        foreach (var rooms in new[] { Game.RoomCostCardsPlayer3, Game.RoomCostCardsPlayer2, Game.RoomCostCardsPlayer3_5, Game.RoomCostCardsPlayer2_5 })
            InitRoomCost(rooms, cards);
        InitRoomCost(Game.RoomCostHilo, hilo);
        InitRoomCost(Game.RoomCostPokdeng, pokdeng);
        InitRoomCost(Game.RoomCostTaoPuPla, taoPuPla);
        InitRoomCost(Game.RoomCostKang, kang);

        static List<int> ReadCosts(PacketReader r) => r.ReadList(r.ReadUInt8(), static r => r.ReadInt32());
    }

    /// <summary>Rooms that nobody has counted yet are empty.</summary>
    static void InitRoomCost(Dictionary<int, int> rooms, List<int> costs)
    {
        foreach (var cost in costs)
            rooms.TryAdd(cost, 0);
    }
}
