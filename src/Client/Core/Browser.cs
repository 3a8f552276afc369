using System.ComponentModel;
using System.Diagnostics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// The one way out of the game to an address. Addresses come from servers, messages and other players, and on a desktop
/// "open" also starts programs: only complete http and https addresses get through.
/// </summary>
public static class Browser
{
    /// <summary>Hands an approved address to the system.</summary>
    public static Action<Uri> Launch { get; set; } = static address =>
        Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true })?.Dispose();

    /// <summary>False: it was refused, or the system knows no browser.</summary>
    public static bool Open(string? address)
    {
        if (address is not null && address.StartsWith("market:", StringComparison.OrdinalIgnoreCase))
            address = Settings.StorePage;
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme != Uri.UriSchemeHttps && uri.Scheme != Uri.UriSchemeHttp)
        {
            Log.Warning($"This address is not opened: {address}");
            return false;
        }
        try
        {
            Launch(uri);
            return true;
        }
        catch (Exception e) when (e is Win32Exception or InvalidOperationException or FileNotFoundException)
        {
            Log.Warning($"No browser opens {uri}: {e.Message}");
            Qel.Native.SetStringToPasteboard(uri.AbsoluteUri);
            Game.ShowNotify(LangDB._T("ไม่พบเบราว์เซอร์ในเครื่องนี้ คัดลอกลิงก์ไว้ให้แล้วค่ะ"));
            return false;
        }
    }
}
