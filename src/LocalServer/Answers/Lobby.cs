/*
 * Answers the client's messages about moving between lobby and tables, and about acting at a
 * table. Lobby and Tables each publish a dictionary from message name to handler. A quick join
 * runs from QuickJoin through JoinStake to Join, which checks the room, leaves the old one and
 * enters the new one; the two arena games turn off to Arenas instead. Enter goes the other way: it
 * leaves the room, sends the lobby's figures and then the offers. Table actions pass through At,
 * which drops them unless the player is in a TableRoom.
 */
namespace Velmora.LocalServer;

/// <summary>The way between the lobby and the tables.</summary>
static class Lobby
{
    /// <summary>
    /// The GAME joins take the game from the request, the ROOM joins use LastGame. The FALLBACK
    /// ones bring no stake, so QuickJoin picks it.
    /// </summary>
    public static readonly Dictionary<string, Answer> Answers = new()
    {
        ["CS_USER_LEAVE_ROOM"] = (world, player, _) => Enter(world, player),
        ["CS_USER_CHANGE_ROOM"] = ChangeRoom,
        ["CS_USER_CHANGE_GAME"] = (_, player, request) => player.LastGame = (PlayGame)request.Int("play_game"),
        ["CS_REQUEST_ALL_ROOM"] = ListRooms,
        ["CS_JOIN_ROOM_BY_ID"] = (world, player, request) => Join(world, player, world.Rooms.Get(request.Long("room_id"))),
        ["CS_USER_QUICK_JOIN_GAME"] = (world, player, request) =>
            JoinStake(world, player, (PlayGame)request.Int("game"), request.Int("cost_index"), request.Int("basic_mode"), request.Flag("AutoSit")),
        ["CS_USER_QUICK_JOIN_ROOM"] = (world, player, request) =>
            JoinStake(world, player, player.LastGame, request.Int("cost_index"), request.Int("basic_mode"), request.Flag("AutoSit")),
        ["CS_USER_QUICK_JOIN_GAME_FALLBACK"] = (world, player, request) =>
            QuickJoin(world, player, (PlayGame)request.Int("game"), request.Flag("AutoSit")),
        ["CS_USER_QUICK_JOIN_ROOM_FALLBACK"] = (world, player, request) =>
            QuickJoin(world, player, player.LastGame, request.Flag("AutoSit")),
    };

    /// <summary>Nothing of the table may follow the lobby entry, and the entry clears the offers: they come behind it.</summary>
    public static void Enter(World world, Player player)
    {
        // Without a room there is nothing to leave, and the record is not told again; the rest of
        // the entry runs all the same.
        if (player.Room is { } room)
        {
            room.Leave(player);
            // the lobby's profile asks for nothing
            SignIn.TellRecord(world, player);
        }
        // and shows what the visit has brought
        player.TellGames(world.Rooms.All<TableRoom>().Sum(table => table.LostBy(player)));
        Bonuses.BeginDay(world, player);
        // Chips for games played come into the pig by a timer of its own, so they are told after
        // the lobby entry below.
        Pig.Enter(world, player);
        // Sums every value of PlayGame, so each of them needs its stakes in Contents.
        var all = Enum.GetValues<PlayGame>().Sum(game => Crowd(world, game));
        // The four NINEK lists carry modes 0 to 3, and the field names do not follow that order:
        // mode 1 is Player2, mode 2 is Player3_5.
        player.Send("SC_USER_ENTER_LOBBY",
            ("RoomCostCardsPlayer3", Counts(world, PlayGame.NINEK, 0)), ("RoomCostCardsPlayer2", Counts(world, PlayGame.NINEK, 1)),
            ("CCU", all + world.Online.Count()),
            ("RoomCostCardsPlayer3_5", Counts(world, PlayGame.NINEK, 2)), ("RoomCostCardsPlayer2_5", Counts(world, PlayGame.NINEK, 3)),
            ("CurrentGame", (int)player.LastGame), ("tours", Ladder.Crowds(world)),
            ("RoomCostHilo", Counts(world, PlayGame.HILO)), ("RoomCostPokdeng", Counts(world, PlayGame.POKDENG)),
            ("RoomCostTaoPuPla", Counts(world, PlayGame.TAOPUPLA)), ("ChangeGameEnable", true), ("RoomCostKang", Counts(world, PlayGame.KANG)),
            ("CCUChicken", Crowd(world, PlayGame.CHICKEN)), ("CCUBoxing", Crowd(world, PlayGame.BOXING)));

        // The offer counts from the creation of the account. With NewbieDays 3 and an account two
        // days old, 86,400 seconds are left. If the clock was set back before Created, more than
        // the whole term would be left, hence the cap below.
        var offerLasts = TimeSpan.FromDays(world.Contents.NewbieDays);
        var left = player.Created + offerLasts - world.Now;
        if (left > TimeSpan.Zero && !player.Bonuses.NewbieBought)
            player.Send("SC_USER_NEWBIE_PACKAGE", ("NewbiePackageTimeLeft", (int)Math.Min(left.TotalSeconds, offerLasts.TotalSeconds)));
        if (!player.Bonuses.HasPaid)
            player.Send("SC_USER_FIRST_PURCHASE_PACKAGE");
        BoxingRoom.TellRanking(player, world.Contents, world.State.Boxers);
        OfferHelp(world, player);
    }

