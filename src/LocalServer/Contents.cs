/*
 * Holds the settings of the games, shop, tournaments and computer players, and makes tables and
 * players from them. Load reads the built-in YAML, lays an optional file over it and has Fault
 * judge the merged result, so a broken rule stops it with an IOException. Only then does it turn
 * People and Strangers into house players. Table and MakeBot are for use after that, because they
 * index lists whose sizes Fault has checked. House players and bots both go through WithPast,
 * which invents their history from their id.
 */
using System.Globalization;
using YamlDotNet.Core;
using YamlDotNet.Core.Events;
using YamlDotNet.Serialization;

namespace Velmora.LocalServer;

/// <summary>What the server offers, as contents.yaml says it.</summary>
public sealed class Contents
{
    public Dictionary<PlayGame, long[]> Stakes { get; set; } = [];
    /// <summary>
    /// Two multiples of a table's stake, the lowest and the highest buy-in. Fault wants the first
    /// above zero and the second no smaller; equal ones pass.
    /// </summary>
    public long[] BuyIn { get; set; } = [];
    /// <summary>
    /// Must contain the stakes of its game from Stakes, except for CHICKEN and BOXING, which Fault
    /// excuses. Whoever adds a stake adds it here too.
    /// </summary>
    public Dictionary<PlayGame, long[]> BetSteps { get; set; } = [];
    public Dictionary<PlayGame, decimal> Tax { get; set; } = [];
    public long[] Gifts { get; set; } = [];
    /// <summary>
    /// Fault wants exactly six, since MakeBot picks one by a look from 1 to 6.
    /// </summary>
    public List<Bot> Bots { get; set; } = [];
    public Talking Talk { get; set; } = [];
    public Talking DiceTalk { get; set; } = [];
    public string Version { get; set; } = "";
    public Start NewAccount { get; set; } = new();
    public Dictionary<string, Start> TestAccounts { get; set; } = [];
    public int Crowd { get; set; }
    public int NewbieDays { get; set; }
    public Helping Help { get; set; } = new();
    public Watching Videos { get; set; } = new();
    public Dictionary<string, long> Codes { get; set; } = [];
    public Dictionary<string, Product> Products { get; set; } = [];
    public Piggy Pig { get; set; } = new();
    public CardGame Cards { get; set; } = new();
    public Dictionary<int, string> Surprises { get; set; } = [];
    public Racing Race { get; set; } = new();
    /// <summary>
    /// Fault asks for ladders 1 and 2. Bags in each needs at least two entries, and an entry holds
    /// one to five bags: [[1], [1, 2]] passes, [[1], []] does not. Ladders under other numbers go
    /// unchecked.
    /// </summary>
    public Dictionary<int, Climb> Ladders { get; set; } = [];
    public Filling Bags { get; set; } = new();
    /// <summary>
    /// A line is a name, with a face number behind the last space if one is wanted. Load makes
    /// Racers of them in this order.
    /// </summary>
    public List<string> Strangers { get; set; } = [];
    /// <summary>The strangers, who play in the quick tournament and nowhere else.</summary>
    [YamlIgnore] public List<Person> Racers { get; private set; } = [];
    public Giving Presents { get; set; } = new();
    public List<Person> People { get; set; } = [];
    public List<string> Coming { get; set; } = [];
    public List<string> Mails { get; set; } = [];
    public Cockpit Cocks { get; set; } = new();
    public List<Boxer> Boxers { get; set; } = [];
    public Dictionary<int, long> ChipPacks { get; set; } = [];
    public Dictionary<int, int> VipPacks { get; set; } = [];
    public List<List<Ware>> Shop { get; set; } = [];
    public List<List<Ware>> LoginBonus { get; set; } = [];

    public sealed class Start { public int Level { get; set; } public long Chip { get; set; } public long Gold { get; set; } }
    public sealed class Helping { public long Below { get; set; } public long Chips { get; set; } public int PerDay { get; set; } }
    public sealed class Giving { public long[] Friend { get; set; } = []; public long Hostess { get; set; } public long NewFriend { get; set; } }
    public sealed class Watching { public int PerDay { get; set; } = 5; public long Chips { get; set; } = 50_000; }

    public sealed class Product
    {
        public string Title { get; set; } = "";
        public long Baht { get; set; }
        public long Gold { get; set; }
        public long Chips { get; set; }
        /// <summary>
        /// Without a title the name is made from the amount, and chips go before gold: 50000 chips
        /// and 20 gold give "50,000 ชิป", 20 gold alone "20 โกลด์". The invariant culture keeps the
        /// comma whatever the machine's language is.
        /// </summary>
        public string Name => Title != "" ? Title : (Chips > 0 ? Chips : Gold).ToString("n0", CultureInfo.InvariantCulture) + (Chips > 0 ? " ชิป" : " โกลด์");
    }

