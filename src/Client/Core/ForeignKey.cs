using System.Security.Cryptography;
using System.Text;

namespace Velmora.Client;

/// <summary>
/// Names from the server or the news document that become a setting's key or a file's name. An ordinary name stays as it
/// is; one that would leave the folder or overwrite a setting of ours becomes a hash.
/// </summary>
public static class ForeignKey
{
    /// <summary>How settings of the client itself begin, and the rest of them by their whole names.</summary>
    static readonly string[] OwnBeginnings = ["_", "Invite", "desktop_"];

    static readonly HashSet<string> Own = new(StringComparer.OrdinalIgnoreCase)
    {
        "BOOL_VALUES", "sound_bgm", "sound_effect", "sound_talk", "ForceClearCacheByDate", "BUNDLE_ENTRY_POINT_KEY", "BUNDLE_LOADED",
        "SeverSelect", "tutorial", "sysString", "LoginType", "LoggedInUserName", "IsLatestVersion", "new_version",
        "TOSConfirmed", "userlogin", "instance_id", "PiggybankCurrent", "LEVEL_ROOM_SELECT", "LOG_CONTROLLER_ENABLED", "RateUsTime",
        "TutoChangeGame", "seen_daily", "hotdeal_buy_date", "Piggybank_LastBuy_Time", "iap_server_id", "user_id",
    };

    public static string Safe(string name) =>
        name is { Length: > 0 and <= 100 } && name[0] != '.' && name.All(IsPlain)
            && !Own.Contains(name) && !Array.Exists(OwnBeginnings, own => name.StartsWith(own, StringComparison.OrdinalIgnoreCase))
            ? name : "h" + Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(name)).AsSpan(0, 16));

    static bool IsPlain(char c) => char.IsAsciiLetterOrDigit(c) || c is '-' or '_' or '.' or '@';
}
