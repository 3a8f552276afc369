namespace Velmora.LocalServer;

public enum KangCommand { KANG, DRAW, DISCARD, LAI }

/// <summary>How a game ended. The client has an effect for each but EMPTY.</summary>
public enum KangEnd { CALLED, CLAIMED_OUT, DISCARDED_OUT, EMPTY, SPECIAL }

public sealed class KangSeat(int number, Player player) : CardSeat(number, player)
{
    /// <summary>And has yet to discard.</summary>
    public bool HasDrawn;
}

/// <summary>
/// Kang: five cards each. Who is to move draws one and discards a group of equal rank, or lays cards of the rank that was discarded last
/// at its owner's cost, or calls that his hand is the lowest. The waits are as long as the client's motions.
/// </summary>
public class Kang(int id, Table table, Contents contents, Random random) : CardRoom<KangSeat>(id, table, contents, random)
{
    /// <summary>The rank that can be claimed, 0 for none, and who pays for it.</summary>
    (int Rank, KangSeat? Owner) _open;

    /// <summary>What has been laid in this game, one after the other.</summary>
    public List<(int Seat, int[] Cards)> Heap { get; } = [];

    protected override int TurnLength => 15;

    /// <summary>What to throw away is soon decided. Among themselves computer players are quick: whoever has sat down meanwhile waits for his first cards.</summary>
    protected override double Ponders(KangSeat seat) => Players.TrueForAll(static player => player.IsBot) ? 1 : seat.HasDrawn ? 1 + Random.NextDouble() : base.Ponders(seat);

    protected override KangSeat NewSeat(int number, Player player) => new(number, player);

    /// <summary>The client doesn't ask how much.</summary>
    protected override long BuyIn(long claimed) => claimed == 0 ? Table.UsualBuyIn : base.BuyIn(claimed);

    // Coming and going

    protected override void Entered(Player player)
    {
        if (!GameRunning)
            return;
        var mover = Turn ?? Remaining.FirstOrDefault(static seat => seat.HasDrawn);
        player.Send("SC_GAME_STATUS_KANG", ("cards", Array.Empty<Fields>()), ("thrown", Heap.Select(static laid => new Fields(("seat", laid.Seat), ("cards", laid.Cards)))), ("dealer", Dealer),
            ("Seat", mover?.Number ?? -1), ("CurWait_t", TurnTime), ("Wait_t", TurnLength), ("CardCount", Deck.Count),
            ("lai_seat", _open.Owner?.Number ?? 0), ("lai_card", _open.Rank),
            ("hands", Remaining.Select(seat => new Fields(("seat", seat.Number), ("count", seat.Cards.Length)))));
        if (Remaining.FirstOrDefault(seat => seat.Player == player) is not { } own)
            return;
        TellCards(own);
        if (own.HasDrawn)
            // only a second turn in a row offers to discard
            player.Send("SC_GAME_TURN", ("Seat", own.Number), ("CurWait_t", TurnTime), ("Wait_t", TurnLength));
    }

    /// <summary>His stake stays for the winner.</summary>
    protected override void Left(KangSeat seat)
    {
        seat.Pay(Math.Min(Table.Cost, seat.Chip));
        TellStatus(seat, SeatStatus.FOLD);
        if (_open.Owner == seat)
            _open = default;
        if (Remaining.ToList() is [var last])
            Win(last, KangEnd.EMPTY);
        else if (Turn == seat)
            GoOn(seat);
    }

    // A game

    protected override void Deal()
    {
        _open = default;
        Heap.Clear();
        foreach (var seat in Players)
        {
            seat.HasDrawn = false;
            while (seat.Cards.Length < Table.StartHand)
                Draw(seat);
        }
        if (Players.Find(seat => seat.Player.LosesAlways) is { } loser)
        {
            var worst = Players.MaxBy(seat => KangHand.Points(seat.Cards))!;
            (loser.Cards, worst.Cards) = (worst.Cards, loser.Cards);
        }
        // nobody pays an ante, but whose table is still loading hears only here whom the deck was dealt to
        Tell("SC_GAME_START", ("dealer", Dealer), ("max_k", 0), ("player_tong", Players.Select(static seat => new Fields(("seat", seat.Number), ("tong", 0)))));
        foreach (var seat in Players)
            Show(seat);
        Next(2.7 + 0.1 * Players.Count * Table.StartHand, () =>
        {
            if (After(Dealer, seat => seat.Status == SeatStatus.PLAY && KangHand.IsSpecial(seat.Cards)) is { } special)
                Win(special, KangEnd.SPECIAL, stakes: 2);
            else
                TurnAfter(Dealer);
        });
    }

