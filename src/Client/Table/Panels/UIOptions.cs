/*
 * Builds the in-game menu window and keeps it current. Template looks up the running PlayScene,
 * sizes the window by its kind and lets Fill add two columns of buttons, a strip of offers and the
 * way to the lobby. Nearly all of it is decided once, at building; Shown then renews only what may
 * change between two openings: the video count and whether another room may be asked for. Each
 * button's action goes through Instead, which hides the menu before it runs.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The menu of a table or an arena. What leads to a window that doesn't exist is off.</summary>
public sealed class UIOptions : Component, IVideoScreen
{
    const float Width = 444;

    readonly Label _TxtVideo = new(Look.Text(14, 700, Look.Quieter));
    GoldButton? _changeRoom;
    RoundButton _video = null!;

    public static Node Template()
    {
        var menu = new UIOptions();
        var screen = Scene.Find<PlayScene>();
        // A SceneGame gets 64 more height: one further line of buttons, 54 high plus the gap of
        // 10.
        var window = new Node("Window", Place.TopLeft(Width, screen is SceneGame ? 484 : 420, 16, 76)) { new Panel(Look.Window), new Block() };
        if (screen is not null)
            menu.Fill(window, screen);
        // The component sits beside the window: Shown finds "Window" below this node, and Instead
        // hides the whole node.
        return new Node("CanvasOptions") { window, menu };
    }

    void Fill(Node window, PlayScene screen)
    {
        var rows = new Node("Rows", Place.Inset(22, 22, 22, 0)) { new Rows { Columns = 2, Gap = 10, KeepSize = true } };
        window.Add(rows);
        Row("Settings", "ตั้งค่า", "settings", Popups.Opens("CanvasSettings"));
        // ProfileButton also asks the server for the record before it opens the window, so the
        // window's existence is tested here by itself.
        Row("Profile", "โปรไฟล์", "smile", Popups.Exists("CanvasProfile") ? screen.ProfileButton : null);
        Row("HowToPlay", "วิธีเล่น", "howto", Popups.Opens("CanvasHowToPlay"));
        Row("Social", "เพื่อน", "friends", Popups.Opens("CanvasSocial"));
        if (screen is CardScene cards)
        {
            Row("Scores", "ลำดับไพ่", "star", cards.ShowHelpUI);
            if (cards.HandText is not null)
                Row("LastMatch", "เกมล่าสุด", "clock", cards.ShowLastMatchUI);
        }
        if (screen is DiceScene dice)
            Row("Odds", "อัตราจ่าย", "star", dice.ShowHelpUI);
        // a ladder's match would be lost by it
        Row("Rooms", "เลือกห้อง", "table", Game.TournamentIndex > 0 ? null : Popups.Opens(Game.CurrentGame == Game.PlayGame.NINEK ? "CanvasSelectRoom" : UIRoom.WindowOf(Game.CurrentGame)));
        if (screen is SceneGame)
            _changeRoom = Row("ChangeRoom", "เปลี่ยนโต๊ะ", "refresh", UIChangeGame.ChangeRoom);

        var offers = new Node("Offers", Place.BottomBar(92, 96, 22)) { new Panel(Look.Well), new Rows { Columns = 0, Gap = 5, Margin = (8, 8, 8, 0), KeepSize = true } };
        window.Add(offers);
        Offer("shop", "ร้านค้า", UIShop.Exists ? UIShop.OpenChips : null);
        Offer("piggy", "ชิปฟรี", Popups.Exists("CanvasFreeChip") ? FreeChips.Open : null);
        _video = Offer("video", "", FreeChips.WatchVideo);
        Offer("wheel", "วงล้อ", Popups.Opens("CanvasProgressiveIapGame")).Node.Add(UISpinWheelNotify.Dot(5));
        Offer("lotto", "ล็อตโต้", Popups.Opens("CanvasLottoStock"));
        Offer("gift", "โปรโมชั่น", Popups.Opens("CanvasPromotion")).Node.Add(PromotionBTN.Dot);
        // Found by the icon's name, which Offer gives to its node; another icon name there must be
        // changed here too.
        offers.Find("video")!.Add(new Node("Count", Place.BottomBar(22)) { _TxtVideo });

        window.Add(new Node("Lobby", Place.BottomBar(58, 24, 22)) { new GoldButton("กลับล็อบบี้", Look.Red, Instead(screen.LeaveRoom), 24, Resources.Icon("exit")) });

        GoldButton Row(string name, string text, string icon, Action? clicked)
        {
            // Tested on clicked itself, since Instead returns an action even for null.
            var button = new GoldButton(text, Look.Violet, Instead(clicked), 20, Resources.Icon(icon)) { Enabled = clicked is not null };
            // Two buttons of 195 and the gap of 10 fill the 400 that insets of 22 leave of 444.
            rows.Add(new Node(name, Place.Centre(195, 54)) { button });
            return button;
        }

        RoundButton Offer(string icon, string text, Action? clicked)
        {
            var caption = new Node("Text", Place.BottomBar(22)) { new Label(Look.Text(14, 700, Look.Quieter)), new DetectTextLang(text) };
            var button = new RoundButton(Resources.Icon("colour/" + icon), Look.Violet, Instead(clicked), 4, 2) { Enabled = clicked is not null, Caption = caption };
            offers.Add(new Node(icon, Place.Centre(60, 76)) { new Node("Button", Place.Top(50, 50)) { button }, caption });
            return button;
        }
    }

    /// <summary>The menu makes way for what it opens.</summary>
    Action Instead(Action? open) => () =>
    {
        Popups.Here?.Hide(Node);
        open?.Invoke();
    };

    protected override void Shown()
    {
        ShowVideo();
        // Only a seat below 0 allows it. Seat 3 turns it off, and so do a missing scene, as null <
        // 0 is false, and a table not yet built, for which the seat reads 0.
        if (_changeRoom is not null)
            _changeRoom.Enabled = Game.TournamentIndex <= 0 && Game.GetSceneGame()?.GetTablePlayerSeat() < 0;
        var window = Node.Find("Window")!;
        window.Opacity = 0;
        window.FadeTo(1, 0.2f);
        // Set back at each opening, or there would be no way left to slide. The end, 16, is the X
        // that Template gives the window.
        window.X = -10;
        window.MoveTo(16, window.Y, 0.25f);
    }

    public void ShowVideo() => (_TxtVideo.Text, _video.Enabled) = (FreeChips.Watched, FreeChips.CanWatch);
}
