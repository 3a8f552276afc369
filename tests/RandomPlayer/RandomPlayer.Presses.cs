using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Velmora.Client;
using Velmora.Engine;
using Server = Velmora.LocalServer;

namespace Velmora.Tests;

// What stands where he presses is what becomes of it at the server.
sealed partial class RandomPlayer
{
    /// <summary>What he has read before a press.</summary>
    /// <param name="Strays">Something else has come under his finger since he looked.</param>
    /// <param name="Then">How his account stood.</param>
    sealed record Reading(string Where, string[] Words, bool Strays, Standing Then)
    {
        /// <summary>Who names no amount promises none. In a field that is written in there are digits alone.</summary>
        public bool Says(long amount) => amount == 0 || !Array.Exists(Words, static word => char.IsAsciiDigit(word[0]))
            || Math.Abs(amount) is var chips && new[] { $"{chips}", $"{chips:n0}", Helper.ChipText(chips), Helper.RoomText(chips) }.Any(Words.Contains);

        /// <summary>He knows what it may cost him to leave a game. By the time of his answer it may be less.</summary>
        public bool Warns(long loss) => loss <= 0 || Words.Contains("หรือมากกว่านั้นตามไพ่เจ้ามือค่ะ")
            || Array.Exists(Words, word => long.TryParse(word, NumberStyles.AllowThousands, null, out var said) && said >= loss);
    }

    /// <summary>How an account stands, as its player sees it.</summary>
    /// <param name="Own">All that is his by now, also what lies in a hand that he still plays.</param>
    /// <param name="Game">Whether one runs at his table, and what he has put into it.</param>
    readonly record struct Standing(long Chips, long Stack, long Own, long Gold, bool Folded, Server.Room? Room, bool Sits, (bool Runs, long Chips) Game)
    {
        public Server.Table? Table => Room?.Table;

        public static Standing Of(Server.Player? player)
        {
            var seat = player is null ? null : (player.Room as Server.TableRoom)?.SeatOf(player);
            return new(player?.Chip ?? 0, seat is null ? 0 : seat.Chip - seat.Landing, player is null ? 0 : player.Chip + player.ChipAtTable + player.ChipInGame, player?.Gold ?? 0,
                seat?.Status == Server.SeatStatus.FOLD, player?.Room, seat is not null, ((player?.Room as Server.TableRoom)?.GameRunning == true, player?.ChipInGame ?? 0));
        }
    }

    /// <summary>The press of this moment, and those that come true later: after a question, in the lobby, on the own turn.</summary>
    Reading? _reading, _ware, _stake, _choice;

    /// <summary>What was read about things that are paid at the store, by their tokens: they may come days later.</summary>
    readonly Dictionary<string, Reading> _paid = [];

    /// <summary>What the game has sent and the server doesn't know yet, and the press behind it.</summary>
    readonly Queue<(MemoryLine Line, byte[] Frame, Server.Message? Message, Reading? Reading)> _sent = [];

    /// <summary>A finger needs a moment. What has come there meanwhile isn't meant.</summary>
    void Press(Touchable thing)
    {
        var (at, aim, meant) = (thing.Node.ScreenMiddle, Name(thing), Words(thing));
        if (_random.Next(4) == 0)
        {
            var (before, scene) = (Shown<Touchable>(), Popups.Here);
            Pass(0.1 * _random.Next(1, 4));
            // It has gone by itself, and he sees what lay below it; or the scene has gone, and a window takes no press before the next one's picture.
            if (Popups.Here != scene || Input.Hit(at) is { } below && below != thing && before.Contains(below))
            {
                Note($"finds no more: {aim}");
                return;
            }
        }
        var hit = Input.Hit(at);
        Note($"presses {aim}{(hit == thing ? "" : $", where now lies: {Name(hit)}")}");
        if (hit is not null)
            Read(hit, strays: hit != thing && !Words(hit).SequenceEqual(meant));
        // What he has just pressed elsewhere, or some time ago, is no part of a series.
        if (_random.Next(12) == 0 && (Clock.Time - Input.First.PressedAt > 0.75 || Vector2.Distance(Input.First.Start, at) > 25))
            PressOn(at);
        else
            Tap(at);
    }

    /// <summary>In a single frame, as a test wants it.</summary>
    public void PressNow(Touchable thing)
    {
        Read(thing, strays: false);
        Tap(thing.Node.ScreenMiddle);
        PressedFrame();
    }

    void Read(Touchable thing, bool strays)
    {
        _reading = new(Name(thing), Words(thing), strays, Standing.Of(Account));
        if (thing is Choice choice)
            _choice = choice.Takes(Clock.Time) ? _reading : _choice;
        else if (thing.Node.Root.Name.StartsWith("CanvasRoom") && thing.Node.Parent?.Name is "Rooms" or "Rows")
            _stake = _reading;
        else if (thing.Node.Root.Name is not ("CanvasDialog" or "Purchase"))
            _ware = _reading;
    }

    static string[] Words(Touchable thing) => [.. Signs(thing).SelectMany(Texts).SelectMany(static text => text.Split([' ', '\n', '+', '<', '>'], StringSplitOptions.RemoveEmptyEntries))];

