using YamlDotNet.Serialization;
using YamlDotNet.Serialization.NamingConventions;

namespace Velmora.LocalServer;

/// <summary>What the server offers, as contents.yaml says it.</summary>
public sealed class Contents
{
    public Dictionary<PlayGame, long[]> Stakes { get; set; } = [];
    public long[] BuyIn { get; set; } = [];
    public long[] BetSteps { get; set; } = [];
    public Dictionary<PlayGame, decimal> Tax { get; set; } = [];
    public long[] Gifts { get; set; } = [];
    public List<Bot> Bots { get; set; } = [];

    public sealed class Bot
    {
        public string FirstName { get; set; } = "";
        public string LastName { get; set; } = "";
        public string Gender { get; set; } = "";
    }

    int _LastBot = 900_000;

    /// <summary>The built-in contents, or those of a file.</summary>
    public static Contents Load(string? path = null)
    {
        using var text = path != null ? File.OpenText(path)
            : new StreamReader(typeof(Contents).Assembly.GetManifestResourceStream("contents.yaml")!);
        return new DeserializerBuilder().WithNamingConvention(UnderscoredNamingConvention.Instance).Build()
            .Deserialize<Contents>(text);
    }

    /// <summary>The table for a stake. NineK's modes: 0 three cards, 1 two cards; 2 and 3 the same with five seats.</summary>
    public Table Table(PlayGame game, int stake, int mode = 0)
    {
        var cost = Stakes[game][stake];
        var (seats, hand) = game switch
        {
            PlayGame.NINEK => (mode < 2 ? 9 : 5, mode % 2 == 0 ? 3 : 2),
            PlayGame.KANG => (5, 5),
            PlayGame.POKDENG => (10, 2),
            _ => (20, 0),
        };
        return new Table(game, stake, mode, cost, BuyIn[0] * cost, BuyIn[1] * cost, seats, hand);
    }

    public Player MakeBot(int look, Random random)
    {
        var bot = Bots[look - 1];
        return new Player
        {
            UserID = Interlocked.Increment(ref _LastBot),
            BotIdx = look,
            FirstName = bot.FirstName,
            LastName = bot.LastName,
            Gender = bot.Gender,
            Level = random.Next(3, 40),
            VIPLevel = random.Next(0, 6),
        };
    }
}
