/*
 * Plays the e-mail account flows against a running server and judges them by the word each reply
 * carries. Ask sends a form and boils the reply down to "ok" or the service's message; Code,
 * Confirm and Login are built on it. A code flow has two steps: Code requests an id and finds the
 * matching code in the server's log, then Confirm sends both back. The steps inside a test depend
 * on each other, because accounts, codes and failed tries pile up in the one server that the base
 * class starts.
 */
using System.Net;
using System.Text.Json;
using System.Text.RegularExpressions;
using Velmora.LocalServer;

namespace Velmora.Tests.LocalServer;

/// <summary>Registration, sign-in and a new password, as the client's account overlay does them.</summary>
public sealed class WebAccountTests : WebTest
{
    const string Email = "somchai@velmora.test";

    async Task<(string Word, JsonElement Data)> Ask(string path, params (string, string)[] form)
    {
        var answer = await Post("/lorvanta/" + path, form);
        var reply = JsonDocument.Parse(await answer.Content.ReadAsStringAsync()).RootElement;
        var word = answer.StatusCode == HttpStatusCode.OK ? "ok" : reply.GetProperty("message").GetString()!;
        return (word, reply.GetProperty("data"));
    }

    /// <summary>The reference number, and the code out of the e-mail.</summary>
    async Task<(string Id, string Otp)> Code(string flow, string email = Email)
    {
        var (word, data) = await Ask(flow + "/email/otp-request", ("app_id", "parlux"), ("email", email));
        Assert.Equal("ok", word);
        var id = data.GetProperty("id").GetString()!;
        // The log callback adds lines under this same lock, possibly while the test reads. The
        // last line naming this id holds the code; from "AB12 is your code" the pattern takes
        // "AB12 " and Trim drops the space. Without a match Otp is empty.
        lock (Log)
            return (id, Regex.Match(Log.Last(line => line.Contains(id)), "[A-Z0-9]{4} (?=is your code)").Value.Trim());
    }

    async Task<string> Confirm(string flow, string id, string otp, string password = "Sabaidee1") =>
        (await Ask(flow + "/email/otp-confirm", ("id", id), ("otp", otp), ("password", password))).Word;

    Task<(string Word, JsonElement Data)> Login(string password, string email = Email) =>
        Ask("login/email/password", ("app_id", "parlux"), ("email", email), ("password", password));

    [Fact]
    public async Task AnAccountIsMadeUsedAndGivenANewPassword()
    {
        Assert.Equal("email not exists", (await Login("Sabaidee1")).Word);
        // Asked for with spaces and capitals, while the later steps use the plain Email, so the
        // server has to tidy the address before it keeps it.
        var (id, otp) = await Code("register", " SomChai@velmora.test ");
        // A refused password must not use up the code, as the next line spends the same id and
        // code, this time in small letters.
        Assert.Equal("simple password", await Confirm("register", id, otp, "sabaidee"));
        Assert.Equal("ok", await Confirm("register", id, otp.ToLowerInvariant()));
        Assert.Equal("id required", await Confirm("register", id, otp));
        Assert.Equal("email exists", (await Ask("register/email/otp-request", ("email", Email))).Word);

        Assert.Equal("incorrect password", (await Login("Sabaidee2")).Word);
        var token = (await Login("Sabaidee1")).Data;
        // The client's own tests show that a sign-in with 25 hours left no longer counts as kept,
        // so the token has to live longer than 90,000 seconds.
        Assert.True(token.GetProperty("expires_in").GetInt64() > 25 * 3600);
        bool LetsIn() => Server.World.Tokens.Proves(token.GetProperty("access_token").GetString()!, "g2", Email);
        Assert.True(LetsIn());

        (id, otp) = await Code("reset-password");
        // An id belongs to its flow: the sign-in doesn't know one from a reset, and the mistaken
        // try leaves it good for the next line.
        Assert.Equal("id required", await Confirm("login", id, otp));
        Assert.Equal("ok", await Confirm("reset-password", id, otp, "Sawasdee2"));
        // A new password ends the tokens given out under the old one.
        Assert.False(LetsIn());
        Assert.Equal("incorrect password", (await Login("Sabaidee1")).Word);
        Assert.Equal("ok", (await Login("Sawasdee2")).Word);

        (id, otp) = await Code("login");
        Assert.Equal("ok", await Confirm("login", id, otp, ""));
        Assert.DoesNotContain("Sawasdee2", System.Text.Encoding.UTF8.GetString(Server.World.State.ToBytes()));
    }

