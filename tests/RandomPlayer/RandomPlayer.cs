using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using System.Text.RegularExpressions;
using Microsoft.AspNetCore.Connections;
using SkiaSharp;
using Velmora.Client;
using Velmora.Client.Qel;
using Velmora.Client.Qel.IAP.Provider;
using Velmora.Desktop;
using Velmora.Engine;
using Velmora.Tests.LocalServer;
using Server = Velmora.LocalServer;

namespace Velmora.Tests;

/// <summary>
/// Somebody who presses whatever can be seen and pressed, in the real screens, against the real server. Both run in one thread and on clocks
/// that stand until the player does something, so that a seed is the same evening each time.
/// </summary>
sealed partial class RandomPlayer : IDisposable
{
    /// <summary>An evening can begin shortly before midnight, and before another month or year.</summary>
    static readonly DateTimeOffset[] _evenings = [Bangkok(7, 15, 19, 0), Bangkok(7, 31, 23, 45), Bangkok(12, 31, 23, 30), Bangkok(3, 2, 23, 50)];

    static DateTimeOffset Bangkok(int month, int day, int hour, int minute) => new(2026, month, day, hour, minute, 0, TimeSpan.FromHours(7));

    /// <summary>For what a person will want to see, with the seed's number.</summary>
    readonly string _notes;

    readonly Random _random;
    readonly OneThread _thread = new();
    readonly SynchronizationContext? _oldThread = SynchronizationContext.Current;
    readonly Calendar _calendar;
    readonly HttpClient _web = new();
    readonly List<string> _faults = [], _steps = [];
    readonly Dictionary<string, int> _pressed = [];
    readonly string _email;
    OffscreenCanvas _canvas = new(1280, 720);
    Server.GameServer _server;
    Ledger _ledger;
    RandomGuest _guest;
    int _sessions, _hurries, _looks;
    double _atTitle, _played, _stillUntil;

    public RandomPlayer(int seed)
    {
        _random = new(seed);
        _notes = Path.Combine(Directory.CreateDirectory(Path.Combine(Repository.Folder, "artifacts", "random-player")).FullName, $"{seed}");
        _email = $"level{new[] { 8, 10, 8, 1 }[seed & 3]}@velmora.test";
        _calendar = new() { Now = _evenings[seed / 4 % 4] };
        Clock.SetDate(_calendar.Now.UtcDateTime);
        StartServer();
        SynchronizationContext.SetSynchronizationContext(_thread);
        Packet.NewConnection = () => new MemoryLine(line =>
        {
            // what was wrong when the last one broke has not gone on since
            _since.Clear();
            return Serve(line);
        }, Send);
        WebRequest.Send = Ask;
        Browser.Launch = static _ => { };
        Forget();
        StandIns.PlugIn();
        Log.Written += NoteClient;
        Scenes.Define();
        Game._BundleLoader = new Trials.LocalBundles();
        Routine.Start(PostSetup.Steps());
        Scene.Load("Login");
    }

    [MemberNotNull(nameof(_server), nameof(_ledger), nameof(_guest))]
    void StartServer(Server.State? state = null)
    {
        _server = new(new() { Ports = [0], WebPort = 0, Speed = 0, Seed = _random.Next(), Patience = 100_000 }, NoteServer, _calendar);
        foreach (var kept in state is null ? [] : typeof(Server.State).GetProperties())
            kept.SetValue(World.State, kept.GetValue(state));
        Task.Run(_server.Start).Wait();
        lock (World.Gate)
            _ledger = new(World, Server.PlayGame.CHICKEN, Server.PlayGame.BOXING);
        _guest = Guest(_email.StartsWith("level10") ? "level8@velmora.test" : "level10@velmora.test");
    }

    RandomGuest Guest(string email) => new(_server, email, new(_random.Next()), () =>
    {
        var line = new ServerEnd();
        _ = Serve(line);
        _ = line.Tell(static _ => { });
        return line;
    }, step => Note($"(somebody else {step})"));

    void StopServer() => Task.Run(async () => await _server.DisposeAsync()).Wait();

    /// <summary>It was killed, and finds what was on the disk.</summary>
    void RestartServer()
    {
        var folder = Directory.CreateTempSubdirectory("velmora-random").FullName;
        File.WriteAllBytes(Path.Combine(folder, "state.json"), World.State.ToBytes());
        MemoryLine.Last?.Cut();
        _guest.Cut();
        MemoryLine.Still = false;
        Carry();
        StopServer();
        StartServer(Server.State.Load(folder, NoteServer));
        Directory.Delete(folder, true);
    }

    Server.World World => _server.World;

