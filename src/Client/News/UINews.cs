/*
 * Builds the window around a carousel of the loaded news pages. The carousel fills the row of dots
 * that stands beside it, and it is told of 0 pages as long as the news isn't ready.
 */
using Velmora.Client.Widgets;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The lobby's window with the news.</summary>
public static class UINews
{
    public static Node Template()
    {
        var dots = new Node("Dots", Place.Bottom(10, 34, 0, 14)) { new Rows { Columns = 0 } };
        return new Node("CanvasNews")
        {
            new Node("Window", Place.Centre(1008, 628, 0, -12))
            {
                new WindowFrame("ข่าวสาร", closes: true),
                new Node("View", Place.Top(960, 540, 0, 34)) { new ControlSlide(dots, static () => Qel.News.IsReady ? Qel.News.Count : 0, static i => Qel.News.Get(i)!, Game.GameNews.DoRead) },
                dots,
            },
        };
    }
}
