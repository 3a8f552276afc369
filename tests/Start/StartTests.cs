/*
 * Runs the client's start from the first scene to the login against a fake web, and checks how it
 * deals with failures, stored settings and notices. The constructor serves a catalogue and bundles
 * for every test; most tests add the entrypoint, call Start and wait with UntilLogin. Device, Log,
 * Phone, Home and the environment hold static state, so whatever a test changes there has to be
 * put back.
 */
using SDL;
using Velmora.Client;
using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Tests;

public class StartTests : ScreenTest
{
    static readonly string[] Preloaded =
    [
        "bgm", "sound", "voice_male", "voice_female", "voice_dealer", "chicken_component", "chicken_timeline",
        "boxing_timeline", "boxer_portraits", "chicken_effect", "lobby_th", "lang_th", "lang_mm", "lang_en",
    ];

    readonly FakeWeb _web = new();
    /// <summary>
    /// Taken before the constructor body replaces the check, so that Dispose can restore the real
    /// one.
    /// </summary>
    readonly Func<bool> _online = Device.IsOnline;
    readonly List<string> _log = [];

    public StartTests()
    {
        Scene.Define("Login", static () => new Node("Title"));
        Device.IsOnline = static () => true;
        Log.Written += Listen;
        GoogleAdMobController.Reset();
        BundleCache.ClearAll();
        // The served bundle is 12 bytes long, as the catalogue's Size says. The index padded to 32
        // digits gives each bundle a hash of its own.
        _web.On("/base/android/", "VBDL\x04\0\0\0\0\0\0\0").On("config.yaml", "Content:\n" + string.Concat(Preloaded.Select((name, i) =>
            $"- {{Name: {name}, CRC: 0, Hash: \"{i:D32}\", Size: 12, Dependencies: [], Transient: false}}\n")));
    }

    void Listen(LogLevel level, string line)
    {
        // Lines may be logged from several threads, and the list bears only one writer at a time.
        lock (_log)
            _log.Add(line);
    }

    public override void Dispose()
    {
        Log.Written -= Listen;
        Device.IsOnline = _online;
        Phone.Ads = null;
        base.Dispose();
    }

    void Start() => Scene.Add(SceneInit.Template());

    static void UntilLogin() => Until(static () => Scene.Name == "Login");

    [Fact]
    public void FailuresOnTheWayAreTriedAgainWithPauses()
    {
        // Only the last of the four answers is usable: the first is no map, the second has an
        // empty address, and in the third the empty android entry counts before the good default.
        // A fifth request would find the queue empty and throw.
        var answers = new Queue<string>(["[no, map]", "default: ''", "android: ''\ndefault: http://localhost/base", "default: http://localhost/base"]);
        _web.On("entrypoint-16.yaml", () => (200, System.Text.Encoding.UTF8.GetBytes(answers.Dequeue())));
        Start();
        Loop.Frame();
        Loop.Frame();
        // The second try follows within two frames; the third waits longer than the 0.9 seconds
        // passed below.
        Assert.Equal(2, _web.Count("entrypoint-"));
        Loop.Pass(0.9);
        Assert.Equal(2, _web.Count("entrypoint-"));
        Assert.Equal("การรับข้อมูลล้มเหลว กำลังโหลดใหม่อีกครั้ง", Scene.Find("Status")!.Get<Label>()!.Text);
        UntilLogin();
        Assert.Equal(4, _web.Count("entrypoint-"));
        // 14 bundles and one request more make 15, so no bundle is loaded twice.
        Assert.Equal(Preloaded.Length + 1, _web.Count("/base/android/"));
        Assert.Equal(Game.PlayGame.HILO, Game.CurrentGame);
        Assert.Equal(["first_open", "load_bundle_begin", "load_bundle_complete"],
            _web.Asked.Where(a => a.Contains("event_name")).Select(a => a.Split("event_name\":\"")[1].Split('"')[0]));
    }

