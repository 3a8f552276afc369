/*
 * Packs each message that goes down to the client, feeds it in and searches the client's state for
 * what was sent. Check calls Apply, where Fill and Value make up the fields and note each value
 * with its path, and Prepare sets up what the message may speak to; Same and IsNamed then match
 * the notes against ClientState.Collect. One recorder takes the part of the screens. The counters
 * _next, _flags and _pass choose the values, and _known holds the state after the Apply before, so
 * the order of calls matters.
 */
using System.Collections;
using System.Reflection;
using Velmora.Client;
using Velmora.Engine;
using Velmora.LocalServer;
using Clock = Velmora.Engine.Clock;

namespace Velmora.Tests;

/// <summary>
/// Every message that the server's layouts can send, with values that occur nowhere else in it, read and applied by the
/// client. Each value must turn up under its name in the client's state or in what a screen was told, and the last byte must
/// have been read.
/// </summary>
public class AllMessagesDown : ClientTest
{
    /// <summary>Where the client calls a thing by another name than the layout's field, in one message or in all.</summary>
    static readonly Dictionary<string, string> Names = new()
    {
        ["multiply"] = "_FirstPurchaseMultiply|NewbieMultiply|PiggyMultiply", ["message"] = "on the screen", ["SC_MOVING_ANNOUNCE.text"] = "currentText",
        ["sec"] = "PingSec", ["SC_PING_CONFIG.max"] = "PingMax", ["time_out"] = "PingTimeout",
        ["item"] = "ItemID|item_id", ["seconds"] = "ExpireTime|seconds", ["sum_exp"] = "EXP", ["SC_USER_UPDATE_EXP_MAX.exp"] = "EXPMax",
        ["game"] = "CurrentGame|game", ["room_index"] = "enterGame_RoomIndex", ["players"] = "TablePlayer|players", ["RoomCostCardsPlayer"] = "RoomCostCardsPlayer3",
        ["SC_USER_RESPONE_CACHETIME_MAXIMUM_CHIP.time"] = "Ranking_AllGame_NextUpdate",
        ["TablePlayerK"] = "player_k", ["TableDealer"] = "dealer", ["TableMaxK"] = "max_k", ["info_seat"] = "seat", ["lai_seat"] = "seat", ["lai_card"] = "card", ["SC_GAME_STATUS_KANG.count"] = "count", ["count"] = "user_count|count",
        ["red"] = "redBoxer|redBetPool", ["blue"] = "blueBoxer|blueBetPool", ["draw"] = "drawBetPool", ["redID"] = "redBoxer", ["redChip"] = "redBoxer",
        ["blueID"] = "blueBoxer", ["blueChip"] = "blueBoxer", ["SC_GAME_FIELD_STATE_BOXING.time"] = "remainTime", ["SC_GAME_FIELD_STATE_BOXING.round"] = "currentRound",
        ["SC_GAME_UPDATE_BET_STATE_BOXING.state"] = "betState", ["SC_GAME_UPDATE_RESULT_BOXING.side"] = "winColor",
        ["SC_PLAYER_BET_BOXING.chips"] = "betChip", ["SC_PLAYER_BET_BOXING.side"] = "betColor", ["income"] = "playerIncome", ["total_bet"] = "totalPlayerBetChip",
        ["reward"] = "_ServerReward", ["unselect"] = "_ServerUnSelect", ["totalReward"] = "_TotalChip", ["adsBonus"] = "_IsRecvAdsBonus", ["superchipBonus"] = "_IsRecvSuperchipBonus",
        ["tax"] = "TaxGame", ["tier"] = "ChipState", ["SC_SEND_LOTTO_STOCK_REWARD.round"] = "currentRound", ["until"] = "canBuyUntil",
        ["popular"] = "popular_number", ["nextTime"] = "_RefreshTime", ["sent"] = "_AddList", ["received"] = "_RequestList",
        ["sent_today"] = "send_chip_count", ["added_today"] = "received_free_chip", ["total"] = "sum_chip", ["SC_MESSAGE_RESPONE_USER.user_id"] = "UserMsg",
        ["SC_TOUR_OPEN_EGG.type"] = "kind", ["SC_TOUR_TROPHY.id"] = "trophy", ["prize"] = "reward", ["SC_FB_SHARE_TOKEN.chips"] = "_UpdateShareChip",
        ["SC_TOURNAMENT_RESULT.startTime"] = "nextStart", ["SC_TOURNAMENT_RESULT.endTime"] = "nextEnd",
    };

