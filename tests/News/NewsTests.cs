/*
 * Tests the news from the downloaded page file to the carousel that turns the pages. The
 * constructor clears the static news state and lets FakeWeb answer the requests; Load and Pages
 * then put a config.yaml there, call News.Setup and run frames until the news is ready. The
 * carousel tests go on through Open, move the pages with Pull, the wheel or a dot, and read the
 * outcome from Strip and ControlSlide. News, Game.GameNews and Browser.Launch outlive a test, so
 * Dispose sets them back.
 */
using Velmora.Client;
using Velmora.Client.Qel;
using Velmora.Client.Widgets;
using Velmora.Engine;

namespace Velmora.Tests;

public class NewsTests : ScreenTest
{
    static readonly byte[] Pixel = Convert.FromBase64String("iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==");

    readonly FakeWeb _web = new();
    readonly List<Uri> _opened = [];
    /// <summary>
    /// Field initializers run before the constructor's body, so this still gets the launcher that
    /// the test is about to replace.
    /// </summary>
    readonly Action<Uri> _launch = Browser.Launch;

    public NewsTests()
    {
        News.Reset();
        Game.GameNews.NewsReady = false;
        Browser.Launch = _opened.Add;
        _web.On("version.json", """{"android": "http://127.0.0.1/base"}""").On(".png", () => (200, Pixel));
    }

    public override void Dispose()
    {
        Browser.Launch = _launch;
        News.Reset();
        Game.GameNews.Setup([]);
        Game.GameNews.NewsReady = false;
        base.Dispose();
    }

    /// <summary>
    /// Gives up after 200 frames without failing, which the test that expects no news relies on.
    /// </summary>
    void Load(string pages)
    {
        _web.On("config.yaml", "page_width: 900\npage_height: 500.5\ncontent:\n" + pages);
        News.Setup("http://127.0.0.1/version.json");
        for (var i = 0; i < 200 && !News.IsReady; i++)
        {
            Loop.Frame();
            Thread.Yield();
        }
    }

    /// <summary>
    /// The pages get no names here and so go by their index, "0", "1" and so on.
    /// </summary>
    void Pages(int count) => Load(string.Concat(Enumerable.Range(0, count).Select(i => $"- page: [{{background: p{i}.png}}]\n")));

    // ---- the page file

    [Fact]
    public void Pages_have_their_pictures_places_and_names()
    {
        Load("""
            - page:
                - {name: first, background: a.png}
                - image: {anchor: top-left, x: 100, y: -50.5, width: 10, height: 20, image: text.png}
                - button: {image: b.png, width: 10, height: 10, action: [close, {open_url: "file:///bin/sh"}, {open_url: "https://a.example/x"}, odd]}
            - page: [{background: c.png, name: second}]
            """);
        Assert.True(Game.GameNews is { NewsReady: true, Unread: true });
        // The first page gives its name ahead of the background and is still expected under its
        // index; the second gives it after the background and keeps it.
        Assert.Equal(["0", "second"], News.GetPagesName());
        var page = Scene.Add(News.Get(0)!);
        page.Active = true;
        Loop.Frame();
        Assert.Equal((900, 500.5f), (page.Size.X, page.Size.Y));
        // Measured from the middle of the page: -900 / 2 + 100 = -350 and 500.5 / 2 - 50.5 =
        // 199.75. The background counts as image0, so the text picture is image1.
        Assert.Equal(new(-350, 199.75f), page.Find("image1")!.ScreenPosition);
        // Of the four actions only the https address may reach the launcher; the file address and
        // the unknown word are passed over, and close leaves the page itself standing.
        Click(page.Find("button0")!);
        Assert.Equal("https://a.example/x", Assert.Single(_opened).AbsoluteUri);
        Assert.False(page.Gone);
    }

