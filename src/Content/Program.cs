// Makes the content of a program: runs after each build, and takes no time where nothing changed.
using Velmora.Content;

if (args is ["measure", ..])
{
    Measure.Run("content", args.Length > 1 ? args[1] : "", Console.WriteLine);
    return 0;
}
if (args is not (["icon", _, _] or [_, _] or [_, _, "later" or "awaited"] or [_, _, "published", _]))
{
    Console.Error.WriteLine("usage: Velmora.Content CONTENT PROGRAM [later|awaited], the folders of the sources and of the program, whose server may make the bundles later, while somebody waits for them\n       Velmora.Content CONTENT PROGRAM published linux|win|osx, with the letters for a program that is copied to another machine\n       Velmora.Content icon SVG ICO, a program's icon\n       Velmora.Content measure [WORD], how the sounds with this word in their name sound");
    return 2;
}
try
{
    if (args is ["icon", var picture, var icon])
    {
        Made.Write(icon, Icon.Of(PictureBuilder.Draw(File.ReadAllText(picture))));
        return 0;
    }
    using var alone = Made.Alone();
    ContentBuild.Run(args[0], args[1], later: args is [.., "later"], Console.WriteLine, args is [.., "awaited"]);
    if (args is [.., "published", var system])
        Letters.Bring(args[1], emoji: system == "linux", Console.WriteLine);
    Made.Tidy();
    return 0;
}
catch (Exception e)
{
    // a build shows a line of this form as its own error
    Console.WriteLine($"content : error : {(e as AggregateException)?.InnerException?.Message ?? e.Message}");
    return 1;
}
