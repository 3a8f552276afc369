using Velmora.Engine;

namespace Velmora.Client;

// The games at card and dice tables. Seats, cards, commands and statuses travel as value + 1; 0 says none.
public sealed partial class Packet
{
    public void SendPlayerSit(int seat, long buyin, bool auto_chipin)
    {
        var w = BeginSend(PacketId.CS_PLAYER_SIT);
        w.WriteUInt8(seat + 1);
        w.WriteUInt64(buyin);
        w.WriteBool(auto_chipin);
        EndSend();
    }

    public void SendPlayerStand() => Send(PacketId.CS_PLAYER_STAND);

    /// <summary>What a command means is the game's business: at a dice table it is the slot that is bet on.</summary>
    public void SendPlayerPlay(int cmd, long chip)
    {
        var w = BeginSend(PacketId.CS_PLAYER_PLAY);
        w.WriteUInt8(cmd + 1);
        w.WriteUInt64(chip);
        EndSend();
    }

    public void SendPlayerEmotion(int emo_id, int other_seat)
    {
        var w = BeginSend(PacketId.CS_PLAYER_EMOTION);
        w.WriteUInt8(emo_id);
        w.WriteUInt8(other_seat + 1);
        EndSend();
    }

    public void SendPlayerInfo(int other_seat)
    {
        BeginSend(PacketId.CS_PLAYER_INFO).WriteUInt8(other_seat + 1);
        EndSend();
    }

    public void SendPlayerChip(int idx, int other_seat)
    {
        var w = BeginSend(PacketId.CS_PLAYER_CHIP);
        w.WriteUInt8(idx + 1);
        w.WriteUInt8(other_seat + 1);
        EndSend();
    }

    public void SendPlayerTip() => Send(PacketId.CS_PLAYER_TIP);
    public void SendPlayerShowCard() => Send(PacketId.CS_PLAYER_SHOW_CARD);
    public void SendPlayerKingRegister() => Send(PacketId.CS_PLAYER_KING_REGISTER);

    /// <summary>The cards go by their places in the hand.</summary>
    public void SendPlayerPlayCards(int cmd, IReadOnlyList<int> cards_index)
    {
        var w = BeginSend(PacketId.CS_PLAYER_PLAY_CARDS);
        w.WriteUInt8(cmd + 1);
        w.WriteUInt8(cards_index.Count);
        foreach (var index in cards_index)
            w.WriteUInt8(index + 1);
        EndSend();
    }

    // ---- records in several messages

    public static GamePlayer.GamePlayerData ReadDataPlayer(PacketReader r) => new()
    {
        LoginType = r.ReadString(), UserID = r.ReadUInt32(), UserName = r.ReadString(), FirstName = r.ReadLine(), LastName = r.ReadLine(),
        Chip = r.ReadUInt64(), Status = (GamePlayer.GamePlayerStatus)r.ReadIndex(), LastEffect = r.ReadIndex(), BotIdx = r.ReadUInt8(),
    };

    public static List<int> ReadDataHandCards(PacketReader r)
    {
        var cards = new List<int>(3);
        for (var n = r.ReadUInt8(); n > 0 && r.Left > 0; n--)
            cards.Add(r.ReadIndex());
        return cards;
    }

    public static Game.CardInfo ReadDataCards(PacketReader r) => new() { Cards = ReadDataHandCards(r), CardType = r.ReadIndex() };

    static Dictionary<int, Game.CardInfo> ReadDataCardsAll(PacketReader r) => r.ReadMap(r.ReadUInt8(), ReadSeat, ReadDataCards);

    public static Table.DataGameTurn ReadDataGameTurn(PacketReader r) => new() { Seat = r.ReadIndex(), CurWait_t = r.ReadUInt8(), Wait_t = r.ReadUInt8() };

    static Dictionary<int, long[]> ReadDataSeatsHilo(PacketReader r) =>
        r.ReadMap(r.ReadUInt8(), ReadSeat, static r => r.ReadList(r.ReadInt32(), static r => r.ReadUInt64()).ToArray());

    static int[] ReadDataRollResult(PacketReader r) => [.. r.ReadList(r.ReadUInt8(), static r => r.ReadUInt8())];

    static int ReadSeat(PacketReader r) => r.ReadIndex();

    // ---- down: the course of a game

