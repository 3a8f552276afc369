/*
 * Runs real clients against a running server, over sign-in, lost lines, restarts, broken files and
 * several windows on one folder. Client.Until reads up to the named message and returns all it
 * passed, with that one last, so a test can check both what came and what did not. Tests that
 * touch the world while the server runs mostly lock World.Gate, and they move time on with
 * World.Advance instead of waiting. Those about windows stop the inherited server first, write its
 * ports into settings.yaml and open HomeServer objects on the same folder; Comes and HasOwn wait
 * for what these do in the background.
 */
using System.Net;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using Velmora.LocalServer;

namespace Velmora.Tests.LocalServer;

/// <summary>What a client sees of the server, from the sign-in to a second window.</summary>
public sealed class ServerSessions : ServerTest
{
    [Fact]
    public async Task ASignInBringsEverythingInOrder()
    {
        using var client = await Client.SignIn(_server, "a@b.c");
        var names = (await client.Until("SC_USER_FIRST_PURCHASE_PACKAGE")).Select(seen => seen.Name).ToList();
        Assert.Equal(["SC_PING_CONFIG", "SC_USER_DATA"], names.Take(2));
        Assert.Equal(["SC_USER_ENTER_LOBBY", "SC_USER_NEWBIE_PACKAGE", "SC_USER_FIRST_PURCHASE_PACKAGE"], names.TakeLast(3));
        string[] before = ["SC_BIND_STATUS", "SC_USER_UPDATE_VIP_V2", "SC_USER_UPDATE_MUTED_USER", "SC_FRIEND_LIST", "SC_LOGIN_BONUS_DATA",
            "SC_DAILY_BONUS_DATA", "SC_SHOP_DATA", "SC_GAME_CONFIG", "SC_UPDATE_TAX", "SC_TOUR_CONFIG", "SC_TOUR_DATA"];
        // Says that each of them came somewhere between the first two and the last three, in
        // whatever order.
        Assert.Empty(before.Except(names));

        client.Send("CS_PING_TIME");
        // SC_BOXER_RANK belongs to the sign-in too, but comes after the message at which the first
        // Until stopped; the second one therefore finds it ahead of the answer to the ping.
        Assert.Equal(["SC_BOXER_RANK", "SC_PING_TIME"], (await client.Until("SC_PING_TIME")).Select(seen => seen.Name));
    }

    [Theory]
    [InlineData("wrong", "a@b.c")]
    [InlineData(null, "somebody@else.com")]
    public async Task OnlyATokenOfTheSameSignInLetsIn(string? token, string id)
    {
        using var client = await Client.Connect(_server);
        client.Login(id, token ?? _server.IssueToken("g2", "a@b.c"));
        Assert.Equal("SC_DIALOG_ERROR", (await client.UntilClosed()).Single().Name);
    }

    [Fact]
    public async Task ABoundSignInOpensTheSameAccountUnderItsOwnName()
    {
        using var client = await Client.Connect(_server);
        client.Login("u1", _server.IssueToken("ln", "u1"), type: "ln", name: "อนงค์");
        Assert.False(await Binds(client));
        var token = _server.IssueToken("g2", "a@b.c");
        Assert.True(await Binds(client));

        using var other = await Client.Connect(_server);
        other.Login("a@b.c", token, name: "a");
        // The second sign-in gives the name "a", but the account that it opens keeps its first
        // name. That there is still a single player shows that no second account was made.
        Assert.Equal("อนงค์", (await other.Until("SC_USER_DATA"))[^1].Values.Text("FirstName"));
        Assert.Single(_server.World.State.Players);

        using var third = await Client.Connect(_server);
        third.Login("u2", _server.IssueToken("ln", "u2"), type: "ln");
        Assert.False(await Binds(third));

        static async Task<bool> Binds(Client client)
        {
            client.Send("CS_BIND_ACCOUNT", ("platform", "g2"), ("id", "a@b.c"));
            return (await client.Until("SC_BIND_ACCOUNT_COMPLETE"))[^1].Values.Flag("result");
        }
    }

    /// <summary>
    /// One byte too many, a flag of 2, and a byte that the layout of the last message does not
    /// allow.
    /// </summary>
    [Theory]
    [InlineData("CS_PING_TIME", "00")]
    [InlineData("CS_PLAYER_SIT", "05 7C 15 00 00 00 00 00 00 02")]
    [InlineData("CS_USER_QUICK_JOIN_GAME_FALLBACK", "01 09")]
    public async Task ADamagedMessageEndsTheConnection(string name, string hex)
    {
        using var client = await Client.SignIn(_server, "a@b.c");
        // SendRaw takes the bytes as they are; these could not be made from values, because they
        // break the layout.
        client.SendRaw(Messages.Named(name).Id, Convert.FromHexString(hex.Replace(" ", "")));
        await client.UntilClosed();
    }

