/*
 * Sends and reads the messages of the two betting arenas. A Send method opens a message with
 * BeginSend, writes its fields in order and closes it with EndSend. On the way in, a Recv method
 * names its handler and passes it to a reader that both arenas share, which takes the fields,
 * calls VerifyReadEnd and only then applies them; where the fields differ, each arena has its own
 * reader. The order of the reads is the format of the message: tuples, initializers and arguments
 * are evaluated from left to right, so moving a field in them changes what is read.
 */
using Velmora.Engine;

namespace Velmora.Client;

// The two betting arenas. Boxing repeats the chicken fight's messages; most share their fields.
public sealed partial class Packet
{
    /// <summary>
    /// The chip's idx, the seat and the arena count from 0 here and from 1 in the message, while
    /// emo_id goes out as it is. So idx 2, seat 0 and arena 1 are written as 3, 1 and 2.
    /// </summary>
    public void SendPlayerChipChicken(int idx, int other_seat, int arena) => SendGesture(PacketId.CS_PLAYER_CHIP_CHICKEN, idx + 1, other_seat, arena);
    public void SendPlayerEmotionChicken(int emo_id, int other_seat, int arena) => SendGesture(PacketId.CS_PLAYER_EMOTION_CHICKEN, emo_id, other_seat, arena);
    public void SendPlayerChipBoxing(int idx, int other_seat, int arena) => SendGesture(PacketId.CS_PLAYER_CHIP_BOXING, idx + 1, other_seat, arena);
    public void SendPlayerEmotionBoxing(int emo_id, int other_seat, int arena) => SendGesture(PacketId.CS_PLAYER_EMOTION_BOXING, emo_id, other_seat, arena);

    void SendGesture(PacketId packet_id, int what, int other_seat, int arena)
    {
        var w = BeginSend(packet_id);
        w.WriteUInt8(what);
        w.WriteUInt8(other_seat + 1);
        w.WriteUInt8(arena + 1);
        EndSend();
    }

    public void SendUserQuickJoinChickenRoom(Game.PlayGame game)
    {
        // The game is sent as its number plus one, as in SendJoinArena: the enum's value 0 becomes
        // 1.
        BeginSend(PacketId.CS_USER_QUICK_JOIN_ROOM_CHICKEN).WriteUInt8((int)game + 1);
        EndSend();
    }

    public void SendUserQuickJoinBoxingRoom() => Send(PacketId.CS_USER_QUICK_JOIN_ROOM_BOXING);
    public void SendUserRoomListChicken() => Send(PacketId.CS_USER_REQUEST_ROOM_LIST_CHICKEN);
    public void SendUserRoomListBoxing() => Send(PacketId.CS_USER_REQUEST_ROOM_LIST_BOXING);

    public void SendRequestJoinRoomChicken(long min_cost, Game.PlayGame game) => SendJoinArena(PacketId.CS_REQUEST_JOIN_ROOM_CHICKEN, min_cost, game);
    public void SendRequestJoinRoomBoxing(long min_cost, Game.PlayGame game) => SendJoinArena(PacketId.CS_REQUEST_JOIN_ROOM_BOXING, min_cost, game);

    /// <summary>
    /// The room is asked for by its min_cost, not by a number of its own; RecvArenaRooms reads a
    /// field of that name for each room in the list.
    /// </summary>
    void SendJoinArena(PacketId packet_id, long min_cost, Game.PlayGame game)
    {
        var w = BeginSend(packet_id);
        w.WriteUInt64(min_cost);
        w.WriteUInt8((int)game + 1);
        EndSend();
    }

    public void SendRequestPlayerListChicken(int arena)
    {
        BeginSend(PacketId.CS_REQUEST_PLAYER_LIST_CHICKEN).WriteUInt8(arena + 1);
        EndSend();
    }

    public void SendRequestPlayerListBoxing(int arena)
    {
        BeginSend(PacketId.CS_REQUEST_PLAYER_LIST_BOXING).WriteUInt8(arena + 1);
        EndSend();
    }

