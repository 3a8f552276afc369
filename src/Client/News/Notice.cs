/*
 * Loads a notice and shows it as a pop-up. Setup fetches a version file, whose address leads to
 * config.yaml; ReadPages turns that into _Data, and Finish publishes the page names and releases a
 * Show that came too early. Show then starts LoadAndShow, which gathers the pictures, builds the
 * node UINotice and hands it to the caller. Close finds that node again by its name and opens the
 * next page or takes the pop-up away. The state is static, so one set of pages is kept at a time,
 * and NoticeNotify counts the unread ones.
 */
using System.Numerics;
using System.Text.Json;
using Velmora.Client.Widgets;
using Velmora.Engine;

namespace Velmora.Client.Qel;

/// <summary>
/// A pop-up out of the maker's files: pages that are closed one after the other, or a carousel in a frame. Nothing in the
/// game opens one yet.
/// </summary>
public static class Notice
{
    sealed class NoticeData
    {
        public string style = "default";
        public Vector2 screen_size, page_size;
        public NewsPage? window;
        public List<NewsPage> page = [];

        /// <summary>
        /// The window's pictures come first, and a missing window counts as a page without any.
        /// Elements that name no file are left out, since there is nothing to fetch for them.
        /// </summary>
        public IEnumerable<NewsImage> Pictures => page.Prepend(window ?? new()).SelectMany(static p => p.Pictures).Where(static p => p.File != "");
    }

    /// <summary>A picture that has not come by then stays out.</summary>
    const float Patience = 10;

    static NoticeData? _Data;
    static string _Base = "", _Error = "";
    static Action? _OnReady;

    /// <summary>A notice that was asked for before the files were here.</summary>
    static Action? _Show;

    public static NoticeNotify Notify { get; } = new();
    public static bool IsReady { get; private set; }

    /// <summary>All pictures are here and the notice stands.</summary>
    public static bool IsShowReady { get; private set; }

    public static int Count => _Data?.page.Count ?? 0;
    public static List<string> GetPagesName() => _Data?.page.ConvertAll(static p => p.name) ?? [];
    public static Node GetPage(int index) => _Data!.page[index].Make(_Data.page_size, Close);

    /// <summary>
    /// Lets the next Setup load again. _Data and a waiting _Show stay, so Count goes on telling of
    /// the former pages until a new file is read.
    /// </summary>
    public static void Clear() => (IsReady, IsShowReady, _Error, _OnReady) = (false, false, "", null);

    // ---- the files

    /// <param name="path">The version file, which tells where the others lie.</param>
    public static void Setup(string path, Action? on_ready = null)
    {
        if (IsReady)
            return;
        _OnReady = on_ready;
        WebLoader.LoadURLDynamic(path, ReadVersion, static _ => Finish("load_data_failed"), WebLoader.Flag.IMMEDIATELY);
    }

    static void ReadVersion(WebRequest request)
    {
        var version = request.Json;
        _Base = version.ValueKind == JsonValueKind.Object && version.TryGetProperty("android", out var address) ? address.ToString() : "";
        if (_Base == "")
        {
            Log.Warning($"Notice: Error!! current platform not found => {(request.Text == "" ? "[IsNullOrEmpty]" : request.Text)}");
            Finish("platform_not_found");
            return;
        }
        Log.Info($"Notice: get version: {_Base}");
        WebLoader.LoadURLDynamic($"{_Base}/config.yaml", static request => ReadPages(request.Text), WebLoader.Flag.IMMEDIATELY);
    }

    static void ReadPages(string text)
    {
        try
        {
            var file = NewsPage.Map(YamlDataLoader.TryGet(text));
            var data = new NoticeData { style = NewsPage.Text(file, "style") ?? "default", screen_size = NewsPage.Size(file, "screen"), page_size = NewsPage.Size(file, "page") };
            if (file.TryGetValue("window", out var window))
                data.window = NewsPage.Read(window, data.page_size, null);
            if (file.TryGetValue("content", out var content))
                data.page = [.. NewsPage.List(content).Select(item => NewsPage.Read(NewsPage.Map(item).TryGetValue("page", out var page) ? page : null, data.page_size, null))];
            // Set only when the whole file could be read, so a fault on a late page leaves the
            // former pages as they were.
            _Data = data;
        }
        catch (FormatException e)
        {
            Log.Error($"{e.Message}\n config data : \n{text}");
            return;
        }
        Finish("");
    }

    /// <summary>
    /// Called with an error too: IsReady then means that the outcome is known, not that there are
    /// pages, and Show looks at _Error to tell the two apart.
    /// </summary>
    static void Finish(string error)
    {
        (_Error, IsReady) = (error, true);
        // The names go first, so that who listens to NoticeReady finds Keys and UnreadTotal up to
        // date.
        Notify.Setup(GetPagesName());
        Notify.NoticeReady.SetValue((uint)Count);
        _OnReady?.Invoke();
        var show = _Show;
        _Show = null;
        show?.Invoke();
    }

