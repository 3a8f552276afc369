using System.Globalization;
using Velmora.Engine;

namespace Velmora.Client.Qel;

/// <summary>Who this device is, and codes that invite a player.</summary>
public static class Helper
{
    /// <summary>Shared with the link service.</summary>
    public static int ReferralMask { get; set; } = 0x5A3C96;

    /// <summary>A random name that the device keeps.</summary>
    public static string GetClientID()
    {
        if (Preferences.GetString("instance_id") is { Length: > 0 } known)
            return known;
        var id = Guid.NewGuid().ToString();
        Preferences.Set("instance_id", id);
        return id;
    }

    public static string EncodeReferralID(int id) => (id ^ ReferralMask).ToString("X6");

    /// <summary>The user id in a code of six hexadecimal digits; 0 for any other text.</summary>
    public static int DecodeReferralID(string code) =>
        code.Length == 6 && int.TryParse(code, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var id) ? id ^ ReferralMask : 0;
}
