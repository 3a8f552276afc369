namespace Velmora.LocalServer;

/// <summary>
/// A place where people play, with a clock of its own. Everything in a room happens one after another, so that a test can play
/// hours of it in a moment.
/// </summary>
public abstract class Room(int id, Table table, Contents contents, Random random)
{
    public readonly int Id = id;
    public Table Table { get; protected set; } = table;
    public readonly Contents Contents = contents;
    /// <summary>Cards and computer players draw from it: the system's random source, or a seed in a test.</summary>
    public readonly Random Random = random;
    public readonly Clock Clock = new();
    /// <summary>Everybody here who is not a computer player, seated or standing.</summary>
    public readonly List<Player> People = [];
    /// <summary>Chips that the house has taken here: tax and tips.</summary>
    public long House { get; protected set; }

    /// <summary>What each has won and lost here so far, until a mail has told him.</summary>
    readonly Dictionary<Player, long> _results = [];

    /// <summary>Hears what a player should find in his mailbox: the kind of mail, and chips.</summary>
    public Action<Player, string, long>? Tells { get; set; }

    /// <summary>Hears who won how much: the rankings count it.</summary>
    public Action<Player, long>? Wins { get; set; }

    /// <summary>Knows a player's place among all.</summary>
    public Func<Player, int>? Ranks { get; set; }

    /// <summary>Takes the faults of this room: a step that fails ends the game, not the table. Without it, as in a test, they are thrown.</summary>
    public Action<string> Log
    {
        set => Clock.Failed = fault =>
        {
            value($"Room {Id} ({Table.Game}) begins anew, for a step failed: {fault}");
            Recover();
        };
    }

    /// <summary>Who takes part in the last game that began here, also if he has gone, and what he has paid in while that is open.</summary>
    public abstract IEnumerable<(Player Player, long Chips)> Staked { get; }

    /// <summary>Chips that are nobody's for now.</summary>
    public long Pot => Staked.Sum(static stake => stake.Chips);

    /// <summary>What he has paid into a game that is still open, also if he has gone.</summary>
    public long StakeOf(Player player) => Staked.Where(stake => stake.Player == player).Sum(static stake => stake.Chips);

    /// <summary>It plays for whoever is here, and to the end of his game for who has gone. The others rest: nothing moves where nobody sees it.</summary>
    public bool IsBusy => People.Count > 0 || Staked.Any(static stake => !stake.Player.IsComputer);

    /// <summary>Nobody comes in by himself: by a list, behind a friend or from another table.</summary>
    public virtual bool IsClosed => false;

    /// <summary>Some let nobody in who has no chips to play with.</summary>
    public virtual bool LetsIn(Player player) => true;

    /// <summary>It goes on without who has lost his line, and he comes back to it until it is over.</summary>
    public virtual bool HoldsOn => false;

    /// <summary>Everybody who is seen here, computer players among them.</summary>
    public abstract IEnumerable<Player> Company { get; }

    public virtual void Enter(Player player, bool autoSit)
    {
        player.Room = this;
        if (!People.Contains(player))
            People.Add(player);
    }

    public virtual void Leave(Player player)
    {
        People.Remove(player);
        player.Room = null;
        TellResult(player);
    }

    /// <summary>By a mail, when he has gone and nothing of his is open any more.</summary>
    void TellResult(Player player)
    {
        if (StakeOf(player) == 0 && _results.Remove(player, out var won) && won != 0)
            Tells?.Invoke(player, "game_result", won);
    }

    /// <summary>Gives back what was paid into the running game, and begins a new one.</summary>
    protected abstract void Recover();

    /// <summary>Rooms that play with the balance itself show it in a way of their own.</summary>
    public virtual void TellBalance(Player player) { }

    /// <summary>Somebody has put on something that others can see, or taken it off.</summary>
    public abstract void ShowItem(Player player, int item, bool isWorn);

    /// <summary>To everybody in the room.</summary>
    public void Tell(string message, params ReadOnlySpan<(string, object?)> values) => Tell(message, new Fields(values));

    public void Tell(string message, Fields values)
    {
        foreach (var player in People)
            player.Send(message, values);
    }

    /// <summary>Everything about somebody here, for who has asked.</summary>
    public void TellInfo(Player player, Player asked, int place) =>
        player.Send("SC_PLAYER_INFO", asked.Record().And(("info_seat", place), ("Rank", Ranks?.Invoke(asked) ?? 0)));

    /// <summary>Type 0 is text, 1 a sticker, 2 an emotion.</summary>
    public void Say(Player player, string text, int type) =>
        Tell("SC_CHAT", ("user_id", player.UserID), ("name", player.Name), ("channel", 1), ("message", text), ("type", type));

    /// <summary>What a gift of chips costs here, from the smallest to the largest.</summary>
    public long GiftPrice(int gift) => Contents.Gifts[gift] * Table.Cost;

    /// <summary>The client has closed its window: without a word it would look as if he had given.</summary>
    protected static void TellTooFew(Player player) => player.Send("SC_ANNOUNCE", ("message", "ชิปไม่พอสำหรับของขวัญชิ้นนี้ค่ะ"), ("channel", 0));

    /// <summary>A game that is over for somebody goes into his record. Who has gone hears of it where he is.</summary>
    protected virtual void Reward(Player player, long won)
    {
        player.PlayCount++;
        if (won > 0)
            player.GameWin++;
        player.HighWinChip = Math.Max(player.HighWinChip, won);
        Clock.After(2, () =>
        {
            player.HighChip = Math.Max(player.HighChip, player.Chips);
            player.AddExperience(won > 0 ? 10 : 5);
            player.TellGames();
        });
        if (player.IsComputer)
            return;
        player.Games++;
        Count(player, won);
        if (won > 0)
            Wins?.Invoke(player, won);
        if (player.Room == this)
            return;
        player.AddChip(0);
        TellResult(player);
    }

    /// <summary>A game can bring something before it is over.</summary>
    protected void Count(Player player, long won)
    {
        player.Won += won;
        _results[player] = _results.GetValueOrDefault(player) + won;
    }

    /// <summary>What is left of a gain when the house has had its share.</summary>
    protected virtual long Taxed(long won)
    {
        var left = (long)(won * (100 - Contents.Tax[Table.Game]) / 100);
        House += won - left;
        return left;
    }
}
