namespace Engine;

/// <summary>
/// Continues the scene of a full-screen page in a window of another aspect ratio: each picture below this object that is as wide as the
/// screen is drawn beyond the screen's edges too, mirrored there. What a smaller mask holds is left out.
/// </summary>
public sealed class WideScenery : Component
{
    /// <summary>Above the page a tall window draws out this much of the upper edge, so stars and the like stay out of it.</summary>
    public const float DrawnOutEdge = 16;

    /// <summary>Lies over the mirrored scene, but not over the page.</summary>
    public IExtendsPastScreen? Shade { get; set; }
}
