// Puts the pictures and lists that are built into the game where the program looks for them. Runs after each build.
using Velmora.Content;

if (args.Length != 2)
{
    Console.Error.WriteLine("usage: Velmora.Content CONTENT/resources PROGRAM/resources");
    return 2;
}
try
{
    var shown = 0;
    ResourceFolder.Update(args[0], args[1], ContentBuild.Pictures, (ready, all) =>
    {
        var tenth = ready * 10 / all;
        if (Interlocked.Exchange(ref shown, tenth) < tenth)
            Console.WriteLine($"Drawing pictures: {ready} of {all}");
    });
    if (PictureBuilder.MissingFonts is { } fonts)
        Console.WriteLine($"content : warning : pictures with words are drawn with another font. Please install {fonts}");
    return 0;
}
catch (Exception e)
{
    // a build shows lines of this form as its own errors
    Console.WriteLine($"content : error : {(e as AggregateException)?.InnerException?.Message ?? e.Message}");
    return 1;
}
