namespace Velmora.LocalServer;

/// <summary>A table that seats people, lets them show what they feel and give each other chips. The games derive from GameRoom.</summary>
public abstract partial class TableRoom(int id, Table table, Contents contents, Random random) : Room(id, table, contents, random)
{
    public readonly SortedDictionary<int, Seat> Seats = [];
    /// <summary>Begins the next game so many seconds after the last, without regard for what the client still draws.</summary>
    public double? NextGameAfter { get; set; }

    /// <summary>The numbers of the seats that can be taken.</summary>
    public virtual IEnumerable<int> Places => Table is { Game: PlayGame.NINEK, SeatCount: 5 } ? [0, 2, 4, 6, 8] : Enumerable.Range(0, Table.SeatCount);

    /// <summary>How many of them are. A king's own place is none of these.</summary>
    public int Taken => Places.Count(Seats.ContainsKey);

    /// <summary>How many are left when everybody who stands here has sat down.</summary>
    public int Free => Places.Count() - Taken - People.Count(person => SeatOf(person) == null);

    public override IEnumerable<Player> Company => Seats.Values.Select(seat => seat.Player);

    public Seat? SeatOf(Player player) => Seats.Values.FirstOrDefault(seat => seat.Player == player);

    // What a game overrides

    protected abstract Seat NewSeat(int number, Player player);

    /// <summary>Somebody came in or came back: send what the room entry does not tell (a running game, the own hand).</summary>
    protected virtual void Entered(Player player) { }

    protected virtual void Sat(Seat seat) { }

    /// <summary>The seat is about to become free: fold first, give up its bets.</summary>
    protected virtual void Standing(Seat seat) { }

    /// <summary>It is free.</summary>
    protected virtual void Stood(Seat seat) { }

    /// <summary>One of the game's own messages from a seated player. What is out of turn or not allowed is left unanswered.</summary>
    protected virtual void Play(Seat seat, string message, Fields values) { }

    /// <summary>Where the chips come from that he plays with.</summary>
    protected virtual void Fetch(Player player, long chips) => player.Chip -= chips;

    /// <summary>Where the chips go of who is not at the table any more.</summary>
    protected virtual void Return(Player player, long chips) => player.AddChip(chips);

    /// <summary>Who stands up now gives up his hand.</summary>
    public abstract bool GameRunning { get; }

    /// <summary>What lies before the players decides what they can win and lose: no gift may change it.</summary>
    protected virtual bool StacksCount => GameRunning;

    /// <summary>Hands are played, or shown to somebody: who belongs to the house stays beside them until the next game.</summary>
    protected abstract bool HandsLie { get; }

    /// <summary>The place that a player gets who asks for this one, or for any (-1). Null when he must remain standing.</summary>
    protected internal virtual int? PlaceFor(Player player, int number)
    {
        var free = Places.Where(place => !Seats.ContainsKey(place)).ToList();
        return number == -1 && free.Count > 0 ? free[0] : free.Contains(number) ? number : null;
    }

    /// <summary>What is claimed, within the table's bounds.</summary>
    protected virtual long BuyIn(long claimed) => Math.Clamp(claimed, Table.Minimum, Table.Maximum);

    // Chips of a game

    /// <summary>False when the player has stood up; his place may be empty by now, or somebody else's.</summary>
    internal bool IsHere(Seat seat) => !seat.IsLeft && Seats.GetValueOrDefault(seat.Number) == seat;

    /// <summary>To the stack, where everybody sees them once they have landed; or to the balance of who has gone.</summary>
    internal void Give(Seat seat, long chips)
    {
        if (IsHere(seat))
        {
            seat.Chip += chips;
            seat.Landing += chips;
        }
        else
            Return(seat.Player, chips);
    }

    /// <summary>What the seat has won is home.</summary>
    protected void Land(Seat seat)
    {
        seat.Landing = 0;
        if (IsHere(seat))
            TellChip(seat);
    }

    /// <summary>What lies in a hand that he has left. It is lost, but goes into his record with the end of the game.</summary>
    public virtual long LostBy(Player player) => 0;

