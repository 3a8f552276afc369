/*
 * Holds the binary layouts of the messages to frames written out as hex, so that a changed width,
 * order or offset of a field shows up as a changed byte. Each row of _frames pairs a message's
 * name and values with the complete frame; FixedFramesPassBothWays packs the values, then unpacks
 * the frame and packs it once more. ADamagedBodyIsNamedByMessageAndField feeds Packer.Unpack with
 * bodies that break a layout and expects the exact text of the fault. F, Ranked and Costs just
 * keep the rows short.
 */
using Velmora.LocalServer;

namespace Velmora.Tests.LocalServer;

/// <summary>Frames worked out by hand, against the server's layouts in both directions.</summary>
public class ServerFrames
{
    static Fields F(params ReadOnlySpan<(string, object?)> values) => new(values);

    /// <summary>
    /// A frame starts with the length of its body and the id of its message, two bytes each, lowest
    /// byte first. CS_PLAYER_SIT reads 0A 00 for ten bytes and 50 00 for the id; then seat 4 goes
    /// out as 05, buyin 5500 (hex 157C) as 7C 15 and six zeros, and auto_chipin as 01. Seats and
    /// some other numbers are sent one higher, so that -1 fits as 00. Text is UTF-8 with a zero at
    /// its end, a list starts with its count, and taxes and rates are sent in hundredths: 5.5 is
    /// 550, or 26 02.
    /// </summary>
    static readonly (string Message, Fields Values, string Frame)[] _frames =
    [
        ("CS_LOGIN", F(("version", 1), ("LoginType", "g2"), ("Platform", "android"), ("Id", "a@b.c"), ("Pwd", "tok"),
            ("FirstName", "ก"), ("MiddleName", ""), ("LastName", ""), ("status", 0), ("BundleVersion", "1.2"), ("Gender", "none"),
            ("ServerSelect", 1), ("LineUrl", ""), ("ClientId", "cid"), ("lang_code", -1), ("ReferralId", 0x123456)),
            "31 00 00 00 01 67 32 00 61 6E 64 72 6F 69 64 00 61 40 62 2E 63 00 74 6F 6B 00 E0 B8 81 00 00 00 00 31 2E 32 00 6E 6F 6E 65 00 01 00 63 69 64 00 00 56 34 12 00"),
        ("CS_PING_TIME", F(), "00 00 01 00"),
        ("CS_REQUEST_ALL_ROOM", F(("game", 0), ("room_index", 2), ("mode", 3)), "03 00 26 00 00 02 03"),
        ("CS_USER_QUICK_JOIN_GAME", F(("cost_index", 2), ("basic_mode", 1), ("AutoSit", true), ("game", 0)), "04 00 B0 00 02 01 01 01"),
        ("CS_PLAYER_SIT", F(("seat", 4), ("buyin", 5500), ("auto_chipin", true)), "0A 00 50 00 05 7C 15 00 00 00 00 00 00 01"),
        ("CS_PLAYER_PLAY", F(("cmd", 3), ("chip", 150)), "09 00 52 00 04 96 00 00 00 00 00 00 00"),
        ("CS_PLAYER_PLAY_CARDS", F(("cmd", 2), ("cards_index", new[] { 0, 2 })), "04 00 59 00 03 02 01 03"),
        ("CS_PLAYER_BET_CHICKEN", F(("arena", 0), ("chips", 1000), ("side", 2)), "0A 00 52 10 01 E8 03 00 00 00 00 00 00 02"),
        ("SC_PING_CONFIG", F(("sec", 5), ("max", 10), ("time_out", 15)), "06 00 09 00 05 00 0A 00 0F 00"),
        ("SC_USER_ENTER_ROOM", F(("cost", 100), ("cost_min", 1000), ("cost_max", 10000), ("player_max", 9), ("start_hand", 3),
            ("players", new[] { F(("seat", 2), ("LoginType", "g2"), ("UserID", 7), ("UserName", "b"), ("FirstName", "A"), ("LastName", "B"),
                ("Chip", 5000), ("Status", 1), ("LastEffect", -1), ("BotIdx", 2), ("ListEquip", new[] { F(("ItemID", 1001), ("Slot", 1)) })) }),
            ("game", 0), ("room_index", 2), ("vips", new[] { F(("seat", 2), ("Vip", 4)) })),
            "38 00 12 00 64 00 00 00 E8 03 00 00 00 00 00 00 10 27 00 00 00 00 00 00 09 03 01 03 67 32 00 07 00 00 00 62 00 41 00 42 00 88 13 00 00 00 00 00 00 02 00 02 01 E9 03 02 01 03 03 04"),
        ("SC_USER_ENTER_ROOM", F(("cost", 100), ("cost_min", 1000), ("cost_max", 10000), ("player_max", 9), ("start_hand", 3),
            ("players", Array.Empty<Fields>()), ("game", 0), ("room_index", 1), ("vips", Array.Empty<Fields>())),
            "19 00 12 00 64 00 00 00 E8 03 00 00 00 00 00 00 10 27 00 00 00 00 00 00 09 03 00 01 02"),
        ("SC_USER_ROOM_LIST", F(("game", 0), ("list", new[] { F(("roomID", 101), ("seat", 3), ("seatMax", 9)), F(("roomID", 102), ("seat", 9), ("seatMax", 9)) })),
            "0E 00 17 00 01 02 65 00 00 00 03 09 66 00 00 00 09 09"),
        ("SC_GAME_START", F(("dealer", 0), ("max_k", 10000), ("player_tong", new[] { F(("seat", 0), ("tong", 100)), F(("seat", 4), ("tong", 100)) })),
            "14 00 50 00 01 10 27 00 00 00 00 00 00 02 01 64 00 00 00 05 64 00 00 00"),
        ("SC_GAME_TURN", F(("Seat", 4), ("CurWait_t", 0), ("Wait_t", 12)), "03 00 51 00 05 00 0C"),
        ("SC_PLAYER_CARD", F(("Cards", new[] { 0, 13, 51 }), ("CardType", 5)), "05 00 62 00 03 01 0E 34 06"),
        ("SC_GAME_EXTRACT", F(("chips", new[] { 400 }), ("maxk", 9000)), "0D 00 54 00 01 90 01 00 00 00 00 00 00 28 23 00 00"),
        ("SC_GAME_STATUS_NINEK", F(("TablePlayerK", new[] { F(("seat", 5), ("k", 200)), F(("seat", 7), ("k", 0)) }), ("TableDealer", 2), ("TableMaxK", 4900),
            ("Seat", 7), ("CurWait_t", 3), ("Wait_t", 12)),
            "17 00 53 00 02 06 C8 00 00 00 08 00 00 00 00 03 24 13 00 00 00 00 00 00 08 03 0C"),
        ("SC_GAME_END_NINEK", F(("cards", new[] { F(("seat", 0), ("Cards", new[] { 0, 13, 51 }), ("CardType", 5)), F(("seat", 4), ("Cards", new[] { 4, 8, 12 }), ("CardType", 13)) }),
            ("rewards", new[] { F(("Seat", 4), ("Chip", 752)) }), ("flag", false)),
            "18 00 52 00 02 01 03 01 0E 34 06 05 03 05 09 0D 0E 01 05 F0 02 00 00 00 00 00 00 00"),
        ("SC_GAME_END_HILO", F(("dice", new[] { 2, 2, 5 }), ("rewards", new[] { F(("dice_type", 4), ("bonus", 0),
            ("seats", new[] { F(("seat", 2), ("amounts", new[] { 2000, 500 })) })) }), ("flag", false), ("chip", -1500)),
            "26 00 57 00 03 02 02 05 01 05 00 01 03 02 00 00 00 D0 07 00 00 00 00 00 00 F4 01 00 00 00 00 00 00 00 24 FA FF FF FF FF FF FF"),
        ("SC_GAME_END_POKDENG", F(("cards", Array.Empty<Fields>()), ("rewards32", new[] { F(("seat", 0), ("chip", 100)), F(("seat", 1), ("chip", -100)) }),
            ("flag", false), ("rewards", new[] { F(("Seat", 0), ("Chip", 100)), F(("Seat", 1), ("Chip", -100)) })),
            "1F 00 01 01 00 02 01 64 00 00 00 02 9C FF FF FF 00 01 64 00 00 00 00 00 00 00 02 9C FF FF FF FF FF FF FF"),
        ("SC_PLAYER_TALK_CMD", F(("cmd", "raise"), ("gender", "male"), ("allin", false)), "0C 00 69 00 72 61 69 73 65 00 6D 61 6C 65 00 00"),
        ("SC_PLAYER_UPDATE_RAISE", F(("seat", 5), ("chip", 200)), "09 00 72 00 06 C8 00 00 00 00 00 00 00"),
        ("SC_PLAYER_UPDATE_CHIP", F(("seat", 5), ("chip", 7700)), "09 00 70 00 06 14 1E 00 00 00 00 00 00"),
        ("SC_PLAYER_UPDATE_STATUS", F(("seat", 7), ("status", 2)), "02 00 71 00 08 03"),
        ("SC_UPDATE_TAX", F(("game", 0), ("tax", 6m)), "03 00 15 01 00 58 02"),
        ("SC_UPDATE_TAX", F(("game", 1), ("tax", 5.5m)), "03 00 15 01 01 26 02"),
        ("SC_BIND_STATUS", F(("isBindLorvanta", true), ("isBindApple", false), ("isBindLine", false)), "04 00 18 00 74 00 00 00"),
        ("SC_BIND_ACCOUNT_COMPLETE", F(("result", true), ("platform", "ln")), "05 00 19 00 74 00 6c 6e 00"),
        ("SC_USER_RESPONE_ALL_MAXIMUM_CHIP", F(("cache_time", 300), ("time", 120), ("Ranking_UserDataAll", F(
            ("users", new[] { Ranked(1, 900), Ranked(2, 800) }), ("VIPLevel", new[] { 3, 5 })))),
            "35 00 01 02 2C 01 00 00 78 00 00 00 02 01 00 00 00 67 32 00 00 41 00 00 42 00 84 03 00 00 00 00 00 00 02 00 00 00 67 32 00 00 41 00 00 42 00 20 03 00 00 00 00 00 00 03 05"),
        ("SC_MESSAGE_RESPONE_SYSTEM_V2", F(("SysMsg", new[] { F(("Msg_id", 9), ("Time", "t"), ("Type", "iap"), ("Source", "s"), ("Text", "x"), ("Chip", 5), ("Gold", -1),
            ("Vip_Exp", 2), ("Unread", true), ("items", new[] { F(("key", 402), ("value", 3)) })) })),
            "34 00 07 04 01 00 00 00 09 00 00 00 00 00 00 00 74 00 69 61 70 00 73 00 78 00 05 00 00 00 00 00 00 00 FF FF FF FF 02 00 00 00 59 00 01 00 00 00 92 01 00 00 03 00 00 00"),
        ("SC_GAME_UPDATE_BET_RATE_CHICKEN", F(("arena", 0), ("CurrentRedRate", 0.95m), ("CurrentBlueRate", -1.5m), ("CurrentDrawRate", 8m)), "07 00 54 10 01 5F 00 6A FF 20 03"),
        ("SC_USER_ENTER_LOBBY", F(("RoomCostCardsPlayer3", Costs(100, 3, 500, 5, 1000, 7)), ("RoomCostCardsPlayer2", Costs()), ("CCU", 42),
            ("RoomCostCardsPlayer3_5", Costs(100, 1, 500, 2)), ("RoomCostCardsPlayer2_5", Costs()), ("CurrentGame", 0), ("tours", Array.Empty<Fields>()),
            ("RoomCostHilo", Costs(100, 4, 500, 6)), ("RoomCostPokdeng", Costs()), ("RoomCostTaoPuPla", Costs()), ("ChangeGameEnable", true),
            ("RoomCostKang", Costs()), ("CCUChicken", 8), ("CCUBoxing", 9)),
            "4f 00 11 00 03 64 00 00 00 03 00 00 00 f4 01 00 00 05 00 00 00 e8 03 00 00 07 00 00 00 00 2a 00 00 00 02 64 00 00 00 01 00 00 00 f4 01 00 00 02 00 00 00 00 01 00 02 64 00 00 00 04 00 00 00 f4 01 00 00 06 00 00 00 00 00 01 00 08 00 00 00 09 00 00 00"),
        ("SC_USER_ROOM_LIST_CHICKEN", F(("rooms", new[] { F(("user_count", 2), ("min_cost", 500000000)), F(("user_count", 5), ("min_cost", 49999)), F(("user_count", 7), ("min_cost", 50000)) })),
            "1f 00 5e 10 03 02 00 00 65 cd 1d 00 00 00 00 05 00 4f c3 00 00 00 00 00 00 07 00 50 c3 00 00 00 00 00 00"),
    ];