    [Fact]
    public async Task ALostLineComesBackToItsSeat()
    {
        // Leaving the block closes the connection without a word to the server, which is how these
        // tests lose a line.
        using (var client = await Client.SignIn(_server, "a@b.c"))
        {
            client.Send("CS_USER_QUICK_JOIN_GAME", ("cost_index", 1), ("basic_mode", 0), ("AutoSit", true), ("game", 0));
            await client.Until("SC_PLAYER_SIT");
        }
        // He signs in with status 1, as one who comes back, and is led into his room without
        // asking for it.
        using var again = await Client.SignIn(_server, "a@b.c", status: 1);
        var entry = (await again.Until("SC_USER_ENTER_ROOM"))[^1].Values;
        var me = _server.World.State.Players.Single();
        Assert.Contains(((List<object>)entry["players"]!).Cast<Fields>(), player => player.Long("UserID") == me.UserID);

        again.Send("CS_PLAYER_STAND");
        again.Send("CS_USER_LEAVE_ROOM");
        var left = await again.Until("SC_USER_ENTER_LOBBY");
        Assert.Contains(left, seen => seen.Name == "SC_PLAYER_STAND");
        // The last balance counts, because several may have come. The full 1,000,000 shows that
        // his stack came back when he stood up.
        Assert.Equal(1_000_000, left.Last(seen => seen.Name == "SC_USER_UPDATE_CHIP").Values.Long("Chip"));
    }

    [Theory]
    [InlineData("CHICKEN")]
    [InlineData("BOXING")]
    public async Task ABetOutlivesALostLineAndAKilledServer(string kind)
    {
        using (var client = await Client.SignIn(_server, "a@b.c"))
        {
            // The message for CHICKEN carries a game, the one for BOXING has no fields.
            var game = kind == "CHICKEN" ? new (string, object?)[] { ("game", 5) } : [];
            client.Send($"CS_USER_QUICK_JOIN_ROOM_{kind}", game);
            await client.Until($"SC_USER_ENTER_ROOM_{kind}");
            client.Send($"CS_PLAYER_SIT_{kind}");
            await client.Until($"SC_PLAYER_SIT_{kind}");
            // The server's own threads work on the world as well, so the room is read and moved
            // under the gate. Small steps of 0.5 bring the first arena to an open round 0 without
            // jumping far past its start.
            lock (_server.World.Gate)
            {
                var room = (ArenaRoom)_server.World.State.Players.Single().Room!;
                while (!room.Arenas[0].IsOpen || room.Arenas[0].Round > 0)
                    room.Clock.Advance(0.5);
            }
            client.Send($"CS_PLAYER_BET_{kind}", (kind == "CHICKEN" ? "arena" : "field", 0), ("chips", 60_000), ("side", 2));
            // Other chip updates may come before his own bet is booked. The loop passes over them
            // until 1,000,000 less 60,000 is left.
            while ((await client.Until($"SC_PLAYER_UPDATE_CHIP_{kind}"))[^1].Values.Long("UserChip") != 940_000)
            {
            }
        }
        using (var again = await Client.SignIn(_server, "a@b.c", status: 1))
        {
            var entry = await again.Until($"SC_PLAYER_UPDATE_CHIP_{kind}");
            Assert.Contains(entry, seen => seen.Name == $"SC_PLAYER_SIT_{kind}");
            // The L matters: the unpacked chips are boxed longs, and a boxed long does not equal a
            // boxed int of the same size.
            Assert.Contains(entry, seen => seen.Values.Values.Contains(60_000L));
        }
        await _server.DisposeAsync();
        await (_server = Make()).Start();
        // The fight was never decided, so the new server gives the stake back: 940,000 and 60,000
        // make 1,000,000 again.
        Assert.Equal(1_000_000, _server.World.State.Players.Single().Chip);
    }

    /// <summary>He watches: to sit down he would have to buy some.</summary>
    [Theory]
    [InlineData(PlayGame.HILO)]
    [InlineData(PlayGame.TAOPUPLA)]
    public async Task WhoHasAllHisChipsOnADiceBoardComesBackToIt(PlayGame game)
    {
        using var client = await Client.SignIn(_server, "a@b.c");
        await client.Until("SC_USER_ENTER_LOBBY");
        var me = _server.World.State.Players.Single();
        // Set so low that a single bet takes everything he has.
        lock (_server.World.Gate)
            me.Chip = 10_000;
        var board = await Join();
        // Time for the board to open for bets before he places his.
        lock (_server.World.Gate)
            _server.World.Advance(TimeSpan.FromSeconds(5));
        client.Send("CS_PLAYER_PLAY", ("cmd", 1), ("chip", 10_000));
        client.Send("CS_USER_LEAVE_ROOM");
        await client.Until("SC_USER_ENTER_LOBBY");
        Assert.Equal((0, 10_000), (me.Chip, me.ChipInGame));

        // other boards are livelier by now
        lock (_server.World.Gate)
            board!.Company.ToList().ForEach(board.Stand);
        Assert.Equal(board, await Join());
        Assert.Null(board.SeatOf(me));
        lock (_server.World.Gate)
            _server.World.Advance(TimeSpan.FromSeconds(30));
        // The message gives his net result. If the 10,000 are lost, it says -10,000 and his
        // balance is 0; either way nothing may stay behind in the game.
        var won = (await client.Until("SC_GAME_END_HILO"))[^1].Values.Long("chip");
        Assert.Equal((10_000 + won, 0), (me.Chip, me.ChipInGame));

        async Task<TableRoom?> Join()
        {
            client.Send("CS_USER_QUICK_JOIN_GAME", ("cost_index", 0), ("basic_mode", 0), ("AutoSit", true), ("game", (int)game));
            // Messages of one client are answered in turn. Once the ping is back, the wish to join
            // has been dealt with, and me.Room can be read.
            client.Send("CS_PING_TIME");
            Assert.DoesNotContain(await client.Until("SC_PING_TIME"), static seen => seen.Name == "SC_DIALOG_CODE");
            return me.Room as TableRoom;
        }
    }

