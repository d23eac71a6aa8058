namespace Engine;

/// <summary>A double-buffered drawing surface.</summary>
abstract class WindowSurface : IDisposable
{
    /// <summary>The renderer's name, as its driver reports it.</summary>
    public abstract string Name { get; }

    /// <summary>The processor draws, not a GPU, so that each picture costs it dearly.</summary>
    public virtual bool IsDrawnByProcessor => true;

    /// <summary>The canvas for the next frame; its previous content is undefined.</summary>
    public abstract SKCanvas Begin(SKSizeI pixels);

    /// <summary>A surface of the window's size to draw a fading page into; null if the canvas's own layers are cheap enough.</summary>
    public virtual SKSurface? Layer => null;

    /// <summary>The shaders that are still to be compiled ahead.</summary>
    public Queue<ShaderWarmUp.Step> WarmUpSteps { get; protected init; } = [];

    /// <summary>Makes an image of the window's size the first frame.</summary>
    public virtual void BeginWith(SKImage first) => Begin(first.Info.Size).DrawImage(first, 0, 0, SKSamplingOptions.Default);

    public abstract void Show();

    /// <summary>Draws the frame so far, and makes the driver free textures that it still holds though they were deleted.</summary>
    public virtual void FreeDeletedTextures() { }

    /// <summary>Sets the swap interval. False if vertical sync isn't available.</summary>
    public abstract bool Follow(int refreshes);

    public abstract void Dispose();

    /// <summary>A copy of the image in the GPU's memory; null without a GPU, or if it has no room.</summary>
    public virtual SKImage? Upload(SKImage image) => null;
}
