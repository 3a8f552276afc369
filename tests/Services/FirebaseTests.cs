/*
 * Checks when analytics events get through and which remote values count, with the test class
 * itself standing in for both services of the phone. FirebaseCore waits for the task of
 * CheckDependencies, which a test completes through _check; the calls that follow are noted in
 * _events or change _values. FirebaseCore keeps static state, so it is reset before and after each
 * test.
 */
using Velmora.Client;
using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Tests;

public class FirebaseTests : ScreenTest, IAnalytics, IRemoteConfig
{
    readonly TaskCompletionSource<bool> _check = new();
    readonly List<string> _events = [];
    readonly Dictionary<string, string> _values = [];
    IRemoteConfig.Status _status = IRemoteConfig.Status.Success;

    Task<bool> IAnalytics.CheckDependencies() => _check.Task;
    void IAnalytics.EnableCollection() => _events.Add("on");
    void IAnalytics.SetUserId(string user) => _events.Add(user);
    void IAnalytics.SetUserProperty(string name, string value) => _events.Add($"{name}={value}");
    void IAnalytics.LogEvent(string name, IReadOnlyList<FirebaseAT.ParamData> parameters) =>
        _events.Add(name + string.Concat(parameters.Select(p => $" {p.name}:{p.type}:{p.value}")));

    /// <summary>
    /// Defaults and fetched values share one dictionary, so Activate simply overwrites a default,
    /// and GetString shows whether it was called.
    /// </summary>
    Task IRemoteConfig.SetDefaults(IReadOnlyDictionary<string, object> values)
    {
        foreach (var (key, value) in values)
            _values[key] = $"{value}";
        return Task.CompletedTask;
    }

    Task<IRemoteConfig.Fetched> IRemoteConfig.Fetch() => Task.FromResult(new IRemoteConfig.Fetched(_status, default));

    Task IRemoteConfig.Activate()
    {
        _values["inter_admob_unitid"] = "from afar";
        return Task.CompletedTask;
    }

    string IRemoteConfig.GetString(string key) => _values.GetValueOrDefault(key, "");

    public FirebaseTests()
    {
        FirebaseCore.Reset();
        (Phone.Analytics, Phone.RemoteConfig) = (this, this);
    }

    public override void Dispose()
    {
        (Phone.Analytics, Phone.RemoteConfig) = (null, null);
        // Reset while the phone has no services any more, and before the base class reports what
        // went wrong.
        FirebaseCore.Reset();
        base.Dispose();
    }

    [Fact]
    public void EventsBeforeTheServiceIsReadyAreDropped()
    {
        var setup = Routine.Start(FirebaseAT.Setup());
        // The second setup is done at once although the check is still open; the first one goes on
        // waiting for it.
        Assert.True(Routine.Start(FirebaseCore.Setup()).Done);
        FirebaseAT.LogEvent("early");
        Loop.Frame();
        Assert.False(setup.Done);

        _check.SetResult(true);
        Loop.Frame();
        Loop.Frame();
        Assert.True(setup.Done);
        FirebaseAT.LogEvent("Open_Lotto_Game ");
        FirebaseAT.LogEvent("bet", ("round", 3), ("side", "blue"), ("odds", 1.5));
        // "early" is missing, not delayed. Names keep their trailing blank, and the type follows
        // the value: 3 is LONG, "blue" is STRING, 1.5 is DOUBLE.
        Assert.Equal(["on", "Open_Lotto_Game ", "bet round:LONG:3 side:STRING:blue odds:DOUBLE:1.5"], _events);
    }

    /// <summary>
    /// The default stays when the service is unavailable or the fetch is throttled; a successful
    /// fetch is activated and replaces it.
    /// </summary>
    [Theory]
    [InlineData(false, IRemoteConfig.Status.Success, "standard")]
    [InlineData(true, IRemoteConfig.Status.Throttled, "standard")]
    [InlineData(true, IRemoteConfig.Status.Success, "from afar")]
    public void ValuesFromAfarCountOnceTheyAreHere(bool available, IRemoteConfig.Status status, string expected)
    {
        _status = status;
        _check.SetResult(available);
        Routine.Start(FirebaseRC.Setup(new() { admob_interstitial_adid_android = "standard" }));
        Loop.Frame();
        Assert.Equal(expected, FirebaseRC.GetStringValue("inter_admob_unitid"));
        Assert.Equal("", FirebaseRC.GetStringValue("unknown"));
    }
}
