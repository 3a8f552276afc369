using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>
/// Lets unpacked pictures go back to the system as soon as they are freed. Linux' allocator otherwise learns from their size to keep
/// such blocks, for each thread anew, and the program grows with every scene.
/// </summary>
static class LargeBlocks
{
    const int MmapThreshold = -3, Bytes = 256 << 10;

    /// <summary>Each arena keeps what its threads have freed.</summary>
    const int ArenaMax = -8, Arenas = 2;

    [ModuleInitializer]
    [SuppressMessage("Usage", "CA2255", Justification = "It must be said before the first picture.")]
    internal static void GiveBack()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            mallopt(MmapThreshold, Bytes);
            mallopt(ArenaMax, Arenas);
        }
        catch (TypeLoadException)
        {
            // Another C library, with habits of its own.
        }
    }

    /// <summary>Small blocks go back only when asked for.</summary>
    public static void Trim()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            malloc_trim(0);
        }
        catch (TypeLoadException)
        {
        }
    }

    [DllImport("libc")]
    static extern int malloc_trim(nint keep);

    [DllImport("libc")]
    static extern int mallopt(int parameter, int value);
}