    public void SendPlayerSitChicken() => Send(PacketId.CS_PLAYER_SIT_CHICKEN);
    public void SendPlayerSitBoxing() => Send(PacketId.CS_PLAYER_SIT_BOXING);

    public void SendPlayerBetChicken(int arena, long chips, Side side)
    {
        // Only the chicken's bets are reported, and before the message goes out; boxing calls
        // SendBet alone.
        Qel.FirebaseAT.LogEvent("cockfight_game_player_action");
        SendBet(PacketId.CS_PLAYER_BET_CHICKEN, arena, chips, side);
    }

    public void SendPlayerBetBoxing(int arena, long chips, Side side) => SendBet(PacketId.CS_PLAYER_BET_BOXING, arena, chips, side);

    /// <summary>
    /// Only the arena is moved up by one. The side keeps its enum number, which RecvResult and
    /// RecvBet cast back, so renumbering Side changes messages in both directions.
    /// </summary>
    void SendBet(PacketId packet_id, int arena, long chips, Side side)
    {
        var w = BeginSend(packet_id);
        w.WriteUInt8(arena + 1);
        w.WriteUInt64(chips);
        w.WriteUInt8((int)side);
        EndSend();
    }

    public void SendPlayerInfoChicken(int user_id) => SendUserId(PacketId.CS_PLAYER_INFO_CHICKEN, user_id);
    public void SendPlayerInfoBoxing(int user_id) => SendUserId(PacketId.CS_PLAYER_INFO_BOXING, user_id);

    /// <summary>For messages that name a player and nothing else.</summary>
    void SendUserId(PacketId packet_id, int user_id)
    {
        BeginSend(packet_id).WriteUInt32(user_id);
        EndSend();
    }

    // ---- down: what both arenas share

    void RecvUserEnterChickenRoom(PacketReader r) => RecvEnterArena(r, _Remote.DoUserEnterChickenRoom);
    void RecvUserEnterBoxingRoom(PacketReader r) => RecvEnterArena(r, _Remote.DoUserEnterBoxingRoom);

    static void RecvEnterArena(PacketReader r, Action<int, long, int> apply)
    {
        var (min, max) = (r.ReadUInt32(), r.ReadUInt64());
        // Not used, but it must be read, since the number of arenas lies behind it.
        r.ReadUInt32();
        var arenas = Math.Max(1, r.ReadUInt8());    // no room is without one
        r.VerifyReadEnd();
        apply(min, max, arenas);
    }

    void RecvGameFieldStateChicken(PacketReader r) => RecvFieldState(r, _Remote.DoGameFieldStateChicken);
    void RecvGameFieldStateBoxing(PacketReader r) => RecvFieldState(r, BoxingGameController.UpdateFieldStateBoxing);

    /// <summary>
    /// Five numbers of one type go to the handler in a row, so the compiler won't notice a swap;
    /// fullTime comes before time in the message and in the call.
    /// </summary>
    static void RecvFieldState(PacketReader r, Action<int, int, int, int, int> apply)
    {
        var (arena, state, round, fullTime, time) = (r.ReadIndex(), r.ReadUInt8(), r.ReadUInt8(), r.ReadUInt16(), r.ReadUInt16());
        r.VerifyReadEnd();
        apply(arena, state, round, fullTime, time);
    }

    void RecvGameUpdateBetStateChicken(PacketReader r) => RecvBetState(r, _Remote.DoUpdateBetStateChicken);
    void RecvGameUpdateBetStateBoxing(PacketReader r) => RecvBetState(r, BoxingGameController.UpdateBetState);

    static void RecvBetState(PacketReader r, Action<int, bool> apply)
    {
        var (arena, open) = (r.ReadIndex(), r.ReadBool());
        r.VerifyReadEnd();
        apply(arena, open);
    }

