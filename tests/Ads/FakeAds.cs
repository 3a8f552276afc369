/*
 * Stands in for the ad network and records what the ad code does with it. Load hands out ads that
 * are ready at once and keeps the callback of each; Show only notes which ad is up. No event comes
 * by itself: the test sends them through Report.
 */
using Velmora.Client;
using Velmora.Client.Qel;

namespace Velmora.Tests;

/// <summary>An ad network that shows nothing: the test says what happens to its ads.</summary>
sealed class FakeAds : IAds
{
    public sealed class Ad(FakeAds network, string unit, AdKind kind, Action<AdEvent, string> report) : IAd
    {
        public readonly string Unit = unit;
        public readonly AdKind Kind = kind;
        public (string User, string Data) ServerSide;
        public bool Destroyed;

        public bool IsLoaded { get; set; } = true;
        public void SetServerSide(string user_id, string custom_data) => ServerSide = (user_id, custom_data);
        public void Show() => (network.Shown, IsLoaded) = (this, false);
        public void Destroy() => Destroyed = true;
        public void Report(AdEvent what, string detail = "") => report(what, detail);
    }

    Action<IReadOnlyList<(string, bool)>>? _start;

    /// <summary>
    /// Resets the static ad classes too, so a new instance starts clean. Answers is set only after
    /// this has run.
    /// </summary>
    public FakeAds()
    {
        Phone.Ads = this;
        GoogleAdMobController.Reset();
        AdMobInterstitial.Reset();
        VideoAds.Reset();
    }

    /// <summary>Whether it can be used at once.</summary>
    public bool Answers { get; init; } = true;

    /// <summary>
    /// Keeps destroyed ads too, in the order of loading.
    /// </summary>
    public List<Ad> Loaded { get; } = [];
    public Ad? Shown { get; private set; }

    public void Start() => _start!([("one", true), ("two", false)]);

    /// <summary>
    /// With Answers false the callback waits until the test calls the public Start, which needs
    /// this call first.
    /// </summary>
    void IAds.Start(Action<IReadOnlyList<(string Name, bool Ready)>> done)
    {
        _start = done;
        if (Answers)
            Start();
    }

    public IAd Load(string unit, AdKind kind, Action<AdEvent, string> report)
    {
        var ad = new Ad(this, unit, kind, report);
        Loaded.Add(ad);
        return ad;
    }
}