    /// <summary>Fields that steer what happens and are kept nowhere, or not as they came. MessageTests covers them.</summary>
    static readonly HashSet<string> Steering =
    [
        "arena", "field", "flag", "SC_FB_SHARE_TOKEN.token", "SC_DIALOG_CODE.code", "SC_FORCE_UPDATE.link", "SC_BIND_ACCOUNT_COMPLETE.result", "SC_BIND_ACCOUNT_COMPLETE.platform",
        "SC_USER_REMOVE_EQUIPMENT.slot", "SC_USER_ENTER_LOBBY.key", "SC_USER_ENTER_LOBBY.value", "SC_USER_ENTER_ROOM.vips.seat",
        "SC_USER_RESPONE_ALL_MAXIMUM_CHIP.cache_time", "SC_USER_RESPONE_ALL_MAXIMUM_CHIP.time",
        "SC_GAME_HILIGHT_PLAYER_SEAT_INCOME_CHICKEN.slot", "SC_GAME_HILIGHT_PLAYER_SEAT_INCOME_BOXING.slot", "SC_GAME_REMOVE_HILIGHT_PLAYER_CHICKEN.slot", "SC_GAME_REMOVE_HILIGHT_PLAYER_BOXING.slot",
        "SC_USER_ENTER_ROOM_BOXING.field_count", "SC_DAILY_BONUS_NOTIFY.minutes", "SC_UPDATE_TAX.game",
        "SC_FRIEND_REQUEST.username", "SC_FRIEND_REQUEST.display_name", "SC_FRIEND_REMOVE.user_id", "SC_FRIEND_STATUS.user_id", "SC_TOUR_REMOVE.ID", "SC_TOURNAMENT_LAST_RANK.game", "SC_TOURNAMENT_LAST_RANK.room_index", "SC_USER_GAMES.won", "SC_USER_GAMES.games",
    ];

    readonly Packet _packet;
    readonly Component _screen;
    /// <summary>
    /// What is still in the state from the Apply before proves nothing about the next message, so
    /// such pairs of path and value do not count as arrivals.
    /// </summary>
    HashSet<(string Path, object Value)> _known = [];
    /// <summary>
    /// _next grows through all messages, so neighbouring values differ; _flags starts anew with
    /// each Apply; _pass is 0 or 1 and changes flags and list lengths.
    /// </summary>
    int _next = 40, _flags, _pass;
    bool _places;

    public AllMessagesDown()
    {
        SignIn();
        _packet = GameNetwork.GetRemote()!.Packet;
        _screen = ScreenRecorder.New();
        // Stay keeps the recorder when Prepare loads the lobby, and Apply spares its node when it
        // clears the scene.
        Scene.Add(new Node("Recorder") { _screen }).Stay = true;
        ScreenRecorder.Answers["get_KingState"] = true;
        ScreenRecorder.Answers["GetGamePlayerData"] = new GamePlayer.GamePlayerData();
        Templates.Register("Prefabs/CanvasQuickTourResult", static () => new Node { ScreenRecorder.More() });
    }

    [Fact]
    public void The_layouts_are_those_that_the_client_reads()
    {
        var read = ((IDictionary)Private(typeof(Packet), "_Mapper").GetValue(null)!).Keys.Cast<int>();
        Assert.Equal(Messages.All.Where(m => !m.Up).Select(m => m.Id).Order(), read.Order());
        Assert.All(Messages.All, m => Assert.Equal(m.Id, (int)Enum.Parse<Packet.PacketId>(m.Name)));
        // A message added on both sides passes the comparisons above but not this count, which has
        // to be raised with it.
        Assert.Equal(227, read.Count());
    }

    [Fact]
    public void Every_value_arrives_under_its_name()
    {
        var faults = new List<string>();
        foreach (var message in Messages.All.Where(m => !m.Up))
            for (_pass = 0; _pass < 2; _pass++)
                Check(message, faults);
        Assert.True(faults.Count == 0, string.Join("\n", faults.Distinct()));
    }