    /// <summary>What tells about a press: the button, or what stands beside it.</summary>
    static Node[] Signs(Touchable thing)
    {
        var (node, beside) = (thing.Node, thing.Node.Parent!);
        return (node.Root.Name, node.Name) switch
        {
            // what is in there goes on growing, and a VIP gets more than is written there
            ("CanvasPiggyBank", "Buy") or ("CanvasBankrupt", _) => [],
            // the chips of who sits there are no price; he may stand up this very moment
            _ when node.Get<SeatSlot>() is not null => [],
            ("CanvasDialog", "OK") or (_, "Button" or "Buy") => [beside],
            ("CanvasChipIn", "OK") => [beside.Find("Field")!],
            (_, "Confirm") when beside.Find("Side") is { } side => [side, beside.Find("Amount")!],
            (_, "Raise") when node.Find("AllIn") is { Active: true } all => [all],
            _ when node.Get<DiceField>() is not null => [Scene.Find<TangPanel>()!.Node.Find($"Chips/Chip{SceneGameData.Choices.Chip}")!],
            _ => [node],
        };
    }

    static IEnumerable<string> Texts(Node node) => !node.Active ? []
        : node.Components.Select(static part => (part as Label)?.Text ?? (part as WritingField)?.Text).OfType<string>().Concat(node.Children.SelectMany(Texts));

    void Send(MemoryLine line, byte[] frame)
    {
        var message = frame is [_, _, var low, var high, ..] ? Server.Messages.FromClient(low | high << 8) : null;
        _sent.Enqueue((line, frame, message, message?.Name switch
        {
            "CS_USER_BUY_ITEM" => _ware,
            "CS_USER_QUICK_JOIN_GAME" or "CS_JOIN_ROOM_BY_ID" or "CS_REQUEST_JOIN_ROOM_CHICKEN" or "CS_REQUEST_JOIN_ROOM_BOXING" => _stake,
            // his next turn may have come by the time it gets there
            "CS_PLAYER_PLAY" when MemoryLine.Still => null,
            // nor does he know there what is in the game by then
            "CS_PLAYER_STAND" or "CS_USER_LEAVE_ROOM" or "CS_FRIEND_FOLLOW" when MemoryLine.Still => null,
            // what was chosen ahead may be sent while he presses something else
            "CS_PLAYER_PLAY" => _reading is { } now && Plays().IsMatch(now.Where) ? now : _choice,
            // a ladder's stake has just gone up, and the game doesn't know it yet
            "CS_PLAYER_TIP" or "CS_PLAYER_CHIP" when Account?.Room?.Table.Cost != Game.GetRoom()?.Data.Cost => null,
            // behind their final prize the day's cards go home by themselves
            "CS_DAILY_BONUS_RECEIVE_EX" when Scene.Find("CanvasGameShow/Window/Final") is not null => null,
            _ => _reading,
        }));
    }

    [GeneratedRegex("Cmd|Raise|Below|OwnFoot")]
    private static partial Regex Plays();

    /// <summary>One message after the other reaches the server: so it can be seen what each has done.</summary>
    void Carry()
    {
        while (!MemoryLine.Still && _sent.TryDequeue(out var next))
        {
            var (account, before) = (Account, Standing.Of(Account));
            next.Line.Carry(next.Frame);
            _thread.Run();
            if (account is not null && next is { Message: { } message, Reading: { } reading })
                Compare(message.Name, Server.Packer.Unpack(message, next.Frame.AsSpan(4)), reading, before, account);
        }
        _thread.Run();
    }

    void CheckPurchases(Standing before)
    {
        foreach (var purchase in World.State.Purchases)
            if (purchase.UserID == 0)
                _paid.TryAdd(purchase.Token, _ware!);
            else if (_paid.Remove(purchase.Token, out var read) && Account is { } account)
                Compare(purchase.Product, [], read, before, account);
    }

    void Compare(string what, Server.Fields asked, Reading read, Standing before, Server.Player account)
    {
        var now = Standing.Of(account);
        var total = now.Chips - before.Chips + now.Stack - before.Stack;
        // Who leaves his seat gives up what lies in the game. What the last one has brought him was his before, and play money never is.
        var leaves = before.Sits && !(now.Sits && now.Room == before.Room);
        var chips = leaves ? now.Own - before.Own : (what, account.Room) switch
        {
            // who comes back there pays only what he lacks
            ("CS_PLAYER_SIT", Server.RaceTable) => 0,
            ("CS_PLAYER_SIT", _) => now.Chips - before.Chips,
            // a new friend may bring a present: the question names him alone
            ("CS_FRIEND_ACCEPT_v2", _) when total == World.Contents.Presents.NewFriend => 0,
            _ => total,
        };
        // Of a raise NineK takes no more than others can match.
        if (chips < 0 && now.Table?.Game == Server.PlayGame.NINEK && asked.TryGetValue("chip", out var raise))
            chips = Math.Min(chips, -(long)raise!);
        var gold = now.Gold - before.Gold;
        // In a tournament no amount is named. What a game has begun or taken in the very moment of the press nobody could have told.
        var told = leaves ? before.Room is Server.TournamentTable || before.Game != read.Then.Game || read.Warns(-chips) : read.Says(chips);
        // Who sits down by mistake, as somebody has just stood up there, still has all his chips.
        var wrong = read.Strays && (chips < 0 && total < 0 || now.Folded && !before.Folded) ? "what nobody meant"
            : !told || !read.Says(gold) ? "another amount"
            : asked.TryGetValue("side", out var side) && !read.Words.Contains(LangDB._T(ArenaLook.Name((Side)(long)side!))) ? "another side"
            : read == _stake && now.Table is { } table && table != before.Table && !(read.Says(table.Cost) && read.Where.StartsWith(UIRoom.WindowOf((Game.PlayGame)table.Game) + " ")) ? "another room"
            : null;
        if (wrong is not null)
            Fault($"A press has done {wrong}: {read.Where} says \"{string.Join(' ', read.Words)}\". {what} {string.Join(' ', asked.Select(static one => $"{one.Key}={one.Value}"))} brings {chips:n0} chips and {gold:n0} gold in {now.Table?.Game} for {now.Table?.Cost}");
    }
}
