using Velmora.Engine;

namespace Velmora.Client;

// Chips that cost nothing: videos, and help for who has run out.
public partial class SceneLobby : ISwipes
{
    public void FreeChipButton()
    {
        Click();
        VideoChangeIconOnOff();
        _CanvasFreeChip.Get<IFreeChipPanel>()?.Open();
        Scene.Find("UIShop")?.Remove();
        CountWatchVideo();
    }

    void CloseFreeChip()
    {
        if (_CanvasFreeChip.IsOpen)
            _CanvasFreeChip.Get<IFreeChipPanel>()?.Close();
    }

    void ISwipes.SwipeUp()
    {
        if (_CanvasFreeChip.IsOpen)
            ClickBack();
        CloseFreeChip();
    }

    protected override void Shown() => Qel.VideoAds.OnVideoAdsReady += VideoLoaded;
    protected override void Hidden() => Qel.VideoAds.OnVideoAdsReady -= VideoLoaded;

    /// <summary>The quota has come as well by then.</summary>
    void VideoLoaded(string word)
    {
        VideoChangeIconOnOff();
        CountWatchVideo();
    }

    static bool CanWatch => Qel.VideoAds.IsReady() && Qel.VideoAds.DisplayCount > 0;

    public void VideoChangeIconOnOff()
    {
        if (_ui is { } ui)
            ui.VideoButton.Enabled = CanWatch;
        if (_CanvasFreeChip.IsOpen)
            _CanvasFreeChip.Get<IFreeChipPanel>()?.ShowVideo(Qel.VideoAds.DisplayCount > 0);
    }

    /// <summary>Watched today, and how many are allowed.</summary>
    public void CountWatchVideo()
    {
        if (_ui is { } ui)
            ui.VideoCount.Text = Qel.VideoAds.DisplayMax > 0 ? $"{Qel.VideoAds.DisplayCurrent}/{Qel.VideoAds.DisplayMax}" : "";
    }

    public void WatchVideoButton()
    {
        Event(Helper.CurrentGameToString() + "VideoAds_OnVideoClicked");
        if (CanWatch)
        {
            Click();
            Qel.VideoAds.ShowVideoAds(static word =>
            {
                if (word != "finished")
                    return;
                if (Scene.Find<SceneLobby>() is { } lobby)
                {
                    lobby.CountWatchVideo();
                    lobby.VideoChangeIconOnOff();
                }
                Game.ShowNotify(LangDB._T("ระบบจะทำการส่งชิปให้ภายใน 3 นาที"));
            }, "lobby");
        }
        else
        {
            Game.ShowDialog("ขณะนี้วีดีโอยังไม่พร้อมใช้งาน โปรดรอสักครู่ค่ะ");
        }
        Event(Helper.CurrentGameToString() + "ChipFree_VideoAds");
    }

    /// <summary>The server offers help to a player without chips.</summary>
    public void FreeChip(int count, int max)
    {
        Event(Helper.CurrentGameToString() + "Bankrupt_Freechip");
        if (!FBManager.IsLogin() && !CanWatch)
            Event(Helper.CurrentGameToString() + "Bankrupt_NoFreechip");
        BankruptHelp.Offer(_CanvasBankrupt, count, max);
    }
}
