/*
 * Plays dice tables with one player whose client and server room live in one process. What the
 * room says is packed and put on a test line, and what the client sends gathers there until Answer
 * hands it to the room. A test calls Enter, then OpenTable, then SitDown if it needs a seat. Pass
 * moves both ends together, while Loop.Pass or the room's clock moves just one, which is how
 * loading time is played. Some tests speak for the server themselves through Say and Bet; the last
 * ones compare odds and chips without a table.
 */
using Velmora.Client;
using Velmora.Engine;
using Velmora.LocalServer;
using Velmora.Trials;
using PlayGame = Velmora.LocalServer.PlayGame;

namespace Velmora.Tests;

/// <summary>The dice boards as the player sees them, at a table of the real server. One clock moves both ends.</summary>
public sealed class DiceBoardTests : ClientTest
{
    /// <summary>
    /// Places in the board's list of fields. The same number is the dice_type and cmd of messages
    /// and the end of a node's name, as in "Field0".
    /// </summary>
    const int HI = 0, LO = 1, POINT11 = 2;

    static readonly Contents _contents = Contents.Load();
    static DiceBoardTests() => _contents.People.Clear();

    DiceRoom _room = null!;
    readonly Player _me = new() { UserID = 7, Level = 8, Chip = 5_000_000 };

    /// <summary>
    /// There is no scene or model before OpenTable, so Board, Model and Field may be used only
    /// after it.
    /// </summary>
    static DiceScene Board => Game.GetSceneGame<DiceScene>()!;
    static TableHilo Model => Board.Model!;
    static DiceField Field(int type) => Scene.Find("Field" + type)!.Get<DiceField>()!;

    /// <summary>What stands on the own chips of a field.</summary>
    static string? Price(int type) => Scene.Find("Field" + type)!.Find("UIChip") is { Shown: true } label ? label.Find("Text")!.Get<Label>()!.Text : null;

    /// <summary>The player comes to a table. Until it is opened, messages wait.</summary>
    void Enter(string script = "", PlayGame game = PlayGame.HILO, int bots = 0, double before = 0, int stake = 0)
    {
        Game._BundleLoader = new LocalBundles();
        var line = SignIn();
        Game.NewUser(new() { UserID = _me.UserID, Chip = _me.Chip });
        // One array for each PlayGame value, in the enum's order. A game without steps gets an
        // empty one, so that those behind it keep their place.
        Game.ConstRoomCostCmd = [.. Enum.GetValues<PlayGame>().Select(one => _contents.BetSteps.GetValueOrDefault(one, []).Select(static step => (int)step).ToArray())];
        Scene.Define("GameHilo", SceneGameHilo.Template);
        Scene.Define("GameTaopupla", SceneGameTaoPuPla.Template);
        _room = new(101, _contents.Table(game, stake), _contents, new Random(5), game == PlayGame.HILO ? DiceRules.Hilo : DiceRules.TaoPuPla) { KeepsKing = false, Script = new(script, game) };
        for (var i = 0; i < bots; i++)
            _room.SeatBot();
        // nobody plays where nobody looks on
        if (before > 0)
            _room.Enter(new Player(), autoSit: false);
        // The time before his arrival runs before he has a link or a place in the room, so he
        // learns of it just through what the room tells him on entering.
        _room.Clock.Advance(before);
        _me.Link = (message, values) =>
        {
            var frame = Packer.Pack(Messages.Named(message), values);
            line.Say((Packet.PacketId)Messages.Named(message).Id, w => w.WriteData(frame.AsSpan(4)));
        };
        _room.Enter(_me, autoSit: false);
        Loop.Frame();
    }

    void OpenTable()
    {
        // The scene is chosen by the game the client holds as current, so Enter has to come first.
        Scene.Load(Game.CurrentGame == Game.PlayGame.HILO ? "GameHilo" : "GameTaopupla");
        Pass(0.1);
    }

    void SitDown()
    {
        // Needs the buy-in window to be open. The click only leaves a request on the line; Pass
        // brings it to the room and the answer back.
        Click("CanvasChipIn/Window/OK");
        Pass(0.3);
    }

    void Pass(double seconds)
    {
        for (var steps = (int)Math.Round(seconds * 10); steps > 0; steps--)
        {
            // The order lets a click made before Pass reach the room, be worked on and be shown
            // within the first step.
            Answer();
            _room.Clock.Advance(0.1);
            Loop.Pass(0.1);
        }
    }

