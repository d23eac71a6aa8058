namespace Engine;

/// <summary>The alignment of children within a larger area.</summary>
public enum Align
{
    UpperLeft,
    Top,
    UpperRight,
    Left,
    Middle,
    Right,
    LowerLeft,
    Bottom,
    LowerRight,
}

static class AlignExtensions
{
    /// <summary>The fraction of the free space that lies left of, or above, the children.</summary>
    public static float Before(this Align align, int axis) => (axis == 0 ? (int)align % 3 : (int)align / 3) / 2f;
}
