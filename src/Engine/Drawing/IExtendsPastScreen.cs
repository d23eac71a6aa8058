namespace Engine;

/// <summary>A piece that fills the screen and goes on round it, in a window of another shape.</summary>
public interface IExtendsPastScreen
{
    /// <summary>Nothing behind it is to be seen.</summary>
    bool IsOpaque => false;

    /// <summary>The piece as large as the window. In its middle it looks as it does on the screen.</summary>
    Art Around(SKSize window);
}
