/*
 * Plays the client's account window without a network: the constructor replaces WebRequest.Send
 * with a service that notes each request in _asked and answers with _answer, once _slow is over.
 * Tests open the window with Open, fill in fields with Write, press buttons with Press or Click,
 * and look at the texts through Said and at the outcome in _results. Press waits for the answer
 * and Click doesn't, so tests of slow answers use Click and call Settle after they have let _slow
 * finish. The requests under way are static in the client, which is why they are reset for each
 * test.
 */
using System.Net;
using Velmora.Client.Qel;
using Velmora.Client.Qel.Auth.Lorvanta;
using Velmora.Desktop;
using Velmora.Engine;
using WebRequest = Velmora.Client.WebRequest;

namespace Velmora.Tests;

/// <summary>The account window, played by its buttons against a service that answers what the test wants.</summary>
public class AccountTests : ScreenTest
{
    const string Email = "me@velmora.test";

    readonly List<(string Path, string Form)> _asked = [];
    readonly List<ZADEDAZIZA.LoginResult> _results = [];
    (int Status, string Body)? _answer = (200, """{ "data": { "id": "REF1" } }""");

    /// <summary>The service answers nothing before this is over.</summary>
    TaskCompletionSource _slow = new();

    public AccountTests()
    {
        ZADEDAZIZA.Loginrequest = ZADEDAZIZA.Registerrequest = ZADEDAZIZA.Resetrequest = ZADEDAZIZA.OtpRequest.None;
        _slow.SetResult();
        // _slow is taken when the request is sent, _answer only after the wait. So a test can put
        // a new _slow in place without touching a request already under way, and can still change
        // what a waiting one will get. A request is noted in _asked before it fails with
        // "offline", but not while it waits.
        WebRequest.Send = async (message, _) =>
        {
            await _slow.Task;
            _asked.Add((message.RequestUri!.AbsolutePath, await message.Content!.ReadAsStringAsync()));
            // A null _answer doesn't match the pattern and stands for a broken connection.
            return _answer is var (status, body) ? new((HttpStatusCode)status) { Content = new StringContent(body) } : throw new HttpRequestException("offline");
        };
    }

    void Refuse(string word) => _answer = (400, $$"""{ "status": "error", "message": "{{word}}", "data": null }""");
    /// <summary>
    /// The status "odd" must not matter: with HTTP 200 and a token the sign-in still ends as "ok".
    /// </summary>
    void Token(long seconds) => _answer = (200, $$"""{ "status": "odd", "data": { "access_token": "T1", "expires_in": {{seconds}} } }""");

    void Open()
    {
        ZADEDAZIZA.Login("parlux", _results.Add, null);
        Loop.Pass(0.5);
    }

    static void Press(string button)
    {
        Click(button);
        Settle();
    }

    /// <summary>Answers come from another thread.</summary>
    static void Settle()
    {
        Loop.Frame();
        Until(static () => ZADEDAZIZA.GetInstance() is not { api.Waiting: > 0 });
        Loop.Pass(0.4);
    }

    /// <summary>
    /// A page is known by its name between slashes in the node's path, so RegisterConfirm and
    /// RegisterID don't mix.
    /// </summary>
    static List<T> Shown<T>(string page) where T : class => Scene.FindAll<T>().FindAll(c => (c as Component)!.Node.ToString().Contains($"/{page}/"));
    static string[] Said(string page) => [.. Shown<Label>(page).Select(l => l.Text)];
    static bool Usable(string button) => Scene.Find(button)!.GetBelow<Button>()!.Enabled;

    /// <summary>
    /// Fills the fields in their order on the page; with fewer texts than fields the rest keep what
    /// they have. The text goes in as typed input, so the field's own filters apply, and the focus
    /// is dropped at the end.
    /// </summary>
    static void Write(string page, params string[] texts)
    {
        var fields = Shown<WritingField>(page);
        for (var i = 0; i < texts.Length; i++)
        {
            fields[i].Text = "";
            fields[i].Focus();
            Input.TextTyped(texts[i]);
            Loop.Frame();
        }
        Input.Focus = null;
    }

