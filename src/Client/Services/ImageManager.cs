using System.Globalization;
using System.Numerics;
using System.Text;
using System.Text.Json;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client.Qel;

/// <summary>Pictures of players: at once from the cache or a standard one, and later from the web when that is too old.</summary>
public static class ImageManager
{
    /// <summary>Where a picture can be had.</summary>
    public abstract record ImageData;
    public sealed record WebImageData(string url) : ImageData;

    /// <summary>Without a size it is 100 x 100.</summary>
    public sealed record FBImageData(string facebook_id, int width = 100, int height = 100, string access_token = "") : ImageData;

    /// <summary>Pictures of LINE come as web pictures; this one always has the standard picture, like those of the consoles.</summary>
    public sealed record LineImageData(string url = "") : ImageData;
    public sealed record GCImageData : ImageData;
    public sealed record GPGSImageData : ImageData;

    const int LargestSide = 4096;

    static Sprite? _DefaultImage, _DefaultImageGC, _DefaultImageGPGS;

    /// <summary>Who waits for which picture: it is fetched once for all of them.</summary>
    static readonly Dictionary<string, List<Action<Sprite>?>> Waiting = [];

    public static void Setup(Sprite? image, Sprite? image_gc = null, Sprite? image_gpgs = null) =>
        (_DefaultImage, _DefaultImageGC, _DefaultImageGPGS) = (image, image_gc ?? image, image_gpgs ?? image);

    /// <summary>
    /// The picture as far as it is here. A newer one goes to <paramref name="success"/> when it has come, named by its address;
    /// a failed download is tried again until it succeeds.
    /// </summary>
    public static Sprite? RequestImage(ImageData data, Action<Sprite>? success = null, WebLoader.Flag flag = WebLoader.Flag.IMMEDIATELY, bool default_null = false)
    {
        string key;
        switch (data)
        {
            case GCImageData:
                return _DefaultImageGC;
            case GPGSImageData:
                return _DefaultImageGPGS;
            case WebImageData web:
                Check(web.url);
                key = "www_" + StableHash(web.url).ToString(CultureInfo.InvariantCulture);
                if (!CacheImage.Find(key) && IsFirst())
                    WebLoader.LoadURLDynamic(web.url, Store, flag);
                break;
            case FBImageData fb:
                Check(fb.facebook_id);
                if (fb is { width: 0, height: 0 })
                    fb = fb with { width = 100, height = 100 };
                key = $"fb_{fb.facebook_id}_{fb.width}x{fb.height}";
                if (!CacheImage.Find(key) && IsFirst())
                    RequestFBImage(fb, Store, () => Waiting.Remove(key), flag);
                break;
            default:
                return _DefaultImage;
        }
        return CacheImage.Get(key) ?? (default_null ? null : _DefaultImage);

        bool IsFirst()
        {
            if (Waiting.TryGetValue(key, out var others))
            {
                others.Add(success);
                return false;
            }
            Waiting[key] = [success];
            return true;
        }

        void Store(WebRequest request)
        {
            Waiting.Remove(key, out var waiting);
            if (GetTexture(request.Bytes, request.Url) is not { } picture)
            {
                Log.Info($"No picture lies at {new Uri(request.Url).GetLeftPart(UriPartial.Path)}");
                return;
            }
            try
            {
                foreach (var one in waiting ?? [])
                    one?.Invoke(picture);
            }
            finally
            {
                CacheImage.Set(key, picture);
            }
        }

        static void Check(string context)
        {
            if (string.IsNullOrEmpty(context))
                throw new QelException("RequestImage: Error context is NULL or Empty");
        }
    }

    /// <summary>Asks for the picture's address first, and again with it after each failed download. Without an address it gives up.</summary>
    static void RequestFBImage(FBImageData person, Action<WebRequest> success, Action failed, WebLoader.Flag flag) =>
        RequestFBImageURL(person, url => WebLoader.LoadURLDynamic(DecodeHtmlChars(url), success, _ => RequestFBImage(person, success, failed, flag), flag), failed, flag);

