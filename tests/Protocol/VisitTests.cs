/*
 * Drives the client against a LiveServer, through a BadLine that can be cut, go dead and be
 * mended. Pass moves server, line and client forward together in steps of 0.1 s, and nearly all
 * waiting is built on it; CutOff is the exception, as it lets time go by at the server while the
 * client is away. GoTo, Play, PlayToTheEnd and GoHome carry the player through a visit, and
 * ComesTo waits until a table can be used. The tests then compare the server's Account with
 * Game.Me and with the texts on the screen.
 */
using Velmora.Client;
using Velmora.Engine;
using Server = Velmora.LocalServer;

namespace Velmora.Tests;

/// <summary>A player's evening in all games of the real server, from the lobby to the lobby, over a line that is cut again and again.</summary>
public sealed class VisitTests : LobbyTest
{
    readonly LiveServer _server;
    /// <summary>
    /// The fixed seed gives a test the same moves and cuts on each run, so a failure can be
    /// repeated. An additional draw anywhere shifts all later ones.
    /// </summary>
    readonly Random _random = new(11);
    /// <summary>
    /// Set by the callback in the constructor when the server asks for a way to its port. The
    /// client is given the port of this line instead of the server's own.
    /// </summary>
    BadLine _line = null!;
    /// <summary>
    /// Number of the last step, sent along by Pass to tell when that step has arrived. It must not
    /// repeat, or a wait would be met by an older mark.
    /// </summary>
    int _mark;

    public VisitTests()
    {
        Scenes.Define();
        Storage.GetInstance().LoonCard = false;
        _server = new(way: port => (_line = new(port)).Port);
        Pass(3);
    }

    public override void Dispose()
    {
        // Signing out comes first, while line and server still stand; both are closed after the
        // base class has cleaned up.
        _server.SignOut();
        base.Dispose();
        _line.Dispose();
        _server.Dispose();
    }

    Server.Player Account => _server.Account;
    /// <summary>
    /// Adds up the chips in the purse, at the table and in the running game, so sitting down or
    /// betting does not change the sum, while winning and losing do.
    /// </summary>
    long Chips => Account.Chip + Account.ChipAtTable + Account.ChipInGame;
    static SceneGame Table => Game.GetSceneGame<SceneGame>()!;