    [Fact]
    public void WithoutANetworkTheDownloadWaitsAndSaysSo()
    {
        _web.On("entrypoint-16.yaml", "default: http://localhost/base");
        Device.IsOnline = static () => false;
        Start();
        Loop.Pass(5);
        Assert.StartsWith("ไม่พบการเชื่อมต่ออินเทอร์เน็ต", Scene.Find("Status")!.Get<Label>()!.Text);
        Assert.Equal(0, _web.Count("/base/android/bgm"));
        // Five seconds offline must leave this line in the log once, not once for each check.
        Assert.Single(_log, "No Internet, Try to Connecting...");
        Device.IsOnline = static () => true;
        UntilLogin();
    }

    [Fact]
    public void AFolderThatTakesNoFilesIsNamedInAWindow()
    {
        _web.On("entrypoint-16.yaml", "default: http://localhost/base");
        var home = Environment.GetEnvironmentVariable("VELMORA_HOME")!;
        var file = Path.GetTempFileName();
        // The home is now a file, and no file can be created below a file.
        Environment.SetEnvironmentVariable("VELMORA_HOME", file);
        try
        {
            Start();
            Until(static () => Scene.Find<UIDialog>() is not null);
            Assert.StartsWith($"เกมเขียนไฟล์ลงในโฟลเดอร์นี้ไม่ได้ค่ะ\n{file}", Scene.Find<UIDialog>()!.Text);
        }
        finally
        {
            // Put back before OK is pressed, since the start tries again after it and must succeed
            // to reach the login.
            Environment.SetEnvironmentVariable("VELMORA_HOME", home);
            File.Delete(file);
        }
        Click("OK");
        UntilLogin();
    }

    [Fact]
    public void AFileThatTheServerMayNotOpenIsNamedInAWindow()
    {
        var answers = 0;
        // The first request fails with 500 and the later ones succeed.
        _web.On("entrypoint-16.yaml", () => (answers++ == 0 ? 500 : 200, "default: http://localhost/base"u8.ToArray()));
        // to open a folder like a file is forbidden to everybody
        var accounts = Directory.CreateTempSubdirectory("velmora-accounts").FullName;
        // The first path does not exist and is passed over; the window must name the second, which
        // exists but cannot be opened.
        Home.Needed = [Path.Combine(accounts, "absent"), accounts];
        try
        {
            Start();
            Until(static () => Scene.Find<UIDialog>() is not null);
            Assert.StartsWith($"เกมเปิดไฟล์นี้ไม่ได้ค่ะ\n{accounts}", Scene.Find<UIDialog>()!.Text);
        }
        finally
        {
            Home.Needed = [];
            Directory.Delete(accounts);
        }
        Click("OK");
        UntilLogin();
    }

    [Fact]
    public void AnAdServiceThatDoesNotAnswerHoldsUpOnlyWhatFollowsIt()
    {
        // The fake must be in place before Start. While it is silent the login still comes, but
        // neither the shop's setup nor an ad follows, even after 60 seconds.
        var ads = new FakeAds { Answers = false };
        Phone.Ads = ads;
        _web.On("entrypoint-16.yaml", "default: http://localhost/base");
        Start();
        UntilLogin();
        Loop.Pass(60);
        Assert.DoesNotContain("IAP Setup", _log);
        Assert.Empty(ads.Loaded);
        // The late answer sets off both within one frame.
        ads.Start();
        Loop.Frame();
        Assert.Single(ads.Loaded);
        Assert.Contains("IAP Setup", _log);
    }

