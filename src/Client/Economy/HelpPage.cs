/*
 * Builds a help page as a node that starts inactive, and fades it in on demand. The caller puts
 * the result of Make into its window, passes it to Open to show it, and supplies the close action
 * that has to put it away again.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>How something works, in a few lines with a picture each. It covers the window that it lies in, but for its title and its cross.</summary>
static class HelpPage
{
    static readonly Surface Body = new() { Body = Look.WindowBody, Rim = Look.Gold, RimWidth = 6, Radius = 34, Hairline = 7 };

    public static Node Make(string title, Action close, params (string Picture, string Text)[] lines)
    {
        var page = new Node("FAQ") { Active = false };
        page.Add(new Panel(Body));
        page.Add(new Block());
        page.Add(new Node("Title", Place.TopBar(54, 54, 60)) { new Label(Look.Text(30, 800, Look.Amount)), new DetectTextLang(title) });
        // The list is 66 high for each line and centred, so three lines take 198 and grow evenly
        // up and down; no lines give an empty list.
        var list = new Node("Lines", Place.Centre(580, lines.Length * 66, 0, 6));
        for (var i = 0; i < lines.Length; i++)
            list.Add(new Node($"Line{i}", Place.TopBar(56, i * 66))
            {
                new Node("Picture", Place.Left(44, 44)) { new Picture(Resources.Sprite(lines[i].Picture)) },
                new Node("Text", Place.Inset(62, 0, 0, 0)) { new Label(Look.Text(21, 600, Look.Quiet) with { AlignX = AlignX.Left }) { Wraps = true }, new DetectTextLang(lines[i].Text) },
            });
        page.Add(list);
        page.Add(new Node("OK", Place.Bottom(240, 70, 0, 34)) { new GoldButton("เข้าใจแล้ว", Look.Green, close, 26), new ReturnKey() });
        return page;
    }

    public static void Open(Node page)
    {
        SoundManager.Click();
        page.Active = true;
        // Made transparent after it is switched on, so each opening fades from 0, also when an
        // earlier one left it at 1.
        page.Opacity = 0;
        page.FadeTo(1, 0.2f);
    }
}
