namespace Velmora.LocalServer;

public enum PlayGame { NINEK, HILO, POKDENG, TAOPUPLA, KANG, CHICKEN, BOXING }

public enum SeatStatus { WAIT, PLAY, FOLD }

/// <summary>What is fixed about a table. StakeIndex counts the game's stakes from the smallest; Mode is NineK's kind of room.</summary>
public sealed record Table(PlayGame Game, int StakeIndex, int Mode, long Cost, long Minimum, long Maximum, int SeatCount, int StartHand);

/// <summary>A taken seat. Cards, Bet and what follows are for the games that have them.</summary>
public sealed class Seat(int number, Player player)
{
    long _chip;

    public readonly int Number = number;
    public readonly Player Player = player;
    public SeatStatus Status;
    public int LastEffect = -1;
    /// <summary>What to fill the stack up to between games; 0 = the player did not ask for it.</summary>
    public long TopUpTo;
    public int[] Cards = [];
    /// <summary>What lies in front of the seat in this round of betting, and everything it has put in during this game.</summary>
    public long Bet, Paid;
    /// <summary>Has acted since the last raise.</summary>
    public bool Answered;
    /// <summary>A computer player that goes home after this game.</summary>
    public bool Leaves;

    /// <summary>The chips on the table in front of the player, apart from the balance.</summary>
    public long Chip
    {
        get => _chip;
        set => Player.ChipAtTable = _chip = value;
    }

    public bool IsBot => Player.BotIdx > 0 || Player.IsHouse;
}

/// <summary>
/// A table and the people at it. It seats them, lets them talk and sends them away; a game derives from it and plays rounds.
/// Everything in a room happens one after another, on its own clock, so that a test can play hours of it in a moment.
/// </summary>
public class Room(int id, Table table, Contents contents, Random random)
{
    public readonly int Id = id;
    public readonly Table Table = table;
    public readonly Contents Contents = contents;
    /// <summary>Cards and computer players draw from it: the system's random source, or a seed in a test.</summary>
    public readonly Random Random = random;
    public readonly Clock Clock = new();
    /// <summary>Everybody here who is not a computer player, seated or standing.</summary>
    public readonly List<Player> People = [];
    public readonly SortedDictionary<int, Seat> Seats = [];
    /// <summary>Chips that tax and tips have taken off this table.</summary>
    public long House { get; protected set; }

    /// <summary>The numbers of the seats that can be taken.</summary>
    public virtual IEnumerable<int> Places => Table is { Game: PlayGame.NINEK, SeatCount: 5 } ? [0, 2, 4, 6, 8] : Enumerable.Range(0, Table.SeatCount);

    public Seat? SeatOf(Player player) => Seats.Values.FirstOrDefault(seat => seat.Player == player);

    // What a game overrides

    /// <summary>Somebody came in or came back: send what the room entry does not tell (a running game, the own hand).</summary>
    protected virtual void Entered(Player player) { }

    protected virtual void Sat(Seat seat) { }

    /// <summary>The seat is about to become free: fold first, give up its bets.</summary>
    protected virtual void Standing(Seat seat) { }

    /// <summary>One of the game's own messages from a seated player. What is out of turn or not allowed is left unanswered.</summary>
    public virtual void Play(Seat seat, string message, Fields values) { }

    /// <summary>While a game runs no computer player stands up.</summary>
    public virtual bool GameRunning => false;

    // Coming and going

    public void Enter(Player player, bool autoSit)
    {
        player.Room = this;
        if (!People.Contains(player))
            People.Add(player);
        player.Send("SC_USER_ENTER_ROOM",
            ("cost", Table.Cost), ("cost_min", Table.Minimum), ("cost_max", Table.Maximum),
            ("player_max", Table.SeatCount), ("start_hand", Table.StartHand),
            ("players", Seats.Values.Select(Describe)),
            ("game", (int)Table.Game), ("room_index", Table.StakeIndex),
            ("vips", Seats.Values.Select(seat => new Fields(("seat", seat.Number), ("Vip", seat.Player.VIPLevel)))));
        Entered(player);
        if (autoSit && SeatOf(player) == null)
            // as much as the client's own dialog proposes
            Sit(player, -1, (Table.Minimum + Table.Maximum) / 2, false);
    }

