using Velmora.Engine;

namespace Velmora.Client;

/// <summary>All scenes by the names that they are loaded by.</summary>
public static class Scenes
{
    public static void Define()
    {
        Scene.Define("Init", SceneInit.Template);
        Scene.Define("Login", Title);
    }

    /// <summary>The title without the ways to sign in.</summary>
    public static IEnumerable<Node> Title() =>
    [
        new("CanvasMain")
        {
            TitleScenery.Make(),
            new Node("Logo", TitleScenery.Logo) { new Picture(Resources.Sprite("UI/logo")) },
        },
        new("GameInit") { new GameInit() },
    ];
}
