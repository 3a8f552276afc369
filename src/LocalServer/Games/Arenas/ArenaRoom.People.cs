namespace Velmora.LocalServer;

// Who is here, what they bet, and what they give each other
partial class ArenaRoom
{
    static readonly int[] _usualBets = [1, 1, 1, 2, 2, 5, 5, 10, 20, 50];

    readonly HashSet<Player> _seated = [];
    /// <summary>The ring that each player's last message named, and whose information he asked for last.</summary>
    readonly Dictionary<Player, int> _watched = [];
    readonly Dictionary<Player, Player> _asked = [];

    public long SmallestBet => Table.Cost;
    public long LargestBet => 100 * Table.Cost;

    public override IEnumerable<(Player Player, long Chips)> Staked =>
        Arenas.SelectMany(static arena => arena.Bets.Select(bet => (bet.Player, arena.Winner == null ? bet.Chips : 0)));

    public override IEnumerable<Player> Company => People.Union(Arenas.SelectMany(arena => arena.Places).OfType<Player>());

    // Coming and going

    public override void Enter(Player player, bool autoSit)
    {
        // only his line was lost
        var isBack = People.Contains(player);
        base.Enter(player, autoSit);
        Send(player, "SC_USER_ENTER_ROOM", SmallestBet, LargestBet, People.Count, Arenas.Count);
        foreach (var arena in Arenas)
        {
            // only bets of those who are shown count
            TellPlaces(player, arena);
            Describe(player, arena);
            Send(player, "SC_GAME_UPDATE_BET_STATE", arena.Index, arena.IsOpen);
            if (arena.Winner != null && !arena.Told.Contains(player) && !Faults.NoResult)
                // who comes from elsewhere saw what it brought him when it came, or a mail tells it
                TellResult(player, arena, isBack ? arena.Income(player) : 0, isBack ? arena.Stake(player) : 0);
        }
        Send(player, _seated.Contains(player) ? "SC_PLAYER_SIT" : "SC_PLAYER_STAND");
        TellBalance(player);
    }

    /// <summary>Bets stay where they are, and are paid.</summary>
    public override void Leave(Player player)
    {
        base.Leave(player);
        _seated.Remove(player);
        _watched.Remove(player);
        _asked.Remove(player);
        foreach (var arena in Arenas)
        {
            arena.Told.Remove(player);
            arena.Landing.Remove(player);
            if (arena.PlaceOf(player) is >= 0 and var place)
                Put(arena, place, NewFan(arena));
        }
        player.TellChip();
        if (Arenas.Any(arena => arena.Winner == null && arena.Stake(player) > 0))
            player.Send("SC_ANNOUNCE", ("message", "เดิมพันที่ลงไว้ยังแข่งต่อนะคะ ผลจะส่งไปที่กล่องข้อความค่ะ"), ("channel", 0));
    }

    public void Sit(Player player)
    {
        if (player.Chip < SmallestBet)
        {
            player.Send("SC_DIALOG_CODE", ("code", 2));
            return;
        }
        _seated.Add(player);
        Send(player, "SC_PLAYER_SIT");
    }

    // Bets

    /// <summary>Everybody hears of a bet, the bettor first of all as one of them: in another order he would count it twice.</summary>
    public void Bet(Player player, int ring, long chips, int side)
    {
        if (Watch(player, ring) is { IsOpen: true } arena && _seated.Contains(player)
            && chips >= SmallestBet && chips <= Math.Min(LargestBet, Purse(player)) && Enum.IsDefined((Side)side))
        {
            Accept(arena, player, chips, (Side)side);
            TellOwnBets(player, arena);
        }
        // the sheet has counted a bet off before it asked
        TellBalance(player);
    }

    void Accept(Arena arena, Player player, long chips, Side side)
    {
        player.Chip -= chips;
        player.ChipInGame += chips;
        var odds = arena.Odds.On(side);
        var same = arena.Bets.FindIndex(bet => bet.Player == player && bet.Side == side && bet.Odds == odds);
        if (same < 0)
            arena.Bets.Add(new(player, side, chips, odds));
        else
            arena.Bets[same] = arena.Bets[same] with { Chips = arena.Bets[same].Chips + chips };
        Show(arena, player);
        Send(null, "SC_PLAYER_BET", player.UserID, arena.Index, chips, 0, (int)side, 0);
    }