    [Fact]
    public void A_code_signs_in_the_address_that_it_was_sent_to()
    {
        Open();
        Assert.False(Usable("RequestOTPButton"));
        Write("LoginWithOTP", "  Me@Velmora.test ");
        Press("RequestOTPButton");
        Assert.Equal(("/lorvanta/login/email/otp-request", "app_id=parlux&email=me%40velmora.test"), _asked[^1]);
        Assert.Contains(Said("LoginWithOTP"), t => t.EndsWith("\nme@velmora.test\n(Ref: REF1)"));
        Assert.False(Usable("RequestOTPButton"));

        // Closed and opened again, it still waits for the same code.
        Scene.Find<ZADEDAZIZA>()!.Back();
        Loop.Frame();
        Assert.Equal("cancel", Assert.Single(_results).status);
        Open();
        // The field drops the space and the Thai digit, makes capitals and stops at four
        // characters: " ab๑2c" becomes AB12. The other address written here must not count, as the
        // code belongs to the one it was sent to.
        Write("LoginWithOTP", "other@velmora.test", " ab๑2c");
        Assert.Equal("AB12", Shown<WritingField>("LoginWithOTP")[1].Text);
        Token(30 * 86_400);
        Press("LoginButton");
        Assert.Equal(("/lorvanta/login/email/otp-confirm", "id=REF1&otp=AB12"), _asked[^1]);
        Assert.Equal(("ok", "T1", Email), (_results[^1].status, _results[^1].accessToken, _results[^1].email));
        Assert.Null(ZADEDAZIZA.GetInstance());

        Open();
        // A sign-in with enough time left is kept: no window opens, and the callback gets the same
        // result again.
        Assert.Null(ZADEDAZIZA.GetInstance());
        Assert.Equal(_results[1], _results[2]);
        ZADEDAZIZA.Logout();
        Assert.False(ZADEDAZIZA.IsLoggedIn());
    }

    [Fact]
    public void A_code_that_came_by_mail_is_written_by_a_press_on_the_page_that_waits_for_it()
    {
        var mails = new Dictionary<string, string> { ["REF1"] = "AB12", ["REF2"] = "CD34" };
        Open();
        MailNotice.Watch(ZADEDAZIZA.GetInstance()!, mails.GetValueOrDefault);
        Write("LoginWithOTP", Email);
        Assert.Null(Notice());
        Press("RequestOTPButton");
        Assert.Equal("AB12", Notice());
        Write("LoginWithOTP", "other@velmora.test");   // it would lead into the first one's account
        Assert.Null(Notice());
        Write("LoginWithOTP", Email);
        Assert.Equal("AB12", Notice());

        Press("LoginPasswordButton");
        Assert.Null(Notice());
        Press("ForgetPasswordButton");
        Write("ResetID", Email);
        _answer = (200, """{ "data": { "id": "REF2" } }""");
        Press("GetOTPButton");
        // Sign-in and reset each have a request of their own, so the notice follows the page:
        // REF2's code here, REF1's again after going back.
        Assert.Equal("CD34", Notice());
        Click("Take");
        var field = Shown<WritingField>("ResetIDConfirm")[0];
        Assert.Equal(("CD34", true), (field.Text, field.HasFocus));
        Loop.Frame();
        Assert.Null(Notice());

        Press("BackButton");
        Assert.Equal("AB12", Notice());
        mails.Clear();   // it was used in another window, or is too old
        Loop.Pass(0.5);
        Assert.Null(Notice());

        static string? Notice() => Scene.Find("Code")?.Get<Label>()!.Text;
    }

