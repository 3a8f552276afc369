/*
 * Checks how the game handles Facebook, LINE and Apple sign-in, sharing and opening links. The
 * test class plays both kits itself: the constructor installs it in Phone, and the game's calls
 * come back to the methods here. Login callbacks are kept in fields, so a test decides when and
 * how a kit answers, while sharing and link requests are answered at once from values set
 * beforehand. LineLogin and the login data are static and are reset before each test.
 */
using Velmora.Client;
using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Tests;

/// <summary>The outside sign-ins: what the game makes of what the networks' kits say.</summary>
public class SocialTests : ClientTest, IFacebook, ILine
{
    readonly FakeWeb _web = new();
    readonly List<string> _shared = [], _said = [];
    /// <summary>
    /// Null until the game has asked for a login, so a test calls FBManager.CallFBLogin before
    /// invoking it.
    /// </summary>
    Action<string?>? _loggedIn;
    Action<ILine.Profile?, string>? _lineDone;
    string? _link;
    IFacebook.Shared _result;

    public SocialTests()
    {
        (Phone.Facebook, Phone.Line) = (this, this);
        // LineLogin remembers its setup and user between calls; without this, "not ready" could
        // not be expected at the start of the LINE test.
        LineLogin.Reset();
        Game.ResetLoginData();
        // Makes a completed profile go on to the game server, which the profile test waits for.
        Game.LoginToServerAfter = true;
    }

    public override void Dispose()
    {
        (Phone.Facebook, Phone.Line) = (null, null);
        LineLogin.Reset();
        base.Dispose();
    }

    // ---- the kits, as the test wants them

    public bool IsInitialized => true;
    /// <summary>
    /// Follows the token, so setting it signs in and LogOut, which empties it, signs out.
    /// </summary>
    public bool IsLoggedIn => AccessToken != "";
    public string AccessToken { get; set; } = "";
    public string UserId => "1234";
    void IFacebook.Init(string app_id) { }
    void IFacebook.LogIn(IReadOnlyList<string> permissions, Action<string?> done) => _loggedIn = done;
    void IFacebook.LogOut() => AccessToken = "";

    void IFacebook.ShareLink(string link, Action<IFacebook.Shared> done)
    {
        _shared.Add(link);
        done(_result);
    }

    void IFacebook.GetAppLink(Action<string?> done) => done(_link);
    void IFacebook.LogAppEvent(string name, float value) { }

    /// <summary>
    /// Implemented explicitly, because the public AccessToken above belongs to the Facebook side.
    /// It gives a token even when nobody is signed in, so LineLogin has to hold it back by itself.
    /// </summary>
    string? ILine.AccessToken => "secret";
    void ILine.Setup(string channel) { }
    void ILine.GetProfile(Action<ILine.Profile?, string> done) => done(null, "nobody");
    void ILine.Login(IReadOnlyList<string> scopes, Action<ILine.Profile?, string> done) => _lineDone = done;
    void ILine.Logout(Action<string?> done) => done(null);

    sealed class LoginScreen : Component, ILoginScreen
    {
        public int Cleared;
        public void ClearLoginWait() => Cleared++;
    }

    // ---- Facebook

    [Theory]
    [InlineData(50, 50, null, "/123/picture?g&width=50&height=50&redirect=false")]
    [InlineData(null, null, "large", "/123/picture?g&type=large&redirect=false")]
    [InlineData(null, null, null, "/123/picture")]
    public void Where_a_picture_lies(int? width, int? height, string? type, string address) => Assert.Equal(address, FBManager.GetPictureURL("123", width, height, type));

    [Theory]
    [InlineData("""{"data": {"url": "http://127.0.0.1/face.png"}}""", "came")]
    [InlineData("""{"data": {}}""", "failed")]
    public void A_picture_is_fetched_from_where_the_network_says(string answer, string word)
    {
        // Two steps: the first answer names the address and the second request fetches the face.
        // An answer without a url has to end in the failure callback.
        _web.On("/123/picture", answer).On("/face.png", "a face");
        string? heard = null;
        FBManager.RequestImage("123", 50, 50, _ => heard = "came", _ => heard = "failed", WebLoader.Flag.IMMEDIATELY);
        Until(() => heard is not null);
        Assert.Equal(word, heard);
    }

    [Fact]
    public void A_profile_fills_the_login_and_goes_on_to_the_server()
    {
        // The doubled last_name checks that the later value wins, and the missing first_name that
        // the name already in the login data stays.
        _web.On("/me", """{"id": "1234", "last_name": "?", "last_name": "ใจดี"}""");
        Game._LoginData.FirstName = "ภูผา";
        FBManager.CallFBLogin();
        // The kit holds its token before it reports success, so this comes ahead of the callback.
        // The space has to reach the address as %20.
        AccessToken = "a b";
        _loggedIn!(null);
        Until(() => TestLine.All.Count > 0);
        var data = Game._LoginData;
        Assert.Equal(("fb", "1234", "a b", "ภูผา", "ใจดี"), (data.LoginType, data.Id, data.Pwd, data.FirstName, data.LastName));
        Assert.Contains("/me?fields=id,first_name,middle_name,last_name,gender&access_token=a%20b", _web.Asked);
    }

    [Fact]
    public void A_picture_that_comes_late_is_not_the_next_players()
    {
        Game._LoginData.Id = "1234";
        var came = new List<Sprite>();
        // Ties the callback to the current login. The first picture passes; after Reset the same
        // call is dropped, so one sprite is left.
        var show = Game.ForThisLogin(came.Add);
        var picture = ImageManager.GetTexture(PictureTests.Png(2, 2))!;
        show(picture);
        Game._LoginData.Reset();
        show(picture);
        Assert.Single(came);
    }

