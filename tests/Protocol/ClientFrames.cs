/*
 * Checks the client's packet code against bytes written out by hand, without the server's layouts,
 * so that an error shared by both ends would still show. A frame is the body's length and the
 * message id, two bytes each with the low one first, and then the body. The Up table pairs frames
 * with the calls that must produce them. The Down table feeds frames to PacketReceived and turns
 * what the client then holds, or the calls its screen got, into a line of text to compare.
 */
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Tests;

/// <summary>Frames worked out by hand, against the client's writers and readers.</summary>
public class ClientFrames : ClientTest
{
    readonly TestLine _line;
    readonly Packet _packet;

    public ClientFrames()
    {
        _line = SignIn();
        // Signing in has sent messages of its own.
        _line.Sent.Clear();
        _packet = GameNetwork.GetRemote()!.Packet;
        Game.NewUser(new() { UserID = 7 });
        // A recorder stands in for the table: it notes the calls that a message causes, and these
        // are the result that many rows of Down compare.
        Game.SetSceneGame((ITableScene)Open(ScreenRecorder.New()));
    }

    /// <summary>
    /// For example, SendPlayerSit(4, 5500, true) has a body of 10 bytes (0A 00) and the id 50 00.
    /// Seat 4 goes out as 05, since seats are sent one higher, 5500 as 7C 15 in eight bytes, and
    /// true as 01. Cards are raised likewise: [0, 2] becomes the count 02 and then 01 03. Text is
    /// UTF-8 and ends with a zero byte, so the one Thai letter takes E0 B8 81 00.
    /// </summary>
    static readonly (string Frame, Action<Packet> Send)[] Up =
    [
        ("31 00 00 00 01 67 32 00 61 6E 64 72 6F 69 64 00 61 40 62 2E 63 00 74 6F 6B 00 E0 B8 81 00 00 00 00 31 2E 32 00 6E 6F 6E 65 00 01 00 63 69 64 00 00 56 34 12 00",
            p => p.SendLogin(new() { LoginType = "g2", Id = "a@b.c", Pwd = "tok", FirstName = "ก", ServerSelect = 1, ClientId = "cid", ReferralId = 0x123456 },
                GameNetwork.ConnectStatus.CONNECT, LangCode.TH)),
        ("00 00 01 00", p => p.SendPingTime()),
        ("03 00 26 00 00 02 03", p => p.SendRequestAllRoom(Game.PlayGame.NINEK, 2, 3)),
        ("04 00 B0 00 02 01 01 01", p => p.SendUserQuickJoinGame(Game.PlayGame.NINEK, 2, 1)),
        ("0A 00 50 00 05 7C 15 00 00 00 00 00 00 01", p => p.SendPlayerSit(4, 5500, true)),
        ("09 00 52 00 04 96 00 00 00 00 00 00 00", p => p.SendPlayerPlay(3, 150)),
        ("09 00 52 00 03 00 00 00 00 00 00 00 00", p => p.SendPlayerPlay(2, 0)),
        ("04 00 59 00 03 02 01 03", p => p.SendPlayerPlayCards(2, [0, 2])),
        ("0A 00 52 10 01 E8 03 00 00 00 00 00 00 02", p => p.SendPlayerBetChicken(0, 1000, Side.Red)),
    ];

    [Fact]
    public void What_is_sent()
    {
        // The login frame holds this version as 31 2E 32 00. AutoSit too is read by the writers
        // from outside their arguments, so both must be set before the loop.
        Game.BundleVersion = "1.2";
        Storage.GetInstance().AutoSit = true;
        foreach (var (frame, send) in Up)
        {
            _line.Sent.Clear();
            send(_packet);
            var (id, body) = Assert.Single(_line.Sent);
            // Builds the frame again from the id and the body, to compare it as text. An empty
            // body leaves a blank at the end, which TrimEnd takes off: the ping is just "00 00 01
            // 00".
            Assert.Equal(frame, $"{body.Length & 255:X2} {body.Length >> 8:X2} {id & 255:X2} {id >> 8:X2} {BitConverter.ToString(body).Replace('-', ' ')}".TrimEnd());
        }
    }

