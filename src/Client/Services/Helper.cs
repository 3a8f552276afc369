using System.Globalization;
using Velmora.Engine;

namespace Velmora.Client.Qel;

/// <summary>Who this device is, and codes that invite a player.</summary>
public static class Helper
{
    /// <summary>24 bits, the same in every client that exchanges codes.</summary>
    static readonly int ReferralMask = int.Parse(Settings.Get("referral_mask"), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture);

    /// <summary>The device's own id, or a random one that it keeps.</summary>
    public static string GetClientID()
    {
        if (Native.GetAndroidId() is { Length: > 0 } own and not "unknown")
            return own;
        if (Preferences.GetString("instance_id") is { Length: > 0 } known)
            return known;
        var id = Guid.NewGuid().ToString();
        Preferences.Set("instance_id", id);
        return id;
    }

    /// <summary>60 frames a second, which the window's loop has on any machine.</summary>
    public static void AdjustFrameRate() { }

    public static string EncodeReferralID(int id) => (id ^ ReferralMask).ToString("X6");

    /// <summary>The user id in a code of six hexadecimal digits; 0 for any other text.</summary>
    public static int DecodeReferralID(string code) =>
        code.Length == 6 && OnlyHexInString(code) ? int.Parse(code, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture) ^ ReferralMask : 0;

    public static bool OnlyHexInString(string hex_string) => hex_string.Length > 0 && hex_string.All(char.IsAsciiHexDigit);
}
