/*
 * Drives a single NineK room by direct calls, without a world or a connection, to check how chips
 * move between balance and table and what computer players do. Table builds the room with a fixed
 * seed and Guest a player whose Link notes in _seen what the room tells him. The tests seat
 * people, move room.Clock on by hand, and read the balances and the noted messages.
 */
using Velmora.LocalServer;

namespace Velmora.Tests.LocalServer;

public class ServerRoom
{
    readonly List<(string Message, Fields Values)> _seen = [];
    readonly Contents _contents = Contents.Load();

    Player Guest(long chip) => new()
    {
        UserID = 7, LoginType = "g2", Chip = chip,
        Link = (message, values) =>
        {
            // The frame is thrown away; packing makes sure that the values which the room sends
            // fit the layout of their message.
            Packer.Pack(Messages.Named(message), values);
            _seen.Add((message, values));
        },
    };

    NineK Table(int mode = 0) => new(101, _contents.Table(PlayGame.NINEK, 1, mode), _contents, new Random(7));

    [Fact]
    public void ChipsOnTheTableLeaveTheBalanceAndComeBack()
    {
        var room = Table();
        var me = Guest(12_000);
        room.SeatBot();
        room.Enter(me, autoSit: true);

        Assert.Equal(["SC_USER_ENTER_ROOM", "SC_PLAYER_SIT", "SC_USER_UPDATE_CHIP"], _seen.Select(seen => seen.Message));
        Assert.Equal((6_500, 5_500), (me.Chip, me.ChipAtTable));

        var seen = _seen.Count;
        room.Leave(me);
        Assert.Equal((12_000, 0), (me.Chip, me.ChipAtTable));
        Assert.Empty(room.People);
        // a client that wanted to leave would take it for the moment to leave once more
        Assert.Equal(["SC_USER_UPDATE_CHIP"], _seen.Skip(seen).Select(seen => seen.Message));
    }

    /// <summary>
    /// The claim is held between 1,000 and 10,000 and then cut to the balance: of 4,000 he brings
    /// 4,000, and even 700 will do. With 99 he is refused and keeps them. Balance and stack
    /// together stay the same in each row.
    /// </summary>
    [Theory]
    [InlineData(50_000, 5_000, 5_000)]
    [InlineData(50_000, 90_000_000, 10_000)]
    [InlineData(50_000, 0, 1_000)]
    [InlineData(4_000, 5_000, 4_000)]
    [InlineData(700, 5_000, 700)]
    [InlineData(99, 5_000, 0)]
    public void TheServerDecidesTheBuyIn(long balance, long claimed, long stack)
    {
        var room = Table();
        var me = Guest(balance);
        room.Enter(me, autoSit: false);
        Assert.Equal(stack > 0, room.Sit(me, 4, claimed, false));
        Assert.Equal((stack, balance), (me.ChipAtTable, me.Chip + me.ChipAtTable));
    }

    [Fact]
    public void APersonsStackChangesByHisGamesAlone()
    {
        var room = Table();
        var me = Guest(10_000_000);
        room.Enter(me, autoSit: false);
        room.Sit(me, 0, 10_000, topUp: true);
        room.Liven();
        room.Clock.Advance(3_000);
        var gifts = _seen.Where(seen => seen.Message == "SC_PLAYER_CHIP").ToList();
        Assert.NotEmpty(gifts);
        // Seat 0 is his own. 0.Equals is true for a boxed int of 0 and false for null.
        Assert.DoesNotContain(gifts, gift => 0.Equals(gift.Values["other_seat"]));
    }

    [Fact]
    public void FacesThatComputerPlayersSendHaveAPicture()
    {
        var room = Table();
        room.Enter(Guest(0), autoSit: false);
        room.Liven();
        room.Clock.Advance(10_000);
        var codes = _seen.Where(seen => seen.Message == "SC_CHAT" && !0.Equals(seen.Values["type"])).Select(seen => (string)seen.Values["message"]!).ToHashSet();
        // Without a fair number of different codes the check of the pictures would prove little.
        Assert.True(codes.Count > 15);
        Assert.All(codes, code => Assert.True(File.Exists(Path.Combine(AppContext.BaseDirectory, "resources", "UI", "sticker", code + (code[0] == 'e' ? "_1.png" : ".png"))), code));
    }

    [Fact]
    public void AFiveSeatTableUsesEverySecondPlace()
    {
        var room = Table(mode: 2);
        // Nine are asked in, though there are five places; the last four calls must change
        // nothing.
        for (var i = 0; i < 9; i++)
            room.SeatBot();
        Assert.Equal([0, 2, 4, 6, 8], room.Seats.Keys);
        Assert.False(room.Sit(Guest(50_000), 1, 5_000, false));
    }
}
