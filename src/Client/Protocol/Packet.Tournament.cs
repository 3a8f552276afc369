/*
 * Encodes the tournament and share-token requests and decodes what the server sends about the
 * ladder, the quick tournament and the tokens. A sender opens a message with BeginSend, writes its
 * fields in wire order and closes it with EndSend; one without fields goes through Send.
 * PacketReceived runs the readers. Those with fields take them in wire order, call VerifyReadEnd
 * and only then touch Game, Tournament, FBManager, the remote or the open lobby, so a body that
 * fails to decode changes nothing there.
 */
using Velmora.Engine;

namespace Velmora.Client;

// The ladder, where a player climbs by winning; the quick tournament, a race for points; and tokens for what is shared.
public sealed partial class Packet
{
    public void SendUserTourRegister(int id) => SendUserId(PacketId.CS_USER_TOUR_REGISTER, id);
    public void SendUserTourUnregister(int id) => SendUserId(PacketId.CS_USER_TOUR_UNREGISTER, id);
    public void SendUserTourGetReward(int id) => SendUserId(PacketId.CS_USER_TOUR_GET_REWARD, id);

    /// <summary>
    /// The item takes 32 bits, but slot and tournament take one byte each, so both have to lie
    /// within 0 to 255.
    /// </summary>
    public void SendUserTourOpenEgg(int item, int slot, int tournament)
    {
        var w = BeginSend(PacketId.CS_USER_TOUR_OPEN_EGG);
        w.WriteUInt32(item);
        w.WriteUInt8(slot);
        w.WriteUInt8(tournament);
        EndSend();
    }

    public void SendFBShareGetToken() => Send(PacketId.CS_FB_SHARE_GET_TOKEN);

    public void SendFBShareVerify(string token)
    {
        BeginSend(PacketId.CS_FB_SHARE_VERIFY).WriteString(token);
        EndSend();
    }

    public void SendFBResultGetToken() => Send(PacketId.CS_FB_RESULT_GET_TOKEN);
    public void SendFBTourResultGetToken() => Send(PacketId.CS_FB_TOUR_RESULT_GET_TOKEN);

    public void SendRequestTournamentData()
    {
        var w = BeginSend(PacketId.CS_REQUEST_TOURNAMENT_DATA);
        // Both bytes are fixed at zero, so a caller has nothing to choose, yet they make up the
        // body and have to be written.
        w.WriteInt8(0);
        w.WriteInt8(0);
        EndSend();
    }

    public void SendRequestTournamentLastRank(Game.PlayGame game, int room_index)
    {
        var w = BeginSend(PacketId.CS_REQUEST_TOURNAMENT_LAST_RANK);
        // Game and room go up one higher than the client counts them: room_index 0 travels as 1,
        // room_index 2 as 3.
        w.WriteUInt8((int)game + 1);
        w.WriteUInt8(room_index + 1);
        EndSend();
    }

    public void SendEnterQuickTournamentRoom() => Send(PacketId.CS_ENTER_QUICK_TOURNAMENT_ROOM);

    // ---- down: the ladder

    static Game.TournamentData ReadDataTournament(PacketReader r) => new() { ID = r.ReadUInt32(), Win = r.ReadUInt8(), End = r.ReadUInt8() };

    void RecvTourData(PacketReader r)
    {
        // The inner ReadUInt8 runs first and gives the count, so one message brings at most 255
        // entries.
        var list = r.ReadList(r.ReadUInt8(), ReadDataTournament);
        r.VerifyReadEnd();
        // The list is replaced as a whole and before the lobby hears of it. With no lobby open
        // only the call is skipped; the list stays for later.
        Game.TournamentDataList = list;
        Scene.Find<ITourLobby>()?.ComeBack();
    }

    void RecvTourAdd(PacketReader r)
    {
        var entry = ReadDataTournament(r);
        r.VerifyReadEnd();
        // Appends to the list that RecvTourData last put in place; the next RecvTourData replaces
        // that list, this entry included.
        Game.TournamentDataList.Add(entry);
    }

    void RecvTourRemove(PacketReader r)
    {
        var id = r.ReadUInt32();
        r.VerifyReadEnd();
        _Remote.DoTourRemove(id);
    }

    void RecvTourUpdate(PacketReader r)
    {
        var entry = ReadDataTournament(r);
        r.VerifyReadEnd();
        _Remote.DoTourUpdate(entry);
    }

    void RecvTourRegister(PacketReader r)
    {
        // The time travels in hundredths of a second, so 1250 becomes 12.5. Dividing by a float
        // keeps the fraction.
        var seconds = (uint)r.ReadUInt32() / 100f;
        r.VerifyReadEnd();
        Scene.Find<ITourLobby>()?.WaitMatching(seconds);
    }

    void RecvTourUnregister(PacketReader r)
    {
        // The message has no fields, so the body must already be at its end.
        r.VerifyReadEnd();
        Scene.Find<ITourLobby>()?.CancelMatching();
    }

    void RecvTourInfoData(PacketReader r)
    {
        // An initializer assigns in the order it is written, so that order is the wire order.
        // Rearranging the assignments would put values into the wrong fields.
        var info = new Game.TournamentInfo { id = r.ReadUInt32(), next_tong = r.ReadUInt32(), round_progress = r.ReadUInt8() };
        r.VerifyReadEnd();
        _Remote.DoTourInfoData(info);
    }

