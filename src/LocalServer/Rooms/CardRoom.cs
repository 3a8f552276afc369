namespace Velmora.LocalServer;

/// <summary>A table with a deck, a dealer, and turns. A card is (rank - 1) x 4 + suit: clubs, diamonds, hearts, spades.</summary>
public abstract class CardRoom<TSeat>(int id, Table table, Contents contents, Random random) : GameRoom<TSeat>(id, table, contents, random)
    where TSeat : CardSeat
{
    const int MostSeats = 20;
    /// <summary>Beyond the time that the client shows, for a move that is still on its way.</summary>
    protected const double Patience = 1.5;

    protected readonly List<int> Deck = [];
    TimeSpan _turnBegan;

    public int Dealer { get; private set; } = -1;
    /// <summary>Whose move it is. A game sets it to null as soon as the move is made.</summary>
    public TSeat? Turn { get; protected set; }

    // What a game writes

    /// <summary>The deck is shuffled and the dealer chosen: give everybody his cards, and send 80.</summary>
    protected abstract void Deal();

    /// <summary>A computer player makes its move.</summary>
    protected abstract void Think(TSeat seat);

    /// <summary>The move of somebody who made none.</summary>
    protected abstract void TimeOut(TSeat seat);

    /// <summary>Somebody stands up in the middle of a game: it goes on without him. 97 and the balance follow by themselves.</summary>
    protected abstract void Left(TSeat seat);

    /// <summary>The number under which the client names the hand.</summary>
    protected virtual int HandType(int[] cards) => -1;

    protected virtual int TurnLength => 12;

    /// <summary>So many seconds a computer player takes for its move.</summary>
    protected virtual double Ponders(TSeat seat) => 1 + 3 * Random.NextDouble();

    // What it uses

    /// <summary>Who has neither folded nor gone.</summary>
    protected IEnumerable<TSeat> Remaining => Players.Where(seat => seat.Status == SeatStatus.PLAY);

    /// <summary>Who can't sit down finds nothing to do here. Chips that lie in other games don't count, nor does the stack of a tournament, which stays there.</summary>
    public sealed override bool LetsIn(Player player) => player.Chip + (player.Room is { IsClosed: true } ? 0 : player.ChipAtTable) >= Table.Cost;

    protected sealed override void Standing(Seat seat)
    {
        if (GameRunning && Remaining.FirstOrDefault(player => player == seat) is { } player)
            Left(player);
    }

    public override long LostBy(Player player) =>
        GameRunning ? Players.Where(seat => seat.Player == player && seat.Status == SeatStatus.FOLD && !IsHere(seat)).Sum(static seat => seat.Paid) : 0;

    protected sealed override void Begin()
    {
        Turn = null;
        Dealer = After(Written?.Dealer - 1 ?? Dealer, _ => true)!.Number;
        Deck.Clear();
        Deck.AddRange(Enumerable.Range(0, 52).Except(Written?.Cards.Values.SelectMany(cards => cards) ?? []));
        foreach (var seat in Players)
            seat.Cards = [];
        Deal();
    }

    /// <summary>Any card that is left, or the one that the script has for this place.</summary>
    protected int Draw(int place)
    {
        if (Written?.NextCard(place) is { } given)
            return given;
        var index = Random.Next(Deck.Count);
        var card = Deck[index];
        Deck.RemoveAt(index);
        return card;
    }

    protected void Draw(TSeat seat) => seat.Cards = [.. seat.Cards, Draw(seat.Number)];

    /// <summary>The first fitting player behind a place, clockwise; last of all the one who sits there.</summary>
    protected TSeat? After(int number, Func<TSeat, bool> fits) =>
        Players.Where(fits).MinBy(seat => (seat.Number - number + MostSeats - 1) % MostSeats);

    /// <summary>The seat is to move now.</summary>
    protected void GiveTurn(TSeat seat)
    {
        Turn = seat;
        _turnBegan = Clock.Now;
        Tell("SC_GAME_TURN", ("Seat", seat.Number), ("CurWait_t", 0), ("Wait_t", TurnLength));
        if (seat.IsBot)
            Next(Ponders(seat), () => Think(seat));
        else
            Next(TurnLength + Patience, () => TimeOut(seat));
    }

    /// <summary>Seconds of the running turn that are over, for whoever comes in.</summary>
    protected int TurnTime => Math.Min((int)(Clock.Now - _turnBegan).TotalSeconds, TurnLength);

    protected void TellCards(TSeat seat) => seat.Player.Send("SC_PLAYER_CARD", Hand(seat));

    protected Fields Hand(TSeat seat) => new(("seat", seat.Number), ("Cards", seat.Cards), ("CardType", HandType(seat.Cards)));
}
