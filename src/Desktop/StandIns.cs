using System.Text.Json;
using Velmora.Client;
using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Desktop;

/// <summary>
/// A desktop has none of a phone's services. These do what the game expects of them, so that all of its paths run here; the
/// settings can make each of them fail or never answer. A build for a phone replaces this folder and nothing else.
/// </summary>
static class StandIns
{
    public static void PlugIn()
    {
        Phone.Analytics = new Analytics();
        Phone.RemoteConfig = new RemoteConfig();
        Phone.Messaging = new Messaging();
        Phone.Attribution = new Attribution();
        Phone.Notices = new Notices();
        Phone.Native = new Computer();
        Phone.Facebook = new FacebookKit();
        Phone.Line = new LineKit();
        Phone.Ads = new AdKit();
        Phone.Billing = new StoreKit();
    }

    /// <summary>The answer of a service, in the way that the settings want it.</summary>
    public static Task<T> Answer<T>(string service, T answer) => Client.Settings.Get("answer_" + service, "works") switch
    {
        "never" => new TaskCompletionSource<T>().Task,
        "fails" => Task.FromException<T>(new InvalidOperationException($"The settings let {service} fail")),
        _ => Task.FromResult(answer),
    };
}

/// <summary>Sends the events to our own server, which lists them.</summary>
sealed class Analytics : IAnalytics
{
    readonly string _address = Client.Settings.Get("analytics");
    readonly Dictionary<string, string> _properties = [];
    string _user = "";
    bool _collects;

    public Task<bool> CheckDependencies() => StandIns.Answer("analytics", true);
    public void EnableCollection() => _collects = true;
    public void SetUserId(string user) => _user = user;
    public void SetUserProperty(string name, string value) => _properties[name] = value;

    public void LogEvent(string name, IReadOnlyList<FirebaseAT.ParamData> parameters)
    {
        if (!_collects)
            return;
        using var text = new MemoryStream();
        using (var json = new Utf8JsonWriter(text))
        {
            json.WriteStartObject();
            json.WriteString("event", name);
            json.WriteString("user", _user);
            json.WriteStartObject("parameters");
            foreach (var parameter in parameters)
                switch (parameter.type)
                {
                    case FirebaseAT.ValueType.STRING:
                        json.WriteString(parameter.name, (string)parameter.value);
                        break;
                    case FirebaseAT.ValueType.LONG:
                        json.WriteNumber(parameter.name, Convert.ToInt64(parameter.value));
                        break;
                    default:
                        json.WriteNumber(parameter.name, Convert.ToDouble(parameter.value));
                        break;
                }
            json.WriteEndObject();
            json.WriteStartObject("properties");
            foreach (var (property, value) in _properties)
                json.WriteString(property, value);
            json.WriteEndObject();
            json.WriteEndObject();
        }
        WebRequest.PostJson(_address, text.ToArray());
    }
}

/// <summary>A line "remote_KEY" of the settings is what the maker has changed from afar.</summary>
sealed class RemoteConfig : IRemoteConfig
{
    readonly Dictionary<string, string> _values = [];
    bool _active;

    public Task SetDefaults(IReadOnlyDictionary<string, object> values)
    {
        foreach (var (key, value) in values)
            _values[key] = value.ToString() ?? "";
        return Task.CompletedTask;
    }

    public Task<IRemoteConfig.Fetched> Fetch() => StandIns.Answer("remote_config", new IRemoteConfig.Fetched(IRemoteConfig.Status.Success, Clock.Local));

    public Task Activate()
    {
        _active = true;
        return Task.CompletedTask;
    }

    public string GetString(string key)
    {
        var standard = _values.GetValueOrDefault(key, "");
        return _active ? Client.Settings.Get("remote_" + key, standard) : standard;
    }
}

/// <summary>Gives this installation a token; nobody sends anything to it.</summary>
sealed class Messaging : IMessaging
{
    public event Action<string>? TokenReceived;
    public event Action<IMessaging.Message>? MessageReceived { add { } remove { } }

    public async Task<string> GetToken()
    {
        var token = Preferences.GetString("desktop_push_token");
        if (token == "")
            Preferences.Set("desktop_push_token", token = Guid.NewGuid().ToString("N"));
        var answer = StandIns.Answer("messaging", token);
        Routine.Start(Tell());
        return await answer;

        IEnumerable<Wait> Tell()
        {
            yield return Wait.Frame;
            yield return Wait.Until(() => answer.IsCompleted);
            if (answer.IsCompletedSuccessfully)
                TokenReceived?.Invoke(answer.Result);
        }
    }
}

/// <summary>No advertisement leads to a desktop program; its log shows what a service would hear.</summary>
sealed class Attribution : IAttribution
{
    public void Start(Adjust.AdjustArgs app, Adjust.LogLevel level, bool production) { }
    public void SetDeviceToken(string token) { }
    public void TrackRevenue(string eventToken, double price, string currency) => Log.Info($"Attribution: a purchase of {price} {currency}");
}

sealed class Computer : INative
{
    public string SystemLanguage => Engine.SystemLanguage.Preferred;
    public int ApiLevel => int.MaxValue;
    public string DeviceId => "unknown";

    public string Clipboard
    {
        get => WindowLoop.Window?.Clipboard ?? "";
        set
        {
            if (WindowLoop.Window is { } window)
                window.Clipboard = value;
        }
    }

    /// <summary>Whoever wants to share a text pastes it where it belongs.</summary>
    public void ShareText(string text, string subject, string label)
    {
        Clipboard = text;
        Game.ShowNotify(LangDB._T("คัดลอกข้อความแล้ว นำไปวางส่งให้เพื่อนได้เลยค่ะ"));
    }

    public bool IsAppInstalled(string package) => false;
    public void Launch(string package) { }
}