    /// <summary>The line ends with its session, as a socket does.</summary>
    async Task Serve(ConnectionContext line)
    {
        await new Server.Session(++_sessions, line, World, _server.Frames).Run();
        line.Transport.Output.Complete();
    }

    /// <summary>The account that the game is signed in to.</summary>
    public Server.Player? Account => World.Online.FirstOrDefault(player => player != _guest.Account);

    public void Dispose()
    {
        File.WriteAllLines(_notes + ".txt", _steps);
        Log.Written -= NoteClient;
        (Phone.Analytics, Phone.RemoteConfig, Phone.Messaging, Phone.Attribution, Phone.Notices) = (null, null, null, null, null);
        (Phone.Native, Phone.Facebook, Phone.Line, Phone.Ads, Phone.Billing) = (null, null, null, null, null);
        Forget();
        (MemoryLine.Open, MemoryLine.Still) = (true, false);
        SynchronizationContext.SetSynchronizationContext(_oldThread);
        StopServer();
        _web.Dispose();
        Fit(1280, 720);
        _canvas.Dispose();
    }

    /// <summary>The services are set up once in a program, and this is as if it had just been started.</summary>
    static void Forget()
    {
        FirebaseCore.Reset();
        RemoteNotification.Reset();
        GoogleAdMobController.Reset();
        AdMobInterstitial.Reset();
        VideoAds.Reset();
        LineLogin.Reset();
        RemoteIAP.Reset();
        Android.Reset();
        News.Reset();
        GameInit.Reset();
    }

    /// <summary>The web answers before anything else happens.</summary>
    Task<HttpResponseMessage> Ask(HttpRequestMessage message, CancellationToken end)
    {
        message.RequestUri = new UriBuilder(message.RequestUri!) { Port = _server.WebPort }.Uri;
        try
        {
            var before = Standing.Of(Account);
            var answer = _web.Send(message, end);
            if (message.RequestUri.AbsolutePath is "/store/buy" or "/android.php")
                CheckPurchases(before);
            return Task.FromResult(answer);
        }
        catch (HttpRequestException fault)
        {
            return Task.FromException<HttpResponseMessage>(fault);
        }
    }

    // ---- an evening

    public void Play(TimeSpan time)
    {
        for (var end = _played + time.TotalSeconds; _played < end;)
        {
            Befall();
            Act();
            Pass(--_hurries > 0 ? 0.1 : _random.Next(12) switch { 0 => _random.Next(3, 30), 1 or 2 => 2, 3 or 4 or 5 => 0.1, _ => 0.6 });
            Check();
            if (_faults.Count > 0)
                throw Lost();
        }
    }

    /// <summary>What was paid for a way up a ladder isn't gone before that has begun: without a line it comes back.</summary>
    long Missing => _ledger.Missing - World.State.Players.SelectMany(static player => player.Runs).Where(static run => !run.Value.HasBegun).Sum(run => World.Contents.Ladders[run.Key].Chips);

    bool HasTournament => World.Rooms.Busy.Any(static room => room is Server.TournamentTable);

    /// <summary>From one frame to the next, in seconds. With it comes what has been pressed.</summary>
    const double Step = 0.05;

    /// <summary>The game knows what the server has told.</summary>
    static bool Hears => GameNetwork.GetRemote() is { Connected: true } && !MemoryLine.Still;

    public void Pass(double seconds)
    {
        for (var steps = Math.Max(1, (int)Math.Round(seconds * 10)); steps > 0; steps--)
        {
            if (MemoryLine.Still && _played > _stillUntil)
            {
                Note("(the line moves again)");
                MemoryLine.Still = false;
                _since.Clear();
            }
            _played += 0.1;
            _calendar.Now += TimeSpan.FromSeconds(0.1);
            lock (World.Gate)
            {
                var before = Missing;
                // a tournament keeps its fees, and a new friend may just have said yes
                var tournament = HasTournament;
                World.Advance(TimeSpan.FromSeconds(0.1));
                var made = before - Missing;
                if (!tournament && !HasTournament && made % World.Contents.Presents.NewFriend != 0)
                    Fault($"The games have made {made:n0} chips out of nothing");
            }
            if (_random.Next(25) == 0 && Account is { } account)
                _guest.Act(account);
            _thread.Run();
            // Two frames, since much of what happens is in two steps.
            PressedFrame(_random.Next(180) == 0 ? _canvas.Canvas : null);
            Loop.Frame(Step);
            Carry();
            // also in a hurry, or something seen twice would seem to have lasted
            if (++_looks % 5 != 0)
                continue;
            CheckCatchers();
            if (Hears && Account is { } player)
                CheckRoom(player);
        }
    }