    /// <summary>How names begin of what is the same for everybody, or belongs to this program and its line.</summary>
    static readonly string[] ForEverybody =
    [
        // settings, and the line that has just been opened
        "Game._SoundManager", "Game.CurrentGame", "Game._User", "Game._LoginData", "Game.AutoShare", "GameNetwork.", "MovingAnnounce.", "Storage.",
        // rooms, and who is best
        "Game.Room", "Game.ChangeGameEnable", "Game.CardsPlayer", "Game.HiloPlayer", "Game.PokdengPlayer", "Game.TaoPuPlaPlayer", "Game.KangPlayer", "Game.CCU", "Game.Tour1Count", "Game.Tour2Count", "Game.ConstRoomCost", "Game.enterGame_",
        "Room.TaxGame", "BoxingGameController.RoomCost", "Game.Ranking_", "BoxerRanking.",
        // prices, prizes and draws
        "Game.ShopData", "Game.TourConfig", "Game.TournamentMarkTime", "Game.ProgessiveIAP_Time_Left", "UIFirstPurchase.", "UINewbiePackage.", "PiggyBank.PiggyMultiply",
        "UILotto.currentRound", "UILotto.canBuyUntil", "UILotto._CurrentNumber", "UILotto._RefreshTime", "UILotto.popular_number", "UILotto._TopPlayer", "UILotto._LottoRewardHistory",
    ];

    [Fact]
    public void Nothing_of_a_player_is_left_when_another_one_signs_in()
    {
        Welcome(1);
        var before = ClientState.Fields();
        foreach (var message in Messages.All.Where(m => !m.Up))
            Apply(message);

        // Who only lost the line finds everything, but for what the lobby asks for anew.
        var known = ClientState.Fields();
        // The messages may have changed the user's id, so it is read from Game.Me. The same id
        // means a line that was regained, another one a new player.
        Welcome(Game.Me.UserID);
        Assert.Equal(["Game._User", "Game.GameMessage", "GameNetwork._Remote", "Friend.IsReady"], Changed(known));

        Welcome(2);
        // Compared with the state before the messages. An entry covers each field whose name
        // begins with it, "Game.Room" for example any longer name too, so a short entry can hide a
        // field that belongs to one player.
        Assert.Equal([], Changed(before).Where(static name => !ForEverybody.Any(name.StartsWith)));

        static IEnumerable<string> Changed(Dictionary<string, string> since) => ClientState.Fields().Where(f => f.Value != since[f.Key]).Select(static f => f.Key);
        static void Welcome(int user) => GameNetwork.GetRemote()!.DoUserData(new() { UserID = user, LoginType = "g2", VIPLevel = Game.Me.VIPLevel });
    }

    void Check(Message message, List<string> faults)
    {
        // A byte may by chance be what the client knew already: only what is missing with every choice of values is a fault.
        var missing = Apply(message);
        // Makes up to four tries in all. Each brings new numbers because _next has moved on, and
        // IntersectWith keeps only the paths that were missing every time.
        for (var again = 0; again < 3 && missing.Count > 0; again++)
            missing.IntersectWith(Apply(message));
        faults.AddRange(missing);
    }

    /// <summary>
    /// Returns the paths that were not found, and an entry if the reader did not end exactly at the
    /// last byte. The same bytes are sent once for each game and the state is collected after the
    /// last, so a value need arrive in only one of them.
    /// </summary>
    HashSet<string> Apply(Message message)
    {
        (_flags, _places) = (0, message.Name.Contains("HILIGHT"));
        var leaves = new List<(string[] Path, object Value)>();
        var values = (Fields)Fill(message.Fields, [], leaves);
        var body = Packer.Pack(message, values)[4..];

        foreach (var root in Scene.Roots.Where(r => r != _screen.Node).ToArray())
            root.RemoveNow();
        ScreenRecorder.Calls.Clear();
        foreach (var game in Enum.GetValues<Game.PlayGame>())
        {
            Prepare(message, game, values);
            _packet.PacketReceived(message.Id, body);
            // These calls run what a message may have put off, so that its values show before the
            // state is collected.
            Pending.Call("TournamentCountdown", _screen);
            Game.CallbackTourTrophy?.Invoke();
            Game.CallbackEnterLobby?.Invoke();
            Tournament.RunResult();
        }

        var missing = new HashSet<string>();
        var reader = (PacketReader)Private(typeof(Packet), "_Reader").GetValue(_packet)!;
        if (reader.Left > 0 || reader.RanShort)
            missing.Add($"{message.Name}: {(reader.RanShort ? "ran short" : $"{reader.Left} bytes were not read")}");
        // A value is found if an equal one stands under a fitting name and was not there before.
        // Flags and game numbers are let off the last condition, as they have too few values to be
        // new each time. Steering is asked for the bare field, for message and field, and for
        // message and whole path, such as SC_USER_ENTER_ROOM.vips.seat.
        var state = ClientState.Collect();
        foreach (var (path, value) in leaves)
            if (!Steering.Contains(path[^1]) && !Steering.Contains($"{message.Name}.{path[^1]}") && !Steering.Contains($"{message.Name}.{string.Join('.', path)}")
                && !state.Exists(s => Same(s.Value, value) && (value is bool || path[^1] is "game" or "CurrentGame" || !_known.Contains(s)) && IsNamed(message, path, s.Path.Split('.'))))
                missing.Add($"{message.Name}.{string.Join('.', path)}");
        _known = [.. state];
        return missing;
    }