    void RecvGameStart(PacketReader r)
    {
        var (dealer, max_k) = (r.ReadIndex(), r.ReadUInt64());
        var players = r.ReadList(r.ReadUInt8(), static r => new Table.PlayersTong { seat = r.ReadIndex(), tong = r.ReadUInt32() });
        r.VerifyReadEnd();
        _Remote.DoTableNewGame(dealer, max_k, players);
    }

    void RecvGameTurn(PacketReader r)
    {
        var turn = ReadDataGameTurn(r);
        r.VerifyReadEnd();
        _Remote.DoTableGameTurn(turn);
    }

    void RecvGameBetTurn(PacketReader r)
    {
        var turn = ReadDataGameTurn(r);
        r.VerifyReadEnd();
        _Remote.DoTableGameBetTurn(turn);
    }

    void RecvGameDealCards(PacketReader r)
    {
        r.VerifyReadEnd();
        _Remote.DoTableGameDealCards();
    }

    void RecvGameExtract(PacketReader r)
    {
        var chips = r.ReadList(r.ReadUInt8(), static r => r.ReadUInt64());
        long maxk = (uint)r.ReadUInt32();
        r.VerifyReadEnd();
        _Remote.DoTableGameExtract(chips, maxk);
    }

    void RecvGameStartCountdown(PacketReader r)
    {
        var seconds = (uint)r.ReadUInt32() / 100f;
        r.VerifyReadEnd();
        _Remote.DoGameStartCountdown(seconds);
    }

    void RecvGameTongUpdate(PacketReader r)
    {
        var tong = r.ReadUInt32();
        r.VerifyReadEnd();
        _Remote.DoGameTongUpdate(tong);
    }

    void RecvGameHistoryHilo(PacketReader r)
    {
        var history = r.ReadList(r.ReadUInt8(), ReadDataRollResult);
        r.VerifyReadEnd();
        _Remote.DoGameHistoryHilo(history);
    }

    // ---- down: what a game looks like to somebody who joins

    void RecvGameStatusNineK(PacketReader r)
    {
        var player_k = r.ReadMap(r.ReadUInt8(), ReadSeat, static r => r.ReadUInt32());
        var (dealer, max_k, turn) = (r.ReadIndex(), r.ReadUInt64(), ReadDataGameTurn(r));
        r.VerifyReadEnd();
        _Remote.DoTableGameStatusNineK(player_k, dealer, max_k);
        _Remote.DoTableGameTurn(turn);
    }

    void RecvGameStatusHilo(PacketReader r)
    {
        var bets = r.ReadList(r.ReadUInt8(), static r => new TableHilo.DownData { dice_type = r.ReadIndex(), seats = ReadDataSeatsHilo(r) });
        var turn = ReadDataGameTurn(r);
        r.VerifyReadEnd();
        _Remote.DoTableGameStatusHilo(bets);
        _Remote.DoTableGameTurn(turn);
    }

    /// <summary>Of the hands only the number of cards is shown. The bets come once more, each with its own message.</summary>
    void RecvGameStatusPokdeng(PacketReader r)
    {
        var hands = ReadDataCardsAll(r).ToDictionary(static hand => hand.Key, static hand => hand.Value.Cards.Count);
        r.ReadMap(r.ReadUInt8(), ReadSeat, static r => r.ReadUInt32());
        r.ReadIndex();
        var turn = ReadDataGameTurn(r);
        r.VerifyReadEnd();
        _Remote.DoTableGameStatusPokdeng(hands);
        _Remote.DoTableGameTurn(turn);
    }

    void RecvGameStatusKang(PacketReader r)
    {
        ReadDataCardsAll(r);
        var thrown = r.ReadList(r.ReadUInt8(), static r => (Seat: r.ReadIndex(), Cards: ReadDataHandCards(r)));
        foreach (var (seat, _) in thrown)
            Log.Info($"table card | seat -> {seat}");
        var dealer = r.ReadIndex();
        var (turn, remaining) = (ReadDataGameTurn(r), r.ReadUInt8());
        var lai = new TableKang.LaiInfo { seat = r.ReadUInt8(), card = r.ReadUInt8() };
        var hands = r.ReadMap(r.ReadUInt8(), ReadSeat, static r => r.ReadUInt8());
        r.VerifyReadEnd();
        _Remote.DoTableGameStatusKang(thrown, dealer, lai, remaining, hands);
        _Remote.DoTableGameTurn(turn);
    }

