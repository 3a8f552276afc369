/*
 * Drives the interstitial and rewarded-video code against a fake ad network and a fake web
 * service, and checks what the game is told. The ad classes keep static state, so making a FakeAds
 * installs it in Phone.Ads and resets them. A test then signs a player in, sets the ads up, plays
 * the network by calling Report on the shown ad, and lets time pass with Loop. Tell gathers the
 * words that come back, and Told compares and empties them. Two tests run the program's own Film
 * instead.
 */
using System.Text;
using Velmora.Client;
using Velmora.Client.Qel;
using Velmora.Desktop;
using Velmora.Engine;

namespace Velmora.Tests;

public class AdTests : ScreenTest
{
    /// <summary>
    /// Field initializers run before the base constructor, so the fake network is in place before
    /// ScreenTest begins.
    /// </summary>
    readonly FakeAds _ads = new();
    readonly FakeWeb _web = new();
    readonly List<string> _told = [];

    public override void Dispose()
    {
        _ = new FakeAds();    // nothing of this test stays behind
        // Has to come second, since the FakeAds made above has just put itself here.
        Phone.Ads = null;
        base.Dispose();
    }

    void Tell(string word) => _told.Add(word);

    /// <summary>
    /// Empties the list as well, so each assertion sees only the words since the last one.
    /// </summary>
    string Told()
    {
        var told = string.Join(' ', _told);
        _told.Clear();
        return told;
    }

    // ---- between screens

    [Fact]
    public void One_ad_is_kept_loaded_and_each_show_ends_once()
    {
        AdMobInterstitial.Show(Tell);
        Assert.Equal("failed", Told());

        AdMobInterstitial.Setup(new("unit", "", use_firebase: false), 0);
        for (var i = 0; i < 2; i++)
        {
            Loop.Frame();
            AdMobInterstitial.Show(Tell);
            _ads.Shown!.Report(AdEvent.Opening);
            _ads.Shown.Report(AdEvent.Closed);
            Assert.Equal("started closed", Told());
        }
        // Setup loads one and each of the two shows is followed by another, which makes three; the
        // last still waits, unshown.
        Assert.Equal(["unit", "unit", "unit"], _ads.Loaded.Select(a => a.Unit));
        Assert.Equal([true, true, false], _ads.Loaded.Select(a => a.Destroyed));

        // The third ad is still loaded here, so the refusal comes from Enable alone.
        AdMobInterstitial.Enable = false;
        AdMobInterstitial.Show(Tell);
        Assert.Equal("failed", Told());
    }

    // ---- for chips

    void Enter(string user = "g2@7", int server = 1) => VideoAds.SetGameUserAndServerId(user, server);

    /// <summary>
    /// The answer must be registered before Enter can lead to a request. The default leaves 5 - 3 =
    /// 2 videos.
    /// </summary>
    void SetUp(string quota = """{"max_view_daily": 5, "current": 3}""")
    {
        _web.On("/user.php", quota);
        Enter();
        Assert.False(VideoAds.IsReady());
        VideoAds.Setup(new("20", "1.0.0", "video"));
        Until(() => _ads.Loaded.Count > 0);
    }

    [Fact]
    public void A_video_tells_the_service_who_watched_it_where()
    {
        SetUp();
        Assert.Equal("/user.php User=g2%407&ServerId=1&GameId=20", Assert.Single(_web.Asked));
        Assert.Equal((5, 3, true), (VideoAds.DisplayMax, VideoAds.DisplayCurrent, VideoAds.IsReadyQuota()));

        // An empty place reaches the service as "none", in "r".
        VideoAds.ShowVideoAds(Tell, "");
        Assert.Equal("""{"u":"g2@7"}""", Read(_ads.Shown!.ServerSide.User));
        Assert.Equal("""{"s":1,"v":"1.0.0","r":"none","g":"20"}""", Read(_ads.Shown.ServerSide.Data));

        // Undoes the wrapping from the outside in: first the URL escapes, which may hide +, / and
        // = of the Base64, then the Base64 itself.
        static string Read(string payload) => Encoding.UTF8.GetString(Convert.FromBase64String(Uri.UnescapeDataString(payload)));
    }

