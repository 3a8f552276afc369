/*
 * Plays NineK on the local server's room alone, without the client. Table makes a room whose cards
 * and bots' moves come from a script, Sit seats a person whose link records what he is told in
 * _Seen, and SitBot fills other seats. A test then moves room.Clock until the person's turn, acts
 * through Play and compares the recorded messages, their bytes and the times between them. The
 * last test needs no room and ranks hands directly.
 */
using Velmora.LocalServer;

namespace Velmora.Tests.Protocol;

/// <summary>The server's NineK, on a clock that the test moves.</summary>
public class NineKRounds
{
    static readonly Contents _Contents = Contents.Load();

    /// <summary>What one person was told, with the time.</summary>
    readonly List<(double At, string Message, Fields Values, string Frame)> _Seen = [];

    /// <summary>
    /// The fixed seed makes whatever the script leaves open come out the same in each run.
    /// </summary>
    NineK Table(string script = "", int stake = 1, int mode = 0) =>
        new(101, _Contents.Table(PlayGame.NINEK, stake, mode), _Contents, new Random(7)) { Script = new Script(script) };

    /// <summary>
    /// The player owns chips + balance and takes only chips to the seat. His link is set before he
    /// enters, so messages about entering are recorded too.
    /// </summary>
    Player Sit(NineK room, int seat, long chips, long balance = 0)
    {
        var player = new Player { UserID = 7, LoginType = "g2", Chip = chips + balance };
        // The bytes are packed as the message is sent, so the text kept here stays as it was then.
        // Times are rounded to thousandths to make them comparable.
        player.Link = (message, values) => _Seen.Add((Math.Round(room.Clock.Now.TotalSeconds, 3), message, values,
            Convert.ToHexString(Packer.Pack(Messages.Named(message), values))));
        room.Enter(player, autoSit: false);
        Assert.True(room.Sit(player, seat, chips, false));
        return player;
    }

    /// <summary>
    /// Bots get ids from 900,000 on, apart from the person's 7, and no link, so _Seen holds one
    /// person's view.
    /// </summary>
    static void SitBot(NineK room, int seat, long chips, int look = 3) =>
        Assert.True(room.Sit(new Player { UserID = 900_000 + seat, BotIdx = look, Gender = look == 6 ? "female" : "male", Chip = chips }, seat, chips, false));

    static void Play(NineK room, Player player, NineKCommand command, long chips = 0) =>
        room.Play(room.SeatOf(player)!, "CS_PLAYER_PLAY", new Fields(("cmd", (long)command), ("chip", chips)));

    IEnumerable<(double At, string Message, Fields Values, string Frame)> Seen(string message) => _Seen.Where(seen => seen.Message == message);

    /// <summary>
    /// Convert.ToHexString gives capitals without spaces, so the frames in the tests must be
    /// written in capitals.
    /// </summary>
    static string Hex(string frame) => frame.Replace(" ", "");

    [Fact]
    public void ARoundToTheLastByteAndAtItsTimes()
    {
        // A script line starts with a seat: "2 5s 6s 7s" deals it cards, "5 raise 200" is its
        // move.
        var room = Table("dealer 2\n2 5s 6s 7s\n5 Ac Kd 8h\n5 raise 200\n7 fold");
        var me = Sit(room, 2, 5_000);
        SitBot(room, 5, 8_000);
        SitBot(room, 7, 3_000, look: 6);
        // Leaves out what sitting down has sent; the frames below start with the round.
        _Seen.Clear();
        while (room.Turn?.Player != me)
            room.Clock.Advance(0.1);
        // One of these three moves may count: a raise of 200 stands, so checking is refused, and
        // after the first call the turn is over.
        Play(room, me, NineKCommand.CHECK);
        Play(room, me, NineKCommand.CALL);
        Play(room, me, NineKCommand.CALL);
        // Long enough for the end, the payment and the next start, 7 s after the end.
        room.Clock.Advance(10);

        string[] frames =
        [
            "02 00 71 00 03 02", "02 00 71 00 06 02", "02 00 71 00 08 02",
            "19 00 50 00 03 24 13 00 00 00 00 00 00 03 03 64 00 00 00 06 64 00 00 00 08 64 00 00 00",
            "09 00 70 00 03 24 13 00 00 00 00 00 00", "09 00 70 00 06 DC 1E 00 00 00 00 00 00", "09 00 70 00 08 54 0B 00 00 00 00 00 00",
            "05 00 62 00 03 14 18 1C 0E",
            "03 00 51 00 06 00 0C",
            "0C 00 69 00 72 61 69 73 65 00 6D 61 6C 65 00 00", "09 00 72 00 06 C8 00 00 00 00 00 00 00", "09 00 70 00 06 14 1E 00 00 00 00 00 00",
            "03 00 51 00 08 00 0C",
            "0D 00 69 00 66 6F 6C 64 00 66 65 6D 61 6C 65 00 00", "02 00 71 00 08 03",
            "03 00 51 00 03 00 0C",
            "0B 00 69 00 63 61 6C 6C 00 6D 61 6C 65 00 00", "09 00 72 00 03 C8 00 00 00 00 00 00 00", "09 00 70 00 03 5C 12 00 00 00 00 00 00",
            "18 00 52 00 02 03 03 14 18 1C 0E 06 03 01 32 1F 0A 01 03 92 02 00 00 00 00 00 00 00",
        ];
        Assert.Equal(frames.Select(Hex), _Seen.Take(frames.Length).Select(seen => seen.Frame));

        var start = Seen("SC_GAME_START").First().At;
        var end = Seen("SC_GAME_END_NINEK").Single().At;
        Assert.Equal(2, start);
        Assert.Equal(7.4, Seen("SC_GAME_TURN").First().At - start, 3);
        Assert.Equal((2, 10), (Seen("SC_USER_UPDATE_EXP").Single().At - end, Seen("SC_USER_UPDATE_EXP").Single().Values["exp"]));
        // The same message also reports bets during the round, so just those after the end can be
        // the payment.
        var paid = Seen("SC_PLAYER_UPDATE_CHIP").First(seen => seen.At > end);
        Assert.Equal((4.9, Hex("09 00 70 00 03 EE 14 00 00 00 00 00 00")), (Math.Round(paid.At - end, 3), paid.Frame));
        Assert.Equal(7, Seen("SC_GAME_START").Last().At - end, 3);
        Assert.Equal(42, room.House);
    }

