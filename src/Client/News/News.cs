using System.Numerics;
using System.Text.Json;
using Velmora.Engine;

namespace Velmora.Client.Qel;

/// <summary>
/// The maker's announcements. A small version file says where the page set lies; its pages and all their pictures are
/// loaded once in a run, and failures are tried again until they succeed.
/// </summary>
public static class News
{
    sealed class NewsData
    {
        public Vector2 screen_size, page_size;
        public readonly List<NewsPage> page = [];
        public int Missing;
    }

    static NewsData? _Data;

    /// <summary>The overlay was asked for before the pages were here.</summary>
    static bool _Show;

    public static bool IsReady { get; private set; }
    public static int Count => _Data?.page.Count ?? 0;

    /// <summary>A new page for who shows it, hidden; none before the pages are here.</summary>
    public static Node? Get(int index) => _Data?.page[index].Make(_Data.page_size);

    public static List<Node>? GetAll() => _Data?.page.ConvertAll(p => p.Make(_Data.page_size));
    public static List<string> GetPagesName() => _Data?.page.ConvertAll(static p => p.name) ?? [];

    /// <summary>The next set-up loads again.</summary>
    public static void Clear() => IsReady = false;

    public static void Setup(string path)
    {
        if (!IsReady)
            WebLoader.LoadURLDynamic(path, LoadVersion, WebLoader.Flag.IMMEDIATELY);
    }

    static void LoadVersion(WebRequest request)
    {
        var version = request.Json;
        if (version.ValueKind != JsonValueKind.Object)
        {
            Log.Error($"News: Error!! could not load => {(request.Text == "" ? "[IsNullOrEmpty]" : request.Text)}");
            return;
        }
        if (!version.TryGetProperty("android", out var address) || address.ValueKind != JsonValueKind.String || address.GetString() is not { Length: > 0 } path)
        {
            Log.Error("News: Error!! platform android not found");
            return;
        }
        ConsoleLog.Print("News", $"News: get version: {path}");
        WebLoader.LoadURLDynamic($"{path}/config.yaml", request => LoadData(path, request.Text), WebLoader.Flag.IMMEDIATELY);
    }

    static void LoadData(string path, string text)
    {
        // Each sign-in asks until the pages are here; a late answer must not take them away again.
        if (IsReady)
            return;
        var data = _Data = new();
        try
        {
            var file = NewsPage.Map(YamlDataLoader.TryGet(text));
            (data.screen_size, data.page_size) = (NewsPage.Size(file, "screen"), NewsPage.Size(file, "page"));
            if (file.TryGetValue("content", out var content))
                foreach (var item in NewsPage.List(content))
                    data.page.Add(NewsPage.Read(NewsPage.Map(item).TryGetValue("page", out var page) ? page : null, data.page_size, data.page.Count.ToString()));
        }
        catch (FormatException e)
        {
            // The pages before the fault can be shown.
            Log.Error($"News: page {data.page.Count + 1} can't be read: {e.Message}");
        }
        foreach (var picture in data.page.SelectMany(static p => p.Pictures).Where(static p => p.File != "").ToArray())
        {
            data.Missing++;
            WebLoader.LoadURLDynamic($"{path}/{picture.File}", request =>
            {
                picture.image = ImageManager.GetTexture(request.Bytes);
                if (--data.Missing == 0 && data == _Data)
                    OnLoadComplete();
            }, WebLoader.Flag.IMMEDIATELY);
        }
    }

    static void OnLoadComplete()
    {
        IsReady = true;
        Game.GameNews.Setup(GetPagesName());
        Game.GameNews.NewsReady = true;
        if (_Show)
            CreateNews();
    }

    // ---- without the lobby's window

    /// <summary>Lays the pages over the screen as soon as they are here. They stay until somebody removes "UINews".</summary>
    public static void Show()
    {
        _Show = true;
        if (IsReady)
            CreateNews();
    }

    /// <summary>The first page opens; the others wait for who turns them, by their numbers.</summary>
    static void CreateNews()
    {
        _Show = false;
        var news = new Node("UINews") { new PageCanvas(_Data!.screen_size) }.OnTop(Layer.News);
        foreach (var page in GetAll()!)
        {
            page.Name = news.Children.Count.ToString();
            news.Add(page);
        }
        Scene.Add(news);
        PageCanvas.ScaleToOpen(news.Children[0]);
    }

    internal static void Reset() => (_Data, IsReady, _Show) = (null, false, false);
}