    /// <summary>Once the lobby stands, and nothing of his lies in a game any more that could still win.</summary>
    static void OfferHelp(World world, Player player)
    {
        // Each entry replaces the timer of the one before, so that only one offer is pending.
        player.Helping?.Cancel();
        player.Helping = world.Clock.After(4, () =>
        {
            // Four seconds later he may be in a room or have no link any more. Then the waiting
            // ends, until the next lobby entry starts it anew.
            if (player.Room != null || player.Link == null)
                return;
            // Chips still in a game put the offer off by another four seconds, again and again,
            // until none are left there.
            if (player.ChipInGame > 0)
                OfferHelp(world, player);
            else
                Bonuses.OfferHelp(world, player);
        });
    }

    /// <summary>
    /// The position in Stakes is the stake index: with costs 100 and 500, the second entry shows
    /// 500 and the crowd of stake 1.
    /// </summary>
    static IEnumerable<Fields> Counts(World world, PlayGame game, int mode = 0) =>
        world.Contents.Stakes[game].Select((cost, stake) => new Fields(("cost", cost), ("players", Crowd(world, game, stake, mode))));

    /// <summary>
    /// Only NINEK has four modes. With three stakes it adds up twelve crowds, any other game three.
    /// </summary>
    static int Crowd(World world, PlayGame game) =>
        Enumerable.Range(0, world.Contents.Stakes[game].Length).Sum(stake =>
            Enumerable.Range(0, game == PlayGame.NINEK ? 4 : 1).Sum(mode => Crowd(world, game, stake, mode)));

    /// <summary>Computer players drift between the stakes: fewer where it costs more, and never the same number for long.</summary>
    public static int Crowd(World world, PlayGame game, int stake, int mode)
    {
        var hours = world.Now.ToUnixTimeSeconds() / 3600.0;
        // Shifts the waves of each game, stake and mode against each other, so that their numbers
        // do not rise and fall together.
        var phase = (int)game * 2.1 + stake * 1.3 + mode * 0.7;
        // The slow wave takes about 3.7 hours, the quick one about 16 minutes. Together they keep
        // the factor between 0.45 and 1.55, so the crowd never turns negative. With Contents.Crowd
        // 300, stake 1 and mode 1, the divisor is 3 and the result lies between 45 and 155.
        var crowd = (1 + 0.4 * Math.Sin(hours * 1.7 + phase) + 0.15 * Math.Sin(hours * 23 + 3 * phase)) * world.Contents.Crowd / (1 + stake + mode);
        return (int)crowd + world.Rooms.PeopleAt(game, stake, mode);
    }

