namespace Velmora.LocalServer;

public enum NineKCommand { FOLD, CHECK, CALL, RAISE }

/// <summary>What lies in front of the seat in this round of betting, and whether it has acted since the last raise.</summary>
public sealed class NineKSeat(int number, Player player) : CardSeat(number, player)
{
    public long Bet;
    public bool Answered;
}

/// <summary>
/// NineK: an ante, three cards, one round of betting; in two-card rooms two cards, and the third between two rounds.
/// The client draws everything that happens here, so the waits are as long as its motions.
/// </summary>
public class NineK(int id, Table table, Contents contents, Random random) : CardRoom<NineKSeat>(id, table, contents, random)
{
    NineKSeat? _loneWinner;

    /// <summary>The highest bet of this round; also one whose owner has gone.</summary>
    long Highest => Players.Max(seat => seat.Bet);

    /// <summary>No bet may be higher than what a second player could put against it.</summary>
    public long Limit => Remaining.Select(seat => seat.Chip + seat.Bet).OrderDescending().ElementAtOrDefault(1);

    // Coming and going

    protected override NineKSeat NewSeat(int number, Player player) => new(number, player);

    protected override void Entered(Player player)
    {
        if (!GameRunning)
            return;
        // all that is in the pot: no other message tells of earlier rounds, and of who has gone
        player.Send("SC_GAME_START", ("dealer", Dealer), ("max_k", Limit),
            ("player_tong", Players.Select(seat => new Fields(("seat", seat.Number), ("tong", Math.Min(seat.Paid, uint.MaxValue))))));
        player.Send("SC_GAME_STATUS_NINEK",
            // a bet counts for the others, also when its owner has gone; for who sits there now it is not his
            ("TablePlayerK", Players.Where(seat => IsHere(seat) || seat.Number != SeatOf(player)?.Number).Select(seat => new Fields(("seat", seat.Number), ("k", Math.Min(seat.Bet, uint.MaxValue))))),
            ("TableDealer", Dealer), ("TableMaxK", Limit),
            ("Seat", Turn?.Number ?? -1), ("CurWait_t", TurnTime), ("Wait_t", TurnLength));
        if (Remaining.FirstOrDefault(seat => seat.Player == player) is { } own)
            TellCards(own);
    }

    protected override void Left(NineKSeat seat)
    {
        Fold(seat);
        if (Remaining.Count() == 1)
            ShowDown();
        else if (Turn == seat)
            GoOn(seat);
    }

    // A game

    protected override void Deal()
    {
        _loneWinner = null;
        foreach (var seat in Players)
            while (seat.Cards.Length < Table.StartHand)
                Draw(seat);
        if (Players.Find(seat => !seat.IsBot && Luck(seat) != 0) is { } chosen)
        {
            var fitting = Players.MaxBy(seat => Luck(chosen) * NineKHand.Worth(seat.Cards))!;
            (chosen.Cards, fitting.Cards) = (fitting.Cards, chosen.Cards);
        }
        foreach (var seat in Players)
        {
            seat.Pay(Ante(seat));
            seat.Bet = 0;
        }
        Tell("SC_GAME_START", ("dealer", Dealer), ("max_k", Limit),
            ("player_tong", Players.Select(seat => new Fields(("seat", seat.Number), ("tong", seat.Paid)))));
        foreach (var seat in Players)
            TellChip(seat);
        foreach (var seat in Players)
            TellCards(seat);
        Next(6.5 + 0.1 * Players.Count * Table.StartHand, StartRound);
    }

    void StartRound()
    {
        foreach (var seat in Players)
            seat.Answered = false;
        TurnAfter(Dealer);
    }

    void TurnAfter(int number)
    {
        if (After(number, MustAct) is { } seat)
            GiveTurn(seat);
        else
            EndRound();
    }

    protected override void Think(NineKSeat seat) => Act(seat, Written?.Move(seat.Number) is [var command, .. var chips]
        ? (Enum.Parse<NineKCommand>(command, ignoreCase: true), chips is [var number] ? long.Parse(number) : 0)
        : Decide(seat, Highest - seat.Bet));

    protected virtual (NineKCommand, long) Decide(NineKSeat seat, long owed) => NineKBot.Decide(seat.Cards, owed, Pot, Table.Cost, Random);