    /// <summary>
    /// Stake is a position in NineK's stakes and not an amount of chips: with three stakes it may
    /// be 0, 1 or 2. Fault also holds Prizes to five and Seconds to ten or more.
    /// </summary>
    public sealed class Racing { public int Stake { get; set; } public int Seconds { get; set; } public int Pause { get; set; } public long Points { get; set; } public long[] Prizes { get; set; } = []; }

    /// <summary>A ladder tournament: what it costs, and the bags for each number of wins.</summary>
    public sealed class Climb { public long Chips { get; set; } public int Tickets { get; set; } public List<int[]> Bags { get; set; } = []; }

    /// <summary>What is in the bags, by their grades.</summary>
    public sealed class Filling { public long[] Chips { get; set; } = []; public int[] Gold { get; set; } = []; }

    public sealed class Piggy { public long Full { get; set; } public long PerSecond { get; set; } public long PerGame { get; set; } public int Days { get; set; } }

    public sealed class CardGame { public long From { get; set; } public long PerPoint { get; set; } }

    /// <summary>Something for sale or given away. Rent is in days, 0 = for good.</summary>
    public sealed class Ware
    {
        public int Item { get; set; }
        public int Quantity { get; set; } = 1;
        public int Rent { get; set; }
        public long Gold { get; set; }
        public long Chip { get; set; }
        public bool Recommend { get; set; }
        public bool New { get; set; }
        public string Name { get; set; } = "";
        public string Desc { get; set; } = "";
        public string Icon { get; set; } = "";
    }

    public sealed class Person
    {
        public string FirstName { get; set; } = "";
        public string LastName { get; set; } = "";
        public string Gender { get; set; } = "";
        public int Face { get; set; }
        public int Level { get; set; }
        public int Vip { get; set; }
        public long Chip { get; set; }
        public bool Online { get; set; }
        public List<string> Lines { get; set; } = [];
        /// <summary>
        /// Kept out of the YAML because Load builds it from the fields above. Until then it is an
        /// empty player without an id of his own.
        /// </summary>
        [YamlIgnore] public Player Player { get; set; } = new();
        /// <summary>He has invited somebody, and stays where he is.</summary>
        [YamlIgnore] public DateTimeOffset WaitsUntil { get; set; }
    }

    /// <summary>What the fighting cocks are put together from.</summary>
    public sealed class Cockpit
    {
        public List<string> Breeds { get; set; } = [];
        public List<string> Prefixes { get; set; } = [];
        public List<string> Names { get; set; } = [];
        public List<string> Surnames { get; set; } = [];
        public List<string> Tactics { get; set; } = [];
        public List<string> Farms { get; set; } = [];
        public List<string> Words { get; set; } = [];
    }

    public sealed class Boxer
    {
        public string FirstName { get; set; } = "";
        public string LastName { get; set; } = "";
        public string Camp { get; set; } = "";
        public string Manner { get; set; } = "";
        public string Word { get; set; } = "";
        /// <summary>Might, vigor, wit, skill, spirit.</summary>
        public int[] Stats { get; set; } = [];
        public int Win { get; set; }
        public int Lose { get; set; }
        public int Knock { get; set; }
        /// <summary>Grams, and centimetres.</summary>
        public int Weight { get; set; }
        public int Height { get; set; }
        public long Chip { get; set; }
    }

    public sealed class Bot
    {
        public string FirstName { get; set; } = "";
        public string LastName { get; set; } = "";
        public string Gender { get; set; } = "";
    }

    /// <summary>What computer players say at a table. A list without moments is for each of them.</summary>
    public sealed class Talking : Dictionary<Moment, List<string>>, IYamlConvertible
    {
        /// <summary>
        /// Lets the file write either a plain list or a map from moments to lists, which the usual
        /// reading of a dictionary would not take.
        /// </summary>
        void IYamlConvertible.Read(IParser parser, Type expectedType, ObjectDeserializer nested)
        {
            // Accept only looks at the next event and leaves it in the parser, so the nested read
            // below still finds the start of its list.
            if (parser.Accept<SequenceStart>(out _))
            {
                var lines = (List<string>)nested(typeof(List<string>))!;
                // The moments share one and the same list, so a line added to one of them later
                // would turn up in the others.
                foreach (var moment in Enum.GetValues<Moment>())
                    this[moment] = lines;
                return;
            }
            // Only the moments that are written get set. One that ends up missing or empty is
            // refused by Fault, which counts both as having no lines.
            foreach (var (moment, lines) in (Dictionary<Moment, List<string>>)nested(typeof(Dictionary<Moment, List<string>>))!)
                this[moment] = lines;
        }