    /// <summary>
    /// Each row is a frame, the game that is current when it comes, and what must be understood. In
    /// the first, 06 00 is the length, 09 00 the id, and 05 00, 0A 00, 0F 00 are the 5, 10 and 15.
    /// Seats and cards arrive one higher: 01 0E 34 are the cards 0, 13 and 51. Rates and taxes
    /// arrive in hundredths: 26 02 is 550, so 5.5. The rows run in order on one client, and some
    /// build on others: the second Tax row still expects the 6 of the first.
    /// </summary>
    static readonly (string Frame, Game.PlayGame Game, string Meaning)[] Down =
    [
        ("06 00 09 00 05 00 0A 00 0F 00", 0, "Ping 5 10 15"),
        ("38 00 12 00 64 00 00 00 E8 03 00 00 00 00 00 00 10 27 00 00 00 00 00 00 09 03 01 03 67 32 00 07 00 00 00 62 00 41 00 42 00 88 13 00 00 00 00 00 00 02 00 02 01 E9 03 02 01 03 03 04",
            0, "Room 100 1000-10000 9 3 NINEK 2; 2: g2 7 b A B 5000 PLAY -1 2 1001@1 vip 4"),
        ("19 00 12 00 64 00 00 00 E8 03 00 00 00 00 00 00 10 27 00 00 00 00 00 00 09 03 00 01 02", 0, "Room 100 1000-10000 9 3 NINEK 1"),
        ("4F 00 11 00 03 64 00 00 00 03 00 00 00 F4 01 00 00 05 00 00 00 E8 03 00 00 07 00 00 00 00 2A 00 00 00 02 64 00 00 00 01 00 00 00 F4 01 00 00 02 00 00 00 00 01 00 02 64 00 00 00 04 00 00 00 F4 01 00 00 06 00 00 00 00 00 01 00 08 00 00 00 09 00 00 00",
            0, "Lobby 42 online: 100/3 500/5 1000/7, 100/1 500/2, Hilo 100/4 500/6; NineK 18, chicken 8, boxing 9, NINEK True"),
        ("0E 00 17 00 01 02 65 00 00 00 03 09 66 00 00 00 09 09", 0, "Show(NINEK, [101 3 9, 102 9 9])"),
        ("14 00 50 00 01 10 27 00 00 00 00 00 00 02 01 64 00 00 00 05 64 00 00 00", 0, "TableNewGame(0, 10000, [0 100, 4 100])"),
        ("19 00 50 00 03 24 13 00 00 00 00 00 00 03 03 64 00 00 00 06 64 00 00 00 08 64 00 00 00", 0, "TableNewGame(2, 4900, [2 100, 5 100, 7 100])"),
        ("03 00 51 00 05 00 0C", 0, "TableChangeTurn(4 0 12)"),
        ("05 00 62 00 03 01 0E 34 06", 0, "set_TableCardCount(3) ConsoleShowCard([0, 13, 51] 5)"),
        ("0D 00 54 00 01 90 01 00 00 00 00 00 00 28 23 00 00", 0, "TableEndFirstRound([400], 9000)"),
        ("18 00 52 00 02 01 03 01 0E 34 06 05 03 05 09 0D 0E 01 05 F0 02 00 00 00 00 00 00 00", 0, "TableGameEnd([0: [0, 13, 51] 5, 4: [4, 8, 12] 13], [4 752])"),
        ("17 00 53 00 02 06 C8 00 00 00 08 00 00 00 00 03 24 13 00 00 00 00 00 00 08 03 0C", 0,
            "UpdateTableData([5: 200, 7: 0], 2, 4900) TableChangeTurn(7 3 12)"),
        ("0C 00 69 00 72 61 69 73 65 00 6D 61 6C 65 00 00", 0, "TablePlayerTalk(raise, male, False)"),
        ("09 00 72 00 06 C8 00 00 00 00 00 00 00", 0, "TableUpdatePlayerKChip(5, 200)"),
        ("09 00 70 00 06 14 1E 00 00 00 00 00 00", 0, "UpdateTablePlayerChip(5, 7700)"),
        ("02 00 71 00 08 03", 0, "UpdateTablePlayerStatus(7, FOLD)"),
        ("26 00 57 00 03 02 02 05 01 05 00 01 03 02 00 00 00 D0 07 00 00 00 00 00 00 F4 01 00 00 00 00 00 00 00 24 FA FF FF FF FF FF FF", Game.PlayGame.HILO,
            "TableGameEnd([2, 2, 5], [4 0 [2: [2000, 500]]], -1500)"),
        ("1F 00 01 01 00 02 01 64 00 00 00 02 9C FF FF FF 00 01 64 00 00 00 00 00 00 00 02 9C FF FF FF FF FF FF FF", Game.PlayGame.POKDENG,
            "TableGameEnd([], [0 100, 1 -100])"),
        ("03 00 15 01 00 58 02", 0, "Tax 6 0"),
        ("03 00 15 01 01 26 02", 0, "Tax 6 5.5"),
        ("04 00 18 00 74 00 00 00", 0, "Bound True False False"),
        ("35 00 01 02 2C 01 00 00 78 00 00 00 02 01 00 00 00 67 32 00 00 41 00 00 42 00 84 03 00 00 00 00 00 00 02 00 00 00 67 32 00 00 41 00 00 42 00 20 03 00 00 00 00 00 00 03 05",
            0, "Ranking in 180 s: 1 900 3, 2 800 5"),
        ("34 00 07 04 01 00 00 00 09 00 00 00 00 00 00 00 74 00 69 61 70 00 73 00 78 00 05 00 00 00 00 00 00 00 FF FF FF FF 02 00 00 00 59 00 01 00 00 00 92 01 00 00 03 00 00 00",
            0, "Mail 9 t iap s x 5 -1 2 True 402x3"),
        ("07 00 54 10 01 5F 00 6A FF 20 03", 0, "Odds 0.95 -1.5 8"),
        ("1F 00 5E 10 03 02 00 00 65 CD 1D 00 00 00 00 05 00 4F C3 00 00 00 00 00 00 07 00 50 C3 00 00 00 00 00 00", 0,
            "ClearRoom() InsertRoom(2 500000000) InsertRoom(5 49999) InsertRoom(7 50000)"),
        ("03 00 65 00 01 02 05", 0, "RecvPlayerChip(0, 1, 4)"),
        ("04 00 BA 00 02 00 05 00", 0, "Today 2 got chips, 5 became friends"),
        ("3B 00 B9 00 01 00 67 32 00 09 00 00 00 00 00 41 00 00 42 00 58 02 00 00 00 00 00 00 04 00 01 03 00 F4 01 00 00 00 00 00 00 32 30 32 36 2D 31 32 2D 32 34 00 32 30 32 36 2D 31 32 2D 32 35 00",
            0, "Gift 3 from 9: 500, sent on the 24th, gone on the 25th"),
        ("1A 00 F0 0F 00 64 00 00 00 C8 00 00 00 02 BC 02 00 00 00 00 00 00 2C 01 00 00 00 00 00 00", 0, "Race 100-200 for 700 300"),
        ("17 00 51 10 01 61 00 64 00 01 02 03 04 05 06 07 62 00 5A 00 0B 0C 0D 0E 0F 10 11", 0, "Cocks blue a, red b"),
        ("15 00 51 21 01 03 00 BC 02 00 00 00 00 00 00 04 00 84 03 00 00 00 00 00 00", 0, "Boxers red 3 700, blue 4 900"),
        ("79 00 10 00 67 32 00 07 00 00 00 62 00 41 00 00 42 00 88 13 00 00 00 00 00 00 06 00 00 00 09 0A 00 00 00 0B 00 00 00 01 00 00 00 02 00 00 00 03 00 00 00 15 00 00 00 16 00 00 00 17 00 00 00 18 00 00 00 19 00 00 00 88 13 00 00 00 00 00 00 20 03 00 00 00 00 00 00 28 00 00 00 01 91 01 02 00 00 00 3C 00 00 00 00 32 00 08 00 00 00 00 00 01 00 00 00 02 1E 00 00 00 00 23 00 00 00",
            0, "Me 8 friends of 50; hands 21 22 23 24 25; 401x2 for 60 s"),
    ];