    /// <summary>A ladder's match waits for its player, however long that takes.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task EachLossKeepsTheSeatForItsWholeTime(bool ladder)
    {
        // He is away for 10 seconds three times, 30 in all, and must still have his seat, so the
        // time starts anew with each loss. Five seconds more make 15 since the last one: by then a
        // seat at a common table is given up, while that of the ladder is kept.
        for (var losses = 0; losses < 3; losses++)
        {
            using (var client = await Client.SignIn(_server, "a@b.c", status: 1))
            {
                // The first visit alone asks for a room. On the later ones SC_USER_ENTER_ROOM has
                // to come by itself.
                if (losses == 0 && ladder)
                {
                    client.Send("CS_USER_TOUR_REGISTER", ("tour_id", 1));
                    await client.Until("SC_TOUR_REGISTER");
                    lock (_server.World.Gate)
                        _server.World.Advance(TimeSpan.FromSeconds(8));
                }
                else if (losses == 0)
                    client.Send("CS_USER_QUICK_JOIN_GAME", ("cost_index", 1), ("basic_mode", 0), ("AutoSit", true), ("game", 0));
                await client.Until("SC_USER_ENTER_ROOM");
            }
            // The server notices a closed line a little later. Time moved on before that would not
            // count as time away.
            while (_server.World.Online.Any())
                await Task.Delay(1);
            lock (_server.World.Gate)
                _server.World.Advance(TimeSpan.FromSeconds(10));
        }
        var me = _server.World.State.Players.Single();
        Assert.NotNull(me.Room);
        lock (_server.World.Gate)
            _server.World.Advance(TimeSpan.FromSeconds(5));
        Assert.Equal(ladder, me.Room != null);
    }

    [Fact]
    public async Task FriendsHearOnlyOfWhoStaysAway()
    {
        using var friend = await Client.SignIn(_server, "a@b.c");
        await friend.Until("SC_USER_ENTER_LOBBY");
        for (var losses = 0; losses < 3; losses++)
        {
            using (var client = await Client.SignIn(_server, "b@b.c", status: 1))
                await client.Until("SC_USER_ENTER_LOBBY");
            while (_server.World.Online.Count() > 1)
                await Task.Delay(1);
            lock (_server.World.Gate)
            {
                // Players[0] is the friend, who signed in first. The friendship begins after the
                // other's first visit, so that of his three sign-ins the last two are reported.
                _server.World.State.Players[0].Social.Friends.Add(_server.World.State.Players[1].UserID);
                _server.World.Advance(TimeSpan.FromSeconds(3));
            }
        }
        // Had an absence of 3 seconds been reported, a false would stand between these two and
        // fail the test.
        for (var returns = 0; returns < 2; returns++)
            Assert.True((await friend.Until("SC_FRIEND_STATUS"))[^1].Values.Flag("status"));
        // A list that said otherwise would take his invitation with it.
        Assert.True(await IsListed());
        // Now he has been away for 6 seconds, and his friend hears of it. The limit lies somewhere
        // between 3 and 6.
        lock (_server.World.Gate)
            _server.World.Advance(TimeSpan.FromSeconds(3));
        Assert.False((await friend.Until("SC_FRIEND_STATUS"))[^1].Values.Flag("status"));
        Assert.False(await IsListed());

        // Asks for a fresh list and reads the other player's status from it. Single also fails if
        // he is missing or listed twice.
        async Task<bool> IsListed()
        {
            friend.Send("CS_REQUEST_FRIEND_LIST");
            return ((List<object>)(await friend.Until("SC_FRIEND_LIST"))[^1].Values["friends"]!).Cast<Fields>().Single(one => one.Int("user_id") == _server.World.State.Players[1].UserID).Flag("status");
        }
    }

    [Theory]
    [InlineData("sent")]
    [InlineData("received")]
    public async Task WhoDeletesHisAccountLeavesNoRequestBehind(string list)
    {
        using var me = await Client.SignIn(_server, "a@b.c");
        await me.Until("SC_USER_ENTER_LOBBY");
        using var other = await Client.SignIn(_server, "b@b.c");
        await other.Until("SC_USER_ENTER_LOBBY");
        var players = _server.World.State.Players;
        var gone = players[1].UserID;
        if (list == "sent")
            me.Send("CS_FRIEND_INVITE", ("user_id", gone));
        else
            other.Send("CS_FRIEND_INVITE", ("user_id", players[0].UserID));
        // The invitation may travel on the other connection and be dealt with after the first
        // question, so the question is repeated until the list shows it.
        do
            me.Send("CS_REQUEST_INVITE_LIST");
        while (!await IsThere());
        other.Send("CS_DELETE_ACCOUNT");
        // Nothing is asked here. The loop reads on through the lists that still name him, until
        // the server sends one from which he is gone.
        while (await IsThere())
        {
        }

        async Task<bool> IsThere() =>
            ((List<object>)(await me.Until("SC_FRIEND_REQUEST_LIST"))[^1].Values[list]!).Cast<Fields>().Any(one => one.Int("user_id") == gone);
    }

    [Fact]
    public async Task ASecondSignInTellsTheFirstWhyItEnds()
    {
        using var first = await Client.SignIn(_server, "a@b.c");
        await first.Until("SC_USER_ENTER_LOBBY");
        using var second = await Client.SignIn(_server, "a@b.c");
        // The reason has to be the last thing the first client reads before its line is closed.
        Assert.Equal("SC_DIALOG_ERROR", (await first.UntilClosed())[^1].Name);
        second.Send("CS_PING_TIME");
        await second.Until("SC_PING_TIME");
    }

