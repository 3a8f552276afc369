/*
 * Builds a window of four tiles, for videos, sharing, codes and support, each with a button that
 * calls into FreeChips. Template lays them out, Attached fills the tag with the video count, and
 * Shown asks VideoAds again and refreshes through ShowVideo, which is also the entry for later
 * changes in the videos.
 */
using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>All ways to chips that cost nothing.</summary>
public sealed class UIFreeChip : Component, IVideoScreen
{
    static readonly TextStyle Line = Look.Outlined(17, 3.6f);

    /// <summary>
    /// Kept as a field, unlike the other three buttons, because ShowVideo turns it on and off.
    /// </summary>
    readonly GoldButton _watch = new("ดูเลย", Look.Green, FreeChips.WatchVideo, 27);
    readonly Label _watched = new(Look.Text(19, 800, Look.Amount));
    readonly Node _count = new("Count", Place.TopRight(66, 34, 15, 75));

    public static Node Template()
    {
        var ways = new UIFreeChip();
        var window = new Node("Window", Place.Centre(1040, 520, 0, -26))
        {
            new WindowFrame("ชิปฟรี", titleWidth: 220, closes: true) { Ground = new WindowLight(new(0x7a, 0xff, 0xa0), 560, 300, strength: 0.22f, rays: 24, rayStrength: 0.05f).Make() },
        };
        // Add puts its tile into window, which therefore has to be assigned before this call. It
        // returns the tile's node, and the count tag is hung on that of the videos.
        Add(0, "ดูวิดีโอ", "ดูจบ รับชิปฟรี", WareGround.Green, "video", ways._watch).Add(ways._count);
        Add(1, "ชวนเพื่อน", "ส่งลิงก์ให้เพื่อนเล่นด้วยกัน", WareGround.Rose, "referral", new("แชร์", Look.Violet, FreeChips.ShareGame, 27));
        Add(2, "แลกรางวัล", "มีรหัส แลกชิปได้เลย", WareGround.Violet, "gift", new("ใส่รหัส", Look.Violet, FreeChips.OpenRedeem, 27) { Enabled = Popups.Exists("CanvasRedeem") });
        Add(3, "ช่วยเหลือ", "มีคำถาม ดูคำตอบได้เลย", WareGround.Blue, "help", new("เปิดเว็บ", Look.Violet, FreeChips.OpenSupportPage, 27));
        return new("CanvasFreeChip") { ways, window };

        Node Add(int place, string title, string line, WareGround ground, string picture, GoldButton button)
        {
            var tile = new OfferTile(ground, picture, 204, button, 142);
            // Tiles 234 wide start every 246, at 34, 280, 526 and 772; the last ends at 1006,
            // which leaves 34 at the right of the 1040 window as at the left. A fifth would need a
            // wider window.
            var node = new Node(picture, Place.TopLeft(234, 410, 34 + place * 246, 72)) { tile, new Node("Line", Place.TopBar(30, 288, 10)) { new Label(Line), new DetectTextLang(line) } };
            tile.Title.Node.Add(new DetectTextLang(title));
            window.Add(node);
            return node;
        }
    }

    protected override void Attached()
    {
        _count.Add(new Panel(Look.Tag));
        _count.Add(_watched);
    }

    protected override void Shown()
    {
        VideoAds.AskAgain(newDay: false);
        ShowVideo();
    }

    /// <summary>
    /// An empty Watched hides the whole tag, so that no blank panel is left on the tile.
    /// </summary>
    public void ShowVideo()
    {
        (_watch.Enabled, _watched.Text) = (FreeChips.CanWatch, FreeChips.Watched);
        _count.Active = FreeChips.Watched != "";
    }
}
