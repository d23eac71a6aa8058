namespace Engine;

/// <summary>
/// A camera-facing visual at its object's world position, sorted by depth. Its size is in screen units; rotations tilt or
/// squash it. Under a canvas it is drawn with the canvas instead.
/// </summary>
public abstract class WorldVisual(int order = 0) : Visual
{
    int order = order;
    Vector2 offset;

    /// <summary>Higher orders draw on top, regardless of depth.</summary>
    public int Order
    {
        get => order;
        set
        {
            order = value;
            Redraw();
        }
    }

    /// <summary>Drawing offset in screen units, y up.</summary>
    public Vector2 Offset
    {
        get => offset;
        set
        {
            offset = value;
            Redraw();
        }
    }
}