    [Fact]
    public async Task FramesArriveWholeWhereverTheyAreCut()
    {
        // The long sign-in is sent in pieces of 700 bytes, a short answer byte by byte, and after
        // that several frames may go out together. The client must find the same messages in each
        // case.
        _server.World.Faults.CutEvery = 700;
        using var client = await Client.SignIn(_server, "a@b.c");
        await client.Until("SC_USER_ENTER_LOBBY");
        _server.World.Faults.CutEvery = 1;
        client.Send("CS_USER_INFO");
        await client.Until("SC_USER_UPDATE_INFO");
        (_server.World.Faults.CutEvery, _server.World.Faults.JoinFor) = (0, TimeSpan.FromMilliseconds(20));
        client.Send("CS_REQUEST_FRIEND_LIST");
        await client.Until("SC_FRIEND_STATE");
    }

    [Fact]
    public async Task AccountsOutliveTheServerAndItsRefusals()
    {
        // The same token is used again after the restart, so it too has to outlive the server.
        var token = _server.IssueToken("g2", "a@b.c");
        using (var client = await Client.Connect(_server))
        {
            client.Login("a@b.c", token);
            await client.Until("SC_USER_ENTER_LOBBY");
            client.Send("CS_USER_FIRST_NAME_CHANGE", ("new_name", "อนงค์"));
            client.Send("CS_EVENT_CODE", ("code", "WELCOME"));
            // He starts with 1,000,000, the code adds 100,000, and the gift takes 1,000,000. The
            // remaining 100,000 are partly at a table when the server sends him away, and must be
            // whole again at the next start.
            client.Send("CS_SEND_DONATE", ("chip", 1_000_000), ("message", "ทำบุญ"));
            await client.Until("SC_SEND_DONATE_HISTORY");
            client.Send("CS_USER_QUICK_JOIN_GAME", ("cost_index", 1), ("basic_mode", 0), ("AutoSit", true), ("game", 0));
            await client.Until("SC_USER_UPDATE_CHIP");

            await _server.Refuse(TimeSpan.FromMilliseconds(1));
            await client.UntilClosed();
        }
        await _server.DisposeAsync();
        await (_server = Make()).Start();
        using var later = await Client.Connect(_server);
        // whatever the sign-in calls him
        later.Login("a@b.c", token, name: "a");
        var me = (await later.Until("SC_USER_DATA"))[^1].Values;
        Assert.Equal(("อนงค์", 100_000), (me.Text("FirstName"), me.Long("Chip")));
    }

    [Fact]
    public async Task WhatAPlayerWasToldOutlivesAKilledServer()
    {
        using var client = await Client.SignIn(_server, "a@b.c");
        await client.Until("SC_USER_ENTER_LOBBY");
        Assert.Equal(1_000_000, Kept().Chip);
        client.Send("CS_EVENT_CODE", ("code", "WELCOME"));
        await client.Until("SC_USER_UPDATE_CHIP");
        // Read at once, with no waiting: by the time he is told of his new chips, they must
        // already be on the disk.
        Assert.Equal(1_100_000, Kept().Chip);
    }

    [Fact]
    public async Task AnAnswerThatCannotBeWrittenIsLeftOut()
    {
        // A negative tax does not fit the layout of SC_UPDATE_TAX, so this one message can't be
        // packed. The sign-in has to go on to the lobby without it.
        _server.World.Contents.Tax[PlayGame.KANG] = -1;
        using var client = await Client.SignIn(_server, "a@b.c");
        var seen = await client.Until("SC_USER_ENTER_LOBBY");
        Assert.DoesNotContain(seen, seen => seen.Name == "SC_UPDATE_TAX" && seen.Values.Int("game") == (int)PlayGame.KANG);
        // RemoveAll counts the line and takes it out of the log in one go.
        Assert.Equal(1, _log.RemoveAll(line => line.StartsWith("SC_UPDATE_TAX to connection 1 failed")));
    }

    [Fact]
    public async Task AFullDiskStopsNothingAndThePlayerIsTold()
    {
        await _server.DisposeAsync();
        // a folder in a file's place takes as little as a full disk
        File.Delete(Path.Combine(_folder, "frames.log"));
        Directory.CreateDirectory(Path.Combine(_folder, "frames.log"));
        await (_server = Make()).Start();
        using var client = await Client.SignIn(_server, "a@b.c");
        await client.Until("SC_USER_ENTER_LOBBY");

        // A folder in the place of state.json.new keeps the state from being written, while
        // state.json with the 1,000,000 stays readable.
        var full = Directory.CreateDirectory(Path.Combine(_folder, "state.json.new"));
        client.Send("CS_EVENT_CODE", ("code", "WELCOME"));
        await client.Until("SC_USER_UPDATE_CHIP");
        lock (_server.World.Gate)
            _server.World.Advance(TimeSpan.FromSeconds(60));
        // The game went on and he was given his chips, but the disk still has the old balance.
        // After a minute of the world's time he is told so.
        await client.Until("SC_ANNOUNCE");
        Assert.Equal(1_000_000, Kept().Chip);

        full.Delete();
        // No new change of the account is needed for the state to be written; up to a minute of
        // real time is allowed for it.
        for (var waited = 0; waited < 600 && Kept().Chip != 1_100_000; waited++)
            await Task.Delay(100);
        Assert.Equal(1_100_000, Kept().Chip);
        lock (_server.World.Gate)
            _server.World.Advance(TimeSpan.FromSeconds(60));
        // A further minute has passed with the disk in order. Whatever was announced in it would
        // arrive before the answer to the ping.
        client.Send("CS_PING_TIME");
        Assert.DoesNotContain(await client.Until("SC_PING_TIME"), seen => seen.Name == "SC_ANNOUNCE");
    }