    void Show(KangSeat seat)
    {
        seat.Cards = KangHand.Sorted(seat.Cards);
        TellCards(seat);
    }

    void TurnAfter(int number)
    {
        if (Deck.Count == 0)
        {
            // among equals the one who would move first
            var lowest = Remaining.Min(seat => KangHand.Points(seat.Cards));
            Win(After(number, seat => seat.Status == SeatStatus.PLAY && KangHand.Points(seat.Cards) == lowest)!, KangEnd.EMPTY);
            return;
        }
        var next = After(number, seat => seat.Status == SeatStatus.PLAY)!;
        next.HasDrawn = false;
        GiveTurn(next);
    }

    /// <summary>What a player does next, if he is still there.</summary>
    void Then(double seconds, KangSeat seat, Action step) => Next(seconds, () =>
    {
        if (seat.Status == SeatStatus.PLAY)
            step();
        else
            TurnAfter(seat.Number);
    });

    void GoOn(KangSeat last)
    {
        Turn = null;
        Next(1, () => TurnAfter(last.Number));
    }

    protected override void Think(KangSeat seat)
    {
        if (Written?.Move(seat.Number) is [var command, ..])
            Act(seat, Enum.Parse<KangCommand>(command, ignoreCase: true));
        else
            Act(seat, seat.HasDrawn ? KangCommand.DISCARD : KangHand.Decide(seat.Cards, _open.Rank));
    }

    /// <summary>Nobody waits twice for the same player.</summary>
    protected override void TimeOut(KangSeat seat)
    {
        var isFirst = !seat.HasDrawn;
        Act(seat, isFirst ? KangCommand.DRAW : KangCommand.DISCARD);
        if (isFirst)
            Then(1.6, seat, () => Act(seat, KangCommand.DISCARD));
    }

    protected override void Play(Seat seat, string message, Fields values)
    {
        if (message != "CS_PLAYER_PLAY_CARDS" || Turn is not { } turn || seat != turn)
            return;
        var places = values.Longs("cards_index").Select(static place => (int)place).Distinct().ToArray();
        if (places.All(place => place >= 0 && place < turn.Cards.Length))
            Act(turn, (KangCommand)values.Int("cmd"), [.. places.Select(place => turn.Cards[place])]);
    }

    /// <summary>What is not allowed changes nothing. Without cards the best ones are taken.</summary>
    void Act(KangSeat seat, KangCommand command, int[]? cards = null)
    {
        if (command == KangCommand.DISCARD)
            cards ??= KangHand.Heaviest(seat.Cards);
        else if (command == KangCommand.LAI)
            cards ??= KangHand.OfRank(seat.Cards, _open.Rank);
        var isGroup = cards is [var first, ..] && cards.All(card => card / 4 == first / 4);
        switch (command)
        {
            case KangCommand.KANG when !seat.HasDrawn:
                Call(seat);
                break;
            case KangCommand.DRAW when !seat.HasDrawn:
                DrawOne(seat);
                break;
            case KangCommand.DISCARD when seat.HasDrawn && isGroup:
                Discard(seat, cards!);
                break;
            case KangCommand.LAI when !seat.HasDrawn && isGroup && cards![0] / 4 + 1 == _open.Rank && _open.Owner != seat:
                Claim(seat, cards);
                break;
        }
    }

    void DrawOne(KangSeat seat)
    {
        Turn = null;
        _open = default;
        seat.HasDrawn = true;
        Draw(seat);
        Tell("SC_PLAYER_HIT", ("seat", seat.Number));
        Show(seat);
        Then(0.8, seat, () => GiveTurn(seat));
    }