    void RecvTourInfoUpdate(PacketReader r)
    {
        // No id travels here, unlike in RecvTourInfoData; the remote gets the two values alone.
        var (next_tong, round_progress) = (r.ReadUInt32(), r.ReadUInt8());
        r.VerifyReadEnd();
        _Remote.DoTourInfoUpdate(next_tong, round_progress);
    }

    void RecvTourReward(PacketReader r)
    {
        // ItemID has 16 bits here, while SendUserTourOpenEgg writes its item with 32.
        var eggs = r.ReadList(r.ReadUInt8(), static r => new TournamentRewardEgg { ItemID = r.ReadUInt16(), Opend = r.ReadBool(), Type = r.ReadUInt8(), Quantity = r.ReadUInt32() });
        r.VerifyReadEnd();
        // The eggs are handed over and not stored, so without a lobby screen they are gone.
        Scene.Find<ILobbyScreen>()?.ShowReward(eggs);
    }

    void RecvTourOpenEgg(PacketReader r)
    {
        var (slot, kind, quantity) = (r.ReadUInt8(), r.ReadUInt8(), r.ReadUInt32());
        r.VerifyReadEnd();
        Scene.Find<ILobbyScreen>()?.EggRewardVisual(slot, kind, quantity);
    }

    void RecvTourConfig(PacketReader r)
    {
        var config = r.ReadList(r.ReadUInt8(), static r => new Game.TournamentConfig { tour_id = r.ReadUInt32(), tour_max = r.ReadUInt8(), tour_strike_chip = r.ReadUInt32() });
        r.VerifyReadEnd();
        Game.TourConfig = config;
    }

    void RecvTourTrophy(PacketReader r)
    {
        var trophy = r.ReadUInt32();
        r.VerifyReadEnd();
        _Remote.DoTourTrophy(trophy);
    }

    // ---- down: the quick tournament. Its game travels as it is, without the + 1.

    static TournamentPlayer ReadTournamentPlayer(PacketReader r) => new()
    {
        loginType = r.ReadString(), userID = r.ReadUInt32(), username = r.ReadString(), lineUrl = r.ReadString(),
        firstName = r.ReadLine(), middleName = r.ReadLine(), lastName = r.ReadLine(), point = r.ReadUInt64(), rank = r.ReadUInt8(),
    };

    /// <summary>Who comes twice keeps the first place.</summary>
    static Dictionary<int, TournamentPlayer> ReadTournamentRanking(PacketReader r)
    {
        var ranking = new Dictionary<int, TournamentPlayer>();
        // ReadList has taken in the whole list before the first TryAdd, so a repeated player still
        // uses up his bytes and the next field stays aligned. Players 7, 9 and 7 give two entries,
        // and 7 keeps the values of his first.
        foreach (var player in r.ReadList(r.ReadUInt8(), ReadTournamentPlayer))
            ranking.TryAdd(player.userID, player);
        return ranking;
    }

    void RecvQuickTournamentData(PacketReader r)
    {
        var data = new TournamentData
        {
            game = (Game.PlayGame)r.ReadUInt8(), startTime = r.ReadUInt32(), endTime = r.ReadUInt32(),
            rewardList = r.ReadList(r.ReadUInt8(), static r => r.ReadUInt64()),
        };
        r.VerifyReadEnd();
        Tournament.UpdateData(data);
    }

    void RecvQuickTournamentRank(PacketReader r)
    {
        // The value is not used, but the byte has to be consumed, or the 64-bit total would start
        // one byte too early.
        r.ReadUInt8();    // the game
        var (total_reward, ranking) = (r.ReadUInt64(), ReadTournamentRanking(r));
        r.VerifyReadEnd();
        Tournament.UpdateRank(ranking, total_reward);
    }

    void RecvQuickTournamentLastRank(PacketReader r)
    {
        // Both bytes are passed over so that the ranking starts at its own count byte.
        r.ReadUInt8();    // the game
        r.ReadUInt8();    // the room
        var ranking = ReadTournamentRanking(r);
        r.VerifyReadEnd();
        Tournament.UpdateLastRank(ranking);
    }

    void RecvQuickTournamentResult(PacketReader r)
    {
        var (game, start, end) = ((Game.PlayGame)r.ReadUInt8(), r.ReadUInt32(), r.ReadUInt32());
        // Goes on where the line above stopped: a counted list of players, then a single player
        // without a count, then the reward. The handler takes them in another order, with start
        // and end last.
        var (top, own, reward) = (r.ReadList(r.ReadUInt8(), ReadTournamentPlayer), ReadTournamentPlayer(r), r.ReadUInt64());
        r.VerifyReadEnd();
        _Remote.DoTournamentResult(game, top, own, reward, start, end);
    }

    void RecvQuickTournamentIsOpen(PacketReader r)
    {
        var open = r.ReadBool();
        r.VerifyReadEnd();
        _Remote.DoOpenCloseTournament(open);
    }

    // ---- down: tokens

    void RecvFBShareToken(PacketReader r)
    {
        var (token, chips) = (r.ReadString(), r.ReadUInt16());
        r.VerifyReadEnd();
        FBManager.DoShare(token, chips);
    }

    /// <summary>
    /// This reader and the next look at no field and do not call VerifyReadEnd: the arrival alone
    /// is the signal, and a body is ignored.
    /// </summary>
    void RecvFBResultToken(PacketReader r) => FBManager.DoResult();
    void RecvFBTourResultToken(PacketReader r) => FBManager.DoTourResult();
}