    [Fact]
    public async Task WhoAsksWithoutListeningOrNeverSignsInIsLetGo()
    {
        using var other = await Client.SignIn(_server, "d@e.f");
        await other.Until("SC_USER_ENTER_LOBBY");
        // with those who come from now on
        _server.World.Settings.Patience = 1;
        using var silent = await Client.Connect(_server);
        using var deaf = await Client.SignIn(_server, "a@b.c");
        // Sends without ever reading the answers. Send may block once the buffers are full, hence
        // a task of its own; the IOException comes when the server has closed the line, and is the
        // way out of the endless loop.
        var flood = Task.Run(() =>
        {
            try
            {
                while (true)
                    deaf.Send("CS_REQUEST_MESSAGE_SYSTEM");
            }
            catch (IOException)
            {
            }
        });
        // others are served meanwhile
        other.Send("CS_USER_INFO");
        await other.Until("SC_USER_UPDATE_INFO");
        await silent.UntilClosed();
        // Ends when the server has let the deaf one go. A server that kept him would run into the
        // 60 seconds.
        await flood.WaitAsync(TimeSpan.FromSeconds(60));
        // The one who signed in properly, and reads, must have kept his connection through all
        // this.
        other.Send("CS_PING_TIME");
        await other.Until("SC_PING_TIME");
    }

    [Fact]
    public async Task TheSecondWindowTakesOverWhenTheFirstCloses()
    {
        await _server.DisposeAsync();
        // Both windows are to use the ports of the stopped server, so the first can take them and
        // the second finds it there.
        File.WriteAllText(Path.Combine(_folder, "settings.yaml"), $"ports: [{_server.Ports[0]}]\nweb_port: {_server.WebPort}\n");
        var first = Open(_folder);
        await first.Ready;
        await using var second = Open(_folder);
        await second.Ready;
        // Both are ready to play, but the second one uses the server of the first. Once that has
        // gone, it has to start its own without being asked.
        Assert.Equal((true, false), (first.HasOwn, second.HasOwn));
        await first.DisposeAsync();
        await HasOwn(second);
    }

    [Fact]
    public async Task AWindowWaitsForTheServerThatAnotherOneIsStarting()
    {
        await _server.DisposeAsync();
        File.WriteAllText(Path.Combine(_folder, "settings.yaml"), $"ports: [{_server.Ports[0]}]\nweb_port: {_server.WebPort}\n");
        // Made but not started: this is enough for the second window to leave the folder alone,
        // though nobody can be served yet.
        await using var first = new GameServer(Settings.Load(_folder), Note);
        await using var second = Open(_folder);
        // Waits a second for something that must not happen, which is why the delay is the usual
        // end of it.
        await Task.WhenAny(second.Ready, Task.Delay(1000));
        Assert.False(second.Ready.IsCompleted);
        await first.Start();
        await second.Ready;
        Assert.False(second.HasOwn);
    }

    [Fact]
    public async Task OnlyAHeldLockMeansThatAnotherWindowHasTheServer()
    {
        // The file can't be opened for writing while it is read-only, whether or not a server is
        // running. The answer has to be yes while the server holds it and no afterwards, though
        // the file is still there.
        var file = new FileInfo(Path.Combine(_folder, "server.lock")) { IsReadOnly = true };
        Assert.True(GameServer.IsRunning(_folder));
        await _server.DisposeAsync();
        Assert.False(GameServer.IsRunning(_folder));

        file.IsReadOnly = false;
        file.Delete();
        // a file that leads to itself can be opened as little as one on a disk that takes nothing
        file.CreateAsSymbolicLink(file.FullName);
        File.WriteAllText(Path.Combine(_folder, "settings.yaml"), $"ports: [{_server.Ports[0]}]\nweb_port: {_server.WebPort}\n");
        await using var home = Open(_folder);
        // A lock that can't be opened at all is a fault of its own, not a sign of another window.
        // It is logged with the path of the file, and the window goes on trying until the file is
        // out of the way.
        await Comes(() => home.Fault != null);
        Assert.Contains(_log, line => line.Contains(file.FullName));
        file.Delete();
        await HasOwn(home);
    }

    [Fact]
    public async Task TheServerBehindAWindowComesWhenItsPortsAreFree()
    {
        await _server.DisposeAsync();
        // Port 0 lets the system choose a free port, which then stays taken as the web port of the
        // settings.
        var somebody = new TcpListener(IPAddress.Loopback, 0);
        somebody.Start();
        File.WriteAllText(Path.Combine(_folder, "settings.yaml"), $"ports: [{_server.Ports[0]}]\nweb_port: {((IPEndPoint)somebody.LocalEndpoint).Port}\n");
        // With an empty map of ports the window does not move to others, so it can do nothing but
        // wait for the taken one.
        await using var home = new HomeServer(_folder, new Dictionary<int, int>(), Note);
        await Comes(() => home.Fault != null);
        // or the game would go on at somebody's server
        Assert.False(home.HasOwn || home.Ready.IsCompleted);
        somebody.Stop();
        await HasOwn(home);
    }

