/*
 * Tests the notice window: closing its pages, counting the unread ones, scaling and errors. Show
 * writes a config.yaml in the wanted style, asks for the window first and calls Notice.Setup after
 * it, then waits until it stands. The tests then click or drag and look at the scene and at the
 * counters in Notice.Notify. Notice is static, so the constructor clears it.
 */
using Velmora.Client.Qel;
using Velmora.Client.Widgets;
using Velmora.Engine;

namespace Velmora.Tests;

public class NoticeTests : ScreenTest
{
    const string Close = "{button: {width: 90, height: 90, action: [close]}}";

    readonly FakeWeb _web = new();

    public NoticeTests()
    {
        Notice.Clear();
        _web.On("version", """{"android": "http://127.0.0.1/base"}""");
    }

    void Show(string style, string pages, string more = "")
    {
        _web.On("config.yaml", $"style: {style}\npage_width: 960\npage_height: 540\n{more}\ncontent:\n{pages}");
        Notice.Show();
        Notice.Setup("http://127.0.0.1/version");
        Until(static () => Notice.IsShowReady);
        Loop.Pass(0.6);
    }

    [Fact]
    public void Pages_are_closed_one_after_the_other()
    {
        Show("other", $"- page: [{Close}]\n- page: [{Close}]\n");
        Click("button0");
        Loop.Pass(0.6);
        Assert.NotNull(Scene.Find("UINotice/Pages/1"));
        Click("button0");
        Assert.Null(Scene.Find("UINotice"));
    }

    [Fact]
    public void A_carousel_counts_what_was_seen()
    {
        Show("slider", "- page: [{name: n1, background: a.png}]\n- page: [{name: n2, background: a.png}]\n- page: [{name: n3}]\n");
        // The first page counts as seen as soon as the window is open, so 2 of 3 are left. Two
        // pages share a.png, which may be fetched only once.
        Assert.Equal((3u, 2u, 1), (Notice.Notify.NoticeReady.val, Notice.Notify.UnreadTotal.val, _web.Count("a.png")));
        var slide = Scene.Find<ControlSlide>()!;
        // A pull must exceed a twelfth of the page, 960 / 12 = 80: at -80 page 0 stays, at -81 it
        // turns. The last pull leads from page 2 round to page 0, with nothing left to read.
        foreach (var (way, page, left) in new[] { (-80f, 0, 2u), (-81, 1, 1u), (-300, 2, 0u), (-300, 0, 0u) })
        {
            Input.PointerDown(0, 0);
            Input.PointerMove(way, 0);
            Input.PointerUp(way, 0);
            Loop.Pass(1.2);
            Assert.Equal((page, left), (slide.CurIndex, Notice.Notify.UnreadTotal.val));
        }
    }

    [Theory]
    [InlineData(1280, 720, 0.5f)]
    [InlineData(2560, 720, 0.5f)]
    [InlineData(720, 1280, 0.5f)]
    public void What_was_drawn_for_a_larger_screen_fits_into_any_window(int width, int height, float scale)
    {
        Screen.Fit(width, height);
        Show("slider", "- page: [{name: n1, background: a.png}]\n- page: [{name: n2, background: a.png}]\n",
            "screen_width: 2560\nscreen_height: 1440\nwindow: [{button: {anchor: top-right, x: -50, y: -50, width: 90, height: 90, action: [close]}}]");
        var close = Scene.Find("UINotice")!.FindBelow("button0")!;
        // From the middle of the drawn screen the button lies at 2560 / 2 - 50 = 1230 and 1440 / 2
        // - 50 = 670, halved to 615 and 335. The position is the same for all three windows.
        Assert.Equal(new(1230 * scale, 670 * scale), close.ScreenMiddle);
        // A twelfth of the page turns it, as wide as it is here.
        Input.PointerDown(0, 0);
        // With the scale of 0.5 the limit is 40, so a pull of -41 just turns the page.
        Input.PointerMove(-960 * scale / 12 - 1, 0);
        Input.PointerUp(-960 * scale / 12 - 1, 0);
        Loop.Pass(1.2);
        Assert.Equal(1, Scene.Find<ControlSlide>()!.CurIndex);
        Click(close);
        Assert.Null(Scene.Find("UINotice"));
        // The fitted size outlives the test, so it is set back.
        Screen.Fit(1280, 720);
    }

    [Theory]
    [InlineData(404, "", "load_data_failed")]
    [InlineData(200, "{}", "platform_not_found")]
    public void Without_files_there_is_an_error_and_no_window(int status, string version, string error)
    {
        _web.On("version", version, status);
        string? told = null;
        Notice.Show((word, _) => told = word);
        Notice.Setup("http://127.0.0.1/version");
        // The error may come late, so time passes before Until looks for the word.
        Loop.Pass(11);
        Until(() => told is not null);
        Assert.Equal(error, told);
        Assert.Null(Scene.Find("UINotice"));
    }
}
