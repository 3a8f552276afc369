using System.Globalization;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client.Qel;

/// <summary>Keeps pictures of players as files. For an hour after it was stored, a picture needs no new download in this run.</summary>
public static class CacheImage
{
    const string TimeFormat = "yyyy-MM-dd HH:mm:ss";
    const double Lifetime = 3600;

    /// <summary>Most are of people whom the player has met once.</summary>
    const int DaysKept = 30;

    /// <summary>What was stored in this run.</summary>
    static readonly HashSet<string> cache = [];

    /// <summary>Stores a picture; none takes the stored one away.</summary>
    public static void Set(string name, Sprite? picture)
    {
        if (name == "")
            return;
        try
        {
            if (picture is null)
            {
                File.Delete(FileOf(name));
                cache.Remove(name);
                Preferences.Delete(ForeignKey.Safe(name));
                return;
            }
            if (cache.Count == 0)
                DeleteOld();
            SaveImage(name, picture);
            SetCacheMem(name);
            UpdateCacheTime(name);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidOperationException)
        {
            Log.Info($"The picture {name} is not stored: {e.Message}");
        }
    }

    public static void Delete(string name) => Set(name, null);

    internal static void DeleteOld()
    {
        foreach (var file in Directory.GetFiles(Folder, "*" + Ending))
            if (File.GetLastWriteTimeUtc(file) < DateTime.UtcNow.AddDays(-DaysKept))
                Delete(Path.GetFileName(file)[..^Ending.Length]);
    }

    /// <summary>The stored picture, however old.</summary>
    public static Sprite? Get(string name) => LoadImage(name);

    public static bool Find(string name) => GetCacheMem(name) && IsInCacheTime(name);

    public static void SetCacheMem(string name)
    {
        if (name != "")
            cache.Add(name);
    }

    public static bool GetCacheMem(string name) => cache.Contains(name);

    public static void UpdateCacheTime(string name) => SetCacheTime(name, Clock.Local.AddSeconds(Lifetime).ToString(TimeFormat, CultureInfo.InvariantCulture));

    public static bool IsInCacheTime(string name) =>
        DateTime.TryParseExact(GetCacheTime(name), TimeFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var end) && end > Clock.Local;

    public static string GetCacheTime(string name) => Preferences.GetString(ForeignKey.Safe(name));
    public static void SetCacheTime(string name, string text) => Preferences.Set(ForeignKey.Safe(name), text);

    static void SaveImage(string name, Sprite picture)
    {
        using var file = Pack(picture.Image) ?? throw new InvalidOperationException("it can't be encoded");
        File.WriteAllBytes(FileOf(name), file.AsSpan());
    }

    /// <summary>As PNG. The game stands still meanwhile: one that came as such is kept as it is, all others are packed quickly, not tightly.</summary>
    static SKData? Pack(SKImage picture)
    {
        if (picture.EncodedData is { } came && came.AsSpan() is [0x89, (byte)'P', (byte)'N', (byte)'G', ..])
            return came;
        using var bitmap = SKBitmap.FromImage(picture);
        using var pixels = bitmap?.PeekPixels();
        return pixels?.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 1));
    }

    static Sprite? LoadImage(string name)
    {
        var file = FileOf(name);
        try
        {
            return File.Exists(file) ? ImageManager.GetTexture(File.ReadAllBytes(file)) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Info(e.Message);
            return null;
        }
    }

    const string Ending = "_avatar.png";

    static string Folder => Directory.CreateDirectory(Path.Combine(Home.Cache, "pictures")).FullName;
    static string FileOf(string name) => Path.Combine(Folder, ForeignKey.Safe(name) + Ending);
}