    /// <summary>Hands on what the client has asked for.</summary>
    void Answer()
    {
        // The loop runs over a copy because handled messages are removed from the list. Others
        // stay in it, and tests look there for requests such as CS_USER_LEAVE_ROOM.
        foreach (var (id, body) in TestLine.Last.Sent.ToArray())
        {
            var message = Messages.FromClient(id)!;
            var values = Packer.Unpack(message, body);
            if (message.Name == "CS_PLAYER_SIT")
                _room.Sit(_me, values.Int("seat"), values.Long("buyin"), values.Flag("auto_chipin"));
            else if (message.Name == "CS_PLAYER_STAND")
                _room.Stand(_me);
            else if (message.Name is "CS_PLAYER_PLAY" or "CS_PLAYER_KING_REGISTER")
                _room.Play(_me, message.Name, values);
            else
                continue;
            TestLine.Last.Sent.Remove((id, body));
        }
    }

    /// <summary>Until the next bets are open.</summary>
    void NextRound()
    {
        // First the time that is running is used up, then the next one is waited for. The test
        // therefore goes on at the start of a betting time, even if it was called in the middle of
        // one.
        while (Model.TimeLeft > 0)
            Pass(0.1);
        while (Model.TimeLeft <= 0)
            Pass(0.1);
    }

    void Say(string message, params (string, object?)[] values)
    {
        // Goes to the client through the player's link, and the frame lets it be taken in. The
        // room knows nothing of it, so its own chips and bets stay as they were.
        _me.Send(message, values);
        Loop.Frame();
    }

    void Bet(int type, int seat, long chip) => Say("SC_PLAYER_DOWN", ("dice_type", type), ("seat", seat), ("chip", chip));

    [Theory]
    [InlineData(PlayGame.HILO)]
    [InlineData(PlayGame.TAOPUPLA)]
    public void Ten_rounds_are_right_to_the_chip(PlayGame game)
    {
        Enter("", game, bots: 12);
        OpenTable();
        SitDown();
        // The buy-in took 110,000 of his 5,000,000.
        Assert.Equal(4_890_000, Game.Me.Chip);
        var start = _me.ChipAtTable;
        for (var round = 0; round < 10; round++)
        {
            NextRound();
            // The first round has no bets before it that could be repeated.
            Assert.Equal(round > 0, Model.CanRepeat);
            if (round == 0)
            {
                Click("Field0");
                Click("Chip1");
                Click("Field1");
                Click($"Field{5 + round}");
                Pass(0.2);
            }
            else
            {
                Click("Same");
                Pass(0.2);
                Assert.False(Model.CanRepeat);
            }
            Assert.Equal(_me.ChipInGame, Model.Staked);
            // Doubles in rounds 1, 4 and 7, so that plain repeats and doubled ones both occur.
            if (round % 3 == 1)
                Click("Double");
            Pass(0.2);
            // Stakes already on the board are counted in, so the difference after the round is the
            // net result: a stake of 4,000 that is lost gives -4,000 and not 0.
            var before = _me.ChipAtTable + _me.ChipInGame;
            while (!Model._GameEnded)
                Pass(0.1);
            // The banner is read 9.3 seconds after the end of the round, and the chips are
            // compared half a second later.
            Pass(9.3);
            var won = _me.ChipAtTable - before;
            Assert.Contains(won == 0 ? "เสมอตัว" : won > 0 ? "คุณได้รับ" : "คุณเสีย", Banner());
            Pass(0.5);
            Assert.Equal(_me.ChipAtTable, Model.GetTablePlayerData()!.Chip);
            Assert.Equal(_me.Chip, Game.Me.Chip);
            // The client's sum covers all rounds since he sat down, not just the last one.
            Assert.Equal(_me.ChipAtTable - start, Game.GetTempChip());
        }
    }

    [Theory]
    [InlineData(true, "เสมอตัว")]
    [InlineData(false, "รอบนี้ไม่ได้เดิมพัน")]
    public void Who_has_not_bet_hears_no_result(bool bets, string result)
    {
        using var device = new CountingDevice();
        // The script throws 2 2 5. One chip on HI is lost and two on LO win half a chip each, so
        // the round comes out at zero.
        Enter("hilo\ndice 2 2 5");
        OpenTable();
        SitDown();
        NextRound();
        // What wins pays half the stake.
        foreach (var field in bets ? new[] { HI, LO, LO } : [])
            Click($"Field{field}");
        while (!Model._GameEnded)
            Pass(0.1);
        Pass(9.3);
        // The sound tells a draw from not having bet at all: it is expected once with bets and not
        // at all without.
        Assert.Equal((result, bets ? 1 : 0), (Banner(), device.Count("seat_lvup")));
    }