    [Fact]
    public void The_pages_can_lie_over_the_screen_without_a_window()
    {
        _web.On("config.yaml", """
            screen_width: 2560
            screen_height: 1440
            page_width: 1800
            page_height: 1000
            content:
            - page: [{background: a.png}, {button: {anchor: top-right, width: 80, height: 80, image: b.png}}]
            - page: [{background: c.png, name: second}]
            """);
        // Show comes before Setup on purpose: the wish has to be kept until the pages are there.
        Assert.Null(News.GetAll());
        News.Show();
        News.Setup("http://127.0.0.1/version.json");
        Until(static () => News.IsReady);
        Loop.Pass(0.6);
        var news = Scene.Find("UINews")!;
        Assert.Equal([("0", true), ("1", false)], news.Children.Select(p => (p.Name, p.Active)));
        // The page is drawn at half size, 900 by 500, so its top right corner lies at 450, 250,
        // and the button's middle sits on it.
        Assert.Equal(new(450, 250), news.Find("0/button0")!.ScreenMiddle);
        news.Remove();
        News.Show();
        Assert.NotNull(Scene.Find("UINews"));
    }

    [Fact]
    public void What_can_be_read_is_shown_and_a_picture_that_is_none_holds_up_nothing()
    {
        // Has to win over the constructor's answer for ".png", which fits this name too.
        _web.On("a.png", "no picture");
        Load("""
            - page: [{background: a.png}]
            - page: [{image: {anchor: middle, image: b.png}}]
            - page: [{background: c.png}]
            """);
        Assert.Equal((true, 1), (News.IsReady, News.Count));
    }

    [Fact]
    public void A_late_answer_to_an_earlier_player_changes_nothing()
    {
        _web.On("version.json", "", 500);
        News.Setup("http://127.0.0.1/version.json");
        Loop.Frame();
        _web.On("version.json", """{"android": "http://127.0.0.1/base"}""");
        Pages(1);
        // From here on each new picture request fails. If the first Setup still did anything
        // within the twelve seconds, the page would lose the sprite it already has.
        _web.On(".png", "", 404);
        Loop.Pass(12);
        Assert.NotNull(News.Get(0)!.Find("image0")!.Get<Picture>()!.Sprite);
    }

    [Theory]
    [InlineData("no json")]
    [InlineData("[]")]
    [InlineData("""{"android": ""}""")]
    public void Without_an_address_there_is_no_news(string version)
    {
        _web.On("version.json", version);
        Pages(1);
        Assert.Equal((false, 0), (News.IsReady, News.Count));
        Assert.Null(News.Get(0));
    }

    [Fact]
    public void A_page_never_takes_the_place_of_a_setting()
    {
        // Read marks are stored in the preferences under the page's name, so these two pages
        // collide with settings. They must count as unread at first and as read afterwards, yet
        // leave "mine" and 4 alone; only "new" gets its 1.
        Preferences.Set("ordinary", "mine");
        Preferences.Set("LoginType", 4);
        var news = new GameNews();
        news.Setup(["ordinary", "LoginType", "new"]);
        foreach (var page in news.Keys)
        {
            Assert.True(news.Unread);
            news.DoRead(page);
        }
        Assert.False(news.Unread);
        Assert.Equal(("mine", 4, 1), (Preferences.GetString("ordinary"), Preferences.GetInt("LoginType"), Preferences.GetInt("new")));
    }

    // ---- the carousel

    ControlSlide Open(int pages)
    {
        Pages(pages);
        Scene.Add(UINews.Template());
        Loop.Pass(0.5);
        return Scene.Find<ControlSlide>()!;
    }

    /// <summary>
    /// Lists the pages from left to right. Removed nodes can still be among the children, so they
    /// are left out.
    /// </summary>
    static string Strip() => string.Join(' ', Scene.Find("Rect")!.Children.Where(p => !p.Gone).Select(p => p.Name));

    static Node Dot(int page) => Scene.Find("Dots")!.Find($"{page}")!;

    static void Pull(float way)
    {
        Input.PointerDown(0, 0);
        Input.PointerMove(way / 2, 0);
        Input.PointerMove(way, 0);
        Input.PointerUp(way, 0);
        Loop.Frame();
    }

