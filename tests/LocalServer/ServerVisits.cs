using Velmora.LocalServer;

namespace Velmora.Tests.LocalServer;

/// <summary>A player who goes at any moment: to the lobby, to another table, with his line, or with the whole server.</summary>
public sealed class ServerVisits : ServerTest
{
    readonly Random _random = new(7);
    PlayGame _game;
    Client _client = null!;
    Player _me = null!;
    Ledger _ledger = null!;
    /// <summary>The balance that he has heard of last.</summary>
    long _told;
    /// <summary>What of it came with no mail about a game.</summary>
    long _untold;

    bool IsArena => _game is PlayGame.CHICKEN or PlayGame.BOXING;
    /// <summary>Who goes leaves them behind, and may still win. A hand of cards is lost.</summary>
    bool HasBets => IsArena || _game is PlayGame.HILO or PlayGame.TAOPUPLA;

    [Theory]
    [InlineData(PlayGame.NINEK)]
    [InlineData(PlayGame.KANG)]
    [InlineData(PlayGame.POKDENG)]
    [InlineData(PlayGame.HILO)]
    [InlineData(PlayGame.TAOPUPLA)]
    [InlineData(PlayGame.CHICKEN)]
    [InlineData(PlayGame.BOXING)]
    public async Task WhoeverGoesHasWhatHeWasTold(PlayGame game)
    {
        _game = game;
        var chips = 1_000_000L;
        foreach (var isKilled in new[] { true, false })
        {
            await SignIn(0);
            Assert.Equal(chips, _told);
            _me = _server.World.State.Players.Single();
            _untold = _told - Results;
            lock (_server.World.Gate)
                _ledger = new Ledger(_server.World, game);
            for (var moment = 1; moment <= 40; moment++)
            {
                if (_random.Next(12) == 0)
                    await LoseLine();
                Move();
                await Listen();
                Pass(_random.Next(4) == 0 ? _random.Next(40) : _random.Next(4));
                await Listen();
                chips = _me.Room != null ? _me.Chips : _told + (HasBets ? _ledger.Open(_me) : 0);
                Assert.Equal(chips, Kept().Chip);
                if (moment % 10 == 5)
                    await Rest();
            }
            var state = Path.Combine(_folder, "state.json");
            var left = File.ReadAllBytes(state);
            await _server.DisposeAsync();
            if (isKilled)
                File.WriteAllBytes(state, left);
            await (_server = Make()).Start();
        }
        await SignIn(0);
        Assert.Equal(chips, _told);
    }

    long Results => _me.Social.Mails.Where(static mail => mail.Type == "game_result").Sum(static mail => mail.Chip);

    /// <summary>In the lobby, when the last game is over, mails have told of everything that was won and lost.</summary>
    async Task Rest()
    {
        Move();
        _client.Send("CS_USER_LEAVE_ROOM");
        await Listen();
        Pass(150);
        await Listen();
        Assert.Equal((_told, 0), (_me.Chip, _ledger.Open(_me)));
        // at Kang some change hands in the middle of a game
        if (_game != PlayGame.KANG)
            Assert.Equal(_untold, _told - Results);
    }

    async Task SignIn(int status)
    {
        _client = await Client.SignIn(_server, "a@b.c", status);
        await Listen();
    }

    async Task LoseLine()
    {
        _client.Dispose();
        while (_me.Link != null)
            await Task.Delay(1);
        Pass(_random.Next(30));
        await SignIn(_random.Next(2));
    }

    /// <summary>Everything that was said so far. The question changes nothing, so that its answer waits for no disk.</summary>
    async Task Listen()
    {
        _client.Send("CS_REQUEST_ALL_ROOM", ("game", 0), ("room_index", 255), ("mode", 0));
        foreach (var (name, values) in await _client.Until("SC_USER_ROOM_LIST"))
            if (name is "SC_USER_UPDATE_CHIP" or "SC_USER_DATA")
                _told = values.Long("Chip");
    }

    void Pass(int seconds)
    {
        lock (_server.World.Gate)
            for (; seconds >= 0; seconds--)
            {
                Assert.Equal(0, _ledger.Missing);
                _server.World.Advance(TimeSpan.FromSeconds(1));
            }
    }

    void Move()
    {
        if (_me.Room == null && IsArena)
        {
            _client.Send($"CS_USER_QUICK_JOIN_ROOM_{_game}", _game == PlayGame.CHICKEN ? [("game", (int)_game)] : []);
            _client.Send($"CS_PLAYER_SIT_{_game}");
        }
        else if (_me.Room is not { } room)
            _client.Send("CS_USER_QUICK_JOIN_GAME", ("cost_index", 0), ("basic_mode", 0), ("AutoSit", true), ("game", (int)_game));
        else if (_random.Next(5) == 0)
            _client.Send(_random.Next(3) == 0 && !IsArena ? "CS_USER_CHANGE_ROOM" : "CS_USER_LEAVE_ROOM");
        else if (IsArena)
            _client.Send($"CS_PLAYER_BET_{_game}", (_game == PlayGame.CHICKEN ? "arena" : "field", _random.Next(_game == PlayGame.CHICKEN ? 3 : 1)),
                ("chips", room.Table.Cost), ("side", _random.Next(1, 4)));
        else if (_game == PlayGame.KANG)
            _client.Send("CS_PLAYER_PLAY_CARDS", ("cmd", _random.Next(4)), ("cards_index", new List<object> { _random.Next(5) }));
        else
            _client.Send("CS_PLAYER_PLAY", ("cmd", _random.Next(HasBets ? 20 : 4)), ("chip", _random.Next(1, 5) * room.Table.Cost));
    }
}
