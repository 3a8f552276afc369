using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Velmora.Engine;

public static unsafe class SystemLanguage
{
    /// <summary>The language that the user prefers, in two letters like "th"; empty when the system does not tell.</summary>
    public static string Preferred
    {
        get
        {
            using var locales = SDL_GetPreferredLocales();
            return locales is { Count: > 0 } ? Marshal.PtrToStringUTF8((nint)locales[0].language) ?? "" : "";
        }
    }
}
