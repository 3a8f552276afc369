/*
 * Looks up the lobby's sprites by name in its bundle and tells, by trying one of them, whether
 * they can be had.
 */
using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The lobby's own pictures.</summary>
static class LobbyArt
{
    public const string Bundle = "lobby_th";

    /// <summary>False until the bundle was loaded.</summary>
    public static bool Ready
    {
        get
        {
            try
            {
                // Without a loader Get gives null, so that too means not ready.
                return Get("tile/large") is not null;
            }
            catch (QelException)
            {
                return false;
            }
        }
    }

    public static Sprite? Get(string name) => Game._BundleLoader?.Load<Sprite>(Bundle, name);
}