    /// <summary>What the result of the round says.</summary>
    static string Banner() => new[] { "WinEff", "LoseEff", "DrawEff" }.Select(static name => Scene.Find(name)?.FindBelow("number")!.Get<Label>()!.Text).First(static text => text is not null)!;

    [Fact]
    public void Who_comes_while_bets_are_open_sees_them_and_their_time()
    {
        Enter(bots: 8, before: 10.3);
        var before = Bets();
        Assert.NotEmpty(before);
        // 5.8 of 15 seconds are over, and loading takes three more, in which others bet
        Loop.Pass(3);
        _room.Clock.Advance(3);
        var bets = Bets();
        Assert.True(bets.Count > before.Count);
        OpenTable();
        // The betting time began at 4.5 seconds, and 13.3 are over now. That leaves 6.2 of 15,
        // less the tenth that OpenTable takes; a clock started afresh on loading would show almost
        // 15.
        Assert.InRange(Model.TimeLeft, 5.5f, 6.2f);
        Assert.All(bets, bet => Assert.True(Field(bet.Field).HasSeat(bet.Number)));
        Assert.True(Scene.Find("Clock")!.Shown);

        List<(int Number, int Field)> Bets() => [.. _room.Seated.SelectMany(static seat => seat.Bets.Select(bet => (seat.Number, bet.Field)))];
    }

    [Fact]
    public void A_turn_that_was_over_before_the_board_stood_shows_no_clock()
    {
        // At 10.3 seconds 9.2 of the betting time are left. Twelve seconds on the client's clock
        // use them up while the messages wait, though the room stands still.
        Enter(bots: 8, before: 10.3);
        Loop.Pass(12);
        OpenTable();
        Assert.Equal((0, null), (Model.TimeLeft, Scene.Find("Clock")));
    }

    [Fact]
    public void The_chips_to_choose_from_begin_with_the_stake_and_look_like_their_worth()
    {
        Enter(stake: 3);
        OpenTable();
        var chips = Enumerable.Range(0, 5).Select(static i => Scene.Find("Chip" + i)!).ToList();
        Assert.Equal(["50K", "100K", "500K", "1M", "5M"], chips.ConvertAll(static chip => chip.GetBelow<Label>()!.Text));
        // The number in a picture's name is not the worth of the chip: 50K has stake10 and 1M has
        // stake50.
        Assert.Equal(["stake10", "stake20", "stake100", "stake50", "stake500"], chips.ConvertAll(static chip => chip.Find("Face/Chip")!.Get<Picture>()!.Sprite!.Name));
    }

    [Fact]
    public void Who_comes_during_the_reveal_sees_an_empty_board_without_a_clock()
    {
        // Bets are open from 4.5 to 19.5 seconds, so 21 lies behind their end and before the next
        // start.
        Enter(bots: 8, before: 21);
        OpenTable();
        Assert.Null(Scene.Find("Clock"));
        Assert.All(Enumerable.Range(0, DiceFields.Of("game_hilo").Count), static type => Assert.Empty(Field(type).Seats));
        Assert.Equal(13, Model.Rolls.Count);
        SitDown();
        // A seat alone doesn't allow betting; that comes with the next round.
        Assert.False(Model.TangAllow);
        NextRound();
        Assert.True(Model.TangAllow);
    }

    /// <summary>The server has told the last ones before, and nobody is shown the dice later.</summary>
    [Theory]
    [InlineData(5, 0)]
    [InlineData(12, 1)]
    [InlineData(50, 2)]
    public void Rolls_of_which_nothing_was_seen_are_among_the_last_ones(double loading, int missed)
    {
        // Bets close at 19.5 seconds. Loading for 5 ends at 15.3, before the throw; 12 ends at
        // 22.3, after one; 50 ends at 60.3, after two.
        Enter(bots: 8, before: 10.3);
        var before = Rolls();
        _room.Clock.Advance(loading);
        Loop.Pass(loading);
        OpenTable();
        Assert.Equal(missed, Rolls().Length - before.Length);
        Assert.Equal(Rolls(), Shown());
        Assert.Null(Scene.Find("open_dice"));
        // Each die's picture has its number as the first digit of its name. Read in order, the
        // three must give the newest roll, which is the first in the list.
        if (missed == 1)
            // under the glass, until the next ones are thrown
            Assert.Equal(Shown()[0], string.Concat(Enumerable.Range(0, 3).Select(static die => Scene.Find("Die" + die)!.Get<Picture>()!.Sprite!.Name.First(char.IsDigit))));
        NextRound();
        Assert.Equal(Rolls(), Shown());
        // Coming back must replace the list; adding the history to it would show the rolls twice.
        _room.Leave(_me);
        _room.Enter(_me, false);
        Loop.Frame();
        OpenTable();
        Assert.Equal(Rolls(), Shown());

        static string[] Shown() => [.. Model.Rolls.Select(static roll => string.Concat(roll))];

        // what somebody else is told who comes now
        string[] Rolls()
        {
            // The guest's link picks the history out of what he is told on entering and passes
            // over the rest. It is turned round because the server begins with the oldest roll and
            // the client's list with the newest.
            IEnumerable<int[]> told = [];
            var guest = new Player { UserID = 8, Link = (message, values) => told = message == "SC_GAME_HISTORY_HILO" ? [.. (IEnumerable<int[]>)values["history"]!] : told };
            _room.Enter(guest, false);
            _room.Leave(guest);
            return [.. told.Reverse().Select(static roll => string.Concat(roll))];
        }
    }

