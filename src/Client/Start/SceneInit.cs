using Velmora.Client.Qel;
using Velmora.Engine;
using YamlDotNet.Core;
using YamlDotNet.Serialization;

namespace Velmora.Client;

/// <summary>
/// The first scene: sets the services up, fetches the content with a bar that shows how far it is, and opens the login
/// screen. Whatever fails on the way is tried again until it succeeds.
/// </summary>
public sealed class SceneInit : Component
{
    const string keyForceClearCacheByDate = "ForceClearCacheByDate";

    /// <summary>Raised when downloads of earlier builds must go: year, month and day.</summary>
    const int lastDateForceClearCache = 20190510;

    const string Loading = "กำลังโหลด", Failed = "การรับข้อมูลล้มเหลว กำลังโหลดใหม่อีกครั้ง";
    const string Refused = "เกมเขียนไฟล์ลงในโฟลเดอร์นี้ไม่ได้ค่ะ\n{0}\nกรุณาเพิ่มพื้นที่ว่างในดิสก์ หรือตรวจสอบสิทธิ์ของโฟลเดอร์ แล้วกดตกลงเพื่อลองใหม่";
    const string Forbidden = "เกมเปิดไฟล์นี้ไม่ได้ค่ะ\n{0}\nไฟล์อาจเป็นของผู้ใช้อื่น กรุณาตรวจสอบสิทธิ์ของไฟล์\nแล้วกดตกลงเพื่อลองใหม่";
    const string Offline = "ไม่พบการเชื่อมต่ออินเทอร์เน็ต กรุณาเชื่อมต่ออินเทอร์เน็ตก่อนใช้งาน";

    /// <summary>Larger than any bundle.</summary>
    const int Room = 16 << 20;

    static readonly string[] preloadBundleName =
    [
        "bgm", "sound", "voice_male", "voice_female", "voice_dealer", "chicken_component", "chicken_timeline",
        "boxing_timeline", "boxer_portraits", "chicken_effect", "lobby_th", "lang_th", "lang_mm", "lang_en",
    ];

    /// <summary>The bar's part for the making of the content, and how much of the bar that has filled.</summary>
    const float Making = 0.9f;

    /// <summary>What takes longest is made first: until some of it is finished, the bar creeps towards this, ever more slowly.</summary>
    const float Creeping = 0.25f, Unhurried = 20;
    float _made;

    readonly Node _Progress = new("Progress", Place.Centre(480, 60, 210, -36));
    readonly FileBar _ProgressBar = new();
    readonly Label _ProgressText = new(Look.Counter);
    readonly DetectTextLang _ProgressStatusText = new(Loading);
    readonly Panel _Warning = new(null);
    Routine? _prepared;

    public static Node Template()
    {
        var init = new SceneInit();
        init._Progress.Add(new Node("Bar", Place.Top(480, 26)) { init._ProgressBar });
        init._Progress.Add(new Node("Count", Place.Bottom(200, 28)) { init._ProgressText });
        return new Node("SceneInit")
        {
            TitleScenery.Make(),
            new Node("Login")
            {
                TitleScenery.Beside(),
                new Node("LogoAdmin", TitleScenery.Logo) { new Backdrop(Resources.Sprite("UI/logo")) { Fixed = true } },
                init._Progress,
                new Node("Status", Place.Centre(680, 46, 210, -108)) { init._Warning, new Label(Look.Outlined(22, 4, Look.Quiet)), init._ProgressStatusText },
            },
            init,
        };
    }

    protected override void Created()
    {
        LogManager.Setup();
        LogController.Open();
        if (Settings.Get("developer", 0) == 1 && Scene.Find("BenchMark") is null)
            Scene.Add(BenchMark.Template()).Stay = true;
        var client = Qel.Helper.GetClientID();
        ExceptionCollector.Setup(int.Parse(PluginInfo.LORVANTAGameID), Game.BundleVersion, Settings.Get("exception_collector_key"), client);
        ExceptionCollector.SetClientId(client);
        ActivityCollector.Setup(PluginInfo.GameCodeName, Game.BundleVersion, client);
        ActivityCollector.SendUserActivity("first_open");
        Qel.Helper.AdjustFrameRate();

        LangDB.SelectLangCode((Preferences.Has("_Lang") ? Preferences.GetString("_Lang") : Native.GetSystemLanguage()) switch
        {
            "th" => LangCode.TH,
            "my" => LangCode.MM,
            _ => LangCode.EN,
        });
        LangDB.UpdateLang();

        if (Preferences.GetInt(keyForceClearCacheByDate) < lastDateForceClearCache)
            ForceClearCacheByDate();
        Routine.Start(PostSetup.Steps());
    }

    static void ForceClearCacheByDate()
    {
        Log.Info("# Do Clear Cache #");
        Preferences.Set(keyForceClearCacheByDate, lastDateForceClearCache);
        BundleCache.ClearAll();
    }

    protected override void Started() => Run(Load());