    /// <summary>Everything open and known that a message may speak to.</summary>
    void Prepare(Message message, Game.PlayGame game, Fields values)
    {
        if (Scene.Name != "Lobby")
        {
            Scene.Load("Lobby");
            Loop.Frame();
        }
        // The casts need a recorder that implements all three interfaces; whichever kind of game a
        // message is for, its calls end up in one place.
        Game.SetSceneGame((ITableScene)_screen);
        Game.SetChickenGame((IChickenScreen)_screen);
        Game.SetBoxingGame((IBoxingScreen)_screen);
        Game.CurrentGame = game;
        Pending.Clear();
        if (Game.GetUser() is null)
            Game.NewUser(new());
        // Has to come before the lines below, which fill arena 1 and field 0, the ones that Value
        // names in the messages.
        ChickenGameData.GetInstance().NewArenaData(3);
        ChickenGameData.GetInstance().IsEntering = BoxingGameController.IsEntering = false;
        BoxingGameController.InitFieldData(3);
        // Value deals out slots 0 to 3 here, so each of the four places needs a record for the
        // income.
        if (message.Name.Contains("INCOME"))
            for (var place = 0; place < 4; place++)
                ChickenGameData.GetInstance().ArenaData[1].HilightPlayerData[place] = BoxingGameController.GetFieldData(0)!.hilightPlayerData[place] = new();
        // From here on, what the message names by an id is made known first, with the id that was
        // packed. Convert is needed because Value boxes its computed numbers as decimal, which a
        // cast to int cannot unbox.
        if (message.Name == "SC_PLAYER_BET_CHICKEN")
            ChickenGameData.GetInstance().ArenaData[1].HilightPlayerData[0] = new() { UserID = Convert.ToInt32(values["user_id"]) };
        if (values.TryGetValue("ID", out var tournament))
            Game.TournamentDataList = [new() { ID = Convert.ToInt32(tournament) }];
        if (message.Name == "SC_FRIEND_STATUS")
            Game.GetUser()!.Friend.OnFriendAdd(new() { user_id = Convert.ToInt32(values["user_id"]) });
        if (message.Name == "SC_MESSAGE_ADD_USER")
            Game.GameMessage.UserMsg[Convert.ToInt32(values["user_id"])] = [];
    }

    // ---- values

    object Fill(IReadOnlyList<Field> fields, string[] path, List<(string[], object)> leaves)
    {
        var values = new Fields();
        // A list that takes its length from a sibling looks it up in values, so the sibling must
        // come earlier in the layout. A nameless field adds nothing to the path, and an Unread one
        // is packed but noted only in a list that is thrown away.
        foreach (var field in fields)
            values[field.Name] = Fill(field, field.Name == "" ? path : [.. path, field.Name], field.Unread ? [] : leaves, values);
        return values;
    }

    object Fill(Field field, string[] path, List<(string[], object)> leaves, Fields siblings)
    {
        if (field.Kind == Kind.Record)
            return Fill(field.Items, path, leaves);
        if (field.Kind == Kind.List)
        {
            // "=x" makes the list as long as its sibling x; "?" gives one entry in pass 0 and none
            // in pass 1. Otherwise there are two or three: for a path of one name 2 + (1 + 0) % 2
            // = 3 in pass 0, and 2 in pass 1.
            var count = field.Count.StartsWith('=') ? ((IList)siblings[field.Count[1..]]!).Count : field.Count == "?" ? 1 - _pass % 2 : 2 + (path.Length + _pass) % 2;
            var entries = Enumerable.Range(0, count).Select(_ => field.Plain ? Fill(field.Items[0], path, leaves, siblings) : Fill(field.Items, path, leaves)).ToList();
            // What is told about the same players once more has their seats.
            if (field.Count.StartsWith('=') && !field.Plain && siblings[field.Count[1..]] is List<object> twins)
                for (var i = 0; i < count; i++)
                    if (((Fields)twins[i]).TryGetValue("seat", out var seat) && ((Fields)entries[i]).ContainsKey("seat"))
                        ((Fields)entries[i])["seat"] = seat;
            return entries;
        }
        var value = Value(field);
        leaves.Add((path, value));
        return value;
    }