    [Fact]
    public async Task ACodeDiesOfFiveWrongTriesAndOfANewerOne()
    {
        var (id, otp) = await Code("register");
        for (var i = 0; i < 5; i++)
            Assert.Equal("incorrect otp", await Confirm("register", id, "0000"));
        Assert.Equal("otp expired", await Confirm("register", id, otp));
        var newer = await Code("register");
        Assert.Equal("id required", await Confirm("register", id, otp));
        Assert.Equal("ok", await Confirm("register", newer.Id, newer.Otp));
    }

    [Fact]
    public async Task WhoeverGuessesCodesIsSoonLeftWithThePasswordAlone()
    {
        var (id, otp) = await Code("register");
        Assert.Equal("ok", await Confirm("register", id, otp));
        for (var tries = 0; tries < 25; tries++)
        {
            // A new code every fourth try keeps each one below the five wrong tries that would end
            // it: seven codes are asked for, and the last has seen a single wrong guess. That it
            // is dead all the same shows a limit over all codes of the address, reached by 25
            // tries at the latest.
            if (tries % 4 == 0)
                (id, otp) = await Code("login");
            Assert.Equal("incorrect otp", await Confirm("login", id, "0000"));
        }
        Assert.Equal("otp expired", await Confirm("login", id, otp));
        var newer = await Code("login");
        Assert.Equal("id required", await Confirm("login", id, otp));
        Assert.Equal("otp expired", await Confirm("login", newer.Id, newer.Otp));
        Assert.Null(MailCodes.Find(Home, newer.Id, Wall.Now));

        // The limit shuts the sign-in by code alone; password and reset go on working, and after
        // 31 minutes codes count again.
        Assert.Equal("ok", (await Login("Sabaidee1")).Word);
        var other = await Code("reset-password");
        Assert.Equal("ok", await Confirm("reset-password", other.Id, other.Otp));
        Wall.Now += TimeSpan.FromMinutes(31);
        newer = await Code("login");
        Assert.Equal("ok", await Confirm("login", newer.Id, newer.Otp));
    }

    [Fact]
    public async Task TheWindowsOfThisUserFindACodeAsLongAsItCounts()
    {
        var (used, wrong) = (await Code("register"), await Code("register", "manee@velmora.test"));
        Assert.Equal(used.Otp, Find(used.Id));
        Assert.Equal(wrong.Otp, Find(wrong.Id));
        Assert.Null(Find(wrong.Id, minutes: 31));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Path.Combine(Home, "codes")));
        for (var i = 0; i < 5; i++)
            await Confirm("register", wrong.Id, "0000");
        Assert.Null(Find(wrong.Id));
        Assert.Equal("ok", await Confirm("register", used.Id, used.Otp));
        Assert.Null(Find(used.Id));

        var old = await Code("login");
        using (var scanned = InTheWay.Hold(Path.Combine(Home, "codes")))
            InTheWay.UntilAsked(scanned.Dispose, new MailAccounts(Server.World).KeepCodes);
        Assert.Null(Find(old.Id));

        old = await Code("login");
        // Stopping leaves the codes in the folder; the next server on the same folder clears them
        // out as soon as it is made, without being started.
        await Server.Stop();
        Assert.Equal(old.Otp, Find(old.Id));
        await using (new GameServer(new Settings { Ports = [0], WebPort = 0, Folder = Home }))
            Assert.Null(Find(old.Id));

        string? Find(string id, int minutes = 0) => MailCodes.Find(Home, id, DateTimeOffset.UtcNow.AddMinutes(minutes));
    }

    [Theory]
    [InlineData("register", "email exists")]
    [InlineData("login", "email not exists")]
    [InlineData("login", "app_id required")]
    [InlineData("reset-password", "email required")]
    [InlineData("login", "incorrect otp")]
    [InlineData("login", "id required")]
    [InlineData("register", "otp expired")]
    [InlineData("register", "otp required")]
    [InlineData("reset-password", "short password")]
    [InlineData("register", "simple password")]
    [InlineData("register", "password required")]
    [InlineData("password", "incorrect password")]
    public async Task AnAddressCanAskForItsRefusal(string flow, string word)
    {
        var email = $"me+{word.Replace(' ', '-')}@velmora.test";
        if (flow == "password")
            Assert.Equal(word, (await Login("Sabaidee1", email)).Word);
        else if (word.Contains("email") || word.Contains("app_id"))
            Assert.Equal(word, (await Ask(flow + "/email/otp-request", ("app_id", "parlux"), ("email", email))).Word);
        else
        {
            // Id, code and password are all in order here, and Code has insisted on "ok", so only
            // the address can bring about the refusal.
            var (id, otp) = await Code(flow, email);
            Assert.Equal(word, await Confirm(flow, id, otp));
        }
    }
}
