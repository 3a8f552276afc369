namespace Velmora.Client.Qel;

/// <summary>What the system around the program offers. The desktop program plugs it in.</summary>
public static class Native
{
    public static Func<string>? ReadClipboard { get; set; }
    public static Action<string>? WriteClipboard { get; set; }


    public static string GetStringFromPasteboard() => ReadClipboard?.Invoke() ?? "";
    public static void SetStringToPasteboard(string text) => WriteClipboard?.Invoke(text);
}