    // ---- down: the end of a game

    void RecvGameEndNineK(PacketReader r)
    {
        var cards = ReadDataCardsAll(r);
        var rewards = r.ReadList(r.ReadUInt8(), static r => new Game.RewardInfo { Seat = r.ReadIndex(), Chip = r.ReadUInt64() });
        var flag = r.ReadUInt8() != 0;
        r.VerifyReadEnd();
        _Remote.DoTableGameEndNineK(cards, rewards, flag);
    }

    void RecvGameEndHilo(PacketReader r)
    {
        var dice = ReadDataRollResult(r);
        var rewards = r.ReadList(r.ReadUInt8(), static r => new TableHilo.RewardData { dice_type = r.ReadIndex(), bonus = r.ReadUInt8(), seats = ReadDataSeatsHilo(r) });
        var (flag, chip) = (r.ReadUInt8() != 0, r.ReadInt64());
        r.VerifyReadEnd();
        _Remote.DoTableGameEndHilo(dice, rewards, flag, chip);
    }

    // The rewards of these two come twice: once too narrow for large amounts, and once more.

    void RecvGameEndPokdeng(PacketReader r)
    {
        var cards = ReadDataCardsAll(r);
        var count = r.ReadUInt8();
        DropNarrowRewards(r, count);
        var (flag, rewards) = (r.ReadUInt8() != 0, ReadResults(r, count));
        r.VerifyReadEnd();
        _Remote.DoTableGameEndPokdeng(cards, rewards, flag);
    }

    void RecvGameEndKang(PacketReader r)
    {
        var cards = ReadDataCardsAll(r);
        var count = r.ReadUInt8();
        DropNarrowRewards(r, count);
        var (kang_seat, flag, end_state) = (r.ReadIndex(), r.ReadUInt8() != 0, r.ReadInt8());
        var rewards = ReadResults(r, count);
        r.VerifyReadEnd();
        _Remote.DoTableGameEndKang(cards, rewards, kang_seat, flag, end_state);
    }

    /// <summary>Below 0 for who has lost.</summary>
    static List<Game.RewardInfo> ReadResults(PacketReader r, int count) =>
        r.ReadList(count, static r => new Game.RewardInfo { Seat = r.ReadIndex(), Chip = r.ReadInt64() });

    static void DropNarrowRewards(PacketReader r, int count) => r.ReadList(count, static r => (r.ReadIndex(), r.ReadInt32()));

    // ---- down: seats and players

    void RecvPlayerSit(PacketReader r)
    {
        var (seat, player) = ReadDataSit(r);
        r.VerifyReadEnd();
        _Remote.DoTableSit(seat, player);
    }

    public static (int Seat, GamePlayer.GamePlayerData Player) ReadDataSit(PacketReader r)
    {
        var (seat, player) = (r.ReadIndex(), ReadDataPlayer(r));
        player.ListEquip = ReadEquipment(r);
        player.LineUrl = r.ReadString();
        player.Vip = r.ReadInt8();
        return (seat, player);
    }

    void RecvPlayerStand(PacketReader r)
    {
        var seat = r.ReadIndex();
        r.VerifyReadEnd();
        _Remote.DoTableStand(seat);
    }

    void RecvPlayerCards(PacketReader r)
    {
        var cards = ReadDataCards(r);
        r.VerifyReadEnd();
        _Remote.DoPlayerCards(cards);
    }

    void RecvPlayerEmotion(PacketReader r)
    {
        var (emo_id, seat, other_seat) = (r.ReadUInt8(), r.ReadIndex(), r.ReadIndex());
        r.VerifyReadEnd();
        _Remote.DoPlayerEmotion(emo_id, seat, other_seat);
    }

    void RecvPlayerInfo(PacketReader r)
    {
        var seat = r.ReadIndex();
        var u = ReadPerson(r);
        ReadStatistics(r, u);
        u.VIPLevel = r.ReadUInt8();
        u.BotIdx = r.ReadUInt8();
        u.TrophySilver = r.ReadInt32();
        u.TrophyGold = r.ReadInt32();
        u.line_url = r.ReadString();
        r.VerifyReadEnd();
        _Remote.DoPlayerInfo(seat, u);
    }

