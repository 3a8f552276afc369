/*
 * Plays a second account by sending the messages a client would send, packed straight into the
 * server's end of a line, without any screens. Act is the way in: each call sends at most one
 * message, and chooses it from the server's own objects, such as the rooms and seats of both
 * accounts. SignIn must have set the line before anything else can be sent, and Act sees to that
 * by looking at the account's Link. Every choice draws from the one Random that was handed in, so
 * an added or dropped draw changes all that come after it.
 */
using Server = Velmora.LocalServer;

namespace Velmora.Tests;

/// <summary>
/// Somebody else at the same server, without screens: he goes where the player is, plays as it comes, and does what people do to each other.
/// </summary>
/// <param name="line">Connects him, and begins his session.</param>
sealed class RandomGuest(Server.GameServer server, string email, Random random, Func<ServerEnd> line, Action<string> note)
{
    ServerEnd? _line;

    /// <summary>
    /// Looked up anew at each use, by the same type and id that SignIn sends, so nothing here holds
    /// on to an old account.
    /// </summary>
    public Server.Player? Account => server.World.FindLogin($"g2@{email}");

    public void Act(Server.Player player)
    {
        // No account yet and an account without a link are treated alike. Signing in uses up this
        // call; he plays on from a later one.
        if (Account is not { Link: not null } me)
        {
            SignIn();
            return;
        }
        // whatever it costs there, he can follow
        me.Gain(Math.Max(0, player.Chip - me.Chip));
        // The second draw is made only when the first fails: 1 call in 100 cuts the line, 9.9 in
        // 100 meet the player, and the rest depend on the rooms. When both are in no room, none of
        // the branches fits and nothing is sent.
        if (random.Next(100) == 0)
            Cut();
        else if (random.Next(10) == 0)
            Meet(me, player);
        else if (me.Room != player.Room)
            Follow(player);
        else if (me.Room is Server.ArenaRoom arena)
            Bet(arena);
        else if (me.Room is Server.TableRoom room)
            Play(room, me);
    }

    public void SignIn()
    {
        // The line has to be there first, because Send writes to it.
        _line = line();
        // The password is a token that the server itself issues for this very type and id.
        Send("CS_LOGIN", ("version", 1), ("LoginType", "g2"), ("Platform", "android"), ("Id", email), ("Pwd", server.IssueToken("g2", email)),
            ("FirstName", "สมชาย"), ("MiddleName", ""), ("LastName", "ใจดี"), ("status", random.Next(2)), ("BundleVersion", "1.2"), ("Gender", "none"),
            ("ServerSelect", 0), ("LineUrl", ""), ("ClientId", "cid"), ("lang_code", -1), ("ReferralId", 0));
    }

    public void Cut()
    {
        note("loses his line");
        // The server reads this as the end of his input. A completed pipe takes no more writing,
        // so the next message has to go over the new line that SignIn opens.
        _line?.Up.Writer.Complete();
    }

    void Send(string message, params (string Name, object? Value)[] values)
    {
        // The login, with its token, stays out of the notes. Lists are joined by commas, as in
        // "cmd=2 cards_index=3".
        if (message != "CS_LOGIN")
            note($"{message} {string.Join(' ', values.Select(static value => $"{value.Name}={(value.Value is object[] list ? string.Join(',', list) : value.Value)}"))}");
        _line!.Take(Server.Packer.Pack(Server.Messages.Named(message), new Server.Fields(values)));
    }

    void Follow(Server.Player player)
    {
        switch (player.Room)
        {
            // Act comes here only when the rooms differ, so he is in one himself, and leaves it
            // one time in five. Otherwise null fits no later case and he stays, as he does when
            // the player's table is closed.
            case null when random.Next(5) == 0:
                Send("CS_USER_LEAVE_ROOM");
                break;
            case Server.ArenaRoom room:
                // The game's name completes the message's: CHICKEN gives
                // CS_REQUEST_JOIN_ROOM_CHICKEN.
                Send($"CS_REQUEST_JOIN_ROOM_{room.Table.Game}", ("min_cost", room.Table.Cost), ("game", (int)room.Table.Game));
                break;
            // Asked before the general table, so that a race is entered by its own message,
            // without a room's id.
            case Server.RaceTable:
                Send("CS_ENTER_QUICK_TOURNAMENT_ROOM");
                break;
            case Server.TableRoom { IsClosed: false } room:
                Send("CS_JOIN_ROOM_BY_ID", ("game", (int)room.Table.Game), ("room_id", room.Id));
                break;
        }
    }

