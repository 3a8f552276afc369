namespace Velmora.LocalServer;

public sealed class PokdengSeat(int number, Player player) : CardSeat(number, player)
{
    public bool HasBet;
}

/// <summary>
/// Pokdeng: everybody bets against the bank, which the house holds or a king. Two cards each; whoever has no pok may take a third. The
/// waits are as long as the client's motions.
/// </summary>
public class Pokdeng(int id, Table table, Contents contents, Random random) : CardRoom<PokdengSeat>(id, table, contents, random)
{
    enum Stage { Begins, Bets, Dealt, Plays }

    const int BanksPlace = 9, KingsStakes = 100, Hit = 1, Stay = 2, Back = 52;
    /// <summary>As many times a bet is the most that a hand wins.</summary>
    const int BestFactor = 5;
    const double TimeToSqueeze = 3, ThirdCardIsSeen = 4, ChipsAreHome = 4.8;

    Kings? _kings;
    Stage _stage;
    TimeSpan _opened, _lastCard;

    /// <summary>The king's seat, or one where nobody sits. It keeps its cards when the king leaves in the middle of a game.</summary>
    PokdengSeat _bank = new(BanksPlace, new());

    Kings Kings => _kings ??= new(this, BanksPlace, KingsStakes);
    IEnumerable<PokdengSeat> Bettors => Remaining.Where(seat => seat != _bank);
    bool HasKing => _bank.Status == SeatStatus.PLAY;
    /// <summary>Where it pays, the house draws by its own rule: a king could lose on purpose to a friend.</summary>
    bool HouseDraws => !IsHere(_bank) || !Kings.HoldsAll;

    /// <summary>While no person holds the bank, a computer player does.</summary>
    public bool KeepsKing { get; init; } = random.Next(3) == 0;

    protected override PokdengSeat NewSeat(int number, Player player) => new(number, player);
    protected override int HandType(int[] cards) => PokdengHand.Type(cards);
    protected override double Ponders(PokdengSeat seat) => 1 + 2 * Random.NextDouble();

    /// <summary>The house plays with anybody, a king needs company.</summary>
    protected override int FewestPlayers => Kings.King == null ? 1 : 2;

    // Coming and going

    protected override void Settle()
    {
        base.Settle();
        Kings.Change();
        if (KeepsKing)
            Kings.Invite();
    }

    protected override void Entered(Player player)
    {
        Kings.TellList(player);
        var hands = GameRunning && _stage >= Stage.Dealt ? Bettors.Append(_bank).ToList() : [];
        player.Send("SC_GAME_STATUS_POKDENG", ("cards", hands.Select(seat => new Fields(("seat", seat.Number), ("Cards", seat.Cards.Select(_ => Back).ToArray()), ("CardType", -1)))),
            ("chips", Array.Empty<Fields>()), ("dealer", BanksPlace), ("Seat", GameRunning && Turn != null ? Turn.Number : -1), ("CurWait_t", TurnTime), ("Wait_t", TurnLength));
        if (!GameRunning)
            return;
        foreach (var seat in Players.Where(seat => seat.Paid > 0 && seat != _bank))
            player.Send("SC_PLAYER_UPDATE_RAISE", ("seat", seat.Number), ("chip", seat.Paid));
        if (_stage == Stage.Plays)
            foreach (var seat in hands.Where(seat => PokdengHand.IsPok(seat.Cards)))
                player.Send("SC_PLAYER_SHOW_CARD", Hand(seat));
        if (Remaining.FirstOrDefault(seat => seat.Player == player && IsHere(seat)) is not { } own)
            return;
        if (hands.Count > 0)
            TellCards(own);
        else if (_stage == Stage.Bets && own != _bank && !own.HasBet)
            AskForBet(own);
    }

    /// <summary>
    /// His bet stays with the bank, as many times as if he had lost to its hand. A king who goes wins and loses with his cards all the same;
    /// before they are dealt the house takes the bank.
    /// </summary>
    protected override void Left(PokdengSeat seat)
    {
        if (seat == _bank && _stage >= Stage.Dealt)
        {
            if (Turn == seat)
                GoOn(seat, 0.5);
            return;
        }
        if (seat == _bank)
            _bank = new(BanksPlace, new());
        else if (_stage >= Stage.Dealt)
            Place(seat, seat.Paid * (PokdengHand.Factor(_bank.Cards) - 1));
        TellStatus(seat, SeatStatus.FOLD);
        if (!Bettors.Any())
            PayOut();
        else if (Turn == seat)
            GoOn(seat, 0.5);
        else if (_stage == Stage.Bets)
            DealIfAllHaveBet();
    }

