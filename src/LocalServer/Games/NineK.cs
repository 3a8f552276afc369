namespace Velmora.LocalServer;

public enum NineKCommand { FOLD, CHECK, CALL, RAISE }

/// <summary>
/// NineK: an ante, three cards, one round of betting; in two-card rooms two cards, and the third between two rounds.
/// The client draws everything that happens here, so the waits are as long as its motions.
/// </summary>
public class NineK(int id, Table table, Contents contents, Random random) : Room(id, table, contents, random)
{
    const int TurnLength = 12;
    const double Patience = 13.5;

    enum Stage { IDLE, PLAYING, PAYING }

    /// <summary>Who was dealt cards in the running game. Whoever stood up since stays here, folded, for the sake of his bets.</summary>
    readonly List<Seat> _players = [];
    readonly List<int> _deck = [];
    Stage _stage;
    int _dealer = -1;
    Seat? _turn;
    TimeSpan _turnBegan;
    Seat? _loneWinner;
    Script.Game? _script;
    /// <summary>What happens next if nobody does anything. There is never more than one such thing.</summary>
    Clock.Due? _next;

    /// <summary>Cards and moves for the first games at this table, in place of chance.</summary>
    public Script? Script { get; init; }
    /// <summary>Begins the next game so many seconds after the last, without regard for what the client still draws.</summary>
    public double? NextGameAfter { get; set; }

    /// <summary>Chips that lie in the middle or in front of the players: nobody's for now.</summary>
    public long Pot => _stage == Stage.PLAYING ? _players.Sum(seat => seat.Paid) : 0;
    public int Dealer => _dealer;
    public Seat? Turn => _turn;

    public override bool GameRunning => _stage == Stage.PLAYING;

    IEnumerable<Seat> Remaining => _players.Where(seat => seat.Status == SeatStatus.PLAY);

    /// <summary>The highest bet of this round; also one whose owner has gone.</summary>
    long Highest => _players.Max(seat => seat.Bet);

    /// <summary>No bet may be higher than what a second player could put against it.</summary>
    public long Limit => Remaining.Select(seat => seat.Chip + seat.Bet).OrderDescending().ElementAtOrDefault(1);

    // Coming and going

    protected override void Sat(Seat seat)
    {
        if (_stage == Stage.IDLE && _next == null && Seats.Count > 1)
            Next(2, Start);
    }

    protected override void Entered(Player player)
    {
        if (!GameRunning)
            return;
        player.Send("SC_GAME_STATUS_NINEK",
            ("TablePlayerK", _players.Where(IsHere).Select(seat => new Fields(("seat", seat.Number), ("k", Math.Min(seat.Bet, uint.MaxValue))))),
            ("TableDealer", _dealer), ("TableMaxK", Limit),
            ("Seat", _turn?.Number ?? -1), ("CurWait_t", Math.Min((int)(Clock.Now - _turnBegan).TotalSeconds, TurnLength)), ("Wait_t", TurnLength));
        if (Remaining.FirstOrDefault(seat => seat.Player == player) is { } own)
            TellCards(own);
    }

    protected override void Standing(Seat seat)
    {
        if (!GameRunning || !Remaining.Contains(seat))
            return;
        Fold(seat);
        if (Remaining.Count() == 1)
            End();
        else if (_turn == seat)
            GoOn(seat);
    }

    /// <summary>The seat may be empty by now, or somebody else's.</summary>
    bool IsHere(Seat seat) => Seats.GetValueOrDefault(seat.Number) == seat;

    void Next(double seconds, Action action)
    {
        _next?.Cancel();
        _next = Clock.After(seconds, action);
    }

    // A game

    void Start()
    {
        _next = null;
        _stage = Stage.IDLE;
        _loneWinner = null;
        Settle();
        if (Seats.Count < 2)
        {
            foreach (var seat in Seats.Values.Where(seat => seat.Status != SeatStatus.WAIT))
                TellStatus(seat, SeatStatus.WAIT);
            return;
        }
        _stage = Stage.PLAYING;
        _players.Clear();
        _players.AddRange(Seats.Values);
        _script = Script?.Next();
        foreach (var seat in _players)
            TellStatus(seat, SeatStatus.PLAY);
        _dealer = After(_script?.Dealer - 1 ?? _dealer, _ => true)!.Number;
        Deal();
        foreach (var seat in _players)
        {
            seat.Chip -= Table.Cost;
            seat.Paid = Table.Cost;
            seat.Bet = 0;
        }
        Tell("SC_GAME_START", ("dealer", _dealer), ("max_k", Limit),
            ("player_tong", _players.Select(seat => new Fields(("seat", seat.Number), ("tong", Table.Cost)))));
        foreach (var seat in _players)
            TellChip(seat);
        foreach (var seat in _players)
            TellCards(seat);
        Next(6.5 + 0.1 * _players.Count * Table.StartHand, StartRound);
    }

