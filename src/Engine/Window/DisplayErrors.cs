using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// X11 ends a program at once whose request fails: when OpenGL has no driver, or a window that was asked about has just gone.
/// SDL tells of the first itself, and the second means nothing.
/// </summary>
static unsafe partial class DisplayErrors
{
    /// <summary>From now on such a request just fails.</summary>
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
