namespace Engine;

/// <summary>The state that the host checks before drawing.</summary>
sealed class ScreenState
{
    /// <summary>Something visible has changed since the last picture.</summary>
    public bool NeedsDrawing { get; set; } = true;

    /// <summary>Only scenery has moved since the last picture, which may be shown later.</summary>
    public bool HasMovedScenery { get; set; }

    /// <summary>Set while a step of a scenery's motion runs.</summary>
    public bool IsMovingScenery { get; set; }

    public int PicturesPerSecond { get; set; } = 60;

    public float RenderScale { get; set; } = 1;

    /// <summary>Components activated since the last draw.</summary>
    public int NewPictureCount { get; set; }

    public WaitingPages Waiting { get; } = new();

    /// <summary>Art to prefetch, with its magnification.</summary>
    public HashSet<(Art Art, float Detail)> Expected { get; } = [];
}