    static void ListRooms(World world, Player player, Fields request)
    {
        var game = (PlayGame)request.Int("game");
        var stake = request.Int("room_index");
        // An index past the last stake gives an empty list, so the client still gets its answer.
        var rooms = stake < world.Contents.Stakes[game].Length ? world.Rooms.Of(world.Contents.Table(game, stake, request.Int("mode"))) : [];
        player.Send("SC_USER_ROOM_LIST", ("game", (int)game), ("list", rooms.Select(room =>
            new Fields(("roomID", room.Id), ("seat", room.Taken), ("seatMax", room.Places.Count())))));
    }

    static void JoinStake(World world, Player player, PlayGame game, int stake, int mode, bool autoSit)
    {
        var stakes = world.Contents.Stakes[game];
        // The order of these checks counts. Arenas get the stake as it came, without mode or
        // autoSit; for the others the index must be checked against the length before
        // stakes[stake] is read.
        if (game is PlayGame.CHICKEN or PlayGame.BOXING)
            Arenas.Join(world, player, game, stake);
        else if (stake >= stakes.Length)
            player.Send("SC_DIALOG", ("message", "ไม่พบห้องที่เลือกค่ะ"));
        else if (player.Chips < stakes[stake])
            player.Send("SC_DIALOG_CODE", ("code", 2));
        else if (world.Rooms.For(player, world.Contents.Table(game, stake, mode)) is not { } room)
            player.Send("SC_DIALOG", ("message", "เกมนี้ยังไม่เปิดให้บริการค่ะ"));
        else
            Join(world, player, room, autoSit);
    }

    /// <summary>Where his bets still lie, or the dearest stake at which the player can sit down ten times.</summary>
    static void QuickJoin(World world, Player player, PlayGame game, bool autoSit)
    {
        // the arenas have joins of their own, and an older client sends both
        if (game is PlayGame.CHICKEN or PlayGame.BOXING)
            return;
        var stakes = world.Contents.Stakes[game];
        // FindLastIndex finds the dearest only while the stakes ascend. If BuyIn adds up to 80, a
        // cost of 100 needs 40 * 100 * 10 = 40,000 chips; with stakes 100, 500 and 1,000, a player
        // with 250,000 gets index 1. If none fits, -1 becomes stake 0.
        var stake = world.Rooms.WithBetsOf(player, game)?.Table.StakeIndex
            ?? Math.Max(0, Array.FindLastIndex(stakes, cost => world.Contents.BuyIn.Sum() / 2 * cost * 10 <= player.Chip));
        // JoinStake still compares his chips with the stake, so whoever cannot pay even stake 0
        // gets code 2.
        JoinStake(world, player, game, stake, 0, autoSit);
    }

    static void ChangeRoom(World world, Player player, Fields request)
    {
        // Looks for a free seat at the same kind of table, never in the room he is in. The fault
        // switch NoOtherRoom makes the search fail on purpose.
        if (player.Room is TableRoom { IsClosed: false } old && !world.Faults.NoOtherRoom && world.Rooms.WithFreeSeat(old.Table, except: old) is { } room)
            Join(world, player, room);
        else
            // exactly this text takes the waiting picture off the client's table
            player.Send("SC_ANNOUNCE", ("message", "ไม่พบห้องให้เปลี่ยนค่ะ"), ("channel", 0));
    }

