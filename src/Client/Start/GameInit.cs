using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// Begins what lasts for the whole run once the content is here: the social network, and the title music. The login scene
/// holds one; any but the first removes itself.
/// </summary>
public sealed class GameInit : Component
{
    static bool GameInited;

    protected override void Created()
    {
        if (GameInited)
        {
            Node.RemoveNow();
            return;
        }
        GameInited = true;
        Node.Stay = true;
        if (Scene.Find("SoundManager") is null)
            Scene.Add(new Node("SoundManager") { new AudioSource() }).Stay = true;
    }

    protected override void Started()
    {
        if (!FBManager.IsInitialized)
            FBManager.Init(GetFBAppID());

        var sounds = Game.GetSoundManager();
        if (!sounds.IsInit)
            sounds.Init();
        if (Scene.Find("SoundManager")?.Get<AudioSource>() is not { } player)
            return;
        player.Clip = SoundManager.getSound(SoundManager.SoundType.BACKGROUND_TITLE);
        player.Loop = true;
        if (sounds.playAudioClipEnd(SoundManager.SoundType.TITLE_JINGLE, player.Play, bgm: true) is null)
            player.Play();
    }

    /// <summary>The network knows the game under two ids.</summary>
    public static string GetFBAppID() =>
        Settings.Get(Game.CurrentGame == Game.PlayGame.NINEK && Game.ServerSelect != 1 ? "facebook_app_id_other" : "facebook_app_id");

    internal static void Reset() => GameInited = false;
}
