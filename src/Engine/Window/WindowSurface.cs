namespace Engine;

/// <summary>What is drawn on, and becomes visible in one step.</summary>
abstract class WindowSurface : IDisposable
{
    /// <summary>What draws, in the words of its maker.</summary>
    public abstract string Name { get; }

    /// <summary>The canvas for the next picture; its old content is worth nothing.</summary>
    public abstract SKCanvas Begin(SKSizeI pixels);

    public abstract void Show();

    /// <summary>Has pictures appear with every so many-th refresh of the display. False: they appear at once.</summary>
    public abstract bool Follow(int refreshes);

    public abstract void Dispose();
}