    static void RequestFBImageURL(FBImageData person, Action<string> success, Action failed, WebLoader.Flag flag)
    {
        var url = new StringBuilder($"{Settings.Get("graph_service")}/{Uri.EscapeDataString(person.facebook_id)}/picture?g");
        if (person.width > 0)
            url.Append($"&width={person.width}");
        if (person.height > 0)
            url.Append($"&height={person.height}");
        url.Append("&redirect=false");
        if (person.access_token != "")
            url.Append("&access_token=").Append(Uri.EscapeDataString(person.access_token));
        WebLoader.LoadURLDynamic(url.ToString(), Answer, request =>
        {
            Log.Info($"error: {request.Error} (RequestFBImage)");
            failed();
        }, flag);

        void Answer(WebRequest request)
        {
            if (AddressIn(request.Bytes) is { } address)
            {
                success(address);
                return;
            }
            failed();
            throw new QelException("RequestFBImageURL: Error!! url is NULL or Empty");
        }
    }

    /// <summary>The place of a picture in the network's answer.</summary>
    internal static string? AddressIn(byte[] json)
    {
        try
        {
            using var answer = JsonDocument.Parse(json);
            return answer.RootElement.GetProperty("data").GetProperty("url").GetString() is { Length: > 0 } found ? found : null;
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or KeyNotFoundException)
        {
            return null;
        }
    }

    /// <summary>A PNG or JPEG; none when it is neither, or too large to be anybody's picture.</summary>
    public static Sprite? GetTexture(byte[] bytes, string name = "")
    {
        using var data = SKData.CreateCopy(bytes);
        using var codec = SKCodec.Create(data);
        if (codec is null || codec.Info.Width > LargestSide || codec.Info.Height > LargestSide)
            return null;
        // It stays packed: the lobby's news alone would take 25 MB, and a tenth of a second.
        return new(() => SKImage.FromEncodedData(bytes), name, density: 1);
    }

    public static Sprite Resize(Sprite picture, int width, int height) =>
        new(TextureScale.Bilinear(picture.Image, width, height), density: 1, picture.Name);

    /// <summary>The first picture with the second one written over a place of it, counted from its lower left corner.</summary>
    public static Sprite CombineSprite(Sprite src0, Sprite src1, Vector2 at)
    {
        var (below, above) = (src0.Image, src1.Image);
        var pixels = TextureScale.Bytes(below);
        var block = TextureScale.Bytes(above);
        var (left, top) = ((int)at.X, below.Height - (int)at.Y - above.Height);
        if (left < 0 || top < 0 || left + above.Width > below.Width || top + above.Height > below.Height)
            throw new ArgumentOutOfRangeException(nameof(at), "The second picture does not fit into the first");
        for (var y = 0; y < above.Height; y++)
            block.AsSpan(y * above.Width * 4, above.Width * 4).CopyTo(pixels.AsSpan(((top + y) * below.Width + left) * 4));
        return new(TextureScale.Picture(pixels, below.Width, below.Height), src0.Size, src0.Name);
    }

    /// <summary>Puts the characters in for sequences like &amp;#x26;.</summary>
    public static string DecodeHtmlChars(string text)
    {
        var pieces = text.Split("&#x");
        for (var i = 1; i < pieces.Length; i++)
        {
            var end = pieces[i].IndexOf(';');
            if (end > 0 && uint.TryParse(pieces[i].AsSpan(0, end), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var code))
                pieces[i] = (char)code + pieces[i][(end + 1)..];
            else
                Log.Info($"This is no character: &#x{pieces[i]}");
        }
        return string.Concat(pieces);
    }

    /// <summary>The same in every run, unlike the framework's own.</summary>
    internal static int StableHash(string text)
    {
        var hash = 2166136261u;
        foreach (var letter in Encoding.UTF8.GetBytes(text))
            hash = (hash ^ letter) * 16777619;
        return (int)hash;
    }
}
