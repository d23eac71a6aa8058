namespace Engine;

/// <summary>
/// Draws something flat at its object's place in the world, always facing the viewer. Near things cover far ones.
/// One pixel of it is one unit of the screen, whatever the world's own units; turns tilt it or squeeze it, as a card's do.
/// Below a canvas it is drawn with the canvas instead.
/// </summary>
public abstract class WorldVisual(int order = 0) : Visual
{
    int order = order;
    Vector2 offset;

    /// <summary>Higher ones cover lower ones, however near those are.</summary>
    public int Order
    {
        get => order;
        set
        {
            order = value;
            Redraw();
        }
    }

    /// <summary>How far it is drawn from its object's place, in units of the screen, y up.</summary>
    public Vector2 Offset
    {
        get => offset;
        set
        {
            offset = value;
            Redraw();
        }
    }

    protected override void CopyFrom(Component original)
    {
        base.CopyFrom(original);
        var other = (WorldVisual)original;
        (order, offset) = (other.order, other.offset);
    }
}
