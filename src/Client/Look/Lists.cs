using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A list that scrolls, with the gold bar beside it.</summary>
public static class ScrollList
{
    const float BarWidth = 12;

    /// <summary>The content hangs from the top and gets as long as it needs, usually by <see cref="Rows"/>.</summary>
    /// <param name="gap">Between the content and the bar.</param>
    public static Node Make(Node content, float margin = 10, float gap = 8)
    {
        var handle = new Node("Handle") { new Panel(Look.ScrollHandle) };
        content.Place = Place.TopBar(Math.Max(0, content.Place.Size.Y));
        return new Node("Scroll", Place.Inset(margin, margin, margin, margin))
        {
            new Node("View", Place.Inset(0, 0, BarWidth + gap, 0)) { content, new ScrollArea { Handle = handle } },
            new Node("Bar", new Place(new(1, 0), new(1, 1), new(1, 0.5f), default, new(BarWidth, 0))) { new Panel(Look.ScrollTrack), handle },
        };
    }
}

/// <summary>What an empty list shows instead: a small picture, a friendly line and, where there is one, the next thing to do.</summary>
public static class EmptyList
{
    /// <param name="picture">One of "UI/empty/".</param>
    public static Node Make(string picture, string text, GoldButton? next = null)
    {
        var empty = new Node("Empty", Place.Centre(420, next is null ? 190 : 280))
        {
            new Node("Picture", Place.Top(160, 120)) { new Picture(Resources.Sprite("UI/empty/" + picture)) },
            new Node("Text", Place.Top(420, 40, 0, 132)) { new Label(Look.Body), new DetectTextLang(text) },
        };
        if (next is not null)
            empty.Add(new Node("Next", Place.Top(240, 68, 0, 192)) { next });
        return empty;
    }
}
