using Velmora.Client.Qel;

namespace Velmora.Client;

public static partial class Game
{
    static SoundManager? _SoundManager;

    /// <summary>Fetches and holds the content bundles, from the start-up on for the whole run.</summary>
    public static IBundleLoader? _BundleLoader { get; set; }

    public static SoundManager GetSoundManager() => _SoundManager ??= new();
}