    [Fact]
    public void A_slow_service_is_asked_once_and_each_opening_asks_again()
    {
        _slow = new();
        Open();
        Write("LoginWithOTP", Email);
        Click("RequestOTPButton");
        Assert.False(Usable("RequestOTPButton"));
        Click("RequestOTPButton");
        _slow.SetResult();
        Settle();
        Return();
        // Two clicks and a Return, the last one after the answer, come to one request, because the
        // next may not be asked for yet.
        Assert.Single(_asked);

        // After a sign-out the code of the last time is no use.
        Scene.Find<ZADEDAZIZA>()!.Back();
        Loop.Frame();
        Open();
        Write("LoginWithOTP", Email);
        Return();
        Assert.Equal(2, _asked.Count);

        static void Return()
        {
            Shown<WritingField>("LoginWithOTP")[0].Focus();
            Input.KeyDown(Key.Return);
            Settle();
        }
    }

    [Fact]
    public void The_next_code_can_be_asked_for_after_half_a_minute()
    {
        Open();
        Write("LoginWithOTP", Email);
        Press("RequestOTPButton");
        // Press has already let 0.4 seconds go by, so these 28.2 leave the last second of thirty
        // on the button.
        Loop.Pass(28.2);
        Assert.Contains("ขอ OTP\nอีกครั้ง (1s)", Said("LoginWithOTP"));
        Loop.Pass(1);
        Assert.Contains("ขอ OTP\nอีกครั้ง", Said("LoginWithOTP"));
        Assert.True(Usable("RequestOTPButton"));

        // One countdown, however often the page is opened and the code asked for.
        Press("RequestOTPButton");
        Loop.Pass(10);
        Open();
        Assert.True(Usable("RequestOTPButton"));
        Press("RequestOTPButton");
        // By now 32 seconds have gone since the first of these two requests, but only some 22
        // since the second. A countdown left over from the first would have freed the button.
        Loop.Pass(22);
        Assert.False(Usable("RequestOTPButton"));
    }

    /// <summary>
    /// An unknown address and a wrong password get the same text, so the window doesn't tell which
    /// of the two it was.
    /// </summary>
    [Theory]
    [InlineData("email required", Dialogue.EmailRequired)]
    [InlineData("email not exists", Dialogue.IncorrectEmailorPassword)]
    [InlineData("incorrect password", Dialogue.IncorrectEmailorPassword)]
    [InlineData("password required", Dialogue.PasswordRequired)]
    public void A_refused_password_says_why(string word, string text)
    {
        Open();
        Press("LoginPasswordButton");
        Write("LoginWithPassword", Email, "Sabaidee1");
        Refuse(word);
        Press("LoginButton");
        Assert.Contains(text, Said("LoginWithPassword"));
        Assert.False(Usable("LoginButton"));
        Write("LoginWithPassword", Email, "Sabaidee2");
        Token(25 * 3600);
        Press("LoginButton");
        Assert.Equal("ok", Assert.Single(_results).status);
        Assert.False(ZADEDAZIZA.IsLoggedIn());   // too short a life to count next time
    }

    /// <summary>
    /// The page depends on whether the code can still be used. After a wrong code or a refused
    /// password the confirm page stays; an expired code or an unknown id leads back to RegisterID
    /// and empties the request's id, so a new code must be asked for.
    /// </summary>
    [Theory]
    [InlineData("incorrect otp", Dialogue.IncorrectOTP, "RegisterConfirm")]
    [InlineData("otp required", Dialogue.OTPRequired, "RegisterConfirm")]
    [InlineData("password required", Dialogue.PasswordRequired, "RegisterConfirm")]
    [InlineData("short password", Dialogue.ShortPassword, "RegisterConfirm")]
    [InlineData("simple password", Dialogue.SimplePassword, "RegisterConfirm")]
    [InlineData("otp expired", Dialogue.ExpiredOTP, "RegisterID")]
    [InlineData("id required", Dialogue.Tryagain, "RegisterID")]
    public void A_refused_registration_says_why_and_where_to_go_on(string word, string text, string page)
    {
        Open();
        Press("RegisterButton");
        Write("RegisterID", Email);
        Press("GetOTPButton");
        Write("RegisterConfirm", "AB12", "Sabaidee1", "Sabaidee1");
        Refuse(word);
        Press("ConfirmButton");
        Assert.Contains(text, Said(page));
        Assert.Equal(page == "RegisterID", ZADEDAZIZA.Registerrequest.Id == "");
        Write(page, page == "RegisterID" ? ["noi@velmora.test"] : ["CD34", "Sabaidee2", "Sabaidee2"]);
        Assert.DoesNotContain(text, Said(page));   // it is being mended
    }

