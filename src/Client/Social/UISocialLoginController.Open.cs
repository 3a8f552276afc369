using Velmora.Engine;

namespace Velmora.Client;

public partial class UISocialLoginController
{
    /// <summary>It was seen since the last sign-in.</summary>
    static bool alreadyopen;

    /// <summary>Opens the last of the windows that greet a player. Whoever has seen it already, or can't, is in the lobby at once.</summary>
    public static void DoOpen()
    {
        if (Scene.Find("CanvasSocialLogin") is not null)
            return;
        if (alreadyopen || Templates.Make("Prefabs/CanvasSocialLogin") is not { } greeting)
        {
            SceneLobby.EnterLobby();
            return;
        }
        greeting.Name = "CanvasSocialLogin";
        Scene.Add(greeting);
    }

    public static void Reset() => alreadyopen = false;
}
