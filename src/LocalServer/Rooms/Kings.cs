namespace Velmora.LocalServer;

/// <summary>Who holds the bank of a table at a seat of his own, and who waits for it. Without a king the house has it.</summary>
public sealed class Kings(TableRoom room, int place, int stakes)
{
    readonly List<Seat> _waiting = [];
    bool _isBroke;

    public Seat? King => room.Seats.GetValueOrDefault(place);

    /// <summary>What a challenger must have, at the table and in his balance together.</summary>
    long Needed => King is { } king && !_isBroke ? king.Chip + 1 : stakes * room.Table.Cost;

    /// <summary>Null, or why not.</summary>
    public string? Register(Seat seat)
    {
        if (seat == King || _waiting.Contains(seat))
            return null;
        if (seat.Chip + seat.Player.Chip < Needed)
            return $"ชิงเจ้ามือต้องมีชิปอย่างน้อย {Needed:n0} ชิปค่ะ";
        _waiting.Add(seat);
        TellList();
        return null;
    }

    /// <summary>The seat is free. A king who goes leaves the running game to the house.</summary>
    public void Forget(Seat seat)
    {
        if (seat.Number == place)
            _isBroke = false;
        if (_waiting.Remove(seat) || seat.Number == place)
            TellList();
    }

    /// <summary>The king collects what others have lost, or pays. What he cannot pay the house adds. Returns what he has won.</summary>
    public long Collect(long won)
    {
        var king = King!;
        _isBroke = king.Chip + won < 0;
        won = Math.Max(won, -king.Chip);
        king.Chip += won;
        return won;
    }

    /// <summary>Between games: the first who waits and still has enough takes the bank; the old king gets his seat.</summary>
    public void Change()
    {
        var (old, needed) = (King, Needed);
        var next = _waiting.Find(seat => seat.Chip + seat.Player.Chip >= needed);
        if (next == null && !(old != null && _isBroke))
            return;
        _isBroke = false;
        var moves = new List<(Seat, int)>();
        if (old != null && (next?.Number ?? room.PlaceFor(old.Player, -1)) is { } free)
            moves.Add((old, free));
        else if (old != null)
            room.Stand(old.Player);
        if (next != null)
        {
            _waiting.Remove(next);
            var missing = Math.Max(needed - next.Chip, 0);
            next.Chip += missing;
            next.Player.AddChip(-missing);
            moves.Add((next, place));
        }
        room.Move(moves);
        TellList();
    }

    /// <summary>A computer player takes the bank, if nobody holds it. When the table is full of them, another one goes.</summary>
    public void Invite()
    {
        if (King != null || room.Seats.Count == 0)
            return;
        if (room.Seats.Values.Count(static seat => seat.IsBot) >= room.MostBots && room.Seats.Values.LastOrDefault(static seat => seat is { IsBot: true, Stays: false }) is { } last)
            room.Stand(last.Player);
        var chips = (long)(stakes * room.Table.Cost * (1 + room.Random.NextDouble()));
        // he is no twin of his neighbours: the first seats are those that everybody sees
        var look = Enumerable.Range(1, 6).OrderBy(_ => room.Random.Next())
            .MaxBy(look => room.Seats.Values.Where(seat => seat.Player.BotIdx == look).Min(seat => (int?)seat.Number) ?? int.MaxValue);
        room.Take(place, room.Contents.MakeBot(look, chips, room.Random), chips);
        TellList();
    }

    public void TellList(Player? only = null)
    {
        (string, object?)[] list = [("state", King != null), ("seats", new[] { King }.Concat(_waiting).OfType<Seat>().Select(seat => seat.Number).ToArray())];
        if (only != null)
            only.Send("SC_KING_LIST", list);
        else
            room.Tell("SC_KING_LIST", list);
    }
}
