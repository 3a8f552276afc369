using System.Runtime.ExceptionServices;

namespace Velmora.Tests;

/// <summary>Somebody has a file that the game wants.</summary>
static class InTheWay
{
    public static FileStream Hold(string file) => new(file, FileMode.Open, FileAccess.Read, FileShare.None);

    /// <summary>He goes as soon as this thread has asked for it in vain: who asks again has it, however busy the machine is.</summary>
    public static void UntilAsked(Action go, Action ask)
    {
        var thread = Environment.CurrentManagedThreadId;
        AppDomain.CurrentDomain.FirstChanceException += Hear;
        try
        {
            ask();
        }
        finally
        {
            AppDomain.CurrentDomain.FirstChanceException -= Hear;
        }

        void Hear(object? sender, FirstChanceExceptionEventArgs heard)
        {
            if (Environment.CurrentManagedThreadId != thread || heard.Exception is not (IOException or UnauthorizedAccessException))
                return;
            AppDomain.CurrentDomain.FirstChanceException -= Hear;
            go();
        }
    }
}
