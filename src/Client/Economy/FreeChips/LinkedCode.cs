using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Somebody may follow a link with a code while the game is in the background: back in it, the entry for codes opens.</summary>
/// <param name="atOnce">Also for a code that waits when the screen opens.</param>
public sealed class LinkedCode(bool atOnce = false) : Component, IUpdate
{
    bool _focused = !atOnce;

    public void Update()
    {
        var focused = WindowLoop.Window is not { Focused: false };
        if (focused && !_focused && Game.IsRedeemCode && Popups.Exists("CanvasRedeem"))
            FreeChips.OpenRedeem();
        _focused = focused;
    }
}
