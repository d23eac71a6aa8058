using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// X11 kills a program whose request fails, for example without an OpenGL driver or when a queried window has just closed. SDL reports the
/// first case itself, and the second is harmless.
/// </summary>
static unsafe partial class DisplayErrors
{
    /// <summary>Makes failed X11 requests non-fatal.</summary>
    public static void Survive()
    {
        if (SDL_GetCurrentVideoDriver() == "x11")
            XSetErrorHandler(&Ignore);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Ignore(nint display, nint error) => 0;

    [LibraryImport("libX11.so.6")]
    private static partial nint XSetErrorHandler(delegate* unmanaged[Cdecl]<nint, nint, int> handler);
}