    [Fact]
    public async Task OnlyWhoStartsTheServerHearsOfASlip()
    {
        File.WriteAllText(Path.Combine(_folder, "settings.yaml"), "spede: 2\n");
        await using var home = Open(_folder);
        await Comes(() => home.Ready.IsCompleted || home.Fault != null);
        // The inherited server still runs on this folder. The window uses it and has no need of
        // the settings, so the misspelt key does not trouble it.
        Assert.Null(home.Fault);
        await _server.DisposeAsync();
        // With that server gone the window must start one itself, and now it meets the slip.
        await Comes(() => home.Fault != null);
    }

    [Fact]
    public async Task ASlipAtTheStartLeadsNoWindowToSomebodyElsesServer()
    {
        await _server.DisposeAsync();
        var settings = Path.Combine(_folder, "settings.yaml");
        File.WriteAllText(settings, "spede: 2\n");
        // Makes sure that 12080 is taken. If the listener can't start, another program has the
        // port already, which serves the test as well.
        using var somebody = new TcpListener(IPAddress.Loopback, 12080);
        try
        {
            somebody.Start();
        }
        catch (SocketException)
        {
            // somebody is there already
        }
        // The settings can't be read, and still the map must not send the game to 12080, where
        // somebody else answers.
        var ports = HomePorts.Find(_folder);
        Assert.NotEqual(12080, ports[12080]);

        File.WriteAllText(settings, $"ports: [{_server.Ports[0]}]\nweb_port: {_server.WebPort}\n");
        // The window keeps the map made while the settings were broken. It must come up on the
        // mended ports all the same, and a new search then finds the web port where the settings
        // have it.
        await using var home = new HomeServer(_folder, ports, Note);
        await HasOwn(home);
        Assert.Equal(_server.WebPort, HomePorts.Find(_folder)[_server.WebPort]);
    }

    [Theory]
    [InlineData("speed: 0", 1)]
    [InlineData("speed: 1\npatience: 0", 2)]
    [InlineData("hours_ahead: 1e9", 1)]
    [InlineData("ports: [5, 5]\nweb_port: 6", 1)]
    [InlineData("ports: [5, 70000]", 1)]
    [InlineData("ports: [5, -6]", 1)]
    [InlineData("# ports: and\nports: [5, 6]\nweb_port: 6", 3)]
    [InlineData("speed: 1\nports: [5, 12080]", 2)]
    [InlineData("web_port: 0", 1)]
    public void WhatNobodyCouldPlayWithIsASlipToo(string settings, int line)
    {
        var file = Path.Combine(_folder, "settings.yaml");
        File.WriteAllText(file, settings);
        Assert.StartsWith($"{file}, line {line}: ", Assert.Throws<IOException>(() => Settings.Load(_folder)).Message);
    }

    /// <summary>
    /// Looks the ports up at the moment of opening, as a new window does; what the settings say
    /// later is not in its map.
    /// </summary>
    HomeServer Open(string folder) => new(folder, HomePorts.Find(folder), Note);

    [Fact]
    public async Task ASecondUserOfTheMachineHasAServerOfHisOwn()
    {
        await _server.DisposeAsync();
        var settings = $"ports: [{_server.Ports[0]}]\nweb_port: {_server.WebPort}\n";
        // A second folder stands for the second user. Both have the same settings, so the second
        // one finds the ports taken and has to move to others.
        var folders = new[] { _folder, Directory.CreateTempSubdirectory("velmora-other").FullName };
        var homes = new List<HomeServer>();
        foreach (var folder in folders)
        {
            File.WriteAllText(Path.Combine(folder, "settings.yaml"), settings);
            homes.Add(Open(folder));
            await HasOwn(homes[^1]);
            // as his next window sees it
            Assert.Equal(homes[^1].Own!.Ports[0], HomePorts.Find(folder)[_server.Ports[0]]);
        }
        Assert.Equal(_server.Ports[0], homes[0].Own!.Ports[0]);
        // The first keeps the ports of the settings, the second is moved; neither ends up as a
        // guest in the other's server.
        Assert.NotEqual(homes[0].Own!.WebPort, homes[1].Own!.WebPort);
        foreach (var home in homes)
            await home.DisposeAsync();
        // This folder was made by the test itself and is removed after both servers have let go of
        // their files.
        Directory.Delete(folders[1], true);
    }

    /// <summary>Linux keeps the low ports for itself, unless a program has a right to them, as one that runs as root.</summary>
    [Fact]
    public async Task PortsThatTheSystemKeepsForItselfArePassedOver()
    {
        const int Low = 1000, RightToLowPorts = 1 << 10;
        // Elsewhere, or where the system leaves port 1000 to everybody, there is nothing to test.
        if (!OperatingSystem.IsLinux() || int.Parse(File.ReadAllText("/proc/sys/net/ipv4/ip_unprivileged_port_start")) <= Low)
            return;
        await _server.DisposeAsync();
        File.WriteAllText(Path.Combine(_folder, "settings.yaml"), $"ports: [{_server.Ports[0]}]\nweb_port: {Low}\n");
        IReadOnlyDictionary<int, int>? ports = null;
        // rights are a thread's own
        var other = new Thread(() =>
        {
            var (version, rights) = (new[] { 0x20080522, 0 }, new int[6]);
            Assert.Equal(0, capget(version, rights));
            // The first of the six numbers holds the rights in force for the thread. Clearing this
            // one bit lets the test run as root too; the 0 next to the version means the calling
            // thread.
            rights[0] &= ~RightToLowPorts;
            Assert.Equal(0, capset(version, rights));
            ports = HomePorts.Find(_folder);
        });
        other.Start();
        // Waits for the thread, since ports is filled there and read here.
        other.Join();
        Assert.InRange(ports![Low], 1024, 9999);
        // All ports move by the same distance. If 1000 became 2000, the other port would have to
        // be 1000 higher as well.
        Assert.Equal(ports[Low] - Low, ports[_server.Ports[0]] - _server.Ports[0]);
    }