    protected override void TimeOut(NineKSeat seat) => Act(seat, (seat.Bet == Highest ? NineKCommand.CHECK : NineKCommand.FOLD, 0));

    bool MustAct(NineKSeat seat)
    {
        if (seat.Status != SeatStatus.PLAY || seat.Chip == 0)
            return false;
        var others = Remaining.Where(other => other != seat).ToList();
        // against players who are all in there is nothing left but to match them
        return others.Any(other => other.Bet > seat.Bet)
            || others.Any(other => other.Chip > 0) && (!seat.Answered || seat.Bet < Highest);
    }

    protected override void Play(Seat seat, string message, Fields values)
    {
        if (message == "CS_PLAYER_SHOW_CARD" && seat == _loneWinner)
            ShowCards(_loneWinner);
        else if (message == "CS_PLAYER_PLAY" && Turn is { } turn && seat == turn && ((NineKCommand)values.Int("cmd"), values.Long("chip")) is var move
            && IsMove(turn, move))
            Act(turn, move);
    }

    /// <summary>What was pressed in an earlier turn may arrive in this one, and mean something else: then the turn goes on.</summary>
    bool IsMove(NineKSeat seat, (NineKCommand Command, long Chips) move) => move.Command switch
    {
        NineKCommand.CHECK => seat.Bet == Highest,
        NineKCommand.RAISE => move.Chips > Highest - seat.Bet || move.Chips >= seat.Chip,
        _ => Enum.IsDefined(move.Command),
    };

    void Act(NineKSeat seat, (NineKCommand Command, long Chips) move)
    {
        var owed = Highest - seat.Bet;
        switch (move.Command)
        {
            case NineKCommand.FOLD:
                Fold(seat);
                break;
            case NineKCommand.RAISE when Math.Min(move.Chips, Math.Min(seat.Chip, Limit - seat.Bet)) is var chips && chips > owed:
                foreach (var other in Players)
                    other.Answered = false;
                Bet(seat, "raise", chips);
                break;
            default:
                if (owed > 0)
                    Bet(seat, "call", Math.Min(seat.Chip, owed));
                else
                    Voice(seat, "check");
                break;
        }
        seat.Answered = true;
        GoOn(seat);
    }

    void Fold(NineKSeat seat)
    {
        Voice(seat, "fold");
        TellStatus(seat, SeatStatus.FOLD);
    }

    void Bet(NineKSeat seat, string command, long chips)
    {
        seat.Pay(chips);
        seat.Bet += chips;
        Voice(seat, command);
        Tell("SC_PLAYER_UPDATE_RAISE", ("seat", seat.Number), ("chip", seat.Bet));
        TellChip(seat);
    }

    void GoOn(NineKSeat last)
    {
        Turn = null;
        if (Remaining.Count() == 1)
            ShowDown();
        else if (After(last.Number, MustAct) == null)
            EndRound();
        else
            // who is next may have left by then
            Next(0.5, () => TurnAfter(last.Number));
    }

    void EndRound()
    {
        if (Players[0].Cards.Length == 3)
        {
            ShowDown();
            return;
        }
        foreach (var seat in Players)
        {
            seat.Bet = 0;
            DrawLast(seat);
        }
        Tell("SC_GAME_EXTRACT", ("chips", Pots().Select(pot => pot.Chips)), ("maxk", Math.Min(Limit, uint.MaxValue)));
        Next(1.6, () =>
        {
            foreach (var seat in Remaining)
                TellCards(seat);
            Next(1.9 + 0.1 * Remaining.Count(), StartRound);
        });
    }

    /// <summary>The third card of a two-card game decides: for who has to win or to lose it is not left to chance.</summary>
    void DrawLast(NineKSeat seat)
    {
        if (Written != null || Luck(seat) is not (not 0 and var luck))
        {
            Draw(seat);
            return;
        }
        var card = Deck.MaxBy(card => luck * NineKHand.Worth([.. seat.Cards, card]));
        Deck.Remove(card);
        seat.Cards = [.. seat.Cards, card];
    }

    /// <summary>Below 0 for bad luck, above it for good.</summary>
    protected virtual int Luck(NineKSeat seat) => seat.Player.LosesAlways ? -1 : 0;

