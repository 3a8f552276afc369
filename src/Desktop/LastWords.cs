using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Velmora.Client;

namespace Velmora.Desktop;

/// <summary>
/// Why the game ends, in a window of the system's own: on Windows a player has no terminal where he could read it. It uses nothing of the
/// engine, which may be what doesn't start.
/// </summary>
static class LastWords
{
    const uint Error = 0x10;

    /// <summary>Before the program's first line: that needs the engine already. Not in another program that only borrows from this one.</summary>
    [ModuleInitializer]
    internal static void Listen()
    {
        if (Assembly.GetEntryAssembly() == typeof(LastWords).Assembly)
            AppDomain.CurrentDomain.UnhandledException += static (_, e) => Say((Exception)e.ExceptionObject);
    }

    public static void Say(Exception fault)
    {
        // Whoever measures or probes reads the error output, and couldn't close a window.
        if (!OperatingSystem.IsWindows() || Environment.GetCommandLineArgs().Any(static word => word is "--probe" or "--time"))
            return;
        try
        {
            SDL_ShowSimpleMessageBox(Error, Game.ProductName,
                $"เกมเกิดข้อผิดพลาดและต้องปิดตัวลงค่ะ\nกรุณาเปิดเกมใหม่อีกครั้ง หากยังเปิดไม่ได้ กรุณาติดตั้งเกมใหม่\n\n{fault.GetBaseException().Message}", 0);
        }
        catch (Exception)
        {
            // What would show it is missing, too.
        }
    }

    [DllImport("SDL3")]
    static extern byte SDL_ShowSimpleMessageBox(uint kind, [MarshalAs(UnmanagedType.LPUTF8Str)] string title, [MarshalAs(UnmanagedType.LPUTF8Str)] string text, nint window);
}
