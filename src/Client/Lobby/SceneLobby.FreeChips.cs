using Velmora.Engine;

namespace Velmora.Client;

// Chips that cost nothing: videos, and help for who has run out.
public partial class SceneLobby : ISwipes
{
    public void FreeChipButton()
    {
        Click();
        VideoChangeIconOnOff();
        FreeChips.Open(_CanvasFreeChip);
        CountWatchVideo();
    }

    void CloseFreeChip() => FreeChips.Close(_CanvasFreeChip);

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

    public void VideoChangeIconOnOff()
    {
        if (_ui is { } ui)
            ui.VideoButton.Enabled = FreeChips.CanWatch;
        if (_CanvasFreeChip.IsOpen)
            _CanvasFreeChip.Get<IFreeChipPanel>()?.ShowVideo(Qel.VideoAds.DisplayCount > 0);
    }

    /// <summary>Watched today, and how many are allowed.</summary>
    public void CountWatchVideo()
    {
        if (_ui is { } ui)
            ui.VideoCount.Text = Qel.VideoAds.DisplayMax > 0 ? $"{Qel.VideoAds.DisplayCurrent}/{Qel.VideoAds.DisplayMax}" : "";
    }

    public void WatchVideoButton() => FreeChips.WatchVideo("lobby", static () =>
    {
        if (Scene.Find<SceneLobby>() is not { } lobby)
            return;
        lobby.CountWatchVideo();
        lobby.VideoChangeIconOnOff();
    });

    /// <summary>The server offers help to a player without chips.</summary>
    public void FreeChip(int count, int max) => FreeChips.OfferHelp(_CanvasBankrupt, count, max);
}