    /// <summary>
    /// Splits the time into steps of 0.1 s, rounded to the nearest: 2.5 gives 25 steps, 0.04 gives
    /// none. In a step the server moves first and sends a mark. The line moves once that mark has
    /// come in, and the client once its gold equals the mark the line has let out. Without the two
    /// waits the client could run ahead of messages still under way, and results would depend on
    /// the speed of the machine.
    /// </summary>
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
        // Kept for the wait at the end: the old remote may still count as signed in, so a
        // different one has to appear.
        var before = GameNetwork.GetRemote();
        if (noticed)
        {
            _line.Cut();
            // The server must have dropped the link before its time moves on, otherwise part of
            // the gap would pass with the player still present.
            _server.WaitFor(() => Account.Link == null);
        }
        _line.IsDead = !noticed;
        _server.Advance(away);
        // In the unnoticed case the line stays up but dead while the server plays on, and is cut
        // only now, so the client has to sign in anew.
        if (!noticed)
            _line.Cut();
        _line.IsDead = false;
        _line.Mend();
        _server.WaitFor(() => GameNetwork.GetRemote() is { SignedIn: true } remote && remote != before, connects: true);
        Pass(0.1);
    }

    /// <summary>By way of the lobby, from wherever the player is.</summary>
    void GoTo(Game.PlayGame game)
    {
        // The request is handed over as a callback and reads GameNetwork.Line when it runs, so a
        // connection made in the meantime is the one used. Chickens and boxing have requests of
        // their own; the other games share one, whose last argument is 1 for NINEK and 0
        // otherwise.
        Game.JoinFromLobby(() =>
        {
            var line = GameNetwork.Line!;
            if (game == Game.PlayGame.CHICKEN)
                line.SendUserQuickJoinChickenRoom(game);
            else if (game == Game.PlayGame.BOXING)
                line.SendUserQuickJoinBoxingRoom();
            else
                line.SendUserQuickJoinGame(game, 1, game == Game.PlayGame.NINEK ? 1 : 0);
        }, Game.LeaveRoom);
        ComesTo(() => Game.CurrentGame == game);
    }

    /// <summary>Out of whatever goes on, into the lobby.</summary>
    void GoHome()
    {
        if (Scene.Find<PlayScene>() is CardScene table)
            table.SendStand(leave: true);
        else
            Game.LeaveRoom();
        Pass(2);
        Assert.Equal("Lobby", Scene.Name);
    }

    /// <summary>
    /// Besides the given condition, no change of scene may be pending and the play scene must
    /// accept touches. Gives up after 100 steps, which is ten seconds; if all holds at the start,
    /// no time passes.
    /// </summary>
    void ComesTo(Func<bool> there)
    {
        for (var wait = 0; !there() || Scene.Next is not null || Scene.Find<PlayScene>() is not { Node.Touchable: true }; wait++)
        {
            Assert.True(wait < 100, $"never at the table, but in {Scene.Name}");
            Pass(0.1);
        }
    }

    /// <summary>
    /// Makes at most one kind of move per half second, chosen by the scene that is showing. The
    /// cases are tried in order, so a player without a seat sits down first and plays in a later
    /// round. Upper bounds of Next are exclusive: Next(1, 5) bets one to four times the cost. Fold,
    /// Raise and Kang are left out of the random clicks.
    /// </summary>
    void Play(double seconds)
    {
        for (var end = Clock.Now + seconds; Clock.Now < end;)
        {
            Pass(0.5);
            switch (Scene.Find<PlayScene>())
            {
                case SceneGame { Model.IsPlayerSited: false } table:
                    table.SendSit(-1, 500_000, false);
                    break;
                case DiceScene { Model: { TangAllow: true } board }:
                    board.PlayerTang(_random.Next(6), Game.GetRoom()!.Data.Cost * _random.Next(1, 5));
                    break;
                case CardScene when Scene.Find("CanvasPlayCmd")?.Children.Where(static node => node is { Shown: true, Name: not ("Fold" or "Raise" or "Kang") }).ToList() is { Count: > 0 } buttons:
                    buttons[_random.Next(buttons.Count)].GetBelow<Button>()?.Click();
                    break;
                case ChickenGameController:
                    GameNetwork.Line?.SendPlayerSitChicken();
                    GameNetwork.Line?.SendPlayerBetChicken(_random.Next(3), ChickenGameData.GetInstance().RoomCostMin, (Side)_random.Next(1, 4));
                    break;
                case BoxingGameController:
                    GameNetwork.Line?.SendPlayerSitBoxing();
                    GameNetwork.Line?.SendPlayerBetBoxing(0, BoxingGameController.RoomCostMin, (Side)_random.Next(1, 4));
                    break;
            }
        }
    }

    /// <summary>
    /// Lets time run without a move by the player until no table game is running and none of his
    /// chips are in a game. It has no limit of its own.
    /// </summary>
    void PlayToTheEnd()
    {
        while (Account.Room is Server.TableRoom { GameRunning: true } || Account.ChipInGame > 0)
            Pass(0.5);
    }

    [Theory]
    [InlineData(Game.PlayGame.NINEK, Game.PlayGame.KANG)]
    [InlineData(Game.PlayGame.KANG, Game.PlayGame.HILO)]
    [InlineData(Game.PlayGame.POKDENG, Game.PlayGame.CHICKEN)]
    [InlineData(Game.PlayGame.TAOPUPLA, Game.PlayGame.NINEK)]
    [InlineData(Game.PlayGame.BOXING, Game.PlayGame.POKDENG)]
    public void The_lobby_tells_all_that_was_won_and_lost_since_the_player_left_it(params Game.PlayGame[] games)
    {
        // Taken before the first game, so the lobby's figures have to cover both games although
        // the way between them leads through the lobby.
        var (chips, played) = (Chips, Account.Games);
        foreach (var game in games)
        {
            GoTo(game);
            for (var cut = 0; cut < 6; cut++)
            {
                Play(10 + 20 * _random.NextDouble());
                // Cuts 0, 2 and 4 are noticed by the server, 1, 3 and 5 are not; the gap lasts up
                // to 14 seconds.
                CutOff(14 * _random.NextDouble(), noticed: cut % 2 == 0);
            }
            ComesTo(() => Account.Room is not null);
            // Bets that are left at dice and fights go on, and a mail tells of them; a hand that is left is lost.
            if (Scene.Find<PlayScene>() is not CardScene)
                PlayToTheEnd();
        }
        GoHome();
        // A hand that he has left counts when its game is over, and the others may take their time.
        _server.Advance(300);
        Assert.Equal((Chips - chips, Account.Games - played), (Number("TextChip"), Number("TextGames")));
        // Keeps the comparison from passing with nothing played, where both sides would be zero.
        Assert.True(Account.Games - played > 2);
    }

    [Theory]
    [InlineData(true, Game.PlayGame.CHICKEN)]
    [InlineData(false, Game.PlayGame.HILO)]
    public void Behind_a_tournament_games_count_again(bool ladder, Game.PlayGame game)
    {
        if (ladder)
            GameNetwork.Line!.SendUserTourRegister(1);
        else
            GameNetwork.Line!.SendEnterQuickTournamentRoom();
        ComesTo(() => Account.Room is Server.TournamentTable);
        Pass(1);
        // Read at the tournament table, so what was paid on the way there stays out of the
        // difference.
        var (chips, played) = (Chips, Account.Games);
        GoTo(game);
        Assert.False(Game.GetSceneGame() is SceneGame { IsTournament: true });
        while (Account.Games == played)
        {
            Play(5);
            Assert.Null(Toast);
        }
        PlayToTheEnd();
        Pass(3);
        Assert.Null(Toast);
        Game.LeaveRoom();
        Pass(2);
        Assert.Equal((Chips - chips, Account.Games - played), (Number("TextChip"), Number("TextGames")));
    }

    [Theory]
    [InlineData(Game.PlayGame.NINEK)]
    [InlineData(Game.PlayGame.CHICKEN)]
    [InlineData(Game.PlayGame.BOXING)]
    public void A_way_to_another_room_that_the_line_has_lost_is_not_taken_at_a_later_visit_of_the_lobby(Game.PlayGame game)
    {
        GoTo(game);
        // The line is dead before the request is made, so the server never hears of it. After the
        // reconnection the player is back in his room, and leaving it must end in the lobby
        // instead of carrying out the old request.
        _line.IsDead = true;
        Game.JoinFromLobby(() => GameNetwork.Line!.SendUserQuickJoinGame(Game.PlayGame.HILO, 1, 0), Game.LeaveRoom);
        CutOff(5, noticed: false);
        ComesTo(() => Account.Room is not null);
        Pass(3);
        Game.LeaveRoom();
        Pass(5);
        Assert.Equal("Lobby", Scene.Name);
        Assert.Null(Account.Room);
    }

    /// <summary>Bets and chips of a hand that he has left are still in the game. The profile is open all the time.</summary>
    [Theory]
    [InlineData(Game.PlayGame.NINEK)]
    [InlineData(Game.PlayGame.KANG)]
    [InlineData(Game.PlayGame.POKDENG)]
    [InlineData(Game.PlayGame.HILO)]
    [InlineData(Game.PlayGame.TAOPUPLA)]
    [InlineData(Game.PlayGame.CHICKEN)]
    [InlineData(Game.PlayGame.BOXING)]
    public void The_lobby_knows_what_a_game_has_brought_that_ended_without_its_player(Game.PlayGame game)
    {
        for (var visit = 0; visit < 4; visit++)
        {
            GoTo(game);
            // Plays until there is something to leave behind: chips in the game or, at Kang, a
            // turn that is under way even if no chips are in.
            while (Account.ChipInGame == 0 && Account.Room is not Server.Kang { Turn: not null })
                Play(0.5);
            var played = Account.PlayCount;
            GoHome();
            Popups.Here!.Open("CanvasProfile");
            CompareRecord();
            // Waits at most 600 seconds for the abandoned game to be counted and its chips to be
            // released. The comparison after it shows that the open profile has followed.
            for (var wait = 0; Account.PlayCount == played || Account.ChipInGame > 0; wait++)
            {
                Assert.True(wait < 600);
                Pass(1);
            }
            Pass(2.5);
            Assert.NotEqual(played, Game.Me.PlayCount);
            CompareRecord();
            Popups.Here!.Hide("CanvasProfile");
        }
    }

    [Fact]
    public void Whatever_changes_the_record_in_the_lobby_the_profile_follows()
    {
        Popups.Here!.Open("CanvasProfile");
        CompareRecord();
        foreach (var change in new Action[]
        {
            () => Server.Shop.Grant(_server.World, Account, _server.World.Contents.ChipPacks.MaxBy(static pack => pack.Value).Key, 1, 0),
            () => Server.Shop.Paid(_server.World, Account, 300),
            () => Account.Merits.GoldCups++,
            () => _server.World.Contents.People.ForEach(static person => person.Player.HighChip = long.MaxValue),
        })
        {
            // The server's world is changed from the test here, so the change is made under its
            // gate. The gate is free again before Pass lets the server work, and one step of 0.1 s
            // has to bring the change to the screen.
            lock (_server.World.Gate)
                change();
            Pass(0.1);
            CompareRecord();
        }
    }

    /// <summary>Both ends, and what stands on the screen.</summary>
    void CompareRecord()
    {
        var (me, merits) = (Game.Me, Account.Merits);
        Assert.Equal((Account.Chip, Account.Level, Account.EXP, Account.EXPMax, Account.VIPLevel, Account.VIPExp, Math.Min(Account.GameWin, 100)),
            (me.Chip, me.Level, me.EXP, me.EXPMax, me.VIPLevel, me.VIPExp, me.VIPWinExp));
        (string Place, long Amount)[] record =
        [
            ("Rank", Server.Rankings.PlaceOf(_server.World, Account)), ("Honor", Account.GameWin + merits.Honour), ("GameWin", Account.GameWin), ("PlayCount", Account.PlayCount),
            ("HighChip", Account.HighChip), ("HighWinChip", Account.HighWinChip), ("Cups/TrophyGold", merits.GoldCups),
        ];
        Assert.Equal(record, record.Select(static line => (line.Place, Number($"CanvasProfile/Window/History/{line.Place}/Amount"))));
        Assert.Equal($"LV {Account.Level}", Text("UserProfile/Level/Text"));
    }

    /// <summary>
    /// Keeps digits and minus signs, so "-1,500" becomes -1500. It suits figures written out in
    /// full: "1.5K" would be read as 15, and a text without digits makes the parse throw.
    /// </summary>
    static long Number(string text) => long.Parse(new string([.. Text(text).Where(static c => char.IsDigit(c) || c == '-')]));

    static string? Toast => Scene.Find<UINotifyMsg>()?.Node.GetBelow<Label>()?.Text;

    // ---- what a lost line leaves as it was

    static TableHilo Board => Game.GetSceneGame<DiceScene>()!.Model!;

    /// <summary>
    /// First lets the current countdown run out, then waits for one with at least ten seconds left.
    /// A caller thus starts early in a fresh round, even if bets were already open.
    /// </summary>
    void BetsOpen()
    {
        while (Board.TimeLeft > 0)
            Pass(0.1);
        while (Board.TimeLeft < 10)
            Pass(0.1);
    }

    [Fact]
    public void A_dice_boards_buttons_are_as_before_and_a_missed_end_is_told()
    {
        GoTo(Game.PlayGame.HILO);
        Click("CanvasChipIn/Window/OK");
        BetsOpen();
        Click("Chip2");
        Click("Field0");
        ComesTo(static () => Board.Staked > 0);
        var staked = Board.Staked;

        // in the middle of the bets: they lie there, and can be doubled
        Return(1, () => (staked, true, false));
        // the round ends in the gap
        Pass(2);
        var before = Chips;
        // The 14 seconds run past the end of the bets, so the stake is gone on return. Chips
        // includes the stake before and after, which makes the difference the net result that the
        // toast must name.
        Return(14, () => (0, false, false));
        var won = Chips - before;
        Assert.Contains(won > 0 ? $"คุณได้รับ {won:n0} ชิป" : $"คุณเสีย {-won:n0} ชิป", Toast);
        BetsOpen();
        Assert.Equal((0, false, true), Offers());
        Return(1, () => (0, false, true));
        Click("Same");
        ComesTo(static () => Board.Staked > 0);
        Assert.Equal((staked, true, false), Offers());

        // the dice were seen, but not yet what they bring
        before = Chips;
        // Now the cut comes two seconds after the bets have closed. The result has not been shown
        // yet, so after the return it must appear as an effect on the table.
        while (Board.TimeLeft > 0)
            Pass(0.1);
        Pass(2);
        Return(1, () => (0, false, false));
        ComesTo(static () => Result is not null);
        Assert.Contains($"{Helper.ChipText(Math.Abs(Chips - before))}", Result!.GetBelow<Label>()!.Text);

        // Expected is a function, so it is evaluated after the reconnection. The chip chosen at
        // the start must still be selected after each return.
        void Return(double away, Func<(long, bool, bool)> expected)
        {
            CutOff(away, noticed: true);
            ComesTo(static () => Game.GetSceneGame() is { TableReady: true });
            Assert.Equal(expected(), Offers());
            Assert.Equal(2, SceneGameData.Choices.Chip);
        }

        static (long, bool, bool) Offers() => (Board.Staked, Board.CanDouble, Board.CanRepeat);
    }

    static Node? Result => Scene.Find("WinEff") ?? Scene.Find("LoseEff");

    [Theory]
    [InlineData(Game.PlayGame.CHICKEN, 7, 3, "Results/Result/Text", "Results/Result/Text")]
    [InlineData(Game.PlayGame.BOXING, 12, 7, "Effects/Banner/Winner/winner/Text", "Effects/Result/panel/Text")]
    public void Who_was_cut_off_at_the_end_of_a_fight_sees_who_has_won_and_what_it_brought(Game.PlayGame game, double left, double away, string winner, string income)
    {
        GoTo(game);
        Play(1);
        var room = (Server.ArenaRoom)Account.Room!;
        var ring = room.Arenas[0];
        double Left() => ring.PhaseLength - (room.Clock.Now - ring.PhaseBegan).TotalSeconds;
        while (!ring.IsOpen)
            Pass(0.5);
        if (game == Game.PlayGame.CHICKEN)
            GameNetwork.Line!.SendPlayerBetChicken(0, 50_000, Side.Blue);
        else
            GameNetwork.Line!.SendPlayerBetBoxing(0, 50_000, Side.Blue);
        // Cuts in round 3 as soon as no more than the given time is left. Chickens: 7 s left and 3
        // s away, so about 4 s remain on return; boxing: 12 and 7, so about 5 s. The winner is
        // checked within that rest, the income 4.5 s later.
        while (ring.Round != 3 || Left() > left)
            Pass(0.1);
        CutOff(away, noticed: true);
        Pass(0.5);
        Assert.Equal(ring.Winner switch { Server.Side.BLUE => "ฝ่ายน้ำเงินชนะ", Server.Side.RED => "ฝ่ายแดงชนะ", _ => "เสมอ" }, Told(winner));
        // Net of the stake, so a lost bet gives a negative figure.
        var won = ring.Income(Account) - ring.Stake(Account);
        Pass(4.5);
        Assert.Contains(Helper.ChipText(won), Told(income));
        Assert.Equal((Account.Won, Account.Games), (Game.GetTempChip(), Game.GetResultGames()));

        static string Told(string place) => Scene.Find("CanvasMain/" + place)!.GetBelow<Label>()!.Text;
    }

    [Fact]
    public void The_last_bet_at_Pokdeng_can_be_repeated()
    {
        GoTo(Game.PlayGame.POKDENG);
        Table.SendSit(-1, 50_000, false);
        Asked();
        Game.GetSceneGame<SceneGamePokdeng>()!.Model!.SendRaise(1_500);
        PlayToTheEnd();
        CutOff(2, noticed: false);
        Asked();
        Click("Same");
        Pass(0.3);
        // The raise of 1,500 was made before the cut, so the button must still know it on the new
        // connection.
        Assert.Equal(1_500, Account.ChipInGame);

        void Asked()
        {
            while (Scene.Find<UIBetCmd>() is null)
                Pass(0.1);
            Pass(0.5);
        }
    }
}
