namespace Velmora.Client;

/// <summary>The Apple sign-in, which only Apple's own devices have.</summary>
public static class AppleId
{
    public static bool IsSupport => false;

    /// <summary>Hands over what went wrong; empty when nothing did.</summary>
    public static void Login(Action<string>? callback) => callback?.Invoke("not support in this platform");
}
