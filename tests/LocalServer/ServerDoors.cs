/*
 * Checks which room a player reaches by each message that opens a game, and when he gets a dialog
 * instead. Each test has its own world with a seeded random and one rich player. Ask passes a
 * message through Packer straight to World.Answer, with no network between, and _said holds the
 * names of what he has been sent since. Choose names a stake, PlayAtOnce leaves it to the server,
 * and the tests compare the rooms that come back. Time moves when a test advances the clock of the
 * world or of a room.
 */
using Velmora.LocalServer;

namespace Velmora.Tests.LocalServer;

/// <summary>Where the ways out of the lobby lead, and who is let in.</summary>
public sealed class ServerDoors
{
    readonly World _world = new(new Settings(), Contents.Load(), new State(), _ => { }, random: new Random(3));
    readonly Player _me = new() { UserID = 7, Chip = 90_000_000 };
    readonly List<string> _said = [];

    public ServerDoors()
    {
        _world.State.Players.Add(_me);
        _me.Link = (message, _) => _said.Add(message);
    }

    /// <summary>
    /// Packs and unpacks the values first, so that the world gets them in the types and limits of
    /// the wire; AsSpan(4) drops the frame's length and id. The result is the room he is in
    /// afterwards, which may be the one he was in before.
    /// </summary>
    Room? Ask(string message, params ReadOnlySpan<(string, object?)> values)
    {
        _said.Clear();
        var named = Messages.Named(message);
        _world.Answer(_me, message, Packer.Unpack(named, Packer.Pack(named, new Fields(values)).AsSpan(4)));
        return _me.Room;
    }

    Room? Choose(PlayGame game, int stake) => Ask("CS_USER_QUICK_JOIN_GAME", ("cost_index", stake), ("basic_mode", 0), ("AutoSit", true), ("game", (int)game));

    Room? PlayAtOnce(PlayGame game) => game switch
    {
        PlayGame.CHICKEN => Ask("CS_USER_QUICK_JOIN_ROOM_CHICKEN", ("game", (int)game)),
        PlayGame.BOXING => Ask("CS_USER_QUICK_JOIN_ROOM_BOXING"),
        _ => Ask("CS_USER_QUICK_JOIN_GAME_FALLBACK", ("AutoSit", true), ("game", (int)game)),
    };

    [Theory]
    [InlineData(PlayGame.HILO)]
    [InlineData(PlayGame.TAOPUPLA)]
    [InlineData(PlayGame.CHICKEN)]
    [InlineData(PlayGame.BOXING)]
    public void WhoPlaysAtOnceComesBackToHisBets(PlayGame game)
    {
        Assert.Equal(3, PlayAtOnce(game)!.Table.StakeIndex);
        var small = Bet(1);
        Assert.Equal(small, PlayAtOnce(game));
        var large = Bet(2);
        Assert.Equal(large, PlayAtOnce(game));
        Assert.Equal(small, Choose(game, 1));
        Assert.Equal(0, Choose(game, 0)!.Table.StakeIndex);

        // Five minutes settle both bets. With nothing left in a game to draw him back, he gets
        // stake 3 again, as on his first visit.
        Ask("CS_USER_LEAVE_ROOM");
        _world.Advance(TimeSpan.FromMinutes(5));
        Assert.Equal((0, 3), (_me.ChipInGame, PlayAtOnce(game)!.Table.StakeIndex));

        // Stakes one table's cost and leaves while it is still in play. The table may not take
        // bets at the moment he enters, so the clock moves on by 1 before each try until
        // ChipInGame shows that a bet was taken.
        Room Bet(int stake)
        {
            var (room, before) = (Choose(game, stake)!, _me.ChipInGame);
            if (room is ArenaRoom)
                Ask($"CS_PLAYER_SIT_{game}");
            while (_me.ChipInGame == before)
            {
                room.Clock.Advance(1);
                if (room is ArenaRoom)
                    Ask($"CS_PLAYER_BET_{game}", (game == PlayGame.CHICKEN ? "arena" : "field", 0), ("chips", room.Table.Cost), ("side", 1));
                else
                    Ask("CS_PLAYER_PLAY", ("cmd", 1), ("chip", room.Table.Cost));
            }
            Ask("CS_USER_LEAVE_ROOM");
            return room;
        }
    }

    /// <summary>On a dice board he may watch.</summary>
    [Theory]
    [InlineData(PlayGame.NINEK, false)]
    [InlineData(PlayGame.KANG, false)]
    [InlineData(PlayGame.POKDENG, false)]
    [InlineData(PlayGame.HILO, true)]
    public void WhoseChipsAllLieInGamesIsToldSoAtTheDoorOfACardTable(PlayGame game, bool watches)
    {
        var room = _world.Rooms.Of(_world.Contents.Table(game, 1))[0];
        (_me.Chip, _me.ChipInGame) = (0, 90_000_000);
        foreach (var way in new Func<Room?>[]
        {
            () => Choose(game, 1),
            () => PlayAtOnce(game),
            () => Ask("CS_JOIN_ROOM_BY_ID", ("game", (int)game), ("room_id", room.Id)),
            Follow,
        })
        {
            // A tuple is worked out from left to right: way() has cleared and filled _said by the
            // time Contains looks into it.
            Assert.Equal((watches, !watches), (way() != null, _said.Contains("SC_DIALOG_CODE")));
            Ask("CS_USER_LEAVE_ROOM");
        }

        Room? Follow()
        {
            var friend = room.Company.First().UserID;
            _me.Social.Friends.Add(friend);
            return Ask("CS_FRIEND_FOLLOW", ("user_id", friend));
        }
    }

    [Fact]
    public void WhoHasPutAllIntoHisHandStaysWithItAndComesBackToIt()
    {
        _me.Chip = 5_000;
        var first = Choose(PlayGame.NINEK, 1);
        // what lies before him goes with him
        var room = (TableRoom)Ask("CS_USER_CHANGE_ROOM")!;
        Assert.NotEqual(first, room);
        Assert.True(room.Sit(_me, -1, 5_000, false));
        var seat = room.SeatOf(_me)!;
        // His whole stack now lies in the hand, so the next wish for another room must end in a
        // dialog and the same room.
        seat.Pay(seat.Chip);
        Assert.Equal((room, true), (Ask("CS_USER_CHANGE_ROOM"), _said.Contains("SC_DIALOG_CODE")));

        _said.Clear();
        SignIn.Welcome(_world, _me, reconnect: true);
        Assert.Equal((seat, true, false), (room.SeatOf(_me), _said.Contains("SC_USER_ENTER_ROOM"), _said.Contains("SC_DIALOG_CODE")));
    }
}