    void RecvGameUpdateBetRateChicken(PacketReader r) => RecvBetRate(r, _Remote.DoUpdateBetRateChicken);
    void RecvGameUpdateBetRateBoxing(PacketReader r) => RecvBetRate(r, BoxingGameController.DoUpdateBetRate);

    static void RecvBetRate(PacketReader r, Action<int, float, float, float> apply)
    {
        // Rates come in hundredths as signed 16-bit numbers: 195 becomes 1.95, and 327.67 is the
        // highest. The draw is last here, but in the middle in RecvCurrentBet.
        var (arena, red, blue, draw) = (r.ReadIndex(), r.ReadInt16() / 100f, r.ReadInt16() / 100f, r.ReadInt16() / 100f);
        r.VerifyReadEnd();
        apply(arena, red, blue, draw);
    }

    void RecvGameUpdateHPChicken(PacketReader r) => RecvHP(r, _Remote.DoUpdateHPChicken);
    void RecvGameUpdateHPBoxing(PacketReader r) => RecvHP(r, BoxingGameController.UpdateHP);

    static void RecvHP(PacketReader r, Action<int, int, int> apply)
    {
        var (arena, red, blue) = (r.ReadIndex(), r.ReadUInt16(), r.ReadUInt16());
        r.VerifyReadEnd();
        apply(arena, red, blue);
    }

    void RecvGameUpdateResultChicken(PacketReader r) => RecvResult(r, _Remote.DoUpdateResultChicken);
    void RecvGameUpdateResultBoxing(PacketReader r) => RecvResult(r, _Remote.DoUpdateResultBoxing);

    static void RecvResult(PacketReader r, Action<int, Side> apply)
    {
        var (arena, side) = (r.ReadIndex(), (Side)r.ReadUInt8());
        r.VerifyReadEnd();
        apply(arena, side);
    }

    // ---- down: the four beside the ring, whose seats count from 0

    static bool IsHilightSeat(int seat)
    {
        // Seats 0 to 3 pass; -1 or 4 is logged, and the callers leave out that entry alone.
        if (seat is >= 0 and < 4)
            return true;
        Log.Error("There are only four highlighted places");
        return false;
    }

    /// <summary>The list is of no use: the players come one by one as well.</summary>
    void RecvGameUpdateListHilightPlayer(PacketReader r) { }

    void RecvGameUpdateHilightPlayerChicken(PacketReader r) => RecvHilight(r, _Remote.DoUpdateHilightPlayer);
    void RecvGameUpdateHilightPlayerBoxing(PacketReader r) => RecvHilight(r, BoxingGameController.UpdateHilightPlayer);

    /// <summary>
    /// Reads the whole player before it looks at the seat, so a message for a wrong seat is still
    /// used up and checked before it is dropped.
    /// </summary>
    static void RecvHilight(PacketReader r, Action<int, GamePlayer.GameChickenPlayerData> apply)
    {
        var arena = r.ReadIndex();
        var player = new GamePlayer.GameChickenPlayerData
        {
            Seat = r.ReadIndex(), LoginMode = r.ReadString(), UserID = r.ReadUInt32(), UserName = r.ReadString(),
            FirstName = r.ReadLine(), MiddleName = r.ReadLine(), LastName = r.ReadLine(),
            UserChip = r.ReadUInt64(), UserLevel = r.ReadUInt8(), ListEquip = ReadEquipment(r), Vip = r.ReadUInt8(), LineUrl = r.ReadString(),
        };
        r.VerifyReadEnd();
        if (IsHilightSeat(player.Seat))
            apply(arena, player);
    }

    void RecvGameUpdateHilightPlayerIncomeChicken(PacketReader r) => RecvHilightIncome(r, _Remote.DoUpdateHilightPlayerIncome);
    void RecvGameUpdateHilightPlayerIncomeBoxing(PacketReader r) => RecvHilightIncome(r, BoxingGameController.UpdateHilightPlayerIncome);