    [Fact]
    public void The_buy_in_is_asked_for_once_and_only_of_who_stands()
    {
        Enter();
        // the server seats the player while the table loads
        _room.Sit(_me, -1, 100_000, false);
        OpenTable();
        Assert.Null(Scene.Find("CanvasChipIn"));
        // Standing up of his own will must not bring the window. He opens it himself with Sit, and
        // closing it then leaves him at the table.
        Board.SendStand();
        Pass(0.2);
        Assert.Null(Scene.Find("CanvasChipIn"));
        Click("Sit");
        Click("CanvasChipIn/Window/Close");
        Assert.DoesNotContain(TestLine.Last.Sent, static m => m.Id == (int)Packet.PacketId.CS_USER_LEAVE_ROOM);

        // Now he stands when the board is loaded, so the window comes by itself, and closing it
        // asks to leave the room.
        OpenTable();
        Click("CanvasChipIn/Window/Close");
        Assert.Contains(TestLine.Last.Sent, static m => m.Id == (int)Packet.PacketId.CS_USER_LEAVE_ROOM);
    }

    [Theory]
    [InlineData(18, false)]
    [InlineData(19, true)]
    public void Another_table_is_offered_only_when_all_nineteen_seats_are_taken(int taken, bool offered)
    {
        Enter();
        // Strangers fill the seats from 1 up. Seat 0 stays empty in both cases, and with 19 taken
        // it doesn't count as a free one.
        for (var seat = 1; seat <= taken; seat++)
            _room.Take(seat, new Player { UserID = 100 + seat, Chip = 50_000 }, 50_000);
        OpenTable();
        Assert.Equal((offered, !offered), (Scene.Find("UIChangeRoom") is not null, Scene.Find("CanvasChipIn") is not null));
    }

    [Fact]
    public void The_rims_of_VIPs_lie_behind_the_chips_of_who_sits_above()
    {
        DiceTrials.Enter(Enumerable.Range(0, 8));
        // Slots with the same X form a column. In each, the order from top to bottom must be the
        // order of Index.
        foreach (var column in Enumerable.Range(1, 8).Select(static seat => Scene.Find("Slot" + seat)!).GroupBy(static seat => seat.X))
            Assert.Equal(column.OrderBy(static seat => seat.Y).Select(static seat => seat.Name), column.OrderBy(static seat => seat.Index).Select(static seat => seat.Name));
    }

    [Fact]
    public void The_own_amount_shakes_beside_its_chip()
    {
        Enter();
        OpenTable();
        SitDown();
        var seat = Scene.Find("Slot0")!.GetBelow<UIGamePlayerChildHilo>()!;
        var (amount, chip) = (seat.Node.Find("Plate/Chips")!, seat.Node.Find("Plate/Pill/Chip")!);
        seat._ChipShake = true;
        seat.SetPlayerChip(900_000);
        // The amount moves while it shakes, so each of 20 frames is looked at. Screen positions
        // are compared because the two nodes have different parents.
        for (var frame = 0; frame < 20; frame++)
        {
            Loop.Frame();
            Assert.True(amount.ToScreen(new(amount.Box.Left, 0)).X > chip.ToScreen(new(chip.Box.Right, 0)).X);
        }
    }

