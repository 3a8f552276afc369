/*
 * Ties each scene name to the function that builds its nodes, so that a later Scene.Load, such as
 * SceneInit's of "Login", can find it by the same string.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>All scenes by the names that they are loaded by.</summary>
public static class Scenes
{
    public static void Define()
    {
        Scene.Define("Init", SceneInit.Template);
        // A lambda, because this scene puts a second node with GameInit beside the login screen's
        // own.
        Scene.Define("Login", static () => [SceneLogin.Template(), new("GameInit") { new GameInit() }]);
        Scene.Define("Lobby", SceneLobby.Template);
        Scene.Define("ChangeGame", SceneChangeGame.Template);
        Scene.Define("LoadGameScene", LoadGameScene.Template);
        Scene.Define("Game", SceneGameNineK.Template);
        Scene.Define("GameKang", SceneGameKang.Template);
        Scene.Define("GamePokdeng", SceneGamePokdeng.Template);
        Scene.Define("GameChickenFight", ChickenGameController.Template);
        Scene.Define("GameBoxing", BoxingGameController.Template);
        Scene.Define("GameHilo", SceneGameHilo.Template);
        Scene.Define("GameTaopupla", SceneGameTaoPuPla.Template);
    }
}