        void IYamlConvertible.Write(IEmitter emitter, ObjectSerializer nested) => throw new NotSupportedException();
    }

    /// <summary>
    /// Faces run from 1 to 12. A stranger without a number gets his place modulo 12, plus 1: places
    /// 0 and 12 both get face 1, place 11 gets face 12.
    /// </summary>
    const int Faces = 12;

    /// <summary>
    /// The first bot gets 900,001. House players count up from 800,001, so the two ranges stay
    /// apart as long as people and strangers together are no more than 100,000.
    /// </summary>
    int _lastBot = 900_000;

    /// <summary>The built-in contents, changed by a file if there is one.</summary>
    public static Contents Load(string? file = null)
    {
        // The resource has to be embedded under exactly this name. Otherwise the stream is null
        // and the reader's constructor throws.
        using var text = new StreamReader(typeof(Contents).Assembly.GetManifestResourceStream("contents.yaml")!);
        var contents = Yaml.Read<Contents>(text.ReadToEnd(), "contents.yaml");
        if (file != null)
            contents = Yaml.ReadOver(contents, File.ReadAllText(file), file);
        // The check comes after the merge, because a file can break a rule that spans two
        // settings, such as a new stake without its bet step.
        if (contents.Fault() is { } fault)
            throw new IOException($"{file}: {fault}");
        // Select hands Stranger the place in the list as well. "Anna Lee 7" becomes the first name
        // "Anna Lee" with face 7; the last name stays empty.
        contents.Racers = [.. contents.Strangers.Select(Stranger)];
        var id = 800_000;
        // People come before racers, so one more person moves every racer's id up by one. As
        // WithPast draws from the id, their histories change with it.
        foreach (var person in contents.People.Concat(contents.Racers))
            person.Player = WithPast(new Player
            {
                UserID = ++id,
                IsHouse = true,
                // so that the client fetches their faces
                LoginType = "fb",
                UserName = $"u{id}",
                FirstName = person.FirstName,
                LastName = person.LastName,
                Gender = person.Gender,
                Level = person.Level,
                VIPLevel = person.Vip,
                Chip = person.Chip,
            });
        return contents;
    }

    /// <summary>Who is written without a face gets one by his place.</summary>
    static Person Stranger(string line, int place) => line.LastIndexOf(' ') is > 0 and var end && int.TryParse(line.AsSpan(end), out var face)
        ? new() { FirstName = line[..end], Face = face }
        : new() { FirstName = line, Face = place % Faces + 1 };

    /// <summary>What the games cannot do without, in the words of whoever edits the file.</summary>
    string? Fault()
    {
        // Taken from the enum, so a new PlayGame member makes Load fail until it has stakes, a tax
        // and, unless excused below, bet steps.
        var games = Enum.GetValues<PlayGame>();
        // The first broken rule is the one reported. This one has to stay in front, since later
        // ones read Stakes[game] without asking whether it is there. Equal neighbours count as
        // sorted: 10, 10, 20 passes, 20, 10, 30 does not.
        return !games.All(game => Stakes.TryGetValue(game, out var stakes) && stakes.Length > 2 && stakes[0] > 0 && stakes.SequenceEqual(stakes.Order()))
                ? "each game needs three stakes or more, the smallest first"
            : !games.All(game => Stakes[game].All(stake => game is PlayGame.CHICKEN or PlayGame.BOXING || BetSteps.GetValueOrDefault(game, []).Contains(stake)))
                ? "each stake of a table has to stand in its game's bet_steps"
            : !games.All(Tax.ContainsKey) ? "each game needs a tax, which may be 0"
            : BuyIn is not [> 0, var most] || most < BuyIn[0] ? "buy_in needs two numbers, the smaller first"
            : Gifts.Length != 5 ? "there are five gifts"
            : Bots.Count != 6 ? "there are six bots"
            : new[] { Cocks.Names, Cocks.Surnames }.Any(names => names.Count < 2) || Cocks.Breeds.Count != 6 || Boxers.Count != 8 || Boxers.Exists(boxer => boxer.Stats.Length != 5)
                ? "there are six breeds of cocks and eight boxers with five statistics"
            : Presents.Friend is not [> 0, var largest] || largest < Presents.Friend[0] ? "presents need two numbers for friends, the smaller first"
            : Race.Prizes.Length != 5 || Race.Seconds < 10 || Race.Stake < 0 || Race.Stake >= Stakes[PlayGame.NINEK].Length ? "the race needs five prizes, ten seconds or more, and one of NineK's stakes"
            : !new[] { 1, 2 }.All(ladder => Ladders.TryGetValue(ladder, out var climb) && climb.Bags.Count > 1 && climb.Bags.TrueForAll(static bags => bags.Length is > 0 and <= 5)) ? "there are two ladders, with one to five bags for each number of wins"
            : Bags.Chips.Length != 5 || Bags.Gold.Length != 5 ? "bags have five grades"
            : new[] { Talk, DiceTalk }.Any(static talk => Enum.GetValues<Moment>().Any(moment => talk.GetValueOrDefault(moment, []).Count == 0))
                ? "talk and dice_talk need lines for who came, plays, won and lost"
            : Coming.Count == 0 || LoginBonus.Count == 0 || Surprises.Count == 0 ? "coming, login_bonus and surprises cannot be empty"
            : null;
    }