    /// <summary>
    /// Starts from 3 watched, and only a reward makes it 4. In the third case the reward comes
    /// after Closed and still counts, so a close without a reward can't be reported as "skiped" at
    /// once; the second that passes before the check leaves room for that decision.
    /// </summary>
    [Theory]
    [InlineData("started finished closed", 4, AdEvent.Opening, AdEvent.EarnedReward, AdEvent.Closed)]
    [InlineData("started skiped closed", 3, AdEvent.Opening, AdEvent.Closed)]
    [InlineData("started finished closed", 4, AdEvent.Opening, AdEvent.Closed, AdEvent.EarnedReward)]
    [InlineData("failed", 3, AdEvent.FailedToShow)]
    public void Only_a_video_that_earned_its_reward_counts(string words, int watched, params AdEvent[] events)
    {
        SetUp();
        VideoAds.ShowVideoAds(Tell, "lobby");
        foreach (var what in events)
            _ads.Shown!.Report(what);
        Loop.Pass(1);
        Assert.Equal((words, watched), (Told(), VideoAds.DisplayCurrent));
    }

    /// <summary>The service at once, or the reward were lost with the program; the game when nothing lies over it any more.</summary>
    [Theory]
    [InlineData(Film.Length + 1, "Reward", "EarnedReward Closed", 1)]
    [InlineData(Film.Length - 1, "Skip", "Closed", 0)]
    public void Our_own_film_tells_the_service_at_its_end_and_the_game_when_it_is_gone(float seen, string button, string words, int paid)
    {
        Game._BundleLoader = new Trials.LocalBundles();
        _web.On("/reward", "");
        // Marks an event that arrives while a Film is still in the scene. The expected words have
        // no such mark, so EarnedReward and Closed must come after it is gone.
        var ad = new AdKit().Load("", AdKind.Rewarded, (what, _) => Tell($"{what}{(Scene.Find<Film>() is null ? "" : " behind it")}"));
        Loop.Pass(1);
        ad.SetServerSide("me", "lobby");
        ad.Show();
        Assert.Equal("Loaded Opening", Told());
        Loop.Pass(seen);
        // Before any button is pressed the full film has already been reported to the service,
        // while the game has heard nothing. The count after the click must be the same, so closing
        // doesn't pay twice.
        Assert.Equal(("", paid), (Told(), _web.Count("/reward user_id=me&custom_data=lobby")));
        Click(button);
        Loop.Pass(1);
        Assert.Equal((words, paid), (Told(), _web.Count("/reward")));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Its_tune_is_music_and_takes_the_place_of_the_games_own(bool on)
    {
        Game._BundleLoader = new Trials.LocalBundles();
        using var device = new CountingDevice();
        var (sounds, hall) = (Game.GetSoundManager(), new AudioSource { Clip = SoundManager.getSound(SoundManager.SoundType.BACKGROUND_LOBBY), Loop = true });
        Scene.Add(new Node("Hall") { hall });
        hall.Play();
        sounds.Ambience = hall;
        Storage.GetInstance().SoundMusic = on;
        sounds.MusicVolume();
        Film.Play(false, static () => { }, static () => { });
        Loop.Pass(Film.Length - 1);
        Assert.Equal(on ? ["bgm_title_jingle"] : [], Music());
        // Together 0.1 seconds past the end: the film's tune has gone and the hall's is back. With
        // music off neither is heard.
        Loop.Pass(1.1);
        Assert.Equal(on ? [hall.Clip!.Name] : [], Music());
        sounds.Ambience = null;

        string[] Music() => [.. device.Heard.Where(static clip => clip.StartsWith("bgm_"))];
    }

    [Fact]
    public void The_quota_belongs_to_a_player()
    {
        SetUp();
        Enter();
        // The same player signing in again costs no second request, but does load a second ad.
        Assert.Equal((1, 2), (_web.Count("/user.php"), _ads.Loaded.Count));
        _web.On("/user.php", """{"max_view_daily": 9}""");
        Enter("g2@8");
        Until(() => _ads.Loaded.Count == 3);
        Assert.Equal((2, 9, 0), (_web.Count("/user.php"), VideoAds.DisplayMax, VideoAds.DisplayCurrent));
    }

    [Theory]
    [InlineData(5, false)]
    [InlineData(3, true)]
    public void Who_has_none_left_asks_again_and_everybody_on_a_new_day(int watched, bool newDay)
    {
        SetUp();
        // Two are left and the day is the same, so this must not ask.
        VideoAds.AskAgain(newDay: false);
        Assert.Single(_web.Asked);
        Enter("g2@8");
        _web.On("/user.php", $$"""{"max_view_daily": 5, "current": {{watched}}}""");
        Enter("g2@9");
        Until(() => VideoAds.DisplayMax == 5 && VideoAds.DisplayCurrent == watched);
        _web.On("/user.php", """{"max_view_daily": 5, "current": 0}""");
        VideoAds.AskAgain(newDay);
        Until(static () => VideoAds.DisplayCount == 5);
    }

    /// <summary>
    /// A number in quotes is read as one, but a word in place of a number spoils the whole answer,
    /// the good maximum included.
    /// </summary>
    [Theory]
    [InlineData("no: [map", 0)]
    [InlineData("""{"max_view_daily": "5"}""", 5)]
    [InlineData("""{"max_view_daily": 5, "current": "many"}""", 0)]
    public void A_strange_quota_offers_nothing(string answer, int most)
    {
        SetUp(answer);
        Assert.Equal((most, 0), (VideoAds.DisplayMax, VideoAds.DisplayCurrent));
    }

    [Fact]
    public void A_new_sign_in_leaves_the_video_that_is_watched()
    {
        SetUp();
        VideoAds.ShowVideoAds(Tell, "lobby");
        Enter();
        // Signing in again loads a new ad elsewhere, but the one on show must survive and go on
        // reporting to the same callback. "started" is missing below because Opening is never
        // reported.
        Assert.False(_ads.Shown!.Destroyed);
        _ads.Shown.Report(AdEvent.EarnedReward);
        _ads.Shown.Report(AdEvent.Closed);
        Assert.Equal("finished closed", Told());
        Assert.True(VideoAds.IsReady());
    }

    [Fact]
    public void A_service_in_trouble_is_asked_again()
    {
        _web.On("/user.php", "", 500);
        VideoAds.Setup(new("20", "1.0.0", "video"));
        Enter();
        Until(() => _web.Count("/user.php") == 1);
        _web.On("/user.php", """{"max_view_daily": 5}""");
        // Time enough for the second request. The failed one must not have cost an extra ad, hence
        // 2 requests and 1 ad.
        Loop.Pass(31);
        Until(() => VideoAds.IsReadyQuota());
        Assert.Equal((2, 1), (_web.Count("/user.php"), _ads.Loaded.Count));
    }

    [Fact]
    public void A_service_that_never_answers_is_asked_again_by_the_next_player()
    {
        WebRequest.Send = static async (_, end) =>
        {
            // Ends only by cancellation, so the request hangs until its caller gives up.
            await Task.Delay(-1, end);
            return new();
        };
        VideoAds.Setup(new("20", "1.0.0", "video"));
        Enter();
        Loop.Pass(20);
        WebRequest.Send = _web.On("/user.php", """{"max_view_daily": 5}""").Answer;
        Enter();
        Until(() => VideoAds.IsReady());
    }
}
