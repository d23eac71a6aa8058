namespace Engine;

/// <summary>Full-screen art that continues beyond the screen when the window has another aspect ratio.</summary>
public interface IExtendsPastScreen
{
    bool IsOpaque => false;

    /// <summary>The art at window size; its centre matches what is on the screen.</summary>
    Art Around(SKSize window);
}