    /// <summary>Seat -1 is any. Whoever has less than the smallest buy-in may come with all he has, if that is no more than ten antes.</summary>
    public bool Sit(Player player, int number, long buyIn, bool topUp)
    {
        if (SeatOf(player) != null)
            return false;
        var free = Places.Where(place => !Seats.ContainsKey(place));
        if (number == -1)
            number = free.FirstOrDefault(-1);
        if (!free.Contains(number))
            return false;
        buyIn = player.Chip < 10 * Table.Cost ? player.Chip : Math.Min(Math.Clamp(buyIn, Table.Minimum, Table.Maximum), player.Chip);
        if (buyIn < Table.Cost)
        {
            player.Send("SC_DIALOG_CODE", ("code", 2));
            return false;
        }
        var seat = new Seat(number, player) { TopUpTo = topUp ? buyIn : 0 };
        Seats[number] = seat;
        player.Chip -= buyIn;
        seat.Chip = buyIn;
        Tell("SC_PLAYER_SIT", Describe(seat));
        player.Send("SC_USER_UPDATE_CHIP", ("Chip", player.Chip));
        Sat(seat);
        return true;
    }

    public void Stand(Player player)
    {
        if (SeatOf(player) is not { } seat)
            return;
        Standing(seat);
        var chips = seat.Chip;
        seat.Chip = 0;
        Seats.Remove(seat.Number);
        Tell("SC_PLAYER_STAND", ("seat", seat.Number));
        player.AddChip(chips);
        if (seat.IsBot)
            player.Room = null;
    }

    /// <summary>For a game to call before its next round: whoever cannot pay is helped from his balance, if he asked for it, or stands.</summary>
    protected void Settle()
    {
        foreach (var seat in Seats.Values.ToList())
        {
            var player = seat.Player;
            if (seat.Chip < Table.Cost && Math.Min(seat.TopUpTo - seat.Chip, player.Chip) is > 0 and var chips)
            {
                seat.Chip += chips;
                TellChip(seat);
                player.AddChip(-chips);
            }
            if (seat.Chip >= Table.Cost && !seat.Leaves)
                continue;
            Stand(player);
            if (player.Chip < Table.Cost)
                player.Send("SC_DIALOG_CODE", ("code", 2));
        }
    }

    public void Leave(Player player)
    {
        Stand(player);
        People.Remove(player);
        player.Room = null;
    }

    /// <summary>To everybody in the room.</summary>
    public void Tell(string message, params ReadOnlySpan<(string, object?)> values) => Tell(message, new Fields(values));

    public void Tell(string message, Fields values)
    {
        foreach (var player in People)
            player.Send(message, values);
    }

    // Talk and gifts

    public void Emote(Player player, int emotion, int to)
    {
        if (SeatOf(player) is not { } seat || !Seats.ContainsKey(to))
            return;
        seat.LastEffect = emotion;
        Tell("SC_PLAYER_EMOTION", ("emo_id", emotion), ("seat", seat.Number), ("other_seat", to));
    }

    /// <summary>Chips of the table change hands: as many antes as the gift is worth.</summary>
    public void Give(Player player, int gift, int to)
    {
        if (SeatOf(player) is not { } giver || !Seats.TryGetValue(to, out var receiver) || giver == receiver)
            return;
        var chips = Contents.Gifts[gift] * Table.Cost;
        if (chips > giver.Chip)
            return;
        giver.Chip -= chips;
        receiver.Chip += chips;
        Tell("SC_PLAYER_CHIP", ("idx", gift), ("seat", giver.Number), ("other_seat", to));
        TellChip(giver);
        TellChip(receiver);
    }

    public void Tip(Player player)
    {
        if (SeatOf(player) is not { } seat || seat.Chip <= Table.Cost)
            return;
        seat.Chip -= Table.Cost;
        House += Table.Cost;
        Tell("SC_PLAYER_TIP", ("seat", seat.Number), ("cost", Table.Cost));
        TellChip(seat);
        Tell("SC_DEALER_RETURN", ("seat", seat.Number), ("emo", Random.Next(1, 4)));
    }

