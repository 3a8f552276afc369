using System.Runtime.InteropServices;
using Velmora.Engine;

namespace Velmora.Client;

public static partial class Game
{
    /// <summary>Leads to the support page, with what belongs into a report ready to be pasted.</summary>
    public static void ReportProblem()
    {
        SetStringToClipboard(GetDeviceInfo());
        ShowNotify(LangDB._T("คัดลอกข้อมูลเครื่องแล้ว วางในหน้าแจ้งปัญหาได้เลยค่ะ"));
        Browser.Open(Settings.SupportPage);
    }

    /// <summary>What a player sends to the support: who he is, and what the game runs on.</summary>
    public static string GetDeviceInfo() => string.Join('\n',
        $"UID: {Me.UserID}",
        $"Game Version: {BundleVersion}",
        "Device",
        "Type: Desktop",
        "Graphic",
        Device.Graphics,
        "OS",
        $"Name: {RuntimeInformation.OSDescription}",
        $"Family: {(OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "MacOSX" : "Linux")}",
        "Processor",
        $"Count: {Device.Processors}",
        "Frequency: 0",
        $"Type: {RuntimeInformation.ProcessArchitecture}",
        "Support",
        $"Audio: {AudioSource.Device is { Silent: false }}",
        "ImageEffect: True",
        "Vibration: False");
}