    /// <summary>The messages above, for whoever wants real ones to damage.</summary>
    public static (int Id, byte[] Body)[] Samples { get; } =
    [
        .. Down.Select(d => Convert.FromHexString(d.Frame.Replace(" ", ""))).Select(b => (b[2] | b[3] << 8, b[4..])),
    ];

    [Fact]
    public void What_is_understood()
    {
        // What the recorder returns when a reader asks the screen for a player's data.
        ScreenRecorder.Answers["GetGamePlayerData"] = new GamePlayer.GamePlayerData();
        // The Odds, Cocks and Boxers rows write into data that must exist already, here one arena
        // and one ring.
        ChickenGameData.GetInstance().NewArenaData(1);
        BoxingGameController.InitFieldData(1);
        // The first Tax row expects 0 for this game, so nothing from elsewhere may be left in it.
        Client.Room.SetTaxGame(Game.PlayGame.HILO, 0);
        foreach (var (frame, game, meaning) in Down)
        {
            var bytes = Convert.FromHexString(frame.Replace(" ", ""));
            // Catches a slip in the table itself before the client gets blamed for it.
            Assert.Equal(bytes.Length - 4, bytes[0] | bytes[1] << 8);
            // The calls must be those of this row alone, and the game must be set before the frame
            // is read.
            ScreenRecorder.Calls.Clear();
            Game.CurrentGame = game;
            _packet.PacketReceived(bytes[2] | bytes[3] << 8, bytes[4..]);
            // The first word of the meaning picks the state to print. A row such as
            // "TableNewGame(0, 10000, ...)" matches no word and is compared with the recorded
            // calls, joined by blanks in their order. Ranking shows a derived value: the frame
            // holds 300 and 120, and the next update is due in the 180 seconds between them.
            Assert.Equal(meaning, meaning.Split(' ')[0] switch
            {
                "Ping" => Ping(GameNetwork.GetPing()),
                "Room" => Room(),
                "Lobby" => Lobby(),
                "Tax" => $"Tax {Client.Room.GetTaxGame(Game.PlayGame.NINEK)} {Client.Room.GetTaxGame(Game.PlayGame.HILO)}",
                "Bound" => $"Bound {Game.Me.isBindLorvanta} {Game.Me.isBindApple} {Game.Me.isBindLine}",
                "Ranking" => $"Ranking in {(Game.Ranking_AllMaxChip_NextUpdate - Clock.Local).TotalSeconds:0} s: "
                    + string.Join(", ", Game.Ranking_UserDataAll!.Select(u => $"{u.UserID} {u.Chip} {u.VIPLevel}")),
                "Mail" => string.Concat(Game.GameMessage.SysMsg!.Select(m =>
                    $"Mail {m.Msg_id} {m.Time} {m.Type} {m.Source} {m.Text} {m.Chip} {m.Gold} {m.Vip_Exp} {m.Unread} {string.Join(' ', m.items.Select(i => $"{i.Key}x{i.Value}"))}")),
                "Odds" => Odds(ChickenGameData.GetInstance().ArenaData[0]),
                "Today" => Today(UIFriend._FriendState),
                "Gift" => string.Concat(FriendGift._GiftList.Values.Select(Gift)),
                "Race" => Race(Tournament.GetData()),
                "Cocks" => Cocks(ChickenGameData.GetInstance().ArenaData[0]),
                "Boxers" => Boxers(BoxingGameController.Field),
                "Me" => Me(Game.Me),
                _ => string.Join(' ', ScreenRecorder.Calls),
            });
            // Runs what the message has put off, after the comparison, so it does not mix with
            // this row's calls or move the clock under its times.
            Loop.Frame();
            // That frame may have taken the table away. The next row needs one to receive its
            // calls, so a new recorder is opened if none is found.
            Game.SetSceneGame((ITableScene)(Scene.Find<ITableScene>() ?? (ITableScene)Open(ScreenRecorder.More())));
        }
    }

