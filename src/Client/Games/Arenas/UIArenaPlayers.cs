/*
 * Builds the window with the player list, which looks up the open ArenaScene at each request, and
 * asks nothing when there is none.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Everybody in the arena's room.</summary>
public static class UIArenaPlayers
{
    public static Node Template() => new("CanvasUIPlayer")
    {
        new Node("Window", Place.Centre(420, 560, 0, -14))
        {
            new WindowFrame("ผู้เล่น", closes: true),
            new Node("List", Place.Inset(28, 48, 28, 28)) { new UIUIPlayer(static () => Scene.Find<ArenaScene>()?.AskForPlayers()) },
        },
    };
}
