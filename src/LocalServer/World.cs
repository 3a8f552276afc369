using System.Security.Cryptography;

namespace Velmora.LocalServer;

/// <summary>What answers one message of a signed-in player.</summary>
public delegate void Answer(World world, Player player, Fields request);

/// <summary>
/// Everybody and everything on the server. One thing happens after another: whoever touches any of it holds the Gate.
/// </summary>
public sealed class World
{
    static readonly Dictionary<string, Answer> _answers = new[]
    {
        SignIn.Questions, Lobby.Answers, Tables.Answers, Arenas.Answers, Rankings.Answers, GameMaster.Answers,
    }.SelectMany(answers => answers).ToDictionary();

    /// <summary>These change what a player has, beside what happens at the tables. No such answer goes out before it is on the disk.</summary>
    static readonly Dictionary<string, Answer> _lasting = new[]
    {
        SignIn.Answers, Friends.Answers, Mails.Answers,
        Shop.Answers, Deals.Answers, Bonuses.Answers, Pig.Answers, Wheel.Answers, Lotto.Answers, Ladder.Answers, Tournaments.Answers, Donation.Answers,
    }.SelectMany(answers => answers).ToDictionary();

    /// <summary>Nobody waits so long for the next tick, unless the whole process stood still.</summary>
    static readonly TimeSpan _longestTick = TimeSpan.FromSeconds(3);

    public readonly Lock Gate = new();
    /// <summary>Each connection waits here for each of its messages, so that who says much is heard no more often than the others.</summary>
    public readonly SemaphoreSlim Turn = new(1);
    public readonly Clock Clock = new();
    public readonly Faults Faults = new();
    public readonly Rooms Rooms;
    public readonly Tokens Tokens;
    public readonly Contents Contents;
    public readonly Settings Settings;
    public readonly State State;
    public readonly Keeper Keeper;
    public readonly TimeProvider Time;
    public readonly Random Random;
    public readonly Action<string> Log;
    readonly DateTimeOffset _began;

    public World(Settings settings, Contents contents, State state, Action<string> log, TimeProvider? time = null, Random? random = null)
    {
        (Settings, Contents, State, Log) = (settings, contents, state, log);
        Time = time ?? new Calendar(TimeSpan.FromHours(settings.HoursAhead));
        _began = Time.GetUtcNow();
        Random = random ?? (settings.Seed is { } seed ? new Random(seed) : new SystemRandom());
        Rooms = new Rooms(this, settings.ScriptFile is { } script ? File.ReadAllText(script) : null);
        Tokens = new Tokens(state, Time);
        Keeper = new Keeper(settings.Folder, state, Gate, Clock, log);
        Clock.Failed = fault => log($"A step of the lobby failed: {fault}");
    }

    /// <summary>Unix seconds, as the clients of this server count them: in a tour all of them live faster.</summary>
    public long Seconds => (Settings.Speed == 1 ? Time.GetUtcNow() : _began + Clock.Now).ToUnixTimeSeconds();

    static readonly TimeSpan _bangkok = TimeSpan.FromHours(7);

    /// <summary>Days and months begin at midnight in Bangkok.</summary>
    public DateTimeOffset Now => Time.GetUtcNow().ToOffset(_bangkok);
    public DateOnly Today => DayOf(Now);
    public static DateOnly DayOf(DateTimeOffset moment) => DateOnly.FromDateTime(moment.ToOffset(_bangkok).DateTime);
    public static DateTimeOffset Midnight(DateOnly day) => new(day.ToDateTime(default), _bangkok);

    /// <summary>Who has an account, the people of contents.yaml among them.</summary>
    public IEnumerable<Player> Everybody => State.Players.Concat(Contents.People.Select(person => person.Player));

    public IEnumerable<Player> Online => State.Players.Where(player => player.Link != null);

    /// <summary>By the name that the web services use: "g2@mail@example.com".</summary>
    public Player? FindLogin(string user) => user.Split('@', 2) is [var type, var id]
        ? State.Players.Find(player => player.Logins.Contains(Tokens.Key(type, id))) : null;

    public Player? Find(long userId) =>
        Everybody.FirstOrDefault(player => player.UserID == userId) ?? Rooms.Bot(userId);

    public void Answer(Player player, string message, Fields request)
    {
        Days.Begin(this, player);
        if (_lasting.TryGetValue(message, out var answer))
            Keeper.Must();
        if (answer != null || _answers.TryGetValue(message, out answer))
            Mails.Tell(this, player, message, () => answer(this, player, request));
        else
            Log($"{message} has no answer yet");
    }

    /// <summary>So much time has gone by. If nobody could play in it, the games go on from where they stood; what hangs on the calendar follows it.</summary>
    public void Pass(TimeSpan time)
    {
        if (time < _longestTick)
            Advance(time * Settings.Speed);
        else
            Clock.Skip(time * Settings.Speed);
    }

    public void Advance(TimeSpan time)
    {
        Clock.Advance(time);
        foreach (var room in Rooms.Busy)
            room.Clock.Advance(time);
        foreach (var player in Online)
        {
            SignIn.TellChange(this, player);
            Pig.TellEnd(this, player);
        }
    }

    sealed class Calendar(TimeSpan ahead) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + ahead;
    }

    /// <summary>The system's source of chance, so that nobody can foresee a card.</summary>
    sealed class SystemRandom : Random
    {
        public override int Next(int maxValue) => Next(0, maxValue);
        public override int Next(int minValue, int maxValue) => minValue == maxValue ? minValue : RandomNumberGenerator.GetInt32(minValue, maxValue);
        public override double NextDouble() => (BitConverter.ToUInt64(RandomNumberGenerator.GetBytes(8)) >> 11) * (1.0 / (1UL << 53));
        public override long NextInt64(long minValue, long maxValue) => minValue + (long)(NextDouble() * (maxValue - minValue));
    }
}
