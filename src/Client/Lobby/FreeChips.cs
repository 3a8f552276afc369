using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Chips that cost nothing, the same in the lobby and at the tables. The server decides and pays.</summary>
static class FreeChips
{
    public static bool CanWatch => VideoAds.IsReady() && VideoAds.DisplayCount > 0;

    public static void Open(Popup panel)
    {
        panel.Get<IFreeChipPanel>()?.Open();
        Scene.Find("UIShop")?.Remove();
    }

    public static void Close(Popup panel)
    {
        if (panel.IsOpen)
            panel.Get<IFreeChipPanel>()?.Close();
    }

    /// <param name="seen">Called after a video that was watched to its end; by then the player may be somewhere else.</param>
    public static void WatchVideo(string placement, Action seen)
    {
        Event("VideoAds_OnVideoClicked");
        if (CanWatch)
        {
            Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CLICK);
            VideoAds.ShowVideoAds(word =>
            {
                if (word != "finished")
                    return;
                seen();
                Game.ShowNotify(LangDB._T("ระบบจะทำการส่งชิปให้ภายใน 3 นาที"));
            }, placement);
        }
        else
        {
            Game.ShowDialog("ขณะนี้วีดีโอยังไม่พร้อมใช้งาน โปรดรอสักครู่ค่ะ");
        }
        Event("ChipFree_VideoAds");
    }

    /// <summary>
    /// Help for a player who has run out of chips, in the scene's window for it. Where there is none a plain question
    /// does: without chips nothing can be played.
    /// </summary>
    public static void OfferHelp(Popup window, int taken, int allowed)
    {
        Event("Bankrupt_Freechip");
        if (!CanWatch && !(FBManager.IsLogin() && FBManager.FBCanInvite))
            Event("Bankrupt_NoFreechip");
        if (window.Get<IBankruptWindow>() is { } help)
            help.Setup(taken, allowed, null);
        else if (taken < allowed)
            Game.ShowDialog("ชิปหมดแล้วใช่ไหมคะ\nรับชิปฟรีไปเล่นต่อกันเลยค่ะ", AcceptHelp);
        else
            Game.ShowDialog("วันนี้รับชิปฟรีครบแล้วค่ะ\nพรุ่งนี้แวะมารับใหม่นะคะ");
    }

    static void AcceptHelp()
    {
        if (GameNetwork.GetRemote() is not { Connected: true } remote)
            return;
        remote.Packet.SendBankruptHelper();
        FirebaseAT.LogEvent("BankruptHelper_" + Helper.CurrentGameToString());
    }

    static void Event(string name) => FirebaseAT.LogEvent(Helper.CurrentGameToString() + name);
}
