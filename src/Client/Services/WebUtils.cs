namespace Velmora.Client;

/// <summary>What a web page would tell of the place that it shows the game in. A program of its own has none, and offers every way in.</summary>
public static class WebUtils
{
    public static string? GetURLParameter(string value) => null;
    public static string? GetPlayEnv() => null;
    public static bool IsFBCanvas() => string.IsNullOrEmpty(GetPlayEnv());
    public static bool IsLorvantaCanvas() => string.IsNullOrEmpty(GetPlayEnv());
}