    [Fact]
    public void A_new_password_is_written_twice_and_leads_to_the_sign_in()
    {
        Open();
        Press("LoginPasswordButton");
        Press("ForgetPasswordButton");
        Write("ResetID", Email);
        Press("GetOTPButton");
        Write("ResetIDConfirm", "AB12", "   ", "   ");
        Assert.False(Usable("ConfirmButton"));
        Write("ResetIDConfirm", "AB12", "Sabaidee1", "Sabaidee2");
        var asked = _asked.Count;
        // Two different passwords are caught in the window; the count shows that the service isn't
        // asked.
        Press("ConfirmButton");
        Assert.Contains(Dialogue.PasswordNotthesame, Said("ResetIDConfirm"));
        Assert.Equal(asked, _asked.Count);
        Shown<WritingField>("ResetIDConfirm")[2].Text = "Sabaidee";
        Assert.DoesNotContain(Dialogue.PasswordNotthesame, Said("ResetIDConfirm"));

        // Enough of a new text switches the button on again; Return presses it.
        Shown<WritingField>("ResetIDConfirm")[2].Text = "Sabaidee1";
        Shown<WritingField>("ResetIDConfirm")[2].Focus();
        _answer = (200, "{}");
        Input.KeyDown(Key.Return);
        Loop.Frame();
        Settle();
        Assert.Equal(("/lorvanta/reset-password/email/otp-confirm", "id=REF1&otp=AB12&password=Sabaidee1"), _asked[^1]);
        Assert.Contains(Dialogue.ResetSuccess, Said("Registersuccessresult"));
        Press("GotoLoginButton");
        Assert.NotEmpty(Said("LoginWithOTP"));
        // A new password doesn't sign anybody in, so the callback has not been called.
        Assert.Empty(_results);
    }

    /// <summary>Whatever is pressed or changed before the answer, by mouse and by Return. Then the way is open for the next try.</summary>
    [Theory]
    [InlineData("RegisterButton", "RegisterID", "RegisterConfirm")]
    [InlineData("ForgetPasswordButton", "ResetID", "ResetIDConfirm")]
    public void A_code_is_sent_once_until_the_service_has_answered(string way, string first, string page)
    {
        Open();
        if (way == "ForgetPasswordButton")
            Press("LoginPasswordButton");
        Press(way);
        Write(first, Email);
        Press("GetOTPButton");
        Write(page, "AB12", "Sabaidee1", "Sabaidee1");
        Loop.Pass(30);   // by now another code could be asked for
        _slow = new();
        Refuse("incorrect otp");
        // This first click is the only one that may send. Everything up to SetResult, further
        // clicks, a changed code, a request for another code and Return, falls into the wait and
        // must send nothing.
        Click("ConfirmButton");
        Click("ConfirmButton");
        Click("GetOTPButton");
        Write(page, "CD34");
        Click("ConfirmButton");
        Shown<WritingField>(page)[2].Focus();
        Input.KeyDown(Key.Return);
        Loop.Frame();
        _slow.SetResult();
        Settle();
        Assert.Equal((1, 2), (Asked(), _asked.Count));
        Assert.Contains(Dialogue.IncorrectOTP, Said(page));

        // What stands there by now is something else.
        Press("ConfirmButton");
        // CD34 was written during the wait, so it may be sent at once. When it is refused as well,
        // the button goes off until EF56 replaces it.
        Assert.Equal((2, false), (Asked(), Usable("ConfirmButton")));
        _answer = null;
        Write(page, "EF56");
        Press("ConfirmButton");
        Assert.Equal(3, Asked());
        Assert.Contains(Dialogue.InternetProblem, Said("Internetresult"));

        int Asked() => _asked.Count(one => one.Path.EndsWith("/otp-confirm"));
    }