    /// <summary>
    /// The tests get row numbers, not names, because a message may have several rows:
    /// SC_USER_ENTER_ROOM has one with a player and one with none. A row added to _frames is tested
    /// without any further change here.
    /// </summary>
    public static TheoryData<int> Numbers => new(Enumerable.Range(0, _frames.Length));

    [Theory, MemberData(nameof(Numbers))]
    public void FixedFramesPassBothWays(int number)
    {
        var (name, values, hex) = _frames[number];
        var message = Messages.Named(name);
        // FromHexString takes no spaces. The rows mix upper and lower case, which is gone once
        // both sides have been through ToHexString.
        var frame = Convert.FromHexString(hex.Replace(" ", ""));

        // Compared as hex text, so that a failure shows the first byte that differs.
        Assert.Equal(Convert.ToHexString(frame), Convert.ToHexString(Packer.Pack(message, values)));
        // Unpack starts behind the four bytes of length and id. Its result is packed again and not
        // compared with the row's values, because unpacked lists come as List<object> where the
        // rows have arrays. Equal bytes still prove that reading lost nothing which the frame
        // holds.
        Assert.Equal(Convert.ToHexString(frame), Convert.ToHexString(Packer.Pack(message, Packer.Unpack(message, frame.AsSpan(4)))));
    }

