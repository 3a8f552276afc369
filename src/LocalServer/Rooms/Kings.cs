namespace Velmora.LocalServer;

/// <summary>Who holds the bank of a table at a seat of his own, and who waits for it. Without a king the house has it.</summary>
public sealed class Kings(TableRoom room, int place, int stakes)
{
    readonly List<Seat> _waiting = [];
    bool _isBroke;
    /// <summary>Whoever was king when the bets were made, and what the bank could have to pay for them.</summary>
    Seat? _holder;
    long _worst;

    public Seat? King => room.Seats.GetValueOrDefault(place);

    /// <summary>What a challenger must have, at the table and in his balance together.</summary>
    long Needed => King is { } king && !_isBroke ? king.Shown + 1 : stakes * room.Table.Cost;

    string Refusal => $"ชิงเจ้ามือต้องมีชิปอย่างน้อย {Needed:n0} ชิปค่ะ";

    static bool Has(Seat seat, long chips) => seat.Chip + seat.Player.Chip >= chips;

    /// <summary>Null, or why not.</summary>
    public string? Register(Seat seat)
    {
        if (seat == King || _waiting.Contains(seat))
            return null;
        if (!Has(seat, Needed))
            return Refusal;
        _waiting.Add(seat);
        TellList();
        return null;
    }

    /// <summary>The seat is free. What a king holds in the running game stays his.</summary>
    public void Forget(Seat seat)
    {
        if (seat.Number == place)
            _isBroke = false;
        if (_waiting.Remove(seat) || seat.Number == place)
            TellList();
    }

    /// <summary>
    /// Before dice or cards are known the king puts in what the bank would pay at the worst. If he has less, he holds just that share of
    /// all bets, and the house the rest, whatever comes: else two friends could win from the house what the king cannot pay.
    /// </summary>
    public void Hold(long worst)
    {
        (_holder, _worst) = (King, Math.Max(worst, 0));
        if (_holder == null)
            return;
        _holder.Pay(Math.Min(_worst, _holder.Chip));
        _holder.Landing -= _holder.Paid;
    }

    /// <summary>The house pays nothing, so the bank is the king's to play.</summary>
    public bool HoldsAll => _holder?.Paid == _worst;

    /// <summary>The king gets back his stake with his share of what the bank has won, or without his share of what it has lost. Returns that share.</summary>
    public long Collect(long won)
    {
        if (_holder is not { } king)
            return 0;
        if (!HoldsAll)
            won = (long)((Int128)won * king.Paid / _worst);
        room.Give(king, king.Paid + won);
        king.Paid = 0;
        _isBroke = king == King && king.Chip < room.Table.Cost;
        return won;
    }

    /// <summary>Between games the bank changes hands, and nobody waits for it in vain.</summary>
    public void Change()
    {
        Crown();
        foreach (var seat in _waiting.Where(seat => !Has(seat, Needed)).ToList())
        {
            _waiting.Remove(seat);
            TellList();
            seat.Player.Send("SC_ANNOUNCE", ("message", Refusal), ("channel", 0));
        }
    }

    /// <summary>The first who waits and still has enough takes the bank; the old king gets his seat.</summary>
    void Crown()
    {
        var (old, needed) = (King, Needed);
        var next = _waiting.Find(seat => Has(seat, needed));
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
