namespace Velmora.LocalServer;

// The company that computer players are
partial class TableRoom
{
    /// <summary>Stickers and moving faces.</summary>
    static readonly Dictionary<Moment, string[]> _faces = new()
    {
        [Moment.Came] = ["s004", "e504", "e507", "e508"],
        [Moment.Plays] = ["s001", "s002", "s004", "e501", "e504", "e505", "e506", "e508"],
        [Moment.Won] = ["s004", "s006", "s010", "e501", "e504", "e507", "e508"],
        [Moment.Lost] = ["s003", "s005", "s007", "s009", "e502", "e503"],
    };

    public virtual int MostBots => Places.Count();

    /// <summary>What computer players say here.</summary>
    protected virtual Contents.Talking Talk => Contents.Talk;

    /// <summary>Seats one at a free place, or does nothing when the table is full.</summary>
    public void SeatBot() => SeatBot(isSeen: People.Count > 0);

    void SeatBot(bool isSeen)
    {
        var free = Places.Where(place => !Seats.ContainsKey(place)).ToArray();
        if (free.Length == 0 || Seats.Values.Count(seat => seat.IsBot) >= MostBots)
            return;
        var buyin = Random.NextInt64(Table.Minimum, Table.Maximum + 1);
        // people with a face of their own are few: they sit where somebody sees them
        var people = !isSeen ? [] : Contents.People.Where(person => person.Online && person.Player.Chip >= buyin).Select(person => person.Player)
            .Where(person => person.Room == null || person.Room != this && !person.Room.IsBusy && (person.Room as TableRoom)?.SeatOf(person)?.Stays != true).ToArray();
        var looks = Enumerable.Range(1, 6).Where(look => Seats.Values.All(seat => seat.Player.BotIdx != look)).ToArray();
        var others = people.Where(person => !HasTwin(person)).ToArray();
        if (others.Length + looks.Length > 0)
            people = others;
        if (looks.Length + people.Length == 0)
            looks = [1, 2, 3, 4, 5, 6];

        var chosen = Random.Next(looks.Length + people.Length);
        var bot = chosen < looks.Length ? Contents.MakeBot(looks[chosen], buyin, Random) : people[chosen - looks.Length];
        Seat(bot, free[Random.Next(free.Length)], buyin);
    }

    /// <summary>Somebody with the same face is here: two of them together look odd.</summary>
    bool HasTwin(Player person)
    {
        var face = Contents.People.Find(one => one.Player == person)?.Face;
        return Contents.People.Exists(one => one.Face == face && one.Player.Room == this);
    }

    /// <summary>He would leave a seat free for a person, and meet nobody with his own face.</summary>
    public bool Suits(Player person) => Free > 1 && !HasTwin(person);

    /// <summary>One of the people of contents.yaml comes here, from wherever he is. False: there is no place for him.</summary>
    public bool Seat(Player person)
    {
        var free = Places.Where(place => !Seats.ContainsKey(place)).ToArray();
        return Free > 0 && person.Chip >= Table.Minimum && Seat(person, free[Random.Next(free.Length)], Table.UsualBuyIn);
    }

    bool Seat(Player bot, int place, long buyin)
    {
        (bot.Room as TableRoom)?.Stand(bot);
        bot.Room = this;
        if (Sit(bot, place, buyin, false))
            return true;
        bot.Room = null;
        return false;
    }

    /// <summary>Who sits here has invited somebody: he is here when his friend comes, whatever the cards bring.</summary>
    public void Keep(Player host)
    {
        if (SeatOf(host) is { IsBot: true } seat)
            (seat.Stays, seat.Leaves, seat.TopUpTo) = (true, false, Table.UsualBuyIn);
    }

    /// <summary>Somebody comes to see one who sits here: at a full table a computer player gives up his place, after the running game.</summary>
    public void MakeRoom(Player host)
    {
        Keep(host);
        var seats = Places.Select(Seats.GetValueOrDefault).OfType<Seat>().ToList();
        if (Free + seats.Count(static seat => seat.Leaves) <= 0 && seats.Find(static seat => seat is { IsBot: true, Stays: false, Leaves: false }) is { } seat)
            SendHome(seat);
    }

    void SendHome(Seat seat)
    {
        if (HandsLie)
            seat.Leaves = true;
        else
            Stand(seat.Player);
    }

    /// <summary>For a visitor to a table that nobody watched: he finds other company than the last time.</summary>
    public void Regroup()
    {
        if (IsBusy || GameRunning)
            return;
        var bots = Seats.Values.Select(seat => seat.Player).Where(player => player.BotIdx > 0).ToList();
        bots.ForEach(Stand);
        bots.ForEach(_ => SeatBot(isSeen: true));
    }

    /// <summary>From now on the computer players chat, throw things, and come and go between games.</summary>
    public void Liven()
    {
        // nobody waits long for company
        var isQuiet = Taken <= Places.Count() / 2;
        Clock.After(isQuiet ? 2 : Random.Next(6, 15), Liven);
        var bots = Seats.Values.Where(seat => seat.IsBot).ToArray();
        if (bots.Length == 0 || isQuiet)
        {
            SeatBot();
            return;
        }
        var bot = bots[Random.Next(bots.Length)];
        var others = Seats.Values.Where(seat => seat != bot).ToArray();
        // a person's balance should change by his games alone
        var company = others.Where(seat => seat.IsBot).ToArray();
        switch (Random.Next(6))
        {
            // a long game must not empty the table, and nobody comes for nothing
            case 0 when bot is { Stays: false, Status: not SeatStatus.WAIT } && Seats.Values.Count(static seat => !seat.Leaves) > 3:
                SendHome(bot);
                break;
            case 1 when Free > 0 && Taken < Places.Count() - 1:
                SeatBot();
                break;
            case 2 when others.Length > 0:
                Emote(bot.Player, Random.Next(16), others[Random.Next(others.Length)].Number);
                break;
            case 3 when bot.Lately is { } moment:
                var face = _faces[moment][Random.Next(_faces[moment].Length)];
                Say(bot.Player, face, face[0] == 's' ? 1 : 2);
                break;
            case 4 when bot.Lately is { } moment:
                Say(bot.Player, Talk[moment][Random.Next(Talk[moment].Count)], 0);
                break;
            case 5 when company.Length > 0:
                Give(bot.Player, 0, company[Random.Next(company.Length)].Number);
                break;
        }
    }
}