    /// <summary>Everybody has his chips before anybody is told: whatever fails then, nobody loses them.</summary>
    void PayOut(Arena arena)
    {
        var players = arena.Bets.Select(bet => bet.Player).Distinct().ToList();
        foreach (var player in players)
        {
            var (stake, income) = (arena.Stake(player), arena.Income(player));
            player.ChipInGame -= stake;
            House += stake - income;
            if (player.Room == this)
                arena.Landing[player] = income;
            player.Gain(income);
        }
        foreach (var player in players)
            Reward(player, arena.Income(player) - arena.Stake(player));
    }

    void Land(Arena arena)
    {
        var landed = arena.Landing.Keys.Where(player => player.Room == this).ToList();
        arena.Landing.Clear();
        foreach (var player in landed)
        {
            TellBalance(player);
            // what still lies somewhere may help him
            if (player.Chip < SmallestBet && player.ChipInGame == 0)
                player.Send("SC_DIALOG_CODE", ("code", 2));
        }
    }

    /// <summary>What a player sees and can spend: winnings that still fly count already, but not here. Other windows may have taken of them.</summary>
    long Purse(Player player) => Math.Max(0, player.Chip - Arenas.Sum(arena => arena.Landing.GetValueOrDefault(player)));

    /// <summary>The windows over the arena show the account's chips, the arena its own figure.</summary>
    public override void TellBalance(Player player)
    {
        var chips = Purse(player);
        player.Send("SC_USER_UPDATE_CHIP", ("Chip", chips));
        Send(player, "SC_PLAYER_UPDATE_CHIP", chips);
    }

    protected abstract void TellOwnBets(Player player, Arena arena);

    // The four beside each ring

    /// <summary>People who bet go before computer players.</summary>
    void Show(Arena arena, Player player)
    {
        if (arena.PlaceOf(player) < 0 && Array.FindIndex(arena.Places, other => other is null or { IsComputer: true }) is >= 0 and var place)
            Put(arena, place, player);
    }

    void Put(Arena arena, int place, Player player)
    {
        if (arena.Places[place] != null)
            Send(null, "SC_GAME_REMOVE_HILIGHT_PLAYER", arena.Index, place);
        arena.Places[place] = player;
        TellPlace(null, arena, place);
    }

    void TellPlaces(Player? to, Arena arena)
    {
        for (var place = 0; place < arena.Places.Length; place++)
            if (arena.Places[place] != null)
                TellPlace(to, arena, place);
    }

    /// <summary>Computer players have no picture of their own on the web: they are shown with the game's.</summary>
    static Fields WithFace(Player player)
    {
        var (type, name) = player.BotIdx > 0 ? ("fb", $"bot{player.BotIdx}") : (player.LoginType, player.UserName);
        return player.Record().And(("LoginType", type), ("LoginMode", type), ("UserName", name));
    }

    void TellPlace(Player? to, Arena arena, int place)
    {
        var player = arena.Places[place]!;
        var message = "SC_GAME_UPDATE_HILIGHT_PLAYER_" + Kind;
        var values = WithFace(player).And((Messages.Named(message).Fields[0].Name, arena.Index), ("Seat", place),
            ("UserChip", Purse(player)), ("UserLevel", player.Level));
        if (to == null)
            Tell(message, values);
        else
            to.Send(message, values);
    }

    // The crowd

    /// <summary>While bets are open, the computer players among the four throw in their chips now and then.</summary>
    void Gather(Arena arena)
    {
        for (var place = 0; place < arena.Places.Length; place++)
            if (arena.Places[place] == null || arena.Places[place]!.IsComputer && arena.Round == 0 && Random.Next(4) == 0)
                Put(arena, place, NewFan(arena));
        Later(1 + 4 * Random.NextDouble(), () => BetNowAndThen(arena));
    }

    void BetNowAndThen(Arena arena)
    {
        if (!arena.IsOpen)
            return;
        var chips = _usualBets[Random.Next(_usualBets.Length)] * SmallestBet;
        if (arena.Places[Random.Next(arena.Places.Length)] is { IsComputer: true } fan && fan.Chip >= chips)
            Accept(arena, fan, chips, Random.Next(8) == 0 ? Side.DRAW : FavouriteOf(fan, arena));
        Later(1.5 + 5 * Random.NextDouble(), () => BetNowAndThen(arena));
    }

