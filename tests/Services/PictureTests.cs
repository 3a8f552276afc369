/*
 * Checks how ImageManager fetches, shares and resizes pictures, and how CacheImage keeps them on
 * the disk. Ask returns what is at hand at once and passes _came.Add as the callback, so a test
 * compares three things: the returned sprite, the number of callbacks and the requests that
 * FakeWeb has noted. Time is moved by Clock.Step or Loop.Pass, and the latter also runs the
 * waiting retries. Png makes the small pictures that the web serves.
 */
using SkiaSharp;
using Velmora.Client;
using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Tests;

public class PictureTests : ScreenTest
{
    readonly FakeWeb _web = new();
    readonly List<Sprite> _came = [];

    /// <summary>
    /// Pixels are given row by row: in a picture two wide, the third is at (0, 1). Without any, all
    /// are red; otherwise there must be at least width times height.
    /// </summary>
    internal static byte[] Png(int width, int height, params SKColor[] pixels)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        for (var i = 0; i < width * height; i++)
            bitmap.SetPixel(i % width, i / width, pixels.Length > 0 ? pixels[i] : SKColors.Red);
        return bitmap.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }

    Sprite? Ask(ImageManager.ImageData data, bool default_null = true) => ImageManager.RequestImage(data, _came.Add, default_null: default_null);

    [Fact]
    public void APictureIsKeptForAnHourAndShownLongerThanThat()
    {
        _web.On("/anna.png", () => (200, Png(3, 2)));
        var anna = new ImageManager.WebImageData("http://localhost/anna.png");
        Assert.Equal(3, Ask(anna)!.Image.Width);
        Assert.Equal(3, Ask(anna)!.Image.Width);
        // The second request was answered from what is kept, with neither a download nor a
        // callback.
        Assert.Equal((1, 1), (_web.Asked.Count, _came.Count));

        // One second past the hour the picture is fetched again, which also brings a second
        // callback.
        Clock.Step(3601);
        Assert.NotNull(Ask(anna));
        Assert.Equal((2, 2), (_web.Asked.Count, _came.Count));
    }

    [Fact]
    public void AFailedDownloadIsTriedAgainAfterTenSeconds()
    {
        // Two ways to fail before the picture comes: a 404, and status 0, which FakeWeb turns into
        // an exception as if there were no line.
        var answers = new Queue<(int, byte[])>([(404, []), (0, []), (200, Png(1, 1))]);
        _web.On("/bob.png", answers.Dequeue);
        Assert.Null(Ask(new ImageManager.WebImageData("http://localhost/bob.png")));
        Loop.Pass(9.9);
        Assert.Single(_web.Asked);
        // 9.9 and 0.2 make 10.1 seconds, just past the wait of ten. The second failure starts a
        // new wait of the same length.
        Loop.Pass(0.2);
        Assert.Equal(2, _web.Asked.Count);
        Loop.Pass(10.1);
        Assert.Equal((3, 1), (_web.Asked.Count, _came.Count));
    }

    [Fact]
    public void ManyWaitForOneDownload()
    {
        var answers = new Queue<(int, byte[])>([(404, []), (200, Png(1, 1))]);
        _web.On("/carl.png", answers.Dequeue);
        // The first request fails and the others join its wait, so one retry serves all five
        // callbacks.
        for (var i = 0; i < 5; i++)
            Ask(new ImageManager.WebImageData("http://localhost/carl.png"));
        Loop.Pass(10.1);
        Assert.Equal((2, 5), (_web.Asked.Count, _came.Count));
    }

    [Fact]
    public void WhatIsNoPictureIsNotKept()
    {
        _web.On("/text", "a page");
        var text = new ImageManager.WebImageData("http://localhost/text");
        Assert.Null(Ask(text));
        // A reply that is no picture starts no wait of ten seconds: asking again sends a second
        // request right away.
        Assert.Null(Ask(text));
        Assert.Equal((2, 0), (_web.Asked.Count, _came.Count));
    }

    [Fact]
    public void TheNetworkIsAskedForTheAddressFirst()
    {
        _web.On("/77/picture", """{"data":{"url":"http://localhost/p&#x3f;a=1"}}""").On("/p?a=1", () => (200, Png(2, 2)));
        // Sizes of 0 become 100 by 100, both in the request and in the name in the cache. The
        // address in the reply has its question mark written as a character sequence, which must
        // be decoded before the download.
        Assert.NotNull(Ask(new ImageManager.FBImageData("77", 0, 0)));
        Assert.Equal(["/77/picture?g&width=100&height=100&redirect=false", "/p?a=1"], _web.Asked);
        Assert.Equal("http://localhost/p?a=1", Assert.Single(_came).Name);
        Assert.True(CacheImage.Find("fb_77_100x100"));
        Assert.Throws<QelException>(() => Ask(new ImageManager.FBImageData("")));
    }

    [Fact]
    public void APictureWithoutAnAddressIsAskedForAgainNextTime()
    {
        var answers = new Queue<(int, byte[])>([(404, []), (200, "{}"u8.ToArray()), (200, """{"data":{"url":"http://localhost/dao.png"}}"""u8.ToArray())]);
        _web.On("/78/picture", answers.Dequeue).On("/dao.png", () => (200, Png(1, 1)));
        var dao = new ImageManager.FBImageData("78");
        Assert.Null(Ask(dao));
        Loop.Pass(10.1);
        Assert.Null(Ask(dao));
        // Takes the reported exception off the list, or Dispose would fail the test with it.
        Expect<QelException>();
        Assert.NotNull(Ask(dao));
    }

    [Fact]
    public void PicturesAreKeptAsPngForAMonth()
    {
        var red = new SKColor(200, 0, 0);
        var png = Png(2, 1, red, red);
        using var image = SKImage.FromEncodedData(png);
        using var jpeg = image.Encode(SKEncodedImageFormat.Jpeg, 100);
        byte[][] sources = [png, jpeg.ToArray()];
        // Whatever format comes in, PNG is stored. The range of 198 to 202 leaves room for the
        // losses of JPEG.
        foreach (var source in sources)
        {
            CacheImage.Set("kept", ImageManager.GetTexture(source));
            using var kept = SKBitmap.Decode(Path.Combine(Home.Cache, "pictures", "kept_avatar.png"));
            using var codec = SKCodec.Create(Path.Combine(Home.Cache, "pictures", "kept_avatar.png"));
            Assert.Equal((SKEncodedImageFormat.Png, 2), (codec.EncodedFormat, kept.Width));
            Assert.InRange(kept.GetPixel(1, 0).Red, 198, 202);
        }
        // Age is judged by the time of the file's last write, so setting it back 31 days is enough
        // to have it deleted.
        File.SetLastWriteTimeUtc(Path.Combine(Home.Cache, "pictures", "kept_avatar.png"), DateTime.UtcNow.AddDays(-31));
        CacheImage.DeleteOld();
        Assert.Equal((null, ""), (CacheImage.Get("kept"), CacheImage.GetCacheTime("kept")));
    }

    [Fact]
    public void NamesOfOthersNeverLeaveTheFolder()
    {
        var picture = ImageManager.GetTexture(Png(1, 1))!;
        var before = Directory.GetFiles(Home.Cache).Length;
        // A name with steps out of the folder can still be found by that name, but leaves no new
        // file beside the pictures folder. Dots, dashes, underscores and @ stay as they are in the
        // file name.
        CacheImage.Set("../../evil", picture);
        CacheImage.Set("a.b-c_d@e", picture);
        Assert.NotNull(CacheImage.Get("../../evil"));
        Assert.Equal(before, Directory.GetFiles(Home.Cache).Length);
        Assert.True(File.Exists(Path.Combine(Home.Cache, "pictures", "a.b-c_d@e_avatar.png")));

        // An account may have any name, also one of our settings'.
        Preferences.Set("LoginType", 4);
        // Storing and deleting a picture under the name of a setting must leave the setting's
        // value alone.
        CacheImage.Set("LoginType", picture);
        CacheImage.Delete("LoginType");
        Assert.Equal(4, Preferences.GetInt("LoginType"));
        // Searches the client's code for identifiers used as keys, then for the literal names
        // given to these or passed directly. ForeignKey.Safe must change each such name: one that
        // it returns as it is could also be an account's, and a new setting of that kind fails
        // here.
        var constants = string.Join('|', Repository.Names("""\b(?:Preferences|Moments)\.\w+\((?:\w+\.)?([A-Za-z]\w+)""").Distinct());
        var settings = Repository.Names($"""\b(?:(?:Preferences|Moments)\.\w+\(|(?:{constants}) = )"(\w+)"[,;)]""");
        Assert.Equal([], settings.Distinct().Where(static name => ForeignKey.Safe(name) == name));

        CacheImage.Delete("a.b-c_d@e");
        Assert.Null(CacheImage.Get("a.b-c_d@e"));
        Assert.False(CacheImage.Find("a.b-c_d@e"));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    public void ResizingBlendsNeighbours(int processors)
    {
        var before = Device.Processors;
        // Both runs must give the same pixels, however many processors there are. The value is
        // static, so it is put back at the end.
        Device.Processors = processors;
        var black = new SKColor(0, 0, 0);
        var source = ImageManager.GetTexture(Png(2, 2, black, new(200, 0, 0), new(0, 100, 0), new(200, 100, 0)))!;
        using var result = SKBitmap.FromImage(ImageManager.Resize(source, 4, 4).Image);
        // Halfway across is half of the way from one pixel to the next.
        Assert.Equal(black, result.GetPixel(0, 0));
        // Each pixel steps (2 - 1) / 4 of the way through the source. Pixel (2, 2) lies at 0.5 and
        // 0.5, so red is half of 200 and green half of 100; (3, 1) lies at 0.75 and 0.25, which
        // gives 150 and 25.
        Assert.Equal(new SKColor(100, 50, 0), result.GetPixel(2, 2));
        Assert.Equal(new SKColor(150, 25, 0), result.GetPixel(3, 1));

        // A source of one pixel has no neighbour to blend with, and the last pixel must not read
        // beyond it.
        using var narrow = SKBitmap.FromImage(ImageManager.Resize(ImageManager.GetTexture(Png(1, 1))!, 80, 80).Image);
        Assert.Equal(SKColors.Red, narrow.GetPixel(79, 79));
        Device.Processors = before;
    }

    /// <summary>
    /// A sequence without valid digits or without its semicolon is not decoded: it loses its
    /// opening "&amp;#x", and the rest stays as text.
    /// </summary>
    [Theory]
    [InlineData("a&#x41;b", "aAb")]
    [InlineData("&#xZZ;", "ZZ;")]
    [InlineData("&#x26", "26")]
    public void CharactersInSequences(string text, string expected) => Assert.Equal(expected, ImageManager.DecodeHtmlChars(text));
}
