using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// The switches of this device, kept as bits of one stored number, and a few choices beside it. Each change is stored
/// at once.
/// </summary>
public sealed class Storage
{
    const string BoolKey = "BOOL_VALUES", LevelKey = "LEVEL_ROOM_SELECT", InviteKey = "Invite", InviteTimeKey = "InviteNextTime";
    const int Default = 2511, DefaultCapable = 3023;

    static Storage? Instance;

    int _levelRoomSelect = Preferences.GetInt(LevelKey);

    public int BoolValues { get; private set; } = Preferences.GetInt(BoolKey, Device.MemoryMB > 496 && Device.GraphicsMemoryMB > 96 && Device.Processors >= 2 ? DefaultCapable : Default);

    public static Storage GetInstance() => Instance ??= new();

    /// <summary>Reads everything anew, after the preferences were wiped.</summary>
    public static void Reset() => Instance = null;

    public bool SoundMusic { get => GetBoolValues(1); set => Switch(1, value); }
    public bool SoundEffect { get => GetBoolValues(2); set => Switch(2, value); }
    public bool SoundTalk { get => GetBoolValues(4); set => Switch(4, value); }
    public bool Vibrate { get => GetBoolValues(8); set => Switch(8, value); }

    /// <summary>The own cards are dealt face down and peeked at.</summary>
    public bool LoonCard { get => GetBoolValues(16); set => Switch(16, value); }
    public bool AdminConsole { get => GetBoolValues(32); set => Switch(32, value); }
    public bool RateUs { get => GetBoolValues(64); set => Switch(64, value); }
    public bool EnableBanner { get => GetBoolValues(128); set => Switch(128, value); }

    /// <summary>The own bit, and the ad service's switch with it, which stays off for beginners.</summary>
    public bool EnableInterstitial
    {
        get => GetBoolValues(256);
        set
        {
            Switch(256, value);
            Qel.AdMobInterstitial.Enable = Game.Me.Level >= 7 && value;
        }
    }

    public bool HightQuanlity { get => GetBoolValues(512); set => Switch(512, value); }
    public bool MinimalChat { get => GetBoolValues(1024); set => Switch(1024, value); }
    public bool LoonCardTutorial { get => GetBoolValues(2048); set => Switch(2048, value); }

    /// <summary>Quick joins sit down by themselves.</summary>
    public bool AutoSit { get => GetBoolValues(4096); set => Switch(4096, value); }
    public bool ChickenTutorial { get => GetBoolValues(8192); set => Switch(8192, value); }
    public bool ChickenSheetTutorial { get => GetBoolValues(16384); set => Switch(16384, value); }

    public int LevelRoomSelect
    {
        get => _levelRoomSelect;
        set
        {
            if (_levelRoomSelect == value)
                return;
            _levelRoomSelect = value;
            Preferences.Set(LevelKey, value);
        }
    }

    public bool GetBoolValues(int mask) => (BoolValues & mask) != 0;

    public void SetBoolValues(int mask, bool value)
    {
        BoolValues = value ? BoolValues | mask : BoolValues & ~mask;
        Preferences.Set(BoolKey, BoolValues);
    }

    void Switch(int mask, bool value)
    {
        if (GetBoolValues(mask) != value)
            SetBoolValues(mask, value);
    }

    /// <summary>Both texts end in a comma that is not stored.</summary>
    public void SetInvite(string username, string d_str, string d_time)
    {
        if (d_str.Length > 0)
        {
            d_str = d_str[..^1];
            d_time = d_time.Length > 0 ? d_time[..^1] : d_time;
        }
        Preferences.Set(InviteKey + username, d_str);
        Preferences.Set(InviteTimeKey + username, d_time);
    }

    public string[] GetInvite(string username) =>
        [Preferences.GetString(InviteKey + username), Preferences.GetString(InviteTimeKey + username)];

    public void Save() => Preferences.Save();
}
