namespace Velmora.LocalServer;

public enum SeatStatus { WAIT, PLAY, FOLD }

/// <summary>What has just happened to a player at a table.</summary>
public enum Moment { Came, Plays, Won, Lost }

/// <summary>A taken seat. Each game derives its own, with what it needs to know.</summary>
public class Seat(int number, Player player)
{
    long _chip, _paid, _own = long.MaxValue;
    SeatStatus _status;

    /// <summary>Its chips are worth nothing elsewhere.</summary>
    public bool IsPlayMoney { get; init; }

    /// <summary>No more of its chips than these are worth anything elsewhere.</summary>
    public long Own
    {
        get => _own;
        set => Change(value, _chip, _paid, _status);
    }

    public int Number = number;
    public readonly Player Player = player;
    /// <summary>The emote that was last thrown at the player, or came from the dealer: it has left its mark on the picture.</summary>
    public int LastEffect = -1;
    /// <summary>What to fill the stack up to between games; 0 = the player did not ask for it.</summary>
    public long TopUpTo;
    /// <summary>What he may speak of. Null until everybody has seen how his game has ended, and if it has brought and taken nothing.</summary>
    public Moment? Lately = Moment.Came;
    /// <summary>A computer player that goes home after this game.</summary>
    public bool Leaves;
    /// <summary>The player is standing up: what the game does in answer is done without him.</summary>
    public bool IsLeft;
    /// <summary>Not this one: a friend is expected, or has come to see him.</summary>
    public bool Stays;

    /// <summary>The chips on the table in front of the player, apart from the balance.</summary>
    public long Chip
    {
        get => _chip;
        set => Change(_own, value, _paid, _status);
    }

    /// <summary>What has changed the stack, but not yet in the clients' picture: won chips still fly there, and lost ones or a king's stake lie before him.</summary>
    public long Landing;

    /// <summary>The stack as everybody sees it.</summary>
    public long Shown => Math.Max(Chip - Landing, 0);

    /// <summary>Everything that the seat has put into the running game.</summary>
    public long Paid
    {
        get => _paid;
        set => Change(_own, _chip, value, _status);
    }

    public SeatStatus Status
    {
        get => _status;
        set => Change(_own, _chip, _paid, value);
    }

    /// <summary>What comes back if the server ends before the game does: a folded hand has lost.</summary>
    (long Stack, long Hand) Returns
    {
        get
        {
            if (IsPlayMoney)
                return default;
            var stack = Math.Min(_chip, _own);
            return (stack, _status == SeatStatus.FOLD ? 0 : Math.Min(_chip + _paid, _own) - stack);
        }
    }

    void Change(long own, long chip, long paid, SeatStatus status)
    {
        var (stack, hand) = Returns;
        (_own, _chip, _paid, _status) = (own, chip, paid, status);
        Player.ChipAtTable += Returns.Stack - stack;
        Player.ChipInGame += Returns.Hand - hand;
    }

    public bool IsBot => Player.IsComputer;

    public void Pay(long chips)
    {
        Chip -= chips;
        Paid += chips;
    }
}

/// <summary>A seat with a hand of cards.</summary>
public class CardSeat(int number, Player player) : Seat(number, player)
{
    public int[] Cards = [];
}
