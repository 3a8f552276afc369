using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Lies between a table and the lobby, so that the one is gone before the other is built.</summary>
public sealed class SceneChangeGame : Component
{
    public static Node Template() => new("SceneChangeGame")
    {
        new Panel(new Surface { Body = Look.Room, Radius = 0 }),
        new Node("Spinner", Place.Centre(96, 96)) { new Spinner() },
        new SceneChangeGame(),
    };

    protected override void Started() => BackToLobby();

    public static void BackToLobby()
    {
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CLICK_BACK);
        Scene.Load("Lobby");
    }
}