    IEnumerable<Wait> Load()
    {
        ActivityCollector.SendUserActivity("load_bundle_begin");
        Log.Info("bundle mode == REMOTE");

        string? address = null;
        foreach (var wait in UntilDone(done => RequestEntryPoint(GetBundleEntryPoint(), found => done((address = found) is not null)), Failed))
            yield return wait;

        var loader = new RemoteBundleLoader(address!) { Making = ProgressMake };
        Game._BundleLoader = loader;
        foreach (var wait in UntilDone(loader.Setup, "Load Bundle Failed, Try Again"))
            yield return wait;
        Log.Info("setup complete");

        foreach (var wait in UntilDone(done => loader.LoadBundle(preloadBundleName, ProgressLoad, bundles => done(bundles is not null)), "Load bundle is failed", needsNetwork: true))
            yield return wait;

        yield return Prepare();
        FirebaseAT.LogEvent("bundle_complete");
        Reminders.Schedule();
        ActivityCollector.SendUserActivity("load_bundle_complete");
        Game.CurrentGame = Game.PlayGame.HILO;
        Scene.Load("Login");
    }

    /// <summary>Begins with the last report: the full bar is seen for half a second, in which the login screen's things are made ready.</summary>
    Routine Prepare()
    {
        return _prepared ??= Run(Steps());

        static IEnumerable<Wait> Steps()
        {
            if (Game._BundleLoader is { } loader)
                SoundManager.LoadClips(loader);
            yield return Wait.Frame;
            // The one that is shown finds its pictures open and its code compiled.
            _ = SceneLogin.Template();
        }
    }

    /// <summary>
    /// Tries until it succeeds: again at once, then after pauses that grow to ten seconds or end when the network is back.
    /// Downloads are not even begun without one.
    /// </summary>
    IEnumerable<Wait> UntilDone(Action<Action<bool>> attempt, string warning, bool needsNetwork = false)
    {
        for (var failures = 0; ; failures++)
        {
            if (needsNetwork && !Device.IsOnline())
            {
                Report(Offline);
                yield return Wait.Until(static () => Device.IsOnline());
            }
            if (failures == 0)
                Report(Loading);
            bool? result = null;
            attempt(good => result = good);
            yield return Wait.Until(() => result is not null);
            if (result == true)
                yield break;
            Log.Warning(warning);
            var (reason, path) = Home.Refuses(Room) is { } folder ? (Refused, folder) : (Forbidden, Home.ForbiddenFile());
            if (path is not null)
            {
                var read = false;
                Game.Dialog(string.Format(LangDB._T(reason), path), () => read = true, () => read = true, UIDialog.Type.OK);
                yield return Wait.Until(() => read);
                failures = -1;
                continue;
            }
            var online = Device.IsOnline();
            Report(online ? Failed : Offline);
            if (failures == 0)
                continue;
            var until = Clock.Now + Math.Min(10, 1 << Math.Min(failures - 1, 4));
            yield return Wait.Until(() => Clock.Now >= until || !online && Device.IsOnline());
        }
    }

    /// <summary>Tells the player; an outage stands in the log once.</summary>
    void Report(string status)
    {
        if (status == Offline && _ProgressStatusText.key_name != Offline)
            Log.Warning("No Internet, Try to Connecting...");
        _ProgressStatusText.key_name = status;
        _Warning.Material = status == Loading ? null : Look.Toast;
    }

    static string GetBundleEntryPoint()
    {
        var name = Preferences.GetInt("BUNDLE_ENTRY_POINT_KEY", 1) == 1 ? BundleInfo.EntryPoint : "latest";
        var address = string.Format(Settings.Get("bundle_entry_point"), name);
        Log.Info($" ### Get Bundle Entry Point: {address}");
        return address;
    }

    /// <summary>Hands over the address that the bundles lie below, or none.</summary>
    void RequestEntryPoint(string url, Action<string?> on_complete)
    {
        Run(Steps());

        IEnumerable<Wait> Steps()
        {
            var request = WebRequest.Get(url, patience: 30);
            yield return request;
            if (!request.Ok)
                Log.Info($"Bundle.RequestEntryPoint: {request.Error}");
            on_complete(request.Ok ? Choose(request.Text) : null);
        }

        static string? Choose(string yaml)
        {
            try
            {
                var places = new DeserializerBuilder().Build().Deserialize<Dictionary<string, string?>?>(yaml) ?? [];
                return places.TryGetValue("android", out var place) || places.TryGetValue("default", out place) ? place is { Length: > 0 } ? place : null : null;
            }
            catch (YamlException e)
            {
                Log.Info($"Bundle.RequestEntryPoint: {e.Message}");
                return null;
            }
        }
    }

    /// <summary>At the very first start the content has to be made before it can be fetched, which takes much longer.</summary>
    void ProgressMake(int percent)
    {
        _made = MathF.Max(_made + MathF.Max(0, Creeping - _made) * Clock.Delta / Unhurried, Making * percent / 100);
        _ProgressBar.Show(0, 1, _made);
    }

    public void ProgressLoad(ProgressData progress)
    {
        if (_made > 0)
            _ProgressBar.Show(0, 1, _made + (1 - _made) * (progress.LoadedFile + progress.Progress) / progress.TotalFile);
        else
            _ProgressBar.Show(progress.LoadedFile, progress.TotalFile, progress.Progress);
        _ProgressText.Text = $"{progress.LoadedFile}/{progress.TotalFile}";
        if (progress.LoadedFile == progress.TotalFile)
            Prepare();
    }
}
