namespace Engine;

/// <summary>What the host must know before it draws.</summary>
sealed class ScreenState
{
    /// <summary>Something visible has changed since the last picture.</summary>
    public bool NeedsDrawing { get; set; } = true;

    public int PicturesPerSecond { get; set; } = 60;

    /// <summary>How many components have come into play since the last picture.</summary>
    public int NewPictureCount { get; set; }

    /// <summary>Pieces that will show soon, and how much they will be magnified.</summary>
    public HashSet<(Art Art, float Detail)> Expected { get; } = [];
}