    void Deal()
    {
        _deck.Clear();
        _deck.AddRange(Enumerable.Range(0, 52).Except(_script?.Cards.Values.SelectMany(cards => cards) ?? []));
        foreach (var seat in _players)
        {
            seat.Cards = [];
            while (seat.Cards.Length < Table.StartHand)
                Draw(seat);
        }
        if (_players.Find(seat => seat.Player.LosesAlways) is { } loser)
        {
            var worst = _players.MinBy(seat => NineKHand.Worth(seat.Cards))!;
            (loser.Cards, worst.Cards) = (worst.Cards, loser.Cards);
        }
    }

    void Draw(Seat seat)
    {
        if (_script?.Cards.GetValueOrDefault(seat.Number) is { } given && given.Length > seat.Cards.Length)
        {
            seat.Cards = [.. seat.Cards, given[seat.Cards.Length]];
            return;
        }
        var card = Random.Next(_deck.Count);
        seat.Cards = [.. seat.Cards, _deck[card]];
        _deck.RemoveAt(card);
    }

    void StartRound()
    {
        foreach (var seat in _players)
            seat.Answered = false;
        TurnAfter(_dealer);
    }

    void TurnAfter(int number)
    {
        if (After(number, MustAct) is not { } seat)
        {
            EndRound();
            return;
        }
        _turn = seat;
        _turnBegan = Clock.Now;
        Tell("SC_GAME_TURN", ("Seat", seat.Number), ("CurWait_t", 0), ("Wait_t", TurnLength));
        if (seat.IsBot)
            Next(1 + 3 * Random.NextDouble(), () => Act(seat, Decide(seat)));
        else
            Next(Patience, () => Act(seat, (seat.Bet == Highest ? NineKCommand.CHECK : NineKCommand.FOLD, 0)));
    }

    Seat? After(int number, Func<Seat, bool> fits) =>
        _players.Where(fits).MinBy(seat => (seat.Number - number + 8) % 9);

    bool MustAct(Seat seat)
    {
        if (seat.Status != SeatStatus.PLAY || seat.Chip == 0)
            return false;
        var others = Remaining.Where(other => other != seat).ToList();
        // against players who are all in there is nothing left but to match them
        return others.Any(other => other.Bet > seat.Bet)
            || others.Any(other => other.Chip > 0) && (!seat.Answered || seat.Bet < Highest);
    }

    (NineKCommand, long) Decide(Seat seat) =>
        _script?.Move(seat.Number) ?? NineKBot.Decide(seat.Cards, Highest - seat.Bet, Pot, Table.Cost, Random);

    public override void Play(Seat seat, string message, Fields values)
    {
        if (message == "CS_PLAYER_SHOW_CARD" && seat == _loneWinner)
            ShowCards(seat);
        else if (message == "CS_PLAYER_PLAY" && seat == _turn && (NineKCommand)values.Int("cmd") is var command && Enum.IsDefined(command)
            && (command != NineKCommand.CHECK || seat.Bet == Highest))
            Act(seat, (command, values.Long("chip")));
    }

    void Act(Seat seat, (NineKCommand Command, long Chips) move)
    {
        var owed = Highest - seat.Bet;
        switch (move.Command)
        {
            case NineKCommand.FOLD:
                Fold(seat);
                break;
            case NineKCommand.RAISE when Math.Min(move.Chips, Math.Min(seat.Chip, Limit - seat.Bet)) is var chips && chips > owed:
                foreach (var other in _players)
                    other.Answered = false;
                Pay(seat, "raise", chips);
                break;
            default:
                if (owed > 0)
                    Pay(seat, "call", Math.Min(seat.Chip, owed));
                else
                    Voice(seat, "check");
                break;
        }
        seat.Answered = true;
        GoOn(seat);
    }

    void Fold(Seat seat)
    {
        Voice(seat, "fold");
        TellStatus(seat, SeatStatus.FOLD);
    }

    void Pay(Seat seat, string command, long chips)
    {
        seat.Chip -= chips;
        seat.Bet += chips;
        seat.Paid += chips;
        Voice(seat, command);
        Tell("SC_PLAYER_UPDATE_RAISE", ("seat", seat.Number), ("chip", seat.Bet));
        TellChip(seat);
    }

    void GoOn(Seat last)
    {
        _turn = null;
        if (Remaining.Count() == 1)
            End();
        else if (After(last.Number, MustAct) == null)
            EndRound();
        else
            // who is next may have left by then
            Next(0.5, () => TurnAfter(last.Number));
    }

    void EndRound()
    {
        if (_players[0].Cards.Length == 3)
        {
            End();
            return;
        }
        foreach (var seat in _players)
        {
            seat.Bet = 0;
            Draw(seat);
        }
        Tell("SC_GAME_EXTRACT", ("chips", Pots().Select(pot => pot.Chips)), ("maxk", Math.Min(Limit, uint.MaxValue)));
        Next(1.6, () =>
        {
            foreach (var seat in Remaining)
                TellCards(seat);
            Next(1.9 + 0.1 * Remaining.Count(), StartRound);
        });
    }

