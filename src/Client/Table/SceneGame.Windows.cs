using Velmora.Engine;

namespace Velmora.Client;

// The buttons around a table, and the windows that more than a button opens.
public abstract partial class SceneGame
{
    void MakeButtons() => Node.Add(new Node("Buttons")
    {
        new Node("Menu", Place.TopLeft(50, 50, 18, 15)) { new IconButton(Resources.Icon("menu"), Popups.Opens("CanvasOptions")), PromotionBTN.Dot },
        new Node("Chat", Place.BottomLeft(50, 50, 18, 17)) { new IconButton(Resources.Icon("chat"), OpenChat) },
        new Node("Stickers", Place.BottomLeft(50, 50, 80, 17)) { new IconButton(Resources.Icon("smile"), OpenStickers) },
        new Node("ShopChip", Place.TopRight(32, 32, 23, 22)) { new RoundButton(Resources.Icon("plus"), Look.Green, UIShop.OpenChips, 4, rim: 0) { Enabled = UIShop.Exists } },
        QuickTournamentBTN.AtTable(Place.TopLeft(212, 40, 78, 20)),
        new Node("Offers") { _offers },
        new LinkedCode(atOnce: Preferences.GetInt(Const.TUTORIAL_STATE) > 6),
    });

    static void ShowChangeRoom()
    {
        if (Scene.Find("UIChangeRoom") is null)
            Scene.Add(UIChangeGame.Template());
    }

    public void RecvLostChipStatus(bool on) => Scene.Find<DebugMenuController>()?.UpdateLostChipEnable(on);

    // ---- other players

    public void SendTablePlayerEmotion(int emo_id) => _Table?.SendPlayerEmotion(emo_id);
    public void SendTablePlayerChip(int idx) => _Table?.SendPlayerChip(idx);

    // ---- the back key

    /// <summary>Closes what is open. With nothing open it leads out: who sits is asked first.</summary>
    void BackKey()
    {
        if (_windows.Back() || Scene.Find<RaisePanel>()?.Back() == true)
            return;
        if (_Table is { IsPlayerSited: true })
            LeaveRoom();
        else
            _windows.Open("CanvasSettings");
    }
}