    [Theory]
    [InlineData(PlayGame.HILO, "สูง 1:1, ต่ำ 1:0.5, 11 ไฮโล 1:6, เลขเดียว 1:3 1:2 1:1, คู่เลข 1:5, 123 หรือ 456 1:5 1:1, ต่ำ มีเลข 1:5 1:5 1:2.5 1:1.5, สูง มีเลข 1:2 1:3")]
    [InlineData(PlayGame.TAOPUPLA, "ปู 1:3 1:2 1:1, ปลา 1:3 1:2 1:1, น้ำเต้า 1:3 1:2 1:1, เสือ 1:3 1:2 1:1, ไก่ 1:3 1:2 1:1, กุ้ง 1:3 1:2 1:1, แทงคู่ 1:5")]
    public void The_menu_leads_to_what_the_fields_pay(PlayGame game, string odds)
    {
        Enter(game: game);
        OpenTable();
        Popups.Here!.Open("CanvasOptions");
        Loop.Pass(0.5);
        Click("CanvasOptions/Window/Rows/Odds");
        Loop.Pass(0.5);
        // Each row becomes its name followed by what it pays, with several odds where the number
        // of matching dice counts, such as 1:3 1:2 1:1.
        Assert.Equal(odds, string.Join(", ", Scene.Find("CanvasHelpDice/Window/Odds")!.Children.Select(static row =>
            string.Join(' ', row.Children.Where(static part => part.Name is "Kind" or "Pays").Select(static part => part.Get<Label>()!.Text)))));
    }

    [Fact]
    public void Everybody_at_the_table_is_listed()
    {
        Enter(bots: 12);
        OpenTable();
        SitDown();
        Click("Rim");
        // Twelve bots and the player. The list stays open while he stands up and must drop him.
        Assert.Equal(13, Scene.FindAll<UIUIPlayerChild>().Count);
        _room.Stand(_me);
        Pass(0.1);
        Assert.Equal(12, Scene.FindAll<UIUIPlayerChild>().Count);
    }

    [Fact]
    public void Chips_lie_in_their_field_become_a_pile_and_are_gone_with_the_round()
    {
        Enter();
        OpenTable();
        SitDown();
        NextRound();
        Bet(HI, 1, 7_000);
        Bet(HI, 3, 2_000);
        Bet(LO, 3, 1_100_000);
        Bet(POINT11, 1, 1_015);
        // Seat 1 is his own, so the price on LO is empty although seat 3 has bet there. Of 1,015
        // the last 15 are too small for a chip and are not shown.
        Assert.Equal(("7,000", null, "1,000"), (Price(HI), Price(LO), Price(POINT11)));
        // 1,100,000 is too much for single chips and becomes a pile at once.
        Assert.Equal((false, true), (Field(HI).HasPile, Field(LO).HasPile));
        Pass(1.6);
        Assert.Equal([1, 3], Field(HI).Seats.Order());
        // A bet of 2,000 is two chips, so these are 72 more. The field counts as full at once, but
        // the pile is expected only after a wait.
        for (var i = 0; i < 36; i++)
            Bet(HI, 3, 2_000);
        Assert.True(Field(HI).IsFull);
        Pass(1.7);
        Assert.True(Field(HI).HasPile);

        // What the pile has taken in is his all the same.
        Bet(LO, 1, 5_000);
        Assert.Equal(("5,000", true), (Price(LO), Field(LO).HasSeat(1)));

        Say("SC_GAME_END_HILO", ("dice", new[] { 1, 2, 3 }), ("rewards", Array.Empty<Fields>()), ("flag", true), ("chip", 0));
        Assert.All(new[] { HI, LO, POINT11 }, static type => Assert.Equal((0, false, false, null), (Field(type).Seats.Count, Field(type).HasPile, Field(type).IsFull, Price(type))));
        // The next bet starts from nothing: 2,000, not 9,000 with the 7,000 of the round before.
        Bet(HI, 1, 2_000);
        Assert.Equal("2,000", Price(HI));
    }

    [Fact]
    public void Twenty_who_bet_together_are_no_rattle()
    {
        using var device = new CountingDevice();
        Enter(bots: 19);
        OpenTable();
        NextRound();
        for (var seat = 0; seat < 20; seat++)
            Bet(seat % 3, seat, 7_000);
        NextRound();
        // Makes sure that chips were heard at all, as an empty list of crowded sounds would prove
        // nothing in silence.
        Assert.NotEqual((0, 0), (device.Count("chip_lay"), device.Count("chip_stack")));
        Assert.Empty(device.Crowded);
    }

