using static SDL.SDL3;

namespace Engine;

/// <summary>Copies an image into the window's back buffer with plain OpenGL calls. Unlike drawing it, this compiles no shader.</summary>
static unsafe class PixelCopy
{
    const uint Texture2D = 0x0DE1;
    const uint Rgba = 0x1908;
    const uint Bgra = 0x80E1;
    const uint UnsignedByte = 0x1401;
    const uint ReadFramebuffer = 0x8CA8;
    const uint ColorAttachment = 0x8CE0;
    const uint ColorBuffer = 0x4000;
    const uint Nearest = 0x2600;
    const uint NoError = 0;

    /// <summary>Needs a context in which nothing was drawn yet. False if the driver refuses, as one that forces multisampling may.</summary>
    public static bool TryToWindow(SKImage image)
    {
        // A window keeps its pixels in this order; another one would be converted by a shader.
        using var pixels = image.PeekPixels();
        if (pixels is not { ColorType: SKColorType.Bgra8888, Width: var width, Height: var height })
            return false;

        uint texture, framebuffer;
        ((delegate* unmanaged<int, uint*, void>)Find("glGenTextures"))(1, &texture);
        ((delegate* unmanaged<uint, uint, void>)Find("glBindTexture"))(Texture2D, texture);
        var upload = (delegate* unmanaged<uint, int, uint, int, int, int, uint, uint, nint, void>)Find("glTexImage2D");
        upload(Texture2D, 0, Rgba, width, height, 0, Bgra, UnsignedByte, pixels.GetPixels());

        ((delegate* unmanaged<int, uint*, void>)Find("glGenFramebuffers"))(1, &framebuffer);
        ((delegate* unmanaged<uint, uint, void>)Find("glBindFramebuffer"))(ReadFramebuffer, framebuffer);
        var attach = (delegate* unmanaged<uint, uint, uint, uint, int, void>)Find("glFramebufferTexture2D");
        attach(ReadFramebuffer, ColorAttachment, Texture2D, texture, 0);

        // The window's rows count from the bottom.
        var copy = (delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void>)Find("glBlitFramebuffer");
        copy(0, 0, width, height, 0, height, width, 0, ColorBuffer, Nearest);

        ((delegate* unmanaged<int, uint*, void>)Find("glDeleteFramebuffers"))(1, &framebuffer);
        ((delegate* unmanaged<int, uint*, void>)Find("glDeleteTextures"))(1, &texture);
        return ((delegate* unmanaged<uint>)Find("glGetError"))() == NoError;
    }

    static nint Find(string function) => SDL_GL_GetProcAddress(function);
}