    public static void Join(World world, Player player, Room? room, bool autoSit = false)
    {
        // The pattern also fails on null, which covers a room id that is not found.
        if (room is not { IsClosed: false })
        {
            player.Send("SC_DIALOG", ("message", "ห้องนี้ปิดไปแล้วค่ะ"));
            return;
        }
        // Asked before the old room is left, so a refused player stays where he is.
        if (!room.LetsIn(player))
        {
            player.Send("SC_DIALOG_CODE", ("code", 2));
            return;
        }
        // The old room is left before the new one is entered, also when both are the same.
        player.Room?.Leave(player);
        // Remembered for the ROOM joins, which name no game.
        player.LastGame = room.Table.Game;
        (room as TableRoom)?.Regroup();
        room.Enter(player, autoSit);
    }
}

/// <summary>What players do at a table.</summary>
static class Tables
{
    public static readonly Dictionary<string, Answer> Answers = new()
    {
        ["CS_PLAYER_SIT"] = At((room, player, request) => room.Sit(player, request.Int("seat"), request.Long("buyin"), request.Flag("auto_chipin"))),
        ["CS_PLAYER_STAND"] = At((room, player, _) => room.StandUp(player)),
        ["CS_PLAYER_EMOTION"] = At((room, player, request) => room.Emote(player, request.Int("emo_id"), request.Int("other_seat"))),
        ["CS_PLAYER_CHIP"] = At((room, player, request) => room.Give(player, request.Int("idx"), request.Int("other_seat"))),
        ["CS_PLAYER_TIP"] = At((room, player, _) => room.Tip(player)),
        ["CS_PLAYER_INFO"] = At(TellInfo),
        ["CS_PLAYER_PLAY"] = Playing("CS_PLAYER_PLAY"),
        ["CS_PLAYER_PLAY_CARDS"] = Playing("CS_PLAYER_PLAY_CARDS"),
        ["CS_PLAYER_SHOW_CARD"] = Playing("CS_PLAYER_SHOW_CARD"),
        ["CS_PLAYER_KING_REGISTER"] = Playing("CS_PLAYER_KING_REGISTER"),
        ["CS_SEND_CHAT"] = Chat,
    };

    /// <summary>
    /// Wraps a table action as an Answer. In the lobby, or in a room of another type, the message
    /// is dropped without a reply.
    /// </summary>
    static Answer At(Action<TableRoom, Player, Fields> answer) => (_, player, request) =>
    {
        if (player.Room is TableRoom room)
            answer(room, player, request);
    };

    /// <summary>
    /// The message name is handed on, since room.Play gets several kinds of message and the request
    /// is passed beside it.
    /// </summary>
    static Answer Playing(string message) => At((room, player, request) => room.Play(player, message, request));

    static void TellInfo(TableRoom room, Player player, Fields request)
    {
        // A seat number that Seats does not hold gets no reply.
        if (room.Seats.TryGetValue(request.Int("other_seat"), out var seat))
            room.TellInfo(player, seat.Player, seat.Number);
    }

    /// <summary>Goes to everybody at the table, the speaker too: his input empties when his own line comes back.</summary>
    static void Chat(World world, Player player, Fields request)
    {
        // Not wrapped in At: commands work without a room, and ordinary lines go to whatever room
        // he is in.
        var text = request.Text("text");
        // Mode 255 makes the whole text a command, even without a prefix.
        var console = request.Int("mode") == 255;
        if (console || text.StartsWith("/gm ") || text.StartsWith("/dev "))
        {
            // Everyone else gets a hint with his own first login, so Logins must not be empty
            // here.
            var reply = GameMaster.Is(world, player) ? GameMaster.Run(world, player, text)
                : $"Only game masters may do that. The server's settings.yaml makes you one: game_masters: [\"{player.Logins[0]}\"]";
            // Only the one who typed it reads the reply. An ordinary line is dropped silently if
            // it is over 300 characters, empty after Typed.Line, or typed without a room.
            player.Send("SC_CHAT", ("user_id", 0), ("name", "GM"), ("channel", 2), ("message", reply), ("type", 0));
        }
        else if (text.Length <= 300 && Typed.Line(text, 300) is { Length: > 0 } line)
            player.Room?.Say(player, line, request.Int("type"));
    }
}