    static string Ping(Ping ping) => $"Ping {ping.PingSec} {ping.PingMax} {ping.PingTimeout}";
    /// <summary>
    /// Red comes first, then blue and draw, as in the frame: 5F 00 is 0.95, 6A FF is -1.5 and 20 03
    /// is 8.
    /// </summary>
    static string Odds(ChickenArenaData arena) => $"Odds {arena.CurrentRedRate} {arena.CurrentBlueRate} {arena.CurrentDrawRate}";
    static string Today(UIFriend.FriendState today) => $"Today {today.send_chip_count} got chips, {today.received_free_chip} became friends";
    /// <summary>
    /// A date that is missing prints as a bare "th", so the row fails on the text and not with an
    /// exception.
    /// </summary>
    static string Gift(FriendGift.Data gift) => $"Gift {gift.index} from {gift.user_id}: {gift.recieve_chip}, sent on the {gift.send_date?.Day}th, gone on the {gift.expire_date?.Day}th";
    static string Race(TournamentData race) => $"Race {race.startTime}-{race.endTime} for {string.Join(' ', race.rewardList!)}";
    static string Cocks(ChickenArenaData arena) => $"Cocks blue {arena.BlueChickenComponent.TypeName}, red {arena.RedChickenComponent.TypeName}";
    static string Boxers(BoxingFieldData ring) => $"Boxers red {ring.redBoxer.id} {ring.redBoxer.propoties?.total_gain_chip}, blue {ring.blueBoxer.id} {ring.blueBoxer.propoties?.total_gain_chip}";