    void End()
    {
        _turn = null;
        var left = Remaining.ToList();
        var payouts = PayOut();
        _stage = Stage.PAYING;
        _loneWinner = left.Count == 1 ? left[0] : null;

        var end = new Fields(("cards", left.Select(Hand)), ("flag", false),
            ("rewards", payouts.Take(8).Select(payout => new Fields(("Seat", payout.Seat.Number), ("Chip", payout.Chips)))));
        // nobody had to pay to see a lone winner's cards
        var hidden = end.And(("cards", left.Select(seat => new Fields(("seat", seat.Number), ("Cards", Array.Empty<int>()), ("CardType", 0)))));
        foreach (var player in People)
            player.Send("SC_GAME_END_NINEK", _loneWinner == null || _loneWinner.Player == player ? end : hidden);

        // the smallest tables pay out slowly
        var (first, each) = Table.Cost == 20 ? (7.9, 2) : (4.9, 1);
        for (var i = 0; i < payouts.Count; i++)
        {
            var seat = payouts[i].Seat;
            Clock.After(first + each * i, () =>
            {
                if (IsHere(seat))
                    TellChip(seat);
            });
        }
        if (_loneWinner is { IsBot: true } proud && Random.Next(4) == 0)
            Clock.After(2, () => ShowCards(proud));
        foreach (var seat in _players.Where(seat => !seat.IsBot && IsHere(seat)))
            Reward(seat.Player, payouts.FirstOrDefault(payout => payout.Seat == seat).Chips - seat.Paid);
        Next(NextGameAfter ?? (Table.Cost == 20 ? 9 : 6) + each * payouts.Count, Start);
    }

    void ShowCards(Seat winner)
    {
        if (winner != _loneWinner || !IsHere(winner))
            return;
        _loneWinner = null;
        Tell("SC_PLAYER_SHOW_CARD", Hand(winner));
    }

    void Reward(Player player, long won)
    {
        player.PlayCount++;
        if (won > 0)
            player.GameWin++;
        player.HighWinChip = Math.Max(player.HighWinChip, won);
        Clock.After(2, () => player.AddExperience(won > 0 ? 10 : 5));
    }

    // The pot

    /// <summary>
    /// Empties the pot into the winners' stacks, the main winner first. A bet that nobody matched comes back whole; the rest is taxed.
    /// </summary>
    List<(Seat Seat, long Chips)> PayOut()
    {
        var highest = _players.MaxBy(seat => seat.Paid)!;
        var unmatched = highest.Status == SeatStatus.PLAY ? highest.Paid - _players.Where(seat => seat != highest).Max(seat => seat.Paid) : 0;
        highest.Paid -= unmatched;

        var payouts = new List<(Seat Seat, long Chips)>();
        foreach (var winner in Pots().GroupBy(pot => pot.Winner, pot => pot.Chips))
        {
            var chips = (long)(winner.Sum() * (100 - Contents.Tax[PlayGame.NINEK]) / 100);
            House += winner.Sum() - chips;
            payouts.Add((winner.Key, chips));
        }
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
            seat.Chip += chips;
        return payouts;
    }

    /// <summary>The main pot, and one more for each player who was all in with less than others. At most eight.</summary>
    List<(Seat Winner, long Chips)> Pots()
    {
        var pots = new List<(Seat, long)>();
        var steps = Remaining.Select(seat => seat.Paid).Distinct().Order().ToList();
        // what was folded above the last step belongs to it
        steps = [.. steps.SkipLast(1).Take(7), long.MaxValue];
        var below = 0L;
        foreach (var step in steps)
        {
            var chips = _players.Sum(seat => Math.Min(seat.Paid, step) - Math.Min(seat.Paid, below));
            if (chips > 0)
                pots.Add((Remaining.Where(seat => seat.Paid > below).MaxBy(seat => NineKHand.Worth(seat.Cards))!, chips));
            below = step;
        }
        return pots;
    }

    // What is told

    void TellStatus(Seat seat, SeatStatus status)
    {
        seat.Status = status;
        Tell("SC_PLAYER_UPDATE_STATUS", ("seat", seat.Number), ("status", (int)status));
    }

    void TellCards(Seat seat) => seat.Player.Send("SC_PLAYER_CARD", Hand(seat));

    void Voice(Seat seat, string command) =>
        Tell("SC_PLAYER_TALK_CMD", ("cmd", command), ("gender", seat.Player.Gender), ("allin", command != "fold" && seat.Chip == 0));

    static Fields Hand(Seat seat) => new(("seat", seat.Number), ("Cards", seat.Cards), ("CardType", NineKHand.Type(seat.Cards)));
}