    // ---- the pop-up

    /// <summary>Shows it as soon as the files are here, and hands over the error or the notice.</summary>
    public static void Show(Action<string, Node?>? on_complete = null, float ratio = ControlSlide.Ratio)
    {
        // Only the latest early call is kept, as each one takes the place of the one before.
        if (!IsReady)
            _Show = () => Show(on_complete, ratio);
        else if (_Error != "" || Count == 0)
            on_complete?.Invoke(_Error, null);
        else
            Routine.Start(LoadAndShow(_Data!, on_complete, ratio));
    }

    static IEnumerable<Wait> LoadAndShow(NoticeData data, Action<string, Node?>? on_complete, float ratio)
    {
        IsShowReady = false;
        var missing = 0;
        // Elements that share a file are served by one request or one cached picture.
        foreach (var pictures in data.Pictures.GroupBy(static p => p.File))
        {
            var url = $"{_Base}/{pictures.Key}";
            var key = $"notice_{ImageManager.StableHash(url)}";
            if (CacheImage.Get(key) is { } kept)
            {
                Put(kept);
                continue;
            }
            missing++;
            WebLoader.LoadURLDynamic(url, request =>
            {
                // Counted before the bytes are turned into a picture, so bytes that give none
                // don't hold up the notice. A request that fails leaves the count alone, and the
                // wait then lasts the full Patience.
                missing--;
                if (ImageManager.GetTexture(request.Bytes) is not { } picture)
                    return;
                Put(picture);
                CacheImage.Set(key, picture);
            }, static _ => { }, WebLoader.Flag.IMMEDIATELY);

            void Put(Sprite picture)
            {
                foreach (var one in pictures)
                    one.image = picture;
            }
        }
        var late = Clock.Now + Patience;
        yield return Wait.Until(() => missing == 0 || Clock.Now > late);

        var notice = new Node("UINotice")
        {
            new Node("Pages") { new PageCanvas(data.screen_size), data.style == "slider" ? MakeSlider(data, ratio) : Opened(GetPage(0), 0) },
        }.Over(Layer.News, Close, blurs: true);
        notice.Find("Block")!.Get<Block>()!.Clicked = Close;
        Scene.Add(notice);
        IsShowReady = true;
        on_complete?.Invoke("", notice);
    }

    static Node MakeSlider(NoticeData data, float ratio)
    {
        var dots = new Node("Dots", Place.Bottom(10, 34, 0, -40)) { new Rows { Columns = 0 } };
        var window = new Node("Root") { Active = false };
        if (data.window is { } frame)
        {
            window.Add(frame.Make(data.screen_size == default ? Screen.Size : data.screen_size, Close));
            window.Children[0].Active = true;
        }
        // A pull turns the page only beyond a twelfth of its width: on a page 960 wide on the
        // screen, more than 80. Each page that comes to the middle is marked as read by its name.
        window.Add(new Node("View", Place.Centre(data.page_size.X, data.page_size.Y))
        {
            new Node("Pages") { new ControlSlide(dots, static () => Count, GetPage, Notify.DoRead) { ShortestPull = 1 / 12f, PageRatio = ratio } },
            dots,
        });
        // The carousel gets a number like a page, because Close parses the name of the last node
        // under Pages.
        return Opened(window, 0);
    }

    /// <summary>Its name tells which of the pages it is.</summary>
    static Node Opened(Node page, int number)
    {
        page.Name = number.ToString();
        PageCanvas.ScaleToOpen(page);
        return page;
    }

    /// <summary>The next page, or the end. A carousel is closed as a whole.</summary>
    static void Close()
    {
        if (Scene.Find("UINotice") is not { } notice)
            return;
        var pages = notice.Find("Pages")!;
        var page = pages.Children[^1];
        // With three pages, closing "0" gives 1 and closing "2" gives 3, which is no page, so the
        // notice itself goes.
        var next = int.Parse(page.Name) + 1;
        page.Remove();
        if (_Data!.style != "slider" && next < Count)
            pages.Add(Opened(GetPage(next), next));
        else
            notice.Remove();
    }
}

/// <summary>What is new in the notice, for who shows a mark.</summary>
public sealed class NoticeNotify
{
    public PubSubValue<uint> NoticeReady { get; } = new();
    public PubSubValue<uint> UnreadTotal { get; } = new();
    public List<string> Keys { get; private set; } = [];

    public void Setup(List<string> keys)
    {
        Keys = keys;
        DoUpdate();
    }

    public void DoRead(string key)
    {
        GameNews.MarkRead(key);
        DoUpdate();
    }

    /// <summary>
    /// Counts entries, not different names: of the keys a, a and b, with b read, two are unread.
    /// </summary>
    public void DoUpdate() => UnreadTotal.SetValue((uint)Keys.Count(static key => !GameNews.IsRead(key)));
}
