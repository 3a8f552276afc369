/*
 * Keeps one LINE sign-in for the whole client: two static fields hold the phone's LINE kit and the
 * profile of whoever is signed in. Setup must have found a kit before Login can do more than
 * answer "not ready". Login then fills the profile, the getters read it, and Logout empties it
 * once the kit reports no error. Results come through callbacks, at once where the kit need not be
 * asked.
 */
namespace Velmora.Client;

/// <summary>The LINE sign-in. Each result is one word: "ok", or why not.</summary>
public static class LineLogin
{
    static readonly string[] Scopes = ["profile"];

    static ILine? line;
    static ILine.Profile? profile;

    public static bool IsSupport() => true;

    public static void Setup(string channelId, string game)
    {
        // Until Reset, only the first call that finds a kit counts; later ones change neither the
        // kit nor its channel.
        if (line is not null || Phone.Line is not { } kit)
            return;
        line = kit;
        kit.Setup(channelId);
    }

    /// <summary>Who is signed in already is not asked again.</summary>
    public static void Login(Action<string>? action)
    {
        if (line is not { } kit)
        {
            action?.Invoke("not ready");
            return;
        }
        if (profile is not null)
        {
            action?.Invoke("ok");
            return;
        }
        kit.GetProfile((known, _) =>
        {
            // A profile that the kit already has spares the call to kit.Login. The error of this
            // first question is dropped, since kit.Login reports its own.
            if (known is not null)
                Keep(known, "");
            else
                kit.Login(Scopes, Keep);
        });

        void Keep(ILine.Profile? found, string error)
        {
            profile = found;
            action?.Invoke(found is null ? GetErrorKey(error) : "ok");
        }
    }

    public static void Logout(Action<string>? action = null)
    {
        if (profile is null || line is null)
        {
            action?.Invoke("ok");
            return;
        }
        line.Logout(error =>
        {
            if (error is null)
                profile = null;
            action?.Invoke(error is null ? "ok" : GetErrorKey(error));
        });
    }

    public static bool IsLogin() => profile is not null;
    public static string? GetAccessToken() => profile is null ? null : line!.AccessToken;
    public static string? GetUserId() => profile?.userId;
    public static string? GetDisplayName() => profile?.displayName;
    public static string? GetPictureUrl() => profile?.pictureUrl;

    /// <summary>
    /// The match is exact: "error" becomes a key, while a text that isn't listed, such as
    /// "timeout", comes back unchanged.
    /// </summary>
    public static string GetErrorKey(string status) => status switch
    {
        "LINE Login Authentication error occurred" => "line_login_authentication_error_occured",
        "Callback intent is null" => "line_callback_intent_is_null",
        "LINE Login Network error occurred" => "line_login_network_error_occured",
        "error" => "line_login_unknow_error_occured",
        _ => status,
    };

    internal static void Reset() => (line, profile) = (null, null);
}
