namespace Velmora.LocalServer;

/// <summary>A NineK table of a tournament: what is won there counts in the tournament, and in no record of chips.</summary>
public abstract class TournamentTable(int id, Table table, Contents contents, Random random) : NineK(id, table, contents, random)
{
    public required Faults Faults { get; init; }

    public override bool IsClosed => true;
    public override long LostBy(Player player) => 0;

    protected override void Reward(Player player, long won)
    {
        Remember(player, won);
        player.PlayCount++;
        if (won > 0)
            player.GameWin++;
        Clock.After(2, () => player.AddExperience(won > 0 ? 10 : 5));
    }

    // Weak opponents go all in with whatever they have, and never get the card that they need

    protected override (NineKCommand, long) Decide(NineKSeat seat, long owed) =>
        Faults.WeakOpponents ? (NineKCommand.RAISE, seat.Chip) : base.Decide(seat, owed);

    protected override int Luck(NineKSeat seat) => !Faults.WeakOpponents ? base.Luck(seat) : seat.IsBot ? -1 : 1;
}