    [Fact]
    public void The_row_has_no_end()
    {
        var slide = Open(5);
        Assert.Equal("4 0 1", Strip());
        Pull(100);
        Loop.Pass(1.1);
        Assert.Equal(("3 4 0", 4, 0.5f), (Strip(), slide.CurIndex, slide.Scroll));
        Click(Dot(0));
        // Right after the click page 0 stands on both sides of page 4; only when the turn is over
        // do the true neighbours, 4 and 1, appear.
        Assert.Equal("0 4 0", Strip());
        Loop.Pass(1.1);
        Assert.Equal("4 0 1", Strip());
        Click(Dot(3));
        Loop.Pass(1.1);
        Assert.Equal("2 3 4", Strip());
        Assert.True(Dot(3).Get<Toggle>()!.On);
        // Only pages that stood in the middle count as read: 0, 4 and 3. Pages 1 and 2 were merely
        // neighbours.
        Assert.Equal([true, false, false, true, true], Enumerable.Range(0, 5).Select(i => GameNews.IsRead($"{i}")));
    }

    [Theory]
    [InlineData(3, "1 2 0")]
    [InlineData(5, "1 2 3")]
    public void Who_leafs_on_quickly_sees_each_page_come(int pages, string strip)
    {
        var slide = Open(pages);
        var (page, passed) = ("0", new List<string>());
        // The second pull comes after 0.4 seconds, 24 frames, while the first turn may still be
        // running; the last one gets 1.1 seconds to finish.
        foreach (var seconds in new[] { 0.4, 1.1 })
        {
            Pull(-200);
            for (var frame = 0; frame < seconds * 60; frame++)
            {
                Loop.Frame();
                var next = Scene.Find("Rect")!.Children.MinBy(static one => Math.Abs(one.ScreenPosition.X))!;
                if (next.Name == page)
                    continue;
                passed.Add(page = next.Name);
                // The page nearest to the middle has just changed. The new one must still be well
                // to the right, which shows that it slid in and did not jump into place.
                Assert.InRange(next.ScreenPosition.X, 100, 480);
            }
        }
        Assert.Equal(("1 2", 2, strip), (string.Join(' ', passed), slide.CurIndex, Strip()));
    }

    /// <summary>A swipe on a trackpad lasts longer than a page needs; the next one may follow soon.</summary>
    [Fact]
    public void One_swipe_turns_one_page()
    {
        var slide = Open(5);
        foreach (var page in new[] { 1, 2 })
        {
            // Twelve steps of 0.12 seconds make 1.44 seconds of steady turning, which must count
            // as one swipe. The 0.06 seconds after the loop stretch the gap to 0.18, and that must
            // be enough for a new swipe.
            for (var step = 0; step < 12; step++)
            {
                Input.WheelTurned(0, 0, -0.3f);
                Loop.Pass(0.12);
            }
            Assert.Equal(page, slide.CurIndex);
            Loop.Pass(0.06);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Closed_while_it_moves_the_window_opens_again_with_a_whole_page(bool released)
    {
        var slide = Open(3);
        Input.PointerDown(0, 0);
        Input.PointerMove(-200, 0);
        if (released)
            Input.PointerUp(-200, 0);
        Loop.Pass(0.05);
        // Stops the movement halfway. A released pull must still end on page 1, one that is held
        // must fall back to page 0, and both must rest at 0.5, the middle.
        slide.Node.Root.Active = false;
        Loop.Pass(1);
        slide.Node.Root.Active = true;
        Loop.Pass(1);
        Assert.Equal((released ? "0 1 2" : "2 0 1", 0.5f), (Strip(), slide.Scroll));
    }

    [Theory]
    [InlineData(1, "0 0 0")]
    [InlineData(2, "1 0 1")]
    public void Few_pages_stand_there_more_than_once(int pages, string strip)
    {
        Open(pages);
        Assert.Equal(strip, Strip());
        Pull(-100);
        Loop.Pass(1.1);
        Assert.Equal(pages == 1 ? "0 0 0" : "0 1 0", Strip());
    }
}