    void Lay(KangSeat seat, int[] cards)
    {
        seat.Cards = [.. seat.Cards.Except(cards)];
        Heap.Add((seat.Number, cards));
        Tell("SC_PLAYER_DISCARD", ("seat", seat.Number), ("cards", cards), ("flag", 0));
    }

    void Discard(KangSeat seat, int[] cards)
    {
        Turn = null;
        seat.HasDrawn = false;
        Lay(seat, cards);
        Show(seat);
        _open = (cards[0] / 4 + 1, seat);
        if (seat.Cards.Length == 0)
            Then(1, seat, () => Win(seat, KangEnd.DISCARDED_OUT));
        else
            GoOn(seat);
    }

    /// <summary>The rank stays open, at the cost of the same owner, until somebody draws.</summary>
    void Claim(KangSeat seat, int[] cards)
    {
        Turn = null;
        var owner = _open.Owner!;
        Lay(seat, cards);
        var chips = Math.Min(cards.Length * Table.Cost, owner.Chip);
        owner.Chip -= chips;
        seat.Chip += chips;
        Tell("SC_PLAYER_SHOW_LAI", ("seat", seat.Number), ("hua_seat", owner.Number), ("chip", chips));
        TellChip(seat);
        TellChip(owner);
        foreach (var (one, won) in new[] { (seat, chips), (owner, -chips) })
            if (!one.IsBot)
                Count(one.Player, won);
        Show(seat);
        if (seat.Cards.Length == 0)
            Then(1, seat, () => Win(seat, KangEnd.CLAIMED_OUT, payer: owner));
        else
            GoOn(seat);
    }

    void Call(KangSeat caller)
    {
        var others = Remaining.Where(seat => seat != caller).ToList();
        if (others.TrueForAll(seat => KangHand.Points(seat.Cards) > KangHand.Points(caller.Cards)))
        {
            Win(caller, KangEnd.CALLED);
            return;
        }
        var share = Math.Min(Table.Cost, caller.Chip / others.Count);
        caller.Pay(share * others.Count);
        // what others have left behind goes to the lowest hand
        var lowest = others.MinBy(seat => KangHand.Points(seat.Cards))!;
        PayOut(caller, KangEnd.CALLED, others.Select(seat => (seat, seat == lowest ? Pot - share * (others.Count - 1) : share)));
    }

    /// <summary>Everybody else pays so many stakes, or one pays for all.</summary>
    void Win(KangSeat winner, KangEnd end, int stakes = 1, KangSeat? payer = null)
    {
        foreach (var seat in Remaining.Where(seat => seat != winner))
        {
            var pays = payer is { Status: SeatStatus.PLAY } ? payer : seat;
            pays.Pay(Math.Min(stakes * Table.Cost, pays.Chip));
        }
        PayOut(winner, end, [(winner, Pot)]);
    }

    void PayOut(KangSeat kang, KangEnd end, IEnumerable<(KangSeat Seat, long Chips)> won)
    {
        Turn = null;
        var changes = Remaining.ToDictionary(seat => seat, seat => -seat.Paid);
        foreach (var (seat, chips) in won.ToList())
        {
            var left = Taxed(chips);
            seat.Chip += left;
            changes[seat] += left;
        }
        foreach (var (seat, change) in changes)
            seat.Landing = change;
        var order = changes.OrderByDescending(change => change.Value).Select(change => change.Key).ToList();
        foreach (var seat in order)
            Reward(seat.Player, changes[seat]);
        End(7);
        var rewards = order.Select(seat => new Fields(("Seat", seat.Number), ("seat", seat.Number), ("Chip", changes[seat]), ("chip", changes[seat]))).ToList();
        Tell("SC_GAME_END_KANG", ("cards", order.Select(Hand)), ("rewards32", rewards), ("kang_seat", kang.Number), ("flag", false), ("end_state", (int)end), ("rewards", rewards));
        Clock.After(3, () =>
        {
            foreach (var seat in order.Where(IsHere))
            {
                Land(seat);
                seat.Player.AddChip(0);
            }
        });
    }
}
