using Velmora.Engine;

namespace Velmora.Client;

/// <summary>What is around a game, at a table as in an arena: windows, offers, the chat, the own profile and the way out.</summary>
public abstract class PlayScene(OfferCorner offers) : Component
{
    protected readonly Popups _windows = new();
    protected readonly OfferCorner _offers = offers;

    protected override void Attached() => Node.Add(_windows);
    protected override void Shown() => Qel.VideoAds.OnVideoAdsReady += FreeChips.VideoLoaded;
    protected override void Hidden() => Qel.VideoAds.OnVideoAdsReady -= FreeChips.VideoLoaded;

    public abstract void LeaveRoom();

    /// <summary>The own record, as new as it can be.</summary>
    public void ProfileButton()
    {
        GameNetwork.Line?.SendUserInfo();
        _windows.Open("CanvasProfile");
    }

    public void RefreshFirstPurchasePackage() => _offers.RefreshFirstPurchase();

    /// <summary>The server offers help to a player without chips.</summary>
    public void FreeChip(int count, int max) => FreeChips.OfferHelp(count, max);

    /// <summary>The list of players has been opened, where there is one.</summary>
    public virtual void ListPlayers() { }

    public void OpenChat() => OpenChat(0);
    public void OpenStickers() => OpenChat(1);

    UIChat? Chat => _windows.Get<UIChat>("CanvasChat");

    void OpenChat(int tab)
    {
        SoundManager.Click();
        Chat?.ShowChat(tab);
    }

    public void ChatText(int user_id, string name, int channel, string message, UIChat.ChatType type) =>
        Chat?.UpdateChatText(user_id, name, channel, message, type);
}