    /// <summary>The table for a stake. NineK's modes: 0 three cards, 1 two cards; 2 and 3 the same with five seats.</summary>
    public Table Table(PlayGame game, int stake, int mode = 0)
    {
        // The stake is a position in the game's list. One outside it throws here, so callers pass
        // a valid one.
        var cost = Stakes[game][stake];
        // Seats and cards in a hand. Mode changes them for NineK only: mode 3 gives five seats and
        // two cards. Games not named here get twenty seats and no hand.
        var (seats, hand) = game switch
        {
            PlayGame.NINEK => (mode < 2 ? 9 : 5, mode % 2 == 0 ? 3 : 2),
            PlayGame.KANG => (5, 5),
            PlayGame.POKDENG => (9, 2),
            _ => (20, 0),
        };
        // With a stake of 100 and a buy_in of 10 and 50, the limits are 1,000 and 5,000 chips.
        return new Table(game, stake, mode, cost, BuyIn[0] * cost, BuyIn[1] * cost, seats, hand);
    }

    /// <summary>
    /// The look counts from 1, and 0 or 7 would throw at the list. The id is raised atomically, so
    /// calls from several threads don't get the same one.
    /// </summary>
    public Player MakeBot(int look, long buyIn, Random random)
    {
        var bot = Bots[look - 1];
        // From 3 to 39, as the upper bound is left out. The level also multiplies the buy-in into
        // the bot's chips: at 1,000 he has between 3,000 and 39,000, enough to sit down at least
        // three times.
        var level = random.Next(3, 40);
        return WithPast(new Player
        {
            UserID = Interlocked.Increment(ref _lastBot),
            BotIdx = look,
            FirstName = bot.FirstName,
            LastName = bot.LastName,
            Gender = bot.Gender,
            Chip = buyIn * level,
            Level = level,
            VIPLevel = random.Next(0, 6),
        });
    }

    /// <summary>What a computer player has behind him, the same each time: the games that have brought him to his level, and what they bring.</summary>
    static Player WithPast(Player player)
    {
        // The same seed gives the same draws, so a house player keeps his past over a restart. The
        // draws depend on their order: one put in between changes those after it. UserID, Level
        // and Chip have to be set before.
        var luck = new Random(player.UserID);
        // The share of games won, from 0.2 up to just under 0.4.
        var wins = 0.2 + 0.2 * luck.NextDouble();
        // Points within the current level, below what it takes to leave it. The sum below adds
        // those of the levels from 0 up to the one before.
        player.EXP = luck.NextInt64(player.EXPMax);
        // a game brings 5 points, and 5 more if it is won
        player.PlayCount = (int)((Enumerable.Range(0, player.Level).Sum(Player.EXPOf) + player.EXP) / (5 + 5 * wins));
        // With a share of 0.25 a game brings 6.25 points on average, so 12,500 points make 2,000
        // games, 500 of them won.
        player.GameWin = (int)(wins * player.PlayCount);
        player.HighChip = player.Chip;
        // Between 5 and 15 percent of his chips, cut down to whole hundreds by the integer
        // division: 1,234 becomes 1,200, and less than 100 becomes 0.
        player.HighWinChip = (long)(player.Chip * (0.05 + 0.1 * luck.NextDouble())) / 100 * 100;
        player.Gold = 7 * player.Level;
        // How many games it takes for one hand of each kind, in the order of Merits.Hands. After
        // 2,000 games the counts are 1, 1, 6, 22 and 33, with one silver cup and no gold one.
        int[] gamesForAHand = [1300, 1400, 320, 90, 60];
        player.Merits = new() { Hands = [.. gamesForAHand.Select(games => player.PlayCount / games)], SilverCups = player.PlayCount / 1500, GoldCups = player.PlayCount / 6000 };
        return player;
    }
}
