using System.Globalization;
using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client.Qel;

using Map = IDictionary<object, object>;

/// <summary>What a button of a page does: "close", or "open_url" with an address.</summary>
public readonly record struct NewsAction(string action_type, string address = "");

/// <summary>A picture on a page. The file's name counts from the page set's address; the picture itself comes later, or never.</summary>
public sealed class NewsImage
{
    public Place Place { get; init; }
    public string File { get; init; } = "";
    public Sprite? image { get; set; }
}

public sealed record NewsButton(NewsImage image, List<NewsAction> action);

/// <summary>
/// A page of pictures and buttons, as the maker's page files describe them. News and notices are made of such pages.
/// </summary>
public sealed class NewsPage
{
    /// <summary>Corners of the parent that a picture hangs on, as fractions.</summary>
    static readonly Dictionary<string, (Vector2 Min, Vector2 Max)> ANCHOR = new()
    {
        ["center"] = At(0.5f, 0.5f), ["top-left"] = At(0, 1), ["top-right"] = At(1, 1), ["bottom-left"] = At(0, 0), ["bottom-right"] = At(1, 0),
        ["top-center"] = At(0.5f, 1), ["bottom-center"] = At(0.5f, 0), ["middle-left"] = At(0, 0.5f), ["middle-right"] = At(1, 0.5f),
        ["stretch"] = (Vector2.Zero, Vector2.One),
    };

    static (Vector2, Vector2) At(float x, float y) => (new(x, y), new(x, y));

    public string name { get; private set; } = "";
    public List<NewsImage> images { get; } = [];
    public List<NewsButton> buttons { get; } = [];

    public IEnumerable<NewsImage> Pictures => images.Concat(buttons.Select(static b => b.image));

    // ---- reading; a fault in the file is a FormatException

    /// <param name="unnamed">The name of elements that have none; each element names the page anew. Null: they leave the name alone.</param>
    public static NewsPage Read(object? elements, Vector2 size, string? unnamed)
    {
        var page = new NewsPage();
        foreach (var element in List(elements))
        {
            var map = Map(element);
            page.name = Text(map, "name") ?? unnamed ?? page.name;
            if (map.TryGetValue("image", out var image))
                page.images.Add(ReadDataImage(Map(image)));
            else if (Text(map, "background") is { } file)
                page.images.Add(new() { Place = Place.Centre(size.X, size.Y), File = file });
            else if (map.TryGetValue("button", out var button))
                page.buttons.Add(new(ReadDataImage(Map(button)), ReadActions(Map(button))));
        }
        return page;
    }

    static NewsImage ReadDataImage(Map d)
    {
        if (!ANCHOR.TryGetValue(Text(d, "anchor") ?? "center", out var anchor))
            throw new FormatException($"There is no anchor {Text(d, "anchor")}");
        return new()
        {
            Place = new(anchor.Min, anchor.Max, new(0.5f), new(Number(d, "x"), Number(d, "y")), new(Number(d, "width"), Number(d, "height"))),
            File = Text(d, "image") ?? "",
        };
    }

    static List<NewsAction> ReadActions(Map button)
    {
        var actions = new List<NewsAction>();
        if (button.TryGetValue("action", out var list))
            foreach (var item in List(list))
                if (item is "close")
                    actions.Add(new("close"));
                else if (item is Map map && Text(map, "open_url") is { } address)
                    actions.Add(new("open_url", address));
        return actions;
    }

    public static Map Map(object? value) => value as Map ?? throw new FormatException("A map is missing");
    public static IEnumerable<object?> List(object? value) => value as IEnumerable<object?> ?? throw new FormatException("A list is missing");
    public static string? Text(Map map, string key) => map.TryGetValue(key, out var value) ? value as string : null;

    /// <summary>With a point, whatever the device's region writes.</summary>
    public static float Number(Map map, string key) => Text(map, key) is { } text ? float.Parse(text, CultureInfo.InvariantCulture) : 0;

    /// <summary>Two keys that belong together, like "page_width" and "page_height".</summary>
    public static Vector2 Size(Map map, string what) => new(Number(map, what + "_width"), Number(map, what + "_height"));

    // ---- showing

    /// <summary>A hidden node with everything on it.</summary>
    public Node Make(Vector2 size, Action? close = null)
    {
        var page = new Node(name, Place.Centre(size.X, size.Y)) { Active = false };
        for (var i = 0; i < images.Count; i++)
            page.Add(new Node($"image{i}", images[i].Place) { new Picture(images[i].image, PictureFit.Stretch) });
        for (var i = 0; i < buttons.Count; i++)
            page.Add(MakeButton($"button{i}", buttons[i], close));
        return page;
    }

    static Node MakeButton(string name, NewsButton record, Action? close)
    {
        var button = new Button();
        foreach (var (type, address) in record.action)
            if (type == "open_url")
                button.Clicked += () => Browser.Open(address);
            else if (close is not null)
                button.Clicked += close;
        var node = new Node(name, record.image.Place) { new Picture(record.image.image, PictureFit.Stretch), button };
        button.LookChanged += b => node.Scale = new(b.Held ? 0.96f : b.Hovered ? 1.03f : 1);
        return node;
    }
}
