using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>Drawing by the GPU, through OpenGL.</summary>
sealed unsafe class GpuSurface : WindowSurface
{
    /// <summary>For vertex buffers and clip masks. The art cache has a capacity of its own.</summary>
    const long BudgetBytes = 2 << 20;

    /// <summary>The layer takes several frames' time to allocate, so that happens neither at the start nor in the first fade.</summary>
    const int FramesBeforeLayer = 20;

    /// <summary>More than a software driver has begun at the same time so far.</summary>
    const int ScenesAtMost = 8;

    const uint Rgba8 = 0x8058;
    const uint RendererName = 0x1F01;

    /// <summary>OpenGL without a GPU, as the drivers name it.</summary>
    static readonly string[] renderersWithoutGpu = ["llvmpipe", "softpipe", "SwiftShader", "Software", "GDI Generic", "Microsoft Basic Render"];

    readonly SDL_Window* window;
    readonly SDL_GLContextState* context;

    /// <summary>Skia calls it at any time, so it must live as long as the context.</summary>
    readonly GRGlGetProcedureAddressDelegate find;
    readonly GRContext drawing;

    GRBackendRenderTarget? target;
    SKSurface? surface;
    SKCanvas? canvas;
    SKSurface? layer;
    SKSizeI size;
    int framesAtSize;

    public GpuSurface(SDL_Window* window)
    {
        this.window = window;
        context = SDL_GL_CreateContext(window);
        if (context == null)
            throw new NotSupportedException(SDL_GetError());

        // Asked for EGL's functions on a system without EGL, SDL answers with addresses that crash.
        find = name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name);
        using var functions = GRGlInterface.CreateOpenGl(find);
        drawing = functions is null ? null! : GRContext.CreateGl(functions, new GRContextOptions { AvoidStencilBuffers = true });
        if (drawing is null)
        {
            SDL_GL_DestroyContext(context);
            throw new NotSupportedException("The OpenGL driver is too old");
        }

        drawing.SetResourceCacheLimit(BudgetBytes);
        WarmUpSteps = ShaderWarmUp.CreateSteps();
        Name = Ask(RendererName);
        IsDrawnByProcessor = Array.Exists(renderersWithoutGpu, name => Name.Contains(name, StringComparison.OrdinalIgnoreCase));
    }

    public override string Name { get; }

    public override bool IsDrawnByProcessor { get; }

    public override SKSurface? Layer => layer ??= CreateLayer();

    /// <summary>To be called before the window is made.</summary>
    public static void Prepare()
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 0);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DOUBLEBUFFER, 1);
    }

    public override SKCanvas Begin(SKSizeI pixels)
    {
        if (canvas is not null && size == pixels)
            return canvas;

        DropTarget();
        (size, framesAtSize) = (pixels, 0);
        target = new GRBackendRenderTarget(pixels.Width, pixels.Height, 0, 0, new GRGlFramebufferInfo(0, Rgba8));
        surface = SKSurface.Create(drawing, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
            ?? throw new InvalidOperationException($"The GPU can't draw {pixels.Width} × {pixels.Height} pixels");
        return canvas = surface.Canvas;
    }

    public override void BeginWith(SKImage first)
    {
        var isCopied = PixelCopy.TryToWindow(first);
        drawing.ResetContext();
        if (!isCopied)
            base.BeginWith(first);
    }

    public override void Show()
    {
        drawing.Flush();
        SDL_GL_SwapWindow(window);
        if (++framesAtSize == FramesBeforeLayer)
            layer ??= CreateLayer();
    }

    /// <summary>
    /// A software driver draws a scene while it takes in the next ones, and lets go of a scene's textures and lists only when its place is
    /// used again. Usually that is the first place, so the others keep the art of a page that faded long ago. Here a few tiny scenes
    /// take them, while the driver draws the window's picture.
    /// </summary>
    public override void FreeDeletedTextures()
    {
        if (!IsDrawnByProcessor)
            return;

        using var one = SKSurface.Create(drawing, budgeted: true, new SKImageInfo(3, 3, SKColorType.Rgba8888));
        using var other = SKSurface.Create(drawing, budgeted: true, new SKImageInfo(3, 3, SKColorType.Rgba8888));
        if (one is null || other is null)
            return;

        drawing.Flush();
        for (var i = 0; i < ScenesAtMost; i++)
        {
            (i % 2 == 0 ? one : other).Canvas.Clear(i % 2 == 0 ? SKColors.Black : SKColors.White);
            drawing.Flush();
        }
    }

    public override SKImage? Upload(SKImage image) => image.ToTextureImage(drawing, mipmapped: false, budgeted: false);

    public override bool Follow(int refreshes) => SDL_GL_SetSwapInterval(refreshes);

    public override void Dispose()
    {
        DropTarget();
        drawing.Dispose();
        SDL_GL_DestroyContext(context);
    }

    /// <summary>Clearing and flushing make the driver allocate it now.</summary>
    SKSurface? CreateLayer()
    {
        var created = SKSurface.Create(drawing, budgeted: false, new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888));
        created?.Canvas.Clear();
        drawing.Flush();
        return created;
    }

    void DropTarget()
    {
        layer?.Dispose();
        layer = null;
        surface?.Dispose();
        target?.Dispose();
        canvas = null;
    }

    static string Ask(uint what)
    {
        var ask = (delegate* unmanaged<uint, nint>)SDL_GL_GetProcAddress("glGetString");
        return ask == null ? "" : Marshal.PtrToStringUTF8(ask(what)) ?? "";
    }
}
