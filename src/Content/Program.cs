// Puts the pictures and lists that are built into the game where the program looks for them. Runs after each build.
using Velmora.Content;

if (args.Length != 2)
{
    Console.Error.WriteLine("usage: Velmora.Content CONTENT/resources PROGRAM/resources");
    return 2;
}
try
{
    ContentBuild.UpdateResources(args[0], args[1], Console.WriteLine);
    return 0;
}
catch (Exception e)
{
    // a build shows a line of this form as its own error
    Console.WriteLine($"content : error : {(e as AggregateException)?.InnerException?.Message ?? e.Message}");
    return 1;
}
