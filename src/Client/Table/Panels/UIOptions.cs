using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The menu of a table. What leads to a window that doesn't exist is off.</summary>
public sealed class UIOptions : Component
{
    const float Width = 444;

    readonly List<(Button Button, Func<bool> Works)> _buttons = [];
    readonly Label _TxtVideo = new(Look.Text(14, 700, Look.Quieter));

    public static Node Template()
    {
        var menu = new UIOptions();
        var window = new Node("Window", Place.TopLeft(Width, 484, 16, 76)) { new Panel(Look.Window), new Block() };
        if (Game.GetSceneGame<SceneGame>() is { } table)
            menu.Fill(window, table);
        return new Node("CanvasOptions") { window, menu };
    }

    void Fill(Node window, SceneGame table)
    {
        var rows = new Node("Rows", Place.Inset(22, 22, 22, 0)) { new Rows { Columns = 2, Gap = 10, KeepSize = true } };
        window.Add(rows);
        Row("Settings", "ตั้งค่า", "settings", table.SettingsOptionButton, () => table._CanvasSettings.Exists);
        Row("Profile", "โปรไฟล์", "smile", table.ProfileButton, () => table._CanvasProfile.Exists);
        Row("HowToPlay", "วิธีเล่น", "howto", table.OpenHowToPlay, () => table._CanvasHowToPlay.Exists);
        Row("Social", "เพื่อน", "friends", table.ShowSocial, () => table._CanvasSocial.Exists);
        if (table is SceneGameNineK ninek)
        {
            Row("Scores", "ลำดับไพ่", "star", () => { table.CloseOptionsButton(); ninek.ShowHelpUI(); }, () => table._CanvasHelp.Exists);
            Row("LastMatch", "เกมล่าสุด", "clock", () => { table.CloseOptionsButton(); ninek.ShowLastMatchUI(); }, () => table._CanvasHelp.Exists);
        }
        Row("Rooms", "เลือกห้อง", "table", Game.CurrentGame == Game.PlayGame.NINEK ? table.ShowModeSelect : table.ShowRoomSelect, () => table._CanvasRoomSelect.Exists);
        Row("ChangeRoom", "เปลี่ยนโต๊ะ", "refresh", () => { table.CloseOptionsButton(); table.ChangeRoomButton(); }, () => Game.TournamentIndex <= 0 && table.GetTablePlayerSeat() < 0);

        var offers = new Node("Offers", Place.BottomBar(92, 96, 22)) { new Panel(Look.Well), new Rows { Columns = 0, Gap = 5, Margin = (8, 8, 8, 0), KeepSize = true } };
        window.Add(offers);
        Offer("shop", "ร้านค้า", () => table.ShopChip(), static () => UIShop.Exists);
        Offer("piggy", "ชิปฟรี", table.FreeChipButton, () => table._CanvasFreeChip.Exists);
        Offer("video", "", table.WatchVideoButton, () => table.VideoReady);
        Offer("wheel", "วงล้อ", table.ShowSpinWheel, () => table._CanvasSpinWheel.Exists);
        Offer("lotto", "ลอตโต้", table.ShowLotto, () => table._CanvasLotto.Exists);
        Offer("gift", "โปรโมชั่น", table.ShowPromotion, () => table._CanvasPromotion.Exists);
        offers.Find("video")!.Add(new Node("Count", Place.BottomBar(22)) { _TxtVideo });

        window.Add(new Node("Lobby", Place.BottomBar(58, 24, 22)) { new GoldButton("กลับล็อบบี้", Look.Red, () => { table.CloseOptionsButton(); table.LeaveRoom(); }, 24, Resources.Icon("exit")) });

        void Row(string name, string text, string icon, Action clicked, Func<bool> works)
        {
            var button = new GoldButton(text, Look.Violet, clicked, 20, Resources.Icon(icon));
            _buttons.Add((button, works));
            rows.Add(new Node(name, Place.Centre(195, 54)) { button });
        }

        void Offer(string icon, string text, Action clicked, Func<bool> works)
        {
            var button = new RoundButton(Resources.Icon("colour/" + icon), Look.Violet, () => { table.CloseOptionsButton(); clicked(); }, 4, 2);
            _buttons.Add((button, works));
            offers.Add(new Node(icon, Place.Centre(60, 76)) { new Node("Button", Place.Top(50, 50)) { button }, new Node("Text", Place.BottomBar(22)) { new Label(Look.Text(14, 700, Look.Quieter)), new DetectTextLang(text) } });
        }
    }

    protected override void Shown()
    {
        ShowVideo();
        var window = Node.Find("Window")!;
        window.Opacity = 0;
        window.FadeTo(1, 0.2f);
        window.X = -10;
        window.MoveTo(16, window.Y, 0.25f);
    }

    /// <summary>Whether a video can be watched may change while the menu is open.</summary>
    public void ShowVideo()
    {
        _TxtVideo.Text = Game.GetSceneGame<SceneGame>()?.VideoCount ?? "";
        foreach (var (button, works) in _buttons)
            button.Enabled = works();
    }
}