    /// <summary>Who has chosen a fighter stays with him. One on whom nobody has bet yet comes before the other.</summary>
    Side FavouriteOf(Player fan, Arena arena)
    {
        Side[] fighters = [Side.BLUE, Side.RED];
        return Array.Find(fighters, side => arena.Stake(fan, side) > 0) is > 0 and var chosen ? chosen
            : Array.FindAll(fighters, side => arena.Stake(null, side) == 0) is [var lonely] ? lonely
            : fighters[Random.Next(2)];
    }

    protected virtual Player NewFan(Arena arena)
    {
        // two of them with the same face look odd
        var faces = Contents.People.Where(person => arena.PlaceOf(person.Player) >= 0).Select(person => person.Face).ToHashSet();
        var people = Contents.People.Where(person => person.Online && person.Player.Room == null && person.Player.Chip >= 100 * SmallestBet && !faces.Contains(person.Face))
            .Select(person => person.Player).Where(player => Arenas.All(other => other.PlaceOf(player) < 0)).ToArray();
        var looks = Enumerable.Range(1, 6).Where(look => Array.TrueForAll(arena.Places, other => other?.BotIdx != look)).ToArray();
        var chosen = Random.Next(people.Length + looks.Length);
        return chosen < people.Length ? people[chosen] : Contents.MakeBot(looks[chosen - people.Length], 50 * SmallestBet, Random);
    }

    // What players do to each other. Place 10 is somebody who has none, whose information the sender must have asked for

    public void TellInfo(Player player, long userId)
    {
        if (Company.FirstOrDefault(other => other.UserID == userId) is not { } asked)
            return;
        _asked[player] = asked;
        var place = Arenas[_watched.GetValueOrDefault(player)].PlaceOf(asked);
        TellInfo(player, asked, place < 0 ? Nowhere : place);
    }

    public void TellList(Player player, int ring)
    {
        if (Watch(player, ring) is not { } arena)
            return;
        var all = People.Union(arena.Places.OfType<Player>()).Take(byte.MaxValue).ToList();
        Send(player, "SC_GAME_PLAYER_LIST", all.Count, all.Select(WithFace));
    }

    public void Emote(Player player, int emotion, int place, int ring)
    {
        if (Watch(player, ring) is { } arena && At(player, arena, place) != null)
            Echo(player, arena, "SC_PLAYER_EMOTION", ("emo_id", emotion), ("seat", Shown(arena, player)), ("other_seat", place));
    }

    public void Give(Player player, int gift, int place, int ring)
    {
        if (Watch(player, ring) is not { } arena || At(player, arena, place) is not { } receiver || receiver == player)
            return;
        if (GiftPrice(gift) > Purse(player))
        {
            TellTooFew(player);
            return;
        }
        player.Chip -= GiftPrice(gift);
        receiver.Gain(GiftPrice(gift));
        Echo(player, arena, "SC_PLAYER_CHIP", ("idx", gift), ("seat", Shown(arena, player)), ("other_seat", place));
        TellBalance(player);
        TellBalance(receiver);
    }

    const int Nowhere = 10;

    static int Shown(Arena arena, Player player) => arena.PlaceOf(player) is >= 0 and var place ? place : Nowhere;

    Player? At(Player sender, Arena arena, int place) =>
        place < arena.Places.Length ? arena.Places[place] : place == Nowhere && _asked.GetValueOrDefault(sender) is { } asked && Company.Contains(asked) ? asked : null;

    Arena? Watch(Player player, int ring)
    {
        if ((uint)ring >= Arenas.Count)
            return null;
        _watched[player] = ring;
        return Arenas[ring];
    }

    /// <summary>These messages name no ring: only who looks at the same one may see them.</summary>
    void Echo(Player sender, Arena arena, string message, params ReadOnlySpan<(string, object?)> values)
    {
        var fields = new Fields(values);
        foreach (var player in People.Where(player => player == sender || _watched.GetValueOrDefault(player) == arena.Index))
            player.Send(message, fields);
    }

    public override void ShowItem(Player player, int item, bool isWorn)
    {
        if (isWorn)
            Send(null, "SC_PLAYER_CHANGE_EQUIPMENT", Arenas.Select(arena => arena.PlaceOf(player)), item);
    }
}
