namespace Engine;

/// <summary>Where things stand in a room that is larger than they are.</summary>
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
    /// <summary>The share of the free room that lies before the things: to the left, or above.</summary>
    public static float Before(this Align align, int axis) => (axis == 0 ? (int)align % 3 : (int)align / 3) / 2f;
}
