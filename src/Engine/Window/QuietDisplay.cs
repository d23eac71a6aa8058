using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// X11 ends a program that asks for something it can't do, unless somebody says otherwise: so it does where OpenGL has no driver.
/// While this lives, the request just fails.
/// </summary>
readonly unsafe partial struct QuietDisplay : IDisposable
{
    readonly delegate* unmanaged[Cdecl]<nint, nint, int> before;
    readonly bool isX11;

    public QuietDisplay()
    {
        isX11 = SDL_GetCurrentVideoDriver() == "x11";
        if (isX11)
            before = XSetErrorHandler(&Ignore);
    }

    public void Dispose()
    {
        if (isX11)
            XSetErrorHandler(before);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Ignore(nint display, nint error) => 0;

    [LibraryImport("libX11.so.6")]
    private static partial delegate* unmanaged[Cdecl]<nint, nint, int> XSetErrorHandler(delegate* unmanaged[Cdecl]<nint, nint, int> handler);
}