    /// <summary>
    /// In order: an error from the kit, success without a token, a server fault, a refused request,
    /// and two answers with status 200 that hold no usable profile.
    /// </summary>
    [Theory]
    [InlineData("fault", 0, "")]
    [InlineData(null, 0, "")]
    [InlineData(null, 500, "")]
    [InlineData(null, 400, "")]
    [InlineData(null, 200, "[]")]
    [InlineData(null, 200, "no json")]
    public void Whatever_fails_leaves_the_login_screen_usable(string? error, int status, string answer)
    {
        var screen = (LoginScreen)Open(new LoginScreen());
        _web.On("/me", answer, status);
        FBManager.CallFBLogin();
        AccessToken = status > 0 ? "token" : "";
        _loggedIn!(error);
        Until(() => screen.Cleared == 1);
        // Status 400 is the one case that signs out of the kit, dropping its token. With status 0
        // there was no token to lose, so both sides are false.
        Assert.Equal(status == 400, status > 0 && !IsLoggedIn);
    }

    // ---- sharing

    [Fact]
    public void A_lost_line_does_not_end_sharing()
    {
        var line = SignIn();
        FBManager.CallShare();
        FBManager.CallShare();
        // The second call adds no request while the first is unanswered. Losing the line has to
        // clear that pending state, or sharing would stay blocked after the next sign-in.
        Assert.Single(line.Sent, s => s.Id == (int)Packet.PacketId.CS_FB_SHARE_GET_TOKEN);
        GameNetwork.ClearRemote();
        line = SignIn();
        FBManager.CallShare();
        Assert.Single(line.Sent, s => s.Id == (int)Packet.PacketId.CS_FB_SHARE_GET_TOKEN);
        line.Say(Packet.PacketId.SC_FB_SHARE_TOKEN, w => { w.WriteString("t"); w.WriteUInt16(5); });
        Loop.Frame();
        // One page is shared, its number between 01 and 05.
        Assert.Matches("share/share-0[1-5].html$", Assert.Single(_shared));
    }

    [Theory]
    [InlineData(false, null, true)]
    [InlineData(true, null, false)]
    [InlineData(false, "offline", false)]
    public void Only_what_was_shared_counts_as_shared(bool cancelled, string? error, bool told)
    {
        // Set before the call, because ShareLink answers within it. A cancelled share and an error
        // both leave the player without a notice.
        _result = new(cancelled, error);
        FBManager.DoDailyBonusShare();
        Assert.Equal(told, Scene.Find<UINotifyMsg>() is not null);
    }

    [Fact]
    public void A_result_is_shared_once_and_only_when_something_was_played()
    {
        Game.ClearResult();
        Game.UpdateResultChip(500);
        FBManager.DoResult();
        // Chips alone are not a result: a game must have been counted too. Sharing uses the result
        // up, so the second DoResult below adds nothing.
        Assert.Empty(_shared);
        Game.UpdateResultChip(500);
        Game.UpdateResultGames();
        FBManager.DoResult();
        FBManager.DoResult();
        Assert.EndsWith("share/result-07.html", Assert.Single(_shared));
    }

    // ---- the link that opened the game

    [Theory]
    [InlineData("velmora://open?token=ab%2520c&x=1", "ab c")]
    [InlineData("https://a.example/?x=1&token=abc#end", "abc")]
    [InlineData("https://a.example/?token=a&token=b", null)]
    [InlineData("https://a.example/", null)]
    [InlineData(null, null)]
    public void The_links_token_goes_to_the_server_and_into_no_log(string? link, string? token)
    {
        var line = SignIn();
        line.Sent.Clear();
        _link = link;
        // Listens just around the call, so the lines gathered are those written while the link is
        // handled.
        Log.Written += Listen;
        FBManager.OnDeepLink();
        Log.Written -= Listen;
        var sent = line.Sent.Where(s => s.Id == (int)Packet.PacketId.CS_FB_SHARE_VERIFY).Select(s => new PacketReader(s.Body).ReadString());
        Assert.Equal(token is null ? [] : [token], sent);
        Assert.DoesNotContain(_said, line => token is not null && line.Contains(token));
    }

    void Listen(LogLevel level, string line) => _said.Add(line);

    // ---- LINE and Apple

    [Fact]
    public void Line_asks_once_and_speaks_in_words()
    {
        var words = new List<string>();
        // Before Setup, a login is turned down at once without reaching the kit.
        LineLogin.Login(words.Add);
        LineLogin.Setup("1", "game");
        LineLogin.Logout(words.Add);
        LineLogin.Login(words.Add);
        // The kit's message becomes a key: lower case, underscores for spaces and line_ in front.
        // The kit still offers "secret" here, yet LineLogin must report no token.
        _lineDone!(null, "Callback intent is null");
        Assert.Equal((false, null), (LineLogin.IsLogin(), LineLogin.GetAccessToken()));
        LineLogin.Login(words.Add);
        _lineDone(new("u1", "ภูผา", "http://127.0.0.1/a.png"), "");
        // Already signed in, so "ok" comes without another answer from the kit. That makes the
        // fifth word.
        LineLogin.Login(words.Add);
        Assert.Equal(["not ready", "ok", "line_callback_intent_is_null", "ok", "ok"], words);
        Assert.Equal(("u1", "ภูผา", "secret"), (LineLogin.GetUserId(), LineLogin.GetDisplayName(), LineLogin.GetAccessToken()));
        LineLogin.Logout(words.Add);
        Assert.Null(LineLogin.GetUserId());
        // Apple's answer arrives within the call, so its error is already the last word in the
        // list.
        AppleId.Login(result => words.Add(result.error));
        Assert.Equal("not support in this platform", words[^1]);
    }
}
