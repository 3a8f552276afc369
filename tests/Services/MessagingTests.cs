/*
 * Checks how a player's device is registered with the message relay and taken off again, and what
 * an arriving message may open. The test class plays the phone's messaging service and raises its
 * events by hand, while FakeWeb plays the relay. A registration needs both a token and a signed-in
 * user, in either order. What is still owed to the relay is kept in Preferences, so calling Begin
 * again acts as the next start of the game.
 */
using Velmora.Client;
using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Tests;

public class MessagingTests : ScreenTest, IMessaging
{
    public event Action<string>? TokenReceived;
    public event Action<IMessaging.Message>? MessageReceived;
    public Task<string> GetToken() => Task.FromResult("");

    readonly FakeWeb _web = new();

    public MessagingTests()
    {
        // Fits both registering and unregistering. Tests override it with a narrower line, since
        // FakeWeb takes the latest that fits.
        _web.On("/v1/", """{"status":"ok"}""");
        Phone.Messaging = this;
        Begin();
    }

    static void Begin()
    {
        RemoteNotification.Reset();
        FirebaseNotification.Setup(new("9", "key"), null);
    }

    public override void Dispose()
    {
        Phone.Messaging = null;
        RemoteNotification.Reset();
        base.Dispose();
    }

    static string Register(string user, string token) => $$"""/v1/register/9/android {"token":"key","u":"{{user}}","d":"{{token}}"}""";
    static string Unregister(string user, string token) => Register(user, token).Replace("/register", "/unregister");

    [Fact]
    public void APlayerIsRegisteredOnceInThreeHours()
    {
        FirebaseNotification.RemoteNotifyLogin("g2@a");
        Assert.Empty(_web.Asked);
        TokenReceived!("T");
        Assert.Equal([Register("g2@a", "T")], _web.Asked);
        // Three hours are 10,800 seconds: one second before that nothing is sent, and two seconds
        // later, at 10,801, the player is registered again.
        Clock.Step(10_799);
        FirebaseNotification.RemoteNotifyLogin("g2@a");
        Assert.Single(_web.Asked);
        Clock.Step(2);
        FirebaseNotification.RemoteNotifyLogin("g2@a");
        Assert.Equal(2, _web.Asked.Count);
    }

    [Fact]
    public void ASignOutIsMadeUpForAtTheNextStart()
    {
        TokenReceived!("T");
        FirebaseNotification.RemoteNotifyLogin("g2@a");
        _web.On("/unregister/", "", 500);
        FirebaseNotification.RemoteNotifyLogout();
        // With nobody signed in, a new token sends nothing. The failed request named T, the token
        // he was registered with.
        TokenReceived!("T2");
        Assert.Equal([Register("g2@a", "T"), Unregister("g2@a", "T")], _web.Asked);

        // Somebody else signs in and out while the first one still waits.
        FirebaseNotification.RemoteNotifyLogin("g2@b");
        // The 500 still stands, so this sign-out fails as well and two of them wait.
        FirebaseNotification.RemoteNotifyLogout();
        _web.Asked.Clear();
        _web.On("/unregister/", """{"status":"ok"}""");
        Begin();
        // Both are made up for in the order of the sign-outs, each with its own token, and then
        // the stored list is removed.
        Assert.Equal([Unregister("g2@a", "T"), Unregister("g2@b", "T2")], _web.Asked);
        Assert.False(Preferences.Has("_rnurn"));
    }

    [Fact]
    public void OneThatTheRelayRefusesHoldsUpNoOther()
    {
        // The last request noted is the one being answered. The relay refuses with status 200 and
        // a word in the body, so the HTTP status alone does not tell success.
        _web.On("/unregister/", () => (200, _web.Asked[^1].Contains("g2@a") ? """{"status":"unknown"}"""u8.ToArray() : """{"status":"ok"}"""u8.ToArray()));
        TokenReceived!("T");
        foreach (var user in new[] { "g2@a", "g2@b" })
        {
            FirebaseNotification.RemoteNotifyLogin(user);
            FirebaseNotification.RemoteNotifyLogout();
        }
        Assert.Equal(Unregister("g2@b", "T"), _web.Asked[^1]);
        _web.Asked.Clear();
        Begin();
        // b was accepted, so the refused one alone is left for the next start.
        Assert.Equal([Unregister("g2@a", "T")], _web.Asked);
    }

    [Fact]
    public void WhoSignsInAgainIsNotTakenBack()
    {
        TokenReceived!("T");
        FirebaseNotification.RemoteNotifyLogin("g2@a");
        _web.On("/unregister/", "", 500);
        FirebaseNotification.RemoteNotifyLogout();
        FirebaseNotification.RemoteNotifyLogin("g2@a");
        // Signing in again cancels the waiting sign-out; otherwise the next start would unregister
        // a player who is signed in.
        Assert.False(Preferences.Has("_rnurn"));
        Assert.Equal("g2@a", Preferences.GetString("_rnur"));
    }

    [Fact]
    public void ARefusedRegistrationIsNotStored()
    {
        // "/unregister/" does not contain "/register/", so this changes the answer to
        // registrations only.
        _web.On("/register/", """{"status":"no"}""");
        TokenReceived!("T");
        FirebaseNotification.RemoteNotifyLogin("g2@a");
        Assert.False(Preferences.Has("_rnur"));
    }

    [Fact]
    public void OnlyAnOpenedMessageOpensItsPageAndOnlyAWebPage()
    {
        var (before, opened, heard) = (Browser.Launch, new List<Uri>(), 0);
        Browser.Launch = opened.Add;
        FirebaseNotification.SetListener(_ => heard++);
        // The first is not touched and the third is no web page, so the second alone opens. The
        // listener hears all three, and the one below makes four.
        foreach (var (address, touched) in new[] { ("https://a.test/", false), ("https://b.test/", true), ("file:///bin/sh", true) })
            MessageReceived!(new(new Dictionary<string, string> { ["url"] = address }, touched));
        // Handed over as text this counts as opened, and the loose notation with bare keys and
        // single quotes must be read too.
        RemoteNotification.EventRemoteNotification("{url: 'https://c.test/', x: 1}");
        Browser.Launch = before;
        Assert.Equal(["https://b.test/", "https://c.test/"], opened.Select(a => a.ToString()));
        Assert.Equal(4, heard);
    }

    [Fact]
    public void IdsOfNotices() => Assert.Equal(400, LocalNotification.KeyToId("abc"));
}