    static void RecvHilightIncome(PacketReader r, Action<int, int, long> apply)
    {
        var arena = r.ReadIndex();
        // The length byte is the first argument and so is read before the first entry. One message
        // can carry at most 255 entries.
        var incomes = r.ReadList(r.ReadUInt8(), static r => (Seat: r.ReadIndex(), Income: r.ReadUInt64()));
        r.VerifyReadEnd();
        // Each seat is judged alone: with seats 0, 5 and 2, the incomes of 0 and 2 are applied and
        // 5 is logged.
        foreach (var (seat, income) in incomes)
            if (IsHilightSeat(seat))
                apply(arena, seat, income);
    }

    void RecvGameRemoveHilightPlayerChicken(PacketReader r) => RecvRemoveHilight(r, _Remote.DoGameRemoveHilightPlayerChicken);
    void RecvGameRemoveHilightPlayerBoxing(PacketReader r) => RecvRemoveHilight(r, BoxingGameController.DoRemoveHilightPlayer);

    static void RecvRemoveHilight(PacketReader r, Action<int, int> apply)
    {
        var (arena, seat) = (r.ReadIndex(), r.ReadIndex());
        r.VerifyReadEnd();
        if (IsHilightSeat(seat))
            apply(arena, seat);
    }

    void RecvUserRoomListChicken(PacketReader r) => RecvArenaRooms(r, _Remote.DoUserRoomListChicken);
    void RecvUserRoomListBoxing(PacketReader r) => RecvArenaRooms(r, _Remote.DoUserRoomListBoxing);

    static void RecvArenaRooms(PacketReader r, Action<List<RoomData>> apply)
    {
        var rooms = r.ReadList(r.ReadUInt8(), static r => new RoomData { user_count = r.ReadUInt16(), min_cost = r.ReadUInt64() });
        r.VerifyReadEnd();
        apply(rooms);
    }

    void RecvPlayerCurrentBetChicken(PacketReader r) => RecvCurrentBet(r, _Remote.DoPlayerCurrentBetChicken);
    void RecvPlayerCurrentBetBoxing(PacketReader r) => RecvCurrentBet(r, BoxingGameController.DoCurrentBet);

    static void RecvCurrentBet(PacketReader r, Action<int, long, long, long> apply)
    {
        // The draw stands between the two sides here, unlike in RecvBetRate, and the handler takes
        // the amounts in the same order. All three are longs, so a swap would go unnoticed by the
        // compiler.
        var (arena, red, draw, blue) = (r.ReadIndex(), r.ReadUInt64(), r.ReadUInt64(), r.ReadUInt64());
        r.VerifyReadEnd();
        apply(arena, red, draw, blue);
    }

    void RecvPlayerBetChicken(PacketReader r) => RecvBet(r, _Remote.DoPlayerBetChicken);
    void RecvPlayerBetBoxing(PacketReader r) => RecvBet(r, BoxingGameController.DoPlayerBet);

    static void RecvBet(PacketReader r, Action<int, int, long, Side> apply)
    {
        var (user_id, arena, chips) = (r.ReadUInt32(), r.ReadIndex(), r.ReadUInt64());
        // The rate and the time are read only to get past them: the side lies between the two.
        r.ReadUInt8();     // the rate
        var side = (Side)r.ReadUInt8();
        r.ReadUInt64();    // the time
        r.VerifyReadEnd();
        apply(user_id, arena, chips, side);
    }

    void RecvPlayerIncomeChicken(PacketReader r) => RecvIncome(r, _Remote.DoUpdatePlayerIncomeChicken);
    void RecvPlayerIncomeBoxing(PacketReader r) => RecvIncome(r, BoxingGameController.UpdatePlayerIncome);

    static void RecvIncome(PacketReader r, Action<int, long, long> apply)
    {
        // The income is the signed one of the two, so it can come as a number below zero;
        // total_bet is read as unsigned.
        var (arena, income, total_bet) = (r.ReadIndex(), r.ReadInt64(), r.ReadUInt64());
        r.VerifyReadEnd();
        apply(arena, income, total_bet);
    }

