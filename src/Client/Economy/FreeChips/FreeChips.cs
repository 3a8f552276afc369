using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A screen that tells how many videos were watched, or leads to the next one.</summary>
public interface IVideoScreen
{
    /// <summary>Another video is ready, or one was watched.</summary>
    void ShowVideo();
}

/// <summary>Chips that cost nothing, the same in the lobby, at the tables and in the arenas. The server decides and pays.</summary>
public static class FreeChips
{
    public static bool CanWatch => VideoAds.IsReady() && VideoAds.DisplayCount > 0;

    /// <summary>Watched today, and how many are allowed.</summary>
    public static string Watched => VideoAds.DisplayMax > 0 ? $"{VideoAds.DisplayCurrent}/{VideoAds.DisplayMax}" : "";

    // ---- what can be had, and its buttons

    public static void Open()
    {
        Popups.Here?.Open("CanvasFreeChip");
        Popups.Here?.Hide("CanvasShop");
    }

    /// <summary>The entry of a redeem code.</summary>
    public static void OpenRedeem()
    {
        Popups.Here?.Hide("CanvasFreeChip");
        Popups.Here?.Open("CanvasRedeem");
    }

    public static void OpenSupportPage()
    {
        Leave();
        Helper.WebViewLaunch();
    }

    public static void ShareGame()
    {
        Leave();
        Referral.Share();
    }

    static void Leave()
    {
        SoundManager.Click();
        Popups.Here?.Hide("CanvasFreeChip");
    }

    // ---- videos

    /// <summary>Lobby, tables and arenas listen for it. The quota has come as well by then.</summary>
    internal static void VideoLoaded(string word) => Scene.Broadcast<IVideoScreen>(static screen => screen.ShowVideo());

    public static void WatchVideo() => WatchVideo(Scene.Name == "Lobby" ? "lobby" : "game");

    /// <param name="placement">What it is for, as the video's service names it.</param>
    public static void WatchVideo(string placement)
    {
        Event("VideoAds_OnVideoClicked");
        if (CanWatch)
        {
            SoundManager.Click();
            VideoAds.ShowVideoAds(Watch, placement);
        }
        else
        {
            Game.ShowDialog("ขณะนี้วิดีโอยังไม่พร้อมใช้งาน โปรดรอสักครู่ค่ะ");
        }
        Event("ChipFree_VideoAds");
    }

    /// <summary>By then the player may be somewhere else.</summary>
    internal static void Watch(string word)
    {
        if (word != "finished")
            return;
        Scene.Broadcast<IVideoScreen>(static screen => screen.ShowVideo());
        Scene.Find<OfferCorner>()?.HideHelp();
        Game.ShowNotify(LangDB._T("ระบบจะทำการส่งชิปให้ภายใน 3 นาที"));
    }

    // ---- help for who has run out of chips

    /// <summary>Whether to buy some. Who gets free ones needs no answer.</summary>
    public static Node? BuyQuestion { get; set; }

    public static void OfferHelp(int taken, int allowed)
    {
        Event("Bankrupt_Freechip");
        if (!CanWatch && !(FBManager.IsLogin() && FBManager.FBCanInvite))
            Event("Bankrupt_NoFreechip");
        BuyQuestion?.Remove();
        BuyQuestion = null;
        Scene.Find<OfferCorner>()?.ShowHelp();
        Popups.Here?.Show("CanvasBankrupt")?.GetBelow<UIBankrupt>()?.Setup(taken, allowed, null);
    }

    public static void AcceptHelp()
    {
        if (GameNetwork.Line is not { } line)
            return;
        line.SendBankruptHelper();
        FirebaseAT.LogEvent("BankruptHelper_" + Helper.CurrentGameToString());
    }

    /// <summary>An event that begins with the game's name.</summary>
    internal static void Event(string name) => FirebaseAT.LogEvent(Helper.CurrentGameToString() + name);
}