    /// <summary>He sees his mistake while the service is slow, and mends it. The page that follows belongs to the new address, whatever comes later.</summary>
    [Theory]
    [InlineData("RegisterButton", "RegisterID", "RegisterConfirm")]
    [InlineData("ForgetPasswordButton", "ResetID", "ResetIDConfirm")]
    public void The_page_that_sets_a_password_belongs_to_the_last_address(string way, string first, string page)
    {
        Open();
        if (way == "ForgetPasswordButton")
            Press("LoginPasswordButton");
        Press(way);
        // Two gates: the first address waits on late, the second on the new _slow, so the answers
        // can come in the reverse order.
        var late = _slow = new();
        Write(first, "mi@velmora.test");
        Click("GetOTPButton");
        _slow = new();
        Write(first, "");
        Shown<WritingField>(first)[0].Focus();
        Input.TextTyped(" Me@Velmora.test");
        Loop.Pass(0.4);
        Input.KeyDown(Key.Return);
        Loop.Frame();
        Input.Focus = null;   // it is written tidily now, and is the same address
        // The space and the capitals are gone by now, but that isn't a change of address, so its
        // request is still under way and the button stays off.
        Assert.False(Usable("GetOTPButton"));
        _slow.SetResult();
        Until(() => Said(page).Length > 0);
        // The answer for the abandoned address comes last and with another id. The page must keep
        // REF1 and its address, or the password would go out with the wrong id.
        _answer = (200, """{ "data": { "id": "LATE" } }""");
        late.SetResult();
        Settle();
        Assert.Contains(Said(page), static text => text.EndsWith($"\n{Email}\n(Ref: REF1)"));
        Write(page, "AB12", "Sabaidee1", "Sabaidee1");
        Press("ConfirmButton");
        Assert.Equal("id=REF1&otp=AB12&password=Sabaidee1", _asked[^1].Form);
    }

    /// <summary>The player reads what has come before anything leads on. He presses twice, or once more when a slow answer is just there.</summary>
    [Theory]
    [InlineData(0, 0.5)]
    [InlineData(1, 0.2)]
    public void A_second_Return_answers_nothing_that_the_first_has_brought(double comesAfter, double pause)
    {
        Open();
        Press("RegisterButton");
        Write("RegisterID", Email);
        ReturnTwice("RegisterID", 0);
        Assert.True(Shown<WritingField>("RegisterConfirm")[0].HasFocus);   // the code's, and not the next one

        Write("RegisterConfirm", "AB12", "Sabaidee1", "Sabaidee1");
        _answer = (200, "{}");
        ReturnTwice("RegisterConfirm", 2);
        Assert.Contains(Dialogue.RegistrationSuccess, Said("Registersuccessresult"));
        Loop.Pass(0.7);
        Return();
        Assert.NotEmpty(Said("LoginWithOTP"));

        // comesAfter is how long the service takes after the first Return, pause the time from its
        // answer to the second. In one case the two presses are half a second apart; in the other
        // the answer takes a second and the next Return follows 0.2 seconds behind it.
        void ReturnTwice(string page, int field)
        {
            _slow = new();
            Shown<WritingField>(page)[field].Focus();
            Return();
            Loop.Pass(comesAfter);
            _slow.SetResult();
            Until(static () => ZADEDAZIZA.GetInstance() is not { api.Waiting: > 0 });
            Loop.Pass(pause);
            Return();
        }

        static void Return()
        {
            Input.KeyDown(Key.Return);
            Loop.Frame();
        }
    }

