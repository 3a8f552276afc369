/*
 * Passes calls on to the phone plugged in as Phone.Native and puts a plain answer in place of a
 * missing one, so that callers need no null checks; Open builds on two of these calls.
 */
namespace Velmora.Client.Qel;

/// <summary>What the system around the program offers.</summary>
public static class Native
{
    public static string GetSystemLanguage() => Phone.Native?.SystemLanguage ?? "";
    /// <summary>
    /// Without a phone the highest number comes back, so a check for a minimum level passes.
    /// </summary>
    public static int GetApiLevel() => Phone.Native?.ApiLevel ?? int.MaxValue;
    public static string GetAndroidId() => Phone.Native?.DeviceId ?? "unknown";
    /// <summary>
    /// No phone counts as not installed, so Open then goes to the browser.
    /// </summary>
    public static bool IsAppInstalled(string package_name) => Phone.Native?.IsAppInstalled(package_name) == true;
    public static void Launch(string package_name) => Phone.Native?.Launch(package_name);

    /// <summary>Another app of the maker's: starts it, or leads to where it can be had.</summary>
    public static void Open(string package_name)
    {
        if (IsAppInstalled(package_name))
            Launch(package_name);
        else
            Browser.Open($"market://details?id={package_name}");
    }

    public static void ShareText(string text, string subject, string label) => Phone.Native?.ShareText(text, subject, label);

    public static string GetStringFromPasteboard() => Phone.Native?.Clipboard ?? "";

    public static void SetStringToPasteboard(string text)
    {
        if (Phone.Native is { } native)
            native.Clipboard = text;
    }
}
