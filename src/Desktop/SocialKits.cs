/*
 * Gives the game its Facebook and LINE logins without their kits. Both open SignInWindow with the
 * address from the settings and copy what they need from the JSON object it hands back. The
 * session lives only in these objects' properties until logout, while the link that opened the
 * game waits in the static AppLink until GetAppLink takes it.
 */
using System.Text.Json;
using Velmora.Client;

namespace Velmora.Desktop;

/// <summary>Facebook, as far as the game needs it. A share is a link to paste.</summary>
public sealed class FacebookKit : IFacebook
{
    /// <summary>The link that the program was started with.</summary>
    public static string? AppLink { get; set; }

    public bool IsInitialized { get; private set; }
    /// <summary>
    /// Signed out is the empty string here, not null; LogOut relies on that.
    /// </summary>
    public bool IsLoggedIn => AccessToken != "";
    public string AccessToken { get; private set; } = "";
    public string UserId { get; private set; } = "";

    public void Init(string app_id) => IsInitialized = true;

    public void LogIn(IReadOnlyList<string> permissions, Action<string?> done) =>
        SignInWindow.Open("facebook", "Facebook", Client.Settings.Get("facebook_sign_in"), answer =>
        {
            // When the player gives up, nothing is stored. The callback gets null either way, so
            // IsLoggedIn has to show the outcome.
            if (answer is { } account)
                (AccessToken, UserId) = (Text(account, "access_token"), Text(account, "user_id"));
            done(null);
        });

    public void LogOut() => (AccessToken, UserId) = ("", "");

    /// <summary>Nobody knows whether the player pastes it, so it does not count as shared.</summary>
    public void ShareLink(string link, Action<IFacebook.Shared> done)
    {
        Client.Qel.Native.SetStringToPasteboard(link);
        Game.ShowNotify(LangDB._T("คัดลอกลิงก์แล้ว นำไปวางส่งให้เพื่อนได้เลยค่ะ"));
        done(new(Cancelled: true));
    }

    /// <summary>It counts once.</summary>
    public void GetAppLink(Action<string?> done)
    {
        var link = AppLink;
        // Cleared before the callback runs, so a second request from inside it already gets null.
        AppLink = null;
        done(link);
    }

    public void LogAppEvent(string name, float value) => Phone.Analytics?.LogEvent(name, [("value", value)]);

    /// <summary>
    /// A missing property becomes "", and a number its text, so 12 gives "12". The answer has to be
    /// a JSON object, which SignInWindow checks before it hands one over.
    /// </summary>
    internal static string Text(JsonElement answer, string name) => answer.TryGetProperty(name, out var value) ? value.ToString() : "";
}

/// <summary>LINE in the same way.</summary>
public sealed class LineKit : ILine
{
    /// <summary>
    /// Null while nobody is signed in; GetProfile and Login then send an error text along with it,
    /// otherwise "".
    /// </summary>
    ILine.Profile? _profile;

    public string? AccessToken { get; private set; }

    public void Setup(string channel) { }

    public void GetProfile(Action<ILine.Profile?, string> done) => done(_profile, _profile is null ? "nobody is signed in" : "");

    public void Login(IReadOnlyList<string> scopes, Action<ILine.Profile?, string> done) =>
        SignInWindow.Open("line", "LINE", Client.Settings.Get("line_sign_in"), answer =>
        {
            if (answer is { } account)
            {
                // The names differ from Facebook's: "accessToken" here, "access_token" there. A
                // misspelt one would give "" and no error.
                AccessToken = FacebookKit.Text(account, "accessToken");
                _profile = new(FacebookKit.Text(account, "userId"), FacebookKit.Text(account, "displayName"), FacebookKit.Text(account, "pictureUrl"));
            }
            done(_profile, _profile is null ? "LINE Login Authentication error occurred" : "");
        });

    public void Logout(Action<string?> done)
    {
        (_profile, AccessToken) = (null, null);
        done(null);
    }
}