    [Theory]
    [InlineData("th", LangCode.TH)]
    [InlineData("my", LangCode.MM)]
    [InlineData("en", LangCode.EN)]
    [InlineData("TH", LangCode.EN)]
    [InlineData("", LangCode.EN)]
    public void TheStoredLanguageHolds(string stored, LangCode expected)
    {
        Preferences.Set("_Lang", stored);
        Start();
        // No frame is run before this, so the language is chosen while the scene is being added.
        // The match is exact: "TH" is unknown and falls back to English.
        Assert.Equal(expected, LangDB.GetSelectLangCode());
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(20190509, true)]
    [InlineData(20190510, false)]
    public void DownloadsOfOldBuildsGoOnce(int stamp, bool goes)
    {
        // 0 stands for a player who has no stamp yet, so nothing is stored.
        if (stamp > 0)
            Preferences.Set("ForceClearCacheByDate", stamp);
        var old = new Client.Qel.Content { Name = "old", Hash = "x" };
        BundleCache.Store(old, []);
        Start();
        // A stamp below 20190510 clears the cache, an equal one keeps it. Afterwards the stamp is
        // 20190510 in each case, so the next start clears nothing.
        Assert.Equal(!goes, File.Exists(BundleCache.FileOf(old)));
        Assert.Equal(20190510, Preferences.GetInt("ForceClearCacheByDate"));
    }

    /// <summary>25 December 2022 is a Sunday.</summary>
    [Theory]
    [InlineData("local_push_1", "2022-12-25 10:59:59", "2022-12-25 11:00")]
    [InlineData("local_push_1", "2022-12-25 11:00:00", "2023-01-01 11:00")]
    [InlineData("local_push_2", "2022-12-26 07:59:00", "2022-12-26 08:00")]
    [InlineData("local_push_2", "2022-12-25 12:00:00", "2022-12-26 08:00")]
    [InlineData("local_push_3", "2022-12-24 12:00:00", "2022-12-30 18:00")]
    [InlineData("local_push_3", "2022-12-30 18:00:00", "2023-01-06 18:00")]
    [InlineData("local_push_4", "2022-12-15 11:59:00", "2022-12-15 12:00")]
    [InlineData("local_push_4", "2022-12-15 12:00:00", "2023-01-15 12:00")]
    [InlineData("miss_you_1", "2022-12-31 23:59:00", "2023-01-01 00:01")]
    public void RemindersComeAtTheirHour(string key, string now, string then) =>
        Assert.Equal(DateTime.Parse(then), DateTime.Parse(now).AddSeconds(Reminders.At(DateTime.Parse(now)).Single(r => r.Key == key).Seconds));

    [Fact]
    public unsafe void WhoIsCalledBackReadsTheLastNotice()
    {
        var notices = new Desktop.Notices();
        RunInWindow(() =>
        {
            var window = SDL3.SDL_GetWindows()![0];
            Loop.Pass(1);
            SDL3.SDL_HideWindow(window);
            notices.Schedule(1, Game.ProductName, "the first", Clock.Local.AddSeconds(1));
            notices.Schedule(2, Game.ProductName, "the last", Clock.Local.AddSeconds(3));
            // Both notices fall due, after one and three seconds, while the window is hidden, and
            // nothing may appear in the game until it is shown again.
            Loop.Pass(20);
            Assert.Null(Scene.Find<UINotifyMsg>());
            SDL3.SDL_ShowWindow(window);
            Loop.Pass(2);
            Assert.Equal("the last", Scene.Find<UINotifyMsg>()!.Node.GetBelow<Label>()!.Text);
            // Waits at most 100 times 0.1 seconds for the notice to go, so one that stays fails
            // the check below instead of hanging the test.
            for (var wait = 0; wait < 100 && Scene.Find<UINotifyMsg>() is not null; wait++)
                Loop.Pass(0.1);
            Loop.Pass(1.5);
            Assert.Null(Scene.Find<UINotifyMsg>());   // once is enough
            // Ends the window's loop; without it RunInWindow would not return.
            WindowLoop.Quit();
        });
    }

    [Fact]
    public void TheTitleMusicBeginsOnce()
    {
        // Forgets a GameInit from an earlier test, which would otherwise make the first one here
        // count as the second.
        GameInit.Reset();
        Scene.Add(new Node("GameInit") { new GameInit() });
        Loop.Frame();
        Assert.True(Scene.Find("SoundManager")!.Stay);
        var second = Scene.Add(new Node("GameInit") { new GameInit() });
        // The second one is gone as soon as it is added, before any frame, so it cannot start the
        // music again.
        Assert.True(second.Gone);
    }
}
