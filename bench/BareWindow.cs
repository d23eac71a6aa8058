/*
 * Draws one antialiased circle through SDL and Skia and prints the milliseconds since the process
 * started. The figure covers the runtime's own start as well as the window, the OpenGL context and
 * the first buffer swap, so ShowOnce has to be the first work of a fresh process.
 */
using System.Diagnostics;
using SDL;
using static SDL.SDL3;

namespace Bench;

/// <summary>A minimal SDL and Skia window: the baseline for start-up time.</summary>
static unsafe class BareWindow
{
    public static void ShowOnce()
    {
        SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        // The attributes must be set before the window is created; the 8 stencil bits match those
        // promised to Skia in the render target below.
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        var window = SDL_CreateWindow("Bare", 540, 960, SDL_WindowFlags.SDL_WINDOW_OPENGL);
        SDL_GL_CreateContext(window);

        // Names that begin with "egl" are answered with 0, that is, not found; all others go to
        // SDL.
        GRGlGetProcedureAddressDelegate find = name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name);
        using var context = GRContext.CreateGl(GRGlInterface.CreateOpenGl(find));
        using var target = new GRBackendRenderTarget(540, 960, 0, 8, new GRGlFramebufferInfo(0, 0x8058));
        using var surface = SKSurface.Create(context, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
        using var paint = new SKPaint { Color = SKColors.Gold, IsAntialias = true };
        surface.Canvas.Clear(SKColors.Teal);
        surface.Canvas.DrawCircle(270, 480, 100, paint);
        context.Flush();
        SDL_GL_SwapWindow(window);
        // Keeps the delegate reachable until the drawing is over.
        GC.KeepAlive(find);

        using var process = Process.GetCurrentProcess();
        Console.WriteLine($"{(DateTime.Now - process.StartTime).TotalMilliseconds:0}");
    }
}
