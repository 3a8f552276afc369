namespace Velmora.LocalServer;

/// <summary>
/// One match of a ladder, for one person. Everybody begins with the same play money, and who has the last of it wins. The ante rises
/// every few games, so that it takes no longer than some minutes.
/// </summary>
/// <param name="wins">The more the player has won already, the better the others play.</param>
public sealed class LadderTable(int id, Contents contents, Random random, int ladder, int wins) : TournamentTable(id, First(contents), contents, random)
{
    const int Opponents = 4, GamesOfAnAnte = 5;
    const long Stack = 10_000, FirstAnte = 1000;
    /// <summary>For the winner's chips to arrive, before the lobby opens.</summary>
    const double Farewell = 2.5;

    int _progress;
    bool _isOver;

    /// <summary>Hears once whether the player has won.</summary>
    public required Action<bool> Over { get; init; }

    /// <summary>Takes the player to the lobby.</summary>
    public required Action<Player> Home { get; init; }

    public override bool HoldsOn => true;

    long NextAnte => Contents.BetSteps[PlayGame.NINEK].Order().FirstOrDefault(step => step > Table.Cost, Table.Cost);

    static Table First(Contents contents) => contents.Table(PlayGame.NINEK, 0, mode: 1) with { Cost = FirstAnte, Minimum = Stack, Maximum = Stack };

    /// <summary>The own seat comes last: the room's entry has to be known before.</summary>
    public void Begin(Player player)
    {
        var places = Places.OrderBy(_ => Random.Next(100)).ToArray();
        var looks = Enumerable.Range(1, 6).OrderBy(_ => Random.Next(100));
        foreach (var (place, look) in places.Zip(looks).Take(Opponents))
            Take(place, Contents.MakeBot(look, Stack, Random), Stack);
        Enter(player, autoSit: false);
        Take(places[Opponents], player, Stack);
    }

    protected override void Entered(Player player)
    {
        player.Send("SC_TOUR_INFO_DATA", ("id", ladder), ("next_tong", NextAnte), ("round_progress", _progress));
        base.Entered(player);
    }

    // Play money

    protected override NineKSeat NewSeat(int number, Player player) => new(number, player) { IsPlayMoney = true };
    protected override void Fetch(Player player, long chips) { }
    protected override void Return(Player player, long chips) { }

    /// <summary>Nobody can buy himself in.</summary>
    public override bool Sit(Player player, int number, long buyIn, bool topUp) => false;

    // The way to the end

    protected override void Settle()
    {
        foreach (var seat in Seats.Values.Where(static seat => seat.Chip == 0).OrderByDescending(static seat => seat.IsBot).ToList())
            if (seat.IsBot)
                Stand(seat.Player);
            else
                End(seat.Player, won: false);
        if (Seats.Values.ToList() is [{ IsBot: false } last])
            End(last.Player, won: true);
        if (_isOver || Games == 1)
            return;
        _progress = (_progress + 1) % GamesOfAnAnte;
        if (_progress == 0)
        {
            Table = Table with { Cost = NextAnte };
            Tell("SC_GAME_TONG_UPDATE", ("Cost", Table.Cost));
        }
        Tell("SC_TOUR_INFO_UPDATE", ("next_tong", NextAnte), ("round_progress", _progress));
    }

    /// <summary>Nothing more is dealt.</summary>
    protected override int FewestPlayers => _isOver ? int.MaxValue : base.FewestPlayers;

    void End(Player player, bool won)
    {
        Finish(won);
        Clock.After(Farewell, () => StandUp(player));
    }

    void Finish(bool won)
    {
        if (_isOver)
            return;
        _isOver = true;
        Over(won);
    }

    /// <summary>Who stands up has given up, and leaves at once.</summary>
    public override void StandUp(Player player)
    {
        if (player.Room == this)
            Home(player);
    }

    /// <summary>Unless nobody else had anything left: then he goes as the winner.</summary>
    protected override void Stood(Seat seat)
    {
        if (!seat.IsBot)
            Finish(won: !GameRunning && Seats.Values.All(static other => other.Chip == 0));
    }

    /// <summary>The more he has won, the less often somebody plays without a thought.</summary>
    protected override (NineKCommand, long) Decide(NineKSeat seat, long owed) =>
        Random.Next(100) < 50 - 14 * wins ? (owed > 0 ? NineKCommand.CALL : NineKCommand.CHECK, 0) : base.Decide(seat, owed);
}