    /// <summary>What the game sends in it comes from the press.</summary>
    void PressedFrame(SKCanvas? canvas = null)
    {
        Loop.Frame(Step, canvas);
        _reading = null;
        Carry();
    }

    /// <summary>What happens seldom, and not by a press.</summary>
    void Befall()
    {
        switch (_random.Next(1500))
        {
            case 0:
                Note("(the server starts anew)");
                RestartServer();
                break;
            case 1:
                Note("(the machine sleeps)");
                var sleep = TimeSpan.FromMinutes(_random.Next(1, 300));
                _calendar.Now += sleep;
                lock (World.Gate)
                    World.Clock.Skip(sleep);
                Loop.Step(sleep.TotalSeconds, awake: 0);
                Loop.End();
                _since.Clear();
                break;
            case < 6 when Hears && Account is { } account && account == World.FindLogin($"g2@{_email}"):
                Note("(somebody signs in with the same account, and goes again)");
                var other = Guest(_email);
                other.SignIn();
                other.Cut();
                Pass(0.1);
                if (Scene.Name != "Login")
                    Fault("Somebody else has signed in with the account, and this is not the title");
                break;
            case < 10:
                var (width, height) = new[] { (1280, 720), (1024, 768), (1600, 700), (960, 540) }[_random.Next(4)];
                Note($"has a window of {width} x {height}");
                Fit(width, height);
                break;
            case < 34:
                _hurries = 25;
                break;
            case < 54 when Hears:
                Note("(the line stands still)");
                MemoryLine.Still = true;
                _stillUntil = _played + _random.Next(3, 15);
                break;
        }
    }

    void Fit(int width, int height)
    {
        _canvas.Dispose();
        _canvas = new(width, height);
        Screen.Fit(width, height);
    }

    void Act()
    {
        if (Scene.Name == "Login" && GameNetwork.GetRemote() is null && Clock.Now > _atTitle + 60 && Scene.Find<UIDialog>() is null && _random.Next(8) == 0)
        {
            SignIn();
            return;
        }
        switch (_random.Next(200))
        {
            // in the lobby more often: its windows stay open, and another line may bring something else
            case var chance when MemoryLine.Open && chance < (Scene.Name == "Lobby" ? 6 : 1):
                Note("loses the line");
                MemoryLine.Last?.Cut();
                MemoryLine.Open = _random.Next(3) == 0;
                return;
            case < 30 when !MemoryLine.Open:
                Note("has a line again");
                MemoryLine.Open = true;
                return;
            case < 30 when _random.Next(3) == 0:
                Note("Escape");
                Input.KeyDown(Key.Escape);
                return;
            case 30 or 31:
                Note("Return");
                Input.KeyDown(Key.Return);
                return;
            case < 42 when Input.Focus is not null:
                var text = new[] { "สวัสดี", "12", "abc@velmora.test", "hello!", "😀", "999999999999", "\n" }[_random.Next(7)];
                Note($"writes {text.Trim()}");
                Input.TextTyped(text);
                return;
        }
        if (Choose() is not { } thing)
            return;
        var at = thing.Node.ScreenMiddle;
        if (thing.WantsDrag || _random.Next(15) == 0)
        {
            Note($"pulls {Name(thing.Node)}");
            var (x, y) = (_random.Next(-400, 400), _random.Next(-300, 300));
            _reading = new(Name(thing), Words(thing), Strays: false, Standing.Of(Account));
            // where nothing follows the hand, a short one is a press
            if (!FollowsTheHand(thing.Node) && thing.Node.Contains(at + new Vector2(x, y)))
                Read(thing, strays: false);
            Input.PointerDown(at.X, at.Y);
            for (var step = 1; step <= 4; step++)
                Input.PointerMove(at.X + x * step / 4, at.Y + y * step / 4);
            Input.PointerUp(at.X + x, at.Y + y);
            return;
        }
        Press(thing);
    }

    public void SignIn()
    {
        Note("signs in");
        _atTitle = Clock.Now;
        var data = Game._LoginData;
        data.Reset();
        (data.Id, data.Pwd, data.FirstName) = (_email, _server.IssueToken("g2", _email), "Random");
        Preferences.Set("TOSConfirmed", 1);
        Game.DoLogin("g2");
    }

    static bool FollowsTheHand(Node? node) => node is not null && (node.Components.Any(static part => part is Touchable { WantsDrag: true }) || FollowsTheHand(node.Parent));

