/*
 * Checks error reports, activity events, the page loader, web requests and referral codes, the
 * first four against a fake web that keeps what it is asked for. A test acts, lets the loop run
 * where work waits for a frame or for time, and then compares what the fake has noted. User names
 * and earlier log entries outlive a test, so the error test clears them before it counts.
 */
using Velmora.Client;
using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Tests;

public class ReportTests : ScreenTest
{
    readonly FakeWeb _web = new();

    [Fact]
    public async Task AnErrorIsReportedOnceInARun()
    {
        Loop.Frame();   // what an earlier test has left behind goes first
        _web.Errors.Clear();
        ExceptionCollector.Reset();
        ExceptionCollector.SetUsername("");
        // The hundred equal errors from this one place make one report, and the error from the
        // other thread makes the second. The warning makes none.
        for (var i = 0; i < 100; i++)
            Log.Error("Something broke");
        Log.Warning("Something creaks");
        await Task.Run(() => Log.Error("Elsewhere, too"));
        Loop.Frame();
        Assert.Equal(2, _web.Errors.Count);
        // The same words from another place are another error.
        Log.Error("Something broke");
        Loop.Frame();
        Assert.Equal(3, _web.Errors.Count);
        Assert.StartsWith("""/submit/20 {"key":"","version":""", _web.Errors[0]);
        Assert.Contains("""
            "username":"","message":"Something broke\n
            """, _web.Errors[0]);
    }

    [Fact]
    public void AnActivityCarriesWhoAndWhat()
    {
        ActivityCollector.SetUsername("g2@ann");
        ActivityCollector.SendUserActivity("enter_lobby");
        ActivityCollector.SetUsername("");
        ActivityCollector.SendUserActivity("gift", new { from = "ก", chips = 5 });
        Assert.EndsWith("""
            "event_name":"gift","payload":"{\"from\":\"ก\",\"chips\":5}"}
            """, _web.Asked[1]);
        var sent = _web.Asked[0];
        Assert.StartsWith("""/api/v1/entrypoint/activity {"app_name":"trials","app_version":""", sent);
        Assert.EndsWith("""
            "device_id":"trials","user_name":"g2@ann","event_name":"enter_lobby","payload":"{}"}
            """, sent);
    }

    [Fact]
    public void QueuedPagesWaitForEachOther()
    {
        var done = new List<string>();
        _web.On("/b", "").On("/c", "");
        // Page a has no answer set and fails, and the queue must still go on to b and c. The
        // IMMEDIATELY page doesn't wait for the queue, so /a and /b are asked before any time has
        // passed.
        foreach (var page in "abc")
            WebLoader.LoadURLDynamic($"http://localhost/{page}", r => done.Add(r.Url[^1..]), r => done.Add("failed " + r.Url[^1..]), WebLoader.Flag.QUEUE);
        WebLoader.LoadURLDynamic("http://localhost/b", _ => done.Add("at once"), null, WebLoader.Flag.IMMEDIATELY);
        Assert.Equal(["/a", "/b"], _web.Asked);
        Loop.Pass(10.1);
        Assert.Equal(["at once", "failed a", "b", "c"], done);
    }

    [Theory]
    [InlineData("http://example.test/x", false)]
    [InlineData("https://example.test/x", true)]
    [InlineData("http://127.0.0.1:8/x", true)]
    [InlineData("file:///x", false)]
    public void OnlyThisMachineIsAskedInTheClear(string address, bool asked)
    {
        _web.On("/x", "");
        Assert.Equal(asked, WebRequest.Get(address).Ok);
        Assert.Equal(asked ? 1 : 0, _web.Asked.Count);
    }

    [Theory]
    [InlineData(0), InlineData(1), InlineData(16_777_215)]
    public void ReferralCodes(int id) => Assert.Equal(id, Client.Qel.Helper.DecodeReferralID(Client.Qel.Helper.EncodeReferralID(id).ToLowerInvariant()));

    /// <summary>
    /// What can't be read as a code gives 0, which is also what the code of id 0 gives.
    /// </summary>
    [Theory]
    [InlineData(""), InlineData("abcde"), InlineData("abcde\n"), InlineData("12345\0"), InlineData("12 456"), InlineData("1234567"), InlineData("xyzabc")]
    public void NoReferralCode(string code) => Assert.Equal(0, Client.Qel.Helper.DecodeReferralID(code));
}
