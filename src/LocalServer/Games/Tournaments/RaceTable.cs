namespace Velmora.LocalServer;

/// <summary>
/// A table of the quick tournament. The buy-in is the entry fee: nobody gets it back, but whoever comes back to the tables while the
/// period lasts finds his stack there. Only if the server ends meanwhile does it return, and never more than he has brought.
/// </summary>
public sealed class RaceTable(int id, Contents contents, Random random, Race race) : TournamentTable(id, contents.Table(PlayGame.NINEK, contents.Race.Stake), contents, random)
{
    /// <summary>For every ante won.</summary>
    const int Points = 10;

    /// <summary>The period that this table is for.</summary>
    public Race Race => race;

    protected override void Entered(Player player)
    {
        player.Send("SC_TOURNAMENT_IS_OPEN", ("IsTournamentOpen", !race.IsOver));
        base.Entered(player);
    }

    /// <summary>Somebody who has a stack here already pays only what he wants beyond that.</summary>
    public override bool Sit(Player player, int number, long buyIn, bool topUp)
    {
        if (race.IsOver)
            return false;
        if (player.IsComputer || race.Find(player) is not { } racer || racer.Stack < Table.Cost)
            return base.Sit(player, number, buyIn, topUp);
        if (SeatOf(player) != null || PlaceFor(player, number) is not { } place)
            return false;
        var stack = racer.Stack;
        var wanted = Math.Min(buyIn, Table.Maximum);
        racer.Stack = 0;
        player.Chip += stack;   // for a moment: it is taken from there
        Take(place, player, Math.Max(stack, Math.Min(wanted, player.Chip)), topUp ? wanted : 0);
        SeatOf(player)!.Own += racer.Brought - stack;
        return true;
    }

    // Only what a person has brought is worth anything elsewhere

    protected override NineKSeat NewSeat(int number, Player player) =>
        player.IsComputer ? base.NewSeat(number, player) : new(number, player) { Own = 0 };

    protected override void Fetch(Player player, long chips)
    {
        base.Fetch(player, chips);
        if (!player.IsComputer)
            SeatOf(player)!.Own += chips;
    }

    protected override void Stood(Seat seat)
    {
        if (!seat.IsBot && race.Find(seat.Player) is { } racer)
            racer.Brought = seat.Own;
    }

    /// <summary>Behind the period nothing more is dealt, and nobody pays for another stack.</summary>
    protected override int FewestPlayers => race.IsOver ? int.MaxValue : base.FewestPlayers;

    protected override void Settle()
    {
        if (!race.IsOver)
            base.Settle();
    }

    protected override void Sat(Seat seat)
    {
        if (!seat.IsBot)
            race.Join(seat.Player);
        base.Sat(seat);
    }

    /// <summary>Nobody finds an empty table again: its computer players are free for others.</summary>
    public override void Leave(Player player)
    {
        base.Leave(player);
        if (People.Count == 0)
            foreach (var seat in Seats.Values.ToList())
                Stand(seat.Player);
    }

    protected override void Return(Player player, long chips)
    {
        if (player.IsComputer)
            base.Return(player, chips);
        else if (race.Find(player) is { } racer)
            racer.Stack += chips;
    }

    protected override void Reward(Player player, long won)
    {
        base.Reward(player, won);
        if (won > 0 && !player.IsComputer && !race.IsOver && race.Find(player) is { } racer)
            race.Score(racer, won * Points / Table.Cost);
    }
}
