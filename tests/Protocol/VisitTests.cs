using Velmora.Client;
using Velmora.Engine;
using Server = Velmora.LocalServer;

namespace Velmora.Tests;

/// <summary>A player's evening at the tables of the real server, from the lobby to the lobby, over a line that is cut again and again.</summary>
public sealed class VisitTests : LobbyTest
{
    readonly LiveServer _server;
    readonly Random _random = new(11);
    BadLine _line = null!;
    int _mark;

    public VisitTests()
    {
        Scene.Define("Game", SceneGameNineK.Template);
        Scene.Define("GameKang", SceneGameKang.Template);
        Scene.Define("GamePokdeng", SceneGamePokdeng.Template);
        Scene.Define("GameHilo", SceneGameHilo.Template);
        Scene.Define("GameTaopupla", SceneGameTaoPuPla.Template);
        Storage.GetInstance().LoonCard = false;
        _server = new(way: port => (_line = new(port)).Port);
        Pass(3);
    }

    public override void Dispose()
    {
        _server.SignOut();
        base.Dispose();
        _line.Dispose();
        _server.Dispose();
    }

    Server.Player Account => _server.Account;
    long Chips => Account.Chip + Account.ChipAtTable + Account.ChipInGame;
    static SceneGame Table => Game.GetSceneGame<SceneGame>()!;

    void Pass(double seconds)
    {
        for (var steps = (int)Math.Round(seconds * 10); steps > 0; steps--)
        {
            _server.Advance(0.1);
            _server.Mark(++_mark);
            _server.WaitFor(() => _line.CameIn == _mark);
            _line.Pass(0.1);
            _server.WaitFor(() => Game.Me.Gold == _line.WentOut);
            Loop.Pass(0.1);
        }
    }

    /// <summary>The game goes on there. The server may not notice that nobody hears it.</summary>
    void CutOff(double away, bool noticed)
    {
        var before = GameNetwork.GetRemote();
        if (noticed)
        {
            _line.Cut();
            _server.WaitFor(() => Account.Link == null);
        }
        _line.IsDead = !noticed;
        _server.Advance(away);
        if (!noticed)
            _line.Cut();
        _line.IsDead = false;
        _line.Mend();
        _server.WaitFor(() => GameNetwork.GetRemote() is { SignedIn: true } remote && remote != before, connects: true);
    }

    /// <summary>By way of the lobby, from wherever the player is.</summary>
    void GoTo(Game.PlayGame game)
    {
        Game.JoinFromLobby(() => GameNetwork.Line!.SendUserQuickJoinGame(game, 1, game == Game.PlayGame.NINEK ? 1 : 0), Game.LeaveRoom);
        for (var wait = 0; Game.CurrentGame != game || Game.GetSceneGame() is not { TableReady: true }; wait++)
        {
            Assert.True(wait < 100, $"never at the table, but in {Scene.Name}");
            Pass(0.1);
        }
    }

    void Play(double seconds)
    {
        for (var end = Clock.Now + seconds; Clock.Now < end;)
        {
            Pass(0.5);
            if (Game.GetSceneGame<SceneGame>() is not { Model: { } table } scene)
                continue;
            if (!table.IsPlayerSited)
                scene.SendSit(-1, 50_000, false);
            else if (table is TableHilo { TangAllow: true } board)
                board.PlayerTang(_random.Next(6), Game.GetRoom()!.Data.Cost * _random.Next(1, 5));
            else if (Scene.Find("CanvasPlayCmd") is { } panel && panel.Children.Where(static node => node is { Shown: true, Name: not ("Fold" or "Raise" or "Kang") }).ToList() is { Count: > 0 } buttons)
                buttons[_random.Next(buttons.Count)].GetBelow<Button>()?.Click();
        }
    }

    [Theory]
    [InlineData(Game.PlayGame.NINEK, Game.PlayGame.KANG)]
    [InlineData(Game.PlayGame.KANG, Game.PlayGame.HILO)]
    [InlineData(Game.PlayGame.POKDENG, Game.PlayGame.NINEK)]
    [InlineData(Game.PlayGame.TAOPUPLA, Game.PlayGame.POKDENG)]
    public void The_lobby_tells_all_that_was_won_and_lost_since_the_player_left_it(params Game.PlayGame[] games)
    {
        var (chips, played) = (Chips, Account.Games);
        foreach (var game in games)
        {
            GoTo(game);
            for (var cut = 0; cut < 6; cut++)
            {
                Play(10 + 20 * _random.NextDouble());
                CutOff(14 * _random.NextDouble(), noticed: cut % 2 == 0);
            }
            do
                Play(1);
            while (Account.Room is Server.TableRoom { GameRunning: true });
        }
        Table.SendStand(leave: true);
        Pass(2);
        Assert.Equal("Lobby", Scene.Name);
        Assert.Equal((Chips - chips, Account.Games - played), (long.Parse(new string([.. Text("TextChip").Where(static c => char.IsDigit(c) || c == '-')])), int.Parse(new string([.. Text("TextGames").Where(char.IsDigit)]))));
        Assert.True(Account.Games - played > 5);
    }
}
