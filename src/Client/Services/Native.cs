namespace Velmora.Client.Qel;

/// <summary>What the system around the program offers.</summary>
public static class Native
{
    public static string GetSystemLanguage() => Phone.Native?.SystemLanguage ?? "";
    public static int GetApiLevel() => Phone.Native?.ApiLevel ?? int.MaxValue;
    public static string GetAndroidId() => Phone.Native?.DeviceId ?? "unknown";
    public static bool IsAppInstalled(string package_name) => Phone.Native?.IsAppInstalled(package_name) == true;
    public static void Launch(string package_name) => Phone.Native?.Launch(package_name);
    public static void ShareText(string text, string subject, string label) => Phone.Native?.ShareText(text, subject, label);

    public static string GetStringFromPasteboard() => Phone.Native?.Clipboard ?? "";

    public static void SetStringToPasteboard(string text)
    {
        if (Phone.Native is { } native)
            native.Clipboard = text;
    }
}