    /// <summary>What people do to each other, wherever they are.</summary>
    void Meet(Server.Player me, Server.Player player)
    {
        var to = ("user_id", (object?)player.UserID);
        var isFriend = me.Social.Friends.Contains(player.UserID);
        // A case whose condition fails hands its number on to the cases below. A friend who rolls
        // 2 is deleted one time in three and otherwise sent chips; 0 or 1 between friends with no
        // open request does nothing.
        switch (random.Next(12))
        {
            case 0 or 1 when me.Social.Requests.Contains(player.UserID):
                // Next(3) gives 0, 1 or 2, so two requests in three are accepted.
                Send("CS_FRIEND_ACCEPT_v2", ("accept", random.Next(3) > 0), to);
                break;
            case 0 or 1 when !isFriend:
                Send("CS_FRIEND_INVITE", to);
                break;
            case 2 when isFriend && random.Next(3) == 0:
                Send("CS_FRIEND_DELETE", to);
                break;
            case 2 or 3:
                Send("CS_FRIEND_SEND_CHIP", to);
                break;
            case 4:
                Send("CS_FRIEND_INVITE_PLAY", to);
                break;
            case 5:
                Send("CS_FRIEND_FOLLOW", to);
                break;
            case 6:
                Send(me.Social.Muted.Contains(player.UserID) ? "CS_USER_UNMUTE" : "CS_USER_MUTE", to);
                break;
            case 7 or 8:
                Send("CS_SEND_MESSAGE_USER", to, ("text", "ไปเล่นด้วยกันไหม"));
                break;
            case 9 or 10:
                Send("CS_SEND_CHAT", ("mode", random.Next(3)), ("text", "สวัสดีครับ"), ("type", 0), ("recipient", player.UserID));
                break;
            // at a table he is called as he came
            case 11 when me.Room is null:
                Send("CS_USER_FIRST_NAME_CHANGE", ("new_name", $"สมชาย {random.Next(100)}"));
                break;
        }
    }

    void Bet(Server.ArenaRoom room)
    {
        // The same number is called "arena" in the chicken game and "field" in the other.
        var ring = (room.Table.Game == Server.PlayGame.CHICKEN ? "arena" : "field", (object?)random.Next(room.Arenas.Count));
        var place = ("other_seat", (object?)random.Next(5));
        switch (random.Next(10))
        {
            case 0 or 1:
                Send($"CS_PLAYER_SIT_{room.Table.Game}");
                break;
            case 2:
                Send($"CS_PLAYER_EMOTION_{room.Table.Game}", ("emo_id", random.Next(16)), place, ring);
                break;
            case 3:
                Send($"CS_PLAYER_CHIP_{room.Table.Game}", ("idx", random.Next(5)), place, ring);
                break;
            // Four times in five this fails and the roll becomes a bet, so he leaves in 2 rolls of
            // 100 and bets in 58.
            case 4 when random.Next(5) == 0:
                Send("CS_USER_LEAVE_ROOM");
                break;
            default:
                Send($"CS_PLAYER_BET_{room.Table.Game}", ring, ("chips", room.Table.Cost * random.Next(1, 100)), ("side", random.Next(4)));
                break;
        }
    }

    void Play(Server.TableRoom room, Server.Player me)
    {
        if (room.SeatOf(me) is not { } seat)
        {
            // The upper bound of NextInt64 is exclusive, so the + 1 lets him bring the maximum
            // too.
            Send("CS_PLAYER_SIT", ("seat", random.Next(3) == 0 ? random.Next(10) : -1), ("buyin", random.NextInt64(room.Table.Minimum, room.Table.Maximum + 1)), ("auto_chipin", random.Next(2) == 0));
            return;
        }
        // Drawn by position among the existing keys, so it is always a seat of this room, whatever
        // the numbers are.
        var place = ("other_seat", (object?)room.Seats.Keys.ElementAt(random.Next(room.Seats.Count)));
        // Rolls from 20 to 29 do nothing, and whose turn it is isn't asked. Where there is no king
        // to register for, 5 and 6 fall through to playing: 14 rolls in 30 instead of 12.
        switch (random.Next(30))
        {
            case 0:
                Send("CS_PLAYER_STAND");
                break;
            case 1:
                Send(random.Next(2) == 0 ? "CS_USER_LEAVE_ROOM" : "CS_USER_CHANGE_ROOM");
                break;
            case 2:
                Send("CS_PLAYER_EMOTION", ("emo_id", random.Next(16)), place);
                break;
            case 3:
                Send("CS_PLAYER_CHIP", ("idx", random.Next(5)), place);
                break;
            case 4:
                Send("CS_PLAYER_TIP");
                break;
            case 5 or 6 when room is Server.DiceRoom or Server.Pokdeng:
                Send("CS_PLAYER_KING_REGISTER");
                break;
            case 7:
                Send("CS_PLAYER_SHOW_CARD");
                break;
            case < 20 when room is Server.Kang:
                Send("CS_PLAYER_PLAY_CARDS", ("cmd", random.Next(4)), ("cards_index", new object[] { random.Next(6) }));
                break;
            case < 20:
                var commands = room switch { Server.NineK => 4, Server.Pokdeng => 3, _ => 10 };
                // Never more than lies at his seat: at a cost of 100, a draw of 9 asks for 900,
                // but with 500 left he sends 500.
                Send("CS_PLAYER_PLAY", ("cmd", random.Next(commands)), ("chip", Math.Min(seat.Chip, room.Table.Cost * random.Next(1, 20))));
                break;
        }
    }
}
