namespace Velmora.Client;

/// <summary>The Apple sign-in, which only Apple's own devices have.</summary>
public static class AppleId
{
    public enum UserDetectionStatus { LikelyReal, Unknown, Unsupported }
    public enum UserCredentialState { Revoked, Authorized, NotFound }

    public record struct UserInfo()
    {
        public string userId = "", email = "", displayName = "", idToken = "", error = "";
        public UserDetectionStatus userDetectionStatus;
    }

    /// <param name="error">What went wrong; empty when nothing did.</param>
    public readonly record struct CallbackArgs(UserCredentialState credentialState, UserInfo userInfo, string error);

    public static bool IsSupport => false;

    public static void Setup() { }
    public static void Destroy() { }

    public static void Login(Action<CallbackArgs>? action) => action?.Invoke(new(default, new(), "not support in this platform"));

    /// <summary>Whether a sign-in of earlier still holds.</summary>
    public static void Credential(string user_id, Action<CallbackArgs>? action) => Login(action);
}