    /// <summary>
    /// These four carry no fields, so nothing is read. The chicken has one handler with a flag for
    /// both cases, and boxing has two methods.
    /// </summary>
    void RecvPlayerSitChicken(PacketReader r) => _Remote.DoPlayerSitChicken(true);
    void RecvPlayerStandChicken(PacketReader r) => _Remote.DoPlayerSitChicken(false);
    void RecvPlayerSitBoxing(PacketReader r) => BoxingGameController.DoSit();
    void RecvPlayerStandBoxing(PacketReader r) => BoxingGameController.DoStand();

    void RecvPlayerUpdateChipChicken(PacketReader r) => RecvArenaChip(r, _Remote.DoPlayerUpdateChipChicken);
    void RecvPlayerUpdateChipBoxing(PacketReader r) => RecvArenaChip(r, BoxingGameController.DoUpdatePlayerChip);

    static void RecvArenaChip(PacketReader r, Action<long> apply)
    {
        var chips = r.ReadUInt64();
        r.VerifyReadEnd();
        apply(chips);
    }

    /// <summary>
    /// The game is looked up only after the fields were read and checked. Where there is none, the
    /// ?. drops the change.
    /// </summary>
    void RecvPlayerChangeEquipmentChicken(PacketReader r) => RecvArenaEquipment(r, static (slots, item) => Game.GetChickenGame()?.RecvPlayerChangeEquipment(slots, item));
    void RecvPlayerChangeEquipmentBoxing(PacketReader r) => RecvArenaEquipment(r, static (slots, item) => Game.GetBoxingGame()?.RecvPlayerChangeEquipment(slots, item));

    // Nobody shows that something was taken off.
    void RecvPlayerUnEquipmentChicken(PacketReader r) => RecvArenaEquipment(r, static (_, _) => { });
    /// <summary>
    /// The empty handler still lets the reader go through the message, so its end is checked like
    /// that of the others.
    /// </summary>
    void RecvPlayerUnEquipmentBoxing(PacketReader r) => RecvArenaEquipment(r, static (_, _) => { });

    static void RecvArenaEquipment(PacketReader r, Action<List<int>, int> apply)
    {
        // One item can take several slots: the list comes first, with its own length byte, and the
        // single item_id after it.
        var (slots, item_id) = (r.ReadList(r.ReadUInt8(), static r => r.ReadIndex()), r.ReadUInt16());
        r.VerifyReadEnd();
        apply(slots, item_id);
    }

    /// <summary>
    /// Here the screen is passed instead of a handler. It may be null; the list is then read all
    /// the same and goes nowhere.
    /// </summary>
    void RecvGamePlayerListChicken(PacketReader r) => RecvArenaPlayers(r, Game.GetChickenGame());
    void RecvGamePlayerListBoxing(PacketReader r) => RecvArenaPlayers(r, Game.GetBoxingGame());

    static void RecvArenaPlayers(PacketReader r, IArenaScreen? screen)
    {
        // A number of its own, not the length of the list: it has 16 bits, while the list's length
        // byte ends at 255. The screen gets both, so count can be 300 with 50 players listed.
        var count = r.ReadUInt16();
        var players = r.ReadList(r.ReadUInt8(), static r => new GamePlayer.GamePlayerData
        {
            LoginType = r.ReadString(), UserID = r.ReadUInt32(), UserName = r.ReadString(), FirstName = r.ReadLine(), LastName = r.ReadLine(),
            Chip = r.ReadUInt64(),
        });
        r.VerifyReadEnd();
        screen?.UpdatePlayerList(players, count);
    }

    // ---- down: the fighters. The chicken's looks alone come blue first; everything else comes red first.