    /// <summary>
    /// The client keeps the moment of expiry, so it is turned back into the seconds that the frame
    /// held, 3C or 60, and rounded to whole ones.
    /// </summary>
    static string Me(User.UserEntry me) => $"Me {me.FriendCount} friends of {me.FriendMax}; hands {me.ScoreTong} {me.ScoreStraightFlush} {me.ScoreXian} {me.ScoreStraight} {me.ScoreFlush}; "
        + string.Join(' ', me.Inv.Select(i => $"{i.ItemID}x{i.Quantity} for {(i.ExpireTime - Clock.Local).TotalSeconds:0} s"));

    static string Room()
    {
        var room = Game.GetRoom()!.Data;
        // An empty table adds nothing after the room. The second Room row relies on this: the
        // player seated by the row before must be gone, or he would still be printed.
        return $"Room {room.Cost} {room.CostMin}-{room.CostMax} {room.PlayerMax} {room.StartHand} {Game.CurrentGame} {Game.enterGame_RoomIndex}"
            + string.Concat(SceneGameData.TablePlayer.Select(s => $"; {s.Key}: {s.Value.LoginType} {s.Value.UserID} {s.Value.UserName} {s.Value.FirstName} {s.Value.LastName} "
                + $"{s.Value.Chip} {s.Value.Status} {s.Value.LastEffect} {s.Value.BotIdx} {string.Join(' ', s.Value.ListEquip.Select(e => $"{e.ItemID}@{e.Slot}"))} vip {s.Value.Vip}"));
    }

    static string Lobby()
    {
        static string Rooms(List<Room.PlayerCountData> rooms) => string.Join(' ', rooms.Select(r => $"{r.RoomCost}/{r.PlayerCount}"));
        // The 18 for NineK is not in the frame: it is the sum of the players in both card lists, 3
        // + 5 + 7 and 1 + 2. Chicken and boxing arrive as the numbers 8 and 9.
        return $"Lobby {Game.CCU} online: {Rooms(Game.CardsPlayer3)}, {Rooms(Game.CardsPlayer3_5)}, Hilo {Rooms(Game.HiloPlayer)}; "
            + $"NineK {Game.CCUNineK}, chicken {Game.CCUChicken}, boxing {Game.CCUBoxing}, {Game.CurrentGame} {Game.ChangeGameEnable}";
    }
}
