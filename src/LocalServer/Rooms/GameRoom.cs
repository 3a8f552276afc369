namespace Velmora.LocalServer;

/// <summary>
/// A table that plays one game after another with whoever sits there. It knows who takes part and what each has paid in, so that
/// no chip is lost when somebody goes, a step fails or the server ends.
/// </summary>
public abstract class GameRoom<TSeat>(int id, Table table, Contents contents, Random random) : TableRoom(id, table, contents, random)
    where TSeat : Seat
{
    Clock.Due? _next;
    bool _running;

    /// <summary>Chosen cards and moves for the first games at this table, in place of chance.</summary>
    public Script? Script { get; init; }
    /// <summary>The part of the script that is for the running game.</summary>
    protected Script.Game? Written { get; private set; }

    public IEnumerable<TSeat> Seated => Seats.Values.Cast<TSeat>();
    /// <summary>Who takes part in the running game, or took part in the last. Whoever stood up since stays here for the sake of his bets.</summary>
    public readonly List<TSeat> Players = [];
    public sealed override bool GameRunning => _running;
    protected sealed override bool HandsLie => _running || _next != null && People.Count > 0;
    /// <summary>Counts on with each that begins.</summary>
    public int Games { get; private set; }
    public sealed override IEnumerable<(Player Player, long Chips)> Staked => Players.Select(static seat => (seat.Player, seat.Paid));

    // What a game writes

    /// <summary>All who take part are in Players, and their clients know it.</summary>
    protected abstract void Begin();

    /// <summary>A game with a bank needs one.</summary>
    protected virtual int FewestPlayers => 2;

    // What it uses

    /// <summary>What happens next if nobody does anything. There is never more than one such thing.</summary>
    protected void Next(double seconds, Action step)
    {
        _next?.Cancel();
        _next = Clock.After(seconds, step);
    }

    /// <summary>What happens beside that, unless another game has begun by then.</summary>
    protected void Meanwhile(double seconds, Action step)
    {
        var game = Games;
        Clock.After(seconds, () =>
        {
            if (game == Games)
                step();
        });
    }

    /// <summary>Everything is paid out; the next game begins when the clients have drawn it.</summary>
    protected void End(double pause)
    {
        _running = false;
        foreach (var seat in Players)
        {
            var paid = seat.Paid;
            seat.Paid = 0;
            // a hand that was left is lost
            if (paid > 0 && !IsHere(seat))
                Reward(seat.Player, -paid);
        }
        Next(NextGameAfter ?? pause, Start);
    }

    protected void TellStatus(TSeat seat, SeatStatus status)
    {
        seat.Status = status;
        if (status != SeatStatus.WAIT)
            seat.Lately = status == SeatStatus.PLAY ? Moment.Plays : Moment.Lost;
        Tell("SC_PLAYER_UPDATE_STATUS", ("seat", seat.Number), ("status", (int)status));
    }

    protected override void Reward(Player player, long won)
    {
        Remember(player, won);
        base.Reward(player, won);
    }

    /// <summary>Nobody speaks of his result before the cards or dice are seen.</summary>
    protected void Remember(Player player, long won)
    {
        if (Players.Find(seat => seat.Player == player) is not { } seat)
            return;
        seat.Lately = null;
        if (won != 0)
            Meanwhile(2, () => seat.Lately = won > 0 ? Moment.Won : Moment.Lost);
    }

    // One game after another

    protected override void Sat(Seat seat)
    {
        if (!_running && _next == null && Seats.Count >= FewestPlayers)
            Next(2, Start);
    }

    void Start()
    {
        _next = null;
        Games++;
        Players.Clear();
        if (People.Count == 0)
        {
            // everybody has had his result: the next game is for who comes
            Next(2, Start);
            return;
        }
        Settle();
        if (Seats.Count < FewestPlayers)
        {
            foreach (var seat in Seated.Where(seat => seat.Status != SeatStatus.WAIT))
                TellStatus(seat, SeatStatus.WAIT);
            return;
        }
        _running = true;
        Written = Script?.Next();
        Players.AddRange(Seated);
        foreach (var seat in Players)
            TellStatus(seat, SeatStatus.PLAY);
        Begin();
    }

    protected override void Recover()
    {
        foreach (var seat in Players.Where(seat => seat.Paid > 0))
        {
            var chips = seat.Paid;
            seat.Paid = 0;
            Give(seat, chips);
            Land(seat);
        }
        _running = false;
        Games++;
        Next(2, Start);
    }
}