    /// <summary>Who has less is all in with it.</summary>
    long Ante(NineKSeat seat) => Math.Min(Table.Cost, seat.Chip);

    void ShowDown()
    {
        Turn = null;
        var left = Remaining.ToList();
        var payouts = PayOut();
        _loneWinner = left.Count == 1 ? left[0] : null;
        foreach (var seat in Players.Where(IsHere))
        {
            Reward(seat.Player, payouts.FirstOrDefault(payout => payout.Seat == seat).Chips - seat.Paid);
            if (left.Contains(seat) && NineKHand.Great(seat.Cards) is >= 0 and var great)
                seat.Player.Merits.Hands[great]++;
        }
        // the smallest tables pay out slowly
        var (first, each, pause) = Table.Cost == 20 ? (7.9, 2, 9) : (4.9, 1, 6);
        End(pause + each * payouts.Count);

        var end = new Fields(("cards", left.Select(Hand)), ("flag", false),
            ("rewards", payouts.Take(8).Select(payout => new Fields(("Seat", payout.Seat.Number), ("Chip", payout.Chips)))));
        // nobody had to pay to see a lone winner's cards
        var hidden = end.And(("cards", left.Select(seat => new Fields(("seat", seat.Number), ("Cards", Array.Empty<int>()), ("CardType", 0)))));
        foreach (var player in People)
            player.Send("SC_GAME_END_NINEK", _loneWinner == null || _loneWinner.Player == player ? end : hidden);
        for (var i = 0; i < payouts.Count; i++)
        {
            var seat = payouts[i].Seat;
            Clock.After(first + each * i, () => Land(seat));
        }
        if (_loneWinner is { IsBot: true } proud && Random.Next(4) == 0)
            Clock.After(2, () => ShowCards(proud));
    }

    void ShowCards(NineKSeat winner)
    {
        if (winner != _loneWinner || !IsHere(winner))
            return;
        _loneWinner = null;
        Tell("SC_PLAYER_SHOW_CARD", Hand(winner));
    }

    // The pot

    /// <summary>
    /// Empties the pot into the winners' stacks, the main winner first. A bet that nobody matched comes back whole; the rest is taxed.
    /// </summary>
    List<(NineKSeat Seat, long Chips)> PayOut()
    {
        var highest = Players.MaxBy(seat => seat.Paid)!;
        var unmatched = highest.Status == SeatStatus.PLAY ? highest.Paid - Players.Where(seat => seat != highest).Max(seat => seat.Paid) : 0;
        highest.Paid -= unmatched;

        var payouts = new List<(NineKSeat Seat, long Chips)>();
        foreach (var winner in Pots().GroupBy(pot => pot.Winner, pot => pot.Chips))
            payouts.Add((winner.Key, Taxed(winner.Sum())));
        if (unmatched > 0)
        {
            highest.Paid += unmatched;
            var won = payouts.FindIndex(payout => payout.Seat == highest);
            if (won >= 0)
                payouts[won] = (highest, payouts[won].Chips + unmatched);
            else
                payouts.Add((highest, unmatched));
        }
        foreach (var (seat, chips) in payouts)
            Give(seat, chips);
        return payouts;
    }

    /// <summary>The main pot, and one more for each player who was all in with less than others. At most eight.</summary>
    List<(NineKSeat Winner, long Chips)> Pots()
    {
        var pots = new List<(NineKSeat, long)>();
        var steps = Remaining.Select(seat => seat.Paid).Distinct().Order().ToList();
        // what was folded above the last step belongs to it
        steps = [.. steps.SkipLast(1).Take(7), long.MaxValue];
        var below = 0L;
        foreach (var step in steps)
        {
            var chips = Players.Sum(seat => Math.Min(seat.Paid, step) - Math.Min(seat.Paid, below));
            if (chips > 0)
                pots.Add((Remaining.Where(seat => seat.Paid > below).MaxBy(seat => NineKHand.Worth(seat.Cards))!, chips));
            below = step;
        }
        return pots;
    }

    protected override int HandType(int[] cards) => NineKHand.Type(cards);

    void Voice(NineKSeat seat, string command) =>
        Tell("SC_PLAYER_TALK_CMD", ("cmd", command), ("gender", seat.Player.Gender), ("allin", command != "fold" && seat.Chip == 0));
}