    // Coming and going

    public override void Enter(Player player, bool autoSit)
    {
        base.Enter(player, autoSit);
        player.Send("SC_USER_ENTER_ROOM",
            ("cost", Table.Cost), ("cost_min", Table.Minimum), ("cost_max", Table.Maximum),
            ("player_max", Table.SeatCount), ("start_hand", Table.StartHand),
            ("players", Seats.Values.Select(Describe)),
            ("game", (int)Table.Game), ("room_index", Table.StakeIndex),
            ("vips", Seats.Values.Select(seat => new Fields(("seat", seat.Number), ("Vip", seat.Player.VIPLevel)))));
        Clock.Run(() => Entered(player));
        // who has all his chips in a game that goes on without him only watches
        if (autoSit && SeatOf(player) == null && player.Chip >= Table.Cost)
            Sit(player, -1, Table.UsualBuyIn, false);
    }

    /// <summary>Seat -1 is any. Whoever has less than the smallest buy-in may come with all he has, if that is no more than ten antes.</summary>
    public virtual bool Sit(Player player, int number, long buyIn, bool topUp)
    {
        if (SeatOf(player) != null)
            return false;
        if (PlaceFor(player, number) is not { } place)
        {
            if (number >= 0)
                player.Send("SC_ANNOUNCE", ("message", "มีคนนั่งแล้วจ้า"), ("channel", 0));
            return false;
        }
        buyIn = player.Chip < 10 * Table.Cost ? player.Chip : Math.Min(BuyIn(buyIn), player.Chip);
        if (buyIn < Table.Cost)
        {
            player.Send("SC_DIALOG_CODE", ("code", 2));
            return false;
        }
        Take(place, player, buyIn, topUp ? buyIn : 0);
        return true;
    }

    /// <summary>Seats somebody without a question.</summary>
    public void Take(int place, Player player, long chips, long topUpTo = 0)
    {
        var seat = NewSeat(place, player);
        seat.TopUpTo = topUpTo;
        Seats[place] = seat;
        Fetch(player, chips);
        seat.Chip = chips;
        Tell("SC_PLAYER_SIT", Describe(seat));
        player.Send("SC_USER_UPDATE_CHIP", ("Chip", player.Chip));
        Clock.Run(() => Sat(seat));
    }

    /// <summary>Between games people change places: everybody sees them stand up and sit down again.</summary>
    public void Move(params IReadOnlyList<(Seat Seat, int To)> moves)
    {
        foreach (var (seat, _) in moves)
        {
            Seats.Remove(seat.Number);
            Tell("SC_PLAYER_STAND", ("seat", seat.Number));
        }
        foreach (var (seat, to) in moves)
        {
            seat.Number = to;
            Seats[to] = seat;
            Tell("SC_PLAYER_SIT", Describe(seat));
        }
    }

    public void Stand(Player player)
    {
        if (SeatOf(player) is not { } seat)
            return;
        seat.IsLeft = true;
        Clock.Run(() => Standing(seat));
        var chips = seat.Chip;
        seat.Chip = 0;
        Seats.Remove(seat.Number);
        Tell("SC_PLAYER_STAND", ("seat", seat.Number));
        Return(player, chips);
        if (seat.IsBot)
            player.Room = null;
        Clock.Run(() => Stood(seat));
    }

    /// <summary>For a game to call before its next round: whoever cannot pay is helped from his balance, if he asked for it, or stands.</summary>
    protected virtual void Settle()
    {
        foreach (var seat in Seats.Values.ToList())
        {
            var player = seat.Player;
            if (seat.Chip < Table.Cost && Math.Min(seat.TopUpTo - seat.Chip, player.Chip) is > 0 and var chips)
            {
                Fetch(player, chips);
                seat.Chip += chips;
                TellChip(seat);
                player.TellChip();
                Tells?.Invoke(player, "auto_buyin", chips);
            }
            if (seat.Chip >= Table.Cost && !seat.Leaves)
                continue;
            var isOut = seat.Chip < Table.Cost;
            Stand(player);
            if (player.Chip < Table.Cost)
                player.Send("SC_DIALOG_CODE", ("code", 2));
            else if (isOut)
                player.Send("SC_ANNOUNCE", ("message", "ชิปที่โต๊ะหมดแล้วค่ะ นั่งอีกครั้งเพื่อเติมชิปนะคะ"), ("channel", 0));
        }
    }