    [Fact]
    public void After_a_lost_line_or_a_visit_of_the_lobby_the_own_bets_are_known()
    {
        Enter();
        _room.Sit(_me, -1, 100_000, false);
        // Bets open at 4.5 seconds, so at 5 the room takes them.
        _room.Clock.Advance(5);
        _room.Play(_me, "CS_PLAYER_PLAY", new Fields(("cmd", 4L), ("chip", 10_000L)));
        _room.Play(_me, "CS_PLAYER_PLAY", new Fields(("cmd", 4L), ("chip", 2_000L)));
        // Throws away what the client was told but hadn't read. It can know the 10,000 and 2,000
        // only from what the room tells on entering again.
        Pending.Clear();
        _room.Enter(_me, false);
        Loop.Frame();
        OpenTable();
        Assert.Equal((12_000L, "12K"), (Model.Staked, Price(4)));
        Click("Double");
        Pass(0.2);
        Assert.Equal((24_000, 24_000), (_me.ChipInGame, Model.Staked));

        Board.SendStand();
        Pass(0.2);
        // Who stands may not bet, so no request may go out, whatever the fields still hold.
        Model.PlayerTang(HI, 2_000);
        Assert.DoesNotContain(TestLine.Last.Sent, static m => m.Id == (int)Packet.PacketId.CS_PLAYER_PLAY);

        // the same seat waits for him, others may not have it
        _room.Leave(_me);
        _room.SeatBot();
        _room.Enter(_me, false);
        Loop.Frame();
        OpenTable();
        // While he is standing the bets are not shown as his own; with the seat they come back.
        Assert.Equal((0, null), (Model.Staked, Price(4)));
        SitDown();
        Assert.Equal((24_000, "24K"), (Model.Staked, Price(4)));
        Click("Double");
        Pass(0.2);
        Assert.Equal((48_000, 48_000), (_me.ChipInGame, Model.Staked));
        // and once more at the open table
        Board.SendStand();
        Pass(0.2);
        Click("Sit");
        SitDown();
        Assert.Equal((48_000, "48K"), (Model.Staked, Price(4)));
        var chips = _me.Chip + _me.ChipAtTable;
        while (_me.ChipInGame > 0)
            Pass(0.1);
        // The chips were counted when the 48,000 had already left him. Taking the stake from what
        // came back gives the net result that Won holds.
        Assert.Equal(_me.Won, _me.Chip + _me.ChipAtTable - chips - 48_000);
    }

    [Fact]
    public void Who_has_all_his_chips_on_the_board_comes_back_to_watch_them()
    {
        // Set before Enter, which tells the client the same amount.
        _me.Chip = 10_000;
        Enter("hilo\ndice 2 2 5");
        _room.Sit(_me, -1, 10_000, false);
        _room.Clock.Advance(5);
        _room.Play(_me, "CS_PLAYER_PLAY", new Fields(("cmd", (long)LO), ("chip", 10_000L)));
        _room.Leave(_me);
        Pending.Clear();
        // He has no chips left to buy in with, so even with autoSit he comes as a watcher.
        _room.Enter(_me, autoSit: true);
        Loop.Frame();
        OpenTable();
        Pass(1);
        Assert.Equal((false, null), (Model.IsPlayerSited, DialogText));
        Assert.Single(Field(LO).Seats);
        while (_me.ChipInGame > 0)
            Pass(0.1);
        Pass(9.4);
        Assert.Contains("5,000", Scene.Find("WinEff")!.GetBelow<Label>()!.Text);
        Pass(1);
        // LO pays half: the stake of 10,000 comes back with 5,000, straight to his own chips as he
        // has no seat.
        Assert.Equal((15_000, 15_000), (_me.Chip, Game.Me.Chip));
    }

    [Fact]
    public void Repeat_and_double_ask_once_for_each_field_and_keep_the_last_chip()
    {
        Enter();
        OpenTable();
        SitDown();
        NextRound();
        Bet(HI, 1, 5_000);
        Bet(LO, 1, 5_000);
        foreach (var chips in new[] { 10_000L, 10_001 })
        {
            Say("SC_PLAYER_UPDATE_CHIP", ("seat", 1), ("chip", chips));
            // Only the requests of the next call are to be read. They are not handed to the room,
            // so the bets are the same in both rounds of the loop.
            TestLine.Last.Sent.Clear();
            Model.Tang2Time();
            // Doubling costs 5,000 on each field. With 10,000 the second would take the last chip,
            // so 0 is asked for there; with 10,001 both go through and one chip is left.
            Assert.Equal([(HI, 5_000), (LO, chips == 10_000 ? 0 : 5_000)], TestLine.Last.Sent.Where(static m => m.Id == (int)Packet.PacketId.CS_PLAYER_PLAY)
                .Select(static m => Packer.Unpack(Messages.FromClient(m.Id)!, m.Body)).Select(static v => (v.Int("cmd"), v.Long("chip"))));
        }
    }