    /// <summary>
    /// Each row breaks one rule: a byte after the last field, a body that ends too early, a flag
    /// other than 0 or 1, a number outside its range, a text without its closing zero. Ranges are
    /// checked on the number as it is sent, before one is taken off: the seat byte FF is reported
    /// as 255, against 0 to 20. The buyin is signed, so a top byte of 80 makes it the lowest long,
    /// and it is refused as negative.
    /// </summary>
    [Theory]
    [InlineData("CS_PING_TIME", "00", "CS_PING_TIME: 1 bytes too many")]
    [InlineData("CS_PLAYER_SIT", "05 7C 15 00 00 00 00 00 00", "CS_PLAYER_SIT.auto_chipin: 1 bytes are missing")]
    [InlineData("CS_PLAYER_SIT", "05 7C 15 00 00 00 00 00 00 02", "CS_PLAYER_SIT.auto_chipin: 2 is not between 0 and 1")]
    [InlineData("CS_PLAYER_SIT", "FF 7C 15 00 00 00 00 00 00 01", "CS_PLAYER_SIT.seat: 255 is not between 0 and 20")]
    [InlineData("CS_PLAYER_SIT", "05 00 00 00 00 00 00 00 80 01", "CS_PLAYER_SIT.buyin: -9223372036854775808 is not between 0 and 9223372036854775807")]
    [InlineData("CS_BIND_ACCOUNT", "6C 6E", "CS_BIND_ACCOUNT.platform: the text has no end")]
    [InlineData("CS_READ_MESSAGE", "FF FF 01", "CS_READ_MESSAGE.ids: 7 bytes are missing")]
    public void ADamagedBodyIsNamedByMessageAndField(string name, string hex, string fault)
    {
        // The body alone, without length and id. The name of the message therefore comes from the
        // test, and a wrong length is noticed by the fields that run out or leave bytes over.
        var body = Convert.FromHexString(hex.Replace(" ", ""));
        Assert.Equal(fault, Assert.Throws<MessageFault>(() => Packer.Unpack(Messages.Named(name), body)).Message);
    }

    /// <summary>
    /// One line of the ranking. The empty UserName and MiddleName still take a zero byte each in
    /// the frame, and 900 chips fill eight bytes as 84 03 and six zeros.
    /// </summary>
    static Fields Ranked(int id, int chips) =>
        F(("UserID", id), ("LoginType", "g2"), ("UserName", ""), ("FirstName", "A"), ("MiddleName", ""), ("LastName", "B"), ("Chip", chips));

    /// <summary>
    /// Takes cost and number of players in turn: Costs(100, 3, 500, 5) gives two entries, 100 with
    /// 3 and 500 with 5. Without arguments the list is empty and the frame has a single 00 for it.
    /// The arguments must be even in number, or the last chunk has no pair[1] and throws.
    /// </summary>
    static Fields[] Costs(params int[] pairs) =>
        pairs.Chunk(2).Select(pair => F(("cost", pair[0]), ("players", pair[1]))).ToArray();
}