    /// <summary>Arena 1 and the boxing ring's field 0 are the only ones that are looked at, and there are four places beside it.</summary>
    object Value(Field field)
    {
        ++_next;
        switch (field.Name)
        {
            case "arena":
                return 1;
            case "field":
                return 0;
            case "game" or "CurrentGame":
                return 4;
            case "slot" when _places:
                // Gives 0 to 3, the same for two numbers in a row: 42 and 43 give 1, 44 gives 2.
                return _next / 2 % 4;
            case "Seat" when _places:
                return 1 + _next % 3;
            case "flag":
                return false;
            case "send_date" or "expire_date":
                // Lies _next minutes ahead and is cut to whole seconds; Same compares it with the
                // seconds that the client has left.
                return Clock.Local.AddMinutes(_next).ToString("yyyy-MM-dd HH:mm:ss");
        }
        if (field.Kind == Kind.Text)
            return $"text {_next}";
        // The flag's number within the message, from 1, is read one bit per pass: flag 1 is true
        // then false, flag 2 false then true, flag 3 true twice. Two neighbours that were swapped
        // are thus noticed.
        if (field.Kind is Kind.Flag or Kind.Choice)
            return (++_flags >> _pass & 1) == 1;
        // Stays between 5 and the field's limit: with Highest 255 and PlusOne 0 the remainder is
        // by 250, so 300 gives 55 and nothing exceeds 254. Both 41 and 291 give 46, the kind of
        // chance hit that Check repeats for.
        var value = 5 + _next % Math.Min(field.Highest - field.PlusOne - 5, 1 << 30);
        // A gain that may be a loss is one here.
        return field.Lowest == long.MinValue && field.Name is not "Msg_id" ? -value : field.Scale == 1 ? value : (decimal)value / field.Scale;
    }

    static bool Same(object seen, object sent) => (seen, sent) switch
    {
        (string a, string b) => a == b || a.StartsWith(b + " "),
        (double seconds, string text) => DateTime.TryParse(text, out var date) && Math.Abs(seconds - (date - Clock.Local).TotalSeconds) < 1.5,
        (string, _) or (_, string) => false,
        _ => Math.Abs(Convert.ToDouble(seen) - Convert.ToDouble(sent)) < 1e-4,
    };

    /// <summary>
    /// The value's own name must be right, and that of a record around it. The key or value of a map, and the entries of a
    /// list, go by the name of the whole.
    /// </summary>
    static bool IsNamed(Message message, string[] wanted, string[] seen)
    {
        var whole = seen[^1] is "key" or "value" ? seen[^2] : seen[^1];
        // For the key or value of a map the map's own name is compared. Any name on the wanted
        // path may fit it, and a rename of the last one may stand anywhere in the seen path.
        if (!wanted.Any(w => Simple(w) == Simple(whole) || seen[^1] is "key" or "value" && Renamed(w).Contains(whole)) && !seen.Any(s => Renamed(wanted[^1]).Contains(s)))
            return false;
        // Around the value, a top-level record or a name with a rename must turn up in the seen
        // path; other names, such as a list's, may be missing there.
        return wanted[..^1].All(w => !IsRecord(w) && Renamed(w).Length == 0 || seen.Any(s => Simple(s) == Simple(w) || Renamed(w).Contains(s)));

        bool IsRecord(string name) => message.Fields.Any(f => f.Name == name && f.Kind == Kind.Record);

        // An entry for message and field replaces the general one: in SC_GAME_STATUS_KANG count
        // may only be "count", elsewhere "user_count" too.
        string[] Renamed(string field) => (Names.GetValueOrDefault($"{message.Name}.{field}") ?? Names.GetValueOrDefault(field))?.Split('|') ?? [];
    }

    /// <summary>
    /// Makes user_id and UserID the same, "userid".
    /// </summary>
    static string Simple(string name) => name.Replace("_", "").ToLowerInvariant();

    static FieldInfo Private(Type type, string name) => type.GetField(name, BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance)!;
}
