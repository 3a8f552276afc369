/*
 * Compares what the client shows and holds at a table or in an arena with the server's own room.
 * Pass calls CheckRoom on every fifth step, once it has carried the lines, and only while the line
 * moves and an account is online. CheckRoom asks Room, which picks Table or Arena by the server's
 * room and the client's scene, or nothing if the two don't fit. Both yield a name and two values,
 * and the name is also the key in _since, so it has to stay the same from one look to the next.
 */
using System.Text.RegularExpressions;
using Velmora.Client;
using Velmora.Engine;
using Server = Velmora.LocalServer;

namespace Velmora.Tests;

// At a table or in an arena the player sees what the server has.
sealed partial class RandomPlayer
{
    /// <summary>What is compared, beside what the player sees, and what the server has.</summary>
    IEnumerable<(string What, object? Here, object? There)> Room(Server.Player account) => (account.Room, Scene.Next) switch
    {
        (Server.TableRoom room, null) when Game.GetSceneGame<SceneGame>() is { Model: { } table } scene => Table(scene, table, room, account),
        (Server.ArenaRoom room, null) when Scene.Find<ArenaScene>() is not null => Arena(room, account),
        _ => [],
    };

    /// <summary>What was wrong in one room is nothing that lasts in the next.</summary>
    Server.Room? _room;

    void CheckRoom(Server.Player account)
    {
        // The sequence is lazy and is gone through twice below, so it is made a list first: both
        // passes then see one and the same moment.
        var compared = Room(account).ToList();
        // An entry goes when its question is no longer asked, or when the room is another one:
        // "the stack at 3" is asked at the next table too. This has to come before _room is set,
        // which still holds the room of the last look.
        foreach (var gone in _since.Keys.Where(what => what.StartsWith("Room: ") && (account.Room != _room || !compared.Exists(one => "Room: " + one.What == what))).ToList())
            _since.Remove(gone);
        _room = account.Room;
        // "the stack at 3" matches Flies and gets 10, "who sits at 3" gets 2. Equals sees boxed
        // values, so both sides need the same type: an int 5 is not equal to a long 5.
        foreach (var (what, here, there) in compared)
            MayNotLast(Flies().IsMatch(what) ? 10 : 2, !Equals(here, there), "Room: " + what, () => $"{here ?? "nothing"}, not {there ?? "nothing"}");
    }

    /// <summary>Chips take their time to where they belong.</summary>
    [GeneratedRegex("stack|chips|balance|pot|deck|cards|rolls")]
    private static partial Regex Flies();

    static IEnumerable<(string, object?, object?)> Table(SceneGame scene, Table table, Server.TableRoom room, Server.Player account)
    {
        yield return ("the balance", Game.Me.Chip, account.Chip);
        yield return ("the own seat", table.GetPlayerSeat(), room.SeatOf(account)?.Number ?? -1);
        var view = scene.Node.GetBelow<TableView>()!;
        for (var number = 0; number < table.GetPlayers().Length; number++)
        {
            var (here, there) = (table.PlayerAt(number), room.Seats.GetValueOrDefault(number));
            yield return ($"who sits at {number}", here?.UserID, there?.Player.UserID);
            // The rest is asked only where both sides have the same person in the seat, or one
            // difference would be told again as a wrong stack, state and name.
            if (here?.UserID != there?.Player.UserID || here is null || there is null)
                continue;
            yield return ($"the stack at {number}", here.Chip, there.Shown);
            yield return ($"the state of {number}", here.Status.ToString(), there.Status.ToString());
            if (view.Seat(number) is not SeatWidget widget)
                continue;
            // a new name of his own is for the next sign-in
            if (there.Player != account)
                yield return ($"the name at {number}", Text(widget, "Plate/Name"), there.Player.BotIdx > 0 ? UIGamePlayerChild.NameOf(here) : there.Player.Name);
            var chips = Text(widget, "Plate/Chips");
            // Two spellings will do. The full number, such as 12,500, is compared with itself and
            // passes; whatever else is written must be what ChipsOf makes of the amount.
            yield return ($"the chips written at {number}", chips, chips == $"{there.Shown:n0}" ? chips : UIGamePlayerChild.ChipsOf(there.Shown));
            if (room is Server.Kang { GameRunning: true } && there is Server.CardSeat hand)
                yield return ($"the cards of {number}", widget.Node.GetBelow<UIHand>()?.Count, hand.Cards.Length);
            // The number on the right is the seat that must have the crown: 9 at Pokdeng, 0 in a
            // dice room unless the player sits there himself. Seats count from 0, so -1 means that
            // nobody may wear one.
            if (room is not Server.NineK)
                yield return ($"the crown at {number}", widget.Node.Find("King") is not null, number == (room is Server.Pokdeng ? 9 : room is Server.DiceRoom && there.Player != account ? 0 : -1));
        }
        // The server has its rolls in the opposite order. Both become text, since arrays are equal
        // only if they are the same object.
        if (room is Server.DiceRoom { Rolls: var rolls })
            yield return ("the last rolls", Told(((TableHilo)table).Rolls), Told(rolls.Reverse()));
        switch (room)
        {
            case Server.NineK { GameRunning: true } ninek:
                yield return ("the pot", Text(view, "Below/AllTong/Total/Text"), $"{ninek.Pot:n0}");
                // Bets are held by seat number in the client, so a player whose number is now
                // empty or another's is left out.
                foreach (var seat in ninek.Players.Where(seat => ninek.Seats.GetValueOrDefault(seat.Number) == seat))
                    yield return ($"the bet of {seat.Number}", ((CardTable)table).Data.PlayerK[seat.Number], seat.Bet);
                break;
            case Server.Kang { GameRunning: true } kang:
                // Four hands of five cards and three cards laid leave 52 - 20 - 3 = 29.
                yield return ("the deck", Text(view, "Below/Deck/Count/Text"), $"{52 - kang.Players.Sum(static seat => seat.Cards.Length) - kang.Heap.Sum(static laid => laid.Cards.Length)}");
                break;
            // who comes later finds an empty board
            case Server.DiceRoom { GameRunning: true } dice when ((TableHilo)table).TimeLeft > 0:
                foreach (var field in view.Node.Find("Below")!.Children.Select(static node => node.Get<DiceField>()).OfType<DiceField>())
                {
                    var there = dice.Players.Where(seat => seat.Bets.Exists(bet => field.Node.Name == $"Field{bet.Field}")).Select(static seat => seat.Number).ToHashSet();
                    // The union finds errors both ways: with chips of 1 and 2 here and of 2 and 3
                    // there, seat 1 has too many and seat 3 lacks them.
                    foreach (var seat in field.Seats.Union(there))
                        yield return ($"the chips of {seat} on {field.Node.Name}", field.HasSeat(seat), there.Contains(seat));
                }
                // who has sat down anew has bets at two seats
                if (dice.SeatOf(account) is null || dice.Players.FindAll(seat => seat.Player == account) is not [{ Paid: > 0 } own])
                    break;
                yield return ("the own bets", ((TableHilo)table).Staked, own.Bets.Sum(static bet => bet.Chips));
                // Several bets on one field lie there as one amount: 100 and 200 must read as 300
                // does.
                foreach (var field in own.Bets.GroupBy(static bet => bet.Field, static bet => bet.Chips))
                    yield return ($"the own bet on field {field.Key}", Text(view, $"Below/Field{field.Key}/UIChip/Text"), Helper.ChipText(field.Sum()));
                break;
        }
        var turn = room switch { Server.NineK ninek => ninek.Turn?.Number, Server.Kang kang => kang.Turn?.Number, Server.Pokdeng pokdeng => pokdeng.Turn?.Number, _ => null };
        // With no timer running the first value is -1, which differs from the seat whose turn it
        // is.
        if (turn is { } mover)
            yield return ("whose turn it is", Enumerable.Range(0, table.GetPlayers().Length).Where(seat => view.Seat(seat) is SeatWidget { TimerImage.Fill: > 0 }).DefaultIfEmpty(-1).First(), mover);
    }

