namespace Engine;

/// <summary>
/// Handles drags that start on its object, or on descendants without their own handler. It may forward the calls, for example to a
/// parent scroll view.
/// </summary>
public interface IPointerDrag
{
    /// <summary>Called on the press, before any movement.</summary>
    void DragMayBegin(PointerEvent pointer) { }

    void DragBegan(PointerEvent pointer) { }

    void Dragged(PointerEvent pointer);

    void DragEnded(PointerEvent pointer) { }
}