    /// <summary>
    /// Returns 0 on success and writes the rights into the array, hence the Out; capset below just
    /// reads them.
    /// </summary>
    [DllImport("libc")]
    static extern int capget(int[] version, [In, Out] int[] rights);

    [DllImport("libc")]
    static extern int capset(int[] version, int[] rights);

    [Fact]
    public async Task AccountsAreForTheirUserAlone()
    {
        if (OperatingSystem.IsWindows())
            return;
        using var client = await Client.SignIn(_server, "a@b.c");
        await client.Until("SC_USER_ENTER_LOBBY");
        var folder = Path.Combine(_folder, "new");
        // Called for the folder that it makes, which must be open to its owner alone: read and
        // write as for the two files, and execute, without which a folder can't be entered.
        Settings.Load(folder);
        const UnixFileMode ReadWrite = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        Assert.Equal(ReadWrite, File.GetUnixFileMode(Path.Combine(_folder, "state.json")));
        Assert.Equal(ReadWrite, File.GetUnixFileMode(Path.Combine(_folder, "frames.log")));
        Assert.Equal(ReadWrite | UnixFileMode.UserExecute, File.GetUnixFileMode(folder));
    }

    [Theory]
    [InlineData("contents.yaml", "new_account: 5\n")]
    [InlineData("contents.yaml", "crowd: -1\n")]
    // seen only once the ports are taken
    [InlineData("script.txt", "neither cards nor a move\n")]
    [InlineData("script.txt", null)]
    public async Task ABrokenFileHoldsUpTheServerOnlyUntilItIsMended(string name, string? text)
    {
        await _server.DisposeAsync();
        var file = Path.Combine(_folder, name);
        // The settings name a script in each row, so a good, empty one is there first; the row
        // then spoils or deletes one of the two files.
        File.WriteAllText(Path.Combine(_folder, "script.txt"), "");
        if (text == null)
            File.Delete(file);
        else
            File.WriteAllText(file, text);
        File.WriteAllText(Path.Combine(_folder, "settings.yaml"), $"ports: [{_server.Ports[0]}]\nweb_port: {_server.WebPort}\nscript: script.txt\n");
        await using var home = new HomeServer(_folder, new Dictionary<int, int>(), Note);
        await Comes(() => home.Fault != null);
        Assert.Contains(file, home.Fault!.Message);
        Assert.False(home.HasOwn || home.Ready.IsCompleted);
        // An empty file is valid for both, and the window has to pick it up by itself.
        File.WriteAllText(file, "");
        await HasOwn(home);
    }

    [Fact]
    public async Task AccountsThatSomebodyHasOpenAreWaitedFor()
    {
        using (var client = await Client.SignIn(_server, "a@b.c"))
            await client.Until("SC_USER_ENTER_LOBBY");
        await _server.DisposeAsync();
        // An older copy without any players lies ready. Taking it because the real file is held
        // would cost everybody his account.
        File.WriteAllBytes(Path.Combine(_folder, "state.old.json"), new State().ToBytes());
        File.WriteAllText(Path.Combine(_folder, "settings.yaml"), $"ports: [{_server.Ports[0]}]\nweb_port: {_server.WebPort}\n");
        await using var scanned = InTheWay.Hold(State.FileOf(_folder));
        await using var home = Open(_folder);
        await home.Ready;
        // As long as the file is held, the window becomes ready without a server of its own.
        Assert.False(home.HasOwn);
        await scanned.DisposeAsync();
        await HasOwn(home);
        // One player: the accounts came from the file that was waited for, not from the empty
        // copy.
        Assert.Single(home.Own!.World.State.Players);
    }

    static Task HasOwn(HomeServer home) => Comes(() => home.HasOwn);

    /// <summary>
    /// Looks ten times a second for up to a minute of real time. The condition is asked once more
    /// at the end, so a wait that ran out fails here, and one that stops holding in between does
    /// too.
    /// </summary>
    static async Task Comes(Func<bool> what)
    {
        for (var waited = 0; waited < 600 && !what(); waited++)
            await Task.Delay(100);
        Assert.True(what());
    }

    [Fact]
    public async Task OnlyTheSettingsMakeAGameMaster()
    {
        using var anybody = await Client.SignIn(_server, "a@b.c");
        anybody.Send("CS_SEND_CHAT", ("mode", 255), ("text", "chip 5"), ("type", 0), ("recipient", 0));
        anybody.Send("CS_PING_TIME");
        var answers = await anybody.Until("SC_PING_TIME");
        Assert.DoesNotContain(answers, seen => seen.Name == "SC_USER_UPDATE_CHIP");
        // Instead of chips he gets one line of chat that shows what to write into the settings,
        // with his own sign-in filled in.
        Assert.Contains("game_masters: [\"g2:a@b.c\"]", Assert.Single(answers, seen => seen.Name == "SC_CHAT").Values.Text("message"));

        await _server.DisposeAsync();
        // The same account on a server whose settings name it: 5 chips are added to the 1,000,000
        // kept from before.
        await (_server = Make("g2:a@b.c")).Start();
        using var master = await Client.SignIn(_server, "a@b.c");
        master.Send("CS_SEND_CHAT", ("mode", 255), ("text", "chip 5"), ("type", 0), ("recipient", 0));
        Assert.Equal(1_000_005, (await master.Until("SC_USER_UPDATE_CHIP"))[^1].Values.Long("Chip"));
    }