    /// <summary>What was pressed seldom is the most interesting. But who sits at a table mostly plays, or he would not see many hands.</summary>
    Touchable? Choose()
    {
        var things = Touchables().ToList();
        if (Account is { } me && _random.Next(8) > 0)
        {
            var sits = (me.Room as Server.TableRoom)?.SeatOf(me) is not null;
            var wanted = things.FindAll(thing => (sits ? Moves() : Seats()).IsMatch(Kind(thing)));
            if (sits || wanted.Count > 0)
                things = wanted;
        }
        if (things.Count == 0)
            return null;
        var weights = things.ConvertAll(thing => 1 / (1.0 + _pressed.GetValueOrDefault(Kind(thing))));
        var left = _random.NextDouble() * weights.Sum();
        var chosen = things[^1];
        for (var i = 0; i < things.Count; i++)
            if ((left -= weights[i]) < 0)
            {
                chosen = things[i];
                break;
            }
        _pressed[Kind(chosen)] = _pressed.GetValueOrDefault(Kind(chosen)) + 1;
        return chosen;
    }

    /// <summary>Slots, rows and amounts differ by their numbers only.</summary>
    static string Kind(Touchable thing) => Digits().Replace($"{thing.Node.Root.Name} {thing.Node.Parent?.Name} {thing.Node.Name}", "");

    [GeneratedRegex(@"\d+")]
    private static partial Regex Digits();

    [GeneratedRegex("Cmd|Raise|Below|Auto|Choices|KingList King|LoonCard|Close$|Cancel$")]
    private static partial Regex Moves();

    [GeneratedRegex(@"Sit$|Seats Slot|ChipIn Window OK|CanvasRoom\w* (Rows|Rooms|Content)")]
    private static partial Regex Seats();

    static IEnumerable<Touchable> Touchables() => Offered().Where(static thing => Input.Hit(thing.Node.ScreenMiddle) == thing);

    /// <summary>What looks as if it could be pressed.</summary>
    static IEnumerable<Touchable> Offered() => Shown<Touchable>().Where(static thing => thing is not Block { Clicked: null } and not Button { Enabled: false } && IsSeen(thing) && IsInside(thing.Node.ScreenMiddle));

    static bool IsInside(Vector2 at) => Math.Abs(at.X) <= Screen.Width / 2 && Math.Abs(at.Y) <= Screen.Height / 2;

    /// <summary>Nothing while a scene is on its way.</summary>
    static List<T> Shown<T>() where T : class => Scene.Next is null ? Scene.FindAll<T>() : [];

    /// <summary>A field may lie unseen over what shows its text.</summary>
    static bool IsSeen(Touchable thing)
    {
        var opacity = 1f;
        for (var node = thing is WritingField ? thing.Node.Parent : thing.Node; node is not null; node = node.Parent)
            opacity *= node.Opacity;
        return opacity > 0.02f;
    }

    static string Name(Touchable? thing) => thing is null ? "nothing" : Name(thing.Node);

    static string Name(Node node)
    {
        var name = string.Join(" > ", new[] { node.Root.Name, node.Parent?.Name, node.Name }.Distinct().Where(static part => part is not (null or "")));
        return node.GetBelow<Label>()?.Text is { Length: > 0 } text ? $"{name} ({text})" : name;
    }

    // ---- what is noted

    public IReadOnlyList<string> Faults => _faults;

    void Note(string step) => _steps.Add($"{Clock.Now:0.0} {Scene.Name} {Account?.Chip + Account?.ChipAtTable + Account?.ChipInGame:n0}: {step}");

    void NoteClient(LogLevel level, string line)
    {
        if (level == LogLevel.Error || line.StartsWith("Pending.Exe()"))
            Fault(line);
    }

    /// <summary>What the server says of itself is only worth reading where it names a fault.</summary>
    void NoteServer(string line)
    {
        if (ServerFault().IsMatch(line))
            Fault("Server: " + line);
    }

    [GeneratedRegex("failed|is closed\\.|no answer|can't be")]
    private static partial Regex ServerFault();

    void Fault(string what)
    {
        lock (_faults)
            _faults.Add(what);
    }

    Exception Lost()
    {
        Loop.Redraw();
        Loop.Draw(_canvas.Canvas);
        _canvas.Save(_notes + ".png");
        lock (_faults)
            return new InvalidOperationException($"{string.Join('\n', _faults.Distinct().Take(5))}\n\nThe last steps:\n{string.Join('\n', _steps.TakeLast(25))}\n\nAll steps and the last picture: {_notes}.txt and .png");
    }

    /// <summary>The server's calendar.</summary>
    sealed class Calendar : TimeProvider
    {
        public DateTimeOffset Now { get; set; }
        public override DateTimeOffset GetUtcNow() => Now.ToUniversalTime();
    }
}
