using Velmora.Engine;

namespace Velmora.Client.Qel;

/// <summary>Pictures of players and pages, from the web or from its cache.</summary>
public static class ImageManager
{
    public abstract record ImageData;
    public sealed record FBImageData(string facebook_id) : ImageData;
    public sealed record LineImageData(string url) : ImageData;
    public sealed record WebImageData(string url) : ImageData;

    public static Func<ImageData, Action<Sprite>, Sprite?>? Backend { get; set; }

    /// <summary>The picture as the cache has it, or none. A newer one comes later, if there is one.</summary>
    public static Sprite? RequestImage(ImageData image, Action<Sprite> loaded) => Backend?.Invoke(image, loaded);
}

/// <summary>Keeps pictures under a name between runs.</summary>
public static class CacheImage
{
    /// <summary>Called with no picture when the kept one is to be deleted.</summary>
    public static Action<string, Sprite?>? Backend { get; set; }

    public static void Set(string name, Sprite? picture)
    {
        if (name != "")
            Backend?.Invoke(name, picture);
    }

    public static void Delete(string name) => Set(name, null);
}