    [Fact]
    public async Task EveryQuestionOfTheLobbyIsAnswered()
    {
        using var client = await Client.SignIn(_server, "a@b.c");
        (string, string)[] questions =
        [
            ("CS_FRIEND_REQUEST_GIFT", "SC_FRIEND_GIFT_LIST"), ("CS_REQUEST_FRIEND_LIST", "SC_FRIEND_STATE"),
            ("CS_REQUEST_RECOMMENDED_LIST", "SC_FRIEND_RECOMMENDED_LIST"), ("CS_REQUEST_INVITE_LIST", "SC_FRIEND_REQUEST_LIST"),
            ("CS_REQUEST_BLOCK_LIST", "SC_FRIEND_BLOCK_LIST"), ("CS_REQUEST_MESSAGE_UNREAD", "SC_MESSAGE_RESPONE_UNREAD"),
            ("CS_REQUEST_MESSAGE_SYSTEM", "SC_MESSAGE_RESPONE_SYSTEM_V2"), ("CS_REQUEST_MESSAGE_USER_LIST", "SC_MESSAGE_USER_LIST"),
            ("CS_PIAP_REQUEST_WHEEL", "SC_SEND_WHEEL_DATA"), ("CS_USER_REQUEST_MAXIMUM_CHIP", "SC_USER_RESPONE_ALL_MAXIMUM_CHIP"),
            ("CS_USER_REQUEST_GAME_MAXIMUM_CHIP", "SC_USER_RESPONE_TOURNAMENT_POKDENG"),
            ("CS_USER_REQUEST_GAME_MAXIMUM_CHIP_PAST7", "SC_USER_RESPONE_TOURNAMENT_PASS_POKDENG"),
            ("CS_REQUEST_LOTTO_STOCK_HISTORY", "SC_SEND_LOTTO_STOCK_HISTORY"), ("CS_REQUEST_RECOMMENDED_NUMBER", "SC_SEND_LOTTO_STOCK_RECOMMENDED_NUMBER"),
            ("CS_PIGGY_REQUEST_DATA", "SC_PIGGY_BREAK_PROMO"), ("CS_REQUEST_DONATE_RANKING", "SC_SEND_DONATE_RANKING"),
            ("CS_USER_REQUEST_ROOM_LIST_CHICKEN", "SC_USER_ROOM_LIST_CHICKEN"), ("CS_USER_REQUEST_ROOM_LIST_BOXING", "SC_USER_ROOM_LIST_BOXING"),
        ];
        // One question at a time, without values. Other messages may come in between, as long as
        // the expected answer follows.
        foreach (var (question, answer) in questions)
        {
            client.Send(question);
            await client.Until(answer);
        }
    }

    [Fact]
    public async Task NothingThatFitsTheLayoutsDoesHarm()
    {
        var random = new Random(5);
        // Left out are the login, which each visit has done already, the ping, which marks the end
        // of a visit, and the deletion, which would do away with the account that the visits are
        // to wear out.
        var questions = Messages.All.Where(message => message.Up && message.Name is not ("CS_LOGIN" or "CS_PING_TIME" or "CS_DELETE_ACCOUNT")).ToArray();
        for (var visit = 0; visit < 60; visit++)
        {
            // all that was done to the account must still let it in
            using var client = await Client.SignIn(_server, visit % 3 == 0 ? "a@b.c" : "d@e.f", status: visit % 2);
            for (var i = 0; i < 200; i++)
            {
                var question = questions[random.Next(questions.Length)];
                client.Send(question.Name, [.. question.Fields.Select(field => (field.Name, (object?)Any(field)))]);
            }
            // The answer comes after the 200 messages have been dealt with, and proves that none
            // of them ended the connection.
            client.Send("CS_PING_TIME");
            await client.Until("SC_PING_TIME");
        }

        // nobody sends these any more
        _log.RemoveAll(line => line.EndsWith("has no answer yet") && !line.Contains("CHICKEN") && !line.Contains("BOXING"));

        // Makes a value that the field's layout accepts, often at the very edge. Lowest and
        // Highest are limits of the number as sent, so PlusOne is taken off: a seat sent as 0 to
        // 20 may be -1 to 19, and long.MinValue becomes -1, long.MaxValue 19. The long text has
        // 400 letters of three bytes each, and lists have up to two items, made by the same
        // method.
        object Any(Field field) => field.Kind switch
        {
            Kind.Flag => random.Next(2) == 0,
            Kind.Text => new[] { "", "x", "g2", new string('ฮ', 400) }[random.Next(4)],
            Kind.List => Enumerable.Range(0, random.Next(3)).Select(_ => Any(field.Items[0])).ToList(),
            _ => Math.Clamp(random.Next(5) switch
            {
                0 => long.MinValue,
                1 => long.MaxValue,
                2 => random.Next(3),
                3 => 1001 + random.Next(2),
                _ => 800_001 + random.Next(9),
            }, field.Lowest - field.PlusOne, field.Highest - field.PlusOne),
        };
    }
}