    protected override void Stood(Seat seat) => Kings.Forget(seat);

    protected override void Play(Seat seat, string message, Fields values)
    {
        if (message == "CS_PLAYER_KING_REGISTER" && Kings.Register(seat) is { } refusal)
            seat.Player.Send("SC_PLAYER_KING_REGISTER", ("message", refusal));
        if (message != "CS_PLAYER_PLAY")
            return;
        var command = values.Int("cmd");
        if (command == 0)
            Bet((PokdengSeat)seat, values.Long("chip"));
        else if (seat == Turn && command is Hit or Stay)
            Move(Turn, command == Hit);
    }

    // Bets

    protected override void Deal()
    {
        _stage = Stage.Begins;
        _bank = (PokdengSeat?)Kings.King ?? new(BanksPlace, new());
        // whoever bets and goes before there are cards has lost to the king alone
        Kings.Hold(worst: 0);
        foreach (var seat in Players)
            seat.HasBet = false;
        Tell("SC_GAME_START", ("dealer", BanksPlace), ("max_k", 0), ("player_tong", Array.Empty<Fields>()));
        Next(1, Open);
    }

    void Open()
    {
        _stage = Stage.Bets;
        _opened = Clock.Now;
        // computer players ask no more of a king than he can pay
        var most = Math.Clamp((Kings.King?.Chip ?? long.MaxValue) / BestFactor / Table.Cost / Math.Max(Bettors.Count(), 1), 1, 5);
        foreach (var seat in Bettors)
            if (seat.IsBot)
                Meanwhile(1 + 4 * Random.NextDouble(), () => Bet(seat, Written?.Move(seat.Number) is [_, var chips] ? long.Parse(chips) : Random.NextInt64(1, most + 1) * Table.Cost));
            else
                AskForBet(seat);
        Next(TurnLength + Patience, DealCards);
    }

    void AskForBet(PokdengSeat seat) =>
        seat.Player.Send("SC_GAME_BET_TURN", ("Seat", seat.Number), ("CurWait_t", Math.Min((int)(Clock.Now - _opened).TotalSeconds, TurnLength)), ("Wait_t", TurnLength));

    void Bet(PokdengSeat seat, long chips)
    {
        if (_stage != Stage.Bets || seat.HasBet || !Bettors.Contains(seat))
            return;
        Place(seat, Math.Clamp(chips, Table.Cost, Table.Maximum / 10));
        DealIfAllHaveBet();
    }

    void Place(PokdengSeat seat, long chips)
    {
        seat.HasBet = true;
        chips = Math.Min(chips, seat.Chip);
        if (chips == 0)
            return;
        seat.Pay(chips);
        Tell("SC_PLAYER_UPDATE_RAISE", ("seat", seat.Number), ("chip", seat.Paid));
        TellChip(seat);
    }

    void DealIfAllHaveBet()
    {
        if (Bettors.All(seat => seat.HasBet))
            DealCards();
    }

    // Cards

    void DealCards()
    {
        foreach (var seat in Bettors.Where(seat => !seat.HasBet))
            Place(seat, Table.Cost);
        _stage = Stage.Dealt;
        if (HasKing)
            Kings.Hold(BestFactor * Bettors.Sum(seat => seat.Paid));
        if (HasKing && !Kings.HoldsAll)
            _bank.Player.Send("SC_ANNOUNCE", ("message", "เดิมพันเกินชิปของคุณ เจ้าบ้านร่วมถือเจ้ามือและจั่วไพ่ให้ค่ะ"), ("channel", 0));
        var hands = Bettors.Append(_bank).ToList();
        foreach (var seat in hands)
            while (seat.Cards.Length < Table.StartHand)
                Draw(seat);
        if (hands.Find(seat => seat.Player.LosesAlways) is { } loser && loser != _bank)
        {
            DrawAnew(loser, hand => !PokdengHand.IsPok(hand));
            DrawAnew(_bank, PokdengHand.IsPok);
        }
        Tell("SC_GAME_DEAL_CARDS");
        foreach (var seat in Remaining)
            TellCards(seat);
        var landed = 1.4 + 0.1 * hands.Count * Table.StartHand;
        _lastCard = Clock.Now + TimeSpan.FromSeconds(landed);
        Next(landed + TimeToSqueeze, ShowPoks);
    }

