using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Velmora.Client;

/// <summary>The text that invites a friend, with a link that tells who sent it.</summary>
public static class Referral
{
    static readonly string[] list_text =
    [
        "มาเล่น “Quenta” ด้วยกันสิ~*", "ป๊อกไม่กลัว กลัวช้า เข้ามาเลย !!", "แหม่ม คิง เอซ หรอคิดจะสู้ มาล้มสิ !!",
        "ขาขาด!! เข้ามาเติมหน่อย~*", "เข้ามาเลยรับรองไม่มีคำว่าเหงา ~*", "รับชิปฟรีมากมาย ไม่มีเบื่อ เข้ามาสิ",
    ];

    static readonly JsonSerializerOptions Plain = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public static string GetRandomText() => list_text[Random.Shared.Next(list_text.Length)];

    public static string MakeURL()
    {
        var me = Game.Me;
        var data = JsonSerializer.Serialize(new
        {
            name = $"{me.FirstName} {me.LastName}",
            picture = Game._LoginData.LineUrl is { Length: > 0 } line ? line : Game._LoginData.FBUrl ?? "",
            referral_code = Qel.Helper.EncodeReferralID(me.UserID),
        }, Plain);
        // The link service reads plain letters only: others travel by their numbers.
        var plain = string.Concat(data.Select(static c => char.IsAscii(c) ? $"{c}" : $"\\u{(int)c:x4}"));
        var payload = Convert.ToBase64String(Encoding.ASCII.GetBytes(plain)).Replace("+", "%2b").Replace("/", "%2f").Replace("=", "%3d");
        return $"{GetRandomText()} \n{Settings.Get("link_service")}/r.php/{PluginInfo.LORVANTAGameID}/invite?data={payload}";
    }

    /// <summary>Hands the invitation to the system's way of sharing.</summary>
    public static void Share()
    {
        Qel.Native.ShareText(MakeURL(), "Share", "Share");
        Qel.FirebaseAT.LogEvent("ShareReferralCode");
    }
}