    /// <summary>
    /// The rolls 1 2 3 and 4 5 6 become "123 456".
    /// </summary>
    static string Told(IEnumerable<int[]> rolls) => string.Join(' ', rolls.Select(static roll => string.Concat(roll)));

    /// <summary>
    /// Null if the place is missing, hidden or has no label, so an absent text counts as a
    /// difference and not as a crash.
    /// </summary>
    static string? Text(Component below, string place) => below.Node.Find(place) is { Shown: true } node ? node.GetBelow<Label>()?.Text : null;

    static IEnumerable<(string, object?, object?)> Arena(Server.ArenaRoom room, Server.Player account)
    {
        // What Landing holds for the account is taken off: with 1,000 chips and 200 of them there,
        // the client must show 800.
        var purse = account.Chip - room.Arenas.Sum(arena => arena.Landing.GetValueOrDefault(account));
        yield return ("the balance", Game.Me.Chip, purse);
        if (Scene.Find<UIGamePlayerFighting>() is { } own && Text(own, "Chips/Text") is var chips)
            yield return ("the balance at the foot", chips, chips == $"{purse:n0}" ? chips : UIGamePlayerChild.ChipsOf(purse));
        foreach (var arena in room.Arenas)
        {
            var (places, open, bet, odds) = Ring(room, arena.Index);
            var ring = $" at ring {arena.Index}";
            for (var place = 0; place < arena.Places.Length; place++)
                yield return ($"who stands at place {place}" + ring, places[place]?.UserID, arena.Places[place]?.UserID);
            yield return ("whether bets are open" + ring, open, arena.IsOpen);
            foreach (var side in new[] { Side.Blue, Side.Red, Side.Draw })
            {
                // Once there is a winner, the own bets are no longer compared. The casts go by
                // number, so both Side enums must number the three sides alike.
                if (arena.Winner is null)
                    yield return ($"the own bet on {side}" + ring, bet(side), arena.Stake(account, (Server.Side)side));
                yield return ($"the odds of {side}" + ring, odds(side), (float)arena.Odds.On((Server.Side)side));
            }
        }
    }

    /// <summary>
    /// Gives both arena games one shape, so that Arena needs a single loop. Bets and odds come as
    /// functions because they are asked for side by side.
    /// </summary>
    static (GamePlayer.GameChickenPlayerData?[] Places, bool Open, Func<Side, long> Bet, Func<Side, float> Odds) Ring(Server.ArenaRoom room, int ring)
    {
        if (room.Table.Game == Server.PlayGame.CHICKEN)
        {
            var cocks = ChickenGameData.GetInstance().ArenaData[ring];
            return (cocks.HilightPlayerData, cocks.BetState, cocks.OwnBet, cocks.Rate);
        }
        var boxers = BoxingGameController.GetFieldData(ring)!;
        return (boxers.hilightPlayerData, boxers.betState, side => boxers.Pool(side)!.player_bet_chip, side => boxers.Pool(side)!.rate);
    }
}