    void DrawAnew(PokdengSeat seat, Func<int[], bool> fits)
    {
        while (!fits(seat.Cards))
        {
            Deck.AddRange(seat.Cards);
            seat.Cards = [];
            while (seat.Cards.Length < Table.StartHand)
                Draw(seat);
        }
    }

    void ShowPoks()
    {
        _stage = Stage.Plays;
        foreach (var seat in Bettors.Append(_bank).Where(seat => PokdengHand.IsPok(seat.Cards)))
            Tell("SC_PLAYER_SHOW_CARD", Hand(seat));
        if (PokdengHand.IsPok(_bank.Cards) || Bettors.All(seat => PokdengHand.IsPok(seat.Cards)))
            ShowDown();
        else
            TurnAfter(-1);
    }

    /// <summary>By seat; the bank is the last.</summary>
    void TurnAfter(int number)
    {
        if (Remaining.Where(seat => seat.Number > number && !PokdengHand.IsPok(seat.Cards) && !(seat == _bank && HouseDraws)).MinBy(seat => seat.Number) is { } next)
        {
            GiveTurn(next);
            return;
        }
        if (HouseDraws && _bank.Cards.Length == Table.StartHand && PokdengHand.Draws(_bank.Cards))
            DrawOne(_bank);
        ShowDown();
    }

    void GoOn(PokdengSeat last, double after)
    {
        Turn = null;
        Next(after, () => TurnAfter(last.Number));
    }

    protected override void Think(PokdengSeat seat) => Move(seat, Written?.Move(seat.Number) is [var move, ..] ? move == "hit" : PokdengHand.Draws(seat.Cards));
    protected override void TimeOut(PokdengSeat seat) => Move(seat, hits: false);

    void Move(PokdengSeat seat, bool hits)
    {
        if (hits)
            DrawOne(seat);
        GoOn(seat, hits ? 1.5 : 0.5);
    }

    void DrawOne(PokdengSeat seat)
    {
        Draw(seat);
        _lastCard = Clock.Now;
        Tell("SC_PLAYER_HIT", ("seat", seat.Number));
        if (IsHere(seat))
            TellCards(seat);
    }

    // The end

    void ShowDown() => Next(Math.Max(0.5, ThirdCardIsSeen - (Clock.Now - _lastCard).TotalSeconds), PayOut);

    void PayOut()
    {
        Turn = null;
        var hands = Bettors.Append(_bank).Where(seat => seat.Cards.Length > 0).ToList();
        var changes = new Dictionary<PokdengSeat, long>();
        var won = Players.Where(seat => seat.Status == SeatStatus.FOLD).Sum(seat => seat.Paid);
        foreach (var seat in Bettors.ToList())
        {
            var change = Against(seat);
            won -= change;
            changes[seat] = change > 0 ? Taxed(change) : change;
            Give(seat, seat.Paid + changes[seat]);
        }
        if (HasKing)
        {
            won = won > 0 ? Taxed(won) : won;
            changes[_bank] = Kings.Collect(won);
            won -= changes[_bank];
        }
        House += won;

        foreach (var (seat, change) in changes)
            Reward(seat.Player, change);
        End(7);
        var rewards = changes.Select(change => new Fields(("Seat", change.Key.Number), ("seat", change.Key.Number), ("Chip", change.Value), ("chip", change.Value))).ToList();
        Tell("SC_GAME_END_POKDENG", ("cards", hands.Select(Hand)), ("rewards32", rewards), ("flag", rewards.Count == 0), ("rewards", rewards));
        Clock.After(ChipsAreHome, () =>
        {
            foreach (var seat in changes.Keys.Where(IsHere))
            {
                Land(seat);
                seat.Player.AddChip(0);
            }
        });
    }

    /// <summary>
    /// What a seat wins or loses against the bank. The winner's hand says how many times the bet; nobody pays more than he has, nor wins
    /// more than he could have lost.
    /// </summary>
    long Against(PokdengSeat seat)
    {
        var result = Math.Sign(PokdengHand.Type(seat.Cards) - PokdengHand.Type(_bank.Cards));
        return result * Math.Min(seat.Paid * PokdengHand.Factor(result > 0 ? seat.Cards : _bank.Cards), seat.Paid + seat.Chip);
    }
}