    /// <summary>He doesn't hear that he stands: a client that wanted to leave would leave once more.</summary>
    public override void Leave(Player player)
    {
        People.Remove(player);
        Stand(player);
        base.Leave(player);
    }

    /// <summary>By a wish of his own.</summary>
    public virtual void StandUp(Player player) => Stand(player);

    /// <summary>One of the game's own messages. Only who sits here can play.</summary>
    public void Play(Player player, string message, Fields values)
    {
        if (SeatOf(player) is { } seat)
            Clock.Run(() => Play(seat, message, values));
    }

    // Emotions and gifts

    public void Emote(Player player, int emotion, int to)
    {
        if (SeatOf(player) is not { } seat || !Seats.TryGetValue(to, out var receiver))
            return;
        receiver.LastEffect = emotion;
        Tell("SC_PLAYER_EMOTION", ("emo_id", emotion), ("seat", seat.Number), ("other_seat", to));
    }

    /// <summary>Chips change hands, as many antes as the gift is worth: those of the table, or a person's own while a game runs.</summary>
    public void Give(Player player, int gift, int to)
    {
        if (SeatOf(player) is not { } giver || !Seats.TryGetValue(to, out var receiver) || giver == receiver)
            return;
        var chips = GiftPrice(gift);
        var fromBalance = StacksCount && !giver.IsBot && !giver.IsPlayMoney;
        if (chips > (fromBalance ? player.Chip : giver.Chip))
        {
            if (fromBalance)
                TellBound(player);
            else
                TellTooFew(player);
            return;
        }
        Tell("SC_PLAYER_CHIP", ("idx", gift), ("seat", giver.Number), ("other_seat", to));
        if (fromBalance)
        {
            player.AddChip(-chips);
            receiver.Player.AddChip(chips);
            return;
        }
        giver.Chip -= chips;
        receiver.Chip += chips;
        TellChip(giver);
        TellChip(receiver);
    }

    public void Tip(Player player)
    {
        if (SeatOf(player) is not { } seat)
            return;
        if (seat.Chip <= Table.Cost)
        {
            // a king's chips lie before him, and are in the game
            if (seat.Landing < 0)
                TellBound(player);
            return;
        }
        seat.Chip -= Table.Cost;
        House += Table.Cost;
        Tell("SC_PLAYER_TIP", ("seat", seat.Number), ("cost", Table.Cost));
        TellChip(seat);
        var thanks = Random.Next(1, 4);
        seat.LastEffect = thanks switch { 1 => 14, 2 => 15, _ => 10 };
        Tell("SC_DEALER_RETURN", ("seat", seat.Number), ("emo", thanks));
    }

    static void TellBound(Player player) => player.Send("SC_ANNOUNCE", ("message", "ชิปบนโต๊ะยังอยู่ในเกมค่ะ ให้ได้เมื่อจบเกมนะคะ"), ("channel", 0));

    public override void ShowItem(Player player, int item, bool isWorn)
    {
        if (SeatOf(player) is { } seat)
            foreach (var other in People.Where(other => other != player))
                other.Send(isWorn ? "SC_PLAYER_CHANGE_EQUIPMENT" : "SC_PLAYER_UNEQUIPMENT", ("seat", seat.Number), ("item_id", item));
    }

    public void TellChip(Seat seat) => Tell("SC_PLAYER_UPDATE_CHIP", ("seat", seat.Number), ("chip", seat.Shown));

    Fields Describe(Seat seat) => seat.Player.Record().And(
        ("seat", seat.Number), ("Chip", seat.Shown), ("Status", (int)seat.Status), ("LastEffect", seat.LastEffect));
}
