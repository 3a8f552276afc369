/*
 * Shows the title screen and walks through the account window by filling in fields and pressing
 * buttons as a player would. Title prepares the stored preferences and adds the scene; Account
 * goes on from there to the window, and Register and NewAccount go further still. The service is
 * played by Answer, which replaces the static WebRequest.Send, so an answer holds until the next
 * one is set and has to be in place before the button that asks for it.
 */
using System.Net;
using Velmora.Client;
using Velmora.Client.Qel.Auth.Lorvanta;
using Velmora.Desktop;
using Velmora.Engine;
using WebRequest = Velmora.Client.WebRequest;

namespace Velmora.Trials;

/// <summary>The title screen and the account window, page by page.</summary>
static class LoginTrials
{
    public static readonly Trial[] All =
    [
        new("login/new player", () => Title()),
        new("login/ways in", () => { Title(); Scene.Find<UIFirstPlay>()!.GotoSecPage(); }),
        new("login/again by e-mail", () => Title(4)),
        new("login/again by Facebook", () => Title(1)),
        new("login/again by Apple", () => Title(3)),
        new("login/terms", () => Title(terms: false)),
        new("login/language", () => { Title(terms: false); Press("Confirm"); }),
        new("login/code", () => Account()),
        new("login/code sent", () => { Account(); Fill("LoginWithOTP", "somchai@velmora.example"); Press("RequestOTPButton"); Loop.Pass(2); Fill("LoginWithOTP", "somchai@velmora.example", "AB12"); }),
        new("login/code by e-mail", () => { Account(); Mail(); Fill("LoginWithOTP", "somchai@velmora.example"); Press("RequestOTPButton"); Loop.Pass(1); }),
        new("login/code refused", () => { Account("email not exists"); Fill("LoginWithOTP", "somchai@velmora.example"); Press("RequestOTPButton"); }),
        new("login/password", () => { Account("incorrect password"); Press("LoginPasswordButton"); Fill("LoginWithPassword", "somchai@velmora.example", "Sabaidee1"); Press("LoginButton"); }),
        new("login/register", () => { Account("email exists"); Press("RegisterButton"); Fill("RegisterID", "somchai@velmora.example"); Press("GetOTPButton"); }),
        new("login/new account's code", () => { Register(); Mail(); Loop.Pass(1); }),
        new("login/new account", () => NewAccount("simple password")),
        new("login/done", () => NewAccount(API.StatusOK)),
        new("login/no answer", () => { Account(null); Fill("LoginWithOTP", "somchai@velmora.example"); Press("RequestOTPButton"); }),
    ];

    /// <summary>
    /// The type is the way in that was used last, as stored: 1 Facebook, 3 Apple, 4 e-mail. With 0
    /// nothing is stored and the player counts as new.
    /// </summary>
    public static void Title(int type = 0, bool terms = true)
    {
        // Wipes the preferences, so nothing from an earlier trial shows. They are written again
        // before the scene is added, since it starts from them.
        Preferences.DeleteAll();
        Device.IsOnline = static () => true;
        Preferences.Set("_NotFirstTime", "Y");
        Preferences.Set("_Lang", "th");
        if (terms)
            Preferences.Set("TOSConfirmed", 1);
        if (type > 0)
        {
            Preferences.Set("LoginType", type);
            Preferences.Set("LoggedInUserName", "somchai");
        }
        Scene.Add(SceneLogin.Template());
        Loop.Pass(0.6);
    }

    /// <param name="refusal">The word that the service answers; null: it can't be reached.</param>
    static void Account(string? refusal = API.StatusOK)
    {
        Title();
        // Static, so a request begun in an earlier trial would otherwise still stand.
        ZADEDAZIZA.Loginrequest = ZADEDAZIZA.OtpRequest.None;
        Answer(refusal);
        Scene.Find<SceneLogin>()!.ZadedaziZALogin();
        Loop.Pass(0.5);
    }

    /// <summary>
    /// "ok" from the service is status 200; any other word is a 400 with that word as message, such
    /// as "email exists". With null, or for a path outside the service's, the request goes to
    /// Offline.Nobody.
    /// </summary>
    static void Answer(string? refusal) => WebRequest.Send = (message, end) =>
        refusal is null || !message.RequestUri!.AbsolutePath.StartsWith("/lorvanta/") ? Offline.Nobody(message, end)
        : Task.FromResult(new HttpResponseMessage(refusal == API.StatusOK ? HttpStatusCode.OK : HttpStatusCode.BadRequest)
        {
            Content = new StringContent($$"""{ "message": "{{refusal}}", "data": { "id": "K7QX2M9A" } }"""),
        });

    /// <summary>
    /// Needs the account window's instance, so it comes after Account or Register.
    /// </summary>
    static void Mail() => MailNotice.Watch(ZADEDAZIZA.GetInstance()!, static _ => "WM7Q");

    static void Register()
    {
        Account();
        Press("RegisterButton");
        Fill("RegisterID", "somchai@velmora.example");
        Press("GetOTPButton");
        Loop.Pass(0.5);
    }

    static void NewAccount(string answer)
    {
        Register();
        // Changed only now: Register needs a good answer to get to the code page, and the refusal
        // is meant for the last step.
        Answer(answer);
        Fill("RegisterConfirm", "AB12", "sabaidee", "sabaidee");
        Press("ConfirmButton");
        Loop.Pass(0.5);
    }

    /// <summary>
    /// Writes the texts into the page's fields in tree order. Fewer texts leave the remaining
    /// fields alone; more than there are fields throws. On RegisterConfirm the three texts are the
    /// code, the password and its repetition.
    /// </summary>
    static void Fill(string page, params string[] texts)
    {
        var fields = new List<WritingField>();
        Collect(Scene.Find(page)!);
        for (var i = 0; i < texts.Length; i++)
            fields[i].Text = texts[i];

        void Collect(Node node)
        {
            // A node's own field comes before those of its children, which makes the order that of
            // the tree from top to bottom.
            if (node.Get<WritingField>() is { } field)
                fields.Add(field);
            foreach (var child in node.Children)
                Collect(child);
        }
    }

    static void Press(string name)
    {
        Scene.Find(name)!.GetBelow<Button>()!.Click();
        // Lets the press take effect before the next step looks for its page.
        Loop.Pass(0.2);
    }
}