    void RecvGameComponentChicken(PacketReader r)
    {
        // Both looks are of one type, so the compiler accepts them in either order. The handler
        // takes blue first as well, and a swap in one place alone would give each fighter the
        // other's looks.
        var (arena, blue, red) = (r.ReadIndex(), ReadChickenLooks(r), ReadChickenLooks(r));
        r.VerifyReadEnd();
        _Remote.DoGameComponentChicken(arena, blue, red);
    }

    /// <summary>
    /// The parts are single bytes, but Scale has 16 bits. A field read with the wrong width would
    /// shift all that follow, the second chicken's too.
    /// </summary>
    static ChickenComponent ReadChickenLooks(PacketReader r) => new()
    {
        TypeName = r.ReadString(), Scale = r.ReadUInt16(), Head = r.ReadUInt8(), Body = r.ReadUInt8(), Wing = r.ReadUInt8(),
        BodyDown = r.ReadUInt8(), Tail = r.ReadUInt8(), LegLeft = r.ReadUInt8(), LegRight = r.ReadUInt8(),
    };

    void RecvGameComponentBoxing(PacketReader r)
    {
        var (field, red, blue) = (r.ReadIndex(), ReadBoxerLooks(r), ReadBoxerLooks(r));
        r.VerifyReadEnd();
        BoxingGameController.UpdateComponentsBoxing(field, red, blue);
    }

    static BoxerComponents ReadBoxerLooks(PacketReader r) => new() { skin = r.ReadUInt8(), hair = r.ReadUInt8(), hand = r.ReadUInt8(), pants = r.ReadUInt8() };

    void RecvGameDataChicken(PacketReader r)
    {
        var (arena, red, blue) = (r.ReadIndex(), ReadChickenNames(r), ReadChickenNames(r));
        r.VerifyReadEnd();
        _Remote.DoGameChickenData(arena, red, blue);
    }

    static ChickenDescription ReadChickenNames(PacketReader r) => new()
    {
        Prefix = r.ReadString(), FirstName = r.ReadLine(), LastName = r.ReadLine(), Tactic = r.ReadString(), Farm = r.ReadString(),
    };

    void RecvGameDataBoxing(PacketReader r)
    {
        var (field, red, blue) = (r.ReadIndex(), ReadBoxerNames(r), ReadBoxerNames(r));
        r.VerifyReadEnd();
        BoxingGameController.UpdateBoxingData(field, red, blue);
    }

    /// <summary>
    /// A boxer's word belongs to this message, where the chickens get theirs by
    /// RecvGameWordsChicken. It is the last field of each boxer, so blue's prefix follows directly
    /// on red's word.
    /// </summary>
    static BoxerData ReadBoxerNames(PacketReader r) => new()
    {
        prefix = r.ReadString(), firstName = r.ReadLine(), lastName = r.ReadLine(), manner = r.ReadString(), campName = r.ReadString(), word = r.ReadString(),
    };

    void RecvGameWordsChicken(PacketReader r)
    {
        var (arena, red, blue) = (r.ReadIndex(), r.ReadString(), r.ReadString());
        r.VerifyReadEnd();
        _Remote.DoGameWordsChicken(arena, red, blue);
    }

    /// <summary>A boxer's words come with the names.</summary>
    void RecvGameWordsBoxing(PacketReader r) => ReadAndDrop((r.ReadIndex(), r.ReadString(), r.ReadString()), r);

    void RecvGamePropertiesChicken(PacketReader r)
    {
        var (arena, red, blue) = (r.ReadIndex(), ReadChickenStats(r), ReadChickenStats(r));
        r.VerifyReadEnd();
        _Remote.DoGamePropertiesChicken(arena, red, blue);
    }

    /// <summary>
    /// Ten bytes for each chicken, the five main values before the five additions, both groups in
    /// the same order.
    /// </summary>
    static ChickenProperties ReadChickenStats(PacketReader r) => new()
    {
        MainMight = r.ReadUInt8(), MainVigor = r.ReadUInt8(), MainWit = r.ReadUInt8(), MainSkill = r.ReadUInt8(), MainSpirit = r.ReadUInt8(),
        AddOnMight = r.ReadUInt8(), AddOnVigor = r.ReadUInt8(), AddOnWit = r.ReadUInt8(), AddOnSkill = r.ReadUInt8(), AddOnSpirit = r.ReadUInt8(),
    };