    public void TellChip(Seat seat) => Tell("SC_PLAYER_UPDATE_CHIP", ("seat", seat.Number), ("chip", seat.Chip));

    // Computer players

    /// <summary>Seats one at a free place, or does nothing when the table is full.</summary>
    public void SeatBot() => SeatBot(isSeen: People.Count > 0);

    void SeatBot(bool isSeen)
    {
        var free = Places.Where(place => !Seats.ContainsKey(place)).ToArray();
        if (free.Length == 0)
            return;
        var buyin = Random.NextInt64(Table.Minimum, Table.Maximum + 1);
        // people with a face of their own are few: they sit where somebody sees them
        var people = !isSeen ? [] : Contents.People.Where(person => person.Online && person.Player.Chip >= buyin).Select(person => person.Player)
            .Where(person => person.Room == null || person.Room != this && person.Room.People.Count == 0).ToArray();
        var looks = Enumerable.Range(1, 6).Where(look => Seats.Values.All(seat => seat.Player.BotIdx != look)).ToArray();
        if (looks.Length + people.Length == 0)
            looks = [1, 2, 3, 4, 5, 6];

        var chosen = Random.Next(looks.Length + people.Length);
        var bot = chosen < looks.Length ? Contents.MakeBot(looks[chosen], buyin, Random) : people[chosen - looks.Length];
        bot.Room?.Stand(bot);
        bot.Room = this;
        Sit(bot, free[Random.Next(free.Length)], buyin, false);
    }

    /// <summary>For a visitor to a table that nobody watched: he finds other company than the last time.</summary>
    public void Regroup()
    {
        if (People.Count > 0 || GameRunning)
            return;
        var bots = Seats.Values.Select(seat => seat.Player).Where(player => player.BotIdx > 0).ToList();
        bots.ForEach(Stand);
        bots.ForEach(_ => SeatBot(isSeen: true));
    }

    /// <summary>From now on the computer players chat, throw things, and come and go between games.</summary>
    public void Liven()
    {
        // nobody waits long for company
        var isQuiet = Seats.Count <= Places.Count() / 2;
        Clock.After(isQuiet ? 2 : Random.Next(6, 15), Liven);
        var bots = Seats.Values.Where(seat => seat.IsBot).ToArray();
        if (bots.Length == 0 || isQuiet)
        {
            SeatBot();
            return;
        }
        var bot = bots[Random.Next(bots.Length)];
        var others = Seats.Values.Where(seat => seat != bot).ToArray();
        switch (Random.Next(6))
        {
            case 0:
                if (GameRunning)
                    bot.Leaves = true;
                else
                    Stand(bot.Player);
                break;
            case 1 when Seats.Count < Places.Count() - 1:
                SeatBot();
                break;
            case 2 when others.Length > 0:
                Emote(bot.Player, Random.Next(16), others[Random.Next(others.Length)].Number);
                break;
            case 3:
                // stickers 1 to 10 and emotions 501 to 508; the client does not read the letter
                var sticker = Random.Next(2) == 0;
                Say(bot.Player, sticker ? $"s{Random.Next(1, 11):000}" : $"e{Random.Next(501, 509)}", sticker ? 1 : 2);
                break;
            case 4:
                Say(bot.Player, Contents.Talk[Random.Next(Contents.Talk.Count)], 0);
                break;
            case 5 when others.Length > 0:
                Give(bot.Player, 0, others[Random.Next(others.Length)].Number);
                break;
        }
    }

    /// <summary>Type 0 is text, 1 a sticker, 2 an emotion.</summary>
    public void Say(Player player, string text, int type) =>
        Tell("SC_CHAT", ("user_id", player.UserID), ("name", player.Name), ("channel", 1), ("message", text), ("type", type));

    Fields Describe(Seat seat) => seat.Player.Record().And(
        ("seat", seat.Number), ("Chip", seat.Chip), ("Status", (int)seat.Status), ("LastEffect", seat.LastEffect));
}