    [Fact]
    public void TheThirdCardComesBetweenTwoRounds()
    {
        var room = Table("dealer 0\n0 5s 6s 7s\n4 Ac Kd 8h\n4 raise 200\n4 check", mode: 1);
        var me = Sit(room, 0, 5_000);
        SitBot(room, 4, 8_000);
        while (room.Turn?.Player != me)
            room.Clock.Advance(0.1);
        // Four numbers belong to a rank and s adds 3: 5s is 4 * 4 + 3 = 19, 6s is 5 * 4 + 3 = 23.
        Assert.Equal([16 + 3, 20 + 3], (int[])Seen("SC_PLAYER_CARD").Single().Values["Cards"]!);
        // Two cards count by points: 5 + 6 = 11, which leaves 1.
        Assert.Equal(1, Seen("SC_PLAYER_CARD").Single().Values["CardType"]);
        Play(room, me, NineKCommand.CALL);
        var gathered = Seen("SC_GAME_EXTRACT").Single();
        Assert.Equal(Hex("0D 00 54 00 01 58 02 00 00 00 00 00 00 5C 12 00 00"), gathered.Frame);
        room.Clock.Advance(4);
        // With the 7s the hand is a run in one suit, type 13. The third card comes 1.6 s after the
        // bets are gathered, the next turn 3.7 s after.
        Assert.Equal((1.6, 14 - 1), (Math.Round(Seen("SC_PLAYER_CARD").Last().At - gathered.At, 3), (int)Seen("SC_PLAYER_CARD").Last().Values["CardType"]!));
        Assert.Equal(3.7, Seen("SC_GAME_TURN").Last().At - gathered.At, 3);
        while (room.Turn?.Player != me)
            room.Clock.Advance(0.1);
        Play(room, me, NineKCommand.CHECK);
        Assert.Equal(564L, Assert.Single((IEnumerable<Fields>)Seen("SC_GAME_END_NINEK").Single().Values["rewards"]!)["Chip"]);
    }

    /// <summary>
    /// Types from 14 down are three alike, a run in one suit, three pictures, a run, and one suit;
    /// below that the type is the last digit of the points, with ace 1 and tens and pictures 0. K A
    /// 2 gives 3, 5 5 10 gives 0. J Q K is also a run but counts as pictures. A 2 3 is the lowest
    /// run, and equal ranks still differ in worth.
    /// </summary>
    [Theory]
    [InlineData("3c 3d 3h", "Ac Ad Ah", 14)]
    [InlineData("Ac Ad Ah", "Kc Kd Kh", 14)]
    [InlineData("Kc Kd Kh", "Qs Ks As", 14)]
    [InlineData("Qc Kc Ac", "10s Js Qs", 13)]
    [InlineData("2c 3c 4c", "As 2s 3s", 13)]
    [InlineData("Jc Qd Kh", "Qs Kd Ah", 12)]
    [InlineData("Jc Jd Kh", "Js Qd Qs", 12)]
    [InlineData("Qs Kd Ac", "10s Jd Qh", 11)]
    [InlineData("9s 10d Jc", "Ac 2d 3h", 11)]
    [InlineData("Ac 2d 3h", "Ks As 9s", 11)]
    [InlineData("Ac 5c 9c", "Ks 2s 9s", 10)]
    [InlineData("2c 5c 9c", "Ks 9h 10d", 10)]
    [InlineData("Kc 9h 10d", "Ks 8d 10s", 9)]
    [InlineData("Ks Ad 2h", "Kc As 2c", 3)]
    [InlineData("5c 5d 10h", "5s 5h 10c", 0)]
    public void HandsAreRankedAsTheClientNamesThem(string better, string worse, int type)
    {
        // The script serves as a reader of cards here: its lines for seats 0 and 1 become cards[0]
        // and cards[1].
        var cards = new Script($"0 {better}\n1 {worse}").Next()!.Cards;
        Assert.Equal(type, NineKHand.Type(cards[0]));
        Assert.True(NineKHand.Worth(cards[0]) > NineKHand.Worth(cards[1]));
    }
}