    void RecvGamePropertiesBoxing(PacketReader r)
    {
        var (field, red, blue) = (r.ReadIndex(), ReadBoxerStats(r), ReadBoxerStats(r));
        r.VerifyReadEnd();
        BoxingGameController.UpdatePropertiesBoxing(field, red, blue);
    }

    /// <summary>
    /// The weight alone is read as 32 bits; the other fields, the height among them, are single
    /// bytes.
    /// </summary>
    static BoxerPropoties ReadBoxerStats(PacketReader r) => new()
    {
        mainMight = r.ReadUInt8(), mainVigor = r.ReadUInt8(), mainWit = r.ReadUInt8(), mainSkill = r.ReadUInt8(), mainSpirit = r.ReadUInt8(),
        win = r.ReadUInt8(), lose = r.ReadUInt8(), knock = r.ReadUInt8(), weight = r.ReadUInt32(), height = r.ReadUInt8(),
    };

    void RecvGameMoveListChicken(PacketReader r)
    {
        var arena = r.ReadIndex();
        // Durations come in thousandths: 1500 becomes 1.5. The cheer, the effect and both HP are
        // read as signed bytes, so they can be below zero and end at 127, while Damage is an
        // unsigned 16-bit number.
        var moves = r.ReadList(r.ReadUInt8(), static r => new MoveData
        {
            Index = r.ReadUInt8(), Attacker = r.ReadUInt8(), MoveDuration = r.ReadUInt16() / 1000f, HitDuration = r.ReadUInt16() / 1000f, Damage = r.ReadUInt16(),
            CheerType = r.ReadInt8(), CheerValue = r.ReadInt8(), EffectIndex = r.ReadInt8(), RedHp = r.ReadInt8(), BlueHp = r.ReadInt8(),
        });
        r.VerifyReadEnd();
        _Remote.DoGameMoveListChicken(arena, moves);
    }

    void RecvGameMoveListBoxing(PacketReader r)
    {
        var field = r.ReadIndex();
        // Boxing fills the same MoveData with fewer fields: no HitDuration, cheer or effect is
        // sent, so these keep the values that MoveData starts with. The chicken's reader can't be
        // used here, as it would read beyond each shorter entry.
        var moves = r.ReadList(r.ReadUInt8(), static r => new MoveData
        {
            Index = r.ReadUInt8(), Attacker = r.ReadUInt8(), MoveDuration = r.ReadUInt16() / 1000f, Damage = r.ReadUInt16(), RedHp = r.ReadInt8(), BlueHp = r.ReadInt8(),
        });
        r.VerifyReadEnd();
        BoxingGameController.DoGameMoveListBoxing(field, moves);
    }

    void RecvBoxerGainChip(PacketReader r)
    {
        // Each ID is followed by its chips, red before blue. The IDs have 16 bits here, while a
        // player's user_id is read with 32.
        var (field, redID, redChip, blueID, blueChip) = (r.ReadIndex(), r.ReadUInt16(), r.ReadUInt64(), r.ReadUInt16(), r.ReadUInt64());
        r.VerifyReadEnd();
        BoxingGameController.UpdateTotalGainChip(field, redID, redChip, blueID, blueChip);
    }

    void RecvBoxerRank(PacketReader r)
    {
        // The constructor's parameters have to stay in the order of the message: a byte, a text
        // and a 64-bit number.
        var boxers = r.ReadList(r.ReadUInt8(), static r => new BoxerRanking.BoxerStat(r.ReadUInt8(), r.ReadString(), r.ReadUInt64()));
        r.VerifyReadEnd();
        _Remote.DoUpdateBoxingRank(boxers);
    }
}