    /// <summary>Bets can't be taken back. Pressed four times, a quarter of a second apart.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_double_click_doubles_once(bool byKey)
    {
        Enter();
        OpenTable();
        SitDown();
        NextRound();
        Click("Field0");
        Pass(1);
        var (bet, button) = (Model.Staked, Scene.Find("Double")!);
        // Times the first stake. The first press doubles it, those after 0.25 and 0.5 seconds
        // change nothing, and the one after 0.75 counts again.
        foreach (var times in new[] { 2, 2, 2, 4 })
        {
            if (byKey)
                button.Get<Button>()!.Click();
            else
            {
                Input.PointerDown(button.ScreenMiddle.X, button.ScreenMiddle.Y);
                Input.PointerUp(button.ScreenMiddle.X, button.ScreenMiddle.Y);
                Loop.Frame();
            }
            // The room answers at once but its clock stands still, so the round can't end between
            // the presses.
            Answer();
            Loop.Pass(0.25);
            Assert.Equal(times * bet, Model.Staked);
        }
    }

    [Fact]
    public void The_result_is_that_of_its_round_and_the_kings_comes_behind_it()
    {
        Enter();
        OpenTable();
        SitDown();
        NextRound();
        // from here on the test is the server
        End(-12_345);
        // Whoever leaves now is told it in the lobby.
        Assert.Equal((-12_345, 1), (Game.GetTempChip(), Game.GetResultGames()));
        Loop.Pass(4);
        // the next round does not wait, and the player bets at once
        Say("SC_GAME_START", ("dealer", -1), ("max_k", 0), ("player_tong", Array.Empty<Fields>()));
        Bet(HI, 1, 5_000);
        // With the four seconds before, 9.3 have passed since the end. The banner and the sum must
        // still tell the old round, untouched by the start of the next and the new bet.
        Loop.Pass(5.3);
        Assert.Contains("12.34K", Banner());
        Assert.Equal(-12_345, Game.GetTempChip());

        Assert.Equal(1_000 * _room.Table.Cost, UIKingList.NormalChallengeMoney());
        // To become king he gives up his seat and takes seat 0, which the list then names.
        _room.Stand(_me);
        _room.Take(0, _me, 100_000);
        Say("SC_KING_LIST", ("state", true), ("seats", new[] { 0 }));
        Assert.True(Model.IsKing);
        Bet(HI, 1, 5_000);
        // The result itself says 0, and the king's amount arrives as a message of its own before
        // the banner comes. The banner must show the 50,000, while the sum of his own bets stays
        // at -12,345.
        End(0);
        Say("SC_KING_MONEY", ("amount", 50_000));
        Loop.Pass(5);
        Assert.True(Scene.Find<UIGamePlayerParentHilo>()!.Above.Children[0].ScreenPosition.Y < 0);   // what others lose flies to him
        Loop.Pass(4.3);
        Assert.Contains("50K", Banner());
        Assert.Equal(-12_345, Game.GetTempChip());

        void End(long chip) => Say("SC_GAME_END_HILO", ("dice", new[] { 1, 2, 3 }), ("rewards", Array.Empty<Fields>()), ("flag", false), ("chip", chip));
    }

    [Fact]
    public void Numbers_that_the_board_does_not_have_are_left_out()
    {
        Enter(game: PlayGame.TAOPUPLA);
        OpenTable();
        SitDown();
        NextRound();
        var fields = DiceFields.Of("game_taopupla").Count;
        // One bet names a field behind the last, the other a seat the table doesn't have. Neither
        // may throw.
        Bet(fields + 10, 1, 2_000);
        Bet(HI, 30, 2_000);
        var seats = new[] { new Fields(("seat", 1), ("amounts", new[] { 2_000L })), new Fields(("seat", 40), ("amounts", new[] { 2_000L })) };
        // The number of fields is itself one too high, since they count from 0. Of the four
        // entries only seat 1 on the last field is valid.
        Say("SC_GAME_STATUS_HILO", ("downs", new[] { new Fields(("dice_type", fields), ("seats", seats)), new Fields(("dice_type", fields - 1), ("seats", seats)) }), ("Seat", -1), ("CurWait_t", 15), ("Wait_t", 15));
        Assert.Equal([1], Field(fields - 1).Seats);
        // A 9 is no face of a die and a single number is no roll, so one of the three is kept. The
        // impossible dice below must not add another.
        Say("SC_GAME_HISTORY_HILO", ("history", new[] { new[] { 1, 2, 9 }, new[] { 1, 2, 3 }, new[] { 1 } }));
        Assert.Single(Model.Rolls);
        Say("SC_GAME_END_HILO", ("dice", new[] { 0, 7, 200 }), ("rewards", new[] { new Fields(("dice_type", fields + 10), ("bonus", 0), ("seats", seats)) }), ("flag", false), ("chip", 0));
        Pass(10);
        Assert.Single(Model.Rolls);
    }

