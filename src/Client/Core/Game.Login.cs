using Velmora.Engine;

namespace Velmora.Client;

// Who signs in, and to which server.
public static partial class Game
{
    /// <summary>What the login screens fill in and the login message carries.</summary>
    public sealed class LoginData
    {
        /// <summary>"fb" Facebook, "ln" LINE, "ap" Apple, "g2" our own account service.</summary>
        public string LoginType = "";
        public string Id = "";

        /// <summary>As the web services name who plays.</summary>
        public string User => LoginType + "@" + Id;

        /// <summary>The method's access token. Never logged, never stored here.</summary>
        public string Pwd = "";
        public string FirstName = "", MiddleName = "", LastName = "", Gender = "none", LineUrl = "";

        /// <summary>Where the own picture lies. It counts only for the <see cref="Id"/> that it came with: who signs in again isn't told it anew.</summary>
        public string? FBUrl
        {
            get => _FBUrl.Id == Id ? _FBUrl.Url : null;
            set => _FBUrl = (Id, value);
        }

        (string Id, string? Url) _FBUrl;

        public int ReferralId;

        /// <summary>This device. The server lets only one at a time play with an account.</summary>
        public string ClientId = Qel.Helper.GetClientID();
        public int ServerSelect;
        public string Platform = "android";
        public int NewbiePackageTimeLeft;

        /// <summary>When the server said how many seconds were left.</summary>
        public double NewbiePackageTold;
        public bool NewbiePackage, FirstPurchasePackage;

        public void Reset()
        {
            LoginType = Id = Pwd = FirstName = MiddleName = LastName = LineUrl = "";
            Gender = "none";
            NewbiePackage = FirstPurchasePackage = false;
        }
    }

    /// <summary>For a player whose sign-in service tells no name.</summary>
    public static string defaultDisplayName => LangDB._T("ไม่ระบุ");

    public sealed record ServerConfig(string Host, int Port, string Name);

    static readonly ServerConfig[] _ServerConfig = Array.ConvertAll(["local", "release", "beta", "alpha"], (string name) =>
        Settings.Get("server_" + name).Split(':') is [var host, var port] ? new ServerConfig(host, int.Parse(port), name)
            : throw new FormatException($"The setting server_{name} is no host:port"));

    public static ServerConfig GetServerConfig(int index) => _ServerConfig[Math.Clamp(index, 0, _ServerConfig.Length - 1)];

    /// <summary>Points a row somewhere else, for a build or a test with a server of its own.</summary>
    public static void SetServerConfig(int index, ServerConfig row) => _ServerConfig[index] = row;

    public static readonly LoginData _LoginData = new();

    /// <summary>For the own picture, which may come late: nothing is done with it once somebody else signs in.</summary>
    internal static Action<Sprite> ForThisLogin(Action<Sprite> show)
    {
        var id = _LoginData.Id;
        return picture =>
        {
            if (_LoginData.Id == id)
                show(picture);
        };
    }

    /// <summary>The chosen row of the server table.</summary>
    public static int ServerSelect { get; set; } = Preferences.GetInt("SeverSelect", 1);

    /// <summary>News come from the release feed.</summary>
    public static bool RelVersion => ServerSelect == 3;

    /// <summary>After a Facebook sign-in, go on to the game server.</summary>
    public static bool LoginToServerAfter { get; set; }

    /// <summary>Set by the daily card game, cleared by the next join of a room.</summary>
    public static bool IsDoLogin { get; set; }

    // The offers arrive with the sign-in and are kept with it.
    public static int NewbiePackageTimeLeft
    {
        get => _LoginData.NewbiePackageTimeLeft;
        set => (_LoginData.NewbiePackageTimeLeft, _LoginData.NewbiePackageTold) = (value, Clock.Now);
    }

    /// <summary>Seconds that the newbie package is still on offer; 0 when it is not.</summary>
    public static float NewbiePackageLeft => NewbiePackage ? Math.Max(0, NewbiePackageTimeLeft - (float)(Clock.Now - _LoginData.NewbiePackageTold)) : 0;
    public static bool NewbiePackage { get => _LoginData.NewbiePackage; set => _LoginData.NewbiePackage = value; }
    public static bool FirstPurchasePackage { get => _LoginData.FirstPurchasePackage; set => _LoginData.FirstPurchasePackage = value; }

    public static void ResetLoginData()
    {
        var data = _LoginData;
        data.LoginType = data.Id = data.Pwd = data.FirstName = data.MiddleName = data.LastName = data.Gender = data.LineUrl = "";
    }

    public static void ResetOncePurchase() => NewbiePackage = FirstPurchasePackage = false;

    public static bool IsBindAll => _User?.Data is { isBindLorvanta: true, isBindLine: true };
}
