namespace Engine;

/// <summary>
/// Hears drags that begin on its object or on anything below that doesn't hear them itself. One that has no use for a drag
/// can pass each call on, for instance to the list around it.
/// </summary>
public interface IPointerDrag
{
    /// <summary>The pointer went down; it may stay where it is.</summary>
    void DragMayBegin(PointerEvent pointer) { }

    void DragBegan(PointerEvent pointer) { }

    void Dragged(PointerEvent pointer);

    void DragEnded(PointerEvent pointer) { }
}