    /// <summary>Only the list beside the pictures says how many there are.</summary>
    [Fact]
    public void A_new_field_takes_bets_and_pays()
    {
        Enter();
        var (list, type) = (Game._BundleLoader!.Load<string>("game_hilo", "board/board")!, DiceFields.Of("game_hilo").Count);
        // Repeats the last entry of the list, which makes one more field. Its number is the old
        // count, read before the loader is replaced.
        Game._BundleLoader = new LocalBundles { Texts = { [("game_hilo", "board/board")] = list + list[list.LastIndexOf("- at:")..] } };
        OpenTable();
        SitDown();
        NextRound();
        Bet(type, Model.GetPlayerSeat(), 2_000);
        Loop.Pass(2);
        Assert.Equal((2_000, "2,000"), (Model.Staked, Price(type)));
        var seats = new[] { new Fields(("seat", Model.GetPlayerSeat()), ("amounts", new[] { 2_000L })) };
        Say("SC_GAME_END_HILO", ("dice", new[] { 6, 6, 5 }), ("rewards", new[] { new Fields(("dice_type", type), ("bonus", 0), ("seats", seats)) }), ("flag", false), ("chip", 4_000));
        Loop.Pass(7.8);
        // The stake of 2,000 and the 4,000 won with it.
        Assert.Equal("6,000", Price(type));
        Assert.Same(Field(type).Node, Field(0).Node.Parent!.Children[^1]);   // its light falls on the others
    }

    [Theory]
    [InlineData(TableHilo.DICETYPE.FACES2, "2 2 5", 2)]
    [InlineData(TableHilo.DICETYPE.FACES123, "3 1 2", 5)]
    [InlineData(TableHilo.DICETYPE.FACES123, "1 2 2", 1)]
    [InlineData(TableHilo.DICETYPE.LO, "1 2 2", 0.5f)]
    [InlineData(TableHilo.DICETYPE.LO1, "1 2 2", 1.5f)]
    [InlineData(TableHilo.DICETYPE.FACES56, "5 6 1", 5)]
    public void Drawn_winnings_follow_the_odds(TableHilo.DICETYPE type, string dice, float times)
    {
        // The odds are read from the bundles, so a loader is needed but no table or scene.
        Game._BundleLoader = new LocalBundles();
        Assert.Equal(times, new UIGamePlayerParentHilo().DiceTypeMapBonus((int)type, [.. dice.Split(' ').Select(int.Parse)]));
    }

    /// <summary>What the client draws is what the server pays, on every field.</summary>
    [Fact]
    public void Both_ends_know_the_same_odds()
    {
        Game._BundleLoader = new LocalBundles();
        foreach (var (bundle, rules, board) in new[] { ("game_hilo", DiceRules.Hilo, new UIGamePlayerParentHilo()), ("game_taopupla", DiceRules.TaoPuPla, new UIGamePlayerParentTaoPuPla()) })
        {
            Assert.Equal(rules.Fields.Count, DiceFields.Of(bundle).Count);
            for (var type = 0; type < rules.Fields.Count; type++)
            {
                // Goes through the server's rolls and keeps those that win on this field. The
                // check after it matters because comparing an empty list would pass for a field
                // that can't win.
                var wins = DiceRules.Rolls.Where(dice => rules.Factor(type, dice) > 0).ToList();
                Assert.NotEmpty(wins);
                Assert.All(wins, dice => Assert.Equal((float)rules.Factor(type, dice), board.DiceTypeMapBonus(type, dice)));
            }
        }
    }

    /// <summary>
    /// -1 stands for null, which means one pile. 1,999 gives an empty list instead: too little for
    /// any chip, but no pile.
    /// </summary>
    [Theory]
    [InlineData(44_000, 6)]
    [InlineData(105_000_000, 21)]
    [InlineData(110_000_000, -1)]
    [InlineData(1_999, 0)]
    public void Winnings_are_chips_or_one_pile(long amount, int chips) => Assert.Equal(chips, DiceChips.OfWin(amount)?.Count ?? -1);

    /// <summary>
    /// Chips come from the largest down, so 7,000 is 5000 1000 1000. Null means a pile, and an
    /// empty text means that the amount is below the smallest chip.
    /// </summary>
    [Theory]
    [InlineData(100_000, "100000")]
    [InlineData(7_000, "5000 1000 1000")]
    [InlineData(2_000_000, null)]
    [InlineData(15, "")]
    public void Bets_are_chips_or_one_pile(long amount, string? chips) => Assert.Equal(chips, DiceChips.OfBet(amount) is { } some ? string.Join(' ', some) : null);
}