    [Fact]
    public void Without_an_answer_there_is_a_way_on_and_a_way_out()
    {
        Open();
        // No connection, no JSON, and JSON without an id all count as no answer.
        foreach (var silence in new (int, string)?[] { null, (200, "<html>"), (200, "{ \"data\": {} }") })
        {
            Write("LoginWithOTP", Email);
            _answer = silence;
            Press("RequestOTPButton");
            Assert.Contains(Dialogue.InternetProblem, Said("Internetresult"));
            Press("GotoLoginButton");
        }
        Write("LoginWithOTP", Email);
        // A request that never ends: the window has to give up by itself within 31 seconds.
        WebRequest.Send = static (_, _) => new TaskCompletionSource<HttpResponseMessage>().Task;
        Click("RequestOTPButton");
        Loop.Pass(31);
        Assert.Contains(Dialogue.InternetProblem, Said("Internetresult"));
        Click("GotoLoginButton");
        Click("RequestOTPButton");
        Click("Close");
        Assert.Equal("cancel", Assert.Single(_results).status);
    }

    [Fact]
    public void An_unknown_program_is_turned_away()
    {
        Open();
        Write("LoginWithOTP", Email);
        Refuse("app_id required");
        Press("RequestOTPButton");
        // Here the window doesn't offer another try but ends with a result. The service writes
        // app_id, the result appid.
        Assert.Equal("appid required", Assert.Single(_results).status);
    }

    [Fact]
    public void A_kept_sign_in_is_secret_and_any_damage_to_it_ends_it()
    {
        var login = new ZADEDAZIZA.LoginResult("T1", Clock.Utc.AddHours(26), "ok", Email);
        ZADEDAZIZA.SaveLoginData(login);
        Assert.Equal(login, ZADEDAZIZA.GetCurrentUserLogin());
        Assert.True(ZADEDAZIZA.IsLoggedIn());
        var kept = Preferences.GetString("userlogin");
        // Latin1 turns each byte into one character, so an address kept in plain text would show
        // up here.
        Assert.DoesNotContain("velmora", System.Text.Encoding.Latin1.GetString(Convert.FromBase64String(kept)));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Path.Combine(Home.Data, "secret.key")));
        // Cut short, changed in its first character, not Base64 at all, and well-formed but not
        // encrypted: each must end as signed out and not as an exception.
        foreach (var damaged in new[] { kept[..^8], (kept[0] == 'A' ? 'B' : 'A') + kept[1..], "?", Serialize.Encode(login, true) })
        {
            Preferences.Set("userlogin", damaged);
            Assert.False(ZADEDAZIZA.IsLoggedIn());
        }
        ZADEDAZIZA.SaveLoginData(login with { expiresIn = Clock.Utc.AddHours(25) });
        Assert.False(ZADEDAZIZA.IsLoggedIn());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Records_come_back_as_they_were(bool compression)
    {
        // The fixed seed gives the same lengths at each run; the long list has 400 texts of up to
        // 499 letters.
        var random = new Random(7);
        foreach (var texts in new string[][] { [], ["a", "ภาษาไทย"], [.. Enumerable.Range(0, 400).Select(i => new string((char)('a' + i % 3), random.Next(500)))] })
            Assert.Equal(texts, Serialize.Decode(Serialize.Encode(texts, compression), compression));
        // A text of another shape gives null, whatever type it names, and so do bytes that can't
        // be unpacked.
        Assert.Null(Serialize.Decode(Convert.ToBase64String("""{"System.Diagnostics.Process":{}}"""u8), false));
        Assert.Null(Serialize.Decode(Convert.ToBase64String([0xff, 0xff, 0xff]), true));
    }

    [Fact]
    public void An_answer_for_a_page_that_was_left_opens_nothing()
    {
        Open();
        Press("RegisterButton");
        Write("RegisterID", Email);
        _slow = new();
        Click("GetOTPButton");
        // Leaving while the answer is held back withdraws the request: the confirm page isn't
        // built, and the id that arrives afterwards isn't kept.
        Click("BackButton");
        _slow.SetResult();
        Settle();
        Assert.NotEmpty(Said("LoginWithOTP"));
        Assert.Null(Scene.Find("RegisterConfirm/Body"));
        Assert.Equal("", ZADEDAZIZA.Registerrequest.Id);
    }
}