    void RecvPlayerChip(PacketReader r)
    {
        var (idx, seat, other_seat) = (r.ReadIndex(), r.ReadIndex(), r.ReadIndex());
        r.VerifyReadEnd();
        _Remote.DoPlayerChip(idx, seat, other_seat);
    }

    void RecvPlayerChangeEquipment(PacketReader r)
    {
        var (seat, item_id) = (r.ReadIndex(), r.ReadUInt16());
        r.VerifyReadEnd();
        _Remote.DoPlayerChangeEquipment(seat, item_id);
    }

    void RecvPlayerUnEquipment(PacketReader r)
    {
        var (seat, item_id) = (r.ReadIndex(), r.ReadUInt16());
        r.VerifyReadEnd();
        _Remote.DoPlayerUnEquipment(seat, item_id);
    }

    void RecvPlayerTip(PacketReader r)
    {
        var (seat, cost) = (r.ReadIndex(), r.ReadUInt32());
        r.VerifyReadEnd();
        _Remote.DoPlayerTip(seat, cost);
    }

    void RecvPlayerTalkCmd(PacketReader r)
    {
        var (cmd, gender, allin) = (r.ReadString(), r.ReadString(), r.ReadBool());
        r.VerifyReadEnd();
        _Remote.DoPlayerTalkCmd(cmd, gender, allin);
    }

    void RecvPlayerUpdateChip(PacketReader r)
    {
        var (seat, chip) = (r.ReadIndex(), r.ReadUInt64());
        r.VerifyReadEnd();
        _Remote.DoUpdatePlayerChip(seat, chip);
    }

    void RecvPlayerUpdateStatus(PacketReader r)
    {
        var (seat, status) = (r.ReadIndex(), (GamePlayer.GamePlayerStatus)r.ReadIndex());
        r.VerifyReadEnd();
        _Remote.DoUpdatePlayerStatus(seat, status);
    }

    void RecvPlayerUpdateRaise(PacketReader r)
    {
        var (seat, chip) = (r.ReadIndex(), r.ReadUInt64());
        r.VerifyReadEnd();
        _Remote.DoUpdatePlayerKChip(seat, chip);
    }

    void RecvPlayerDown(PacketReader r)
    {
        var (dice_type, seat, chip) = (r.ReadIndex(), r.ReadIndex(), r.ReadUInt64());
        r.VerifyReadEnd();
        _Remote.DoPlayerDown(dice_type, seat, chip);
    }

    void RecvPlayerKingRegister(PacketReader r)
    {
        var message = r.ReadString();
        r.VerifyReadEnd();
        _Remote.DoPlayerKingRegister(message);
    }

    void RecvPlayerShowCard(PacketReader r)
    {
        var (seat, card) = (r.ReadIndex(), ReadDataCards(r));
        r.VerifyReadEnd();
        _Remote.DoPlayerShowCard(seat, card);
    }

    void RecvPlayerHit(PacketReader r)
    {
        var seat = r.ReadIndex();
        r.VerifyReadEnd();
        _Remote.DoPlayerHit(seat);
    }

    void RecvPlayerDiscard(PacketReader r)
    {
        var (seat, cards, flag) = (r.ReadIndex(), ReadDataHandCards(r), r.ReadUInt8());
        r.VerifyReadEnd();
        _Remote.DoPlayerDiscard(seat, cards, flag);
    }

    void RecvPlayerShowLai(PacketReader r)
    {
        var (seat, hua_seat, chip) = (r.ReadIndex(), r.ReadIndex(), r.ReadUInt32());
        r.VerifyReadEnd();
        _Remote.DoPlayerShowLai(seat, hua_seat, chip);
    }

    void RecvDealerReturn(PacketReader r)
    {
        var (seat, emo) = (r.ReadIndex(), r.ReadUInt8());
        r.VerifyReadEnd();
        _Remote.DoDealerReturn(seat, emo);
    }

    void RecvKingMoney(PacketReader r)
    {
        Log.Info("Recieve King Money from server.");
        var amount = r.ReadInt64();
        r.VerifyReadEnd();
        _Remote.DoSetKingMoney(amount);
    }

    void RecvKingList(PacketReader r)
    {
        var (state, seats) = (r.ReadBool(), r.ReadList(r.ReadUInt8(), ReadSeat));
        r.VerifyReadEnd();
        _Remote.DoKingList(state, seats);
    }
}
